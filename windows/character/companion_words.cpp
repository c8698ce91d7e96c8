/*
 * Turns the fullness or intimacy of a companion into a word, by looking up the number in a table
 * of grades. The companion's kind and then the player's job choose the table for intimacy.
 */
#include "windows/character/companion_words.h"

#include <algorithm>
#include <span>

#include "render/msg_strings.h"
#include "session/job_kind.h"
#include "session/session.h"

namespace {

struct Grade {
    int last;  // value
    int message;
};
constexpr Grade kFullness[] = {{10, 667}, {25, 668}, {75, 669}, {90, 670}, {100, 671}};
constexpr Grade kIntimacy[] = {{100, 672}, {250, 673}, {750, 669}, {900, 674}, {1000, 675}};
constexpr Grade kIntimacyForUndead[] = {{20, 1022}, {40, 1021}, {100, 672}, {250, 673},
                                        {750, 669}, {900, 674}, {1000, 675}};
constexpr Grade kIntimacyOfHomunculus[] = {{3, 1022},  {10, 1021}, {100, 672}, {250, 673},
                                           {750, 669}, {910, 674}, {1000, 675}};

// Takes the first grade whose last value isn't below `value`, so the tables must ascend: a
// fullness of 25 gives message 668, and 26 gives 669. A negative value would match the first
// grade, so it has its own check.
const char* Describe(std::span<const Grade> grades, int value) {
    constexpr int kUnknown = 676;
    const auto grade = std::ranges::lower_bound(grades, value, {}, &Grade::last);
    return MsgStr(value < 0 || grade == grades.end() ? kUnknown : grade->message);
}

}  // namespace

const char* GetFullnessText(int fullness) { return Describe(kFullness, fullness); }

const char* GetIntimacyText(int intimacy, CompanionKind kind) {
    const int job = g_session.GetMountedJob();
    // This check comes first, so the job doesn't matter for a homunculus. An intimacy of 905 gives
    // 674 here, but 675 in the other two tables.
    if (kind == kOfHomunculus) return Describe(kIntimacyOfHomunculus, intimacy);
    if (IsUndeadJob(job)) return Describe(kIntimacyForUndead, intimacy);
    return Describe(kIntimacy, intimacy);
}
