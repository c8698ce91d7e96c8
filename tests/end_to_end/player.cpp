/*
 * Drives a real client against sample servers in the same process, with a test written as a
 * coroutine. Play hooks OnFrame into the client's message pump. Each frame advances the clock,
 * steps the servers and then runs one queued action, checks the current condition or resumes the
 * coroutine. Input methods only queue actions, and the condition of a wait is checked once the
 * queue is empty. A failure requests the end of the client instead of throwing. The hook reaches
 * the player through a global pointer, so only one player can play at a time.
 */
#include "tests/end_to_end/player.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <memory>
#include <utility>

#include "core/file.h"
#include "core/service.h"
#include "gamemode/game_mode.h"
#include "platform/clock.h"
#include "platform/files.h"
#include "platform/jpeg.h"
#include "render/mouse.h"
#include "replay/replay_file_list.h"
#include "shell/mode_mgr.h"
#include "shell/packet_writer.h"
#include "shell/tips.h"
#include "tests/support/fresh_session.h"
#include "tests/support/input.h"
#include "tests/support/png.h"
#include "tests/support/sample_folder.h"
#include "ui/controls/chat_list_box.h"
#include "ui/message_box.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

// The longest time for one wait, in milliseconds of the game's clock.
constexpr std::uint32_t kTimeout = 60000;

Player* g_player = nullptr;
// The pump that was set before, which OnFrame calls so that the client still gets its messages.
MessagePump g_clientPump = nullptr;

// Searches depth first and skips a hidden match, but still looks at the children of hidden
// windows. The result belongs to the window.
const UIWindow* FindControl(const UIWindow* window, int id) {
    for (const auto& child : window->Children()) {
        if (child->Id() == id && child->IsShown()) return child.get();
        if (const UIWindow* found = FindControl(child.get(), id)) return found;
    }
    return nullptr;
}

}  // namespace

Player::Player() : m_clock(100000) {
    setenv("XDG_CONFIG_HOME", m_folder.Path().c_str(), 1);  // The test has its own settings.
    CopySampleGame(m_folder.Path());
    // A fixed seed gives the same random numbers in every run.
    std::srand(1);
    m_servers = std::make_unique<SampleServers>();
    // Port 0 lets the system choose a free port. Play asks for it later.
    EXPECT_TRUE(m_servers->Open(0));
    m_servers->deletionDelay = 0;
}

// Returns only when the client has ended. A failed ASSERT leaves early, before the client runs.
void Player::Play(PlayTask (*task)(Player&)) {
    // Resets everything to the state in which a new process starts.
    ResetSession();
    // Rebuilds the global object in place, so its address stays the same while windows of an
    // earlier test disappear.
    std::destroy_at(&g_windowMgr);
    std::construct_at(&g_windowMgr);

    // The configuration of the sample game contains the usual port. The test's servers have another one, so
    // the client gets a changed copy of the configuration.
    CFile file;
    ASSERT_TRUE(g_fileMgr.AddPak("data.kvf") && file.Open("clientinfo.xml"));
    std::string configuration(file.Bytes().begin(), file.Bytes().end());
    // The text was copied before, so it outlives the pak.
    g_fileMgr.RemoveAllPaks();
    // Changes only the first match. A missing text is reported here, before replace could be
    // called with an invalid position.
    const auto replace = [&](const std::string& old, const std::string& text) {
        const std::size_t at = configuration.find(old);
        ASSERT_NE(at, std::string::npos);
        configuration.replace(at, old.size(), text);
    };
    replace(std::to_string(SampleServers::kAccountPort), std::to_string(m_servers->AccountPort()));
    // The closing bracket in the search text makes only the whole value 1 match, not the start of
    // 12.
    replace("<servicetype>1<", "<servicetype>" + std::to_string(service) + "<");
    platform::WriteWholeFile("test.xml", configuration);

    ASSERT_TRUE(m_client.Start({"/account:test.xml"}));
    SetTipsShown(false);  // The window with tips would cover the map.
    PlayTask playTask = task(*this);
    // Points to the local task, which lives until Run has returned.
    m_task = &playTask;
    g_player = this;
    // An earlier test in this process may have left the request set.
    g_quitRequested = false;
    g_clientPump = SetMessagePump([] { g_player->OnFrame(); });
    m_waitStart = timeGetTime();
    m_client.Run();
    EXPECT_TRUE(playTask.IsFinished()) << "the client ended too early";
    // Writes the number of frames to the test's report. It is the same in every run, as long as neither the
    // test nor the client changes.
    testing::Test::RecordProperty("frames", m_frames);
    m_client.Shutdown();
    // Copies the file only after the client has shut down.
    if (m_isRecording) SaveRecording();
    g_player = nullptr;
}

