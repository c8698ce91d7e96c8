/*
 * Draws the guild's data from the shared g_guild and lets the master change the emblem and end
 * relations. OnCreate requests the pages and calls Refresh, which derives the emblem's file name
 * and the state of the edit button from that data; the drawing functions read g_guild afresh each
 * time. A right click on a relation stores the selection and can lead through the menu to OnMenu,
 * while the edit button leads through the drop-down list to OnDropDownChosen, which sends the
 * picture.
 */
#include "windows/guild/guild_info_manage_wnd.h"

#include "core/bitmap_res.h"
#include "core/emblem_res.h"
#include "core/file.h"
#include "core/res_mgr.h"
#include "core/service.h"
#include "platform/files.h"
#include "render/texts/file_names.h"
#include "render/texts/msg_strings.h"
#include "session/guild/emblem_cache.h"
#include "session/guild/guild.h"
#include "shell/mode_mgr.h"
#include "ui/combo_box_window.h"
#include "ui/controls/button.h"
#include "ui/controls/control_look.h"
#include "ui/mode_messages.h"

namespace {

constexpr char kEmblemFolder[] = "emblem\\";

constexpr int kRelationLeft = 200, kRelationWidth = 168, kRelationRows = 3, kRelationHeight = 16;
constexpr int kRelationTops[] = {157, 231};  // First the allies, then the enemies.

constexpr int kInfoLeft = 8, kInfoWidth = 188;

std::string FormatWithLabel(TextId label, const std::string& value) {
    // The parentheses build a std::string first, so the sum is valid even if MsgStr returns a
    // plain C string.
    return MsgStr(label) + (" : " + value);
}

}  // namespace

void UIGuildInfoManageWnd::OnCreate(int width, int height) {
    UIGuildWnd::OnCreate(width, height);
    g_guild.Edit().relationsOpened = g_guild.Edit().membersOpened = true;
    RequestPage(kInfo);
    RequestPage(kMembers);
    m_editButton = AddBitmapButton(this, kIdEdit, 0, 0, "유저인터페이스\\btn_edit");
    // Needs the button, which it places, and sets m_hasEmblem for the check in the next line.
    Refresh();
    if (!m_hasEmblem) Ask(kModeRequestEmblem, g_guild->guildId);
}

void UIGuildInfoManageWnd::Refresh() {
    // The name depends on the emblem's id as well as the guild's, so Refresh must run again when
    // either changes.
    m_emblemName = GetEmblemFileName(g_guild->guildId, g_guild->emblemId);
    m_hasEmblem = g_guild->guildId != 0 && GetResMgr()->IsExist(m_emblemName.c_str());
    MoveAndShow(m_editButton, g_guild->isMaster, m_width - m_editButton->Width() - 8, 69);
    InvalidateAll();
}

// --- Drawing

void UIGuildInfoManageWnd::DrawGuildInfo() {
    const Guild& guild = *g_guild;
    const auto line = [this](int x, int y, TextId label, const std::string& value) {
        DrawStringInWidth(x, y, kInfoWidth, FormatWithLabel(label, value));
    };
    const std::string members = FormatText("%d / %d", guild.memberCount, guild.maxMembers);
    line(kInfoLeft, 49, kTextGuildName, guild.name);
    line(kInfoLeft, 65, kTextGuildLevel, std::to_string(guild.level));
    line(kInfoLeft, 81, kTextGuildMaster, guild.masterName);
    line(kInfoLeft, 97, kTextGuildMembers, members);
    line(kInfoLeft, 113, kTextAverageLevel, std::to_string(guild.averageLevel));
    line(kInfoLeft, 129, kTextTerritory, guild.managedLand);
    line(200, 49, kTextGuildExperience, std::to_string(guild.exp));
    line(200, 97, kTextTributePoints, std::to_string(guild.tribute));

    const CBitmapRes* picture = GetUIBitmap("유저인터페이스\\basic_interface\\grp_online.bmp");
    // The members line begins at x = 8, so 16 leaves a gap of 8 pixels behind it. For a text 100
    // wide this gives 116, which the Korean edition raises to 128; for 130 both use 146.
    const int behind = GetTextWidth(FormatWithLabel(kTextGuildMembers, members)) + 16;
    // In the Korean edition of the game, the number of members who are online begins at a fixed x, or further
    // to the right if the text in front of it is too long. In all other editions, it directly follows that
    // text.
    const bool hasOwnColumn = g_serviceType == kKoreanService;
    const int x = hasOwnColumn ? std::max(128, behind) : behind;
    const int textX = x + (hasOwnColumn || picture == nullptr ? 10 : picture->GetWidth());
    DrawBitmap(x, 95, picture);
    DrawString(textX, 97, (hasOwnColumn ? "   " : " ") + std::to_string(guild.onlineCount));
}

void UIGuildInfoManageWnd::DrawEmblem() {
    constexpr int kBoxLeft = 299;
    DrawStringInWidth(kRelationLeft, 73, kBoxLeft - kRelationLeft - 3, MsgStr(kTextGuildEmblem));
    // One pixel larger than the emblem on each side, so it forms a frame around the picture drawn
    // at 300, 65.
    FillBox(kBoxLeft, 64, CEmblemRes::kSize + 2, CEmblemRes::kSize + 2, GetSelectionColor());
    if (m_hasEmblem) DrawBitmap(300, 65, GetEmblemPicture(m_emblemName.c_str()));
}

