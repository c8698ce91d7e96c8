// The small windows that follow actors: titles to click, emblems and gauges. Whoever follows the actor moves
// them.
#pragma once

#include <string>

#include "ui/window.h"

// A chat room to enter. `kUISetData` takes its text and font number, `kUISetNaid` the actor.
class UIChatRoomTitle : public UIWindow {
public:
    void OnDraw() override;
    void OnMouseShape(int x, int y) override;
    void OnMouseHover(int x, int y) override;  // shows the whole title
    void OnLBtnDblClk(int x, int y) override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

protected:
    std::string m_title;
    int m_fontType = 0;
    int m_actorId = 0;
};

// A shop to visit. Lit while the player has chosen it.
class UIMerchantShopTitle : public UIChatRoomTitle {
public:
    enum Kind { kVending = 0, kBuyingStore = 1 };

    explicit UIMerchantShopTitle(int kind) : m_kind(kind) {}
    void OnDraw() override;
    void OnLBtnDblClk(int x, int y) override;

private:
    int m_kind;
};

// A guild's emblem. `kUISetData`: actor, guild, version.
class UIEmblemWnd : public UIWindow {
public:
    bool ShouldDoHitTest() const override { return false; }
    void OnDraw() override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    int m_actorId = 0, m_guildId = 0, m_version = 0;
};

// The title of an actor in words. `kUISetData`: actor.
class UIWordDisplayWnd : public UIWindow {
public:
    bool ShouldDoHitTest() const override { return false; }
    void OnDraw() override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    int m_actorId = 0;
};

// The hit points of another character.
class UIPcGage : public UIWindow {
public:
    void SetHp(int hp, int maxHp);
    void SetSp(int sp, int maxSp);
    bool ShouldDoHitTest() const override { return false; }
    void OnDraw() override;

private:
    int m_hp = 0, m_maxHp = 0, m_sp = 0, m_maxSp = 0;
};

// The points of the player or a companion, read where the session keeps them.
class UIPlayerGage : public UIWindow {
public:
    void SetHp(const int* hp, const int* maxHp);
    void SetSp(const int* sp, const int* maxSp);
    bool ShouldDoHitTest() const override { return false; }
    void OnProcess() override;
    void OnDraw() override;

private:
    const int *m_hp = nullptr, *m_maxHp = nullptr, *m_sp = nullptr, *m_maxSp = nullptr;
    int m_drawn[4] = {};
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
