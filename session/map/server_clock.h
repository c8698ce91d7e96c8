// The clock of the zone server, as far as the client can tell.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

class ServerClock {
public:
    std::uint32_t Now() const;  // the server's milliseconds
    void Set(std::uint32_t serverTick);
    void Sync(std::uint32_t serverTick);  // as `Set`, unless only the packet was late
    void AddAnswerTime(std::uint32_t milliseconds);
    std::uint32_t AnswerTime() const { return m_meanAnswerTime; }  // of the newest three
    // So long before something is seen to end the server must be asked for what shall follow at once.
    int GetLead() const;

    // ---- Asking it. The server answers in turn, so each answer proves that it has had all that was sent
    // before that question. Times are the client's.
    void AskIn(std::uint32_t milliseconds);  // somebody needs such a proof then
    bool IsToBeAsked() const;
    void OnAsked();
    void OnAnswered();
    bool HasAnsweredSince(std::uint32_t time) const;  // what was asked later than that
    void ForgetQuestions();                           // they went to another server

private:
    void ForgetLost();

    std::uint32_t m_start = 0;  // of the server, by the client's clock
    int m_lateTicks = 0;
    std::vector<std::uint32_t> m_answerTimes;
    std::uint32_t m_meanAnswerTime = 0;

    std::vector<std::uint32_t> m_questions;     // when they were asked, as far as they aren't answered
    std::optional<std::uint32_t> m_answered;    // when the newest one was asked that is
    std::optional<std::uint32_t> m_lastAnswer;  // when it came
    std::optional<std::uint32_t> m_nextQuestion;
};
