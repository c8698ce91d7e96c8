/*
 * Runs one skill unit on the ground from server records: it places the unit, shows a trap's model,
 * plays effects and offers a box for picking. InitFromRecord and ChangeJob set the job, which then
 * selects a row in one table for the model and in another for the effects. OnProcess repeats or
 * prolongs those effects, and Render updates the box. The model and the box both depend on
 * m_bodyVisible, so it must be set before a model is loaded.
 */
#include "world/objects/skill.h"

#include <algorithm>
#include <cstdlib>

#include "core/attr_res.h"
#include "core/is_among.h"
#include "core/world_res.h"
#include "platform/clock.h"
#include "render/sound_mgr.h"
#include "session/companions/companions.h"
#include "session/options.h"
#include "session/party/party.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "world/actors/hit_counts.h"
#include "world/effects/vex_effect.h"
#include "world/map/model_object.h"
#include "world/map/quadtree.h"
#include "world/map/world.h"
#include "world/objects/spawn.h"
#include "world/objects/tables/skill_units.h"
#include "world/skills/tables/skill_hits.h"
#include "world/view/pick.h"

namespace {

// Start value for the tick counter. It makes an effect due on the next tick if its period is at
// most this many ticks.
constexpr std::uint32_t kDueAtOnce = 36000;
constexpr int kFirstJob = 126, kPortal = 128, kSprung = 140, kQuake = 203;

// Binary search, so the rows must be sorted by job; the assertions below check this at compile
// time. Returns null if the job has no row.
template <typename Row, std::size_t N>
const Row* FindRow(const Row (&rows)[N], int job) {
    const auto row = std::ranges::lower_bound(rows, job, {}, &Row::job);
    return row != std::end(rows) && row->job == job ? row : nullptr;
}
static_assert(std::ranges::is_sorted(kSkillUnitEffects, {}, &SkillUnitEffect::job));
static_assert(std::ranges::is_sorted(kSkillUnitPlacings, {}, &SkillUnitPlacing::job));

}  // namespace

bool IsAttackableUnit(int job) { return IsAmong({141, 143, 152, 218, 222, 230}, job); }

CSkill::CSkill(int id) : m_skillObjectId(id), m_tickCounter(kDueAtOnce) {
    m_job = kFirstJob;
    m_collectPickBox = m_bodyVisible = false;
    SetSprite(nullptr, nullptr);
}

// The quadtree holds a plain pointer to the model, so the model must leave the tree before it is
// freed.
CSkill::~CSkill() { RemoveTrapModel(); }

// --- Packets from the server

void CSkill::InitFromRecord(const SkillUnitRecord& record) {
    // The position and the visibility must be set before the model is loaded below, because
    // LoadTrapModel reads both.
    m_effectRadius = record.radius;
    m_skillObjectId = m_gid = record.objectId;
    SetJob(record.job);
    // Players see their own traps and those of their party.
    m_bodyVisible = record.isShown || IsMe(record.ownerId) || g_session.m_party.members.Has(record.ownerId);
    PlaceOn(record.cell);
    m_springEffectId = kNoEffect;
    const SkillUnitPlacing* placing = FindRow(kSkillUnitPlacings, GetJob());
    if (placing == nullptr) return;
    m_collectPickBox = placing->isPickable;
    m_springEffectId = placing->spring;
    // A late model is left out here and appears only through ChangeJob or Reveal.
    if (!placing->isLate) LoadTrapModel(placing->model);
    if (placing->effect != kNoEffect && !HasEffect(placing->effect)) LaunchEffect(placing->effect);
    // With soundOneIn at 3, about one unit in three plays the sound. The value must not be 0 in a
    // row that has a sound.
    if (placing->sound != nullptr && std::rand() % placing->soundOneIn == 0) PlaySoundHere(placing->sound);
}

void CSkill::ChangeJob(int job) {
    SetJob(job);
    if (GetJob() == kPortal) PlaySoundHere("effect\\EF_Portal.wav");
    // The effect was remembered by InitFromRecord, because the row of the earlier job can't be
    // found once the job has changed.
    if (GetJob() == kSprung && m_springEffectId != kNoEffect) {
        if (CVexEffect* effect = LaunchEffect(m_springEffectId)) effect->SetTarget(m_pos);
    }
    // The new job's effect starts on the next tick instead of waiting for the rest of the old
    // period.
    m_tickCounter = kDueAtOnce;
    EndKeptEffect();
    LoadTrapModel(GetTrapModelName());
    PlayTrapAnimation();
}

