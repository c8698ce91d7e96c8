/*
 * Runs the login as a chain of states, from the notice and the agreement to the connection with a
 * zone server. `OnInit` picks the first state, and `OnChangeState` opens the window, connects or
 * sends the packet that belongs to a state. Windows report back through `Answer`, whose handlers
 * store a value or choose the next state with `SetNextState`. `OnUpdate` polls the connection and
 * the input, then draws. The chosen servers lie in the global `g_loginSession`, while the account
 * name, password and deletion text belong to the mode object.
 */
#include "client/login_mode.h"

#include "core/error_msg.h"
#include "core/file.h"
#include "core/res_mgr.h"
#include "core/service.h"
#include "core/text_utils.h"
#include "platform/files.h"
#include "render/device.h"
#include "render/mouse.h"
#include "render/renderer.h"
#include "render/sound_mgr.h"
#include "render/texts/language.h"
#include "render/texts/msg_strings.h"
#include "replay/replay_file_list.h"
#include "replay/replay_mgr.h"
#include "session/character/common_sprites.h"
#include "session/map/map_tables.h"
#include "session/options.h"
#include "session/session.h"
#include "shell/character_list.h"
#include "shell/connection.h"
#include "shell/login_messages.h"
#include "shell/mode_mgr.h"
#include "shell/music_fade.h"
#include "ui/mouse.h"
#include "ui/window_ids.h"
#include "ui/window_mgr.h"
#include "ui/window_types.h"
#include "windows/login/login_wnd.h"
#include "windows/login/notice_confirm_wnd.h"
#include "windows/login/select_server_wnd.h"
#include "windows/login/wait_wnd.h"
#include "windows/npc/say_dialog_wnd.h"

// Global, because each login gets a new mode object. After a game, `ConnectToCharServer` still
// finds the chosen server here, and a player who has agreed isn't asked again.
LoginSession g_loginSession;
LaunchOptions g_launchOptions;

namespace {

constexpr char kTitlePicture[] = "유저인터페이스\\login_interface\\title.bmp";
constexpr char kSelectPicture[] = "유저인터페이스\\login_interface\\select.bmp";
constexpr char kNoticePicture[] = "유저인터페이스\\login_interface\\warning.bmp";
constexpr char kNoticeFile[] = "notice_patch.txt";
constexpr int kClosedServer = 3;  // The type of a character server that players can't enter.

void CloseWindows() { g_windowMgr.RemoveAllWindows(); }

// Returns the text that players must agree to before they log in. It is empty if the edition has none.
std::string ReadAgreement() {
    CFile file;
    if (!file.Open("agreement.txt")) return {};
    return {file.Bytes().begin(), file.Bytes().end()};
}
// Once the player has agreed, the first test spares reading the file. An empty file counts as no
// agreement, just like a missing one.
bool MustShowAgreement() { return !g_loginSession.hasAgreed && !ReadAgreement().empty(); }

// Handles a request that only stores a value in the mode.
template <typename T, T CLoginMode::* field>
void StoreValue(CLoginMode& mode, const T& value) {
    // The member is a template argument, so each use in the table of `Answer` is a function of its
    // own that needs no captured data.
    mode.*field = value;
}

// The name goes straight into the global record from which `SendNewCharacter` builds its packet.
// The mode isn't used, but the table in `Answer` passes it to its handlers.
void StoreNewName(CLoginMode&, const std::string& name) {
    SetFieldText(g_characterList.newCharacter.name, name.c_str());
}

// Only the Thai edition offers this choice. In other editions, sub-connections in the
// configuration don't lead to a selection window.
bool HasSubServers(const ServerConnection& connection) {
    return g_serviceType == kThaiService && !connection.subConnections.empty();
}

}  // namespace

void ShowWallPaper(const char* name) {
    // The guard needs a name: it must live until the function returns, so that it also covers
    // loading the bitmap in the next line.
    const HideErrors hide;
    g_windowMgr.SetWallPaper(GetUIBitmap(name));
}

// Several connections need a choice first. With just one, `front` supplies it, so the list mustn't
// be empty. `CClient::Start` ensures this by giving up if `ReadClientInfo` fails. Other methods
// compare their state with this result to find out whether an earlier step exists.
int GetFirstLoginState() {
    if (g_clientInfo.connections.size() > 1) return kStateAccountServers;
    return HasSubServers(g_clientInfo.connections.front()) ? kStateSubServers : kStateLogin;
}

