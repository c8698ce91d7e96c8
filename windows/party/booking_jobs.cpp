#include "windows/party/booking_jobs.h"

#include "render/texts/msg_strings.h"

std::map<int, bool> g_seekPartyJobFilter;

const char* GetBookingJobName(int job) { return MsgStr(job + (job <= 4 ? 1711 : 1624)); }

void SetSeekPartyJobFilter(const std::array<int, 6>& jobs) {
    g_seekPartyJobFilter.clear();
    for (const int job : jobs) {
        if (job < 0) break;
        g_seekPartyJobFilter[job] = true;
    }
}
