// The windows that follow an actor: its chat balloon, the titles of its chat room and shops, its bars, and
// the emblem of its guild.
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

// These windows lie below all others, and are closed together with the actor.
class ActorWindows {
public:
    explicit ActorWindows(CGameActor& actor);
    ~ActorWindows();
    ActorWindows(const ActorWindows&) = delete;
    ActorWindows& operator=(const ActorWindows&) = delete;

    void Process();          // Call this once per tick.
    void UpdatePositions();  // Call this once per frame, when the actor's position on the screen is known.

    void Say(const std::string& text, TextColor color = kNoColor);
    const UITransBalloonText* GetBalloon() const { return m_balloon; }

    // --- Titles. Their texts are kept after the titles are hidden.
    void ShowRoomTitle(const ChatRoomInfo& room);
    void HideRoomTitle();
    bool IsRoomTitleShown() const { return m_roomTitle != nullptr; }
    const ChatRoomInfo& GetRoom() const { return m_room; }
    void ShowShopTitle(ShopKind kind, const std::string& title);
    void HideShopTitle(ShopKind kind);
    bool IsShopTitleShown(ShopKind kind) const { return GetShop(kind).sign != nullptr; }
    const std::string& GetShopTitle(ShopKind kind) const { return GetShop(kind).title; }

    // --- Bars. The cast bar is full after `milliseconds`. `pose` is the state in which the actor casts.
    void ShowCastBar(int milliseconds, ActorState pose = kStateCast);
    void HideCastBar();
    bool IsCastBarShown() const { return m_castBar != nullptr; }
    bool IsCastOver() const;
    int GetCastTime() const;  // Returns the duration of the whole cast in milliseconds.
    // For the player's own companions the arguments are ignored, because the session knows their HP and SP.
    void ShowHpBar(int hp = 0, int maxHp = 0);
    void HideHpBar();
    UIPcGage* GetHpBar() const { return m_hpBar; }

    // --- The guild emblem and the enemy mark
    void ShowEmblem();  // Does nothing outside guild wars.
    void UpdateEmblem();
    void HideEmblem();
    bool IsEmblemShown() const { return m_emblem != nullptr; }
    void MarkEnemy();  // Shows a word that marks the actor as an enemy.
    void UnmarkEnemy();
    bool IsMarkedAsEnemy() const { return m_enemyWord != nullptr; }
    void HideEmblemAndEnemyMark();  // Call this when the actor becomes invisible.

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
    std::uint32_t m_spokeAt = 0;  // In milliseconds.
    UIRef<UIChatRoomTitle> m_roomTitle;
    ChatRoomInfo m_room;
    std::array<Shop, 2> m_shops;
    UIRef<UIRechargeGage> m_castBar;
    std::uint32_t m_castBegin, m_castEnd;  // When the cast begins and ends, in milliseconds of `GetGameTime`.
    ActorState m_castPose = kStateCast;
    // The same moment as `m_castBegin`, but in milliseconds of `timeGetTime`. This allows a comparison with
    // `m_motionStartTime`.
    std::uint32_t m_castPoseAt = 0;
    UIRef<UIPcGage> m_hpBar;
    UIRef<UIEmblemWnd> m_emblem;
    UIRef<UIWordDisplayWnd> m_enemyWord;
};
