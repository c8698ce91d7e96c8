// Shows the details of one item: its image, name, description and cards, when it expires, and for a pet's egg
// the pet in it. It has nothing to do with a collection. Books can be read from here. Showing the same item
// again closes the window. A right click on a card of the item opens the card in a second window of this
// kind, so that the player can read both side by side.
#pragma once

#include <optional>

#include "session/companions/companions.h"
#include "session/items/item_info.h"
#include "ui/frame_window.h"

class UIBitmapButton;
class UISpriteButton;
class UITextViewer;

class UIItemCollectionWnd : public UIFrameWnd {
public:
    UIItemCollectionWnd();
    // Set `isOffer` if the player has selected the item in a list of goods. Then the window stays open even
    // if it already shows this item.
    void Show(const ItemInfo& item, bool isOffer);

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnMouseHover(int x, int y) override;
    void OnRBtnDown(int x, int y) override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;

private:
    void FillDescription();
    void UpdateShownButtons(bool isOffer);
    void OpenPicture();
    void OpenBook(bool isReadAloud);
    void DrawCards();
    // Returns how many slots are drawn. Equipment always has four; those that the item lacks are drawn as
    // unusable.
    int CountCardSlots() const;
    // Returns the slot of the card at this position, or -1 if there is none.
    int GetCardAt(int x, int y) const;
    ItemInfo MakeCard(int slot) const;

    UITextViewer* m_text = nullptr;
    UIBitmapButton* m_pictureButton = nullptr;
    UISpriteButton *m_readButton = nullptr, *m_autoReadButton = nullptr;
    // When the animation of `m_autoReadButton` was last redrawn, in milliseconds.
    std::uint32_t m_lastStep = 0;
    ItemInfo m_item;
    std::optional<PetInfo> m_pet;  // The pet in the egg, once the server has sent it.
};

// Opens the window with the item's details, or closes it if it already shows this item. Set `isOffer` if the
// player has selected the item in a list of goods. Then the window is never closed, and the item is compared
// with the player's equipment.
void ShowItemInfo(const ItemInfo& item, bool isOffer = false);

// Shows the large image of a card.
class UICardItemIllustWnd : public UIFrameWnd {
public:
    void Show(const std::string& cardId, bool isIdentified);

    void OnCreate(int width, int height) override;
    void OnDraw() override;

private:
    ItemInfo m_card;
    std::string m_picture;
};
