/*
 * Turns the quads and ring segments of an effect into render records and hands them to the
 * element's `m_quads`. The two functions for ring segments choose colours and texture coordinates,
 * fill a `PrimQuad` and pass it to `AddQuad`. `AddQuad` and `AddPlainQuad` take a record from
 * `g_renderer`, which must exist by then, and fill in everything but the positions. These go to
 * `m_quads` separately, together with the view matrix. The functions for angles and squares keep
 * no state and help callers to compute corners.
 */
#include "effect/quads.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <iterator>

#include "core/argb.h"
#include "render/math3d.h"
#include "render/renderer.h"
#include "world/space/directions.h"
#include "world/view/view.h"

// ---- Render records

namespace {

constexpr int kStripOrder[] = {1, 0, 2, 3};  // Splits the quad along the diagonal from corner 0 to corner 2.

// Callers may pass values that don't fit in a byte: `DrawColoredBubbles` triples the alpha, so 87
// becomes 261 and is drawn as 255.
std::uint32_t PackColor(int alpha, const RgbColor& color) {
    const auto part = [](int value) { return std::clamp(value, 0, 255); };
    return Argb(part(alpha), part(color.red), part(color.green), part(color.blue));
}

void SetBlend(RenderPrim& record, QuadBlend blend) {
    using platform::Blend;
    // The factors One and Zero make `kSolid` replace the background whatever the alpha is.
    record.sourceBlend = blend == kSolid ? Blend::One : Blend::SourceAlpha;
    record.targetBlend = blend == kSolid   ? Blend::Zero
                         : blend == kCover ? Blend::InverseSourceAlpha
                                           : Blend::One;
    record.blendMode = 0;
}

// Creates the record with which the renderer draws a textured quad. The positions of its vertices must still
// be set. The quad is blended by its alpha, unless you change that with `SetBlend`.
RenderPrim* MakeRecord(const QuadCorner (&corners)[4], std::uint32_t argb, CTexture* texture) {
    RenderPrim* record = g_renderer->AllocRP();
    for (int i = 0; i < 4; ++i) {
        const QuadCorner& corner = corners[kStripOrder[i]];
        TLVertex& vertex = record->quad[i];
        vertex.diffuse = argb;
        vertex.specular = 0xff000000;
        vertex.u = corner.u;
        vertex.v = corner.v;
        ScaleToFilledPart(texture, vertex.u, vertex.v);
    }
    record->texture = texture;
    SetBlend(*record, kCover);
    return record;
}

// Returns the positions in the order of the record's vertices.
std::array<Vec3, 4> GetVertexPositions(const QuadCorner (&corners)[4]) {
    std::array<Vec3, 4> places;
    // Must use the same order as `MakeRecord`, or the positions would get the texture coordinates
    // of other corners.
    for (int i = 0; i < 4; ++i) places[i] = corners[kStripOrder[i]].place;
    return places;
}

}  // namespace

void AddQuad(const CEffectPrim& prim, const PrimQuad& quad, const Matrix& view) {
    const Vec3 from = quad.isAbsolute ? Vec3{} : prim.m_pos;
    const QuadCorner corners[] = {{quad.corner[0] + from, quad.uLeft, quad.vTop},
                                  {quad.corner[1] + from, quad.uRight, quad.vTop},
                                  {quad.corner[2] + from, quad.uRight, quad.vBottom},
                                  {quad.corner[3] + from, quad.uLeft, quad.vBottom}};
    RenderPrim* record =
        MakeRecord(corners, PackColor(quad.alpha, quad.color), prim.GetTexture(quad.texture));
    SetBlend(*record, quad.blend);
    prim.m_quads.Add(record, GetVertexPositions(corners), view, prim.m_renderFlags, quad.isOnTop);
}

void AddPlainQuad(const CEffectPrim& prim, const QuadCorner (&corners)[4], std::uint32_t argb,
                  CTexture* texture, const Matrix& view) {
    RenderPrim* record = MakeRecord(corners, argb, texture);
    if ((prim.m_renderFlags & kRenderOwnBlend) != 0) SetBlend(*record, kAddLight);
    prim.m_quads.Add(record, GetVertexPositions(corners), view, prim.m_renderFlags);
}

// ---- Segments of rings

namespace {

constexpr int kSegments = 21;  // The texture goes once around the ring in this many segments.

float GetSegmentU(int segment) { return static_cast<float>(segment) / kSegments; }

}  // namespace

RingColor GetRingColor(const CEffectPrim& prim) {
    struct Row {
        RingPreset preset;
        RingColor color;
    };
    constexpr Row kRows[] = {
        {kRingWhite, {{255, 255, 255}, kCover}},
        {kRingRoseLight, {{255, 175, 175}}},
        {kRingPaleBlue, {{195, 195, 255}, kCover}},
        {kRingFaint, {{255, 255, 255}, kCover, 80}},
        {kRingBlueLight, {{100, 100, 255}}},
        {kRingWhiteLight, {{255, 255, 255}}},
        {kRingRedLight, {{255, 100, 100}}},
        {kRingGreenLight, {{100, 255, 100}}},
        {kRingYellowLight, {{255, 255, 170}}},
        {kRingMossLight, {{140, 210, 140}}},
        {kRingPinkLight, {{255, 89, 182}}},
        {kRingSkyLight, {{170, 170, 255}}},
        {kRingDark, {{50, 50, 50}, kCover}},
        {kRingViolet, {{255, 50, 255}, kCover}},
        {kRingBlue, {{120, 120, 255}, kCover}},
        {kRingGrassLight, {{20, 255, 20}}},
        {kRingPureBlueLight, {{0, 0, 255}}},
        {kRingPureRedLight, {{255, 0, 0}}},
        {kRingPureGreenLight, {{0, 255, 0}}},
        {kRingPureYellowLight, {{255, 255, 0}}},
        {kRingMagentaLight, {{255, 0, 255}}},
        {kRingCyanLight, {{0, 255, 255}}},
        {kRingStrongBlueLight, {{70, 70, 255}}},
        {kRingDeepBlueLight, {{30, 30, 255}}},
        {kRingPaleWhite, {{250, 250, 255}, kCover, -1, 0.9f}},
    };
    // Searches by value because the numbers of the presets have gaps, for example between 22 and
    // 40. A number without a row gets the defaults of `RingColor`.
    const auto* row = std::ranges::find(kRows, prim.m_ringColor, &Row::preset);
    return row != std::end(kRows) ? row->color : RingColor{};
}

