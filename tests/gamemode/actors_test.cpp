// Tests how the packets about actors, items and skills on the ground change the world, and how the player's
// values change.
#include <set>

#include "gamemode/player_state.h"
#include "session/character/jobs.h"
#include "session/character/player_state.h"
#include "session/companions/monster_tables.h"
#include "session/items/cart.h"
#include "session/map/map_rules.h"
#include "session/map/map_state.h"
#include "session/map/server_clock.h"
#include "session/session_tables.h"
#include "session/skills/effect_ids.h"
#include "shell/packet_lengths.h"
#include "shell/packet_values.h"
#include "tests/support/game_screen.h"
#include "tests/support/scoped_service.h"
#include "ui/frame_window.h"
#include "ui/window_types.h"
#include "world/actors/pc.h"
#include "world/effects/vex_effect.h"
#include "world/objects/item.h"
#include "world/objects/skill.h"

namespace {

// The tests hand server packets to a running GameScreen and then look at what became of the
// actors, items, skill units, session values, windows and chat lines. PacketWriter builds a packet
// field by field in order, while RawPacket sets fields at given offsets, which suits tables that
// cover many versions of a packet. Results that need time, such as walks, fades and effects, are
// read after AdvanceTime has moved the test clock. Within a test the steps build on each other,
// because the world and g_session keep what earlier packets have set.
constexpr int kAnn = 8, kHare = 1063;

// Builds a packet that contains only zeros, except in the fields that the test sets.
class RawPacket {
public:
    // The id takes bytes 0 and 1. A packet of variable length also has its total size in bytes 2
    // and 3, so its own fields begin at byte 4. The id must be in the table of packet lengths,
    // because the row is used without a check.
    RawPacket(int id, std::size_t size) : m_bytes(size) {
        Put(0, id, 2);
        if (FindPacketLength(id)->isVariable) Put(2, static_cast<int>(size), 2);
    }
    // Writes the lowest byte first: 1063 is 0x0427 and becomes 0x27, 0x04. `size` is at most 4,
    // the width of an int, and the field has to fit into the size given to the constructor.
    // Returning the packet lets calls be chained.
    RawPacket& Put(std::size_t at, int value, int size) {
        for (int i = 0; i < size; ++i) m_bytes[at + i] = static_cast<std::uint8_t>(value >> (8 * i));
        return *this;
    }
    // For values that are already packed, such as cells. They are copied byte by byte in their own
    // order.
    template <typename Packed>
    RawPacket& Put(std::size_t at, const Packed& bytes) {
        std::ranges::copy(bytes, m_bytes.begin() + static_cast<std::ptrdiff_t>(at));
        return *this;
    }
    // The client handles the packet in the frame that follows, so the caller can check the result
    // at once.
    void SendTo(GameScreen& game) const {
        game.server.Send(m_bytes);
        game.RunFrame();
    }

private:
    std::vector<std::uint8_t> m_bytes;
};

// Shows Ann as a standing player who looks in direction 2. The skipped bytes bring each field to
// its place: after the header of 4, the type, the id and one 16-bit value end at 11, and 44 more
// lead to the cell at 55, as in the table of offsets below. The name follows the fixed part of 65
// bytes.
void ShowAnn(GameScreen& game, const Cell& cell) {
    game.Receive(PacketWriter(kTellStandingV6)
                     .U8(kTypePc)
                     .U32(kAnn)
                     .U16(150)
                     .Skip(44)
                     .Bytes(PackCellDir(cell.x, cell.y, 2))
                     .Skip(7)
                     .Text("Ann"));
}

// Leaves out the player's own character, and still counts actors that are fading out.
std::size_t CountActors() { return GetWorld()->GetActors().size(); }

}  // namespace

