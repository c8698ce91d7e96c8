// Runs every row of the tables about actors: their states, skills and statuses, and the small sprites (marks)
// that are attached to them.
#include "sample/writers/sprite_writer.h"
#include "session/map/server_clock.h"
#include "tests/support/actor_scene.h"
#include "world/actors/tables/mark_sprites.h"
#include "world/objects/spawn.h"
#include "world/view/pick.h"
#include "world/view/view.h"

namespace {

// Adds a sprite that can really be drawn and a view to draw it with. The members are initialised
// before the body of the constructor runs, so `view` can be used there although it is declared
// further down.
class ActorTablesTest : public ActorScene {
protected:
    ActorTablesTest() {
        SpriteSheet sheet;
        // 20 by 40 pixels are 800 bytes, all of them colour 1, which is made white below.
        sheet.images = {{20, 40, std::vector<std::uint8_t>(800, 1)}};
        sheet.colors[1] = 0xffffff;
        screen.Folder().Write("sprite\\몬스터\\drawn.spr", WriteSpriteSheet(sheet));
        const ActionClip clip{.y = -20, .width = 20, .height = 40};
        ActionFile actions{.actions = {8, {ActionMotion{.clips = {clip}}}}};
        screen.Folder().Write("sprite\\몬스터\\drawn.act", WriteActions(actions));
        // The tree is global, so boxes from an earlier test could be found here by mistake.
        g_actorPickTree.Clear();
        view.m_targetAt = {};
        view.JumpToTargets();
    }
    void Draw(CGameObject* object) {
        object->Render(view.m_viewMatrix);
        g_renderer->DrawScene();
    }

    TestActor* actor = AddActor(1, 4002, {5, 5});
    TestActor* other = AddActor(2, kMonster, {8, 5});
    CView view{world};
};

TEST_F(ActorTablesTest, EveryStateSkillAndStatusRuns) {
    for (int state = 0; state <= 46; ++state) {
        // Left out because SetState can't leave this state, which would spoil all later passes.
        if (state == kStateDead) continue;
        actor->SetState(kStateStand);
        actor->SetState(ActorState{state});
        // The hit state is excused, since the actor doesn't have to remain in it.
        EXPECT_TRUE(state == kStateHit || actor->m_state == state) << state;
        AdvanceTime(48);
    }
    for (int skill = 0; skill < 3026; ++skill) {
        for (const HitType type : {kHitSkill, kHitSkillMulti, kHitMulti}) {
            SkillHitRecord hit{
                .skillId = skill, .damage = 8, .type = type, .targetId = 2, .level = 5, .hits = 2};
            actor->ProcessSkillHit(hit);
        }
        actor->ProcessGroundSkill(GroundSkillRecord{skill, {9, 9}, 7});
        // Time passes only once in a hundred skills, to keep the test short. Up to then the hits
        // of many skills pile up in the queues, which both actors have to withstand.
        if (skill % 100 == 0) AdvanceTime(3008);
        ASSERT_TRUE(IsInWorld(actor) && IsInWorld(other)) << skill;
    }
    AdvanceTime(5008);
    EXPECT_TRUE(other->m_hitQueue.empty());
    for (int status = 0; status < 700; ++status) {
        // Every status is switched on and straight off again, so nothing of it may remain: neither
        // another job nor a lock on the state or motion.
        for (const bool on : {true, false}) other->ShowStatus(status, on, 3);
        EXPECT_EQ(other->GetJob(), kMonster) << status;
        EXPECT_FALSE(other->m_stateLocked || other->m_motionFrozen) << status;
    }
}

TEST_F(ActorTablesTest, EveryMarkFollowsItsActorAndEnds) {
    for (int sprite = 0; sprite < static_cast<int>(std::size(kMarkSprites)); ++sprite) {
        CMsgEffect* mark = CreateSpriteEffect(sprite, actor->m_pos, actor->m_gid);
        EXPECT_EQ(mark->GetMarkKind(), kMarkSprites[sprite].kind);
        actor->Marks().Attach(mark);
        const WalkRecord walk{g_session.m_serverClock.Now(),
                              ConvertToCellSub(actor->m_pos.x, actor->m_pos.z),
                              {5 + sprite % 2 * 6, 5}};
        actor->Walk(walk);
        AdvanceTime(320);
        // Some marks end within this time. The pointer is therefore looked up in the list before
        // it is used, here and again after the attack.
        if (std::ranges::find(actor->Marks().GetAll(), mark) == actor->Marks().GetAll().end()) continue;
        Draw(mark);
        // A puff stays where it was made, so it may be left behind by the walk.
        const bool stays = mark->GetMarkKind() == kMarkPuff;
        EXPECT_TRUE(stays || actor->GetDistance(mark->m_pos.x, mark->m_pos.z) < 40) << sprite;
        mark->SendToAttack(other->m_pos);
        AdvanceTime(160);
        if (std::ranges::find(actor->Marks().GetAll(), mark) != actor->Marks().GetAll().end()) mark->End();
        AdvanceTime(1600);
        EXPECT_TRUE(actor->Marks().GetAll().empty()) << sprite;
    }
}

TEST_F(ActorTablesTest, EmotionDoesntChangeTheSharedSprite) {
    constexpr int kAction = 10, kPicture = 15;
    const ActionMotion mirrored{.clips = {ActionClip{.isMirrored = true}}};
    // Indices start at 0, so action 10 needs 11 actions and picture 15 needs 16 motions. Each of
    // them has the mirrored clip.
    ActionFile actions{.actions = {kAction + 1, std::vector(kPicture + 1, mirrored)}};
    screen.Folder().Write("sprite\\이팩트\\emotion.act", WriteActions(actions));
    RunSessionLua(screen.Folder(), "function GetEmotionAction() return 1000 end");
    actor->Marks().ShowEmotion(1);
    AdvanceTime(32);
    CMsgEffect* mark = actor->Marks().GetAll().at(0);
    EXPECT_EQ(mark->m_curMotion, kPicture);
    // The clip in the loaded file must still be mirrored after the mark has run, because other
    // marks can use the same file.
    EXPECT_TRUE(mark->GetActRes()->GetMotion(kAction, kPicture).GetClip(0).IsMirrored());
}

TEST_F(ActorTablesTest, BodyCanBeClickedWithEveryVisualFlag) {
    other->LoadSprite("몬스터\\drawn");
    other->PlaceOn({10, 10});
    other->SetState(kStateStand);
    // Goes through 0, 1, 2, 4 and so on, one flag at a time. Zero needs its own step, since
    // doubling it would never lead anywhere.
    for (std::uint32_t flag = 0; flag <= kVisualTilt; flag = flag == 0 ? 1 : flag * 2) {
        other->m_visualFlags = flag;
        // Set again in each pass, so that every flag is drawn with the same counters.
        other->m_effectCounter = 5;
        other->m_flashStep = 15;
        g_actorPickTree.Clear();
        Draw(other);
        const PickBox* box = g_actorPickTree.FindAt(static_cast<float>(other->m_screenX),
                                                    static_cast<float>(other->m_screenY - 10));
        ASSERT_NE(box, nullptr) << flag;
        EXPECT_EQ(box->id, 2) << flag;
        // The sprite's image is only 20 pixels wide, but the area for clicks must be at least 40
        // with every flag.
        EXPECT_GE(box->right - box->left, 40) << flag;
    }
    other->m_pos.x = 1000;  // Outside the screen.
    // Removes the box from the last pass, which would otherwise still be found.
    g_actorPickTree.Clear();
    Draw(other);
    EXPECT_EQ(g_actorPickTree.FindAt(320, 240), nullptr);
}

}  // namespace
