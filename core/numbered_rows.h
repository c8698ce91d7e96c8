// Tables whose rows are found by their place. Each row begins with its number or its name in an enum, so that
// nobody has to count them, and a `static_assert` tells a row that stands at another place.
#pragma once

#include <cstddef>

template <typename Row, std::size_t kCount, typename Number>
constexpr bool StandAtTheirNumbers(const Row (&rows)[kCount], Number Row::*number) {
    for (std::size_t place = 0; place < kCount; ++place)
        if (static_cast<std::size_t>(rows[place].*number) != place) return false;
    return true;
}
