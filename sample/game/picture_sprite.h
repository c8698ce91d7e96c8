// A sprite of painted pictures with soft edges: the mouse pointer, shadows, figures.
#pragma once

#include <string>

#include "sample/game/painter.h"
#include "sample/writers/sprite_writer.h"

class GameFiles;

class PictureSprite {
public:
    // Begins an action; `delay` counts ticks of 24 ms between its frames.
    void BeginAction(float delay);
    // `origin` is the point of the picture that stands where the sprite does.
    void AddFrame(const Painter& painter, Vec2 origin);
    // So many actions like the only one: a sprite that looks the same from all sides.
    void RepeatAction(int count);

    // "NAME.spr" and "NAME.act", below the folder of sprites.
    void AddTo(GameFiles& files, const std::string& name) const;
    // The same with few colours and hard edges, as buttons of windows take them.
    void AddButtonTo(GameFiles& files, const std::string& name) const;

private:
    SpriteSheet m_sheet;
    ActionFile m_actions;
};
