// What hangs over an actor and below its feet: what it says, the titles of its room and shops, its bars, its
// guild's emblem.
#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "session/chat/chat_room.h"
#include "ui/colors.h"
#include "ui/window_ref.h"
#include "world/actors/actor_words.h"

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
class ActorSigns {
public:
    explicit ActorSigns(CGameActor& actor);
    ~ActorSigns();
    ActorSigns(const ActorSigns&) = delete;
    ActorSigns& operator=(const ActorSigns&) = delete;

    void Process();  // once a tick
    void Place();    // once a picture, when the actor's place on it is known

    void Say(const std::string& text, TextColor color = kNoColor);
    const UITransBalloonText* Balloon() const { return m_balloon; }

    // --- Titles. What they told is known for longer than they are shown.
    void ShowRoom(const ChatRoomInfo& room);
    void HideRoom();
    bool ShowsRoom() const { return m_roomTitle != nullptr; }
    const ChatRoomInfo& Room() const { return m_room; }
    void ShowShop(ShopKind kind, const std::string& title);
    void HideShop(ShopKind kind);
    bool ShowsShop(ShopKind kind) const { return ShopOf(kind).sign != nullptr; }
    const std::string& ShopTitle(ShopKind kind) const { return ShopOf(kind).title; }

    // --- Bars
    void ShowCastBar(int milliseconds, ActorState pose = kStateCast);  // that he casts in
    void HideCastBar();
    bool ShowsCastBar() const { return m_castBar != nullptr; }
    bool IsCastOver() const;
    int CastTime() const;  // milliseconds, from its beginning to its end
    // Of companions of the player's own the session knows the points.
    void ShowHp(int hp = 0, int maxHp = 0);
    void HideHp();
    UIPcGage* HpBar() const { return m_hpBar; }

    // --- Sides
    void ShowEmblem();  // of its guild, where it is to be seen
    void UpdateEmblem();
    void HideEmblem();
    bool ShowsEmblem() const { return m_emblem != nullptr; }
    void MarkEnemy();  // with the word of the other side
    void UnmarkEnemy();
    bool IsMarkedAsEnemy() const { return m_enemyWord != nullptr; }
    void HideSides();  // as long as it can't be seen

private:
    struct Shop {
        UIRef<UIMerchantShopTitle> sign;
        std::string title;
    };
    Shop& ShopOf(ShopKind kind) { return m_shops[static_cast<std::size_t>(kind)]; }
    const Shop& ShopOf(ShopKind kind) const { return m_shops[static_cast<std::size_t>(kind)]; }

    int GetFont() const;
    bool MayBearWindow() const;
    void PlaceBalloon();
    void PlaceTitles();
    void PlaceHpBar();
    void PlaceMark(UIWindow* mark);
    void UpdateCastBar();
    bool IsInCastPose() const;
    void ShowServantPoints();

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
