// Writes resource archives of all versions, for the sample game and the tests.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "core/pak_format.h"

class CPakWriter {
public:
    // `flags` are those of `pak::Flags`. In archives of version 0x1xx, the extension of the name decides how
    // a file is scrambled, whatever the flags say.
    void Add(std::string_view name, std::span<const std::uint8_t> bytes, std::uint8_t flags = pak::kDeflated);
    void Add(std::string_view name, std::string_view text, std::uint8_t flags = pak::kDeflated);

    // Returns the whole archive. `version` is 0x200, or 0x100 to 0x103.
    std::vector<std::uint8_t> Build(std::uint32_t version = 0x200) const;

private:
    struct Member {
        std::string name;
        std::vector<std::uint8_t> bytes;
        std::uint8_t flags;
    };
    std::vector<Member> m_members;
};
