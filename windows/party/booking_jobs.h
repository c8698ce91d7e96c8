// The jobs that can be chosen in the party search. They are numbered from 1 and grouped into eight
// categories.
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

// The jobs in the player's own advertisement, and whether each of them is still wanted.
extern std::map<int, bool> g_seekPartyJobFilter;
// Replaces the content of `g_seekPartyJobFilter`. All of the new jobs are wanted at first. A negative number
// ends the list.
void SetSeekPartyJobFilter(const std::array<int, 6>& jobs);
