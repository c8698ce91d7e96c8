/*
 * Keeps a resolved copy of a range of the session's shortcuts, and draws, describes, drags and
 * uses them. `OnProcess` watches the revisions of the inventory, the shortcuts and the skills, and
 * on a change has `RefreshSlots` rebuild `m_slots` through `ResolveShortcut`. Drawing, tool tips
 * and the start of a drag read this copy, whereas `UseSlot` and `DragAndDrop` go to the session's
 * shortcuts. A drop therefore writes to the session only, and `m_slots` follows when `OnProcess`
 * sees a new revision.
 */
#include "windows/character/slot_bar_wnd.h"

#include <algorithm>

#include "core/wrapping_time.h"
#include "render/texts/msg_strings.h"
#include "replay/replay_mgr.h"
#include "session/higher_layers.h"
#include "session/items/equipment.h"
#include "session/items/item_list.h"
#include "session/session.h"
#include "session/skills/skill_book.h"
#include "shell/mode_mgr.h"
#include "ui/controls/control_look.h"
#include "ui/drag_record.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "windows/items/item_collection_wnd.h"
#include "windows/items/item_use.h"
#include "windows/skills/skill_describe_wnd.h"
#include "windows/skills/skill_icon.h"
#include "windows/skills/skill_rows.h"

namespace {

// The values of `ShortcutSlot::kind`. For a skill, `count` is the level to use. For an item it is
// set to 0, and the amount is read from the inventory.
enum Kind : std::uint8_t { kItem = 0, kSkill = 1 };

// Returns null if the player has no identified item of this kind.
const ItemInfo* FindItem(const ShortcutSlot& slot) {
    const ItemList& bag = g_session.m_inventory;
    const auto item = std::ranges::find_if(bag.begin(), bag.end(), [id = static_cast<int>(slot.id)](auto& i) {
        return i.identified && i.GetItemId() == id;
    });
    return item == bag.end() ? nullptr : &*item;
}
const SkillInfo* FindSkill(std::uint32_t id) { return g_session.m_skillBook.Find(static_cast<int>(id)); }

// Decides which items a drop may store. An item to wear needs a `location` other than 0, and uses
// not named here, such as `Insert`, are refused.
bool CanBeShortcut(const ItemInfo& item) {
    switch (GetItemUse(item)) {
        case ItemUse::Use:
        case ItemUse::Load: return true;
        case ItemUse::Wear: return item.location != 0;
        default: return false;
    }
}

// An entry under `kAllSkills` delays each skill, whatever its own entry says. Times aren't
// compared here, so expired entries count until `OnProcess` erases them.
bool IsOnCooldown(std::uint32_t skillId) {
    const auto& delays = g_session.m_skillBook.delays;
    return delays.contains(SkillBook::kAllSkills) || delays.contains(static_cast<int>(skillId));
}

// Uses an item. If it is ammunition, takes off the loaded ammunition first.
void UseItem(const ItemInfo& item) {
    // A stored shortcut can still lead to such an item, since `ResolveShortcut` doesn't ask
    // `CanBeShortcut`.
    if (GetItemUse(item) == ItemUse::Insert) return;
    if (GetItemUse(item) == ItemUse::Load && item.itemIndex != g_session.m_equipment.ammoIndex)
        Ask(kModeTakeOffItem, kAmmoSlot, 0);
    ActivateItem(item);
}

}  // namespace

UISlotBarWnd::UISlotBarWnd(int first, int count, int columns, DragSource source)
    : m_first(first), m_columns(columns), m_source(source), m_slots(count) {}

// ---- Contents of the slots

