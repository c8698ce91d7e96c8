/*
 * Lets a script control a companion without making the game wait for it. `OnProcess` drives
 * everything: it loads the script in its first tick, carries out an answer that has arrived, and
 * sends a new snapshot of the world once the pause is over. An answer may therefore belong to a
 * snapshot from an earlier tick. `ApplyScriptAnswer` passes each returned action to
 * `PerformAction`, and `m_orders` holds what was accepted from that one answer.
 */
#include "gamemode/companions/companion_ai.h"

#include <algorithm>

#include "platform/clock.h"
#include "platform/files.h"
#include "render/texts/format_text.h"
#include "session/character/job_kind.h"
#include "session/companions/companions.h"
#include "session/options.h"
#include "session/session.h"
#include "ui/chat.h"
#include "world/actors/actions.h"
#include "world/actors/game_actor.h"

namespace {

// Stops at a maximum size, because a script could fill the disk with megabytes per second.
void AppendToTraceFile(const std::string& lines) {
    constexpr char kFile[] = "TraceAI.txt";
    // 64 MiB. The size is checked before writing, so the last addition may exceed it.
    constexpr std::uint32_t kMaxFileSize = 64 << 20;
    platform::InputFile file;
    // If the file can't be opened, for example because it doesn't exist yet, the lines are still
    // appended.
    if (!file.Open(kFile) || file.Size() < kMaxFileSize) platform::AppendToFile(kFile, lines);
}

}  // namespace

CMercenaryAI::CMercenaryAI(AiKind kind) : m_kind(kind) {}

void CMercenaryAI::Load() {
    const bool isHomunculus = m_kind == kAiHomunculus;
    // Each kind has its own option, so a player can replace just one of the scripts. A player's
    // own mercenary script is "USER_AI/AI_M.lua".
    const bool isUsers = isHomunculus ? g_session.m_options.hasOwnHomunAi : g_session.m_options.hasOwnMerAi;
    const std::string file = isHomunculus ? "AI.lua" : "AI_M.lua";
    // Set before the start, so a script that fails to load isn't tried again in every tick.
    m_isLoaded = true;
    m_script.Start(PlayerScript::Kind::Companion, "AI", isUsers ? "USER_AI/" + file : file);
    StartScriptRun();
}

void CMercenaryAI::ReportError(const std::string& error) {
    std::string line = "AI.lua error: " + error;
    // Keeps an error of several lines on one chat line.
    std::ranges::replace(line, '\n', ' ');
    GetChat().AddLine(line, kRefusalColor);
}

CGameActor* CMercenaryAI::FindCompanion(int actorId) {
    const bool isMine = IsMyHomunculus(actorId) || IsMyMercenary(actorId);
    return isMine ? FindActor(actorId) : nullptr;
}

bool CMercenaryAI::CanUseSkill(const CGameActor& companion) {
    const ActorState state = companion.m_state;
    return state == kStateStand || state == kStateWalk || state == kStateHit;
}

bool CMercenaryAI::IsControlledCompanion(int actorId) const {
    return m_kind == kAiHomunculus ? IsMyHomunculus(actorId) : IsMyMercenary(actorId);
}

int CMercenaryAI::GetCompanionId() const {
    return m_kind == kAiHomunculus ? g_session.m_homun.actorId : g_session.m_mer.actorId;
}

// --- Each tick

// Returns whether the companion's attack or skill is still being shown.
bool CMercenaryAI::IsBusy(CGameActor& companion) {
    if (companion.m_state != kStateAttack && companion.m_state != kStateUseSkill) return false;
    if (!companion.m_motionFinished) return true;
    // The finished motion ends here, so the companion is free for its next step in this same tick.
    companion.SetState(kStateStand);
    return false;
}

