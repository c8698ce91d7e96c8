#include "windows/character/basic_info_wnd.h"

#include <algorithm>

#include "core/service.h"
#include "core/text_utils.h"
#include "platform/clock.h"
#include "render/texts/msg_strings.h"
#include "session/actor_options.h"
#include "session/character/job_kind.h"
#include "session/character/job_names.h"
#include "session/character/level_caps.h"
#include "session/character/player_rules.h"
#include "session/session.h"
#include "ui/controls/bar_graph.h"
#include "ui/controls/button.h"
#include "ui/controls/control_look.h"
#include "ui/controls/static_ctrl.h"
#include "ui/snap.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

constexpr int kLineFont = 1, kLineHeight = 14;
// The size of the arrow that opens the button bar below the compact panel, in pixels.
constexpr int kArrow = 12;

const std::string kFolder = "유저인터페이스\\basic_interface\\";

bool IsPortuguese() { return g_serviceType == kPortugueseService; }
const std::string& GetMountedJobName() { return GetClassName(g_session.GetMountedJob()); }

// Experience is unsigned, although it is stored as an int: the highest levels take more than an int can hold.
double ToUnsigned(int exp) { return static_cast<std::uint32_t>(exp); }

// Returns the progress to the next level, from 0 to 1. At the highest level it is 1.
double GetExpRatio() {
    const PlayerStatus& status = g_session.m_status;
    if (status.baseLevel >= GetBaseLevelCap(g_session.GetMountedJob())) return 1;
    const double exp = ToUnsigned(status.baseExp);
    return exp / (status.nextBaseExp != 0 ? ToUnsigned(status.nextBaseExp) : exp + 1);
}

class UIExpBar : public UIBarGraph4 {
    float GetRatio() const override {
        if (*m_maximum == 0) return 0;
        return static_cast<float>(std::min(ToUnsigned(*m_current) / ToUnsigned(*m_maximum), 1.0));
    }
};

int GetPercent(int value, int maximum) { return static_cast<int>(std::int64_t{value} * 100 / maximum); }

TextColor GetPointsColor(int points, int maximum) { return IsLow(points, maximum) ? kRed : kBlack; }

// ---- Opening and closing other windows

constexpr int kClosedByCloseAll[] = {
    kStatusWnd,        kOptionWnd,       kItemWnd,           kQuestWnd,        kEquipWnd,
    kMessengerLastTab, kChatRoomMakeWnd, kChatRoomChangeWnd, kNewSkillListWnd, kTipOfTheDayWnd,
    kPetInfoWnd,       kEmotionWnd,      kEmotionListWnd,    kMerchantItemWnd, kGuildWnd};

// Opens or closes the form for a new chat room. A player with an open shop can't have a chat room, too.
void ToggleChatRoom() {
    const auto isOpen = [](int id) { return g_windowMgr.GetWindow(id) != nullptr; };
    if (g_windowMgr.DeleteWindow(kChatRoomMakeWnd) || isOpen(kChatRoomWnd)) return;
    if (isOpen(kMerchantShopMakeWnd) || isOpen(kMerchantItemMyShopWnd))
        g_windowMgr.ErrorMsg(MsgStr(kTextNoShopBesideRoom));
    else
        g_windowMgr.MakeWindow(kChatRoomMakeWnd);
}

void ToggleCart() {
    if (!g_windowMgr.DeleteWindow(kMerchantItemWnd) && HasCart(g_session.m_playerOption))
        g_windowMgr.MakeWindow(kMerchantItemWnd);
}

template <typename Bar>
Bar* AddBar(UIWindow& window, int x, int y, int width, int height, const int& value, const int& maximum) {
    Bar* const bar = window.NewChild<Bar>(x, y, width, height);
    bar->SetValuePointers(&value, &maximum);
    return bar;
}

UIWindow* AddExpBar(UIWindow& window, int y, const int& value, const int& maximum) {
    auto* const bar = AddBar<UIExpBar>(window, 85, y, 112, 6, value, maximum);
    bar->SetWarning(false);
    return bar;
}

}  // namespace