void CLoginMode::OnInit(const char* worldName) {
    CloseWindows();  // When the player returns from the game, the windows of the game are still open.
    GetReplayFileList().EndRecording();
    // Playing a recording changes this option, so it gets its default value again.
    if (GetReplayMgr().IsInPlayback()) g_session.m_options.sellsWholeStacks = false;
    // This has to follow the check for playback above, which asks about the mode that is being
    // left here.
    GetReplayMgr().SetMode(ReplayMode::kNormal);
    // The flag is set in both directions: a start with recordings blocks the connection, and any
    // other start makes it usable again.
    GetConnection()->SetBlocked(IsReplayStart(g_startState));
    g_session.ResetForLogin();
    PreloadCommonSprites();
    if (g_session.m_options.isBgmOn) {
        g_soundMgr.PlayBgm(GetMapBgmName(worldName), 0);
        FadeMusicIn(g_session.m_options.musicVolume);
    }
    g_mouse.ClearButtons();
    ShowWallPaper(kTitlePicture);
    const bool isReturning = g_startState == kStateReturnToCharacters || IsReplayStart(g_startState);
    // The notice goes before the agreement. Closing it leads to `ContinueToServers`, which checks
    // for the agreement again, so a player who must see both gets both. Players who return from
    // the game or watch recordings see neither.
    if (!isReturning && g_clientInfo.showNotice)
        SetNextState(kStateNotice);
    else
        SetNextState(!isReturning && MustShowAgreement() ? kStateAgreement : g_startState);
}

void CLoginMode::OnExit() {
    CloseWindows();
    g_windowMgr.SetWallPaper(nullptr);
    g_renderer->ReleaseSpriteTextures();
    // Purging comes last, when the windows and the wallpaper no longer use their pictures.
    GetResMgr()->PurgeUnused();
}

void CLoginMode::OnUpdate() {
    PumpWindowMessages();
    ShowDeferredErrors();
    // Packets are handled before the input and the drawing, so a window that a packet opens or
    // closes is already right in this frame.
    PollConnection();
    g_mouse.Poll();
    if (g_windowMgr.ProcessInput() == CursorOver::World) SetCursorAction(kCursorNormal);
    g_windowMgr.UpdateMouseCursor();
    UpdateBalloonText();
    // The flag is cleared so that each loss is handled once. The windows must be marked before
    // `DrawFrame`, which then draws their contents anew.
    if (g_deviceLost) {
        g_deviceLost = false;
        g_windowMgr.InvalidateAllWindows();
    }
    DrawFrame();
    TakeScreenShot();
}

// The login rarely changes. A frame that looks like the one on the screen isn't drawn again.
void CLoginMode::DrawFrame() {
    g_windowMgr.DrawWallPaper();
    g_windowMgr.Render();
    DrawCursor();
    UpdateFade();
    // The hash must be taken after the wallpaper, windows, cursor and fade have been queued. A
    // change in something queued later would go unnoticed.
    const std::size_t scene = g_renderer->GetSceneHash();
    if (!g_isWindowVisible || scene == m_shownScene) {
        // The skipped frame has already filled the lists. Without this, its entries would be drawn
        // together with those of the next frame.
        g_renderer->ResetLists();
        g_3dDevice.SkipFrame();
        return;
    }
    m_shownScene = scene;
    g_renderer->Clear(true);
    if (g_renderer->DrawScene()) g_renderer->ShowFrame(true);
}

// States that open a window wait for the player's request. States that connect only open the
// connection: `PollConnection` later calls `OnConnected`, which sends the first packet. The three
// states whose names begin with `kStateSend` send theirs at once.
void CLoginMode::OnChangeState(int state) {
    switch (state) {
        case kStateNotice:
            ShowWallPaper(kNoticePicture);
            ShowNoticeBox(kLoginContinueToServers);
            break;
        case kStateAgreement: ShowAgreement(); break;
        case kStateAccountServers:
        case kStateSubServers: OpenConnectionSelection(state); break;
        case kStateLogin: OpenLoginWindow(); break;
        case kStateConnectAccount:
            ShowWaitWindow(kTextConnecting);
            Connect(Server::Account, GetChosenAccountServer().address, GetChosenAccountServer().port);
            break;
        case kStateCharServers: OpenCharServerSelection(); break;
        // Coming back from the game needs a new connection to the character server, so it takes
        // the same path as a fresh choice of server.
        case kStateReturnToCharacters:
        case kStateConnectCharServer: ConnectToCharServer(); break;
        case kStateSelectCharacter: OpenCharacterSelection(); break;
        case kStateMakeCharacter:
            CloseWindows();
            g_windowMgr.MakeWindow(kMakeCharWnd);
            break;
        case kStateSendNewCharacter: SendNewCharacter(); break;
        case kStateSendSelection: SendCharacterSelection(); break;
        case kStateSendDeletion: SendCharacterDeletion(); break;
        case kStateEnterZone: Connect(Server::Zone, g_session.m_zoneAddress, g_session.m_zonePort); break;
        default: OnReplayState(state); break;
    }
}

