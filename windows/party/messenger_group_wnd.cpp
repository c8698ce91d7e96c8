/*
 * Lists friends or party members in rows that are copies of the session's data, and turns clicks
 * on them into a selection for the action buttons and the menu. OnProcess compares the tab, the
 * list's revision and the party's name with the last ones and calls Refresh on a change, so
 * switching tabs and news in the session take the same path. Mouse handlers set `m_selected`
 * through SelectAt, and GetSelected and DrawRow read it. Scrolling goes through ScrollTo, which
 * keeps the scroll bar in step. OnCreate must make the controls before PlaceControls and ChooseTab
 * use them.
 */
#include "windows/party/messenger_group_wnd.h"

#include <algorithm>
#include <utility>

#include "gamemode/game_mode.h"
#include "gamemode/input/mouse_over.h"
#include "render/texts/msg_strings.h"
#include "replay/replay_mgr.h"
#include "session/companions/companions.h"
#include "session/map/map_tables.h"
#include "session/options.h"
#include "session/party/party.h"
#include "session/session.h"
#include "ui/controls/button.h"
#include "ui/controls/check_box.h"
#include "ui/controls/control_look.h"
#include "ui/controls/scroll_bar.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "windows/party/messenger_ids.h"
#include "world/actors/game_actor.h"
#include "world/map/world.h"

namespace {

constexpr int kRowHeight = 23, kMinRows = 5, kMaxRows = 40;
constexpr int kMinWidth = 166, kMaxWidth = 255, kMinHeight = 180;
// `kBarTop` and `kTabTop` are distances from the lower edge of the window, in pixels.
constexpr int kBarTop = 40, kTabTop = 17, kTabHeight = 15;
constexpr int kNameLeft = 22;
constexpr TextColor kGrey = Rgb(0xc0, 0xc0, 0xc0);

std::string Picture(const std::string& name) { return "유저인터페이스\\basic_interface\\" + name + ".bmp"; }

struct Action {
    int id;
    TextId tips[2];  // For the tab with the friends, and for the one with the party.
};
// The index matters here: it gives a button's place in the bar, the number of its picture and its
// slot in `m_actions`, which has seven elements too. The tips are indexed by Tab, so friends come
// first.
constexpr Action kActions[] = {
    {kIdNote, {kTextSendNote, kTextSendNote}},
    {kIdWhisper, {kTextOneToOneChat, kTextOneToOneChat}},
    {kIdInformation, {kTextInformation, kTextInformation}},
    {kIdSettings, {kTextFriendSettings, kTextPartySettings}},
    {kIdRemove, {kTextDelete, kTextExpelFromParty}},
    {kIdLock, {kTextLocked, kTextLocked}},
    {kIdLock, {kTextUnlocked, kTextUnlocked}},
};
// The last two entries of `kActions`. Only one of them is shown at a time.
constexpr int kLocked = 5, kUnlocked = 6;

}  // namespace

// Static, because the window table asks this before a window exists.
bool UIMessengerGroupWnd::MayOpen() {
    const CReplayMgr& replay = GetReplayMgr();
    return !replay.IsInPlayback() || replay.HasOption(kReplayParty);
}

// --- Controls

void UIMessengerGroupWnd::OnCreate(int, int) {
    m_isDraggedByTitleOnly = true;
    m_scrollBar = NewChild<UIScrollBar>(0, 0, UIScrollBar::kThickness, 0);
    AddTabs();
    AddCloseButton("Alt+Z");
    AddActionButtons();
    // The greatest height is 180 + 35 * 23 = 985, at which GetShownRows gives exactly `kMaxRows`.
    AddResizer({kMinWidth, kMaxWidth, kMinWidth, kRowHeight},
               {kMinHeight, kMinHeight + (kMaxRows - kMinRows) * kRowHeight, kMinHeight, kRowHeight});
    PlaceControls();
    ChooseTab(kParty);
}

void UIMessengerGroupWnd::AddTabs() {
    // The party's tab grows with the translated text, while the friends' tab in front of it has a
    // fixed width, so the second tab can start at x = 64 in each language.
    const int widths[] = {48, GetTextWidth(MsgStr(kTextParty)) + 13};
    for (int tab = 0; tab < 2; ++tab) {
        m_tabs[tab] = NewChild<UIRadioBtn>(4 + 60 * tab, 0, widths[tab], kTabHeight);
        m_tabs[tab]->SetText(MsgStr(tab == kFriends ? kTextFriend : kTextParty));
    }
}

