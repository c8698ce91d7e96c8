/*
 * Opens, moves and closes the small windows that go with one actor. A window exists only while its
 * sign is shown, so an empty reference means that the sign is hidden. The methods that show a sign
 * open its window through `Open`, and the ones that hide it call `Release`. `Process` ends what
 * has run out of time, which is the balloon and the cast bar, while `Place` moves the open windows
 * to the actor's current place on the screen.
 */
#include "world/actors/actor_signs.h"

#include <algorithm>

#include "core/moments.h"
#include "core/service.h"
#include "platform/clock.h"
#include "session/character/job_kind.h"
#include "session/character/player_state.h"
#include "session/companions/companions.h"
#include "session/neighbours.h"
#include "session/session.h"
#include "shell/client_info.h"
#include "shell/packet_writer.h"
#include "ui/actor_windows.h"
#include "ui/controls/balloon_text.h"
#include "ui/text_split.h"
#include "ui/window_mgr.h"
#include "world/actors/game_actor.h"
#include "world/map/world.h"

namespace {

constexpr int kSignWidth = 140, kSignHeight = 34;

// Empties the reference at once, so every later check finds the sign hidden. Callers don't test
// first whether the window is open, so this also runs with an empty reference.
template <typename T>
void Release(UIRef<T>& window) {
    g_windowMgr.PostDelete(window);
    window = {};
}

// Made when it is first needed.
template <typename T, typename... Arguments>
T* Open(UIRef<T>& window, int width, int height, Arguments... arguments) {
    // An open window is reused as it is. The size and the arguments count only when it is made.
    if (window != nullptr) return window;
    T* opened = g_windowMgr.AddWindow(std::make_unique<T>(arguments...), UILayer::Signs);
    opened->Create(width, height);
    window = opened;
    return opened;
}

}  // namespace

// Both times start equal, so `CastTime` is 0 before the first cast. `m_castEnd` copies
// `m_castBegin`, which must stay declared before it.
ActorSigns::ActorSigns(CGameActor& actor)
    : m_actor(actor), m_castBegin(GetSessionGame().Now()), m_castEnd(m_castBegin) {}

// Releases the cast bar directly, because `HideCastBar` may also send a packet.
ActorSigns::~ActorSigns() {
    Release(m_balloon);
    Release(m_roomTitle);
    for (Shop& shop : m_shops) Release(shop.sign);
    Release(m_castBar);
    Release(m_hpBar);
    Release(m_emblem);
    Release(m_enemyWord);
}

void ActorSigns::Process() {
    constexpr int kBalloonTime = 5000;  // milliseconds
    if (m_balloon && MillisecondsBetween(m_spokeAt, timeGetTime()) >= kBalloonTime) Release(m_balloon);
    if (m_castBar) UpdateCastBar();
}

void ActorSigns::Place() {
    if (m_balloon) PlaceBalloon();
    PlaceTitles();
    if (m_castBar) {
        m_castBar->Move(m_actor.m_screenX - 30, m_actor.GetHeadY());
        m_castBar->SetShow(m_actor.IsSeen());
    }
    PlaceHpBar();
    PlaceMark(m_emblem);
    PlaceMark(m_enemyWord);
}

int ActorSigns::GetFont() const { return m_actor.IsPlayer() ? g_session.m_playerFont : m_actor.m_font; }

// ---- What it says

void ActorSigns::Say(const std::string& text, TextColor color) {
    constexpr int kLineLength = 35;  // bytes
    // An empty text leaves an open balloon and its remaining time as they are.
    if (text.empty()) return;
    m_spokeAt = timeGetTime();
    UITransBalloonText* balloon = Open(m_balloon, 8, 8);
    balloon->SetFont(GetFont());
    balloon->SetText(text, kLineLength);
    if (color != kNoColor) balloon->SetTextColor(color);
    PlaceBalloon();
}

