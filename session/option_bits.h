// Bits of the words that the server sends for every actor: its options (cart, riding, ...), state and
// effects.
#pragma once

#include <cstdint>

constexpr bool TestBit(std::uint32_t word, int bit) { return (word >> bit & 1) != 0; }
constexpr bool BitChanged(std::uint32_t old, std::uint32_t now, int bit) { return TestBit(old ^ now, bit); }

inline constexpr std::uint32_t kCartBits = 1u << 3 | 1u << 7 | 1u << 8 | 1u << 9 | 1u << 10;

constexpr bool HasCart(std::uint32_t word) { return (word & kCartBits) != 0; }
constexpr bool CartChanged(std::uint32_t old, std::uint32_t now) { return HasCart(old ^ now); }
constexpr void SetBit6(std::uint32_t& word) { word |= 0x40; }
constexpr void ClearBit6(std::uint32_t& word) { word &= ~0x40u; }