void UIBasicInfoWnd::OnCreate(int width, int) {
    m_isDraggedByTitleOnly = true;
    AddBaseButton();
    AddMiniButton("Alt+V, Ctrl+V")->Move(width - 14, 3);
    m_name = NewChild<UIStaticText>(9, 22, width - 20, 15);
    const PlayerStatus& status = g_session.m_status;
    m_hpBar = AddBar<UIBarGraphPlayerHp>(*this, 35, 53, 135, 9, g_session.m_hp, g_session.m_maxHp);
    m_spBar = AddBar<UIBarGraphPlayerSp>(*this, 35, 68, 135, 9, g_session.m_sp, g_session.m_maxSp);
    m_baseExpBar = AddExpBar(*this, 89, status.baseExp, status.nextBaseExp);
    m_jobExpBar = AddExpBar(*this, 101, status.jobExp, status.nextJobExp);
    g_windowMgr.MakeWindow(kButtonsOfBasicWnd);
    OnResize();
    PlaceButtonBar();
}

// ---- The compact and the expanded panel

void UIBasicInfoWnd::OnResize() {
    const bool isCompact = IsCompact();
    m_name->Resize(m_width - (isCompact ? 30 : 20), 15);
    m_name->SetText(g_session.GetCharName());
    m_name->Move(isCompact ? 17 : 9, isCompact ? 3 : 22);
    const int job = g_session.GetMountedJob();
    const PlayerStatus& status = g_session.m_status;
    m_hpBar->SetShow(!isCompact);
    m_spBar->SetShow(!isCompact);
    m_baseExpBar->SetShow(!isCompact && status.baseLevel < GetBaseLevelCap(job));
    m_jobExpBar->SetShow(!isCompact && status.jobLevel < GetJobLevelCap(job));
    Invalidate();
}

void UIBasicInfoWnd::UseLayout(WndInfo& layout) {
    UIFrameWnd::UseLayout(layout);
    PlaceButtonBar();
}

void UIBasicInfoWnd::Move(int x, int y) {
    UIFrameWnd::Move(x, y);
    PlaceButtonBar();
}

void UIBasicInfoWnd::PlaceButtonBar() {
    UIWindow* const bar = g_windowMgr.GetWindow(kButtonsOfBasicWnd);
    if (bar == nullptr) return;
    bar->SetShow(m_isShown && (m_hasButtonBar || !IsCompact()));
    bar->Move(m_x, m_y + m_height);
}

void UIBasicInfoWnd::ToggleButtonBar() {
    if (!IsCompact()) return;
    m_hasButtonBar = !m_hasButtonBar;
    PlaceButtonBar();
    Invalidate();
}

// Changes the height of the panel, and moves the windows below it up or down by the same distance. Windows
// are only moved if they touch a visible window that moves, here the button bar. So the bar is shown first,
// and the compact panel hides it afterwards. The space of the bar stays free, because the player may show it
// again.
void UIBasicInfoWnd::SetLayout(int height) {
    m_hasButtonBar = true;
    PlaceButtonBar();
    const int grown = height - m_height;
    Resize(m_width, height);
    CSnapMgr::UpdateWindowSnap(this, 0, grown, CSnapMgr::kBottom);
    m_hasButtonBar = false;
    PlaceButtonBar();
}

// The server sends HP and the maximum HP one after the other, and SP likewise. In between, HP may exceed the
// old maximum. The panel doesn't show such values, unless they last longer than `kLongestWait`.
void UIBasicInfoWnd::OnProcess() {
    constexpr std::uint32_t kLongestWait = 200;  // In milliseconds.
    const int hp = g_session.m_hp, maxHp = g_session.m_maxHp, sp = g_session.m_sp, maxSp = g_session.m_maxSp;
    const std::uint32_t now = timeGetTime();
    const bool isSettled = hp <= maxHp && sp <= maxSp;
    if (isSettled) m_settledAt = now;
    const bool hasPoints = (isSettled || now - m_settledAt > kLongestWait) &&
                           m_shownPoints.UpdateIfChanged(hp, maxHp, sp, maxSp);
    if (m_shown.UpdateIfChanged(g_session.m_status, g_session.GetMountedJob(), g_session.m_zeny) || hasPoints)
        OnResize();
}

