// Tests the login mode. The server may send any packet at any time, and may disconnect at any time.
#include "client/login_mode.h"

#include <gtest/gtest.h>

#include <cstring>
#include <random>

#include "core/service.h"
#include "core/text_utils.h"
#include "platform/listener.h"
#include "render/texts/text_ids.h"
#include "sample/servers/character_record.h"
#include "session/character/player_state.h"
#include "shell/character_list.h"
#include "shell/connection.h"
#include "shell/login_messages.h"
#include "shell/packet_lengths.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "tests/support/ui_screen.h"
#include "ui/controls/button.h"
#include "ui/keys.h"
#include "ui/layouts.h"
#include "ui/message_box.h"
#include "ui/window_ids.h"
#include "windows/all_windows.h"
#include "windows/login/second_password_wnd.h"

using namespace std::string_literals;

namespace {

constexpr std::uint32_t kLoopback = 0x0100007f;

class LoginModeTest : public testing::Test {
protected:
    enum Place { kAtAccountServer, kAtCharacters, kAtCreation, kAtEntry, kAtZone, kPlaces };

    LoginModeTest() {
        Current() = this;
        RegisterAllWindows();
        EXPECT_TRUE(m_listener.Open(0));
        g_clientInfo = {};
        g_clientInfo.connections.resize(1);
        g_clientInfo.connections[0].address = "127.0.0.1";
        g_clientInfo.connections[0].port = m_listener.Port();
        g_startState = kStateLogin;
        SetMessagePump([] { Current()->OnFrame(); });
        g_modeMgr.Leave();
        Enter();
    }
    ~LoginModeTest() override {
        GetConnection()->Disconnect();
        g_clientInfo = {};
        g_characterList = {};
        g_loginSession = {};
    }

    // Runs frames until the condition is true. Returns false if it is still false after this number of
    // frames.
    bool WaitUntil(const std::function<bool()>& condition, int frames = 500) {
        for (int i = 0; i < frames; ++i) {
            if (condition()) return true;
            RunFrame();
        }
        return false;
    }
    static bool IsWindowOpen(int window) { return g_windowMgr.GetWindow(window) != nullptr; }

    void Accept() {
        m_server.Close();
        ASSERT_TRUE(WaitUntil([&] { return m_listener.Accept(m_server); }));
    }
    void SendToClient(const void* bytes, std::size_t size) {
        ASSERT_EQ(m_server.Send(bytes, size), static_cast<int>(size));
        platform::SleepMilliseconds(1);
        RunFrame();
    }
    void SendToClient(PacketWriter& packet) { SendToClient(packet.Get().data(), packet.Get().size()); }

    // Checks the next bytes that the client sends.
    void ExpectReceived(const char* what, const std::string& expected) {
        std::string received;
        WaitUntil([&] { return (received += ReceiveBytes()).size() >= expected.size(); });
        EXPECT_EQ(Hex(received), Hex(expected)) << what;
    }
    static std::string Hex(const std::string& bytes) {
        std::string hex;
        for (const char c : bytes) hex += FormatText("%02x ", static_cast<unsigned char>(c));
        return hex;
    }

    // Returns what the client has sent since the last call.
    std::string ReceiveBytes() {
        std::array<char, 1024> bytes;
        const int size = m_server.Receive(bytes.data(), bytes.size());
        m_isConnected = size >= 0;
        return std::string(bytes.data(), std::max(size, 0));
    }
    bool IsConnected() {
        ReceiveBytes();
        return m_isConnected;
    }

