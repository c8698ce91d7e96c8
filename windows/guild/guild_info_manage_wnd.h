// The first page of the guild's window: general information, the emblem, allies and enemies. The guild master
// can choose an emblem from the images in the client's "emblem" folder.
#pragma once

#include <string>
#include <vector>

#include "windows/guild/guild_wnd.h"

enum GuildRelation : int;
struct GuildRelationInfo;

class UIGuildInfoManageWnd : public UIGuildWnd {
public:
    static constexpr int kIdEdit = 222;  // The button that opens the list of emblems.

    UIGuildInfoManageWnd() : UIGuildWnd(kInfo) {}

    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnRBtnUp(int x, int y) override;
    void OnCommand(const UICommand& command) override;
    void OnMenu(int command, const GuildRelationInfo& relation);
    void OnDropDownChosen(int row, const std::vector<std::string>& emblems);

private:
    void Refresh() override;
    void DrawGuildInfo();
    void DrawEmblem();
    void DrawTendency();
    void DrawRelations(GuildRelation type);
    static const GuildRelationInfo* FindRelation(GuildRelation type, int row);
    void OpenEmblemList();

    UIWindow* m_editButton = nullptr;
    std::string m_emblemName;
    bool m_hasEmblem = false;
    GuildRelation m_selectedType{};
    int m_selectedGuild = 0;  // The ally or enemy that was clicked last, or 0.
};
