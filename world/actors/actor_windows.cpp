/*
 * Opens, moves and closes the windows that follow one actor on the screen. A window's reference is
 * empty while that window is closed, so testing the reference is how the methods tell whether it
 * is shown. `Process` handles what depends on time, which is the end of the balloon and the
 * progress of the cast bar, while `UpdatePositions` moves the open windows to the actor's current
 * place. The show methods also place their window at once, so it doesn't wait for the next frame.
 * Cast times use the game time, but the balloon and the cast pose use `timeGetTime`, and the two
 * must not be mixed.
 */
#include "world/actors/actor_windows.h"

#include <algorithm>

#include "core/service.h"
#include "core/wrapping_time.h"
#include "platform/clock.h"
#include "session/character/job_kind.h"
#include "session/character/player_state.h"
#include "session/companions/companions.h"
#include "session/higher_layers.h"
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

// Callers don't check whether the window is open, so empty references arrive here too. Clearing
// the reference lets the next `Open` create a fresh window.
template <typename T>
void Release(UIRef<T>& window) {
    g_windowMgr.PostDelete(window);
    window = {};
}

// Returns the window. Creates it if it doesn't exist yet.
template <typename T, typename... Arguments>
T* Open(UIRef<T>& window, int width, int height, Arguments... arguments) {
    // For an open window, the size and the constructor arguments are ignored. Callers therefore
    // set the content after each `Open`.
    if (window != nullptr) return window;
    T* opened = g_windowMgr.AddWindow(std::make_unique<T>(arguments...), UILayer::Signs);
    opened->Create(width, height);
    window = opened;
    return opened;
}

}  // namespace

// Both times start equal, so `GetCastTime` returns 0 before the first cast. `m_castEnd` reads
// `m_castBegin`, which must therefore stay declared before it.
ActorWindows::ActorWindows(CGameActor& actor)
    : m_actor(actor), m_castBegin(GetSessionGame().GetGameTime()), m_castEnd(m_castBegin) {}

// Releases the cast bar directly, because `HideCastBar` could also send a packet.
ActorWindows::~ActorWindows() {
    Release(m_balloon);
    Release(m_roomTitle);
    for (Shop& shop : m_shops) Release(shop.sign);
    Release(m_castBar);
    Release(m_hpBar);
    Release(m_emblem);
    Release(m_enemyWord);
}

void ActorWindows::Process() {
    constexpr int kBalloonTime = 5000;  // In milliseconds.
    if (m_balloon && MillisecondsBetween(m_spokeAt, timeGetTime()) >= kBalloonTime) Release(m_balloon);
    if (m_castBar) UpdateCastBar();
}

void ActorWindows::UpdatePositions() {
    if (m_balloon) PlaceBalloon();
    PlaceTitles();
    if (m_castBar) {
        m_castBar->Move(m_actor.m_screenX - 30, m_actor.GetHeadY());
        m_castBar->SetShow(m_actor.IsVisibleToPlayer());
    }
    PlaceHpBar();
    PlaceAboveHead(m_emblem);
    PlaceAboveHead(m_enemyWord);
}

int ActorWindows::GetFont() const { return m_actor.IsPlayer() ? g_session.m_playerFont : m_actor.m_font; }

// ---- The chat balloon

void ActorWindows::Say(const std::string& text, TextColor color) {
    constexpr int kLineLength = 35;  // In bytes.
    // An empty text leaves an open balloon and its remaining time as they are.
    if (text.empty()) return;
    m_spokeAt = timeGetTime();
    UITransBalloonText* balloon = Open(m_balloon, 8, 8);
    balloon->SetFont(GetFont());
    balloon->SetText(text, kLineLength);
    if (color != kNoColor) balloon->SetTextColor(color);
    PlaceBalloon();
}