    void ConnectToAccountServer() {
        Ask(kLoginSetPassword, "secret");
        Ask(kLoginSetAccountName, "newcomer");
        Ask(kLoginConnect);
        Accept();
    }
    void ConnectToCharacterServer() {
        ConnectToAccountServer();
        PacketWriter answer(kTellLogin);
        answer.U32(0x11111111).U32(0x22222222).U32(0x33333333).U8(1);
        SendToClient(answer.U32(kLoopback).U16(m_listener.Port()).U16(0).FixedText("Sunrise", kNameBytes));
        ASSERT_TRUE(WaitUntil([] { return IsWindowOpen(kSelectServerWnd); }));
        Ask(kLoginChooseCharServer, 0);
        Accept();
    }
    void ShowCharacters() {
        ConnectToCharacterServer();
        ShowCharactersOfThisServer();
    }
    void ShowCharactersOfThisServer() {
        constexpr std::uint32_t kGreeting = 1;
        m_server.Send(&kGreeting, sizeof kGreeting);
        PacketWriter characters(kTellCharacters);
        characters.U8(9).U8(0).U8(8).U8(1).Skip(16);
        SendToClient(WriteCharacter(
            characters, {.characterId = 7, .lowerHeadGear = 1, .upperHeadGear = 2, .middleHeadGear = 3}));
        ASSERT_TRUE(WaitUntil([] { return IsWindowOpen(kSelectCharWnd); }));
    }
    void GoTo(Place place) {
        if (place == kAtAccountServer) return ConnectToAccountServer();
        ShowCharacters();
        if (place == kAtCreation) Ask(kLoginGoTo, kStepMakeCharacter);
        if (place >= kAtEntry) Ask(kLoginGoTo, kStepEnterGame);
        RunFrame();
        if (place != kAtZone) return;
        SendToZone();
        Accept();
    }

    // Sends the client to the zone server. Packets about the second password usually lead back to the
    // character selection, but the client has to ignore them once it knows the address of the zone server.
    void SendToZone(int characterId = 7) {
        SendSecondPasswordState(kPasswordIsToBeTyped);
        ASSERT_TRUE(WaitUntil([] { return IsWindowOpen(kSelectCharWnd); }));
        PacketWriter zone(kTellZoneServer);
        zone.U32(characterId).Skip(20).U32(kLoopback).U16(m_listener.Port());
        m_server.Send(zone.Get().data(), zone.Get().size());
        SendSecondPasswordState(kPasswordIsToBeTyped);
        EXPECT_FALSE(IsWindowOpen(kSelectCharWnd))
            << "the character selection stays closed on the way to the zone server";
    }
    void SendSecondPasswordState(int state) {
        SendToClient(PacketWriter(kTellSecondPassword).U32(5).U32(9).U16(state));
    }
    void RunFrame() { static_cast<Mode*>(g_modeMgr.GetCurrent())->RunFrame(); }
    // Prepares another login. If the login mode has ended, it is replaced by a new one. Otherwise it keeps
    // its state from the last login.
    void Restart() {
        GetConnection()->Disconnect();
        while (m_listener.Accept(m_server)) {
        }
        m_server.Close();
        m_boxes.clear();
        if (g_modeMgr.GetCurrent()->IsLooping()) return;
        g_modeMgr.Leave();
        Enter();
    }

    UIScreen screen{640, 480, CModeMgr::kLogin};
    platform::Socket m_server;
    std::uint32_t m_frameTime = 16;
    // The time until a message box is answered, in milliseconds.
    std::uint32_t m_boxTime = 0;
    std::vector<std::string> m_boxes;

private:
    class Mode : public CLoginMode {
    public:
        void RunFrame() {
            ApplyPendingState();
            OnUpdate();
        }
    };
    static LoginModeTest*& Current() {
        static LoginModeTest* current = nullptr;
        return current;
    }
    static void Enter() {
        g_modeMgr.SetFactory(CModeMgr::kLogin, [] { return std::make_unique<Mode>(); });
        g_modeMgr.Enter(CModeMgr::kLogin, "login.rsw");
    }
    void OnFrame() {
        const std::uint32_t now = TestClock::now += m_frameTime;
        const auto* box = dynamic_cast<const UIMessageBoxWnd*>(g_windowMgr.GetModal());
        if (box == nullptr) {
            m_boxStart = now;
            return;
        }
        if (now - m_boxStart < m_boxTime) return;
        m_boxes.push_back(box->GetText());
        g_windowMgr.Keys().OnEnter();
    }

