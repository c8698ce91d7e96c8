// The clock of the zone server, as far as the client can tell.
#pragma once

#include <cstdint>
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

private:
    std::uint32_t m_start = 0;  // of the server, by the client's clock
    int m_lateTicks = 0;
    std::vector<std::uint32_t> m_answerTimes;
    std::uint32_t m_meanAnswerTime = 0;
};
