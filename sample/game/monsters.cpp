// The creatures of the meadow, of the same clay as the people: a hare (class 1063), which can be tamed, a
// beetle (1064) and a snail (1065); and the homunculus (6001).
#include <algorithm>
#include <cmath>
#include <future>
#include <string>
#include <vector>

#include "sample/game/doll.h"
#include "sample/game/game_files.h"
#include "sample/game/parts.h"
#include "sample/writers/sprite_writer.h"

namespace {

enum class Act { Stand, Walk, Attack, Flinch, Die, Jump, Strike, Rest, Bow };
struct ActRow {
    Act act;
    int frames;
    float delay;  // ticks of 24 ms between them
};
// In the order of the files.
constexpr ActRow kActs[] = {
    {Act::Stand, 4, 8}, {Act::Walk, 6, 4},   {Act::Attack, 5, 4}, {Act::Flinch, 3, 4}, {Act::Die, 4, 5},
    {Act::Jump, 5, 4},  {Act::Strike, 5, 4}, {Act::Rest, 4, 10},  {Act::Bow, 4, 6},
};
constexpr int kPlainActs = 5;  // only companions know the others
constexpr int kBlowFrame = 2;

// What a model bends by in one frame.
struct Bend {
    float up = 0, forward = 0;
    float step = 0;    // -1 to 1: the legs
    float breath = 0;  // 0 to 1
    bool lies = false;
};

Bend BendOf(Act act, int frame) {
    const ActRow& row = kActs[static_cast<int>(act)];
    const float phase = static_cast<float>(frame) / static_cast<float>(row.frames);
    const float wave = std::sin(2 * kPi * phase);
    switch (act) {
        case Act::Stand: return {.breath = 0.5f + wave / 2};
        case Act::Walk: return {.up = std::max(0.0f, wave), .step = wave};
        case Act::Attack:
            return {.up = frame == 1 ? 0.5f : 0, .forward = frame == kBlowFrame ? 1 : wave * 0.4f};
        case Act::Flinch: return {.up = 0.2f, .forward = -0.6f};
        case Act::Die: return {.forward = frame == 0 ? -0.6f : 0, .lies = frame > 1};
        case Act::Jump: return {.up = 2 * std::max(0.0f, std::sin(kPi * phase)), .step = wave};
        case Act::Strike: return {.up = 0.8f, .forward = frame == kBlowFrame ? 1 : wave * 0.4f};
        case Act::Rest: return {.up = -0.4f, .breath = 0.5f + wave / 2};
        case Act::Bow: return {.forward = std::sin(kPi * phase), .breath = 1};
    }
    return {};
}

void AddHare(Doll& doll, const Bend& bend) {
    const Vec3 body{0, 12 + 7 * bend.up, 4 * bend.forward};
    const Vec3 head = body + Vec3{0, 11 + bend.breath, 7 + 2 * bend.forward};
    doll.Ball(body + Vec3{0, 0, -2}, {8.5f, 8.5f + bend.breath * 0.6f, 10}, Clay::Hair);
    doll.Ball(body + Vec3{0, -1, 5}, {6, 6.5f, 5}, Clay::White);
    doll.Ball(body + Vec3{0, 3, -12}, {3.6f, 3.6f, 3.6f}, Clay::White);
    doll.Ball(head, {6.6f, 6.2f, 6.8f}, Clay::Hair);
    doll.Ball(head + Vec3{0, -2, 5}, {3.4f, 2.6f, 2.8f}, Clay::White);
    doll.Ball(head + Vec3{0, -0.8f, 7.6f}, {1.1f, 0.9f, 0.8f}, Clay::Blush);
    for (const float side : {-1.0f, 1.0f}) {
        const Vec3 ear = head + Vec3{side * 3, 5, -1};
        doll.Limb(ear, ear + Vec3{side * 2.5f, 13 - 3 * bend.up, -3 - 4 * bend.up}, 2.4f, 1.7f, Clay::Hair);
        doll.Limb(ear + Vec3{0, 2, 1.3f}, ear + Vec3{side * 2, 10 - 3 * bend.up, -1.6f}, 1.3f, 0.9f,
                  Clay::Blush);
        doll.Ball(head + Vec3{side * 4.4f, 1, 4.4f}, {1.2f, 1.7f, 1.2f}, Clay::Eye);
        doll.Limb(body + Vec3{side * 6, -6, -4}, {side * 6.5f, 2.2f + 5 * bend.up, 4 - 9 * bend.up}, 3.6f,
                  2.6f, Clay::Hair);
        doll.Limb(body + Vec3{side * 3.6f, -4, 6}, {side * 3.6f, 2 + 6 * bend.up, 9 + 4 * bend.forward}, 2.2f,
                  2, Clay::Hair);
    }
}

void AddBeetle(Doll& doll, const Bend& bend) {
    const Vec3 body{0, 9 + bend.up, 5 * bend.forward};
    doll.Ball(body, {13, 8.5f + bend.breath * 0.5f, 15}, Clay::Green);
    doll.Limb(body + Vec3{0, 8.4f, -9}, body + Vec3{0, 8.4f, 8}, 0.9f, 0.9f, Clay::Leather);
    for (const Vec3 tuft : {Vec3{-6, 6.5f, -4}, Vec3{5, 7, 3}, Vec3{-2, 8, 6}, Vec3{6, 5.6f, -7}})
        doll.Ball(body + tuft, {3.4f, 2.4f, 3.4f}, Clay::Cloth);
    const Vec3 head = body + Vec3{0, -2, 14 + bend.forward};
    doll.Ball(head, {6, 5, 5}, Clay::Leather);
    for (const float side : {-1.0f, 1.0f}) {
        doll.Ball(head + Vec3{side * 3.2f, 2, 3.2f}, {1.3f, 1.5f, 1.2f}, Clay::Eye);
        doll.Limb(head + Vec3{side * 2, 3, 2}, head + Vec3{side * 6, 9, 7}, 0.8f, 0.6f, Clay::Leather);
        doll.Limb(head + Vec3{side * 3, -1, 4}, head + Vec3{side * 1.2f, -1, 9 + 2 * bend.forward}, 1.3f,
                  0.8f, Clay::Metal);
        for (int leg = -1; leg <= 1; ++leg) {
            const float swing = 3 * bend.step * side * (leg == 0 ? -1.0f : 1.0f);
            const float z = 8.0f * static_cast<float>(leg);
            const Vec3 knee = body + Vec3{side * 15, 0, z + swing};
            doll.Limb(body + Vec3{side * 9, -4, z}, knee, 1.6f, 1.3f, Clay::Leather);
            doll.Limb(knee, {side * 18, 1, z + 1.6f * swing}, 1.3f, 1, Clay::Leather);
        }
    }
}

void AddSnail(Doll& doll, const Bend& bend) {
    const float stretch = 2 * bend.step + 4 * bend.forward;
    const Vec3 shell{0, 19 + bend.breath, -4 + bend.forward};
    doll.Limb({0, 4, -18 - bend.step}, {0, 5, 12 + stretch}, 3.4f, 6, Clay::Skin);
    doll.Ball(shell, {9.5f, 14, 14}, Clay::Cloth2);
    for (const float side : {-1.0f, 1.0f}) {  // the turns of the shell
        constexpr int kBeads = 22;
        for (int i = 0; i < kBeads; ++i) {
            const float turn = 0.55f * static_cast<float>(i), reach = 12.0f - 0.5f * static_cast<float>(i);
            const float aside = 9.2f - 0.055f * reach * reach;
            doll.Ball(shell + Vec3{side * aside, reach * std::sin(turn), reach * std::cos(turn)},
                      {1.5f, 1.5f, 1.5f}, Clay::Trim);
        }
    }
    const Vec3 head{0, 13 + 2 * bend.up, 17 + stretch};
    doll.Limb({0, 5, 12 + stretch}, head, 5.4f, 4.6f, Clay::Skin);
    for (const float side : {-1.0f, 1.0f}) {
        const Vec3 eye = head + Vec3{side * 5, 10 - 4 * std::abs(bend.forward), 4};
        doll.Limb(head + Vec3{side * 2, 3, 1}, eye, 1.2f, 1, Clay::Skin);
        doll.Ball(eye, {2, 2.1f, 2}, Clay::White);
        doll.Ball(eye + Vec3{0, 0.2f, 1.5f}, {1, 1.2f, 0.9f}, Clay::Eye);
    }
}

// A bulb with leaves, on short legs.
void AddSprout(Doll& doll, const Bend& bend) {
    const Vec3 body{0, 13 + 7 * bend.up, 4 * bend.forward};
    doll.Ball(body, {9, 10.5f + bend.breath, 9}, Clay::Green);
    doll.Ball(body + Vec3{0, -1.5f, 4.5f}, {5.5f, 6, 5}, Clay::Trim);
    const Vec3 crown = body + Vec3{0, 9.5f + bend.breath, bend.forward};
    for (const float side : {-1.0f, 1.0f}) {
        const Vec3 tip = crown + Vec3{side * (10 + 2 * bend.step), 8 - 3 * bend.up, -2};
        doll.Limb(crown, tip, 1.4f, 3.4f, Clay::Cloth);
        doll.Ball(tip, {4.2f, 2.2f, 3.6f}, Clay::Cloth);
        doll.Ball(body + Vec3{side * 3.6f, 3, 7.6f}, {1.3f, 1.8f, 1.2f}, Clay::Eye);
        doll.Ball(body + Vec3{side * 5.8f, 0, 6.4f}, {1.6f, 1, 1}, Clay::Blush);
        doll.Limb(body + Vec3{side * 4, -8, 0}, {side * 4.4f, 2 + 5 * bend.up, 2 + 3 * side * bend.step},
                  2.4f, 2.8f, Clay::Wood);
        doll.Limb(body + Vec3{side * 8, -1, 3}, body + Vec3{side * 10, -2, 7 + 7 * bend.forward}, 1.5f, 2,
                  Clay::Cloth);
    }
    doll.Limb(crown, crown + Vec3{0, 7, -1}, 1.2f, 2.6f, Clay::Cloth);
}

struct Monster {
    const char* name;
    void (*add)(Doll&, const Bend&);
    std::uint32_t skin, hair, cloth, cloth2, trim;  // 0xRRGGBB
    bool hasTricks = false;
    const char* folder = "몬스터";
};
constexpr Monster kMonsters[] = {
    {"MEADOW_HARE", AddHare, 0xf0c8a8, 0xa9794d, 0x7ea04a, 0x5b5f78, 0xe9c25a, true},
    {"MOSS_BEETLE", AddBeetle, 0xf0c8a8, 0x8a6a48, 0x9fbe58, 0x5b5f78, 0xe9c25a},
    {"BROOK_SNAIL", AddSnail, 0xd8c08a, 0x8a6a48, 0x7ea04a, 0x4f86a8, 0xe6dcb0},
    {"LIF", AddSprout, 0xd8c08a, 0x8a6a48, 0xa6cf5c, 0x4f86a8, 0xf0e6b4, true, "homun"},
};

class MonsterPainter {
public:
    explicit MonsterPainter(const Monster& monster) : m_monster(monster) {
        Colors& colors = m_sheet.colors = PeopleColors();
        SetShades(colors, Clay::Skin, monster.skin);
        SetShades(colors, Clay::Hair, monster.hair);
        SetShades(colors, Clay::Cloth, monster.cloth);
        SetShades(colors, Clay::Cloth2, monster.cloth2);
        SetShades(colors, Clay::Trim, monster.trim);
        m_actions.events = {"atk"};
        for (const ActRow& row : kActs) {
            if (!monster.hasTricks && &row - kActs >= kPlainActs) break;
            for (int direction = 0; direction < kDirections; ++direction) AddAction(row, direction);
        }
    }

