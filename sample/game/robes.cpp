// What people carry on their backs.
#include "sample/game/figure.h"
#include "sample/game/game_files.h"
#include "sample/game/parts.h"

namespace {

// Builds the pack behind the chest, at negative z. Its parts lie further and further back, at 0,
// -2.5, -5 and -6.8, so that each one stands out from the one before.
Doll MakePack(const Joints& joints) {
    Doll doll;
    const Vec3 pack = joints.chest + Vec3{0, -2, -11};
    doll.AddBall(pack, {8.5f, 10, 5.5f}, Material::Leather);
    doll.AddBall(pack + Vec3{0, 3, -2.5f}, {7.5f, 4.5f, 4.4f}, Material::Wood);
    doll.AddBall(pack + Vec3{0, -4, -5}, {4.8f, 3.8f, 2}, Material::Wood);
    doll.AddBall(pack + Vec3{0, -2, -6.8f}, {1.3f, 1.3f, 0.9f}, Material::Gold);
    doll.AddLimb(pack + Vec3{-9, 10.5f, 0}, pack + Vec3{9, 10.5f, 0}, 3.4f, 3.4f, Material::Green);
    for (const float side : {-1.0f, 1.0f})
        doll.AddLimb(pack + Vec3{side * 5, 7.5f, 0}, pack + Vec3{side * 5, 13.5f, -1}, 1, 1,
                     Material::Leather);
    return doll;
}

}  // namespace

// The sprite is made once and written four times, for two jobs and both sexes, so all of them
// share the same look. `sex` is a std::string because literals can't be joined with +.
void AddRobes(GameFiles& files) {
    const FigureSprite sprite = MakeFigureSprite(Layer::Body, MakePeopleColors(), MakePack);
    for (const char* job : {"초보자", "검사"}) {
        for (const std::string sex : {"여", "남"})
            sprite.AddTo(files, "로브\\배낭\\" + sex + "\\" + job + "_" + sex);
    }
}
