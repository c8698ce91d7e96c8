// Tests pets, homunculi and mercenaries: their packets, and their AI scripts.
#include "session/companions/companions.h"

#include "session/character/jobs.h"
#include "session/character/player_state.h"
#include "session/items/item_list.h"
#include "session/options.h"
#include "session/skills/skill_book.h"
#include "shell/packet_values.h"
#include "tests/support/game_screen.h"
#include "world/actors/npc.h"
#include "world/higher_layers.h"

namespace {

// The ids only have to differ from each other, because packets and scripts pick an actor by its
// id. The trace of HomunculusFollowsItsScript contains the number 53 itself.
constexpr int kPet = 50, kHomunculus = 51, kMercenary = 52, kMonster = 53, kDyingMonster = 54;
constexpr int kPetJob = 1063, kHomunculusJob = kFirstHomunculus, kMercenaryJob = kFirstArcherMercenary;

// Each test gets a new fixture with its own game screen. A test feeds server packets in with
// Receive, lets time pass with RunFrame or AdvanceTime, and then checks g_session, the actors, the
// chat lines, or the packets that the client wants to send.
class Companions : public testing::Test {
protected:
    Companions() { game.CaptureChat(); }

    // The actor gets its id and job by direct assignment, not from a packet. Packets that arrive
    // later find it by m_gid, so the id here must be the one that the test writes into them.
    CGameActor* AddNpc(int id, int job, Cell cell) {
        CGameActor* actor = GetWorld()->AddActor(MakeNpc(job));
        actor->m_gid = id;
        actor->SetJob(job);
        actor->LoadSprite("몬스터\\figure");
        actor->PlaceOn(cell);
        return actor;
    }
    // The order matters: the script is on disk and the session knows the homunculus's id before
    // the actor with that id appears. Each call overwrites AI.lua, so one test can run several
    // scripts in turn. The two skipped bytes are the place where HomunculusIsSentToRest writes 0
    // and 3 to set an accessory instead.
    CGameActor* AddHomunculus(std::string_view script) {
        platform::WriteWholeFile("AI\\AI.lua", script);
        game.Receive(PacketWriter(kTellHomunculusValue).Skip(2).U32(kHomunculus).U32(0));
        return AddNpc(kHomunculus, kHomunculusJob, {11, 10});
    }
    static std::string Packet(PacketWriter& packet) { return GameScreen::Bytes(packet); }

    GameScreen game;
};

}  // namespace

// --- Packets

TEST_F(Companions, PetChangesPerformsAndReturnsToItsEgg) {
    CGameActor* pet = AddNpc(kPet, kPetJob, {11, 10});
    game.Receive(PacketWriter(kTellPetValue).U8(5).U32(kPet).U32(1));
    EXPECT_TRUE(pet->IsPet());
    game.Receive(PacketWriter(kTellPetValue).U8(0).U32(kPet).U32(0));
    // The three numbers after the flag byte are the level, the hunger and the intimacy. Below, the
    // 60 appears again as lastHunger.
    const auto record = [](int level, const char* name, int job) {
        PacketWriter packet(kTellPet);
        packet.FixedText(name, 24).U8(1).U16(level).U16(60).U16(300).U16(0).U16(job);
        return packet;
    };
    // Both records arrive after the client knows the pet's actor. The second differs in name,
    // level and job, so each of the checks below would fail if it overwrote the first.
    PacketWriter own = record(7, "Clover", kPetJob), egg = record(10012, "Moss", 1064);
    game.Receive(own);
    game.Receive(egg);
    const PetInfo& info = g_session.m_pet;
    EXPECT_EQ(info.actorId, kPet);
    EXPECT_EQ(info.name, "Clover") << "the pet in the egg doesn't replace the player's pet";
    EXPECT_EQ(info.job, kPetJob);
    EXPECT_EQ(info.level, 7);
    // A new hunger value moves the previous one to lastHunger: the record set 60, this packet sets
    // 90, and both remain readable.
    game.Receive(PacketWriter(kTellPetValue).U8(2).U32(kPet).U32(90));
    EXPECT_EQ(info.hunger, 90);
    EXPECT_EQ(info.lastHunger, 60);
    game.Receive(PacketWriter(kTellPetValue).U8(4).U32(kPet).U32(2));
    EXPECT_EQ(pet->m_baseAction, 48) << "the pet plays its second performance";
    game.Receive(PacketWriter(kTellPetReaction).U32(kPet).U32(32));
    EXPECT_FALSE(pet->Marks().GetAll().empty()) << "the pet shows emotion 3";

    // The egg carries the damaged mark, as it does while its pet is outside. The pet's eggIndex
    // names the same inventory index, 4, which is how the client finds the item when the pet goes
    // back.
    ItemInfo item;
    item.itemIndex = 4;
    item.count = 1;
    item.damaged = true;
    g_session.m_inventory.Set(item);
    g_session.m_pet.eggIndex = 4;
    Ask(kModePetMenu, kPetIntoEgg);
    EXPECT_FALSE(g_session.m_inventory.Find(4)->damaged);
    EXPECT_EQ(info.actorId, -1);
    EXPECT_EQ(info.job, -1);
    // The count is taken after the first return, when job and actorId are already -1. The second
    // call therefore starts without a pet and must leave the inventory alone.
    const int items = g_session.m_inventory.Count();
    OnPetReturnedToEgg();
    EXPECT_EQ(g_session.m_inventory.Count(), items) << "without a pet, no egg returns to the inventory";
}

