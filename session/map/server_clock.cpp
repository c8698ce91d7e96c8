#include "session/map/server_clock.h"

#include <numeric>

#include "core/moments.h"
#include "platform/clock.h"
#include "session/neighbours.h"

namespace {

constexpr std::uint32_t kTravelTime = 72;  // The time that a packet is assumed to take, in milliseconds.
constexpr std::int32_t kTolerance = 2 * kTravelTime;
constexpr int kLateTicks = 4;
constexpr std::size_t kAnswerTimes = 3;
// After so many milliseconds without a response, older requests count as lost. A connection that only stalls
// doesn't take so long.
constexpr int kQuiet = 10000;

}  // namespace

void ServerClock::Set(std::uint32_t serverTick) {
    m_start = GetSessionGame().Now() - serverTick;
    m_lateTicks = 0;
}

std::uint32_t ServerClock::Now() const { return GetSessionGame().Now() - m_start - kTravelTime; }

void ServerClock::Sync(std::uint32_t serverTick) {
    // The two clocks wrap around at different times, so only their difference shows which one is ahead.
    const int behind = MillisecondsBetween(serverTick, GetSessionGame().Now() - m_start);
    if (behind < 0) {
        Set(serverTick);
    } else if (behind <= kTolerance) {
        m_lateTicks = 0;
    } else if (++m_lateTicks == kLateTicks) {
        // A single late packet doesn't say much about the clock, but several in a row do.
        m_start += kTolerance;
        m_lateTicks = 0;
    }
}

int ServerClock::GetLead() const { return static_cast<int>(kTravelTime + m_meanAnswerTime); }

void ServerClock::AddAnswerTime(std::uint32_t milliseconds) {
    if (m_answerTimes.size() == kAnswerTimes) m_answerTimes.erase(m_answerTimes.begin());
    m_answerTimes.push_back(milliseconds);
    const auto sum = std::accumulate(m_answerTimes.begin(), m_answerTimes.end(), std::uint64_t{0});
    m_meanAnswerTime = static_cast<std::uint32_t>(sum / m_answerTimes.size());
}

// If a request is planned already, it is enough for this caller, too.
void ServerClock::AskIn(std::uint32_t milliseconds) {
    if (!m_nextQuestion) m_nextQuestion = timeGetTime() + milliseconds;
}

bool ServerClock::IsToBeAsked() const {
    return m_nextQuestion && MillisecondsBetween(*m_nextQuestion, timeGetTime()) > 0;
}

void ServerClock::OnAsked() {
    ForgetLost();
    m_questions.push_back(timeGetTime());
    if (IsToBeAsked()) m_nextQuestion.reset();
}

void ServerClock::OnAnswered() {
    m_lastAnswer = timeGetTime();
    if (m_questions.empty()) return;
    AddAnswerTime(*m_lastAnswer - m_questions.back());  // Older requests may never have been answered.
    m_answered = m_questions.front();
    m_questions.erase(m_questions.begin());
}

// Some requests are never answered. Later responses would then be mistaken for responses to them. So they are
// dropped once the connection is quiet: a response has arrived after the latest request, and no other one for
// a long time.
void ServerClock::ForgetLost() {
    if (m_questions.empty() || !m_lastAnswer) return;
    const bool isAnswered = MillisecondsBetween(m_questions.back(), *m_lastAnswer) > 0;
    if (isAnswered && MillisecondsBetween(*m_lastAnswer, timeGetTime()) > kQuiet) m_questions.clear();
}

bool ServerClock::HasAnsweredSince(std::uint32_t time) const {
    return m_answered && MillisecondsBetween(time, *m_answered) > 0;
}

void ServerClock::ForgetQuestions() {
    m_questions.clear();
    m_answered.reset();
    m_lastAnswer.reset();
}