void UIMessengerGroupWnd::AddActionButtons() {
    for (std::size_t i = 0; i < m_actions.size(); ++i) {
        // Picture numbers start at 1, so the locked and unlocked buttons use 06 and 07.
        const std::string base = "유저인터페이스\\basic_interface\\mesbtn_0" + std::to_string(i + 1);
        m_actions[i] = AddBitmapButton(this, kActions[i].id, 0, 0, base);
        m_actions[i]->SetDisabled(kActions[i].id == kIdInformation);
    }
}

// Places what depends on the window's size. It also shows the right one of the two lock buttons,
// so it has to run again when `isMessengerLocked` changes.
void UIMessengerGroupWnd::PlaceControls() {
    constexpr int kStep = 26;
    m_scrollBar->SetLength(m_height - 58);
    m_scrollBar->Move(m_width - 15, kTitleHeight);
    for (UIRadioBtn* tab : m_tabs) tab->Move(tab->X(), m_height - kTabTop);
    const int lock = g_session.m_options.isMessengerLocked ? kLocked : kUnlocked;
    for (int i = 0; i < static_cast<int>(m_actions.size()); ++i) {
        // Both lock buttons get the same place: for i = 5 and i = 6, x is 5 + 26 * 5 = 135.
        m_actions[i]->Move(5 + kStep * std::min(i, kLocked), m_height - kBarTop + 1);
        m_actions[i]->SetShow(i < kLocked || i == lock);
    }
}

void UIMessengerGroupWnd::OnResize() {
    // Until AddTabs has run, the tabs are null and PlaceControls would dereference them.
    if (m_tabs[0] == nullptr) return;
    PlaceControls();
    // Besides returning to the top, this tells the scroll bar how many rows fit into the new
    // height.
    ScrollTo(0);
    PlaceSettingsWindow();
    Invalidate();
}

void UIMessengerGroupWnd::ChooseTab(int tab) {
    for (int i = 0; i < 2; ++i) m_tabs[i]->SetChosen(i == tab);
    for (std::size_t i = 0; i < m_actions.size(); ++i)
        m_actions[i]->SetToolTip(MsgStr(kActions[i].tips[tab]));
    m_tab = tab;
    // Runs at once, so that `m_rows` already belongs to the new tab when this method returns.
    // Otherwise the old rows would be treated as rows of the new tab until the next regular call.
    OnProcess();
}

// --- Rows

const MemberList& UIMessengerGroupWnd::GetMembers() const {
    return m_tab == kFriends ? g_session.m_friends : g_session.m_party.members;
}

void UIMessengerGroupWnd::OnProcess() {
    // The party's name is compared too, because the title shows it and it can differ while the
    // list's revision stays the same.
    if (m_shown.UpdateIfChanged(m_tab, GetMembers().Revision(), g_session.m_party.name)) Refresh();
    std::vector<Health> health;
    // Collected after Refresh, so there is one entry for each current row. A change of health only
    // causes a redraw and leaves the selection alone.
    for (const PartyMemberInfo& member : m_rows) health.push_back(GetHealth(member));
    if (m_shownHealth.UpdateIfChanged(health)) Invalidate();
}

void UIMessengerGroupWnd::Refresh() {
    m_rows.assign(GetMembers().begin(), GetMembers().end());
    // The old index could now mean another person, and an action would then hit the wrong one.
    m_selected = -1;
    ScrollTo(m_firstRow);
    Invalidate();
}

// The server sends the health only of members who are near the player.
Health UIMessengerGroupWnd::GetHealth(const PartyMemberInfo& member) const {
    const int account = member.accountId;
    if (m_tab != kParty || !member.isOnline || FindActor(account) == nullptr) return {};
    // The player's own health is taken from the session and not from the party's table.
    if (IsMe(account)) return {g_session.m_hp, g_session.m_maxHp};
    const auto told = g_session.m_party.health.find(account);
    return told == g_session.m_party.health.end() ? Health() : told->second;
}

