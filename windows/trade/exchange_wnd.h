// The trade with another player: what he offers on the left, the partner's offer on the right. Once both have
// locked theirs, each can conclude the trade. What is offered stands in the session, as the server has
// accepted it.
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
        ItemList items = {};  // and the zeny: as they are shown
        int zeny = 0;
        bool isLocked = false;
    };

    void OfferDraggedItem();
    void Lock();
    void Conclude();
    void HideZenyTextBox();
    void PlaceButtons();
    void SerializeState(StateArchive& archive);
    void DrawSide(const Side& side);
    std::string GetPartnerText() const;
    ItemInfo GetItemAt(int x, int y) const;

    Side m_own{4}, m_partner{283};
    ChangeDetector<std::uint32_t, std::uint32_t, int, int, bool, bool> m_shown;
    UIWindow *m_ok = nullptr, *m_trade = nullptr;
    UIEditCtrl* m_zeny = nullptr;  // null as soon as the player's side is locked
    std::string m_partnerName;
    int m_partnerId = 0;
    std::int16_t m_partnerLevel = 0;
    PendingRequest<Repeat::IsFree> m_lock, m_cancel;
    bool m_isTradePressed = false;  // what follows is up to the partner
    bool m_takesPicture = false;
};
