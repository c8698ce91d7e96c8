// What numbers in packets mean that several subjects read, or the sample's servers write.
#pragma once

#include <cstddef>
#include <cstdint>

// Fields for what players write.
inline constexpr std::size_t kReasonBytes = 40;                           // why somebody has left a guild
inline constexpr std::size_t kNoticeTitleBytes = 60, kNoticeBytes = 120;  // a guild's
inline constexpr std::size_t kMailTitleBytes = 40;
inline constexpr std::size_t kRoomTitleBytes = 36;  // no zero ends it
inline constexpr std::size_t kRoomPasswordBytes = 8;
inline constexpr std::size_t kShopTitleBytes = 80;
inline constexpr std::size_t kMapBytes = 16;  // "meadow.gat"
inline constexpr std::size_t kGraffitiBytes = 80;

// Which of the player's numbers a packet tells. Those of homunculi have the same.
enum PlayerValue : int {
    kValueSpeed = 0,
    kValueBaseExp = 1,
    kValueJobExp = 2,
    kValueStatus3 = 3,
    kValueManner = 4,
    kValueHp = 5,
    kValueMaxHp = 6,
    kValueSp = 7,
    kValueMaxSp = 8,
    kValueStatusPoints = 9,
    kValueBaseLevel = 11,
    kValueSkillPoints = 12,
    kValueFirstStat = 13,  // of six
    kValueZeny = 20,
    kValueNextBaseExp = 22,
    kValueNextJobExp = 23,
    kValueWeight = 24,
    kValueMaxWeight = 25,
    kValueFirstCost = 32,     // of raising a stat
    kValueFirstDerived = 41,  // of what follows from the stats
    kValueJobLevel = 55,
    kValueChatConduct = 60,
};

// Which part of an actor's look has changed.
enum AppearancePart : int {
    kAppearanceJob = 0,
    kAppearanceHead = 1,
    kAppearanceWeapon = 2,  // and, in the newer packet, the shield
    kAppearanceAccessory1 = 3,
    kAppearanceAccessory2 = 4,
    kAppearanceAccessory3 = 5,
    kAppearanceHeadPalette = 6,
    kAppearanceBodyPalette = 7,
    kAppearanceShield = 8,  // of the older packet; the next ones of the newer
    kAppearanceShoes = 9,
    kAppearanceNoAccessories = 11,
    kAppearanceRobe = 12,
};

// Why an actor isn't seen any more.
enum VanishReason : int {
    kHasLeftSight = 0,
    kHasDied = 1,
    kHasLeftGame = 2,
    kHasWarped = 3,
};

// ---- What the player chooses

enum RestartChoice : int { kRestartAtSavePoint = 0, kRestartAtCharacters = 1 };
enum PlayerAction : int { kAttackOnce = 0, kSitDown = 2, kStandUp = 3, kAttackOn = 7 };
enum PetCommand : int { kPetState = 0, kPetFeed = 1, kPetPerform = 2, kPetIntoEgg = 3, kPetUndress = 4 };
enum HomunculusCommand : int { kHomunculusState = 0, kHomunculusFeed = 1, kHomunculusDelete = 2 };
enum MercenaryCommand : int { kMercenaryState = 1, kMercenaryDismiss = 2 };
enum MailReset : int { kResetMail = 0, kResetMailItem = 1, kResetMailZeny = 2 };  // what goes back
enum AuctionReset : int { kResetAuction = 0, kResetAuctionItem = 1 };
enum OwnAuctions : int { kOwnSales = 0, kOwnBids = 1 };
enum AuctionSearch : int {
    kAuctionedArmours = 0,
    kAuctionedWeapons = 1,
    kAuctionedCards = 2,
    kAuctionedOthers = 3,
    kAuctionsByName = 4,
    kAuctionsByNumber = 5,
};
enum DealDirection : int { kDealToBuy = 0, kDealToSell = 1 };
enum IgnoreCommand : int { kStartIgnoring = 0, kStopIgnoring = 1 };  // others' whispers
inline constexpr int kNoAnswerChosen = 255;                          // of those that an NPC offers
enum MannerChange : int { kChatBanLifted = 0, kChatBanImposed = 1, kHasFloodedChat = 2 };

// ---- What the server tells

// Why it ends the connection. The texts for all reasons: `shell/disconnect_reason.cpp`.
enum DisconnectCode : int { kLoggedInAgain = 2, kLoginIsUnknown = 8, kThrownOutByOperator = 15 };

// What came of a request, where its answer knows no more than that.
enum Outcome : int { kIsDone = 0, kIsNotDone = 1 };

// What the server does with the window of the mails, or of the auctions.
enum ServiceWindow : int { kOpensWindow = 0, kClosesWindow = 1 };

// How a member has left a party or a chat room. Parties also tell why he hasn't.
enum LeaveReason : int { kHasGone = 0, kIsExpelled = 1, kMayNotGo = 2, kCannotBeExpelled = 3 };

// Why a skill isn't used, as far as more than a text follows from it.
enum SkillRefusal : int { kSkillFails = 0, kSkillNeedsSp = 1, kSkillNotYet = 4 };

