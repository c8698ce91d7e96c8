// The TCP connection to a server. There is only one connection at a time. It sends and receives whole
// packets, and keeps their bytes in queues.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "platform/socket.h"

// The length of a packet is a number of 16 bits.
inline constexpr std::size_t kMaxPacketSize = 0xffff;

// A queue of bytes of fixed capacity.
class PacketQueue {
public:
    static constexpr std::size_t kCapacity = 2 * kMaxPacketSize;

    // Returns false, and adds nothing, if there is not enough room.
    bool Append(const void* bytes, std::size_t size);
    // To add bytes without a copy, write them to `GetFreeSpace`, and then call `CommitWrite` with their
    // number.
    std::span<std::uint8_t> GetFreeSpace() { return {m_bytes.data() + m_end, kCapacity - Size()}; }
    void CommitWrite(std::size_t size) { m_end += size; }
    std::span<const std::uint8_t> Bytes() const { return {m_bytes.data() + m_start, Size()}; }
    std::size_t Size() const { return m_end - m_start; }
    void Consume(std::size_t size);
    void Clear() { m_start = m_end = 0; }

private:
    // The buffer has twice the capacity, so that the remaining bytes rarely have to be moved to its front
    // when packets are taken.
    std::vector<std::uint8_t> m_bytes = std::vector<std::uint8_t>(2 * kCapacity);
    std::size_t m_start = 0, m_end = 0;
};

class CConnection {
public:
    virtual ~CConnection() = default;

    // Returns true as soon as connecting has begun. Returns false if the address or the port is invalid.
    bool Connect(const char* address, int port);
    void Disconnect();
    // Call once per frame. Receives packets, and sends the packets that wait to be sent. Returns false if the
    // connection is broken.
    bool Poll();
    // Sends the waiting packets immediately. Otherwise the next `Poll` sends them.
    void SendQueued();
    // Takes up to `size` of the received bytes and returns their number. With `exact`, takes none if fewer
    // than `size` bytes have arrived.
    int ReadBytes(void* to, int size, bool exact);
    void ResetQueues();
    // Removes everything that was received. Call this after an unknown packet, because nobody knows where the
    // next packet begins. Packets that wait to be sent are kept. The server decodes their ids by counting
    // packets, so it couldn't read the packets after a missing one.
    void DiscardReceived() { m_received.Clear(); }
    // `HoldSend(true)` keeps new packets back. `HoldSend(false)` queues them for sending.
    void HoldSend(bool hold);
    bool IsSendHeld() const { return m_holding; }
    void SetEarliestSend(std::uint32_t time) { m_earliestSend = time; }
    bool IsOpen() const { return m_open; }
    // When the server last sent something, or else when connecting began. In milliseconds.
    std::uint32_t GetLastReceiveTime() const { return m_lastReceiveTime; }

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
    // Whether a packet didn't fit into a queue for sending. That happens if the server has stopped reading.
    // The next `Poll` then returns false.
    bool m_isFull = false;
    std::uint32_t m_lastReceiveTime = 0;
    std::uint32_t m_earliestSend = 0;  // Nothing is sent before this time. 0: no limit.
};

// Encodes the ids of the packets that are sent, by combining each id with the next value of a sequence.
// Client and server compute the same sequence from keys in the configuration file. Without keys, all values
// are 0 and the ids stay as they are.
class CPacketIdSequence {
public:
    struct Keys {
        std::uint32_t seed = 0, multiplier = 0, increment = 0;
    };
    void SetKeys(const Keys& keys) { m_keys = keys; }
    void Init() { m_value = m_keys.seed; }  // Call this for each new connection.
    std::uint16_t Next();

private:
    Keys m_keys;
    std::uint32_t m_value = 0;
};
extern CPacketIdSequence g_packetIdSequence;

class CVexConnection : public CConnection {
public:
    static constexpr int kMaxPacket = kMaxPacketSize;

    // Queues one packet. Does nothing while sending is blocked, as during a replay.
    void SendPacket(int length, const void* bytes);
    // Copies the next received packet to `to`, which must have room for `kMaxPacket` bytes. Returns false if
    // no whole packet has arrived.
    bool RecvPacket(void* to, int* length);

    void SetBlocked(bool blocked) { m_blocked = blocked; }

private:
    bool m_blocked = false;
};

CVexConnection* GetConnection();

// Whether the client still waits for the first 4 bytes from the character server, which are not a packet.
extern bool g_greetingPending;
// When the account server accepted the login, in milliseconds.
extern std::uint32_t g_loginTime;