void AddRingSegment(const CEffectPrim& prim, int segment, int alpha, const Vec3 (&corners)[4],
                    const Matrix& view, int texture) {
    // Looked up again for each segment. `DrawColoredBubbles` relies on this: it changes
    // `m_ringColor` between two calls for the same segment.
    const RingColor look = GetRingColor(prim);
    // A preset with its own alpha ignores the fading of the ring: `kRingFaint` stays at 80 even if
    // the caller passes 0.
    PrimQuad quad{.alpha = look.alpha != -1 ? look.alpha : alpha,
                  .color = look.color,
                  .blend = look.blend,
                  .texture = texture,
                  .vTop = look.vTop};
    std::ranges::copy(corners, quad.corner);
    if (segment < 100) {
        quad.uLeft = GetSegmentU(segment);
        quad.uRight = GetSegmentU(segment + 1);
    } else {
        // Segment 100 covers u from 0.35 to 0.45, 101 from 0.45 to 0.55, and 102 from 0.55 to
        // 0.65. Higher numbers count as 102.
        quad.uLeft = 0.35f + 0.1f * static_cast<float>(std::min(segment - 100, 2));
        quad.uRight = quad.uLeft + 0.1f;
    }
    AddQuad(prim, quad, view);
}

void AddColouredRingSegment(const CEffectPrim& prim, int segment, int alpha, const Vec3 (&corners)[4],
                            const Matrix& view, QuadBlend blend, const RgbColor& color) {
    constexpr float kMiddle = 0.5f;
    // All corners share u = 0.5, so the texture varies only with v, which runs along the ring:
    // segment 3 goes from 3/21 to 4/21.
    PrimQuad quad{.alpha = alpha,
                  .color = color,
                  .blend = blend,
                  .uLeft = kMiddle,
                  .uRight = kMiddle,
                  .vTop = GetSegmentU(segment),
                  .vBottom = GetSegmentU(segment + 1)};
    std::ranges::copy(corners, quad.corner);
    AddQuad(prim, quad, view);
}

// ---- Angles

void RotateVectors(Vec3 (&corners)[4], int yaw, int pitch) {
    const float sinPitch = SinDeg(pitch), cosPitch = CosDeg(pitch);
    const float sinYaw = SinDeg(yaw), cosYaw = CosDeg(yaw);
    for (Vec3& corner : corners) {
        // The pitch comes first, and the yaw then uses the new z. Both results need the old y and
        // z, so the corner is overwritten only afterwards. With a yaw of 90 and a pitch of 0, (1,
        // 0, 0) becomes (0, 0, 1).
        const float z = corner.z * cosPitch - corner.y * sinPitch;
        const float y = corner.z * sinPitch + corner.y * cosPitch;
        corner = {corner.x * cosYaw - z * sinYaw, y, corner.x * sinYaw + z * cosYaw};
    }
}

int VectorToAngle(float x, float y) {
    constexpr float kExact = 0.00001f;  // The computed cosine of 90 degrees isn't exactly 0.
    const float length = std::hypot(x, y);
    // The cosine falls from 1 to -1 between 0 and 180 degrees, so the first angle whose cosine
    // isn't above `x / length` is the arc cosine, rounded up. The sign of `y` then picks the half
    // of the circle: (0, -1) stops at 90 and returns 270. A length of 0 skips the loop and so
    // avoids the division.
    for (int angle = 0; length > 0 && angle <= 180; ++angle)
        if (CosDeg(angle) <= x / length + kExact) return y >= 0 ? angle : 360 - angle;
    return 180;
}

CameraAngles GetCameraAngles() {
    const CView* view = GetView();
    if (view == nullptr) return {};
    const int yaw = 360 - static_cast<int>(WrapAngle(view->m_longitude));
    // 450 is 90 plus a full turn. The extra turn keeps the value from becoming negative, because
    // `%` would keep the minus sign: a latitude of 120 gives 330, not -30.
    const int pitch = 450 - static_cast<int>(view->m_latitude);
    return {yaw, pitch % 360};
}

void MakeSquare(Vec3 (&corners)[4], float halfDiagonal, int angle, float y) {
    for (Vec3& corner : corners) {
        // With a `halfDiagonal` of 2 and an angle of 0, the corners are at (2, 0), (0, 2), (-2, 0)
        // and (0, -2) in x and z. The sides are therefore about 2.83 long.
        corner = {CosDeg(angle) * halfDiagonal, y, SinDeg(angle) * halfDiagonal};
        angle = (angle + 90) % 360;
    }
}
