// The requests that lower layers send to windows, because they don't know the classes of the windows:
// `g_windowMgr.Ask(kSayDialogWnd, kNpcSays, npc, text)`, or `Ask(*window, ...)` with a pointer to the window.
// The window handles them in `OnRequest`. Windows that know each other's class call functions instead.
//
// The number of each request is its line in this file, so no number is used twice.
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
class UIWindow;

// A request to a window.
template <typename Result, typename... Args>
using WindowRequest = RequestTo<UIWindow, Result, Args...>;

// --- Dialogues with NPCs, and books
inline constexpr WindowRequest<void, int /*npc*/, std::string /*text*/> kNpcSays{__LINE__};
inline constexpr WindowRequest<void, int /*npc*/> kNpcOffersNextPage{__LINE__};
inline constexpr WindowRequest<void, int /*npc*/> kNpcOffersToClose{__LINE__};
// Ends the dialogue, because the player's character has died or a trade begins.
inline constexpr WindowRequest<void> kEndNpcDialogue{__LINE__};
// The NPC asks for an answer in another window, so the dialogue removes its own buttons.
inline constexpr WindowRequest<void> kNpcHasAsked{__LINE__};
inline constexpr WindowRequest<void, int /*npc*/, std::vector<std::string> /*answers*/> kOfferAnswers{
    __LINE__};
// Sets the NPC to which the entered number or text is sent.
inline constexpr WindowRequest<void, int /*npc*/> kSetNpcToAnswer{__LINE__};
inline constexpr WindowRequest<void, int /*skill*/, std::vector<std::string> /*maps*/> kOfferDestinations{
    __LINE__};
inline constexpr WindowRequest<void, std::string /*picture*/, bool /*has a title*/, bool /*has a frame*/>
    kShowIllustration{__LINE__};
inline constexpr WindowRequest<void, std::string /*item id*/, int /*page; 0: at the bookmark*/> kOpenBook{
    __LINE__};
inline constexpr WindowRequest<void, GroundSkillRecord> kEnterSkillText{__LINE__};

// --- The slot machine with which the player catches a monster
inline constexpr WindowRequest<void, int /*monster*/> kStartSlotMachine{__LINE__};
inline constexpr WindowRequest<void, int /*picture*/> kStopSlotMachine{__LINE__};

// --- Loading, waiting and chat rooms
inline constexpr WindowRequest<void, int /*percent*/> kShowProgress{__LINE__};
inline constexpr WindowRequest<void, std::string /*text*/, bool /*the player can give up*/> kShowWaiting{
    __LINE__};
inline constexpr WindowRequest<void, int /*room*/> kEnterRoomPassword{__LINE__};
inline constexpr WindowRequest<void, int /*account*/> kShowChatBans{__LINE__};

// --- Choosing items and skills for crafting
inline constexpr WindowRequest<void, std::vector<int> /*item indices*/> kOfferItems{__LINE__};
inline constexpr WindowRequest<void, int /*card*/, std::vector<int> /*item indices*/> kOfferCardTargets{
    __LINE__};
inline constexpr WindowRequest<void, int /*kind*/, std::vector<int> /*item ids*/> kOfferGoods{__LINE__};
inline constexpr WindowRequest<void, int /*kind of the list*/, std::vector<int> /*skills*/> kOfferSpells{
    __LINE__};
inline constexpr WindowRequest<void, std::vector<int> /*item ids*/> kOfferProducts{__LINE__};
inline constexpr WindowRequest<void, std::vector<RepairEntry>> kOfferRepairs{__LINE__};
inline constexpr WindowRequest<void, std::vector<RepairEntry>> kOfferRefining{__LINE__};

// --- Questions from other players and from the game
inline constexpr WindowRequest<void, int /*party, guild or player*/, std::string /*who asks*/> kShowProposal{
    __LINE__};
inline constexpr WindowRequest<void, int /*account*/, int /*character*/, std::string> kShowFriendRequest{
    __LINE__};