void CSkill::Reveal() {
    if (m_bodyVisible) return;
    // Must come before the load, which does nothing while the unit is hidden.
    m_bodyVisible = true;
    LoadTrapModel(GetTrapModelName());
}

void CSkill::Say(const std::string& text) {
    constexpr TextColor kColor = Rgb(0x80, 0x80, 255);
    Windows().Say(text, kColor);
}

void CSkill::ProcessSkillHit(SkillHitRecord hit) {
    constexpr std::uint32_t kBetweenHits = 200;  // In milliseconds.
    CGameActor* target = FindActor(hit.targetId);
    if (target == nullptr) return;
    const int count = GetHitCount(kHitMulti, hit.hits), damage = GetDamagePerHit(hit.damage, count);
    HitRecord record;
    record.damage = damage;
    record.hidesNumber = hit.hidesNumber;
    record.due = timeGetTime();
    record.attackerId = m_skillObjectId;
    record.knockBack = hit.knockBack;
    record.firstEffect = FindSkillValue(kUnitHitEffects, hit.skillId, kNoEffect);
    record.motionFactor = static_cast<float>(hit.damageMotion) / kUsualDamageMotion;
    // The second argument is the running total. With 3 hits of 100, the totals are 100, 200 and
    // 300, due 0, 200 and 400 ms from now.
    for (int i = 1; i <= count; ++i, record.due += kBetweenHits) target->QueueHit(record, damage * i);
    PlayTrapAnimation();
}

// --- Model of a trap

const char* CSkill::GetTrapModelName() const {
    const SkillUnitPlacing* placing = FindRow(kSkillUnitPlacings, GetJob());
    return placing != nullptr ? placing->model : nullptr;
}

void CSkill::LoadTrapModel(const char* file) {
    const CWorld* world = GetWorld();
    CQuadTreeNode* tree = world != nullptr ? world->GetQuadTree() : nullptr;
    if (file == nullptr || !m_bodyVisible || tree == nullptr) return;
    RswModel placement;
    placement.modelFile = file;
    placement.position = m_pos;
    placement.scale = {1, 1, 1};
    const MapLight light{.direction = {0.5f, 0.7f, 0.5f}, .ambient = {0.5f, 0.5f, 0.5f}};
    // The new model is created before the old one is removed, so a failed load leaves the old one
    // in place.
    auto model = C3dModelObject::Create(placement, light, nullptr);
    if (model == nullptr) return;
    RemoveTrapModel();
    m_trapModel = std::move(model);
    // The tree gets a plain pointer; m_trapModel stays the owner.
    tree->InsertModel(m_trapModel.get());
}

void CSkill::RemoveTrapModel() {
    if (m_trapModel == nullptr) return;
    const CWorld* world = GetWorld();
    if (world != nullptr && world->GetQuadTree() != nullptr)
        world->GetQuadTree()->RemoveModel(m_trapModel.get());
    m_trapModel.reset();
    EndKeptEffect();
}

void CSkill::PlayTrapAnimation() {
    if (m_trapModel != nullptr) m_trapModel->SetMotion(kModelMovesOnce);
}

// --- Logic ticks

bool CSkill::OnProcess() {
    Windows().Process();
    ProcessCombatLog();
    PlayEffects();
    // Counted after PlayEffects, which resets to 0, so launches are exactly one period apart: with
    // a period of 30, the counter reads 30 again 30 ticks later.
    ++m_tickCounter;
    return true;
}

