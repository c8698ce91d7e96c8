/*
 * Answers lookups in a loaded action file and substitutes shared empty records or defaults for
 * what is out of range. The reader sizes the vectors through `SetActionCount` and then fills them;
 * a later `Reset` ends the life of references into them.
 */
#include "core/act_res.h"

#include <algorithm>

const CSprClip g_emptySprClip{.imageIndex = -1};

namespace {

const CMotion kNoMotion;
const CAction kNoAction;

template <typename T>
const T& At(const std::vector<T>& list, int index, const T& none) {
    // A negative index turns into a huge unsigned number, so this one comparison rejects it too.
    return static_cast<std::size_t>(index) < list.size() ? list[index] : none;
}

constexpr float kDefaultDelay = 4;

}  // namespace

const CMotion& CAction::GetMotion(int index) const { return At(motions, index, kNoMotion); }

const CAction& CActRes::GetAction(int index) const { return At(m_actions, index, kNoAction); }

int CActRes::GetMotionCount(int action) const {
    return std::max(1, static_cast<int>(GetAction(action).motions.size()));
}

const char* CActRes::GetEventName(int index) const {
    return static_cast<std::size_t>(index) < m_events.size() ? m_events[index].c_str() : "";
}

float CActRes::GetDelay(int action) const { return At(m_delays, action, kDefaultDelay); }

void CActRes::Reset() {
    m_actions.clear();
    m_events.clear();
    m_delays.clear();
}

void CActRes::SetActionCount(int count) {
    Reset();
    m_actions.resize(count);
    m_delays.resize(count, kDefaultDelay);
}
