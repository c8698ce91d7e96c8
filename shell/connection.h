// The one TCP connection, to one server at a time: three queues of bytes, and whole packets on top.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "platform/socket.h"

// A length has 16 bits.
inline constexpr std::size_t kLongestPacket = 0xffff;

// A queue of bytes of fixed capacity.
class PacketQueue {
public:
    static constexpr std::size_t kCapacity = 2 * kLongestPacket;

    bool Append(const void* bytes, std::size_t size);  // false, and nothing done, when it would not fit
    // In place: where the next bytes go, and how many were put there.
    std::span<std::uint8_t> Free() { return {m_bytes.data() + m_end, kCapacity - Size()}; }
    void Grow(std::size_t size) { m_end += size; }
    std::span<const std::uint8_t> Bytes() const { return {m_bytes.data() + m_start, Size()}; }
    std::size_t Size() const { return m_end - m_start; }
    void Drop(std::size_t size);
    void Clear() { m_start = m_end = 0; }

private:
    // Twice the capacity: the rest moves to the front only now and then, which keeps taking a packet cheap.
    std::vector<std::uint8_t> m_bytes = std::vector<std::uint8_t>(2 * kCapacity);
    std::size_t m_start = 0, m_end = 0;
};

class CConnection {
public:
    virtual ~CConnection() = default;

    // Begins to connect; a pending connect counts as success. False when the address is no address.
    bool Connect(const char* address, int port);
    void Disconnect();
    // Receives and sends what is waiting. False when the connection broke.
    bool Poll();
    // Sends what is waiting, without waiting for the next `Poll`.
    void SendQueued();
    // Takes `size` bytes when so many are queued (with `exact`), else up to `size`. Returns how many.
    int ReadBytes(void* to, int size, bool exact);
    void ResetQueues();
    // The rest of the stream after a packet that nobody knows. What is still to be sent stays: its packets
    // are numbered, and the server would understand none after a missing one.
    void DropReceived() { m_received.Clear(); }
    // While held, what is sent waits in a queue of its own; letting go sends it.
    void HoldSend(bool hold);
    bool IsHolding() const { return m_holding; }
    void SetEarliestSend(std::uint32_t time) { m_earliestSend = time; }
    bool IsOpen() const { return m_open; }
    std::uint32_t LastHeard() const { return m_lastHeard; }  // when the server last said anything

protected:
    void Queue(const void* bytes, int size);
    PacketQueue m_received;

private:
    bool PumpReceive();
    void PumpSend();

    platform::Socket m_socket;
    PacketQueue m_sending;
    PacketQueue m_held;
    bool m_open = false;
    bool m_hungUp = false;
    bool m_holding = false;
    bool m_isFull = false;  // the server reads nothing; told by the next `Poll`
    std::uint32_t m_lastHeard = 0;
    std::uint32_t m_earliestSend = 0;  // nothing leaves before this time; 0: at once
};

// The values that are combined with the ids of sent packets, one after the other. Client and server share the
// keys, which the configuration gives; without keys every value is 0 and ids go out plain.
class CPacketIdSequence {
public:
    struct Keys {
        std::uint32_t seed = 0, multiplier = 0, increment = 0;
    };
    void SetKeys(const Keys& keys) { m_keys = keys; }
    void Init() { m_value = m_keys.seed; }  // for a new connection
    std::uint16_t Next();

private:
    Keys m_keys;
    std::uint32_t m_value = 0;
};
extern CPacketIdSequence g_packetIdSequence;

class CVexConnection : public CConnection {
public:
    static constexpr int kMaxPacket = kLongestPacket;

    // Queues one packet. Nothing leaves while sending is blocked (a replay plays).
    void SendPacket(int length, const void* bytes);
    // Takes the next whole packet out of the queue. `to` holds `kMaxPacket` bytes.
    bool RecvPacket(void* to, int* length);

    void SetBlocked(bool blocked) { m_blocked = blocked; }

private:
    bool m_blocked = false;
};

CVexConnection* GetConnection();

// The character server first sends 4 bytes that are no packet: set until they are taken.
extern bool g_greetingPending;
// When the account server accepted the login.
extern std::uint32_t g_loginTime;
