#include "shell/connection.h"

#include <gtest/gtest.h>

#include <functional>
#include <string>

#include "platform/clock.h"
#include "platform/listener.h"

using namespace std::string_literals;

namespace {

// Connects a `CVexConnection` to a socket of the test, which plays the server.
class ConnectionTest : public testing::Test {
protected:
    void SetUp() override {
        ASSERT_TRUE(m_listener.Open(0));
        ASSERT_TRUE(m_connection.Connect("127.0.0.1", m_listener.Port()));
        ASSERT_TRUE(WaitUntil([&] { return m_connection.Poll() && m_listener.Accept(m_server); }));
    }

    static bool WaitUntil(const std::function<bool()>& isDone) {
        for (int i = 0; i < 2000; ++i) {
            if (isDone()) return true;
            platform::SleepMilliseconds(1);
        }
        return false;
    }

    void SendFromServer(const std::string& bytes) {
        ASSERT_EQ(m_server.Send(bytes.data(), bytes.size()), static_cast<int>(bytes.size()));
    }

    // Returns the complete packets, as soon as there are `count` of them or the connection is lost.
    std::vector<std::string> HandlePackets(std::size_t count) {
        std::vector<std::string> packets;
        WaitUntil([&] {
            const bool isAlive = m_connection.Poll();
            std::array<char, CVexConnection::kMaxPacket> packet;
            int length = 0;
            while (m_connection.RecvPacket(packet.data(), &length))
                packets.emplace_back(packet.data(), static_cast<std::size_t>(length));
            return packets.size() >= count || !isAlive;
        });
        return packets;
    }

    std::string ReceiveAtServer(std::size_t size) {
        std::string bytes;
        WaitUntil([&] {
            EXPECT_TRUE(m_connection.Poll());
            std::array<char, 4096> piece;
            const int got = m_server.Receive(piece.data(), std::min(piece.size(), size - bytes.size()));
            if (got > 0) bytes.append(piece.data(), got);
            return bytes.size() >= size;
        });
        return bytes;
    }

    platform::Listener m_listener;
    platform::Socket m_server;
    CVexConnection m_connection;
};

// The client's table of packet lengths says that packets with this id have 3 bytes.
const std::string kFixed = "\x81\x00\x08"s;
// The bytes after the id are the packet's length.
const std::string kVariable = "\x69\x00\x06\x00"s + "ab";
// This id isn't in the table of packet lengths, so the packet counts as one of variable length.
const std::string kUnknown = "\xf0\x7f\x05\x00"s + "c";
const std::string kLongest = "\x69\x00\xff\xff"s + std::string(0xffff - 4, 'x');

}  // namespace

TEST_F(ConnectionTest, AssemblesSplitAndJoinedPackets) {
    const std::vector<std::string> sent{kFixed, kVariable, kUnknown, kFixed};
    std::string glued;
    for (const auto& packet : sent) glued += packet;
    SendFromServer(glued);
    EXPECT_EQ(HandlePackets(4), sent);

    std::vector<std::string> got;
    for (const char byte : glued) {
        SendFromServer({byte});
        m_connection.Poll();
        for (const auto& packet : HandlePackets(0)) got.push_back(packet);
    }
    for (const auto& packet : HandlePackets(4 - got.size())) got.push_back(packet);
    EXPECT_EQ(got, sent);
}

TEST_F(ConnectionTest, ReceivesManyLongPackets) {
    // This is more than the queue can hold. The rest waits in the system's buffer until there is room.
    for (int i = 0; i < 3; ++i) SendFromServer(kLongest);
    EXPECT_EQ(HandlePackets(3), std::vector<std::string>(3, kLongest));
}

TEST_F(ConnectionTest, KeepsCompletePacketsAfterADisconnect) {
    SendFromServer(kVariable + kVariable.substr(0, 5));
    m_server.Close();
    EXPECT_EQ(HandlePackets(2), std::vector<std::string>{kVariable});
    EXPECT_FALSE(m_connection.Poll());
}

