// The lines that Alt+0 to Alt+9 send.
#include "platform/settings.h"
#include "render/texts/msg_strings.h"
#include "session/chat_state.h"
#include "session/session.h"
#include "session/session_config.h"

namespace {

struct ShortcutDefault {
    int message;
    const char* oldText;  // of earlier versions, which settings may still hold
};
// The index is the slot. The message numbers have a gap, 547 being followed by 549, so they can't
// be computed from the slot.
constexpr ShortcutDefault kDefaults[] = {
    {544, "/!"},    {545, "/?"},    {546, "/기쁨"}, {547, "/하트"}, {549, "/땀"},
    {550, "/아하"}, {551, "/짜증"}, {552, "/화"},   {553, "/돈"},   {554, "/..."},
};
constexpr std::size_t kMaxText = 50;

}  // namespace

void LoadChatShortcuts() {
    const std::string key = g_sessionConfig.registryKey + "\\ShortCutList";
    for (std::size_t slot = 0; slot < std::size(kDefaults); ++slot) {
        // A slot that was never saved is treated like an empty one and gets the default.
        const std::string own = platform::UserSettings().Text(key, std::to_string(slot)).value_or("");
        // A saved line equal to the old default isn't the player's own: slot 2 with "/기쁨" gets
        // message 546.
        const bool isOwn = !own.empty() && own != kDefaults[slot].oldText;
        g_session.m_chat.shortcutTexts[slot] =
            isOwn ? own.substr(0, kMaxText) : MsgStr(kDefaults[slot].message);
    }
}
