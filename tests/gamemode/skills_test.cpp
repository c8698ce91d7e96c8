// Tests skills, from the player's choice to the hit, and the statuses that they cause.
#include <set>

#include "core/wrapping_time.h"
#include "gamemode/game_mode.h"
#include "render/texts/word_filter.h"
#include "session/character/player_state.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "session/skills/skill_book.h"
#include "session/skills/status_ids.h"
#include "tests/support/game_screen.h"
#include "world/effects/vex_effect.h"
#include "world/skills/tables/skill_looks.h"

namespace {

constexpr int kMonster = 7, kFriend = 8;

// Only the fields that a request depends on are set. The level of 5 and the range of 9 hold for
// all tests that don't choose others.
SkillInfo Skill(int id, SkillType type, int level = 5) {
    SkillInfo skill;
    skill.id = id;
    skill.type = type;
    skill.level = level;
    skill.range = 9;
    return skill;
}

// The skill is first stored as a granted one, so that the client knows it. A `level` of 0 means
// that the level of the skill itself is used; any other value given here replaces it.
void RequestSkill(const SkillInfo& skill, int level = 0, bool isAlwaysAllowed = false) {
    g_session.m_skillBook.granted.Update(skill);
    Ask(kModeUseSkill, skill, level, isAlwaysAllowed);
}

// The level comes before the skill in this packet, the reverse of the order of the parameters.
std::string MakeSkillOnActor(int skill, int level, int target) {
    return GameScreen::Bytes(PacketWriter(kAskSkillOnActor).U16(level).U16(skill).U32(target));
}

// The packet always names the cell (12, 10). A target of 0 makes it a cast on this cell and not on
// an actor.
PacketWriter& AddCast(PacketWriter& packet, int source, int target, int skill, int milliseconds) {
    const auto word = [](int value) { return static_cast<std::uint32_t>(value); };
    packet.U32(word(source)).U32(word(target)).U16(12).U16(10);
    return packet.U16(word(skill)).U32(0).U32(word(milliseconds));
}

// Writes the fields that both kinds of status packets begin with. For `kTellTimedStatus`, callers
// have to append 16 more bytes: a duration and three further values, or `Skip(16)` when the status
// ends.
PacketWriter& AddStatus(PacketWriter& packet, int status, int actor, bool isOn) {
    return packet.U16(status).U32(actor).U8(isOn);
}

}  // namespace

TEST(Skills, AreSentAtOnceOrWithTheNextClick) {
    GameScreen game;
    TestActor* monster = game.AddActor(kMonster, 1002, {12, 10});

    // A skill at the player needs no choice of a target, so the request is sent at once. It has
    // the level 3 that was asked for and not the skill's own 5.
    RequestSkill(Skill(600, kSkillAtSelf), 3);
    EXPECT_EQ(game.TakeSentPacket(kAskSkillOnActor), MakeSkillOnActor(600, 3, GameScreen::kMe));
    EXPECT_FALSE(game.Mode().m_targetMode.IsOn());

    RequestSkill(Skill(601, kSkillAtActor));
    // Until the player clicks, the client only waits for a target, so nothing may have been sent
    // yet.
    EXPECT_EQ(game.TakeSentPacket(kAskSkillOnActor), "");
    game.Click(*monster);
    // The click is handled in the frames that run during this time, and the request is sent there.
    game.AdvanceTime(64);
    EXPECT_EQ(game.TakeSentPacket(kAskSkillOnActor), MakeSkillOnActor(601, 5, kMonster))
        << "the request has the level of the granted skill";
    EXPECT_EQ(game.TakeSentPacket(kAskAct), "") << "the click doesn't start an attack, too";
    EXPECT_FALSE(game.Mode().m_targetMode.IsOn());

    // For a skill at a cell, the request contains the clicked cell instead of an actor's id.
    RequestSkill(Skill(602, kSkillAtCell));
    game.Click(Cell{12, 12});
    game.AdvanceTime(64);
    EXPECT_EQ(game.TakeSentPacket(kAskSkillOnCell),
              GameScreen::Bytes(PacketWriter(kAskSkillOnCell).U16(5).U16(602).U16(12).U16(12)));
    EXPECT_EQ(game.TakeSentPacket(kAskWalk), "") << "the click doesn't start a walk, too";
}

