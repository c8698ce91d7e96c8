/*
 * Shows what the player wears, or what another player wears if `m_isOther` is set, around a figure
 * of the character. `GetSlotAt` turns a cursor position into a slot, and `GetItem` turns a slot
 * into the item of the current tab; the mouse handlers use both, and the drawing uses `GetItem`.
 * The window doesn't change the equipment itself but sends requests with `Ask`. `OnProcess`
 * notices when the session's data have changed, places the buttons and has the window redrawn. The
 * status window is a separate window that this one moves along with itself.
 */
#include "windows/items/equip_wnd.h"

#include <algorithm>

#include "platform/clock.h"
#include "render/texts/msg_strings.h"
#include "replay/replay_mgr.h"
#include "session/actor_options.h"
#include "session/character/player_state.h"
#include "session/items/equipment.h"
#include "session/items/inventory.h"
#include "session/items/item_list.h"
#include "session/items/item_pictures.h"
#include "session/items/item_rules.h"
#include "session/options.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/chat.h"
#include "ui/controls/button.h"
#include "ui/controls/check_box.h"
#include "ui/controls/tab.h"
#include "ui/drag_record.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "ui/window_types.h"
#include "windows/character/character_drawing.h"
#include "windows/items/item_collection_wnd.h"

namespace {

constexpr int kIdRelease = 192, kIdCart = 193, kIdStatus = 310;
constexpr int kTop = 20;  // The upper edge of the slots, below the tabs.
constexpr int kCostumeTab = 1;
constexpr int kRowHeight = 26, kColumnHeight = 5 * kRowHeight;
constexpr int kNameWidth = 70;

const std::string kFolder = "유저인터페이스\\basic_interface\\";

// A slot's place: the left or right column, and the row counted from the top.
struct SlotPlace {
    int slot;
    bool isRight;
    int row;
};
// The slots aren't in the order of the rows: 8 and 9 are at the top, above 0 and 4.
constexpr SlotPlace kPlaces[] = {{0, false, 1}, {1, false, 2}, {2, false, 3}, {3, false, 4}, {4, true, 1},
                                 {5, true, 2},  {6, true, 3},  {7, true, 4},  {8, false, 0}, {9, true, 0}};
// `GetSlotAt` and `OnMouseHover` contain the same x values, so they have to change together.
constexpr int GetIconX(const SlotPlace& place) { return place.isRight ? 251 : 6; }
// Example: slot 2 is in row 3, so its icon is at y = 20 + 18 + 3 * 26 = 116.
constexpr int GetIconY(const SlotPlace& place) { return kTop + 18 + place.row * kRowHeight; }

// The cart, falcon or mount that the release button takes away. If the player has several, the button is for
// the first one in this list.
struct Companion {
    // May contain several bits. One of them is enough for a match in `FindCompanion`.
    std::uint32_t options;
    Request<void> request;
    TextId toolTip;
};
constexpr Companion kCompanions[] = {
    {kOptionCarts, kModeRemoveCart, kTextTakeOffCart},
    {kOptionFalcon, kModeRemoveFalcon, kTextReleaseFalcon},
    {kOptionMount, kModeRemoveMount, kTextDismount},
    {kOptionDragons, kModeRemoveMount, kTextLeaveDragon},
    {kOptionMachine, kModeRemoveMount, kTextLeaveMachine},
};
const Companion* FindCompanion() {
    const auto found = std::ranges::find_if(
        kCompanions, [](const Companion& c) { return (g_session.m_playerOption & c.options) != 0; });
    return found == std::end(kCompanions) ? nullptr : &*found;
}

// Shows the loaded ammunition in front of the character. This has to be a control: a window draws its
// characters above its own icons and texts, but below its controls. The name stands below the character's
// feet, where it doesn't cover the face.
class UIAmmunitionSlot : public UIWindow {
public:
    static constexpr int kWidth = 90, kHeight = 102, kIconX = 22;

    // Lets the mouse reach the window behind, where `GetSlotAt` recognises the ammunition by its
    // coordinates.
    bool ShouldDoHitTest() const override { return false; }
    void OnDraw() override {
        const ItemInfo item = GetWornItem(kAmmoSlot);
        if (item.IsEmpty()) return;
        DrawItemInfoIcon(kIconX, 0, item);
        // Centres the name: a text 50 wide starts at (90 - 50) / 2 = 20. A name wider than the
        // control starts at 0, so that its beginning stays visible.
        DrawItemName(std::max(0, (kWidth - GetTextWidth(item.GetItemFullName())) / 2), kHeight - 14, item);
    }
};

}  // namespace

