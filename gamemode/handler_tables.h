// All subjects of the game mode, joined into tables by number.
#pragma once

#include <span>
#include <vector>

#include "gamemode/handlers.h"

// A new subject is declared here, beside the others of its folder, listed in `handler_tables.cpp`, and
// defined `constinit` in the file of its handlers.

// map/
extern const GameHandlers kMapMovesHandlers;       // from map to map, from server to server
extern const GameHandlers kMapMarksHandlers;       // on the minimap
extern const GameHandlers kMapPropertiesHandlers;  // who may fight there, music, clocks
extern const GameHandlers kMemorialDungeonHandlers;

// actors/
extern const GameHandlers kSpawningHandlers;  // those that come into sight
extern const GameHandlers kActorMovementHandlers;
extern const GameHandlers kAppearanceChangesHandlers;  // what they wear
extern const GameHandlers kConditionsHandlers;         // status words, health, rank
extern const GameHandlers kActorUpdatesHandlers;       // all else about a single one
extern const GameHandlers kAttacksHandlers;
extern const GameHandlers kVanishingHandlers;  // death and revival, too
extern const GameHandlers kGroundItemsHandlers;
extern const GameHandlers kSkillUnitsHandlers;

// names/
extern const GameHandlers kActorNamesHandlers;

// input/
extern const GameHandlers kPlayerActionsHandlers;  // walks, turns, blows, emotions
extern const GameHandlers kCameraHandlers;
extern const GameHandlers kActorMenuHandlers;  // what the menu about another does

// hud/
extern const GameHandlers kPlayerGaugeHandlers;  // his points below his feet

// character/
extern const GameHandlers kPlayerStatsHandlers;  // of his character sheet
extern const GameHandlers kCharacterNoticesHandlers;

// skills/
extern const GameHandlers kSkillFailuresHandlers;
extern const GameHandlers kTargetingHandlers;  // which target a skill gets
extern const GameHandlers kSkillRequestsHandlers;
extern const GameHandlers kCastingHandlers;
extern const GameHandlers kSkillUseHandlers;  // without damage
extern const GameHandlers kSkillDamageHandlers;
extern const GameHandlers kGroundCastHandlers;
extern const GameHandlers kStatusesHandlers;
extern const GameHandlers kActorEffectsHandlers;  // that the server starts
extern const GameHandlers kSkillListsHandlers;    // of the player, his guild and his companions
extern const GameHandlers kShortcutsAndSpellsHandlers;

// items/
extern const GameHandlers kItemListsHandlers;       // inventory, storage, cart
extern const GameHandlers kGainsAndLossesHandlers;  // of the inventory
extern const GameHandlers kItemNoticesHandlers;
extern const GameHandlers kItemDragHandlers;
extern const GameHandlers kItemUseHandlers;
extern const GameHandlers kWearingHandlers;
extern const GameHandlers kEquipViewHandlers;  // what others wear
extern const GameHandlers kCraftingHandlers;   // identifying, refining, making
extern const GameHandlers kStorageAndCartHandlers;

// trade/
extern const GameHandlers kShopSearchHandlers;
extern const GameHandlers kNpcShopsHandlers;
extern const GameHandlers kExchangeHandlers;  // with another player
extern const GameHandlers kOwnShopHandlers;
extern const GameHandlers kVisitedShopHandlers;

// post/
extern const GameHandlers kMailHandlers;
extern const GameHandlers kAuctionsHandlers;

// npc/
extern const GameHandlers kNpcDialogueHandlers;
extern const GameHandlers kQuestsHandlers;

// companions/
extern const GameHandlers kPetsHandlers;
extern const GameHandlers kCatchingHandlers;  // of monsters, by a machine
extern const GameHandlers kHomunculusHandlers;
extern const GameHandlers kMercenaryHandlers;
extern const GameHandlers kServantHandlers;  // a third companion

// chat/
extern const GameHandlers kChatRoomTitlesHandlers;  // over their owners
extern const GameHandlers kSentChatHandlers;
extern const GameHandlers kReceivedChatHandlers;
extern const GameHandlers kWhispersHandlers;
extern const GameHandlers kChatRoomsHandlers;  // the chat room that the player is in
extern const GameHandlers kIgnoringHandlers;
extern const GameHandlers kChatBansHandlers;
extern const GameHandlers kBroadcastsHandlers;
extern const GameHandlers kServerNoticesHandlers;
extern const GameHandlers kMissionNoticesHandlers;

// party/
extern const GameHandlers kPartyRequestsHandlers;  // what the player asks of it
extern const GameHandlers kPartyMembersHandlers;
extern const GameHandlers kFriendsHandlers;
extern const GameHandlers kProposalsHandlers;     // marriage, adoption
extern const GameHandlers kPartyBookingHandlers;  // who looks for a party

// guild/
extern const GameHandlers kGuildRequestsHandlers;  // what the player asks of it
extern const GameHandlers kGuildMembersHandlers;
extern const GameHandlers kGuildRecordsHandlers;  // all else about it

// system/
extern const GameHandlers kPaymentPlanHandlers;     // how long the account may play, and at what rates
extern const GameHandlers kLeavingHandlers;         // the ways out, and lost connections
extern const GameHandlers kAdministrationHandlers;  // what operators ask for
extern const GameHandlers kRankingsHandlers;
extern const GameHandlers kWorldNoticesHandlers;
extern const GameHandlers kHandshakeHandlers;
extern const GameHandlers kCommandsHandlers;  // the numbered ones, and what carries them out
extern const GameHandlers kRequestCommandsHandlers;
extern const GameHandlers kOptionCommandsHandlers;
extern const GameHandlers kInfoCommandsHandlers;

// replay/
extern const GameHandlers kRecordingHandlers;
extern const GameHandlers kPlaybackHandlers;
extern const GameHandlers kClientEventsHandlers;  // what the player did while he recorded

// packet_pump.cpp
extern const GameHandlers kServerClockHandlers;

// False when no subject has the packet's id: the rest of what was received can't be trusted then.
bool DispatchPacket(CGameMode& mode, std::span<const std::uint8_t> packet);
std::vector<int> GamePacketIds();

const GameMessage* FindGameMessage(int message);  // null: no subject has it
const GameCommand* FindGameCommand(int command);
