// Switches to other regional editions, and types texts in their languages.
#pragma once

#include <string>

#include "core/service.h"
#include "platform/window.h"
#include "render/fonts.h"
#include "render/texts/language.h"
#include "ui/keys.h"
#include "ui/window_mgr.h"

// Switches to a country's edition of the game and its language. At the end of the scope, switches back to the
// Korean edition, which is the default.
class ScopedService {
public:
    explicit ScopedService(int service, int server = 0) { SetService(service, server); }
    ScopedService(const ScopedService&) = delete;
    ScopedService& operator=(const ScopedService&) = delete;
    ~ScopedService() { SetService(kKoreanService, 0); }

private:
    static void SetService(int service, int server) {
        g_serviceType = service;
        g_serverType = server;
        g_useCharsetCode = false;
        ChooseLanguage();
    }
};

inline std::string Bytes(const std::u8string& text) { return {text.begin(), text.end()}; }

// Types a text with one event for each character, as a keyboard does.
inline void TypeLetters(const std::string& utf8) {
    for (std::size_t i = 0, next; i < utf8.size(); i = next) {
        next = i + 1;
        while (next < utf8.size() && (utf8[next] & 0xc0) == 0x80) ++next;
        platform::Event event;
        event.type = platform::Event::Type::Text;
        event.text = utf8.substr(i, next - i);
        g_windowMgr.Keys().OnEvent(event);
    }
}
inline void TypeLetters(const std::u8string& text) { TypeLetters(Bytes(text)); }