void ActorWindows::PlaceBalloon() {
    constexpr int kOverlap = 3;  // By how many pixels the frame of the balloon may leave the screen.
    const int width = m_balloon->Width(), height = m_balloon->Height();
    // Example: on a screen 800 wide, a balloon of 100 wanted at 760 goes to 703, and one wanted at
    // -20 goes to -3. The lower limit is applied last, so a balloon larger than the screen keeps
    // its left or top edge in view.
    const auto keepInside = [](int place, int size, int screen) {
        return std::max(std::min(place, screen - size + kOverlap), -kOverlap);
    };
    m_balloon->Move(keepInside(m_actor.m_screenX - width / 2, width, g_windowMgr.ScreenWidth()),
                    keepInside(m_actor.GetHeadY() - height, height, g_windowMgr.ScreenHeight()));
}

// ---- Titles of chat rooms and shops

void ActorWindows::ShowRoomTitle(const ChatRoomInfo& room) {
    m_room = room;
    Open(m_roomTitle, kSignWidth, kSignHeight)->SetRoom(room, GetFont());
    PlaceTitles();
}

void ActorWindows::HideRoomTitle() { Release(m_roomTitle); }

void ActorWindows::ShowShopTitle(ShopKind kind, const std::string& title) {
    Shop& shop = GetShop(kind);
    shop.title = title;
    Open(shop.sign, kSignWidth, kSignHeight, kind)->SetShop(title, GetFont(), m_actor.m_gid);
    PlaceTitles();
}

void ActorWindows::HideShopTitle(ShopKind kind) { Release(GetShop(kind).sign); }

// The signs are 34 pixels high, so a shop sign ends at the head's height, while a room title
// reaches 17 pixels below it.
void ActorWindows::PlaceTitles() {
    const int x = m_actor.m_screenX - kSignWidth / 2, y = m_actor.GetHeadY();
    if (m_roomTitle) m_roomTitle->Move(x, y - 17);
    for (Shop& shop : m_shops)
        if (shop.sign) shop.sign->Move(x, y - 34);
}

void ActorWindows::PlaceAboveHead(UIWindow* mark) {
    if (mark == nullptr) return;
    mark->Move(m_actor.m_screenX - mark->Width() / 2, m_actor.GetHeadY() - mark->Height());
    mark->SetShow(m_actor.m_visible);
}

// ---- The cast bar

void ActorWindows::ShowCastBar(int milliseconds, ActorState pose) {
    Open(m_castBar, 60, 6);
    m_castPose = pose;
    // Both clocks are read at the same moment. All these values must be set before
    // `UpdateCastBar`, which already uses them and closes the bar at once if the duration is
    // negative.
    m_castPoseAt = timeGetTime();
    m_castBegin = GetSessionGame().GetGameTime();
    m_castEnd = m_castBegin + static_cast<std::uint32_t>(milliseconds);
    UpdateCastBar();
    UpdatePositions();
}

void ActorWindows::HideCastBar() {
    Release(m_castBar);
    if (!m_actor.IsPlayer()) return;
    // Clearing the flag while testing it sends one answer per request, however often the bar is
    // hidden.
    if (std::exchange(g_session.m_status.reportsCastBar, false)) PacketWriter(kAskCastBarDone).Send();
}

// Also works after the bar is hidden, since `HideCastBar` leaves the times unchanged.
bool ActorWindows::IsCastOver() const { return IsTimeReached(m_castEnd, GetSessionGame().GetGameTime()); }

int ActorWindows::GetCastTime() const { return MillisecondsBetween(m_castBegin, m_castEnd); }

// Returns whether the actor is still in the pose in which it casts the skill. For some skills, the pose for
// casting is the same as the pose for using the skill. If this pose has started again since the cast began,
// the actor is already using the skill, so the function returns false.
bool ActorWindows::IsStillInCastPose() const {
    if (m_actor.m_state == kStateCast) return true;
    // Example: with a cast begun at 5000, a motion started at 4990 gives 10 and still counts as
    // casting. One restarted at 6000 gives -1000 and doesn't.
    return m_actor.m_state >= kStateSpecial && m_actor.m_state == m_castPose &&
           MillisecondsBetween(m_actor.m_motionStartTime, m_castPoseAt) >= 0;
}

