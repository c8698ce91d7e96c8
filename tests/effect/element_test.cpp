// Tests what all particles and other parts of effects have in common: how they fade, how they are blended,
// and their direction.
#include <gtest/gtest.h>

#include "effect/effect_helpers.h"
#include "tests/support/offscreen_window.h"
#include "world/map/world.h"

namespace {

// The tests keep using an owner after many ticks, so it has to stay in the world; it adds no
// behaviour of its own.
struct Owner : CAbleToMakeEffect {
    bool OnProcess() override { return true; }
};

// Not an owning pointer. The effect's callback sets it in the first processed frame, so it must
// not be read before a tick has run or after the effect has ended.
CEffectPrim* g_element = nullptr;  // The part that was launched last.

// Nothing but UpdateAlpha touches the part, so any change of its alpha comes from the common
// fading.
constexpr PrimType kGlow{.update = [](CEffectPrim& prim) { prim.UpdateAlpha(); }};
constexpr int kId = 999, kDuration = 20;
constexpr EffectRow kRow{kId, kDuration, {}, [](CVexEffect& fx) {
                             // The callback runs again in later frames; without this check, each
                             // of them would launch another part and move g_element to it.
                             if (!IsAtFrame(fx, 0)) return;
                             g_element = &LaunchPrim(fx, kGlow);
                             g_element->m_alpha = 200;
                         }};

}  // namespace

TEST(EffectElement, FadesAwayBeforeItsEffectEnds) {
    CWorld world;
    RegisterEffectRows(&kRow, 1);
    Owner* owner = world.AddObject(std::make_unique<Owner>());
    owner->LaunchEffect(kId);
    // 19 of the 20 ticks: the part is almost gone but still exists, so g_element can be read.
    for (int tick = 0; tick < kDuration - 1; ++tick) world.Process();
    // Less than an eighth of the initial 200.
    EXPECT_LT(g_element->m_alpha, 25);
    world.Process();
    world.Process();
    EXPECT_FALSE(owner->HasEffect(kId));
}

TEST(EffectElement, TargetIsTheOwnerByDefault) {
    CWorld world;
    RegisterEffectRows(&kRow, 1);
    Owner* owner = world.AddObject(std::make_unique<Owner>());
    owner->m_pos = {50, 0, 20};
    CVexEffect* effect = owner->LaunchEffect(kId);
    EXPECT_EQ(effect->GetTarget(), owner->m_pos);
    // An explicit target of all zeros must count as set. If zero meant "no target", GetTarget
    // would return {50, 0, 20} again.
    const Vec3 middle{};  // The centre of the map.
    effect->SetTarget(middle);
    EXPECT_EQ(effect->GetTarget(), middle);
}

TEST(EffectElement, BlendsInEachMode) {
    // Static, because the draw callback captures nothing but must see the mode that the loop below
    // selects for the same part.
    static QuadBlend blend;
    static constexpr PrimType kSheet{.draw = [](CEffectPrim& prim, const Matrix& view) {
        constexpr float kFar = 100;
        AddQuad(
            prim,
            {.corner = {{-kFar, -kFar, kFar}, {kFar, -kFar, kFar}, {kFar, kFar, kFar}, {-kFar, kFar, kFar}},
             .alpha = 128,
             .color = {prim.m_red, prim.m_green, prim.m_blue},
             .blend = blend},
            view);
    }};
    static constexpr EffectRow kRedSheet{kId, kDuration, {}, [](CVexEffect& fx) {
                                             if (!IsAtFrame(fx, 0)) return;
                                             g_element = &LaunchGlowingPrim(fx, kSheet);
                                             g_element->SetColor({200, 0, 0});
                                         }};
    OffscreenWindow offscreen;
    CWorld world;
    RegisterEffectRows(&kRedSheet, 1);
    world.AddObject(std::make_unique<Owner>())->LaunchEffect(kId);
    world.Process();
    // The background is 64 in each channel and the sheet is red 200 at alpha 128, which is about
    // half. Adding gives 64 + 100 = 164 (0xa4) and leaves green and blue at 64. Covering gives 100
    // + 32 = 132 (0x84) and halves the others to 32 (0x20). Solid ignores the alpha and leaves 200
    // (0xc8) and 0.
    constexpr struct {
        QuadBlend blend;
        std::uint32_t expected;
    } kCases[] = {{kAddLight, 0xa44040}, {kCover, 0x842020}, {kSolid, 0xc80000}};
    for (const auto& [how, expected] : kCases) {
        blend = how;
        g_3dDevice.Clear(0xff404040);
        g_element->Render({});
        g_renderer->DrawScene();
        EXPECT_TRUE(AreColorsSimilar(offscreen.Pixel(32, 32), expected))
            << how << std::hex << offscreen.Pixel(32, 32);
    }
}

TEST(EffectElement, ConvertsVectorsToAngles) {
    // Angles are whole degrees from 0 on the x axis, growing towards positive y. They aren't
    // rounded to the nearest degree: {3, 4} is 53.13 and gives 54, while its mirror image is
    // 306.87 and gives 306, so the two add up to 360. A zero vector has no direction and gives
    // 180.
    constexpr struct {
        float x, y;
        int angle;
    } kWays[] = {{3, 4, 54}, {3, -4, 306}, {1, 0, 0}, {0, 1, 90}, {-1, 0, 180}, {0, 0, 180}};
    for (const auto& way : kWays) EXPECT_EQ(VectorToAngle(way.x, way.y), way.angle) << way.x << ", " << way.y;
}
