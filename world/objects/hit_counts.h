// How the damage of several blows is told.
#pragma once

// As many as the type has; a number out of range is one.
int CountHits(int type, int hits);
int DamageOfOne(int damage, int hits);  // of the damage of all