TEST_F(Companions, PetReactsToEvents) {
    AddNpc(kPet, kPetJob, {11, 10});
    PetInfo& pet = g_session.m_pet;
    // An intimacy of 1000 is above the limit of 900 that SomePetReactionsNeedHighIntimacy tests,
    // so no reaction is held back for that reason. The chosen egg is the inventory index of the
    // item below, and the packet that announces the pet's actor marks that item.
    pet.job = kPetJob, pet.intimacy = 1000, pet.chosenEgg = 4;
    ItemInfo egg;
    egg.itemIndex = 4, egg.count = 1;
    egg.SetItemId(9001);
    g_session.m_inventory.Set(egg);
    game.Receive(PacketWriter(kTellPetValue).U8(0).U32(kPet).U32(0));
    EXPECT_TRUE(g_session.m_inventory.Find(4)->damaged)
        << "the egg of the pet isn't shown while the pet is outside";
    // Three events must each cause a reaction request: the pet is fed, the player's base level
    // changes, and the player dies.
    for (PacketWriter packet :
         {PacketWriter(kTellPetFed).U8(1), PacketWriter(kTellPlayerValue).U16(kValueBaseLevel).U32(5),
          PacketWriter(kTellVanish).U32(GameScreen::kMe).U8(kHasDied)}) {
        // Emptying the sent packets first ensures that the request found below belongs to this
        // event and not to an earlier one.
        game.TakeAllSentPackets();
        game.Receive(packet);
        EXPECT_NE(game.TakeSentPacket(kAskPetReaction), "") << packet.Get()[0];
    }
}

// The limit is tested from both sides. At 899, reaction 10 is dropped while reaction 12 is still
// sent; at 900, reaction 10 is sent too. The value -1 stands for no reaction and sends nothing
// here.
TEST_F(Companions, SomePetReactionsNeedHighIntimacy) {
    g_session.m_pet.intimacy = 899;
    Ask(kModePetReaction, 10);
    Ask(kModePetReaction, -1);
    EXPECT_EQ(game.TakeSentPacket(kAskPetReaction), "");
    Ask(kModePetReaction, 12);
    EXPECT_EQ(game.TakeSentPacket(kAskPetReaction), Packet(PacketWriter(kAskPetReaction).U32(12)));
    g_session.m_pet.intimacy = 900;
    Ask(kModePetReaction, 10);
    EXPECT_EQ(game.TakeSentPacket(kAskPetReaction), Packet(PacketWriter(kAskPetReaction).U32(10)));
    // The name field has 24 bytes and the last one is kept for the terminating zero, so 30
    // characters are cut to 23.
    const std::string name(30, 'x');
    Ask(kModeNamePet, name);
    EXPECT_EQ(game.TakeSentPacket(kAskNamePet),
              Packet(PacketWriter(kAskNamePet).FixedText(std::string(23, 'x'), 24)));
}

