// The windows that hang over an actor: what it says, its shop and chat room, its bar, its guild's emblem.
#include <algorithm>

#include "core/service.h"
#include "platform/clock.h"
#include "session/companions.h"
#include "session/player_state.h"
#include "session/session.h"
#include "shell/client_info.h"
#include "shell/connection.h"
#include "shell/packet_lengths.h"
#include "ui/actor_windows.h"
#include "ui/balloon_text.h"
#include "ui/text_split.h"
#include "ui/window_mgr.h"
#include "world/map/world.h"
#include "world/objects/game_actor.h"
#include "world/objects/msg_effect.h"
#include "world/space/moments.h"

namespace {

// Opens, moves and closes the windows that belong to an actor: speech, titles, bars and guild
// signs. Each sits in a UIRef member that Open fills on first use and Release empties.
// ProcessChatBalloon moves the balloon, the titles and the cast bar to the actor's present place
// on the screen, and ends the balloon when its time is up. The gauge of points is placed by
// PlaceHp instead, and emblem and word windows rely on ActorHeads, which finds a head by actor id.
// ReleaseAttachments gives up all of these and the attached marks.
constexpr int kHeadHeight = 81;  // of 480 rows, at the scale of the actor
constexpr int kSignWidth = 140, kSignHeight = 34;

class ActorHeads : public ActorPlaces {
public:
    // The actor is looked up at each call, so no pointer to one that has gone is kept. On false, x
    // and y are left untouched.
    bool GetHead(int actorId, int& x, int& y) const override {
        const CGameActor* actor = FindActor(actorId);
        if (actor == nullptr || !actor->m_visible) return false;
        x = actor->m_screenX;
        y = actor->GetHeadY();
        return true;
    }
};

template <typename T>
void Release(UIRef<T>& window) {
    // Deletion is only posted, but the reference is emptied at once, so the next Open makes a new
    // window.
    g_windowMgr.PostDelete(window);
    window = {};
}

// Made when it is first needed.
template <typename T, typename... Arguments>
T* Open(UIRef<T>& window, int width, int height, Arguments... arguments) {
    // Size and arguments count only when the window is made; one that is open comes back
    // unchanged.
    if (window != nullptr) return window;
    T* opened = g_windowMgr.AddWindowBottom(std::make_unique<T>(arguments...));
    opened->Create(width, height);
    window = opened;
    return opened;
}

}  // namespace

int CGameActor::GetHeadY() const {
    // Rows count downwards, so the head lies at a smaller number: feet at 300, a scaled height of
    // 81 and a scale of 0.5 give 300 - 40 = 260.
    return m_screenY - static_cast<int>(m_screenScale * static_cast<float>(ScaleByScreenHeight(kHeadHeight)));
}

int CGameActor::GetFont() const { return IsPlayer() ? g_session.m_playerFont : m_font; }

// ---- What it says

void CGameActor::Say(const char* text, std::uint32_t color) {
    constexpr int kLineLength = 35;  // bytes
    if (text == nullptr || *text == '\0') return;
    // Further words reuse an open balloon and start its time anew.
    m_chatTime = timeGetTime();
    UITransBalloonText* balloon = Open(m_chatBalloon, 8, 8);
    balloon->SetFont(GetFont());
    balloon->SetText(text, kLineLength);
    if (color != 0) balloon->SetTextColor(color);
    PlaceBalloon();
}

void CGameActor::PlaceBalloon() {
    constexpr int kOverlap = 3;  // its frame may leave the screen
    const int width = m_chatBalloon->Width(), height = m_chatBalloon->Height();
    const auto keepInside = [](int place, int size, int screen) {
        // With a width of 100 on a screen of 800, x stays between -3 and 703. The lower limit is
        // applied last, so a balloon too large for the screen keeps its left or top edge in view.
        return std::max(std::min(place, screen - size + kOverlap), -kOverlap);
    };
    m_chatBalloon->Move(keepInside(m_screenX - width / 2, width, g_windowMgr.ScreenWidth()),
                        keepInside(GetHeadY() - height, height, g_windowMgr.ScreenHeight()));
}

// ---- Titles

void CGameActor::ShowRoom(const ChatRoomInfo& room) {
    // Copied first, because the title is given the address of the member; the record in the
    // message need not outlive the call.
    m_chatRoom = room;
    Open(m_chatRoomTitle, kSignWidth, kSignHeight)
        ->SendMsg(nullptr, kUISetData, PtrArg(&m_chatRoom), GetFont());
    PlaceSigns();
}