    platform::Listener m_listener;
    std::uint32_t m_boxStart = 0;
    bool m_isConnected = false;
};

std::string Field(std::string text, std::size_t size) {
    text.resize(size);
    return text;
}

template <typename T>
std::string Bytes(T value) {
    return {reinterpret_cast<const char*>(&value), sizeof value};
}

// Returns a packet with this id and random content. Its addresses lead only to this machine.
std::vector<std::uint8_t> AnyPacket(int id, std::mt19937& random) {
    const PacketLength* row = FindPacketLength(id);
    const bool isFixed = row != nullptr && !row->isVariable;
    std::vector<std::uint8_t> bytes(isFixed ? static_cast<std::size_t>(row->length) : 4 + random() % 600);
    for (std::uint8_t& byte : bytes)
        byte = static_cast<std::uint8_t>(random() % 3 == 0 ? random() : random() % 9);
    const auto put = [&](std::size_t at, auto value) { std::memcpy(&bytes[at], &value, sizeof value); };
    put(0, static_cast<std::uint16_t>(id));
    if (!isFixed) put(2, static_cast<std::uint16_t>(bytes.size()));
    constexpr std::size_t kAddressInZoneServer = 26;
    if (id == kTellZoneServer) put(kAddressInZoneServer, kLoopback);
    return bytes;
}

}  // namespace

TEST_F(LoginModeTest, SurvivesRandomPacketsInEveryStep) {
    std::mt19937 random(1);
    std::vector<int> ids = CLoginMode::PacketIds();
    ids.insert(ids.end(), {0x187, 0x8e, 0x7ff0, 0xffff});
    const auto isBack = [] {
        return IsWindowOpen(kLoginWnd) || IsWindowOpen(kSelectServerWnd) ||
               !g_modeMgr.GetCurrent()->IsLooping();
    };
    for (int place = 0; place < kPlaces; ++place) {
        std::ranges::shuffle(ids, random);
        GoTo(static_cast<Place>(place));
        for (const int id : ids) {
            SCOPED_TRACE("packet " + std::to_string(id) + " at place " + std::to_string(place));
            const auto packet = AnyPacket(id, random);
            SendToClient(packet.data(), packet.size());
            if (IsConnected() && random() % 3 != 0) continue;
            m_server.Close();
            // The client may be waiting for another server, which never responds. In this case the player
            // cancels.
            if (!WaitUntil(isBack, 30) && IsWindowOpen(kWaitWnd))
                g_windowMgr.GetWindow(kWaitWnd)->OnCommand({kIdCancel});
            ASSERT_TRUE(WaitUntil(isBack)) << testing::PrintToString(m_boxes);
            Restart();
            GoTo(static_cast<Place>(place));
        }
        Restart();
    }
}

// The mode keeps its state between two logins. Nevertheless, the client must send the same bytes at the
// second login.
TEST_F(LoginModeTest, SendsExpectedBytesAtEachLogin) {
    const auto adapter = platform::GetMacAddress();
    g_clientInfo.connections[0].version = 0x01020304;
    g_launchOptions.token = "token a b";
    g_launchOptions.isPc = true;
    m_frameTime = 0;
    const std::string account = Bytes(0x22222222), key1 = Bytes(0x11111111), key2 = Bytes(0x33333333);
    for (int login = 0; login < 2; ++login) {
        SCOPED_TRACE(login);
        ConnectToAccountServer();
        ExpectReceived("account login", "\x00\x09\x63\x00\x04\x03\x02\x01"s + Field("newcomer", 51) +
                                            Field("secret", 24) +
                                            std::string(adapter.begin(), adapter.end()) + "\x01token a b");
        Restart();
        ConnectToCharacterServer();
        ExpectReceived("character server", "\x03\x09\x11\x00"s + account + key1 + key2 + "\x01");
        ShowCharactersOfThisServer();

        m_frameTime = 12000;
        RunFrame();
        m_frameTime = 0;
        ExpectReceived("keep alive", "\x87\x01"s + Bytes(TestClock::now));

        g_characterList.newCharacter = {};
        g_characterList.newCharacter.slot = 4;
        g_characterList.newCharacter.head = 3;
        g_characterList.newCharacter.headPalette = 2;
        std::ranges::copy(std::array{9, 8, 7, 6, 5, 4}, g_characterList.newCharacter.stats);
        Ask(kLoginSetNewName, "Mira");
        Ask(kLoginMakeCharacter);
        ExpectReceived("new character", "\x67\x00"s + Field("Mira", 24) + "\x09\x08\x07\x06\x05\x04\x04" +
                                            "\x02\x00\x03\x00"s);
        for (const int service : {1, 2}) {
            g_serviceType = service;
            Ask(kLoginSetDeletionText, "900101");
            Ask(kLoginGoTo, kStepDeleteCharacter);
            ExpectReceived("character deletion", service == 1
                                                     ? "\xfb\x01\x07\x00\x00\x00"s + Field("900101", 50)
                                                     : "\x29\x08\x07\x00\x00\x00"s + Field("900101", 6));
        }
        g_serviceType = kKoreanService;
        Ask(kLoginGoTo, kStepEnterGame);
        ExpectReceived("character selection", "\x66\x00\x00"s);

        SendToZone();
        Accept();
        ExpectReceived("zone server",
                       "\x36\x04"s + account + Bytes(7) + key1 + Bytes(TestClock::now) + "\x01");
        Restart();
    }
    g_launchOptions = {};
}

