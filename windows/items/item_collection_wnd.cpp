/*
 * Shows the details of one item: picture, name, description, pet data and cards, with a second
 * window for the large image of a card. `ShowItemInfo` obtains the window and calls `Show`, which
 * keeps a copy of the item, sets the height and buttons and fills the text; drawing and mouse
 * input then work from that copy. The height also tells whether the card strip exists. A right
 * click on a card opens another window of the same class, filled with an item made from the card's
 * ID.
 */
#include "windows/items/item_collection_wnd.h"

#include <algorithm>
#include <tuple>

#include "core/file.h"
#include "core/service.h"
#include "core/text_table.h"
#include "platform/clock.h"
#include "render/texts/language.h"
#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "session/companions/pet_tables.h"
#include "session/items/item_list.h"
#include "session/items/item_pictures.h"
#include "session/items/item_rules.h"
#include "session/items/item_tables.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/chat.h"
#include "ui/controls/button.h"
#include "ui/controls/list_box.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "windows/companions/companion_texts.h"
#include "windows/items/item_notices.h"
#include "windows/npc/book_wnd.h"

namespace {

constexpr int kHeight = 120, kHeightWithCards = 149;
constexpr int kSlotStep = 25, kSlotLeft = 4, kSlotFromBottom = 26;
constexpr int kCards = 4;
constexpr int kIdPicture = 194, kIdRead = 231, kIdAutoRead = 232;
constexpr std::uint32_t kAnimationStep = 100;  // In milliseconds.

bool CanHoldCards(const ItemInfo& item) {
    return !item.IsPetItemId() && item.IsEquipType() && !item.IsCraftedOrNamed();
}

// Both widths passed in, 32 and 26, shrink to 24, but only in the Indonesian service and only
// while there is no charset code.
int GetMaxLineBytes(int usual) {
    constexpr int kServiceWithWideLetters = kIndonesianService, kNarrow = 24;
    return g_serviceType == kServiceWithWideLetters && MakeCharsetCode().empty() ? kNarrow : usual;
}

// The Korean text has a line more than the other, because only it tells whether the pet was
// renamed.
std::vector<std::string> DescribePet(const PetInfo& pet) {
    const auto line = [](TextId label, const std::string& value) { return MsgStr(label) + (" : " + value); };
    if (!CanShowKorean())
        return {pet.name, line(kTextLevel, std::to_string(pet.level)),
                line(kTextHunger, GetFullnessText(pet.hunger)),
                line(kTextIntimacy, GetIntimacyText(pet.intimacy, kOfPet)),
                line(kTextAccessory, MsgStr(pet.accessory != 0 ? kTextWorn : kTextNone))};
    return {pet.name,
            pet.isRenamed ? "이름 변경됨" : "이름 변경되지않음",
            "레벨 : " + std::to_string(pet.level),
            "만복도 : " + GetPetHungerText(pet.hunger),
            "친밀도 : " + GetPetIntimacyText(pet.intimacy),
            pet.accessory != 0 ? "악세사리 : 장착됨" : "악세사리 : 장착안됨"};
}

std::string GetBookPath(const ItemInfo& item) { return GetLocalizedPath("book\\" + item.itemName + ".txt"); }

}  // namespace

UIItemCollectionWnd::UIItemCollectionWnd() { m_isDraggedByTitleOnly = true; }

void UIItemCollectionWnd::OnCreate(int width, int height) {
    m_text = NewChild<UITextViewer>(91, 31, width - 98, height - 40);
    AddCloseButton("ESC");
    m_pictureButton = AddBitmapButton(this, kIdPicture, 6, 6, "유저인터페이스\\btn_view");
    // The button starts at 1 by 1 because its size is known only once the sprite and action are
    // set. The lower limit of 1 keeps it from getting an empty size.
    const auto addReadButton = [this](int x, int id, TextId toolTip) {
        auto* const button = NewChild<UISpriteButton>(x, 6, 1, 1);
        button->SetSpriteName("book\\책읽기.spr");
        button->SetActName("book\\책읽기.act");
        button->Resize(std::max(1, button->GetSpriteWidth()), std::max(1, button->GetSpriteHeight()));
        button->SetId(id);
        button->SetToolTip(MsgStr(toolTip));
        return button;
    };
    m_readButton = addReadButton(6, kIdRead, kTextReadBook);
    // Stands directly to the right of the first button, so that one must have its final width by
    // now.
    m_autoReadButton = addReadButton(6 + m_readButton->Width(), kIdAutoRead, kTextReadBookAloud);
}

void UIItemCollectionWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdPicture) OpenPicture();
    if (command.id == kIdRead || command.id == kIdAutoRead) OpenBook(command.id == kIdAutoRead);
    UIFrameWnd::OnCommand(command);
}

