// A table for ids that come from packets or data files and may be invalid. Reading an unknown id returns the
// table's initial value, and writing to it does nothing.
#pragma once

#include <utility>
#include <vector>

// Returns the index of a job in the tables that have one entry per job. They leave out the unused ids between
// the two ranges of jobs.
constexpr int GetJobIndex(int job) { return job < 3951 ? job : job - 3950; }

inline constexpr int kJobIndexCount = 21068;  // The size of a table with one entry per job.
// The size of a table with all jobs, monsters, NPCs and companions.
inline constexpr int kClassIdCount = 25018;

template <typename T>
class IdTable {
public:
    IdTable() = default;
    IdTable(int size, T initial) { Reset(size, std::move(initial)); }

    void Reset(int size, T initial) {
        m_initial = std::move(initial);
        m_values.assign(size, m_initial);
    }
    int Size() const { return static_cast<int>(m_values.size()); }
    bool Contains(int id) const { return id >= 0 && id < Size(); }

    const T& operator[](int id) const { return Contains(id) ? m_values[id] : m_initial; }
    void Set(int id, T value) {
        if (Contains(id)) m_values[id] = std::move(value);
    }

private:
    std::vector<T> m_values;
    T m_initial{};
};