ShortcutSlot UISlotBarWnd::ResolveShortcut(const ShortcutSlot& entry) const {
    // An `id` of 0 marks an empty slot throughout this class.
    if (entry.id == 0) return {};
    if (entry.kind == kItem)
        return FindItem(entry) != nullptr ? ShortcutSlot{kItem, entry.id, 0} : ShortcutSlot{};
    const SkillInfo* const skill = FindSkill(entry.id);
    if (skill == nullptr || !CanUse(*skill)) return {};
    // If the player can't choose a skill's level, the skill is used at its current level.
    const bool isChosen = g_session.m_skillBook.useLevels[skill->id] != 0 && entry.count > 0;
    // For a skill at level 5, a stored level of 7 gives 5 and a stored 3 gives 3. A stored 0
    // counts as no choice and gives 5.
    const int level = isChosen ? std::min<int>(entry.count, skill->level) : skill->level;
    return {kSkill, entry.id, static_cast<std::int16_t>(level)};
}

void UISlotBarWnd::RefreshSlots() {
    for (std::size_t i = 0; i < m_slots.size(); ++i)
        m_slots[i] = ResolveShortcut(g_session.m_shortcuts[m_first + static_cast<int>(i)]);
    // `SetHovered` makes the text only when the mouse reaches another slot, so it has to be
    // renewed here when the contents change under a resting mouse.
    if (m_hovered >= 0) m_toolTip = DescribeSlot(m_hovered);
    Invalidate();
}

void UISlotBarWnd::UseSlot(int slot) const {
    // A double click that hits no slot passes -1.
    if (slot < 0 || slot >= static_cast<int>(m_slots.size())) return;
    // Use the session's data, not `m_slots`: the slots of a hidden bar aren't updated, but its keys still
    // work.
    const ShortcutSlot entry = ResolveShortcut(g_session.m_shortcuts[m_first + slot]);
    if (entry.id == 0) return;
    // `UseItem` gets a copy, which stays valid if the inventory changes while the item is being
    // used. `FindItem` can't return null here, because `ResolveShortcut` has just found the item.
    if (entry.kind == kItem) return UseItem(ItemInfo(*FindItem(entry)));
    Ask(kModeUseSkill, *FindSkill(entry.id), entry.count, false);
}

// ---- Dragging

// Returns the shortcut for the dragged item or skill. It is empty if the item or skill can't be a shortcut.
ShortcutSlot UISlotBarWnd::MakeShortcut(const DragRecord& drag) const {
    if (drag.isEntry) {
        // For a skill, the drag record carries the skill's ID in `item.index` and the level in
        // `entryValue`.
        const auto id = static_cast<std::uint32_t>(drag.item.index);
        const SkillInfo* const skill = FindSkill(id);
        const bool isUsable = skill != nullptr && CanUse(*skill);
        return isUsable ? ShortcutSlot{kSkill, id, static_cast<std::int16_t>(drag.entryValue)}
                        : ShortcutSlot{};
    }
    // Only items in the inventory can become shortcuts. The index of an item from another window, such as the
    // storage, may belong to a different item in the inventory.
    const bool isOwned =
        drag.source == kDragInventory || drag.source == kDragShortcut || drag.source == kDragQuickSlot;
    const ItemInfo* const item =
        isOwned ? g_session.m_inventory.Find(drag.item.index, drag.item.itemName) : nullptr;
    if (item == nullptr || !item->identified || !CanBeShortcut(*item)) return {};
    // Stores the item ID and not the index, so the slot works again as soon as the player has
    // another identified item with this ID.
    return {kItem, static_cast<std::uint32_t>(item->GetItemId()), 0};
}

