// Estimates the time of the zone server's clock.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

class ServerClock {
public:
    std::uint32_t Now() const;  // Returns the server's time in milliseconds.
    void Set(std::uint32_t serverTick);
    void Sync(std::uint32_t serverTick);  // Like `Set`, but tolerates single packets that arrive late.
    void AddAnswerTime(std::uint32_t milliseconds);
    // The average of the latest three responses, in milliseconds.
    std::uint32_t AnswerTime() const { return m_meanAnswerTime; }
    // Returns how early a request must be sent, so that its response is there when the current action ends.
    // In milliseconds.
    int GetLead() const;

    // ---- Requests for the server's time. The server answers requests in their order. So a response also
    // proves that the server has received everything that was sent before this request. All times are those
    // of the client.
    void AskIn(std::uint32_t milliseconds);  // Call this if such a proof is needed after this time.
    bool IsToBeAsked() const;
    void OnAsked();
    void OnAnswered();
    // Returns whether the server has answered a request that was sent after this time.
    bool HasAnsweredSince(std::uint32_t time) const;
    // Call this when the player moves to another server, which won't answer the old requests.
    void ForgetQuestions();

private:
    void ForgetLost();

    std::uint32_t m_start = 0;  // The client's time when the server's clock was at 0.
    int m_lateTicks = 0;
    std::vector<std::uint32_t> m_answerTimes;
    std::uint32_t m_meanAnswerTime = 0;

    std::vector<std::uint32_t> m_questions;     // When the requests without a response were sent.
    std::optional<std::uint32_t> m_answered;    // When the latest request that has a response was sent.
    std::optional<std::uint32_t> m_lastAnswer;  // When the latest response arrived.
    std::optional<std::uint32_t> m_nextQuestion;
};
