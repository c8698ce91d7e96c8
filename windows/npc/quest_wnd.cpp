/*
 * Lists the player's quests in rows of equal height, filtered by the current tab. GetShownQuests
 * builds the filtered list anew for each use, and drawing and clicks both index it with m_firstRow
 * plus the visible row, so they agree on which quest is where. A change of tab, size, scroll
 * position or quest revision ends in UpdateScrollRange. The selection is kept as a quest id and
 * not as a row, and OpenDetails passes that id to the window with the details.
 */
#include "windows/npc/quest_wnd.h"

#include <algorithm>

#include "core/text_utils.h"
#include "render/texts/msg_strings.h"
#include "session/items/item_pictures.h"
#include "session/items/item_tables.h"
#include "session/npc/quests.h"
#include "session/session.h"
#include "ui/controls/scroll_bar.h"
#include "ui/controls/tab.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_types.h"
#include "windows/npc/quest_detail_wnd.h"

namespace {

// StoreInfo saves these values in the window layout, so another order would make saved layouts
// open a different tab. The last one is the number of tabs.
enum Tab { kUnderWay, kPutAside, kAll, kTabs };
constexpr int kTabHeight = 94;
constexpr int kFirstTop = 20, kRow = 40;
constexpr int kFooter = 29;  // The height of the area below the scroll bar.
constexpr int kTextLeft = 100;

}  // namespace

void UIQuestWnd::OnCreate(int width, int height) {
    AddBaseButton();
    AddMiniButton("Ctrl+U");
    AddCloseButton("Alt+U");
    AddResizer({248, 312, 280}, {166, 366, 166, kRow});
    m_tabs = NewChild<UITab>(0, kTitleHeight, 20, kTabHeight);
    m_tabs->SetStyle(UITab::kQuests);
    m_questBar = NewChild<UIScrollBar>(width - 15, kTitleHeight, UIScrollBar::kThickness,
                                       height - kTitleHeight - kFooter);
    AddBarButton(kIdOk, 107, "btn_view");
    AddBarButton(kIdClose, 61, "btn_close");
    UpdateScrollRange();
}

void UIQuestWnd::UseLayout(WndInfo& layout) {
    UIItemBaseWnd::UseLayout(layout);
    // The stored number may be out of range, and SelectTab limits it. The tab control is therefore
    // set from m_tab and not from the layout.
    SelectTab(layout.extra[0]);
    m_tabs->Choose(m_tab);
}

void UIQuestWnd::StoreInfo() {
    UIItemBaseWnd::StoreInfo();
    if (WndInfo* layout = Layout()) layout->extra[0] = m_tab;
}

void UIQuestWnd::OnResize() {
    // The scroll bar is null until OnCreate has made it.
    if (m_questBar == nullptr) return;
    m_questBar->Move(m_width - 15, kTitleHeight);
    m_questBar->SetLength(m_height - kTitleHeight - kFooter);
    UpdateScrollRange();
}

// --- List of quests

std::vector<const QuestRecord*> UIQuestWnd::GetShownQuests() const {
    // The pointers refer to the session's own records. Use them at once and don't keep them,
    // because the list of quests can change.
    std::vector<const QuestRecord*> shown;
    for (const QuestRecord& quest : g_session.m_quests) {
        // For the first tab the right side is true, so active quests match. For the second it is
        // false, so inactive ones match.
        if (m_tab == kAll || quest.isActive == (m_tab == kUnderWay)) shown.push_back(&quest);
    }
    return shown;
}

// Rounds down, so a row that fits only in part isn't counted: a height of 166 gives (166 - 40) /
// 40 = 3.
int UIQuestWnd::CountVisibleRows() const { return (m_height - kRow) / kRow; }

void UIQuestWnd::UpdateScrollRange() {
    if (IsMinimized()) return;
    m_questBar->SetRows(m_firstRow, CountVisibleRows(), static_cast<int>(GetShownQuests().size()));
    Invalidate();
}

void UIQuestWnd::OnProcess() {
    if (m_shown.UpdateIfChanged(g_session.m_quests.Revision())) UpdateScrollRange();
}

int UIQuestWnd::OnScroll(const UIScroll& scroll) {
    const int before = m_firstRow;
    m_firstRow += scroll.ToRows(CountVisibleRows() - 1);
    UpdateScrollRange();
    // Taken after the update, so that the result includes any correction made to m_firstRow there.
    return m_firstRow - before;
}

