// Players of other services, and what they type.
#pragma once

#include <string>

#include "core/service.h"
#include "platform/window.h"
#include "render/fonts.h"
#include "render/texts/language.h"
#include "ui/keys.h"
#include "ui/window_mgr.h"

// Speaks the language of a service until it goes.
class ServiceScope {
public:
    explicit ServiceScope(int service, int server = 0) { SetService(service, server); }
    // A copy would switch the service back a second time when it is destroyed.
    ServiceScope(const ServiceScope&) = delete;
    ServiceScope& operator=(const ServiceScope&) = delete;
    // Goes back to the Korean service, not to the one before. After a nested scope ends, the outer
    // one no longer has its own service.
    ~ServiceScope() { SetService(kKoreanService, 0); }

private:
    static void SetService(int service, int server) {
        g_serviceType = service;
        g_serverType = server;
        g_useCharsetCode = false;
        // This call takes no arguments, so the globals are set before it.
        ChooseLanguage();
    }
};

inline std::string Bytes(const std::u8string& text) { return {text.begin(), text.end()}; }

// Letter by letter, as from a keyboard.
inline void TypeLetters(const std::string& utf8) {
    // Bytes of the form 10xxxxxx continue a UTF-8 character, so the inner loop moves `next` past
    // them. "é" is the bytes 0xc3 0xa9 and arrives as one event with both.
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
