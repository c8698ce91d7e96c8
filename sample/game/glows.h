// Shapes of light, for the pictures that spells are made of: how bright each point is, from 0 to 1. x and y
// go from -1 to 1, y downwards.
#pragma once

using Glow = float (*)(float x, float y);

float Ball(float x, float y);
float Flare(float x, float y);  // a ball with rays that fills its square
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
float Facets(float x, float y);  // five, side by side: all of the picture is covered
float Bubble(float x, float y);
float Swirl(float x, float y);
float Gust(float x, float y);  // three quarters of a circle
float Leaves(float x, float y);
float Tree(float x, float y);
float Wing(float x, float y);
float Wings(float x, float y);  // a pair
float Bat(float x, float y);
float Angel(float x, float y);    // without its wings
float Pinions(float x, float y);  // a wing without gaps, its root to the left
float MagicCircle(float x, float y);
float Aim(float x, float y);
float Band(float x, float y);
float FadeUp(float x, float y);
float FadeDown(float x, float y);
float Middle(float x, float y);
float Beam(float x, float y);  // bright up to its edges
float Clouds(float x, float y);
float ThickClouds(float x, float y);
float Falls(float x, float y);
float Clearing(float x, float y);  // dark, but for the quarter of a circle at its lower left
