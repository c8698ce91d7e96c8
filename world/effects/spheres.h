// The elemental spheres that circle a character. Each sphere is an effect.
#pragma once

// The data of such an effect: `fx.GetState<SphereState>()`.
struct SphereState {
    bool isRaised = false;  // The sphere rises and grows.
};