void ActorWindows::UpdateCastBar() {
    const std::uint32_t now = GetSessionGame().GetGameTime();
    if (MillisecondsBetween(m_castEnd, now) > 0) {
        // This empties `m_castBar`, so the method must return before the bar is used below.
        HideCastBar();
        if (IsStillInCastPose()) m_actor.SetState(kStateStand);
        return;
    }
    // A cast of 0 milliseconds can still get here in the millisecond it starts, so the total is
    // kept above zero.
    const int total = std::max(GetCastTime(), 1);
    m_castBar->SetValue(std::min(total, MillisecondsBetween(m_castBegin, now)), total);
}

// ---- The HP bar

void ActorWindows::ShowHpBar(int hp, int maxHp) {
    if (!m_actor.HasHpBar()) return;
    if (IsMyServant(m_actor.m_gid)) {
        ShowCompanionBar();
    } else {
        UIPcGage* bar = Open(m_hpBar, 60, 5);
        bar->SetHp(hp, maxHp);
        bar->SetSp(0, 0);
    }
    PlaceHpBar();
}

void ActorWindows::ShowCompanionBar() {
    // A bar of this type was given the addresses of the session's values instead of numbers, so it
    // needs no new ones.
    if (dynamic_cast<UIPlayerGage*>(m_hpBar.Get()) != nullptr) return;
    HideHpBar();  // The old bar is from the time before the actor belonged to the player.
    // `Open` needs a reference of the exact window type, but `m_hpBar` has the base type. The
    // window manager owns the window, so it stays open when this local reference goes away.
    UIRef<UIPlayerGage> opened;
    UIPlayerGage* bar = Open(opened, 60, 9);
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

void ActorWindows::HideHpBar() { Release(m_hpBar); }

void ActorWindows::PlaceHpBar() {
    constexpr int kBelowFeet = 12;  // In pixels of a screen with 480 rows, at the actor's scale.
    if (m_hpBar == nullptr) return;
    // Example: on 960 rows, 12 becomes 24, and an actor at scale 0.5 gets its bar 12 pixels below
    // its feet.
    const auto below = static_cast<float>(ScaleByScreenHeight(kBelowFeet)) * m_actor.m_screenScale;
    m_hpBar->Move(m_actor.m_screenX - 30, m_actor.m_screenY + static_cast<int>(below));
    m_hpBar->SetShow(m_actor.IsVisibleToPlayer());
}

// ---- The guild emblem and the enemy mark

bool ActorWindows::CanShowEmblemOrEnemyMark() const {
    if (IsAdminAid(m_actor.m_gid)) return false;
    // Here the account of the player who is watching counts, not the actor's.
    const bool seesHidden = IsAdminAid(g_session.m_accountId);
    return seesHidden || (m_actor.m_option & kOptionUnseen) == 0;
}

void ActorWindows::ShowEmblem() {
    const bool isShownHere =
        g_serviceType != kChineseService && g_serviceType != kService8 && g_serviceType != kService9;
    const bool bearsOne = m_actor.m_guildId != 0 && !m_actor.IsPet() && CanShowGuildEmblem(m_actor.GetJob());
    // An open emblem is not refreshed here. After a change of guild or emblem, `UpdateEmblem` has
    // to be called.
    if (!isShownHere || !IsGuildWar() || !bearsOne || m_emblem || !CanShowEmblemOrEnemyMark()) return;
    Open(m_emblem, UIEmblemWnd::kSize, UIEmblemWnd::kSize);
    UpdateEmblem();
    PlaceAboveHead(m_emblem);
}

void ActorWindows::UpdateEmblem() {
    if (m_emblem) m_emblem->SetGuild(m_actor.m_guildId, m_actor.m_emblemVersion);
}

void ActorWindows::HideEmblem() { Release(m_emblem); }

void ActorWindows::MarkEnemy() {
    if (m_enemyWord || !CanShowEmblemOrEnemyMark()) return;
    // `FitToText` must run before the placing, which centres the window by its width.
    Open(m_enemyWord, 1, 1)->FitToText();
    PlaceAboveHead(m_enemyWord);
}

void ActorWindows::UnmarkEnemy() { Release(m_enemyWord); }

void ActorWindows::HideEmblemAndEnemyMark() {
    HideEmblem();
    UnmarkEnemy();
}