TEST_F(LoginModeTest, ReturnsFromSilentServerAndEmptyServerList) {
    GoTo(kAtZone);
    ASSERT_TRUE(IsWindowOpen(kWaitWnd));
    EXPECT_FALSE(IsWindowOpen(kLoadingWnd)) << "the game opens this window when it loads the map";
    g_windowMgr.GetWindow(kWaitWnd)->OnCommand({kIdCancel});
    EXPECT_TRUE(WaitUntil([] { return IsWindowOpen(kLoginWnd); }));
    Restart();

    ConnectToAccountServer();
    SendToClient(PacketWriter(kTellLogin).U32(1).U32(2).U32(3).U8(1));
    EXPECT_TRUE(WaitUntil([] { return IsWindowOpen(kLoginWnd); }));
    EXPECT_EQ(m_boxes, std::vector<std::string>{MsgStr(kTextMayNotEnterServer)});
}

// The zone server may send packets about the map before it has accepted the player. And the player may press
// "Cancel" just when the server's acceptance arrives.
TEST_F(LoginModeTest, StartsGameDespiteEarlyPacketsAndLateCancel) {
    g_modeMgr.SetFactory(CModeMgr::kGame, [] { return std::make_unique<CLoginMode>(); });
    GoTo(kAtZone);
    EXPECT_EQ(g_session.m_appearance.accessories, (std::array{1, 2, 3}))
        << "in the order lower, upper, middle";
    std::mt19937 random(1);
    for (const int id : {0x283, 0xb0, 0x9a}) {
        const auto packet = AnyPacket(id, random);
        SendToClient(packet.data(), packet.size());
    }
    EXPECT_TRUE(g_modeMgr.GetCurrent()->IsLooping() && m_boxes.empty());
    const auto welcome = AnyPacket(kTellZoneEnteredV1, random);
    SendToClient(welcome.data(), welcome.size());
    EXPECT_FALSE(g_modeMgr.GetCurrent()->IsLooping());
    Ask(kLoginCancelWaiting);
    EXPECT_TRUE(IsConnected());
    EXPECT_TRUE(m_boxes.empty());
    g_modeMgr.SetFactory(CModeMgr::kGame, {});
}

TEST_F(LoginModeTest, EntersGameWithCurrentSelection) {
    GoTo(kAtCharacters);
    ReceiveBytes();
    SetFieldText(g_characterList.characters[0].name, "Ann");
    CHARACTER_INFO bea = g_characterList.characters[0];
    bea.slot = 1;
    SetFieldText(bea.name, "Bea");
    g_characterList.characters.push_back(bea);
    Ask(kLoginGoTo, kStepEnterGame);
    g_characterList.selectedSlot = 2;  // There is no character in this slot.
    RunFrame();
    EXPECT_EQ(ReceiveBytes(), "");
    ASSERT_TRUE(WaitUntil([] { return IsWindowOpen(kSelectCharWnd); }));
    Ask(kLoginGoTo, kStepEnterGame);
    g_characterList.selectedSlot = 1;
    RunFrame();
    ExpectReceived("character selection", "\x66\x00\x01"s);
    EXPECT_STREQ(g_session.GetCharName(), "Bea");

    constexpr int kUnknown = 99;
    g_session.m_appearance = {};
    SendToZone(kUnknown);
    EXPECT_EQ(g_session.m_appearance.accessories, (std::array{1, 2, 3}))
        << "a character that isn't in the list looks like the selected one";
}

TEST_F(LoginModeTest, UsesNewNameAfterLateRename) {
    GoTo(kAtEntry);
    g_pendingRename.characterId = 7;
    SetFieldText(g_pendingRename.newName, "Ann");
    SendToClient(PacketWriter(kTellNewNameChecked).U16(1));
    EXPECT_TRUE(m_boxes.empty()) << "the player is already entering the game";
    SendToClient(PacketWriter(kTellRenameResult).U16(0));
    SendToZone();
    EXPECT_STREQ(g_session.GetCharName(), "Ann");
    g_pendingRename = {};
}