// The order matters: the servers answer first, then the input is sent, and the client's pump
// handles both in the same frame.
void Player::OnFrame() {
    ++m_frames;
    // Game time depends on frames and not on the speed of the computer.
    TestClock::now += 16;
    if (!m_areServersLost) m_servers->Step();
    RunNextAction();
    g_clientPump();
    // Drawing takes most of the time. So only one of eight frames is drawn while the player waits.
    constexpr int kDrawn = 8;
    // The count is 0 after an action or a resumed task, so that frame is drawn. Waiting frames 1
    // to 7 are hidden, and frame 8 is drawn again.
    if (m_waitedFrames % kDrawn != 0) g_isWindowVisible = false;
}

void Player::RunNextAction() {
    // Resets the count for every way out of this method. Only a wait that goes on puts it back,
    // increased by one.
    const int waitedFrames = std::exchange(m_waitedFrames, 0);
    if (g_quitRequested) return;
    if (std::getenv("RECORDINGS") != nullptr && !m_isRecording) StartRecording();
    if (!m_actions.empty()) {
        const auto action = std::move(m_actions.front());
        m_actions.pop_front();
        action();
        // Restarts the timeout, so a long queue of actions doesn't use up the time of the wait.
        m_waitStart = timeGetTime();
        return;
    }
    if (m_condition && !m_condition()) {
        m_waitedFrames = waitedFrames + 1;
        // With 16 ms a frame, frame 3750 reaches exactly 60000 and still passes. Frame 3751 fails.
        if (timeGetTime() - m_waitStart > kTimeout) FailAndQuit("waited in vain");
        return;
    }
    // Must come before Resume, because the task stores its next condition there. Clearing it
    // afterwards would lose that condition.
    m_condition = nullptr;
    // Reached only with an empty queue, so actions queued at the end of a task still run.
    if (m_task->IsFinished()) {
        g_quitRequested = true;
    } else {
        m_task->Resume();
    }
}

// Makes recordings for `recordings_test.cpp`.
void Player::StartRecording() {
    if (GetGameMode() == nullptr || !GetGameMode()->IsOnMap()) return;
    m_isRecording = true;
    // Gives the file its automatic name, which SaveRecording expects.
    GetReplayFileList().m_isNamedByUser = false;
    Ask(kModeStartRecording);
}

// The file is named after the test suite, so a later test of the same suite replaces it. A slash
// in the name would be taken for a folder.
void Player::SaveRecording() {
    std::string name = testing::UnitTest::GetInstance()->current_test_info()->test_suite_name();
    std::ranges::replace(name, '/', '_');
    std::filesystem::copy_file(m_folder.Path() + "/Replay/VexholmeReplay_0001.rrf",
                               std::getenv("RECORDINGS") + ("/" + name + ".rrf"),
                               std::filesystem::copy_options::overwrite_existing);
}

// Takes effect at once, before actions that are still queued. The servers are no longer stepped,
// so new logins get no answer either.
void Player::StopServers() {
    m_servers->DisconnectAll();
    m_areServersLost = true;
}

// Needs a player who has logged in and is in the zone, because the result of Find is dereferenced.
ZoneActor& Player::GetActorOnServer() { return *m_servers->GetZone().Find(g_session.m_accountId); }

// Reports the place of the latest wait in the test, even if a click after it failed. The list of
// open windows shows where the client got stuck.
void Player::FailAndQuit(const std::string& why) {
    std::string open;
    for (const auto& window : g_windowMgr.Windows()) open += " " + std::to_string(window->Id());
    const auto* box = dynamic_cast<const UIMessageBoxWnd*>(g_windowMgr.GetModal());
    ADD_FAILURE_AT(m_from.file_name(), static_cast<int>(m_from.line()))
        << why << "; open windows:" << open << (box == nullptr ? "" : "; box: " + box->GetText());
    g_quitRequested = true;
}

