// Lists from which the player chooses an item to repair, to refine or to make. OK or a double click chooses
// the selected line. Cancel declines, and so does OK if the list is empty.
#pragma once

#include <span>
#include <vector>

#include "render/texts/text_ids.h"
#include "session/items/crafting_records.h"
#include "ui/frame_window.h"

class UIListBox;

class UIWorkListWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    std::vector<std::uint8_t> GetReplayData() override;
    void RestoreReplayData(std::span<const std::uint8_t> state) override;

protected:
    // In recordings, each entry of the list has the tag `entryTag`. The beginning of the list has the tag
    // `entryTag-2`, and its end `entryTag-1`.
    UIWorkListWnd(TextId title, std::uint16_t entryTag) : m_title(title), m_entryTag(entryTag) {}

    virtual void Choose(const RepairEntry& entry) = 0;
    virtual void Decline() = 0;
    virtual std::vector<std::uint8_t> EncodeForReplay(const RepairEntry& entry) const = 0;
    virtual void Restore(std::span<const std::uint8_t> recorded) = 0;

    void Add(const RepairEntry& entry);
    bool IsEmpty() const { return m_entries.empty(); }

private:
    std::vector<RepairEntry> m_entries;  // One per line. In the list of items to make, only `itemId` is set.
    TextId m_title;
    std::uint16_t m_entryTag;
    UIListBox* m_list = nullptr;
};

class UIItemRepairWnd : public UIWorkListWnd {
public:
    UIItemRepairWnd() : UIWorkListWnd(kTextItemsToRepair, 22152) {}
    void OnRequest(RequestCall& call) override;

protected:
    void Choose(const RepairEntry& entry) override;
    void Decline() override;
    std::vector<std::uint8_t> EncodeForReplay(const RepairEntry& entry) const override;
    void Restore(std::span<const std::uint8_t> recorded) override;
};

class UIWeaponRefineWnd : public UIWorkListWnd {
public:
    UIWeaponRefineWnd() : UIWorkListWnd(kTextItemsToRefine, 22202) {}
    void OnRequest(RequestCall& call) override;

protected:
    void Choose(const RepairEntry& entry) override;
    void Decline() override;
    std::vector<std::uint8_t> EncodeForReplay(const RepairEntry& entry) const override;
    void Restore(std::span<const std::uint8_t> recorded) override;
};

// Lists the items that the player can make. `UIMakeTargetProcessWnd` opens for the chosen one.
class UIMakeTargetListWnd : public UIWorkListWnd {
public:
    UIMakeTargetListWnd() : UIWorkListWnd(kTextItemsToMake, 22052) {}
    void OnRequest(RequestCall& call) override;

protected:
    void Choose(const RepairEntry& entry) override;
    void Decline() override;
    std::vector<std::uint8_t> EncodeForReplay(const RepairEntry& entry) const override;
    void Restore(std::span<const std::uint8_t> recorded) override;
};
