// The same events may reach clients in different packets, in another order, or later. All clients must end up
// with the same game.
#include "gamemode/input/attack_rules.h"
#include "session/character/job_kind.h"
#include "session/character/jobs.h"
#include "session/guild/guild.h"
#include "session/higher_layers.h"
#include "session/map/map_state.h"
#include "session/party/party.h"
#include "session/skills/effect_ids.h"
#include "shell/packet_values.h"
#include "tests/support/game_screen.h"
#include "tests/support/map_recorder.h"
#include "world/effects/vex_effect.h"
#include "world/objects/item.h"
#include "world/objects/skill.h"

namespace {

// The numbers up to kTrap are ids of things on the map, while kPortal and kHare are jobs.
constexpr int kMe = GameScreen::kMe, kAnn = 8, kDoor = 9, kTrap = 30, kPortal = 45, kHare = 1063;
// The two guilds differ, so a war makes Ann an opponent of the player once the player is in
// kMyGuild. kLastEffect bounds both the effects that are registered and those that Describe looks
// for, so the two can't drift apart.
constexpr int kMyGuild = 5, kHerGuild = 6, kLastEffect = 999;

// Must stay longer than the passing effects registered below last. If it were shorter, an effect
// still running would be taken for a trace of the event.
constexpr int kUntilEffectsEnd = 800;  // In milliseconds.

using Packets = std::vector<PacketWriter>;

// Makes all effects end soon, except for the light of a door.
void RegisterPassingEffects() {
    constexpr int kSoon = 30, kNever = 100000;
    // The rows are built once and kept in a static vector, because the registration receives only
    // a pointer and a size. Their function draws nothing, as the tests ask only whether an actor
    // has an effect.
    static const std::vector<EffectRow> rows = [] {
        std::vector<EffectRow> all;
        for (int i = 1; i <= kLastEffect; ++i)
            all.push_back({i, i == kDoorLightEffect ? kNever : kSoon, {}, [](CVexEffect&) {}});
        return all;
    }();
    RegisterEffectRows(rows.data(), rows.size());
}

// --- Packets

struct Person {
    // The defaults describe Ann standing in good health on cell (12, 10) as a member of the other
    // guild. A scenario names only what differs, so MakeSpawn({}) is the plain Ann.
    int id = kAnn, job = 0;
    int option = 0, bodyState = 0, healthState = 0;
    int guild = kHerGuild;
    int pose = ActorRecord::kStands;
    Cell cell{12, 10};
};
// Tells of a person who is already there, with all conditions in a single packet. This is what a
// latecomer receives, in contrast to MakeCondition, which changes somebody already in view. The
// type follows from the job. The name is Ann for doors and monsters too.
PacketWriter MakeSpawn(const Person& person) {
    PacketWriter packet(kTellStandingV6);
    packet.U8(IsPlayerJob(person.job) ? kTypePc : kTypeNpc).U32(person.id).U16(150);
    packet.U16(person.bodyState).U16(person.healthState).U32(person.option).U16(person.job).Skip(20);
    packet.U32(person.guild).U16(1).Skip(6).U8(0).U8(0);
    return packet.Bytes(PackCellDir(person.cell.x, person.cell.y, 4))
        .Skip(2)
        .U8(person.pose)
        .U16(12)
        .U16(0)
        .Text("Ann");
}
// Sends only the id and the three conditions. The job, guild, pose and cell of the person are
// ignored here, so they must already be right from the spawn.
PacketWriter MakeCondition(const Person& person) {
    return PacketWriter(kTellConditionV2)
        .U32(person.id)
        .U16(person.bodyState)
        .U16(person.healthState)
        .U32(person.option);
}
// Makes a walk of three cells to the east. It began long ago, so the actor has already arrived.
PacketWriter MakeWalk(int id) {
    // The first cell is the default one of Person, and the last, (15, 10), is where the matching
    // latecomer's spawn has to put the actor.
    return PacketWriter(kTellActorWalk).U32(id).Bytes(PackCellPair({12, 10}, {15, 10})).U32(40000);
}
// Ann is both the source and the target, and the damage is 0, since the tests use this for sitting
// down and standing up.
PacketWriter MakeAct(HitType type) {
    return PacketWriter(kTellActV2).U32(kAnn).U32(kAnn).Skip(12).U32(0).U16(0).U8(type);
}
PacketWriter MakeVanish(int id) { return PacketWriter(kTellVanish).U32(id).U8(kHasLeftSight); }
PacketWriter MakeProperty(int property) { return PacketWriter(kTellMapProperty).U16(property); }
PacketWriter MakeMapType(int type) { return PacketWriter(kTellMapType).U16(type); }
PacketWriter MakeSide(int id, int side) { return PacketWriter(kTellSide).U32(id).Skip(24).U8(side); }
PacketWriter MakeUnit(int owner = kAnn) {
    return PacketWriter(kTellSkillUnitV1).U32(kTrap).U32(owner).U16(9).U16(9).U8(144).U8(1);
}
PacketWriter MakeUnitGone() { return PacketWriter(kTellSkillUnitGone).U32(kTrap); }
// Both versions of the packet can be filled with the same fields, so only the id varies.
PacketWriter MakeMember(PacketId id = kTellPartyMemberV2) {
    return PacketWriter(id).U32(kAnn).U32(1).Skip(5).FixedText("Oaks", 24).FixedText("Ann", 24);
}
PacketWriter MakeHp() { return PacketWriter(kTellPartyMemberHealthV2).U32(kAnn).U32(3).U32(9); }
PacketWriter MakeOwnGuild() { return PacketWriter(kTellGuildMembership).U32(kMyGuild).U32(1).Skip(5); }

// --- What the player sees

std::string Describe(GameScreen& game, CGameActor& actor) {
    // Puts what can be seen of an actor into text, so that two games can be compared as strings
    // and a failure shows the difference. The actor's id is left out on purpose: actors with
    // different ids can then be compared with each other. A new visible property must be added
    // here, or the scenarios can't notice it.
    std::string text = "job " + std::to_string(actor.GetJob()) + " state " + std::to_string(actor.m_state) +
                       " guild " + std::to_string(actor.GetGuildId());
    text += " color " + std::to_string(actor.m_color);
    for (int slot = 0; slot < kMarkSlots; ++slot)
        if (actor.Marks().Has(MarkSlot{slot})) text += " mark " + std::to_string(slot);
    // Positions are compared by whole cells, so a small difference within a cell doesn't count.
    const Cell cell = ConvertToCell(actor.m_pos.x, actor.m_pos.z);
    text += " at " + std::to_string(cell.x) + "," + std::to_string(cell.y);
    if (!actor.m_visible) text += " unseen";
    if (!actor.m_bodyVisible) text += " bodiless";
    if (actor.m_shadowOn) text += " shadow";
    if (actor.Windows().IsEmblemShown()) text += " emblem";
    if (actor.Windows().IsMarkedAsEnemy()) text += " enemy";
    if (actor.Windows().GetHpBar() != nullptr) text += " hp";
    if (actor.Windows().IsCastBarShown()) text += " casts";
    if (actor.Windows().IsRoomTitleShown()) text += " room";
    for (const ShopKind kind : {ShopKind::Vending, ShopKind::BuyingStore})
        if (actor.Windows().IsShopTitleShown(kind)) text += " shop";
    // This joins the effects of war, duel, side, party and guild in one answer, and so shows a
    // rule that went wrong even if no mark or emblem differs.
    if (IsAttackable(game.Mode(), actor)) text += " attackable";
    for (int effect = 1; effect <= kLastEffect; ++effect)
        if (actor.HasEffect(effect)) text += " effect " + std::to_string(effect);
    return text + "\n";
}

// Describes the player first, then the other actors, items, skill units and the party, and ends
// with the names of party and guild and the state of battle. Things are listed in the order in
// which the world keeps them, so a different order also counts as a difference.
std::string Describe(GameScreen& game) {
    std::string text = Describe(game, game.Player());
    for (CGameActor* actor : GetWorld()->GetActors()) {
        // An actor who fades out has lost its id. Only an eyewitness has such a remnant, so it
        // would make the two descriptions differ although the game is the same.
        const bool fadesOut = actor->m_gid == -1;
        if (!fadesOut) text += Describe(game, *actor);
    }
    for (const CItem* item : GetWorld()->GetItems()) text += "item " + std::to_string(item->m_itemId) + "\n";
    for (const CSkill* unit : GetWorld()->GetSkills())
        text += "unit " + std::to_string(unit->GetJob()) + (unit->m_bodyVisible ? "\n" : " unseen\n");
    for (const PartyMemberInfo& member : g_session.m_party.members) text += "member " + member.name + "\n";
    return text + g_session.m_party.name + g_guild->name + (g_session.m_map.isBattle ? " battle" : "");
}

// Plays the packets into a new game, so nothing carries over from one list to the next. A further
// frame runs after the last packet, before the game is described.
std::string DescribeGameAfter(const Packets& packets) {
    GameScreen game;
    for (const PacketWriter& packet : packets) {
        // The list is const, so each packet is sent from a copy.
        PacketWriter sent = packet;
        game.Receive(sent);
    }
    game.RunFrame();
    return Describe(game);
}

}  // namespace

