/*
 * Shows the skills of one tab at a time, as rows or as a tree, and collects raises in a plan until
 * the player applies or resets them. `OnProcess` compares the session's skills, points and job
 * with those shown last; a change drops the plan and rebuilds the tabs or the list. Tab changes,
 * raises and resets all end in `RebuildList`, which merges the plan into copies of the session's
 * skills and hands them to the visible control. `BuildTabs` has to run before the current list is
 * read, because `m_tabLists` translates a tab to its tree.
 */
#include "windows/skills/new_skill_list_wnd.h"

#include <algorithm>

#include "platform/clock.h"
#include "render/texts/msg_strings.h"
#include "session/character/player_state.h"
#include "session/options.h"
#include "session/session.h"
#include "session/skills/skill_book.h"
#include "ui/chat.h"
#include "ui/controls/button.h"
#include "ui/controls/check_box.h"
#include "ui/controls/resizer.h"
#include "ui/controls/tab.h"
#include "ui/window_mgr.h"
#include "ui/window_types.h"
#include "windows/character/character_drawing.h"
#include "windows/skills/skill_tree.h"

namespace {

// The list has a fixed width and a variable height. The tree view is exactly `kTreeWidth` by
// `kHighest`.
constexpr int kListWidth = 280, kTreeWidth = 560, kHighest = 400;
// The skills fill the space between `kTop` and the lower bar. In a window 400 high, that is 400 -
// 40 - 32 = 328.
constexpr int kUpperBar = 20, kTop = 40, kLowerBar = 32;
constexpr int kTreeLeft = 54;
constexpr int kOthers = -1;  // Used instead of a tree's index for the skills that aren't in a tree.
constexpr TextColor kEdge = Rgb(0xc3, 0xc3, 0xc3);

SkillBook& Book() { return g_session.m_skillBook; }
bool IsShownAsTree() { return !g_session.m_options.isSkillListSimple; }

// The player's character. It sits beside the tree and looks around.
class UISittingPlayer : public UIWindow {
public:
    bool ShouldDoHitTest() const override { return false; }
    void OnProcess() override {
        constexpr std::uint32_t kPause = 900;
        // The unsigned difference stays right when the clock wraps around. Each frame lasts 900
        // ms: after 2000 ms this gives 2000 / 900 % 3 = 2, and after 2700 ms it is 0 again.
        const int frame = static_cast<int>((timeGetTime() - m_madeAt) / kPause % 3);
        if (frame != m_frame) Invalidate();
        m_frame = frame;
    }
    void OnDraw() override {
        constexpr int kTowardsSkills = 7;
        const PlayerAppearance& look = g_session.m_appearance;
        CharSlotDrawInfo figure;
        figure.x = m_width / 2;
        figure.y = m_height;
        figure.action = CharSlotDrawInfo::kSitting + kTowardsSkills;
        figure.frame = m_frame;
        figure.SetBody(g_session.GetMountedJob(), look.bodyPalette);
        figure.SetHead(look.head, look.headPalette);
        DrawCharacter(*this, figure, m_madeAt);
    }

private:
    std::uint32_t m_madeAt = timeGetTime();
    int m_frame = 0;
};

}  // namespace

// Only the width of the list is valid, even if the tree was open, because `StoreInfo` never saves
// the width of the tree.
bool UINewSkillListWnd::IsSizeValid(int width, int height) { return width == kListWidth && height >= 120; }

// --- Controls

