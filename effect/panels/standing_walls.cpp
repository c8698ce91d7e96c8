// Upright walls of light: around the owner, through the owner, or as boxes.
#include <algorithm>

#include "effect/light_panel.h"
#include "effect/panels/panels.h"
#include "effect/panels/wall_quads.h"
#include "render/math3d.h"

namespace {

// Makes the wall higher for 50 ticks, then lower for 50 ticks, and so on.
void UpdatePulsingWall(CEffectPrim& prim) {
    // The speed changes sign at frames 50, 100, 150 and so on. Frame 0 is also a multiple of 50,
    // so without the `> 0` test the wall would start by shrinking.
    constexpr int kTurns = 50;
    UpdatePanel(prim);
    // A reference, because the new sign has to stay in the panel's state for the next ticks.
    float& growth = prim.GetState<LightPanel>().height.speed;
    if (prim.m_frame > 0 && prim.m_frame % kTurns == 0) growth = -growth;
}
constexpr PrimType kPulsingWall{UpdatePulsingWall, DrawPanel};

}  // namespace

// Sets up two pairs of opposite walls in frame 0. The pair at plus and minus `far` is `side` wide
// and turned by 90 degrees; the pair at plus and minus `side` is `far` wide. The facing is read
// once, so a later turn of the owner doesn't enter into it.
void ShowStandingWalls(CVexEffect& fx, const WallsOfLight& walls) {
    if (!IsAtFrame(fx, 0)) return;
    const float yaw = FacingToYaw(fx.m_owner->m_rotation);
    const auto launch = [&](const Vec3& way, float turn, float width) {
        CEffectPrim& wall = LaunchPrim(fx, kPulsingWall);
        wall.m_duration = fx.GetDuration();
        wall.GetState<LightPanel>() = {
            .width = {width}, .height = {walls.height, 0.25f}, .isUpperHalf = true};
        // The direction comes first, because the offset set next is given relative to the owner's
        // facing. The cast drops a fraction of a degree here, while `m_yaw` keeps it.
        wall.m_dirMatrix.MakeRotateY(DegToRad(static_cast<int>(yaw)));
        wall.SetOffsetInDirection(way);
        wall.m_yaw = yaw + turn;
        wall.m_alpha = wall.m_alphaMax = 180;
        if (walls.fadesIn) wall.FadeIn(6);
        wall.FadeOut(walls.fadeOut);
        wall.SetTexture(walls.texture);
    };
    for (const float sign : {1, -1}) {
        launch({0, 0, walls.far * sign}, 90, walls.side);
        launch({walls.side * sign, 0, 0}, 0, walls.far);
    }
}

// ---- Boxes

namespace {

// `half` is half of the box's side.
void AddBox(const CEffectPrim& prim, const WallLook& look, float half, float height, const Matrix& view) {
    // The corners go around the square in order, so each neighbouring pair is one side, and `% 4`
    // joins the last corner to the first.
    const Vec3 corners[] = {{half, 0, half}, {half, 0, -half}, {-half, 0, -half}, {-half, 0, half}};
    for (int i = 0; i < 4; ++i) AddWall(prim, look, corners[i], corners[(i + 1) % 4], height, view);
}

// ---- A pulsing box

struct Breathing {
    BoxLook look;
    int age = 0, end = 0;  // The box fades from the age `end` on.
    int alpha = 0;
    int phase = 0;
    float half = 0;  // Half of the box's side.
    float height = 0, fullHeight = 0;
};

// The height swings between 0.3 and 1.0 of the full height, so a box of 30 moves between 9 and 30.
// The second sine lifts it from the ground during the first 90 ticks and then stays at 1. After
// `end`, alpha falls by 2 per tick: 50 is used up in 25 ticks.
void UpdateBreathingBox(CEffectPrim& prim) {
    constexpr int kRises = 90;
    auto& box = prim.GetState<Breathing>();
    ++box.age;
    box.phase = (box.phase + 1) % 360;
    if (box.age > box.end) box.alpha = std::max(box.alpha - 2, 0);
    box.height = box.fullHeight * (0.35f * SinDeg(box.phase) + 0.65f) * SinDeg(std::min(box.age, kRises));
}

void DrawBreathingBox(CEffectPrim& prim, const Matrix& view) {
    const auto& box = prim.GetState<Breathing>();
    if (box.alpha <= 0) return;
    const float half = box.half;
    WallLook look{box.alpha, box.look.color, box.look.blend};
    AddBox(prim, look, half, box.height, view);
    if (!box.look.isCrossed) return;
    // Changed after AddBox, so just the two diagonals are brighter. An alpha of 50 becomes 100,
    // and from 128 on the cap of 255 holds.
    look.alpha = std::min(2 * box.alpha, 255);
    AddWall(prim, look, {half, 0, half}, {-half, 0, -half}, box.height, view);
    AddWall(prim, look, {half, 0, -half}, {-half, 0, half}, box.height, view);
}

constexpr PrimType kBreathingBox{UpdateBreathingBox, DrawBreathingBox};

}  // namespace