TEST(Scenarios, AllPacketVersionsHaveTheSameResult) {
    // The option has 32 bits in the second version and 16 in the first. kOptionHidden is sent in
    // both, so the two must have the same result.
    const auto condition = [](PacketId id) {
        PacketWriter packet(id);
        packet.U32(kAnn).U16(0).U16(0);
        return id == kTellConditionV2 ? packet.U32(kOptionHidden) : packet.U16(kOptionHidden);
    };
    const auto unit = [](PacketId id) {
        PacketWriter packet(id);
        packet.U32(kTrap).U32(kAnn).U16(9).U16(9).U8(144);
        return id == kTellSkillUnitV3 ? packet.U8(0).U8(1) : packet;
    };
    const auto guild = [](PacketId id) {
        return PacketWriter(id).U32(kMyGuild).Skip(40).FixedText("Elms", 24);
    };
    // Each row has the same event in several versions of its packet. The first version gives the
    // result that the others must match.
    const struct {
        const char* what;
        Packets ages;
    } kScenarios[] = {
        {"Ann hides", {condition(kTellConditionV1), condition(kTellConditionV2)}},
        {"Ann is in the party", {MakeMember(kTellPartyMemberV1), MakeMember()}},
        {"Ann's HP", {PacketWriter(kTellPartyMemberHealthV1).U32(kAnn).U16(3).U16(9), MakeHp()}},
        {"a trap", {unit(kTellSkillUnitV1), unit(kTellSkillUnitV2), unit(kTellSkillUnitV3)}},
        {"the player's guild", {guild(kTellGuildV1), guild(kTellGuildV2)}},
        {"an item falls to the ground",
         {PacketWriter(kTellItemFallsV1).U32(9).U16(540).U8(1).U16(9).U16(9),
          PacketWriter(kTellItemFallsV2).U32(9).U16(540).U16(0).U8(1).U16(9).U16(9),
          PacketWriter(kTellItemLies).U32(9).U16(540).U8(1).U16(9).U16(9)}},
    };
    RegisterPassingEffects();
    // Guards against an empty success: if a client ignored every version of a packet, all results
    // would be equal. So the first version must also change something compared with this state, in
    // which only Ann has arrived.
    const std::string before = DescribeGameAfter({MakeSpawn({})});
    for (const auto& [what, ages] : kScenarios) {
        const std::string first = DescribeGameAfter({MakeSpawn({}), ages[0]});
        EXPECT_NE(first, before) << what;
        for (std::size_t i = 1; i < ages.size(); ++i)
            EXPECT_EQ(DescribeGameAfter({MakeSpawn({}), ages[i]}), first) << what << ", " << i;
    }
}

