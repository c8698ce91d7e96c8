// What people hold: weapons in the right hand, and shields on the left arm. Also the trails of swung blades.
#include <cmath>
#include <future>

#include "sample/game/game_files.h"
#include "sample/game/head.h"
#include "sample/game/parts.h"

namespace {

// This is about 1 long, so the guard of a blade reaches roughly `width * 2` to each side.
constexpr Vec3 kAcross{0.96f, 0, 0.25f};

// Handle, blade and point lie on one line through the hand, along `joints.blade`. The point ends
// 3.4 + `length` + 3.5 from the hand, which is 24.9 for a sword.
void MakeBlade(Doll& doll, const Joints& joints, float length, float width) {
    const Vec3 hand = joints.hands[0] + Vec3{0, 0, 1.5f};
    const Vec3 way = joints.blade;
    const Vec3 guard = hand + way * 3.4f;
    doll.AddLimb(hand + way * -4.2f, guard, 1.3f, 1.3f, Material::Leather);
    doll.AddLimb(guard + kAcross * -(width * 2), guard + kAcross * (width * 2), 1.2f, 1.2f, Material::Gold);
    doll.AddLimb(guard, guard + way * length, width, width * 0.85f, Material::Metal);
    doll.AddLimb(guard + way * length, guard + way * (length + 3.5f), width * 0.85f, 0.5f, Material::Metal);
}

void MakeDagger(Doll& doll, const Joints& joints) { MakeBlade(doll, joints, 8, 1.4f); }
void MakeSword(Doll& doll, const Joints& joints) { MakeBlade(doll, joints, 18, 1.7f); }

// Adds the trail of a blade's point, along the way that the point has just moved.
void MakeTrail(Doll& doll, const Joints& joints, float length) {
    constexpr int kSteps = 40;
    const Vec3 hand = joints.hands[0] + Vec3{0, 0, 1.5f};
    // Without a swing, the loop adds nothing and the doll stays empty. MakeHeldItemSprite checks
    // for that.
    for (int i = 0; i < kSteps && joints.swing > 0; ++i) {
        const float share = static_cast<float>(i) / kSteps, back = share * joints.swing;
        const float sine = std::sin(back), cosine = std::cos(back);
        // Turns the blade back around the x axis by the angle `back`. At 0, this is the blade
        // itself. A blade that now points forwards, (0, 0, 1), was upright, (0, 1, 0), a quarter
        // turn before.
        const Vec3 way{joints.blade.x, joints.blade.y * cosine + joints.blade.z * sine,
                       joints.blade.z * cosine - joints.blade.y * sine};
        const float thickness = 3.2f * (1 - share) + 0.4f;
        doll.AddBall(hand + way * length, {thickness * 0.5f, thickness, thickness}, Material::White);
    }
}

// The lengths follow from MakeBlade. The points end 14.9 and 24.9 from the hand, and the trails
// run just inside that, at 14 and 24. A longer blade needs a longer trail.
void MakeDaggerTrail(Doll& doll, const Joints& joints) { MakeTrail(doll, joints, 14); }
void MakeSwordTrail(Doll& doll, const Joints& joints) { MakeTrail(doll, joints, 24); }

void MakeRod(Doll& doll, const Joints& joints) {
    const Vec3 hand = joints.hands[0] + Vec3{-0.5f, 0, 2.5f}, top = hand + joints.blade * 20;
    doll.AddLimb(hand + joints.blade * -13, top, 1.2f, 1.4f, Material::Wood);
    doll.AddBall(top + joints.blade * 3, {3.4f, 3.4f, 3.4f}, Material::Iris);
    doll.AddBall(top, {2.6f, 1.2f, 2.6f}, Material::Gold);
}

void MakeShield(Doll& doll, const Joints& joints, float radius, Material face) {
    // The shield lies halfway between the left elbow and the left hand, moved outwards by 3. Its
    // face is smaller than the metal disc but stands out 0.9 further, so the metal shows as a rim.
    const Vec3 middle = (joints.elbows[1] + joints.hands[1]) * 0.5f + Vec3{3, 0, 1.5f};
    doll.AddBall(middle, {1.6f, radius, radius}, Material::Metal);
    doll.AddBall(middle + Vec3{0.8f, 0, 0}, {1.7f, radius * 0.8f, radius * 0.8f}, face);
    doll.AddBall(middle + Vec3{2, 0, 0}, {1.5f, 2, 2}, Material::Gold);
}

void MakeGuard(Doll& doll, const Joints& joints) { MakeShield(doll, joints, 7, Material::Wood); }
void MakeBuckler(Doll& doll, const Joints& joints) { MakeShield(doll, joints, 8.5f, Material::Iris); }

struct HandheldItem {
    const char* folder;
    const char* name;
    void (*build)(Doll& doll, const Joints& joints);
    bool isForNovices = true;  // Otherwise only swordsmen have a sprite with this item.
    Layer layer = Layer::Held;
};
constexpr HandheldItem kHeldItems[] = {
    {"인간족", "_단검", MakeDagger},
    {"인간족", "_검", MakeSword},
    {"인간족", "_롯드", MakeRod},
    {"인간족", "_단검_검광", MakeDaggerTrail, true, Layer::Trail},
    {"인간족", "_검_검광", MakeSwordTrail, true, Layer::Trail},
    {"방패", "_가드", MakeGuard},
    {"방패", "_버클러", MakeBuckler, false},
};

FigureSprite MakeHeldItemSprite(const HandheldItem& heldItem) {
    return MakeFigureSprite(heldItem.layer, MakePeopleColors(), [&heldItem](const Joints& joints) {
        const HeadShape head(joints);
        Doll doll, plain = MakePlainBody(joints);
        // The body and the head hide the item where they are in front of it.
        plain.AddBall(head.center, head.radii, Material::Hair);
        heldItem.build(doll, joints);
        // A trail in a pose without a swing has nothing that could be hidden.
        if (!doll.IsEmpty()) doll.AddOccluder(plain);
        return doll;
    });
}

}  // namespace

// Makes one sprite for each row, in a task of its own, and adds it under a name for each job and
// sex. That gives four names, or two for the buckler, which novices do not get.
void AddHeldItems(GameFiles& files) {
    std::vector<std::future<FigureSprite>> sprites;
    for (const HandheldItem& heldItem : kHeldItems)
        sprites.push_back(std::async(std::launch::async, MakeHeldItemSprite, std::cref(heldItem)));
    for (std::size_t i = 0; i < sprites.size(); ++i) {
        const FigureSprite sprite = sprites[i].get();
        for (const std::string job : {"초보자", "검사"}) {
            if (job == "초보자" && !kHeldItems[i].isForNovices) continue;
            for (const char* sex : {"_여", "_남"}) {
                sprite.AddTo(files, std::string(kHeldItems[i].folder) + "\\" + job + "\\" + job + sex +
                                        kHeldItems[i].name);
            }
        }
    }
}