void ShowBreathingBox(CVexEffect& fx, const char* texture, const BreathingWalls& walls) {
    // The pointer is null on ticks that launch nothing. The random phase keeps boxes that start
    // together from pulsing in step.
    if (CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kBreathingBox, {texture}))
        prim->GetState<Breathing>() = {.look = walls.look,
                                       .end = walls.end,
                                       .alpha = walls.alpha,
                                       .phase = Random(360),
                                       .half = walls.half,
                                       .fullHeight = walls.height};
}

// ---- A prison around the owner

namespace {

// One more than the highest age that StepPrisonWall lets a wall reach, so a wall with this value
// in `sinksAt` never gets there by age.
constexpr int kNeverSinks = 30000;

struct PrisonWall {
    int age = 0, sinksAt = 0;
    int alpha = 0;
    float half = 0;  // Half of the box's side.
    float height = 0, fullHeight = 0;
};
struct PrisonBox {
    bool isBlue = false, endsWithMove = false;
    PrisonWall walls[2];
    // Derives from PrisonWall so that StepPrisonWall can raise and sink the walls and the runners
    // by the same rule.
    struct Runner : PrisonWall {
        float at = 0;  // Position on the way along the walls.
    } runners[2];
    float runnerLength = 0;
};

void StepPrisonWall(PrisonWall& wall, bool hasMoved, int sinkStep) {
    constexpr int kOldest = kNeverSinks - 1, kMayMove = 200;
    wall.age = std::min(wall.age + 1, kOldest);
    // Movement counts only after age 200. The minimum keeps the first age at which it was noticed,
    // so further steps don't start the sinking anew.
    if (hasMoved && wall.age > kMayMove) wall.sinksAt = std::min(wall.sinksAt, wall.age);
    // Negative until the wall sinks, which leaves the age in charge of the angle below. With
    // `sinksAt` 270 and a step of 1, age 300 gives 30 sunk degrees, an angle of 60 and about 0.87
    // of the full height.
    const int sunk = (wall.age - wall.sinksAt) * sinkStep;
    wall.height = wall.fullHeight * SinDeg(std::clamp(std::min(wall.age, 90 - sunk), 0, 90));
}

void UpdatePrison(CEffectPrim& prim) {
    auto& prison = prim.GetState<PrisonBox>();
    const Vec3& place = prim.m_master->m_pos;
    // Compares with the place stored on the previous tick, so it must run before `m_pos` is
    // updated at the end. A change in height alone doesn't count.
    const bool hasMoved = prison.endsWithMove && (place.x != prim.m_pos.x || place.z != prim.m_pos.z);
    // The height of a wall is the sine of an angle. At the end, this angle falls from 90 to 0 degrees, by
    // this many degrees per tick.
    const int sinkStep = prison.endsWithMove ? 5 : 1;
    for (PrisonWall& wall : prison.walls) StepPrisonWall(wall, hasMoved, sinkStep);
    for (PrisonBox::Runner& runner : prison.runners) {
        StepPrisonWall(runner, hasMoved, sinkStep);
        // The length of all four sides, each 2 * half. With a half of 7.8 this is 62.4, so at 0.5
        // per tick a lap takes about 125 ticks.
        const float rim = 8 * runner.half;
        if ((runner.at += 0.5f) > rim) runner.at -= rim;
    }
    prim.m_pos = place;
}

// Adds the piece of the walls that begins at `start`. It can go around corners.
void AddRunner(const CEffectPrim& prim, const WallLook& look, float half, float start, float length,
               float height, const Matrix& view) {
    const Vec3 corners[] = {{half, 0, half}, {half, 0, -half}, {-half, 0, -half}, {-half, 0, half}};
    const float side = 2 * half, end = start + length;
    // Handles one side per pass and may count beyond 3, since a runner near the end of its lap
    // reaches into the next. With sides of 10, a start of 35 and a length of 20, it adds 35 to 40
    // on side 3, 40 to 50 on side 0 and 50 to 55 on side 1.
    for (int number = static_cast<int>(start / side); static_cast<float>(number) * side < end; ++number) {
        const float begin = static_cast<float>(number) * side;
        const Vec3 &corner = corners[number % 4], &next = corners[(number + 1) % 4];
        const auto place = [&](float at) { return corner + (next - corner) * ((at - begin) / side); };
        AddWall(prim, look, place(std::max(start, begin)), place(std::min(end, begin + side)), height, view);
    }
}

void DrawPrison(CEffectPrim& prim, const Matrix& view) {
    const auto& prison = prim.GetState<PrisonBox>();
    // `pale` sets the weaker channels, so the runners, with 50, have a stronger color than the
    // walls, with 100.
    const auto look = [&](const PrisonWall& wall, int pale) {
        return WallLook{
            .alpha = wall.alpha,
            .color = prison.isBlue ? RgbColor{pale, pale, 250} : RgbColor{pale + 100, 250, pale + 100}};
    };
    for (const PrisonWall& wall : prison.walls) AddBox(prim, look(wall, 100), wall.half, wall.height, view);
    for (const PrisonBox::Runner& runner : prison.runners)
        AddRunner(prim, look(runner, 50), runner.half, runner.at, prison.runnerLength, runner.height, view);
}

constexpr PrimType kPrison{UpdatePrison, DrawPrison};

}  // namespace

