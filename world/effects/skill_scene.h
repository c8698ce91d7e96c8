// What skills show in the current world.
#pragma once

#include <optional>

class ActorView;

// Starts an effect on one actor that leads to another. False when either is missing or none started.
bool LaunchEffectToward(int effectId, ActorView* from, const ActorView* to, std::optional<int> value = {});

// From now on the session's `SkillScene` is the current world.
void ShowSkillsInWorld();
