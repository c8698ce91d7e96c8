// The pictures behind the windows of the login, and those that are shown while a map loads.
#include <array>
#include <future>

#include "sample/game/game_files.h"
#include "sample/game/landscape.h"
#include "sample/game/parts.h"

namespace {

// The size of each wallpaper. The title and the notices are centred by kWidth, but their heights
// are fixed numbers that suit this size.
constexpr int kWidth = 1024, kHeight = 768;

// clang-format off
constexpr Mood kMorning = {
    .skyTop = {0.30f, 0.50f, 0.80f}, .skyMiddle = {0.56f, 0.74f, 0.92f}, .skyLow = {0.98f, 0.89f, 0.78f},
    .sun = {1.0f, 0.90f, 0.68f}, .sunAt = {0.80f, 0.30f}, .sunSize = 26,
    .cloud = {0.80f, 0.82f, 0.90f}, .clouds = 0.42f,
    .mountains = {0.26f, 0.46f, 0.56f}, .haze = {0.74f, 0.85f, 0.97f},
    .grassLit = {0.66f, 0.80f, 0.42f}, .grassShade = {0.25f, 0.45f, 0.30f},
    .leavesLit = {0.62f, 0.78f, 0.38f}, .leavesShade = {0.14f, 0.33f, 0.27f},
    .stars = 0, .seed = 11,
};
// Used for three pictures: the character selection, the second notice and one of the loading
// screens. A change here shows in all three.
constexpr Mood kEvening = {
    .skyTop = {0.27f, 0.28f, 0.55f}, .skyMiddle = {0.66f, 0.47f, 0.66f}, .skyLow = {1.0f, 0.74f, 0.55f},
    .sun = {1.0f, 0.72f, 0.48f}, .sunAt = {0.42f, 0.49f}, .sunSize = 30,
    .cloud = {0.52f, 0.42f, 0.62f}, .clouds = 0.5f,
    .mountains = {0.30f, 0.27f, 0.45f}, .haze = {0.83f, 0.62f, 0.66f},
    .grassLit = {0.55f, 0.55f, 0.36f}, .grassShade = {0.20f, 0.25f, 0.30f},
    .leavesLit = {0.62f, 0.52f, 0.34f}, .leavesShade = {0.14f, 0.17f, 0.27f},
    .stars = 0.25f, .seed = 23,
};
constexpr Mood kNight = {
    .skyTop = {0.05f, 0.08f, 0.22f}, .skyMiddle = {0.11f, 0.17f, 0.36f}, .skyLow = {0.28f, 0.38f, 0.56f},
    .sun = {0.80f, 0.88f, 1.0f}, .sunAt = {0.70f, 0.17f}, .sunSize = 30,
    .cloud = {0.16f, 0.21f, 0.38f}, .clouds = 0.3f,
    .mountains = {0.10f, 0.15f, 0.28f}, .haze = {0.27f, 0.36f, 0.54f},
    .grassLit = {0.22f, 0.36f, 0.38f}, .grassShade = {0.06f, 0.12f, 0.20f},
    .leavesLit = {0.22f, 0.36f, 0.40f}, .leavesShade = {0.04f, 0.09f, 0.17f},
    .stars = 1, .seed = 5,
};
constexpr Mood kNoon = {
    .skyTop = {0.22f, 0.47f, 0.82f}, .skyMiddle = {0.45f, 0.69f, 0.93f}, .skyLow = {0.82f, 0.92f, 0.98f},
    .sun = {1.0f, 0.98f, 0.90f}, .sunAt = {0.30f, 0.08f}, .sunSize = 20,
    .cloud = {0.78f, 0.84f, 0.93f}, .clouds = 0.62f,
    .mountains = {0.30f, 0.46f, 0.50f}, .haze = {0.76f, 0.87f, 0.95f},
    .grassLit = {0.62f, 0.82f, 0.40f}, .grassShade = {0.20f, 0.46f, 0.28f},
    .leavesLit = {0.50f, 0.74f, 0.34f}, .leavesShade = {0.10f, 0.33f, 0.24f},
    .stars = 0, .seed = 42,
};
// clang-format on

// Writes the name of the game in golden letters.
void WriteTitle(Painter& painter) {
    constexpr const char* kFace = "Noto Serif Display, Noto Serif, DejaVu Serif";
    // At this position, small screens show the whole title, too.
    constexpr float kMiddle = kWidth / 2.0f, kTop = 182, kSize = 96;
    // A soft shadow from 35 faint copies. Each has an alpha of only 0x0c, or 12 of 255, but they
    // add up where they overlap, so the shadow is densest near the letters. The fifth direction
    // reaches further down, up to 7 * 1.6 = 11.2 pixels.
    for (int i = 7; i >= 1; --i) {
        const auto away = static_cast<float>(i);
        for (const Vec2 side : {Vec2{-1, 0}, Vec2{1, 0}, Vec2{0, -1}, Vec2{0, 1}, Vec2{0, 1.6f}})
            painter.DrawText(kMiddle + side.x * away, kTop + side.y * away, "Vexholme", kSize, 0x0c1c2c60,
                             Align::Center, true, kFace);
    }
    // The outline is made of opaque copies, shifted by 2 pixels in eight directions. Diagonally,
    // 1.4 each way is also a distance of about 2. The ninth copy, 3.4 further down, makes the
    // lower edge thicker.
    for (const Vec2 side : {Vec2{-2, 0}, Vec2{2, 0}, Vec2{0, -2}, Vec2{0, 2}, Vec2{-1.4f, -1.4f},
                            Vec2{1.4f, 1.4f}, Vec2{-1.4f, 1.4f}, Vec2{1.4f, -1.4f}, Vec2{0, 3.4f}})
        painter.DrawText(kMiddle + side.x, kTop + side.y, "Vexholme", kSize, 0xff2c3a72, Align::Center, true,
                         kFace);
    // The golden letters come last, because they have to cover the middle of the outline.
    painter.DrawText(kMiddle, kTop, "Vexholme", kSize, 0xfffff3cf, Align::Center, true, kFace);
}

// A text to which the player has to agree. It is written on the upper half of the image, because the game
// covers the lower half with a box that asks whether the player agrees.
struct Notice {
    const char* title;
    // Needs all three lines: a missing one would be a null pointer, which WriteNotice passes on as
    // a text.
    std::array<const char*, 3> lines;
};
constexpr Notice kPlayersNotice{"Before you play",
                                {"Be as kind to the others on the meadow as you are to your guests.",
                                 "Rest your eyes now and then: the hares won't run away.",
                                 "What you do here is forgotten when the servers end."}};
constexpr Notice kReplayNotice{"Before you watch",
                               {"A recording shows all that was said and done around a player,",
                                "also by others, who didn't know that you would see it.",
                                "Keep it to yourself, unless they let you show it."}};

// Draws a sheet of paper with a frame, a title and the three lines. The box reaches from y = 96 to
// y = 348 and so stays within the upper half, which ends at 384.
void WriteNotice(Painter& painter, const Notice& notice) {
    constexpr float kLeft = 132, kTop = 96, kBoxWidth = kWidth - 2 * kLeft, kBoxHeight = 252;
    constexpr Color kPaper = 0xf4fffaf0, kInk = 0xff3a3148, kFrame = 0xff8f7fa8;
    painter.Fill(Box(kLeft, kTop, kBoxWidth, kBoxHeight, 14), kFrame);
    // The paper is 2 pixels smaller on each side, which leaves the frame visible around it. Its
    // corners are rounder by 2 less, so both curves run in parallel.
    painter.Fill(Box(kLeft + 2, kTop + 2, kBoxWidth - 4, kBoxHeight - 4, 12), kPaper);
    painter.DrawText(kWidth / 2.0f, kTop + 38, notice.title, 34, kInk, Align::Center, true,
                     "Noto Serif, DejaVu Serif");
    float y = kTop + 110;
    for (const char* line : notice.lines) {
        painter.DrawText(kWidth / 2.0f, y, line, 21, kInk, Align::Center);
        y += 42;
    }
}

}  // namespace

