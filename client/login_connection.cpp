#include <algorithm>
#include <array>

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
#include "shell/packet_writer.h"
#include "ui/window_mgr.h"

namespace {

constexpr std::uint32_t kKeepAliveInterval = 12000;
constexpr std::size_t kMaxToken = 4096;

// Encrypts the password if the regional edition requires that.
std::array<std::uint8_t, kPasswordBytes> PackPassword(const std::string& password) {
    std::array<std::uint8_t, kPasswordBytes> packed{};
    std::copy_n(password.begin(), std::min(packed.size(), password.size()), packed.begin());
    if (g_clientInfo.enciphersPassword) AESEncryptBuffer(packed.data(), packed.data(), packed.size());
    return packed;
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

// Sends the first request as soon as the connection is open, and handles the packets that have arrived.
void CLoginMode::PollConnection() {
    if (m_server == Server::None) return;
    const bool isAlive = GetConnection()->Poll();
    if (isAlive && !m_isLoggedIn) {
        m_isLoggedIn = true;
        OnConnected();
    }
    SendKeepAliveIfDue();
    // A handler may have opened a modal box. All further packets wait until the player has closed it, so that
    // everything happens in the right order.
    if (g_windowMgr.IsModalOpen()) return;
    HandlePackets();
    if (!isAlive && m_loop && m_server != Server::None) OnConnectionLost();
}

void CLoginMode::HandlePackets() {
    CVexConnection* connection = GetConnection();
    if (g_greetingPending) {
        std::uint8_t greeting[4];
        if (connection->ReadBytes(greeting, sizeof greeting, true) == 0) return;
        g_greetingPending = false;
        m_isAnswered = true;
    }
    PacketBuffer buffer;
    while (!g_windowMgr.IsModalOpen()) {
        const auto packet = TakeNextPacket(buffer);
        if (packet.empty()) break;
        m_isAnswered = true;
        // Packets that only the game mode handles are skipped. After an unknown packet, everything received
        // is discarded, because nobody knows where the next packet begins.
        const int id = packet[0] | packet[1] << 8;
        if (!Packets().Dispatch(*this, packet) && FindPacketLength(id) == nullptr)
            connection->DiscardReceived();
    }
}

void CLoginMode::OnConnected() {
    g_packetIdSequence.Init();
    m_lastKeepAlive = timeGetTime();
    switch (m_server) {
        case Server::Account: SendAccountLogin(); break;
        case Server::Character:
            ResetCharacterList();
            SendCharServerLogin();
            break;
        case Server::Zone: SendEnterZone(); break;
        case Server::None: break;
    }
}

// Resets everything that an earlier login has left.
void CLoginMode::ResetCharacterList() {
    g_characterList = {};
    g_pendingRename = {};
    g_secondPwState = SecondPasswordState::Checked;
    m_wrongTries = 0;
}

void CLoginMode::OnConnectionLost() {
    const TextId reason = m_isAnswered ? kTextConnectionLost : kTextCannotConnect;
    Disconnect();
    CloseWaitWindowWithMessage(reason);
    SetNextState(kStateLogin);
}

void CLoginMode::SendKeepAliveIfDue() {
    if (!m_isLoggedIn || timeGetTime() - m_lastKeepAlive < kKeepAliveInterval) return;
    m_lastKeepAlive = timeGetTime();
    PacketWriter(kKeepAlive).U32(timeGetTime()).Send();
}

void CLoginMode::SendAccountLogin() {
    PacketWriter(kAskLogin)
        .U32(GetChosenAccountServer().version)
        .FixedText(m_accountName.substr(0, kAccountNameBytes - 1), kAccountNameBytes)
        .Bytes(PackPassword(m_password))
        .Bytes(platform::GetMacAddress())
        .U8(g_launchOptions.isPc)
        .FixedText(g_launchOptions.token, std::min(kMaxToken, g_launchOptions.token.size()))
        .Send();
    std::ranges::fill(m_password, '\0');
    m_password.clear();
}

void CLoginMode::SendCharServerLogin() {
    PacketWriter(kAskCharacters)
        .U32(g_session.m_accountId)
        .U32(g_session.m_loginKey)
        .U32(g_session.m_loginKey2)
        .U8(g_session.GetPlayerSex())
        .Send();
    g_greetingPending = true;
}

void CLoginMode::SendNewCharacter() {
    const CHARACTER_INFO& character = g_characterList.newCharacter;
    PacketWriter(kAskMakeCharacter)
        .FixedText(FieldText(character.name), kNameBytes)
        .Bytes(character.stats)
        .U8(character.slot)
        .U16(character.headPalette)
        .U16(character.head)
        .Send();
    ShowWaitWindow(kTextPleaseWait);
}

// The character is looked up again, because the list may have changed since the player chose the slot.
void CLoginMode::SendCharacterSelection() {
    const CHARACTER_INFO* character = g_characterList.FindCharacterInSlot(g_characterList.selectedSlot);
    if (character == nullptr) {
        SetNextState(kStateSelectCharacter);
        return;
    }
    g_session.SetCharName(FieldText(character->name));
    PacketWriter(kAskSelectCharacter).U8(g_characterList.selectedSlot).Send();
    ShowWaitWindow(kTextConnecting);
}

// The player has typed a text to confirm the deletion. In the English, European and Portuguese editions, this
// is an e-mail address, which the server gets completely. In all other editions, the server gets only the
// first 6 bytes of the text.
void CLoginMode::SendCharacterDeletion() {
    const CHARACTER_INFO* character = g_characterList.FindCharacterInSlot(g_characterList.selectedSlot);
    if (character == nullptr) {
        SetNextState(kStateSelectCharacter);
        return;
    }
    const bool isByAddress = g_serviceType == kEnglishService || g_serviceType == kEuropeanService ||
                             g_serviceType == kPortugueseService;
    m_deletedCharacter = character->characterId;
    PacketWriter(isByAddress ? kAskDeleteCharacterByAddress : kAskDeleteCharacter)
        .U32(character->characterId)
        .FixedText(m_deletionText, isByAddress ? 50 : 6)
        .Send();
    m_deletionText.clear();
    ShowWaitWindow(kTextPleaseWait);
}
