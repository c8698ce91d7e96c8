/*
 * Decides whether a typed character name may be used. `CheckCharacterName` tests the minimum
 * length, then a table of rules, then the maximum length, and looks for reserved words last. It
 * reports each failure in a message box, except for reserved names, which only the returned value
 * reveals.
 */
#include "windows/login/character_name.h"

#include "core/text_utils.h"
#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "render/texts/word_filter.h"
#include "session/chat/typed_texts.h"
#include "shell/character_info.h"
#include "shell/client_info.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/window_mgr.h"

namespace {

constexpr std::size_t kMinLength = 4;

bool Contains(const std::string& name, const std::string& word) {
    // An empty word would be found in every name, so without this test an empty setting would
    // reserve them all.
    return !word.empty() && name.find(word) != std::string::npos;
}

std::string Lowered(std::string text) {
    StringToLower(text);
    return text;
}

bool IsReserved(const std::string& name) {
    const std::string lowered = Lowered(name);
    // The tag of game masters is reserved only near the beginning of a name, up to this index.
    constexpr std::size_t kLastStart = 2;
    // If the tag is missing, `find` returns the largest possible number, which fails the
    // comparison. "x[GM]" has it at index 1 and is reserved, "abc[GM]" at index 3 is not.
    return Contains(name, g_clientInfo.reservedName) ||
           Contains(lowered, Lowered(g_clientInfo.reservedNameAnyCase)) || lowered.find("[gm") <= kLastStart;
}

}  // namespace

NameCheck CheckCharacterName(UIEditCtrl& entry, bool isAsciiOnly) {
    const std::string name = entry.GetText();
    // Counts bytes, not characters, so two characters of two bytes each are enough.
    if (name.size() < kMinLength) {
        g_windowMgr.ErrorMsg(MsgStr(kTextNameTooShort));
        return NameCheck::kRefused;
    }
    const struct {
        bool isWrong;
        TextId refusal;
    } rules[] = {
        {!g_wordFilter.IsClean(name), kTextNameHasForbiddenWord},
        {!IsReadableByAll(name), kTextNameCannotBeUsed},
        {isAsciiOnly && !IsAsciiText(name), kTextOnlyEnglish},
        {HasEdgeBlank(name), kTextNameEdgeBlank},
    };
    NameCheck result = NameCheck::kGood;
    // Doesn't stop at the first broken rule: a name that breaks two shows two messages, one after
    // the other.
    for (const auto& rule : rules) {
        if (!rule.isWrong) continue;
        g_windowMgr.ErrorMsg(MsgStr(rule.refusal));
        result = NameCheck::kRefused;
    }
    if (result != NameCheck::kGood) return result;
    // A name as long as the field is refused too, because the last byte is needed for the
    // terminating zero.
    if (name.size() >= sizeof CHARACTER_INFO::name) {
        g_windowMgr.ErrorMsg(MsgStr(kTextNameTooLong));
        entry.SetText("");
        return NameCheck::kTooLong;
    }
    return IsReserved(name) ? NameCheck::kReserved : NameCheck::kGood;
}