// ---- Commands and the mouse

void UIBasicInfoWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdToggleChatRoom) ToggleChatRoom();
    if (command.id == kIdToggleCart) ToggleCart();
    if (command.id == kIdMinimize) {
        SetLayout(IsCompact() ? kExpandedHeight : kCompactHeight);
        g_windowMgr.MoveToTop(this);
    }
    if (command.id == kIdCloseAll) {
        for (const int window : kClosedByCloseAll) g_windowMgr.DeleteWindow(window);
        g_windowMgr.SetWindowShow(kShortCutWnd, false);
        SetLayout(kCompactHeight);
    }
}

void UIBasicInfoWnd::OnLBtnDown(int x, int y) {
    const bool isOnArrow = x >= m_width - kArrow && y >= m_height - 17 && y <= m_height - 6;
    if (IsCompact() && isOnArrow)
        ToggleButtonBar();
    else
        UIFrameWnd::OnLBtnDown(x, y);
}

void UIBasicInfoWnd::OnMouseHover(int x, int y) {
    constexpr int kLoadWidth = 100, kLoadHeight = 20;
    if (IsCompact() || x >= kLoadWidth || y < m_height - kLoadHeight) return;
    const PlayerStatus& status = g_session.m_status;
    const int load = status.maxWeight == 0 ? 0 : GetPercent(status.weight, status.maxWeight);
    ShowToolTip(*this, FormatText("Weight %d%%", load), 0, m_height - kLoadHeight - 2, kLoadHeight);
}

// ---- Drawing

void UIBasicInfoWnd::OnDraw() {
    if (IsCompact())
        DrawCompactPanel();
    else
        DrawPanel();
}

void UIBasicInfoWnd::DrawCompactPanel() {
    DrawRoundBox(0, 17, m_width, m_height - 17, GetColorChip(14, 6));
    FillBox(0, 17, m_width, 5, GetColorChip(14, 6));
    FillBox(1, 17, m_width - 2, m_height - 19, GetColorChip(2, 2));
    FillBox(2, m_height - 2, m_width - 4, 1, GetColorChip(2, 2));
    DrawBitmap(m_width - kArrow, m_height - 17, kFolder + (m_hasButtonBar ? "viewoff.bmp" : "viewon.bmp"));
    DrawTitleBar(false, {});
    DrawHpAndSp(DrawLevels());
}

// Draws the levels, the job and the experience in one line. If the line is too long for the window, it is
// shortened and centred. Returns the x at which the line begins.
int UIBasicInfoWnd::DrawLevels() {
    constexpr int kLeft = 9, kY = 20;
    const PlayerStatus& status = g_session.m_status;
    const double ratio = GetExpRatio();
    const auto write = [&](const char* format, auto percent) {
        return FormatText(format, status.baseLevel, GetMountedJobName(), status.jobLevel, percent);
    };
    if (IsPortuguese()) {
        DrawString(kLeft, kY, write("Nv. %2d / %s / Nv. %2d / Exp. %d %%", static_cast<int>(ratio * 100)),
                   kLineFont, kLineHeight);
        return kLeft;
    }
    const int job = g_session.GetMountedJob();
    // These jobs have long names, which need a small font.
    const bool isSmall = g_serviceType == kKoreanService && IsTaekwonJob(job);
    const int font = isSmall ? 0 : kLineFont, height = isSmall ? 11 : kLineHeight;
    const double percent = static_cast<int>(ratio * 1000) / 10.0;
    std::string text = write("Lv.%2d / %s / Lv.%2d / Exp. %.1f %%", percent);
    int x = kLeft;
    if (GetTextWidth(text, font, height) + kLeft > m_width) {
        text = write("Lv%2d / %s / Lv%2d / Exp%.1f%%", percent);
        const int room = m_width - GetTextWidth(text, font, height);
        x = room < 0 ? 3 : room / 2;
    }
    DrawString(x, kY, text, font, height);
    return x;
}

