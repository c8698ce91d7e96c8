// Each packet and each typed command must have an effect: something is stored, shown, reported or sent. The
// packets contain small numbers, and the test creates an actor, an item, a skill and so on with each of these
// ids.
#include <algorithm>
#include <random>

#include "core/attr_res.h"
#include "gamemode/handler_tables.h"
#include "render/overlays.h"
#include "render/texture.h"
#include "replay/client_event.h"
#include "session/chat/chat_commands.h"
#include "session/chat/chat_state.h"
#include "session/companions/companions.h"
#include "session/guild/guild.h"
#include "session/items/cart.h"
#include "session/items/equipment.h"
#include "session/items/storage.h"
#include "session/map/map_state.h"
#include "session/map/memorial_dungeon.h"
#include "session/npc/quests.h"
#include "session/party/party.h"
#include "session/party/party_booking_info.h"
#include "session/post/mail.h"
#include "session/skills/skill_book.h"
#include "session/trade/exchange.h"
#include "session/trade/shops.h"
#include "shell/packet_lengths.h"
#include "tests/support/game_screen.h"
#include "ui/frame_window.h"
#include "ui/window_types.h"
#include "world/objects/skill.h"

namespace {

constexpr int kMe = 1, kAnn = 2, kHare = 3, kAnyId = 1, kTrap = 140;

// The client ignores these packets on purpose.
constexpr int kIgnoredPackets[] = {0x075, 0x076,      0x077, 0x07a, 0x083, 0x084,
                                   0x164, kKeepAlive, 0x1cc, 0x1e0, 0x227, 0x283,
                                   0x845, 0x849,      0x851, 0x853, 0x855, kTellStatusRecord};
// These packets need more than small numbers to have an effect.
constexpr int kNeedSpecialValues[] = {
    kTellEmblem,             // Needs an image.
    kTellMusic,              // Needs a music file.
    kTellPlayTimeLeft,       // Needs 100, 200 or 300 for the payment plan.
    kTellJobPoints,          // Needs a job that has a ranking.
    kTellJobRanking,         // Needs a job that has a ranking.
    ClientEvent::kPacketId,  // Exists only in recordings.
};
// These typed commands change nothing in the situation of this test.
constexpr int kIdleCommands[] = {
    kSlashStand,     // The player is already standing.
    kSlashOrganize,  // The player already has a party.
    kSlashHw,        // The homunculus has no AI script.
    kSlashSaveChat,  // There is no chat log.
    kSlashCn,        // Only for operators.
};

// Stands for every window, and counts how often one is opened or receives a request.
class AnyWindow : public UIFrameWnd {
public:
    static inline int calls = 0;

private:
    void OnRequest(RequestCall&) override { ++calls; }
};
struct WindowRows {
    UIWindowRow all[kEmailAddressWnd]{};
    constexpr WindowRows() {
        for (int id = 0; UIWindowRow & row : all) {
            const bool isKnown = id == kMenuWnd || id == kComboBoxWnd || id == kCandidateWnd;
            row.id = isKnown ? kEmailAddressWnd + id : id;
            row.make = MakeUI<AnyWindow>;
            row.width = row.height = 10;
            row.opened = [](UIWindow&, bool) { ++AnyWindow::calls; };
            ++id;
        }
    }
};
constexpr WindowRows kWindows;

class PacketGenerator {
public:
    explicit PacketGenerator(int id) : m_id(id), m_random(id) {}

    std::vector<std::uint8_t> Write(std::size_t size) {
        std::vector<std::uint8_t> packet(size);
        constexpr int kMost[] = {1, 3, 9, 60};
        const int most = kMost[m_random() / 7 % 4];
        const bool isVariable = FindPacketLength(m_id)->isVariable;
        for (std::size_t at = isVariable ? 4 : 2; at < size;) {
            constexpr int kSizes[] = {1, 2, 4, 4, 24};
            const std::size_t field = kSizes[m_random() / 7 % 5];
            if (field == 24 && at + 3 < size)
                std::ranges::copy("Ann", packet.begin() + at);
            else
                packet[at] = m_random() / 7 % (most + 1);
            at += field;
        }
        packet[0] = m_id & 0xff, packet[1] = m_id >> 8;
        if (isVariable) packet[2] = size & 0xff, packet[3] = size >> 8;
        return packet;
    }

private:
    int m_id;
    std::minstd_rand m_random;
};

class StateChanges : public testing::Test {
protected:
    void Open() {
        game.reset();
        game = std::make_unique<GameScreen>();
        g_windowMgr.RegisterWindows(kWindows.all);
        GameScreen::CaptureChat();
        g_session.m_accountId = game->Player().m_gid = kMe;
    }

    void SpawnActor(int id, int job) {
        GetWorld()->RemoveActorById(id);
        PacketWriter packet(kTellArrivingV6);
        packet.U8(job == 0 ? kTypePc : kTypeNpc).U32(id).Skip(10).U16(job).Skip(43).Text("Ann");
        DispatchPacket(game->Mode(), packet.Get());
    }

