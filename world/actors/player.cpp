// The player's own character, and how it asks the server for what the player wants.
#include "world/actors/player.h"

#include <algorithm>
#include <iterator>

#include "platform/clock.h"
#include "render/distortion.h"
#include "session/character/player_state.h"
#include "session/guild/guild.h"
#include "session/map/server_clock.h"
#include "session/options.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "shell/packet_writer.h"
#include "ui/mode_messages.h"
#include "ui/window_ids.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "world/map/world.h"
#include "world/neighbours.h"
#include "world/objects/skill.h"
#include "world/objects/spawn.h"
#include "world/space/moments.h"

namespace {

constexpr int kStatusIcons = 164;

// Milliseconds a cell, also before the server has told them; never more than others can have.
int GetSpeed() {
    constexpr int kUsual = 150, kSlowest = 0x7fff;
    return g_session.m_status.speed > 0 ? std::min(g_session.m_status.speed, kSlowest) : kUsual;
}

}  // namespace

CPlayer::CPlayer() {
    m_lastActionTime = m_lastChaseTime = timeGetTime() - kAttackInterval - 1;
    m_gid = g_session.m_accountId;
    m_objectType = kTypePc;
    PlaceOn({g_session.m_playerX, g_session.m_playerY});
    m_destCell = GetCell();
    m_rotation = Dir8ToAngle(g_session.m_playerDir);
    m_screenX = g_windowMgr.ScreenWidth() / 2;
    m_screenY = g_windowMgr.ScreenHeight() / 2;
}

void CPlayer::Init() {
    const PlayerLook& look = g_session.m_look;
    ActorRecord record;
    record.job = g_session.GetMountedJob();
    record.sex = g_session.GetPlayerSex();
    record.head = look.head;
    record.weapon = look.weapon > 0xffff ? look.weapon : look.weapon | look.shield << 16;
    record.accessories = look.accessories;
    record.headPalette = look.headPalette;
    record.bodyPalette = look.bodyPalette;
    record.robe = look.robe;
    record.option = g_session.m_playerOption;
    m_guildId = g_guild->guildId;
    m_emblemVersion = g_guild->emblemId;
    m_moveSpeed = GetSpeed();
    m_level = g_session.m_status.baseLevel;
    DressBy(record);
    SetState(kStateStand);
    SetEffectState(BodyState{look.bodyState}, g_session.m_playerOption, look.healthState, false);
    Signs().ShowEmblem();
    RestartEffect(kStatusIcons);
    RelaunchStatusEffects(*this);
    PacketWriter(kAskSwitchEffects).U32(g_session.m_options.isEffectOn ? 0 : 1).Send();
}

// ---- A tick

bool IsOfPlayersGuild(int guildId) {
    const CPlayer* player = GetWorld() == nullptr ? nullptr : GetWorld()->GetPlayer();
    return guildId != 0 && player != nullptr && guildId == player->GetGuildId();
}

bool CPlayer::OnProcess() {
    LeaveFootprints();
    UpdateFrozenByBodyState();
    ProcessEffectTimers();
    ProcessCombatLog();
    Signs().Process();
    FadeColors();
    ProcessAction();
    ProcessState();
    LookAhead();
    EndTick();
    return true;  // no map is without its player
}

void CPlayer::SetState(ActorState state) {
    if (m_state == kStateDead) return;
    if (state != kStateWalk) m_reqCell = kNoCell;
    if (m_deferredWalk && (m_state == kStateAttack || m_state == kStatePickUp || m_state == kStateSit)) {
        m_deferredWalk = false;
        RequestWalk(std::exchange(m_deferredCell, kNoCell));
    }
    if (state == kStateDead) {
        constexpr int kDeathEffect = 372, kLife = 300;
        Ask(kModeHideCursorTarget, 0);
        LaunchDummyEffect(m_pos, kDeathEffect, kLife);
        g_screenDistortion.Stop();
        EndAction();  // nor does it go on after a revival
    }
    CPc::SetState(state);
}

// ---- Walking

// The server has agreed to a walk.
void CPlayer::Walk(const WalkRecord& walk) {
    m_walkRequest.End();
    m_pathStartTime = walk.startTick;
    const int speed = m_moveSpeed = GetSpeed();
    // Where it sees the start may not be where he stands: then there is still a way from here.
    if (!RequestPath(walk.from, walk.to, speed) &&
        !RequestPath(ConvertToCellSub(m_pos.x, m_pos.z), walk.to, speed))
        return;
    StartWalk(walk.to);
}

// Who goes on at once says so before he is seen to arrive, or he would stand still in between.
void CPlayer::LookAhead() {
    const int left = MillisecondsBetween(g_session.m_serverClock.Now(), m_path.GetEndTime());
    const bool isNearGoal = m_state == kStateWalk && left <= g_session.m_serverClock.GetLead();
    if (isNearGoal && !m_isNearGoal) GetWorldGame().OnPlayerArrived();
    m_isNearGoal = isNearGoal;
}

