// The bodies of novices and of the six basic jobs, in their clothes. Also the palettes for dyed clothes.
#include <cmath>
#include <future>

#include "sample/game/figure.h"
#include "sample/game/game_files.h"
#include "sample/game/parts.h"
#include "sample/game/people.h"

namespace {

// clang-format off
constexpr Outfit kOutfits[] = {
    //          coat      trousers  trim      belt      boots     skirt
    {"초보자",  0xe8d6b0, 0x8a6a48, 0xc4553f, 0x8b5a32, 0x7a4c2c, 0.30f},
    {"검사",    0x4f74c4, 0x5b5f78, 0xe9c25a, 0x7a4a2c, 0x5a3d2c, 0.35f, kSleeves | kShoulderPlates | kBreastplate},
    {"마법사",  0x7a55b0, 0x43396a, 0xe9c25a, 0x6b4226, 0x4b3a5e, 0.72f, kSleeves | kCape},
    {"궁수",    0x6f9a4a, 0xb08c5a, 0xd9c48a, 0x80502c, 0x7a5230, 0.32f, kSleeves | kBag},
    {"성직자",  0xf2efe6, 0x9a8f86, 0xd9a93c, 0x9a6a3c, 0x8a6040, 0.85f, kSleeves | kStole},
    {"상인",    0xd98a3f, 0x6d7a55, 0xf0dfb4, 0x7a4a2c, 0x6b4226, 0.38f, kSleeves | kBag},
    {"도둑",    0x565b6b, 0x3b3d4d, 0xb8403c, 0x6b4a34, 0x463a3a, 0.22f, kScarf},
};
// clang-format on

Vec3 Interpolate(Vec3 a, Vec3 b, float share) { return a + (b - a) * share; }

// The trousers or the bare leg end a quarter of the way from the knee to the foot, where the boot
// takes over. Only the legs of men use Cloth2, so the trouser colour of an outfit doesn't show on
// the legs of women.
void AddLegs(Doll& doll, const Joints& joints, bool isMale) {
    for (std::size_t i = 0; i < 2; ++i) {
        doll.AddLimb(joints.thighs[i], joints.knees[i], 4.1f, 3.4f,
                     isMale ? Material::Cloth2 : Material::Skin);
        const Vec3 shin = Interpolate(joints.knees[i], joints.feet[i], 0.25f);
        doll.AddLimb(joints.knees[i], shin, 3.3f, 3.2f, isMale ? Material::Cloth2 : Material::Skin);
        // The boot starts with a radius of 3.6 where the leg ends with 3.2, so the leg seems to go
        // into the top of the boot.
        doll.AddLimb(shin, joints.feet[i], 3.6f, 3.3f, Material::Boots);
        doll.AddBall(joints.feet[i] + Vec3{0, -0.4f, 1.8f}, {3.4f, 2.7f, 5}, Material::Boots);
    }
}

void AddArms(Doll& doll, const Joints& joints, const Outfit& outfit) {
    const Material sleeve = outfit.Has(kSleeves) ? Material::Cloth : Material::Skin;
    for (std::size_t i = 0; i < 2; ++i) {
        doll.AddLimb(joints.shoulders[i], Interpolate(joints.shoulders[i], joints.elbows[i], 0.55f), 3.9f,
                     3.6f, Material::Cloth);
        doll.AddLimb(Interpolate(joints.shoulders[i], joints.elbows[i], 0.55f), joints.elbows[i], 3.1f, 2.9f,
                     sleeve);
        doll.AddLimb(joints.elbows[i], joints.hands[i], 2.9f, 2.5f, sleeve);
        doll.AddBall(joints.hands[i], {2.8f, 3, 2.8f}, Material::Skin);
        // Parts that all outfits need must be added before this line, because the rest of the pass
        // is only for armour.
        if (!outfit.Has(kShoulderPlates)) continue;
        doll.AddBall(joints.shoulders[i] + Vec3{0, 1, 0}, {4.9f, 4, 4.9f}, Material::Metal);
        doll.AddLimb(Interpolate(joints.elbows[i], joints.hands[i], 0.3f),
                     Interpolate(joints.elbows[i], joints.hands[i], 0.75f), 3.3f, 3.1f, Material::Metal);
    }
}

// The parts overlap on purpose. The renderer keeps the surface nearest to the viewer, so the size
// and offset of a part decide what shows, not the order of the calls.
void AddTrunk(Doll& doll, const Joints& joints, const Outfit& outfit, bool isMale) {
    const float chest = isMale ? 8.2f : 7.2f, waist = isMale ? 6.8f : 5.6f;
    const Vec3 belt = Interpolate(joints.hips, joints.chest, 0.35f);
    doll.AddBall(joints.chest + Vec3{0, 3, 0}, {chest, 5.5f, 5.8f}, Material::Cloth);
    doll.AddCloth(joints.chest + Vec3{0, 3, 0}, belt, {chest, 5.4f}, {waist, 5}, Material::Cloth);
    if (!isMale) {
        for (const float side : {-1.0f, 1.0f})
            doll.AddBall(joints.chest + Vec3{side * 2.8f, 1.5f, 3.6f}, {3, 2.8f, 2.6f}, Material::Cloth);
    }
    // The plate reaches 1 + 6.1 = 7.1 to the front, beyond the 5.8 of the chest, but is 0.4
    // narrower on each side. So metal covers the front and the cloth still shows at the sides.
    if (outfit.Has(kBreastplate))
        doll.AddBall(joints.chest + Vec3{0, 1.5f, 1}, {chest - 0.4f, 6, 6.1f}, Material::Metal);
    doll.AddCloth(belt + Vec3{0, 1, 0}, belt + Vec3{0, -0.6f, 0}, {waist + 0.6f, 5.8f}, {waist + 0.8f, 5.9f},
                  Material::Leather);
    doll.AddBall(belt + Vec3{0, 0.2f, 5.8f}, {1.7f, 1.6f, 0.9f}, Material::Gold);
    // The skirt of the coat, with a coloured hem.
    const float reach = outfit.skirt + (isMale ? 0 : 0.1f);
    // The skirt's length is a share of the way from the hips to a point 1 below the middle between
    // the feet, so the hem follows the pose.
    const Vec3 middle = (joints.feet[0] + joints.feet[1]) * 0.5f;
    const Vec3 hem = Interpolate(joints.hips, {middle.x, middle.y - 1, middle.z}, reach);
    // When the knees are apart from front to back, the skirt gets deeper so that the legs don't
    // poke through as much. Knees 5 apart add 2 to the depth.
    const float stride = std::abs(joints.knees[0].z - joints.knees[1].z) * 0.4f;
    // A longer skirt is also wider. For a woman in the first outfit, reach is 0.30 + 0.10 = 0.40,
    // which gives a width of 10.76 and a depth of 7.48 before the stride.
    const Doll::CrossSection fold{9 + 4.4f * reach, 6.6f + 2.2f * reach + stride};
    doll.AddCloth(belt + Vec3{0, -1.2f, 0}, hem, {waist + 2, 6.2f}, fold, Material::Cloth);
    doll.AddCloth(hem, hem + Vec3{0, -0.8f, 0}, fold, {fold.width + 0.2f, fold.depth + 0.2f}, Material::Trim);
}

// The neck is added for everybody. The scarf replaces the collar, and the other pieces are
// independent of each other, so an outfit can combine them.
void AddAccessories(Doll& doll, const Joints& joints, const Outfit& outfit) {
    doll.AddLimb(joints.neck + Vec3{0, -2, 0}, joints.neck + Vec3{0, 1, 0}, 3, 2.8f, Material::Skin);
    if (outfit.Has(kScarf)) {
        doll.AddBall(joints.neck + Vec3{0, -1, 0}, {6.2f, 2.8f, 5.6f}, Material::Trim);
        doll.AddCloth(joints.neck + Vec3{2, -2, -6}, joints.neck + Vec3{4, -15, -8}, {2.6f, 1.2f},
                      {3.4f, 1.2f}, Material::Trim);
    } else {
        doll.AddBall(joints.neck + Vec3{0, -2.2f, 0}, {4.8f, 1.7f, 4.4f}, Material::Trim);
    }
    if (outfit.Has(kCape)) {
        // The cape hangs behind the back, from z = -4.5 at the chest to -8 below the hips, and
        // widens from 8.5 to 12. The ball after it lays the same cloth over the shoulders.
        doll.AddCloth(joints.chest + Vec3{0, 7, -4.5f}, joints.hips + Vec3{0, -10, -8}, {8.5f, 1.6f},
                      {12, 1.6f}, Material::Cloth2);
        doll.AddBall(joints.chest + Vec3{0, 6.5f, 0}, {9.6f, 3.2f, 6.6f}, Material::Cloth2);
    }
    if (outfit.Has(kStole)) {
        // Each band bends at two points on the chest instead of running straight from neck to
        // hips, which keeps it in front of the coat.
        for (const float side : {-1.0f, 1.0f}) {
            const Vec3 front = joints.chest + Vec3{side * 3.4f, -2, 6.4f};
            doll.AddLimb(joints.neck + Vec3{side * 4.6f, -2, 1}, joints.chest + Vec3{side * 3.6f, 4, 6}, 1.7f,
                         1.6f, Material::Trim);
            doll.AddLimb(joints.chest + Vec3{side * 3.6f, 4, 6}, front, 1.6f, 1.6f, Material::Trim);
            doll.AddLimb(front, joints.hips + Vec3{side * 3.6f, -7, 8}, 1.6f, 1.8f, Material::Trim);
        }
    }
    if (outfit.Has(kBag)) {
        doll.AddLimb(joints.shoulders[1] + Vec3{-3, 2.5f, 2}, joints.hips + Vec3{-6.5f, 5, 3}, 1.2f, 1.2f,
                     Material::Leather);
        doll.AddBall(joints.hips + Vec3{-9, 1, 0}, {3, 4.4f, 4.6f}, Material::Leather);
        doll.AddBall(joints.hips + Vec3{-10.4f, 2.4f, 0}, {2.2f, 2.6f, 4.2f}, Material::Wood);
    }
}

}  // namespace