TEST_F(Companions, HomunculusWarnsOfItsHungerOnce) {
    // The same record arrives twice with the low hunger 5. Only one chat line may result, so the
    // client has to notice that the hunger hasn't changed since the last record.
    for (int i = 0; i < 2; ++i) {
        PacketWriter record(kTellHomunculus);
        record.FixedText("Fern", 24).U8(2).U16(12).U16(5).U16(250).U16(0);
        // The first seven values fill the stats in order, the eighth is the attack delay, and the
        // last four are the HP, maximum HP, SP and maximum SP.
        for (const int value : {1, 2, 3, 4, 5, 6, 7, 1500, 80, 100, 20, 30}) record.U16(value);
        game.Receive(record.U32(10).U32(50).U16(2).U16(3));
    }
    EXPECT_EQ(FakeChat::lines.size(), 1u);
    const HomunInfo& info = g_session.m_homun;
    EXPECT_FALSE(info.isRenamed) << "only the lowest flag says that the homunculus was renamed";
    EXPECT_EQ(info.stats, (CompanionStats{1, 2, 3, 4, 5, 6, 7}));
    EXPECT_EQ(info.attackDelay, 1500);
    EXPECT_EQ(info.maxSp, 30);
    EXPECT_EQ(info.attackRange, 3);
    // The skill points come in the same record but are stored in m_status, not in HomunInfo.
    EXPECT_EQ(g_session.m_status.homunSkillPoints, 2);
}

TEST_F(Companions, DeathEndsTheMercenaryContractAndTheHomunculus) {
    const CGameActor* mercenary = AddNpc(kMercenary, kMercenaryJob, {11, 10});
    // The vanish packet carries only an actor id. The session must already hold that id, or the
    // client couldn't tell that this actor is the player's mercenary.
    g_session.m_mer.actorId = kMercenary;
    g_session.m_mer.job = kMercenaryJob;
    game.Receive(PacketWriter(kTellVanish).U32(kMercenary).U8(kHasDied));
    EXPECT_EQ(g_session.m_mer, MerInfo()) << "the contract ends with the mercenary's death";
    EXPECT_NE(mercenary->m_state, kStateDead) << "the mercenary doesn't fall down";

    const CGameActor* homunculus = AddHomunculus("function AI() end");
    // The HP start above zero, so the 0 below can only come from the death. Unlike the mercenary,
    // the homunculus does enter the dead state.
    g_session.m_homun.hp = 80;
    game.Receive(PacketWriter(kTellVanish).U32(kHomunculus).U8(kHasDied));
    EXPECT_EQ(g_session.m_homun.hp, 0);
    EXPECT_EQ(homunculus->m_state, kStateDead);
}

TEST_F(Companions, HomunculusIsSentToRest) {
    constexpr int kRest = 244, kBell = 10007;
    AddHomunculus("function AI() end");
    HomunInfo& info = g_session.m_homun;
    game.Receive(PacketWriter(kTellHomunculusValue).U8(0).U8(3).U32(kHomunculus).U32(kBell));
    EXPECT_EQ(info.accessory, kBell);
    // The flag is set by hand so that the change to false is visible. The skill packet names the
    // player as both source and target.
    info.isPresent = true;
    game.Receive(
        PacketWriter(kTellSkillUse).U16(kRest).U16(0).U32(GameScreen::kMe).U32(GameScreen::kMe).U8(1));
    EXPECT_FALSE(info.isPresent);
}

TEST_F(Companions, ValuesOfAbsentCompanionsAreIgnored) {
    // Value 5 is the HP. While isPresent is false the packet changes nothing; the same packet is
    // stored once the flag is set. Value 49 goes to the third stat.
    game.Receive(PacketWriter(kTellMercenaryValue).U16(5).U32(70));
    EXPECT_EQ(g_session.m_mer.hp, 0);
    g_session.m_mer.isPresent = true;
    game.Receive(PacketWriter(kTellMercenaryValue).U16(5).U32(70));
    game.Receive(PacketWriter(kTellMercenaryValue).U16(49).U32(33));
    EXPECT_EQ(g_session.m_mer.hp, 70);
    EXPECT_EQ(g_session.m_mer.stats[2], 33);
    game.Receive(PacketWriter(kTellServantValue).U16(5).U32(40));
    EXPECT_EQ(g_session.m_servant.hp, 0);
    // The servant's actor must exist before its record arrives, because the record puts the HP bar
    // on that actor. The value packet sent before the record was ignored, while the one after it
    // is stored.
    const CGameActor* servant = AddNpc(9, kPetJob, {12, 10});
    game.Receive(PacketWriter(kTellServant).U32(9).U32(40).U32(50).U32(6).U32(7));
    ASSERT_NE(servant->Windows().GetHpBar(), nullptr);
    EXPECT_EQ(servant->Windows().GetHpBar()->GetHp(), 40);
    game.Receive(PacketWriter(kTellServantValue).U16(8).U32(70));
    EXPECT_EQ(g_session.m_servant.maxSp, 70);
}