TEST_F(LoginModeTest, IgnoresRepeatedCharacterPackets) {
    constexpr int kFirst = 7, kSecond = 8;
    GoTo(kAtCharacters);
    const auto slots = [] {
        std::string text = std::to_string(g_characterList.characterCount) + ":";
        for (const CHARACTER_INFO& c : g_characterList.characters) text += " " + std::to_string(c.slot);
        return text;
    };
    PacketWriter made(kTellCharacterMade), deleted(kTellCharacterDeleted);
    WriteCharacter(made.Skip(2), {.characterId = kSecond, .slot = 1});
    EXPECT_EQ(made.Get().size(), 6 + kCharacterBytes);
    deleted.U16(0);
    for (int i = 0; i < 2; ++i) SendToClient(made);
    EXPECT_EQ(slots(), "2: 0 1");
    g_characterList.selectedSlot = g_characterList.Find(kFirst)->slot;
    Ask(kLoginGoTo, kStepDeleteCharacter);
    RunFrame();
    g_characterList.selectedSlot = g_characterList.Find(kSecond)->slot;
    for (int i = 0; i < 2; ++i) SendToClient(deleted);
    EXPECT_EQ(slots(), "1: 1");
}

TEST_F(LoginModeTest, KeepsWindowOpenWhenSecondPasswordStateArrives) {
    GoTo(kAtCreation);
    SendSecondPasswordState(kPasswordIsOff);
    RunFrame();
    EXPECT_TRUE(IsWindowOpen(kMakeCharWnd));

    PacketWriter merged(kTellMergedCharacters);
    merged.U8(0).U8(0).U8(8).U8(1).Skip(16);
    SendToClient(WriteCharacter(merged, {.characterId = 7}));
    for (const int state : {kPasswordIsToBeTyped, kPasswordIsToBeMade, kPasswordIsToBeChanged,
                            kPasswordMayBeMade, kPasswordIsOff}) {
        SendSecondPasswordState(state);
        RunFrame();
        ASSERT_TRUE(IsWindowOpen(kSelCharForUServerWnd)) << state;
        const bool isAsked = state != kPasswordIsOff;
        EXPECT_EQ(IsWindowOpen(kSecondPasswordInputWnd) || IsWindowOpen(kSecondPasswordEditWnd), isAsked);
        g_windowMgr.ActivateWindow(g_windowMgr.GetWindow(kSelCharForUServerWnd));
        EXPECT_EQ(g_windowMgr.Windows().back()->Id() != kSelCharForUServerWnd, isAsked)
            << "the keypad stays in front of the character selection";
        g_windowMgr.Keys().OnEnter();
        EXPECT_EQ(m_boxes.empty(), isAsked) << "no character is deleted before the password is checked";
    }
}

// The server may answer the second password with a result that the client doesn't know (77). The keypad must
// open again nevertheless.
TEST_F(LoginModeTest, ReopensKeypadAfterUnknownResult) {
    GoTo(kAtCharacters);
    for (const std::uint32_t result : {1, 77}) {
        SendSecondPasswordState(result);
        RunFrame();
        ASSERT_TRUE(IsWindowOpen(kSecondPasswordInputWnd));
        UIWindow* const keypad = g_windowMgr.GetWindow(kSecondPasswordInputWnd);
        for (int digit = 0; digit < 4; ++digit) keypad->OnCommand({UISecondPasswordInputWnd::kDigit + digit});
        const UIWindow* const key =
            UIScreen::FindControl(kSecondPasswordInputWnd, UISecondPasswordInputWnd::kDigit);
        ASSERT_FALSE(static_cast<const UIButton*>(key)->IsDisabled());
        keypad->OnCommand({kIdOk});
        EXPECT_TRUE(static_cast<const UIButton*>(key)->IsDisabled());
    }
}

