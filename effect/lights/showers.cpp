// Pieces that fly apart or fall in great numbers: sparks, coins, items, glitter at a wedding.
#include <algorithm>

#include "core/table_checks.h"
#include "effect/lights/glints.h"
#include "effect/lights/lights.h"
#include "render/math3d.h"

// ---- Pieces that fly from the target in all directions

namespace {

struct ShowerColor {
    int colors;
    RgbColor color;
};
// The rows stand in the order of their values, because DrawShower uses a piece's colour value as
// an index. kShowerMixed takes up three rows in a row: LaunchShower gives each piece one of them,
// so the next value must leave room for all three.
constexpr ShowerColor kShowerColors[] = {
    {kShowerSky, {100, 150, 255}},         {kShowerGold, {250, 250, 155}},
    {kShowerThings, {250, 100, 100}},      {kShowerMixed, {50, 50, 255}},
    {kShowerMixed + 1, {255, 50, 50}},     {kShowerMixed + 2, {50, 255, 50}},
    {kShowerThingsOnTop, {250, 100, 100}}, {kShowerBlueThingsOnTop, {5, 5, 255}},
};
// A row out of place would silently give pieces the wrong colour, so the order is checked at
// compile time.
static_assert(IsIndexedBy(kShowerColors, &ShowerColor::colors));

struct ThrownPiece {
    int age = 0, alpha = 0;
    int colors = kShowerSky;
    float far = 12;  // Distance from the target.
    float speed = 0;
    int heading = 0, elevation = 0;
    // `turn` rotates the square in its own plane, and `facing` rotates that plane about the
    // vertical axis.
    int turn = 0, facing = 0;
};

void UpdateShower(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 10, kFadeOutStart = 25;
    for (ThrownPiece& piece : prim.Parts<ThrownPiece>()) {
        // Pieces are launched with negative ages and stay still and invisible until their wait is
        // over.
        if (!AdvanceAge(piece.age)) continue;
        const bool isThing = piece.colors == kShowerThings;
        piece.far += piece.speed;
        // kShowerSky pieces gain 15 per tick instead of 25, so they end the fade at about 150 and
        // the others at about 250.
        if (piece.age <= kFadeInEnd)
            piece.alpha = std::min(piece.alpha + (piece.colors == kShowerSky ? 15 : 25), 255);
        // Losing 7 per tick, a piece at 250 needs 36 ticks to vanish. The lower limit of 0 makes
        // DrawShower skip it from then on.
        if (piece.age > kFadeOutStart) piece.alpha = std::max(piece.alpha - 7, 0);
        // Other pieces keep the random `turn` they were launched with and change just their
        // facing.
        if (isThing) Turn(piece.turn, 3);
        Turn(piece.facing, isThing ? 3 : 5);
    }
}

void DrawShower(CEffectPrim& prim, const Matrix& view) {
    for (const ThrownPiece& piece : prim.Parts<ThrownPiece>()) {
        if (piece.alpha <= 0) continue;
        const RgbColor& color = kShowerColors[piece.colors].color;
        // The origin was copied from the target at launch, so the pieces don't move along with the
        // owner.
        const Vec3 place = prim.m_origin + GetPointOnSphere(piece.heading, piece.elevation, piece.far);
        if (piece.colors == kShowerThings) {
            AddGlint(prim,
                     {.place = place,
                      .size = prim.m_size,
                      .alpha = piece.alpha,
                      .color = color,
                      .angle = piece.turn,
                      .isAbsolute = true},
                     view);
            continue;
        }
        // The comparison depends on the values for pieces on top being the highest ones in the
        // table.
        PrimQuad quad{.alpha = piece.alpha,
                      .color = color,
                      .isAbsolute = true,
                      .isOnTop = piece.colors >= kShowerThingsOnTop};
        // Each corner lies m_size away from the centre, 90 degrees after the one before. With size
        // 3 and both angles 0, the corners are at (3, 0), (0, 3), (-3, 0) and (0, -3) in x and y,
        // so the sides are about 4.2 long.
        for (int angle = piece.turn; Vec3 & corner : quad.corner) {
            const float aside = prim.m_size * CosDeg(angle);
            corner = place + Vec3{aside * CosDeg(piece.facing), prim.m_size * SinDeg(angle),
                                  aside * SinDeg(piece.facing)};
            angle += 90;
        }
        AddQuad(prim, quad, view);
    }
}

constexpr PrimType kShower{UpdateShower, DrawShower};

void LaunchShower(CVexEffect& fx, const char* texture, const ShowerLook& look) {
    CEffectPrim& shower = LaunchGlowingPrim(fx, kShower, {texture});
    shower.m_origin = fx.GetTarget();
    shower.m_size = look.size;
    for (ThrownPiece& piece : shower.Parts<ThrownPiece>()) {
        // A `least` of 30 with 20 `ticks` gives ages from -30 to -49.
        piece.age = -look.least - Random(look.ticks);
        piece.speed = look.speed;
        piece.colors = look.colors == kShowerMixed ? kShowerMixed + Random(3) : look.colors;
        piece.heading = Random(360);
        piece.elevation = Random(360);
        piece.turn = Random(360);
        piece.facing = Random(360);
    }
}

}  // namespace

void ShowImageShower(CVexEffect& fx, const char* texture, const ShowerLook& look) {
    // The test comes first here, so the effect takes the owner's position once. That must happen
    // before the launches, which read the target.
    if (!IsAtFrame(fx, 0)) return;
    FollowOwner(fx);
    for (int i = 0; i < look.count; ++i) LaunchShower(fx, texture, look);
}

// ---- Pieces that fall to the ground

