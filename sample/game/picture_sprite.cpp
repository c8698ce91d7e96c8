/*
 * Collects painted images and the animations that show them, then writes both as a sprite sheet
 * and an action file. An action must be begun before frames can be added, held or repeated, since
 * these steps work on the list of actions. Clips refer to images by their position in the sheet,
 * so images are only appended. For buttons, the sheet is rebuilt with a fixed palette at the time
 * of writing.
 */
#include "sample/game/picture_sprite.h"

#include "core/argb.h"
#include "core/spr_res.h"
#include "sample/game/game_files.h"

namespace {

// The palette mixes 6 levels of red, 7 of green and 6 of blue. Index 0 is transparent.
constexpr int kReds = 6, kGreens = 7, kBlues = 6;

// Rounds each channel to the nearest level. For 0xffff8000, the levels are 5, 3 and 0, so the
// index is 1 + (5 * 7 + 3) * 6 + 0 = 229. The highest index is 252, which fits in a byte.
std::uint8_t FindIndex(Color color) {
    const auto level = [color](int shift, int levels) {
        return (static_cast<int>(color >> shift & 0xff) * (levels - 1) + 127) / 255;
    };
    if (color >> 24 < 128) return 0;
    return static_cast<std::uint8_t>(1 + (level(16, kReds) * kGreens + level(8, kGreens)) * kBlues +
                                     level(0, kBlues));
}

// Reverses the numbering of FindIndex, so both must change together: entry 229 gets red 255, green
// 127 and blue 0.
Colors MakeColors() {
    Colors colors{};
    for (int i = 0; i < kReds * kGreens * kBlues; ++i) {
        const int red = i / (kGreens * kBlues) * 255 / (kReds - 1);
        const int green = i / kBlues % kGreens * 255 / (kGreens - 1), blue = i % kBlues * 255 / (kBlues - 1);
        colors[static_cast<std::size_t>(i) + 1] = Argb(0, red, green, blue);
    }
    return colors;
}

}  // namespace

void PictureSprite::BeginAction(float delay) {
    m_actions.actions.emplace_back();
    m_actions.delays.push_back(delay);
}

void PictureSprite::AddFrame(const Painter& painter, Vec2 origin) {
    ActionClip clip;
    clip.image = static_cast<int>(m_sheet.trueColorImages.size());
    clip.kind = kTrueColorImage;
    clip.width = painter.Width();
    clip.height = painter.Height();
    // Clips are placed by their middle. With a width of 32 and an origin of 4, x is 12.
    clip.x = painter.Width() / 2 - static_cast<int>(origin.x);
    clip.y = painter.Height() / 2 - static_cast<int>(origin.y);
    m_sheet.trueColorImages.push_back(painter.GetPicture());
    m_actions.actions.back().push_back({{clip}});
}

void PictureSprite::HoldFrame(int count) {
    auto& frames = m_actions.actions.back();
    // The frame that is already there counts too, so 3 adds two copies.
    frames.resize(frames.size() + count - 1, frames.back());
}

void PictureSprite::RepeatAction(int count) {
    m_actions.actions.resize(count, m_actions.actions.front());
    m_actions.delays.resize(count, m_actions.delays.front());
}

void PictureSprite::AddTo(GameFiles& files, const std::string& name) const {
    files.Add("sprite\\" + name + ".spr", WriteSpriteSheet(m_sheet));
    files.Add("sprite\\" + name + ".act", WriteActions(m_actions));
}

void PictureSprite::AddButtonTo(GameFiles& files, const std::string& name) const {
    SpriteSheet sheet{.colors = MakeColors()};
    for (const Picture& picture : m_sheet.trueColorImages) {
        SpriteSheet::Image& image = sheet.images.emplace_back(picture.width, picture.height);
        for (const Color color : picture.pixels) image.indexes.push_back(FindIndex(color));
    }
    // The images keep their order, so the image numbers in the clips stay valid and just the kind
    // changes.
    ActionFile actions = m_actions;
    for (auto& action : actions.actions) {
        for (ActionMotion& motion : action) {
            for (ActionClip& clip : motion.clips) clip.kind = kPaletteImage;
        }
    }
    files.Add("sprite\\" + name + ".spr", WriteSpriteSheet(sheet));
    files.Add("sprite\\" + name + ".act", WriteActions(actions));
}