// The pet must arrive after `Show`, which discards the previous one. The whole text is then built
// again with the pet's lines in it.
void UIItemCollectionWnd::OnRequest(RequestCall& call) {
    call.Answer(kShowPetInEgg, [this](const PetInfo& pet) {
        m_pet = pet;
        FillDescription();
    });
}

// --- Content

void UIItemCollectionWnd::Show(const ItemInfo& item, bool isOffer) {
    // Two items count as the same if these fields match, even if their amounts differ. The tuple
    // holds references, so the comparison copies nothing and must take place before `m_item` is
    // overwritten.
    const auto looks = [](const ItemInfo& shown) {
        return std::tie(shown.itemName, shown.binding, shown.cards, shown.identified, shown.refineLevel);
    };
    const bool isSame = looks(m_item) == looks(item);
    // Asking for the same item again closes the window. An offer stays open and is filled again.
    if (isSame && !isOffer) return g_windowMgr.PostDelete(this);
    m_pet.reset();
    m_item = item;
    // An unidentified item gets the low window even if it could hold cards, so its card strip is
    // neither drawn nor clickable.
    const int height = item.identified && CanHoldCards(item) ? kHeightWithCards : kHeight;
    if (height != m_height) Resize(m_width, height);
    UpdateShownButtons(isOffer);
    FillDescription();
    auto* const strength = g_windowMgr.GetWindow<UIItemParamChangeDisplayWnd>(kItemParamChangeDisplayWnd);
    if (isOffer && strength != nullptr) strength->CompareWith(item.GetItemId());
}

void UIItemCollectionWnd::UpdateShownButtons(bool isOffer) {
    const bool isCard = IsCardItem(m_item.GetItemId());
    m_pictureButton->SetShow(isCard && !isOffer);
    // Searches by item ID, so a book shown from elsewhere can be read as long as the player's
    // inventory has one like it.
    const bool isHeld = g_session.m_inventory.FindByItemId(m_item.GetItemId()) != nullptr;
    const bool isBook = isHeld && IsBookItem(m_item.GetItemId());
    m_readButton->SetShow(isBook);
    m_autoReadButton->SetShow(isBook);
    // `OnProcess` redraws the button only while this is set.
    m_autoReadButton->SetAnimated(isBook);
}

// Starts from an empty list, so it can run again for the same item. The order is expiry time, pet,
// description; an expiry time of 0 adds no line.
void UIItemCollectionWnd::FillDescription() {
    constexpr int kExpiryWidth = 32, kTextWidth = 26;
    m_text->ClearItems();
    const auto add = [this](const std::string& line, int width) {
        m_text->AddText(MakeCharsetCode() + line, GetMaxLineBytes(width));
    };
    if (m_item.expirationTime != 0)
        add(FormatMsg(kTextExpiresAt, FormatMsgTime(kTextDayAndTime, m_item.expirationTime)), kExpiryWidth);
    if (m_pet) {
        for (const std::string& line : DescribePet(*m_pet)) add(line, kTextWidth);
    }
    for (const std::string& line : m_item.GetDescription()) add(line, kTextWidth);
    Invalidate();
    g_windowMgr.MoveToTop(this);
}

void UIItemCollectionWnd::OnProcess() {
    const std::uint32_t now = timeGetTime();
    // Redraws only after more than 100 ms; at exactly 100 it still waits.
    if (!m_autoReadButton->IsAnimated() || now - m_lastStep <= kAnimationStep) return;
    m_lastStep = now;
    m_autoReadButton->Invalidate();
}

// --- Card images and books

void UIItemCollectionWnd::OpenPicture() {
    if (auto* picture = g_windowMgr.MakeWindow<UICardItemIllustWnd>(kCardItemIllustWnd))
        picture->Show(m_item.itemName, m_item.identified);
}

void UIItemCollectionWnd::OpenBook(bool isReadAloud) {
    // The temporary file only tests whether the book can be opened, and is gone before the book
    // window is made.
    if (!CFile().Open(GetBookPath(m_item).c_str())) {
        Report(CanShowKorean() ? "책이 없습니다" : "There is no such book.", kRefusalColor);
    } else if (auto* book = g_windowMgr.MakeWindow<UIBookWnd>(kBookWnd)) {
        book->Open(m_item.itemName, isReadAloud);
    }
}

// --- Cards in the item

int UIItemCollectionWnd::CountCardSlots() const {
    // Equipment shows all four places, even if it has fewer real slots. For other items the clamp
    // keeps the index into `cards` from 0 to 3.
    return CanHoldCards(m_item) ? kCards : std::clamp(m_item.GetSlotCount(), 0, kCards);
}

