#include "windows/character/buttons_of_basic_wnd.h"

#include <algorithm>

#include "platform/settings.h"
#include "platform/window.h"
#include "replay/replay_mgr.h"
#include "shell/client_info.h"
#include "ui/chat.h"
#include "ui/controls/button.h"
#include "ui/window_mgr.h"

namespace {

constexpr std::uint32_t kTranslucent = 0x90ffffff, kOpaque = 0xffffffff;
// Special values of `Button::playback`.
constexpr int kNever = -1, kAlways = -2;
constexpr int kIdWebPage = 368;

struct Button {
    // The start of the image names. They end in "1.bmp" (normal), "2.bmp" (hovered) and "3.bmp" (pressed).
    const char* name;
    int id;
    int window;  // The window that the button opens and closes.
    // Whether the button works while a recording is played: `kNever`, `kAlways`, or only if the recording
    // contains the data of this `ReplayOption`. If the recording lacks the player's basic information
    // (`kReplayBasicInfo`), no button works at all.
    int playback;
};
// clang-format off
constexpr Button kButtons[] = {
    {"basic_interface\\info",    136, kEquipWnd,            kReplayEquip},
    {"basic_interface\\skill",   140, kNewSkillListWnd,     kReplaySkill},
    {"basic_interface\\item",    138, kItemWnd,             kReplayItem},
    {"basic_interface\\map",     163, kVoMapWnd,            kAlways},
    {"basic_interface\\party",   143, kMessengerLastTab,    kReplayParty},
    {"basic_interface\\guild",   317, kGuildWnd,            kNever},
    {"basic_interface\\quest",   305, kQuestWnd,            kAlways},
    {"basic_interface\\option",  137, kEscOptionWnd,        kNever},
    {"basic_interface\\booking", 323, kSeekPartyListWnd,    kNever},
    {"replay_interface\\rec",    341, kReplayRECControlWnd, kNever},
};
// clang-format on

bool MayUse(const Button& button) {
    const CReplayMgr& replay = GetReplayMgr();
    if (!replay.IsInPlayback()) return true;
    if (!replay.HasOption(kReplayBasicInfo) || button.playback == kNever) return false;
    return button.playback == kAlways || replay.HasOption(button.playback);
}

// Opens the game's web page in the browser. If the player's settings contain no address for it, the page on
// which new players register is opened instead.
void OpenGameWebPage() {
    const std::string page = platform::UserSettings()
                                 .GetText(g_clientInfo.registryKey, "WEBPAGE")
                                 .value_or(g_clientInfo.registrationWeb);
    if (!platform::OpenWebPage(page)) Report("No web page could be opened.", kRefusalColor);
}

}  // namespace

UIButtonsOfBasicWnd::UIButtonsOfBasicWnd() { SetBlitColor(kTranslucent); }

void UIButtonsOfBasicWnd::OnCreate(int, int) {
    for (const Button& button : kButtons) {
        const std::string base = std::string("유저인터페이스\\") + button.name;
        AddBitmapButton(this, button.id, 0, 0, base + "1.bmp", base + "2.bmp", base + "3.bmp")
            ->SetReportsHover(true);
    }
    AddBitmapButton(this, kIdWebPage, 0, 0, "유저인터페이스\\basic_interface\\btn_web_browser")
        ->SetReportsHover(true);
    PlaceButtons();
}

// Places the buttons side by side, in as many rows as they need.
void UIButtonsOfBasicWnd::PlaceButtons() {
    int x = 0, y = 0, bottom = 0;
    for (const auto& button : Children()) {
        if (x > 0 && x + button->Width() > m_width) {
            x = 0;
            y = bottom;
        }
        button->Move(x, y);
        x += button->Width();
        bottom = std::max(bottom, y + button->Height());
    }
    if (bottom > m_height) Resize(m_width, bottom);
}

void UIButtonsOfBasicWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdHover) SetBlitColor(command.value != 0 ? kOpaque : kTranslucent);
    if (command.id == kIdWebPage && !GetReplayMgr().IsInPlayback()) return OpenGameWebPage();
    const auto* button = std::ranges::find(kButtons, command.id, &Button::id);
    if (button == std::end(kButtons) || !MayUse(*button)) return;
    if (button->window == kReplayRECControlWnd && GetReplayMgr().IsRecording())
        g_windowMgr.ErrorMsg("REC End please");
    else
        g_windowMgr.ToggleWindow(button->window);
}
