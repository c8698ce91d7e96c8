// Monsters and lights that appear as phantoms: their sprite under a coloured glow.
#include <algorithm>

#include "core/act_res.h"
#include "core/argb.h"
#include "core/attr_res.h"
#include "core/spr_res.h"
#include "effect/billboards.h"
#include "effect/moving_sprite.h"
#include "effect/sprites/sprites.h"
#include "render/math3d.h"
#include "world/map/world.h"

namespace {

// Only the body asks to write depth. A glow lies over it and leaves the depth as it was.
constexpr int kGlowing = kRenderBlended | kRenderOwnBlend, kBody = kRenderBlended | kRenderWriteDepth;

std::uint32_t PackColor(int alpha, const RgbColor& color) {
    return Argb(alpha, color.red, color.green, color.blue);
}
RgbColor GetClipColor(const CSprClip& clip) { return {clip.red, clip.green, clip.blue}; }

// The quad is taken by value, so that the caller can draw the same one again in another colour.
void DrawLayer(SpriteQuad quad, const std::uint32_t* palette, std::uint32_t color, int flags) {
    quad.color = color;
    CRenderObject::RenderSprClip(quad, palette, flags);
}

// Draws a glow in front of the sprite. The glow is larger by `pixels`.
void DrawGlow(const SpriteQuad& sprite, const std::uint32_t* palette, std::uint32_t color, float pixels) {
    // The rhw is one over the depth, so adding a little brings the glow nearer than the body at
    // the same place.
    constexpr float kBefore = 0.0001f;
    SpriteQuad quad = sprite.Widened(pixels);
    quad.rhwTop += kBefore;
    quad.rhwBottom += kBefore;
    DrawLayer(quad, palette, color, kGlowing);
}

}  // namespace

// ---- Monsters in a coloured aura, some of them red all over

namespace {

// The alpha climbs by 5 per tick and reaches 150 after 30 ticks, well within the 50 allowed, and
// falls to 0 as fast at the end. In a short life the two spans overlap: with a duration of 60 both
// tests hold from tick 11 to 49, where gain and loss cancel out.
void UpdateSummoned(CEffectPrim& prim) {
    constexpr int kFade = 50;
    constexpr float kStep = 5, kMost = 150;
    if (prim.m_frame < kFade) prim.m_alpha = std::min(prim.m_alpha + kStep, kMost);
    if (prim.m_frame > prim.m_duration - kFade) prim.m_alpha = std::max(prim.m_alpha - kStep, 0.0f);
    AnimateSpriteAndHold(prim);
}

template <bool kIsRed>
void DrawSummoned(CEffectPrim& prim, const Matrix& view) {
    constexpr RgbColor kRed{255, 1, 1};
    const int alpha = static_cast<int>(prim.m_alpha);
    if (alpha <= 0) return;
    const std::uint32_t aura = PackColor(alpha, {prim.m_red, prim.m_green, prim.m_blue});
    DrawClips(prim, view, [&](const SpriteQuad& quad, const CSprClip& clip, const std::uint32_t* palette) {
        // The red kind replaces the clip's colour and uses the glow's flags for the body too, so
        // it writes no depth.
        DrawLayer(quad, palette, PackColor(alpha, kIsRed ? kRed : GetClipColor(clip)),
                  kIsRed ? kGlowing : kBody);
        DrawGlow(quad, palette, aura, 1);
    });
}
constexpr PrimType kSummoned{UpdateSummoned, DrawSummoned<false>};
constexpr PrimType kRedSummoned{UpdateSummoned, DrawSummoned<true>};

}  // namespace

