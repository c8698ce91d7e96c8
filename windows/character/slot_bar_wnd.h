// The base of windows with slots for skills and items, which the player uses by a key or a double click. The
// session stores the contents. If the player no longer has an item or a skill, its slot is shown empty until
// they have it again.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "session/skills/shortcuts.h"
#include "ui/change_detector.h"
#include "ui/frame_window.h"

enum DragSource : int;  // Defined in `ui/drag_record.h`.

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
    // Shows `count` of the session's slots, beginning with `first`, in rows of `columns`. `source` identifies
    // drags that start in this window.
    UISlotBarWnd(int first, int count, int columns, DragSource source);

    virtual int GetSlotAt(int x, int y) const = 0;      // Returns -1 if there is no slot.
    virtual bool IsDragHandle(int x, int y) const = 0;  // Returns whether dragging here moves the window.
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
    std::string m_toolTip;           // The tool tip of the hovered slot.
    std::uint64_t m_onCooldown = 0;  // One bit for each slot whose skill is on cooldown.
    // Revisions of the inventory, the shortcuts, and the skills of the player, the homunculus and the
    // mercenary.
    ChangeDetector<std::uint32_t, std::uint32_t, std::uint32_t, std::uint32_t, std::uint32_t> m_shown;
};
