// The spheres of the elements that circle a character, an effect for each.
#pragma once

inline constexpr int kFirstSphere = 735, kLastSphere = 738;

// What is told to them: `fx.State<SphereCall>()`.
struct SphereCall {
    bool isCalled = false;  // they rise and grow
};
