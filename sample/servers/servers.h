// The account, character and zone servers of the sample game. They run on this machine and handle the packets
// of the real client.
#pragma once

#include <functional>
#include <list>
#include <string>

#include "platform/listener.h"
#include "sample/servers/accounts.h"
#include "sample/servers/peer.h"
#include "sample/servers/zone/zone.h"

class SampleServers {
public:
    static constexpr std::uint16_t kAccountPort = 6900;

    int deletionDelay = 30;  // How many seconds a player has to wait before a character can be deleted.
    int travelTime = 0;      // The delay of all packets to clients, in milliseconds.
    // Called with a line of text for each thing that players do.
    std::function<void(const std::string&)> logEvent = [](const std::string&) {};

    // Returns false if a port is taken. With 0, the account server uses any free port.
    bool Open(std::uint16_t accountPort = kAccountPort);
    std::uint16_t AccountPort() const { return m_account.listener.Port(); }
    void Step();  // Handles all waiting packets and advances the game. Call this every few milliseconds.
    void DisconnectAll();
    bool HasClients() const;
    Zone& GetZone() { return m_world; }

private:
    static constexpr std::uint32_t kLoopback = 0x0100007f;

    struct Server {
        platform::Listener listener;
        std::list<Peer> peers;
    };
    using Handler = void (SampleServers::*)(Peer&, std::span<const std::uint8_t>);
    void Serve(Server& server, Handler handler);

    void OnAccountPacket(Peer& peer, std::span<const std::uint8_t> bytes);
    void OnCharacterPacket(Peer& peer, std::span<const std::uint8_t> bytes);
    void OnZonePacket(Peer& peer, std::span<const std::uint8_t> bytes);

    // --- The character server (character_server.cpp, second_password.cpp)
    void SendCharacterList(Peer& peer, const SampleAccount& account);
    void EnterGame(Peer& peer, SampleAccount& account, int slot);
    void MakeCharacter(Peer& peer, SampleAccount& account, ByteReader& in);
    void DeleteCharacter(Peer& peer, SampleAccount& account, std::uint32_t characterId);
    void ReserveDeletion(Peer& peer, SampleAccount& account, std::uint32_t characterId, bool reserve);
    void CheckNewName(Peer& peer, SampleAccount& account, std::span<const std::uint8_t> bytes);
    void Rename(Peer& peer, SampleAccount& account, std::uint32_t characterId);
    void OnSecondPassword(Peer& peer, SampleAccount& account, int id, std::span<const std::uint8_t> bytes);
    void SendSecondPasswordState(Peer& peer, SampleAccount& account, int result);

    Server m_account, m_character, m_zone;
    SampleAccounts m_accounts;
    Zone m_world;
};
