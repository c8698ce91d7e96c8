// What heads wear: hats, ribbons, glasses.
#include <cmath>
#include <future>

#include "sample/game/game_files.h"
#include "sample/game/head.h"
#include "sample/game/parts.h"

namespace {

// A flat ellipsoid, slightly shorter from front to back: a radius of 24 gives a depth of 22.56.
void AddBrim(Doll& doll, Vec3 middle, float radius, float height, Clay clay) {
    doll.Ball(middle, {radius, height, radius * 0.94f}, clay);
}

void MakeRibbon(Doll& doll, const HeadShape& head) {
    // The first argument of At is an angle around the head in degrees, where 0 is the front. The
    // knot therefore sits to one side, and the loops and tails are mirrored around it by `side`.
    const Vec3 knot = head.At(38, 62, 2.5f);
    for (const float side : {-1.0f, 1.0f}) {
        doll.Limb(knot, knot + Vec3{side * 7, 3.5f, 0}, 1.6f, 4.2f, Clay::Red);
        doll.Limb(knot, knot + Vec3{side * 5, -6, 1}, 1.4f, 1.8f, Clay::Red);
    }
    doll.Ball(knot + Vec3{0, 0.3f, 1.5f}, {2.4f, 2.4f, 2.2f}, Clay::Trim);
}

void MakeStrawHat(Doll& doll, const HeadShape& head) {
    const Vec3 middle = head.center + Vec3{0, 7.5f, -0.5f};
    AddBrim(doll, middle, 24, 1.6f, Clay::Gold);
    doll.Ball(middle + Vec3{0, 2, 0}, {15.4f, 11.5f, 14.8f}, Clay::Gold);
    // The band is only half a unit wider than the crown of the hat (15.9 against 15.4). That is
    // enough to let it show as a stripe, as its small height keeps it from covering the rest.
    doll.Ball(middle + Vec3{0, 1.4f, 0}, {15.9f, 3, 15.3f}, Clay::Red);
}

void MakeGlasses(Doll& doll, const HeadShape& head) {
    for (const float side : {-1.0f, 1.0f}) {
        const Vec3 glass = head.At(side * 25, -6, 2.2f);
        // The frame is a ring of 24 small balls, 15 degrees apart. The cosine moves its left and
        // right edges back by up to 0.6, so that the glass follows the curve of the face.
        for (int i = 0; i < 24; ++i) {
            const float angle = static_cast<float>(i) * kPi / 12;
            doll.Ball(glass + Vec3{4.4f * std::cos(angle), 4.2f * std::sin(angle),
                                   -std::abs(std::cos(angle)) * 0.6f},
                      {0.9f, 0.9f, 0.9f}, Clay::Eye);
        }
        // The bow runs from the outer edge of the glass back to the side of the head.
        doll.Limb(glass + Vec3{side * 4.2f, 0.5f, -0.6f}, head.center + Vec3{side * 15.6f, 0, 0}, 0.8f, 0.8f,
                  Clay::Eye);
    }
    doll.Limb(head.At(-9, -4, 2.6f), head.At(9, -4, 2.6f), 0.7f, 0.7f, Clay::Eye);
}

void MakeCatEars(Doll& doll, const HeadShape& head) {
    for (const float side : {-1.0f, 1.0f}) {
        const Vec3 root = head.At(side * 90, 52, 0.5f);
        doll.Limb(root, root + Vec3{side * 2.6f, 9.5f, 0}, 5.6f, 0.9f, Clay::Eye);
        // The inner ear starts 3.4 further to the front than the outer one, or it would vanish
        // inside it.
        doll.Limb(root + Vec3{0, 0.5f, 3.4f}, root + Vec3{side * 2, 6.5f, 1.8f}, 3.2f, 0.7f, Clay::Blush);
    }
}

void MakeWreath(Doll& doll, const HeadShape& head) {
    constexpr Clay kFlowers[] = {Clay::White, Clay::Red, Clay::Gold};
    for (int i = 0; i < 36; ++i) {
        const auto around = static_cast<float>(i * 10);
        doll.Ball(head.At(around, 34, 2.4f), {2.3f, 2, 2.3f}, Clay::Green);
        // Nine flowers, one on every fourth tuft, sit further out than the leaves (4 against 2.4).
        // For i = 0, 4, 8, 12 the colors are white, red, gold, white. As 9 is a multiple of 3, the
        // last flower is gold and differs from the first.
        if (i % 4 == 0) doll.Ball(head.At(around, 37, 4), {2.6f, 2.6f, 2.6f}, kFlowers[i / 4 % 3]);
    }
}

void MakeWizardHat(Doll& doll, const HeadShape& head) {
    const Vec3 middle = head.center + Vec3{0, 8, -0.5f};
    AddBrim(doll, middle, 22, 1.7f, Clay::Cloth);
    doll.Limb(middle + Vec3{0, 2, 0}, middle + Vec3{1, 16, -1}, 14, 6.5f, Clay::Cloth);
    // The bent tip starts at the point and with the radius (6.5) at which the lower part ends.
    // Change both together, or the bend gets a step.
    doll.Limb(middle + Vec3{1, 16, -1}, middle + Vec3{7, 25, -3}, 6.5f, 1.5f, Clay::Cloth);
    doll.Ball(middle + Vec3{0, 2.2f, 0}, {15.2f, 2.6f, 14.8f}, Clay::Gold);
}

void MakeHelmet(Doll& doll, const HeadShape& head) {
    const Vec3 middle = head.center + Vec3{0, 5.5f, -1};
    doll.Ball(middle, {17, 13.8f, 16.4f}, Clay::Metal);
    doll.Ball(middle + Vec3{0, 0.5f, 0}, {17.6f, 2.4f, 17}, Clay::Gold);
    doll.Drape(head.At(0, 40, 4), head.At(0, 0, 3), {1.8f, 1.5f}, {1.4f, 1.5f}, Clay::Metal);
    // The crest runs from z = 6 at the front to z = -14 at the back and is highest near the
    // middle. The balls are 2.5 apart and 4.8 long, so they merge.
    for (int i = 0; i < 9; ++i)
        doll.Ball(middle + Vec3{0, 14 + 2.5f * std::sin(static_cast<float>(i) / 3),
                                6 - 2.5f * static_cast<float>(i)},
                  {2, 4.4f, 2.4f}, Clay::Red);
}

void MakeCrown(Doll& doll, const HeadShape& head) {
    const Vec3 middle = head.center + Vec3{0, 12, -1};
    // The posts stand 9 degrees apart, about 1.8 units, and are 3.4 thick at the foot, so they
    // close into a band.
    for (int i = 0; i < 40; ++i) {
        const float angle = static_cast<float>(i) * kPi / 20;
        const Vec3 rim = middle + Vec3{11.5f * std::sin(angle), 0, 11 * std::cos(angle)};
        // The pattern repeats every 8 posts, which gives 5 tall points with a low post halfway
        // between them. Post 8 has height 9, post 12 has 4, and posts 9 to 11 have 5.
        const float tall = i % 8 == 0 ? 9.0f : i % 8 == 4 ? 4.0f : 5.0f;
        doll.Limb(rim, rim + Vec3{std::sin(angle), tall, std::cos(angle)}, 1.7f, i % 8 == 0 ? 0.8f : 1.2f,
                  Clay::Gold);
        // The gems sit 1.4 further out than the points, so that they stick out of the gold.
        if (i % 8 == 0)
            doll.Ball(rim + Vec3{1.4f * std::sin(angle), 2, 1.4f * std::cos(angle)}, {1.7f, 1.8f, 1.7f},
                      Clay::Red);
    }
}

// A chick that sits on the head: what the game shows for everything that it has no picture of.
void MakeChick(Doll& doll, const HeadShape& head) {
    const Vec3 middle = head.center + Vec3{0, 19, -1};
    doll.Ball(middle, {8.5f, 6.5f, 9}, Clay::Gold);
    doll.Ball(middle + Vec3{0, 8, 4}, {6.2f, 6, 6}, Clay::Gold);
    doll.Limb(middle + Vec3{0, 7, 9}, middle + Vec3{0, 6.4f, 12.5f}, 1.8f, 0.7f, Clay::Trim);
    doll.Limb(middle + Vec3{0, 2, -7}, middle + Vec3{0, 5, -12}, 4, 1, Clay::Gold);
    for (const float side : {-1.0f, 1.0f}) {
        doll.Ball(middle + Vec3{side * 3, 9, 8.8f}, {1.1f, 1.3f, 1.1f}, Clay::Eye);
        doll.Limb(middle + Vec3{side * 8, 1.5f, 1}, middle + Vec3{side * 9.5f, 0, -5}, 3.2f, 1.4f,
                  Clay::Gold);
    }
}

struct Gear {
    const char* name;  // as in the script that names what heads wear
    void (*build)(Doll& doll, const HeadShape& head);
};
// The tasks in AddGear keep references to these entries, which works because the table lives as
// long as the program.
constexpr Gear kGear[] = {
    {"_리본", MakeRibbon},      {"_밀짚모자", MakeStrawHat}, {"_안경", MakeGlasses},
    {"_고양이귀", MakeCatEars}, {"_화관", MakeWreath},       {"_마법사모자", MakeWizardHat},
    {"_투구", MakeHelmet},      {"_왕관", MakeCrown},        {"_병아리모자", MakeChick},
};

}  // namespace