void UINewSkillListWnd::OnCreate(int width, int height) {
    AddBaseButton()->Move(6, 5);
    AddMiniButton()->Move(width - 30, 5);
    AddCloseButton("Alt+S")->Move(width - 16, 5);
    m_tabControl = NewChild<UITabControl>(4, kUpperBar + 2, 1, kTitleHeight);
    m_tabControl->Setup({});
    m_rows = NewChild<UISkillRows>(4, kTop, width - 8, height - kTop - kLowerBar);
    m_rows->SetHintsShown(true);
    // Gets its final size here, since `OnResize` resizes only the rows.
    m_tree = NewChild<UISkillTree>(kTreeLeft, kTop, kTreeWidth - kTreeLeft - 4, kHighest - kTop - kLowerBar);
    m_player = NewChild<UISittingPlayer>(4, kHighest - kLowerBar - 86, kTreeLeft - 4, 80);
    m_applyButton = AddBitmapButton(this, kIdApply, 0, 0, "유저인터페이스\\btn_apply");
    m_resetButton = AddBitmapButton(this, kIdReset, 0, 0, "유저인터페이스\\btn_reset");
    m_hoverInfoCheckBox = NewChild<UICheckBox>(0, 5, 95, 12);
    m_hoverInfoCheckBox->SetName(MsgStr(kTextSkillInfo));
    m_hoverInfoCheckBox->SetCheckState(g_session.m_options.describesSkills);
    m_resizer = AddResizer({kListWidth, kListWidth, kListWidth}, {120, kHighest, kHighest});
    // The two buttons were created at 0, 0. This moves them to their places and hides the controls
    // of the other view.
    OnResize();
    // Comes last, because building the tabs and the list uses the controls created above.
    OnProcess();
}

// If the server has changed the player's skills or skill points, the skill levels that the player has planned
// are reset. A new job also gets new tabs.
void UINewSkillListWnd::OnProcess() {
    // Updated before the job is checked, so that a change that arrives together with a new job is
    // used up now. Otherwise the next call would report it again, and drop a plan that the player
    // has begun in between.
    const bool isNew = m_shown.UpdateIfChanged(Book().GetPlayerRevision(), g_session.m_status.skillPoints);
    if (m_shownJob.UpdateIfChanged(g_session.m_playerJob)) {
        // `ResetSkillRaises` wouldn't be enough for a new job, because it keeps the tabs if the
        // same trees have skills.
        m_plan.Reset();
        BuildTabs();
    } else if (isNew) {
        ResetSkillRaises();
    }
}

void UINewSkillListWnd::OnResize() {
    const bool isTree = IsShownAsTree();
    // Only the list has a resizer, so only there the buttons keep 15 pixels away from the corner.
    // At a width of 280 they start at 165 and 215.
    const int right = m_width - (isTree ? 0 : 15);
    m_applyButton->Move(right - 100, m_height - 27);
    m_resetButton->Move(right - 50, m_height - 27);
    m_hoverInfoCheckBox->Move(m_width - 130, 5);
    m_rows->SetShow(!isTree);
    m_tree->SetShow(isTree);
    m_player->SetShow(isTree);
    m_resizer->SetShow(!isTree);
    if (!isTree) m_rows->Resize(m_width - 8, m_height - kTop - kLowerBar);
}

// Switches between the sizes of the list and the tree. If the tree would reach beyond the edge of the screen,
// the window is moved. Its saved position stays the same, so the window returns there when it shows the list
// again.
void UINewSkillListWnd::ResizeForView() {
    // Calls the base class directly. The view option has already changed here, so the override
    // would save an `m_listHeight` that is only updated below.
    UIFrameWnd::StoreInfo();
    if (IsShownAsTree()) {
        // The window must still have the height of the list at this point. A second call in the
        // tree view would store 400 as the height of the list.
        m_listHeight = m_height;
        Resize(kTreeWidth, kHighest);
    } else {
        Resize(kListWidth, m_listHeight);
    }
    const int x = Layout()->x, y = Layout()->y;
    // On a screen 800 wide, the tree can start at 800 - 560 = 240 at most, so a saved x of 400
    // becomes 240. The inner `max` is for screens smaller than the window: `std::clamp` needs an
    // upper bound that isn't below the lower one.
    Move(std::clamp(x, 0, std::max(0, g_windowMgr.ScreenWidth() - m_width)),
         std::clamp(y, 0, std::max(0, g_windowMgr.ScreenHeight() - m_height)));
    SetPositionTemporary(m_x != x || m_y != y);
}

void UINewSkillListWnd::UseLayout(WndInfo& layout) {
    UIFrameWnd::UseLayout(layout);
    // `ResizeForView` reads the height of the list from the window, so the saved layout has to be
    // applied first.
    if (IsShownAsTree()) ResizeForView();
}

// Always saves the size of the list, because the tree has a fixed size.
void UINewSkillListWnd::StoreInfo() {
    UIFrameWnd::StoreInfo();
    WndInfo* const layout = Layout();
    if (layout == nullptr || !IsShownAsTree()) return;
    layout->w = kListWidth;
    layout->h = layout->expandedHeight = m_listHeight;
}

