/*
 * Opens TCP connections without making the caller wait, and moves bytes over them. `Connect` only
 * begins the work, and the caller then calls `Poll` until the state is no longer `Connecting`. A
 * host name is first looked up on another thread, and its addresses are then tried one by one
 * until one accepts. `Send` and `Receive` work only in the state `Connected`, and they don't
 * change the state when they fail. `Close` returns the object to its initial state from any other,
 * so that it can be used again.
 */
#include "platform/socket.h"

#include <arpa/inet.h>
#include <ifaddrs.h>
#include <netdb.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <netpacket/packet.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <thread>
#include <utility>

#include "platform/clock.h"

namespace platform {

namespace {

constexpr std::uint32_t kConnectTimeout = 5000;  // In milliseconds. After that, the next address is tried.
// In milliseconds. The connection is closed if the other side doesn't confirm for this long that sent data
// has arrived.
constexpr unsigned kSendTimeout = 60000;

bool MustRetry() { return errno == EAGAIN || errno == EWOULDBLOCK || errno == EINTR; }

// Makes the system send each packet at once. Otherwise it waits for more data, but packets are small, and the
// other side waits for each one.
void DisableSendDelay(int handle) {
    const int on = 1;
    setsockopt(handle, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
}

// Returns the addresses of a host in network byte order. Returns none if the name is unknown.
std::vector<std::uint32_t> ResolveHost(const std::string& host) {
    addrinfo hints{};
    hints.ai_family = AF_INET;
    hints.ai_socktype = SOCK_STREAM;
    addrinfo* found = nullptr;
    if (getaddrinfo(host.c_str(), nullptr, &hints, &found) != 0) return {};
    std::vector<std::uint32_t> addresses;
    for (const addrinfo* entry = found; entry != nullptr; entry = entry->ai_next)
        addresses.push_back(reinterpret_cast<const sockaddr_in*>(entry->ai_addr)->sin_addr.s_addr);
    freeaddrinfo(found);
    return addresses;
}

}  // namespace

// Shared by the socket and the thread, so that it outlives whichever lets go first. The socket may
// read `addresses` only after `done` is true, because the thread sets that last.
struct Socket::Lookup {
    std::vector<std::uint32_t> addresses;
    std::atomic<bool> done = false;
};

bool Socket::Connect(const std::string& host, std::uint16_t port) {
    in_addr address{};
    // An address in numbers needs no lookup, and so no thread.
    if (inet_aton(host.c_str(), &address) != 0) return Connect(std::vector{address.s_addr}, port);
    Close();
    m_port = port;
    m_lookup = std::make_shared<Lookup>();
    // The thread gets its own copies and never touches the socket, which may be closed or
    // destroyed during the lookup.
    std::thread([lookup = m_lookup, host] {
        lookup->addresses = ResolveHost(host);
        lookup->done = true;
    }).detach();
    m_state = State::Connecting;
    // True only means that the lookup has begun. An unknown name shows up later, as `Failed` from
    // `Poll`.
    return true;
}

bool Socket::Connect(std::vector<std::uint32_t> addresses, std::uint16_t port) {
    Close();
    m_port = port;
    // `ConnectToNext` takes addresses from the end, so reversing them keeps the caller's order.
    // This comes after `Close`, which clears `m_addresses`.
    std::ranges::reverse(addresses);
    m_addresses = std::move(addresses);
    return ConnectToNext();
}

// Drops the current attempt and goes through the remaining addresses until one connects or is
// under way. With none left, the state is `Failed`.
bool Socket::ConnectToNext() {
    m_state = State::Failed;
    while (m_state == State::Failed && !m_addresses.empty()) {
        if (m_handle >= 0) close(m_handle);
        m_handle = -1;
        const std::uint32_t address = m_addresses.back();
        m_addresses.pop_back();
        m_state = StartConnecting(address);
        m_beginTime = timeGetTime();
    }
    return m_state != State::Failed;
}

Socket::State Socket::StartConnecting(std::uint32_t address) {
    if (address == 0) return State::Failed;
    m_handle = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    if (m_handle < 0) return State::Failed;
    DisableSendDelay(m_handle);
    // Closes a connection that has silently died. By default, the system would try for a quarter of an hour.
    setsockopt(m_handle, IPPROTO_TCP, TCP_USER_TIMEOUT, &kSendTimeout, sizeof kSendTimeout);
    sockaddr_in to{};
    to.sin_family = AF_INET;
    to.sin_port = htons(m_port);
    to.sin_addr.s_addr = address;
    if (connect(m_handle, reinterpret_cast<const sockaddr*>(&to), sizeof to) == 0) return State::Connected;
    // A socket that doesn't block normally reports EINPROGRESS here, and `Poll` learns the outcome
    // later.
    return errno == EINPROGRESS ? State::Connecting : State::Failed;
}

// The socket now owns the handle and will close it. The handle must not be the one it already has,
// because that is closed first. Its blocking mode stays as it is, so it should already be
// non-blocking.
void Socket::Adopt(int handle) {
    Close();
    m_handle = handle;
    DisableSendDelay(m_handle);
    m_state = State::Connected;
}

Socket::State Socket::Poll() {
    if (m_state != State::Connecting) return m_state;
    if (m_lookup != nullptr) {
        if (!m_lookup->done) return m_state;
        // `m_lookup` is emptied first, so that the next call goes on to the connection itself. If
        // the lookup found no addresses, `Connect` sets `Failed`.
        const auto lookup = std::exchange(m_lookup, nullptr);
        Connect(std::move(lookup->addresses), m_port);
        return m_state;
    }
    pollfd wait{m_handle, POLLOUT, 0};
    if (poll(&wait, 1, 0) <= 0) {
        // Only an attempt with another address waiting is cut short. The last one may take as long
        // as the system allows.
        if (!m_addresses.empty() && timeGetTime() - m_beginTime >= kConnectTimeout) ConnectToNext();
        return m_state;
    }
    int error = 0;
    socklen_t size = sizeof error;
    // A socket also becomes ready when its attempt has failed, so only this error code tells the
    // two cases apart.
    getsockopt(m_handle, SOL_SOCKET, SO_ERROR, &error, &size);
    if (error == 0)
        m_state = State::Connected;
    else
        ConnectToNext();
    return m_state;
}

void Socket::Close() {
    if (m_handle >= 0) close(m_handle);
    m_handle = -1;
    // This doesn't stop a running lookup. The thread finishes, and its result is discarded.
    m_lookup.reset();
    m_addresses.clear();
    m_state = State::Closed;
}

// May send only a part of the bytes, and the caller must then send the rest. Without MSG_NOSIGNAL,
// sending on a broken connection would raise SIGPIPE, which ends the program by default.
int Socket::Send(const void* bytes, std::size_t size) {
    if (m_state != State::Connected) return -1;
    const ssize_t done = send(m_handle, bytes, size, MSG_NOSIGNAL);
    return done < 0 && MustRetry() ? 0 : static_cast<int>(done);
}

int Socket::Receive(void* bytes, std::size_t size) {
    if (m_state != State::Connected) return -1;
    const ssize_t done = recv(m_handle, bytes, size, 0);
    // With a size of 0, a result of 0 says nothing about the connection.
    if (done == 0 && size > 0) return -1;  // The other side has closed the connection.
    return done < 0 && MustRetry() ? 0 : static_cast<int>(done);
}

std::array<std::uint8_t, 6> GetMacAddress() {
    std::array<std::uint8_t, 6> address{};
    ifaddrs* adapters = nullptr;
    if (getifaddrs(&adapters) != 0) return address;
    for (const ifaddrs* adapter = adapters; adapter != nullptr; adapter = adapter->ifa_next) {
        if (adapter->ifa_addr == nullptr || adapter->ifa_addr->sa_family != AF_PACKET) continue;
        const auto* link = reinterpret_cast<const sockaddr_ll*>(adapter->ifa_addr);
        if (link->sll_halen != address.size()) continue;
        std::copy_n(link->sll_addr, address.size(), address.begin());
        // The loopback adapter has an address of zeros, so the search goes on past it.
        if (std::ranges::any_of(address, [](std::uint8_t byte) { return byte != 0; })) break;
    }
    freeifaddrs(adapters);
    return address;
}

std::string FormatIpAddress(std::uint32_t address) {
    std::string text;
    for (int shift = 0; shift < 32; shift += 8) {
        text += (shift == 0 ? "" : ".") + std::to_string(address >> shift & 0xff);
    }
    return text;
}

}  // namespace platform
