// Tells all about one item: its picture, name, description and cards, when it expires, and of a pet's egg who
// is in it. Books can be read from here. A second look at the same item closes the window. The right button
// opens a card of the item in a window of the same kind, so that both can be read side by side.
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
    void Show(const ItemInfo& item, bool isOffer);  // `isOffer`: it is offered somewhere

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnMouseHover(int x, int y) override;
    void OnRBtnDown(int x, int y) override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;

private:
    void FillDescription();
    void PlaceButtons(bool isOffer);
    void OpenPicture();
    void OpenBook(bool isReadAloud);
    void DrawCards();
    int CountCardSlots() const;         // that are shown: also those that the item doesn't have
    int GetCardAt(int x, int y) const;  // the slot of a card; -1: none is there
    ItemInfo MakeCard(int slot) const;

    UITextViewer* m_text = nullptr;
    UIBitmapButton* m_pictureButton = nullptr;
    UISpriteButton *m_readButton = nullptr, *m_autoReadButton = nullptr;
    std::uint32_t m_lastStep = 0;  // of the animation of `m_autoReadButton`
    ItemInfo m_item;
    std::optional<PetInfo> m_pet;  // in the egg
};

// Opens it with the item; `isOffer`: it is offered somewhere.
void ShowItemInfo(const ItemInfo& item, bool isOffer = false);

// The large picture of a card.
class UICardItemIllustWnd : public UIFrameWnd {
public:
    void Show(const std::string& cardId, bool isIdentified);

    void OnCreate(int width, int height) override;
    void OnDraw() override;

private:
    ItemInfo m_card;
    std::string m_picture;
};
