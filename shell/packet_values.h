// Names for the numbers in packets that several files need. If only one file uses a number, its name is
// defined in that file.
#pragma once

#include <cstddef>
#include <cstdint>

// The sizes of fields for texts that players write.
inline constexpr std::size_t kReasonBytes = 40;                           // Why somebody has left a guild.
inline constexpr std::size_t kNoticeTitleBytes = 60, kNoticeBytes = 120;  // For the notice of a guild.
inline constexpr std::size_t kMailTitleBytes = 40;
inline constexpr std::size_t kRoomTitleBytes = 36;  // Not zero-terminated.
inline constexpr std::size_t kRoomPasswordBytes = 8;
inline constexpr std::size_t kShopTitleBytes = 80;
inline constexpr std::size_t kMapBytes = 16;  // For file names such as "meadow.gat".
inline constexpr std::size_t kGraffitiBytes = 80;

// Which of the player's values a packet contains. Packets about homunculi use the same numbers.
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
    kValueFirstStat = 13,  // The first of the six stats.
    kValueZeny = 20,
    kValueNextBaseExp = 22,
    kValueNextJobExp = 23,
    kValueWeight = 24,
    kValueMaxWeight = 25,
    kValueFirstCost = 32,     // The first of the six costs of raising a stat.
    kValueFirstDerived = 41,  // The first of the values that depend on the stats.
    kValueJobLevel = 55,
    kValueChatConduct = 60,
};

// Which part of an actor's appearance has changed.
enum AppearancePart : int {
    kAppearanceJob = 0,
    kAppearanceHead = 1,
    kAppearanceWeapon = 2,  // `kTellAppearanceV2` sends the weapon and the shield together.
    kAppearanceAccessory1 = 3,
    kAppearanceAccessory2 = 4,
    kAppearanceAccessory3 = 5,
    kAppearanceHeadPalette = 6,
    kAppearanceBodyPalette = 7,
    kAppearanceShield = 8,  // Only in `kTellAppearanceV1`. The next ones are only in `kTellAppearanceV2`.
    kAppearanceShoes = 9,
    kAppearanceNoAccessories = 11,
    kAppearanceRobe = 12,
};

enum VanishReason : int {
    kHasLeftSight = 0,
    kHasDied = 1,
    kHasLeftGame = 2,
    kHasWarped = 3,
};

// ---- Choices of the player

enum RestartChoice : int { kRestartAtSavePoint = 0, kRestartAtCharacters = 1 };
enum PlayerAction : int { kAttackOnce = 0, kSitDown = 2, kStandUp = 3, kAttackOn = 7 };
enum PetCommand : int { kPetState = 0, kPetFeed = 1, kPetPerform = 2, kPetIntoEgg = 3, kPetUndress = 4 };
enum HomunculusCommand : int { kHomunculusState = 0, kHomunculusFeed = 1, kHomunculusDelete = 2 };
enum MercenaryCommand : int { kMercenaryState = 1, kMercenaryDismiss = 2 };
// What the player takes back from a mail that isn't sent yet.
enum MailReset : int { kResetMail = 0, kResetMailItem = 1, kResetMailZeny = 2 };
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
enum IgnoreCommand : int { kStartIgnoring = 0, kStopIgnoring = 1 };  // For the whispers of other players.
inline constexpr int kNoAnswerChosen = 255;  // The player has closed the NPC's menu without an answer.
enum MannerChange : int { kChatBanLifted = 0, kChatBanImposed = 1, kHasFloodedChat = 2 };

// ---- Values from the server

// Why the server ends the connection. All reasons and their texts are in `shell/disconnect_reason.cpp`.
enum DisconnectCode : int { kLoggedInAgain = 2, kLoginIsUnknown = 8, kThrownOutByOperator = 15 };

// The result of a request. Many responses contain it.
enum Outcome : int { kIsDone = 0, kIsNotDone = 1 };

// Whether the server opens or closes the window for mail or for auctions.
enum ServiceWindow : int { kOpensWindow = 0, kClosesWindow = 1 };