// Builds two primitives, an inner box and a lower, fainter outer one, each with two walls and two
// runners. For a half of 7 the inner walls stand at 7 and 7.4 with the runners at 7.8; the outer
// ones stand at 8.5, 8.9 and 9.3.
void ShowPrison(CVexEffect& fx, const char* texture, const PrisonWalls& walls) {
    constexpr float kBetween = 1.5f;  // The distance between the inner box and the outer one.
    for (const bool isOuter : {false, true}) {
        CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kPrison, {texture});
        if (prim == nullptr) return;
        auto& prison = prim->GetState<PrisonBox>();
        prison.isBlue = walls.isBlue;
        prison.endsWithMove = walls.endsWithMove;
        prison.runnerLength = walls.runner;
        const float half = walls.half + (isOuter ? kBetween : 0), runnerHalf = half + 0.8f;
        for (int i = 0; i < 2; ++i) {
            const auto second = static_cast<float>(i);
            PrisonWall& wall = prison.walls[i];
            wall.fullHeight = (isOuter ? 20 : 30) + second;
            wall.alpha = isOuter ? 32 : 65;
            wall.sinksAt = isOuter ? walls.outerEnd : walls.end;
            wall.half = half + 0.4f * second;
            PrisonBox::Runner& runner = prison.runners[i];
            runner.fullHeight = wall.fullHeight + 2;
            runner.alpha = 15;
            runner.sinksAt = walls.end;
            runner.half = runnerHalf;
            // Spreads the four runners by quarter laps: 0 and 0.5 on the inner box, 0.25 and 0.75
            // on the outer one. The factor 8 * runnerHalf is the same lap length that UpdatePrison
            // uses.
            runner.at = (second / 2 + (isOuter ? 0.25f : 0)) * 8 * runnerHalf;
        }
    }
}