// --- AI scripts

TEST_F(Companions, HomunculusFollowsItsScript) {
    AddNpc(kMonster, kPetJob, {14, 10});
    // The hit is due in five seconds, long after the trace is checked, so this monster has
    // received its death packet while damage is still pending. The script must not list it as an
    // enemy.
    AddNpc(kDyingMonster, kPetJob, {15, 10})->QueueHit({.damage = 5, .due = TestClock::now + 5000});
    game.Receive(PacketWriter(kTellVanish).U32(kDyingMonster).U8(kHasDied));
    g_session.m_homun.hp = 80;
    g_session.m_homun.attackDelay = 1000;
    SkillInfo skill;
    skill.id = 8001;
    skill.range = 6;
    g_session.m_skillBook.homunculus.Update(skill);
    // The main script loads this file with require and uses its globals as arguments of GetV, so
    // the trace also proves that scripts can be split into several files.
    platform::WriteWholeFile("AI\\Names.lua", "HP = 8 REACH = 6");
    // The script acts on orders 3 and 1 and ends each run with a trace line. Attack is called
    // twice for one order. For order 1, math.floor(i / 2) gives 0, 0, 1, 1, so Move is called
    // twice for each of two neighbouring cells. The repeated calls test that the client filters
    // requests.
    CGameActor* homunculus = AddHomunculus(
        "require './AI/Names'\n"
        "calls = 0\n"
        "function AI(id)\n"
        "  calls = calls + 1\n"
        "  local order = GetMsg(id)\n"
        "  if order[1] == 3 then Attack(id, order[2]) Attack(id, order[2]) end\n"
        "  if order[1] == 1 then for i = 0, 3 do Move(id, order[2] + math.floor(i / 2), order[3]) end end\n"
        "  local x, y = GetV(1, id)\n"
        "  local enemies = ''\n"
        "  for _, actor in ipairs(GetActors()) do\n"
        "    if IsMonster(actor) == 1 and GetV(3, actor) ~= 3 then enemies = enemies .. actor end\n"
        "  end\n"
        "  TraceAI(GetV(HP, id) .. ' ' .. x .. ' ' .. y .. ' ' .. enemies .. ' ' .. GetV(7, id) ..\n"
        "          ' ' .. GetV(REACH, id, 8001))\n"
        "end\n");
    g_session.m_options.tracesAi = true;
    game.RunFrame();
    EXPECT_TRUE(homunculus->IsScriptControlled());
    constexpr int kStandsBy = 9;
    g_session.m_homun.isPresent = true;
    // The stand-by order is neither 3 nor 1, so the script reads it and only writes its trace
    // line.
    Ask(kModeHomunculusStandBy);
    EXPECT_EQ(homunculus->m_order.command, kStandsBy);
    game.AdvanceTime(1000);
    const auto trace = platform::ReadWholeFile("TraceAI.txt");
    ASSERT_TRUE(trace) << game.TakeChatLines();
    const std::string text(trace->begin(), trace->end());
    // The figures are the HP 80, the cell 11 10, the only living monster 53, the result of GetV(7,
    // id), and the range 6 of skill 8001 from the skill book.
    EXPECT_NE(text.find("80 11 10 53 1 6\r\n"), std::string::npos) << text;
    EXPECT_EQ(std::ranges::count(text, '\n'), 1) << "the same line isn't logged twice";

    // For order 3 the target is the fifth parameter, after four unused ones, yet the script finds
    // it in order[2]. GetMsg therefore arranges its list by the kind of order.
    homunculus->m_order = {3, {0, 0, 0, 0, kMonster}};
    game.AdvanceTime(300);
    EXPECT_EQ(game.TakeSentPacket(kAskCompanionAttack),
              Packet(PacketWriter(kAskCompanionAttack).U32(kHomunculus).U32(kMonster).U8(0)));
    // The attack delay is 1000 ms, and only 300 ms have passed, so the second Attack call must be
    // dropped.
    EXPECT_EQ(game.TakeSentPacket(kAskCompanionAttack), "") << "the homunculus can't attack again so soon";
    EXPECT_EQ(homunculus->m_order.command, 0) << "the script has read the order";
    homunculus->m_order = {1, {5, 10}};
    game.AdvanceTime(300);
    // The script calls Move for x = 5, 5, 6, 6. Two packets remain, in the order of the calls.
    for (const int x : {5, 6})
        EXPECT_EQ(game.TakeSentPacket(kAskCompanionWalk),
                  Packet(PacketWriter(kAskCompanionWalk).U32(kHomunculus).Bytes(PackCellDir(x, 10, 0))));
    EXPECT_EQ(game.TakeSentPacket(kAskCompanionWalk), "") << "each request is sent only once";
    // The homunculus was placed at x = 11, so the requested cells 37 and 38 are 26 and 27 cells
    // away.
    homunculus->m_order = {1, {37, 10}};
    game.AdvanceTime(300);
    EXPECT_EQ(game.TakeSentPacket(kAskCompanionWalk), "") << "the homunculus can't walk so far";
}