// A player who sees something happen must end up with the same game as one who arrives later or comes back.
TEST(Scenarios, PlayersWhoArriveLaterSeeTheSame) {
    // Both describe the same door, and only the option differs. A condition with the plain door
    // therefore opens it, and one with the invisible door closes it.
    const Person door{.id = kDoor, .job = kPortal, .guild = 0};
    const Person closed{.id = kDoor, .job = kPortal, .option = kOptionInvisible, .guild = 0};
    // The eyewitness receives the events one by one, the latecomer mostly just their outcome. For
    // example, Ann appears on (12, 10), walks to (15, 10) and sits down, while the latecomer gets
    // a sitting Ann on (15, 10). Other rows send the same packets in another order, such as the
    // property of the map before or after the spawn.
    const struct {
        const char* what;
        Packets eyewitness, latecomer;
    } kScenarios[] = {
        {"a door opens", {MakeSpawn(closed), MakeCondition(door)}, {MakeSpawn(door)}},
        {"a door closes", {MakeSpawn(door), MakeCondition(closed)}, {MakeSpawn(closed)}},
        {"a trap disappears and comes back", {MakeUnit()}, {MakeUnit(), MakeUnitGone(), MakeUnit()}},
        {"a war begins",
         {MakeOwnGuild(), MakeSpawn({}), MakeProperty(3)},
         {MakeProperty(3), MakeOwnGuild(), MakeSpawn({})}},
        {"a war is over",
         {MakeOwnGuild(), MakeSpawn({}), MakeProperty(3), MakeProperty(0)},
         {MakeOwnGuild(), MakeSpawn({})}},
        {"a war that the map's type had started is over",
         {MakeSpawn({}), MakeMapType(8), MakeMapType(0)},
         {MakeSpawn({})}},
        {"a duel is over", {MakeSpawn({}), MakeProperty(1), MakeProperty(0)}, {MakeSpawn({})}},
        {"the map's property arrives after its type",
         {MakeMapType(19), MakeProperty(0)},
         {MakeProperty(0), MakeMapType(19)}},
        {"Ann is on the player's side",
         {MakeSide(kMe, 2), MakeSpawn({}), MakeSide(kAnn, 2)},
         {MakeSpawn({}), MakeSide(kAnn, 2), MakeSide(kMe, 2)}},
        {"Ann is on the other side",
         {MakeSide(kMe, 1), MakeSpawn({}), MakeSide(kAnn, 2)},
         {MakeSpawn({}), MakeSide(kAnn, 2), MakeSide(kMe, 1)}},
        {"Ann comes back", {MakeSpawn({})}, {MakeSpawn({}), MakeVanish(kAnn), MakeSpawn({})}},
        {"a duel begins while Ann is in the party",
         {MakeMember(), MakeSpawn({}), MakeProperty(1)},
         {MakeProperty(1), MakeMember(), MakeSpawn({})}},
        {"a duel is over while Ann is in the party",
         {MakeMember(), MakeSpawn({}), MakeProperty(1), MakeProperty(0)},
         {MakeMember(), MakeSpawn({})}},
        {"the HP of a party member",
         {MakeSpawn({}), MakeMember(), MakeHp()},
         {MakeMember(), MakeHp(), MakeSpawn({})}},
        {"Ann joins a guild during a war",
         {MakeProperty(3), MakeSpawn({.guild = 0}),
          PacketWriter(kTellGuildSign).U32(kAnn).U32(kHerGuild).U16(1)},
         {MakeProperty(3), MakeSpawn({})}},
        {"Ann is hidden when a war begins",
         {MakeSpawn({.option = kOptionHidden}), MakeProperty(3), MakeCondition({})},
         {MakeProperty(3), MakeSpawn({})}},
        {"Ann dies",
         {MakeSpawn({}), PacketWriter(kTellVanish).U32(kAnn).U8(kHasDied)},
         {MakeSpawn({.pose = ActorRecord::kIsDead})}},
        {"Ann sits down at the end of her walk",
         {MakeSpawn({}), MakeWalk(kAnn), MakeAct(kHitSitDown)},
         {MakeSpawn({.pose = ActorRecord::kSits, .cell = {15, 10}})}},
        {"Ann is moved to another cell, and sits down there",
         {MakeSpawn({}), MakeWalk(kAnn), PacketWriter(kTellPlaced).U32(kAnn).U16(11).U16(11),
          MakeAct(kHitSitDown)},
         {MakeSpawn({.pose = ActorRecord::kSits, .cell = {11, 11}})}},
        {"a hare falls asleep at the end of its walk",
         {MakeSpawn({.job = kHare}), MakeWalk(kAnn), MakeCondition({.job = kHare, .bodyState = kBodyAsleep})},
         {MakeSpawn({.job = kHare, .bodyState = kBodyAsleep, .cell = {15, 10}})}},
        {"Ann sleeps while she sits, and then stands up and wakes",
         {MakeSpawn({.pose = ActorRecord::kSits}), MakeCondition({.bodyState = kBodyAsleep}),
          MakeAct(kHitStandUp), MakeCondition({})},
         {MakeSpawn({})}},
        {"Ann changes her job",
         {MakeSpawn({}), PacketWriter(kTellAppearanceV2).U32(kAnn).U8(kAppearanceJob).U32(kAcolyte)},
         {MakeSpawn({.job = kAcolyte})}},
    };
    RegisterPassingEffects();
    // Both sides run in games of their own, and the end of each is compared, not the way there.
    for (const auto& [what, eyewitness, latecomer] : kScenarios)
        EXPECT_EQ(DescribeGameAfter(eyewitness), DescribeGameAfter(latecomer)) << what;
}

