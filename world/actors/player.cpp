// The player's own character, and how it asks the server for what the player wants.
#include "world/actors/player.h"

#include <algorithm>
#include <iterator>

#include "core/moments.h"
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
#include "shell/packet_words.h"
#include "shell/packet_writer.h"
#include "ui/mode_messages.h"
#include "ui/window_ids.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "world/map/world.h"
#include "world/neighbours.h"
#include "world/objects/skill.h"
#include "world/objects/spawn.h"

namespace {

constexpr std::uint32_t kClickPause = 225;  // milliseconds between two walks that clicks ask for

// Milliseconds a cell, also before the server has told them; never more than others can have.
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
    const PlayerLook& look = g_session.m_look;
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
    DressBy(record);
    SetState(kStateStand);
    SetEffectState(BodyState{look.bodyState}, g_session.m_playerOption, look.healthState, false);
    Signs().ShowEmblem();
    RestartEffect(kStatusIconsEffect);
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
    if (state != kStateWalk) m_wish.approach = kNoCell;
    if (IsBusy()) GoWhereWanted();  // blows may follow one another without a pause
    if (state == kStateDead || state == kStateSit) EndAction();  // nor does it go on when he gets up
    CPc::SetState(state);
    if (state == kStateDead) {
        constexpr int kLife = 300;
        Ask(kModeHideCursorTarget, 0);
        LaunchDummyEffect(m_pos, kDevilEffect, kLife);
        g_screenDistortion.Stop();
    }
}

// ---- Walking

// The server has agreed to a walk.
void CPlayer::Walk(const WalkRecord& walk) {
    m_walkRequest.End();
    if (m_wish.isWalkAsked) BeDone();
    m_pathStartTime = walk.startTick;
    const int speed = m_moveSpeed = GetSpeed();
    // Where it sees the start may not be where he stands: then there is still a way from here.
    if (!RequestPath(walk.from, walk.to, speed) &&
        !RequestPath(ConvertToCellSub(m_pos.x, m_pos.z), walk.to, speed))
        return;
    StartWalk(walk.to);
}

// Who goes on at once says so before he is seen to arrive, or he would stand still in between.
bool CPlayer::IsNearGoal() const {
    const int left = MillisecondsBetween(g_session.m_serverClock.Now(), m_path.GetEndTime());
    return m_state == kStateWalk && left <= g_session.m_serverClock.GetLead();
}

void CPlayer::LookAhead() {
    const bool wasNearGoal = std::exchange(m_isNearGoal, IsNearGoal());
    if (m_isNearGoal && !wasNearGoal) GetWorldGame().OnPlayerArrived();
}

Cell CPlayer::GetGoal() const {
    return m_walkRequest.IsWaiting() ? m_askedCell : m_state == kStateWalk ? m_destCell : GetCell();
}

bool CPlayer::MayGoOn() const {
    return m_wish.kind == Wish::kNothing && !m_walkRequest.IsWaiting() &&
           (m_state != kStateWalk || m_isNearGoal);
}

bool CPlayer::HasPassed(const std::optional<std::uint32_t>& since, std::uint32_t milliseconds) {
    return !since || timeGetTime() - *since > milliseconds;
}

bool CPlayer::IsBusy() const {
    return m_state == kStateAttack || m_state == kStatePickUp || m_state == kStateSit;
}

bool CPlayer::IsHelpless() const { return m_bodyState >= kBodyStone && m_bodyState <= kBodyAsleep; }

void CPlayer::WalkTo(const Cell& cell, Wish::Until until) {
    EndAction();
    m_wish = {.kind = Wish::kWalk, .until = until, .cell = cell};
    if (!IsBusy()) GoWhereWanted();
}

// Of quick clicks only the last one counts, once the answer to the one before has come.
void CPlayer::GoWhereWanted() {
    if (m_wish.kind != Wish::kWalk || m_walkRequest.IsWaiting() || IsHelpless()) return;
    if (m_wish.until != Wish::kLetGo && !HasPassed(m_lastAsked, kClickPause)) return;
    const bool isWalking = m_state == kStateWalk;
    if (m_wish.cell == GetCell()) {  // no way leads there: who runs past it comes back
        if (!isWalking) BeDone();
        return;
    }
    RequestWalk(m_wish.cell);
    // The server answers nothing when it sees him there already, where he is only passing: then he asks once
    // more.
    const bool mayAskAgain = isWalking && !m_wish.isWalkAsked;
    m_wish.isWalkAsked = true;
    if (!mayAskAgain) BeDone();
}

