// A TCP connection that never blocks, and functions for network addresses.
#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace platform {

class Socket {
public:
    Socket() = default;
    ~Socket() { Close(); }
    Socket(const Socket&) = delete;
    Socket& operator=(const Socket&) = delete;

    enum class State { Closed, Connecting, Connected, Failed };

    // Starts to connect to a host name or an IP address. `Poll` returns the result.
    bool Connect(const std::string& host, std::uint16_t port);
    // Tries one address after the other until one accepts the connection. The first number of an address is
    // in its lowest byte.
    bool Connect(std::vector<std::uint32_t> addresses, std::uint16_t port);
    void Adopt(int handle);  // Takes over an open connection.
    State Poll();
    void Close();

    // These return the number of bytes that were sent or received, 0 if nothing could be sent or received
    // yet, and -1 if the connection is closed.
    int Send(const void* bytes, std::size_t size);
    int Receive(void* bytes, std::size_t size);

private:
    struct Lookup;
    bool ConnectToNext();
    State StartConnecting(std::uint32_t address);

    int m_handle = -1;
    std::uint16_t m_port = 0;
    // Addresses that weren't tried yet, the next one last.
    std::vector<std::uint32_t> m_addresses;
    std::uint32_t m_beginTime = 0;     // When the current attempt began.
    std::shared_ptr<Lookup> m_lookup;  // Set while another thread looks up the host's name.
    State m_state = State::Closed;
};

// Returns the hardware address of the first network adapter, or zeros if there is none.
std::array<std::uint8_t, 6> GetMacAddress();

// Returns an IP address as a text, such as "127.0.0.1". The first number is in the lowest byte, as servers
// send it.
std::string FormatIpAddress(std::uint32_t address);

}  // namespace platform
