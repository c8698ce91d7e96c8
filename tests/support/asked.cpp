/*
 * Turns a request call into a short text, so that tests can compare calls as strings. Describe
 * puts the call's number before the text from Arguments, which tries one list of argument types
 * after another until WriteAll finds the one that the call holds.
 */
#include "tests/support/asked.h"

#include <any>
#include <tuple>
#include <type_traits>

#include "session/party/party.h"
#include "session/skills/skill_info.h"
#include "ui/mode_messages.h"

namespace asked {

namespace {

std::string Write(const std::string& text) { return text; }
std::string Write(const SkillInfo& skill) { return std::to_string(skill.id); }
template <typename T>
std::string Write(const T& value) {
    if constexpr (std::is_enum_v<T>)
        return std::to_string(static_cast<int>(value));
    else
        return std::to_string(value);
}

// The cast succeeds only if the call holds exactly these types, so a call with int and bool isn't
// taken for one with two ints. On a mismatch, the text stays as it was. On a match, 4 and 2 become
// "4,2,".
template <typename... Args>
bool WriteAll(const RequestCall& call, std::string& text) {
    const auto* args = std::any_cast<std::tuple<Args...>>(&call.Args());
    if (args == nullptr) return false;
    std::apply([&](const auto&... arg) { ((text += Write(arg) + ","), ...); }, *args);
    return true;
}

}  // namespace

std::string Arguments(const RequestCall& call) {
    using std::string;
    std::string text;
    // The chain stops at the first match. Then zeros at the end are cut: "4,0,0," becomes "4,0,"
    // and then "4,". A single "0," stays, since no comma precedes it. False is written as 0 too,
    // so it is cut in the same way.
    WriteAll<int>(call, text) || WriteAll<int, int>(call, text) || WriteAll<int, int, int>(call, text) ||
        WriteAll<int, bool>(call, text) || WriteAll<int, int, bool>(call, text) ||
        WriteAll<int, int, int, bool>(call, text) || WriteAll<bool>(call, text) ||
        WriteAll<bool, bool>(call, text) || WriteAll<ExperienceShare, bool, bool>(call, text) ||
        WriteAll<int, long long>(call, text) || WriteAll<string>(call, text) ||
        WriteAll<string, bool>(call, text) || WriteAll<int, string>(call, text) ||
        WriteAll<int, int, string>(call, text) || WriteAll<SkillInfo, int, bool>(call, text) ||
        WriteAll<PetWish>(call, text) || WriteAll<HomunculusWish>(call, text) ||
        WriteAll<MercenaryWish>(call, text) || WriteAll<RestartPlace>(call, text);
    while (text.ends_with(",0,")) text.resize(text.size() - 2);
    // The last comma goes. The text is empty if the call carries nothing, and pop_back mustn't be
    // called on an empty string.
    if (!text.empty()) text.pop_back();
    return text;
}

std::string Describe(const RequestCall& call) {
    return std::to_string(call.Number()) + "(" + Arguments(call) + ")";
}

}  // namespace asked
