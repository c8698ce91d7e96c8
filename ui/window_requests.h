// What floors below the windows' own ask of a window whose class they don't know:
// `g_windowMgr.Ask(kSayDialogWnd, kNpcSays, npc, text)`, or `Ask(*window, ...)` to one that is at hand. The
// window answers in `OnRequest`. Windows that know each other's class call its functions.
//
// Each request is numbered by its line, so that no number stands twice.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "render/text_color.h"
#include "render/texts/text_ids.h"
#include "shell/request.h"

struct ItemInfo;
struct GroundSkillRecord;
struct MonsterInfo;
struct PartyBookingEntry;
struct PetInfo;
struct RepairEntry;

// --- Who talks to the player
inline constexpr Request<void, int /*npc*/, std::string /*text*/> kNpcSays{__LINE__};
inline constexpr Request<void, int /*npc*/> kNpcOffersNextPage{__LINE__};
inline constexpr Request<void, int /*npc*/> kNpcOffersToClose{__LINE__};
inline constexpr Request<void> kEndNpcDialogue{__LINE__};  // the player turns to something else
inline constexpr Request<void> kNpcHasAsked{__LINE__};     // in another window: no button leads on from here
inline constexpr Request<void, int /*npc*/, std::vector<std::string> /*answers*/> kOfferAnswers{__LINE__};
inline constexpr Request<void, int /*npc*/> kSetNpcToAnswer{__LINE__};  // what will be typed
inline constexpr Request<void, int /*skill*/, std::vector<std::string> /*maps*/> kOfferDestinations{__LINE__};
inline constexpr Request<void, std::string /*picture*/, bool /*has a title*/, bool /*has a frame*/>
    kShowIllustration{__LINE__};
inline constexpr Request<void, std::string /*item id*/, int /*page; 0: at the bookmark*/> kOpenBook{__LINE__};
inline constexpr Request<void, GroundSkillRecord> kEnterTextFor{__LINE__};

// --- Machines that catch monsters
inline constexpr Request<void, int /*monster*/> kStartMachineFor{__LINE__};
inline constexpr Request<void, int /*picture*/> kStopMachineAt{__LINE__};

// --- Loading, waiting and rooms
inline constexpr Request<void, int /*percent*/> kShowProgress{__LINE__};
inline constexpr Request<void, std::string /*text*/, bool /*the player can give up*/> kShowWaiting{__LINE__};
inline constexpr Request<void, int /*room*/> kEnterPasswordOf{__LINE__};
inline constexpr Request<void, int /*account*/> kShowChatBansOf{__LINE__};

// --- What the player chooses from in the workshop's windows
inline constexpr Request<void, std::vector<int> /*item indices*/> kOfferItems{__LINE__};
inline constexpr Request<void, int /*card*/, std::vector<int> /*item indices*/> kOfferCardTargets{__LINE__};
inline constexpr Request<void, int /*kind*/, std::vector<int> /*item ids*/> kOfferGoods{__LINE__};
inline constexpr Request<void, int /*kind of the list*/, std::vector<int> /*skills*/> kOfferSpells{__LINE__};
inline constexpr Request<void, std::vector<int> /*item ids*/> kOfferProducts{__LINE__};
inline constexpr Request<void, std::vector<RepairEntry>> kOfferRepairs{__LINE__};
inline constexpr Request<void, std::vector<RepairEntry>> kOfferRefining{__LINE__};

// --- What other players and the game ask the player
inline constexpr Request<void, int /*party, guild or player*/, std::string /*who asks*/> kShowProposal{
    __LINE__};
inline constexpr Request<void, int /*account*/, int /*character*/, std::string> kShowFriendRequest{__LINE__};
inline constexpr Request<void, int /*kind of place or target*/> kConfirmStarPlace{__LINE__};
inline constexpr Request<void, int /*item index*/, int /*where it is worn*/> kConfirmBinding{__LINE__};
inline constexpr Request<void, int /*npc*/> kOfferDeal{__LINE__};
inline constexpr Request<void, std::string, int /*id or 0*/, int /*level*/> kOfferExchange{__LINE__};

// --- Friends, the party, and who looks for one
inline constexpr Request<void> kShowFriends{__LINE__};
inline constexpr Request<bool, PartyBookingEntry> kAcceptsBooking{__LINE__};  // it passes the search
inline constexpr Request<void> kBookingPlaced{__LINE__};

// --- What keys do
inline constexpr Request<void, int /*slot of all bars*/> kUseSlot{__LINE__};
inline constexpr Request<void> kCycleShortcutBars{__LINE__};
inline constexpr Request<void> kToggleButtonBar{__LINE__};  // of the basic information

// --- Shops and the exchange with another player
enum class DealKind { Buy, Sell, BuyForCash };  // what the player does
inline constexpr Request<void, DealKind> kBeginDeal{__LINE__};
inline constexpr Request<void, int /*conversion*/> kBeginConversion{__LINE__};
inline constexpr Request<void> kEndDeal{__LINE__};  // as its own button does
inline constexpr Request<void, int /*owner*/, int /*shop*/> kBeginVisit{__LINE__};
inline constexpr Request<void> kListWantedInChat{__LINE__};
inline constexpr Request<void, std::string /*name*/, int /*id or 0*/, int /*level*/> kBeginExchange{__LINE__};
inline constexpr Request<void> kReopenOffer{__LINE__};                 // the zeny in it were refused
inline constexpr int kShopSearchBegins = 331, kShopSearchFound = 128;  // beside the server's refusals
inline constexpr Request<void, int /*one of those*/> kShopSearchAnswered{__LINE__};

// --- Items, monsters and mail
inline constexpr Request<void, ItemInfo> kShowObtainedItem{__LINE__};
inline constexpr Request<void, bool> kEquipmentIsShown{__LINE__};  // the player's, to whoever asks
inline constexpr Request<void, PetInfo> kShowPetInEgg{__LINE__};
inline constexpr Request<void, MonsterInfo> kShowMonster{__LINE__};
inline constexpr Request<void, int /*item index*/> kGiveItemBack{__LINE__};  // that was put into the window
inline constexpr Request<void, std::string /*as it came*/> kShowMailText{__LINE__};
inline constexpr Request<void, bool /*it arrived*/> kMailAnswered{__LINE__};

// --- How many?
inline constexpr Request<void, int /*recorded as*/, std::function<void(int /*count*/)>> kEnterCount{__LINE__};
inline constexpr Request<void, TextId /*caption*/, Request<void, int> /*what gets the minutes*/>
    kEnterBanMinutes{__LINE__};

// --- The chat room that the player is in
inline constexpr Request<void, std::string /*text*/, TextColor> kAddRoomLine{__LINE__};
inline constexpr Request<void, bool /*as a report to the operators*/> kSaveRoomLog{__LINE__};