void UISlotBarWnd::DragAndDrop(int x, int y, const DragRecord& drag) {
    const int slot = GetSlotAt(x, y);
    // True only for skills: `OnLBtnDown` hands over the slot for a skill but not for an item. The
    // range check keeps `m_first + drag.slot` within this bar.
    const bool isFromHere =
        drag.isEntry && drag.source == m_source && drag.slot >= 0 && drag.slot < std::ssize(m_slots);
    if (slot >= 0) {
        const ShortcutSlot entry = MakeShortcut(drag);
        const bool isThere = g_session.m_shortcuts[m_first + slot] == entry;
        // Dragging a skill to another slot in the same row moves it, so the old slot has to be cleared.
        // Setting the new slot isn't enough: `SetAndSave` only clears slots with exactly the same shortcut,
        // and the old slot may contain the skill with another level.
        const bool isMoved = isFromHere && slot != drag.slot && slot / m_columns == drag.slot / m_columns;
        // With 9 columns, a drag from slot 2 to slot 5 stays in row 0 and clears slot 2. A drag
        // from slot 2 to slot 12 ends in row 1, so this step leaves slot 2 alone.
        if (entry.id != 0 && !isThere && isMoved) g_session.m_shortcuts.SetAndSave({}, m_first + drag.slot);
        if (entry.id != 0 && !isThere) g_session.m_shortcuts.SetAndSave(entry, m_first + slot);
    } else if (isFromHere) {
        // A skill from this bar that is dropped where there is no slot is removed from the bar.
        g_session.m_shortcuts.SetAndSave({}, m_first + drag.slot);
    }
    Ask(kModeEndDrag);
}

void UISlotBarWnd::OnLBtnDown(int x, int y) {
    // Tested before the replay check, so the window can still be moved during playback.
    if (IsDragHandle(x, y)) return UIFrameWnd::OnLBtnDown(x, y);
    const int slot = GetSlotAt(x, y);
    if (slot < 0 || GetReplayMgr().IsInPlayback()) return;
    const ShortcutSlot& entry = m_slots[slot];
    if (entry.id == 0) return;
    if (entry.kind == kSkill) {
        // Looked up again because `m_slots` is only as recent as the last refresh. If the skill or
        // item has gone since, no drag starts.
        if (const SkillInfo* skill = FindSkill(entry.id))
            SetDragEntry(m_source, skill->id, skill->name, entry.count, slot);
    } else if (const ItemInfo* item = FindItem(entry)) {
        SetDragItem(m_source, *item, item->count);
    }
}

// ---- Descriptions and tool tips

void UISlotBarWnd::OnRBtnDown(int x, int y) {
    const int slot = GetSlotAt(x, y);
    if (slot < 0 || IsDragHandle(x, y)) return;
    const ShortcutSlot& entry = m_slots[slot];
    if (entry.id == 0) return;
    if (entry.kind == kSkill) return UISkillDescribeWnd::Open(static_cast<int>(entry.id));
    if (const ItemInfo* item = FindItem(entry)) ShowItemInfo(*item);
}

// An empty slot, or one whose skill or item can't be found, is described by its key alone. That is
// an empty string unless a subclass overrides `GetKeyName`.
std::string UISlotBarWnd::DescribeSlot(int slot) const {
    const ShortcutSlot& entry = m_slots[slot];
    const std::string key = GetKeyName(slot);
    if (entry.id == 0) return key;
    if (entry.kind == kSkill) {
        const SkillInfo* const skill = FindSkill(entry.id);
        if (skill == nullptr) return key;
        // With the key "F1", level 5 and a cost of 20, the text is "F1 <name> Use Lv 5 (Sp : 20)".
        // Without a key, the leading space is dropped too.
        return FormatText("%s%s Use Lv %d (%s)", key.empty() ? "" : key + " ", GetSkillName(skill->id),
                          entry.count, GetSkillCost(*skill, entry.count));
    }
    const ItemInfo* const item = FindItem(entry);
    if (item == nullptr) return key;
    const std::string name = item->GetItemFullName();
    return key.empty() ? FormatMsg(kTextNameAndPieces, name, item->count)
                       : FormatMsg(kTextSlottedNameAndPieces, key, name, item->count);
}

void UISlotBarWnd::SetHovered(int slot) {
    if (slot == m_hovered) return;
    m_hovered = slot;
    m_toolTip = slot < 0 ? "" : DescribeSlot(slot);
    Invalidate();
}

