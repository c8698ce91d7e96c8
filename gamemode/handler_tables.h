// The handlers of the game mode, sorted by topics such as "party" or "storage". The functions at the end find
// the handler for a packet, a request or a command.
#pragma once

#include <span>
#include <vector>

#include "gamemode/handlers.h"

// To add a topic, declare its handlers here beside the others of its folder, add them to the list in
// `handler_tables.cpp`, and define them as `constinit` in the file of the topic.

// map/
extern const GameHandlers kMapMovesHandlers;       // Moving to another map or server.
extern const GameHandlers kMapMarksHandlers;       // Marks on the minimap.
extern const GameHandlers kMapPropertiesHandlers;  // The map's rules for fights, its music and its clocks.
extern const GameHandlers kMemorialDungeonHandlers;

// actors/
extern const GameHandlers kSpawningHandlers;  // Actors that come into view.
extern const GameHandlers kActorMovementHandlers;
extern const GameHandlers kAppearanceChangesHandlers;  // What actors wear, and their jobs.
extern const GameHandlers kConditionsHandlers;         // Status flags, health, ranks.
extern const GameHandlers kActorUpdatesHandlers;       // Other packets about a single actor.
extern const GameHandlers kAttacksHandlers;
extern const GameHandlers kVanishingHandlers;  // Includes death and revival.
extern const GameHandlers kGroundItemsHandlers;
extern const GameHandlers kSkillUnitsHandlers;

// names/
extern const GameHandlers kActorNamesHandlers;

// input/
extern const GameHandlers kPlayerActionsHandlers;  // Walking, turning, attacking, emotions.
extern const GameHandlers kCameraHandlers;
extern const GameHandlers kActorMenuHandlers;  // What the menu of another actor does.

// hud/
extern const GameHandlers kPlayerGaugeHandlers;  // HP and SP below the player's character.

// character/
extern const GameHandlers kPlayerStatsHandlers;  // Levels, stats, weight, experience.
extern const GameHandlers kCharacterNoticesHandlers;

// skills/
extern const GameHandlers kSkillFailuresHandlers;
extern const GameHandlers kTargetingHandlers;  // Choosing the target of a skill.
extern const GameHandlers kSkillRequestsHandlers;
extern const GameHandlers kCastingHandlers;
extern const GameHandlers kSkillUseHandlers;  // Skills without damage.
extern const GameHandlers kSkillDamageHandlers;
extern const GameHandlers kGroundCastHandlers;
extern const GameHandlers kStatusesHandlers;
extern const GameHandlers kActorEffectsHandlers;  // Effects that the server starts.
extern const GameHandlers kSkillListsHandlers;    // Skills of the player, the guild and the companions.
extern const GameHandlers kShortcutsAndSpellsHandlers;

// items/
extern const GameHandlers kItemListsHandlers;       // Inventory, storage, cart.
extern const GameHandlers kGainsAndLossesHandlers;  // Items that the player gets or loses.
extern const GameHandlers kItemNoticesHandlers;
extern const GameHandlers kItemDragHandlers;
extern const GameHandlers kItemUseHandlers;
extern const GameHandlers kWearingHandlers;
extern const GameHandlers kEquipViewHandlers;  // What other players wear.
extern const GameHandlers kCraftingHandlers;   // Identifying, refining, making items.
extern const GameHandlers kStorageAndCartHandlers;

// trade/
extern const GameHandlers kShopSearchHandlers;
extern const GameHandlers kNpcShopsHandlers;
extern const GameHandlers kExchangeHandlers;  // Trading with another player.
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
extern const GameHandlers kCatchingHandlers;  // Catching a monster by stopping a slot machine.
extern const GameHandlers kHomunculusHandlers;
extern const GameHandlers kMercenaryHandlers;
extern const GameHandlers kServantHandlers;  // A further companion. Only its HP and SP are known.

// chat/
extern const GameHandlers kChatRoomTitlesHandlers;  // Titles above the owners of rooms.
extern const GameHandlers kSentChatHandlers;
extern const GameHandlers kReceivedChatHandlers;
extern const GameHandlers kWhispersHandlers;
extern const GameHandlers kChatRoomsHandlers;  // The room that the player is in.
extern const GameHandlers kIgnoringHandlers;
extern const GameHandlers kChatBansHandlers;
extern const GameHandlers kBroadcastsHandlers;
extern const GameHandlers kServerNoticesHandlers;
extern const GameHandlers kMissionNoticesHandlers;

// party/
extern const GameHandlers kPartyRequestsHandlers;
extern const GameHandlers kPartyMembersHandlers;
extern const GameHandlers kFriendsHandlers;
extern const GameHandlers kProposalsHandlers;     // Marriage and adoption.
extern const GameHandlers kPartyBookingHandlers;  // Advertising and searching for parties.

// guild/
extern const GameHandlers kGuildRequestsHandlers;
extern const GameHandlers kGuildMembersHandlers;
extern const GameHandlers kGuildRecordsHandlers;  // Everything else about the guild.

// system/
extern const GameHandlers kPaymentPlanHandlers;     // Remaining playing time, and rates for experience.
extern const GameHandlers kLeavingHandlers;         // Leaving the game, and lost connections.
extern const GameHandlers kAdministrationHandlers;  // Requests of staff, such as removing a player.
extern const GameHandlers kRankingsHandlers;
extern const GameHandlers kWorldNoticesHandlers;
extern const GameHandlers kHandshakeHandlers;
extern const GameHandlers kCommandsHandlers;  // Runs all commands, and defines some of them.
extern const GameHandlers kRequestCommandsHandlers;
extern const GameHandlers kOptionCommandsHandlers;
extern const GameHandlers kInfoCommandsHandlers;

// replay/
extern const GameHandlers kRecordingHandlers;
extern const GameHandlers kPlaybackHandlers;
extern const GameHandlers kClientEventsHandlers;  // Actions of the player that cause no packet.

// packet_pump.cpp
extern const GameHandlers kServerClockHandlers;

// Returns false if there is no handler for the packet's id. Then discard the rest of the received data,
// because it can't be trusted.
bool DispatchPacket(CGameMode& mode, std::span<const std::uint8_t> packet);
std::vector<int> GamePacketIds();

// Both functions return the table row with this number, or null if there is none.
const GameMessage* FindGameMessage(int message);
const GameCommand* FindGameCommand(int command);
