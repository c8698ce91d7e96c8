// Plays the whole client like a player, with the sample game and its servers: looks, clicks, types and waits.
//
//     PlayTask CloseStatusWindow(Player& player) {
//         co_await LogIn(player, "newcomer");
//         player.Click(kStatusWnd, kIdClose);
//         co_await player.WaitUntil([] { return ...; });
//     }
//     TEST(...) { Player().Play(CloseStatusWindow); }
//
// The client's own main loop resumes the task in every frame, so a task can also answer modal boxes. The
// servers run in the same loop, and each frame takes 16 ms of the game's clock. So every run has exactly the
// same frames, and nothing waits for real time.
#pragma once

#include <coroutine>
#include <deque>
#include <exception>
#include <functional>
#include <memory>
#include <source_location>
#include <string>

#include "client/client.h"
#include "platform/window.h"
#include "sample/servers/servers.h"
#include "tests/support/temp_folder.h"
#include "tests/support/test_clock.h"

class UIChatHisBox;
class UIWindow;
struct ZoneActor;

// The steps of a test's player, as a coroutine. A task can wait for another one:
// `co_await LogIn(player, "newcomer")`.
class PlayTask {
public:
    struct promise_type {
        PlayTask get_return_object() {
            return PlayTask(std::coroutine_handle<promise_type>::from_promise(*this));
        }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { std::terminate(); }

        // The other task that this task waits for, or null.
        PlayTask* part = nullptr;
    };

    explicit PlayTask(std::coroutine_handle<promise_type> handle) : m_handle(handle) {}
    ~PlayTask() { m_handle.destroy(); }
    PlayTask(const PlayTask&) = delete;
    PlayTask& operator=(const PlayTask&) = delete;

    void Resume() {
        if (PlayTask*& part = m_handle.promise().part; part != nullptr) {
            part->Resume();
            if (!part->IsFinished()) return;
            part = nullptr;
        }
        m_handle.resume();
    }
    bool IsFinished() const { return m_handle.done(); }

    bool await_ready() const noexcept { return false; }
    void await_suspend(std::coroutine_handle<promise_type> whole) noexcept { whole.promise().part = this; }
    void await_resume() const noexcept {}

private:
    std::coroutine_handle<promise_type> m_handle;
};

class Player {
public:
    Player();

    // The country's edition of the game that the client runs, as a number of `ServiceType`. 1 is the English
    // edition.
    int service = 1;

    // Starts the client and runs the task. Quits the client when the task ends, or when it waits for
    // something in vain.
    void Play(PlayTask (*task)(Player&));

    struct Wait {
        bool await_ready() const noexcept { return false; }
        void await_suspend(std::coroutine_handle<>) const noexcept {}
        void await_resume() const noexcept {}
    };
    Wait WaitUntil(std::function<bool()> condition,
                   std::source_location from = std::source_location::current());
    Wait WaitForWindow(int windowId, std::source_location from = std::source_location::current());
    // Waits until all earlier actions are done.
    Wait WaitForActions() {
        return WaitUntil([] { return true; });
    }
    // Waits for a message box whose text contains these words.
    Wait WaitForMessageBox(const std::string& words,
                           std::source_location from = std::source_location::current());

    // These actions take some frames. The next `co_await` waits for their end first.
    void ClickAt(int x, int y);  // On the screen.
    void Click(int windowId, int x, int y);
    void Click(int windowId, int controlId);
    void DoubleClick(int windowId, int x, int y);
    void Drag(int windowId, int x, int y, int screenX, int screenY);
    void AnswerMessageBox(int controlId);
    void PressKey(int key);
    void PressKeyWith(int held, int key);
    void Type(const std::string& text);
    // Takes a screenshot with the client's own function. To look at it, set the environment variable PICTURES
    // to the name of a folder.
    void TakeScreenshot(const std::string& name);
    void SetServerDelay(int milliseconds) { m_servers->travelTime = milliseconds; }
    // Closes all connections. After that, the servers don't respond any more.
    void StopServers();
    // Returns the zone server's data about the player's character.
    ZoneActor& GetActorOnServer();

private:
    void OnFrame();
    void RunNextAction();
    void StartRecording();
    void SaveRecording();
    void FailAndQuit(const std::string& why);
    void ClickControl(const UIWindow* window, int controlId);
    static void SaveScreenshot(const std::string& name);

    TempFolder m_folder;
    TestClock m_clock;
    std::unique_ptr<SampleServers> m_servers;
    bool m_areServersLost = false;
    CClient m_client;
    PlayTask* m_task = nullptr;
    // The clicks, key presses and screenshots that are still to do. Each frame runs the first of them.
    std::deque<std::function<void()>> m_actions;
    std::function<bool()> m_condition;
    std::source_location m_from;
    std::uint32_t m_waitStart = 0;
    int m_frames = 0;
    // The number of frames since the last action.
    int m_waitedFrames = 0;
    bool m_hasPicture = false;
    bool m_isRecording = false;
};

// Logs in and enters the map with the first character of the account.
PlayTask LogIn(Player& player, std::string account);
// Sends the answer to the server as if the player had talked to this NPC and chosen a row of its menu. The
// first row is 1.
void ChooseNpcAnswer(int npcId, int choice);
// Returns the visible list of lines in a chat window, or null if the window isn't open.
UIChatHisBox* FindChatHistory(int windowId);
