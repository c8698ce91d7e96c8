/*
 * Builds the line "name : text" for what an actor says. On request, UseFemaleForms first replaces
 * the male forms of address in the text with female ones.
 */
#include "core/mbcs.h"
#include "core/service.h"
#include "session/companions/companions.h"
#include "session/companions/monster_tables.h"
#include "session/higher_layers.h"
#include "session/session.h"

namespace {

struct FormOfAddress {
    const char* male;
    const char* female;
};
// The first form that matches is replaced. So longer forms have to come before shorter ones with the same
// beginning.
constexpr FormOfAddress kFormsOfAddress[] = {
    {"도련님은", "아가씨는"}, {"도련님을", "아가씨를"}, {"도련님과", "아가씨와"}, {"도련님", "아가씨"},
    {"아빠", "엄마"},         {"형님", "누님"},         {"오빠", "언니"},         {"형씨", "아가씨"},
};

std::string UseFemaleForms(std::string_view text) {
    std::string result;
    while (!text.empty()) {
        // Steps by whole characters of the code page, so a match can't start in the middle of a
        // multi-byte character.
        std::size_t taken = NextChar(text, 0, g_codePage);
        std::string_view said = text.substr(0, taken);
        for (const FormOfAddress& address : kFormsOfAddress) {
            if (!text.starts_with(address.male)) continue;
            // The length to skip is that of the male form, not of its replacement: "형씨" has two
            // letters and becomes "아가씨" with three.
            taken = std::string_view(address.male).size();
            said = address.female;
            break;
        }
        result += said;
        text.remove_prefix(taken);
    }
    return result;
}

}  // namespace

std::string FormatTalkLine(std::string_view text, int actorId, bool swapWords) {
    std::string name = GetSessionGame().GetActorName(actorId);
    // The player's own name is also known without a named actor. For anyone else without a name
    // the result is empty.
    if (name.empty() && IsMe(actorId)) name = g_session.GetCharName();
    if (name.empty()) return {};

    // Removes at most one tab at each end; further tabs stay in the text.
    if (text.starts_with('\t')) text.remove_prefix(1);
    if (text.ends_with('\t')) text.remove_suffix(1);
    return name + " : " + (swapWords ? UseFemaleForms(text) : std::string(text));
}
