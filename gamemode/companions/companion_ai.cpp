#include "gamemode/companions/companion_ai.h"

#include <algorithm>

#include "platform/clock.h"
#include "platform/files.h"
#include "render/format_text.h"
#include "session/companions.h"
#include "session/options.h"
#include "session/session.h"
#include "ui/chat.h"
#include "world/objects/game_actor.h"

CMercenaryAI::CMercenaryAI(AiKind kind) : m_kind(kind) { RegisterFunctions(); }

void CMercenaryAI::RegisterFunctions() {
    constexpr FunctionRow kFunctions[] = {
        {"GetActors", &CMercenaryAI::GetActors},
        {"GetTick", &CMercenaryAI::GetTick},
        {"GetV", &CMercenaryAI::GetV},
        {"IsMonster", &CMercenaryAI::IsMonster},
        {"GetMsg", &CMercenaryAI::GetMsg},
        {"GetResMsg", &CMercenaryAI::GetResMsg},
        {"MoveToOwner", &CMercenaryAI::MoveToOwner},
        {"Move", &CMercenaryAI::Move},
        {"Attack", &CMercenaryAI::Attack},
        {"SkillObject", &CMercenaryAI::SkillObject},
        {"SkillGround", &CMercenaryAI::SkillGround},
        {"TraceAI", &CMercenaryAI::TraceAI},
    };
    for (const FunctionRow& row : kFunctions)
        m_lua.Add(row.name, [this, run = row.run](LuaCall& call) { (this->*run)(call); });
    m_lua.Add("Trace", [](LuaCall&) {});  // older scripts call it
}

void CMercenaryAI::Load() {
    const bool isHomunculus = m_kind == kAiHomunculus;
    const bool isUsers = isHomunculus ? g_session.m_options.hasOwnHomunAi : g_session.m_options.hasOwnMerAi;
    const std::string file = isHomunculus ? "AI.lua" : "AI_M.lua";
    m_isLoaded = true;
    if (!m_lua.Run(isUsers ? "USER_AI/" + file : file)) Report();
}

void CMercenaryAI::Report() {
    constexpr std::size_t kMaxLength = 200;
    std::string line = "AI.lua error: " + m_lua.GetError().substr(0, kMaxLength);
    std::ranges::replace(line, '\n', ' ');
    GetChat().AddLine(line, kRefusalColor);
}

CGameActor* CMercenaryAI::FindCompanion(int actorId) {
    const bool isMine = IsMyHomunculus(actorId) || IsMyMercenary(actorId);
    return isMine ? FindActor(actorId) : nullptr;
}

bool CMercenaryAI::IsAtLeisure(const CGameActor& companion) {
    const ActorState state = companion.m_state;
    return state == kStateStand || state == kStateWalk || state == kStateHit;
}

bool CMercenaryAI::IsLed(int actorId) const {
    return m_kind == kAiHomunculus ? IsMyHomunculus(actorId) : IsMyMercenary(actorId);
}

int CMercenaryAI::GetCompanionId() const {
    return m_kind == kAiHomunculus ? g_session.m_homun.actorId : g_session.m_mer.actorId;
}

// ---- A tick

// Its blow or skill isn't over.
bool CMercenaryAI::IsBusy(CGameActor& companion) {
    if (companion.m_state != kStateAttack && companion.m_state != kStateUseSkill) return false;
    if (!companion.m_motionFinished) return true;
    companion.SetState(kStateStand);
    return false;
}

// A homunculus that has been fed rests for a while. True in the tick in which it begins.
bool CMercenaryAI::IsResting(CGameActor& companion) {
    constexpr int kRest = 29;
    constexpr std::uint32_t kRestTime = 3000;
    const std::uint32_t now = timeGetTime();
    int& command = g_session.m_homun.command;
    if (m_waitStart != 0 && now - m_waitStart > m_waitLength) {
        // Unless it has gone on to something else by itself
        if (companion.m_state == kStateStand) companion.SetState(kStateStand);
        if (m_kind == kAiHomunculus) command = 0;
        m_waitStart = 0;
    }
    if (m_waitStart != 0 || m_kind != kAiHomunculus || command == 0) return false;
    m_waitStart = std::max(now, 1u);
    m_waitLength = 0;
    if (command == kRest) {
        const int job = companion.GetJob();
        companion.SetAction(job >= 6048 && job <= 6052 ? 48 : 56);
        companion.UpdateDirAction();
        m_waitLength = kRestTime;
    }
    return true;
}

void CMercenaryAI::OnProcess(CGameActor& companion) {
    constexpr std::uint32_t kPause = 140;  // milliseconds between two thoughts
    if (!m_isLoaded) Load();
    if (m_isThinking || IsBusy(companion) || IsResting(companion)) return;
    const std::uint32_t now = timeGetTime();
    if (!m_lua.IsOpen() || now - m_lastAiCall < kPause) return;
    m_lastAiCall = now;
    m_isThinking = true;
    m_orders.clear();
    if (!m_lua.Call("AI", companion.m_gid)) Report();
    m_isThinking = false;
}

// ---- What a script's writer wants to know of it

void CMercenaryAI::TraceAI(LuaCall& call) {
    const std::string& text = call.Text();
    if (!g_session.m_options.tracesAi || text.empty() || text == m_lastTrace) return;
    m_lastTrace = text;
    const platform::LocalTime time = platform::Now();
    platform::AppendToFile("TraceAI.txt", FormatText("%d년 %d월 %d일 %d시 %d분 %d초 ", time.year, time.month,
                                                     time.day, time.hour, time.minute, time.second) +
                                              text + "\r\n");
}
