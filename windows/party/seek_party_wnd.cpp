/*
 * Shows the player's running advertisement with a clock and a creature, and lets the player change
 * which of its jobs are wanted. `OnProcess` moves both on, but only when a new second since the
 * registration begins. The rewrite button opens `UIJobListWnd`, which gets its boxes from
 * `g_seekPartyJobFilter` through `Rebuild`. `Confirm` writes the ticks back to that filter and
 * sends the remaining jobs. Boxes and filter entries belong together by position only.
 */
#include "windows/party/seek_party_wnd.h"

#include <algorithm>

#include "platform/clock.h"
#include "render/texts/msg_strings.h"
#include "session/party/party_booking_info.h"
#include "session/session.h"
#include "ui/controls/check_box.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/party/booking_jobs.h"

namespace {

constexpr int kIdRewrite = 228;
constexpr int kCollapsedHeight = 44;  // The height of the minimised window. The time remains visible.

struct Companion {
    const char* name;
    int lastFrame;
};
// The index is part of the picture's path, as in `type_02\seekparty_별사슴_02_3.bmp` for row 2 and
// frame 3, so the rows can't be reordered freely.
constexpr Companion kCompanions[] = {
    {"tolotok", 5}, {"tolotok", 5}, {"별사슴", 17}, {"별사슴", 11}, {"mika", 11}};

std::uint32_t GetSecondsSinceRegistration() {
    return (timeGetTime() - g_session.m_partyBooking.registrationTime) / 1000;
}

}  // namespace

// --- The advertisement

void UISeekPartyWnd::OnCreate(int, int) {
    m_isDraggedByTitleOnly = true;
    AddCloseButton();
    AddMiniButton();
    AddBarButton(kIdClose, 46, "btn_cancel");
    AddBarButton(kIdRewrite, 92, "btn_rewrite");
    m_companion = static_cast<int>(timeGetTime() % std::size(kCompanions));
    m_seconds = GetSecondsSinceRegistration();
}

void UISeekPartyWnd::OnProcess() {
    const std::uint32_t seconds = GetSecondsSinceRegistration();
    if (seconds == m_seconds) return;
    m_seconds = seconds;
    // Advances one frame at a time up to and including `lastFrame`, then starts again at 0.
    m_frame = m_frame < kCompanions[m_companion].lastFrame ? m_frame + 1 : 0;
    Invalidate();
}

// Returns the title with the range of levels at its end. If the title is too long, the text before the levels
// is shortened.
std::string UISeekPartyWnd::GetTitle() {
    const int level = g_session.m_partyBooking.advertisedLevel;
    // An advertised level of 50 gives " - 50~65", the same span as in the search.
    const std::string levels = FormatText(" - %d~%d", level, level + 15);
    constexpr int kLeft = 18, kTop = 2, kReservedWidth = 50;
    return FitText(kLeft, kTop, m_width - kReservedWidth - GetTextWidth(levels),
                   MsgStr(kTextLookingForParty)) +
           levels;
}

void UISeekPartyWnd::OnDraw() {
    DrawBackground(DrawTitleBar(true, GetTitle()));
    if (m_height > kCollapsedHeight) {
        const char* name = kCompanions[m_companion].name;
        DrawBitmap(1, 18,
                   FormatText("유저인터페이스\\basic_interface\\seekparty\\type_0%d\\seekparty_%s_0%d_%d.bmp",
                              m_companion, name, m_companion, m_frame));
    }
    DrawButtonBar(2);
    // For 3725 seconds, the parts are 1, 62 % 60 = 2 and 5, shown as 01:02:05. The text is placed
    // from the lower edge, so it is visible in the minimised window too.
    const auto part = [this](std::uint32_t seconds) { return static_cast<int>(m_seconds / seconds % 60); };
    DrawString(6, m_height - 20, FormatText("%02d:%02d:%02d", part(3600), part(60), part(1)));
}

void UISeekPartyWnd::ToggleCollapsed() {
    // Only the full height is stored. Otherwise the minimised height would replace it, and the
    // window couldn't grow again.
    if (m_height > kCollapsedHeight) m_expandedHeight = m_height;
    Resize(m_width, m_height > kCollapsedHeight ? kCollapsedHeight : m_expandedHeight);
    Invalidate();
}

// When the player withdraws the advertisement, the window stays open until the server has responded.
void UISeekPartyWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdClose) {
        Ask(kModeWithdrawBooking);
        g_windowMgr.DeleteWindow(kJobListWnd);
    } else if (command.id == kIdMinimize) {
        ToggleCollapsed();
    } else if (command.id == kIdRewrite) {
        // `OnCreate` of the list makes no check boxes, so `Rebuild` has to follow.
        if (auto* jobs = g_windowMgr.MakeWindow<UIJobListWnd>(kJobListWnd)) jobs->Rebuild();
    }
}

// --- The list of jobs

void UIJobListWnd::OnCreate(int, int) {
    m_isDraggedByTitleOnly = true;
    AddCloseButton();
    AddBarButton(kIdOk, 92, "btn_ok");
    m_okId = kIdOk;
}

void UIJobListWnd::Rebuild() {
    for (UICheckBox* box : m_boxes) DeleteChild(box);
    m_boxes.clear();
    for (const auto& [job, isWanted] : g_seekPartyJobFilter) {
        // The boxes follow the order of the filter, which `Confirm` relies on. The third one is at
        // y = 25 + 25 * 2 = 75.
        const int y = 25 + 25 * static_cast<int>(m_boxes.size());
        auto* box = NewChild<UICheckBox>(10, y, 130, 15);
        box->SetBitmapsAndName("유저인터페이스\\basic_interface\\grp_online.bmp",
                               "유저인터페이스\\basic_interface\\grp_offline.bmp", GetBookingJobName(job));
        box->SetCheckState(isWanted);
        m_boxes.push_back(box);
    }
}

void UIJobListWnd::OnDraw() {
    DrawBackground(DrawTitleBar(true, "Job List"));
    DrawButtonBar(2);
}

void UIJobListWnd::Confirm() {
    // Also true for an empty list, so this list can't send an advertisement without jobs.
    if (std::ranges::none_of(m_boxes, &UICheckBox::IsChecked)) {
        g_windowMgr.ErrorMsg(MsgStr(kTextChooseJobToFind));
        return;
    }
    std::array<int, 6> jobs;
    jobs.fill(-1);
    std::size_t place = 0;
    for (auto& [job, isWanted] : g_seekPartyJobFilter) {
        if (place == m_boxes.size()) break;
        isWanted = m_boxes[place]->IsChecked();
        // A job keeps its place: with only the first and third ticked, the second place stays -1.
        if (isWanted) jobs[place] = job;
        ++place;
    }
    Ask(kModeChangeBooking, jobs);
    g_windowMgr.PostDelete(this);
}

void UIJobListWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdOk) return Confirm();
    UIFrameWnd::OnCommand(command);
}
