#include "session/character/player_names.h"

#include <algorithm>

#include "session/guild/guild.h"
#include "session/party/party.h"
#include "session/session.h"

namespace {

constexpr std::size_t kMaxName = 23;

bool IsDrawnAsBar(char c) { return c == 'I' || c == 'l'; }
bool LooksSame(char a, char b) { return a == b || (IsDrawnAsBar(a) && IsDrawnAsBar(b)); }

// Returns whether the name looks like the known name with `length` additional characters before it. For
// example, "xxMaribel" looks like "Maribel" with 2 more.
bool HasExtraPrefix(std::string_view name, std::string_view known, std::size_t length) {
    // `name` must have at least `length` characters. Characters left over at the end are ignored,
    // so "xxMaribel99" also looks like "Maribel".
    name.remove_prefix(length);
    return std::equal(known.begin(), known.begin() + std::min(name.size(), known.size()), name.begin(),
                      LooksSame);
}

// Returns whether the name looks like the known name with one additional character inserted.
bool HasExtraLetter(std::string_view name, std::string_view known, int length) {
    int matches = 0;
    bool skipped = false;
    for (int i = 0, j = 0; i < length; ++i) {
        if (LooksSame(name[i], known[j])) ++matches;
        // At the first mismatch, `j` stays behind by one. "Marxibel" against "Maribel" misses only
        // the x, so 6 of 7 characters match.
        if (!skipped && matches < i + 1) {
            skipped = true;
        } else {
            ++j;
        }
    }
    return matches == length - 1;
}

bool IsLookalike(std::string_view name, std::string_view known) {
    name = name.substr(0, kMaxName);
    known = known.substr(0, kMaxName);
    const int longer = static_cast<int>(name.size()) - static_cast<int>(known.size());
    if (longer >= 2 && longer <= 4 && HasExtraPrefix(name, known, 2)) return true;
    if (longer >= 1 && longer <= 4 && HasExtraPrefix(name, known, 1)) return true;
    if (std::abs(longer) > 2) return false;

    const int length = static_cast<int>(std::min(name.size(), known.size()));
    int matches = 0;
    for (std::size_t i = 0; i < static_cast<std::size_t>(length); ++i)
        matches += LooksSame(name[i], known[i]);
    // Two differences are tolerated: "Marabex" matches "Maribel" in 5 of 7 places.
    return matches >= length - 2 || HasExtraLetter(name, known, length);
}

}  // namespace

TextId GetLookalikeWarning(std::string_view name) {
    // Known names must leave here, because an identical name would also count as a lookalike.
    if (g_session.m_friends.Has(name) || g_guild->HasMember(name)) return kNoText;
    const auto looksAlike = [name](std::string_view known) { return IsLookalike(name, known); };
    if (std::ranges::any_of(g_session.m_friends, looksAlike, &PartyMemberInfo::name))
        return kTextNameLikeFriends;
    if (std::ranges::any_of(g_guild->members, looksAlike, &GuildMemberInfo::name))
        return kTextNameLikeGuildMembers;
    return kNoText;
}
