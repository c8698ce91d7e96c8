// The player's own character, and its requests to the server.
#include "world/actors/player.h"

#include <algorithm>
#include <iterator>

#include "core/wrapping_time.h"
#include "platform/clock.h"
#include "render/distortion.h"
#include "session/character/hands.h"
#include "session/character/player_state.h"
#include "session/guild/guild.h"
#include "session/map/server_clock.h"
#include "session/options.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "shell/mode_mgr.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/mode_messages.h"
#include "ui/window_ids.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "world/higher_layers.h"
#include "world/map/world.h"
#include "world/objects/spawn.h"

namespace {

// The shortest time between two walks that are requested by clicks, in milliseconds.
constexpr std::uint32_t kClickPause = 225;

// Returns the speed in milliseconds per cell, or the usual one if the server hasn't sent it yet. Very large
// values are limited.
int GetSpeed() {
    constexpr int kUsual = 150, kSlowest = 0x7fff;
    return g_session.m_status.speed > 0 ? std::min(g_session.m_status.speed, kSlowest) : kUsual;
}

}  // namespace

CPlayer::CPlayer() {
    m_gid = g_session.m_accountId;
    m_objectType = kTypePc;
    PlaceOn({g_session.m_playerX, g_session.m_playerY});
    m_destCell = GetCell();
    m_rotation = Dir8ToAngle(g_session.m_playerDir);
    m_screenX = g_windowMgr.ScreenWidth() / 2;
    m_screenY = g_windowMgr.ScreenHeight() / 2;
}

void CPlayer::Init() {
    const PlayerAppearance& look = g_session.m_appearance;
    ActorRecord record;
    record.job = g_session.GetMountedJob();
    record.sex = g_session.GetPlayerSex();
    record.head = look.head;
    record.weapon = UnpackHands(look.weapon).left != 0 ? look.weapon : PackHands({look.weapon, look.shield});
    record.accessories = look.accessories;
    record.headPalette = look.headPalette;
    record.bodyPalette = look.bodyPalette;
    record.robe = look.robe;
    record.option = g_session.m_playerOption;
    m_guildId = g_guild->guildId;
    m_emblemVersion = g_guild->emblemId;
    m_moveSpeed = GetSpeed();
    m_level = g_session.m_status.baseLevel;
    ApplyAppearance(record);
    SetEffectState(BodyState{look.bodyState}, g_session.m_playerOption, look.healthState, false);
    m_isBodyStateCurrent = false;
    SetState(kStateStand);  // A sleeping character has to stand, too, because it couldn't attack otherwise.
    Windows().ShowEmblem();
    RestartEffect(kStatusIconsEffect);
    RelaunchStatusEffects(*this);
    PacketWriter(kAskSwitchEffects).U32(g_session.m_options.isEffectOn ? 0 : 1).Send();
}

// ---- A tick

bool IsPlayersGuild(int guildId) {
    const CPlayer* player = GetWorld() == nullptr ? nullptr : GetWorld()->GetPlayer();
    return guildId != 0 && player != nullptr && guildId == player->GetGuildId();
}

bool CPlayer::OnProcess() {
    LeaveFootprints();
    UpdateFrozenByBodyState();
    ProcessEffectTimers();
    ProcessCombatLog();
    Windows().Process();
    FadeToStatusColor();
    ProcessAction();
    ProcessState();
    NotifyWhenNearGoal();
    ProcessSoundsAndMarks();
    return true;  // The player's character is never removed from its map.
}

void CPlayer::SetState(ActorState state) {
    if (m_state == kStateDead) return;
    if (state != kStateWalk) m_intent.approach = kNoCell;
    // A walk has to wait while the character attacks. A waiting walk is requested now, between two attacks,
    // because the next attack would make the character busy again.
    if (IsBusy()) RequestIntendedWalk();
    // Ends the action for good. It must not continue when the character gets up again.
    if (state == kStateDead || state == kStateSit) EndAction();
    CPc::SetState(state);
    if (state == kStateDead) {
        constexpr int kLife = 300;
        Ask(kModeHideCursorTarget, 0);
        LaunchDummyEffect(m_pos, kDevilEffect, kLife);
        g_screenDistortion.Stop();
    }
}

// ---- Walking

// Call this when the server has accepted a walk.
void CPlayer::Walk(const WalkRecord& walk) {
    m_walkRequest.End();
    if (m_intent.isWalkAsked) ClearIntent();
    m_pathStartTime = walk.startTick;
    const int speed = m_moveSpeed = GetSpeed();
    // The server may send a start from which there is no path, because the character's position differs
    // between server and client. Then the path starts at the position on the screen.
    if (!RequestPath(walk.from, walk.to, speed) &&
        !RequestPath(ConvertToCellSub(m_pos.x, m_pos.z), walk.to, speed))
        return;
    StartWalk(walk.to);
}

