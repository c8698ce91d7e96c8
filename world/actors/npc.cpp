// The appearance of NPCs, monsters and companions, and what they do in each tick.
#include "world/actors/npc.h"

#include <algorithm>

#include "core/res_mgr.h"
#include "core/wrapping_time.h"
#include "platform/clock.h"
#include "session/character/job_names.h"
#include "session/character/job_rules.h"
#include "session/companions/companions.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "world/actors/granny_actor.h"
#include "world/actors/mercenary_layers.h"
#include "world/actors/msg_effect.h"
#include "world/actors/npc_jobs.h"
#include "world/higher_layers.h"

CNpc::CNpc() : m_lastRepeatTime(timeGetTime()) {}

CNpc::~CNpc() = default;

// ---- Appearance and cell

void CNpc::LoadBodyRes(int job, int sex) {
    m_sex = sex & 1;
    SetJob(job);
}

void CNpc::ApplyJob(int job) {
    m_npcJob = LooksLikeNpc(job) ? job : 0;
    m_shadowZoom = GetShadowSize(job);
    m_mercenary.reset();
    if (HasNoSprite(job)) {
        SetSprite(nullptr, nullptr);
        return;
    }
    const JobKind kind = GetJobKind(job);
    const char* folder = LooksLikeNpc(job)             ? "NPC\\"
                         : kind == JobKind::Mercenary  ? "인간족\\몸통\\"
                         : kind == JobKind::Homunculus ? "homun\\"
                                                       : "몬스터\\";
    // The server may send a job that is newer than the data files.
    LoadSpriteOrDefault(folder + GetClassName(job));
    ScaleMotionDelay(1);  // Adapts the speed if the job changes during a motion.
    if (kind == JobKind::Mercenary) DressMercenary(job);
}

void CNpc::RegisterCell() {
    if (!HasNoSprite(GetJob())) CGameActor::RegisterCell();
}

void CNpc::UnregisterCell() {
    if (!HasNoSprite(GetJob())) CGameActor::UnregisterCell();
}

// ---- A tick

bool CNpc::OnProcess() {
    if (!ProcessFadeOut()) return false;
    FadeToStatusColor();
    const int job = GetJob();
    if (job == kEffectSourceJob) RepeatEffect();
    if (job == kPortalJob) UpdatePortalLight();
    if (!HasNoSprite(job)) {
        UpdateFrozenByBodyState();
        ProcessEffectTimers();
    }
    const bool hasState = !HasNoSprite(job) || job == kAreaJob;
    if (hasState) ProcessCombatLog();
    Windows().Process();
    if (hasState && !ProcessState()) return false;
    if (!IsPet()) ProcessActSound();
    UpdateIfOwnCompanion();
    UpdateCompanionTargetMark();
    UpdateQuestMark();
    return true;
}

// Switches the light of the portal on or off. Portals can open and close while the player sees them.
void CNpc::UpdatePortalLight() {
    if (m_isPortalLit == m_bodyVisible) return;
    if (m_bodyVisible)
        m_isPortalLit = LaunchEffect(kDoorLightEffect) != nullptr;
    else
        m_isPortalLit = !StopEffect(kDoorLightEffect);
}

// Starts the effect again after each pause. The server sends the pause in the field for the width, and the
// effect in the field for the speed.
void CNpc::RepeatEffect() {
    constexpr int kUnit = 1000;  // Milliseconds per unit of `m_xSize`.
    const std::uint32_t now = timeGetTime();
    if (MillisecondsBetween(m_lastRepeatTime, now) < kUnit * std::clamp(m_xSize, 1, 1000)) return;
    m_lastRepeatTime = now;
    LaunchEffect(m_moveSpeed);
}

// Shows the HP bar of the player's own companion, and runs its AI.
void CNpc::UpdateIfOwnCompanion() {
    const bool isHomunculus = IsMyHomunculus(m_gid);
    if (!isHomunculus && !IsMyMercenary(m_gid)) return;
    if (Windows().GetHpBar() == nullptr) Windows().ShowHpBar();
    if (m_ai == nullptr) m_ai = GetWorldGame().CreateCompanionAi(isHomunculus ? kAiHomunculus : kAiMercenary);
    if (m_ai != nullptr) m_ai->OnProcess(*this);
}

bool CNpc::IsScriptControlled() const {
    return m_ai != nullptr && m_ai->IsActive() && (IsMyHomunculus(m_gid) || IsMyMercenary(m_gid));
}

// Shows a mark on the actor that the player has selected as the target of a companion.
void CNpc::UpdateCompanionTargetMark() {
    const auto isTargetOf = [this](const CompanionOrder& order) {
        return order.hasTarget && order.targetId == m_gid;
    };
    Marks().Set(kSlotCompanionTarget,
                isTargetOf(g_session.m_homun.order) || isTargetOf(g_session.m_mer.order));
}

void CNpc::UpdateQuestMark() {
    const JobKind kind = GetJobKind(GetJob());
    if (kind != JobKind::Npc && kind != JobKind::Portal) return;
    const NpcMark mark = GetWorldGame().GetNpcMark(m_gid);
    const bool isShown = Marks().Has(kSlotQuest);
    if (isShown && mark.icon == m_questMarkIcon && mark.color == m_questMarkColor) return;
    Marks().Hide(kSlotQuest);
    if (mark.icon == 0) return;
    constexpr int kColors = 3, kFirstSprite = 35;  // There are two icons for each colour.
    const bool isKnown = mark.color >= 0 && mark.color < kColors;
    Marks().Show(kSlotQuest, isKnown ? kFirstSprite + mark.icon + 2 * mark.color : 0);
    m_questMarkIcon = mark.icon;
    m_questMarkColor = mark.color;
}

std::unique_ptr<CGameActor> MakeNpc(int job) {
    const std::string& name = GetClassName(job);
    // Some models have a format that can't be read. The default sprite of an NPC is drawn instead.
    const bool isModel = name.find(".gr2") != std::string::npos &&
                         GetResMgr()->GetIfExists<C3dGrannyModelRes>(name.c_str()) != nullptr;
    if (isModel) return std::make_unique<C3dGrannyGameActor>(name);
    return std::make_unique<CNpc>();
}
