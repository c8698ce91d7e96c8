// What the server has sent about the player's map: who may fight whom, ranks and clocks.
#pragma once

#include <cstdint>
#include <map>

struct CountdownClock {
    enum Kind {
        kFixed = 0,             // Shows the value for five seconds.
        kCountUp = 1,           // Shows how much time has passed since `value`.
        kCountDown = 2,         // Shows how much time is left until `value`.
        kCountDownSeconds = 3,  // Like `kCountDown`, but shows only seconds.
    };
    bool isOn = false;
    Kind kind = kFixed;
    std::uint32_t value = 0;  // In milliseconds. For `kFixed` a duration, otherwise a point in time.
    // When the server sent the clock. Points in time are those of `GetSessionGame().GetGameTime()`, because a
    // playback has its own time.
    std::uint32_t receivedAt = 0;
};

struct MapState {
    int GetActorSkillDuration(int actorId) const {  // Returns -1 if the server has sent no time.
        const auto delay = actorSkillDurations.find(actorId);
        return delay == actorSkillDurations.end() ? -1 : delay->second;
    }

    bool isBattle = false;             // Whether players can be attacked on this map.
    bool showsRank = false;            // Whether the player's rank among all players on the map is shown.
    std::uint32_t firstPlaceTime = 0;  // When the player's rank became 1, or 0 if it isn't 1.
    CountdownClock countdown;
    int side = 0;  // The team for which the player fights.
    // Whether this is the first map after the login. The character's saved settings are loaded there.
    bool isFirstAfterLogin = false;
    // By actor id: how long the actor's skills take, in milliseconds.
    std::map<int, int> actorSkillDurations;
};