// A recording that begins later must show what remains of the events.
TEST(Scenarios, RecordingsThatBeginLaterShowTheSame) {
    // The passing effect is started on the player and stopped again before the recording, so it
    // must be missing from the playback as well.
    constexpr int kLastStatus = 700, kPassingEffect = 1;
    const Person door{.id = kDoor, .job = kPortal, .guild = 0};
    Packets inWar{MakeOwnGuild(),  MakeSpawn({}),     MakeSpawn(door), MakeUnit(),
                  MakeProperty(3), MakeSide(kAnn, 2), MakeSide(kMe, 1)};
    // Collects conditions that only last if the start of the recording saves them: HP, rank,
    // spheres, a lasting effect and many statuses. The skill unit belongs to id 9, which nobody in
    // this list has, so it must survive without its owner.
    Packets inDuel{
        MakeSpawn({}),
        MakeMember(),
        MakeHp(),
        MakeProperty(1),
        PacketWriter(kTellEffect).U32(kAnn).U32(kDoorLightEffect),
        PacketWriter(kTellSkillUnitV3).U32(kTrap).U32(kAnn + 1).U16(9).U16(9).U8(144).U8(0).U8(false),
        PacketWriter(kTellRank).U32(kAnn).U32(2).U32(9),
        PacketWriter(kTellSpheres).U32(kAnn).U16(3)};
    for (int status = 0; status < kLastStatus; ++status)
        inDuel.push_back(PacketWriter(kTellStatus).U16(status).U32(kAnn).U8(true));
    // Another monster gets the id of a dead one.
    const Packets hares{
        MakeSpawn({.id = kTrap, .job = kHare}), PacketWriter(kTellHealthBar).U32(kTrap).U32(3).U32(9),
        PacketWriter(kTellStatus).U16(1).U32(kTrap).U8(true),
        PacketWriter(kTellVanish).U32(kTrap).U8(kHasDied), MakeSpawn({.id = kTrap, .job = kHare})};
    RegisterPassingEffects();
    for (const Packets& packets : {inWar, inDuel, hares}) {
        std::string seen;
        // This and the description are declared outside the block because they outlive the game
        // that made them. That game must be gone before the second begins, since both work on the
        // same global session and world.
        std::vector<std::uint8_t> recording;
        {
            GameScreen game;
            MapRecorder mapRecorder;
            game.Receive(PacketWriter(kTellEffect).U32(kMe).U32(kPassingEffect));
            game.Player().StopEffect(kPassingEffect);
            for (const PacketWriter& packet : packets) game.server.Send(PacketWriter(packet).Get());
            game.RunFrame();
            // Starts only after the packets have been handled, so none of them is in the recording
            // as such. The playback can know their results only from the state saved here.
            mapRecorder.Start();
            game.RunFrame();
            // Described while the recording still runs, so that stopping it can't influence what
            // is expected.
            seen = Describe(game);
            recording = mapRecorder.Stop();
        }
        GameScreen game;
        MapRecorder mapRecorder;
        mapRecorder.Play(recording);
        game.RunFrame();
        EXPECT_EQ(Describe(game), seen);
    }
}