// Starts from the common colours and replaces five rows, so skin, metal, gold and the like stay
// the same in all outfits.
Colors MakeOutfitColors(const Outfit& outfit) {
    Colors colors = MakePeopleColors();
    SetShades(colors, Material::Cloth, outfit.cloth);
    SetShades(colors, Material::Cloth2, outfit.cloth2);
    SetShades(colors, Material::Trim, outfit.trim);
    SetShades(colors, Material::Leather, outfit.leather);
    SetShades(colors, Material::Boots, outfit.boots);
    return colors;
}

void AddBody(Doll& doll, const Joints& joints, const Outfit& outfit, bool isMale) {
    AddLegs(doll, joints, isMale);
    AddTrunk(doll, joints, outfit, isMale);
    AddArms(doll, joints, outfit);
    AddAccessories(doll, joints, outfit);
}

// Builds only the trunk and arms, in the first outfit and with the women's shape. Legs, neck and
// accessories are left out.
Doll MakePlainBody(const Joints& joints) {
    const Outfit& outfit = kOutfits[0];
    Doll doll;
    AddTrunk(doll, joints, outfit, false);
    AddArms(doll, joints, outfit);
    return doll;
}

namespace {

// The lambda refers to the parameters of this call, so it mustn't be used after MakeBody returns.
FigureSprite MakeBody(const Outfit& outfit, bool isMale) {
    return MakeFigureSprite(Layer::Body, MakeOutfitColors(outfit), [&](const Joints& joints) {
        Doll doll;
        AddBody(doll, joints, outfit, isMale);
        return doll;
    });
}

// The colours of the coat in the palettes 2 to 8. Palette 1 has the colour from `kOutfits`.
constexpr std::uint32_t kDyes[] = {0xc4484c, 0x4c9a68, 0x4a6cc8, 0xd9a93c, 0x8a56b0, 0x3c3a48, 0xf0ece4};

// Only the coat colour differs between the files of one outfit and sex. The seven dyes get the
// numbers 2 to 8, so a new entry in the middle of kDyes would renumber those after it.
void AddDyes(GameFiles& files, const Outfit& outfit, const std::string& sex) {
    const std::string name = std::string("palette\\몸\\") + outfit.job + "_" + sex + "_";
    files.Add(name + "1.pal", WritePalette(MakeOutfitColors(outfit)));
    Outfit dyed = outfit;
    for (int number = 2; const std::uint32_t dye : kDyes) {
        dyed.cloth = dye;
        files.Add(name + std::to_string(number++) + ".pal", WritePalette(MakeOutfitColors(dyed)));
    }
}

}  // namespace

// Draws the 14 bodies, seven outfits for two sexes, in parallel tasks. The tasks only return
// sprites; `files` is changed by the calling thread alone.
void AddBodies(GameFiles& files) {
    struct Job {
        std::string name;
        std::future<FigureSprite> sprite;
    };
    std::vector<Job> jobs;
    for (const Outfit& outfit : kOutfits) {
        for (const bool isMale : {false, true}) {
            const std::string sex = isMale ? "남" : "여";
            files.Add(std::string("imf\\") + outfit.job + "_" + sex + ".imf", MakeLayerOrder());
            AddDyes(files, outfit, sex);
            // The reference to `outfit` stays valid after the loop because kOutfits is static. The
            // name and `isMale` are copied.
            jobs.push_back({"인간족\\몸통\\" + sex + "\\" + outfit.job + "_" + sex,
                            std::async(std::launch::async, MakeBody, std::cref(outfit), isMale)});
        }
    }
    // Waits for the tasks in the order in which they were started, so the sprites are added in the
    // same order on each run. An exception from a task comes out of get() here.
    for (Job& job : jobs) job.sprite.get().AddTo(files, job.name);
}
