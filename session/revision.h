// Revision numbers, by which windows notice changes. Each change gets a number that nothing else has had
// before. So a window only remembers the number of what it shows, and compares it with the current one.
#pragma once

#include <cstdint>

inline std::uint32_t NextRevision() {
    static std::uint32_t last = 0;
    return ++last;
}

// A record with a revision number. It can only be changed through `Edit`, which changes the number.
template <typename Record>
class Versioned {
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