TEST(Skills, ProposalsNeedAPlayerAsTarget) {
    constexpr int kHareJob = 1002, kPersonJob = 0;
    // Both prompts follow the same rule and differ only in the packet that answers them.
    for (const auto& [prompt, answer] :
         {std::pair{kTellChoosePartner, kAskMarry}, {kTellChooseChild, kAskAdopt}}) {
        for (const auto& [job, withShift] :
             {std::pair{kPersonJob, false}, {kPersonJob, true}, {kHareJob, false}, {kHareJob, true}}) {
            // Targeting and the sent packets belong to the screen, so each combination starts with
            // a new one.
            GameScreen game;
            const TestActor* const target = game.AddActor(kFriend, job, {12, 10});
            game.Receive(PacketWriter(prompt).Skip(0));
            // Shift has to be down before the click and stay down while the frames handle it. It
            // must make no difference to the result.
            if (withShift) game.screen.KeyDown(platform::kKeyShift);
            game.Click(*target);
            game.AdvanceTime(100);
            game.screen.KeyUp(platform::kKeyShift);
            // An answer has to be sent for a player and must not be sent for a monster, so both
            // directions are checked at once.
            EXPECT_EQ(!game.TakeSentPacket(answer).empty(), job == kPersonJob)
                << job << (withShift ? " with Shift" : "");
        }
    }
}

TEST(Skills, LevelCanChangeWhileTargeting) {
    GameScreen game;
    // The level can be changed during targeting only if this script function allows it.
    RunSessionLua(game.screen.Folder(), "function IsLevelUseSkill() return true end");
    RequestSkill(Skill(601, kSkillAtActor), 3);
    // The turns build on each other, starting at level 3: 3 + 1 = 4, then 4 + 9 is limited to the
    // skill's level 5, then 5 - 2 = 3, and 3 - 9 is limited to 1.
    struct {
        Request<void, int> request;
        int amount, level;
    } constexpr kTurns[] = {{kModeRaiseTargetingLevel, 1, 4},
                            {kModeRaiseTargetingLevel, 9, 5},
                            {kModeLowerTargetingLevel, 2, 3},
                            {kModeLowerTargetingLevel, 9, 1}};
    for (const auto& [request, amount, level] : kTurns) {
        Ask(request, amount);
        EXPECT_EQ(GetGameMode()->m_targetMode.level, level);
    }
    game.screen.MoveMouseTo(300, 200);
    // The wheel changes the level by one per step, so the last level 1 becomes 4.
    game.screen.TurnWheel(3);
    EXPECT_EQ(GetGameMode()->m_targetMode.level, 4);
}

TEST(Skills, CheckSpCartAndForbiddenWords) {
    GameScreen game;
    constexpr int kChangeCart = 154;
    // Returns "sent" if the request reached the server and otherwise the line that explains the
    // refusal. Thus a single comparison covers both outcomes.
    const auto changeCart = [&](int sp, std::uint32_t option) {
        g_session.m_sp = sp;
        g_session.m_playerOption = option;
        Ask(kModeSkillOnActor, kChangeCart, GameScreen::kMe, 1, false);
        return game.TakeSentPacket(kAskSkillOnActor).empty() ? game.TakeChatLines() : "sent";
    };
    game.CaptureChat();
    // Each of the refused calls breaks exactly one condition. The skill costs 40 SP, so 39 is the
    // highest value that isn't enough.
    EXPECT_EQ(changeCart(39, kOptionCart), MsgStr(kTextNotEnoughSp) + std::string("\n"));
    EXPECT_EQ(changeCart(40, 0), MsgStr(kTextSkillNeedsCart) + std::string("\n"));
    // The cart is there, but the player is also riding a machine, and that alone is enough for a
    // refusal.
    EXPECT_EQ(changeCart(40, kOptionCart | kOptionMachine),
              MsgStr(kTextSkillNotWhileRiding) + std::string("\n"));
    EXPECT_EQ(changeCart(40, kOptionCart), "sent");

    g_wordFilter.AddWord("nasty");
    const GroundSkillRecord trap{.skillId = 125, .cell = {4, 5}, .level = 2};
    Ask(kModeSkillOnCellWithText, trap, "a nasty trap");
    // The text contains the forbidden word among others, and the whole request is dropped, not
    // just the word.
    EXPECT_EQ(game.TakeSentPacket(kAskSkillOnCellWithText), "");
    // The text has a field of 80 bytes. Of the 200 characters, 79 are sent, so that a final zero
    // still fits.
    Ask(kModeSkillOnCellWithText, trap, std::string(200, 'a'));
    EXPECT_EQ(game.TakeSentPacket(kAskSkillOnCellWithText),
              GameScreen::Bytes(PacketWriter(kAskSkillOnCellWithText)
                                    .U16(2)
                                    .U16(125)
                                    .U16(4)
                                    .U16(5)
                                    .FixedText(std::string(79, 'a'), 80)));
}