UIEquipWnd::UIEquipWnd(bool isOther) : m_isOther(isOther), m_madeAt(timeGetTime()) {
    // Otherwise, dragging an item out of a slot would move the window, too.
    m_isDraggedByTitleOnly = true;
}

void UIEquipWnd::OnCreate(int, int) {
    AddBaseButton();
    AddMiniButton("Ctrl+Q");
    AddCloseButton("Alt+Q");
    m_tabs = NewChild<UITabControl>(0, kTitleHeight, 1, kTitleHeight);
    m_tabs->Setup({});
    for (const TextId name : {kTextGeneralGear, kTextCostumeGear}) m_tabs->AddTab(MsgStr(name));
    // The check box and the buttons exist only in the window with the player's own equipment. Code
    // that uses them must test `m_isOther` first.
    if (!m_isOther) AddOwnControls();
}

void UIEquipWnd::UseLayout(WndInfo& layout) {
    layout.h = m_height;  // The window always opens expanded, even if it was closed while minimised.
    UIFrameWnd::UseLayout(layout);
}

void UIEquipWnd::AddOwnControls() {
    constexpr int kStatusLeft = 15, kGap = 6;
    const int statusEnd = kStatusLeft + GetTextWidth(MsgStr(kTextStatus)) + kGap;
    // The box ends at the right edge and may not reach back over the status button. If that
    // button's text is 40 wide, `statusEnd` is 15 + 40 + 6 = 61, and a window 280 wide leaves at
    // most 219 for the box.
    const int boxWidth = std::min(GetTextWidth(MsgStr(kTextShowMyEquipment)) + 18, m_width - statusEnd);
    m_showBox = NewChild<UICheckBox>(m_width - boxWidth, m_height - 15, boxWidth, 15);
    m_showBox->SetName(MsgStr(kTextShowMyEquipment));
    m_showBox->SetCheckState(g_session.m_options.isEquipOpen);
    const std::string off = kFolder + "btn_off.bmp", items = kFolder + "btn_items_";
    m_releaseButton = AddBitmapButton(this, kIdRelease, 0, 0, off, off, off);
    m_cartButton = AddBitmapButton(this, kIdCart, 0, 0, items + "off.bmp", items + "on.bmp", items + "on.bmp",
                                   MsgStr(kTextOpenCart));
    // Subtracting `kIconX` puts the icon, and not the control's edge, at `m_width / 2 - 25`. This
    // is where `GetSlotAt` expects it.
    NewChild<UIAmmunitionSlot>(m_width / 2 - 25 - UIAmmunitionSlot::kIconX, kTop + 44,
                               UIAmmunitionSlot::kWidth, UIAmmunitionSlot::kHeight);
    auto* const status = NewChild<UITextButton>(kStatusLeft, m_height - 15, 1, 1);
    status->SetTextAndFont(MsgStr(kTextStatus), kBlack, kBlack, Rgb(0, 0xb7, 0xef));
    status->SetId(kIdStatus);
    g_windowMgr.MakeWindow(kStatusWnd);
}

// --- Slots

ItemInfo UIEquipWnd::GetItem(int slot) const {
    const bool isCostume = m_tabs->GetCurTab() == kCostumeTab;
    const Equipment& equipment = g_session.m_equipment;
    // The callers also pass the -1 that `GetSlotAt` returns beside the slots, and rely on getting
    // an empty item for it.
    if (m_isOther) return (isCostume ? equipment.viewedCostume : equipment.viewed).At(slot);
    // There is no costume ammunition, so both tabs show the same item in this slot.
    return GetWornItem(slot, isCostume && slot != kAmmoSlot);
}

int UIEquipWnd::GetSlotAt(int x, int y) const {
    const int top = kTop + kTitleHeight, middle = m_width / 2;
    // The lower limit also keeps the row below in range: the largest distance from `top` is 128,
    // and 128 / 26 = 4 is the last row.
    if (IsMinimized() || y < top || y > top + kColumnHeight - 2) return -1;
    if (!m_isOther && x > middle - 25 && x < middle - 1 && y > kTop + 44 && y < kTop + 68) return kAmmoSlot;
    // Both ranges are 24 pixels wide: 6 to 29 and 251 to 274.
    const bool isLeft = x > 5 && x < 30, isRight = x >= 251 && x <= 274;
    if (!isLeft && !isRight) return -1;
    // For example, 60 pixels below `top` is row 60 / 26 = 2.
    const int row = (y - top) / kRowHeight;
    const auto place = std::ranges::find_if(
        kPlaces, [&](const SlotPlace& p) { return p.isRight == isRight && p.row == row; });
    return place == std::end(kPlaces) ? -1 : place->slot;
}

