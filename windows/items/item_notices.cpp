/*
 * Computes and draws the content of two independent windows. The comparison adds up the attack and
 * defence of the worn items and then swaps the selected item in. It runs again when the selection
 * or the worn equipment changes, and drawing only reads the stored sums. The notice fits its width
 * to the item's text, restarts its timer whenever it gets an item, and removes itself when the
 * time is up.
 */
#include "windows/items/item_notices.h"

#include <algorithm>
#include <set>

#include "platform/clock.h"
#include "render/texts/msg_strings.h"
#include "session/items/equipment.h"
#include "session/items/item_tables.h"
#include "session/session.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

// --- Comparison of an item with the equipment

void UIItemParamChangeDisplayWnd::OnProcess() {
    if (m_shown.UpdateIfChanged(g_session.m_equipment.worn.Revision())) Compare();
}

void UIItemParamChangeDisplayWnd::CompareWith(int itemId) {
    m_itemId = itemId;
    Compare();
}

UIItemParamChangeDisplayWnd::Strength UIItemParamChangeDisplayWnd::GetStrength(const ItemInfo& item) {
    const std::vector<int>& parameters = GetItemTableEntry(item.GetItemId()).parameters;
    // Only an entry with exactly two parameters counts, as attack and then defence. Anything else
    // gives 0 for both.
    return parameters.size() == 2 ? Strength{parameters[0], parameters[1]} : Strength{};
}

void UIItemParamChangeDisplayWnd::Compare() {
    constexpr int kSlots = 8;
    m_now = {};
    ItemInfo compared;
    compared.SetItemId(m_itemId);
    const int location = GetItemTableEntry(m_itemId).location;
    Strength replaced;
    std::set<int> counted;  // The indices of the items. An item that covers two slots is counted only once.
    // With location -1 the search counts as finished from the start, so nothing is subtracted and
    // the item's values are simply added.
    bool isFound = location == -1;
    for (int slot = 0; slot < kSlots; ++slot) {
        const ItemInfo& worn = g_session.m_equipment.worn.At(slot);
        if (worn.IsEmpty() || worn.count != 1) continue;
        const Strength strength = GetStrength(worn);
        if (counted.insert(worn.itemIndex).second) {
            m_now.attack += strength.attack;
            m_now.defence += strength.defence;
        }
        if (isFound || (worn.location & location) == 0) continue;
        isFound = true;
        replaced = strength;
    }
    const Strength chosen = GetStrength(compared);
    // With a total attack of 120, a worn item of 50 in the same location and a selected one of 70,
    // the result is 120 + 70 - 50 = 140. If no worn item shares a location bit, `replaced` stays
    // 0.
    m_after = {m_now.attack + chosen.attack - replaced.attack,
               m_now.defence + chosen.defence - replaced.defence};
    Invalidate();
}

void UIItemParamChangeDisplayWnd::OnDraw() {
    DrawSysBox();
    const auto label = [this](TextId text, int left, int right) {
        DrawStringRight(right, 10, FitText(left, 10, right - left, MsgStr(text)));
    };
    label(kTextAttack, 4, 64);
    DrawString(70, 10, std::to_string(m_now.attack));
    DrawChange(90, m_now.attack, m_after.attack);
    DrawString(110, 10, std::to_string(m_after.attack));
    label(kTextDefenceOfItem, 132, 196);
    DrawString(202, 10, std::to_string(m_now.defence));
    DrawChange(222, m_now.defence, m_after.defence);
    DrawString(242, 10, std::to_string(m_after.defence));
}

// Draws an arrow up or down, or a bar if the value stays the same.
void UIItemParamChangeDisplayWnd::DrawChange(int x, int now, int after) {
    constexpr int kWidth = 8;
    const int right = x + kWidth, middle = x + kWidth / 2;
    if (now < after)
        DrawTriangle(middle, 11, x, 19, right, 19, kRed);
    else if (now > after)
        DrawTriangle(x, 11, right, 11, middle, 19, kBlue);
    else
        FillBox(x, 13, kWidth, 4, Rgb(0x50, 0x50, 0x50));
}

// --- Notice about a received item

void UINotifyItemObtainWnd::OnRequest(RequestCall& call) {
    call.Answer(kShowObtainedItem, this, &UINotifyItemObtainWnd::Show);
}

void UINotifyItemObtainWnd::Show(const ItemInfo& item) {
    constexpr int kStep = 28, kLeast = 34, kAround = 54;
    m_item = item;
    const int needed =
        GetTextWidth(FormatMsg(kTextItemObtained, item.GetItemFullName(), item.count)) + kAround;
    // Rounds up to a multiple of 28. A text of 146 pixels needs 200 and gets 224.
    const int width = std::max(kLeast, (needed + kStep - 1) / kStep * kStep);
    if (width != m_width) Resize(width, m_height);
    // A window that has grown could reach past the right edge, so it moves left, but not beyond 0.
    Move(std::max(0, std::min(m_x, g_windowMgr.ScreenWidth() - width)), m_y);
    Invalidate();
    m_shownAt = timeGetTime();
}

void UINotifyItemObtainWnd::OnProcess() {
    constexpr std::uint32_t kStays = 5000;
    // The unsigned difference stays correct when the millisecond counter wraps around to 0.
    if (timeGetTime() - m_shownAt > kStays) g_windowMgr.PostDelete(this);
}

void UINotifyItemObtainWnd::OnDraw() {
    DrawSysBox();
    if (m_item.itemName.empty()) return;
    DrawItemInfoIcon(13, 5, m_item);
    const int nameWidth = DrawItemName(41, 10, m_item);
    DrawString(41 + nameWidth, 10, FormatMsg(kTextCountObtained, m_item.count));
}