// At the minimum height of 180 there are 5 rows. A height of 226 gives 46 / 23 + 5 = 7, and a
// partial row isn't counted.
int UIMessengerGroupWnd::GetShownRows() const { return (m_height - kMinHeight) / kRowHeight + kMinRows; }

int UIMessengerGroupWnd::ScrollTo(int firstRow) {
    const int before = std::exchange(m_firstRow, firstRow);
    m_scrollBar->SetShow(m_scrollBar->SetRows(m_firstRow, GetShownRows(), static_cast<int>(m_rows.size())));
    if (m_firstRow != before) Invalidate();
    // Calculated after SetRows has received `m_firstRow`, so a correction made there is part of
    // the result.
    return m_firstRow - before;
}

// Selects the row whose name is under the cursor. If the cursor is on no name, no row is selected. Returns
// whether the selection has changed.
bool UIMessengerGroupWnd::SelectAt(int x, int y) {
    const int before = m_selected;
    // With `m_firstRow` = 3, a click 50 pixels below the title bar gives 3 + 50 / 23 = 5. The
    // index may lie outside the list, so it is used only after `isInList` has been checked.
    const int index = m_firstRow + (y - kTitleHeight) / kRowHeight;
    const bool isInList = x > 20 && x < m_width - 20 && y >= kTitleHeight &&
                          y < kTitleHeight + kRowHeight * GetShownRows() && index < std::ssize(m_rows);
    // The label starts at x = 22, so the clickable area ends 4 pixels behind the text.
    m_selected = isInList && x <= GetTextWidth(GetLabel(m_rows[index])) + 26 ? index : -1;
    if (m_selected != before) Invalidate();
    return m_selected != before;
}

// The pointer leads into `m_rows` and becomes invalid when Refresh assigns new rows.
const PartyMemberInfo* UIMessengerGroupWnd::GetSelected() const {
    return m_selected >= 0 && m_selected < std::ssize(m_rows) ? &m_rows[m_selected] : nullptr;
}

// --- Drawing

std::string UIMessengerGroupWnd::GetTitle() const {
    if (m_tab == kFriends)
        return FormatText("%s(%d/%d)", MsgStr(kTextFriend), g_session.m_friends.Count(), kMaxRows);
    return g_session.m_party.name.empty() ? std::string(MsgStr(kTextParty))
                                          : FormatText("%s(%s)", MsgStr(kTextParty), g_session.m_party.name);
}

std::string UIMessengerGroupWnd::GetLabel(const PartyMemberInfo& member) const {
    return member.isOnline && !member.mapName.empty()
               ? FormatText("%s(%s)", member.name, GetMapDisplayName(member.mapName))
               : member.name;
}

// `y` is the distance from the first visible row. The offsets added below already leave room for
// the title bar.
void UIMessengerGroupWnd::DrawRow(int index, int y) {
    const PartyMemberInfo& member = m_rows[index];
    const bool isLeader = m_tab == kParty && member.role == PartyRole::Leader;
    const int right = m_scrollBar->IsShown() ? 16 : 2;
    // Shortens the label to the space left of the scroll bar. At a width of 212 this is 174 pixels
    // with the bar and 188 without it.
    const std::string label = FitText(kNameLeft, y + 23, m_width - kNameLeft - right, GetLabel(member));
    if (index == m_selected) FillBox(20, y + 20, GetTextWidth(label) + 3, 16, GetSelectionColor());
    if (member.isOnline) DrawBitmap(4, y + 21, Picture(isLeader ? "grp_leader" : "grp_online"));
    const TextColor color = ColorFromArgb(member.color);
    if (isLeader)
        DrawStringOutline(kNameLeft, y + 23, label, color, kWhite);
    else
        DrawString(kNameLeft, y + 23, label, 0, 12, color);
    const auto [hp, maxHp] = GetHealth(member);
    // An unknown maximum is 0. Returning here leaves out the gauge and avoids a division by zero.
    if (maxHp <= 0) return;
    const float ratio = std::clamp(static_cast<float>(hp) / static_cast<float>(maxHp), 0.0f, 1.0f);
    DrawGauge(*this, 25, y + 37, 60, 5, ratio, GetHpColor(ratio));
    // The numbers start at y + 35, and the highlight of the next row starts at y + 23 + 20 = y +
    // 43, so the two can overlap.
    DrawString(90, y + 35, FormatText("%d/%d", hp, maxHp), 0, 10);
}

