#include "gamemode/subjects.h"

#include <cassert>

#include "ui/window_mgr.h"

namespace {

// clang-format off
constexpr const GameSubject* kSubjects[] = {
    &kMapMovesSubject,
    &kPlayerActsSubject,
    &kCameraSubject,
    &kNpcDialogueSubject,
    &kQuestsSubject,
    &kActorNamesSubject,
    &kMapMarksSubject,
    &kChatRoomTitlesSubject,
    &kSpeakingSubject,
    &kHearingSubject,
    &kWhispersSubject,
    &kOwnRoomSubject,
    &kIgnoringSubject,
    &kChatBansSubject,
    &kBroadcastsSubject,
    &kServerNoticesSubject,
    &kPlayPlanSubject,
    &kMissionNoticesSubject,
    &kSkillFailuresSubject,
    &kPlayerGaugeSubject,
    &kServerClockSubject,
    &kPlayerNumbersSubject,
    &kTargetingSubject,
    &kSkillRequestsSubject,
    &kCastingSubject,
    &kSkillUseSubject,
    &kSkillDamageSubject,
    &kGroundCastSubject,
    &kStatusesSubject,
    &kActorEffectsSubject,
    &kSkillListsSubject,
    &kPetsSubject,
    &kCatchingSubject,
    &kHomunculusSubject,
    &kMercenarySubject,
    &kServantSubject,
    &kCharacterNoticesSubject,
    &kActorAppearanceSubject,
    &kActorMovementSubject,
    &kLooksSubject,
    &kConditionsSubject,
    &kActorNewsSubject,
    &kAttacksSubject,
    &kVanishingSubject,
    &kGroundItemsSubject,
    &kSkillUnitsSubject,
    &kItemListsSubject,
    &kGainsAndLossesSubject,
    &kItemNewsSubject,
    &kItemDragSubject,
    &kItemUseSubject,
    &kWearingSubject,
    &kEquipViewSubject,
    &kWorkshopSubject,
    &kMailSubject,
    &kAuctionsSubject,
    &kOwnPartySubject,
    &kPartyMembersSubject,
    &kFriendsSubject,
    &kProposalsSubject,
    &kPartyBookingSubject,
    &kPlayerMenuSubject,
    &kOwnGuildSubject,
    &kGuildMembersSubject,
    &kGuildRecordsSubject,
    &kNpcShopsSubject,
    &kStorageAndCartSubject,
    &kExchangeSubject,
    &kOwnShopSubject,
    &kVisitedShopSubject,
    &kRecordingSubject,
    &kPlaybackSubject,
    &kClientEventsSubject,
    &kLeavingSubject,
    &kAdministrationSubject,
    &kRankingsSubject,
    &kMapPropertiesSubject,
    &kMemorialDungeonSubject,
    &kShopSearchSubject,
    &kShortcutsAndSpellsSubject,
    &kWorldNoticesSubject,
    &kHandshakeSubject,
    &kCommandsSubject,
    &kRequestingCommandsSubject,
    &kSwitchingCommandsSubject,
    &kTellingCommandsSubject,
};
// clang-format on

using GamePackets = PacketTable<CGameMode, GamePacketHandler>;

const GamePackets& Packets() {
    static const GamePackets table = [] {
        GamePackets all{};
        for (const GameSubject* subject : kSubjects) all.Add(subject->packets);
        return all;
    }();
    return table;
}

// The row of a number among all subjects.
template <typename Row>
class RowsByNumber {
public:
    RowsByNumber(std::span<const Row> GameSubject::*rows, int Row::*number) {
        for (const GameSubject* subject : kSubjects) {
            for (const Row& row : subject->*rows) {
                const auto index = static_cast<std::size_t>(row.*number);
                if (index >= m_rows.size()) m_rows.resize(index + 1);
                assert(m_rows[index] == nullptr);  // two subjects claim one number
                m_rows[index] = &row;
            }
        }
    }
    const Row* Find(int number) const {
        return static_cast<std::size_t>(number) < m_rows.size() ? m_rows[number] : nullptr;
    }

private:
    std::vector<const Row*> m_rows;
};

}  // namespace

bool DispatchPacket(CGameMode& mode, std::span<const std::uint8_t> packet) {
    const UIWindowMgr::ByServer byServer;
    return Packets().Dispatch(mode, packet);
}

std::vector<int> GamePacketIds() { return Packets().Ids(); }

const GameMessage* FindGameMessage(int message) {
    static const RowsByNumber<GameMessage> rows(&GameSubject::messages, &GameMessage::message);
    return rows.Find(message);
}

const GameCommand* FindGameCommand(int command) {
    static const RowsByNumber<GameCommand> rows(&GameSubject::commands, &GameCommand::command);
    return rows.Find(command);
}