// Stores the condition and replaces the one before. The other waits pass their caller's place on,
// so a failure names the line in the test.
Player::Wait Player::WaitUntil(std::function<bool()> condition, std::source_location from) {
    m_condition = std::move(condition);
    m_from = from;
    m_waitStart = timeGetTime();
    return {};
}

// A modal window would take the input meant for this one, so it must be gone too.
Player::Wait Player::WaitForWindow(int windowId, std::source_location from) {
    return WaitUntil([=] { return g_windowMgr.GetWindow(windowId) != nullptr && !g_windowMgr.IsModalOpen(); },
                     from);
}

Player::Wait Player::WaitForMessageBox(const std::string& words, std::source_location from) {
    return WaitUntil(
        [=] {
            const auto* box = dynamic_cast<const UIMessageBoxWnd*>(g_windowMgr.GetModal());
            return box != nullptr && box->GetText().find(words) != std::string::npos;
        },
        from);
}

// Uses three actions, so the client sees the move, the press and the release in separate frames.
void Player::ClickAt(int x, int y) {
    using Type = platform::Event::Type;
    for (const Type type : {Type::MouseMove, Type::MouseDown, Type::MouseUp})
        m_actions.push_back([=, this] { input::SendMouseEvent(*m_client.GetWindow(), type, x, y); });
}

// The position is relative to the window and is converted now. The window must not move before the
// queued events are sent.
void Player::Click(int windowId, int x, int y) {
    const UIWindow* window = g_windowMgr.GetWindow(windowId);
    if (window == nullptr) return FailAndQuit("no window " + std::to_string(windowId));
    window->GetGlobalCoor(x, y);
    ClickAt(x, y);
}

void Player::DoubleClick(int windowId, int x, int y) {
    using Type = platform::Event::Type;
    const UIWindow* window = g_windowMgr.GetWindow(windowId);
    if (window == nullptr) return FailAndQuit("no window " + std::to_string(windowId));
    window->GetGlobalCoor(x, y);
    // Otherwise an earlier click could count as the first half of the double click.
    m_actions.push_back([] { g_mouse.ClearButtons(); });
    // Each click is sent within one frame, and an empty action follows it. So the second click
    // comes two frames, or 32 ms, after the first.
    for (int i = 0; i < 2; ++i) {
        m_actions.push_back([=, this] {
            for (const Type type : {Type::MouseMove, Type::MouseDown, Type::MouseUp})
                input::SendMouseEvent(*m_client.GetWindow(), type, x, y);
        });
        m_actions.push_back([] {});
    }
}

// The start is relative to the window, but the target is not converted, so it can lie outside the
// window.
void Player::Drag(int windowId, int x, int y, int screenX, int screenY) {
    using Type = platform::Event::Type;
    const UIWindow* window = g_windowMgr.GetWindow(windowId);
    if (window == nullptr) return FailAndQuit("no window " + std::to_string(windowId));
    window->GetGlobalCoor(x, y);
    const auto act = [this](Type type, int atX, int atY) {
        m_actions.push_back([=, this] { input::SendMouseEvent(*m_client.GetWindow(), type, atX, atY); });
    };
    act(Type::MouseMove, x, y);
    act(Type::MouseDown, x, y);
    act(Type::MouseMove, screenX, screenY);
    act(Type::MouseUp, screenX, screenY);
}

void Player::Click(int windowId, int controlId) { ClickControl(g_windowMgr.GetWindow(windowId), controlId); }

void Player::AnswerMessageBox(int controlId) { ClickControl(g_windowMgr.GetModal(), controlId); }

// Clicks the centre: a control of 80 by 20 is hit at 40, 10. A missing window is reported like a
// missing control.
void Player::ClickControl(const UIWindow* window, int controlId) {
    const UIWindow* control = window == nullptr ? nullptr : FindControl(window, controlId);
    if (control == nullptr) return FailAndQuit("no control " + std::to_string(controlId));
    int x = control->Width() / 2, y = control->Height() / 2;
    control->GetGlobalCoor(x, y);
    ClickAt(x, y);
}

