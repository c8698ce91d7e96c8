// One TCP connection that never blocks, and the machine's network address.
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

    // Begins to connect to a name or a dotted address; `Poll` tells how it ends.
    bool Connect(const std::string& host, std::uint16_t port);
    // Takes the next address when one refuses or stays silent. The first byte is the lowest.
    bool Connect(std::vector<std::uint32_t> addresses, std::uint16_t port);
    void Adopt(int handle);  // takes over a connection that is open
    State Poll();
    void Close();

    // The bytes that went through: 0 when it would have to wait, -1 when the connection is gone.
    int Send(const void* bytes, std::size_t size);
    int Receive(void* bytes, std::size_t size);

private:
    struct Lookup;
    bool ConnectToNext();
    State Begin(std::uint32_t address);

    int m_handle = -1;
    std::uint16_t m_port = 0;
    std::vector<std::uint32_t> m_addresses;  // that are still to be tried, the next one last
    std::uint32_t m_beginTime = 0;           // of the present try
    std::shared_ptr<Lookup> m_lookup;        // while the host's name is looked up on a thread of its own
    State m_state = State::Closed;
};

// The hardware address of the first network adapter, zeros when there is none.
std::array<std::uint8_t, 6> AdapterAddress();

// "127.0.0.1" from the address as the servers send it (first number in the lowest byte).
std::string AddressText(std::uint32_t address);

}  // namespace platform