enum CartRefusal : int { kCartTooHeavy = 0, kCartIsFull = 1 };
enum MemoAnswer : int { kPlaceMemorised = 0, kSkillTooLowForMemo = 1, kPlaceNotMemorised = 2 };

// The picture of who speaks.
enum SpeakersPicture : int { kPictureOnRight = 2, kPictureGone = 255 };

inline constexpr std::uint32_t kEndlessStatus = 9999;  // in place of the milliseconds that are left
inline constexpr int kGraffitiUnit = 176;              // a skill on the ground that has a text

// The clock in the upper middle.
enum Countdown : int { kClockStands = 0, kClockRunsDown = 1, kClockRunsUp = 2, kClockCountsFrames = 3 };

enum RoomOpening : int { kRoomIsOpen = 0, kRoomNotOpened = 1, kCannotOpenRoomNow = 2 };
enum RoomRefusal : int { kRoomIsFull = 0, kRoomPasswordWrong = 1 };

// To who wants to trade. The player himself accepts or refuses with the same numbers.
enum ExchangeAnswer : int {
    kExchangeTooFar = 0,
    kExchangeNobodyThere = 1,
    kExchangeOtherAsked = 2,
    kExchangeAccepted = 3,
    kExchangeRefused = 4,
    kExchangeNotNow = 5,
};
enum ExchangeSide : int { kOwnSide = 0, kOthersSide = 1 };

// To an invitation into a party or a guild. The last two only parties tell.
enum InvitationAnswer : int {
    kInvitedCannotJoin = 0,
    kInvitationRefused = 1,
    kInvitationAccepted = 2,
    kInvitedWhereFull = 3,
    kInvitedNotThere = 7,
    kInvitedNotOnMap = 8,
};
// To who founds a party or a guild.
enum FoundingAnswer : int { kIsFounded = 0, kIsNotFounded = 1, kCannotFoundNow = 2 };
// Of the master of another guild, and of the server.
enum AllianceAnswer : int { kAllianceRefused = 1, kAllianceAccepted = 2 };
enum HostilityAnswer : int { kHostilityDeclared = 0, kIsHostileAlready = 2, kHostilityRefused = 3 };
enum FriendAnswer : int {
    kFriendAccepts = 0,
    kFriendRefuses = 1,
    kOwnFriendsFull = 2,
    kOthersFriendsFull = 3,
};

enum WhisperResult : int {
    kWhisperDelivered = 0,
    kWhisperedNotThere = 1,
    kWhisperedIgnoresAll = 2,
    kWhisperedIgnoresPlayer = 3,
};

// About the player's own advertisement for a party, as he registers or withdraws it.
enum BookingAnswer : int { kBookingDone = 0, kBookingRefused = 2, kBookingGoneBefore = 3 };

enum MailItemsAnswer : int { kMailItemsTaken = 0, kMailItemsNotTaken = 1, kNoRoomForMailItems = 2 };

enum AuctionAnswer : int {
    kAuctionFailed = 0,
    kAuctionDone = 1,
    kAuctionNeedsPrices = 2,
    kAuctionHasBids = 3,
    kAuctionIsOwn = 4,
    kAuctionIsOver = 5,
    kAuctionBidAccepted = 6,
    kAuctionBidTooLow = 7,
    kAuctionNeedsZeny = 8,
    kAuctionNeedsItem = 9,
};

// Why somebody buys nothing in a player's shop, and why his buying store takes nothing, or is closed.
enum PurchaseRefusal : int {
    kPurchaseNeedsZeny = 1,
    kPurchaseTooHeavy = 2,
    kPurchaseLeavesSome = 4,
    kPurchaseLeavesSomeOfStack = 5,
    kPurchaseFailed = 6,
    kPurchaseOfNothing = 7,
    kPurchaseNotNow = 8,
};
enum StoreClosing : int { kStoreHasNoZenyLeft = 3, kStoreHasAll = 4 };
enum StoreRefusal : int { kStoreSaleFailed = 5, kStoreCannotTakeIt = 6, kStoreDoesNotWantIt = 7 };

enum ShopSearchAnswer : int {
    kNoShopsFound = 0,
    kTooManyShopsFound = 1,
    kNoShopSearchLeft = 2,
    kShopSearchTooEarly = 3,
    kFoundShopGone = 4,
};

// Which value of a pet or a homunculus a packet tells. Only pets have the last two.
enum CompanionValue : int {
    kCompanionAppears = 0,
    kCompanionIntimacy = 1,
    kCompanionHunger = 2,
    kCompanionAccessory = 3,
    kCompanionPerformance = 4,
    kCompanionTamed = 5,
};

// What the character server says of the account's second password, or of the one that was typed.
enum SecondPasswordAnswer : int {
    kPasswordIsRight = 0,
    kPasswordIsToBeTyped = 1,
    kPasswordIsToBeMade = 2,
    kPasswordIsToBeChanged = 3,
    kPasswordMayBeMade = 4,
    kPasswordCannotBeUsed = 5,
    kPasswordIsNotValid = 6,
    kPasswordIsOff = 7,
    kPasswordIsWrong = 8,
};
