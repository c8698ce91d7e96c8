/*
 * Finds the text that names a guild member's job. The class name is the default and, outside the
 * Thai, Indonesian and Portuguese services, the result. In those three, the name is looked up in a
 * table of job ranges, and the job's place in its range picks the text for a man or a woman.
 */
#include "windows/guild/guild_job_texts.h"

#include "core/service.h"
#include "render/texts/msg_strings.h"
#include "session/character/job_names.h"
#include "session/character/jobs.h"

namespace {

// A row covers the jobs from `firstJob` to `lastJob`, both included. A job's distance from
// `firstJob` is added to the first text id, so job ids and text ids must run in the same order
// without gaps. `kNoText` means that the row has nothing for that sex.
struct JobTexts {
    int firstJob, lastJob;
    // The texts for `firstJob`. The texts for the jobs after it have the next ids.
    TextId ofMen, ofWomen;
};
// clang-format off
constexpr JobTexts kTexts[] = {
    {kNovice,                kAssassin,              kTextNoviceMan,        kTextNoviceWoman},
    {kCrusader,              kAlchemist,             kTextCrusaderMan,      kTextCrusaderWoman},
    {kBard,                  kBard,                  kTextBardMan,          kNoText},
    {kDancer,                kDancer,                kNoText,               kTextDancerWoman},
    {kSuperNovice,           kSuperNovice,           kTextSuperNoviceMan,   kTextSuperNoviceWoman},
    {kHighNovice,            kHighThief,             kTextHighNoviceMan,    kTextHighNoviceWoman},
    {kLordKnight,            kAssassinCross,         kTextLordKnightMan,    kTextLordKnightWoman},
    {kPaladin,               kCreator,               kTextPaladinMan,       kTextPaladinWoman},
    {kClown,                 kClown,                 kTextClownMan,         kNoText},
    {kGypsy,                 kGypsy,                 kNoText,               kTextGypsyWoman},
    {kTaekwonBoy,            kTaekwonBoy,            kTextTaekwonBoy,       kTextTaekwonGirl},
    {kStarGladiator,         kStarGladiator,         kTextStarGladiatorMan, kTextStarGladiatorWoman},
    {kFloatingStarGladiator, kFloatingStarGladiator, kTextStarGladiatorMan, kTextStarGladiatorWoman},
    {kSoulLinker,            kSoulLinker,            kTextSoulLinkerMan,    kTextSoulLinkerWoman},
};
// clang-format on

bool HasLocalJobTexts() {
    return g_serviceType == kThaiService || g_serviceType == kIndonesianService ||
           g_serviceType == kPortugueseService;
}

}  // namespace

// Jobs are compared by name, so that mounted jobs, which have no row, get the text of the same job on foot.
std::string GetGuildJobText(int job, int sex) {
    const std::string& name = GetClassName(job);
    if (!HasLocalJobTexts()) return name;
    for (const JobTexts& row : kTexts) {
        const TextId first = sex != 0 ? row.ofMen : row.ofWomen;
        // The test for `kNoText` skips the whole row, so the `kDancer` row never matches a man.
        // For the job two after `firstJob`, the text id is `first + 2`.
        for (int named = row.firstJob; first != kNoText && named <= row.lastJob; ++named) {
            if (GetClassName(named) == name) return MsgStr(first + (named - row.firstJob));
        }
    }
    return name;
}
