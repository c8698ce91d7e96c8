// The jobs that parties are recruited for: numbered from 1, in eight categories.
#pragma once

#include <array>
#include <map>

#include "render/texts/text_ids.h"

struct BookingCategory {
    TextId text;
    int firstJob;
    int jobs;
};
inline constexpr BookingCategory kBookingCategories[] = {
    {kTextRoles, 1, 4},           {kTextFirstJobs, 5, 6},        {kTextSecondJobs, 11, 13},
    {kTextHighSecondJobs, 24, 6}, {kTextHighSecondJobs2, 30, 7}, {kTextBabyJobs, 37, 6},
    {kTextThirdJobs, 43, 13},     {kTextOtherJobs, 56, 8},
};

// What the player's running advertisement names, and whether it still looks for them.
extern std::map<int, bool> g_seekPartyJobFilter;
void SetSeekPartyJobFilter(const std::array<int, 6>& jobs);  // the first negative one ends them