void UIEquipWnd::MarkSlots(const Slots& slots) {
    // `OnMouseHover` calls this for each movement of the mouse. The comparison avoids a redraw
    // when the marks stay the same.
    if (slots == m_marked) return;
    m_marked = slots;
    Invalidate();
}

// --- Mouse input

void UIEquipWnd::OnLBtnDown(int x, int y) {
    UIFrameWnd::OnLBtnDown(x, y);
    // The base class has already handled the click, so the title bar still works in these cases.
    // Only the dragging of items is ruled out.
    if (m_isOther || y < kTitleHeight || GetReplayMgr().IsInPlayback()) return;
    const int slot = GetSlotAt(x, y);
    const ItemInfo item = GetItem(slot);
    if (!item.IsEmpty() && item.count > 0) SetDragItem(kDragEquipment, item, item.count, slot);
}

void UIEquipWnd::OnLBtnDblClk(int x, int y) {
    UIFrameWnd::OnLBtnDblClk(x, y);
    const int slot = y < kTitleHeight ? -1 : GetSlotAt(x, y);
    const ItemInfo item = GetItem(slot);
    if (m_isOther || item.IsEmpty() || item.count <= 0) return;
    // Ammunition is never requested as a costume, whichever tab is open.
    const bool isCostume = slot != kAmmoSlot && m_tabs->GetCurTab() == kCostumeTab;
    Ask(kModeTakeOffItem, slot, isCostume);
}

void UIEquipWnd::OnRBtnDown(int x, int y) {
    const ItemInfo item = GetItem(GetSlotAt(x, y));
    if (!item.IsEmpty()) ShowItemInfo(item);
}

void UIEquipWnd::OnMouseHover(int x, int y) {
    const int slot = GetSlotAt(x, y);
    ItemInfo item = GetItem(slot);
    CMode* const mode = g_modeMgr.GetCurrent();
    if (!item.IsEmpty() && mode != nullptr) {
        // `item` is a copy, so this changes only the name and the colour in the balloon, not the
        // worn item.
        item.identified = true;
        // Picks the column under the cursor. In a window 280 wide, x = 20 gives 6, x = 260 gives
        // 251, and anything from 93 to 186 gives 120 for the middle.
        int left = x < m_width / 3 ? 6 : x > 2 * m_width / 3 ? 251 : m_width / 2 - 20;
        // The division and multiplication round down to the top of a row, so the balloon stays
        // still while the cursor moves within it. A distance of 60 becomes 52, and `top` becomes
        // 52 + 20 - 3 = 69.
        int top = (y - kTop - kTitleHeight) / kRowHeight * kRowHeight + kTop - 3;
        GetGlobalCoor(left, top);
        const std::string name = item.GetItemFullName();
        mode->ShowBalloonText(item.count > 1 ? FormatMsg(kTextNameAndPieces, name, item.count) : name, left,
                              top, GetItemNameColor(item));
    }
    // -1 marks nothing. So the marks disappear with the next movement after the player has stopped
    // dragging an item from the inventory.
    Slots slots{-1, -1, -1};
    if (!m_isOther && g_drag.source == kDragInventory) {
        const ItemInfo* const dragged = g_session.m_inventory.Find(g_drag.item.index);
        if (dragged != nullptr) slots = GetEquipSlots(dragged->location);
    }
    MarkSlots(slots);
}

void UIEquipWnd::DragAndDrop(int x, int y, const DragRecord& drag) {
    if (m_isOther) return;
    // The drop ends the dragging, so the marks go away even if the item can't be worn.
    MarkSlots({-1, -1, -1});
    // While the exchange window is open, a drop here doesn't put anything on.
    if (g_windowMgr.GetWindow(kExchangeWnd) != nullptr) return UIFrameWnd::DragAndDrop(x, y, drag);
    const ItemInfo* const item =
        drag.source == kDragInventory ? g_session.m_inventory.Find(drag.item.index) : nullptr;
    // Ammunition is tested first, because it has a request of its own with a fixed location. Any
    // other item must have a location, be identified and not be worn yet; otherwise the drop only
    // ends the dragging.
    if (item != nullptr && IsAmmunitionType(item->type)) {
        Ask(kModeWearByShortcut, item->itemIndex, kAmmoLocation);
    } else if (item != nullptr && item->location != 0 && item->wearState == 0 && item->identified) {
        Ask(kModeWearItem, item->itemIndex, item->location);
    }
    Ask(kModeEndDrag);
}