void CPlayer::RequestWalk(const Cell& cell) {
    if (!m_wish.IsAttack()) m_fight = {};  // who walks away strikes no more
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
    if (MayRest() && m_state == kStateSit) Ask(kModeAction, kStandUp, 0);
}

void CPlayer::SitDown() {
    if (MayRest() && m_state == kStateStand) Ask(kModeAction, kSitDown, 0);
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

void CPlayer::BeginAttacks(int actorId, Wish::Until until) {
    const CGameActor* target = FindActor(actorId);
    if (!IsFree() || target == nullptr || target == this) return;
    const bool isSlow = target->m_moveSpeed > 4 * GetSpeed() / 3;  // milliseconds a cell
    m_fight = {.kind = isSlow ? Wish::kChase : Wish::kAttack, .until = until, .target = actorId};
    m_wish = m_fight;
}

// He goes after the other in another way, unless he is about something else.
void CPlayer::OnOutOfReach(int actorId) {
    const bool isFighting = m_wish.IsAttack() || m_wish.kind == Wish::kNothing;
    if (!IsFree() || !isFighting || m_fight.target != actorId) return;
    m_fight.kind = m_fight.kind == Wish::kAttack ? Wish::kChase : Wish::kAttack;
    m_wish = m_fight;
}

void CPlayer::BeginPickUp(int itemId) {
    if (IsFree()) m_wish = {.kind = Wish::kPickUp, .target = itemId};
}

void CPlayer::BeginSkillOnActor(int actorId, const SkillAim& skill) {
    if (MayCast(skill.skillId, true))
        m_wish = {.kind = Wish::kSkillOnActor, .target = actorId, .skill = skill};
}

void CPlayer::BeginSkillOnCell(const Cell& cell, const SkillAim& skill) {
    if (MayCast(skill.skillId, false)) m_wish = {.kind = Wish::kSkillOnCell, .cell = cell, .skill = skill};
}

void CPlayer::BeginSkillOnUnit(int unitId, const SkillAim& skill) {
    if (IsFree()) m_wish = {.kind = Wish::kSkillOnUnit, .target = unitId, .skill = skill};
}

// He still owes a blow when he has not come near yet, or when it proves to be out of reach.
void CPlayer::LetGo() {
    const bool isYetToStrike = m_wish.IsAttack() && m_wish.blows == 0;
    if (m_fight.until == Wish::kLetGo) {
        m_fight.until = Wish::kNextBlow;
        if (!isYetToStrike) Ask(kModeStopAttack);
    }
    if (isYetToStrike) {
        m_wish.until = m_fight.until;
    } else if (m_wish.until == Wish::kLetGo) {
        BeDone();
    }
}

int CPlayer::GetPrey() const {
    return m_wish.IsAttack() || m_fight.until != Wish::kNextBlow ? m_fight.target : 0;
}

// The server would go on with his blows by itself.
void CPlayer::Stop() {
    if (GetPrey() != 0) Ask(kModeStopAttack);
    EndAction();
}

void CPlayer::EndAction() { m_wish = m_fight = {}; }

void CPlayer::RequestAttack(int targetId, bool goesOn) {
    const CGameActor* target = FindActor(targetId);
    if (goesOn && target != nullptr && target->IsPet()) return;
    Ask(kModeAction, goesOn ? kAttackOn : kAttackOnce, targetId);
}

void CPlayer::CastOnTarget() {
    const SkillAim& skill = m_wish.skill;
    Ask(kModeSkillOnActor, skill.skillId, m_wish.target, skill.level, skill.isAlwaysAllowed);
}

void CPlayer::CastOnCell() {
    constexpr struct {
        int skill, window;
    } kWithText[] = {{125, kTalkboxTrapInputWnd}, {220, kGraffiStrboxWnd}};
    const SkillAim& aim = m_wish.skill;
    const GroundSkillRecord skill{aim.skillId, m_wish.cell, aim.level, aim.isAlwaysAllowed};
    const auto row =
        std::ranges::find(kWithText, skill.skillId, &std::remove_cvref_t<decltype(kWithText[0])>::skill);
    if (row == std::end(kWithText))
        Ask(kModeSkillOnCell, skill);
    else if (UIWindow* window = g_windowMgr.MakeWindow(row->window))
        Ask(*window, kEnterTextFor, skill);
}