// Returns -1 for an empty place too, so callers can use the slot's card without another check.
// With a height of 149 the strip reacts from y = 124; x = 4 to 27 is slot 0, and x = 28 begins
// slot 1.
int UIItemCollectionWnd::GetCardAt(int x, int y) const {
    if (m_height <= kHeight || m_item.IsPetItemId() || y <= m_height - kSlotFromBottom) return -1;
    const int slot = x <= 3 ? -1 : (x - 3) / kSlotStep;
    if (slot < 0 || slot >= CountCardSlots()) return -1;
    return IsCardItem(m_item.cards[slot]) ? slot : -1;
}

ItemInfo UIItemCollectionWnd::MakeCard(int slot) const {
    ItemInfo card;
    card.type = kCardItem;
    card.SetItemId(m_item.cards[slot]);
    card.identified = true;
    return card;
}

void UIItemCollectionWnd::OnMouseHover(int x, int y) {
    const int slot = GetCardAt(x, y);
    CMode* const mode = g_modeMgr.GetCurrent();
    if (slot < 0 || mode == nullptr) return;
    // Snaps the balloon to the slot's left edge, 24 pixels above the icons, so it doesn't follow
    // the mouse within a slot.
    x = slot * kSlotStep + kSlotLeft;
    y = m_height - 50;
    GetGlobalCoor(x, y);
    mode->ShowBalloonText(MakeCard(slot).GetItemFullName(), x, y,
                          slot < m_item.GetSlotCount() ? kWhite : GetItemNameColor(m_item));
}

void UIItemCollectionWnd::OnRBtnDown(int x, int y) {
    const int slot = GetCardAt(x, y);
    if (slot < 0) return;
    // A card beyond the item's real slots is shown as an offer: it gets no picture button, and a
    // second click doesn't close its window.
    if (auto* window = g_windowMgr.MakeWindow<UIItemCollectionWnd>(kCombinedCardItemCollectionWnd))
        window->Show(MakeCard(slot), slot >= m_item.GetSlotCount());
}

// --- Drawing

void UIItemCollectionWnd::OnDraw() {
    DrawBitmap(0, 0, "유저인터페이스\\basic_interface\\collection_bg.bmp");
    if (m_item.itemName.empty()) return;
    DrawBitmap(10, 11, "유저인터페이스\\collection\\" + m_item.GetResName() + ".bmp");
    constexpr int kNameLeft = 90;
    const int room = m_width - kNameLeft - 12;
    // A name that doesn't fit between x = 90 and the right margin of 12 is drawn by the function
    // that is given the available width.
    if (GetTextWidth(m_item.GetItemFullName()) < room)
        DrawItemName(kNameLeft, 10, m_item, m_item.identified ? kBlack : Rgb(0x80, 0x80, 0x80));
    else
        DrawItemNameInWidth(kNameLeft, 10, room, m_item);
    if (m_height > kHeight) DrawCards();
}

void UIItemCollectionWnd::DrawCards() {
    DrawSysBox(0, kHeight, m_width, kHeightWithCards - kHeight);
    const int y = m_height - kSlotFromBottom;
    for (int slot = 0; slot < CountCardSlots(); ++slot) {
        const int x = kSlotLeft + slot * kSlotStep;
        const int card = m_item.cards[slot];
        if (card != 0) {
            DrawItemIcon(x, y, std::to_string(card), false);
        } else {
            // With two real slots and no cards, places 0 and 1 look empty and places 2 and 3
            // disabled.
            const bool isSlot = slot < m_item.GetSlotCount();
            DrawBitmap(
                x, y,
                isSlot ? "유저인터페이스\\empty_card_slot.bmp" : "유저인터페이스\\disable_card_slot.bmp");
        }
    }
}

void ShowItemInfo(const ItemInfo& item, bool isOffer) {
    if (auto* window = g_windowMgr.MakeWindow<UIItemCollectionWnd>(kItemCollectionWnd))
        window->Show(item, isOffer);
}

// --- Large image of a card

void UICardItemIllustWnd::OnCreate(int, int) { AddCloseButton(); }

// Closes the window if the ID isn't a card's, or if this card is already shown, so the picture
// button works as a switch.
void UICardItemIllustWnd::Show(const std::string& cardId, bool isIdentified) {
    const int id = TokenToInt(cardId);
    if (!IsCardItem(id) || cardId == m_card.itemName) return g_windowMgr.PostDelete(this);
    m_card.itemName = cardId;
    m_card.identified = isIdentified;
    m_picture = "유저인터페이스\\cardBmp\\" + GetCardTableEntry(id).illustName + ".bmp";
    Invalidate();
    g_windowMgr.MoveToTop(this);
}

void UICardItemIllustWnd::OnDraw() {
    DrawTitleBar(false, {});
    // Until `Show` has chosen a picture, there is only the title bar.
    if (m_picture.empty()) return;
    DrawBitmap(0, kTitleHeight, m_picture, false);
    DrawItemName(10, 3, m_card);
}
