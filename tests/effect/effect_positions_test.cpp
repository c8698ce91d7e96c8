// Tests where effects are visible on the sample's meadow, and how they move between two ticks.
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>

#include "render/frame_timer.h"
#include "sample/writers/picture_writer.h"
#include "session/character/jobs.h"
#include "session/items/item_pictures.h"
#include "session/skills/effect_ids.h"
#include "session/skills/skill_ids.h"
#include "session/skills/skill_info.h"
#include "tests/support/meadow_scene.h"
#include "world/actors/msg_effect.h"
#include "world/effects/vex_effect.h"

namespace {

class EffectPositions : public testing::Test {
protected:
    // Launches the effect with the monster as its target. The level is 5, because some effects have one part
    // per level.
    CVexEffect* Launch(int id) {
        // Each effect gets the same random numbers, whichever effects ran before.
        std::srand(static_cast<unsigned>(id));
        CVexEffect* effect = scene.player->LaunchEffect(id);
        if (effect == nullptr) return nullptr;
        effect->SetTarget(scene.monster->m_pos);
        effect->SetLevel(5);
        effect->m_targetId = scene.monster->m_gid;
        return effect;
    }
    std::size_t Draw(CGameObject& object) {
        object.Render(scene.view.m_viewMatrix);
        const std::size_t hash = g_renderer->GetSceneHash();
        g_renderer->ResetLists();
        return hash;
    }
    bool IsDrawn(CGameObject& object) {
        Draw(object);  // The first call loads the textures.
        const std::size_t nothing = g_renderer->GetSceneHash();
        return Draw(object) != nothing;
    }
    bool IsSeen(const std::vector<EffectPart*>& parts) {
        const auto picture = scene.DrawFrame();
        for (EffectPart* part : parts) part->m_visible = false;
        const bool isSeen = scene.DrawFrame() != picture;
        for (EffectPart* part : parts) part->m_visible = true;
        return isSeen;
    }

    // In cells. After moving that far, the player's old position is outside the frame.
    static constexpr int kFar = 20;
    MeadowScene scene{64, 48};
};

}  // namespace

// The effect of a lasting status must still be visible after its owner has moved.
TEST_F(EffectPositions, StatusEffectsFollowTheirOwner) {
    constexpr int kLong = 260;  // In ticks.
    for (const int id : {200, 201, 202, 203, 239, 240, 241, 254, 418, 475, 515,
                         586, 601, 620, 673, 678, 679, 755, 788, 789, 790, 940}) {
        scene.player->PlaceOn(MeadowScene::kPlace);
        const CVexEffect* effect = scene.player->LaunchEffect(id);
        for (int tick = 0; tick < 20; ++tick) scene.Tick();
        scene.player->PlaceOn({MeadowScene::kPlace.x - kFar, MeadowScene::kPlace.y});
        bool isThere = false;
        // Some effects disappear for a while and come back.
        for (int tick = 0; tick < 2 * kLong && !isThere; ++tick) {
            scene.Tick();
            isThere = tick >= kLong && tick % 8 == 0 && IsSeen(effect->GetParts());
        }
        EXPECT_TRUE(isThere) << "effect " << id;
        scene.player->ReleaseAllEffects();
        scene.Tick();
    }
}

TEST_F(EffectPositions, FollowTheirOwnerOrStayBehind) {
    constexpr struct {
        int id, leaves;  // The player moves away in the tick `leaves`.
        bool follows;
    } kEffects[] = {{808, 10, true},  {499, 20, true},  {499, 35, false}, {365, 35, false},
                    {930, 45, false}, {590, 18, false}, {834, 8, true},   {99, 10, true}};
    platform::WriteWholeFile("data\\texture\\" + GetItemBmpName(GetSkillIdName(kReproductionSkill)),
                             WriteBmp({1, 1, {0xffffff}}));
    for (const auto& [id, leaves, follows] : kEffects) {
        scene.player->PlaceOn(MeadowScene::kPlace);
        const CVexEffect* effect = Launch(id);
        for (int tick = 0; tick < leaves; ++tick) scene.Tick();
        for (const bool isHere : {true, false}) {
            if (!isHere) scene.player->PlaceOn({MeadowScene::kPlace.x - kFar, MeadowScene::kPlace.y});
            scene.Tick();
            scene.view.JumpToTargets();
            EXPECT_EQ(IsSeen({effect->GetParts().front()}), isHere || follows) << "effect " << id;
        }
        scene.player->ReleaseAllEffects();
        scene.Tick();
    }
}

TEST_F(EffectPositions, AreInterpolatedBetweenTicks) {
    constexpr int kScreenWedges = 16, kScreenRing = 121, kSpirits = 851, kPieces = 901;
    // A bottle with a trail. A new part of the trail appears in the tested tick.
    constexpr int kBottle = 298;
    constexpr int kFog = 335;  // Only its colour changes.
    for (const int id : {kScreenWedges, kScreenRing, kSpirits, kPieces, kBottle, kFog}) {
        const CVexEffect* effect = Launch(id);
        StartFrameTimer(60);
        for (int i = 0; i < 6; ++i) scene.Tick();
        GetFrameTicks();
        EffectPart& part = *effect->GetParts().back();
        Draw(part);
        scene.Tick();
        TestClock::now -= 12;  // Back to the beginning of the tick.
        EXPECT_EQ(GetFrameTicks(), 1);
        const std::size_t first = Draw(part);
        TestClock::now += 8;
        EXPECT_EQ(GetFrameTicks(), 0);
        EXPECT_NE(Draw(part), first) << "effect " << id;
        scene.player->ReleaseAllEffects();
        TestClock::now += 4;
        scene.Tick();
    }
    StartFrameTimer(60);
}

