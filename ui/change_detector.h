// Remembers what a window has shown last, so that the window can check in every frame whether this has
// changed. The values can be numbers, or the revision of a list.
//
//     void UIStorageWnd::OnProcess() {
//         if (m_shown.UpdateIfChanged(g_session.m_storage.items.Revision(), g_session.m_zeny)) Refill();
//     }
//     ChangeDetector<std::uint32_t, int> m_shown;
#pragma once

#include <optional>
#include <tuple>

template <typename... Values>
class ChangeDetector {
public:
    // Returns true at the first call, and whenever a value differs from the previous call.
    bool UpdateIfChanged(const Values&... now) {
        if (m_last && *m_last == std::tie(now...)) return false;
        m_last.emplace(now...);
        return true;
    }

private:
    std::optional<std::tuple<Values...>> m_last;
};
