#include "ui/presses.h"

#include <cstdlib>
#include <utility>

#include "platform/clock.h"
#include "platform/window.h"
#include "render/mouse.h"
#include "session/items/item_info.h"
#include "ui/window_types.h"

namespace {

constexpr std::uint32_t kQuick = 500, kTimeToNotice = 2000;  // milliseconds

bool IsWithin(std::uint32_t time, std::uint32_t since) { return timeGetTime() - since < time; }

// A hand that clicks trembles.
bool IsAtCursor(int x, int y) {
    constexpr int kReach = 4;  // pixels
    return std::abs(x - g_mouse.X()) <= kReach && std::abs(y - g_mouse.Y()) <= kReach;
}

}  // namespace

// --- The mouse

void UIPresses::Follow() { m_rests = m_rests && IsAtCursor(m_x, m_y); }

bool UIPresses::IsSeries() const { return m_isSeries && m_rests && IsWithin(kQuick, m_time); }

void UIPresses::BeginAnew() { m_isSeries = false; }

UIPresses::Taker UIPresses::Press(platform::MouseButton button, UIWindow* target) {
    const bool goesOn = IsSeries() && button == m_button;
    if (!goesOn) m_meaning = {};
    UIWindow* const top = target == nullptr ? nullptr : target->TopWindow();
    const bool wasInWorld = goesOn && (!m_meaning.isWindow || m_meaning.missedAt);
    // Signs over heads pass below the cursor of who runs.
    const bool isInWorld =
        top == nullptr || target->IsInputTransparent() || (wasInWorld && !top->IsFrameWnd());
    m_isOnSameWindow = goesOn && !isInWorld && m_meaning.window == top;
    Taker taker = kNobody;
    const bool wasForOther = m_meaning.isWindow || m_meaning.isOver;
    if (isInWorld) {
        if (!wasForOther || PassesOn()) taker = kWorld;
    } else if (!wasInWorld && MayAnswer(*top)) {
        taker = kWindow;
    }
    if (taker == kWorld && wasForOther) m_meaning = {.id = m_meaning.id};
    if (taker == kWindow && !m_isOnSameWindow) m_meaning = {.isWindow = true, .window = top};
    // What follows as quickly means that question still, whatever lies there now.
    if (taker != kNobody || !goesOn) m_meantQuestion = taker == kWindow && top->HasTrait(kAsksSuddenly);
    m_button = button;
    m_x = g_mouse.X();
    m_y = g_mouse.Y();
    m_time = timeGetTime();
    m_rests = m_isSeries = true;
    return taker;
}

bool UIPresses::PassesOn() {
    if (!m_meaning.missedAt) m_meaning.missedAt = timeGetTime();
    return !IsWithin(kQuick, *m_meaning.missedAt);
}

// --- Windows

bool UIPresses::IsUnread(const UIWindow& question) const {
    return question.HasTrait(kAsksSuddenly) && IsWithin(kQuick, question.OpenedAt());
}

bool UIPresses::MayAnswer(const UIWindow& question) const {
    if (!question.HasTrait(kAsksSuddenly) || m_isOnSameWindow) return !IsUnread(question);
    const bool isUnseen = m_rests && !m_meantQuestion && IsWithin(kTimeToNotice, m_time);
    return !IsUnread(question) && !isUnseen && !m_meaning.isWindow;
}

bool UIPresses::HitItem(const ItemInfo& item) {
    const std::pair hit(item.itemIndex, item.itemName);
    if (!m_meaning.item) m_meaning.item = hit;
    return m_meaning.item == hit;
}

// --- The world

int UIPresses::GetMeant() const { return IsSeries() ? m_meaning.id : kNothing; }

// A box that the press has opened may have got others since.
void UIPresses::Set(Meaning meaning) {
    if (!m_meaning.isWindow) m_meaning = std::move(meaning);
}

bool UIPresses::HitGround() {
    const bool isFree = m_meaning.id == kNothing || m_meaning.id == kGround;
    if (m_meaning.isWindow || (!isFree && !PassesOn())) return false;
    Set({.id = kGround});
    return true;
}

bool UIPresses::MayTell(int npc) {
    if (npc == m_toldNpc && IsWithin(kQuick, m_toldAt)) return false;
    m_toldNpc = npc;
    m_toldAt = timeGetTime();
    return true;
}