inline constexpr WindowRequest<void, int /*kind of place or target*/> kConfirmStarPlace{__LINE__};
inline constexpr WindowRequest<void, int /*item index*/, int /*where it is worn*/> kConfirmBinding{__LINE__};
inline constexpr WindowRequest<void, int /*npc*/> kOfferDeal{__LINE__};
inline constexpr WindowRequest<void, std::string, int /*id or 0*/, int /*level*/> kOfferExchange{__LINE__};

// --- Friends, the party, and the search for a party
inline constexpr WindowRequest<void> kShowFriends{__LINE__};
// Returns whether the entry matches the search.
inline constexpr WindowRequest<bool, PartyBookingEntry> kAcceptsBooking{__LINE__};
inline constexpr WindowRequest<void> kBookingPlaced{__LINE__};

// --- Sent by hot keys, and by mouse buttons that use a shortcut slot
inline constexpr WindowRequest<void, int /*slot, counted across all shortcut bars*/> kUseSlot{__LINE__};
inline constexpr WindowRequest<void> kCycleShortcutBars{__LINE__};
// Shows or hides the buttons of the basic information window.
inline constexpr WindowRequest<void> kToggleButtonBar{__LINE__};

// --- Shops and trades with other players
enum class DealKind { Buy, Sell, BuyForCash };  // What the player does.
inline constexpr WindowRequest<void, DealKind> kBeginDeal{__LINE__};
inline constexpr WindowRequest<void, int /*conversion*/> kBeginConversion{__LINE__};
// Does the same as the window's own cancel or close button.
inline constexpr WindowRequest<void> kEndDeal{__LINE__};
inline constexpr WindowRequest<void, int /*owner*/, int /*shop*/> kBeginShopVisit{__LINE__};
inline constexpr WindowRequest<void> kListWantedItemsInChat{__LINE__};
inline constexpr WindowRequest<void, std::string /*name*/, int /*id or 0*/, int /*level*/> kBeginExchange{
    __LINE__};
// The server has refused the zeny in the offer, so the player can change it again.
inline constexpr WindowRequest<void> kReopenOffer{__LINE__};
// Values for `kShopSearchAnswered`: the first results of a new search have arrived, or results were added to
// the list. All other values are error codes from the server.
inline constexpr int kShopSearchBegins = 331, kShopSearchFound = 128;
inline constexpr WindowRequest<void, int /*one of these values, or an error code*/> kShopSearchAnswered{
    __LINE__};

// --- Items, monsters and mail
inline constexpr WindowRequest<void, ItemInfo> kShowObtainedItem{__LINE__};
// Whether other players may see the player's equipment.
inline constexpr WindowRequest<void, bool> kEquipmentIsShown{__LINE__};
inline constexpr WindowRequest<void, PetInfo> kShowPetInEgg{__LINE__};
inline constexpr WindowRequest<void, MonsterInfo> kShowMonster{__LINE__};
// Gives an item back that the player has put into the window.
inline constexpr WindowRequest<void, int /*item index*/> kGiveItemBack{__LINE__};
inline constexpr WindowRequest<void, std::string /*text as the server sent it*/> kShowMailText{__LINE__};
inline constexpr WindowRequest<void, bool /*was delivered*/> kMailSendResult{__LINE__};

// --- Entering a number
// `replay id` identifies the question in recordings.
inline constexpr WindowRequest<void, int /*replay id*/, std::function<void(int /*count*/)>> kEnterCount{
    __LINE__};
inline constexpr WindowRequest<void, TextId /*caption*/, Request<void, int> /*request that gets the minutes*/>
    kEnterBanMinutes{__LINE__};

// --- The chat room in which the player is
inline constexpr WindowRequest<void, std::string /*text*/, TextColor> kAddRoomLine{__LINE__};
inline constexpr WindowRequest<void, bool /*as a report to the operators*/> kSaveRoomLog{__LINE__};