// Draws the guild's tendency, which consists of two numbers, as a dot in a square. The letters mark the ends
// of the two axes.
void UIGuildInfoManageWnd::DrawTendency() {
    constexpr float kScale = 0.42f;
    constexpr int kReach = 42, kCentreX = 67, kCentreY = 232;
    const auto toPixels = [=](int value) {
        // A value of 60 becomes 25 pixels, since the fraction is cut off; 200 would give 84 and is
        // limited to 42, which keeps the dot inside the square.
        return std::clamp(static_cast<int>(static_cast<float>(value) * kScale), -kReach, kReach);
    };
    DrawString(8, 161, MsgStr(kTextTendency));
    FillBox(23, 188, 90, 90, GetLineColor());
    FillBox(24, 189, 88, 88, GetSelectionColor());
    FillBox(kCentreX, 189, 2, 88, GetAccentColor());
    FillBox(24, kCentreY, 88, 2, GetAccentColor());
    // The second number is subtracted because y grows downwards, so a positive one moves the dot
    // up towards R.
    FillBox(kCentreX + toPixels(g_guild->tendencyX), kCentreY - toPixels(g_guild->tendencyY), 2, 2,
            GetFaceColor());
    DrawString(63, 176, "R");
    DrawString(11, 227, "V");
    DrawString(64, 281, "W");
    DrawString(116, 227, "F");
}

void UIGuildInfoManageWnd::DrawRelations(GuildRelation type) {
    constexpr TextId kTitles[] = {kTextAlliedGuilds, kTextHostileGuilds};
    // The type serves as an index here and in kTitles, so the order of both arrays must follow the
    // values of GuildRelation.
    const int top = kRelationTops[type];
    DrawString(kRelationLeft, top - 18, MsgStr(kTitles[type]));
    FillBox(kRelationLeft, top - 2, kRelationWidth, kRelationRows * kRelationHeight, GetLineColor());
    for (int row = 0; row < kRelationRows; ++row) {
        const int y = top + kRelationHeight * row;
        const GuildRelationInfo* relation = FindRelation(type, row);
        if (relation == nullptr) continue;
        if (type == m_selectedType && relation->guildId == m_selectedGuild)
            FillBox(kRelationLeft + 2, y - 2, kRelationWidth - 4, kRelationHeight, GetSelectionColor());
        DrawStringInWidth(kRelationLeft + 4, y, kRelationWidth - 8, relation->name);
    }
}

void UIGuildInfoManageWnd::OnDraw() {
    UIGuildWnd::OnDraw();
    DrawGuildInfo();
    DrawEmblem();
    DrawTendency();
    for (const GuildRelation type : {kAlliance, kHostility}) DrawRelations(type);
}

// --- Allies and enemies. Only the first three of each are shown, and only these can be removed.

const GuildRelationInfo* UIGuildInfoManageWnd::FindRelation(GuildRelation type, int row) {
    for (const GuildRelationInfo& relation : g_guild->relations) {
        // The type is tested first, so row only counts down on relations of that type. For row 1
        // of the enemies in the order ally, enemy, enemy, the first enemy lowers row to 0 and the
        // second is returned.
        if (relation.type == type && row-- == 0) return &relation;
    }
    return nullptr;
}

void UIGuildInfoManageWnd::OnRBtnUp(int x, int y) {
    if (x <= kRelationLeft || x >= kRelationLeft + kRelationWidth) return;
    for (const GuildRelation type : {kAlliance, kHostility}) {
        const int row = (y - kRelationTops[type]) / kRelationHeight;
        // The comparison with the top is needed because division rounds towards zero: y = 150
        // gives (150 - 157) / 16 = 0, although it lies above the first ally.
        if (y < kRelationTops[type] || row >= kRelationRows) continue;
        const GuildRelationInfo* relation = FindRelation(type, row);
        m_selectedType = type;
        // A click on an empty row clears the selection; 0 stands for no guild.
        m_selectedGuild = relation == nullptr ? 0 : relation->guildId;
        Invalidate();
        if (relation != nullptr && g_guild->isMaster) ShowMenu(*this, {{MsgStr(kTextDelete)}}, *relation);
    }
}

void UIGuildInfoManageWnd::OnMenu(int, const GuildRelationInfo& relation) {
    if (relation.guildId != 0) Ask(kModeEndRelation, relation.guildId, relation.type);
}

// --- Emblem

void UIGuildInfoManageWnd::OpenEmblemList() {
    DropDown list{.items = {}, .width = 160, .maxHeight = 160};
    std::vector<std::string> emblems;
    for (const platform::FolderEntry& file : platform::ListFolder(std::string(kEmblemFolder) + "*.bmp")) {
        if (file.isFolder) continue;
        // Each item carries the index of its file in emblems, which keeps the unconverted name for
        // opening the file later.
        list.items.push_back({FileNameToText(file.name), static_cast<int>(emblems.size())});
        emblems.push_back(file.name);
    }
    const int x = m_width - list.width - 3;
    PlaceDropDown(ShowDropDown(*this, std::move(list), std::move(emblems)), x, 86);
}

// Uploads the chosen emblem.
void UIGuildInfoManageWnd::OnDropDownChosen(int row, const std::vector<std::string>& emblems) {
    CFile file;
    if (!file.OpenInClientFolder((kEmblemFolder + emblems[row]).c_str())) return;
    const std::vector<std::uint8_t> emblem = PackEmblem(file.Bytes());
    // A file that can't be packed ends the upload silently, so neither request is sent.
    if (emblem.empty()) return;
    Ask(kModeSendEmblem, emblem);
    // Request the emblem from the server, so that the player sees it as all others do.
    Ask(kModeRequestEmblem, g_guild->guildId);
}

void UIGuildInfoManageWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdEdit) return OpenEmblemList();
    UIGuildWnd::OnCommand(command);
}
