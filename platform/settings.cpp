#include "platform/settings.h"

#include <pwd.h>
#include <unistd.h>

#include <algorithm>
#include <charconv>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <map>
#include <variant>

#include "platform/files.h"
#include "platform/letter_case.h"

namespace platform {

namespace {

using Value = std::variant<std::uint32_t, std::string>;

// Orders names without regard to ASCII case.
struct IgnoreCase {
    using is_transparent = void;
    static unsigned char Fold(char c) { return static_cast<unsigned char>(ToLower(c)); }
    bool operator()(std::string_view a, std::string_view b) const {
        return std::ranges::lexicographical_compare(a, b, {}, Fold, Fold);
    }
};
using Values = std::map<std::string, Value, IgnoreCase>;

std::string UserSettingsPath() {
    namespace fs = std::filesystem;
    const char* config = std::getenv("XDG_CONFIG_HOME");
    if (config != nullptr && *config == '/') return std::string(config) + "/vexholme/settings.txt";
    const char* home = std::getenv("HOME");
    if (home == nullptr || *home == '\0') {
        const passwd* user = getpwuid(getuid());
        home = user == nullptr ? "." : user->pw_dir;
    }
    return std::string(home) + "/.config/vexholme/settings.txt";
}

// Texts hold bytes of any code page: all but plain ASCII is written as "%" and two digits.
std::string Escape(std::string_view text) {
    constexpr char kDigits[] = "0123456789abcdef";
    std::string escaped;
    for (const char c : text) {
        if (c < ' ' || c == '"' || c == '%' || c == 0x7f) {
            const auto byte = static_cast<std::uint8_t>(c);
            escaped += {'%', kDigits[byte >> 4], kDigits[byte & 15]};
        } else {
            escaped += c;
        }
    }
    return escaped;
}

std::string Unescape(std::string_view escaped) {
    std::string text;
    for (std::size_t i = 0; i < escaped.size(); ++i) {
        std::uint8_t byte = 0;
        const char* digits = escaped.data() + i + 1;
        if (escaped[i] == '%' && i + 2 < escaped.size() &&
            std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2) {
            text += static_cast<char>(byte);
            i += 2;
        } else {
            text += escaped[i];
        }
    }
    return text;
}

std::string Quote(std::string_view text) { return '"' + Escape(text) + '"'; }

// Takes a quoted text off the front of a line.
std::optional<std::string> Unquote(std::string_view& line) {
    const std::size_t end = line.find('"', 1);
    if (!line.starts_with('"') || end == std::string_view::npos) return std::nullopt;
    const std::string text = Unescape(line.substr(1, end - 1));
    line.remove_prefix(end + 1);
    return text;
}

std::string WriteValue(const Value& value) {
    if (const auto* number = std::get_if<std::uint32_t>(&value)) return std::to_string(*number);
    return Quote(std::get<std::string>(value));
}

std::optional<Value> ReadValue(std::string_view text) {
    if (text.starts_with('"')) {
        auto value = Unquote(text);
        return value ? std::optional<Value>(std::move(*value)) : std::nullopt;
    }
    std::uint32_t number = 0;
    if (std::from_chars(text.data(), text.data() + text.size(), number).ec != std::errc())
        return std::nullopt;
    return number;
}

}  // namespace

// The file has a line [key] for each key, and below it a line "name" = value for each value.
struct Settings::Tree {
    std::string path;
    std::map<std::string, Values, IgnoreCase> keys;
    bool changed = false;

    const Value* Find(std::string_view key, std::string_view name) const {
        const auto values = keys.find(key);
        if (values == keys.end()) return nullptr;
        const auto value = values->second.find(name);
        return value == values->second.end() ? nullptr : &value->second;
    }

    template <typename T>
    std::optional<T> Get(std::string_view key, std::string_view name) const {
        const Value* value = Find(key, name);
        const T* typed = value == nullptr ? nullptr : std::get_if<T>(value);
        return typed == nullptr ? std::nullopt : std::optional<T>(*typed);
    }

    void Set(std::string_view key, std::string_view name, Value value) {
        const Value* old = Find(key, name);
        if (old != nullptr && *old == value) return;
        keys[std::string(key)].insert_or_assign(std::string(name), std::move(value));
        changed = true;
    }

    void ReadLine(std::string_view line, std::string& key) {
        if (line.starts_with('[') && line.ends_with(']')) {
            key = Unescape(line.substr(1, line.size() - 2));
            return;
        }
        const auto name = Unquote(line);
        if (!name || !line.starts_with(" = ")) return;
        if (auto value = ReadValue(line.substr(3))) keys[key].insert_or_assign(*name, std::move(*value));
    }
};

Settings::Settings() : m_tree(std::make_unique<Tree>()) {}
Settings::~Settings() = default;

void Settings::Open(const std::string& path) {
    m_tree->keys.clear();
    m_tree->changed = false;
    m_tree->path = path.empty() ? UserSettingsPath() : path;
    std::ifstream file(m_tree->path, std::ios::binary);
    std::string key;
    for (std::string line; std::getline(file, line);) m_tree->ReadLine(line, key);
}

bool Settings::Save() {
    if (!m_tree->changed) return true;
    std::string text;
    for (const auto& [key, values] : m_tree->keys) {
        text += '[' + Escape(key) + "]\n";
        for (const auto& [name, value] : values) text += Quote(name) + " = " + WriteValue(value) + '\n';
    }
    std::error_code ignored;
    std::filesystem::create_directories(std::filesystem::path(m_tree->path).parent_path(), ignored);
    OutputFile file;
    const bool saved = file.CreateAt(m_tree->path) && file.Write(text.data(), text.size()) && file.Close();
    m_tree->changed = !saved;
    return saved;
}

std::optional<std::uint32_t> Settings::Number(std::string_view key, std::string_view name) const {
    return m_tree->Get<std::uint32_t>(key, name);
}
std::optional<std::string> Settings::Text(std::string_view key, std::string_view name) const {
    return m_tree->Get<std::string>(key, name);
}

void Settings::SetNumber(std::string_view key, std::string_view name, std::uint32_t value) {
    m_tree->Set(key, name, value);
}
void Settings::SetText(std::string_view key, std::string_view name, std::string_view value) {
    m_tree->Set(key, name, std::string(value));
}

void Settings::RemoveKey(std::string_view key) {
    const std::string below = Lowered(key) + '\\';
    const auto removed = std::erase_if(
        m_tree->keys, [&](const auto& entry) { return (Lowered(entry.first) + '\\').starts_with(below); });
    if (removed > 0) m_tree->changed = true;
}

std::vector<std::string> Settings::Names(std::string_view key) const {
    std::vector<std::string> names;
    const auto values = m_tree->keys.find(key);
    if (values == m_tree->keys.end()) return names;
    for (const auto& [name, value] : values->second) names.push_back(name);
    return names;
}

Settings& UserSettings() {
    static Settings settings;
    return settings;
}

}  // namespace platform
