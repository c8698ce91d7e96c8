// The login, from the choice of the account server to the entry into the game. Each state opens its window or
// sends its request, and the servers' responses lead to the next state.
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

enum class SecondPasswordState;  // Defined in shell/character_list.h.

// The states that only the login mode itself sets. `LoginStart` (shell/login_messages.h) has the states in
// which a login can begin.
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

// Returns the state in which a login begins: the choice of a server if there are several, otherwise the login
// window.
int GetFirstLoginState();
// Returns whether the login mode starts in order to play a recording. The terms of use and the notice before
// the login aren't shown then.
bool IsReplayStart(int state);

class CLoginMode : public CMode {
public:
    static std::vector<int> PacketIds() { return Packets().Ids(); }

    void OnInit(const char* worldName) override;
    void OnExit() override;
    void OnUpdate() override;
    void OnChangeState(int state) override;
    void Answer(RequestCall& call) override;

private:
    // --- Windows and states (login_mode.cpp)
    void DrawFrame();
    void OpenServerSelection(Request<void, int> chosen, const char* valueName,
                             std::span<const ServerConnection> servers);
    void OpenCharServerSelection();
    // Lists the account servers, or the sub-servers of the chosen one, depending on the state.
    void OpenConnectionSelection(int state);
    void OpenLoginWindow();
    void ConnectToCharServer();  // Connects to the character server that the player has chosen.
    void OpenCharacterSelection();
    void ShowAgreement();
    void ShowWaitWindow(TextId text);
    // Closes the wait window, and shows this text in a message box.
    void CloseWaitWindowWithMessage(TextId reason);
    template <int state>
    void SwitchToState() {
        SetNextState(state);
    }
    void GoToStep(LoginStep step);
    std::string GetPremiumTimeText() const;
    void ChooseConnection(std::size_t index);  // Takes an index into `g_clientInfo.connections`.
    void ChooseCharServer(std::size_t index);
    const ServerConnection& GetChosenConnection() const;
    // Returns the chosen sub-server, or the account server itself if there is none.
    const ServerConnection& GetChosenAccountServer() const;
    void ContinueToServers();
    void ChooseSubServer(int index);
    void GoBack();
    void CancelWaiting();
    void StoreDeletionText(const std::string& text);

    // --- Recordings (replay_login.cpp)
    void OnReplayState(int state);
    void ListReplays();
    void PlayOpenedReplay();
    void PlayCommandLineReplay();
    void LeaveReplays();

    // --- Connection (login_connection.cpp)
    enum class Server { None, Account, Character, Zone };
    void Connect(Server server, const std::string& address, int port);
    void Disconnect();
    void PollConnection();
    void HandlePackets();
    void OnConnected();
    void OnConnectionLost();
    void ResetCharacterList();
    void SendKeepAliveIfDue();
    void SendAccountLogin();
    void SendCharServerLogin();
    void SendNewCharacter();
    void SendCharacterSelection();
    void SendCharacterDeletion();

    // --- Packets from the servers (login_responses.cpp)
    static const PacketTable<CLoginMode>& Packets();
    void OnAccountAccept(ByteReader& in);
    void OnLoginRefused(ByteReader& in);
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

    // --- Second password (second_password.cpp)
    void OnSecondPasswordState(ByteReader& in);
    void OnSecondPasswordMade(ByteReader& in);
    void OnSecondPasswordDeleted(ByteReader& in);
    void OnSecondPasswordChanged(ByteReader& in);
    void OnSecondPasswordDisabled(ByteReader& in);
    void HandleKeypadResult(ByteReader& in, int window, SecondPasswordState newState,
                            std::span<const TextId> texts);
    void OpenKeypad();

    Server m_server = Server::None;  // The server to which the connection belongs.
    bool m_isLoggedIn = false;       // Whether the first request has been sent to this server.
    bool m_isAnswered = false;
    std::uint32_t m_lastKeepAlive = 0;

    std::string m_accountName;
    std::string m_password;  // Cleared as soon as it is sent.
    std::string m_deletionText;
    std::uint32_t m_deletedCharacter = 0;  // The id of the character whose deletion was requested last.
    NewStats m_newStats{5, 5, 5, 5, 5, 5, 0, 1};  // Six stats, then the hair colour and the hair style.
    int m_wrongTries = 0;                         // Wrong entries of the second password.
    std::size_t m_shownScene = 0;                 // The hash of the frame that is on the screen.
};

// This data is kept when the login mode ends, so that a player who returns from the game finds the same
// servers.
struct LoginSession {
    int accountServer = 0;  // Index into `g_clientInfo.connections`.
    int subServer = -1;     // Index into the sub-servers of the account server, or -1.
    std::vector<ServerEntry> charServers;
    int chosenServer = -1;
    bool hasAgreed = false;  // Whether the player has agreed to the text in "agreement.txt".
};
extern LoginSession g_loginSession;

// Shows a bitmap as the background of the login. Not every client folder has the same bitmaps; if this one is
// missing, the background stays black.
void ShowWallPaper(const char* name);

// The options on the command line, which come from the launcher.
struct LaunchOptions {
    std::string token;  // Includes the fields that follow the token on the command line, separated by spaces.
    bool isPc = false;  // Whether the command line contains "pc". Sent to the account server.
    bool playsReplays = false;
    std::string replayFile;  // The recording to play at once. If this is empty, the player chooses one.
};
extern LaunchOptions g_launchOptions;
