#include "core/hashed_name.h"

void HashedName::Set(std::string_view name) {
    m_text.assign(name.substr(0, kMaxLength));
    m_hash = 5381;
    for (char& c : m_text) {
        if (c >= 'A' && c <= 'Z') c = static_cast<char>(c - 'A' + 'a');
        // Bytes from 0x80 up count as negative numbers.
        m_hash = m_hash * 33 + static_cast<std::uint32_t>(static_cast<signed char>(c));
    }
}
