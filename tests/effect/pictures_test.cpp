// Draws effects into image files, so that a developer can look at them. Nothing is checked. For example,
//
//     EFFECTS=365,400-405 PICTURES=/tmp build/test/tests/effect_tests --gtest_filter=EffectPictures.*
//
// writes /tmp/effects_365.png and so on, with up to six effects in each image. An effect has a row, which
// shows it on a character at several ticks. These variables change what is drawn:
//
//     TICKS=5,20,45,90   the ticks, from left to right
//     ON=monster         draws the effect on the monster beside the character
//     LEVEL=5            the level of the effect
//     AIM=1              the monster is the effect's target
//     AIM=3,0,0          this position is the effect's target
//     PARTICLES=1        draws the effects that the effect manager runs
//     HAT=2              puts this hat on the character
//     DISTANCE=500       the distance of the camera
//     BETWEEN=8          draws the frames this many milliseconds before the end of their tick
#include <gtest/gtest.h>

#include <cstdlib>
#include <sstream>

#include "render/frame_timer.h"
#include "tests/support/meadow_scene.h"
#include "tests/support/png.h"
#include "world/effects/effect_mgr.h"
#include "world/effects/vex_effect.h"

namespace {

constexpr int kScreenWidth = 640, kScreenHeight = 480;
// The part of the frame around the owner, in pixels.
constexpr int kWidth = 400, kHeight = 340, kRowsInPicture = 6;

std::string GetSetting(const char* name, const char* usual) {
    const char* value = std::getenv(name);
    return value != nullptr ? value : usual;
}

std::vector<int> ReadNumbers(const std::string& text) {  // Reads numbers and ranges, as "3,5-7".
    std::vector<int> numbers;
    std::istringstream parts(text);
    for (std::string part; std::getline(parts, part, ',');) {
        const std::size_t dash = part.find('-');
        const int last = std::atoi(dash == part.npos ? part.c_str() : part.c_str() + dash + 1);
        for (int number = std::atoi(part.c_str()); number <= last; ++number) numbers.push_back(number);
    }
    return numbers;
}

void Paste(std::vector<std::uint32_t>& sheet, int sheetWidth, const std::vector<std::uint32_t>& picture,
           int column, int row) {
    constexpr int kLeft = (kScreenWidth - kWidth) / 2, kTop = 20;
    for (int y = 0; y < kHeight; ++y)
        std::copy_n(&picture[std::size_t{1} * (y + kTop) * kScreenWidth + kLeft], kWidth,
                    &sheet[(std::size_t{1} * row * kHeight + y) * sheetWidth + column * kWidth]);
}

// Runs a tick and returns the frame after it.
std::vector<std::uint32_t> DrawNextFrame(MeadowScene& scene) {
    const int between = std::atoi(GetSetting("BETWEEN", "0").c_str());
    StartFrameTimer(60);
    if (between > 0) scene.DrawFrame();  // The next frame is interpolated from this one.
    scene.Tick();
    TestClock::now -= between;
    GetFrameTicks();
    std::vector<std::uint32_t> picture = scene.DrawFrame();
    TestClock::now += between;
    return picture;
}

// Draws the effect at these ticks into one row of the sheet.
void DrawRow(MeadowScene& scene, int id, const std::vector<int>& ticks, std::vector<std::uint32_t>& sheet,
             int row) {
    CAbleToMakeEffect* owner = scene.player;
    if (GetSetting("ON", "") == "monster") owner = scene.monster;
    scene.player->SetColor(255, 255, 255, 255);
    const bool isParticles = std::getenv("PARTICLES") != nullptr;
    if (isParticles) g_effectMgr.LaunchEffect(0, id, owner->m_pos);
    CVexEffect* effect = isParticles ? nullptr : owner->LaunchEffect(id);
    if (effect != nullptr) effect->m_level = std::atoi(GetSetting("LEVEL", "0").c_str());
    if (effect != nullptr && std::getenv("AIM") != nullptr) {
        Vec3 target;
        if (std::sscanf(std::getenv("AIM"), "%f,%f,%f", &target.x, &target.y, &target.z) != 3)
            target = scene.monster->m_pos;
        effect->SetTarget(target);
        effect->m_targetId = scene.monster->m_gid;
    }
    int tick = 0;
    for (std::size_t i = 0; i < ticks.size(); ++i) {
        for (; tick < ticks[i] - 1; ++tick) scene.Tick();
        Paste(sheet, kWidth * static_cast<int>(ticks.size()), DrawNextFrame(scene), static_cast<int>(i), row);
        ++tick;
    }
    owner->ReleaseAllEffects();
    g_effectMgr.DeleteAll();
    for (int i = 0; i < 3; ++i) scene.Tick();
}

}  // namespace

TEST(EffectPictures, Show) {
    const std::vector<int> ids = ReadNumbers(GetSetting("EFFECTS", ""));
    if (ids.empty()) GTEST_SKIP() << "EFFECTS names none";
    const std::vector<int> ticks = ReadNumbers(GetSetting("TICKS", "5,20,45,90"));
    MeadowScene scene(kScreenWidth, kScreenHeight);
    scene.view.m_targetDistance = static_cast<float>(std::atof(GetSetting("DISTANCE", "300").c_str()));
    scene.player->SetAccessory2Res(std::atoi(GetSetting("HAT", "0").c_str()));
    for (int i = 0; i < 40; ++i) scene.Tick();  // Until the models are loaded.
    for (std::size_t first = 0; first < ids.size(); first += kRowsInPicture) {
        const int rows = static_cast<int>(std::min<std::size_t>(ids.size() - first, kRowsInPicture));
        const int width = kWidth * static_cast<int>(ticks.size()), height = kHeight * rows;
        std::vector<std::uint32_t> sheet(std::size_t{1} * width * height);
        std::string shown;
        for (int row = 0; row < rows; ++row) {
            DrawRow(scene, ids[first + row], ticks, sheet, row);
            shown += " " + std::to_string(ids[first + row]);
        }
        const std::string file =
            GetSetting("PICTURES", ".") + "/effects_" + std::to_string(ids[first]) + ".png";
        SavePng(file, width, height, sheet);
        std::printf("%s:%s\n", file.c_str(), shown.c_str());
    }
}
