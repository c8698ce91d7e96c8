// Writes resource archives in both of their table forms: for the sample game and the tests.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "core/pak_format.h"

class CPakWriter {
public:
    // `flags` as in pak::Flags. Archives 0x1xx choose the scrambling themselves, by the name's extension.
    void Add(std::string_view name, std::span<const std::uint8_t> bytes, std::uint8_t flags = pak::kDeflated);
    void Add(std::string_view name, std::string_view text, std::uint8_t flags = pak::kDeflated);

    // The whole archive: version 0x100 to 0x103, or 0x200.
    std::vector<std::uint8_t> Build(std::uint32_t version = 0x200) const;

private:
    struct Member {
        std::string name;
        std::vector<std::uint8_t> bytes;
        std::uint8_t flags;
    };
    std::vector<Member> m_members;
};
