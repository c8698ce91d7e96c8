// The other lists from which the player chooses one thing: what a card goes into, which egg hatches, which
// arrows are made, which spell is cast by itself.
#pragma once

#include "windows/workshop/item_identify_wnd.h"

// `kUISetCardIndex` tells which card it is about.
class UIItemCompositionWnd : public UIItemIdentifyWnd {
public:
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;
    std::vector<std::uint8_t> GetReplayData() override;

protected:
    std::string GetTitle() const override;
    void Choose(int row) override;
    void Decline() override;

private:
    ItemInfo m_card;
};

class UIPetEggListWnd : public UIItemIdentifyWnd {
protected:
    std::string GetTitle() const override;
    void Choose(int row) override;
    void Decline() override {}
};

// Arrows, and what is cooked. `kUISetData` tells the kind.
class UIMakingArrowListWnd : public UIItemIdentifyWnd {
public:
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;
    std::vector<std::uint8_t> GetReplayData() override;

protected:
    std::string GetTitle() const override { return "LIST"; }
    void AddEntry(int itemId, int) override;
    void Choose(int row) override { Make(m_items[row].GetItemId()); }
    void Decline() override { Make(-1); }

private:
    void Make(int itemId) const;
    void RestoreGoods(std::intptr_t bytes, std::intptr_t length);

    int m_kind = 0;
};

// `kUIAddMenuText` tells the kind of the list.
class UISpellListWnd : public UIItemIdentifyWnd {
public:
    UISpellListWnd() { m_hasIcon = true; }
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

protected:
    std::string GetTitle() const override;
    void AddEntry(int skillId, int) override { m_skills.push_back(skillId); }
    void Clear() override { m_skills.clear(); }
    int CountRows() const override { return static_cast<int>(m_skills.size()); }
    void DrawRow(int row, int y) override;
    void Choose(int row) override { Cast(m_skills[row]); }
    void Decline() override { Cast(0); }

private:
    void Cast(int skillId) const;

    std::vector<int> m_skills;
    int m_kind = 0;
};
