/*
 * Gathers the handlers of all listed topics and finds the one for a packet, a request or a
 * command. `kAllHandlers` is the single source: a topic that isn't in it is never reached. Packets
 * go into one `PacketTable`, while requests and commands each get a `RowsByNumber`, a vector
 * indexed by their number. Each of the three is built once, at its first use, and only read
 * afterwards.
 */
#include "gamemode/handler_tables.h"

#include <cassert>

#include "ui/focus.h"
#include "ui/window_mgr.h"

namespace {

// clang-format off
constexpr const GameHandlers* kAllHandlers[] = {
    // map/
    &kMapMovesHandlers,
    &kMapMarksHandlers,
    &kMapPropertiesHandlers,
    &kMemorialDungeonHandlers,
    // actors/
    &kSpawningHandlers,
    &kActorMovementHandlers,
    &kAppearanceChangesHandlers,
    &kConditionsHandlers,
    &kActorUpdatesHandlers,
    &kAttacksHandlers,
    &kVanishingHandlers,
    &kGroundItemsHandlers,
    &kSkillUnitsHandlers,
    // names/
    &kActorNamesHandlers,
    // input/
    &kPlayerActionsHandlers,
    &kCameraHandlers,
    &kActorMenuHandlers,
    // hud/
    &kPlayerGaugeHandlers,
    // character/
    &kPlayerStatsHandlers,
    &kCharacterNoticesHandlers,
    // skills/
    &kSkillFailuresHandlers,
    &kTargetingHandlers,
    &kSkillRequestsHandlers,
    &kCastingHandlers,
    &kSkillUseHandlers,
    &kSkillDamageHandlers,
    &kGroundCastHandlers,
    &kStatusesHandlers,
    &kActorEffectsHandlers,
    &kSkillListsHandlers,
    &kShortcutsAndSpellsHandlers,
    // items/
    &kItemListsHandlers,
    &kGainsAndLossesHandlers,
    &kItemNoticesHandlers,
    &kItemDragHandlers,
    &kItemUseHandlers,
    &kWearingHandlers,
    &kEquipViewHandlers,
    &kCraftingHandlers,
    &kStorageAndCartHandlers,
    // trade/
    &kShopSearchHandlers,
    &kNpcShopsHandlers,
    &kExchangeHandlers,
    &kOwnShopHandlers,
    &kVisitedShopHandlers,
    // post/
    &kMailHandlers,
    &kAuctionsHandlers,
    // npc/
    &kNpcDialogueHandlers,
    &kQuestsHandlers,
    // companions/
    &kPetsHandlers,
    &kCatchingHandlers,
    &kHomunculusHandlers,
    &kMercenaryHandlers,
    &kServantHandlers,
    // chat/
    &kChatRoomTitlesHandlers,
    &kSentChatHandlers,
    &kReceivedChatHandlers,
    &kWhispersHandlers,
    &kChatRoomsHandlers,
    &kIgnoringHandlers,
    &kChatBansHandlers,
    &kBroadcastsHandlers,
    &kServerNoticesHandlers,
    &kMissionNoticesHandlers,
    // party/
    &kPartyRequestsHandlers,
    &kPartyMembersHandlers,
    &kFriendsHandlers,
    &kProposalsHandlers,
    &kPartyBookingHandlers,
    // guild/
    &kGuildRequestsHandlers,
    &kGuildMembersHandlers,
    &kGuildRecordsHandlers,
    // system/
    &kPaymentPlanHandlers,
    &kLeavingHandlers,
    &kAdministrationHandlers,
    &kRankingsHandlers,
    &kWorldNoticesHandlers,
    &kHandshakeHandlers,
    &kCommandsHandlers,
    &kRequestCommandsHandlers,
    &kOptionCommandsHandlers,
    &kInfoCommandsHandlers,
    // replay/
    &kRecordingHandlers,
    &kPlaybackHandlers,
    &kClientEventsHandlers,
    // packet_pump.cpp
    &kServerClockHandlers,
};
// clang-format on

using GamePackets = PacketTable<CGameMode, GamePacketHandler>;

// The lambda fills the table and is called at once, so that the finished table can be `const`.
// Later calls return the same object.
const GamePackets& GetPacketTable() {
    static const GamePackets table = [] {
        GamePackets all{};
        for (const GameHandlers* handlers : kAllHandlers) {
            all.Add(handlers->packets);
        }
        return all;
    }();
    return table;
}

// Finds the `GameMessage` or `GameCommand` with a certain number in the tables of `kAllHandlers`.
template <typename Row>
class RowsByNumber {
public:
    // The two member pointers choose the list within `GameHandlers` and the field with the number,
    // so one class serves both requests and commands.
    RowsByNumber(std::span<const Row> GameHandlers::* rows, int Row::* number) {
        for (const GameHandlers* handlers : kAllHandlers) {
            for (const Row& row : handlers->*rows) {
                const auto index = static_cast<std::size_t>(row.*number);
                // The vector grows to the largest number, and gaps stay null. A first row with
                // number 5 makes six slots, of which 0 to 4 are empty.
                if (index >= m_rows.size()) m_rows.resize(index + 1);
                assert(m_rows[index] == nullptr && "two tables contain the same number");
                // Keeps the address of the row instead of a copy, so the tables have to exist as
                // long as the program runs.
                m_rows[index] = &row;
            }
        }
    }
    // A negative number becomes huge by the cast, so it fails the comparison and gives null, just
    // like a number that is too large.
    const Row* Find(int number) const {
        return static_cast<std::size_t>(number) < m_rows.size() ? m_rows[number] : nullptr;
    }

private:
    std::vector<const Row*> m_rows;
};

}  // namespace

bool DispatchPacket(CGameMode& mode, std::span<const std::uint8_t> packet) {
    // Lasts until `Dispatch` has returned, and so covers everything that the handler does. It
    // needs a name, because an unnamed object would be destroyed before the next line.
    const UIFocus::ServerActionScope byServer;
    return GetPacketTable().Dispatch(mode, packet);
}

std::vector<int> GamePacketIds() { return GetPacketTable().Ids(); }

const GameMessage* FindGameMessage(int message) {
    static const RowsByNumber<GameMessage> rows(&GameHandlers::messages, &GameMessage::number);
    return rows.Find(message);
}

const GameCommand* FindGameCommand(int command) {
    static const RowsByNumber<GameCommand> rows(&GameHandlers::commands, &GameCommand::command);
    return rows.Find(command);
}
