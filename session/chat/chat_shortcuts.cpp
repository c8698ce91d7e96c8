// The lines that Alt+0 to Alt+9 send.
#include "platform/settings.h"
#include "render/texts/letters.h"
#include "render/texts/msg_strings.h"
#include "session/chat/chat_state.h"
#include "session/session.h"
#include "session/session_config.h"

namespace {

struct ShortcutDefault {
    TextId text;
    const char* oldText;  // of earlier versions, which settings may still hold
};
constexpr ShortcutDefault kDefaults[] = {
    {kTextSlashExclamation, "/!"}, {kTextSlashQuestion, "/?"}, {kTextSlashDelight, "/기쁨"},
    {kTextSlashHeart, "/하트"},    {kTextSlashSweat, "/땀"},   {kTextSlashAha, "/아하"},
    {kTextSlashFret, "/짜증"},     {kTextSlashAnger, "/화"},   {kTextSlashMoney, "/돈"},
    {kTextSlashDots, "/..."},
};
constexpr std::size_t kMaxText = 50;

}  // namespace

void LoadChatShortcuts() {
    const std::string key = g_sessionConfig.registryKey + "\\ShortCutList";
    for (std::size_t slot = 0; slot < std::size(kDefaults); ++slot) {
        const std::string own = platform::UserSettings().Text(key, std::to_string(slot)).value_or("");
        const bool isOwn = !own.empty() && own != kDefaults[slot].oldText;
        // Names in it must not keep a code that the player's present system doesn't need.
        g_session.m_chat.shortcutTexts[slot] =
            isOwn ? TextFromUtf8(TextToUtf8(CutLetters(own, kMaxText))) : MsgStr(kDefaults[slot].text);
    }
}