// --- Status window: hangs below this window, moves with it and fades with it

void UIEquipWnd::PlaceStatusWindow() {
    UIWindow* const status = m_isOther || !m_hasStatus ? nullptr : g_windowMgr.GetWindow(kStatusWnd);
    if (status == nullptr) return;
    // The position depends on this window's height, too, so `Resize` has to call this function as
    // well as `Move`.
    status->Move(m_x, m_y + m_height);
    status->FadeTo(IsDragged() ? 128 : 255);
}

void UIEquipWnd::Move(int x, int y) {
    UIFrameWnd::Move(x, y);
    PlaceStatusWindow();
}

void UIEquipWnd::Resize(int width, int height) {
    UIFrameWnd::Resize(width, height);
    PlaceStatusWindow();
}

void UIEquipWnd::OnMouseMove(int x, int y) {
    UIFrameWnd::OnMouseMove(x, y);
    if (!IsDragged()) OnMouseHover(x, y);
}

void UIEquipWnd::OnLBtnUp(int x, int y) {
    UIFrameWnd::OnLBtnUp(x, y);
    // `PlaceStatusWindow` chooses the opacity by `IsDragged`. Without this call, the status window
    // would stay half transparent after the last movement.
    PlaceStatusWindow();
}

// The player may have opened or closed the status window with its key, so `m_hasStatus` may be outdated here.
void UIEquipWnd::ToggleStatusWindow() {
    // `DeleteWindow` tells whether the window existed. If it did, it is closed now; if not, the
    // next line opens it. Either way `m_hasStatus` is correct again.
    m_hasStatus = !g_windowMgr.DeleteWindow(kStatusWnd);
    if (m_hasStatus) g_windowMgr.MakeWindow(kStatusWnd);
    PlaceStatusWindow();
    Invalidate();
}

// --- Controls

void UIEquipWnd::PlaceButtons() {
    // Both buttons are placed from the bottom bar upwards, so they must be placed again when the
    // height changes.
    const int bottom = m_height - GetBottomBarHeight();
    const Companion* const companion = FindCompanion();
    m_releaseButton->SetToolTip(companion == nullptr ? "" : MsgStr(companion->toolTip));
    m_releaseButton->Move(m_width / 2 - 18, bottom - 40);
    m_releaseButton->SetShow(companion != nullptr);
    m_cartButton->Move(m_width / 2 - 14, bottom - 60);
    m_cartButton->SetShow(HasCart(g_session.m_playerOption));
    Invalidate();
}

void UIEquipWnd::Release() {
    // Nothing is taken away while the player's shop is open; the player gets a message instead.
    if (g_windowMgr.GetWindow(kMerchantItemMyShopWnd) != nullptr) {
        Report(MsgStr(kTextNotWhileShopOpen), kRefusalColor);
    } else if (const Companion* companion = FindCompanion()) {
        Ask(companion->request);
    }
}

void UIEquipWnd::ToggleCart() {
    const bool maySee = !GetReplayMgr().IsInPlayback() || GetReplayMgr().HasOption(kReplayItem);
    // The order matters: if the cart's window was open, `DeleteWindow` closes it and the condition
    // ends there. Only if it wasn't open, and the player has a cart, is it opened. An open window
    // can be closed even when the cart is gone.
    if (maySee && !g_windowMgr.DeleteWindow(kMerchantItemWnd) && HasCart(g_session.m_playerOption))
        g_windowMgr.MakeWindow(kMerchantItemWnd);
}

void UIEquipWnd::OnCommand(const UICommand& command) {
    switch (command.id) {
        case kIdStatus: return ToggleStatusWindow();
        case kIdCheckBox: return Ask(kModeShowEquipment, command.value != 0);
        case kIdRelease: return Release();
        case kIdCart: return ToggleCart();
        default: return UIFrameWnd::OnCommand(command);
    }
}

void UIEquipWnd::OnRequest(RequestCall& call) {
    // The request in `OnCommand` only asks for the change. This sets the box to the state that is
    // reported back.
    call.Answer(kEquipmentIsShown, [this](bool isShown) {
        if (!m_isOther) m_showBox->SetCheckState(isShown);
    });
}

// --- Drawing

