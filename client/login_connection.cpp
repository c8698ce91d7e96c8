#include <algorithm>
#include <cstring>

#include "client/login_mode.h"
#include "core/aes.h"
#include "core/service.h"
#include "core/text_utils.h"
#include "platform/clock.h"
#include "render/texts/text_ids.h"
#include "session/session.h"
#include "shell/character_list.h"
#include "shell/connection.h"
#include "shell/packet_lengths.h"
#include "ui/window_mgr.h"

namespace {

constexpr std::uint32_t kKeepAliveInterval = 12000;
constexpr std::size_t kMaxToken = 4096;

template <typename Packet>
void Send(const Packet& packet) {
    GetConnection()->SendPacket(sizeof packet, &packet);
}

void PutPassword(std::uint8_t (&to)[24], const std::string& password) {
    std::memcpy(to, password.data(), std::min(sizeof to, password.size()));
    if (g_clientInfo.enciphersPassword) AESEncryptBuffer(to, to, sizeof to);
}

}  // namespace

void CLoginMode::Connect(Server server, const std::string& address, int port) {
    Disconnect();
    m_server = server;
    m_connected = GetConnection()->Connect(address.c_str(), port);
    if (!m_connected) OnConnectionLost();
}

void CLoginMode::Disconnect() {
    GetConnection()->Disconnect();
    m_server = Server::None;
    m_connected = m_isLoggedIn = m_isAnswered = false;
    g_greetingPending = false;
}

// The first request leaves as soon as the server is there; what it answers is taken packet by packet.
void CLoginMode::PollConnection() {
    if (m_server == Server::None) return;
    const bool isAlive = GetConnection()->Poll();
    if (isAlive && !m_isLoggedIn) {
        m_isLoggedIn = true;
        OnConnected();
    }
    KeepAlive();
    // A box may be up that an answer has opened: what follows waits, so that everything happens in its order.
    if (g_windowMgr.IsModalOpen()) return;
    TakePackets();
    if (!isAlive && m_loop && m_server != Server::None) OnConnectionLost();
}

void CLoginMode::TakePackets() {
    CVexConnection* connection = GetConnection();
    if (g_greetingPending) {
        std::uint8_t greeting[4];
        if (connection->ReadBytes(greeting, sizeof greeting, true) == 0) return;
        g_greetingPending = false;
        m_isAnswered = true;
    }
    PacketBuffer buffer;
    while (!g_windowMgr.IsModalOpen()) {
        const auto packet = NextPacket(buffer);
        if (packet.empty()) break;
        m_isAnswered = true;
        // What only the game understands is skipped. Nothing after an unknown packet can be trusted.
        const int id = packet[0] | packet[1] << 8;
        if (!Packets().Dispatch(*this, packet) && FindPacketLength(id) == nullptr) connection->DropReceived();
    }
}

void CLoginMode::OnConnected() {
    g_packetIdSequence.Init();
    m_lastKeepAlive = timeGetTime();
    switch (m_server) {
        case Server::Account: SendAccountLogin(); break;
        case Server::Character:
            ForgetCharacters();
            SendCharServerLogin();
            break;
        case Server::Zone: SendEnterZone(); break;
        case Server::None: break;
    }
}

// What an earlier login left.
void CLoginMode::ForgetCharacters() {
    g_characterList = {};
    g_pendingRename = {};
    g_secondPwState = SecondPasswordState::Checked;
    m_wrongTries = 0;
}

void CLoginMode::OnConnectionLost() {
    const TextId reason = m_isAnswered ? kTextConnectionLost : kTextCannotConnect;
    Disconnect();
    EndWaiting(reason);
    SetNextState(kStateLogin);
}

void CLoginMode::KeepAlive() {
    if (!m_isLoggedIn || timeGetTime() - m_lastKeepAlive < kKeepAliveInterval) return;
    m_lastKeepAlive = timeGetTime();
#pragma pack(push, 1)
    struct {
        std::uint16_t id = kKeepAlive;
        std::uint32_t time = timeGetTime();
    } packet;
#pragma pack(pop)
    Send(packet);
}

