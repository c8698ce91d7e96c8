// A pointer to a window that may be closed by others. It becomes null when the window is closed.
#pragma once

#include <memory>

class UIWindow;

template <typename T = UIWindow>
class UIRef {
public:
    UIRef() = default;
    UIRef(T* window) : m_window(window) {
        if (window != nullptr) m_life = window->m_life;
    }
    T* Get() const { return m_life.expired() ? nullptr : m_window; }
    operator T*() const { return Get(); }
    T* operator->() const { return *this; }

private:
    T* m_window = nullptr;
    std::weak_ptr<void> m_life;
};