// Trembling effects must change once per tick, not once per frame. Otherwise they would be faster on some
// screens.
TEST_F(EffectPositions, TremblingChangesOncePerTick) {
    constexpr int kArcs = 888, kBolts = 433, kNote = 856, kShakenBody = 458;
    for (const int id : {kArcs, kBolts, kNote, kShakenBody}) {
        const CVexEffect* effect = Launch(id);
        StartFrameTimer(60);
        for (int i = 0; i < 20; ++i) scene.Tick();
        CGameObject* trembling = scene.player;
        if (id != kShakenBody) trembling = effect->GetParts().back();
        Draw(*trembling);
        const std::size_t picture = Draw(*trembling);
        EXPECT_EQ(Draw(*trembling), picture) << "effect " << id;
        GetFrameTicks();
        EXPECT_NE(Draw(*trembling), picture) << "effect " << id;
        scene.player->ReleaseAllEffects();
        scene.Tick();
    }
}

TEST_F(EffectPositions, BlastAppearsAtItsTarget) {
    constexpr int kBlast = 185;
    CVexEffect *aimed = Launch(kBlast), *there = scene.monster->LaunchEffect(kBlast);
    for (int i = 0; i < 4; ++i) scene.Tick();
    EXPECT_TRUE(IsDrawn(*aimed));
    EXPECT_EQ(Draw(*aimed), Draw(*there));
}

TEST_F(EffectPositions, DisappearWithTheirOwner) {
    constexpr int kSpirits = 851;
    const CVexEffect* effect = scene.monster->LaunchEffect(kSpirits);
    for (int i = 0; i < 6; ++i) scene.Tick();
    EffectPart& part = *effect->GetParts().back();
    EXPECT_TRUE(IsDrawn(part));
    scene.world.RemoveObject(scene.monster);
    EXPECT_FALSE(IsDrawn(part));
}

TEST_F(EffectPositions, LeaveCopiesOfTheirOwner) {
    constexpr int kNone = 19, kFadesIn = 40, kTicks = 10;
    constexpr Vec3 kBreast{0, -6, 0};
    CPc* owner = scene.world.AddActor(std::make_unique<CPc>());
    owner->AppearStanding({.id = 3, .job = kSwordman, .cell = {}});
    for (int tick = 0; tick < kFadesIn; ++tick) scene.Tick();
    scene.view.JumpToTargets();
    const auto empty = scene.DrawFrame();
    Cell cell{MeadowScene::kPlace.x - 8, MeadowScene::kPlace.y + 3};
    for (const int id : {kNone, int{kAfterImagesEffect}, 617, 752, 792, 824, 925}) {
        cell.x += 2;
        owner->PlaceOn(cell);
        owner->m_state = kStateAttack;
        owner->LaunchEffect(id);
        for (int tick = 0; tick < kTicks; ++tick) scene.Tick();
        TLVertex place;
        g_renderer->ProjectVertex(owner->m_pos + kBreast, scene.view.m_viewMatrix, place);
        owner->ReleaseAllEffects();
        owner->PlaceOn({});
        scene.Tick();
        const int pixel = static_cast<int>(place.y) * 64 + static_cast<int>(place.x);
        EXPECT_EQ(scene.DrawFrame()[pixel] != empty[pixel], id != kNone) << "effect " << id;
    }
}

TEST_F(EffectPositions, MarksAreHiddenWithTheirActor) {
    const auto isMarked = [&](std::uint32_t option) {
        scene.monster->SetEffectState(kBodyWell, option, kHealthCurse, false);
        scene.Tick();
        return IsDrawn(*scene.monster->Marks().GetAll().front());
    };
    scene.view.JumpToTargets();
    EXPECT_TRUE(isMarked(0));
    EXPECT_FALSE(isMarked(kOptionHidden));
    EXPECT_FALSE(isMarked(kOptionCloaked));
}

// Bodies are drawn in one pass, or in two passes if the frame also contains a light. They must look the same
// in both cases.
TEST(CharacterDrawing, LightsDontChangeHowBodiesLook) {
    MeadowScene scene;
    CPc* person = scene.world.AddActor(std::make_unique<CPc>());
    person->AppearStanding(
        {.id = 3, .job = kSwordman, .cell = MeadowScene::kPlace, .accessories = {1, 2, 3}});
    for (int i = 0; i < 30; ++i) scene.Tick();  // Until the character has faded in.
    const auto picture = [&](bool isShining) {
        g_3dDevice.Clear(0xff00ff00);
        person->Render(scene.view.m_viewMatrix);
        if (isShining) {
            RenderPrim* light = g_renderer->AllocRP();
            std::fill_n(light->vertices, 4, TLVertex());
            g_renderer->AddRP(light, kRenderBlended | kRenderAdditive);
        }
        g_renderer->DrawScene();
        g_renderer->LockBackBuffer();
        const std::uint32_t* pixels = g_renderer->GetBackBufferPixels();
        const int size = g_renderer->GetWidth() * g_renderer->GetHeight();
        const std::vector<std::uint32_t> seen(pixels, pixels + size);
        g_renderer->UnlockBackBuffer();
        return seen;
    };
    for (int direction = 0; direction < 8; ++direction) {
        person->m_rotation = static_cast<float>(direction * 45);
        person->UpdateDirAction();
        const auto isAlike = [](std::uint32_t a, std::uint32_t b) { return AreColorsSimilar(a, b, 40); };
        EXPECT_TRUE(std::ranges::equal(picture(false), picture(true), isAlike)) << "towards " << direction;
    }
}
