// All subjects of the game mode, joined into tables by number.
#pragma once

#include <span>
#include <vector>

#include "gamemode/subject.h"

// A new subject is declared here, beside the others of its folder, listed in `subjects.cpp`, and defined
// `constinit` in the file of its handlers.

// map/
extern const GameSubject kMapMovesSubject;       // from map to map, from server to server
extern const GameSubject kMapMarksSubject;       // on the minimap
extern const GameSubject kMapPropertiesSubject;  // who may fight there, music, clocks
extern const GameSubject kMemorialDungeonSubject;

// actors/
extern const GameSubject kActorAppearanceSubject;  // those that come into sight
extern const GameSubject kActorMovementSubject;
extern const GameSubject kLooksSubject;       // what they wear
extern const GameSubject kConditionsSubject;  // status words, health, rank
extern const GameSubject kActorNewsSubject;   // all else about a single one
extern const GameSubject kAttacksSubject;
extern const GameSubject kVanishingSubject;  // death and revival, too
extern const GameSubject kGroundItemsSubject;
extern const GameSubject kSkillUnitsSubject;

// names/
extern const GameSubject kActorNamesSubject;

// input/
extern const GameSubject kPlayerActsSubject;  // walks, turns, blows, emotions
extern const GameSubject kCameraSubject;
extern const GameSubject kPlayerMenuSubject;  // what the menu about another does

// overlays/
extern const GameSubject kPlayerGaugeSubject;  // his points below his feet

// character/
extern const GameSubject kPlayerNumbersSubject;  // of his character sheet
extern const GameSubject kCharacterNoticesSubject;

// skills/
extern const GameSubject kSkillFailuresSubject;
extern const GameSubject kTargetingSubject;  // which target a skill gets
extern const GameSubject kSkillRequestsSubject;
extern const GameSubject kCastingSubject;
extern const GameSubject kSkillUseSubject;  // without damage
extern const GameSubject kSkillDamageSubject;
extern const GameSubject kGroundCastSubject;
extern const GameSubject kStatusesSubject;
extern const GameSubject kActorEffectsSubject;  // that the server starts
extern const GameSubject kSkillListsSubject;    // of the player, his guild and his companions
extern const GameSubject kShortcutsAndSpellsSubject;

// items/
extern const GameSubject kItemListsSubject;       // inventory, storage, cart
extern const GameSubject kGainsAndLossesSubject;  // of the inventory
extern const GameSubject kItemNewsSubject;
extern const GameSubject kItemDragSubject;
extern const GameSubject kItemUseSubject;
extern const GameSubject kWearingSubject;
extern const GameSubject kEquipViewSubject;  // what others wear
extern const GameSubject kWorkshopSubject;   // identifying, refining, making
extern const GameSubject kStorageAndCartSubject;

// trade/
extern const GameSubject kShopSearchSubject;
extern const GameSubject kNpcShopsSubject;
extern const GameSubject kExchangeSubject;  // with another player
extern const GameSubject kOwnShopSubject;
extern const GameSubject kVisitedShopSubject;

// post/
extern const GameSubject kMailSubject;
extern const GameSubject kAuctionsSubject;

// npc/
extern const GameSubject kNpcDialogueSubject;
extern const GameSubject kQuestsSubject;

// companions/
extern const GameSubject kPetsSubject;
extern const GameSubject kCatchingSubject;  // of monsters, by a machine
extern const GameSubject kHomunculusSubject;
extern const GameSubject kMercenarySubject;
extern const GameSubject kServantSubject;  // a third companion

// chat/
extern const GameSubject kChatRoomTitlesSubject;  // over their owners
extern const GameSubject kSpeakingSubject;
extern const GameSubject kHearingSubject;
extern const GameSubject kWhispersSubject;
extern const GameSubject kOwnRoomSubject;  // the chat room that the player is in
extern const GameSubject kIgnoringSubject;
extern const GameSubject kChatBansSubject;
extern const GameSubject kBroadcastsSubject;
extern const GameSubject kServerNoticesSubject;
extern const GameSubject kMissionNoticesSubject;

// party/
extern const GameSubject kOwnPartySubject;  // what the player asks of it
extern const GameSubject kPartyMembersSubject;
extern const GameSubject kFriendsSubject;
extern const GameSubject kProposalsSubject;     // marriage, adoption
extern const GameSubject kPartyBookingSubject;  // who looks for a party

// guild/
extern const GameSubject kOwnGuildSubject;  // what the player asks of it
extern const GameSubject kGuildMembersSubject;
extern const GameSubject kGuildRecordsSubject;  // all else about it

// system/
extern const GameSubject kPlayPlanSubject;        // how long the account may play, and at what rates
extern const GameSubject kLeavingSubject;         // the ways out, and lost connections
extern const GameSubject kAdministrationSubject;  // what operators ask for
extern const GameSubject kRankingsSubject;
extern const GameSubject kWorldNoticesSubject;
extern const GameSubject kHandshakeSubject;
extern const GameSubject kCommandsSubject;  // the numbered ones, and what carries them out
extern const GameSubject kRequestingCommandsSubject;
extern const GameSubject kSwitchingCommandsSubject;
extern const GameSubject kTellingCommandsSubject;

// replay/
extern const GameSubject kRecordingSubject;
extern const GameSubject kPlaybackSubject;
extern const GameSubject kClientEventsSubject;  // what the player did while he recorded

// packet_pump.cpp
extern const GameSubject kServerClockSubject;

// False when no subject has the packet's id: the rest of what was received can't be trusted then.
bool DispatchPacket(CGameMode& mode, std::span<const std::uint8_t> packet);
std::vector<int> GamePacketIds();

const GameMessage* FindGameMessage(int message);  // null: no subject has it
const GameCommand* FindGameCommand(int command);
