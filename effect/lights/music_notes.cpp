// Melodies: staves and dancing notes that lead to the target, and a note that stays at an actor.
#include <algorithm>
#include <cmath>

#include "effect/lights/glints.h"
#include "effect/lights/lights.h"
#include "render/math3d.h"

namespace {

constexpr const char *kNote = "effect\\melody_a.bmp", *kNotes = "effect\\melody_b.bmp";

}  // namespace

// ---- Two staves on both sides of the way to the target

namespace {

struct Staves {
    int age = 0, alpha = 0;
    int heading = 0;
    MelodyColors colors;
};

void UpdateLine(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 15, kFadeOutStart = 20;
    auto& line = prim.GetState<Staves>();
    // Fifteen steps of 13 bring alpha to 195. It holds until age 20, then loses 3 per tick, so the
    // element ends at age 86.
    if (++line.age <= kFadeInEnd) line.alpha = std::min(line.alpha + 13, 255);
    if (line.age > kFadeOutStart && (line.alpha -= 3) < 0) prim.End();
}

void DrawLine(CEffectPrim& prim, const Matrix& view) {
    constexpr float kFar = 50, kWidth = 5;
    constexpr Vec3 kUp{0, -6, 0};
    const auto& line = prim.GetState<Staves>();
    // Each stave is an upright quad, 5 wide and 6 high, that begins 50 units away and 25 degrees
    // to one side of the heading.
    for (int angle : {line.heading - 25, line.heading + 25}) {
        const Vec3 from = GetPointOnSphere(angle, 0, kFar),
                   to = from + GetPointOnSphere(angle - 90, 0, kWidth);
        PrimQuad quad{.corner = {from, from + kUp, to + kUp, to},
                      .alpha = line.alpha / 4,
                      .color = line.colors.pale,
                      .blend = kCover,
                      .isOnTop = true};
        AddQuad(prim, quad, view);
        // The same quad is drawn again to add coloured light over the pale layer, which covers the
        // background at only a quarter of this alpha.
        quad.alpha = line.alpha;
        quad.color = line.colors.light;
        quad.blend = kAddLight;
        AddQuad(prim, quad, view);
    }
}

constexpr PrimType kLine{UpdateLine, DrawLine};

}  // namespace

void ShowMelodyStaves(CVexEffect& fx, const MelodyColors& colors) {
    if (CEffectPrim* line = LaunchOnOwnerAtFrame(fx, 0, kLine, {"effect\\line3.tga"}))
        line->GetState<Staves>() = {.heading = GetHeadingToTarget(fx), .colors = colors};
}

// ---- Notes that change their direction all the time

namespace {

struct Note {
    Vec3 place;
    float heading = 0, newHeading = 0;
    float pitch = 0, newPitch = 0;
};
struct NotePair {
    bool isOn = false;
    int age = 0, alpha = 0;
    float speed = 0, size = 0;
    Note notes[2];
};
struct Dance {
    MelodyColors colors;
    // The largest angle between a note's direction and the direction to the target.
    int aside;
    // In ticks. The notes fade in until `fadeInEnd`, and fade out from `fadeOutStart` on.
    int fadeInEnd = 10, fadeOutStart = 20;
    int heading = 0;
    std::array<NotePair, 4> pairs{};
};

// Turns an angle the shorter way round. Returns true once it has reached `target`.
bool TurnTo(float& angle, float target, float by) {
    // `std::remainder` gives -180 to 180, so neither angle needs to be kept within 0 to 360. From
    // 350 to 10 the way is 20, and a step of 2 leads to 352.
    const float way = std::remainder(target - angle, 360.0f);
    angle += std::clamp(way, -by, by);
    return std::abs(way) <= by;
}

void ChooseHeading(const Dance& dance, Note& note) {
    // With `aside` 45, the random part runs from -45 to 45, both included.
    note.newHeading = static_cast<float>(dance.heading + Random(2 * dance.aside + 1) - dance.aside);
}

// Lets a note wander: whenever it reaches its chosen heading or pitch, it gets a new one. The
// chosen pitch is within 5 degrees of level, so the height changes slowly. `up` is 1 or -1, so
// equal pitches move the two notes of a pair apart.
void MoveNote(const Dance& dance, Note& note, float speed, float up) {
    if (TurnTo(note.heading, note.newHeading, 2)) ChooseHeading(dance, note);
    if (TurnTo(note.pitch, note.newPitch, 1)) note.newPitch = static_cast<float>(Random(11) - 5);
    note.place += GetPointOnSphere(static_cast<int>(note.heading), 0, speed);
    note.place.y -= up * speed * SinDeg(static_cast<int>(note.pitch));
}

void UpdateNotes(CEffectPrim& prim) {
    auto& dance = prim.GetState<Dance>();
    for (NotePair& pair : dance.pairs) {
        if (!pair.isOn) continue;
        ++pair.age;
        MoveNote(dance, pair.notes[0], pair.speed, 1);
        MoveNote(dance, pair.notes[1], pair.speed, -1);
        if (pair.age < dance.fadeInEnd) pair.alpha = std::min(pair.alpha + 25, 255);
        // With the default times, alpha peaks at 225 and the pair ends at age 96. With those of
        // `ShowMelodyBurst`, it peaks at 255 and the pair ends at age 146.
        if (pair.age > dance.fadeOutStart) pair.isOn = (pair.alpha -= 3) >= 0;
    }
    EndIfAllPartsEnded(prim, dance.pairs);
}

void DrawNotes(CEffectPrim& prim, const Matrix& view) {
    const auto& dance = prim.GetState<Dance>();
    // Pairs that are off need no test here: their alpha is 0 or less, and `AddGlint` drops them.
    for (const NotePair& pair : dance.pairs) {
        for (const Note& note : pair.notes) {
            Glint glint{.place = note.place,
                        .size = pair.size,
                        .alpha = pair.alpha / 3,
                        .blend = kCover,
                        .isOnTop = true};
            AddGlint(prim, glint, view);
            glint.alpha = pair.alpha;
            glint.color = dance.colors.notes;
            glint.blend = kAddLight;
            AddGlint(prim, glint, view);
        }
    }
}

constexpr PrimType kDancingNotes{UpdateNotes, DrawNotes};

// `pairs` must not exceed 4, the size of `Dance::pairs`. The result refers to the new element's
// state, so the caller can still adjust it.
Dance& LaunchNotes(CVexEffect& fx, const char* texture, int pairs, const Dance& steps) {
    constexpr float kBody = 5;
    auto& dance = LaunchGlowingPrim(fx, kDancingNotes, {texture}).GetState<Dance>();
    // This replaces the whole state, so the heading and the pairs must be set after it.
    dance = steps;
    dance.heading = GetHeadingToTarget(fx);
    for (int i = 0; i < pairs; ++i) {
        NotePair& pair = dance.pairs[i];
        pair.isOn = true;
        pair.speed = RandomBetween(0.8f, 1);
        pair.size = RandomBetween(3, 5);
        for (Note& note : pair.notes) {
            note.place = {0, -kBody, 0};
            ChooseHeading(dance, note);
            // The note starts in one random direction and at once begins to turn towards a second
            // one.
            note.heading = note.newHeading;
            ChooseHeading(dance, note);
        }
    }
    return dance;
}

// True in frames 0, 10 and 20, so each caller launches three waves.
bool IsTimeForNotes(const CVexEffect& fx) { return fx.GetFrame() <= 20 && IsFrameMultipleOf(fx, 10); }

}  // namespace