// Each version of the packet has the id, the job, the position and the level at different offsets.
TEST(Actors, AppearFromAllPacketVersions) {
    GameScreen game;
    // All columns from `id` on are byte offsets from the start of the packet. In the first row,
    // the id is at 3, the job at 15, the cell at 47 and the level at 53.
    constexpr struct {
        int packet;
        std::size_t size, id, job, place, level;
        bool walks;
    } kCases[] = {
        {kTellStandingV1, 55, 3, 15, 47, 53, false}, {kTellArrivingV1, 53, 2, 14, 46, 51, false},
        {kTellWalkingV1, 60, 2, 14, 50, 58, true},   {kTellArrivingNpc, 44, 3, 21, 37, 42, false},
        {kTellStandingV2, 54, 2, 14, 46, 52, false}, {kTellArrivingV2, 53, 2, 14, 46, 51, false},
        {kTellWalkingV2, 60, 2, 14, 50, 58, true},   {kTellStandingV3, 58, 2, 16, 50, 56, false},
        {kTellArrivingV3, 57, 2, 16, 50, 55, false}, {kTellWalkingV3, 65, 3, 17, 55, 63, true},
        {kTellWalkingV4, 67, 3, 17, 55, 63, true},   {kTellArrivingV4, 59, 2, 16, 50, 55, false},
        {kTellStandingV4, 60, 2, 16, 50, 56, false}, {kTellWalkingV5, 69, 5, 19, 57, 65, true},
        {kTellArrivingV5, 62, 5, 19, 53, 58, false}, {kTellStandingV5, 63, 5, 19, 53, 59, false},
        {kTellWalkingV6, 71, 5, 19, 59, 67, true},   {kTellStandingV6, 65, 5, 19, 55, 61, false},
        {kTellArrivingV6, 64, 5, 19, 55, 60, false},
    };
    // Walking actors have already arrived, because their walks began long ago.
    constexpr Cell kFrom{4, 6}, kTo{5, 6};
    // Each row gets a new id, beginning with 101, so an actor from an earlier row can't hide a
    // packet that added none.
    int id = 100;
    for (const auto& row : kCases) {
        SCOPED_TRACE(row.packet);
        RawPacket packet(row.packet, row.size);
        packet.Put(row.id, ++id, 4).Put(row.job, kHare, 2).Put(row.level, 12, 2);
        // Byte 4 holds the actor's type in the packets of variable length. The others have no such
        // field, and there the client has to get by with the job.
        if (FindPacketLength(row.packet)->isVariable) packet.Put(4, kTypeNpc, 1);
        // A walk has two packed cells, a standing actor one cell and a direction. Bytes that
        // aren't set stay 0, including the time at which a walk began.
        if (row.walks)
            packet.Put(row.place, PackCellPair({kFrom.x, kFrom.y}, kTo));
        else
            packet.Put(row.place, PackCellDir(kFrom.x, kFrom.y, 2));
        packet.SendTo(game);
        const CGameActor* actor = GetWorld()->GetGameActorById(id);
        // Ends the test here, because the lines below use the pointer.
        ASSERT_NE(actor, nullptr);
        EXPECT_EQ(actor->GetJob(), kHare);
        EXPECT_FALSE(actor->m_isPc);
        EXPECT_EQ(actor->m_level, 12);
        EXPECT_EQ(ConvertToCell(actor->m_pos.x, actor->m_pos.z), row.walks ? kTo : kFrom);
    }
}

// A flag has its guild id in the fields of the headgear. The version of the emblem is in the field of the
// shield, if the packet has one.
TEST(Actors, GuildFlagsAppearFromAllPacketVersions) {
    // The guild id is made of two halves: 7 * 65536 + 5 = 458757.
    constexpr int kFlag = 722, kGuild = 7 << 16 | 5;
    // The second version-4 row differs just in the offset of the emblem, 22 instead of 40. The
    // client has to take the version from either field while the other is 0.
    constexpr struct {
        int packet;
        std::size_t size, id, job, guild, emblem;
    } kCases[] = {
        {kTellStandingV1, 55, 3, 15, 25, 23}, {kTellArrivingV1, 53, 2, 14, 24, 22},
        {kTellStandingV2, 54, 2, 14, 24, 38}, {kTellStandingV3, 58, 2, 16, 26, 40},
        {kTellStandingV4, 60, 2, 16, 26, 40}, {kTellStandingV4, 60, 2, 16, 26, 22},
        {kTellStandingV5, 63, 5, 19, 29, 43}, {kTellStandingV6, 65, 5, 19, 29, 45},
    };
    GameScreen game;
    int id = 100;
    for (const auto& row : kCases) {
        SCOPED_TRACE(testing::Message() << row.packet << " " << row.emblem);
        RawPacket packet(row.packet, row.size);
        // The upper half of the guild id comes first, so it is written as two 16-bit fields. A
        // single field of 4 bytes would put the lower half first.
        packet.Put(row.id, ++id, 4).Put(row.job, kFlag, 2).Put(row.guild, 7, 2).Put(row.guild + 2, 5, 2);
        if (FindPacketLength(row.packet)->isVariable) packet.Put(4, kTypeNpc, 1);
        packet.Put(row.emblem, 3, 2).SendTo(game);
        const CGameActor* flag = GetWorld()->GetGameActorById(id);
        ASSERT_NE(flag, nullptr);
        EXPECT_EQ(flag->GetGuildId(), kGuild);
        EXPECT_EQ(flag->GetEmblemVersion(), 3);
    }
}

