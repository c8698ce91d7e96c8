// The small windows that follow actors: signs to click, emblems and gauges.
#pragma once

#include <string>

#include "ui/window.h"

struct ChatRoomInfo;

// --- Signs. The actor moves them.

// A sign with a text of up to two lines; hovering it shows the whole text.
class UIActorSign : public UIWindow {
public:
    void OnDraw() override;
    void OnMouseShape(int x, int y) override;
    void OnMouseHover(int x, int y) override;

protected:
    void SetTitle(const std::string& title, int fontType);
    virtual TextColor GetSignColor() const = 0;

private:
    std::string m_title;
    int m_fontType = 0;
};

// A chat room, entered by a double click.
class UIChatRoomTitle : public UIActorSign {
public:
    void SetRoom(const ChatRoomInfo& room, int fontType);
    void OnLBtnDblClk(int x, int y) override;

protected:
    TextColor GetSignColor() const override;

private:
    int m_roomId = 0;
    bool m_isPrivate = false;
};

enum class ShopKind : int { Vending, BuyingStore };

// A shop, visited by a double click. A vending shop that was chosen in the shop search is lit.
class UIMerchantShopTitle : public UIActorSign {
public:
    explicit UIMerchantShopTitle(ShopKind kind) : m_kind(kind) {}
    void SetShop(const std::string& title, int fontType, int ownerId);
    void OnProcess() override;
    void OnLBtnDblClk(int x, int y) override;

protected:
    TextColor GetSignColor() const override;

private:
    ShopKind m_kind;
    int m_ownerId = 0;
    bool m_isLit = false;
};

// --- Marks. The actor moves them.

// A guild's emblem. The picture may come later.
class UIEmblemWnd : public UIWindow {
public:
    static constexpr int kSize = 24;
    void SetGuild(int guildId, int emblemVersion);
    bool ShouldDoHitTest() const override { return false; }
    void OnProcess() override;
    void OnDraw() override;

private:
    std::string m_fileName;
    bool m_hasFile = false;
    std::uint32_t m_lastLook = 0;  // milliseconds
};

// A word that marks a player of the other side.
class UIWordDisplayWnd : public UIWindow {
public:
    void FitToWord();
    bool ShouldDoHitTest() const override { return false; }
    void OnDraw() override;
};

// --- Gauges. The actor moves them.

// The points of another character. Without spell points the hit points have the whole height.
class UIPcGage : public UIWindow {
public:
    void SetHp(int hp, int maxHp);
    void SetSp(int sp, int maxSp);
    int GetHp() const { return m_hp; }
    bool ShouldDoHitTest() const override { return false; }
    void OnDraw() override;

private:
    int m_hp = 0, m_maxHp = 0, m_sp = 0, m_maxSp = 0;
};

// The points of the player or a companion, read where the session keeps them.
class UIPlayerGage : public UIPcGage {
public:
    void SetHp(const int* hp, const int* maxHp);
    void SetSp(const int* sp, const int* maxSp);
    void OnProcess() override;

private:
    const int *m_hpSource = nullptr, *m_maxHpSource = nullptr, *m_spSource = nullptr,
              *m_maxSpSource = nullptr;
};

// How far something has come, such as a spell.
class UIRechargeGage : public UIWindow {
public:
    void SetValue(int value, int maximum);
    bool ShouldDoHitTest() const override { return false; }
    void OnDraw() override;

private:
    int m_value = 0, m_maximum = 0;
};
