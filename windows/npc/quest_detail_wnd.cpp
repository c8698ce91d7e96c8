/*
 * Shows one quest's texts, a monster picked from its targets, and its deadline. Show resets the
 * state for a new id and fills the two text areas from the display table. OnProcess watches the
 * revision of the player's quests and calls Refresh, which copies the current record into m_quest.
 * The label and the count in OnDraw both go through GetTarget, so they follow the same monster.
 * The second window here holds a single button that opens the list of quests.
 */
#include "windows/npc/quest_detail_wnd.h"

#include <algorithm>

#include "core/date_time.h"
#include "core/text_utils.h"
#include "session/items/item_pictures.h"
#include "session/items/item_tables.h"
#include "session/npc/quests.h"
#include "session/session.h"
#include "ui/combo_box_window.h"
#include "ui/controls/button.h"
#include "ui/controls/list_box.h"
#include "ui/controls/static_ctrl.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kIdTargets = 173;
constexpr TextColor kShadow = Rgb(0x96, 0x96, 0x96);

std::string GetImagePath(const char* name) { return std::string("유저인터페이스\\basic_interface\\") + name; }

}  // namespace

void UIQuestDetailWnd::OnCreate(int width, int) {
    m_descList = NewChild<UITextViewer>(21, 131, 307, 122);
    m_summaryList = NewChild<UITextViewer>(21, 281, 307, 42);
    for (UITextViewer* list : {m_descList, m_summaryList}) list->SetBackColor(Rgb(250, 250, 250));
    const std::string lit = GetImagePath("que_closeon.bmp");
    AddBitmapButton(this, kIdClose, width - 16, 3, GetImagePath("que_closeoff.bmp"), lit, lit, "ESC");
    AddBitmapButton(this, kIdTargets, 164, 340, GetImagePath("que_btn_a.bmp"), GetImagePath("que_btn_b.bmp"),
                    GetImagePath("que_btn_c.bmp"));
    m_targetLabel = NewChild<UIStaticText>(40, 343, 100, 14);
    m_targetLabel->SetBackColor(Rgb(242, 242, 242));
}

void UIQuestDetailWnd::OnCommand(const UICommand& command) {
    // Everything else, such as the close button, is left to the base class.
    if (command.id != kIdTargets) return UIFrameWnd::OnCommand(command);
    OpenTargetList();
}

void UIQuestDetailWnd::Show(int questId) {
    constexpr int kBytesPerLine = 50;
    m_questId = questId;
    // Refresh keeps the old copy when it can't find the quest. Without this reset, the targets and
    // the deadline of the quest shown before would remain.
    m_quest = {};
    m_chosenMonster = 0;
    const QuestDisplayEntry& entry = GetQuestDisplayEntry(questId);
    for (const auto& [list, text] : {std::pair{m_descList, &entry[3]}, {m_summaryList, &entry[4]}}) {
        list->ClearItems();
        list->AddText(*text, kBytesPerLine);
    }
    Refresh();
}

void UIQuestDetailWnd::OnProcess() {
    if (m_shown.UpdateIfChanged(g_session.m_quests.Revision())) Refresh();
}

void UIQuestDetailWnd::Refresh() {
    if (const QuestRecord* quest = g_session.m_quests.Find(m_questId)) m_quest = *quest;
    const QuestTarget* target = GetTarget();
    m_targetLabel->SetText(target == nullptr ? "" : target->name);
    Invalidate();
}

// --- Monsters to hunt

std::span<const QuestTarget> UIQuestDetailWnd::GetTargets() const {
    // The array has a fixed capacity, and entries from targetCount on aren't in use. The count
    // must not exceed the size of the array.
    return std::span(m_quest.targets).first(m_quest.targetCount);
}

const QuestTarget* UIQuestDetailWnd::GetTarget() const {
    const auto targets = GetTargets();
    // With m_chosenMonster still 0, or after the chosen monster has left the quest, the search
    // normally finds nothing and the first target is taken. The result points into m_quest, so its
    // content changes with the next Refresh.
    const auto chosen = std::ranges::find(targets, m_chosenMonster, &QuestTarget::monsterId);
    if (chosen != targets.end()) return &*chosen;
    return targets.empty() ? nullptr : &targets.front();
}

void UIQuestDetailWnd::OnDropDownChosen(int monsterId) {
    m_chosenMonster = monsterId;
    Refresh();
}

void UIQuestDetailWnd::OpenTargetList() {
    DropDown list{.items = {}, .width = 140, .maxHeight = 48};
    // Each row carries the monster's id, since OnDropDownChosen stores an id and not a position.
    // The choice therefore survives a new order of the targets.
    for (const QuestTarget& target : GetTargets()) list.items.push_back({target.name, target.monsterId});
    UIWindow* const opened = ShowDropDown(*this, std::move(list));
    if (opened == nullptr) return;
    int x = 20, y = 340;
    // Turns the position within this window into one on the screen, which Move needs for the list.
    GetGlobalCoor(x, y);
    opened->Move(x + 1, y);
}

// --- Drawing

void UIQuestDetailWnd::OnDraw() {
    const QuestDisplayEntry& entry = GetQuestDisplayEntry(m_questId);
    DrawBitmap(0, 0, GetImagePath("quest_window.bmp"));
    if (!entry[2].empty()) DrawBitmap(20, 20, GetItemBmpName(entry[2]));
    constexpr int kNameLeft = 120;
    // A quest without a name in the table is shown by its number, for example "ID=7".
    const std::string name = entry[0].empty() ? "ID=" + std::to_string(m_questId) : entry[0];
    DrawStringShadow(kNameLeft, 60, FitText(kNameLeft, 60, m_width - kNameLeft - 12, name), kBlack, kShadow);
    if (const QuestTarget* target = GetTarget())
        DrawStringShadow(230, 344, std::to_string(target->count), kBlack, kShadow);
    // An end time of 0 means that there is no deadline. Anything drawn below this line is skipped
    // for such quests.
    if (m_quest.endTime == 0) return;
    CDateTime end;
    end.SetTime(m_quest.endTime);
    // The hour is padded with a space and the minute with a zero, as in "3/7  9:05".
    DrawStringShadow(
        264, 344,
        FormatString("%d/%d %2d:%02d", end.GetMonth(), end.GetDay(), end.GetHour(), end.GetMinute()), kBlack,
        kShadow);
}

// --- Button that announces a new quest

void UINotifyQuestWnd::OnCreate(int, int) {
    const std::string usual = GetImagePath("quest_off.bmp");
    // The first two pictures are the same, so the button looks different in its third state only.
    AddBitmapButton(this, kIdQuests, 0, 0, usual, usual, GetImagePath("quest_on.bmp"));
}

void UINotifyQuestWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdQuests) g_windowMgr.MakeWindow(kQuestWnd);
}