void CLoginMode::ShowAgreement() {
    // `kAgree` must differ from `kIdClose`, because the answer handler below tells the two buttons
    // apart by that id alone.
    constexpr int kLineBytes = 58, kAgree = 162;
    // The agreement is shown in the window in which NPCs talk, but with a position and a size of its own.
    static constexpr WndInfoRow kRow{.name = "", .x = Centred(120), .y = Centred(90), .w = 400, .h = 300};
    // Row and layout are static, so they outlive this call while the box stays open. As the layout
    // also survives from one showing to the next, it is set to its defaults each time.
    static WndInfo layout{.row = &kRow};
    CloseWindows();
    auto* const box = g_windowMgr.MakeWindow<UISayDialogWnd>(kSayDialogWnd);
    layout.SetDefault();
    box->UseLayout(layout);
    box->AddCustomButton(kIdClose, "btn_disagree");
    box->AddCustomButton(kAgree, "btn_agree");
    box->AddText(ReadAgreement(), kLineBytes);
    // Only the button for disagreeing quits. Any other answer ends in `ContinueToServers`, which
    // records the agreement because the mode is still in `kStateAgreement`.
    box->SetAnswerHandler([](int button) { Ask(button == kIdClose ? kModeQuit : kLoginContinueToServers); });
}

// `chosen` is the request that carries the player's choice back to the mode. Its handler uses the
// number as an index into `servers`, so the rows must be added in the order of that list.
void CLoginMode::OpenServerSelection(Request<void, int> chosen, const char* valueName,
                                     std::span<const ServerConnection> servers) {
    auto* window = g_windowMgr.MakeWindow<UISelectServerWnd>(kSelectServerWnd);
    window->SetChoiceRequest(chosen, valueName);
    for (const ServerConnection& server : servers) window->AddServer(server.display, server.balloon);
    // Comes after the loop, because a remembered server can only be selected once its row exists.
    window->SelectRememberedServer();
}

void CLoginMode::OpenConnectionSelection(int state) {
    CloseWindows();
    if (state == kStateAccountServers) {
        OpenServerSelection(kLoginChooseAccountServer, "NUMACCOUNT", g_clientInfo.connections);
    } else {
        OpenServerSelection(kLoginChooseSubServer, "NUMSUBACCOUNT", GetChosenConnection().subConnections);
    }
    // The exit button appears where no earlier step exists: in the list of account servers, and in
    // the list of sub-servers if the configuration has a single connection.
    if (state == kStateAccountServers || GetFirstLoginState() == state)
        g_windowMgr.GetWindow<UISelectServerWnd>(kSelectServerWnd)->ShowExitButton();
}

void CLoginMode::OpenCharServerSelection() {
    CloseWindows();
    if (g_loginSession.charServers.empty()) {
        g_windowMgr.ErrorMsg(MsgStr(kTextMayNotEnterServer));
        SetNextState(kStateLogin);
        return;
    }
    auto* window = g_windowMgr.MakeWindow<UISelectServerWnd>(kSelectServerWnd);
    window->SetChoiceRequest(kLoginChooseCharServer, "NUMSERVER");
    // Closed servers are listed too, which keeps row numbers equal to indexes in `charServers`.
    // `ChooseCharServer` refuses them when they are chosen.
    for (const ServerEntry& server : g_loginSession.charServers) {
        window->AddServer(server.name, {});
    }
    window->SelectRememberedServer();
}

void CLoginMode::OpenLoginWindow() {
    // Every way back to the login window passes through here, so no connection from an earlier
    // attempt stays open.
    Disconnect();
    CloseWindows();
    ShowWallPaper(kTitlePicture);
    auto* const window = g_windowMgr.MakeWindow<UILoginWnd>(kLoginWnd);
    // The account name survives a failed attempt, but the password doesn't: `SendAccountLogin`
    // erases it after sending.
    if (!m_accountName.empty()) window->SetAccount(m_accountName);
    // If the player has chosen a server before, the cancel button leads back to that choice.
    if (GetFirstLoginState() != kStateLogin) window->ShowCancelButton();
    if (platform::FileOrFolderExists(kNoticeFile)) g_windowMgr.MakeWindow(kNoticeWnd);
}