// The id decides who an actor is: a packet with a known id moves or renames the actor and adds no
// second one.
TEST(Actors, SecondPacketUpdatesTheSameActor) {
    GameScreen game;
    ShowAnn(game, {5, 5});
    ShowAnn(game, {6, 5});
    EXPECT_EQ(CountActors(), 1u);
    const CGameActor* ann = GetWorld()->GetGameActorById(kAnn);
    EXPECT_TRUE(ann->m_isPc);
    EXPECT_EQ(ann->m_destCell, (Cell{6, 5}));
    // This is what direction 2 from ShowAnn turns into.
    EXPECT_EQ(ann->m_rotation, 270);
    NameCache& names = game.Mode().m_names;
    EXPECT_EQ(names.GetActorName(kAnn), "Ann");
    // The packet brought just the short name, so the full name is still empty and the client has
    // to ask for the rest.
    EXPECT_EQ(names.GetActorFullName(kAnn)[0], "");
    EXPECT_NE(game.TakeSentPacket(kAskActorName), "")
        << "the client requests the names of the party and the guild";
    // Start and end of this walk are the same cell, so that nothing but the name changes.
    game.Receive(PacketWriter(kTellWalkingV6)
                     .U8(0)
                     .U32(kAnn)
                     .Skip(50)
                     .Bytes(PackCellPair({6, 5, 8, 8}, {6, 5}))
                     .Skip(6)
                     .Text("Bea"));
    EXPECT_EQ(names.GetActorName(kAnn), "Bea")
        << "another character of the same account replaces the old name";
    // The server also sends the player's own character among the others. That must not add an actor.
    RawPacket(kTellStandingV6, 65).Put(5, GameScreen::kMe, 4).Put(55, PackCellDir(3, 3, 0)).SendTo(game);
    EXPECT_EQ(CountActors(), 1u);
}

TEST(Actors, WalkStopAndTurn) {
    GameScreen game;
    ShowAnn(game, {5, 5});
    const CGameActor* ann = GetWorld()->GetGameActorById(kAnn);
    // The walk begins at the present server time, so none of it has passed when the packet
    // arrives.
    const auto tick = g_session.m_serverClock.Now();
    game.Receive(PacketWriter(kTellActorWalk).U32(kAnn).Bytes(PackCellPair({5, 5}, {9, 5})).U32(tick));
    // Long enough to be under way, too short to reach the end at {9, 5}. The stop below can then
    // be told from a walk that simply ended.
    game.AdvanceTime(320);
    EXPECT_EQ(ann->m_state, kStateWalk);
    game.Receive(PacketWriter(kTellStop).U32(kAnn).U16(7).U16(5));
    game.AdvanceTime(100);
    EXPECT_EQ(ann->m_state, kStateStand);
    EXPECT_EQ(ConvertToCell(ann->m_pos.x, ann->m_pos.z), (Cell{7, 5}));
    // The last byte is the direction. 0 gives 180 here, while the 2 in ShowAnn gives 270.
    game.Receive(PacketWriter(kTellTurn).U32(kAnn).U16(1).U8(0));
    EXPECT_EQ(ann->m_rotation, 180);
    game.Receive(PacketWriter(kTellPlaced).U32(kAnn).U16(2).U16(3));
    EXPECT_EQ(ConvertToCell(ann->m_pos.x, ann->m_pos.z), (Cell{2, 3}));
    // The packet carries two cells: the first is for the actor with the id, the second for the
    // player.
    game.Receive(PacketWriter(kTellOutOfReach).U32(kAnn).U16(4).U16(6).U16(10).U16(13).U16(2));
    EXPECT_EQ(ConvertToCell(ann->m_pos.x, ann->m_pos.z), (Cell{4, 6}));
    EXPECT_EQ(ConvertToCell(game.Player().m_pos.x, game.Player().m_pos.z), (Cell{10, 13}));
}

