// The NPCs: a guide (class 46), a merchant (47), an innkeeper (48), a smith (49), a postman (50) and a keeper
// of animals (51).
#include <cmath>
#include <future>
#include <string>
#include <vector>

#include "sample/game/game_files.h"
#include "sample/game/head.h"
#include "sample/game/parts.h"
#include "sample/game/people.h"

namespace {

// The frames of one breath. `PoseNpc` spreads a whole sine wave over them, so the last frame leads
// back to the first whatever the count.
constexpr int kFrames = 4;

// The next functions add what each NPC wears and carries. Things in the right hand are in front of the body.
void AddMap(Doll& doll, const Joints& joints) {
    const Vec3 hand = joints.hands[0];
    doll.AddLimb(hand + Vec3{-5, 2, 2.5f}, hand + Vec3{6, 4, 2.5f}, 1.9f, 1.9f, Material::White);
    doll.AddBall(hand + Vec3{0.5f, 3, 2.6f}, {1.2f, 2.4f, 2.4f}, Material::Red);
    const HeadShape head(joints);
    const Vec3 hat = head.center + Vec3{0, 8, -0.5f};
    doll.AddBall(hat, {23, 1.7f, 21.5f}, Material::Trim);
    doll.AddBall(hat + Vec3{0, 2, 0}, {15.4f, 11, 14.8f}, Material::Trim);
    // This ball is slightly wider than the crown (15.9 against 15.4) but much flatter, so it shows
    // only as a band around it.
    doll.AddBall(hat + Vec3{0, 1.6f, 0}, {15.9f, 2.8f, 15.3f}, Material::Red);
}

void AddPack(Doll& doll, const Joints& joints) {
    // Negative z lies behind the body, so the pack sits on the back, while the last two balls go
    // to the hand.
    doll.AddBall(joints.chest + Vec3{0, -1, -11}, {10, 12.5f, 6.5f}, Material::Leather);
    doll.AddBall(joints.chest + Vec3{0, -5, -16.5f}, {6, 5.5f, 2.6f}, Material::Wood);
    doll.AddLimb(joints.chest + Vec3{-12, 12, -10}, joints.chest + Vec3{12, 12, -10}, 3.6f, 3.6f,
                 Material::Red);
    doll.AddBall(joints.hands[0] + Vec3{0, 2.5f, 2.5f}, {3.8f, 4, 3.8f}, Material::Gold);
    doll.AddBall(joints.hands[0] + Vec3{0, 6.4f, 2.5f}, {1.8f, 1.4f, 1.8f}, Material::Leather);
}

void AddApronAndMug(Doll& doll, const Joints& joints) {
    // The two cloths meet at height 3 above the hips. The breath lifts the chest but not the hips,
    // so the upper cloth stretches a little from frame to frame.
    doll.AddCloth(joints.chest + Vec3{0, 1, 5.6f}, joints.hips + Vec3{0, 3, 6.2f}, {5, 1.2f}, {6.6f, 1.4f},
                  Material::White);
    doll.AddCloth(joints.hips + Vec3{0, 3, 6.4f}, joints.hips + Vec3{0, -8, 8}, {7, 1.4f}, {9, 1.8f},
                  Material::White);
    const Vec3 mug = joints.hands[0] + Vec3{0, 0, 3};
    doll.AddLimb(mug, mug + Vec3{0, 5.5f, 0}, 3.3f, 3.5f, Material::Wood);
    doll.AddBall(mug + Vec3{0, 8.4f, 0}, {3.7f, 2, 3.7f}, Material::White);
}

void AddApronAndHammer(Doll& doll, const Joints& joints) {
    doll.AddCloth(joints.chest + Vec3{0, 1, 5.6f}, joints.hips + Vec3{0, -8, 8}, {5.6f, 1.3f}, {9, 1.8f},
                  Material::Leather);
    const Vec3 hammer = joints.hands[0] + Vec3{0, 0, 3};
    doll.AddLimb(hammer + Vec3{0, -4, 0}, hammer + Vec3{0, 9, 0}, 1.4f, 1.4f, Material::Wood);
    doll.AddLimb(hammer + Vec3{-5, 10, 0}, hammer + Vec3{5, 10, 0}, 3.2f, 3.2f, Material::Metal);
}

void AddCapAndLetter(Doll& doll, const Joints& joints) {
    const HeadShape head(joints);
    doll.AddBall(head.center + Vec3{0, 9, -0.5f}, {15.6f, 9, 15}, Material::Red);
    doll.AddBall(head.center + Vec3{0, 7, 10}, {10, 1.5f, 8}, Material::Leather);
    // Both halves start at the same point in the middle, and `side` mirrors only the outer end.
    for (const float side : {-1.0f, 1.0f})  // A moustache.
        doll.AddLimb(head.At(0, -26, 0.4f), head.At(side * 24, -34, 0.6f), 1.8f, 0.9f, Material::Hair);
    doll.AddBall(joints.hips + Vec3{-11, 0, 1}, {5, 7, 8}, Material::Leather);
    const Vec3 letter = joints.hands[0] + Vec3{0, 3, 3};
    doll.AddLimb(letter + Vec3{-5, 0, 0}, letter + Vec3{5, 1, 0}, 2.6f, 2.6f, Material::White);
    // The centre lies 2.4 in front of the letter's line, so that the letter does not swallow the
    // ball.
    doll.AddBall(letter + Vec3{0, 0.5f, 2.4f}, {1.3f, 1.3f, 1}, Material::Red);
}

void AddHatAndBasket(Doll& doll, const Joints& joints) {
    const HeadShape head(joints);
    const Vec3 hat = head.center + Vec3{0, 8, -0.5f};
    doll.AddBall(hat, {22, 1.6f, 21}, Material::Gold);
    doll.AddBall(hat + Vec3{0, 2, 0}, {15, 9, 14.4f}, Material::Gold);
    const Vec3 basket = joints.hands[0] + Vec3{0, -1, 4};
    doll.AddBall(basket, {7, 5, 6}, Material::Wood);
    for (const float side : {-1.0f, 1.0f})  // The ears of an animal that sits in the basket.
        doll.AddLimb(basket + Vec3{side * 2, 4, 0}, basket + Vec3{side * 3.4f, 12, -1}, 1.9f, 1.4f,
                     Material::White);
    doll.AddBall(basket + Vec3{0, 5, 0.5f}, {4, 3.4f, 3.6f}, Material::White);
}

// One row of the table below. The function pointer lets `MakeNpcSprite` treat the rows alike, so
// another NPC needs only a row and a function with this signature.
struct Npc {
    // Becomes the last part of the sprite's path, after "NPC\".
    const char* name;
    bool isMale;
    int hair;
    std::uint32_t hairColor;
    Outfit outfit;
    // Called for each frame of each direction with the joints that the body was built from, so the
    // things follow the breath.
    void (*addThings)(Doll& doll, const Joints& joints);
};
// clang-format off
constexpr Npc kNpcs[] = {
    {"GUIDE",     false, 2, 0x8a5632, {"", 0x5f9a6a, 0x8a6a48, 0xe9c870, 0x80502c, 0x7a5230, 0.5f,  kSleeves | kBag}, AddMap},
    {"MERCHANT",  true,  2, 0x9c8f84, {"", 0xb8603c, 0x5b5f78, 0xf0dfb4, 0x8a5a34, 0x5a3d2c, 0.45f, kSleeves},        AddPack},
    {"INNKEEPER", true,  5, 0x4a4458, {"", 0x4f6c8a, 0x6b4226, 0xd9c48a, 0x7a4a2c, 0x4b3a2e, 0.35f, kSleeves},        AddApronAndMug},
    {"SMITH",     true,  3, 0x5a3a28, {"", 0x6a6f7c, 0x4e4238, 0xb98a58, 0x5a3a28, 0x3a2c24, 0.5f,  kSleeves},        AddApronAndHammer},
    {"POSTMAN",   true,  3, 0xb88a4c, {"", 0x3f66a8, 0x34466e, 0xe9c870, 0x7a4a2c, 0x3a2c24, 0.4f,  kSleeves},        AddCapAndLetter},
    {"KEEPER",    false, 3, 0xa9683c, {"", 0x7a9a4c, 0x6b5a3a, 0xe9d9a0, 0x80502c, 0x6a4a30, 0.5f,  kSleeves | kBag}, AddHatAndBasket},
};
// clang-format on

// Returns the pose of an NPC, who breathes and holds something in front of the body.
Joints PoseNpc(int frame) {
    Joints joints = PoseFigure(Action::Stand, 0);
    // With 4 frames the sine is 0, 1, 0 and -1, so the upper body is at rest, 0.9 higher, at rest
    // and 0.9 lower.
    const float breath = 0.9f * std::sin(2 * kPi * static_cast<float>(frame) / kFrames);
    // The forearm points forward, mostly along z. The loop below then lifts elbow and hand by the
    // same amount, which keeps the forearm's length.
    joints.hands[0] = joints.elbows[0] + Vec3{1.5f, 2.5f, 7.5f};
    // The hips are not in this list, so only the upper body moves and the figure does not float.
    for (Vec3* joint : {&joints.neck, &joints.chest, &joints.shoulders[0], &joints.shoulders[1],
                        &joints.elbows[0], &joints.elbows[1], &joints.hands[0], &joints.hands[1]})
        joint->y += breath;
    return joints;
}

// Builds one action for each direction, with a motion of a single clip for each frame. It returns
// the sprite and leaves the game's files alone, because `AddNpcs` runs several of these calls at
// once.
FigureSprite MakeNpcSprite(const Npc& npc) {
    constexpr float kDelay = 10;
    FigureSprite sprite;
    sprite.sheet.colors = MakeOutfitColors(npc.outfit);
    // This comes after the outfit's colours are set, since it replaces the shades of the hair in
    // that same table.
    SetShades(sprite.sheet.colors, Material::Hair, npc.hairColor);
    for (int direction = 0; direction < kDirections; ++direction) {
        auto& motions = sprite.actions.actions.emplace_back();
        for (int frame = 0; frame < kFrames; ++frame) {
            const Joints joints = PoseNpc(frame);
            Doll doll;
            AddBody(doll, joints, npc.outfit, npc.isMale);
            AddHead(doll, joints, npc.hair, npc.isMale);
            npc.addThings(doll, joints);
            Doll::View view = doll.Render(static_cast<float>(direction));
            ActionClip& clip = motions.emplace_back().clips.emplace_back();
            clip.x = view.x;
            clip.y = view.y;
            clip.width = view.image.width;
            clip.height = view.image.height;
            // The image is appended below, so the count before that is its index. Direction 1,
            // frame 2 gets 4 + 2 = 6.
            clip.image = static_cast<int>(sprite.sheet.images.size());
            // The move empties the view's image, so its width and height have to be read before.
            sprite.sheet.images.push_back(std::move(view.image));
        }
        // One delay for each action, not for each frame, which keeps the two lists equally long.
        sprite.actions.delays.push_back(kDelay);
    }
    return sprite;
}

}  // namespace

void AddNpcs(GameFiles& files) {
    std::vector<std::future<FigureSprite>> sprites;
    // `std::async` would copy its argument. The reference may be shared, because the table is
    // constant and lives as long as the program.
    for (const Npc& npc : kNpcs)
        sprites.push_back(std::async(std::launch::async, MakeNpcSprite, std::cref(npc)));
    // `get` waits for the sprite and passes on an exception from its thread. Files are added here
    // on the calling thread, in the order of the table, whichever sprite is finished first.
    for (std::size_t i = 0; i < sprites.size(); ++i)
        sprites[i].get().AddTo(files, std::string("NPC\\") + kNpcs[i].name);
}
