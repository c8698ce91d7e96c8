#include "shell/connection.h"

#include <algorithm>
#include <array>
#include <cstring>
#include <utility>

#include "core/wrapping_time.h"
#include "platform/clock.h"
#include "shell/packet_lengths.h"

CPacketIdSequence g_packetIdSequence;
bool g_greetingPending = false;
std::uint32_t g_loginTime = 0;

CVexConnection* GetConnection() {
    static CVexConnection connection;
    return &connection;
}

bool PacketQueue::Append(const void* bytes, std::size_t size) {
    if (size > GetFreeSpace().size()) return false;
    if (size > 0) std::memcpy(GetFreeSpace().data(), bytes, size);
    CommitWrite(size);
    return true;
}

void PacketQueue::Consume(std::size_t size) {
    m_start += std::min(size, Size());
    if (m_start == m_end) return Clear();
    if (m_start < kCapacity) return;
    std::memcpy(m_bytes.data(), m_bytes.data() + m_start, Size());
    m_end = Size();
    m_start = 0;
}

bool CConnection::Connect(const char* address, int port) {
    Disconnect();
    m_lastReceiveTime = timeGetTime();
    if (port <= 0 || port > 0xffff) return false;
    m_open = m_socket.Connect(address, static_cast<std::uint16_t>(port));
    return m_open;
}

void CConnection::Disconnect() {
    m_socket.Close();
    ResetQueues();
    m_open = false;
    m_isFull = false;
    m_hungUp = false;
    m_holding = false;
    m_earliestSend = 0;
}

void CConnection::ResetQueues() {
    m_received.Clear();
    m_sending.Clear();
    m_held.Clear();
}

bool CConnection::Poll() {
    if (!m_open) return true;
    switch (m_socket.Poll()) {
        case platform::Socket::State::Connecting: return true;
        case platform::Socket::State::Connected:
            if (!PumpReceive()) return false;
            if (m_hungUp) return true;
            PumpSend();
            return !m_isFull;
        default: return false;
    }
}

void CConnection::SendQueued() {
    if (m_sending.Size() == 0 || m_hungUp || m_socket.Poll() != platform::Socket::State::Connected) return;
    PumpSend();
}

bool CConnection::PumpReceive() {
    // If the queue of received bytes is full, the other bytes stay in the system's buffer until some packets
    // have been handled.
    while (!m_received.GetFreeSpace().empty()) {
        const auto room = m_received.GetFreeSpace();
        const int size = m_socket.Receive(room.data(), room.size());
        // The server has closed the connection. Packets that arrived before that still have to be handled, so
        // this call returns true, and only the next one returns false.
        if (size < 0) return !std::exchange(m_hungUp, true);
        if (size == 0) break;
        m_received.CommitWrite(size);
        m_lastReceiveTime = timeGetTime();
    }
    return true;
}

// Doesn't report a broken connection. `PumpReceive` reports it, but only after all received packets were
// handled. One of them may tell the client to connect to another server, and then the broken connection
// doesn't matter.
void CConnection::PumpSend() {
    if (m_earliestSend != 0) {
        if (!IsTimeReached(m_earliestSend, timeGetTime())) return;
        m_earliestSend = 0;
    }
    while (m_sending.Size() > 0) {
        const auto bytes = m_sending.Bytes();
        const int size = m_socket.Send(bytes.data(), bytes.size());
        if (size <= 0) break;
        m_sending.Consume(size);
    }
}

int CConnection::ReadBytes(void* to, int size, bool exact) {
    const auto bytes = m_received.Bytes();
    if (size <= 0 || (exact && bytes.size() < static_cast<std::size_t>(size))) return 0;
    const std::size_t taken = std::min(bytes.size(), static_cast<std::size_t>(size));
    if (taken > 0) std::memcpy(to, bytes.data(), taken);
    m_received.Consume(taken);
    return static_cast<int>(taken);
}

void CConnection::HoldSend(bool hold) {
    m_holding = hold;
    if (hold) return;
    const auto held = m_held.Bytes();
    if (!m_sending.Append(held.data(), held.size())) m_isFull = true;
    m_held.Clear();
}

void CConnection::Queue(const void* bytes, int size) {
    // If the queue is full, the server hasn't read anything for long, and the connection counts as lost.
    // Leaving out single packets would only confuse both sides.
    if (!(m_holding ? m_held : m_sending).Append(bytes, static_cast<std::size_t>(size))) m_isFull = true;
}

std::uint16_t CPacketIdSequence::Next() {
    m_value = m_value * m_keys.multiplier + m_keys.increment;
    return static_cast<std::uint16_t>(m_value >> 16 & 0x7fff);
}

void CVexConnection::SendPacket(int length, const void* bytes) {
    if (m_blocked || !IsOpen() || length < 2 || length > kMaxPacket) return;
    std::array<std::uint8_t, kMaxPacket> packet;
    std::memcpy(packet.data(), bytes, length);
    const std::uint16_t value = g_packetIdSequence.Next();
    packet[0] ^= static_cast<std::uint8_t>(value);
    packet[1] ^= static_cast<std::uint8_t>(value >> 8);
    Queue(packet.data(), length);
}

bool CVexConnection::RecvPacket(void* to, int* length) {
    const auto bytes = m_received.Bytes();
    const auto size = ReadPacketSize(bytes);
    if (!size) return false;
    if (*size == 0 || *size > kMaxPacket) {
        m_received.Clear();  // No packet can begin here, so nothing after it can be trusted.
        return false;
    }
    if (bytes.size() < *size) return false;
    std::memcpy(to, bytes.data(), *size);
    *length = static_cast<int>(*size);
    m_received.Consume(*size);
    return true;
}