TEST_F(Companions, SkillWaitsUntilTheHomunculusHasCast) {
    constexpr int kSkill = 8001;
    CGameActor* homunculus = AddHomunculus(
        "function AI(id)\n"
        "  local order = GetMsg(id)\n"
        "  if order[1] == 8 then SkillGround(id, order[2], order[3], order[4], order[5]) end\n"
        "end\n");
    homunculus->SetState(kStateCast);
    // The order gives the cell 12, 13 before the 2 and the skill, but the packet has the 2 and the
    // skill first.
    homunculus->m_order = {8, {12, 13, 2, kSkill, 0}};
    // The same 300 ms are enough for the request once the homunculus stands, so the empty result
    // here is due to the casting state. The order must also survive the wait, because the test
    // doesn't give it again.
    game.AdvanceTime(300);
    EXPECT_EQ(game.TakeSentPacket(kAskSkillOnCell), "");
    homunculus->SetState(kStateStand);
    game.AdvanceTime(300);
    EXPECT_EQ(game.TakeSentPacket(kAskSkillOnCell),
              Packet(PacketWriter(kAskSkillOnCell).U16(2).U16(kSkill).U16(12).U16(13)));
}

TEST_F(Companions, FedHomunculusPlaysItsAnimationForThreeSeconds) {
    CGameActor* homunculus = AddHomunculus("function AI() end");
    game.RunFrame();
    g_session.m_homun.command = 29;
    // The player sits down in the same frame in which the feeding animation starts, to show that
    // the two animations are independent.
    GetWorld()->GetPlayer()->SetState(kStateSit);
    game.RunFrame();
    EXPECT_EQ(homunculus->m_baseAction, 56) << "the player's pose doesn't change the homunculus's animation";
    // The checks lie on both sides of three seconds: after 2900 ms the animation still plays, and
    // after 3200 ms it is over and the command is back to 0.
    game.AdvanceTime(2900);
    EXPECT_EQ(homunculus->m_baseAction, 56);
    game.AdvanceTime(300);
    EXPECT_EQ(homunculus->m_baseAction, 0);
    EXPECT_EQ(g_session.m_homun.command, 0);
}

TEST_F(Companions, FailingScriptsStopWithOneErrorLine) {
    // Each case pairs a script with a part of the chat line that it must cause. They cover endless
    // running, memory (t doubles every round, so 30 rounds would need a gigabyte), libraries and
    // files that scripts can't reach, precompiled code, which starts with the byte 27 and "Lua",
    // errors at run time, bad syntax, and a file that defines no AI function.
    const struct {
        const char* script;
        const char* error;
    } cases[] = {
        {"function AI() while true do end end", "AI.lua error: the script takes too long"},
        {"function AI() local t = 'x' while true do t = t .. t end end", "not enough memory"},
        {"function AI() io.open('AI/AI.lua') end", "io"},
        {"function AI() os.execute('true') end", "os"},
        {"function AI() dofile('../outside.lua') end", "cannot open"},
        {"function AI() dofile('data/clientinfo.xml') end", "cannot open"},
        {"function AI() assert(loadstring('\\27Lua')) end", "compiled"},
        {"function AI(id) nothing.here = 1 end", "nothing"},
        {"function AI(", "near"},
        {"", "attempt to call"},
    };
    for (const auto& [script, error] : cases) {
        SCOPED_TRACE(script);
        FakeChat::lines.clear();
        const CGameActor* homunculus = AddHomunculus(script);
        // The time is long enough for several runs. Exactly one line may appear, so a script that
        // has failed must not be started again.
        game.AdvanceTime(600);
        ASSERT_EQ(FakeChat::lines.size(), 1u);
        const std::string told = game.TakeChatLines();
        EXPECT_NE(told.find(error), std::string::npos) << told;
        EXPECT_FALSE(homunculus->IsScriptControlled());
        EXPECT_TRUE(game.screen.GetMessageBoxTexts().empty());
        // The next case reuses the same id, so the old actor has to go first.
        GetWorld()->RemoveActorById(kHomunculus);
    }
}

