// Starts another program from the folder of this one, and exchanges messages with it. A message is a string
// of bytes. Messages from the other process are untrusted. That process is ended when this object is
// destroyed, and also if this program crashes.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace platform {

class ChildProcess {
public:
    // The largest message that the process may send, in bytes.
    static constexpr std::uint32_t kMaxMessageSize = 1 << 20;

    ChildProcess() = default;
    ~ChildProcess() { End(); }
    ChildProcess(const ChildProcess&) = delete;
    ChildProcess& operator=(const ChildProcess&) = delete;

    // `program` is a file name in this program's folder. Returns false if the program can't be started.
    bool Start(const std::string& program);
    void End();

    void Send(std::string_view message);  // Never blocks.
    // Returns the next message as soon as it is complete, and waits for it up to `milliseconds`. Returns
    // nothing if it isn't complete by then, or if the process has ended.
    std::optional<std::string> Receive(std::uint32_t milliseconds = 0);

    // False also after a message that was too long, which ends the process.
    bool IsRunning() const { return m_id > 0; }
    // Whether the process was ended because it has used up its processor time.
    bool HasExceededTimeLimit() const { return m_hasExceededTimeLimit; }

private:
    void SendPendingBytes();
    void ReceiveAvailableBytes();
    std::optional<std::string> TakeReceivedMessage();

    int m_id = 0;
    int m_socket = -1;
    bool m_hasExceededTimeLimit = false;
    std::string m_out, m_in;
};

}  // namespace platform
