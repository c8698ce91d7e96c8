// The published tables of DES, and one of its rounds without a key.
#pragma once

#include <cstdint>

// Replaces an 8-byte block by the initial permutation, one round with a round key of zeros, and the final
// permutation without swapping the halves: its own inverse.
void KeylessDesRound(std::uint8_t* block);

// The four bits that a substitution box (0 to 7) gives for six.
int DesSubstitution(int box, int in);
