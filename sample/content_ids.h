// The numbers by which data files and packets refer to the items, monsters and residents of the sample game.
#pragma once

// --- Items
inline constexpr int kTonic = 540, kApple = 541, kClover = 940, kIron = 941, kEmber = 994,
                     kMoonSplinter = 1000;
inline constexpr int kSword = 1130, kKnife = 1230, kRod = 1630, kWoodenArrow = 1740, kBuckler = 2104;
inline constexpr int kRibbon = 2240, kStrawHat = 2241, kLinenShirt = 2330;
inline constexpr int kHareCard = 4040, kBook = 4060, kEgg = 9001;

// --- Monsters
inline constexpr int kHare = 1063, kBeetle = 1064, kSnail = 1065;

// --- Residents of the meadow, who are always there
inline constexpr int kGuide = 99990, kTrader = 99991, kInnkeeper = 99992, kSmith = 99993, kPostman = 99994;
inline constexpr int kAnimalKeeper = 99995;
// Simulated players. The first sells items in a shop, the second buys items.
inline constexpr int kShopKeeper = 99998, kBuyer = 99999;
inline constexpr int kNeighbour = 100000;  // A simulated player. The ids of accounts begin after this number.