// --- Tabs: one for each tree that has skills, and one for the skills that aren't in a tree

std::vector<int> UINewSkillListWnd::ListTrees() {
    // Empty trees are left out, so a tab's index can differ from its tree's. If only the trees 0
    // and 2 have skills, the result is {0, 2, -1}, and tab 1 shows tree 2.
    std::vector<int> trees;
    for (int tree = 0; tree < static_cast<int>(Book().trees.size()); ++tree) {
        if (!Book().trees[tree].IsEmpty()) trees.push_back(tree);
    }
    trees.push_back(kOthers);
    return trees;
}

void UINewSkillListWnd::BuildTabs() {
    // Indexed by tree, so there must be a name for each tree that can have skills.
    constexpr TextId kNames[] = {kTextFirstJobSkills, kTextSecondJobSkills, kTextThirdJobSkills};
    while (m_tabControl->GetTabCount() > 0) m_tabControl->RemoveTab(0);
    // Has to be set before `SelectTab`, which looks up the tree of the tab here.
    m_tabLists = ListTrees();
    for (const int tree : m_tabLists)
        m_tabControl->AddTab(MsgStr(tree == kOthers ? kTextOther : kNames[tree]));
    // The last tab is for the skills outside the trees, so the one before it is wanted. With the
    // tabs {0, 1, -1} that is tab 1. If there are no trees, `max` selects the only tab, 0.
    SelectTab(std::max(0, m_tabControl->GetTabCount() - 2));  // Select the tree of the latest job.
}

void UINewSkillListWnd::SelectTab(int tab) {
    m_tabControl->SetCurTab(tab);
    m_tree->ClearMarks();
    RebuildList();
}

// Returns a reference into the session and not a copy. `RebuildList` depends on this when it
// compares addresses.
const SkillList& UINewSkillListWnd::GetCurrentList() const {
    const int tree = m_tabLists[m_tabControl->GetCurTab()];
    return tree == kOthers ? Book().others : Book().trees[tree];
}

// Highlights the tabs with skills that the skill under the cursor needs. After a right click on a skill, its
// highlights stay when the cursor moves on.
void UINewSkillListWnd::HighlightTabs() {
    constexpr TextColor kMarked = Rgb(0xfc, 0xe7, 0xe1);
    for (int tab = 0; tab < m_tabControl->GetTabCount(); ++tab) {
        const int tree = m_tabLists[tab];
        // The check for `kOthers` has to come before the search, because -1 isn't a valid index
        // for `trees`.
        const bool isMarked = tab != m_tabControl->GetCurTab() && tree != kOthers &&
                              std::ranges::any_of(m_tree->GetPrerequisites(), [&](const NeededSkill& needed) {
                                  return Book().trees[tree].Find(needed.skillId) != nullptr;
                              });
        // Sets the tabs without a mark too, which removes their earlier highlight.
        m_tabControl->SetHighlight(tab, isMarked ? kMarked : kNoColor);
    }
}

void UINewSkillListWnd::RebuildList() {
    std::vector<UISkillRows::Row> rows;
    rows.reserve(GetCurrentList().Count());
    for (const SkillInfo& skill : GetCurrentList()) {
        const int level = m_plan.GetLevel(skill);
        // A skill at level 3 of 5 that is planned at 4 can be raised again if points are left. Its
        // row also counts as planned, because 4 > 3.
        const bool mayRaise = m_plan.GetPoints() > 0 && skill.isUpgradable && level < skill.maxLevel;
        rows.push_back({skill, mayRaise, level > skill.level});
        // Changes only the copy in the row. The skill in the session keeps its level, which the
        // plan needs for comparison.
        rows.back().skill.level = level;
    }
    const bool isPlanning = !m_plan.IsEmpty();
    // Only the visible control gets the rows, so the other one is out of date until the view
    // changes.
    if (IsShownAsTree()) {
        m_tree->SetMarksShown(&GetCurrentList() != &Book().others);
        m_tree->SetSkills(std::move(rows));
        m_tree->SetPlanning(isPlanning);
    } else {
        m_rows->SetRows(std::move(rows));
        m_rows->SetPlanning(isPlanning);
    }
    m_applyButton->SetDisabled(!isPlanning);
    m_resetButton->SetDisabled(!isPlanning);
    Invalidate();
}