void CLoginMode::ConnectToCharServer() {
    ShowWallPaper(kTitlePicture);
    ShowWaitWindow(kTextConnecting);
    // The conversion turns a negative number into a huge one, so the single comparison below
    // rejects both negative and too large indexes.
    const auto index = static_cast<std::size_t>(g_loginSession.chosenServer);
    if (index >= g_loginSession.charServers.size()) {
        SetNextState(kStateLogin);
        return;
    }
    const ServerEntry& server = g_loginSession.charServers[index];
    Connect(Server::Character, platform::FormatIpAddress(server.address), server.port);
}

void CLoginMode::OpenCharacterSelection() {
    CloseWindows();
    ShowWallPaper(kSelectPicture);
    g_windowMgr.MakeWindow(g_characterList.isMerged ? kSelCharForUServerWnd : kSelectCharWnd);
    OpenKeypad();
}

// Closes all other windows first, so the player can't send a second request while the answer to
// the first is pending.
void CLoginMode::ShowWaitWindow(TextId text) {
    CloseWindows();
    auto* window = g_windowMgr.MakeWindow<UIWaitWnd>(kWaitWnd);
    window->Show(MsgStr(text), true);
}

void CLoginMode::CloseWaitWindowWithMessage(TextId reason) {
    g_windowMgr.DeleteWindow(kWaitWnd);
    g_windowMgr.ErrorMsg(MsgStr(reason));
}

const ServerConnection& CLoginMode::GetChosenConnection() const {
    return g_clientInfo.connections[g_loginSession.accountServer];
}

const ServerConnection& CLoginMode::GetChosenAccountServer() const {
    const ServerConnection& connection = GetChosenConnection();
    const auto sub = static_cast<std::size_t>(g_loginSession.subServer);
    // Without a chosen sub-server, the connection itself is the account server. For example, with
    // three sub-connections a `subServer` of 1 gives the second one, while -1 becomes the largest
    // `std::size_t`, fails the test and gives the connection.
    return sub < connection.subConnections.size() ? connection.subConnections[sub] : connection;
}

// Looks the request up in the table and calls the member or function of its row. Requests without
// a row go on to the base class, which handles what isn't special to the login.
void CLoginMode::Answer(RequestCall& call) {
    // clang-format off
    static constexpr RequestRow<CLoginMode> kRequests[] = {
        On<kLoginConnect,         &CLoginMode::SwitchToState<kStateConnectAccount>>,
        On<kLoginSetPassword,        StoreValue<std::string, &CLoginMode::m_password>>,
        On<kLoginSetAccountName,     StoreValue<std::string, &CLoginMode::m_accountName>>,
        On<kLoginContinueToServers,  &CLoginMode::ContinueToServers>,
        On<kLoginChooseAccountServer,   &CLoginMode::ChooseConnection>,
        On<kLoginChooseSubServer,       &CLoginMode::ChooseSubServer>,
        On<kLoginChooseCharServer,      &CLoginMode::ChooseCharServer>,
        On<kLoginGoBack,            &CLoginMode::GoBack>,
        On<kLoginCancelWaiting,   &CLoginMode::CancelWaiting>,
        On<kLoginGoTo,            &CLoginMode::GoToStep>,
        On<kLoginMakeCharacter,   &CLoginMode::SwitchToState<kStateSendNewCharacter>>,
        On<kLoginSetNewName,         StoreNewName>,
        On<kLoginGetNewStats,     &CLoginMode::m_newStats>,
        On<kLoginSetNewStats,     StoreValue<NewStats, &CLoginMode::m_newStats>>,
        On<kLoginSetDeletionText,    &CLoginMode::StoreDeletionText>,
        On<kLoginGetPremiumTime,     &CLoginMode::GetPremiumTimeText>,
        On<kLoginListReplays,      &CLoginMode::ListReplays>,
        On<kLoginPlayReplay,      &CLoginMode::PlayOpenedReplay>,
        On<kLoginPlayCommandLineReplay,      &CLoginMode::PlayCommandLineReplay>,
        On<kLoginLeaveReplays,    &CLoginMode::LeaveReplays>,
    };
    // clang-format on
    if (!AnswerFromTable<CLoginMode>(kRequests, *this, call)) CMode::Answer(call);
}