void CGameActor::ShowShop(int kind, const char* title) {
    const bool isVending = kind == UIMerchantShopTitle::kVending;
    (isVending ? m_shopName : m_buyShopName) = title;
    UIMerchantShopTitle* sign = Open(isVending ? m_shopTitle : m_buyShopTitle, kSignWidth, kSignHeight, kind);
    sign->SendMsg(nullptr, kUISetData, PtrArg(title), GetFont());
    sign->SendMsg(nullptr, kUISetNaid, m_gid);
    PlaceSigns();
}

void CGameActor::PlaceSigns() {
    const int x = m_screenX - kSignWidth / 2, y = GetHeadY();
    if (m_chatRoomTitle) m_chatRoomTitle->Move(x, y - 17);
    if (m_shopTitle) m_shopTitle->Move(x, y - 34);
    if (m_buyShopTitle) m_buyShopTitle->Move(x, y - 34);
}

// ---- The bar

void CGameActor::ShowCastBar(int milliseconds) {
    Open(m_rechargeGage, 60, 6);
    m_gaugeStartTime = timeGetTime();
    m_gaugeEndTime = m_gaugeStartTime + static_cast<std::uint32_t>(milliseconds);
    // Needs both times set, and puts the new bar in its place without waiting for the next tick.
    UpdateCastBar();
}

void CGameActor::HideCastBar() {
    constexpr int kBarDone = 0x2f1;
    Release(m_rechargeGage);
    if (!IsPlayer()) return;
    // The flag is cleared as it is read, so the packet goes out once however often the bar is
    // hidden. It consists of its number alone.
    if (std::exchange(g_session.m_status.reportsCastBar, false)) {
        const std::uint16_t packet = kBarDone;
        GetConnection()->SendPacket(GetPacketSize(kBarDone), &packet);
    }
}

void CGameActor::UpdateCastBar() {
    const std::uint32_t now = timeGetTime();
    if (MillisecondsBetween(m_gaugeEndTime, now) > 0) {
        // Hiding empties m_rechargeGage, so the return below is needed: the lines after it would
        // use a window that is gone.
        SendMsg(this, kActorHideCastBar);
        if (m_state == kStateCast) SetState(kStateStand);
        return;
    }
    // At least 1, so that a cast of no length doesn't give the bar a range of 0. From 1000 to
    // 3000, the time 1500 shows 500 of 2000.
    const int total = std::max(MillisecondsBetween(m_gaugeStartTime, m_gaugeEndTime), 1);
    m_rechargeGage->Move(m_screenX - 30, GetHeadY());
    m_rechargeGage->SetValue(std::min(total, MillisecondsBetween(m_gaugeStartTime, now)), total);
}

// ---- Its points

void CGameActor::ShowHp(int hp, int maxHp) {
    // For a servant hp and maxHp are not used; its gauge reads the session's own values.
    if (IsMyServant(m_gid)) {
        ShowServantPoints();
    } else {
        UIPcGage* gauge = Open(m_gauge, 60, 5);
        gauge->SetHp(hp, maxHp);
        gauge->SetSp(0, 0);
    }
    PlaceHp();
}

void CGameActor::ShowServantPoints() {
    // m_gauge may hold either kind of gauge. If the player's kind hangs there already, it has its
    // addresses and nothing is left to do.
    if (dynamic_cast<UIPlayerGage*>(m_gauge.Get()) != nullptr) return;
    HideHp();  // of the time before it was the player's
    // Open needs a reference of the exact window type, which m_gauge doesn't have; the result is
    // handed over at the end.
    UIRef<UIPlayerGage> opened;
    UIPlayerGage* gauge = Open(opened, 60, 9);
    const auto show = [gauge](const auto& points) {
        // Addresses, not values: the points in the session must live as long as the gauge.
        gauge->SetHp(&points.hp, &points.maxHp);
        gauge->SetSp(&points.sp, &points.maxSp);
    };
    if (IsMyHomunculus(m_gid))
        show(g_session.m_homun);
    else if (IsMyMercenary(m_gid))
        show(g_session.m_mer);
    else
        show(g_session.m_servant);
    m_gauge = gauge;
}

void CGameActor::HideHp() { Release(m_gauge); }

