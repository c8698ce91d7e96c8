// What a `static_assert` tells of tables whose rows begin with their number or their name in an enum.
#pragma once

#include <cstddef>

// For rows that are found by their place: nobody has to count them.
template <typename Row, std::size_t kCount, typename Number>
constexpr bool StandAtTheirNumbers(const Row (&rows)[kCount], Number Row::*number) {
    for (std::size_t place = 0; place < kCount; ++place)
        if (static_cast<std::size_t>(rows[place].*number) != place) return false;
    return true;
}

// For rows of which the first one counts: none has the number of another.
template <typename Row, std::size_t kCount, typename Number>
constexpr bool HaveRisingNumbers(const Row (&rows)[kCount], Number Row::*number) {
    for (std::size_t place = 1; place < kCount; ++place)
        if (static_cast<int>(rows[place - 1].*number) >= static_cast<int>(rows[place].*number)) return false;
    return true;
}