TEST(Skills, AreRefusedWhileTransformed) {
    GameScreen game;
    TestActor* monster = game.AddActor(kMonster, 1002, {12, 10});
    // This flag alone makes the client refuse skills of the player's own choice, whatever their
    // type.
    game.Player().m_transformed = true;
    game.CaptureChat();
    RequestSkill(Skill(600, kSkillAtSelf));
    EXPECT_EQ(game.TakeChatLines(), MsgStr(kTextNoSkillsWhileRiding) + std::string("\n"));
    // The refusal comes before the targeting, so the player never gets to choose a target.
    RequestSkill(Skill(601, kSkillAtActor));
    EXPECT_FALSE(game.Mode().m_targetMode.IsOn());
    EXPECT_EQ(game.TakeSentPacket(kAskSkillOnActor), "");
    // The last argument is `isAlwaysAllowed`, which skips the check for the transformation. The
    // level of 0 again selects the skill's own level 5.
    RequestSkill(Skill(601, kSkillAtActor), 0, 1);  // An item grants this skill.
    game.Click(*monster);
    game.AdvanceTime(64);
    EXPECT_EQ(game.TakeSentPacket(kAskSkillOnActor), MakeSkillOnActor(601, 5, kMonster));
    // The exception has to hold for skills at a cell as well. The content of the request is tested
    // above, so it is enough here that one is sent.
    RequestSkill(Skill(602, kSkillAtCell), 0, 1);
    game.Click(Cell{12, 12});
    game.AdvanceTime(64);
    EXPECT_NE(game.TakeSentPacket(kAskSkillOnCell), "");
}

TEST(Skills, CastLastsUntilItEndsOrIsCancelled) {
    GameScreen game;
    TestActor* monster = game.AddActor(kMonster, 1002, {12, 10});
    CPlayer& player = game.Player();
    player.LoadSprite("몬스터\\figure");
    // `AddCast` appends to the packet that it gets, so each cast needs a packet of its own.
    PacketWriter onMonster(kTellCastV1), onCell(kTellCastV1), still(kTellCastV1), inPose(kTellCastV1);
    game.CaptureChat();
    game.Receive(AddCast(onMonster, GameScreen::kMe, kMonster, 19, 1000));
    // The line is searched for and not compared, because the chat may contain other text as well.
    EXPECT_NE(game.TakeChatLines().find(FormatMsg(kTextCastSkill, GetSkillName(19))), std::string::npos);
    ASSERT_NE(player.Windows().GetBalloon(), nullptr);
    EXPECT_EQ(player.Windows().GetBalloon()->GetLine(0), GetSkillName(19) + " !!");
    EXPECT_EQ(player.m_state, kStateCast);
    EXPECT_TRUE(player.Windows().IsCastBarShown());
    EXPECT_EQ(player.m_targetId, kMonster);
    // The cast takes 1000 ms, so it has to end by itself, without a packet from the server.
    game.AdvanceTime(1100);
    EXPECT_EQ(player.m_state, kStateStand);
    EXPECT_FALSE(player.Windows().IsCastBarShown());

    const auto cancel = [&] { game.Receive(PacketWriter(kTellCastCancelled).U32(GameScreen::kMe)); };
    // The target 0 makes this a cast on a cell. It lasts a minute, so only the cancellation can
    // end it within the test.
    game.Receive(AddCast(onCell, GameScreen::kMe, 0, 83, 60000));
    EXPECT_EQ(player.m_state, kStateCast);
    cancel();
    EXPECT_EQ(player.m_state, kStateStand);
    // During skill 57 the caster's motion stands still. Cancelling has to release it, or the
    // player would stay motionless.
    game.Receive(AddCast(still, GameScreen::kMe, kMonster, 57, 60000));
    EXPECT_TRUE(player.m_motionFrozen);
    cancel();
    EXPECT_FALSE(player.m_motionFrozen);
    EXPECT_EQ(monster->m_state, kStateStand);

    // Skill 268 has a special motion instead, which the cancellation has to remove as well.
    game.Receive(AddCast(inPose, GameScreen::kMe, kMonster, 268, 60000));
    EXPECT_TRUE(player.HasSpecialMotion());
    cancel();
    EXPECT_FALSE(player.HasSpecialMotion());

    // The motion can also be stopped by a status. The end of a cast may only undo what the cast
    // did, so neither a cancellation nor the failure of skill 57, which stops the motion itself,
    // may release a frozen player.
    player.SetEffectState(kBodyFrozen, 0, 0, false);
    cancel();
    game.Receive(PacketWriter(kTellSkillFailed).U16(57).U32(0).U8(0).U8(0));
    EXPECT_TRUE(player.m_motionFrozen) << "the player is still frozen";
}

