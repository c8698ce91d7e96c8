// The elemental spheres that circle a character. Each sphere is an effect.
#pragma once

// The state of a sphere effect. `fx.GetState<SphereState>()` returns it.
struct SphereState {
    bool isRaised = false;  // The sphere rises and grows.
};
