/*
 * Switches statuses, options and effects of a single actor on and off, and checks its colour,
 * motion, marks, aura and windows. SetEffectState replaces the body state, the options and the
 * health state together, while ShowStatus switches one status, and the two must not undo each
 * other. Most results are visible at once, but fades, balloons, cast bars and the end of effects
 * need AdvanceTime. The session, the effect manager and the window manager are global, so changes
 * made there reach beyond the actor.
 */
#include "session/character/player_state.h"
#include "session/map/map_state.h"
#include "session/options.h"
#include "session/party/party.h"
#include "session/skills/effect_ids.h"
#include "session/skills/status_ids.h"
#include "tests/support/actor_scene.h"
#include "ui/actor_windows.h"
#include "ui/controls/balloon_text.h"
#include "world/effects/effect_mgr.h"
#include "world/effects/vex_effect.h"

namespace {

class ActorStatusTest : public ActorScene {
protected:
    void SetUp() override {
        // Static, so the rows still exist after SetUp has returned. They include the ids 61 and
        // 446, which are launched below by number.
        static const EffectRow kRows[] = {
            {60, 200, {}, nullptr, true}, {61, 200}, {446, 500}, {22, 270}, {16, 60}, {254, 99999}};
        RegisterEffectRows(kRows, std::size(kRows));
    }
    // Passes 0 as the options, so each call also clears those set before. The mask drops the
    // opacity and leaves red, green and blue.
    std::uint32_t GetColorForState(BodyState bodyState, std::uint32_t health) {
        actor->SetEffectState(bodyState, 0, health, true);
        return actor->m_color & 0xffffff;
    }
    // The list can still hold windows that are no longer alive, so these are left out. Tests
    // compare the result with an earlier count instead of expecting zero.
    static int CountSigns() {
        return static_cast<int>(std::ranges::count_if(
            g_windowMgr.Windows(), [](const auto& window) { return g_windowMgr.IsAlive(window.get()); }));
    }

