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
    void AddResponseTime(std::uint32_t milliseconds);
    // The average of the latest three responses, in milliseconds.
    std::uint32_t GetMeanResponseTime() const { return m_meanResponseTime; }
    // Returns how early a request must be sent, so that its response is there when the current action ends.
    // In milliseconds.
    int GetSendAheadTime() const;

    // ---- Requests for the server's time. The server answers requests in their order. So a response also
    // proves that the server has received everything that was sent before this request. All times are those
    // of the client.

    // Plans a request that is sent after this delay. Call this if you need to know whether the server has
    // received your earlier packets. `HasAnsweredSince` then tells.
    void ScheduleRequest(std::uint32_t milliseconds);
    bool IsRequestDue() const;
    void OnRequestSent();
    void OnResponse();
    // Returns whether the server has answered a request that was sent after this time.
    bool HasAnsweredSince(std::uint32_t time) const;
    // Call this when the player moves to another server, which won't answer the old requests.
    void ClearSentRequests();

private:
    void DropLostRequests();

    std::uint32_t m_start = 0;  // The client's time when the server's clock was at 0.
    int m_lateTicks = 0;
    std::vector<std::uint32_t> m_responseTimes;
    std::uint32_t m_meanResponseTime = 0;

    std::vector<std::uint32_t> m_sentRequests;  // When the requests without a response were sent.
    // When the latest request that has a response was sent.
    std::optional<std::uint32_t> m_lastAnsweredRequest;
    std::optional<std::uint32_t> m_lastResponse;  // When the latest response arrived.
    std::optional<std::uint32_t> m_nextRequest;
};
