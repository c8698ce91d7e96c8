// The monsters of the meadow, which are modelled like the people: a hare (class 1063), which can be tamed, a
// beetle (1064) and a snail (1065). Also the homunculus (6001).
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

// The values serve as indexes into kMonsterMotions, so both must keep the same order.
enum class MonsterMotion { Stand, Walk, Attack, Flinch, Die, Jump, Strike, Rest, Bow };
struct MonsterMotionRow {
    MonsterMotion act;
    int frames;
    float delay;  // The time between two frames, in units of 24 milliseconds.
};
// The actions, in the order in which sprite files store them.
constexpr MonsterMotionRow kMonsterMotions[] = {
    {MonsterMotion::Stand, 4, 8},  {MonsterMotion::Walk, 6, 4},  {MonsterMotion::Attack, 5, 4},
    {MonsterMotion::Flinch, 3, 4}, {MonsterMotion::Die, 4, 5},   {MonsterMotion::Jump, 5, 4},
    {MonsterMotion::Strike, 5, 4}, {MonsterMotion::Rest, 4, 10}, {MonsterMotion::Bow, 4, 6},
};
constexpr int kPlainMotions = 5;  // Monsters that can't become companions have only the first five motions.
// The frame, counted from 0, in which Attack and Strike reach furthest forward and carry the event
// `atk`. The pose and the event share it so that they stay together.
constexpr int kHitFrame = 2;

// How a model is bent in one frame.
struct MonsterPose {
    // Measures without a unit, which each model scales for itself: `up` goes from -0.4 at rest to
    // about 1.9 in a jump, `forward` from -0.6 when flinching to 1 in a hit.
    float up = 0, forward = 0;
    float step = 0;    // The position of the legs, from -1 to 1.
    float breath = 0;  // How far the body is expanded by breathing, from 0 to 1.
    bool lies = false;
};

MonsterPose GetMonsterPose(MonsterMotion act, int frame) {
    const MonsterMotionRow& row = kMonsterMotions[static_cast<int>(act)];
    // The phase stays below 1, since a phase of 1 would show frame 0 again and make a repeated
    // motion pause at its seam. Standing has the waves 0, 1, 0, -1 and so the breaths 0.5, 1, 0.5,
    // 0.
    const float phase = static_cast<float>(frame) / static_cast<float>(row.frames);
    const float wave = std::sin(2 * kPi * phase);
    switch (act) {
        case MonsterMotion::Stand: return {.breath = 0.5f + wave / 2};
        case MonsterMotion::Walk: return {.up = std::max(0.0f, wave), .step = wave};
        case MonsterMotion::Attack:
            // Over the five frames `forward` is about 0, 0.38, 1, -0.24, -0.38: a start, the hit,
            // and a swing back behind the resting place.
            return {.up = frame == 1 ? 0.5f : 0, .forward = frame == kHitFrame ? 1 : wave * 0.4f};
        case MonsterMotion::Flinch: return {.up = 0.2f, .forward = -0.6f};
        case MonsterMotion::Die: return {.forward = frame == 0 ? -0.6f : 0, .lies = frame > 1};
        case MonsterMotion::Jump: return {.up = 2 * std::max(0.0f, std::sin(kPi * phase)), .step = wave};
        case MonsterMotion::Strike: return {.up = 0.8f, .forward = frame == kHitFrame ? 1 : wave * 0.4f};
        case MonsterMotion::Rest: return {.up = -0.4f, .breath = 0.5f + wave / 2};
        case MonsterMotion::Bow: return {.forward = std::sin(kPi * phase), .breath = 1};
    }
    return {};
}