void ShowSummonedMonsters(CVexEffect& fx, const SummonedMonsters& summons) {
    FollowOwner(fx);
    const int frame = fx.GetFrame();
    // Leaving here once all have appeared also keeps a count of 0 away from the division below.
    if (frame >= summons.count) return;
    // `rings` must be from 1 to 3: it divides here, and the result is an index into `size` and
    // `distance`.
    const int ring = frame % summons.rings;
    // The division comes first and drops the remainder. Ten phantoms stand 36 degrees apart, the
    // one of frame 3 at 108; seven stand 51 apart, which leaves 54 between the last and the first.
    const int angle = summons.isScattered ? Random(360) : 360 / summons.count * frame;
    // Scattered phantoms ignore the distances of the rings and stand 5 to 49 away.
    const float distance = summons.isScattered ? static_cast<float>(Random(45) + 5) : summons.distance[ring];
    CEffectPrim& prim = LaunchPrim(fx, summons.isRed ? kRedSummoned : kSummoned);
    // Later phantoms live shorter, so that all end together: with a duration of 100, the one of
    // frame 3 gets 97.
    prim.m_duration = fx.GetDuration() - frame;
    prim.m_pos += Vec3{SinDeg(angle) * distance, 0, CosDeg(angle) * distance};
    // The height is read only after the shift along the ring, so that each phantom stands on the
    // ground at its own place. Without ground data it keeps the height it was launched at.
    if (const C3dAttr* attr = GetWorld()->GetAttr())
        prim.m_pos.y = attr->GetHeight(prim.m_pos.x, prim.m_pos.z);
    prim.m_size = summons.size[ring] + static_cast<float>(Random(11)) * summons.growth;
    prim.m_alpha = 0;
    // One random number serves all three parts of the colour. With a shading of 50 it adds 0, 50
    // or 100, and the cap turns 200 + 100 into 255.
    const int paler = Random(3) * summons.shading;
    const auto shade = [paler](int part) { return std::min(part + paler, 255); };
    prim.SetColor({shade(summons.aura.red), shade(summons.aura.green), shade(summons.aura.blue)});
    // `moreTicks` is the number of possible values, not the largest addition: with 1, `Random`
    // gives 0 and all phantoms keep the same pace.
    prim.m_texFrameTicks = summons.ticks + Random(summons.moreTicks);
    prim.m_curAction = summons.action + Random(summons.sides);
    prim.SetSprite(summons.sprite);
}

// ---- Spirits: twelve copies of a sprite, which drift apart

namespace {

// One part of the prim holds three copies, so four parts make up the twelve.
struct Outlines {
    Vec3 ways[3];  // How far three of the copies have drifted, in pixels.
    Interpolated<Vec3> shownWays[3]{};
    std::array<Swing, 6> headings{};  // Two angles for each copy. They set its speed along x and y.
};

// Each angle moves 2 degrees per tick towards its target and gets a new random target on reaching
// or passing it, so the copies turn gradually. The side is noted before the step, since afterwards
// a passed target couldn't be told from one still ahead: 99 with target 100 becomes 101, which
// counts as passed.
void SwingHeadings(Outlines& outlines) {
    constexpr float kStep = 2;
    for (auto& [angle, target] : outlines.headings) {
        const bool isBelow = angle < target;
        angle += isBelow ? kStep : -kStep;
        if (isBelow ? angle >= target : angle <= target) target = static_cast<float>(Random(360));
        // The wrap follows the test, which needs the plain value: 1 with target 0 becomes -1, is
        // seen to have passed it, and only then turns into 359.
        angle = angle < 0 ? angle + 360 : angle >= 360 ? angle - 360 : angle;
    }
}

// x and y take their speeds from separate angles, at most 2 pixels per tick each, so a copy slows
// down, speeds up and curves as the angles swing.
void DriftApart(Outlines& outlines) {
    constexpr float kSpeed = 2;
    const auto cosine = [&](int i) { return CosDeg(static_cast<int>(outlines.headings[i].angle)) * kSpeed; };
    const auto sine = [&](int i) { return outlines.headings[i].GetSine() * kSpeed; };
    outlines.ways[0] += Vec3{cosine(0), sine(1), 0};
    outlines.ways[1] += Vec3{-cosine(2), sine(3), 0};
    outlines.ways[2] += Vec3{-cosine(4), -sine(5), 0};
}

template <bool kIsBright>
void UpdateSpirits(CEffectPrim& prim) {
    constexpr int kFade = 30;
    constexpr float kStep = kIsBright ? 3 : 1, kMost = kIsBright ? 100 : 10;
    for (Outlines& outlines : prim.Parts<Outlines>()) {
        // The alpha belongs to the whole prim but changes once for each part. With four parts a
        // bright spirit gains 12 per tick and reaches 100 in the ninth; a change in the number of
        // parts changes the fade as well.
        if (prim.m_frame < kFade) prim.m_alpha = std::min(prim.m_alpha + kStep, kMost);
        if (prim.m_frame > prim.m_duration - kFade) prim.m_alpha = std::max(prim.m_alpha - 3, 0.0f);
        SwingHeadings(outlines);
        DriftApart(outlines);
    }
    AnimateSpriteAndHold(prim);
}

// The quad is already on the screen, so the drift is in pixels and doesn't shrink with distance.
SpriteQuad GetMovedQuad(SpriteQuad quad, const Vec3& way) {
    quad.left += way.x;
    quad.right += way.x;
    quad.top += way.y;
    quad.bottom += way.y;
    return quad;
}

template <bool kIsBright>
void DrawSpirits(CEffectPrim& prim, const Matrix& view) {
    constexpr RgbColor kGreen = kIsBright ? RgbColor{10, 255, 10} : RgbColor{100, 255, 100};
    const int alpha = static_cast<int>(prim.m_alpha);
    if (alpha <= 0) return;
    DrawClips(prim, view, [&](const SpriteQuad& quad, const CSprClip& clip, const std::uint32_t* palette) {
        for (Outlines& outlines : prim.Parts<Outlines>())
            for (int i = 0; i < 3; ++i) {
                // The second copy of each three has a body of half the alpha, 50 instead of 100,
                // but a full glow.
                const bool isPale = i == 1;
                const SpriteQuad spirit =
                    GetMovedQuad(quad, outlines.shownWays[i].Interpolate(outlines.ways[i]));
                DrawLayer(spirit, palette, PackColor(isPale ? alpha / 2 : alpha, GetClipColor(clip)), kBody);
                DrawGlow(spirit, palette, PackColor(alpha, kGreen), 2);
            }
    });
}
constexpr PrimType kSpirits{UpdateSpirits<false>, DrawSpirits<false>};
constexpr PrimType kBrightSpirits{UpdateSpirits<true>, DrawSpirits<true>};

}  // namespace

