#include "sample/servers/servers.h"

#include "shell/login_packets.h"
#include "shell/packet_values.h"

namespace {

constexpr std::uint16_t kWrongPassword = 1897;

}  // namespace

bool SampleServers::Open(std::uint16_t accountPort) {
    m_world.logEvent = [this](const std::string& text) { logEvent(text); };
    return m_account.listener.Open(accountPort) && m_character.listener.Open(0) && m_zone.listener.Open(0);
}

void SampleServers::Serve(Server& server, Handler handler) {
    for (;;) {
        Peer& peer = server.peers.emplace_back();
        if (!server.listener.Accept(peer.Socket())) {
            server.peers.pop_back();
            break;
        }
    }
    for (auto peer = server.peers.begin(); peer != server.peers.end();) {
        const bool isThere = peer->Poll(static_cast<std::uint32_t>(travelTime));
        for (auto bytes = peer->TakePacket(); !bytes.empty(); bytes = peer->TakePacket()) {
            (this->*handler)(*peer, bytes);
        }
        if (!isThere) m_world.Leave(*peer);
        peer = isThere ? std::next(peer) : server.peers.erase(peer);
    }
}

void SampleServers::Step() {
    Serve(m_account, &SampleServers::OnAccountPacket);
    Serve(m_character, &SampleServers::OnCharacterPacket);
    Serve(m_zone, &SampleServers::OnZonePacket);
    m_world.Step();
}

void SampleServers::DisconnectAll() {
    for (const Peer& peer : m_zone.peers) m_world.Leave(peer);
    for (Server* server : {&m_account, &m_character, &m_zone}) server->peers.clear();
}

bool SampleServers::HasClients() const {
    return !m_account.peers.empty() || !m_character.peers.empty() || !m_zone.peers.empty();
}

void SampleServers::OnAccountPacket(Peer& peer, std::span<const std::uint8_t> bytes) {
    ByteReader in(bytes);
    if (in.U16() != kAskLogin) return;
    in.Skip(6);  // The packet's length and the client's version.
    const std::string name = in.FixedText(kAccountNameBytes), password = in.FixedText(kPasswordBytes);
    SampleAccount* account = in.Ok() ? m_accounts.LogInOrRegister(name, password) : nullptr;
    if (account == nullptr) {
        logEvent("refused: " + name);
        peer.Send(PacketWriter(kTellLoginRefused).U16(kWrongPassword));
        peer.CloseWhenSent();
        return;
    }
    logEvent("logged in: " + name);
    const int sex = account->id % 2;  // Accounts are male and female in turn.
    PacketWriter accept(kTellLogin);
    accept.U32(account->key).U32(account->id).U32(~account->key).U8(sex);
    const auto offer = [&](const char* name, int type) {
        accept.U32(kLoopback).U16(m_character.listener.Port()).U16(type).FixedText(name, kNameBytes);
    };
    // The server that players can enter has to be the second one. The client preselects index 1, the service
    // type in "clientinfo.xml", until the player has chosen a server once.
    offer("Moonrise (closed)", 3);
    offer("Sunrise", 0);
    peer.Send(accept);
}

// Handles a client's first packet to the zone server, with the account, the character and the login key. All
// later packets go to `m_world`.
void SampleServers::OnZonePacket(Peer& peer, std::span<const std::uint8_t> bytes) {
    ByteReader in(bytes);
    if (in.U16() != kAskEnterZone) return m_world.OnPacket(peer, bytes);
    SampleAccount* account = m_accounts.Find(in.I32());
    const std::uint32_t characterId = in.U32(), loginKey = in.U32();
    const CHARACTER_INFO* character =
        account == nullptr || account->key != loginKey ? nullptr : account->FindCharacter(characterId);
    if (character == nullptr) {
        peer.Send(PacketWriter(kTellDisconnect).U8(kLoginIsUnknown));
        peer.CloseWhenSent();
        return;
    }
    peer.accountId = account->id;
    m_world.Enter(peer, *account, *character);
}
