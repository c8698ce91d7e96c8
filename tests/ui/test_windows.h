// Small windows that record their events.
#pragma once

#include <algorithm>
#include <functional>
#include <string>
#include <tuple>
#include <utility>
#include <vector>

#include "ui/frame_window.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

// A window with a plain colour that records its events. `Base` is `UIWindow` or `UIFrameWnd`.
template <typename Base>
class EventLogWnd : public Base {
public:
    explicit EventLogWnd(TextColor color = kWhite) : m_color(color) {}

    void OnDraw() override {
        this->FillBox(0, 0, this->Width(), this->Height(), m_color);
        ++draws;
    }
    // The note comes before the call of the base class, so the log has the press ahead of whatever
    // the base handler sets off.
    void OnLBtnDown(int x, int y) override {
        Note("press");
        Base::OnLBtnDown(x, y);
    }
    void OnLBtnUp(int x, int y) override {
        Note("release");
        Base::OnLBtnUp(x, y);
    }
    // From here to OnDestroy, events are only noted: the base class isn't told of double clicks,
    // right clicks, the wheel or focus changes.
    void OnLBtnDblClk(int, int) override { Note("double"); }
    void OnRBtnDown(int, int) override { Note("right press"); }
    void OnRBtnUp(int, int) override { Note("right release"); }
    void OnWheel(int delta) override { Note("wheel " + std::to_string(delta)); }
    void OnMouseLeave() override { Note("leave"); }
    void OnSetFocus() override { Note("focus"); }
    void OnKillFocus() override { Note("no focus"); }
    void OnDestroy() override { Note("destroy"); }
    bool CanGetFocus() const override { return canGetFocus; }
    bool IsInputTransparent() const override { return isInputTransparent; }
    void OnCommand(const UICommand& command) override {
        commands.push_back(command.id);
        Base::OnCommand(command);
    }
    void OnKeyCommand(UIKey key) override {
        keys.push_back(key);
        Base::OnKeyCommand(key);
    }

    // Requests are stored as copies and, unlike commands and keys, aren't passed on to the base
    // class.
    void OnRequest(RequestCall& call) override { requests.push_back(call); }

    // Looks at commands and keys only; there may still be notes and requests.
    bool HasNoEvents() const { return commands.empty() && keys.empty(); }
    bool GotCommand(int id) const { return std::ranges::find(commands, id) != commands.end(); }
    bool GotKey(UIKey key) const { return std::ranges::find(keys, key) != keys.end(); }
    // `Args` is deduced from `request` alone, because `type_identity_t` keeps the values out of
    // deduction. So a string literal can be passed where the request takes a `std::string`.
    template <typename... Args>
    bool HasRequest(WindowRequest<void, Args...> request, std::type_identity_t<Args>... args) const {
        // The kind of request is compared first, so arguments are read only from a call that
        // matches.
        return std::ranges::any_of(requests, [&](const RequestCall& call) {
            return call.Is(request) && call.ArgsOf(request) == std::tuple<Args...>(args...);
        });
    }
    std::string TakeEvents() { return std::exchange(notes, {}); }

    int draws = 0;
    bool canGetFocus = false, isInputTransparent = false;
    std::vector<int> commands;
    std::vector<UIKey> keys;
    std::vector<RequestCall> requests;
    std::string notes;
    // Called for each event. Here a test can do what a real event handler could do.
    std::function<void(const std::string&)> onNote;

private:
    // The note is stored before `onNote` runs, so a handler that takes the events finds the
    // current one among them.
    void Note(const std::string& note) {
        notes += note + "; ";
        if (onNote) onNote(note);
    }
    TextColor m_color;
};

using PlainWnd = EventLogWnd<UIWindow>;
class FrameWnd : public EventLogWnd<UIFrameWnd> {
public:
    explicit FrameWnd(TextColor color = kWhite, int okId = kIdNone, int cancelId = kIdNone)
        : EventLogWnd(color) {
        m_okId = okId;
        m_cancelId = cancelId;
    }
};

// The window has its size and position before the manager takes ownership. The returned pointer
// doesn't own it, and is invalid once the window is deleted.
template <typename T>
T* Open(int x, int y, int width, int height, std::unique_ptr<T> window) {
    window->Create(width, height);
    window->Move(x, y);
    return g_windowMgr.AddWindow(std::move(window));
}
template <typename T = PlainWnd, typename... Args>
T* Open(int x, int y, int width, int height, Args... args) {
    // The call goes to the overload above, which is more specialised for a `unique_ptr`, and not
    // back to this one.
    return Open(x, y, width, height, std::make_unique<T>(args...));
}
