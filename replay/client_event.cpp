// The layout of a client event: u16 packet id (`kPacketId`), u16 kind, u16 size of the whole event, then the
// data of this kind.
#include "replay/client_event.h"

#include "replay/replay_mgr.h"

ClientEvent::ClientEvent(Kind kind) { U16(kPacketId).U16(kind).U16(0); }

void ClientEvent::Record(bool isStamped) {
    if (!GetReplayMgr().IsRecording()) return;
    m_bytes[4] = static_cast<std::uint8_t>(m_bytes.size());
    m_bytes[5] = static_cast<std::uint8_t>(m_bytes.size() >> 8);
    GetReplayMgr().Record(m_bytes, isStamped);
}