void CPlayer::WalkTo(const Cell& cell) {
    EndAction();
    m_deferredWalk = m_state == kStateAttack || m_state == kStatePickUp || m_state == kStateSit;
    m_deferredCell = m_deferredWalk ? cell : kNoCell;
    if (!m_deferredWalk) RequestWalk(cell);
}

void CPlayer::RequestWalk(const Cell& cell) {
    if (m_walkRequest.IsWaiting()) return;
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
    if (MayRest() && m_state == kStateSit) Ask(kModeAction, kStandUp, m_actionTarget);
}

void CPlayer::SitDown() {
    if (MayRest() && m_state == kStateStand) Ask(kModeAction, kSitDown, m_actionTarget);
}

// ---- Actions

bool CPlayer::IsFree() const { return m_state != kStateSit && (m_option & kOptionHidden) == 0; }

// From hiding only a few skills are used.
bool CPlayer::MayCast(int skillId, bool isOnActor) const {
    constexpr int kFromHiding[] = {137, 212, 529, 530, 592};
    if (m_state == kStateSit) return false;
    if ((m_option & kOptionHidden) == 0) return true;
    const auto last = std::end(kFromHiding) - (isOnActor ? 0 : 1);
    return std::find(std::begin(kFromHiding), last, skillId) != last;
}

void CPlayer::BeginAction(PlayerActionMode mode, int target) {
    m_actionMode = mode;
    m_actionTarget = target;
    m_attackSent = false;
    m_attackCount = 0;
    m_reqCell = kNoCell;
    m_deferredWalk = false;
    m_lastChaseTime = timeGetTime() - kAttackInterval - 1;
}

void CPlayer::BeginAttacks(int actorId, Repeat repeat) {
    const CGameActor* target = FindActor(actorId);
    if (!IsFree() || target == nullptr || target == this) return;
    const bool isSlow = target->m_moveSpeed > 4 * GetSpeed() / 3;  // milliseconds a cell
    BeginAction(isSlow ? kActChase : kActAttack, actorId);
    m_attackRepeatState = repeat;
}

void CPlayer::BeginChase(int actorId) {
    if (IsFree()) BeginAction(m_actionMode == kActAttack ? kActChase : kActAttack, actorId);
}

void CPlayer::BeginPickUp(int itemId) {
    if (IsFree()) BeginAction(kActPickUp, itemId);
}

void CPlayer::BeginSkillOnActor(int actorId, const SkillAim& skill) {
    if (!MayCast(skill.skillId, true)) return;
    BeginAction(kActSkillOnActor, actorId);
    m_skill = skill;
}

void CPlayer::BeginSkillOnCell(const Cell& cell, const SkillAim& skill) {
    if (!MayCast(skill.skillId, false)) return;
    BeginAction(kActSkillOnCell, 0);
    m_skill = skill;
    m_groundCell = cell;
}

void CPlayer::BeginSkillOnUnit(int unitId, const SkillAim& skill) {
    if (!IsFree()) return;
    BeginAction(kActSkillOnUnit, unitId);
    m_skill = skill;
}

void CPlayer::EndAttacks() {
    if (m_actionMode == kActSkillOnActor) Ask(kModeAttackFollow, 0);
    if ((m_actionMode != kActAttack && m_actionMode != kActChase) || m_attackRepeatState == kKeepAttacking)
        return;
    m_attackRepeatState = kOnceMore;
    if (m_attackCount == 0) return;  // he has not come near yet: one blow is still to come
    EndAction();
    Ask(kModeStopAttack);
}

void CPlayer::EndAction() {
    m_attackSent = false;
    m_actionMode = kActNone;
    Ask(kModeAttackFollow, 0);
}

void CPlayer::RequestAttack(bool goesOn) {
    const CGameActor* target = FindActor(m_actionTarget);
    if (goesOn && target != nullptr && target->IsPet()) return;
    Ask(kModeAction, goesOn ? kAttackOn : kAttackOnce, m_actionTarget);
}

void CPlayer::CastOnTarget() {
    Ask(kModeSkillOnActor, m_skill.skillId, m_actionTarget, m_skill.level, m_skill.isAlwaysAllowed);
}

void CPlayer::CastOnCell() {
    constexpr struct {
        int skill, window;
    } kWithText[] = {{125, kTalkboxTrapInputWnd}, {220, kGraffiStrboxWnd}};
    const GroundSkillRecord skill{m_skill.skillId, m_groundCell, m_skill.level, m_skill.isAlwaysAllowed};
    const auto row =
        std::ranges::find(kWithText, skill.skillId, &std::remove_cvref_t<decltype(kWithText[0])>::skill);
    if (row == std::end(kWithText))
        Ask(kModeSkillOnCell, skill);
    else if (UIWindow* window = g_windowMgr.MakeWindow(row->window))
        Ask(*window, kAskTextFor, skill);
}
