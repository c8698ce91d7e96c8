// What a window has shown last, so that its tick notices by itself when that has changed: the revision of a
// list, or plain values.
//
//     void UIStorageWnd::OnProcess() {
//         if (m_shown.Changed(g_session.m_storage.items.Revision(), g_session.m_zeny)) Refill();
//     }
//     ChangeDetector<std::uint32_t, int> m_shown;
#pragma once

#include <optional>
#include <tuple>

template <typename... Values>
class ChangeDetector {
public:
    // True the first time, and whenever a value isn't what it was the last time.
    bool Changed(const Values&... now) {
        if (m_last && *m_last == std::tie(now...)) return false;
        m_last.emplace(now...);
        return true;
    }

private:
    std::optional<std::tuple<Values...>> m_last;
};