void CLoginMode::StoreDeletionText(const std::string& text) {
    g_windowMgr.InvalidateAllWindows();
    // The text is only kept here. `SendCharacterDeletion` sends it and then clears it.
    m_deletionText = text;
}

void CLoginMode::ContinueToServers() {
    ShowWallPaper(kTitlePicture);
    // Both the notice and the agreement end here, and only the state tells them apart. The flag
    // must be set before the next line, or the agreement would open again at once.
    if (m_state == kStateAgreement) g_loginSession.hasAgreed = true;
    SetNextState(MustShowAgreement() ? kStateAgreement : GetFirstLoginState());
}

void CLoginMode::ChooseSubServer(int index) {
    // The index needs no check here, because `GetChosenAccountServer` falls back to the connection
    // if it is out of range.
    g_loginSession.subServer = index;
    SetNextState(kStateLogin);
}

void CLoginMode::GoBack() {
    if (m_state == kStateCharServers) SetNextState(kStateLogin);
    // With several connections this leads to the list of account servers. With a single one, the
    // list of sub-servers is itself the first step. In states other than these two, the request
    // does nothing.
    if (m_state == kStateSubServers) SetNextState(GetFirstLoginState());
}

void CLoginMode::CancelWaiting() {
    if (!m_loop) return;  // The game mode has taken over the connection.
    Disconnect();
    g_windowMgr.ErrorMsg(MsgStr(kTextCannotConnect));
    SetNextState(kStateLogin);
}

void CLoginMode::ChooseConnection(std::size_t index) {
    if (index >= g_clientInfo.connections.size()) return;
    g_loginSession.accountServer = static_cast<int>(index);
    // An earlier sub-server belonged to the connection chosen before. With -1, the new connection
    // itself is used until `ChooseSubServer` stores another index.
    g_loginSession.subServer = -1;
    if (g_serviceType == kArabicService) {
        // In the Arabic edition, the language depends on the connection. The folder must be
        // switched before the tables are loaded again, or they would come from the old language.
        SetLanguageFolder(GetChosenConnection().language);
        g_session.ReloadTablesForLogin();
    }
    SetNextState(HasSubServers(GetChosenConnection()) ? kStateSubServers : kStateLogin);
}

void CLoginMode::ChooseCharServer(std::size_t index) {
    if (index >= g_loginSession.charServers.size()) return;
    const ServerEntry& server = g_loginSession.charServers[index];
    if (server.type == kClosedServer) {
        g_windowMgr.ErrorMsg(MsgStr(kTextMayNotEnterServer));
        // Enters the same state again, which opens a fresh list for another choice. The server
        // chosen before stays stored.
        SetNextState(kStateCharServers);
        return;
    }
    g_loginSession.chosenServer = static_cast<int>(index);
    g_session.m_serverNumber = static_cast<int>(index);
    g_session.m_serverName = server.name;
    SetNextState(kStateConnectCharServer);
}

void CLoginMode::GoToStep(LoginStep step) {
    switch (step) {
        case kStepMakeCharacter:
            // Clears what an earlier attempt has left, before the window stores the new name and
            // the other values.
            g_characterList.newCharacter = {};
            SetNextState(kStateMakeCharacter);
            break;
        // This doesn't connect to the zone yet. It first tells the character server which
        // character was chosen.
        case kStepEnterGame: SetNextState(kStateSendSelection); break;
        case kStepSelectCharacter: SetNextState(kStateSelectCharacter); break;
        case kStepDeleteCharacter: SetNextState(kStateSendDeletion); break;
        default: break;
    }
}

// There are nine kinds of billing, each with its own text. The texts of the first five kinds show minutes,
// the others also hours and seconds.
std::string CLoginMode::GetPremiumTimeText() const {
    const int kind = static_cast<int>(g_characterList.billingKind);
    const int seconds = static_cast<int>(g_characterList.billingTime);
    if (kind < 1 || kind > 9) return MsgStr(kTextInformation);
    // The texts of a group must have consecutive ids, since the kind is used as an offset. Kind 3
    // with 7260 seconds takes the third text and shows 121 minutes. A remainder below one minute
    // is dropped.
    if (kind <= 5) return FormatMsg(kTextPlanMinutesLeft + (kind - 1), seconds / 60);
    // Kind 7 with 3725 seconds takes the second text of this group and shows 1 hour, 2 minutes and
    // 5 seconds: 3725 / 60 is 62, and 62 % 60 leaves 2.
    return FormatMsg(kTextPlanTimeLeft + (kind - 6), seconds / 3600, seconds / 60 % 60, seconds % 60);
}