// A player who jumps to a position in a recording must see the same as one who has watched it up to there: no
// old hits or chat balloons, and all actors where they have arrived.
TEST(Scenarios, JumpInARecordingShowsTheSameAsWatching) {
    constexpr int kCat = 9, kHits = 22, kPause = 1000;  // The pause is in milliseconds.
    RegisterPassingEffects();
    GameScreen game;
    MapRecorder mapRecorder;
    const auto tell = [&](PacketWriter packet) { game.server.Send(packet.Get()); };
    const auto act = [&](int id, HitType type, int damage) {
        tell(PacketWriter(kTellActV2).U32(id).U32(kMe).Skip(4).U32(500).U32(300).U32(damage).U16(1).U8(type));
    };
    tell(MakeSpawn({}));
    tell(MakeSpawn({.id = kCat, .job = kHare, .cell = {12, 12}}));
    game.RunFrame();
    mapRecorder.Start();
    tell(PacketWriter(kTellCountdown).U8(kClockRunsDown).U32(300));
    tell(PacketWriter(kTellActorWalk)
             .U32(kAnn)
             .Bytes(PackCellPair({12, 10, 8, 8}, {5, 10}))
             .U32(g_session.m_serverClock.Now()));
    game.AdvanceTime(500);
    // Sent only 500 ms after the start of a walk of seven cells. The jump must nevertheless leave
    // her sitting where she ends up for a watcher.
    act(kAnn, kHitSitDown, 0);
    game.RunFrame();
    for (int i = 0; i < kHits; ++i) {
        act(kCat, kHitPlain, 7);
        // The cat speaks with the first and the last hit, and Ann only at i = 3, about 18 seconds
        // before the last hit. So the position has both a recent balloon and old ones around it.
        if (i == 0 || i == kHits - 1) tell(PacketWriter(kTellSaid).U32(kCat).Text("Mew"));
        if (i == 3) tell(PacketWriter(kTellSaid).U32(kAnn).Text("Shoo"));
        game.screen.Wait(kPause);
    }
    // Lies half a pause after the last wait. The recording goes on for a whole pause more, so the
    // position is inside it and not at its end.
    const std::uint32_t place = GetReplayMgr().GetRecordTime() + kPause / 2;
    game.AdvanceTime(kPause);
    const auto recording = mapRecorder.Stop();
    // Brings the playback to the same position by a jump or by waiting, and describes it there.
    // The waiting goes in steps of 100 ms, so it can pass the position by a little.
    const auto see = [&](bool jumps) {
        mapRecorder.Play(recording);
        if (jumps) GetReplayMgr().SeekToTime(place);
        while (GetReplayMgr().GetPlayTime() < place) game.screen.Wait(100);
        std::string text = Describe(game);
        for (const int id : {kMe, kAnn, kCat}) {
            CGameActor* actor = FindActor(id);
            // Counts marks and balloons in addition to Describe, because old hits that a jump
            // replays would pile up there.
            text += std::to_string(actor->Marks().GetAll().size()) + " marks" +
                    (actor->Windows().GetBalloon() != nullptr ? ", speaks\n" : "\n");
        }
        // Compares the seconds left, not the time of the end, because the two runs happen at
        // different game times. Whole seconds hide the small difference between the runs.
        return text +
               std::to_string((g_session.m_map.countdown.value - GetSessionGame().GetGameTime()) / 1000);
    };
    const std::string watched = see(false);
    EXPECT_EQ(see(true), watched);
}