void UISlotBarWnd::OnMouseHover(int x, int y) {
    constexpr int kTop = 4, kShownHeight = 30;  // The gap below a slot has no tool tip.
    // Rows repeat every 33 pixels from y = 4. At y = 30 the remainder is 26, which still belongs
    // to the slot; y = 31 to 36 give 27 to 32, the gap; y = 37 begins the next row.
    const bool isInGap = (y - kTop) % kRowHeight > kShownHeight - kTop;
    SetHovered(isInGap ? -1 : GetSlotAt(x, y));
    if (m_hovered >= 0) ShowToolTip(*this, m_toolTip, m_hovered % m_columns * kColumnWidth + 4, 0, m_height);
}

// ---- Drawing

void UISlotBarWnd::OnProcess() {
    SkillBook& book = g_session.m_skillBook;
    // The inventory and the skills matter as well as the shortcuts, because `ResolveShortcut`
    // depends on them: losing an item empties its slot, and a new skill level may change the level
    // shown.
    if (m_shown.UpdateIfChanged(g_session.m_inventory.Revision(), g_session.m_shortcuts.Revision(),
                                book.player.Revision(), book.homunculus.Revision(),
                                book.mercenary.Revision()))
        RefreshSlots();
    // `m_onCooldown` is checked too, because the delays are shared and may have been erased
    // elsewhere. Bits still set here then need one more pass, or the slots would stay grey.
    if (book.delays.empty() && m_onCooldown == 0) return;
    std::erase_if(book.delays, [now = GetSessionGame().GetGameTime()](const auto& delay) {
        return IsTimeReached(delay.second, now);
    });
    std::uint64_t delayed = 0;
    for (std::size_t i = 0; i < m_slots.size(); ++i) {
        const ShortcutSlot& slot = m_slots[i];
        // Cooldowns in slots 0 and 3 give the mask 9. The mask has room for 64 slots, and a shift
        // by 64 or more would be undefined.
        if (slot.id != 0 && slot.kind == kSkill && IsOnCooldown(slot.id)) delayed |= std::uint64_t{1} << i;
    }
    if (delayed != m_onCooldown) Invalidate();
    m_onCooldown = delayed;
}

void UISlotBarWnd::DrawSkill(int x, int y, const ShortcutSlot& slot, bool isDelayed) {
    constexpr int kGrey = 0;
    const SkillInfo* const skill = FindSkill(slot.id);
    CBitmapRes* const icon = GetSkillIcon(skill == nullptr ? SkillInfo() : *skill);
    if (isDelayed) {
        DrawSprite(x, y, icon, kGrey);
        DrawBitmap(x, y, "유저인터페이스\\item\\고양이발머리핀.bmp");
    } else {
        DrawBitmap(x, y, icon);
    }
    if (slot.count != 0) DrawStringOutline(x + 14, y + 15, std::to_string(slot.count), kBlack, kWhite, 0, 11);
}

void UISlotBarWnd::DrawSlots(int top) {
    constexpr int kLeft = 5, kSize = 24;
    for (int i = 0; i < static_cast<int>(m_slots.size()); ++i) {
        // With 9 columns and a `top` of 4, slot 10 is in column 1 of row 1, so x = 29 + 5 = 34 and
        // y = 33 + 4 = 37.
        const int x = i % m_columns * kColumnWidth + kLeft, y = i / m_columns * kRowHeight + top;
        // Later slots are never higher up, so the first one below the window's edge ends the loop.
        if (y >= m_height) break;
        // Drawn before the check for an empty slot, so that empty slots light up too, and before
        // the icon, so that it lies behind it.
        if (i == m_hovered) FillBox(x, y, kSize, kSize, Rgb(0xb4, 255, 0xb4));
        const ShortcutSlot& slot = m_slots[i];
        if (slot.id == 0) continue;
        if (slot.kind == kSkill) {
            DrawSkill(x, y, slot, (m_onCooldown >> i & 1) != 0);
        } else if (const ItemInfo* item = FindItem(slot)) {
            DrawItemWithCount(x, y, item->itemName, item->identified, item->count);
        }
    }
}

// The slot number in the request counts from this bar's first slot, not from the session's.
void UISlotBarWnd::OnRequest(RequestCall& call) { call.Answer(kUseSlot, this, &UISlotBarWnd::UseSlot); }