// The hare hops, so `step` isn't used and its gait comes from `up`. The head hangs on the body's
// position and the ears on the head's, so moving the body takes them along.
void AddHare(Doll& doll, const MonsterPose& pose) {
    const Vec3 body{0, 12 + 7 * pose.up, 4 * pose.forward};
    const Vec3 head = body + Vec3{0, 11 + pose.breath, 7 + 2 * pose.forward};
    doll.AddBall(body + Vec3{0, 0, -2}, {8.5f, 8.5f + pose.breath * 0.6f, 10}, Material::Hair);
    doll.AddBall(body + Vec3{0, -1, 5}, {6, 6.5f, 5}, Material::White);
    doll.AddBall(body + Vec3{0, 3, -12}, {3.6f, 3.6f, 3.6f}, Material::White);
    doll.AddBall(head, {6.6f, 6.2f, 6.8f}, Material::Hair);
    doll.AddBall(head + Vec3{0, -2, 5}, {3.4f, 2.6f, 2.8f}, Material::White);
    doll.AddBall(head + Vec3{0, -0.8f, 7.6f}, {1.1f, 0.9f, 0.8f}, Material::Blush);
    for (const float side : {-1.0f, 1.0f}) {
        const Vec3 ear = head + Vec3{side * 3, 5, -1};
        // The ears fold back as the hare rises: at `up` 1 the tips are 10 instead of 13 above
        // their roots, and 7 instead of 3 behind.
        doll.AddLimb(ear, ear + Vec3{side * 2.5f, 13 - 3 * pose.up, -3 - 4 * pose.up}, 2.4f, 1.7f,
                     Material::Hair);
        doll.AddLimb(ear + Vec3{0, 2, 1.3f}, ear + Vec3{side * 2, 10 - 3 * pose.up, -1.6f}, 1.3f, 0.9f,
                     Material::Blush);
        doll.AddBall(head + Vec3{side * 4.4f, 1, 4.4f}, {1.2f, 1.7f, 1.2f}, Material::Eye);
        // The feet are placed from the ground, not from the body. At `up` 1 the body rises by 7
        // but the hind foot only by 5, and it moves back from z 4 to -5, which stretches the leg.
        doll.AddLimb(body + Vec3{side * 6, -6, -4}, {side * 6.5f, 2.2f + 5 * pose.up, 4 - 9 * pose.up}, 3.6f,
                     2.6f, Material::Hair);
        doll.AddLimb(body + Vec3{side * 3.6f, -4, 6}, {side * 3.6f, 2 + 6 * pose.up, 9 + 4 * pose.forward},
                     2.2f, 2, Material::Hair);
    }
}

void AddBeetle(Doll& doll, const MonsterPose& pose) {
    const Vec3 body{0, 9 + pose.up, 5 * pose.forward};
    doll.AddBall(body, {13, 8.5f + pose.breath * 0.5f, 15}, Material::Green);
    doll.AddLimb(body + Vec3{0, 8.4f, -9}, body + Vec3{0, 8.4f, 8}, 0.9f, 0.9f, Material::Leather);
    for (const Vec3 tuft : {Vec3{-6, 6.5f, -4}, Vec3{5, 7, 3}, Vec3{-2, 8, 6}, Vec3{6, 5.6f, -7}})
        doll.AddBall(body + tuft, {3.4f, 2.4f, 3.4f}, Material::Cloth);
    const Vec3 head = body + Vec3{0, -2, 14 + pose.forward};
    doll.AddBall(head, {6, 5, 5}, Material::Leather);
    for (const float side : {-1.0f, 1.0f}) {
        doll.AddBall(head + Vec3{side * 3.2f, 2, 3.2f}, {1.3f, 1.5f, 1.2f}, Material::Eye);
        doll.AddLimb(head + Vec3{side * 2, 3, 2}, head + Vec3{side * 6, 9, 7}, 0.8f, 0.6f, Material::Leather);
        doll.AddLimb(head + Vec3{side * 3, -1, 4}, head + Vec3{side * 1.2f, -1, 9 + 2 * pose.forward}, 1.3f,
                     0.8f, Material::Metal);
        for (int leg = -1; leg <= 1; ++leg) {
            // The front and hind legs of one side swing with the middle leg of the other, so three
            // legs move against three. At `step` 0.87 the knee swings by 2.6 and the foot by 4.2.
            const float swing = 3 * pose.step * side * (leg == 0 ? -1.0f : 1.0f);
            const float z = 8.0f * static_cast<float>(leg);
            const Vec3 knee = body + Vec3{side * 15, 0, z + swing};
            doll.AddLimb(body + Vec3{side * 9, -4, z}, knee, 1.6f, 1.3f, Material::Leather);
            doll.AddLimb(knee, {side * 18, 1, z + 1.6f * swing}, 1.3f, 1, Material::Leather);
        }
    }
}

