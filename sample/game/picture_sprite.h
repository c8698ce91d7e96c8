// A sprite that consists of painted images with soft edges, such as the mouse cursor, shadows and digits.
#pragma once

#include <string>

#include "sample/game/painter.h"
#include "sample/writers/sprite_writer.h"

class GameFiles;

class PictureSprite {
public:
    // Begins an action, which is one animation of the sprite. `delay` is the time between two frames, in
    // units of 24 milliseconds.
    void BeginAction(float delay);
    // `origin` is the point of the image that lies at the sprite's position.
    void AddFrame(const Painter& painter, Vec2 origin);
    // Shows the last frame this many times in a row.
    void HoldFrame(int count);
    // Copies the first action until the sprite has `count` equal actions. Use this for a sprite that looks
    // the same from all sides.
    void RepeatAction(int count);

    // Adds the files "NAME.spr" and "NAME.act" in the folder of sprites.
    void AddTo(GameFiles& files, const std::string& name) const;
    // Adds the sprite with few colours and hard edges, because buttons in windows can't show any other
    // sprites.
    void AddButtonTo(GameFiles& files, const std::string& name) const;

private:
    SpriteSheet m_sheet;
    ActionFile m_actions;
};