void UIEquipWnd::OnProcess() {
    constexpr std::uint32_t kStep = 96;
    // Redraws an animated figure once 96 ms have passed since the last drawing: after a drawing at
    // 1000, the next is due at 1096. This applies to both kinds of window, so it comes before the
    // test of `m_isOther`.
    if (m_isAnimated && timeGetTime() - m_drawnAt >= kStep) Invalidate();
    const Equipment& equipment = g_session.m_equipment;
    // `m_height` is among the values because the buttons hang from the bottom edge. The test of
    // `m_isOther` must come first, since `PlaceButtons` uses buttons that the other window doesn't
    // have.
    if (m_isOther ||
        !m_shown.UpdateIfChanged(m_height, equipment.worn.Revision(), equipment.costume.Revision(),
                                 equipment.ammoIndex, g_session.m_inventory.Revision(),
                                 g_session.m_appearance, g_session.m_playerOption, g_session.m_playerJob))
        return;
    PlaceButtons();
    InvalidateAll();
}

void UIEquipWnd::OnDraw() {
    m_drawnAt = timeGetTime();
    DrawTitleBar(true, m_isOther ? FormatMsg(kTextEquipmentOf, g_session.m_viewedPlayer.name)
                                 : MsgStr(kTextEquipment));
    if (IsMinimized()) return;
    DrawBackground(kTitleHeight);
    FillBox(m_tabs->Width(), 34, m_width - m_tabs->Width(), 1, Rgb(0xc3, 0xc3, 0xc3));
    const int top = kTop + kTitleHeight;
    DrawBitmap(0, top, kFolder + (m_isOther ? "equipwin_bg.bmp" : "equipwin_bg2.bmp"), false);
    for (const SlotPlace& place : kPlaces) {
        // Unused elements of `m_marked` are -1, which matches no slot in `kPlaces`.
        if (std::ranges::find(m_marked, place.slot) != m_marked.end())
            DrawBitmap(place.isRight ? 248 : 4, GetIconY(place) + 7, kFolder + "item_invert.bmp");
    }
    if (m_tabs->GetCurTab() == kCostumeTab) {
        DrawBitmap(0, top, kFolder + "equipwin_costume.bmp");
        // This box covers part of the background, so it must be drawn before the items and the
        // figure.
        FillBox(176, kTop + 44, 103, 102, kWhite);
    }
    DrawItems();
    DrawPreview();
    if (m_isOther) return;
    DrawBitmap(0, m_height - GetBottomBarHeight(), kFolder + "equipwin_bg3.bmp");
    // Without the status window below, this window needs a lower border of its own.
    if (!m_hasStatus) FillBox(0, m_height - 1, m_width, 1, Rgb(0xc0, 0xc0, 0xc0));
    DrawBitmap(5, m_height - 17, kFolder + (m_hasStatus ? "viewoff.bmp" : "viewon.bmp"));
}

void UIEquipWnd::DrawItems() {
    for (const SlotPlace& place : kPlaces) {
        const ItemInfo item = GetItem(place.slot);
        if (item.IsEmpty() || item.count != 1) continue;
        DrawItemInfoIcon(GetIconX(place), GetIconY(place), item);
        // The names fit between the icons and the figure: the left ones reach from 33 to 103, and
        // the right ones from 172 to 242, before the icons at 251.
        DrawItemNameInWidth(place.isRight ? 172 : 33, GetIconY(place) + 7, kNameWidth, item);
    }
}

void UIEquipWnd::DrawPreview() {
    const ViewedPlayer& other = g_session.m_viewedPlayer;
    const PlayerAppearance& own = g_session.m_appearance;
    CharSlotDrawInfo figure;
    figure.x = m_width / 2 + 1;
    figure.y = m_height - GetBottomBarHeight() - 18;
    if (m_isOther) figure.sex = other.sex;
    figure.SetBody(m_isOther ? other.job : g_session.GetMountedJob(),
                   m_isOther ? other.bodyPalette : own.bodyPalette);
    const int head =
        figure.SetHead(m_isOther ? other.head : own.head, m_isOther ? other.headPalette : own.headPalette);
    // The gear and the robe come from `GetItem`, so the figure wears what the selected tab shows.
    figure.gears = {GetItem(kLowerHeadSlot).extraWord, GetItem(kMiddleHeadSlot).extraWord,
                    GetItem(kUpperHeadSlot).extraWord};
    // Needs the number that `SetHead` has returned, so the head must be set first.
    figure.SetGear(head);
    figure.robe = GetItem(kBackSlot).extraWord;
    // The result decides whether `OnProcess` keeps redrawing the window for the animation.
    m_isAnimated = DrawCharacter(*this, figure, m_madeAt, {.hasExtraParts = true});
}
