/*
 * Fades the map's light while certain statuses last, mixes it with the ambient light into the
 * scene colour, and runs weather as an effect on the player. SetMapLight gives the values to which
 * the light returns, and Process moves it there tick by tick. The weather effect is held only by a
 * plain pointer, so the code asks the player whether it still exists before using it.
 */
#include "world/weather/weather.h"

#include <algorithm>

#include "session/options.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "session/skills/status_ids.h"
#include "shell/client_info.h"
#include "world/actors/player.h"
#include "world/effects/vex_effect.h"
#include "world/map/light.h"
#include "world/map/world.h"

CWeather g_weather;

namespace {

constexpr int kRockets = 160;
constexpr struct {
    SkyKind kind;
    int effect;
} kSkies[] = {
    {kCloudsBelowTower, kCloudsBelowTowerEffect},
    {kClouds, kCloudsEffect},
    {kCloudsAtFeet, kCloudsAtFeetEffect},
    {kFog, kFogEffect},
    {kDrivenClouds, kDrivenCloudsEffect},
    {kDarkRedClouds, kDarkRedCloudsEffect},
    {kBlackClouds, kBlackCloudsEffect},
    {kRoseClouds, kRoseCloudsEffect},
    {kStars, kStarsEffect},
};

constexpr int kEndTicks = 300;
constexpr float kLightStep = 0.005f;
constexpr float kDarkest = 0.5f;

void Darken(float& light) {
    // From 1 down to 0.5 takes about 100 ticks. A light that is already darker than the limit
    // stays unchanged.
    if (light > kDarkest) light -= kLightStep;
}

void Brighten(float& light, float target) {
    // The minimum stops the last step at the target: 0.498 with the target 0.5 becomes 0.5, not
    // 0.503.
    if (light < target) light = std::min({light + kLightStep, target, 1.0f});
}

// Multiplies what each light leaves dark, so inputs from 0 to 1 can't exceed 1: 0.5 and 0.4 give
// 0.7.
float Combine(float ambient, float light) { return 1 - (1 - ambient) * (1 - light); }

}  // namespace

void CWeather::SetMapLight(const Vec3& ambient, const Vec3& diffuse) {
    m_ambient = ambient;
    // Setting both makes the new map start with its full light instead of fading over from the old
    // one.
    m_light = m_targetLight = diffuse;
    UpdateSceneColor();
}

Vec3 CWeather::GetAmbient() const { return AdjustAmbientForLightmapOption(m_ambient); }

void CWeather::UpdateSceneColor() {
    // The option is applied at each call and `m_ambient` stays unadjusted, so a changed option
    // shows at the next tick.
    const Vec3 ambient = GetAmbient();
    m_sceneColor = {Combine(ambient.x, m_light.x), Combine(ambient.y, m_light.y),
                    Combine(ambient.z, m_light.z)};
}

void CWeather::Process() {
    const bool isDark =
        g_session.HasStatusEffect(kEclipseStatus) || g_session.HasStatusEffect(kDarknessStatus);
    if (isDark) {  // Blue isn't darkened, so the light becomes bluish.
        Darken(m_light.x);
        Darken(m_light.y);
    } else {
        Brighten(m_light.x, m_targetLight.x);
        Brighten(m_light.y, m_targetLight.y);
        Brighten(m_light.z, m_targetLight.z);
    }
    // Forgets an effect that the player no longer holds, so that the pointer isn't followed later.
    if (m_effect != nullptr && (FindPlayer() == nullptr || !FindPlayer()->HoldsEffect(m_effect)))
        m_effect = nullptr;
    UpdateSceneColor();
}

void CWeather::StartSnow() { Start(kSnowEffect); }
void CWeather::StartSakura() { Start(kCherryPetalsEffect); }

void CWeather::StartSky(SkyKind kind) {
    for (const auto& sky : kSkies)
        if (sky.kind == kind) Start(sky.effect);
}

void CWeather::StartFireworks() {
    CPlayer* player = FindPlayer();
    if (player == nullptr) return;
    player->LaunchEffect(kFireworkSoundEffect);
    // The rockets aren't stored in `m_effect`, so EndWeather doesn't shorten them, and they can
    // accompany other weather.
    for (int i = 0; i < kRockets; ++i) player->LaunchEffect(kFireworksEffect);
}

// Needs an effect that still exists. With a duration of 1000, it is true from frame 700 on.
bool CWeather::IsEnding() const { return m_effect->GetDuration() - m_effect->GetFrame() <= kEndTicks; }

void CWeather::Start(int effectId) {
    CPlayer* player = FindPlayer();
    if (player == nullptr) return;
    // HoldsEffect has to come before IsEnding, which reads from the effect.
    if (m_effect != nullptr && player->HoldsEffect(m_effect) && IsEnding()) return;
    m_effect = player->LaunchEffect(effectId);
}

void CWeather::EndWeather() {
    if (m_effect != nullptr && FindPlayer() != nullptr && FindPlayer()->HoldsEffect(m_effect)) {
        // Shortens or extends the effect to 300 more ticks: at frame 200 the duration becomes 500.
        // From then on IsEnding is true, which blocks new weather until the player drops the
        // effect.
        m_effect->SetDuration(m_effect->GetFrame() + kEndTicks);
    }
}

void CWeather::ClearWeather() { m_effect = nullptr; }

void CWeather::ApplyMapWeather(std::string_view map) {
    if (!g_session.m_options.isEffectOn) return;
    // The search goes on after a match, so a map with several entries gets each of them. Unknown
    // words start nothing.
    for (const auto& [name, word] : g_etcInfo.mapWeather) {
        if (name != map) continue;
        if (word == "snow") StartSnow();
        if (word == "sakura") StartSakura();
        if (word == "pokjuk") StartFireworks();
    }
}