// These packets put an actor on a cell. An actor that was hit then stands there. An actor that walks ignores
// the cell and goes on to the end of its walk.
TEST(Actors, MoveToTheCellOfTheServerUnlessWalking) {
    constexpr Cell kPlace{8, 9}, kWalkEnd{9, 5};
    GameScreen game;
    PacketWriter moves[] = {
        PacketWriter(kTellPlaced).U32(kAnn).U16(kPlace.x).U16(kPlace.y),
        PacketWriter(kTellOutOfReach).U32(kAnn).U16(kPlace.x).U16(kPlace.y).U16(10).U16(10).U16(2)};
    for (PacketWriter& move : moves) {
        ShowAnn(game, {5, 5});
        CGameActor& ann = *FindActor(kAnn);
        // First half: the actor isn't walking, so the packet moves it, and the state of being hit
        // gives way to standing.
        ann.SetState(kStateHit);
        game.Receive(move);
        game.AdvanceTime(1000);
        EXPECT_EQ(ann.m_state, kStateStand);
        EXPECT_EQ(ConvertToCell(ann.m_pos.x, ann.m_pos.z), kPlace);

        // Brings the actor back to {5, 5} for the second half, since the first half left it on
        // kPlace.
        ShowAnn(game, {5, 5});
        // By the clock, a walk of four cells that began 5000 ago is over. Its end still has to win
        // over the cell in the packet that comes after it.
        const auto longAgo = g_session.m_serverClock.Now() - 5000;
        game.Receive(
            PacketWriter(kTellActorWalk).U32(kAnn).Bytes(PackCellPair({5, 5}, kWalkEnd)).U32(longAgo));
        game.Receive(move);
        game.AdvanceTime(1000);
        EXPECT_EQ(ann.m_state, kStateStand);
        EXPECT_EQ(ConvertToCell(ann.m_pos.x, ann.m_pos.z), kWalkEnd);
    }
}

// Many actors walk, and the packets about it arrive late. Then the client believes that the server's clock is
// behind. It must still notice that all the walks have already ended, even those of actors that have just
// appeared.
TEST(Actors, SitWhereLateWalksEndEvenInACrowd) {
    constexpr int kCrowd = 40, kFirst = 100;
    constexpr Cell kWalkEnd{9, 5};
    GameScreen game;
    // Adds every second id, 100 to 138, so 20 actors are known beforehand. The other 20 appear
    // with the packet about their walk.
    for (int id = kFirst; id < kFirst + kCrowd; id += 2) game.AddActor(id, 0, {5, 5});
    game.AdvanceTime(100);
    const std::uint32_t start = g_session.m_serverClock.Now() - 1000;
    const auto cells = PackCellPair({5, 5}, kWalkEnd);
    for (int id = kFirst; id < kFirst + kCrowd; ++id) {
        const bool isNew = FindActor(id) == nullptr;
        // A new actor needs the packet that also describes it. There, the start time is at 22 (2 +
        // 4 + 2 + 14) and the cells are at 50, as in the table for this version. For a known
        // actor, the cells come before the time.
        PacketWriter walk(isNew ? kTellWalkingV1 : kTellActorWalk);
        walk.U32(id);
        if (isNew)
            walk.U16(150).Skip(14).U32(start).Skip(24).Bytes(cells).Skip(4);
        else
            walk.Bytes(cells).U32(start);
        // All 40 packets wait until the single frame below, so they are handled together, like a
        // burst that arrives late.
        game.server.Send(walk.Get());
    }
    game.RunFrame();
    for (int id = kFirst; id < kFirst + kCrowd; ++id) {
        CGameActor& actor = *FindActor(id);
        // Sitting down fixes the place at this moment, with no further time passing. An actor
        // whose walk wasn't seen as ended would sit somewhere on the way.
        actor.SetState(kStateSit);
        EXPECT_EQ(ConvertToCell(actor.m_pos.x, actor.m_pos.z), kWalkEnd) << id;
    }
}

// After a frame that took long, the time since the last tick mustn't count for an actor that has just
// appeared.
TEST(Actors, BeginToWalkAtTheirCellAfterALongFrame) {
    GameScreen game;
    game.AdvanceTime(100);
    // Moves the clock without a frame, so the next frame sees a gap of 500. The start time is read
    // after that, so the walk begins now and not before the gap.
    TestClock::now += 500;
    const std::uint32_t start = g_session.m_serverClock.Now();
    const auto cells = PackCellPair({5, 5}, {9, 5});
    game.Receive(
        PacketWriter(kTellWalkingV1).U32(kAnn).U16(150).Skip(14).U32(start).Skip(24).Bytes(cells).Skip(4));
    const GroundPoint place = ConvertToWorld({5, 5});
    // Allows a little motion, as the walk has begun: a quarter of the grid's zoom, which would be
    // 1.25 for a zoom of 5.
    EXPECT_LT(FindActor(kAnn)->GetDistance(place.x, place.z), static_cast<float>(GetMapGrid().m_zoom) / 4);
}

