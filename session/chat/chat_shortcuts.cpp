// Loads the chat lines that Alt+0 to Alt+9 send.
#include "platform/settings.h"
#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "session/chat/chat_state.h"
#include "session/session.h"
#include "session/session_config.h"

namespace {

struct ShortcutDefault {
    TextId text;
    // The default text of earlier versions. If the settings still contain it, the new default is used
    // instead.
    const char* oldText;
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
        const std::string own = platform::UserSettings().GetText(key, std::to_string(slot)).value_or("");
        const bool isOwn = !own.empty() && own != kDefaults[slot].oldText;
        // The saved line may contain codes that name the character set of the letters after them. Converting
        // the line to UTF-8 and back removes the codes that the player's system doesn't need. In a command
        // with a player's name, such a code would count as a part of the name, and the command would fail.
        g_session.m_chat.shortcutTexts[slot] =
            isOwn ? TextFromUtf8(TextToUtf8(TruncateText(own, kMaxText))) : MsgStr(kDefaults[slot].text);
    }
}