// --- User input

void UINewSkillListWnd::RaiseSkill(int skillId) {
    const SkillInfo* const skill = Book().FindInTrees(skillId);
    // Ignores skills outside the trees, and any raise while the last applied plan is still waiting
    // for its result.
    if (skill == nullptr || Book().playerRaise.IsWaiting(Book().player, g_session.m_status.skillPoints))
        return;
    // In the tree, the skills that this one needs are raised along with it. In the list, only the
    // skill itself goes up, by one level.
    const bool isRaised =
        IsShownAsTree() ? m_plan.RaiseWithPrerequisites(BuildPrerequisiteList(*skill)) : m_plan.Raise(*skill);
    if (isRaised) RebuildList();
}

void UINewSkillListWnd::ApplySkillRaises() {
    if (g_windowMgr.ErrorMsg(MsgStr(kTextAskRaiseSkills), kBoxYesNo) != kIdYes) return;
    // The server may have changed the skills while the question was open. Then this drops the plan.
    OnProcess();
    // Has to come before `Send`, so that the wait starts from the skills and points as they were
    // before the requests. `RaiseSkill` passes the same two values to `IsWaiting`.
    if (!m_plan.IsEmpty()) Book().playerRaise.Begin(Book().player, g_session.m_status.skillPoints);
    m_plan.Send();
    // `Send` empties the plan but doesn't give back its points. This does, and shows the levels of
    // the session again.
    ResetSkillRaises();
    GetChat().TakeFocus();
}

// `BuildTabs` would select the tab of the latest job. It is therefore called only if the set of
// trees with skills has changed; otherwise the player stays on the current tab.
void UINewSkillListWnd::ResetSkillRaises() {
    m_plan.Reset();
    if (ListTrees() != m_tabLists)
        BuildTabs();
    else
        RebuildList();
}

void UINewSkillListWnd::OnCommand(const UICommand& command) {
    switch (command.id) {
        case kIdMinimize:
            // Has to change first, because both calls below read it to find out which view to set
            // up.
            g_session.m_options.isSkillListSimple = !g_session.m_options.isSkillListSimple;
            ResizeForView();
            // The control that has just appeared got no rows while it was hidden.
            return RebuildList();
        // `UISkillDescribeWnd::ShowHint` reads this option each time, so nothing needs to be
        // refreshed.
        case kIdCheckBox: g_session.m_options.describesSkills = command.value != 0; return;
        // Wraps around: from the last of three tabs, (2 + 1) % 3 = 0. The count is at least 1,
        // because `ListTrees` always adds the tab for the other skills.
        case kIdNextTab: return SelectTab((m_tabControl->GetCurTab() + 1) % m_tabControl->GetTabCount());
        case UISkillRows::kIdRaise: return RaiseSkill(command.value);
        case UISkillTree::kIdMarked: return HighlightTabs();
        case kIdApply: return ApplySkillRaises();
        case kIdReset: return ResetSkillRaises();
        default: UIFrameWnd::OnCommand(command);
    }
}

// --- Drawing

void UINewSkillListWnd::OnDraw() {
    ClearAll(kTransparentFill);
    FillBox(1, 3, m_width - 2, m_height - 6, GetColorChip(2, 2));
    DrawRoundBox(0, 0, m_width, m_height, kEdge);
    DrawBar(0, "skill_upbar");
    DrawBar(m_height - kLowerBar, "skill_botbar");
    DrawStringShadow(22, 4, MsgStr(kTextSkills), kBlack, kWhite);
    DrawSkillPoints();
}

void UINewSkillListWnd::DrawSkillPoints() {
    const int x = IsShownAsTree() ? 80 : 10, y = m_height - 23;
    const int left = m_plan.GetPoints(), all = g_session.m_status.skillPoints;
    const std::string line = FormatMsg(kTextSkillPoints, left);
    DrawString(x, y, line);
    // Without planned raises, the plain number is enough.
    if (left >= all) return;
    const int end = x + GetTextWidth(line);
    // Draws the number again in red over the end of the line, so the text has to end with it. With
    // 10 points and 3 of them planned, a red 7 is followed by " / 10".
    DrawStringRight(end, y, std::to_string(left), 0, 12, kRed);
    DrawString(end, y, FormatText(" / %d", all));
}
