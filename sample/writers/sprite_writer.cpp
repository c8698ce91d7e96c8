/*
 * Writes sprite sheets, palettes, action files and layer orders as byte strings. The version in a
 * sheet or action file decides which fields are written, and the helpers get it passed down, so
 * the bytes match the version number in the header. Counts precede the lists they describe, apart
 * from the palette and the delays, whose lengths follow from the format or an earlier count.
 */
#include "sample/writers/sprite_writer.h"

#include "core/byte_writer.h"
#include "core/spr_res.h"

namespace {

// From 0x201 on, the indexes are run-length encoded and need a length, which must fit in 16 bits.
// Older images are raw, so width * height tells their size.
void AddImage(StringWriter& out, const SpriteSheet::Image& image, int version) {
    const std::vector<std::uint8_t> bytes =
        version >= 0x201 ? CSprRes::EncodeRle(image.indexes) : image.indexes;
    out.U16(image.width).U16(image.height);
    if (version >= 0x201) out.U16(bytes.size());
    out.Records(bytes);
}

void AddTrueColorImage(StringWriter& out, const Picture& picture) {
    out.U16(picture.width).U16(picture.height);
    for (int y = picture.height - 1; y >= 0; --y) {
        for (int x = 0; x < picture.width; ++x) {
            const std::uint32_t pixel = picture.pixels[y * picture.width + x];
            // The order is alpha, blue, green, red, with the bottom row first: 0x80112233 becomes
            // 80 33 22 11.
            out.U8(pixel >> 24).U8(pixel & 255).U8(pixel >> 8 & 255).U8(pixel >> 16 & 255);
        }
    }
}

void AddClip(StringWriter& out, const ActionClip& clip, int version) {
    out.U32(clip.x).U32(clip.y).U32(clip.image).U32(clip.isMirrored);
    if (version < 0x200) return;
    // Unlike in true-colour images, the order is red, green, blue, alpha.
    out.U8(clip.color >> 16 & 255).U8(clip.color >> 8 & 255).U8(clip.color & 255).U8(clip.color >> 24);
    out.F32(clip.scaleX);
    // Versions 0x200 to 0x203 store a single scale, so `scaleY` is dropped there.
    if (version >= 0x204) out.F32(clip.scaleY);
    out.U32(clip.angle).U32(clip.kind);
    if (version >= 0x205) out.U32(clip.width).U32(clip.height);
}

void AddMotion(StringWriter& out, const ActionMotion& motion, int version) {
    out.Skip(32).U32(motion.clips.size());
    for (const ActionClip& clip : motion.clips) AddClip(out, clip, version);
    if (version >= 0x200) out.U32(motion.event);
    if (version < 0x203) return;
    out.U32(motion.attachPoints.size());
    for (const CAttachPoint& point : motion.attachPoints) out.U32(0).Add(point);
}

}  // namespace

std::string WriteSpriteSheet(const SpriteSheet& sheet) {
    StringWriter out;
    out.Bytes("SP").U16(sheet.version).U16(sheet.images.size());
    // Older versions have no field for this count, so their sheets must not contain true-colour
    // images.
    if (sheet.version >= 0x200) out.U16(sheet.trueColorImages.size());
    for (const auto& image : sheet.images) AddImage(out, image, sheet.version);
    for (const Picture& picture : sheet.trueColorImages) AddTrueColorImage(out, picture);
    // The palette comes last and has a fixed size of 256 * 4 = 1024 bytes.
    if (sheet.version >= 0x101) out.Bytes(WritePalette(sheet.colors));
    return out.GetBytes();
}

std::string WritePalette(const Colors& colors) {
    StringWriter out;
    for (const std::uint32_t color : colors)
        out.U8(color >> 16 & 255).U8(color >> 8 & 255).U8(color & 255).U8(0);
    return out.GetBytes();
}

std::string WriteActions(const ActionFile& file) {
    StringWriter out;
    out.Bytes("AC").U16(file.version).U16(file.actions.size()).Skip(10);
    for (const auto& motions : file.actions) {
        out.U32(motions.size());
        for (const ActionMotion& motion : motions) AddMotion(out, motion, file.version);
    }
    if (file.version >= 0x201) {
        out.U32(file.events.size());
        for (const std::string& name : file.events) out.FixedText(name, 40);
    }
    if (file.version >= 0x202) {
        // No count is stored, so there must be exactly one delay for each action. With three
        // actions and the single delay 6, the file gets 6, 4, 4.
        for (std::size_t i = 0; i < file.actions.size(); ++i)
            out.F32(i < file.delays.size() ? file.delays[i] : 4);
    }
    return out.GetBytes();
}

std::string WriteLayerOrder(const std::vector<std::vector<std::vector<LayerFrame>>>& layers, float version) {
    StringWriter out;
    // The header holds the index of the last layer, not the count: body and head give 1.
    out.F32(version).U32(0).U32(static_cast<std::int64_t>(layers.size()) - 1);
    for (const auto& actions : layers) {
        out.U32(actions.size());
        for (const auto& frames : actions) out.U32(frames.size()).Records(frames);
    }
    return out.GetBytes();
}
