/*
 * Shows the guild's members in a table, with a menu for each member and, for the guild master,
 * buttons to change positions. `Refresh` copies the members from `g_guild` into `m_members` and
 * lays the unsent changes in `m_changes` over the copy. A choice in the position list adds to
 * `m_changes` and refreshes; "OK" sends the changes, empties the map and refreshes again. Menus
 * and lists carry the character id instead of a row, so their answers still find the right member
 * after the list has changed.
 */
#include "windows/guild/guild_member_manage_wnd.h"

#include <algorithm>
#include <ranges>

#include "core/act_res.h"
#include "core/palette_res.h"
#include "core/res_mgr.h"
#include "core/spr_res.h"
#include "render/texts/msg_strings.h"
#include "session/character/sprite_paths.h"
#include "session/party/party.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/combo_box_window.h"
#include "ui/controls/button.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/guild/guild_job_texts.h"
#include "windows/guild/guild_reason_wnds.h"

namespace {

// The values are indexes into `kColumns`, so both must keep the same order. `GetCell` treats
// whatever it doesn't name as `kTribute`.
enum Column { kName, kPosition, kJob, kLevel, kMemo, kShare, kTribute };
constexpr UIColumn kColumns[] = {
    {kTextName, {8, 82, 2}, {44, 46, 2}},  // The names are drawn to the right of the heads.
    MakeGuildColumn(kTextPosition, 94, 65), MakeGuildColumn(kTextJob, 163, 40),
    MakeGuildColumn(kTextLevel, 207, 33),   MakeGuildColumn(kTextMemo, 244, 37),
    MakeGuildColumn(kTextShare, 285, 39),   MakeGuildColumn(kTextTribute, 328, 53)};
constexpr UITableLook kTable = MakeGuildTableLook(kColumns, 35, UIGuildMemberManageWnd::kRows, true);
// When the page opens, the eleventh member is selected, although only five rows are visible. The selection
// only highlights the row; nothing else depends on it.
constexpr int kInitialSelection = 10;

enum Command { kInviteToParty = 5, kExpel = 16, kLeave = 17, kInform = 18 };

// Draws only the member's head, with its upper left corner at (x, y), scaled down to the height of a row.
void DrawHead(UIWindow& window, int x, int y, const GuildMemberInfo& member) {
    constexpr int kHeadClip = 1;
    constexpr float kMaxHeadHeight = 32;
    int style = member.headStyle;
    auto* act = GetResMgr()->GetIfExists<CActRes>(GetHeadActName(style, member.sex).c_str());
    auto* sheet = GetResMgr()->GetIfExists<CSprRes>(GetHeadSprName(style, member.sex).c_str());
    if (act == nullptr || sheet == nullptr) return;
    const std::string palette =
        member.headPalette == 0 ? "" : GetHeadPaletteName(style, member.job, member.sex, member.headPalette);
    CSprClip clip = act->GetMotion(0, 0).GetClip(kHeadClip);
    // The clip's own offset would shift the head away from (x, y).
    clip.x = clip.y = 0;
    const SprImage* image = sheet->GetImage(clip.imageKind, clip.imageIndex);
    if (image == nullptr) return;
    // Tall heads shrink and small ones keep their size: a height of 64 gives 32 / 64 = 0.5, a
    // height of 20 gives 1. The inner `max` prevents a division by zero.
    const float scale =
        std::min(1.0f, kMaxHeadHeight / static_cast<float>(std::max(1, image->DrawnHeight())));
    window.DrawActorSprite(
        static_cast<float>(x), static_cast<float>(y), sheet, clip, scale,
        palette.empty() ? nullptr : GetResMgr()->GetIfExists<CPaletteRes>(palette.c_str()));
}

bool IsPlayer(const GuildMemberInfo& member) { return member.charId == g_session.m_charId; }
bool IsMaster(const GuildMemberInfo& member) { return member.name == g_guild->masterName; }

}  // namespace

