// Checks for tables of constants whose rows begin with a number or an enum name. Use them in a
// `static_assert`.
#pragma once

#include <cstddef>

// Returns whether the number of each row is also its index, so that row 5 has the number 5. For tables whose
// rows are accessed by index.
template <typename Row, std::size_t kCount, typename Number>
constexpr bool IsIndexedBy(const Row (&rows)[kCount], Number Row::* number) {
    for (std::size_t place = 0; place < kCount; ++place)
        if (static_cast<std::size_t>(rows[place].*number) != place) return false;
    return true;
}

// Returns whether the numbers are in ascending order, so that none occurs twice. For tables whose rows are
// searched by number.
template <typename Row, std::size_t kCount, typename Number>
constexpr bool IsSortedBy(const Row (&rows)[kCount], Number Row::* number) {
    for (std::size_t place = 1; place < kCount; ++place)
        if (static_cast<int>(rows[place - 1].*number) >= static_cast<int>(rows[place].*number)) return false;
    return true;
}
