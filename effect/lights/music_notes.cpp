// Melodies: notes that dance away, and what they leave behind.
#include <algorithm>
#include <cmath>

#include "effect/lights/glints.h"
#include "effect/lights/lights.h"
#include "render/math3d.h"

namespace {

constexpr const char *kNote = "effect\\melody_a.bmp", *kNotes = "effect\\melody_b.bmp";

}  // namespace

// ---- Two staves that stand to both sides of the way to the target, at `tilt`

namespace {

void UpdateLine(CEffectPrim& prim) {
    constexpr int kComes = 15, kGoes = 20;
    PrimShapeBlock& line = prim.m_shape[0];
    if (++line.counter <= kComes) line.alpha = std::min(line.alpha + 13, 255);
    if (line.counter > kGoes && (line.alpha -= 3) < 0) prim.End();
}

void DrawLine(CEffectPrim& prim, const Matrix& view) {
    constexpr RgbColor kLight[] = {{25, 25, 255}, {255, 25, 25}, {255, 255, 255}};
    constexpr RgbColor kPale[] = {{255, 255, 255}, {255, 89, 182}, {255, 255, 255}};
    constexpr float kFar = 50, kWidth = 5;
    constexpr Vec3 kUp{0, -6, 0};
    const PrimShapeBlock& line = prim.m_shape[0];
    for (int angle : {line.tilt - 25, line.tilt + 25}) {
        const Vec3 from = OnSphere(angle, 0, kFar), to = from + OnSphere(angle - 90, 0, kWidth);
        PrimQuad quad{.corner = {from, from + kUp, to + kUp, to},
                      .alpha = line.alpha / 4,
                      .color = kPale[line.mode],
                      .blend = kCover,
                      .isOnTop = true};
        AddQuad(prim, quad, view);
        quad.alpha = line.alpha;
        quad.color = kLight[line.mode];
        quad.blend = kAddLight;
        AddQuad(prim, quad, view);
    }
}

constexpr PrimType kLine{UpdateLine, DrawLine};

}  // namespace

void MelodyLine(CVexEffect& fx, MelodyColors colors) {
    CEffectPrim* line = LaunchGlow(fx, 0, kLine, {"effect\\line3.tga"});
    if (line == nullptr) return;
    line->m_shape[0].tilt = AngleToTarget(fx);
    line->m_shape[0].mode = colors;
}

// ---- Notes that change their way all the time. Two a block: `vecC` and `vecA`; `height` is their speed,
// `tilt` where they are going at large. Of each, four of `point` are:

namespace {

enum NotePoint : int { kHeading, kNewHeading, kPitch, kNewPitch, kNotePoints };

// Turns by the shorter way; true when it is there.
bool TurnTo(float& angle, float target, float by) {
    const float way = std::remainder(target - angle, 360.0f);
    angle += std::clamp(way, -by, by);
    return std::abs(way) <= by;
}

void ChooseHeading(const CEffectPrim& prim, const PrimShapeBlock& block, float* note) {
    const int most = static_cast<int>(prim.m_dist);  // to both sides
    note[kNewHeading] = static_cast<float>(block.tilt + Random(2 * most + 1) - most);
}

void MoveNote(const CEffectPrim& prim, const PrimShapeBlock& block, float* note, Vec3& place, float up) {
    if (TurnTo(note[kHeading], note[kNewHeading], 2)) ChooseHeading(prim, block, note);
    if (TurnTo(note[kPitch], note[kNewPitch], 1)) note[kNewPitch] = static_cast<float>(Random(11) - 5);
    place += OnSphere(static_cast<int>(note[kHeading]), 0, block.height);
    place.y -= up * block.height * SinDeg(static_cast<int>(note[kPitch]));
}

// `m_fadeStart` is when they begin to fade, `m_moveDelay` until when they appear.
void UpdateNotes(CEffectPrim& prim) {
    for (PrimShapeBlock& block : prim.m_shape) {
        if (block.kind != 1) continue;
        ++block.counter;
        MoveNote(prim, block, &block.point[0], block.vecC, 1);
        MoveNote(prim, block, &block.point[kNotePoints], block.vecA, -1);
        if (block.counter < prim.m_moveDelay) block.alpha = std::min(block.alpha + 25, 255);
        if (block.counter > prim.m_fadeStart && (block.alpha -= 3) < 0) block.kind = block.alpha = 0;
    }
    EndWhenOver(prim);
}

void DrawNotes(CEffectPrim& prim, const Matrix& view) {
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape)) {
        for (const Vec3& place : {block.vecC, block.vecA}) {
            Glint note{.place = place,
                       .size = block.radius,
                       .alpha = block.alpha / 3,
                       .blend = kCover,
                       .isOnTop = true};
            AddGlint(prim, note, view);
            note.alpha = block.alpha;
            note.color = block.mode == kMelodyRed ? RgbColor{255, 50, 50} : RgbColor{50, 50, 255};
            note.blend = kAddLight;
            AddGlint(prim, note, view);
        }
    }
}