void UIGuildMemberManageWnd::OnCreate(int width, int height) {
    const std::string arrow = "유저인터페이스\\basic_interface\\txtbox_btn_";
    UIGuildWnd::OnCreate(width, height);
    AddTable(*this, kTable);
    RequestGuildInfo();
    g_guild.Edit().membersOpened = true;
    RequestPage(kMembers);
    // All these buttons share one id, so `OnCommand` tells them apart by their pointers.
    // `PlaceButtons` moves them to their rows.
    for (UIWindow*& button : m_positionButtons)
        button = AddBitmapButton(this, kIdPosition, 0, 0, arrow + "a.bmp", arrow + "b.bmp", arrow + "c.bmp");
    m_okButton = AddBitmapButton(this, kIdOk, 0, 0, "유저인터페이스\\btn_ok");
}

// Updates the list. If the guild master has changed a member's position in the guild, but not sent the change
// yet, the new position is kept.
void UIGuildMemberManageWnd::Refresh() {
    // This must be read before `m_members` is filled. It stays true until members have arrived, so
    // the first selection also works when the list comes after the page was opened.
    const bool isFirst = m_members.empty() && m_table->GetChosen() == kNone;
    m_members.assign(g_guild->members.begin(), g_guild->members.end());
    if (isFirst && CountEntries() > kInitialSelection) m_table->Choose(GetKey(kInitialSelection));
    // The predicate also applies the changes it keeps. If a member has position 3 in `g_guild` and
    // the change says 5, the copy gets 5 and the change stays. Once `g_guild` says 5 too, the
    // change is done and is removed, as it is when the member has left.
    std::erase_if(m_changes, [this](const auto& change) {
        const auto member = std::ranges::find(m_members, change.first, &GuildMemberInfo::charId);
        if (member == m_members.end() || member->positionId == change.second.positionId) return true;
        member->positionId = change.second.positionId;
        return false;
    });
    UIGuildWnd::Refresh();
    PlaceButtons();
}

// The pointer leads into `m_members`, so it must not be kept across a `Refresh`, which fills that
// vector anew.
const GuildMemberInfo* UIGuildMemberManageWnd::Find(int charId) const {
    const auto member = std::ranges::find(m_members, charId, &GuildMemberInfo::charId);
    return member == m_members.end() ? nullptr : &*member;
}

// --- Drawing

UICell UIGuildMemberManageWnd::GetCell(int entry, int column) const {
    const GuildMemberInfo& member = m_members[entry];
    switch (column) {
        case kName: return member.name;
        case kPosition: {
            constexpr int kButton = 17;
            UICell title = g_guild->GetPositionTitle(member.positionId);
            // Keeps the title clear of the arrow button. The column starts at 94 and is 65 wide,
            // so the button's 17 pixels begin at 94 + 65 - 17 = 142, the x used in `PlaceButtons`.
            if (g_guild->isMaster) title.reservedWidth = kButton;
            return title;
        }
        case kJob: return GetGuildJobText(member.job, member.sex);
        case kLevel: return std::to_string(member.level);
        case kMemo: return member.memo;
        case kShare: return FormatText("%0.0f %%", g_guild->GetContributionShare(member));
        default: return std::to_string(member.exp);
    }
}

TextColor UIGuildMemberManageWnd::GetBoxColor(int entry) const {
    return m_members[entry].isOnline ? Rgb(228, 255, 226) : UITableSource::GetBoxColor(entry);
}

void UIGuildMemberManageWnd::DrawEntry(UITable& table, int entry, int y) {
    const GuildMemberInfo& member = m_members[entry];
    if (member.isOnline) DrawHead(table, 8, y + 1, member);
}

void UIGuildMemberManageWnd::PlaceButtons() {
    const bool isMaster = g_guild->isMaster;
    for (int row = 0; row < kRows; ++row)
        MoveAndShow(m_positionButtons[row], isMaster && m_table->GetEntryInRow(row) >= 0, 142,
                    GetRowTop(row));
    ShowOkButton(m_okButton, isMaster && !m_changes.empty());
}

void UIGuildMemberManageWnd::OnDraw() {
    // Scrolling can fill or empty a row without a `Refresh`, so the buttons are matched to the
    // rows before each drawing.
    PlaceButtons();
    UIGuildWnd::OnDraw();
}

// --- The menu of a member