void CGameActor::PlaceHp() {
    constexpr int kBelowFeet = 12;  // of 480 rows, at the scale of the actor
    if (m_gauge == nullptr) return;
    const auto below = static_cast<float>(ScaleByScreenHeight(kBelowFeet)) * m_screenScale;
    m_gauge->Move(m_screenX - 30, m_screenY + static_cast<int>(below));
}

// ---- All of them, once a tick

void CGameActor::ProcessChatBalloon() {
    constexpr int kBalloonTime = 5000;  // milliseconds
    if (m_chatBalloon) {
        if (MillisecondsBetween(m_chatTime, timeGetTime()) < kBalloonTime)
            PlaceBalloon();
        else
            Release(m_chatBalloon);
    }
    PlaceSigns();
    // UpdateCastBar uses the bar without asking whether there is one, so it is asked here.
    if (m_rechargeGage) UpdateCastBar();
}

// ---- Guild and side

bool CGameActor::MayBearWindow() const {
    // Admins bear no such window for anyone. Other actors that are unseen bear one only if the
    // player's own account is an admin's.
    if (IsAdminAid(static_cast<std::uint32_t>(m_gid))) return false;
    const bool seesHidden = IsAdminAid(static_cast<std::uint32_t>(g_session.m_accountId));
    return seesHidden || (m_option & kOptionUnseen) == 0;
}

void CGameActor::ShowGuildEmblem() {
    const bool isShownHere = g_serviceType != 3 && g_serviceType != 8 && g_serviceType != 9;
    // An emblem window that is already open isn't told the guild again; LeaveGuild must release it
    // before another can show.
    if (!isShownHere || !IsGuildWar() || m_guildId == 0 || m_emblemWnd || !MayBearWindow()) return;
    // Static, so that the address handed over stays valid after this call.
    static const ActorHeads heads;
    SetActorPlaces(&heads);
    Open(m_emblemWnd, 1, 1)->SendMsg(nullptr, kUISetData, m_gid, m_guildId, m_emblemVersion);
}

void CGameActor::LeaveGuild() {
    // With the guild at 0, ShowGuildEmblem won't open the window again.
    m_guildId = m_emblemVersion = 0;
    Release(m_emblemWnd);
}

void CGameActor::ShowWord() {
    if (m_wordWnd || !MayBearWindow()) return;
    static const ActorHeads heads;
    SetActorPlaces(&heads);
    Open(m_wordWnd, 1, 1)->SendMsg(nullptr, kUISetData, m_gid);
}

void CGameActor::HideGuildSigns() {
    // The emblem is released only during a guild war, the word window in either case.
    if (IsGuildWar()) Release(m_emblemWnd);
    Release(m_wordWnd);
}

// ---- The end

void CGameActor::ReleaseAttachments() {
    Release(m_chatBalloon);
    Release(m_chatRoomTitle);
    Release(m_shopTitle);
    Release(m_buyShopTitle);
    Release(m_rechargeGage);
    Release(m_gauge);
    Release(m_emblemWnd);
    Release(m_wordWnd);
    m_attachedSprites = {};
    // The list is emptied before the marks are told, so a mark that answers with
    // kActorAttachedEnded can't change the one being walked through.
    for (CMsgEffect* mark : std::exchange(m_attachedList, {})) mark->SendMsg(this, kActorMasterGone);
}

bool CGameActor::OnSignMessage(int message, std::intptr_t p1, std::intptr_t p2) {
    switch (message) {
        case kActorSay: Say(ArgPtr(p1), static_cast<std::uint32_t>(p2)); return true;
        case kActorShowRoom: ShowRoom(*ArgPtr<const ChatRoomInfo>(p1)); return true;
        case kActorHideRoom: Release(m_chatRoomTitle); return true;
        case kActorShowShop: ShowShop(UIMerchantShopTitle::kVending, ArgPtr(p1)); return true;
        case kActorHideShop: Release(m_shopTitle); return true;
        case kActorShowBuyingStore: ShowShop(UIMerchantShopTitle::kBuyingStore, ArgPtr(p1)); return true;
        case kActorHideBuyingStore: Release(m_buyShopTitle); return true;
        case kActorShowCastBar: ShowCastBar(static_cast<int>(p1)); return true;
        // Not a plain Release like the other signs, since the end of the player's own bar may have
        // to be reported.
        case kActorHideCastBar: HideCastBar(); return true;
        default: return false;
    }
}
