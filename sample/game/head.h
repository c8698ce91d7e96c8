// The shape that all heads have. Hair and headgear are placed on it.
#pragma once

#include "sample/game/figure.h"

struct HeadShape {
    explicit HeadShape(const Joints& joints) : center(joints.neck + Vec3{0, 14, 0.5f}) {}

    // Returns a point on the surface of the head, or `lift` above it. The angles are in degrees. Azimuth 0 is
    // the nose and 90 the left ear. Elevation 90 is the crown.
    Vec3 At(float azimuth, float elevation, float lift = 0) const;
    // Adds a strand of hair that lies on the head, from point A to point B. It ends `lift` above the surface.
    void AddStrand(Doll& doll, float azimuthA, float elevationA, float azimuthB, float elevationB,
                   float radiusA, float radiusB, float lift) const;

    Vec3 center;
    Vec3 radii{15.2f, 14.2f, 14.4f};
};
