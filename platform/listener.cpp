/*
 * Listens for TCP connections on the loopback address without blocking and hands the accepted ones
 * to `Socket` objects, from `Open` until `Close`.
 */
#include "platform/listener.h"

#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

namespace platform {

bool Listener::Open(std::uint16_t port) {
    Close();
    m_handle = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    const int on = 1;
    // Lets the port be bound again while old connections still linger in TIME_WAIT.
    setsockopt(m_handle, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_port = htons(port);
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    auto* at = reinterpret_cast<sockaddr*>(&address);
    if (m_handle < 0 || bind(m_handle, at, size) != 0 || listen(m_handle, 8) != 0 ||
        getsockname(m_handle, at, &size) != 0) {
        Close();
        return false;
    }
    // `getsockname` has filled in the port that the system chose if `port` was 0.
    m_port = ntohs(address.sin_port);
    return true;
}

bool Listener::Accept(Socket& socket) {
    const int handle = accept4(m_handle, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC);
    if (handle < 0) return false;
    const int on = 1;
    // Small writes go out at once instead of being held back.
    setsockopt(handle, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
    socket.Adopt(handle);
    return true;
}

void Listener::Close() {
    if (m_handle >= 0) close(m_handle);
    m_handle = -1;
    m_port = 0;
}

}  // namespace platform
