// The guild's first page: its record, its emblem, its allies and enemies. The master chooses the emblem among
// the pictures in the client's "emblem" folder.
#pragma once

#include <string>
#include <vector>

#include "windows/guild/guild_wnd.h"

enum GuildRelation : int;
struct GuildRelationInfo;

class UIGuildInfoManageWnd : public UIGuildWnd {
public:
    static constexpr int kIdEdit = 222;  // the emblem

    UIGuildInfoManageWnd() : UIGuildWnd(kInfo) {}

    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnRBtnUp(int x, int y) override;
    void OnCommand(const UICommand& command) override;
    void OnMenu(int command, const GuildRelationInfo& relation);
    void OnDropDownChosen(int row, const std::vector<std::string>& emblems);

private:
    void Refresh() override;
    void DrawRecord();
    void DrawEmblem();
    void DrawTendency();
    void DrawRelations(GuildRelation type);
    static const GuildRelationInfo* FindRelation(GuildRelation type, int row);
    void OpenEmblemList();

    UIWindow* m_editButton = nullptr;
    std::string m_emblemName;
    bool m_hasEmblem = false;
    GuildRelation m_selectedType{};
    int m_selectedGuild = 0;  // of the relations; 0: none
};
