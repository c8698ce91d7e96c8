#include "core/hashed_name.h"

#include "platform/letter_case.h"

void HashedName::Set(std::string_view name) {
    m_text = platform::Lowered(name.substr(0, kMaxLength));
    m_hash = 5381;
    for (const char c : m_text) {
        // Bytes from 0x80 up count as negative numbers.
        m_hash = m_hash * 33 + static_cast<std::uint32_t>(static_cast<signed char>(c));
    }
}
