// What the server tells of the map that the player is on: who may fight whom, ranks and clocks.
#pragma once

#include <cstdint>
#include <map>

struct CountdownClock {
    enum Kind {
        kFixed = 0,    // shows the value, for five seconds
        kSince = 1,    // counts up from the value
        kUntil = 2,    // counts down to it
        kSeconds = 3,  // so, too, but without minutes
    };
    bool isOn = false;
    Kind kind = kFixed;
    std::uint32_t value = 0;   // milliseconds
    std::uint32_t toldAt = 0;  // all by the clock that statuses go by: a playback has its own
};

struct MapState {
    int ActorDelay(int actorId) const {  // -1: the server told none
        const auto delay = actorDelays.find(actorId);
        return delay == actorDelays.end() ? -1 : delay->second;
    }

    bool isBattle = false;             // players may be attacked; map rule 15
    bool showsRank = false;            // the player's among those on the map; map rule 17
    std::uint32_t firstPlaceTime = 0;  // when the player's rank became 1; 0 while it isn't
    CountdownClock countdown;
    int side = 0;                    // on which the player fights
    bool isFirstAfterLogin = false;  // what a character brings along is loaded on this map
    std::map<int, int> actorDelays;  // by id, in milliseconds: how long their skills take
};