// Draws the pieces in parallel, one task for each. The tasks don't touch `files`: only this thread
// adds to it, in the order of the table, so the result doesn't depend on which task ends first.
void AddGear(GameFiles& files) {
    std::vector<std::future<FigureSprite>> sprites;
    for (const Gear& gear : kGear) {
        sprites.push_back(std::async(std::launch::async, [&gear] {
            // Each task has its own colors, so changing the shade of the cloth affects no other
            // sprite. Among the pieces here, only the wizard's hat uses that clay.
            Colors colors = PeopleColors();
            SetShades(colors, Clay::Cloth, 0x6a4fa8);
            return MakeFigureSprite(Layer::Gear, colors, [&](const Joints& joints) {
                const HeadShape head(joints);
                Doll doll, plain;
                gear.build(doll, head);
                // The head is a layer of its own and isn't drawn here. This ball takes its place,
                // so that the far side of a wreath or crown stays hidden behind it.
                plain.Ball(head.center, head.radii, Clay::Skin);
                doll.HideBehind(plain);
                doll.HideBehind(MakePlainBody(joints));  // of who lies
                return doll;
            });
        }));
    }
    for (std::size_t i = 0; i < sprites.size(); ++i) {
        // Waits for the task, and passes on an exception that it has thrown.
        const FigureSprite sprite = sprites[i].get();
        // Both sexes share one picture, stored under two names. The word for the sex is the folder
        // and also the start of the name, as in "여\여_리본". It has to be a std::string, since `+`
        // can't join two literals.
        for (const std::string sex : {"여", "남"})
            sprite.AddTo(files, "악세사리\\" + sex + "\\" + sex + kGear[i].name);
    }
}
