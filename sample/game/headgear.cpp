// Headgear: hats, ribbons, glasses and the like.
#include <cmath>
#include <future>

#include "sample/game/game_files.h"
#include "sample/game/head.h"
#include "sample/game/parts.h"

namespace {

// A ball pressed flat. With radius 24 and height 1.6, it reaches 24 to each side but only 22.56 to
// the front and back.
void AddBrim(Doll& doll, Vec3 middle, float radius, float height, Material material) {
    doll.AddBall(middle, {radius, height, radius * 0.94f}, material);
}

// The bow sits to the left of the crown. On each side of the knot, a limb that widens from 1.6 to
// 4.2 makes a loop, and a thinner one makes a hanging end.
void MakeRibbon(Doll& doll, const HeadShape& head) {
    const Vec3 knot = head.At(38, 62, 2.5f);
    for (const float side : {-1.0f, 1.0f}) {
        doll.AddLimb(knot, knot + Vec3{side * 7, 3.5f, 0}, 1.6f, 4.2f, Material::Red);
        doll.AddLimb(knot, knot + Vec3{side * 5, -6, 1}, 1.4f, 1.8f, Material::Red);
    }
    doll.AddBall(knot + Vec3{0, 0.3f, 1.5f}, {2.4f, 2.4f, 2.2f}, Material::Trim);
}

void MakeStrawHat(Doll& doll, const HeadShape& head) {
    const Vec3 middle = head.center + Vec3{0, 7.5f, -0.5f};
    AddBrim(doll, middle, 24, 1.6f, Material::Gold);
    doll.AddBall(middle + Vec3{0, 2, 0}, {15.4f, 11.5f, 14.8f}, Material::Gold);
    // The band is a flatter ball than the dome of the hat, but 0.5 wider. It therefore shows as a
    // ring around the dome.
    doll.AddBall(middle + Vec3{0, 1.4f, 0}, {15.9f, 3, 15.3f}, Material::Red);
}

void MakeGlasses(Doll& doll, const HeadShape& head) {
    for (const float side : {-1.0f, 1.0f}) {
        const Vec3 glass = head.At(side * 25, -6, 2.2f);
        for (int i = 0; i < 24; ++i) {
            const float angle = static_cast<float>(i) * kPi / 12;
            // The left and right edges of the rim go back by up to 0.6, so that the rim follows
            // the curve of the face.
            doll.AddBall(glass + Vec3{4.4f * std::cos(angle), 4.2f * std::sin(angle),
                                      -std::abs(std::cos(angle)) * 0.6f},
                         {0.9f, 0.9f, 0.9f}, Material::Eye);
        }
        doll.AddLimb(glass + Vec3{side * 4.2f, 0.5f, -0.6f}, head.center + Vec3{side * 15.6f, 0, 0}, 0.8f,
                     0.8f, Material::Eye);
    }
    doll.AddLimb(head.At(-9, -4, 2.6f), head.At(9, -4, 2.6f), 0.7f, 0.7f, Material::Eye);
}

void MakeCatEars(Doll& doll, const HeadShape& head) {
    for (const float side : {-1.0f, 1.0f}) {
        const Vec3 root = head.At(side * 90, 52, 0.5f);
        doll.AddLimb(root, root + Vec3{side * 2.6f, 9.5f, 0}, 5.6f, 0.9f, Material::Eye);
        // The inner ear begins 3.4 in front of the outer one. Otherwise the larger outer ear would
        // cover it.
        doll.AddLimb(root + Vec3{0, 0.5f, 3.4f}, root + Vec3{side * 2, 6.5f, 1.8f}, 3.2f, 0.7f,
                     Material::Blush);
    }
}

void MakeWreath(Doll& doll, const HeadShape& head) {
    constexpr Material kFlowers[] = {Material::White, Material::Red, Material::Gold};
    for (int i = 0; i < 36; ++i) {
        const auto around = static_cast<float>(i * 10);
        doll.AddBall(head.At(around, 34, 2.4f), {2.3f, 2, 2.3f}, Material::Green);
        // Every fourth ball carries a flower, which makes nine, and `i / 4 % 3` goes through the
        // three colours. For example, ball 20 has flower 5, and 5 % 3 = 2 is gold.
        if (i % 4 == 0) doll.AddBall(head.At(around, 37, 4), {2.6f, 2.6f, 2.6f}, kFlowers[i / 4 % 3]);
    }
}

void MakeWizardHat(Doll& doll, const HeadShape& head) {
    const Vec3 middle = head.center + Vec3{0, 8, -0.5f};
    AddBrim(doll, middle, 22, 1.7f, Material::Cloth);
    doll.AddLimb(middle + Vec3{0, 2, 0}, middle + Vec3{1, 16, -1}, 14, 6.5f, Material::Cloth);
    // Begins where the lower cone ends and with the same radius, 6.5, so the bend has no step.
    doll.AddLimb(middle + Vec3{1, 16, -1}, middle + Vec3{7, 25, -3}, 6.5f, 1.5f, Material::Cloth);
    doll.AddBall(middle + Vec3{0, 2.2f, 0}, {15.2f, 2.6f, 14.8f}, Material::Gold);
}

void MakeHelmet(Doll& doll, const HeadShape& head) {
    const Vec3 middle = head.center + Vec3{0, 5.5f, -1};
    doll.AddBall(middle, {17, 13.8f, 16.4f}, Material::Metal);
    doll.AddBall(middle + Vec3{0, 0.5f, 0}, {17.6f, 2.4f, 17}, Material::Gold);
    doll.AddCloth(head.At(0, 40, 4), head.At(0, 0, 3), {1.8f, 1.5f}, {1.4f, 1.5f}, Material::Metal);
    // The plume runs from the front to the back. The sine raises its middle: the height is 14 at
    // the first ball, about 16.5 at the sixth and about 15.1 at the last.
    for (int i = 0; i < 9; ++i)
        doll.AddBall(middle + Vec3{0, 14 + 2.5f * std::sin(static_cast<float>(i) / 3),
                                   6 - 2.5f * static_cast<float>(i)},
                     {2, 4.4f, 2.4f}, Material::Red);
}

void MakeCrown(Doll& doll, const HeadShape& head) {
    const Vec3 middle = head.center + Vec3{0, 12, -1};
    for (int i = 0; i < 40; ++i) {
        const float angle = static_cast<float>(i) * kPi / 20;
        const Vec3 rim = middle + Vec3{11.5f * std::sin(angle), 0, 11 * std::cos(angle)};
        // Eight limbs make one section: a point of 9, then limbs of 5, with one of 4 halfway to
        // the next point. Forty limbs give five points, each with a red jewel.
        const float tall = i % 8 == 0 ? 9.0f : i % 8 == 4 ? 4.0f : 5.0f;
        doll.AddLimb(rim, rim + Vec3{std::sin(angle), tall, std::cos(angle)}, 1.7f, i % 8 == 0 ? 0.8f : 1.2f,
                     Material::Gold);
        if (i % 8 == 0)
            doll.AddBall(rim + Vec3{1.4f * std::sin(angle), 2, 1.4f * std::cos(angle)}, {1.7f, 1.8f, 1.7f},
                         Material::Red);
    }
}

// Makes a chick that sits on the head. The game shows it for all headgear that has no sprite.
void MakeChick(Doll& doll, const HeadShape& head) {
    // The body reaches 6.5 below its middle, down to 12.5, while the head is 14.2 high. The chick
    // thus sinks in a little and does not float.
    const Vec3 middle = head.center + Vec3{0, 19, -1};
    doll.AddBall(middle, {8.5f, 6.5f, 9}, Material::Gold);
    doll.AddBall(middle + Vec3{0, 8, 4}, {6.2f, 6, 6}, Material::Gold);
    doll.AddLimb(middle + Vec3{0, 7, 9}, middle + Vec3{0, 6.4f, 12.5f}, 1.8f, 0.7f, Material::Trim);
    doll.AddLimb(middle + Vec3{0, 2, -7}, middle + Vec3{0, 5, -12}, 4, 1, Material::Gold);
    for (const float side : {-1.0f, 1.0f}) {
        doll.AddBall(middle + Vec3{side * 3, 9, 8.8f}, {1.1f, 1.3f, 1.1f}, Material::Eye);
        doll.AddLimb(middle + Vec3{side * 8, 1.5f, 1}, middle + Vec3{side * 9.5f, 0, -5}, 3.2f, 1.4f,
                     Material::Gold);
    }
}

struct Headgear {
    const char* name;  // The end of the sprite's file name, as in `accName.lua`.
    void (*build)(Doll& doll, const HeadShape& head);
};
constexpr Headgear kHeadgear[] = {
    {"_리본", MakeRibbon},      {"_밀짚모자", MakeStrawHat}, {"_안경", MakeGlasses},
    {"_고양이귀", MakeCatEars}, {"_화관", MakeWreath},       {"_마법사모자", MakeWizardHat},
    {"_투구", MakeHelmet},      {"_왕관", MakeCrown},        {"_병아리모자", MakeChick},
};

}  // namespace