void UIQuestWnd::SelectTab(int tab) {
    m_tab = std::clamp(tab, 0, kTabs - 1);
    UpdateScrollRange();
}

const QuestRecord* UIQuestWnd::SelectAt(int y) {
    if (IsMinimized()) return nullptr;
    const auto shown = GetShownQuests();
    // With m_firstRow 2, a click at y = 105 gives (105 - 20) / 40 = 2, and so row 4 of the list. A
    // click below the last full row counts as that row. The clamp needs at least one visible row.
    const int row = std::clamp((y - kFirstTop) / kRow, 0, CountVisibleRows() - 1) + m_firstRow;
    // A click on an empty row leaves the selection as it was.
    if (row >= static_cast<int>(shown.size())) return nullptr;
    const QuestRecord* const quest = shown[row];
    m_selected = quest->questId;
    Invalidate();
    return quest;
}

// --- User input

void UIQuestWnd::OnCommand(const UICommand& command) {
    if (command.id != kIdOk) return UIItemBaseWnd::OnCommand(command);
    OpenDetails();
}

void UIQuestWnd::OnWheel(int delta) { OnScroll({GetWheelRows(delta, CountVisibleRows())}); }

void UIQuestWnd::OnLBtnDown(int x, int y) {
    if (y < kTitleHeight) return UIFrameWnd::OnLBtnDown(x, y);
    SelectAt(y);
}

void UIQuestWnd::OnLBtnDblClk(int x, int y) {
    if (y < kTitleHeight) return UIFrameWnd::OnLBtnDblClk(x, y);
    // Relies on the first press of the double click, which has already selected the row in
    // OnLBtnDown.
    OpenDetails();
}

void UIQuestWnd::OnRBtnDown(int, int y) {
    const QuestRecord* const quest = y < kTitleHeight ? nullptr : SelectAt(y);
    // Sends the opposite of the current state and leaves the record itself alone. The display
    // follows when the revision of the quests changes.
    if (quest != nullptr) Ask(kModeSetQuestActive, quest->questId, !quest->isActive);
}

void UIQuestWnd::OpenDetails() {
    // The id isn't cleared when the tab changes, so the selected quest may be one that the current
    // tab doesn't show.
    if (m_selected == 0) return;
    if (auto* details = g_windowMgr.MakeWindow<UIQuestDetailWnd>(kQuestDetailWnd)) details->Show(m_selected);
}

// --- Drawing

void UIQuestWnd::OnDraw() {
    DrawTitleBar(true, MsgStr(kTextQuestList));
    if (IsMinimized()) return;
    DrawSides(kTitleHeight + kTabHeight);
    FillBox(kGridLeft, kTitleHeight, m_width - kGridLeft, m_height - 38, GetColorChip(2, 2));
    DrawButtonBar(2);
    const auto shown = GetShownQuests();
    // With 5 quests, 3 visible rows and m_firstRow 1, the end is min(5, 4) = 4, and rows 1 to 3
    // are drawn.
    const auto end = std::min<int>(static_cast<int>(shown.size()), m_firstRow + CountVisibleRows());
    for (int row = m_firstRow; row < end; ++row)
        DrawQuest(*shown[row], kFirstTop + (row - m_firstRow) * kRow);
}

void UIQuestWnd::DrawQuest(const QuestRecord& quest, int y) {
    const bool isActive = quest.isActive;
    if (quest.questId == m_selected) FillBox(88, y - 2, m_width - 110, kRow, Rgb(200, 200, 200));
    const QuestDisplayEntry& entry = GetQuestDisplayEntry(quest.questId);
    // Without a name in the table there is no picture either, and the row shows text such as "ID=7
    // , active=1".
    const bool isKnown = !entry[0].empty();
    if (isKnown) DrawBitmap(kGridLeft, y, GetItemBmpName(entry[1]));
    const std::string text =
        isKnown ? entry[0] : FormatString("ID=%d , active=%d", quest.questId, quest.isActive);
    // Quests put aside get dark grey letters with a paler shadow, which sets them apart in the tab
    // that shows all.
    const int shade = isActive ? 150 : 200, ink = isActive ? 0 : 70;
    const int width = m_width - 20 - kTextLeft;
    DrawStringShadow(kTextLeft, y, FitText(kTextLeft, y, width, text), Rgb(ink, ink, ink),
                     Rgb(shade, shade, shade));
}
