// A program that stands beside this one and works for it in a process of its own. Letters of bytes go there
// and come back; what comes back may be anything. It ends with its object, and with this program however that
// ends.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace platform {

class ChildProcess {
public:
    static constexpr std::uint32_t kLongestLetter = 1 << 20;  // that comes back, in bytes

    ChildProcess() = default;
    ~ChildProcess() { End(); }
    ChildProcess(const ChildProcess&) = delete;
    ChildProcess& operator=(const ChildProcess&) = delete;

    bool Start(const std::string& program);  // a file name; false when it isn't there
    void End();

    void Send(std::string_view letter);  // never waits
    // The next letter once it is whole, for which it waits so long. Nothing: not yet, or it has ended.
    std::optional<std::string> Receive(std::uint32_t milliseconds = 0);

    bool IsRunning() const { return m_id > 0; }                   // one that sends what is no letter is ended
    bool HasUsedUpItsTime() const { return m_hasUsedUpItsTime; }  // that is why it has ended

private:
    void SendWhatFits();
    void ReceiveWhatIsThere();
    std::optional<std::string> TakeLetter();

    int m_id = 0;
    int m_socket = -1;
    bool m_hasUsedUpItsTime = false;
    std::string m_out, m_in;
};

}  // namespace platform