// A server may close the connection while the client is still sending to it. The client must get the server's
// last packet, because it may lead to another server.
TEST_F(ConnectionTest, ReceivesTheLastPacketWhileSendingToAClosedServer) {
    const auto talk = [&] {
        m_connection.SendPacket(2, "ab");
        m_connection.SendQueued();
        platform::SleepMilliseconds(5);
    };
    talk();
    SendFromServer(kVariable);
    m_server.Close();
    for (int i = 0; i < 3; ++i) talk();
    EXPECT_TRUE(m_connection.Poll());
    EXPECT_EQ(HandlePackets(1), std::vector<std::string>{kVariable});
    EXPECT_FALSE(m_connection.Poll());
}

TEST_F(ConnectionTest, DropsInvalidPackets) {
    for (const std::string& length : {"\x00\x00"s, "\x03\x00"s}) {
        SendFromServer("\x69\x00"s + length + kFixed + kFixed);
        platform::SleepMilliseconds(5);
        EXPECT_TRUE(HandlePackets(0).empty());
        SendFromServer(kFixed);
        EXPECT_EQ(HandlePackets(1), std::vector<std::string>{kFixed});
    }
}

TEST_F(ConnectionTest, EncryptsPacketIds) {
    g_packetIdSequence.SetKeys({1, 0x10000, 0x20000});
    g_packetIdSequence.Init();
    m_connection.SendPacket(3, "\x10\x20z");
    m_connection.SendPacket(2, "\x10\x20");
    g_packetIdSequence.SetKeys({});
    g_packetIdSequence.Init();
    // Each packet id is changed by XOR with the upper half of a 32-bit number. The number begins with 1. For
    // each packet, it is multiplied by 0x10000, and 0x20000 is added. So it is 0x30000 for the first packet.
    // For the second one it is 0x20000, because the product doesn't fit into 32 bits.
    EXPECT_EQ(ReceiveAtServer(5), "\x13\x20z\x12\x20");
}

TEST_F(ConnectionTest, HoldSendDelaysPackets) {
    m_connection.HoldSend(true);
    m_connection.SendPacket(2, "ab");
    m_connection.SetBlocked(true);
    m_connection.SendPacket(2, "no");
    m_connection.SetBlocked(false);
    m_connection.Poll();
    platform::SleepMilliseconds(5);
    char byte;
    EXPECT_EQ(m_server.Receive(&byte, 1), 0);
    m_connection.HoldSend(false);
    m_connection.SendPacket(2, "cd");
    EXPECT_EQ(ReceiveAtServer(4), "abcd");
}

TEST_F(ConnectionTest, SendQueuedSendsAtOnce) {
    m_connection.SendPacket(2, "ab");
    m_connection.SendQueued();
    std::array<char, 4> bytes;
    int got = 0;
    EXPECT_TRUE(WaitUntil([&] { return (got = m_server.Receive(bytes.data(), bytes.size())) > 0; }));
    EXPECT_EQ(std::string(bytes.data(), got), "ab");
}

TEST_F(ConnectionTest, FailsWhenTheSendQueueIsFull) {
    m_connection.HoldSend(true);
    for (int i = 0; i < 3; ++i) m_connection.SendPacket(static_cast<int>(kLongest.size()), kLongest.data());
    EXPECT_FALSE(m_connection.Poll());
}

TEST(Connection, ReportsAnUnreachableServer) {
    platform::Listener listener;
    ASSERT_TRUE(listener.Open(0));
    const auto port = listener.Port();
    listener.Close();
    CVexConnection connection;
    connection.Connect("127.0.0.1", port);
    bool isLost = false;
    for (int i = 0; i < 1000 && !isLost; ++i) {
        isLost = !connection.Poll();
        platform::SleepMilliseconds(1);
    }
    EXPECT_TRUE(isLost);
    EXPECT_FALSE(connection.Connect("127.0.0.1", 0));
}