void UIGuildMemberManageWnd::OnCellClicked(int charId, int, UIClick click) {
    if (click != UIClick::Right) return;
    std::vector<MenuItem> items;
    if (const GuildMemberInfo* member = Find(charId)) {
        items.push_back({MsgStr(kTextViewInformation), kInform});
        if (IsPlayer(*member)) {
            if (!IsMaster(*member)) items.push_back({MsgStr(kTextLeaveGuild), kLeave});
        } else {
            // The master may expel everyone else; a member with `mayExpel` may expel others except
            // the master. The branch above has already ruled out the player's own character.
            if (g_guild->isMaster || (g_guild->mayExpel && !IsMaster(*member)))
                items.push_back({MsgStr(kTextExpelFromGuild), kExpel});
            const bool isInParty = g_session.m_party.members.Has(member->name);
            if (member->isOnline && g_session.m_party.isLeader && !isInParty)
                items.push_back({FormatMsg(kTextInviteToParty, member->name), kInviteToParty});
        }
    }
    ShowMenu(*this, std::move(items), charId);
}

void UIGuildMemberManageWnd::OnMenu(int command, int charId) {
    // The member may have left the guild while the menu was open. The copy below stays valid even
    // if a request or a new window leads to a `Refresh`.
    if (Find(charId) == nullptr) return;
    const GuildMemberInfo member = *Find(charId);
    if (command == kInform) Ask(kModeRequestGuildMember, member.accountId);
    if (command == kInviteToParty) Ask(kModeInviteToParty, member.name);
    if (command == kLeave && IsPlayer(member)) g_windowMgr.MakeWindow(kGuildLeaveReasonDescWnd);
    if (command != kExpel) return;
    if (auto* reason = g_windowMgr.MakeWindow<UIGuildBanReasonDescWnd>(kGuildBanReasonDescWnd))
        reason->SetTarget({g_guild->guildId, member.accountId, member.charId});
}

// --- The members' positions in the guild

void UIGuildMemberManageWnd::OpenPositionList(int row) {
    const int entry = m_table->GetEntryInRow(row);
    if (entry == kNone) return;
    m_table->Choose(GetKey(entry));
    DropDown list{.items = {}, .width = 150, .maxHeight = 80};
    // Each item carries its position id, and the list gets the member's character id;
    // `OnDropDownChosen` receives both.
    for (const auto& [position, title] : g_guild->positionTitles) list.items.push_back({title, position});
    PlaceDropDown(ShowDropDown(*this, std::move(list), GetKey(entry)), 88, GetRowTop(row) + 19);
}

// Does nothing if the change would take the guild master's position away, or give it to another member.
void UIGuildMemberManageWnd::OnDropDownChosen(int position, int charId) {
    constexpr int kOfTheMaster = 0;
    const GuildMemberInfo* member = Find(charId);
    // `positionId` includes an unsent change, so choosing the position already shown does nothing.
    // Going back to the saved one does pass: with 3 saved and 5 unsent, choosing 3 stores a change
    // to 3, which `Refresh` then removes because it equals the saved position.
    if (member == nullptr || position == kOfTheMaster || member->positionId == kOfTheMaster ||
        member->positionId == position)
        return;
    m_changes[charId] = {member->accountId, charId, position};
    Refresh();
}

void UIGuildMemberManageWnd::SendChanges() {
    if (m_changes.empty()) return;
    // The exchange empties `m_changes` before the `Refresh` below, which would otherwise lay the
    // changes over the list again and keep "OK" visible. The view takes over the map that was
    // moved out, so its iterators stay valid for the request.
    const auto changes = std::views::values(std::exchange(m_changes, {}));
    Ask(kModeSendMemberPositions, {changes.begin(), changes.end()});
    Refresh();  // Show the old positions until the server confirms the new ones.
}

void UIGuildMemberManageWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdOk) return SendChanges();
    if (command.id != kIdPosition) return UIGuildWnd::OnCommand(command);
    const auto button = std::ranges::find(m_positionButtons, command.control);
    // A command whose control isn't one of the buttons opens the list for the first visible row.
    const auto row = button == m_positionButtons.end() ? 0 : button - m_positionButtons.begin();
    OpenPositionList(static_cast<int>(row));
}
