// The jobs that parties are recruited for: numbered from 1, in eight categories.
#pragma once

#include <array>
#include <map>

struct BookingCategory {
    int text;
    int firstJob;
    int jobs;
};
inline constexpr BookingCategory kBookingCategories[] = {
    {1755, 1, 4},  {1756, 5, 6},  {1757, 11, 13}, {1758, 24, 6},
    {1759, 30, 7}, {1760, 37, 6}, {1761, 43, 13}, {1762, 56, 8},
};
const char* GetBookingJobName(int job);

// What the player's running advertisement names, and whether it still looks for them.
extern std::map<int, bool> g_seekPartyJobFilter;
void SetSeekPartyJobFilter(const std::array<int, 6>& jobs);  // the first negative one ends them
