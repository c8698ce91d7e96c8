// A name in lower case with its hash, by which cached resources are sorted and found.
#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

class HashedName {
public:
    static constexpr std::size_t kMaxLength = 251;

    HashedName() = default;
    explicit HashedName(std::string_view name) { Set(name); }

    // Converts only ASCII letters to lower case, and truncates the name to `kMaxLength`.
    void Set(std::string_view name);

    std::uint32_t Hash() const { return m_hash; }
    const std::string& Text() const { return m_text; }

    friend bool operator==(const HashedName& a, const HashedName& b) {
        return a.m_hash == b.m_hash && a.m_text == b.m_text;
    }
    friend std::strong_ordering operator<=>(const HashedName& a, const HashedName& b) {
        if (const auto order = a.m_hash <=> b.m_hash; order != 0) return order;
        return a.m_text.compare(b.m_text) <=> 0;
    }

private:
    std::uint32_t m_hash = 5381;
    std::string m_text;
};
