// Slots that hold skills and items, for use by key or double click. What they hold is the session's; a slot
// whose skill or item the player has no longer stays empty until he has it again.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "session/skills/shortcuts.h"
#include "ui/change_detector.h"
#include "ui/frame_window.h"

enum DragSource : int;  // ui/drag_record.h

class UISlotBarWnd : public UIFrameWnd {
public:
    static constexpr int kColumnWidth = 29, kRowHeight = 33;

    void DragAndDrop(int x, int y, const DragRecord& drag) override;
    void OnProcess() override;
    void OnLBtnDown(int x, int y) override;
    void OnLBtnDblClk(int x, int y) override { UseSlot(GetSlotAt(x, y)); }
    void OnRBtnDown(int x, int y) override;
    void OnMouseHover(int x, int y) override;
    void OnMouseLeave() override { SetHovered(-1); }
    void OnRequest(RequestCall& call) override;

protected:
    // `first` of the session's slots, `count` of them, `columns` in a row; `source` is that of drags from
    // here.
    UISlotBarWnd(int first, int count, int columns, DragSource source);

    virtual int GetSlotAt(int x, int y) const = 0;      // -1: none
    virtual bool IsDragHandle(int x, int y) const = 0;  // the window is moved by it
    virtual std::string GetKeyName(int /*slot*/) const { return {}; }

    void DrawSlots(int top);

private:
    void RefreshSlots();
    void SetHovered(int slot);
    void UseSlot(int slot) const;
    ShortcutSlot ResolveShortcut(const ShortcutSlot& entry) const;
    ShortcutSlot MakeShortcut(const DragRecord& drag) const;
    void DrawSkill(int x, int y, const ShortcutSlot& slot, bool isDelayed);
    std::string DescribeSlot(int slot) const;

    const int m_first, m_columns;
    const DragSource m_source;
    std::vector<ShortcutSlot> m_slots;
    int m_hovered = -1;
    std::string m_toolTip;        // of the hovered slot
    std::uint64_t m_delayed = 0;  // a bit for each slot whose skill has to wait
    // The inventory, the shortcuts, and the skills of the player and his companions.
    ChangeDetector<std::uint32_t, std::uint32_t, std::uint32_t, std::uint32_t, std::uint32_t> m_shown;
};
