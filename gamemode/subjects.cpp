/*
 * Joins the packets, mode messages and commands of the listed subjects into one lookup table per
 * kind. Each table is built on the first call that needs it and stays unchanged afterwards.
 * Packets are dispatched here directly, while messages and commands are only looked up, and the
 * caller runs the handler of the row it gets. The tables for messages and commands point into the
 * subjects' own arrays, so those arrays have to live as long as the program.
 */
#include "gamemode/subjects.h"

#include <cassert>

#include "ui/focus.h"
#include "ui/window_mgr.h"

namespace {

// clang-format off
constexpr const GameSubject* kSubjects[] = {
    // map/
    &kMapMovesSubject,
    &kMapMarksSubject,
    &kMapPropertiesSubject,
    &kMemorialDungeonSubject,
    // actors/
    &kActorAppearanceSubject,
    &kActorMovementSubject,
    &kLooksSubject,
    &kConditionsSubject,
    &kActorNewsSubject,
    &kAttacksSubject,
    &kVanishingSubject,
    &kGroundItemsSubject,
    &kSkillUnitsSubject,
    // names/
    &kActorNamesSubject,
    // input/
    &kPlayerActsSubject,
    &kCameraSubject,
    &kPlayerMenuSubject,
    // overlays/
    &kPlayerGaugeSubject,
    // character/
    &kPlayerNumbersSubject,
    &kCharacterNoticesSubject,
    // skills/
    &kSkillFailuresSubject,
    &kTargetingSubject,
    &kSkillRequestsSubject,
    &kCastingSubject,
    &kSkillUseSubject,
    &kSkillDamageSubject,
    &kGroundCastSubject,
    &kStatusesSubject,
    &kActorEffectsSubject,
    &kSkillListsSubject,
    &kShortcutsAndSpellsSubject,
    // items/
    &kItemListsSubject,
    &kGainsAndLossesSubject,
    &kItemNewsSubject,
    &kItemDragSubject,
    &kItemUseSubject,
    &kWearingSubject,
    &kEquipViewSubject,
    &kWorkshopSubject,
    &kStorageAndCartSubject,
    // trade/
    &kShopSearchSubject,
    &kNpcShopsSubject,
    &kExchangeSubject,
    &kOwnShopSubject,
    &kVisitedShopSubject,
    // post/
    &kMailSubject,
    &kAuctionsSubject,
    // npc/
    &kNpcDialogueSubject,
    &kQuestsSubject,
    // companions/
    &kPetsSubject,
    &kCatchingSubject,
    &kHomunculusSubject,
    &kMercenarySubject,
    &kServantSubject,
    // chat/
    &kChatRoomTitlesSubject,
    &kSpeakingSubject,
    &kHearingSubject,
    &kWhispersSubject,
    &kOwnRoomSubject,
    &kIgnoringSubject,
    &kChatBansSubject,
    &kBroadcastsSubject,
    &kServerNoticesSubject,
    &kMissionNoticesSubject,
    // party/
    &kOwnPartySubject,
    &kPartyMembersSubject,
    &kFriendsSubject,
    &kProposalsSubject,
    &kPartyBookingSubject,
    // guild/
    &kOwnGuildSubject,
    &kGuildMembersSubject,
    &kGuildRecordsSubject,
    // system/
    &kPlayPlanSubject,
    &kLeavingSubject,
    &kAdministrationSubject,
    &kRankingsSubject,
    &kWorldNoticesSubject,
    &kHandshakeSubject,
    &kCommandsSubject,
    &kRequestingCommandsSubject,
    &kSwitchingCommandsSubject,
    &kTellingCommandsSubject,
    // replay/
    &kRecordingSubject,
    &kPlaybackSubject,
    &kClientEventsSubject,
    // packet_pump.cpp
    &kServerClockSubject,
};
// clang-format on

using GamePackets = PacketTable<CGameMode, GamePacketHandler>;

const GamePackets& Packets() {
    // The lambda runs once, on the first call. Later calls return the same table, so a subject
    // can't add packets after that.
    static const GamePackets table = [] {
        GamePackets all{};
        for (const GameSubject* subject : kSubjects) {
            all.Add(subject->packets);
        }
        return all;
    }();
    return table;
}

// The row of a number among all subjects.
template <typename Row>
class RowsByNumber {
public:
    // The two member pointers choose which span of a subject is read and which field of its rows
    // holds the number, so one class serves both messages and commands. Numbers must not be
    // negative, because they become indexes.
    RowsByNumber(std::span<const Row> GameSubject::*rows, int Row::*number) {
        for (const GameSubject* subject : kSubjects) {
            for (const Row& row : subject->*rows) {
                const auto index = static_cast<std::size_t>(row.*number);
                // Grows only as far as the highest number so far. A first row with number 40 makes
                // 41 slots, and slots 0 to 39 stay null until a row claims them.
                if (index >= m_rows.size()) m_rows.resize(index + 1);
                // Where asserts are compiled out, the subject that stands later in `kSubjects`
                // wins a number claimed twice.
                assert(m_rows[index] == nullptr && "two subjects claim one number");
                m_rows[index] = &row;
            }
        }
    }
    const Row* Find(int number) const {
        // The cast turns a negative number into a huge one, so this single comparison rejects
        // numbers on both sides of the table. A gap inside the table gives null as well.
        return static_cast<std::size_t>(number) < m_rows.size() ? m_rows[number] : nullptr;
    }

private:
    std::vector<const Row*> m_rows;
};

}  // namespace

bool DispatchPacket(CGameMode& mode, std::span<const std::uint8_t> packet) {
    // Has a name so that it lives until the handler has returned. An unnamed temporary would be
    // gone before the dispatch starts.
    const UIFocus::ByServer byServer;
    return Packets().Dispatch(mode, packet);
}

std::vector<int> GamePacketIds() { return Packets().Ids(); }

const GameMessage* FindGameMessage(int message) {
    static const RowsByNumber<GameMessage> rows(&GameSubject::messages, &GameMessage::number);
    return rows.Find(message);
}

const GameCommand* FindGameCommand(int command) {
    static const RowsByNumber<GameCommand> rows(&GameSubject::commands, &GameCommand::command);
    return rows.Find(command);
}
