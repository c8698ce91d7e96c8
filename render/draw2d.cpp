/*
 * Turns sprites, rectangles and textured quads into records that `g_renderer` draws as blended
 * overlays. A sprite frame passes from `DrawActFrame` through `DrawSprClip`, which finds the
 * texture and the screen rectangle of one image, to `DrawQuad2D`, which computes the four corners.
 * Records come from `AllocRP` and count only once they are handed back with `AddRP`. Without a
 * renderer nothing is drawn.
 */
#include "render/draw2d.h"

#include <utility>

#include "core/act_res.h"
#include "core/spr_res.h"
#include "render/device.h"
#include "render/math3d.h"
#include "render/texture.h"

namespace {

// Tints a colour with the clip's own colour, channel by channel from blue in the lowest byte to
// alpha in the highest. A factor of 255 leaves a channel unchanged. A channel of 200 with a factor
// of 128 gives 25600 / 255 = 100. The division comes before the shift, so that the result fits
// into its byte again.
std::uint32_t Multiply(std::uint32_t argb, const CSprClip& clip) {
    const std::uint32_t factors[] = {clip.blue, clip.green, clip.red, clip.alpha};
    std::uint32_t result = 0;
    for (int i = 0; i < 4; ++i) {
        const std::uint32_t channel = argb >> (i * 8) & 0xff;
        result |= channel * factors[i] / 255 << (i * 8);
    }
    return result;
}

}  // namespace

void DrawQuad2D(const ScreenRect& rect, int angle, float depth, std::uint32_t argb, CTexture* texture,
                const TextureRect& part) {
    if (g_renderer == nullptr) return;
    const float centerX = (rect.left + rect.right) / 2;
    const float centerY = (rect.top + rect.bottom) / 2;
    const float sine = angle == 0 ? 0 : SinDeg(angle);
    const float cosine = angle == 0 ? 1 : CosDeg(angle);
    const FilledPart filled = texture != nullptr ? texture->GetFilledPart() : FilledPart{};
    const float z = DepthFromRhw(depth);

    RenderPrim* record = g_renderer->AllocRP();
    for (int i = 0; i < 4; ++i) {
        // Bit 0 of the index selects the right side and bit 1 the bottom, so the corners run upper
        // left, upper right, lower left, lower right.
        const bool isRight = (i & 1) != 0;
        const bool isBottom = (i & 2) != 0;
        const float dx = (isRight ? rect.right : rect.left) - centerX;
        const float dy = (isBottom ? rect.bottom : rect.top) - centerY;
        TLVertex& vertex = record->quad[i];
        // This shift makes the centres of texels and pixels coincide.
        vertex.x = centerX + dx * cosine - dy * sine - g_texelOffsetU;
        vertex.y = centerY + dx * sine + dy * cosine - g_texelOffsetV;
        vertex.z = z;
        vertex.rhw = depth;
        vertex.diffuse = argb;
        vertex.specular = 0xff000000;  // No fog.
        // `part` refers to the image, which may fill only a part of its texture. Without this
        // factor, the unused border would be drawn too.
        vertex.u = (isRight ? part.right : part.left) * filled.u;
        vertex.v = (isBottom ? part.bottom : part.top) * filled.v;
    }
    record->texture = texture;
    g_renderer->AddRP(record, kRenderBlended | kRenderOverlay);
}

void DrawScreenRect(int x, int y, int width, int height, std::uint32_t argb) {
    if (argb >> 24 == 0 || g_renderer == nullptr) return;
    RenderPrim* record = g_renderer->AllocRP();
    for (int i = 0; i < 4; ++i) {
        const int right = (i & 1) != 0 ? width : 0, bottom = (i & 2) != 0 ? height : 0;
        record->quad[i] = {static_cast<float>(x + right), static_cast<float>(y + bottom), 0.000001f,
                           0.999999f, argb};
    }
    record->texture = &g_dummyTexture;
    g_renderer->AddRP(record, kRenderBlended | kRenderOverlay);
}

void DrawSprClip(float x, float y, const CSprClip& clip, const CSprRes& spr, const std::uint32_t* palette,
                 float scale, int angle, std::uint32_t argb) {
    const SprImage* image = spr.GetImage(clip.imageKind, clip.imageIndex);
    if (image == nullptr) return;
    TextureRect part;
    CTexture* texture = GetSpriteTexture(*image, palette, part);
    if (texture == nullptr) return;
    // Swapping the texture coordinates mirrors the image in place, while its rectangle stays the
    // same.
    if (clip.IsMirrored()) std::swap(part.left, part.right);

    const float scaleX = clip.scaleX * scale, scaleY = clip.scaleY * scale;
    // The clip's offset is scaled along with its size, so the images of a motion keep their
    // arrangement around the anchor. With x = 100, an offset of -20, a width of 40 and a total
    // scale of 2, the image reaches from 60 to 140.
    const float left = x + static_cast<float>(clip.x) * scaleX;
    const float top = y + static_cast<float>(clip.y) * scaleY;
    const float right = left + static_cast<float>(image->DrawnWidth()) * scaleX;
    const float bottom = top + static_cast<float>(image->DrawnHeight()) * scaleY;
    DrawQuad2D({left, top, right, bottom}, clip.angle + angle, kScreenDepth, Multiply(argb, clip), texture,
               part);
}

void DrawActFrame(float x, float y, const CActRes* act, const CSprRes* spr, int action, int motion,
                  float scale, int angle, std::uint32_t argb) {
    if (act == nullptr || spr == nullptr) return;
    // Later clips are drawn over earlier ones, so the order of the list matters.
    for (const CSprClip& clip : act->GetMotion(action, motion).clips) {
        DrawSprClip(x, y, clip, *spr, spr->GetPalette().data(), scale, angle, argb);
    }
}

// An image with its own texture fills all of it and ignores `palette`. Other images are looked up
// in the renderer by image and palette, and are added on first use. The result is null without a
// renderer, so callers must check it.
CTexture* GetSpriteTexture(const SprImage& image, const std::uint32_t* palette, TextureRect& part) {
    if (image.texture != nullptr) {
        part = {0, 0, 1, 1};
        return image.texture.get();
    }
    if (g_renderer == nullptr) return nullptr;
    CTexture* texture = g_renderer->FindSpriteTexture(&image, palette, part);
    return texture != nullptr ? texture : g_renderer->AddSpriteTexture(&image, palette, part);
}
