// Shows the equipment of a character in its slots, and the character that wears it. There are two such
// windows: the player's own, in which they change their equipment, and one for the equipment that another
// player shows.
#pragma once

#include <array>

#include "session/character/player_state.h"
#include "session/items/item_info.h"
#include "ui/change_detector.h"
#include "ui/frame_window.h"

class UIBitmapButton;
class UICheckBox;
class UITabControl;

class UIEquipWnd : public UIFrameWnd {
public:
    explicit UIEquipWnd(bool isOther);

    void Move(int x, int y) override;
    void Resize(int width, int height) override;
    void DragAndDrop(int x, int y, const DragRecord& drag) override;
    void UseLayout(WndInfo& layout) override;
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnLBtnDblClk(int x, int y) override;
    void OnMouseMove(int x, int y) override;
    void OnMouseHover(int x, int y) override;
    void OnMouseLeave() override { MarkSlots({-1, -1, -1}); }
    void OnLBtnUp(int x, int y) override;
    void OnRBtnDown(int x, int y) override;
    void OnCommand(const UICommand& command) override;
    void OnTab(int) override { Invalidate(); }
    void OnRequest(RequestCall& call) override;

private:
    // The slots that one item occupies, at most three. Unused elements are -1.
    using Slots = std::array<int, 3>;

    void AddOwnControls();
    ItemInfo GetItem(int slot) const;
    int GetSlotAt(int x, int y) const;  // Returns -1 if there is no slot at this position.
    void MarkSlots(const Slots& slots);
    void PlaceButtons();
    // Asks the server to take away the falcon, the mount or the cart, whichever the player has.
    void Release();
    void ToggleStatusWindow();
    void ToggleCart();
    void PlaceStatusWindow();
    void DrawItems();
    void DrawPreview();
    int GetBottomBarHeight() const { return m_isOther ? 0 : 20; }

    const bool m_isOther;
    UIBitmapButton *m_releaseButton = nullptr, *m_cartButton = nullptr;
    UICheckBox* m_showBox = nullptr;
    UITabControl* m_tabs = nullptr;
    Slots m_marked{-1, -1, -1};  // The slots into which the dragged item would go.
    bool m_hasStatus = true;     // Whether the status window hangs below this window.
    // When the window was created, in milliseconds. The animation of headgear starts at this time.
    std::uint32_t m_madeAt;
    std::uint32_t m_drawnAt = 0;
    bool m_isAnimated = false;  // Whether the character wears animated headgear.
    // What the buttons and the drawing depend on: the window's height, the revisions of the worn items and of
    // the costumes, the ammunition, the revision of the inventory that holds it, and the player's appearance,
    // options (cart, falcon, mount) and job.
    ChangeDetector<int, std::uint32_t, std::uint32_t, int, std::uint32_t, PlayerAppearance, std::uint32_t,
                   int>
        m_shown;
};
