// Lets the player choose an item to identify. It is also the base of similar lists (see item_choosers.h).
// Each row shows an icon and a name. OK or a double click chooses the selected row, and cancel declines.
#pragma once

#include <span>
#include <string>
#include <vector>

#include "session/items/item_info.h"
#include "shell/packet_ids.h"
#include "ui/frame_window.h"

class UIScrollBar;

class UIItemIdentifyWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnLBtnDblClk(int x, int y) override;
    void OnWheel(int delta) override;
    void OnCommand(const UICommand& command) override;
    int OnScroll(const UIScroll& scroll) override;
    void OnRequest(RequestCall& call) override;
    std::vector<std::uint8_t> GetReplayData() override;
    void RestoreReplayData(std::span<const std::uint8_t> state) override { Restore(state, kBegin); }

protected:
    void SetChoices(const std::vector<int>& ids);  // Replaces all rows.

    // --- Functions that similar lists override

    virtual std::string GetTitle() const;
    virtual void AddEntry(int itemIndex);
    virtual void Clear();
    virtual int CountRows() const { return static_cast<int>(m_items.size()); }
    virtual void DrawRow(int row, int y);
    virtual void Choose(int row);
    virtual void Decline();

    // Returns whether the item is still in the inventory. Another item may have got its index meanwhile.
    static bool IsStillHeld(const ItemInfo& item);

    // --- Recordings. The state contains a packet with the ids of the rows, as the server would send it.
    std::vector<std::uint8_t> BuildState(std::uint16_t beginTag, PacketId packetId) const;
    void Restore(std::span<const std::uint8_t> state, std::uint16_t beginTag);

    std::vector<ItemInfo> m_items;
    bool m_hasIcon = false;  // Whether the title bar has an icon.

private:
    static constexpr std::uint16_t kBegin = 22300;

    int GetRowAt(int x, int y) const;  // Returns -1 if there is no row at this position.
    int ScrollBy(int rows);            // Returns by how many rows the list has really moved.
    void UpdateScrollBar();

    UIScrollBar* m_scrollBar = nullptr;
    int m_firstRow = 0;
    int m_selected = -1;
};
