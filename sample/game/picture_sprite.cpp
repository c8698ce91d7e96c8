#include "sample/game/picture_sprite.h"

#include "sample/game/game_files.h"

void PictureSprite::BeginAction(float delay) {
    m_actions.actions.emplace_back();
    m_actions.delays.push_back(delay);
}

void PictureSprite::AddFrame(const Painter& painter, Spot origin) {
    ActionClip clip;
    clip.image = static_cast<int>(m_sheet.trueColorImages.size());
    clip.kind = 1;
    clip.width = painter.Width();
    clip.height = painter.Height();
    clip.x = painter.Width() / 2 - static_cast<int>(origin.x);
    clip.y = painter.Height() / 2 - static_cast<int>(origin.y);
    m_sheet.trueColorImages.push_back(painter.Pixels());
    m_actions.actions.back().push_back({{clip}});
}

void PictureSprite::AddTo(GameFiles& files, const std::string& name) const {
    files.Add("sprite\\" + name + ".spr", WriteSpriteSheet(m_sheet));
    files.Add("sprite\\" + name + ".act", WriteActions(m_actions));
}