TEST_F(LoginModeTest, EndsAfterThreeWrongSecondPasswords) {
    GoTo(kAtCharacters);
    SendSecondPasswordState(kPasswordIsToBeTyped);
    const std::string told[] = {FormatMsg(kTextSecurityPasswordWrong, 2),
                                FormatMsg(kTextSecurityPasswordWrong, 1),
                                MsgStr(kTextWrongPasswordThreeTimes)};
    for (const std::string& text : told) {
        EXPECT_TRUE(g_modeMgr.GetCurrent()->IsLooping());
        SendSecondPasswordState(kPasswordIsWrong);
        EXPECT_EQ(std::exchange(m_boxes, {}), std::vector<std::string>{text});
    }
    EXPECT_FALSE(g_modeMgr.GetCurrent()->IsLooping());
}

TEST_F(LoginModeTest, ShowsResultOfSecondPasswordRequests) {
    constexpr int kFirst = kSecondPasswordEditWnd, kKnown = kSecondPasswordInputWnd;
    using enum SecondPasswordState;
    const struct {
        PacketId answer;
        int keypad;
        SecondPasswordState granted;
        // The message for each result. Result 0 means success.
        std::vector<int> texts;
    } kCases[] = {
        {kTellSecondPasswordMade, kFirst, Checked, {1889, 1898, 1896, 1897, 1893}},
        {kTellSecondPasswordDeleted, kFirst, Unused, {1890, 1894}},
        {kTellSecondPasswordChanged, kKnown, Checked, {1891, 1895, 1896, 1897}},
        {kTellNoSecondPassword, kKnown, Unused, {1901, 1902}},
    };
    GoTo(kAtCharacters);
    for (const auto& [answer, keypad, granted, texts] : kCases) {
        for (std::size_t result = 0; result < texts.size(); ++result) {
            SCOPED_TRACE(FormatText("%x: %d", int{answer}, static_cast<int>(result)));
            g_secondPwState = keypad == kFirst ? ToMake : ToType;
            g_windowMgr.MakeWindow(keypad);
            SendToClient(PacketWriter(answer).U16(result).U32(77));
            EXPECT_EQ(std::exchange(m_boxes, {}), std::vector<std::string>{MsgStr(TextId{texts[result]})});
            EXPECT_EQ(g_secondPwState == granted, result == 0);
            EXPECT_EQ(g_secondPwSeed, 77u) << "the seed of the next keypad";
            RunFrame();
            EXPECT_EQ(IsWindowOpen(keypad), result != 0) << "the keypad stays open after a refusal";
            g_windowMgr.CloseWindow(keypad);
        }
    }
    g_secondPwState = Unused;
}

TEST_F(LoginModeTest, DrawsOnlyVisibleChanges) {
    m_frameTime = 0;
    const auto draws = [&] {
        const int before = g_3dDevice.GetGraphics()->GetDrawCallCount();
        RunFrame();
        return g_3dDevice.GetGraphics()->GetDrawCallCount() > before;
    };
    RunFrame();
    RunFrame();
    EXPECT_FALSE(draws());
    g_windowMgr.GetWindow(kLoginWnd)->Move(3, 4);
    EXPECT_TRUE(draws());
    g_windowMgr.GetWindow(kLoginWnd)->Move(5, 6);
    g_isWindowVisible = false;
    EXPECT_FALSE(draws());
    g_isWindowVisible = true;
    EXPECT_TRUE(draws());
}

TEST_F(LoginModeTest, KeepsConnectionAndPacketsWhileMessageBoxIsOpen) {
    GoTo(kAtCharacters);
    m_boxTime = 13000;
    m_frameTime = 1000;
    ReceiveBytes();
    PacketWriter refusal(kTellCharacterDeleted);
    // `SendToClient` returns only after the message box is answered.
    SendToClient(refusal.U16(191));
    EXPECT_EQ(ReceiveBytes().substr(0, 2), "\x87\x01");

    PacketWriter reserved(kTellDeletionReserved);
    reserved.U32(7).U32(1234).U16(0);
    for (PacketWriter* const packet : {&refusal, &reserved})
        m_server.Send(packet->Get().data(), packet->Get().size());
    m_server.Close();
    EXPECT_TRUE(WaitUntil([] { return IsWindowOpen(kLoginWnd); }));
    EXPECT_EQ(g_characterList.FindCharacterInSlot(0)->deleteTime, 1234);
    EXPECT_EQ(m_boxes, (std::vector<std::string>{MsgStr(kTextNotSupported), MsgStr(kTextNotSupported),
                                                 MsgStr(kTextConnectionLost)}));
}

