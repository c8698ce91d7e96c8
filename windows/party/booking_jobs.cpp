/*
 * Rebuilds the map of wanted jobs: {5, 9, -1, 2, -1, -1} leaves 5 and 9.
 */
#include "windows/party/booking_jobs.h"

std::map<int, bool> g_seekPartyJobFilter;

void SetSeekPartyJobFilter(const std::array<int, 6>& jobs) {
    g_seekPartyJobFilter.clear();
    for (const int job : jobs) {
        if (job < 0) break;
        g_seekPartyJobFilter[job] = true;
    }
}
