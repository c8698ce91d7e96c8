// The order of the digits on the keypad for the second password. The client sends which keys were pressed,
// not the digits. The server knows the digits, because it has chosen the seed for their order.
#pragma once

#include <array>
#include <cstdint>
#include <utility>

class CSecondPwdRandom {
public:
    explicit CSecondPwdRandom(std::uint32_t seed) : m_state(seed) {}
    std::uint32_t Next() { return m_state = m_state * kMultiplier + kIncrement; }

private:
    // The factor and the summand of the random sequence. The server uses the same two numbers, so both sides
    // get the same order of the keys.
    static constexpr std::uint32_t kMultiplier = 1664525;
    static constexpr std::uint32_t kIncrement = 1013904223;
    std::uint32_t m_state;
};

// Returns the digit on each key.
inline std::array<std::uint8_t, 10> MakeKeypadOrder(std::uint32_t seed) {
    std::array<std::uint8_t, 10> order{0, 1, 2, 3, 4, 5, 6, 7, 8, 9};
    CSecondPwdRandom random(seed);
    for (std::uint32_t k = 1; k < order.size(); ++k) std::swap(order[k], order[random.Next() % (k + 1)]);
    return order;
}