    TestActor* actor = AddActor(7);
};

TEST_F(ActorStatusTest, StatusTintsAndFreezesTheBody) {
    const struct {
        BodyState body;
        std::uint32_t health, color;
        bool isHeld;
    } kCases[] = {
        {kBodyStone, 0, 0x404040, true},
        {kBodyFrozen, 0, 0x0080ff, true},
        {kBodyFrozen, kHealthCurse, 0xc83232, true},  // The colour of the curse has priority.
        {kBodyWell, kHealthPoison, 0xff80ff, false},
        {kBodyWell, kHealthPoison | kHealthHeavyPoison, 0xff32ff, false},
        {kBodyWell, 0, 0xffffff, false},
    };
    // The same actor goes through all cases, so each one also checks that nothing is left of the
    // case before it, such as the mark of the freeze or the frozen motion.
    for (const auto& test : kCases) {
        EXPECT_EQ(GetColorForState(test.body, test.health), test.color) << test.body << " " << test.health;
        EXPECT_EQ(actor->m_motionFrozen, test.isHeld) << test.body << " " << test.health;
        EXPECT_EQ(actor->Marks().Has(kSlotFreeze), test.body == kBodyFrozen);
        EXPECT_EQ(actor->Marks().Has(kSlotCurse), (test.health & kHealthCurse) != 0);
    }
    // The three parts become 0x010203. A healthy body now returns to this colour instead of white.
    actor->Tint(1, 2, 3);
    EXPECT_EQ(GetColorForState(kBodyWell, 0), 0x010203u) << "the colour of an effect stays";
}

TEST_F(ActorStatusTest, FadesToTheColourOfItsStatus) {
    constexpr int kFades = 512;
    actor->AppearStanding({.id = 7, .job = kMonster, .healthState = kHealthPoison}, kAppearFadingIn);
    // The colour of the poison is there from the start, and only the opacity grows, from 0x44 to
    // 0xff.
    EXPECT_EQ(actor->m_color, 0x44ff80ffu);
    AdvanceTime(kFades);
    EXPECT_EQ(actor->m_color, 0xffff80ffu);
    // A colour set directly isn't kept as one from Tint is: the actor fades back to the colour of
    // its status.
    actor->SetColor(50, 0, 0, 0);  // Some effects hide the actor in this way.
    AdvanceTime(kFades);
    EXPECT_EQ(actor->m_color, 0xffff80ffu);

    // Petrification comes from a status here and not from the body state. The next call sets a
    // healthy body, and the grey and the frozen motion have to survive it.
    actor->ShowStatus(kFirstPetrifiedStatus, true, 0);
    actor->SetEffectState(kBodyWell, kOptionCart, 0, true);
    EXPECT_EQ(actor->m_color, 0xff404040u) << "another change of the state doesn't end the petrification";
    EXPECT_TRUE(actor->m_motionFrozen);
    actor->ShowStatus(kFirstPetrifiedStatus, false, 0);
    // White and not the colour of the poison, because the SetEffectState above also set the health
    // state to 0.
    EXPECT_EQ(actor->m_color, 0xffffffffu);
    EXPECT_FALSE(actor->m_motionFrozen);
}

TEST_F(ActorStatusTest, HiddenActorCantBeFoundByItsAura) {
    const CVexEffect* aura = actor->LaunchEffect(kHardenedBodyEffect);
    // The aura belongs to the actor's look and would give away its place, so it is hidden too.
    // This effect stays visible as a contrast.
    const CVexEffect* smoke = actor->LaunchEffect(kBashEffect);
    for (const ActorOption option : {kOptionHidden, kOptionCloaked}) {
        actor->SetEffectState(kBodyWell, option, 0, true);
        EXPECT_EQ(FindVisibleActor(7), nullptr) << option;
        EXPECT_TRUE(aura->IsHidden() && !smoke->IsHidden()) << option;
        g_session.m_statusEffects = {{.statusId = kSeesShapesStatus}};
        EXPECT_EQ(FindVisibleActor(7), actor) << "the player sees hidden actors with this status";
        // The status belongs to the player's session and not to the actor. Without this, the next
        // option would start with an actor that can be seen.
        g_session.m_statusEffects.clear();
    }
    actor->SetEffectState(kBodyWell, 0, 0, true);
    EXPECT_FALSE(aura->IsHidden());
}

TEST_F(ActorStatusTest, DeadActorStaysDeadWhenPlayingDeadEnds) {
    actor->ShowStatus(kPlaysDeadStatus, true, 0);
    // Playing dead keeps the standing state but shows the action of a dead body. The end of the
    // status must therefore not put an actor on its feet that has really died in the meantime.
    actor->SetState(kStateStand);
    EXPECT_EQ(actor->m_baseAction, actor->GetPersonAction(kStateDead));
    actor->SetState(kStateDead);
    actor->ShowStatus(kPlaysDeadStatus, false, 0);
    EXPECT_EQ(actor->m_state, kStateDead);
}

TEST_F(ActorStatusTest, HiddenActorHidesItsCartFalconAndShadow) {
    actor->SetEffectState(kBodyWell, kOptionCart | kOptionFalcon, 0, false);
    EXPECT_TRUE(actor->Marks().Has(kSlotCart));
    for (const ActorOption option : {kOptionHidden, kOptionCloaked, kOptionInvisible}) {
        actor->SetEffectState(kBodyWell, kOptionCart | kOptionFalcon | option, 0, false);
        AdvanceTime(16);
        EXPECT_FALSE(actor->m_bodyVisible) << option;
        EXPECT_FALSE(actor->m_shadowOn) << option;
        EXPECT_FALSE(actor->Marks().Has(kSlotCart)) << option;
        EXPECT_FALSE(actor->Marks().Has(kSlotFalcon)) << option;
        // Dropping the hiding option alone has to bring everything back, and at once: no tick
        // passes before the checks.
        actor->SetEffectState(kBodyWell, kOptionCart | kOptionFalcon, 0, false);
        EXPECT_TRUE(actor->m_visible && actor->m_bodyVisible && actor->m_shadowOn) << option;
        EXPECT_TRUE(actor->Marks().Has(kSlotCart)) << option;
        EXPECT_TRUE(actor->Marks().Has(kSlotFalcon)) << option;

        TestActor* comer = AddActor(8);  // An actor that is already hidden when it appears.
        comer->SetEffectState(kBodyWell, kOptionCart | kOptionFalcon | option, 0, false);
        EXPECT_TRUE(comer->Marks().GetAll().empty()) << option;
        // Frees the id, as the next pass adds an actor with the same one.
        world.RemoveActorById(8);
    }
}

TEST_F(ActorStatusTest, EnemyMarkReturnsAfterCloaking) {
    g_session.m_map.side = 1;
    actor->m_side = 2;
    // Marked only once. The mark has to come back on its own when the cloak ends, since the two
    // sides still differ.
    actor->Windows().MarkEnemy();
    actor->SetEffectState(kBodyWell, kOptionCloaked, 0, true);
    EXPECT_FALSE(actor->Windows().IsMarkedAsEnemy());
    actor->SetEffectState(kBodyWell, 0, 0, true);
    EXPECT_TRUE(actor->Windows().IsMarkedAsEnemy());
}

TEST_F(ActorStatusTest, PartyMembersAreMarkedInDuels) {
    static constexpr EffectRow kRow{.id = kPartyMarkerEffect, .duration = 100, .tick = [](CVexEffect&) {}};
    RegisterEffectRows(&kRow, 1);
    PartyMemberInfo member;
    member.accountId = actor->m_gid;
    g_session.m_party.members.AddOrReplace(member);
    // The same call has to add the marker in a duel and take it away afterwards, so the last pass
    // starts with a marker in place.
    for (const bool isDuel : {false, true, false}) {
        world.m_isDuel = isDuel;
        actor->MarkPartyMember(actor->m_gid);
        EXPECT_EQ(actor->HasEffect(kPartyMarkerEffect), isDuel);
    }
}

TEST_F(ActorStatusTest, AuraIsHiddenWithItsActor) {
    // Stands in for the real effects of the aura, so that the test only follows whether they
    // exist.
    struct Glow : CEffect {
        void Update() override {}
        void Render() override {}
    };
    for (const int id :
         {kAuraRingsEffect, kPaleOrbsEffect, kFrostOrbsEffect, kBubblingRingsEffect, kSpreadingWavesEffect})
        g_effectMgr.Register(id, [] { return std::make_unique<Glow>(); });
    actor->SetEffectState(kBodyWell, kOptionCloaked, 0, false);
    // Asked for while cloaked, the aura isn't shown but is remembered: it appears when the cloak
    // ends, without a second call.
    actor->ShowAura();
    EXPECT_FALSE(g_effectMgr.HasEffect(7, kFrostOrbsEffect));
    actor->SetEffectState(kBodyWell, 0, 0, false);
    EXPECT_TRUE(g_effectMgr.HasEffect(7, kFrostOrbsEffect));
    actor->SetEffectState(kBodyWell, kOptionHidden, 0, false);
    EXPECT_FALSE(g_effectMgr.HasEffect(7, kFrostOrbsEffect));
    EXPECT_FALSE(g_effectMgr.HasEffect(7, kAuraRingsEffect));
    // The effect manager outlives the test, so the effects made here are removed by hand.
    g_effectMgr.DeleteAll();
}

TEST_F(ActorStatusTest, EffectsStartAndEndWithTheirOwner) {
    EXPECT_EQ(actor->LaunchEffect(-1), nullptr);
    EXPECT_EQ(actor->LaunchEffect(60001), nullptr);
    EXPECT_EQ(actor->LaunchEffect(kAfterImagesEffect), nullptr) << "after-images exist only for characters";
    g_session.m_options.isEffectOn = false;
    EXPECT_EQ(actor->LaunchEffect(61), nullptr);
    EXPECT_NE(actor->LaunchEffect(kLockOnEffect), nullptr)
        << "this effect is shown even if effects are switched off";
    g_session.m_options.isEffectOn = true;

    // The angle is cut to whole degrees. A turn by 90 moves the offset from x = 10 to z = 10,
    // whereas 90.9 would leave x at about -0.16, far outside the tolerance.
    const CVexEffect* turned = actor->LaunchEffect(61, {10, 0, 0}, 90.9f);
    EXPECT_NEAR(turned->m_launchOffset.x, 0, 1e-4f);
    EXPECT_NEAR(turned->m_launchOffset.z, 10, 1e-4f);

    const CVexEffect* first = actor->LaunchEffect(446);
    const CVexEffect* second = actor->LaunchEffect(446);
    // One call ends one effect, the oldest with this id.
    actor->StopEffect(446);
    EXPECT_FALSE(actor->HoldsEffect(first));
    EXPECT_TRUE(actor->HoldsEffect(second));

    actor->StartTargetEffect(61, 3);
    // Two effects with this id are held, `turned` and the one just started, so it takes two calls
    // to stop both.
    actor->StopEffect(61);
    actor->StopEffect(61);
    actor->StartTargetEffect(61, 3);  // Must launch a new effect, because the old one was stopped.
    AdvanceTime(48);
    EXPECT_FALSE(actor->HasEffect(61));
    EXPECT_TRUE(world.RemoveActorById(7));
    AdvanceTime(16);  // The remaining effects must end without their owner.
}

TEST_F(ActorStatusTest, NewMarkReplacesTheOneInItsSlot) {
    actor->Marks().ShowEmotion(34);
    // Taken before the second call. The last comparison expects this very mark, so showing the
    // same emotion again must not put another one beside it.
    CMsgEffect* lasting = actor->Marks().GetAll().front();
    actor->Marks().ShowEmotion(34);
    EXPECT_EQ(actor->Marks().GetAll().size(), 1u);
    actor->Sleep(true);
    EXPECT_EQ(actor->m_state, kStateHeld);
    actor->Sleep(false);
    EXPECT_EQ(actor->m_state, kStateStand);
    AdvanceTime(32);
    // Whatever was shown for the sleep is gone, and the emotion is left.
    EXPECT_EQ(actor->Marks().GetAll(), std::vector{lasting});
    actor->Marks().UpdateHonourMark(0);
    EXPECT_TRUE(actor->Marks().GetAll().empty());
}

TEST_F(ActorStatusTest, ChatBalloonsFadeAndShopTitlesStay) {
    const int before = CountSigns();
    // An empty text opens no window.
    actor->Windows().Say("");
    EXPECT_EQ(CountSigns(), before);
    actor->Windows().Say("hello");
    actor->Windows().ShowShopTitle(ShopKind::Vending, "apples");
    EXPECT_EQ(actor->Windows().GetBalloon()->GetLine(0), "hello");
    EXPECT_EQ(CountSigns(), before + 2);
    AdvanceTime(5008);
    EXPECT_EQ(CountSigns(), before + 1) << "the speech balloon disappears, and the shop's title stays";

    actor->SetState(kStateCast);
    actor->Windows().ShowCastBar(2000);
    // Looks at the middle of the cast and then just after its 2000 ms, at 2024. The end of the bar
    // also ends the casting state.
    AdvanceTime(1000);
    EXPECT_EQ(actor->m_state, kStateCast);
    AdvanceTime(1024);
    EXPECT_EQ(actor->m_state, kStateStand);
    EXPECT_FALSE(actor->Windows().IsCastBarShown());
    // The shop's title is still open here, and it has to close together with its actor.
    world.RemoveActorById(7);
    EXPECT_EQ(CountSigns(), before);
}

}  // namespace
