// Lists from which the player chooses one entry: the item that gets a card, the egg to hatch, the arrows or
// food to make, and the spell that is cast automatically.
#pragma once

#include "windows/crafting/item_identify_wnd.h"

class UIItemCompositionWnd : public UIItemIdentifyWnd {
public:
    void OnRequest(RequestCall& call) override;
    std::vector<std::uint8_t> GetReplayData() override;
    void RestoreReplayData(std::span<const std::uint8_t> state) override;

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

// Lists arrows or food that the player can make.
class UIMakingArrowListWnd : public UIItemIdentifyWnd {
public:
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;
    std::vector<std::uint8_t> GetReplayData() override;
    void RestoreReplayData(std::span<const std::uint8_t> state) override;

protected:
    std::string GetTitle() const override { return "LIST"; }
    void AddEntry(int itemId) override;
    void Choose(int row) override { AskToMake(m_items[row].GetItemId()); }
    void Decline() override { AskToMake(-1); }

private:
    void AskToMake(int itemId) const;

    int m_kind = 0;
};

class UISpellListWnd : public UIItemIdentifyWnd {
public:
    UISpellListWnd() { m_hasIcon = true; }
    void OnRequest(RequestCall& call) override;
    void RestoreReplayData(std::span<const std::uint8_t>) override {}

protected:
    std::string GetTitle() const override;
    void AddEntry(int skillId) override { m_skills.push_back(skillId); }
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