void AddSnail(Doll& doll, const MonsterPose& pose) {
    // Moves the front end of the foot, on which the head and eyes build. At `step` 0.87 the front
    // is at 13.7 and the rear at -18.9, so the snail lengthens and shrinks as it creeps.
    const float stretch = 2 * pose.step + 4 * pose.forward;
    const Vec3 shell{0, 19 + pose.breath, -4 + pose.forward};
    doll.AddLimb({0, 4, -18 - pose.step}, {0, 5, 12 + stretch}, 3.4f, 6, Material::Skin);
    doll.AddBall(shell, {9.5f, 14, 14}, Material::Cloth2);
    for (const float side : {-1.0f, 1.0f}) {  // The spiral on each side of the shell.
        constexpr int kBeads = 22;
        for (int i = 0; i < kBeads; ++i) {
            // The beads wind inwards for almost two turns: from reach 12 at the first to 1.5 at
            // the last, at an angle of 11.55 radians.
            const float turn = 0.55f * static_cast<float>(i), reach = 12.0f - 0.5f * static_cast<float>(i);
            const float aside = 9.2f - 0.055f * reach * reach;
            doll.AddBall(shell + Vec3{side * aside, reach * std::sin(turn), reach * std::cos(turn)},
                         {1.5f, 1.5f, 1.5f}, Material::Trim);
        }
    }
    const Vec3 head{0, 13 + 2 * pose.up, 17 + stretch};
    doll.AddLimb({0, 5, 12 + stretch}, head, 5.4f, 4.6f, Material::Skin);
    for (const float side : {-1.0f, 1.0f}) {
        // `abs` lowers the eyes both for a lunge and for a flinch: to 6 and 7.6 above the head
        // instead of 10.
        const Vec3 eye = head + Vec3{side * 5, 10 - 4 * std::abs(pose.forward), 4};
        doll.AddLimb(head + Vec3{side * 2, 3, 1}, eye, 1.2f, 1, Material::Skin);
        doll.AddBall(eye, {2, 2.1f, 2}, Material::White);
        doll.AddBall(eye + Vec3{0, 0.2f, 1.5f}, {1, 1.2f, 0.9f}, Material::Eye);
    }
}

// Adds a plant bulb with leaves and short legs.
void AddSprout(Doll& doll, const MonsterPose& pose) {
    const Vec3 body{0, 13 + 7 * pose.up, 4 * pose.forward};
    doll.AddBall(body, {9, 10.5f + pose.breath, 9}, Material::Green);
    doll.AddBall(body + Vec3{0, -1.5f, 4.5f}, {5.5f, 6, 5}, Material::Trim);
    // The bulb's top is at 10.5 + breath, so the crown stays 1 below it and the leaves don't come
    // loose when it breathes.
    const Vec3 crown = body + Vec3{0, 9.5f + pose.breath, pose.forward};
    for (const float side : {-1.0f, 1.0f}) {
        const Vec3 tip = crown + Vec3{side * (10 + 2 * pose.step), 8 - 3 * pose.up, -2};
        doll.AddLimb(crown, tip, 1.4f, 3.4f, Material::Cloth);
        doll.AddBall(tip, {4.2f, 2.2f, 3.6f}, Material::Cloth);
        doll.AddBall(body + Vec3{side * 3.6f, 3, 7.6f}, {1.3f, 1.8f, 1.2f}, Material::Eye);
        doll.AddBall(body + Vec3{side * 5.8f, 0, 6.4f}, {1.6f, 1, 1}, Material::Blush);
        doll.AddLimb(body + Vec3{side * 4, -8, 0}, {side * 4.4f, 2 + 5 * pose.up, 2 + 3 * side * pose.step},
                     2.4f, 2.8f, Material::Wood);
        doll.AddLimb(body + Vec3{side * 8, -1, 3}, body + Vec3{side * 10, -2, 7 + 7 * pose.forward}, 1.5f, 2,
                     Material::Cloth);
    }
    doll.AddLimb(crown, crown + Vec3{0, 7, -1}, 1.2f, 2.6f, Material::Cloth);
}

