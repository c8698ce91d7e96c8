// What remains of a dead monster that is drawn from a 3D model. It falls, lies there, and fades out.
#pragma once

#include <string>

#include "world/actors/granny_figure.h"
#include "world/objects/game_object.h"

class CGrannyCorpse3d : public CGameObject {
public:
    CGrannyCorpse3d(const Vec3& position, float rotation, const std::string& modelName);

    bool OnProcess() override;
    void Render(const Matrix& view) override;

private:
    static constexpr int kLife = 600, kFadeTime = 255;  // In ticks.

    GrannyFigure m_figure;
    Matrix m_place;
    int m_age = 0;  // In ticks.
};
