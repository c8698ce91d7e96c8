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

enum Column { kName, kPosition, kJob, kLevel, kMemo, kShare, kTribute };
constexpr GuildColumn kColumns[] = {{85, kTextName, 39}, {68, kTextPosition}, {43, kTextJob},
                                    {36, kTextLevel},    {40, kTextMemo},     {42, kTextShare},
                                    {56, kTextTribute}};
constexpr GuildTable kTable{.columns = kColumns, .pitch = 35, .visibleRows = 5, .barTop = 63, .barCut = 87};
constexpr int kFirstSelected = 10;  // out of sight at first

enum Command { kInviteToParty = 5, kExpel = 16, kLeave = 17, kInform = 18 };

// The head alone, its upper left corner at (x, y), small enough for the row.
void DrawHead(UIWindow& window, int x, int y, const GuildMemberInfo& member) {
    constexpr int kHeadClip = 1;
    constexpr float kMostHeight = 32;
    int style = member.headStyle;
    auto* act = GetResMgr()->GetIfExists<CActRes>(GetHeadActName(style, member.sex).c_str());
    auto* sheet = GetResMgr()->GetIfExists<CSprRes>(GetHeadSprName(style, member.sex).c_str());
    if (act == nullptr || sheet == nullptr) return;
    const std::string palette =
        member.headPalette == 0 ? "" : GetHeadPaletteName(style, member.job, member.sex, member.headPalette);
    CSprClip clip = act->GetMotion(0, 0).GetClip(kHeadClip);
    clip.x = clip.y = 0;
    const SprImage* image = sheet->GetImage(clip.imageKind, clip.imageIndex);
    if (image == nullptr) return;
    const float scale = std::min(1.0f, kMostHeight / static_cast<float>(std::max(1, image->DrawnHeight())));
    window.DrawActorSprite(
        static_cast<float>(x), static_cast<float>(y), sheet, clip, scale,
        palette.empty() ? nullptr : GetResMgr()->GetIfExists<CPaletteRes>(palette.c_str()));
}

bool IsPlayer(const GuildMemberInfo& member) { return member.charId == g_session.m_charId; }
bool IsMaster(const GuildMemberInfo& member) { return member.name == g_guild->masterName; }

}  // namespace

UIGuildMemberManageWnd::UIGuildMemberManageWnd() : UIGuildListWnd(kMembers, kTable) { m_selected = kNone; }

void UIGuildMemberManageWnd::OnCreate(int width, int height) {
    const std::string arrow = "유저인터페이스\\basic_interface\\txtbox_btn_";
    UIGuildListWnd::OnCreate(width, height);
    AskForRecord();
    g_guild.Edit().membersOpened = true;
    AskForPage(kMembers);
    for (UIWindow*& button : m_positionButtons)
        button = AddBitmapButton(this, kIdPosition, 0, 0, arrow + "a.bmp", arrow + "b.bmp", arrow + "c.bmp");
    m_okButton = AddBitmapButton(this, kIdOk, 0, 0, "유저인터페이스\\btn_ok");
}

// The master's changes outlive the news of other members.
void UIGuildMemberManageWnd::Refresh() {
    const bool isFirst = m_members.empty() && m_selected == kNone;
    m_members.assign(g_guild->members.begin(), g_guild->members.end());
    if (isFirst && CountEntries() > kFirstSelected) Select(kFirstSelected);
    std::erase_if(m_changes, [this](const auto& change) {
        const auto member = std::ranges::find(m_members, change.first, &GuildMemberInfo::charId);
        if (member == m_members.end() || member->positionId == change.second.positionId) return true;
        member->positionId = change.second.positionId;
        return false;
    });
    ScrollTo(m_firstRow);
    PlaceButtons();
    InvalidateAll();
}

const GuildMemberInfo* UIGuildMemberManageWnd::Find(int charId) const {
    const auto member = std::ranges::find(m_members, charId, &GuildMemberInfo::charId);
    return member == m_members.end() ? nullptr : &*member;
}

// --- Drawing

std::string UIGuildMemberManageWnd::GetCell(int entry, int column) const {
    const GuildMemberInfo& member = m_members[entry];
    switch (column) {
        case kName: return member.name;
        case kPosition: return g_guild->TitleOf(member.positionId);
        case kJob: return GetGuildJobText(member.job, member.sex);
        case kLevel: return std::to_string(member.level);
        case kMemo: return member.memo;
        case kShare: return FormatText("%0.0f %%", g_guild->ShareOf(member));
        default: return std::to_string(member.exp);
    }
}

