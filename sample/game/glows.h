// Shapes of light for the textures of effects. Each function returns the brightness of a point, from 0 to 1.
// x and y go from -1 to 1, with y pointing down.
#pragma once

using Glow = float (*)(float x, float y);

float Ball(float x, float y);
float Flare(float x, float y);  // A ball with rays. It fills the whole image.
float Star(float x, float y);
float Hoop(float x, float y);
float Cross(float x, float y);
float Flame(float x, float y);
float Puff(float x, float y);
float Blade(float x, float y);
float Bolt(float x, float y);
float Crystal(float x, float y);
float Heart(float x, float y);
float Rock(float x, float y);
float Facets(float x, float y);  // Five facets side by side. They cover the whole image.
float Bubble(float x, float y);
float Swirl(float x, float y);
float Gust(float x, float y);  // Three quarters of a circle.
float Leaves(float x, float y);
float Tree(float x, float y);
float Wing(float x, float y);
float Wings(float x, float y);  // A pair of wings.
float Bat(float x, float y);
float Angel(float x, float y);    // An angel without wings.
float Pinions(float x, float y);  // A wing without gaps. Its root is at the left.
float MagicCircle(float x, float y);
float Aim(float x, float y);
float Band(float x, float y);
float FadeUp(float x, float y);
float FadeDown(float x, float y);
float Middle(float x, float y);
float Beam(float x, float y);  // Bright almost up to its edges.
float Clouds(float x, float y);
float ThickClouds(float x, float y);
float Falls(float x, float y);
float Clearing(float x, float y);  // Bright, except for a quarter of a circle at the lower left.