namespace {

// Derives from Glint so that a piece can be handed to AddGlint as it is.
struct FallingPiece : Glint {
    bool isOn = true;
    int age = 0;
    float speed = 0;
};

void UpdatePieces(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 10;
    for (FallingPiece& piece : prim.Parts<FallingPiece>()) {
        if (!piece.isOn) continue;
        if (++piece.age < kFadeInEnd) piece.alpha = std::min(piece.alpha + 25, 255);
        // y is negative above the ground, so the piece falls until it reaches 0. From 60 to 80
        // units up, at 2.5 to 3 per tick, this takes about 20 to 32 ticks. After that it stays
        // where it landed, loses 15 alpha per tick and is switched off below 0.
        if (piece.place.y < 0)
            piece.place.y += piece.speed;
        else
            piece.isOn = (piece.alpha -= 15) >= 0;
    }
    // The primitive can end once the last piece is off.
    EndIfAllPartsEnded(prim, prim.Parts<FallingPiece>());
}

void DrawPieces(CEffectPrim& prim, const Matrix& view) {
    constexpr float kGlow = 1.1f;
    // Copies the Glint part of each piece, so the changes made for the second glint don't reach
    // the stored piece.
    for (Glint piece : prim.Parts<FallingPiece>()) {
        AddGlint(prim, piece, view);
        // The second glint, a tenth larger and red, leaves a glowing rim around the picture.
        piece.size *= kGlow;
        piece.color = {255, 1, 1};
        AddGlint(prim, piece, view);
    }
}

constexpr PrimType kPieces{UpdatePieces, DrawPieces};

}  // namespace

void ShowFallingPieces(CVexEffect& fx, const char* texture) {
    constexpr RgbColor kColors[] = {{255, 255, 255}, {255, 160, 160}, {255, 90, 90}};
    constexpr float kFar = 32, kLowest = 60, kHighest = 80;
    FollowOwner(fx);
    // There is no last frame here: a new batch comes on every tenth frame while the effect runs.
    if (!IsFrameMultipleOf(fx, 10)) return;
    CEffectPrim& pieces = LaunchGlowingPrim(fx, kPieces, {texture});
    for (FallingPiece& piece : pieces.Parts<FallingPiece>()) {
        piece.speed = RandomBetween(2.5f, 3);
        piece.size = RandomBetween(7, 10);
        // Elevation 0 keeps the random point level, so the pieces start over a disc with a radius
        // of 32. Subtracting from y lifts them.
        piece.place = GetPointOnSphere(Random(360), 0, RandomBetween(0, kFar)) -
                      Vec3{0, RandomBetween(kLowest, kHighest), 0};
        piece.color = kColors[Random(3)];
        piece.isOnTop = true;
    }
}

// ---- Glitter

namespace {

struct Flake {
    bool isOn = true;
    int age = 0, alpha = 0;
    float size = 0, speed = 0;
    int turn = 0, tumble = 0, landings = 0;
    RgbColor color;
    Vec3 place;
};

// Used for the first start and for each new fall. Size, speed, colour and the number of landings
// are left as they are.
void PlaceFlake(Flake& flake) {
    constexpr float kFar = 50, kLowest = 110, kHighest = 160;
    flake.age = flake.alpha = 0;
    flake.place = {RandomBetween(-kFar, kFar), -RandomBetween(kLowest, kHighest), RandomBetween(-kFar, kFar)};
}

void UpdateGlitter(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 60, kTimes = 3;
    constexpr float kLow = -10;
    for (Flake& flake : prim.Parts<Flake>()) {
        if (!flake.isOn) continue;
        ++flake.age;
        Turn(flake.tumble, 2);
        flake.place.y += flake.speed;
        // Fading begins 10 units above the ground, and alpha isn't touched before that, because
        // the second test runs only if the first one holds. From 250 it takes 26 ticks to fall
        // below 0.
        if (flake.place.y > kLow && (flake.alpha -= 10) < 0) {
            PlaceFlake(flake);
            // The count goes up before it is compared, so a flake falls three times and is
            // switched off at its third landing.
            flake.isOn = ++flake.landings < kTimes;
        }
        if (flake.age < kFadeInEnd) flake.alpha = std::min(flake.alpha + 5, 250);
    }
    EndIfAllPartsEnded(prim, prim.Parts<Flake>());
}

void DrawGlitter(CEffectPrim& prim, const Matrix& view) {
    for (const Flake& flake : prim.Parts<Flake>()) {
        if (!flake.isOn) continue;
        PrimQuad quad{.alpha = flake.alpha, .color = flake.color};
        MakeSquare(quad.corner, flake.size, flake.turn);
        // The square is turned around its own centre and moved afterwards. The other way round, it
        // would swing about the origin.
        RotateVectors(quad.corner, 0, 90 - flake.tumble);
        for (Vec3& corner : quad.corner) corner += flake.place;
        AddQuad(prim, quad, view);
    }
}

constexpr PrimType kGlitter{UpdateGlitter, DrawGlitter};

}  // namespace

void ShowWeddingSparkles(CVexEffect& fx) {
    constexpr int kCount = 50;
    FollowOwner(fx);
    PlaySoundAtEffect(fx, 0, "effect\\wedding.wav");
    if (!IsAtFrame(fx, 0)) return;
    for (int n = 0; n < kCount; ++n) {
        CEffectPrim& glitter = LaunchGlowingPrim(fx, kGlitter, {"effect\\white02.bmp"});
        for (int i = 0; Flake & flake : glitter.Parts<Flake>()) {
            PlaceFlake(flake);
            flake.size = RandomBetween(0.3f, 0.6f);
            flake.speed = RandomBetween(0.25f, 0.5f);
            flake.turn = Random(360);
            // Steps of 45 degrees keep the flakes of one primitive from tumbling in unison.
            flake.tumble = 45 * i++;
            flake.color = {Random(256), Random(256), Random(256)};
        }
    }
}
