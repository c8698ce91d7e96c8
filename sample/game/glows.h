// Shapes of light for the textures of effects. Each function returns the brightness of a point, from 0 to 1.
// x and y go from -1 to 1, with y pointing down.
#pragma once

using Glow = float (*)(float x, float y);

float BallGlow(float x, float y);
float FlareGlow(float x, float y);  // A ball with rays. It fills the whole image.
float StarGlow(float x, float y);
float HoopGlow(float x, float y);
float CrossGlow(float x, float y);
float FlameGlow(float x, float y);
float PuffGlow(float x, float y);
float BladeGlow(float x, float y);
float BoltGlow(float x, float y);
float CrystalGlow(float x, float y);
float HeartGlow(float x, float y);
float RockGlow(float x, float y);
float FacetsGlow(float x, float y);  // Five facets side by side. They cover the whole image.
float BubbleGlow(float x, float y);
float SwirlGlow(float x, float y);
float GustGlow(float x, float y);  // Three quarters of a circle.
float LeavesGlow(float x, float y);
float TreeGlow(float x, float y);
float WingGlow(float x, float y);
float WingsGlow(float x, float y);
float BatGlow(float x, float y);
float AngelGlow(float x, float y);    // An angel without wings.
float PinionsGlow(float x, float y);  // A wing without gaps. Its root is at the left.
float MagicCircleGlow(float x, float y);
float AimGlow(float x, float y);
float BandGlow(float x, float y);
float FadeUpGlow(float x, float y);
float FadeDownGlow(float x, float y);
float MiddleGlow(float x, float y);
float BeamGlow(float x, float y);  // Bright almost up to its edges.
float CloudsGlow(float x, float y);
float ThickCloudsGlow(float x, float y);
float FallsGlow(float x, float y);
float ClearingGlow(float x, float y);  // Bright, except for a quarter of a circle at the lower left.
