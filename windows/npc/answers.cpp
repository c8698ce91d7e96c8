#include "windows/npc/answers.h"

#include "session/neighbours.h"

std::uint32_t g_lastNpcAnswerTime = 0;

bool TakeNpcAnswer() {
    constexpr std::uint32_t kPause = 300;
    const std::uint32_t now = GetSessionGame().Now();
    if (now - g_lastNpcAnswerTime < kPause) return false;
    g_lastNpcAnswerTime = now;
    return true;
}

void AppendText(std::vector<std::uint8_t>& list, std::uint16_t tag, const std::string& text) {
    AppendTaggedRecord(list, tag, {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()});
}

std::string TextOf(const TaggedRecord& record) { return {record.payload.begin(), record.payload.end()}; }
