// How the people of the sample are built and how they move, and how their sprites are put together.
#pragma once

#include <array>
#include <functional>
#include <string>

#include "sample/game/doll.h"

class GameFiles;

enum class Action { Stand, Walk, Sit, PickUp, Ready, Flinch, Lie, Strike, Thrust, Cast };

// The joints of a body. Of each pair the right one is 0, the left one 1.
struct Joints {
    Vec3 neck, chest, hips;
    std::array<Vec3, 2> shoulders, elbows, hands, thighs, knees, feet;
    Vec3 blade;       // where a weapon in the right hand points to
    float swing = 0;  // radians through which it has just come
};
Joints PoseFigure(Action action, int pose);

// The layers of a person. All of them have the same actions and frames, and meet in the neck.
enum class Layer {
    Body,      // moves with the joints
    Held,      // by the hands: so too, and seen only in a fight
    Trail,     // of what they swing, half seen through
    Head,      // turns to both sides while its owner stands or sits; the second image of a frame
    Headgear,  // turns with the head
};

struct FigureSprite {
    SpriteSheet sheet;
    ActionFile actions;

    // "NAME.spr" and "NAME.act", below the folder of sprites.
    void AddTo(GameFiles& files, const std::string& name) const;
};
// Models of heads and gear are built on the joints of somebody who stands.
FigureSprite MakeFigureSprite(Layer layer, const Colors& colors,
                              const std::function<Doll(const Joints&)>& model);

// The order of the layers: the head over the body, in every frame.
std::string MakeLayerOrder();

// A body as all have it, for what lies behind it in the layers above.
Doll MakePlainBody(const Joints& joints);
