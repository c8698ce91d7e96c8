// The trade with another player. The player's offer is on the left, the partner's on the right. When both
// have locked their offers, each of them can conclude the trade. The session contains only the items and the
// zeny that the server has accepted.
#pragma once

#include <string>
#include <vector>

#include "session/items/item_list.h"
#include "ui/change_detector.h"
#include "ui/frame_window.h"

class StateArchive;
class UIEditCtrl;

class UIExchangeWnd : public UIFrameWnd {
public:
    static constexpr int kIdTrade = 174;

    void DragAndDrop(int x, int y, const DragRecord& drag) override;
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnRBtnDown(int x, int y) override;
    void OnMouseHover(int x, int y) override;
    void OnWheel(int) override {}
    void OnCommand(const UICommand& command) override;
    void OnKeyCommand(UIKey key) override;
    void OnRequest(RequestCall& call) override;
    std::vector<std::uint8_t> GetReplayData() override;
    void RestoreReplayData(std::span<const std::uint8_t> state) override;

private:
    struct Side {
        int left;
        // The items and zeny that are shown. At the end of the trade, the player's own offer stays visible
        // here, although the session's list is already empty.
        ItemList items = {};
        int zeny = 0;
        bool isLocked = false;
    };

    void OfferDraggedItem();
    void Lock();
    void Conclude();
    void HideZenyTextBox();
    void UpdateShownButtons();
    void SerializeState(StateArchive& archive);
    void DrawSide(const Side& side);
    std::string GetPartnerText() const;
    ItemInfo GetItemAt(int x, int y) const;

    Side m_own{4}, m_partner{283};
    ChangeDetector<std::uint32_t, std::uint32_t, int, int, bool, bool> m_shown;
    UIWindow *m_ok = nullptr, *m_trade = nullptr;
    UIEditCtrl* m_zeny = nullptr;  // Null after the player's offer was locked.
    std::string m_partnerName;
    int m_partnerId = 0;
    std::int16_t m_partnerLevel = 0;
    PendingRequest<Repeat::IsFree> m_lock, m_cancel;
    // Whether the player has pressed "Trade". The trade is done when the partner has pressed it, too.
    bool m_isTradePressed = false;
    bool m_takesScreenshot = false;
};