void CLoginMode::SendAccountLogin() {
    AccountLoginPacket login;
    login.version = ChosenAccountServer().version;
    SetFieldText(login.name, m_accountName.substr(0, sizeof login.name - 1));
    PutPassword(login.password, m_password);
    std::ranges::fill(m_password, '\0');
    m_password.clear();
    const auto adapter = platform::AdapterAddress();
    std::ranges::copy(adapter, login.adapter);
    login.isPc = g_launchOptions.isPc;
    const std::string token = g_launchOptions.token.substr(0, kMaxToken);
    login.header = {kAskLogin, static_cast<std::uint16_t>(sizeof login + token.size())};
    std::vector<std::uint8_t> bytes(login.header.length);
    std::memcpy(bytes.data(), &login, sizeof login);
    std::memcpy(bytes.data() + sizeof login, token.data(), token.size());
    GetConnection()->SendPacket(static_cast<int>(bytes.size()), bytes.data());
}

void CLoginMode::SendCharServerLogin() {
    CharServerLoginPacket login;
    login.header = {kAskCharacters, sizeof login};
    login.accountId = static_cast<std::uint32_t>(g_session.m_accountId);
    login.loginKey1 = g_session.m_loginKey;
    login.loginKey2 = g_session.m_loginKey2;
    login.sex = static_cast<std::uint8_t>(g_session.GetPlayerSex());
    Send(login);
    g_greetingPending = true;
}

void CLoginMode::SendNewCharacter() {
    const CHARACTER_INFO& character = g_characterList.newCharacter;
    MakeCharacterPacket wish;
    std::memcpy(wish.name, character.name, sizeof wish.name);
    std::memcpy(wish.stats, character.stats, sizeof wish.stats);
    wish.slot = character.slot;
    wish.hairColor = character.headPalette;
    wish.hairStyle = character.head;
    Send(wish);
    ShowWaitWindow(kTextPleaseWait);
}

// Who is in the chosen place: that may have changed since the player confirmed it.
void CLoginMode::SendSelection() {
    const CHARACTER_INFO* character = g_characterList.FindSlot(g_characterList.selectedSlot);
    if (character == nullptr) {
        SetNextState(kStateSelectCharacter);
        return;
    }
    g_session.SetCharName(FieldText(character->name));
    const std::uint8_t packet[] = {kAskSelectCharacter, 0,
                                   static_cast<std::uint8_t>(g_characterList.selectedSlot)};
    GetConnection()->SendPacket(sizeof packet, packet);
    ShowWaitWindow(kTextConnecting);
}

// The services 1, 10 and 12 ask for another text than the others, and more of it.
void CLoginMode::SendDeletion() {
    const CHARACTER_INFO* character = g_characterList.FindSlot(g_characterList.selectedSlot);
    if (character == nullptr) {
        SetNextState(kStateSelectCharacter);
        return;
    }
#pragma pack(push, 1)
    struct {
        std::uint16_t id = kAskDeleteCharacter;
        std::uint32_t characterId = 0;
        char text[6] = {};
    } byBirthDate;
    struct {
        std::uint16_t id = kAskDeleteCharacterByAddress;
        std::uint32_t characterId = 0;
        char text[50] = {};
    } byAddress;
#pragma pack(pop)
    if (g_serviceType == kEnglishService || g_serviceType == kEuropeanService ||
        g_serviceType == kPortugueseService) {
        byAddress.characterId = character->characterId;
        SetFieldText(byAddress.text, m_deletionText);
        Send(byAddress);
    } else {
        byBirthDate.characterId = character->characterId;
        SetFieldText(byBirthDate.text, m_deletionText);
        Send(byBirthDate);
    }
    m_deletionText.clear();
    ShowWaitWindow(kTextPleaseWait);
}

void CLoginMode::SendEnterZone() {
    EnterZonePacket enter;
    enter.accountId = static_cast<std::uint32_t>(g_session.m_accountId);
    enter.characterId = static_cast<std::uint32_t>(g_session.m_charId);
    enter.loginKey = g_session.m_loginKey;
    enter.time = timeGetTime();
    enter.sex = static_cast<std::uint8_t>(g_session.GetPlayerSex());
    Send(enter);
}
