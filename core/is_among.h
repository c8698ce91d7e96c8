// Whether a number is one of a few: `IsAmong(kShootingJobs, job)`, `IsAmong({kMonk, kChampion}, job)`.
#pragma once

#include <algorithm>
#include <cstddef>

template <std::size_t N>
constexpr bool IsAmong(const int (&numbers)[N], int number) {
    return std::ranges::find(numbers, number) != numbers + N;
}