void ActorSigns::PlaceBalloon() {
    constexpr int kOverlap = 3;  // its frame may leave the screen
    const int width = m_balloon->Width(), height = m_balloon->Height();
    // With a screen of 640 and a width of 100, a place of 600 becomes 543, and -50 becomes -3. The
    // lower limit is applied last, so a balloon wider than the screen keeps its left edge in view.
    const auto keepInside = [](int place, int size, int screen) {
        return std::max(std::min(place, screen - size + kOverlap), -kOverlap);
    };
    m_balloon->Move(keepInside(m_actor.m_screenX - width / 2, width, g_windowMgr.ScreenWidth()),
                    keepInside(m_actor.GetHeadY() - height, height, g_windowMgr.ScreenHeight()));
}

// ---- Titles

void ActorSigns::ShowRoom(const ChatRoomInfo& room) {
    m_room = room;
    Open(m_roomTitle, kSignWidth, kSignHeight)->SetRoom(room, GetFont());
    PlaceTitles();
}

void ActorSigns::HideRoom() { Release(m_roomTitle); }

void ActorSigns::ShowShop(ShopKind kind, const std::string& title) {
    Shop& shop = ShopOf(kind);
    shop.title = title;
    Open(shop.sign, kSignWidth, kSignHeight, kind)->SetShop(title, GetFont(), m_actor.m_gid);
    PlaceTitles();
}

void ActorSigns::HideShop(ShopKind kind) { Release(ShopOf(kind).sign); }

void ActorSigns::PlaceTitles() {
    const int x = m_actor.m_screenX - kSignWidth / 2, y = m_actor.GetHeadY();
    if (m_roomTitle) m_roomTitle->Move(x, y - 17);
    for (Shop& shop : m_shops)
        if (shop.sign) shop.sign->Move(x, y - 34);
}

void ActorSigns::PlaceMark(UIWindow* mark) {
    if (mark == nullptr) return;
    mark->Move(m_actor.m_screenX - mark->Width() / 2, m_actor.GetHeadY() - mark->Height());
    mark->SetShow(m_actor.m_visible);
}

// ---- The bar of what takes its time

void ActorSigns::ShowCastBar(int milliseconds, ActorState pose) {
    Open(m_castBar, 60, 6);
    m_castPose = pose;
    // Taken from `timeGetTime`, because `IsInCastPose` compares it with the start of a motion. The
    // bar itself runs on the session's clock.
    m_castPoseAt = timeGetTime();
    m_castBegin = GetSessionGame().Now();
    m_castEnd = m_castBegin + static_cast<std::uint32_t>(milliseconds);
    UpdateCastBar();
    Place();
}

void ActorSigns::HideCastBar() {
    Release(m_castBar);
    if (!m_actor.IsPlayer()) return;
    // Clearing the flag while reading it keeps one request from being answered twice. A bar that
    // runs out also gets here, through `UpdateCastBar`.
    if (std::exchange(g_session.m_status.reportsCastBar, false)) PacketWriter(kAskCastBarDone).Send();
}

// Doesn't depend on the bar: if that is hidden early, the cast still counts as running until its
// planned end.
bool ActorSigns::IsCastOver() const { return HasCome(m_castEnd, GetSessionGame().Now()); }

int ActorSigns::CastTime() const { return MillisecondsBetween(m_castBegin, m_castEnd); }

// Some skills are cast in a motion of their own, which doesn't end by itself. The skill may have begun the
// same one anew since.
bool ActorSigns::IsInCastPose() const {
    if (m_actor.m_state == kStateCast) return true;
    // If the pose was noted at 5000, a motion begun at 4990 still belongs to the cast. One begun
    // at 5200 gives -200, so it is a newer motion and is left alone.
    return m_actor.m_state >= kStateSpecial && m_actor.m_state == m_castPose &&
           MillisecondsBetween(m_actor.m_motionStartTime, m_castPoseAt) >= 0;
}

void ActorSigns::UpdateCastBar() {
    const std::uint32_t now = GetSessionGame().Now();
    if (MillisecondsBetween(m_castEnd, now) > 0) {
        HideCastBar();
        if (IsInCastPose()) m_actor.SetState(kStateStand);
        // `HideCastBar` has emptied `m_castBar`, so the code below must not run.
        return;
    }
    // At least 1, so a cast of 0 milliseconds doesn't give the bar a total of 0.
    const int total = std::max(CastTime(), 1);
    m_castBar->SetValue(std::min(total, MillisecondsBetween(m_castBegin, now)), total);
}

