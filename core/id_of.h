// Ids that code knows by the names of an enum, while servers, files and tables have plain numbers.
#pragma once

#include <type_traits>

// Takes a name of that enum or any number, but no name of another enum: `kGuardedStatus` is no effect.
template <typename Name>
class IdOf {
public:
    constexpr IdOf() = default;  // 0
    constexpr IdOf(int id) : m_id(id) {}
    constexpr IdOf(Name id) : m_id(id) {}
    template <typename Other>
    requires std::is_enum_v<Other> IdOf(Other)
    = delete;

    constexpr operator int() const { return m_id; }

private:
    int m_id = 0;
};
