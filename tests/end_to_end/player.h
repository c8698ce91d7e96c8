// A player at the whole client, on the sample game with its servers: looks, clicks, types and waits.
//
//     PlayTask ToTheBag(Player& player) {
//         co_await LogIn(player, "newcomer");
//         player.Click(kStatusWnd, kIdClose);
//         co_await player.WaitUntil([] { return ...; });
//     }
//     TEST(...) { Player().Play(ToTheBag); }
//
// The task goes on once a frame, from within the client's own loop, so it also sees modal boxes. So do the
// servers, and the time: 16 ms a frame. No run waits, and all are the same.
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

// One can be a part of another, which waits for its end: `co_await LogIn(player, "newcomer")`.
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

        PlayTask* part = nullptr;  // that goes on in its place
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

    int service = 1;  // whose player he is

    // Starts the client and quits it when the task ends, or when what it waits for does not come.
    void Play(PlayTask (*task)(Player&));

    struct Wait {
        bool await_ready() const noexcept { return false; }
        void await_suspend(std::coroutine_handle<>) const noexcept {}
        void await_resume() const noexcept {}
    };
    Wait WaitUntil(std::function<bool()> isSo, std::source_location from = std::source_location::current());
    Wait WaitForWindow(int windowId, std::source_location from = std::source_location::current());
    // What was done before.
    Wait WaitForActions() {
        return WaitUntil([] { return true; });
    }
    // A box whose text holds these words.
    Wait WaitForBox(const std::string& words, std::source_location from = std::source_location::current());

    // What is done takes a few frames; the next wait begins after it.
    void ClickAt(int x, int y);  // on the screen
    void Click(int windowId, int x, int y);
    void Click(int windowId, int controlId);
    void DoubleClick(int windowId, int x, int y);
    void Drag(int windowId, int x, int y, int screenX, int screenY);
    void AnswerBox(int controlId);
    void PressKey(int key);
    void PressKeyWith(int held, int key);
    void Type(const std::string& text);
    // Takes a picture with the client's own screenshot, to look at where PICTURES names a folder.
    void TakeScreenshot(const std::string& name);
    void SetServerDelay(int milliseconds) { m_servers->travelTime = milliseconds; }  // of answers
    void StopServers();             // they hang up, and nobody answers any more
    ZoneActor& GetBeingOnServer();  // what the zone server knows of him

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
    std::deque<std::function<void()>> m_actions;  // one a frame
    std::function<bool()> m_isSo;
    std::source_location m_from;
    std::uint32_t m_waitStart = 0;
    int m_frames = 0;
    int m_waitedFrames = 0;  // since it last did something
    bool m_hasPicture = false;
    bool m_isRecording = false;
};

// From the first screen to the map, with the account's first character.
PlayTask LogIn(Player& player, std::string account);
// As if he had met that NPC, and chosen from its menu.
void ChooseNpcAnswer(int npcId, int choice);
UIChatHisBox* FindChatHistory(int windowId);  // the lines in sight; null: the window isn't open