// How a member has left a party or a chat room. The last two values mean that the member couldn't leave or
// couldn't be expelled. Only parties use these two.
enum LeaveReason : int { kHasGone = 0, kIsExpelled = 1, kMayNotGo = 2, kCannotBeExpelled = 3 };

// Why a skill can't be used. These are only the most important reasons.
enum SkillRefusal : int { kSkillFails = 0, kSkillNeedsSp = 1, kSkillNotYet = 4 };

enum CartRefusal : int { kCartTooHeavy = 0, kCartIsFull = 1 };
enum MemoAnswer : int { kPlaceMemorised = 0, kSkillTooLowForMemo = 1, kPlaceNotMemorised = 2 };

// Where the picture of the speaking NPC is shown.
enum SpeakersPicture : int { kPictureOnRight = 2, kPictureGone = 255 };

// Sent instead of the remaining milliseconds if a status doesn't end.
inline constexpr std::uint32_t kEndlessStatus = 9999;
// The type of graffiti, which are texts that players write on the ground by a skill.
inline constexpr int kGraffitiUnit = 176;

// The clock at the top centre of the screen.
enum Countdown : int { kClockStands = 0, kClockRunsDown = 1, kClockRunsUp = 2, kClockShowsSeconds = 3 };

enum RoomOpening : int { kRoomIsOpen = 0, kRoomNotOpened = 1, kCannotOpenRoomNow = 2 };
enum RoomRefusal : int { kRoomIsFull = 0, kRoomPasswordWrong = 1 };

// The answer to a request to trade. The client sends it to the server, and the server sends it to the player
// who has asked.
enum ExchangeAnswer : int {
    kExchangeTooFar = 0,
    kExchangeNobodyThere = 1,
    kExchangeOtherAsked = 2,
    kExchangeAccepted = 3,
    kExchangeRefused = 4,
    kExchangeNotNow = 5,
};
enum ExchangeSide : int { kOwnSide = 0, kOthersSide = 1 };

// The response to an invitation to a party or a guild. Only parties use the last two.
enum InvitationAnswer : int {
    kInvitedCannotJoin = 0,
    kInvitationRefused = 1,
    kInvitationAccepted = 2,
    kPartyOrGuildIsFull = 3,
    kInvitedNotThere = 7,
    kInvitedNotOnMap = 8,
};
// The response to a player who wants to found a party or a guild.
enum FoundingAnswer : int { kIsFounded = 0, kIsNotFounded = 1, kCannotFoundNow = 2 };
// The response to a proposed alliance, from the master of the other guild or from the server.
enum AllianceAnswer : int { kAllianceRefused = 1, kAllianceAccepted = 2 };
// The response to a player who declares another guild hostile.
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

// The result of registering or withdrawing the player's own advertisement for a party.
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

// Why a player can't buy from another player's shop.
enum PurchaseRefusal : int {
    kPurchaseNeedsZeny = 1,
    kPurchaseTooHeavy = 2,
    kPurchaseLeavesSome = 4,
    kPurchaseLeavesSomeOfStack = 5,
    kPurchaseFailed = 6,
    kPurchaseOfNothing = 7,
    kPurchaseNotNow = 8,
};
// Why a buying store has closed.
enum StoreClosing : int { kStoreHasNoZenyLeft = 3, kStoreHasAll = 4 };
// Why a buying store doesn't take an item.
enum StoreRefusal : int { kStoreSaleFailed = 5, kStoreCannotTakeIt = 6, kStoreDoesNotWantIt = 7 };

enum ShopSearchAnswer : int {
    kNoShopsFound = 0,
    kTooManyShopsFound = 1,
    kNoShopSearchLeft = 2,
    kShopSearchTooEarly = 3,
    kFoundShopGone = 4,
};

// Which value of a pet or a homunculus a packet contains. Only pets have the last two.
enum CompanionValue : int {
    kCompanionAppears = 0,
    kCompanionIntimacy = 1,
    kCompanionHunger = 2,
    kCompanionAccessory = 3,
    kCompanionPerformance = 4,
    kCompanionTamed = 5,
};

// The state of the account's second password, or the result for a password that the player has typed.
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