TEST(Actors, EnemiesAreMarked) {
    GameScreen game;
    ShowAnn(game, {5, 5});
    const auto tellSide = [&](int id, int side) {
        game.Receive(PacketWriter(kTellSide).U32(id).Skip(24).U8(side));
    };
    // The player's side has to be known first, because a mark as enemy comes from comparing the
    // two sides.
    tellSide(GameScreen::kMe, 1);
    // Side 2 comes first, so that the change to side 1 also shows that an existing mark is taken
    // away.
    for (const int side : {2, 1}) {
        tellSide(kAnn, side);
        EXPECT_EQ(FindActor(kAnn)->Windows().IsMarkedAsEnemy(), side == 2);
    }
}

TEST(Actors, AppearancePacketsChangeActorAndSession) {
    GameScreen game;
    constexpr int kMe = GameScreen::kMe, kShield = 2101;
    // One 32-bit value carries both hands: the shield in the upper 16 bits and the weapon in the
    // lower ones. 2101 << 16 | 1201 is 137692337. The session keeps the whole value as the weapon
    // and the upper half again as the shield.
    game.Receive(PacketWriter(kTellAppearanceV2).U32(kMe).U8(kAppearanceWeapon).U32(kShield << 16 | 1201));
    EXPECT_EQ(g_session.m_appearance.weapon, kShield << 16 | 1201);
    EXPECT_EQ(g_session.m_appearance.shield, kShield);
    game.Receive(PacketWriter(kTellAppearanceV2).U32(kMe).U8(kAppearanceWeapon).U32(1201));
    EXPECT_EQ(g_session.m_appearance.shield, 0) << "the shield was taken off";
    // Set to something other than 0, so that the check below proves that the new job resets it.
    g_session.m_appearance.bodyPalette = 1;
    game.Receive(PacketWriter(kTellAppearanceV1).U32(kMe).U8(kAppearanceJob).U8(kAcolyte));
    EXPECT_EQ(g_session.m_playerJob, kAcolyte);
    EXPECT_EQ(g_session.m_appearance.bodyPalette, 0);
    EXPECT_EQ(game.Player().GetJob(), kAcolyte);
    ShowAnn(game, {12, 10});
    game.Receive(PacketWriter(kTellAppearanceV1).U32(kAnn).U8(kAppearanceShield).U8(2));
    // Just players of the type CPc have a shield field, hence the cast. It relies on ShowAnn
    // having made Ann a player.
    EXPECT_EQ(dynamic_cast<const CPc*>(FindActor(kAnn))->m_shield, 2);
    EXPECT_EQ(g_session.m_appearance.shield, 0)
        << "the shield of another player doesn't change the player's own";
    // Puts on an accessory first. Without it, the list would be empty anyway and the check would
    // prove nothing.
    game.Receive(PacketWriter(kTellAppearanceV2).U32(kMe).U8(kAppearanceAccessory2).U32(5));
    game.Receive(PacketWriter(kTellAppearanceV2).U32(kMe).U8(kAppearanceNoAccessories).U32(0));
    EXPECT_EQ(g_session.m_appearance.accessories, (std::array<int, 3>{}));
}

TEST(Actors, VanishingActorsFadeOutOrDie) {
    GameScreen game;
    ShowAnn(game, {5, 5});
    // Leaving sight takes two steps: the actor loses its id at once, and is removed from the world
    // when the fade is over.
    game.Receive(PacketWriter(kTellVanish).U32(kAnn).U8(kHasLeftSight));
    EXPECT_EQ(GetWorld()->GetGameActorById(kAnn), nullptr);
    EXPECT_EQ(CountActors(), 1u) << "the actor is still drawn while it fades out";
    EXPECT_EQ(GetWorld()->GetGameActorById(-1), nullptr)
        << "an actor that fades out can't be found by its id";
    game.AdvanceTime(600);
    EXPECT_EQ(CountActors(), 0u);

    // The id is free again, so this makes a new actor.
    ShowAnn(game, {5, 5});
    // A dead actor keeps its id and stays in the world, because it can still be revived.
    game.Receive(PacketWriter(kTellVanish).U32(kAnn).U8(kHasDied));
    ASSERT_NE(GetWorld()->GetGameActorById(kAnn), nullptr);
    EXPECT_EQ(GetWorld()->GetGameActorById(kAnn)->m_state, kStateDead);
    game.Receive(PacketWriter(kTellRevived).U32(kAnn));
    EXPECT_EQ(GetWorld()->GetGameActorById(kAnn)->m_state, kStateStand);
    game.Mode().m_shopOwnerId = kAnn;
    // Unlike an actor that leaves sight, this one is gone at once, with no time for a fade.
    game.Receive(PacketWriter(kTellVanish).U32(kAnn).U8(kHasLeftGame));
    EXPECT_EQ(CountActors(), 0u);
    EXPECT_EQ(game.Mode().m_shopOwnerId, 0) << "the shop closes when its owner leaves";
}

