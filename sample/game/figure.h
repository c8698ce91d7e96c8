// Builds the sprites of people: the joints of their bodies, their poses, and the layers of which each sprite
// consists.
#pragma once

#include <array>
#include <functional>
#include <string>

#include "sample/game/doll.h"

class GameFiles;

enum class Action { Stand, Walk, Sit, PickUp, Ready, Flinch, Lie, Strike, Thrust, Cast };

// The joints of a body. In each pair, index 0 is the right one and index 1 the left one.
struct Joints {
    Vec3 neck, chest, hips;
    std::array<Vec3, 2> shoulders, elbows, hands, thighs, knees, feet;
    Vec3 blade;       // The direction in which a weapon in the right hand points.
    float swing = 0;  // The angle through which the weapon has just been swung, in radians.
};
Joints PoseFigure(Action action, int pose);

// The layers of a person's sprite. All of them have the same actions and frames, and they are aligned at the
// neck.
enum class Layer {
    Body,   // Moves with the joints.
    Held,   // Held in the hands. Visible only in a fight.
    Trail,  // The half transparent trail of a swung weapon.
    // Turns to both sides while the person stands or sits. Each frame of a head has two images. The game
    // draws the second one, so the first one is empty.
    Head,
    Headgear,  // Turns with the head.
};

struct FigureSprite {
    SpriteSheet sheet;
    ActionFile actions;

    // Adds the files "NAME.spr" and "NAME.act" in the folder of sprites.
    void AddTo(GameFiles& files, const std::string& name) const;
};
// Draws the model in all poses and directions. For heads and headgear, `model` always gets the joints of a
// standing person.
FigureSprite MakeFigureSprite(Layer layer, const Colors& colors,
                              const std::function<Doll(const Joints&)>& model);

// Returns the content of an ".imf" file, which tells in which order the game draws the body and the head. The
// head lies over the body in every frame.
std::string MakeLayerOrder();

// Returns the trunk and the arms, which are similar for all people. Add them with `AddOccluder` to the model
// of another layer, so that they hide what lies behind the body.
Doll MakePlainBody(const Joints& joints);
