// The mercenaries that players hire: an archer (classes 6017 to 6026), a spearman (6027 to 6036) and a
// swordsman (6037 to 6046). They have the same heads as players.
#include <cmath>
#include <future>
#include <string>
#include <vector>

#include "sample/game/game_files.h"
#include "sample/game/parts.h"
#include "sample/game/people.h"
#include "sample/game/picture_sprite.h"

namespace {

// Builds the bow around the second hand, upright whatever way the blade points. Each half runs
// from the grip over a middle point to a tip, with z falling from 1 to -1 to -7 relative to the
// hand, which gives the curve.
void AddBow(Doll& doll, const Joints& joints) {
    const Vec3 grip = joints.hands[1];
    const Vec3 bend{0, 0, 5};
    for (const float side : {-1.0f, 1.0f}) {
        const Vec3 middle = grip + Vec3{0, side * 9, -1}, tip = grip + Vec3{0, side * 17, -7};
        doll.AddLimb(grip + bend * 0.2f, middle, 1.5f, 1.3f, Material::Wood);
        doll.AddLimb(middle, tip, 1.3f, 0.7f, Material::Wood);
    }
    // The string joins the two tips, so its ends must match `tip` above for both sides.
    doll.AddLimb(grip + Vec3{0, -17, -7}, grip + Vec3{0, 17, -7}, 0.35f, 0.35f, Material::White);
}

// The shaft reaches from 16 behind the hand to 30 ahead, in multiples of joints.blade, and the
// head adds 8 more.
void AddSpear(Doll& doll, const Joints& joints) {
    const Vec3 hand = joints.hands[0], point = hand + joints.blade * 30;
    doll.AddLimb(hand - joints.blade * 16, point, 1, 1, Material::Wood);
    doll.AddLimb(point, point + joints.blade * 8, 2.3f, 0.3f, Material::Metal);
}

void AddSword(Doll& doll, const Joints& joints) {
    const Vec3 hand = joints.hands[0], guard = hand + joints.blade * 3;
    doll.AddLimb(hand - joints.blade * 2, guard, 1.2f, 1.2f, Material::Leather);
    doll.AddBall(guard, {3, 1.4f, 1.4f}, Material::Gold);
    doll.AddLimb(guard, guard + joints.blade * 24, 1.7f, 0.5f, Material::Metal);
}

struct Mercenary {
    const char* body;
    const char* weapon;
    bool isMale;
    Outfit outfit;
    void (*addWeapon)(Doll& doll, const Joints& joints);
};
// clang-format off
constexpr Mercenary kMercenaries[] = {
    {"여\\활용병", "활용병_활", false, {"", 0x4f8a6a, 0xb08c5a, 0xe9d48a, 0x80502c, 0x7a5230, 0.3f, kSleeves | kScarf},                         AddBow},
    {"남\\창용병", "창용병_창", true,  {"", 0x8a4a4a, 0x5b5f78, 0xe9c25a, 0x7a4a2c, 0x5a3d2c, 0.3f, kSleeves | kShoulderPlates},                AddSpear},
    {"남\\검용병", "검용병_검", true,  {"", 0x4a5a8a, 0x4b4f68, 0xd9c48a, 0x7a4a2c, 0x5a3d2c, 0.3f, kSleeves | kShoulderPlates | kBreastplate}, AddSword},
};
// clang-format on

// Adds the arrow that archers shoot. It has an action for each direction, beginning with south and then
// clockwise as seen from above.
void AddFlyingArrow(GameFiles& files) {
    // The farthest point, the tip, lies 11 + 2 = 13 from the middle, so the arrow fits into 32 by
    // 32 pixels at every angle.
    constexpr float kMiddle = 16, kHalf = 11;
    PictureSprite sprite;
    for (int direction = 0; direction < 8; ++direction) {
        const float angle = kPi * static_cast<float>(direction) / 4;
        // y grows downwards in the picture, so direction 0 gives ahead = (0, 1), south, and
        // direction 2 gives (-1, 0), west. `aside` is at a right angle to it.
        const Vec2 ahead{-std::sin(angle), std::cos(angle)}, aside{ahead.y, -ahead.x};
        const auto at = [&](float forward, float sideways) {
            return Vec2{kMiddle + forward * ahead.x + sideways * aside.x,
                        kMiddle + forward * ahead.y + sideways * aside.y};
        };
        Painter painter(32, 32);
        painter.Fill(Line(at(-kHalf, 0), at(kHalf - 3, 0), 1.6f), 0xff8a5a34);
        painter.Fill(Polygon({at(kHalf + 2, 0), at(kHalf - 4, 3), at(kHalf - 4, -3)}), 0xffc8d0dc);
        painter.Fill(Polygon({at(-kHalf, 3), at(-kHalf + 5, 0), at(-kHalf, -3)}), 0xffd0443c);
        sprite.BeginAction(4);
        sprite.AddFrame(painter, {kMiddle, kMiddle});
    }
    sprite.AddTo(files, "몬스터\\skel_archer_arrow");
}

}  // namespace

void AddMercenaries(GameFiles& files) {
    AddFlyingArrow(files);
    std::vector<std::future<FigureSprite>> bodies, weapons;
    for (const Mercenary& mercenary : kMercenaries) {
        const Colors colors = MakeOutfitColors(mercenary.outfit);
        // The task may refer to `mercenary`, which lives in a constant table, but needs its own
        // copy of `colors`, which ends with this round of the loop.
        bodies.push_back(std::async(std::launch::async, [&mercenary, colors] {
            return MakeFigureSprite(Layer::Body, colors, [&](const Joints& joints) {
                Doll doll;
                AddBody(doll, joints, mercenary.outfit, mercenary.isMale);
                return doll;
            });
        }));
        weapons.push_back(std::async(std::launch::async, [&mercenary, colors] {
            return MakeFigureSprite(Layer::Held, colors, [&](const Joints& joints) {
                Doll doll;
                mercenary.addWeapon(doll, joints);
                // The owner isn't part of the picture: as an occluder, the plain body with its
                // head hides what lies behind it of the weapon.
                Doll owner = MakePlainBody(joints);
                AddHead(owner, joints, 1, mercenary.isMale);
                doll.AddOccluder(owner);
                return doll;
            });
        }));
    }
    // Both lists were filled in the order of kMercenaries, so one index fits all three. Only this
    // thread adds the results to `files`; `get` waits for each task and passes on its exception.
    for (std::size_t i = 0; i < bodies.size(); ++i) {
        bodies[i].get().AddTo(files, std::string("인간족\\몸통\\") + kMercenaries[i].body);
        weapons[i].get().AddTo(files, std::string("인간족\\용병\\") + kMercenaries[i].weapon);
    }
}