TEST(Actors, ShowEffectsWhenTheyArriveOrTeleport) {
    // Static, because the callback captures nothing and couldn't reach a local set.
    static std::set<int> begun;
    static constexpr auto kNote = [](CVexEffect& fx) {
        // Frame 0 marks the beginning of an effect, so effects that were already running aren't
        // noted again.
        if (fx.GetFrame() == 0) begun.insert(fx.GetEffectId());
    };
    static constexpr EffectRow kLights[] = {{kArrivalFlashEffect, 10, {}, kNote},
                                            {kTeleportRingsEffect, 10, {}, kNote},
                                            {kTeleportColumnEffect, 10, {}, kNote}};
    RegisterEffectRows(kLights, std::size(kLights));
    GameScreen game;
    // Each way of leaving has its own set of effects. The comparison is exact, so an additional
    // effect fails too, and merely leaving sight must begin none.
    for (const auto& [way, lights] : {std::pair<int, std::set<int>>{kHasLeftSight, {}},
                                      {kHasLeftGame, {kTeleportRingsEffect}},
                                      {kHasWarped, {kTeleportColumnEffect}}}) {
        ShowAnn(game, {5, 5});
        // Cleared after Ann has appeared, so that nothing begun by her appearance counts for the
        // way she leaves.
        begun.clear();
        game.Receive(PacketWriter(kTellVanish).U32(kAnn).U8(way));
        // Gives the new effects time for their first frame, in which kNote sees them.
        game.AdvanceTime(32);
        EXPECT_EQ(begun, lights) << way;
    }
    begun.clear();
    game.Receive(PacketWriter(kTellArrivingV6).U8(kTypePc).U32(9).Skip(55).Text("Bea"));
    game.AdvanceTime(32);
    EXPECT_EQ(begun, std::set<int>{kArrivalFlashEffect});
}

TEST(Actors, DeadPlayerCantActUntilRevived) {
    GameScreen game;
    // The player is choosing a target when death comes. After the revival this mode must be off,
    // or the next click would still go to the old choice.
    game.Mode().m_targetMode.kind = TargetMode::kActor;
    game.Receive(PacketWriter(kTellVanish).U32(GameScreen::kMe).U8(kHasDied));
    EXPECT_EQ(game.Player().m_state, kStateDead);
    EXPECT_FALSE(CanActInWorld(game.Mode()));
    game.Receive(PacketWriter(kTellRevived).U32(GameScreen::kMe));
    EXPECT_EQ(game.Player().m_state, kStateStand);
    EXPECT_TRUE(CanActInWorld(game.Mode()));
    EXPECT_FALSE(game.Mode().m_targetMode.IsOn());
}

TEST(Actors, AttackPacketsShowAttackAndDamage) {
    GameScreen game;
    TestActor* hare = game.AddActor(7, kHare, {11, 10});
    const auto attack = [&](int damage) {
        game.Receive(PacketWriter(kTellActV2).U32(7).U32(GameScreen::kMe).Skip(12).U32(damage).U16(1));
    };
    // Not every attack packet shows an attack: with this damage the hare has to stay as it is.
    attack(-30000);
    EXPECT_EQ(hare->m_state, kStateStand);
    attack(12);
    EXPECT_EQ(hare->m_state, kStateAttack);
    EXPECT_EQ(hare->m_targetId, GameScreen::kMe);
    // Some map types show no damage numbers. Only the type that the server has sent for this map counts, not
    // the one that is left from an earlier map.
    const auto countDigits = [&] {
        // Lets the numbers of earlier attacks disappear, so that just the new ones are counted. A
        // damage of 7 has one digit and so gives one mark.
        game.AdvanceTime(2000);
        attack(7);
        game.AdvanceTime(400);
        return std::ranges::count(game.Player().Marks().GetAll(), kMarkDigit, &CMsgEffect::GetMarkKind);
    };
    constexpr int kWithoutNumbers = 19;
    // Plays the part of a value left from an earlier map, so the number must still appear.
    g_session.m_mapRules.type = kWithoutNumbers;
    EXPECT_EQ(countDigits(), 1);
    // The same type, but now sent by the server for this map, so the next attack shows no number.
    game.Receive(PacketWriter(kTellMapType).U16(kWithoutNumbers));
    EXPECT_EQ(countDigits(), 0);
}

