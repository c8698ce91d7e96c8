#include "windows/guild/guild_job_texts.h"

#include "core/service.h"
#include "render/texts/msg_strings.h"
#include "session/job_names.h"

namespace {

struct JobTexts {
    int first, last;     // jobs
    int ofMen, ofWomen;  // the text of the first; 0: there is none
};
constexpr JobTexts kTexts[] = {
    {0, 0, 861, 874},         {1, 12, 862, 875},        {14, 18, 958, 964},       {19, 19, 963, 0},
    {20, 20, 0, 969},         {23, 23, 1115, 1116},     {4001, 4007, 970, 977},   {4008, 4013, 984, 990},
    {4015, 4019, 996, 1002},  {4020, 4020, 1001, 0},    {4021, 4021, 0, 1007},    {4046, 4046, 1117, 1118},
    {4047, 4047, 1119, 1120}, {4048, 4048, 1119, 1120}, {4049, 4049, 1121, 1122},
};

bool HasTexts() { return g_serviceType == 5 || g_serviceType == 6 || g_serviceType == 12; }

}  // namespace

// Jobs of the same name share a text: the mounted ones have no row.
std::string GetGuildJobText(int job, int sex) {
    const std::string& name = GetClassName(job);
    if (!HasTexts()) return name;
    for (const JobTexts& row : kTexts) {
        const int text = sex != 0 ? row.ofMen : row.ofWomen;
        for (int named = row.first; text != 0 && named <= row.last; ++named) {
            if (GetClassName(named) == name) return MsgStr(text + named - row.first);
        }
    }
    return name;
}