// Returns whether the walk ends so soon that the next request should be sent now. Otherwise the character
// would stand still until the response arrives.
bool CPlayer::IsNearGoal() const {
    const int left = MillisecondsBetween(g_session.m_serverClock.Now(), m_path.GetEndTime());
    return m_state == kStateWalk && left <= g_session.m_serverClock.GetSendAheadTime();
}

void CPlayer::NotifyWhenNearGoal() {
    const bool wasNearGoal = std::exchange(m_isNearGoal, IsNearGoal());
    if (m_isNearGoal && !wasNearGoal) GetWorldGame().OnPlayerArrived();
}

Cell CPlayer::GetGoal() const {
    return m_walkRequest.IsWaiting() ? m_askedCell : m_state == kStateWalk ? m_destCell : GetCell();
}

bool CPlayer::CanStartNextWalk() const {
    return m_intent.kind == PlayerIntent::kNothing && !m_walkRequest.IsWaiting() &&
           (m_state != kStateWalk || m_isNearGoal);
}

bool CPlayer::HasPassed(const std::optional<std::uint32_t>& since, std::uint32_t milliseconds) {
    return !since || timeGetTime() - *since > milliseconds;
}

bool CPlayer::IsBusy() const {
    return m_state == kStateAttack || m_state == kStatePickUp || m_state == kStateSit;
}

bool CPlayer::IsIncapacitated() const {
    const BodyState bodyState = GetCurrentBodyState();
    return bodyState >= kBodyStone && bodyState <= kBodyAsleep;
}

void CPlayer::WalkTo(const Cell& cell, PlayerIntent::Until until) {
    EndAction();
    m_intent = {.kind = PlayerIntent::kWalk, .until = until, .cell = cell};
    if (!IsBusy()) RequestIntendedWalk();
}

// Requests the walk that the player wants, unless the response to the last request is still pending. So of
// several quick clicks only the last one counts.
void CPlayer::RequestIntendedWalk() {
    if (m_intent.kind != PlayerIntent::kWalk || m_walkRequest.IsWaiting() || IsIncapacitated()) return;
    if (m_intent.until != PlayerIntent::kButtonReleased && !HasPassed(m_lastAsked, kClickPause)) return;
    const bool isWalking = m_state == kStateWalk;
    // If the character stands in the requested cell, the walk is done. If it is only passing through this
    // cell, the intent stays, and the character is sent back from the next cell.
    if (m_intent.cell == GetCell()) {
        if (!isWalking) ClearIntent();
        return;
    }
    RequestWalk(m_intent.cell);
    // The server doesn't respond if it already has the character in the requested cell. On the screen, the
    // character may still be walking past this cell. So a walking character keeps the intent after the first
    // request, and the walk can be requested a second time.
    const bool mayAskAgain = isWalking && !m_intent.isWalkAsked;
    m_intent.isWalkAsked = true;
    if (!mayAskAgain) ClearIntent();
}

void CPlayer::RequestWalk(const Cell& cell) {
    if (!m_intent.IsAttack()) m_ongoingAttack = {};  // Walking away ends the attack.
    m_askedCell = cell;
    m_lastAsked = timeGetTime();
    m_walkRequest.Begin();
    Ask(kModeWalk, cell.x, cell.y);
}

void CPlayer::TurnTo(const Cell& cell) {
    enum Side { kAhead, kRight, kLeft };
    if (m_state != kStateStand && m_state != kStateHit && m_state != kStateSit) return;
    const GroundPoint goal = ConvertToWorld(cell);
    const float angle = GetAngle(m_pos.x, m_pos.z, goal.x, goal.z);
    const int eighth = static_cast<int>(WrapAngle(m_rotation - angle + 22.5f) / 45);
    const Side side = eighth == 0 || eighth == 4 ? kAhead : eighth < 4 ? kRight : kLeft;
    const bool isAtSide = eighth == 1 || eighth == 7;
    if (side == kAhead || (isAtSide && m_headDir == side)) {
        m_rotation = angle;
        m_headDir = kAhead;
    } else {
        if (!isAtSide) m_rotation = angle + (side == kRight ? 45.0f : -45.0f);
        m_headDir = side;
    }
    m_curMotion = m_headDir;
    Ask(kModeTurn, AngleToDir8(m_rotation), m_headDir);
}

void CPlayer::StandUp() {
    if (CanSitOrStandUp() && m_state == kStateSit) Ask(kModeAction, kStandUp, 0);
}

void CPlayer::SitDown() {
    if (CanSitOrStandUp() && m_state == kStateStand) Ask(kModeAction, kSitDown, 0);
}

// ---- Actions

bool CPlayer::CanStartAction() const { return m_state != kStateSit && (m_option & kOptionHidden) == 0; }