TEST(Skills, ShowDamageAndHealNumbers) {
    GameScreen game;
    TestActor* monster = game.AddActor(kMonster, 1002, {12, 10});
    // Negative damage means that the hit shows no number. The other case has six digits, one mark
    // for each.
    struct {
        const char* what;
        int damage;
        int digits;
    } constexpr kCases[] = {{"a hit with damage", 123456, 6}, {"a hit that shows no damage", -30000, 0}};
    for (const auto& [what, damage, digits] : kCases) {
        game.Receive(PacketWriter(kTellSkillHitV2)
                         .U16(19)
                         .U32(GameScreen::kMe)
                         .U32(kMonster)
                         .U32(0)
                         .U32(300)
                         .U32(200)
                         .U32(damage)
                         .U16(1)
                         .U16(1)
                         .U8(kHitMulti));
        // The marks appear and disappear over time, so a single look could miss them. The highest
        // count of 60 frames is taken instead.
        int most = 0;
        for (int i = 0; i < 60; ++i) {
            game.RunFrame();
            most = std::max(most, monster->CountMarks(kMarkDigit));
        }
        EXPECT_EQ(most, digits) << what;
        // Leaves time for the digits to disappear. The next case expects none, so leftovers would
        // make it fail.
        game.AdvanceTime(3000);
    }
    // The healed amount is 250, hence three digits. They are counted without running a frame, so
    // the packet itself has to create them.
    game.Receive(PacketWriter(kTellSkillUse).U16(28).U16(250).U32(kMonster).U32(GameScreen::kMe).U8(1));
    EXPECT_EQ(monster->CountMarks(kMarkHealDigit), 3);
}

// There are no expectations here: the test passes if the client gets through all packets and
// functions without crashing.
TEST(Skills, AnySkillIdDoesNoHarm) {
    GameScreen game;
    TestActor* monster = game.AddActor(kMonster, 1002, {12, 10});
    constexpr int kNobody = 99;
    std::set<int> skills;
    // Goes from 0 to 2600, then jumps to 8000 and goes on to 8299. This leaves out the large gap
    // between the two ranges of ids.
    for (int skill = 0; skill < 8300; skill = skill == 2600 ? 8000 : skill + 1) skills.insert(skill);
    for (const SkillLook& look : skillsteps::kSkillLooks) {
        // Skills with a look of their own are added even if they are outside the ranges above. The
        // set drops those that are already in it.
        for (int skill = look.skills.first; skill <= look.skills.last; ++skill) skills.insert(skill);
        for (const SkillStep& step : look.steps) {
            // The function of a step must not crash if the user or the target of the skill is missing. Steps
            // without a function are skipped.
            if (step.code == nullptr) continue;
            // The first call has a user but no target, only an id that belongs to nobody. The
            // second has a target but no user.
            step.code({.source = &game.Player(), .targetId = kNobody});
            step.code({.target = monster, .targetId = kMonster});
        }
    }
    for (const int skill : skills) {
        // Player and monster each act on the other, then the target is missing, then the user. The
        // server may name actors that the client doesn't know.
        for (const auto& [source, target] : {std::pair(GameScreen::kMe, kMonster),
                                             {kMonster, GameScreen::kMe},
                                             {GameScreen::kMe, kNobody},
                                             {kNobody, kMonster}}) {
            const auto word = [](int value) { return static_cast<std::uint32_t>(value); };
            // The packets are sent without running a frame after each one, since four packets for
            // four pairs of every skill would take very long that way.
            game.server.Send(PacketWriter(kTellSkillUse)
                                 .U16(word(skill))
                                 .U16(3)
                                 .U32(word(target))
                                 .U32(word(source))
                                 .U8(1)
                                 .Get());
            game.server.Send(
                PacketWriter(kTellSkillOnCell).U16(word(skill)).U32(word(source)).U16(3).U16(9).U16(9).Get());
            game.server.Send(PacketWriter(kTellSkillHitV2)
                                 .U16(word(skill))
                                 .U32(word(source))
                                 .U32(word(target))
                                 .Skip(16)
                                 .U16(3)
                                 .U16(1)
                                 .U8(kHitSkillMulti)
                                 .Get());
            PacketWriter casting(kTellCastV1);
            game.server.Send(AddCast(casting, source, target, skill, 100).Get());
        }
        // Handles the waiting packets in batches. Twenty consecutive skills make 20 * 4 * 4 = 320
        // packets.
        if (skill % 20 == 0) game.RunFrame();
    }
    // Handles the packets after the last batch and lets the casts of 100 ms run out, because their
    // end could crash, too.
    game.AdvanceTime(200);
}