// Each piece is built in a task of its own, and this thread alone adds the results to `files`.
// They are added in the order of the table, whichever task ends first.
void AddHeadgear(GameFiles& files) {
    std::vector<std::future<FigureSprite>> sprites;
    for (const Headgear& headgear : kHeadgear) {
        // The captured reference is to a row of the table, which outlives the task.
        sprites.push_back(std::async(std::launch::async, [&headgear] {
            Colors colors = MakePeopleColors();
            // Among the headgear, only the wizard's hat uses this material.
            SetShades(colors, Material::Cloth, 0x6a4fa8);
            return MakeFigureSprite(Layer::Headgear, colors, [&](const Joints& joints) {
                const HeadShape head(joints);
                Doll doll, plain;
                headgear.build(doll, head);
                // A bare head hides what lies behind it, such as the far part of a brim.
                plain.AddBall(head.center, head.radii, Material::Skin);
                doll.AddOccluder(plain);
                // While the person lies, the body hides a part of the headgear.
                doll.AddOccluder(MakePlainBody(joints));
                return doll;
            });
        }));
    }
    for (std::size_t i = 0; i < sprites.size(); ++i) {
        // A future gives its result only once, so the sprite is kept here for both sexes.
        const FigureSprite sprite = sprites[i].get();
        for (const std::string sex : {"여", "남"})
            sprite.AddTo(files, "악세사리\\" + sex + "\\" + sex + kHeadgear[i].name);
    }
}