void ShowForestSpirits(CVexEffect& fx, bool isBright) {
    constexpr int kCount = 10;  // Twelve copies appear in each of the first `kCount` ticks.
    FollowOwner(fx);
    if (fx.GetFrame() >= kCount) return;
    CEffectPrim& prim = LaunchPrim(fx, isBright ? kBrightSpirits : kSpirits);
    prim.m_duration = fx.GetDuration();
    prim.m_size = 0.3f;
    prim.m_alpha = 0;
    prim.m_texFrameTicks = 8;
    // The inner loops fill both fields of all six swings. Without random angles all copies would
    // set out along the same lines.
    for (Outlines& outlines : prim.Parts<Outlines>())
        for (const auto angle : {&Swing::angle, &Swing::target})
            for (Swing& heading : outlines.headings) heading.*angle = static_cast<float>(Random(360));
    prim.SetSprite("몬스터\\mavka");
}

// ---- A sprite that flies apart in eight directions

namespace {

struct Piece {
    int heading = 0;
    Vec3 way;  // How far the piece has flown.
    Interpolated<Vec3> shownWay{};
};

// The heading of a piece never changes, so it flies straight, while `MoveSprite` and
// `AnimateSprite` handle the sprite that all pieces share.
void UpdateBurst(CEffectPrim& prim) {
    constexpr float kSpeed = 0.3f;
    for (Piece& piece : prim.Parts<Piece>()) MoveAlong(piece.way, piece.heading, kSpeed);
    MoveSprite(prim);
    AnimateSprite(prim);
}

template <BurstColor kColor>
void DrawBurst(CEffectPrim& prim, const Matrix& view) {
    // It is static so that the lambda can use it without a capture.
    static constexpr RgbColor kBlue{55, 55, 255};
    const auto draw = [](const SpriteQuad& quad, const CSprClip& clip, const std::uint32_t* palette) {
        constexpr bool kIsBlue = kColor == kBurstBlue;
        // The clip's own alpha sets the strength: 255 gives 216 for the body and 127 for the glow.
        DrawLayer(quad, palette, PackColor(clip.alpha * 85 / 100, kIsBlue ? kBlue : GetClipColor(clip)),
                  kGlowing);
        DrawGlow(quad, palette, PackColor(clip.alpha / 2, kIsBlue ? kBlue : RgbColor{clip.red, 55, 55}), 4);
    };
    // The whole sprite is drawn again for each piece, moved by the way between the last tick's
    // place and this one's.
    for (Piece& piece : prim.Parts<Piece>())
        DrawClips(prim, view, draw, piece.shownWay.Interpolate(piece.way));
}
constexpr PrimType kBurst{UpdateBurst, DrawBurst<kBurstOwnColors>};
constexpr PrimType kBlueBurst{UpdateBurst, DrawBurst<kBurstBlue>};

}  // namespace

void ShowBurstingSprite(CVexEffect& fx, const char* sprite, BurstColor color) {
    constexpr float kNear = 5;
    FollowOwner(fx);
    // Four pieces start in each of the first two ticks.
    if (fx.GetFrame() > 1) return;
    CEffectPrim& prim = LaunchPrim(fx, color == kBurstBlue ? kBlueBurst : kBurst);
    prim.m_duration = fx.GetDuration();
    prim.m_loop = false;
    // The first frame covers 0, 45, 90 and 135 degrees, the second 180 to 315, so together they
    // fill the circle.
    int angle = 180 * fx.GetFrame();
    for (Piece& piece : prim.Parts<Piece>()) {
        piece = {angle, {CosDeg(angle) * kNear, -kNear, SinDeg(angle) * kNear}};
        angle += 45;
    }
    prim.SetSprite(sprite);
}
