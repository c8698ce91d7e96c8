// Small windows that follow an actor on the screen: clickable signs, guild emblems, the word "Enemy", and
// gauges. The actor moves them (`world/actors/`).
#pragma once

#include <string>

#include "ui/window.h"

struct ChatRoomInfo;

// --- Signs

// A sign with a text of up to two lines. A tool tip shows the whole text.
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

// The sign of a chat room. A double click enters the room.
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

// The sign of a shop. A double click opens the shop. A vending shop that the player has chosen in the shop
// search is highlighted.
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
    bool m_isHighlighted = false;
};

// --- Marks above players: the emblem of their guild, and the word "Enemy"

// A guild's emblem. Nothing is drawn until the emblem's file has arrived from the server.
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
    std::uint32_t m_lastLook = 0;  // When the file was last looked for, in milliseconds.
};

// Shows the word "Enemy" above a player who fights for another side on this map.
class UIWordDisplayWnd : public UIWindow {
public:
    void FitToText();
    bool ShouldDoHitTest() const override { return false; }
    void OnDraw() override;
};

// --- Gauges

// The HP and SP of another character. Without SP, the HP bar takes the whole height.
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

// The HP and SP of the player or a companion. Reads the values through pointers, so it always shows the
// current ones.
class UIPlayerGage : public UIPcGage {
public:
    void SetHp(const int* hp, const int* maxHp);
    void SetSp(const int* sp, const int* maxSp);
    void OnProcess() override;

private:
    const int *m_hpSource = nullptr, *m_maxHpSource = nullptr, *m_spSource = nullptr,
              *m_maxSpSource = nullptr;
};

// The progress of something, for example of casting a skill.
class UIRechargeGage : public UIWindow {
public:
    void SetValue(int value, int maximum);
    bool ShouldDoHitTest() const override { return false; }
    void OnDraw() override;

private:
    int m_value = 0, m_maximum = 0;
};
