/*
 * Turns the type-erased arguments of a request into text. `DescribeArguments` tries the known
 * signatures one after the other until the stored tuple has exactly that type, and then writes
 * each argument with the `Write` overload for its type.
 */
#include "tests/support/request_text.h"

#include <any>

namespace request_text {

namespace {

std::string Write(const std::string& text) { return text; }
std::string Write(const SkillInfo& skill) { return std::to_string(skill.id); }
std::string Write(const ChatRoomInfo& room) {
    return room.title + "/" + room.password + "/" + std::to_string(room.type) + "/" +
           std::to_string(room.memberLimit);
}
// Handles enums, ranges and plain numbers. A list of 1 and 2 becomes "1 2 ", and true becomes "1".
// Strings are ranges too, but the overload above is preferred for them.
template <typename T>
std::string Write(const T& value) {
    if constexpr (std::is_enum_v<T>) {
        return std::to_string(static_cast<int>(value));
    } else if constexpr (std::ranges::range<T>) {
        std::string text;
        for (const auto& each : value) text += Write(each) + " ";
        return text;
    } else {
        return std::to_string(value);
    }
}

template <typename Signature>
bool WriteAll(const RequestCall& call, std::string& text) {
    // The pointer form of `any_cast` returns null for another type instead of throwing. It
    // converts nothing, so a tuple of int and bool doesn't match one of two ints.
    const auto* args = std::any_cast<Signature>(&call.Args());
    if (args == nullptr) return false;
    std::apply([&](const auto&... arg) { ((text += Write(arg) + ","), ...); }, *args);
    return true;
}

template <typename... Known>
std::string WriteKnown(const RequestCall& call, std::type_identity<std::tuple<Known...>>) {
    std::string text;
    (WriteAll<Known>(call, text) || ...);
    return text;
}

}  // namespace

std::string DescribeArguments(const RequestCall& call) {
    // Each argument ends with a comma here. "4,2,0,0," shrinks to "4,2," and then loses its last
    // comma. A single "0," has no comma before the zero, so it stays as "0".
    std::string text = WriteKnown(call, std::type_identity<Signatures>());
    while (text.ends_with(",0,")) text.resize(text.size() - 2);
    if (!text.empty()) text.pop_back();
    return text;
}

std::string DescribeCall(const RequestCall& call) {
    return std::to_string(call.Number()) + "(" + DescribeArguments(call) + ")";
}

}  // namespace request_text
