/*
 * Adds a model to the world that plays its death animation where the actor stood, and fades it out
 * at the end of a life counted in ticks.
 */
#include "world/actors/granny_corpse.h"

#include "world/actors/corpse.h"
#include "world/actors/granny_actor.h"
#include "world/map/world.h"
#include "world/objects/spawn.h"

void SpawnGrannyCorpse(const Vec3& position, float rotation, const char* modelName) {
    GetWorld()->AddObject(std::make_unique<CGrannyCorpse3d>(position, rotation, modelName));
}

CGrannyCorpse3d::CGrannyCorpse3d(const Vec3& position, float rotation, const std::string& modelName)
    : m_figure(modelName), m_place(MakeGrannyModelMatrix(modelName, rotation, position)) {
    m_figure.Play(kGrannyDead, 1);
}

bool CGrannyCorpse3d::OnProcess() { return m_age++ <= kLife; }

void CGrannyCorpse3d::Render(const Matrix& view) {
    constexpr int kShade = 155;
    // Fully opaque up to age 345, when 255 ticks are left. The age can reach 601, where the
    // negative rest is clamped to alpha 0.
    const int alpha = GetFadingAlpha(static_cast<float>(kLife - m_age), kFadeTime);
    m_figure.Advance();
    m_figure.Render(view, {.model = m_place, .shade = kShade, .alpha = alpha});
}