TEST(Actors, ConditionPacketReplacesStatusBits) {
    GameScreen game;
    // The cart needs an item, so that emptying it can be seen at all.
    g_session.m_cart.items.Add({});
    game.Receive(PacketWriter(kTellConditionV2).U32(GameScreen::kMe).Skip(4).U32(kOptionCart));
    // The option for a cart is set, so the items stay.
    EXPECT_FALSE(g_session.m_cart.items.IsEmpty());
    EXPECT_EQ(g_session.m_playerOption, kOptionCart);
    // This packet has 16 bits for the actor's options, such as a cart. They are unsigned. With a sign
    // extension, the highest one would also set all bits above it.
    game.Receive(PacketWriter(kTellConditionV1).U32(GameScreen::kMe).Skip(4).U16(0x8000));
    // A sign extension would give 0xFFFF8000 here.
    EXPECT_EQ(g_session.m_playerOption, 0x8000u);
    // The new options replace the old ones, so the one for the cart is gone, and its items go with
    // it.
    EXPECT_TRUE(g_session.m_cart.items.IsEmpty());
    ShowAnn(game, {12, 10});
    // Falling asleep comes first, so that the second round shows that the actor is released when
    // the bits return to 0.
    for (const bool isAsleep : {true, false}) {
        game.Receive(PacketWriter(kTellConditionV2).U32(kAnn).U16(isAsleep ? kBodyAsleep : 0).U16(0).U32(0));
        EXPECT_EQ(FindActor(kAnn)->m_state == kStateHeld, isAsleep);
    }
}

TEST(Actors, ItemsAndSkillUnitsAppearOnce) {
    GameScreen game;
    // Both packets have the same fields at the start, so one helper can send either. They name the
    // same id, and the second must not add another item.
    const auto item = [&](PacketId packet) {
        game.Receive(PacketWriter(packet).U32(9).U16(540).U8(1).U16(4).U16(5));
    };
    item(kTellItemFallsV1);
    item(kTellItemLies);
    ASSERT_EQ(GetWorld()->GetItems().size(), 1u);
    EXPECT_EQ(GetWorld()->GetItemById(9)->m_itemId, 540);
    ShowHoverName(game.Mode(), 9);
    const UIWindow& name = *game.Mode().m_nameDisplay.hovered.balloon;
    EXPECT_GT(name.Height(), name.Width()) << "the letters of an item's name stand one below the other";
    game.Receive(PacketWriter(kTellItemGone).U32(9));
    EXPECT_TRUE(GetWorld()->GetItems().empty());

    const auto unit = [&](int job) {
        game.Receive(PacketWriter(kTellSkillUnitV1).U32(30).U32(kAnn).U16(4).U16(5).U8(job));
    };
    // A unit with this job adds nothing to the world.
    unit(44);
    EXPECT_TRUE(GetWorld()->GetSkills().empty());
    // Repeating the packet for a unit that is already there adds no second one, but switches its
    // body between shown and hidden. An odd number of packets leaves it visible.
    for (const bool isShown : {true, false, true}) {
        unit(126);
        ASSERT_EQ(GetWorld()->GetSkills().size(), 1u);
        EXPECT_EQ(GetWorld()->GetSkillById(30)->m_bodyVisible, isShown);
    }
    EXPECT_EQ(GetWorld()->GetSkillById(30)->m_creatorId, kAnn);
    game.Receive(PacketWriter(kTellSkillUnitGone).U32(30));
    EXPECT_TRUE(GetWorld()->GetSkills().empty());

    // The second version is sent twice with the same id, 31, and must also leave just one unit.
    for (int i = 0; i < 2; ++i)
        RawPacket(kTellSkillUnitV2, 97).Put(2, 31, 4).Put(16, 1, 1).Put(17, 'A', 1).SendTo(game);
    EXPECT_EQ(GetWorld()->GetSkills().size(), 1u);
}

