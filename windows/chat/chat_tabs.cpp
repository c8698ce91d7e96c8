/*
 * Keeps the windows of floating tabs in step with the tabs stored in the session, and writes both
 * groups of tabs to a Lua file. The index of a floating tab is its key in `tabsOff` and is also
 * stored in its window, so whoever removes a tab must renumber both. `CloseFloatingTab` does this,
 * using `RemoveTabInfo` for the map. Saving goes through `AppendTab` for each tab, first those in
 * the chat window and then the floating ones.
 */
#include "windows/chat/chat_tabs.h"

#include <algorithm>

#include "core/text_utils.h"
#include "platform/files.h"
#include "render/texts/text_encoding.h"
#include "session/chat/chat_state.h"
#include "session/session.h"
#include "ui/window_mgr.h"
#include "windows/chat/battle_msg_option_wnd.h"
#include "windows/chat/sub_chat_his_wnd.h"

ChatTabInfo RemoveTabInfo(ChatTabs& tabs, int index) {
    const auto taken = tabs.extract(index);
    // An unknown index changes nothing and gives a default tab.
    if (taken.empty()) return {};
    ChatTabs others;
    // The number of tabs moved so far is the next key. Removing 1 from 0, 1, 2 leaves 0 and 2,
    // which become 0 and 1.
    for (auto& [number, tab] : tabs) others.emplace(static_cast<int>(others.size()), std::move(tab));
    tabs = std::move(others);
    return taken.mapped();
}

std::vector<UISubChatHisWnd*> GetFloatingTabs() {
    auto windows = g_windowMgr.GetWindows<UISubChatHisWnd>();
    std::erase_if(windows, [](const UISubChatHisWnd* window) { return window->GetIndex() < 0; });
    return windows;
}

UISubChatHisWnd* FindFloatingTab(int index) {
    const auto windows = GetFloatingTabs();
    const auto window = std::ranges::find(windows, index, &UISubChatHisWnd::GetIndex);
    return window == windows.end() ? nullptr : *window;
}

UISubChatHisWnd* OpenFloatingTab(int index, UIWindowRect place) {
    // A tab that is already open stays where it is, and `place` is ignored.
    if (UISubChatHisWnd* open = FindFloatingTab(index)) {
        open->SetShow(true);
        return open;
    }
    const int screenWidth = g_windowMgr.ScreenWidth(), screenHeight = g_windowMgr.ScreenHeight();
    // Each tab is shifted against the one before, so that they don't cover each other: index 2
    // gets x = 120 and y = 140.
    if (place.x == -1 && place.y == -1) place.x = index * 10 + 100, place.y = index * 20 + 100;
    if (place.width <= 0 || place.width > screenWidth) place.width = 300;
    if (place.height <= 0 || place.height > screenHeight) place.height = 95;
    if (place.y > screenHeight || place.y < -place.height) place.y = 100;
    // The size has to be settled before this, because the limits depend on it, and `std::clamp`
    // requires that the upper one isn't below 0.
    place.x = std::clamp(place.x, 0, screenWidth - place.width);
    place.y = std::clamp(place.y, 0, screenHeight - place.height);
    auto* window = g_windowMgr.MakeAnother<UISubChatHisWnd>(kSubChatHisWnd, &place);
    window->ShowTab(index);
    return window;
}

void CloseFloatingTab(int index) {
    RemoveTabInfo(g_session.m_chat.tabsOff, index);
    // The window must be looked up before the loop, which gives its index to the next tab. After
    // closing 1, the window with index 2 has index 1.
    g_windowMgr.PostDelete(FindFloatingTab(index));
    for (UISubChatHisWnd* later : GetFloatingTabs()) {
        if (later->GetIndex() > index) later->SetIndex(later->GetIndex() - 1);
    }
}

void NotifyTabOptions(int tab, bool isInChat, TabOptionsEvent call) {
    // The window has to be made first, so that the lookup below finds it and it receives the
    // event.
    if (call == TabOptionsEvent::Toggle) g_windowMgr.MakeWindow(kBattleMsgOptionWnd);
    if (auto* options = g_windowMgr.GetWindow<UIBattleMsgOptionWnd>(kBattleMsgOptionWnd))
        options->OnTabEvent(tab, isInChat, call);
}

// --- Saving the tabs

namespace {

// Returns the text as a string literal for Lua. Special characters are escaped, so a tab's name can't be read
// as code.
std::string QuoteForLua(const std::string& text) {
    // Bytes that have a special meaning in Lua. In some code pages, the second byte of a character can be one
    // of them, too.
    constexpr std::string_view kSpecial = "\"\\[]\r\n";
    if (text.find_first_of(kSpecial) == std::string::npos) return "[[" + text + "]]";
    std::string quoted = "\"";
    for (const char c : text) {
        // Three digits are needed because Lua reads up to three after the backslash. A line feed
        // before a "5" becomes "\0105", while "\105" would be the letter "i".
        if (kSpecial.find(c) == std::string_view::npos)
            quoted += c;
        else
            quoted += FormatString("\\%03d", static_cast<unsigned char>(c));
    }
    return quoted + '"';
}

void AppendTab(std::string& file, int number, const ChatTabInfo& tab, bool isInChat) {
    // A tab inside the chat window has no place of its own, so the default values are written for
    // it.
    const ChatTabInfo place = isInChat ? ChatTabInfo() : tab;
    file += FormatString("ChatSubWnd_%d = {\r\n", number);
    file += FormatString("\tXPos = %d,\r\n\tYPos = %d,\r\n", place.x, place.y);
    file += FormatString("\tWidth = %d,\r\n\tHeight = %d,\r\n", place.width, place.height);
    file += FormatString("\tTabState = \"%s\",\r\n", isInChat ? "On" : "Off");
    file += "\tTabName = " + QuoteForLua(AddCharsetCodeIfNeeded(tab.name)) + ",\r\n";
    for (std::size_t i = 0; i < tab.shows.size(); ++i)
        file += FormatString("\toption%zu = %d,\r\n", i + 1, tab.shows[i]);
    file += "}\r\n\r\n";
}

}  // namespace

void SaveChatTabs() {
    std::string file = FormatString("CanDragWnd = %d\r\n\r\n", g_session.m_chat.canMoveTabs);
    // The number runs on through both groups, so no two tables get the same name: after two tabs
    // in the chat window, the first floating one is `ChatSubWnd_3`.
    int number = 0;
    for (const auto& [index, tab] : g_session.m_chat.tabsOn) AppendTab(file, ++number, tab, true);
    for (const auto& [index, tab] : g_session.m_chat.tabsOff) AppendTab(file, ++number, tab, false);
    // Without tabs, nothing is written, and a file saved earlier remains.
    if (number > 0) platform::WriteWholeFile("data\\ChatWndInfo_U.lua", file);
}