TEST(Statuses, AreListedWhileTheyLast) {
    GameScreen game;
    constexpr int kBlessed = 10, kGone = 0;
    const auto& statuses = g_session.m_statusEffects;
    PacketWriter timed(kTellTimedStatus), again(kTellStatus), other(kTellStatus), end(kTellStatus),
        delay(kTellTimedStatus), free(kTellStatus);
    // The packet contains the remaining time, and the client stores the moment of the end. The
    // clock goes on in between, hence the tolerance of 100 ms below.
    game.Receive(AddStatus(timed, kBlessed, GameScreen::kMe, true).U32(60000).Skip(12));
    ASSERT_EQ(statuses.size(), 1u);
    EXPECT_NEAR(MillisecondsBetween(timeGetTime(), statuses[0].endTime), 60000, 100);
    // The packet without a time replaces the entry instead of adding a second one. As no end is
    // known any more, the end becomes 999999, the value for "without an end".
    game.Receive(AddStatus(again, kBlessed, GameScreen::kMe, true));
    ASSERT_EQ(statuses.size(), 1u);
    EXPECT_EQ(statuses[0].endTime, 999999u);
    // Only the player's own statuses are listed, so one of another actor changes nothing.
    game.Receive(AddStatus(other, kBlessed, kFriend, true));
    EXPECT_EQ(statuses.size(), 1u);
    game.Receive(AddStatus(end, kBlessed, GameScreen::kMe, kGone));
    EXPECT_TRUE(statuses.empty());

    // In milliseconds. This value means "without an end" for every status except `kSkillDelayStatus`.
    constexpr int kLong = 9999;
    // This status is a pause after a skill and not an effect on the player. It therefore goes to
    // the delays of the skill book, and the list of statuses stays empty.
    game.Receive(AddStatus(delay, kSkillDelayStatus, GameScreen::kMe, true).U32(kLong).Skip(12));
    EXPECT_NEAR(MillisecondsBetween(timeGetTime(), g_session.m_skillBook.delays[SkillBook::kAllSkills]),
                kLong, 100);
    EXPECT_TRUE(statuses.empty());
    // The end of the status removes the delay at once, long before its 9999 ms are over.
    game.Receive(AddStatus(free, kSkillDelayStatus, GameScreen::kMe, false));
    EXPECT_TRUE(g_session.m_skillBook.delays.empty());
}

TEST(Statuses, TurnThePlayerIntoAMonsterAndBack) {
    GameScreen game;
    constexpr int kHare = 1063;
    PacketWriter begin(kTellTimedStatus), end(kTellTimedStatus);
    // The 9999 means "without an end", and the next value is the monster whose shape the player
    // takes on.
    game.Receive(AddStatus(begin, kTransformedStatus, GameScreen::kMe, true).U32(9999).U32(kHare).Skip(8));
    EXPECT_EQ(game.Player().GetSpriteJob(), kHare);
    game.Receive(AddStatus(end, kTransformedStatus, GameScreen::kMe, false).Skip(16));
    // A job of -1 means that the player has the normal look again.
    EXPECT_EQ(game.Player().GetSpriteJob(), -1);
}