TEST(Monsters, SayTheirAttackLineInTheChat) {
    GameScreen game;
    // The service is set for this test alone and goes back when `service` leaves its scope.
    const ScopedService service(kEuropeanService);
    game.AddActor(7, kHare, {11, 10});
    game.Mode().m_names.SetActorName(7, "Hare");
    g_session.m_tables.classNames.Reset(kClassIdCount, "Hare");
    // The names and this file have to be in place before LoadTalkTables reads the table.
    game.screen.Folder().Write("MonsterTalkTable.xml",
                               "<enemy_monster_talk_table><hare><attack>My carrot!</attack></hare>"
                               "</enemy_monster_talk_table>");
    LoadTalkTables();
    game.CaptureChat();
    game.Receive(PacketWriter(kTellActV3).U32(7).U32(GameScreen::kMe).Skip(12).U32(1).U8(0).U16(1));
    // Checks just the beginning, so further lines, for instance about the attack itself, don't
    // matter.
    EXPECT_TRUE(game.TakeChatLines().starts_with("Hare : My carrot!\n"));
    EXPECT_NE(FindActor(7)->Windows().GetBalloon(), nullptr);
}

// With a new job, the job level falls back to 1. That is no reason to celebrate.
TEST(PlayerValues, JobLevelNoticeAppearsOnlyWhenTheLevelRises) {
    // Plain frame windows are enough here, since the test asks whether a notice exists and not
    // what it shows.
    static constexpr UIWindowRow kNotice[] = {{kNotifyJobLevelUpWnd, MakeUI<UIFrameWnd>, 10, 10, {}, {}},
                                              {kNotifyLevelUpWnd, MakeUI<UIFrameWnd>, 10, 10, {}, {}}};
    GameScreen game;
    g_windowMgr.RegisterWindows(kNotice);
    // The steps follow each other: 9 sets the level without a notice, 10 is a gain, 10 again is no
    // change, and 1 is a fall.
    for (const auto& [level, isGain] : {std::pair{9, false}, {10, true}, {10, false}, {1, false}}) {
        game.Receive(PacketWriter(kTellPlayerValue).U16(kValueJobLevel).U32(level));
        // Deleting tells whether the notice was there and also clears it away, so that it can't
        // count for the next level.
        EXPECT_EQ(g_windowMgr.DeleteWindow(kNotifyJobLevelUpWnd), isGain) << level;
    }
    game.Receive(PacketWriter(kTellPlayerValue).U16(kValueBaseLevel).U32(5));
    EXPECT_TRUE(g_windowMgr.DeleteWindow(kNotifyLevelUpWnd));
    EXPECT_EQ(g_session.m_status.baseLevel, 5);
}

TEST(PlayerValues, AreStoredAndReportedInTheChat) {
    GameScreen game;
    const auto tell = [&](int type, std::uint32_t value) {
        game.Receive(PacketWriter(kTellPlayerValue).U16(type).U32(value));
    };
    // The maximum comes first, because the load is judged by the ratio of both values.
    tell(kValueMaxWeight, 20000);
    tell(kValueWeight, 9000);
    // The server counts weight in tenths, so 9000 is stored as 900.
    EXPECT_EQ(g_session.m_status.weight, 900);
    tell(kValueSpeed, 140);
    EXPECT_EQ(g_session.m_status.speed, 140);
    tell(kValueHp, 30);
    EXPECT_EQ(g_session.m_hp, 30);
    // Type 14 belongs to index 1 of the stats. The base value comes before the bonus.
    game.Receive(PacketWriter(kTellStat).U32(14).U32(20).U32(3));
    EXPECT_EQ(g_session.m_status.stats.base[1], 20);
    EXPECT_EQ(g_session.m_status.stats.bonus[1], 3);

    // The rows depend on their order and begin at 9000 of 20000, or 45%. 19000 is 95% and crosses
    // both limits, and 9000 goes back below both. A maximum of 10000 makes it 90%, which is
    // reported by nothing, although the load is now too high. 12000 makes it 75%, light enough to
    // attack, and 20000 makes it 45% again, less than half. So a new maximum reports relief but no
    // burden.
    struct {
        int type;
        std::uint32_t value;
        std::vector<TextId> texts;
    } const kLoads[] = {{kValueWeight, 19000, {kTextHalfLoad, kTextTooLoadedToAttack}},
                        {kValueWeight, 9000, {kTextLessThanHalfLoad, kTextLightEnoughToAttack}},
                        {kValueMaxWeight, 10000, {}},
                        {kValueMaxWeight, 12000, {kTextLightEnoughToAttack}},
                        {kValueMaxWeight, 20000, {kTextLessThanHalfLoad}}};
    for (const auto& [type, value, texts] : kLoads) {
        game.CaptureChat();
        tell(type, value);
        std::string lines;
        for (const TextId text : texts) lines += MsgStr(text) + std::string("\n");
        // The whole text is compared, so a row without texts proves that the chat stayed silent.
        EXPECT_EQ(game.TakeChatLines(), lines) << type << " " << value;
    }
}