// Returns whether the character can use the skill now. While it hides, it can use only a few.
bool CPlayer::CanUseSkill(int skillId, bool isOnActor) const {
    constexpr int kFromHiding[] = {137, 212, 529, 530, 592};
    if (m_state == kStateSit) return false;
    if ((m_option & kOptionHidden) == 0) return true;
    const auto last = std::end(kFromHiding) - (isOnActor ? 0 : 1);
    return std::find(std::begin(kFromHiding), last, skillId) != last;
}

void CPlayer::BeginAttacks(int actorId, PlayerIntent::Until until) {
    const CGameActor* target = FindActor(actorId);
    if (!CanStartAction() || target == nullptr || target == this) return;
    // In milliseconds per cell, so a larger value is slower.
    const bool isSlow = target->m_moveSpeed > 4 * GetSpeed() / 3;
    m_ongoingAttack = {
        .kind = isSlow ? PlayerIntent::kChase : PlayerIntent::kAttack, .until = until, .target = actorId};
    m_intent = m_ongoingAttack;
}

// Call this when the target was too far away for an attack. Switches to the other way of following it:
// `kAttack` walks to the cell to which the target is going, `kChase` to the cell where the target is now.
void CPlayer::OnTargetOutOfReach(int actorId) {
    const bool isFighting = m_intent.IsAttack() || m_intent.kind == PlayerIntent::kNothing;
    if (!CanStartAction() || !isFighting || m_ongoingAttack.target != actorId) return;
    m_ongoingAttack.kind =
        m_ongoingAttack.kind == PlayerIntent::kAttack ? PlayerIntent::kChase : PlayerIntent::kAttack;
    m_intent = m_ongoingAttack;
}

void CPlayer::BeginPickUp(int itemId) {
    if (CanStartAction()) m_intent = {.kind = PlayerIntent::kPickUp, .target = itemId};
}

void CPlayer::BeginSkillOnActor(int actorId, const AimedSkill& skill) {
    if (CanUseSkill(skill.skillId, true))
        m_intent = {.kind = PlayerIntent::kSkillOnActor, .target = actorId, .skill = skill};
}

void CPlayer::BeginSkillOnCell(const Cell& cell, const AimedSkill& skill) {
    if (CanUseSkill(skill.skillId, false))
        m_intent = {.kind = PlayerIntent::kSkillOnCell, .cell = cell, .skill = skill};
}

void CPlayer::BeginSkillOnUnit(int unitId, const AimedSkill& skill) {
    if (CanStartAction()) m_intent = {.kind = PlayerIntent::kSkillOnUnit, .target = unitId, .skill = skill};
}

// Ends a walk or attacks that last as long as the mouse button is held. If no attack has been requested yet,
// the character still makes one. If the server then reports that the target is out of reach, the character
// follows the target and tries again.
void CPlayer::OnButtonReleased() {
    const bool isYetToStrike = m_intent.IsAttack() && m_intent.attackCount == 0;
    if (m_ongoingAttack.until == PlayerIntent::kButtonReleased) {
        m_ongoingAttack.until = PlayerIntent::kNextAttack;
        if (!isYetToStrike) Ask(kModeStopAttack);
    }
    if (isYetToStrike) {
        m_intent.until = m_ongoingAttack.until;
    } else if (m_intent.until == PlayerIntent::kButtonReleased) {
        ClearIntent();
    }
}

int CPlayer::GetAttackTarget() const {
    return m_intent.IsAttack() || m_ongoingAttack.until != PlayerIntent::kNextAttack ? m_ongoingAttack.target
                                                                                     : 0;
}

// Also tells the server to stop the attack, because the server would continue it by itself.
void CPlayer::Stop() {
    if (GetAttackTarget() != 0) Ask(kModeStopAttack);
    EndAction();
}

void CPlayer::EndAction() { m_intent = m_ongoingAttack = {}; }

void CPlayer::RequestAttack(int targetId, bool goesOn) {
    const CGameActor* target = FindActor(targetId);
    if (goesOn && target != nullptr && target->IsPet()) return;
    Ask(kModeAction, goesOn ? kAttackOn : kAttackOnce, targetId);
}

void CPlayer::CastOnTarget() {
    const AimedSkill& skill = m_intent.skill;
    Ask(kModeSkillOnActor, skill.skillId, m_intent.target, skill.level, skill.isAlwaysAllowed);
}

void CPlayer::CastOnCell() {
    constexpr struct {
        int skill, window;
    } kWithText[] = {{125, kTalkboxTrapInputWnd}, {220, kGraffiStrboxWnd}};
    const AimedSkill& aim = m_intent.skill;
    const GroundSkillRecord skill{aim.skillId, m_intent.cell, aim.level, aim.isAlwaysAllowed};
    const auto row =
        std::ranges::find(kWithText, skill.skillId, &std::remove_cvref_t<decltype(kWithText[0])>::skill);
    if (row == std::end(kWithText))
        Ask(kModeSkillOnCell, skill);
    else if (UIWindow* window = g_windowMgr.MakeWindow(row->window))
        Ask(*window, kEnterSkillText, skill);
}
