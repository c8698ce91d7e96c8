/*
 * Turns glints into quads that face the camera, and computes points on a sphere for the lights.
 * `AddGlint` builds a flat square, turns it by the camera's angles, moves it into place and hands
 * it on.
 */
#include "effect/lights/glints.h"

#include "render/math3d.h"

void AddGlint(const CEffectPrim& prim, const Glint& glint, const Matrix& view) {
    // Fading lights may arrive with a negative alpha, as `GetBubbleAlpha` returns it.
    if (glint.alpha <= 0) return;
    PrimQuad quad{.alpha = glint.alpha,
                  .color = glint.color,
                  .blend = glint.blend,
                  .texture = glint.texture,
                  .isAbsolute = glint.isAbsolute,
                  .isOnTop = glint.isOnTop,
                  // Mirrors the texture, because `MakeSquare` begins with a corner on the right, and
                  // `PrimQuad` with one on the left.
                  .uLeft = 1,
                  .uRight = 0};
    MakeSquare(quad.corner, glint.size, glint.angle);
    const CameraAngles camera = GetCameraAngles();
    RotateVectors(quad.corner, camera.yaw, camera.pitch);
    // Added after the rotation, which would otherwise swing the glint around the origin.
    for (Vec3& corner : quad.corner) corner += glint.place;
    if (!glint.staysAboveFeet || quad.corner[0].y <= 0) AddQuad(prim, quad, view);
}

Swing MakeRandomSwing() { return {static_cast<float>(Random(360)), static_cast<float>(Random(360))}; }

// Heading 0 points along x and 90 along z. An elevation of 90 points along y, which is downwards.
Vec3 GetPointOnSphere(int heading, int elevation, float radius) {
    const float level = CosDeg(elevation) * radius;
    return {CosDeg(heading) * level, SinDeg(elevation) * radius, SinDeg(heading) * level};
}
