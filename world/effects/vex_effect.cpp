#include "world/effects/vex_effect.h"

#include <algorithm>
#include <cassert>
#include <cstdlib>
#include <utility>

#include "core/text_utils.h"
#include "session/options.h"
#include "session/session.h"
#include "world/map/world.h"
#include "world/objects/able_to_make_effect.h"
#include "world/view/view.h"

// --- The rows of all effects

namespace {

// Ids are from 0 to 999. The tests in `tests/effect/` launch all of them.
constexpr int kEffectIdCount = 1000;

std::array<const EffectRow*, kEffectIdCount>& GetEffectRows() {
    static std::array<const EffectRow*, kEffectIdCount> rows{};
    return rows;
}

}  // namespace

const EffectRow* FindEffectRow(IdOf<EffectId> id) {
    return id >= 0 && id < kEffectIdCount ? GetEffectRows()[id] : nullptr;
}

void RegisterEffectRows(const EffectRow* rows, std::size_t count) {
    for (const EffectRow* row = rows; row != rows + count; ++row) {
        assert(row->id < kEffectIdCount && "the ids of effects end before");
        GetEffectRows().at(row->id) = row;
    }
}

// --- Start and end

void CVexEffect::Init(CAbleToMakeEffect* owner, int effectId, const Vec3& offset) {
    m_owner = owner;
    m_pos = owner->m_pos;
    m_launchOffset = offset;
    m_effectId = effectId;
    m_row = FindEffectRow(effectId);
    if (m_row == nullptr) return;
    m_duration = m_row->duration;
    const EffectClip& clip = m_row->clip;
    if (clip.name == nullptr) return;
    if (g_session.m_options.isMinEffect && clip.reduced != nullptr)
        LoadStr(clip.reduced);
    else if (clip.variants > 0)
        LoadStr(FormatString(clip.name, std::rand() % clip.variants + 1).c_str());
    else
        LoadStr(clip.name);
}

CVexEffect::~CVexEffect() {
    ReleaseParts();
    if (m_owner != nullptr) m_owner->ForgetEffect(this);
}

bool CVexEffect::OnProcess() {
    if (m_owner == nullptr || m_row == nullptr) return false;
    // The effects of an owner set its flags again in every tick. After each drawn frame, the flags are
    // cleared once, so that those of ended effects disappear. `m_drawn` is false afterwards, so the next
    // effect doesn't clear the flags that this one sets.
    if (std::exchange(m_owner->m_drawn, false)) m_owner->m_visualFlags = 0;
    if (m_row->tick != nullptr)
        m_row->tick(*this);
    else
        StepStrDefault();
    if (m_row->clip.endsEffect && m_hasClipEnded) return false;
    return ++m_frame < m_duration;
}

void CVexEffect::PlaySoundAtOwner(int frame, const char* wave) {
    if (m_frame != frame || m_owner == nullptr) return;
    m_pos = m_owner->m_pos;
    m_owner->PlaySoundHere(wave);
}

Vec3 CVexEffect::GetTarget() const { return m_target.value_or(m_owner != nullptr ? m_owner->m_pos : m_pos); }

// --- Clip

void CVexEffect::RestartStr() {
    m_frame = 0;
    m_hasClipEnded = false;
    m_clip.Restart();
}

bool CVexEffect::StepStrAnimation(float above) {
    m_clipAbove = above;
    m_hasClipEnded = !m_clip.Step(m_frame);
    return !m_hasClipEnded;
}

bool CVexEffect::IsHidden() const {
    return m_owner == nullptr || (m_row != nullptr && m_owner->HidesEffect(*m_row));
}

void CVexEffect::Render(const Matrix& view) {
    if (IsHidden()) return;
    float x, y, rhw;
    g_renderer->ProjectPoint(m_clipPlace.value_or(m_owner->GetInterpolatedPos()), view, x, y, rhw);
    m_clip.Render(m_clipPlace.value_or(m_pos), x, y - m_clipAbove, view);
}

// --- Parts

void CVexEffect::AddPart(std::unique_ptr<EffectPart> part) {
    m_parts.push_back(GetWorld()->AddObject(std::move(part)));
}

void CVexEffect::ReleaseParts() {
    for (EffectPart* part : std::exchange(m_parts, {})) part->OnMasterGone();
}

void CVexEffect::ForgetPart(const EffectPart* part) { std::erase(m_parts, part); }

// --- Appearance

void CVexEffect::SetLevel(int level) {
    constexpr int kHighest = 50;
    m_level = std::clamp(level, 0, kHighest);
}