TEST(Statuses, RelaunchEachSphereOnce) {
    GameScreen game;
    CPlayer& player = game.Player();
    // The third value selects the sphere: effect 735 + 0 for the first status and 735 + 1 for the
    // second.
    g_session.m_statusEffects = {{363, 999999, 0}, {364, 999999, 1}};
    // The second call must not start spheres that are already there.
    for (int i = 0; i < 2; ++i) RelaunchStatusEffects(player);
    for (const int sphere : {735, 736}) {
        // Stopping removes one effect. If the sphere had been started twice, the check in the next
        // line would still find the other.
        EXPECT_TRUE(player.StopEffect(sphere));
        EXPECT_FALSE(player.HasEffect(sphere));
    }
}

TEST(Spirits, SpheresReappearAfterTheLastWasUsed) {
    // A row with an empty function is enough for the effect to exist without drawing anything. It
    // is static because only a pointer to it is registered.
    static constexpr EffectRow kRow{kSpiritSpheresEffect, 1000, {}, [](CVexEffect&) {}};
    RegisterEffectRows(&kRow, 1);
    GameScreen game;
    game.Receive(PacketWriter(kTellSpheres).U32(GameScreen::kMe).U16(3));
    // A count of 0 ends the effect. The next packet therefore has to start a new one and can't
    // rely on the old one.
    game.Receive(PacketWriter(kTellSpheres).U32(GameScreen::kMe).U16(0));
    EXPECT_FALSE(game.Player().HasEffect(kSpiritSpheresEffect));
    game.Receive(PacketWriter(kTellMoreSpheres).U32(GameScreen::kMe).U16(2));
    EXPECT_TRUE(game.Player().HasEffect(kSpiritSpheresEffect));
}

TEST(Statuses, HaveOneSphereEach) {
    GameScreen game;
    CPlayer& player = game.Player();
    // The effects 736 and 737 belong to the spheres 1 and 2, as each is 735 plus the number in the
    // packet.
    static constexpr EffectRow kRows[] = {{736, 1000, {}, [](CVexEffect&) {}},
                                          {737, 1000, {}, [](CVexEffect&) {}}};
    RegisterEffectRows(kRows, std::size(kRows));
    const auto tell = [&](bool isOn, std::uint32_t sphere) {
        PacketWriter status(kTellTimedStatus);
        game.Receive(AddStatus(status, 363, GameScreen::kMe, isOn).U32(9999).U32(sphere).Skip(8));
    };
    // The same sphere is reported twice and then replaced by another. The repetition must not
    // leave a second effect behind, and the change has to remove 737.
    for (const std::uint32_t sphere : {2, 2, 1}) tell(true, sphere);
    EXPECT_FALSE(player.HasEffect(737));
    EXPECT_TRUE(player.HasEffect(736));
    // The packet for the end names sphere 0, not 1. The client has to stop the sphere that is
    // actually shown.
    tell(false, 0);
    EXPECT_FALSE(player.HasEffect(736));
}

TEST(Statuses, RelaunchTheirEffectsOnTheNextMap) {
    GameScreen game;
    CPlayer& player = game.Player();
    // All of these statuses have no end, so none can run out during the test.
    const std::vector<TimedStatus> statuses{
        {103, 999999, 0}, {110, 999999, 0}, {122, 999999, 0}, {165, 999999, 0}, {266, 999999, 0}};
    g_session.m_statusEffects = statuses;
    // Only the list is filled, without packets that would start the effects. Whatever the player
    // has afterwards comes from this call.
    RelaunchStatusEffects(player);
    for (const int effect : {474, 375, 418, 544, 673}) EXPECT_TRUE(player.HasEffect(effect)) << effect;
    // These two effects must not be started by the relaunch.
    for (const int effect : {367, 396}) EXPECT_FALSE(player.HasEffect(effect)) << effect;
    // The end of each status has to stop the effect that the relaunch started, or it would stay on
    // the player for good.
    for (const TimedStatus& status : statuses) player.ShowStatus(status.statusId, false, 0);
    for (const int effect : {474, 375, 418, 544, 673}) EXPECT_FALSE(player.HasEffect(effect)) << effect;
}

TEST(Recovery, StaysWithinTheMaximum) {
    GameScreen game;
    g_session.m_maxHp = 100;
    g_session.m_hp = 90;
    // 90 + 50 would be 140, so the HP stop at the maximum of 100.
    game.Receive(PacketWriter(kTellRecovery).U16(5).U16(50));
    EXPECT_EQ(g_session.m_hp, 100);
    EXPECT_EQ(game.Player().Marks().GetAll().size(), 2u) << "the digits of 50";
}
