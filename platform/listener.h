// Accepts connections from programs on this machine. The servers of the sample game and the tests use it.
#pragma once

#include <cstdint>

#include "platform/socket.h"

namespace platform {

class Listener {
public:
    Listener() = default;
    ~Listener() { Close(); }
    Listener(const Listener&) = delete;
    Listener& operator=(const Listener&) = delete;

    bool Open(std::uint16_t port);  // 0 stands for any free port.
    std::uint16_t Port() const { return m_port; }
    bool Accept(Socket& socket);  // Returns false if there is no new connection.
    void Close();

private:
    int m_handle = -1;
    std::uint16_t m_port = 0;
};

}  // namespace platform
