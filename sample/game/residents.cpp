// Who stands on the maps and talks: a guide (class 46), a merchant (47), an innkeeper (48), a smith (49), a
// postman (50) and a keeper of animals (51).
#include <cmath>
#include <future>
#include <string>
#include <vector>

#include "sample/game/game_files.h"
#include "sample/game/head.h"
#include "sample/game/parts.h"
#include "sample/game/people.h"

namespace {

// One breath takes this many frames, so the last frame leads back to the first without a jump.
constexpr int kFrames = 4;

// What they hold is in the right hand, in front of them.
void AddMap(Doll& doll, const Joints& joints) {
    const Vec3 hand = joints.hands[0];
    doll.Limb(hand + Vec3{-5, 2, 2.5f}, hand + Vec3{6, 4, 2.5f}, 1.9f, 1.9f, Clay::White);
    // The radius of 2.4 is larger than the roll's 1.9, so the red stands out around the white.
    doll.Ball(hand + Vec3{0.5f, 3, 2.6f}, {1.2f, 2.4f, 2.4f}, Clay::Red);
    const HeadShape head(joints);
    const Vec3 hat = head.center + Vec3{0, 8, -0.5f};
    doll.Ball(hat, {23, 1.7f, 21.5f}, Clay::Trim);
    doll.Ball(hat + Vec3{0, 2, 0}, {15.4f, 11, 14.8f}, Clay::Trim);
    // The hat's band is a little wider than its crown, 15.9 against 15.4, or it would vanish
    // inside.
    doll.Ball(hat + Vec3{0, 1.6f, 0}, {15.9f, 2.8f, 15.3f}, Clay::Red);
}

// The pack is placed from the chest and the purse from the hand, so both follow the breath of
// PoseResident. Negative z is behind the person.
void AddPack(Doll& doll, const Joints& joints) {
    doll.Ball(joints.chest + Vec3{0, -1, -11}, {10, 12.5f, 6.5f}, Clay::Leather);
    doll.Ball(joints.chest + Vec3{0, -5, -16.5f}, {6, 5.5f, 2.6f}, Clay::Wood);
    doll.Limb(joints.chest + Vec3{-12, 12, -10}, joints.chest + Vec3{12, 12, -10}, 3.6f, 3.6f, Clay::Red);
    doll.Ball(joints.hands[0] + Vec3{0, 2.5f, 2.5f}, {3.8f, 4, 3.8f}, Clay::Gold);
    doll.Ball(joints.hands[0] + Vec3{0, 6.4f, 2.5f}, {1.8f, 1.4f, 1.8f}, Clay::Leather);
}

void AddApronAndMug(Doll& doll, const Joints& joints) {
    doll.Drape(joints.chest + Vec3{0, 1, 5.6f}, joints.hips + Vec3{0, 3, 6.2f}, {5, 1.2f}, {6.6f, 1.4f},
               Clay::White);
    // The lower half of the apron starts at the height where the upper one ends, but 0.2 further
    // forward and slightly wider, so it covers the seam.
    doll.Drape(joints.hips + Vec3{0, 3, 6.4f}, joints.hips + Vec3{0, -8, 8}, {7, 1.4f}, {9, 1.8f},
               Clay::White);
    const Vec3 mug = joints.hands[0] + Vec3{0, 0, 3};
    doll.Limb(mug, mug + Vec3{0, 5.5f, 0}, 3.3f, 3.5f, Clay::Wood);
    // The foam is wider than the rim of the mug, 3.7 against 3.5, and so bulges over it.
    doll.Ball(mug + Vec3{0, 8.4f, 0}, {3.7f, 2, 3.7f}, Clay::White);
}

void AddApronAndHammer(Doll& doll, const Joints& joints) {
    // The upper end follows the chest and the lower end the hips. As the hips don't take part in
    // the breath, the apron stretches and shortens a little.
    doll.Drape(joints.chest + Vec3{0, 1, 5.6f}, joints.hips + Vec3{0, -8, 8}, {5.6f, 1.3f}, {9, 1.8f},
               Clay::Leather);
    const Vec3 hammer = joints.hands[0] + Vec3{0, 0, 3};
    doll.Limb(hammer + Vec3{0, -4, 0}, hammer + Vec3{0, 9, 0}, 1.4f, 1.4f, Clay::Wood);
    // The head reaches down to 10 - 3.2 = 6.8, and the handle ends at 9, so the two overlap
    // without a gap.
    doll.Limb(hammer + Vec3{-5, 10, 0}, hammer + Vec3{5, 10, 0}, 3.2f, 3.2f, Clay::Metal);
}

void AddCapAndLetter(Doll& doll, const Joints& joints) {
    const HeadShape head(joints);
    doll.Ball(head.center + Vec3{0, 9, -0.5f}, {15.6f, 9, 15}, Clay::Red);
    // The peak reaches forward to 10 + 8 = 18, while the cap itself ends at -0.5 + 15 = 14.5.
    doll.Ball(head.center + Vec3{0, 7, 10}, {10, 1.5f, 8}, Clay::Leather);
    // Both halves start at the same point below the nose and get thinner outwards. They use the
    // hair's clay, so they follow the hair colour of the resident.
    for (const float side : {-1.0f, 1.0f})  // a moustache
        doll.Limb(head.At(0, -26, 0.4f), head.At(side * 24, -34, 0.6f), 1.8f, 0.9f, Clay::Hair);
    doll.Ball(joints.hips + Vec3{-11, 0, 1}, {5, 7, 8}, Clay::Leather);
    const Vec3 letter = joints.hands[0] + Vec3{0, 3, 3};
    doll.Limb(letter + Vec3{-5, 0, 0}, letter + Vec3{5, 1, 0}, 2.6f, 2.6f, Clay::White);
    doll.Ball(letter + Vec3{0, 0.5f, 2.4f}, {1.3f, 1.3f, 1}, Clay::Red);
}

void AddHatAndBasket(Doll& doll, const Joints& joints) {
    const HeadShape head(joints);
    const Vec3 hat = head.center + Vec3{0, 8, -0.5f};
    doll.Ball(hat, {22, 1.6f, 21}, Clay::Gold);
    doll.Ball(hat + Vec3{0, 2, 0}, {15, 9, 14.4f}, Clay::Gold);
    const Vec3 basket = joints.hands[0] + Vec3{0, -1, 4};
    doll.Ball(basket, {7, 5, 6}, Clay::Wood);
    for (const float side : {-1.0f, 1.0f})  // the ears of somebody who sits in it
        doll.Limb(basket + Vec3{side * 2, 4, 0}, basket + Vec3{side * 3.4f, 12, -1}, 1.9f, 1.4f, Clay::White);
    // The head reaches from 1.6 to 8.4 above the middle of the basket, whose top is at 5, so the
    // upper half looks out. The ears begin inside the head.
    doll.Ball(basket + Vec3{0, 5, 0.5f}, {4, 3.4f, 3.6f}, Clay::White);
}

// Everything that sets one resident apart. `name` becomes the file name, `hair` is a style number
// for AddHead, and `addThings` is called last, when the doll already has its body and head.
struct Resident {
    const char* name;
    bool isMale;
    int hair;
    std::uint32_t hairColor;
    Outfit outfit;
    void (*addThings)(Doll& doll, const Joints& joints);
};
// clang-format off
constexpr Resident kResidents[] = {
    {"GUIDE",     false, 2, 0x8a5632, {"", 0x5f9a6a, 0x8a6a48, 0xe9c870, 0x80502c, 0x7a5230, 0.5f,  kSleeves | kBag}, AddMap},
    {"MERCHANT",  true,  2, 0x9c8f84, {"", 0xb8603c, 0x5b5f78, 0xf0dfb4, 0x8a5a34, 0x5a3d2c, 0.45f, kSleeves},        AddPack},
    {"INNKEEPER", true,  5, 0x4a4458, {"", 0x4f6c8a, 0x6b4226, 0xd9c48a, 0x7a4a2c, 0x4b3a2e, 0.35f, kSleeves},        AddApronAndMug},
    {"SMITH",     true,  3, 0x5a3a28, {"", 0x6a6f7c, 0x4e4238, 0xb98a58, 0x5a3a28, 0x3a2c24, 0.5f,  kSleeves},        AddApronAndHammer},
    {"POSTMAN",   true,  3, 0xb88a4c, {"", 0x3f66a8, 0x34466e, 0xe9c870, 0x7a4a2c, 0x3a2c24, 0.4f,  kSleeves},        AddCapAndLetter},
    {"KEEPER",    false, 3, 0xa9683c, {"", 0x7a9a4c, 0x6b5a3a, 0xe9d9a0, 0x80502c, 0x6a4a30, 0.5f,  kSleeves | kBag}, AddHatAndBasket},
};
// clang-format on

// They breathe, and hold something in front of them.
Joints PoseResident(int frame) {
    Joints joints = PoseFigure(Action::Stand, 0);
    // The four frames are shifted by 0, 0.9, 0 and -0.9.
    const float breath = 0.9f * std::sin(2 * kPi * static_cast<float>(frame) / kFrames);
    // The hand must be placed before the loop below, so that it gets the same shift as the elbow,
    // and gets it once.
    joints.hands[0] = joints.elbows[0] + Vec3{1.5f, 2.5f, 7.5f};
    // The hips aren't in this list, so the person stands still below the chest. Things that are
    // placed from the listed joints move along without any code of their own.
    for (Vec3* joint : {&joints.neck, &joints.chest, &joints.shoulders[0], &joints.shoulders[1],
                        &joints.elbows[0], &joints.elbows[1], &joints.hands[0], &joints.hands[1]})
        joint->y += breath;
    return joints;
}

// Makes one action for each direction, with kFrames motions of one clip each. Every motion has its
// own image, rendered from a new doll. It changes nothing outside its own sprite, so AddResidents
// can run it on several threads.
FigureSprite MakeResident(const Resident& resident) {
    constexpr float kDelay = 10;
    FigureSprite sprite;
    sprite.sheet.colors = ColorsOf(resident.outfit);
    // This must come after the line above, which replaces the whole palette and would discard the
    // hair colour.
    SetShades(sprite.sheet.colors, Clay::Hair, resident.hairColor);
    for (int direction = 0; direction < kDirections; ++direction) {
        auto& motions = sprite.actions.actions.emplace_back();
        for (int frame = 0; frame < kFrames; ++frame) {
            const Joints joints = PoseResident(frame);
            Doll doll;
            AddBody(doll, joints, resident.outfit, resident.isMale);
            AddHead(doll, joints, resident.hair, resident.isMale);
            resident.addThings(doll, joints);
            Doll::View view = doll.Render(static_cast<float>(direction));
            ActionClip& clip = motions.emplace_back().clips.emplace_back();
            clip.x = view.x;
            clip.y = view.y;
            // The size must be read before the image is moved into the sheet.
            clip.width = view.image.width;
            clip.height = view.image.height;
            // The current count is the number that the image gets when it is added on the next
            // line.
            clip.image = static_cast<int>(sprite.sheet.images.size());
            sprite.sheet.images.push_back(std::move(view.image));
        }
        sprite.actions.delays.push_back(kDelay);
    }
    return sprite;
}

}  // namespace

// Renders each resident on a thread of its own, but adds the files from the calling thread, in the
// order of the table. The threads get references to the residents, which is possible because the
// table lives as long as the program.
void AddResidents(GameFiles& files) {
    std::vector<std::future<FigureSprite>> sprites;
    for (const Resident& resident : kResidents)
        sprites.push_back(std::async(std::launch::async, MakeResident, std::cref(resident)));
    // The futures are in the order of kResidents, so i finds the matching name. get() waits for
    // the sprite and rethrows an exception of its thread.
    for (std::size_t i = 0; i < sprites.size(); ++i)
        sprites[i].get().AddTo(files, std::string("NPC\\") + kResidents[i].name);
}