// When a homunculus has eaten, the game sets its command to `kRest`. The homunculus then shows a resting pose
// for three seconds, unless it does something else. Returns true in the tick in which the rest begins.
bool CMercenaryAI::UpdateRestingPose(CGameActor& companion) {
    constexpr std::uint32_t kRestTime = 3000;
    const std::uint32_t now = timeGetTime();
    int& command = g_session.m_homun.command;
    // The unsigned difference stays right when the clock wraps around to 0. A rest that began at
    // 10000 lasts through 13000 and ends in the first tick after it.
    if (m_waitStart != 0 && now - m_waitStart > m_waitLength) {
        // Ends the resting pose, unless the companion has gone on to something else.
        if (companion.m_state == kStateStand) companion.SetState(kStateStand);
        // Cleared only at the end. While the command is set, the nonzero `m_waitStart` keeps the
        // rest from starting again.
        if (m_kind == kAiHomunculus) command = 0;
        m_waitStart = 0;
    }
    if (m_waitStart != 0 || m_kind != kAiHomunculus || command == 0) return false;
    // 0 means that nothing is being waited for, so a clock that reads 0 is stored as 1.
    m_waitStart = std::max(now, 1u);
    // Any command other than `kRest` keeps this length and is cleared as soon as the clock has
    // moved on.
    m_waitLength = 0;
    if (command == HomunInfo::kRest) {
        const int job = companion.GetJob();
        companion.SetAction(IsLateHomunculusJob(job) ? kMonsterTrick2 : kMonsterTrick3);
        companion.UpdateDirAction();
        m_waitLength = kRestTime;
    }
    return true;
}

void CMercenaryAI::OnProcess(CGameActor& companion) {
    constexpr std::uint32_t kPause = 140;  // In milliseconds, between two runs of the script.
    // Ignores a tick that arrives while actions are carried out, which would otherwise clear
    // `m_orders` in the middle of the list.
    if (m_isActing) return;
    if (!m_isLoaded) Load();
    ApplyScriptAnswer();
    // An answer was already applied above, even if the companion is busy. While it is busy, the
    // resting time isn't checked and no new run starts.
    if (IsBusy(companion) || UpdateRestingPose(companion)) return;
    const std::uint32_t now = timeGetTime();
    // One request is open at a time, so a slow script gets fewer runs instead of a growing queue.
    if (!m_script.IsRunning() || m_script.HasPendingRequest() || now - m_lastAiCall < kPause) return;
    m_lastAiCall = now;
    StartScriptRun();
    // Picks up an answer that is already there, instead of leaving it for the next tick.
    ApplyScriptAnswer();
}

// --- A run of the script

void CMercenaryAI::StartScriptRun() {
    const WorldSnapshot snapshot = MakeSnapshot();
    // Kept because the companions may have changed by the time the answer arrives.
    m_sentCompanions = snapshot.companions;
    m_script.SendRequest(snapshot.Write());
}

void CMercenaryAI::ApplyScriptAnswer() {
    const auto answer = m_script.TakeResponse();
    if (!answer) return;
    m_isActing = true;
    // The limits in `AcceptIfNew` start afresh with each answer.
    m_orders.clear();
    for (const CompanionAction& act : ReadCompanionActions({answer->bytes.data(), answer->bytes.size()}))
        PerformAction(act);
    // All traces of an answer are written at once, and the exchange leaves the buffer empty for
    // the next one.
    if (!m_newTraces.empty()) AppendToTraceFile(std::exchange(m_newTraces, {}));
    // Comes after the loop, so actions returned together with an error are still carried out.
    if (!answer->error.empty()) ReportError(answer->error);
    m_isActing = false;
}

void CMercenaryAI::PerformAction(const CompanionAction& act) {
    // The kind comes from another process. A value that matches no case does nothing.
    switch (act.kind) {
        case CompanionActionKind::GetMsg: return ConsumeCommand(act.numbers[0], false);
        case CompanionActionKind::GetResMsg: return ConsumeCommand(act.numbers[0], true);
        case CompanionActionKind::MoveToOwner: return MoveToOwner(act.numbers);
        case CompanionActionKind::Move: return Move(act.numbers);
        case CompanionActionKind::Attack: return Attack(act.numbers);
        case CompanionActionKind::SkillObject: return SkillObject(act.numbers);
        case CompanionActionKind::SkillGround: return SkillGround(act.numbers);
        case CompanionActionKind::TraceAI: return TraceAI(act.text);
    }
}

// --- Debug output of the script

void CMercenaryAI::TraceAI(const std::string& text) {
    // Compared with the last trace only, also across runs: A, A, B, A is written as A, B, A.
    if (!g_session.m_options.tracesAi || text.empty() || text == m_lastTrace) return;
    m_lastTrace = text;
    const platform::LocalTime time = platform::Now();
    // The time is added after the comparison, so it doesn't make a repeated text count as new.
    m_newTraces += FormatText("%d년 %d월 %d일 %d시 %d분 %d초 ", time.year, time.month, time.day, time.hour,
                              time.minute, time.second) +
                   text + "\r\n";
}
