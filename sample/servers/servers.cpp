#include "sample/servers/servers.h"

#include <cstring>

#include "core/text_utils.h"
#include "shell/login_packets.h"

namespace {

constexpr std::uint32_t kLoopback = 0x0100007f;
constexpr std::uint16_t kWrongPassword = 1897;

ServerEntry DescribeCharacterServer(std::uint16_t port, const char* name) {
    ServerEntry entry{kLoopback, port, 0, {}};
    SetFieldText(entry.name, name);
    return entry;
}

}  // namespace

bool SampleServers::Open(std::uint16_t accountPort) {
    m_world.tell = [this](const std::string& text) { tell(text); };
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

void SampleServers::HangUp() {
    for (const Peer& peer : m_zone.peers) m_world.Leave(peer);
    for (Server* server : {&m_account, &m_character, &m_zone}) server->peers.clear();
}

void SampleServers::OnAccountPacket(Peer& peer, std::span<const std::uint8_t> bytes) {
    ByteReader in(bytes);
    if (in.U16() != kAskLogin) return;
    in.Skip(6);  // length and version
    const std::string name = in.FixedText(kAccountNameBytes), password = in.FixedText(kPasswordBytes);
    SampleAccount* account = in.Ok() ? m_accounts.LogIn(name, password) : nullptr;
    if (account == nullptr) {
        tell("refused: " + name);
        peer.Send(RefusePacket{{kTellLoginRefused, sizeof(RefusePacket)}, kWrongPassword});
        peer.CloseWhenSent();
        return;
    }
    tell("logged in: " + name);
    AccountAcceptPacket accept;
    accept.header.id = kTellLogin;
    accept.accountId = static_cast<std::uint32_t>(account->id);
    accept.loginKey1 = account->key;
    accept.loginKey2 = ~account->key;
    accept.sex = static_cast<std::uint8_t>(account->id % 2);  // men, women, and so on
    ServerEntry closed = DescribeCharacterServer(m_character.listener.Port(), "Moonrise (closed)");
    closed.type = 3;
    // The client offers the second one first: it begins with the number of its service.
    const ServerEntry entries[] = {closed, DescribeCharacterServer(m_character.listener.Port(), "Sunrise")};
    peer.SendWith(accept, entries, sizeof entries);
}

// The client's first words to a zone: account, character, login key.
void SampleServers::OnZonePacket(Peer& peer, std::span<const std::uint8_t> bytes) {
    ByteReader in(bytes);
    if (in.U16() != kAskEnterZone) return m_world.OnPacket(peer, bytes);
    SampleAccount* account = m_accounts.Find(in.I32());
    const std::uint32_t characterId = in.U32(), loginKey = in.U32();
    const CHARACTER_INFO* character =
        account == nullptr || account->key != loginKey ? nullptr : account->FindCharacter(characterId);
    if (character == nullptr) {
        const std::uint8_t refuse[] = {kTellDisconnect, 0, 8};
        peer.Send(refuse);
        peer.CloseWhenSent();
        return;
    }
    peer.accountId = account->id;
    m_world.Enter(peer, *account, *character);
}