TEST_F(LoginModeTest, StaysInCharacterSelectionAfterRefusedRename) {
    GoTo(kAtCharacters);
    for (const std::uint16_t result : {1, 2}) {
        SendToClient(PacketWriter(kTellRenameResult).U16(result));
        RunFrame();
        EXPECT_EQ(m_boxes, std::vector<std::string>{MsgStr(kTextCannotBeRenamed + (result - 1))});
        EXPECT_TRUE(IsWindowOpen(kSelectCharWnd) && g_modeMgr.GetCurrent()->IsLooping());
        m_boxes.clear();
    }
}

TEST_F(LoginModeTest, AsksForNewNameAfterRefusal) {
    GoTo(kAtCharacters);
    g_pendingRename.characterId = 7;
    for (auto& [refusal, result] :
         {std::pair{kTellNewNameChecked, 0}, {kTellRenameResult, 3}, {kTellRenameResult, 4}}) {
        SendToClient(PacketWriter(refusal).U16(result));
        RunFrame();
        EXPECT_EQ(m_boxes.size(), 1u);
        EXPECT_TRUE(IsWindowOpen(kChangeNameWnd)) << result;
        g_windowMgr.DeleteWindow(kChangeNameWnd);
        m_boxes.clear();
    }
    g_pendingRename = {};
}

TEST_F(LoginModeTest, ReconnectsAfterCancelledLoginAndAfterGame) {
    ConnectToCharacterServer();
    EXPECT_EQ(g_session.m_serverName, "Sunrise");
    Ask(kLoginCancelWaiting);  // Cancels before the server has sent its greeting.
    Restart();
    ShowCharacters();

    // The player comes back from the game.
    g_startState = kStateReturnToCharacters;
    g_modeMgr.GetCurrent()->EndLoop();
    Restart();
    Accept();
    g_startState = kStateLogin;
}

TEST_F(LoginModeTest, PreselectsLastChosenServer) {
    constexpr int kServiceWithSubServers = 5;
    g_serviceType = kServiceWithSubServers;
    g_clientInfo.connections[0].subConnections.resize(2);
    g_clientInfo.connections.resize(2, g_clientInfo.connections[0]);
    g_startState = kStateAccountServers;
    const auto choose = [&](UIKey key) {
        ASSERT_TRUE(WaitUntil([] { return IsWindowOpen(kSelectServerWnd); }));
        g_windowMgr.GetWindow(kSelectServerWnd)->OnKeyCommand(key);
        g_windowMgr.Keys().OnEnter();
        RunFrame();
    };
    // The first time, the player selects the second server. The second time, this server is preselected, and
    // the player accepts it.
    for (const UIKey key : {UIKey::Down, UIKey::Right}) {
        g_modeMgr.GetCurrent()->EndLoop();
        Restart();
        choose(key);
        EXPECT_EQ(g_loginSession.accountServer, 1);
        choose(UIKey::Up);
        EXPECT_EQ(g_loginSession.subServer, 0);
    }
    g_serviceType = kKoreanService;
    g_startState = kStateLogin;
}

// The player has to agree only once after the start of the program, not after returning from the game.
TEST_F(LoginModeTest, ShowsAgreementBeforeLogin) {
    screen.Folder().Write("agreement.txt", "Be kind to hares.");
    g_modeMgr.GetCurrent()->EndLoop();
    Restart();
    ASSERT_TRUE(WaitUntil([] { return IsWindowOpen(kSayDialogWnd); }));
    g_windowMgr.GetWindow(kSayDialogWnd)->OnKeyCommand(UIKey::Escape);
    EXPECT_FALSE(g_modeMgr.GetCurrent()->IsLooping()) << "the login ends if the player disagrees";
    Restart();
    ASSERT_TRUE(WaitUntil([] { return IsWindowOpen(kSayDialogWnd); }));
    g_windowMgr.Keys().OnEnter();
    EXPECT_TRUE(WaitUntil([] { return IsWindowOpen(kLoginWnd); }));
    EXPECT_EQ(g_windowMgr.Layouts().Find("SAYDIALOGWNDINFO")->w, 280)
        << "the dialogue window keeps its saved layout";
    g_modeMgr.GetCurrent()->EndLoop();
    Restart();
    EXPECT_TRUE(WaitUntil([] { return IsWindowOpen(kLoginWnd); }));
}
