// The spheres of the elements that circle a character, an effect for each.
#pragma once

// What is told to them: `fx.State<SphereCall>()`.
struct SphereCall {
    bool isCalled = false;  // they rise and grow
};
