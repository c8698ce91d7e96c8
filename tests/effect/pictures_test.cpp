// Shows what effects look like. Nothing is checked: look at the picture.
//
//     EFFECTS=365,400-405 PICTURES=/tmp build/test/tests/effect_tests --gtest_filter=EffectPictures.*
//
// writes /tmp/effects_365.png: a row for each effect, on a character; from left to right the ticks of TICKS
// ("5,20,45,90"). ON=monster plays it on the monster beside him, DISTANCE=500 looks from farther away, AIM=1
// aims it at the monster, AIM=3,0,0 at that place, LEVEL=5 gives it that level, PARTICLES=1 shows those that
// the effect manager runs, HAT=2 puts one on the character, BETWEEN=8 shows all so many milliseconds before
// the end of their tick. Up to six effects make a picture.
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
constexpr int kWidth = 400, kHeight = 340, kRowsInPicture = 6;  // of the part around the owner

std::string Setting(const char* name, const char* usual) {
    const char* value = std::getenv(name);
    return value != nullptr ? value : usual;
}

std::vector<int> ReadNumbers(const std::string& text) {  // "3,5-7"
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

// What is seen in the next tick.
std::vector<std::uint32_t> DrawNextFrame(MeadowScene& scene) {
    const int between = std::atoi(Setting("BETWEEN", "0").c_str());
    StartFrameTimer(60);
    if (between > 0) scene.DrawFrame();  // from there it is on its way
    scene.Tick();
    TestClock::now -= between;
    GetFrameTicks();
    std::vector<std::uint32_t> picture = scene.DrawFrame();
    TestClock::now += between;
    return picture;
}

// Its pictures at these ticks, in one row.
void Show(MeadowScene& scene, int id, const std::vector<int>& ticks, std::vector<std::uint32_t>& sheet,
          int row) {
    CAbleToMakeEffect* owner = scene.player;
    if (Setting("ON", "") == "monster") owner = scene.monster;
    scene.player->SetColor(255, 255, 255, 255);
    const bool isParticles = std::getenv("PARTICLES") != nullptr;
    if (isParticles) g_effectMgr.LaunchEffect(0, id, owner->m_pos);
    CVexEffect* effect = isParticles ? nullptr : owner->LaunchEffect(id);
    if (effect != nullptr) effect->m_level = std::atoi(Setting("LEVEL", "0").c_str());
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
    const std::vector<int> ids = ReadNumbers(Setting("EFFECTS", ""));
    if (ids.empty()) GTEST_SKIP() << "EFFECTS names none";
    const std::vector<int> ticks = ReadNumbers(Setting("TICKS", "5,20,45,90"));
    MeadowScene scene(kScreenWidth, kScreenHeight);
    scene.view.m_targetDistance = static_cast<float>(std::atof(Setting("DISTANCE", "300").c_str()));
    scene.player->SetAccessory2Res(std::atoi(Setting("HAT", "0").c_str()));
    for (int i = 0; i < 40; ++i) scene.Tick();  // the models come in
    for (std::size_t first = 0; first < ids.size(); first += kRowsInPicture) {
        const int rows = static_cast<int>(std::min<std::size_t>(ids.size() - first, kRowsInPicture));
        const int width = kWidth * static_cast<int>(ticks.size()), height = kHeight * rows;
        std::vector<std::uint32_t> sheet(std::size_t{1} * width * height);
        std::string shown;
        for (int row = 0; row < rows; ++row) {
            Show(scene, ids[first + row], ticks, sheet, row);
            shown += " " + std::to_string(ids[first + row]);
        }
        const std::string file = Setting("PICTURES", ".") + "/effects_" + std::to_string(ids[first]) + ".png";
        SavePng(file, width, height, sheet);
        std::printf("%s:%s\n", file.c_str(), shown.c_str());
    }
}