void Player::PressKey(int key) {
    m_actions.push_back([=, this] { input::PressKey(*m_client.GetWindow(), key); });
}

// All events belong to one action, so no frame passes while the key is held.
void Player::PressKeyWith(int held, int key) {
    m_actions.push_back([=, this] {
        input::SendKeyEvent(*m_client.GetWindow(), platform::Event::Type::KeyDown, held);
        input::PressKey(*m_client.GetWindow(), key);
        input::SendKeyEvent(*m_client.GetWindow(), platform::Event::Type::KeyUp, held);
    });
}

void Player::Type(const std::string& text) {
    m_actions.push_back([=, this] { input::Type(*m_client.GetWindow(), text); });
}

// With PICTURES set, the flag is never touched and every picture is taken. Without it, only the
// first call gets past the check.
void Player::TakeScreenshot(const std::string& name) {
    // One screenshot proves that screenshots work. The others are only for developers.
    if (std::getenv("PICTURES") == nullptr && std::exchange(m_hasPicture, true)) return;
    m_actions.push_back([] {});  // Runs a frame that shows the result of the last action.
    m_actions.push_back([=] { Ask(kModeScreenShot, name); });
    m_actions.push_back([] {});  // Runs a frame, because a message box may open.
    m_actions.push_back([=] { SaveScreenshot(name); });
}

// The image is read and decoded even without PICTURES, so a broken one fails the test.
void Player::SaveScreenshot(const std::string& name) {
    const auto bytes = platform::ReadWholeFile("ScreenShot\\" + name + "screen000.jpg");
    platform::JpegPicture picture;
    if (!bytes || !platform::DecodeJpeg(*bytes, picture)) {
        ADD_FAILURE() << "no image " << name;
        return;
    }
    const char* folder = std::getenv("PICTURES");
    if (folder == nullptr) return;
    std::vector<std::uint32_t> pixels(picture.pixels.size() / 3);
    // Packs three bytes into one pixel with the first in the lowest bits: 0x10, 0x20, 0x30 become
    // 0x302010.
    for (std::size_t i = 0; i < pixels.size(); ++i)
        for (std::size_t channel = 0; channel < 3; ++channel)
            pixels[i] |= std::uint32_t{picture.pixels[i * 3 + channel]} << 8 * channel;
    SavePng(std::string(folder) + "/" + name + ".png", picture.width, picture.height, pixels);
}

// The account is passed by value, so the coroutine keeps its own copy during the waits.
PlayTask LogIn(Player& player, std::string account) {
    co_await player.WaitForWindow(kLoginWnd);
    player.Type(account);
    player.PressKey(platform::kKeyTab);
    player.Type("secret");
    player.PressKey(platform::kKeyEnter);
    co_await player.WaitForWindow(kSelectServerWnd);
    if (g_serviceType == kKoreanService)
        // The Korean edition preselects the first server, which is closed.
        player.PressKey(platform::kKeyDown);
    player.PressKey(platform::kKeyEnter);
    co_await player.WaitForWindow(kSelectCharWnd);
    player.PressKey(platform::kKeyEnter);
    // Being on the map isn't enough, because the character's health may arrive later.
    co_await player.WaitUntil(
        [] { return GetGameMode() != nullptr && GetGameMode()->IsOnMap() && g_session.m_maxHp > 0; });
}

// Sends the answer directly, without a window. The choice is sent as one byte.
void ChooseNpcAnswer(int npcId, int choice) { PacketWriter(kAskAnswer).U32(npcId).U8(choice).Send(); }

// Returns the first visible chat history among the direct children, or null if the window or such
// a box is missing.
UIChatHisBox* FindChatHistory(int windowId) {
    const UIWindow* const window = g_windowMgr.GetWindow(windowId);
    if (window == nullptr) return nullptr;
    for (const auto& child : window->Children()) {
        auto* const box = dynamic_cast<UIChatHisBox*>(child.get());
        if (box != nullptr && box->IsShown()) return box;
    }
    return nullptr;
}
