// What is left of a monster drawn from a 3D model: it falls, lies there, and fades away.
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
    static constexpr int kLife = 600, kFadeTime = 255;  // ticks

    GrannyFigure m_figure;
    Matrix m_place;
    int m_age = 0;  // ticks
};