struct Monster {
    const char* name;
    void (*add)(Doll&, const MonsterPose&);
    std::uint32_t skin, hair, cloth, cloth2, trim;  // 0xRRGGBB
    bool isCompanion = false;
    const char* folder = "몬스터";
};
constexpr Monster kMonsters[] = {
    {"MEADOW_HARE", AddHare, 0xf0c8a8, 0xa9794d, 0x7ea04a, 0x5b5f78, 0xe9c25a, true},
    {"MOSS_BEETLE", AddBeetle, 0xf0c8a8, 0x8a6a48, 0x9fbe58, 0x5b5f78, 0xe9c25a},
    {"BROOK_SNAIL", AddSnail, 0xd8c08a, 0x8a6a48, 0x7ea04a, 0x4f86a8, 0xe6dcb0},
    {"LIF", AddSprout, 0xd8c08a, 0x8a6a48, 0xa6cf5c, 0x4f86a8, 0xf0e6b4, true, "homun"},
};

// Paints all images of one monster in its constructor and keeps them until AddTo writes them, so
// the painting can run in its own thread without touching the game files. It holds a reference to
// the Monster, which must outlive it.
class MonsterPainter {
public:
    explicit MonsterPainter(const Monster& monster) : m_monster(monster) {
        Colors& colors = m_sheet.colors = MakePeopleColors();
        // The common colours of people stay for the other materials, such as Eye and White; these
        // five are the monster's own.
        SetShades(colors, Material::Skin, monster.skin);
        SetShades(colors, Material::Hair, monster.hair);
        SetShades(colors, Material::Cloth, monster.cloth);
        SetShades(colors, Material::Cloth2, monster.cloth2);
        SetShades(colors, Material::Trim, monster.trim);
        m_actions.events = {"atk"};
        for (const MonsterMotionRow& row : kMonsterMotions) {
            // The address of the row gives its index, so `row` must be a reference into the table.
            // A monster that isn't a companion stops after Die.
            if (!monster.isCompanion && &row - kMonsterMotions >= kPlainMotions) break;
            // An action's number is the motion's index times kDirections plus the direction.
            for (int direction = 0; direction < kDirections; ++direction) AddAction(row, direction);
        }
    }

    void AddTo(GameFiles& files) const {
        const std::string name = std::string("sprite\\") + m_monster.folder + "\\" + m_monster.name;
        files.Add(name + ".spr", WriteSpriteSheet(m_sheet));
        files.Add(name + ".act", WriteActions(m_actions));
    }

private:
    // Adds one action together with its delay, so that both lists keep the same length and order.
    void AddAction(const MonsterMotionRow& row, int direction) {
        auto& motions = m_actions.actions.emplace_back();
        for (int frame = 0; frame < row.frames; ++frame) {
            ActionMotion& motion = motions.emplace_back();
            motion.clips.push_back(Paint(GetMonsterPose(row.act, frame), direction));
            // Event 0 is `atk`, the only name in m_actions.events.
            if ((row.act == MonsterMotion::Attack || row.act == MonsterMotion::Strike) && frame == kHitFrame)
                motion.event = 0;
        }
        m_actions.delays.push_back(row.delay);
    }

    ActionClip Paint(const MonsterPose& pose, int direction) {
        Doll doll;
        m_monster.add(doll, pose);
        if (pose.lies) doll.LieDown();
        Doll::View view = doll.Render(static_cast<float>(direction));
        // The number of images before this one is added is the index it will get. Its size must
        // also be read before the image is moved away.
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
    // `get` waits in the order of the table, so the files are added in a fixed order, however the
    // threads finish.
    for (auto& painter : painters) painter.get().AddTo(files);
}