constexpr PrimType kDancingNotes{UpdateNotes, DrawNotes};

CEffectPrim& LaunchNotes(CVexEffect& fx, const char* texture, MelodyColors colors, int blocks, int most) {
    constexpr float kBody = 5;
    CEffectPrim& notes = *LaunchGlow(fx, fx.GetFrame(), kDancingNotes, {texture});
    notes.m_dist = static_cast<float>(most);
    notes.m_moveDelay = 10;
    notes.m_fadeStart = 20;
    for (int i = 0; i < blocks; ++i) {
        PrimShapeBlock& block = notes.m_shape[i];
        block.kind = 1;
        block.mode = colors;
        block.height = RandomBetween(0.8f, 1);
        block.radius = RandomBetween(3, 5);
        block.tilt = AngleToTarget(fx);
        block.vecC = block.vecA = {0, -kBody, 0};
        for (float* note : {&block.point[0], &block.point[kNotePoints]}) {
            ChooseHeading(notes, block, note);
            note[kHeading] = note[kNewHeading];
            ChooseHeading(notes, block, note);
        }
    }
    return notes;
}

bool IsTimeForNotes(const CVexEffect& fx) { return fx.GetFrame() <= 20 && IsEvery(fx, 10); }

}  // namespace

void MelodyNotes(CVexEffect& fx, MelodyColors colors) {
    constexpr int kAside = 45;
    FollowOwner(fx);
    if (!IsTimeForNotes(fx)) return;
    for (const char* texture : {kNote, kNotes}) LaunchNotes(fx, texture, colors, 1, kAside);
}

void MelodyBurst(CVexEffect& fx) {
    FollowOwner(fx);
    if (!IsTimeForNotes(fx)) return;
    for (const char* texture : {kNote, kNotes, kNote, kNotes}) {
        CEffectPrim& notes = LaunchNotes(fx, texture, kMelodyRed, ShapeBlocks::kCount, 180);
        notes.m_moveDelay = 50;
        notes.m_fadeStart = 60;
        for (PrimShapeBlock& block : notes.m_shape) block.height = RandomBetween(0.4f, 0.42f);
    }
}

// ---- A note that bobs and flickers at somebody who listens

namespace {

void UpdateHalo(CEffectPrim& prim) {
    constexpr float kBody = 6, kBobs = 3;
    PrimShapeBlock& note = prim.m_shape[0];
    Turn(note.point[8], 5.0f);
    Turn(note.startAngle, 1);
    note.vecA = {0, kBobs * SinDeg(note.startAngle) - kBody, 0};
}

void DrawHalo(CEffectPrim& prim, const Matrix& view) {
    constexpr float kSize = 6, kPulse = 0.05f, kOff = 0.2f;
    constexpr float kBeforeBody = 6;  // so much nearer to the camera
    constexpr int kAlpha = 120, kNarrowest = 85;
    const PrimShapeBlock& note = prim.m_shape[0];
    const float size = kSize * (1 + kPulse * SinDeg(static_cast<int>(note.point[8])));
    PrimQuad quad{.alpha = kAlpha, .color = {}, .blend = kCover, .uLeft = 1, .uRight = 0};
    for (int angle = kUpright; Vec3 & corner : quad.corner) {
        corner = OnSphere(angle, 0, size) + Vec3{0, kBeforeBody, 0};
        angle += kNarrowest + Random(16);
    }
    const CameraAngles camera = GetCameraAngles();
    RotateVectors(quad.corner, camera.yaw, camera.pitch);
    for (Vec3& corner : quad.corner) corner += note.vecA;
    AddQuad(prim, quad, view);

    quad.alpha = kAlpha / 2;
    quad.blend = kAddLight;
    if (note.mode == kMelodyBlue) quad.color = {5, 5, 255};
    const PrimQuad middle = quad;
    for (const Vec3& off : {Vec3{kOff, 0, 0}, Vec3{0, 0, kOff}, Vec3{-kOff, 0, 0}, Vec3{0, 0, -kOff}}) {
        std::ranges::transform(middle.corner, quad.corner, [&](const Vec3& corner) { return corner + off; });
        AddQuad(prim, quad, view);
    }
}

constexpr PrimType kHalo{UpdateHalo, DrawHalo, true};

}  // namespace

void MelodyHalo(CVexEffect& fx, MelodyColors colors) {
    CEffectPrim* halo = LaunchGlow(fx, 0, kHalo, {kNote});
    if (halo == nullptr) return;
    halo->m_shape[0].startAngle = Random(360);
    halo->m_shape[0].mode = colors;
}