void ShowMelodyNotes(CVexEffect& fx, const MelodyColors& colors) {
    FollowOwner(fx);
    if (!IsTimeForNotes(fx)) return;
    for (const char* texture : {kNote, kNotes}) LaunchNotes(fx, texture, 1, {.colors = colors, .aside = 45});
}

void ShowMelodyBurst(CVexEffect& fx) {
    FollowOwner(fx);
    if (!IsTimeForNotes(fx)) return;
    for (const char* texture : {kNote, kNotes, kNote, kNotes}) {
        // An `aside` of 180 sends the notes all around. Three waves of four elements with four
        // pairs each make 96 notes.
        Dance& dance = LaunchNotes(fx, texture, 4,
                                   {.colors = kMelodyRed, .aside = 180, .fadeInEnd = 50, .fadeOutStart = 60});
        for (NotePair& pair : dance.pairs) pair.speed = RandomBetween(0.4f, 0.42f);
    }
}

// ---- A note at an actor, which moves up and down and flickers

namespace {

struct HaloNote {
    int bob = 0, pulse = 0;  // The phases of the movement and of the swelling, in degrees.
    MelodyColors colors;
};

void UpdateHalo(CEffectPrim& prim) {
    auto& note = prim.GetState<HaloNote>();
    Turn(note.pulse, 5);
    Turn(note.bob, 1);
}

void DrawHalo(CEffectPrim& prim, const Matrix& view) {
    constexpr float kSize = 6, kPulse = 0.05f, kOff = 0.2f, kBody = 6, kBobs = 3;
    constexpr float kBeforeBody = 6;  // The note is drawn this much nearer to the camera than the body.
    constexpr int kAlpha = 120, kNarrowest = 85;
    const auto& note = prim.GetState<HaloNote>();
    const float size = kSize * (1 + kPulse * SinDeg(note.pulse));
    PrimQuad quad{.alpha = kAlpha, .color = {}, .blend = kCover, .uLeft = 1, .uRight = 0};
    RandomPerTick& random = prim.m_random.RestartForFrame();
    for (int angle = kUpright; Vec3 & corner : quad.corner) {
        // Before the rotation, y is the axis towards the camera; after it, y is the height. So
        // this offset must be added here, and the one for the body only after the rotation.
        corner = GetPointOnSphere(angle, 0, size) + Vec3{0, kBeforeBody, 0};
        // Neighbouring corners are 85 to 100 degrees apart instead of 90, which skews the square a
        // little differently as the random steps change.
        angle += kNarrowest + random.Below(16);
    }
    const CameraAngles camera = GetCameraAngles();
    RotateVectors(quad.corner, camera.yaw, camera.pitch);
    // Lifts the note by 3 to 9 units, depending on the phase of the movement.
    for (Vec3& corner : quad.corner) corner.y += kBobs * SinDeg(note.bob) - kBody;
    AddQuad(prim, quad, view);

    quad.alpha = kAlpha / 2;
    quad.blend = kAddLight;
    quad.color = note.colors.halo;
    // Each copy is computed from this unshifted quad, so the offsets don't add up. The four copies
    // overlap except for a thin rim.
    const PrimQuad middle = quad;
    for (const Vec3& off : {Vec3{kOff, 0, 0}, Vec3{0, 0, kOff}, Vec3{-kOff, 0, 0}, Vec3{0, 0, -kOff}}) {
        std::ranges::transform(middle.corner, quad.corner, [&](const Vec3& corner) { return corner + off; });
        AddQuad(prim, quad, view);
    }
}

constexpr PrimType kHalo{UpdateHalo, DrawHalo, true};

}  // namespace

void ShowMelodyHalo(CVexEffect& fx, const MelodyColors& colors) {
    // A random phase keeps several of these notes from moving in step.
    if (CEffectPrim* halo = LaunchOnOwnerAtFrame(fx, 0, kHalo, {kNote}))
        halo->GetState<HaloNote>() = {.bob = Random(360), .colors = colors};
}
