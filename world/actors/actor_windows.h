// What hangs over an actor and below its feet: what it says, the titles of its room and shops, its bars, its
// guild's emblem.
#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "session/chat/chat_room.h"
#include "ui/colors.h"
#include "ui/window_ref.h"
#include "world/actors/actor_states.h"

class CGameActor;
class UIChatRoomTitle;
class UIEmblemWnd;
class UIMerchantShopTitle;
class UIPcGage;
class UIRechargeGage;
class UITransBalloonText;
class UIWordDisplayWnd;
enum class ShopKind : int;

// They are windows below all others, which go with the actor.
class ActorWindows {
public:
    explicit ActorWindows(CGameActor& actor);
    ~ActorWindows();
    ActorWindows(const ActorWindows&) = delete;
    ActorWindows& operator=(const ActorWindows&) = delete;

    void Process();          // once a tick
    void UpdatePositions();  // once a picture, when the actor's place on it is known

    void Say(const std::string& text, TextColor color = kNoColor);
    const UITransBalloonText* GetBalloon() const { return m_balloon; }

    // --- Titles. What they told is known for longer than they are shown.
    void ShowRoomTitle(const ChatRoomInfo& room);
    void HideRoomTitle();
    bool IsRoomTitleShown() const { return m_roomTitle != nullptr; }
    const ChatRoomInfo& GetRoom() const { return m_room; }
    void ShowShopTitle(ShopKind kind, const std::string& title);
    void HideShopTitle(ShopKind kind);
    bool IsShopTitleShown(ShopKind kind) const { return GetShop(kind).sign != nullptr; }
    const std::string& GetShopTitle(ShopKind kind) const { return GetShop(kind).title; }

    // --- Bars
    void ShowCastBar(int milliseconds, ActorState pose = kStateCast);  // that he casts in
    void HideCastBar();
    bool IsCastBarShown() const { return m_castBar != nullptr; }
    bool IsCastOver() const;
    int GetCastTime() const;  // milliseconds, from its beginning to its end
    // Of companions of the player's own the session knows the points.
    void ShowHpBar(int hp = 0, int maxHp = 0);
    void HideHpBar();
    UIPcGage* GetHpBar() const { return m_hpBar; }

    // --- Sides
    void ShowEmblem();  // of its guild, where it is to be seen
    void UpdateEmblem();
    void HideEmblem();
    bool IsEmblemShown() const { return m_emblem != nullptr; }
    void MarkEnemy();  // with the word of the other side
    void UnmarkEnemy();
    bool IsMarkedAsEnemy() const { return m_enemyWord != nullptr; }
    void HideEmblemAndEnemyMark();  // as long as it can't be seen

private:
    struct Shop {
        UIRef<UIMerchantShopTitle> sign;
        std::string title;
    };
    Shop& GetShop(ShopKind kind) { return m_shops[static_cast<std::size_t>(kind)]; }
    const Shop& GetShop(ShopKind kind) const { return m_shops[static_cast<std::size_t>(kind)]; }

    int GetFont() const;
    bool CanShowEmblemOrEnemyMark() const;
    void PlaceBalloon();
    void PlaceTitles();
    void PlaceHpBar();
    void PlaceAboveHead(UIWindow* mark);
    void UpdateCastBar();
    bool IsStillInCastPose() const;
    void ShowCompanionBar();

    CGameActor& m_actor;
    UIRef<UITransBalloonText> m_balloon;
    std::uint32_t m_spokeAt = 0;  // milliseconds
    UIRef<UIChatRoomTitle> m_roomTitle;
    ChatRoomInfo m_room;
    std::array<Shop, 2> m_shops;
    UIRef<UIRechargeGage> m_castBar;
    std::uint32_t m_castBegin, m_castEnd;  // as statuses are timed
    ActorState m_castPose = kStateCast;
    std::uint32_t m_castPoseAt = 0;  // as motions are
    UIRef<UIPcGage> m_hpBar;
    UIRef<UIEmblemWnd> m_emblem;
    UIRef<UIWordDisplayWnd> m_enemyWord;
};