// ---- Curtains

namespace {

struct Curtain {
    int phase = 0, phaseSpeed = 0;
    int alpha = 0;
    float height = 0;
    Vec3 from, to;  // Positions on the ground, relative to `CEffectPrim::m_pos`.
};

// Each curtain swings between heights of 10 and 30 on its own phase. A phase speed of 4 gives one
// full swing in 90 ticks.
void UpdateCurtains(CEffectPrim& prim) {
    for (Curtain& curtain : prim.Parts<Curtain>()) {
        curtain.phase = (curtain.phase + curtain.phaseSpeed) % 360;
        curtain.height = 20 + 10 * SinDeg(curtain.phase);
    }
}

// The blend is a template argument, so each of the two primitive types below gets its own plain
// draw function and no blend has to be stored.
template <QuadBlend kBlend>
void DrawCurtains(CEffectPrim& prim, const Matrix& view) {
    const RgbColor color{prim.m_red, prim.m_green, prim.m_blue};
    for (const Curtain& curtain : prim.Parts<Curtain>())
        if (curtain.alpha > 0)
            AddWall(prim, {curtain.alpha, color, kBlend}, curtain.from - kFoot, curtain.to - kFoot,
                    curtain.height, view);
}

constexpr PrimType kCurtains{UpdateCurtains, DrawCurtains<kAddLight>, true};
constexpr PrimType kCoveringCurtains{UpdateCurtains, DrawCurtains<kCover>, true};

// Gives the `to` end on the ground. The lambda shifts Random's result by half its range, so the
// ends scatter to both sides of zero. Curtains 0 and 1 of kCurtainsThrough share z = -3, and 2 and
// 3 share x = -3.
Vec3 GetCurtainEnd(CurtainLayout layout, int number) {
    const auto random = [](int n) { return static_cast<float>(Random(n) - n / 2); };
    switch (layout) {
        case kCurtainsFromMiddle: return {random(40), 0, random(40)};
        case kCurtainsThrough: return number < 2 ? Vec3{random(7), 0, -3} : Vec3{-3, 0, random(7)};
        case kCurtainCross: break;
    }
    return number == 0 ? Vec3{6, 0, 0} : Vec3{0, 0, -6};
}

}  // namespace

void ShowCurtains(CVexEffect& fx, const char* texture, const CurtainLook& look) {
    CEffectPrim* prim =
        LaunchOnOwnerAtFrame(fx, 0, look.blend == kCover ? kCoveringCurtains : kCurtains, {texture});
    if (prim == nullptr) return;
    prim->SetColor(look.color);
    // A cross fills just two parts. Parts left unfilled keep alpha 0, and DrawCurtains skips them.
    for (int i = 0; i < (look.layout == kCurtainCross ? 2 : 4); ++i) {
        Curtain& curtain = prim->Parts<Curtain>()[i];
        curtain.phase = Random(360);
        curtain.phaseSpeed = look.phaseSpeed;
        curtain.alpha = look.alpha;
        curtain.to = GetCurtainEnd(look.layout, i);
        // Mirroring the end makes the curtain pass through the middle: a `to` of {6, 0, 0} gets a
        // `from` of {-6, 0, 0}. In kCurtainsFromMiddle, `from` keeps its default.
        if (look.layout != kCurtainsFromMiddle) curtain.from = Vec3{} - curtain.to;
    }
}
