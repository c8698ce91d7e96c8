// Tests the effects that play a clip, which is an animation from a `.str` file.
#include <gtest/gtest.h>

#include "effect/catalogue.h"
#include "effect/effect_helpers.h"
#include "effect/screen_image.h"
#include "render/frame_timer.h"
#include "render/renderer.h"
#include "sample/writers/effect_writer.h"
#include "tests/support/ui_screen.h"
#include "world/effects/clip_player.h"
#include "world/effects/vex_effect.h"
#include "world/map/world.h"
#include "world/objects/able_to_make_effect.h"

namespace {

struct Owner : CAbleToMakeEffect {
    bool OnProcess() override { return true; }
};

class ClipsTest : public testing::Test {
protected:
    // Returns after how many ticks the effect has ended. Its clip file is missing in these tests.
    int CountTicks(int effect) {
        Owner* owner = world.AddObject(std::make_unique<Owner>());
        owner->LaunchEffect(effect);
        int ticks = 0;
        for (; owner->HasEffect(effect) && ticks < 300; ++ticks) world.Process();
        world.RemoveObject(owner);
        return ticks;
    }
    UIScreen screen;
    CWorld world;
};

}  // namespace

TEST_F(ClipsTest, EveryEffectWithAClipEnds) {
    RegisterAllEffects();
    int rows = 0;
    for (int id = 0; id < 1000; ++id) {
        const EffectRow* row = FindEffectRow(id);
        if (row == nullptr || row->clip.name == nullptr) continue;
        SCOPED_TRACE(id);
        ++rows;
        // An effect that ends with its clip must end at once, because the file is missing.
        const int ticks = CountTicks(id);
        EXPECT_LE(ticks, row->clip.endsEffect ? 1 : std::min(row->duration, 300));
        // Some effects end before their duration.
        EXPECT_GE(ticks, row->clip.endsEffect ? 1 : std::min(row->duration, 100));
    }
    EXPECT_GE(rows, 137);
}

TEST_F(ClipsTest, LastKeyFrameDoesntMove) {
    StrKeyFrame slides{.frame = 0, .type = 1, .values = {}}, last = slides;
    slides.values.x = last.values.x = 50;
    last.frame = 3;
    screen.Folder().Write("texture\\effect\\slide.str", WriteEffect({{}, {{"a.tga"}, {{}, slides, last}}}));
    ClipPlayer clip;
    clip.Load("slide.str");
    StartFrameTimer(60);
    int frame = 0;
    const auto drawLater = [&] {  // Draws another frame within the same tick.
        TestClock::now += 4;
        GetFrameTicks();
        clip.Render({0, 0, 100}, 0, 0, {});
        const std::size_t hash = g_renderer->GetSceneHash();
        g_renderer->ResetLists();
        return hash;
    };
    clip.Step(frame++);
    clip.Step(frame++);
    drawLater();  // The first call loads the clip's texture.
    EXPECT_NE(drawLater(), drawLater()) << "the clip moves between two frames of the same tick";
    while (clip.Step(frame)) ++frame;
    EXPECT_GT(frame, 3);
    EXPECT_EQ(drawLater(), drawLater());
}

TEST_F(ClipsTest, ScreenImageIsCentredOnTheClip) {
    static CEffectPrim* light = nullptr;
    constexpr int kId = 999, kClipAbove = 80;
    static constexpr EffectRow kRow{kId, 50, PlayAndHold("any.str"), [](CVexEffect& fx) {
                                        if (IsAtFrame(fx, 0)) light = &LaunchPrim(fx, kScreenImage);
                                        fx.StepStrAnimation(kClipAbove);
                                    }};
    RegisterEffectRows(&kRow, 1);
    Owner* owner = world.AddObject(std::make_unique<Owner>());
    owner->m_pos = {0, 0, 100};
    owner->LaunchEffect(kId);
    world.Process();
    const ScreenCorner middle = GetCentreOnScreen(*light, {});
    EXPECT_FLOAT_EQ(middle.y, static_cast<float>(g_renderer->GetHeight() / 2 - kClipAbove));
}
