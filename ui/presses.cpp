#include "ui/presses.h"

#include <cstdlib>
#include <utility>

#include "platform/clock.h"
#include "platform/window.h"
#include "render/mouse.h"
#include "session/items/item_info.h"
#include "ui/window.h"

namespace {

// Each press of a series follows the one before within this time, in milliseconds.
constexpr std::uint32_t kSeriesInterval = 500;

// Allows for the small movements of the hand during a click.
bool IsAtCursor(int x, int y) {
    constexpr int kReach = 4;  // The largest distance that still counts as the same position, in pixels.
    return std::abs(x - g_mouse.X()) <= kReach && std::abs(y - g_mouse.Y()) <= kReach;
}

}  // namespace

// --- Mouse

void UIPresses::Update() { m_isCursorStill = m_isCursorStill && IsAtCursor(m_x, m_y); }

UIPresses::Receiver UIPresses::RegisterPress(platform::MouseButton button, UIWindow* target) {
    const std::uint32_t before = std::exchange(m_time, g_mouse.GetLastPressTime());
    const bool goesOn = m_isCursorStill && button == m_button && m_time - before < kSeriesInterval;
    if (!goesOn) m_series = {};
    m_button = button;
    m_x = g_mouse.X();
    m_y = g_mouse.Y();
    m_handledAt = timeGetTime();
    m_isCursorStill = true;

    UIWindow* const top = target == nullptr ? nullptr : target->GetTopLevelWindow();
    const bool isOfWorld = m_series.id != kNothing;
    // While the player runs, signs above heads pass under the cursor. They don't get clicks that are meant
    // for the world.
    const bool isOverWorld =
        top == nullptr || target->IsInputTransparent() || (isOfWorld && !top->IsFrameWnd());
    m_isOnSameWindow = goesOn && !isOverWorld && m_series.window == top;
    if (isOverWorld) {
        if (m_series.isAmongWindows && !HasPauseEnded()) return kNobody;
        m_series.isAmongWindows = false;
        return kWorld;
    }
    const bool isForOther =
        goesOn && !m_isOnSameWindow && (top->IsQuestion() || (m_series.isForQuestion && !HasPauseEnded()));
    if (isOfWorld || isForOther) return kNobody;
    m_series.isAmongWindows = true;
    m_series.isForQuestion = top->IsQuestion();
    m_series.window = top;
    m_series.targetGoneAt.reset();
    return IsUnread(*top) ? kNobody : kWindow;
}

bool UIPresses::HasPauseEnded() {
    if (!m_series.targetGoneAt) m_series.targetGoneAt = m_time;
    return m_time - *m_series.targetGoneAt >= kSeriesInterval;
}

// --- Windows

bool UIPresses::IsJustOpened(const UIWindow& window) {
    return timeGetTime() - window.OpenedAt() < kSeriesInterval;
}

bool UIPresses::IsUnread(const UIWindow& question) { return question.IsQuestion() && IsJustOpened(question); }

bool UIPresses::AcceptsPressOnItem(const ItemInfo& item) {
    const std::pair hit(item.itemIndex, item.itemName);
    if (!m_series.item) m_series.item = hit;
    return m_series.item == hit;
}

// --- World

int UIPresses::GetWorldTarget() const {
    return m_isCursorStill && timeGetTime() - m_handledAt < kSeriesInterval ? m_series.id : kNothing;
}

// Does nothing if the last press was on a window. This happens if a press in the world opens a modal box, and
// the player clicks the box before this function is called.
void UIPresses::SetWorldTarget(int id) {
    if (!m_series.isAmongWindows) m_series = {.id = id};
}

bool UIPresses::AcceptsPressOnGround() {
    const bool isGone = m_series.targetGoneAt || (m_series.id != kNothing && m_series.id != kGround);
    if (m_series.isAmongWindows || (isGone && !HasPauseEnded())) return false;
    SetWorldTarget(kGround);
    return true;
}

bool UIPresses::AcceptsPressOnNpc(int npc) {
    if (npc == m_lastNpc && m_time - m_lastNpcTime < kSeriesInterval) return false;
    m_lastNpc = npc;
    m_lastNpcTime = m_time;
    return true;
}
