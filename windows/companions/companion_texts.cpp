/*
 * Turns a companion's fullness or intimacy into a word by looking it up in a table of grades.
 * Intimacy has three tables, chosen by the kind of companion and the player's job.
 */
#include "windows/companions/companion_texts.h"

#include <algorithm>
#include <span>

#include "render/texts/msg_strings.h"
#include "session/character/job_kind.h"
#include "session/session.h"

namespace {

struct Grade {
    int last;  // The highest value that has this text.
    TextId text;
};
// Each table must be sorted by `last`, because Describe searches it with a binary search.
constexpr Grade kFullness[] = {
    {10, kTextStarving}, {25, kTextHungry}, {75, kTextContent}, {90, kTextFull}, {100, kTextVeryFull}};
constexpr Grade kIntimacy[] = {
    {100, kTextDistant}, {250, kTextAwkward}, {750, kTextContent}, {900, kTextFriendly}, {1000, kTextLoyal}};
constexpr Grade kIntimacyForUndead[] = {{20, kTextHates},    {40, kTextDislikes}, {100, kTextDistant},
                                        {250, kTextAwkward}, {750, kTextContent}, {900, kTextFriendly},
                                        {1000, kTextLoyal}};
constexpr Grade kIntimacyOfHomunculus[] = {{3, kTextHates},     {10, kTextDislikes}, {100, kTextDistant},
                                           {250, kTextAwkward}, {750, kTextContent}, {910, kTextFriendly},
                                           {1000, kTextLoyal}};

const char* Describe(std::span<const Grade> grades, int value) {
    // Finds the first grade whose `last` is not below the value: a fullness of 25 is still hungry,
    // 26 is content. Negative values would land in the first grade, so they are caught separately.
    const auto grade = std::ranges::lower_bound(grades, value, {}, &Grade::last);
    return MsgStr(value < 0 || grade == grades.end() ? kTextUnknown : grade->text);
}

}  // namespace

const char* GetFullnessText(int fullness) { return Describe(kFullness, fullness); }

const char* GetIntimacyText(int intimacy, CompanionKind kind) {
    const int job = g_session.GetMountedJob();
    // Checked before the job, which therefore matters only for pets. An intimacy of 905 is
    // friendly for a homunculus but loyal for a pet.
    if (kind == kOfHomunculus) return Describe(kIntimacyOfHomunculus, intimacy);
    if (IsUndeadJob(job)) return Describe(kIntimacyForUndead, intimacy);
    return Describe(kIntimacy, intimacy);
}
