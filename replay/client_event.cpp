// u16 2222, u16 kind, u16 length of it all, then what the kind tells.
#include "replay/client_event.h"

#include "replay/replay_mgr.h"

ClientEvent::ClientEvent(Kind kind) {
    for (const int word : {int{kPacketId}, int{kind}, 0}) Add16(word);
}

void ClientEvent::Add16(int value) {
    m_bytes.push_back(static_cast<std::uint8_t>(value));
    m_bytes.push_back(static_cast<std::uint8_t>(value >> 8));
}

ClientEvent& ClientEvent::Add(int value) {
    Add16(value);
    Add16(value >> 16);
    return *this;
}

ClientEvent& ClientEvent::AddText(std::string_view text) {
    m_bytes.insert(m_bytes.end(), text.begin(), text.end());
    return *this;
}

ClientEvent& ClientEvent::AddFixedText(std::string_view text, std::size_t size) {
    const std::size_t end = m_bytes.size() + size;
    AddText(text.substr(0, size));
    m_bytes.resize(end);
    return *this;
}

void ClientEvent::Record(bool isStamped) {
    if (!GetReplayMgr().IsRecording()) return;
    m_bytes[4] = static_cast<std::uint8_t>(m_bytes.size());
    m_bytes[5] = static_cast<std::uint8_t>(m_bytes.size() >> 8);
    GetReplayMgr().Record(m_bytes, isStamped);
}