void CSkill::PlayEffects() {
    const SkillUnitEffect* row = FindRow(kSkillUnitEffects, GetJob());
    if (row == nullptr) return;
    int effect = row->effect;
    if (row->job == kPortal && !g_session.m_options.isEffectOn) effect = kPortalEffect;
    // A kept effect is prolonged on each tick, so it needs neither the period nor the counter.
    if (row->kind == SkillUnitEffect::kKept) {
        KeepEffectRunning(effect);
        return;
    }
    const EffectRow* look = FindEffectRow(effect);
    if (look == nullptr) return;
    // The next launch comes before the last one ends: a duration of 40 with an overlap of 10 gives
    // a period of 30 ticks.
    const int period = look->duration - row->overlap;
    // Without the lower limit of 1, a negative period would turn into a huge unsigned number and
    // the effect would not come due.
    if (m_tickCounter < static_cast<std::uint32_t>(std::max(period, 1))) return;
    m_tickCounter = 0;
    if (row->kind == SkillUnitEffect::kArea) {
        LaunchAreaEffects(effect, look->duration);
        return;
    }
    LaunchEffect(effect);
    if (row->sound != nullptr) PlayWave(row->sound);
}

void CSkill::KeepEffectRunning(int effectId) {
    // Each tick makes the effect last longer by this number of ticks, so the effect never ends by itself.
    constexpr int kMore = 21;
    if (!HoldsEffect(m_loopEffect)) m_loopEffect = LaunchEffect(effectId);
    if (m_loopEffect == nullptr) return;
    // The limit is applied before the addition, so the duration can't exceed kForever + kMore
    // however long the unit exists.
    m_loopEffect->SetDuration(std::min(m_loopEffect->GetDuration(), CVexEffect::kForever) + kMore);
    if (GetJob() == kQuake) Ask(kModeShakeCamera, kLongShake);
}

void CSkill::EndKeptEffect() {
    // The effect may already be gone, so its id is read only after HoldsEffect has confirmed it.
    if (HoldsEffect(m_loopEffect)) StopEffect(m_loopEffect->GetEffectId());
    m_loopEffect = nullptr;
}

// Launches an effect on each cell of the area, at a slightly random position.
void CSkill::LaunchAreaEffects(int effectId, int life) {
    constexpr float kStep = 6, kLift = 20;
    constexpr int kLargestRadius = 9;
    const auto random = [](float step) { return static_cast<float>(std::rand() % 11) * step; };
    const int radius = std::clamp(m_effectRadius, 0, kLargestRadius);
    for (int i = -radius; i <= radius; ++i) {
        for (int j = -radius; j <= radius; ++j) {
            Vec3 place = m_pos;
            // The random part runs from 0 to 2 in steps of 0.2, so subtracting 1 shifts the place
            // by -1 to 1.
            place.x += kStep * static_cast<float>(i) + random(0.2f) - 1;
            place.z += kStep * static_cast<float>(j) + random(0.2f) - 1;
            // Read after x and z are shifted, so that the height belongs to the final place.
            place.y = GetMapGrid().GetHeight(place.x, place.z) - random(0.4f);
            if (effectId != kLavaEffect) place.y -= kLift;
            LaunchDummyEffect(place, effectId, life);
        }
    }
}

// --- Area that can be clicked

void CSkill::Render(const Matrix& view) {
    constexpr float kHalfSize = 2;
    // A hidden unit gets a screen position but no pick box, so the mouse can't find it through the
    // pick tree.
    if (!m_bodyVisible) {
        UpdateScreenPos(view);
        return;
    }
    const BodyPlace place = ProjectBody(view);
    const float x = kHalfSize * m_screenScale * g_renderer->GetXScale();
    const float y = kHalfSize * m_screenScale * g_renderer->GetYScale();
    // The box stands on the projected point: with a screen scale of 10 and renderer scales of 1,
    // it is 40 wide and 20 high.
    UpdateBoundingBox({place.x - x, place.y - y, place.x + x, place.y}, place);
}

void CSkill::UpdateBoundingBox(const ScreenRect& drawn, const BodyPlace& feet) {
    constexpr double kMargin = 350;
    constexpr float kLeastSize = 34;  // In pixels, if the screen is 640 pixels wide.
    // Set before the check below, so units that can't be picked have a current position too.
    SetScreenPos(feet.x, feet.y);
    if (!m_collectPickBox) return;
    PickBox box{drawn.left,         drawn.top,       drawn.right, drawn.bottom,
                feet.rhw + kMargin, m_skillObjectId, GetJob(),    kPickSkill};
    // Keeps distant units easy to hit: if GetXScale() is 2, the box is at least 68 pixels wide.
    box.WidenTo(static_cast<int>(kLeastSize * g_renderer->GetXScale()));
    g_actorPickTree.Insert(box);
}