    void FillWorldAndSession() {
        SpawnActor(kAnn, 0);
        SpawnActor(kHare, 1063);
        CGameActor& ann = *FindActor(kAnn);
        ann.Windows().ShowShopTitle(ShopKind::Vending, "Apples");
        ann.Windows().ShowCastBar(1000);
        DispatchPacket(game->Mode(),
                       PacketWriter(kTellSkillUnitV3).U32(kAnyId).U32(kHare).U32(0).U8(kTrap).U16(0).Get());

        ItemInfo item;
        item.itemIndex = kAnyId, item.count = 9;
        item.SetItemId(kAnyId);
        CSession& my = g_session;
        for (ItemList* bag : {&my.m_inventory, &my.m_storage.items, &my.m_cart.items, &my.m_ownShop.offered,
                              &my.m_visitedShop.ordered, &my.m_exchange.mine})
            bag->Set(item);
        item.wearState = kRightHandLocation;
        my.m_equipment.worn.Wear(item);
        SkillInfo skill;
        skill.id = kAnyId;
        my.m_skillBook.player.Update(skill);
        my.m_quests.Edit(kAnyId) = {.questId = kAnyId, .targetCount = 1, .targets = {{{kHare, 0, "Hare"}}}};
        my.m_mail.list.resize(1);
        my.m_partyBooking.shown[kAnyId] = {};
        const PartyMemberInfo member{.accountId = kAnn, .charId = kAnn, .name = "Ann", .isOnline = false};
        my.m_party.members.AddOrReplace(member);
        my.m_friends.AddOrReplace(member);
        my.m_servant.actorId = my.m_homun.actorId = my.m_pet.actorId = kHare;
        my.m_chat.room.info.roomId = kAnyId;
        my.m_chat.room.Add({"Ann"});
        my.m_chat.whispers.Add({"Ann", "Hi"});
        for (auto& asked : my.m_chat.ignoring) asked.Add("Ann");
        Guild& guild = g_guild.Edit();
        guild.guildId = kAnyId;
        guild.isMaster = my.m_party.isLeader = true;
        guild.relationsOpened = guild.membersOpened = guild.positionsOpened = true;

        CGameMode& mode = game->Mode();
        mode.m_notice.Clear();
        mode.m_actions = {};
        mode.m_input.walkBlock.Begin();
        mode.m_chatRooms.owners[kAnyId] = kAnn;
        mode.m_marks.party = {};
        mode.m_marks.guild = {{kAnn, {5, 5}}};
        GetWorld()->m_isDuel = true;
        for (const int id : {kChatRoomWnd, kMailListWnd, kSeekPartyListWnd, kMemorialDunWnd, kExchangeWnd,
                             kItemStoreWnd, kPetTamingDeceiveWnd, kCollectionSystemWnd, kSearchStoreInfoWnd})
            g_windowMgr.MakeWindow(id);
    }

    template <typename... Objects>
    void AppendToSnapshot(const Objects&... objects) {
        (m_seen.append(reinterpret_cast<const char*>(&objects), sizeof objects), ...);
    }

    // Returns the bytes of all data that a packet or a command may change. The members of the session from
    // `m_serverClock` to `m_map` are references. The data behind them is in one struct, so it is copied as a
    // whole.
    std::string TakeSnapshot() {
        m_seen.assign(reinterpret_cast<const char*>(&g_session.m_serverClock),
                      reinterpret_cast<const char*>(&g_session.m_map + 1));
        AppendToSnapshot(g_session, g_guild, g_windowMgr, *GetConnection(), game->Mode(), *GetWorld(),
                         game->Player());
        for (const CGameActor* actor : GetWorld()->GetActors()) {
            AppendToSnapshot(*actor);
            if (const auto* person = dynamic_cast<const CPc*>(actor)) AppendToSnapshot(*person);
        }
        for (const CSkill* skill : GetWorld()->GetSkills()) AppendToSnapshot(*skill);
        for (int x = 0; x < 2; ++x)
            AppendToSnapshot(*GetWorld()->GetAttr()->GetCell(x, 0), *GetWorld()->GetAttr()->GetCell(x, 1));
        for (const ChatRoomMember& member : g_session.m_chat.room.members) AppendToSnapshot(member);
        for (const auto& booking : g_session.m_partyBooking.shown) AppendToSnapshot(booking);
        AppendToSnapshot(g_teamScoreA, g_lightmapOption, AnyWindow::calls);
        return m_seen + std::to_string(game->screen.GetMessageBoxTexts().size() + FakeChat::lines.size());
    }

    std::unique_ptr<GameScreen> game;

private:
    std::string m_seen;
};

}  // namespace

TEST_F(StateChanges, EachPacketChangesSomething) {
    Open();
    for (const int id : GamePacketIds()) {
        if (std::ranges::find(kNeedSpecialValues, id) != std::end(kNeedSpecialValues)) continue;
        const bool isDropped = std::ranges::find(kIgnoredPackets, id) != std::end(kIgnoredPackets);
        const PacketLength& row = *FindPacketLength(id);
        FillWorldAndSession();
        PacketGenerator server(id);
        const std::string before = TakeSnapshot();
        bool hasTrace = false;
        for (int tries = isDropped ? 20 : 20000; tries > 0 && !hasTrace; --tries) {
            DispatchPacket(game->Mode(), server.Write(row.length + (row.isVariable ? tries % 4 * 40 : 0)));
            hasTrace = !game->Mode().IsLooping() || TakeSnapshot() != before;
        }
        EXPECT_EQ(hasTrace, !isDropped) << "packet 0x" << std::hex << id;
        if (!game->Mode().IsLooping()) Open();
    }
}

TEST_F(StateChanges, EachCommandChangesSomething) {
    Open();
    for (int command = 0; command < 1000; ++command) {
        const bool isIdle = std::ranges::find(kIdleCommands, command) != std::end(kIdleCommands);
        if (FindGameCommand(command) == nullptr || isIdle) continue;
        FillWorldAndSession();
        const std::string before = TakeSnapshot();
        Ask(kModeCommand, command, {"Ann", "1", "1"});
        EXPECT_TRUE(TakeSnapshot() != before) << "command " << command;
        if (!game->Mode().IsLooping()) Open();
    }
}
