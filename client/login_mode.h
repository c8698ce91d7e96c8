// The road from the account server to the zone server: each state opens its window or sends its request, and
// the servers' answers lead to the next one.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "render/texts/text_ids.h"
#include "shell/client_info.h"
#include "shell/login_messages.h"
#include "shell/login_packets.h"
#include "shell/mode.h"
#include "shell/packet_table.h"

enum class SecondPasswordState;  // shell/character_list.h

// Beside those of `LoginStart`.
enum LoginState : int {
    kStateCharServers = 6,
    kStateSelectCharacter = 7,
    kStateNotice = 100,
    kStateAgreement,
    kStateConnectAccount,
    kStateConnectCharServer,
    kStateMakeCharacter,
    kStateSendNewCharacter,
    kStateSendSelection,
    kStateSendDeletion,
    kStateEnterZone,
};

// Where a player begins: with the choice of a server where there are several, else with the login.
int FirstLoginState();
bool IsReplayStart(int state);  // he came to watch: no notice and no agreement

class CLoginMode : public CMode {
public:
    static std::vector<int> PacketIds() { return Packets().Ids(); }

    void OnInit(const char* worldName) override;
    void OnExit() override;
    void OnUpdate() override;
    void OnChangeState(int state) override;
    void Answer(RequestCall& call) override;

private:
    // login_mode.cpp
    void DrawFrame();
    void OfferServers(Request<void, int> chosen, const char* valueName,
                      std::span<const ServerConnection> servers);
    void OfferCharServers();
    void OfferConnections(int state);  // account servers, or the chosen one's sub-servers
    void OpenLogin();
    void ConnectToCharServer();  // the chosen one
    void OpenCharacterSelection();
    void AskToAgree();
    void ShowWaitWindow(TextId text);
    void EndWaiting(TextId reason);  // what was waited for failed: tells why
    template <int state>
    void GoOn() {
        SetNextState(state);
    }
    void GoTo(LoginStep step);
    std::string PremiumTimeText() const;
    void ChooseConnection(std::size_t index);  // in the configuration
    void ChooseCharServer(std::size_t index);
    const ServerConnection& ChosenConnection() const;
    const ServerConnection& ChosenAccountServer() const;  // it, or its sub-server
    void LeaveNotice();
    void ChooseSubServer(int index);
    void GoBack();
    void CancelWaiting();
    void KeepDeletionText(const std::string& text);

    // replay_login.cpp
    void OnReplayState(int state);
    void ListReplays();
    void PlayOpenedReplay();
    void PlayNamedReplay();
    void LeaveReplays();

    // login_connection.cpp
    enum class Server { None, Account, Character, Zone };
    void Connect(Server server, const std::string& address, int port);
    void Disconnect();
    void PollConnection();
    void TakePackets();
    void OnConnected();
    void OnConnectionLost();
    void ForgetCharacters();
    void KeepAlive();
    void SendAccountLogin();
    void SendCharServerLogin();
    void SendNewCharacter();
    void SendSelection();
    void SendDeletion();

    // login_answers.cpp
    static const PacketTable<CLoginMode>& Packets();
    void OnAccountAccept(ByteReader& in);
    void OnRefuse(ByteReader& in);
    void OnCharacterList(ByteReader& in);
    void OnMergedCharacterList(ByteReader& in);
    void OnBlockedCharacters(ByteReader& in);
    void OnCharacterMade(ByteReader& in);
    void OnCharacterRefused(ByteReader& in);
    void OnCharacterDeleted(ByteReader& in);
    void OnDeletionTime(ByteReader& in);
    void OnRenameChecked(ByteReader& in);
    void OnRenamed(ByteReader& in);
    void OnZoneServer(ByteReader& in);
    void OnZoneAccept(ByteReader& in);
    void OnDisconnectReason(ByteReader& in);

    // second_password.cpp
    void OnSecondPasswordState(ByteReader& in);
    void OnSecondPasswordMade(ByteReader& in);
    void OnSecondPasswordDeleted(ByteReader& in);
    void OnSecondPasswordChanged(ByteReader& in);
    void OnSecondPasswordDropped(ByteReader& in);
    void FinishKeypad(ByteReader& in, int window, SecondPasswordState newState,
                      std::span<const TextId> texts);
    void OpenKeypad();

    Server m_server = Server::None;  // that the connection belongs to
    bool m_isLoggedIn = false;       // the first request to it went out
    bool m_isAnswered = false;
    std::uint32_t m_lastKeepAlive = 0;

    std::string m_accountName;
    std::string m_password;  // until it is sent
    std::string m_deletionText;
    std::uint32_t m_deletedCharacter = 0;         // whose deletion was asked for last
    NewStats m_newStats{5, 5, 5, 5, 5, 5, 0, 1};  // then hair colour and hair style
    int m_wrongTries = 0;                         // of the second password
    std::size_t m_shownScene = 0;                 // the hash of the picture in the window
};

// What outlives the mode: the way back from the game leads to the same servers.
struct LoginSession {
    int accountServer = 0;  // in the configuration
    int subServer = -1;     // -1: none
    std::vector<ServerEntry> charServers;
    int chosenServer = -1;
    bool hasAgreed = false;  // to what "agreement.txt" says
};
extern LoginSession g_loginSession;

// The background of the login. Client folders don't agree on the names of these pictures: without one it
// stays black.
void ShowWallPaper(const char* name);

// What the launcher gave on the command line.
struct LaunchOptions {
    std::string token;  // with the fields that follow it, each after a blank
    bool isPc = false;
    bool playsReplays = false;
    std::string replayFile;  // to play at once; empty: the player chooses
};
extern LaunchOptions g_launchOptions;
