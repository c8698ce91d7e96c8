// Two parts of the DES cipher that other ciphers of the client use: a single round without a key, and the
// substitution boxes.
#pragma once

#include <cstdint>

// Applies to a block of 8 bytes the initial permutation, one round with a key of zeros, and the final
// permutation. The halves aren't swapped, so a second call restores the block.
void KeylessDesRound(std::uint8_t* block);

// Returns the four output bits of a substitution box (0 to 7) for six input bits.
int DesSubstitution(int box, int in);