// Each state of a player or a monster must look the same whether it begins while the player watches or
// before. When it ends, no trace may remain.
TEST(Scenarios, StatesLookTheSameToLatecomersAndLeaveNoTrace) {
    // Four groups get ids 1000 apart. There are 6 + 9 + 27 = 42 states for each of two jobs, so 84
    // ids in each group, such as 1000 to 1083, and the groups don't overlap. A longer list must
    // stay below 1000 states.
    constexpr int kEyewitness = 1000, kLatecomer = 2000, kOver = 3000, kNever = 4000;
    RegisterPassingEffects();
    std::vector<Person> states;
    for (const int job : {0, kHare}) {
        for (int body = 1; body <= 6; ++body) states.push_back({.job = job, .bodyState = body});
        // Health states and options are bits that can be combined, so each is tried alone: bit 3
        // gives the value 8. Body states exclude one another and are counted from 1, since 0 is
        // the healthy one.
        for (int bit = 0; bit < 9; ++bit) states.push_back({.job = job, .healthState = 1 << bit});
        for (int bit = 0; bit < 27; ++bit) states.push_back({.job = job, .option = 1 << bit});
    }
    GameScreen game;
    // Takes the packet's maker as a pointer, so that one line can name either a spawn or a
    // condition. The id is set on a copy, because the states in the list all have Ann's id.
    const auto tell = [&](PacketWriter (*packet)(const Person&), Person person, int id) {
        person.id = id;
        PacketWriter sent = packet(person);
        game.server.Send(sent.Get());
    };
    for (int i = 0; const Person& state : states) {
        // The healthy counterpart keeps the job, so that only the state makes the difference.
        const Person well{.job = state.job};
        tell(MakeSpawn, well, kEyewitness + i);
        tell(MakeCondition, state, kEyewitness + i);
        tell(MakeSpawn, state, kLatecomer + i);
        tell(MakeSpawn, state, kOver + i);
        tell(MakeCondition, well, kOver + i);
        // This last actor is healthy throughout and is the model for the third, whose state has
        // ended. The index moves on only here, after the four actors have taken their ids.
        tell(MakeSpawn, well, kNever + i++);
    }
    // The beginning or end of a state may show a passing effect that a latecomer doesn't get, so
    // the comparison waits until it is over.
    game.AdvanceTime(kUntilEffectsEnd);
    const auto see = [&](int id) {
        CGameActor* actor = FindActor(id);
        // Somebody who isn't there is a result of its own, so it is a difference if only one of
        // the two is missing.
        return actor == nullptr ? "nobody" : Describe(game, *actor);
    };
    for (int i = 0; const Person& state : states) {
        SCOPED_TRACE(testing::Message() << "job " << state.job << " body " << state.bodyState << " health "
                                        << state.healthState << " option " << state.option);
        EXPECT_EQ(see(kEyewitness + i), see(kLatecomer + i));
        EXPECT_EQ(see(kOver + i), see(kNever + i));
        ++i;
    }
}

