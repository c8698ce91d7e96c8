// A type for parameters that are ids. Callers can pass a name from an enum or a plain number, because ids
// from servers, files and tables are plain numbers.
#pragma once

#include <type_traits>

// Accepts any number and the names of the enum `Name`, but not the names of another enum. So a function for
// effects can't be called with `kGuardedStatus` by mistake.
template <typename Name>
class IdOf {
public:
    constexpr IdOf() = default;  // The id 0.
    constexpr IdOf(int id) : m_id(id) {}
    constexpr IdOf(Name id) : m_id(id) {}
    template <typename Other>
        requires std::is_enum_v<Other>
    IdOf(Other) = delete;

    constexpr operator int() const { return m_id; }

private:
    int m_id = 0;
};