void UIMessengerGroupWnd::OnDraw() {
    constexpr int kTile = 7;
    DrawTitleBar(true, GetTitle());
    FillBox(0, kTitleHeight, m_width, m_height - kTitleHeight, GetFaceColor());
    DrawBox(0, kTitleHeight, m_width, m_height - kTitleHeight, kGrey);
    const int last = std::min(m_firstRow + GetShownRows(), static_cast<int>(m_rows.size()));
    // Draw the lowest row first. The highlight of the selected row reaches into the row above, whose HP
    // numbers have to be drawn over the highlight.
    for (int i = last - 1; i >= m_firstRow; --i) DrawRow(i, kRowHeight * (i - m_firstRow));
    // The last middle piece can reach under the right end: at a width of 166 it covers 154 to 161,
    // and the end starts at 159. The ends are therefore drawn afterwards.
    for (int x = kTile; x < m_width - kTile; x += kTile)
        DrawBitmap(x, m_height - kBarTop, Picture("mesbtn_mid"));
    DrawBitmap(0, m_height - kBarTop, Picture("mesbtn_left"));
    DrawBitmap(m_width - kTile, m_height - kBarTop, Picture("mesbtn_right"));
}

// --- The mouse

// If a skill needs a target, a click on a member's row chooses this member.
void UIMessengerGroupWnd::OnLBtnDown(int x, int y) {
    if (y < kTitleHeight) {
        UIFrameWnd::OnLBtnDown(x, y);
        // Half transparent while the title bar is held. OnLBtnUp makes the window opaque again.
        if (UIWindow* settings = GetSettingsWindow()) settings->FadeTo(128);
        return;
    }
    SelectAt(x, y);
    const PartyMemberInfo* member = GetSelected();
    if (GetWorld() != nullptr && member != nullptr && member->isOnline)
        TargetFromWindow(*GetGameMode(), member->accountId);
}

void UIMessengerGroupWnd::OnLBtnUp(int x, int y) {
    UIFrameWnd::OnLBtnUp(x, y);
    if (UIWindow* settings = GetSettingsWindow()) settings->FadeTo(255);
}

// Doesn't select anything itself, so the action applies to the row that an earlier click has
// selected.
void UIMessengerGroupWnd::OnLBtnDblClk(int, int y) {
    if (!g_session.m_options.isMessengerLocked && y >= kTitleHeight) PerformAction(kIdWhisper);
}

void UIMessengerGroupWnd::OnRBtnUp(int x, int y) {
    if (g_session.m_options.isMessengerLocked) return;
    SelectAt(x, y);
    OpenMenu();
}

void UIMessengerGroupWnd::OnWheel(int delta) { ScrollTo(m_firstRow + GetWheelRows(delta, GetShownRows())); }

void UIMessengerGroupWnd::Move(int x, int y) {
    UIFrameWnd::Move(x, y);
    // The settings window follows only a drag by the player, not other moves of this window.
    if (IsDragged()) PlaceSettingsWindow();
}

// --- Commands

void UIMessengerGroupWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdRadioButton)
        ChooseTab(command.control == m_tabs[kFriends] ? kFriends : kParty);
    else if (command.id == kIdClose)
        UIFrameWnd::OnCommand(command);
    else
        PerformAction(command.id);
}

int UIMessengerGroupWnd::OnScroll(const UIScroll& scroll) {
    return ScrollTo(m_firstRow + scroll.ToRows(GetShownRows() - 1));
}

// The window can't be made higher than its rows need.
void UIMessengerGroupWnd::OnResizerDragged(int direction, int width, int height) {
    // Inverse of GetShownRows: 10 rows need 10 * 23 + 65 = 295, and (295 - 180) / 23 + 5 is 10
    // again. Five rows give exactly `kMinHeight`.
    const int needed = static_cast<int>(m_rows.size()) * kRowHeight + 65;
    UIFrameWnd::OnResizerDragged(direction, width, std::min(height, needed));
}

void UIMessengerGroupWnd::OnRequest(RequestCall& call) {
    call.Answer(kShowFriends, [this] { ChooseTab(kFriends); });
}