// After something has begun and ended, everything must look as before.
TEST(Scenarios, EventsThatEndLeaveNoTrace) {
    const auto title = [](PacketId id) { return PacketWriter(id).U32(kAnn).FixedText("Apples", 80); };
    const auto mark = [](PacketId id) { return PacketWriter(id).U32(kAnn); };
    const struct {
        const char* what;
        PacketWriter begins, ends;
    } kActs[] = {
        {"Ann joins and leaves the party", MakeMember(),
         PacketWriter(kTellPartyMemberLeft).U32(kAnn).FixedText("Ann", 24)},
        {"Ann joins and leaves a guild", PacketWriter(kTellGuildSign).U32(kAnn).U32(kMyGuild).U16(1),
         mark(kTellGuildSign)},
        {"the player's guild begins and is broken up", MakeOwnGuild(),
         PacketWriter(kTellGuildBrokenUp).U32(0)},
        {"the title of a shop", title(kTellShopTitle), mark(kTellShopTitleGone)},
        {"the title of a buying store", title(kTellBuyingStoreTitle), mark(kTellBuyingStoreTitleGone)},
        {"the title of a chat room",
         PacketWriter(kTellRoomTitle).U32(kAnn).U32(3).U16(9).U16(1).U8(1).Text("Talk"),
         PacketWriter(kTellRoomGone).U32(3)},
        {"Ann begins and cancels a cast",
         PacketWriter(kTellCastV1).U32(kAnn).U32(kMe).U32(0).U16(19).U32(0).U32(5000),
         mark(kTellCastCancelled)},
        {"Ann is petrified", PacketWriter(kTellActorOptions).U32(kAnn).U32(0).U32(1).U32(1 << 5),
         PacketWriter(kTellActorOptions).U32(kAnn).U32(0).U32(1).U32(0)},
        {"Ann sits down and stands up", MakeAct(kHitSitDown), MakeAct(kHitStandUp)},
        {"Ann dies and is revived", PacketWriter(kTellVanish).U32(kAnn).U8(kHasDied), mark(kTellRevived)},
        {"the player dies and is revived", PacketWriter(kTellVanish).U32(kMe).U8(kHasDied),
         PacketWriter(kTellRevived).U32(kMe)},
    };
    constexpr int kLastStatus = 700;
    RegisterPassingEffects();
    GameScreen game;
    const auto receive = [&](PacketWriter packet) { game.Receive(packet); };
    // The player is already in the party Oaks before Ann joins it, so its name belongs to the
    // description taken at the start and only her membership comes and goes.
    receive(
        PacketWriter(kTellPartyMemberV2).U32(kMe).U32(0).Skip(5).FixedText("Oaks", 24).FixedText("Bea", 24));
    receive(MakeProperty(3));
    // Ann has no guild here, so that joining one is a change and leaving it leads back to the
    // start.
    receive(MakeSpawn({.guild = 0}));
    game.AdvanceTime(kUntilEffectsEnd);
    const std::string before = Describe(game);
    for (const auto& [what, begins, ends] : kActs) {
        receive(begins);
        // Proves that the beginning was visible at all. Without this check, an act that has no
        // effect would pass as one that leaves no trace.
        EXPECT_NE(Describe(game), before) << what;
        receive(ends);
        game.AdvanceTime(kUntilEffectsEnd);
        EXPECT_EQ(Describe(game), before) << what;
    }

    for (int status = 0; status < kLastStatus; ++status) {
        for (const int id : {kMe, kAnn}) {
            // Turns each status on and at once off again, for the player and for Ann.
            for (const bool isOn : {true, false})
                game.server.Send(PacketWriter(kTellStatus).U16(status).U32(id).U8(isOn).Get());
        }
        // Lets the client handle the packets in portions of 200: 50 statuses for two actors, on
        // and off. The last frame of the loop runs at 650, and the packets after it are handled as
        // time advances below.
        if (status % 50 == 0) game.RunFrame();
    }
    game.AdvanceTime(kUntilEffectsEnd);
    EXPECT_EQ(Describe(game), before) << "the statuses leave no trace after their end";
}