std::uint32_t UIGuildMemberManageWnd::GetRowColor(int entry) const {
    return m_members[entry].isOnline ? Rgb(228, 255, 226) : FaceOfRows();
}

void UIGuildMemberManageWnd::DrawEntry(int entry, int y) {
    const GuildMemberInfo& member = m_members[entry];
    if (member.isOnline) DrawHead(*this, 8, y + 1, member);
}

int UIGuildMemberManageWnd::GetTextRoom(int column) const {
    constexpr int kButton = 17;
    const bool hasButton = column == kPosition && g_guild->isMaster;
    return UIGuildListWnd::GetTextRoom(column) - (hasButton ? kButton : 0);
}

void UIGuildMemberManageWnd::PlaceButtons() {
    const bool isMaster = g_guild->isMaster;
    for (int row = 0; row < kRows; ++row)
        Place(m_positionButtons[row], isMaster && GetEntryInRow(row) >= 0, 142, GetRowTop(row));
    ShowOkButton(m_okButton, isMaster && !m_changes.empty());
}

void UIGuildMemberManageWnd::OnDraw() {
    PlaceButtons();
    UIGuildListWnd::OnDraw();
}

// --- What can be done about a member

void UIGuildMemberManageWnd::OnRBtnUp(int, int) {
    std::vector<MenuItem> items;
    if (const GuildMemberInfo* member = Find(m_selected)) {
        items.push_back({MsgStr(kTextViewInformation), kInform});
        if (IsPlayer(*member)) {
            if (!IsMaster(*member)) items.push_back({MsgStr(kTextLeaveGuild), kLeave});
        } else {
            if (g_guild->isMaster || (g_guild->mayExpel && !IsMaster(*member)))
                items.push_back({MsgStr(kTextExpelFromGuild), kExpel});
            const bool isInParty = g_session.m_party.members.Has(member->name);
            if (member->isOnline && g_session.m_party.isLeader && !isInParty)
                items.push_back({FormatMsg(kTextInviteToParty, member->name), kInviteToParty});
        }
    }
    ShowMenu(*this, std::move(items), m_selected);
}

void UIGuildMemberManageWnd::OnMenu(int command, int charId) {
    if (Find(charId) == nullptr) return;
    const GuildMemberInfo member = *Find(charId);
    if (command == kInform) Ask(kModeRequestGuildMember, member.accountId);
    if (command == kInviteToParty) Ask(kModeInviteToParty, member.name);
    if (command == kLeave && IsPlayer(member)) g_windowMgr.MakeWindow(kGuildLeaveReasonDescWnd);
    if (command != kExpel) return;
    if (auto* reason = g_windowMgr.MakeWindow<UIGuildBanReasonDescWnd>(kGuildBanReasonDescWnd))
        reason->SetTarget({g_guild->guildId, member.accountId, member.charId});
}

// --- Positions

void UIGuildMemberManageWnd::OpenPositions(int row) {
    Select(GetEntryInRow(row));
    DropDown list{.items = {}, .width = 150, .maxHeight = 80};
    for (const auto& [position, title] : g_guild->positionTitles) list.items.push_back({title, position});
    PlaceDropDown(ShowDropDown(*this, std::move(list), m_selected), 88, GetRowTop(row) + 19);
}

// The master's own position is nobody else's, and he keeps it.
void UIGuildMemberManageWnd::OnDropDown(int position, int charId) {
    constexpr int kOfTheMaster = 0;
    const GuildMemberInfo* member = Find(charId);
    if (member == nullptr || position == kOfTheMaster || member->positionId == kOfTheMaster ||
        member->positionId == position)
        return;
    m_changes[charId] = {member->accountId, charId, position};
    Refresh();
}

void UIGuildMemberManageWnd::SendChanges() {
    if (m_changes.empty()) return;
    const auto changes = std::views::values(std::exchange(m_changes, {}));
    Ask(kModeSendMemberPositions, {changes.begin(), changes.end()});
    Refresh();  // the server tells who has got his position
}

void UIGuildMemberManageWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdOk) return SendChanges();
    if (command.id != kIdPosition) return UIGuildListWnd::OnCommand(command);
    const auto button = std::ranges::find(m_positionButtons, command.control);
    const auto row = button == m_positionButtons.end() ? 0 : button - m_positionButtons.begin();
    OpenPositions(static_cast<int>(row));
}