void AddWallpapers(GameFiles& files) {
    struct Wallpaper {
        const char* name;
        // A reference, so a mood has to outlive the table. The moods above are constants of the
        // whole program.
        const Mood& mood;
        bool hasTitle = false;
        // Null if the picture shows no notice.
        const Notice* notice = nullptr;
    };
    // Must be declared before `pictures`. The threads read this table, and if something throws,
    // the futures are destroyed first and wait for their threads, so the table is still there.
    constexpr Wallpaper kWallpapers[] = {
        {"login_interface\\title.bmp", kMorning, true},
        {"login_interface\\select.bmp", kEvening},
        {"login_interface\\warning.bmp", kNight, false, &kPlayersNotice},
        {"login_interface\\warning2.bmp", kEvening, false, &kReplayNotice},
        {"loading00.jpg", kNoon},
        {"loading01.jpg", kEvening},
    };
    std::vector<std::future<std::string>> pictures;
    for (const Wallpaper& wallpaper : kWallpapers) {
        // Each picture is painted on its own thread. The captured reference leads to the element
        // of the table, so it stays valid after this round of the loop.
        pictures.push_back(std::async(std::launch::async, [&wallpaper] {
            Painter painter = PaintLandscape(wallpaper.mood, kWidth, kHeight);
            if (wallpaper.hasTitle) WriteTitle(painter);
            if (wallpaper.notice != nullptr) WriteNotice(painter, *wallpaper.notice);
            // The ending of the name decides the format, so the name and the content can't
            // disagree.
            const bool isJpg = std::string_view(wallpaper.name).ends_with(".jpg");
            return isJpg ? WriteJpg(painter.GetColorKeyedPicture())
                         : WriteBmp(painter.GetColorKeyedPicture());
        }));
    }
    // Only this thread touches `files`, so it needs no lock. The pictures are added in the order
    // of the table, whichever is finished first. get() waits for the picture and throws here what
    // its thread has thrown.
    for (std::size_t i = 0; i < pictures.size(); ++i)
        files.Add(std::string("texture\\유저인터페이스\\") + kWallpapers[i].name, pictures[i].get());
}
