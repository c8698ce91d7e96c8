// Numbers the states of what windows show. A state gets a number that no earlier one had, in any list, so who
// has shown a number needs nobody to tell him of a change: he compares.
#pragma once

#include <cstdint>

inline std::uint32_t NextRevision() {
    static std::uint32_t last = 0;
    return ++last;
}

// A record that knows itself: nothing in it changes but by `Edit`.
template <typename Record>
class Revised {
public:
    const Record& operator*() const { return m_record; }
    const Record* operator->() const { return &m_record; }
    Record& Edit() {
        m_revision = NextRevision();
        return m_record;
    }
    std::uint32_t Revision() const { return m_revision; }

private:
    Record m_record;
    std::uint32_t m_revision = 0;
};
