/*
 * Lets the session and the modes use windows through interfaces. `StartUI` installs one adapter
 * object for each interface, and from then on a call is passed on to the window manager, the chat
 * or a window found by its id. The adapters own no windows. Their only state describes the last
 * tool tip: `ShowBalloonText` renews it, and `UpdateBalloonText` hides the tip when the requests
 * stop.
 */
#include "ui/ui_start.h"

#include <algorithm>

#include "platform/clock.h"
#include "render/texts/language.h"
#include "session/higher_layers.h"
#include "session/party/party_booking_info.h"
#include "shell/mode.h"
#include "ui/candidate_window.h"
#include "ui/chat.h"
#include "ui/combo_box_window.h"
#include "ui/controls/balloon_text.h"
#include "ui/menu_window.h"
#include "ui/skin.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "ui/window_types.h"

namespace {

class UISessionWindows : public SessionWindows {
public:
    void AddChatLine(const std::string& text, TextColor color, ChatLineKind kind) override {
        Report(text, color, kind);
    }
    void ShowMessageBox(const std::string& text, const std::string& title) override {
        g_windowMgr.ErrorMsg(text, kBoxOk, 0, title);
    }
    bool IsBookingListOpen() override { return BookingList() != nullptr; }
    bool MatchesBookingSearch(const PartyBookingEntry& entry) override {
        return g_windowMgr.Ask(kSeekPartyListWnd, kAcceptsBooking, entry);
    }

private:
    static UIWindow* BookingList() { return g_windowMgr.GetWindow(kSeekPartyListWnd); }
};

class UIModeWindows : public ModeWindows {
public:
    bool IsModalOpen() const override { return g_windowMgr.IsModalOpen(); }

    void ShowBalloonText(const std::string& text, int x, int y, TextColor color) override {
        // Has to be read before `MakeWindow`, after which the window exists. A new balloon needs
        // its text even if `m_text` still matches, left over from an earlier balloon.
        const bool isNew = g_windowMgr.GetWindow(kBalloonTextWnd) == nullptr;
        auto* balloon = g_windowMgr.MakeWindow<UITransBalloonText>(kBalloonTextWnd);
        if (isNew || text != m_text || color != m_color) {
            m_text = text;
            m_color = color;
            balloon->SetTextColor(color);
            balloon->SetText(text, kBytesPerLine);
        }
        // On a screen 800 pixels wide, a balloon of width 100 at x = 750 moves to 700. If the
        // balloon is larger than the screen, the inner `std::max` keeps the upper limit at 0,
        // because `std::clamp` needs a valid range.
        balloon->Move(std::clamp(x, 0, std::max(0, g_windowMgr.ScreenWidth() - balloon->Width())),
                      std::clamp(y, 0, std::max(0, g_windowMgr.ScreenHeight() - balloon->Height())));
        m_lastAsked = timeGetTime();
    }
    void HideBalloonText() override {
        if (UIWindow* balloon = g_windowMgr.GetWindow(kBalloonTextWnd)) balloon->SetShow(false);
    }
    void UpdateBalloonText() override {
        // The unsigned subtraction stays right when the clock wraps around. A tip last requested
        // at 5000 remains at 5100 and is hidden from 5101 on.
        if (timeGetTime() - m_lastAsked > kStays) HideBalloonText();
    }
    void AddChatLine(const std::string& text, TextColor color) override { GetChat().AddLine(text, color); }

private:
    static constexpr int kBytesPerLine = 72;
    // A tool tip is hidden if it wasn't requested again for this time, in milliseconds.
    static constexpr std::uint32_t kStays = 100;

    std::string m_text;
    TextColor m_color;
    std::uint32_t m_lastAsked = 0;
};

// clang-format off
constexpr UIWindowRow kUiWindows[] = {
    {.id = kCandidateWnd, .make = MakeUI<UICandidateWnd>, .width = 40, .height = 20, .x = {}, .y = {},
     .layer = UILayer::Hints},
    {.id = kBalloonTextWnd, .make = MakeUI<UITransBalloonText>, .width = 8, .height = 8, .x = {}, .y = {},
     .layer = UILayer::Hints},
    {.id = kComboBoxWnd, .make = MakeUI<UIComboBoxWnd>, .width = 100, .height = 16, .x = {}, .y = {},
     .traits = kTakesEnter | kTakesArrows, .layer = UILayer::Lists, .keyOrder = 6},
    {.id = kMenuWnd, .make = MakeUI<UIMenuWnd>, .width = 26, .height = 14, .x = {}, .y = {}, .layer = UILayer::Lists},
};
// clang-format on

}  // namespace

void StartUI() {
    // Static, because the setters receive pointers that must outlive this call.
    static UISessionWindows sessionWindows;
    static UIModeWindows modeWindows;
    SetSessionWindows(&sessionWindows);
    SetModeWindows(&modeWindows);
    SetSkinCallbacks(GetSkinFolder, ReportBrokenSkinImage);
    g_windowMgr.RegisterWindows(kUiWindows);
}
