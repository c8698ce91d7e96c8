// The player chooses one thing for a service: an item to be identified, and in the members of the family what
// else a server may offer him. A row for each, with its picture and its name; OK or a double click gives the
// answer, cancel declines.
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
    void SetChoices(const std::vector<int>& ids);  // in place of what was offered before

    // --- What the members of the family do otherwise

    virtual std::string GetTitle() const;
    virtual void AddEntry(int itemIndex);
    virtual void Clear();
    virtual int CountRows() const { return static_cast<int>(m_items.size()); }
    virtual void DrawRow(int row, int y);
    virtual void Choose(int row);
    virtual void Decline();

    // Another item may have got the index since the row was added.
    static bool IsStillHeld(const ItemInfo& item);

    // --- For recordings: a packet, rebuilt, whose ids open the list again
    std::vector<std::uint8_t> BuildState(std::uint16_t beginTag, PacketId packetId) const;
    void Restore(std::span<const std::uint8_t> state, std::uint16_t beginTag);

    std::vector<ItemInfo> m_items;
    bool m_hasIcon = false;  // in the title bar

private:
    static constexpr std::uint16_t kBegin = 22300;

    int GetRowAt(int x, int y) const;  // -1: none
    int ScrollBy(int rows);            // gives what really moved
    void UpdateScrollBar();

    UIScrollBar* m_scrollBar = nullptr;
    int m_firstRow = 0;
    int m_selected = -1;
};
