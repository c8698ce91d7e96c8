// A player at the whole client, on the sample game with its servers: looks, clicks, types and waits.
//
//     Journey ToTheBag(Player& player) {
//         co_await LogIn(player, "newcomer");
//         player.Click(kStatusWnd, kIdClose);
//         co_await player.Until([] { return ...; });
//     }
//     TEST(...) { Player().Play(ToTheBag); }
//
// The journey goes on once a frame, from within the client's own loop, so it also sees modal boxes. So do the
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
struct Being;

// One can be a part of another, which waits for its end: `co_await LogIn(player, "newcomer")`.
class Journey {
public:
    struct promise_type {
        Journey get_return_object() {
            return Journey(std::coroutine_handle<promise_type>::from_promise(*this));
        }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { std::terminate(); }

        Journey* part = nullptr;  // that goes on in its place
    };

    explicit Journey(std::coroutine_handle<promise_type> handle) : m_handle(handle) {}
    ~Journey() { m_handle.destroy(); }
    Journey(const Journey&) = delete;
    Journey& operator=(const Journey&) = delete;

    void GoOn() {
        if (Journey*& part = m_handle.promise().part; part != nullptr) {
            part->GoOn();
            if (!part->IsAtEnd()) return;
            part = nullptr;
        }
        m_handle.resume();
    }
    bool IsAtEnd() const { return m_handle.done(); }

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

    // Starts the client and quits it when the journey ends, or when what it waits for does not come.
    void Play(Journey (*journey)(Player&));

    struct Wait {
        bool await_ready() const noexcept { return false; }
        void await_suspend(std::coroutine_handle<>) const noexcept {}
        void await_resume() const noexcept {}
    };
    Wait Until(std::function<bool()> isSo, std::source_location from = std::source_location::current());
    Wait Sees(int windowId, std::source_location from = std::source_location::current());
    // What was done before.
    Wait IsDone() {
        return Until([] { return true; });
    }
    // A box whose text holds these words.
    Wait IsTold(const std::string& words, std::source_location from = std::source_location::current());

    // What is done takes a few frames; the next wait begins after it.
    void ClickAt(int x, int y);  // on the screen
    void Click(int windowId, int x, int y);
    void Click(int windowId, int controlId);
    void DoubleClick(int windowId, int x, int y);
    void Drag(int windowId, int x, int y, int screenX, int screenY);
    void AnswerBox(int controlId);
    void Key(int key);
    void KeyWith(int held, int key);
    void Type(const std::string& text);
    // Takes a picture with the client's own screenshot, to look at where PICTURES names a folder.
    void Photograph(const std::string& name);
    void SetTravelTime(int milliseconds) { m_servers->travelTime = milliseconds; }  // of answers
    void LoseServers();  // they hang up, and nobody answers any more
    Being& OnServer();   // what the zone server knows of him

private:
    void OnFrame();
    void GoOn();
    void StartRecording();
    void KeepRecording();
    void GiveUp(const std::string& why);
    void ClickControl(const UIWindow* window, int controlId);
    static void KeepPicture(const std::string& name);

    TempFolder m_folder;
    TestClock m_clock;
    std::unique_ptr<SampleServers> m_servers;
    bool m_areServersLost = false;
    CClient m_client;
    Journey* m_journey = nullptr;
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
Journey LogIn(Player& player, std::string account);
// As if he had met that NPC, and chosen from its menu.
void ChooseFrom(int npcId, int choice);
UIChatHisBox* FindHistory(int windowId);  // the lines in sight; null: the window isn't open