void UIBasicInfoWnd::DrawHpAndSp(int x) {
    constexpr int kLeft = 9, kY = 36;
    const char* const dot = x == kLeft ? "." : "";
    const auto draw = [&](const std::string& text, TextColor color) {
        DrawString(x, kY, text, kLineFont, kLineHeight, color);
        x += GetTextWidth(text, kLineFont, kLineHeight);
    };
    const int hp = g_session.m_hp, maxHp = g_session.m_maxHp, sp = g_session.m_sp, maxSp = g_session.m_maxSp;
    if (maxHp != 0) {
        draw(FormatText("HP%s %d / %d", dot, hp, maxHp), GetPointsColor(hp, maxHp));
        draw(" | ", kBlack);
    }
    if (maxSp != 0) draw(FormatText("SP%s %d / %d", dot, sp, maxSp), GetPointsColor(sp, maxSp));
}

void UIBasicInfoWnd::DrawPanel() {
    const PlayerStatus& status = g_session.m_status;
    DrawBitmap(0, 0, kFolder + "basewin_bg2.bmp", false);
    DrawTitleBar(false, {});
    const bool isDefault = g_serviceType == kKoreanService;
    DrawString(9, 36, GetMountedJobName(), isDefault ? 0 : kLineFont, isDefault ? 12 : kLineHeight);
    DrawStringShadow(17, 2, g_serviceType == kEnglishService ? "Basic Info" : MsgStr(kTextBasicInfo), kBlack,
                     kWhite);
    struct {
        const char* name;
        int points, maximum, y;
    } const kPoints[] = {{"HP", g_session.m_hp, g_session.m_maxHp, 51},
                         {"SP", g_session.m_sp, g_session.m_maxSp, 65}};
    for (const auto& [name, points, maximum, y] : kPoints) {
        DrawString(17, y, name, kLineFont, kLineHeight);
        if (maximum != 0)
            DrawString(173, y, FormatText("%d%%", GetPercent(points, maximum)), kLineFont, kLineHeight);
    }
    DrawString(17, 84, FormatText(IsPortuguese() ? "Base. %d" : "Base Lv. %d", status.baseLevel), kLineFont,
               kLineHeight);
    DrawString(17, 96, FormatText(IsPortuguese() ? "Classe. %d" : "Job Lv. %d", status.jobLevel), kLineFont,
               kLineHeight);
    DrawMoneyAndLoad();
}

void UIBasicInfoWnd::DrawMoneyAndLoad() {
    constexpr int kY = 116;
    const PlayerStatus& status = g_session.m_status;
    const bool isHeavy = GetLoad(status) >= kHeavyLoad;
    const std::string label = IsPortuguese() ? "Peso" : "Weight";
    // The formats from the longest to the shortest. The first one that fits is used.
    const std::pair<const char*, std::string> formats[] = {{"Zeny : %s", label + " : %3d / %3d"},
                                                           {"Zeny : %s", label + " %d/%d"},
                                                           {"Zeny : %s", "%d/%d"},
                                                           {"%s Z", "%d/%d"}};
    std::string zeny, load;
    int right = 0;  // The right edge of the weight's text.
    for (const auto& [zenyFormat, loadFormat] : formats) {
        zeny = FormatText(zenyFormat, FormatThousands(g_session.m_zeny));
        load = FormatText(loadFormat, status.weight, status.maxWeight);
        right = m_width - GetTextWidth(zeny) - 10;
        if (GetTextWidth(load) <= right) break;
    }
    DrawStringRight(m_width - 5, kY, zeny);
    DrawStringRight(right, kY, load, 0, 12, isHeavy ? kRed : kBlack);
}

void UIBasicInfoWnd::OnRequest(RequestCall& call) {
    call.Answer(kToggleButtonBar, this, &UIBasicInfoWnd::ToggleButtonBar);
}