// ---- Its points

void ActorSigns::ShowHp(int hp, int maxHp) {
    if (!m_actor.HasHpBar()) return;
    // For the player's own companions, `hp` and `maxHp` are ignored.
    if (IsMyServant(m_actor.m_gid)) {
        ShowServantPoints();
    } else {
        UIPcGage* bar = Open(m_hpBar, 60, 5);
        bar->SetHp(hp, maxHp);
        bar->SetSp(0, 0);
    }
    PlaceHpBar();
}

void ActorSigns::ShowServantPoints() {
    if (dynamic_cast<UIPlayerGage*>(m_hpBar.Get()) != nullptr) return;
    HideHp();  // of the time before it was the player's
    // `Open` needs a reference of the derived type to make this kind of bar. `m_hpBar` takes it
    // over at the end.
    UIRef<UIPlayerGage> opened;
    UIPlayerGage* bar = Open(opened, 60, 9);
    // The bar gets pointers into the session, not values. That is why an open bar of this kind
    // needs no further call, and why these fields must outlive it.
    const auto show = [bar](const auto& points) {
        bar->SetHp(&points.hp, &points.maxHp);
        bar->SetSp(&points.sp, &points.maxSp);
    };
    if (IsMyHomunculus(m_actor.m_gid))
        show(g_session.m_homun);
    else if (IsMyMercenary(m_actor.m_gid))
        show(g_session.m_mer);
    else
        show(g_session.m_servant);
    m_hpBar = bar;
}

void ActorSigns::HideHp() { Release(m_hpBar); }

void ActorSigns::PlaceHpBar() {
    constexpr int kBelowFeet = 12;  // of 480 rows, at the scale of the actor
    if (m_hpBar == nullptr) return;
    // With 960 rows and an actor scale of 1.5, 12 becomes 24 and then 36 pixels.
    const auto below = static_cast<float>(ScaleByScreenHeight(kBelowFeet)) * m_actor.m_screenScale;
    m_hpBar->Move(m_actor.m_screenX - 30, m_actor.m_screenY + static_cast<int>(below));
    m_hpBar->SetShow(m_actor.IsSeen());
}

// ---- Guild and side

bool ActorSigns::MayBearWindow() const {
    // This comes first, so such an actor bears no window even when the player is one too.
    if (IsAdminAid(m_actor.m_gid)) return false;
    const bool seesHidden = IsAdminAid(g_session.m_accountId);
    return seesHidden || (m_actor.m_option & kOptionUnseen) == 0;
}

void ActorSigns::ShowEmblem() {
    const bool isShownHere =
        g_serviceType != kChineseService && g_serviceType != kService8 && g_serviceType != kService9;
    const bool bearsOne = m_actor.m_guildId != 0 && !m_actor.IsPet() && BearsGuildEmblem(m_actor.GetJob());
    // An emblem that is already open isn't changed here. A new guild or version needs
    // `UpdateEmblem`.
    if (!isShownHere || !IsGuildWar() || !bearsOne || m_emblem || !MayBearWindow()) return;
    Open(m_emblem, UIEmblemWnd::kSize, UIEmblemWnd::kSize);
    UpdateEmblem();
    PlaceMark(m_emblem);
}

void ActorSigns::UpdateEmblem() {
    if (m_emblem) m_emblem->SetGuild(m_actor.m_guildId, m_actor.m_emblemVersion);
}

void ActorSigns::HideEmblem() { Release(m_emblem); }

void ActorSigns::MarkEnemy() {
    if (m_enemyWord || !MayBearWindow()) return;
    // The size of 1 by 1 is only a start. `FitToWord` must come before `PlaceMark`, which uses the
    // width and height.
    Open(m_enemyWord, 1, 1)->FitToWord();
    PlaceMark(m_enemyWord);
}

void ActorSigns::UnmarkEnemy() { Release(m_enemyWord); }

// Doesn't remember what was shown, so `ShowEmblem` and `MarkEnemy` must be called again
// afterwards.
void ActorSigns::HideSides() {
    HideEmblem();
    UnmarkEnemy();
}