    void AddTo(GameFiles& files) const {
        const std::string name = std::string("sprite\\") + m_monster.folder + "\\" + m_monster.name;
        files.Add(name + ".spr", WriteSpriteSheet(m_sheet));
        files.Add(name + ".act", WriteActions(m_actions));
    }

private:
    void AddAction(const ActRow& row, int direction) {
        auto& motions = m_actions.actions.emplace_back();
        for (int frame = 0; frame < row.frames; ++frame) {
            ActionMotion& motion = motions.emplace_back();
            motion.clips.push_back(Paint(BendOf(row.act, frame), direction));
            if ((row.act == Act::Attack || row.act == Act::Strike) && frame == kBlowFrame) motion.event = 0;
        }
        m_actions.delays.push_back(row.delay);
    }

    ActionClip Paint(const Bend& bend, int direction) {
        Doll doll;
        m_monster.add(doll, bend);
        if (bend.lies) doll.LieDown();
        Doll::View view = doll.Render(static_cast<float>(direction));
        ActionClip clip{.x = view.x, .y = view.y, .image = static_cast<int>(m_sheet.images.size())};
        clip.width = view.image.width;
        clip.height = view.image.height;
        m_sheet.images.push_back(std::move(view.image));
        return clip;
    }

    const Monster& m_monster;
    SpriteSheet m_sheet;
    ActionFile m_actions;
};

}  // namespace

void AddMonsters(GameFiles& files) {
    std::vector<std::future<MonsterPainter>> painters;
    for (const Monster& monster : kMonsters)
        painters.push_back(std::async(std::launch::async, [&monster] { return MonsterPainter(monster); }));
    for (auto& painter : painters) painter.get().AddTo(files);
}
