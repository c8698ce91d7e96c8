/*
 * Checks the scene colour that comes from the two lights of a map, and its slow change when
 * statuses begin or end.
 */
#include "world/weather/weather.h"

#include <gtest/gtest.h>

#include "session/character/player_state.h"
#include "session/session.h"
#include "session/skills/status_ids.h"

TEST(Weather, LightFadesWithEclipseAndDarkness) {
    CWeather weather;
    weather.SetMapLight({0.5f, 0, 0.2f}, {0.9f, 1, 0.6f});
    // The lights combine as 1 - (1 - a) * (1 - b), so 0.5 and 0.9 give 0.95.
    EXPECT_FLOAT_EQ(weather.GetSceneColor().x, 0.95f);
    EXPECT_FLOAT_EQ(weather.GetSceneColor().z, 0.68f);

    auto& statuses = g_session.m_statusEffects;
    statuses = {{.statusId = kEclipseStatus}, {.statusId = kDarknessStatus}};
    weather.Process();
    // One call moves a part by 0.005, so 200 calls are more than enough for a change of 0.5.
    EXPECT_FLOAT_EQ(weather.GetSceneColor().y, 0.995f);
    statuses.pop_back();  // The darkness ends, and the eclipse continues.
    for (int i = 0; i < 200; ++i) weather.Process();
    EXPECT_NEAR(weather.GetSceneColor().x, 0.75f, 0.003f);
    EXPECT_NEAR(weather.GetSceneColor().y, 0.5f, 0.0051f);
    EXPECT_FLOAT_EQ(weather.GetSceneColor().z, 0.68f);  // The blue part doesn't change.

    statuses.clear();
    for (int i = 0; i < 200; ++i) weather.Process();
    EXPECT_FLOAT_EQ(weather.GetSceneColor().x, 0.95f);
    EXPECT_FLOAT_EQ(weather.GetSceneColor().y, 1);
}
