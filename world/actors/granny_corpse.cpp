#include "world/actors/granny_corpse.h"

#include <algorithm>

#include "world/actors/granny_actor.h"
#include "world/map/world.h"
#include "world/objects/spawn.h"

void SpawnGrannyCorpse(const Vec3& position, float rotation, const char* modelName) {
    GetWorld()->AddObject(std::make_unique<CGrannyCorpse3d>(position, rotation, modelName));
}

CGrannyCorpse3d::CGrannyCorpse3d(const Vec3& position, float rotation, const std::string& modelName)
    : m_figure(modelName), m_place(PlaceGrannyModel(modelName, rotation, position)) {
    m_figure.Play(kGrannyDead, 1);
}

bool CGrannyCorpse3d::OnProcess() {
    constexpr int kLife = 601;
    return m_age++ < kLife;
}

void CGrannyCorpse3d::Render(const Matrix& view) {
    constexpr int kFadedAt = 600, kShade = 155;
    m_figure.Advance();
    m_figure.Render(view, {.model = m_place, .shade = kShade, .alpha = std::clamp(kFadedAt - m_age, 0, 255)});
}