TEST_F(Companions, GameDoesntWaitForASlowScript) {
    CGameActor* homunculus = AddHomunculus("function AI() while true do end end");
    const auto mind = GetWorldGame().CreateCompanionAi(kAiHomunculus);
    // The loop needs the real clock, because nothing here advances the test clock and the time
    // limit for the script would not be reached.
    platform::SetClockForTests(nullptr);
    int ticks = 0;
    // If OnProcess waited for the script, the first call would already bring the error line and
    // ticks would end at 1. More than five ticks show that it returns while the script is still
    // running.
    for (; FakeChat::lines.empty(); ++ticks) {
        mind->OnProcess(*homunculus);
        platform::SleepMilliseconds(1);
    }
    EXPECT_GT(ticks, 5);
}

TEST_F(Companions, SkillIsSentEvenIfTheNextAttackHasBegun) {
    constexpr int kSkill = 8001;
    // The script reads its order, stays busy for 20 ms, and makes 30 Move calls that alternate
    // between the cells 6 and 5, all before the skill. So it is still running when the loop below
    // changes the homunculus's state.
    CGameActor* homunculus = AddHomunculus(
        "function AI(id)\n"
        "  local order, start = GetMsg(id), GetTick()\n"
        "  while GetTick() < start + 20 do end\n"
        "  for i = 1, 30 do Move(id, 5 + i % 2, 10) end\n"
        "  if order[1] == 8 then SkillGround(id, order[2], order[3], order[4], order[5]) end\n"
        "end\n");
    const auto mind = GetWorldGame().CreateCompanionAi(kAiHomunculus);
    platform::SetClockForTests(nullptr);
    homunculus->m_order = {8, {12, 13, 2, kSkill, 0}};
    // The loop ends when the order has been taken, or when a chat line reports a script error,
    // which would otherwise keep it running forever.
    while (homunculus->m_order.command != 0 && FakeChat::lines.empty()) {
        for (const ActorState state : {kStateAttack, kStateStand}) {
            homunculus->SetState(state);
            // During an attack, no run of the AI script begins.
            mind->OnProcess(*homunculus);
        }
        platform::SleepMilliseconds(1);
    }
    game.RunFrame();
    EXPECT_EQ(game.TakeSentPacket(kAskSkillOnCell),
              Packet(PacketWriter(kAskSkillOnCell).U16(2).U16(kSkill).U16(12).U16(13)))
        << game.TakeChatLines();
}

TEST_F(Companions, MercenaryRunsItsOwnScript) {
    // The mercenary's script lies in the USER_AI folder and is chosen by hasOwnMerAi. For this
    // archer GetV(12, id) is 1 and GetV(7, id) is nil, so a single run causes both packets checked
    // below. GetV(0) supplies the player's id as the target.
    platform::WriteWholeFile("AI\\USER_AI\\AI_M.lua",
                             "function AI(id)\n"
                             "  if GetV(12, id) == 1 and GetV(7, id) == nil then MoveToOwner(id) end\n"
                             "  SkillObject(id, 3, 8201, GetV(0))\n"
                             "end\n");
    g_session.m_options.hasOwnMerAi = true;
    g_session.m_mer.actorId = kMercenary;
    SkillInfo skill;
    skill.id = 8201;
    g_session.m_skillBook.mercenary.Update(skill);
    const CGameActor* mercenary = AddNpc(kMercenary, kMercenaryJob, {11, 10});
    game.AdvanceTime(100);
    EXPECT_TRUE(mercenary->IsScriptControlled()) << game.TakeChatLines();
    EXPECT_EQ(game.TakeSentPacket(kAskCompanionReturn),
              Packet(PacketWriter(kAskCompanionReturn).U32(kMercenary)));
    EXPECT_EQ(game.TakeSentPacket(kAskSkillOnActor),
              Packet(PacketWriter(kAskSkillOnActor).U16(3).U16(8201).U32(GameScreen::kMe)));
}
