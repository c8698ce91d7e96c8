/*
 * Keeps named values, grouped by key, in memory and in a text file that players can edit. Getters
 * read only the copy in memory. Setters change this copy and also record each change in a list.
 * Saving reads the file again, replays the list on it and writes the result, so that values which
 * another program has changed in the meantime survive. `Open` must come first, because it sets the
 * path and loads the copy.
 */
#include "platform/settings.h"

#include <pwd.h>
#include <unistd.h>

#include <algorithm>
#include <charconv>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <map>
#include <utility>

#include "platform/clock.h"
#include "platform/files.h"
#include "platform/letter_case.h"

namespace platform {

namespace {

// Orders names, and ignores the case of ASCII letters.
struct IgnoreCase {
    using is_transparent = void;
    // The cast makes bytes above 0x7f sort after ASCII, whether or not `char` is signed.
    static unsigned char Fold(char c) { return static_cast<unsigned char>(ToLower(c)); }
    bool operator()(std::string_view a, std::string_view b) const {
        return std::ranges::lexicographical_compare(a, b, {}, Fold, Fold);
    }
};
using Values = std::map<std::string, std::string, IgnoreCase>;
using Keys = std::map<std::string, Values, IgnoreCase>;

constexpr std::uint32_t kSaveDelay = 1000;  // In milliseconds after the last change.
constexpr std::string_view kBlanks = " \t\r";

// Writes all bytes but printable ASCII as "%" and two hexadecimal digits, because texts may have any code
// page. Quotes and "%" itself are escaped, too.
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

// Reverses `Escape`. A "%" without two hexadecimal digits after it stays as it is, so "%41"
// becomes "A", but "100%" and "%zz" don't change.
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

// Removes a quoted text from the front of a line and returns it.
std::optional<std::string> Unquote(std::string_view& line) {
    // `Escape` turns quotes inside a text into "%22", so the next quote is the closing one. If
    // there is none, `line` stays unchanged, and the caller can read it as a text without quotes.
    const std::size_t end = line.find('"', 1);
    if (!line.starts_with('"') || end == std::string_view::npos) return std::nullopt;
    const std::string text = Unescape(line.substr(1, end - 1));
    line.remove_prefix(end + 1);
    return text;
}

std::string_view Trim(std::string_view text) {
    const std::size_t first = text.find_first_not_of(kBlanks);
    if (first == std::string_view::npos) return {};
    return text.substr(first, text.find_last_not_of(kBlanks) - first + 1);
}

// The whole text must be a decimal number, so "12a" and an empty text give nothing. Parsing with
// 64 bits also admits negative numbers: "-1" becomes 4294967295.
std::optional<std::uint32_t> ToNumber(std::string_view text) {
    std::int64_t number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return static_cast<std::uint32_t>(number);
}

// Reads a line of the file. Each key has a line [key], and below it a line "name" = value for each of its
// values. Players edit the file, so quotes may be missing, and there may be blanks everywhere.
void ReadLine(std::string_view line, Keys& keys, std::string& key) {
    line = Trim(line);
    if (line.starts_with('[') && line.ends_with(']')) {
        key = Unescape(Trim(line.substr(1, line.size() - 2)));
        return;
    }
    // The quoted name is removed before the search for "=", so that the name itself may contain
    // one: "a=b" = 5 sets `a=b` to 5.
    std::optional<std::string> name = Unquote(line);
    const std::size_t equals = line.find('=');
    if (equals == std::string_view::npos) return;
    if (!name) name = Trim(line.substr(0, equals));
    std::string_view value = Trim(line.substr(equals + 1));
    std::optional<std::string> text = Unquote(value);
    // If a name occurs twice, the later line wins. A value without quotes is taken literally,
    // without decoding "%". Values above the first [key] line belong to the key with the empty
    // name.
    if (!name->empty()) keys[key].insert_or_assign(*name, text ? *text : std::string(value));
}

Keys ReadKeys(const std::string& path) {
    constexpr std::string_view kByteOrderMark = "\xef\xbb\xbf";
    Keys keys;
    std::ifstream file(path, std::ios::binary);
    std::string key;
    for (std::string line; std::getline(file, line);) {
        // Some editors put this mark at the start of a file. Left in place, it would hide the "["
        // of the first key.
        if (line.starts_with(kByteOrderMark)) line.erase(0, kByteOrderMark.size());
        ReadLine(line, keys, key);
    }
    return keys;
}

std::string WriteKeys(const Keys& keys) {
    std::string text;
    for (const auto& [key, values] : keys) {
        text += '[' + Escape(key) + "]\n";
        // Numbers are written without quotes. They need no escaping, because `ToNumber` accepts
        // nothing but digits and a minus sign.
        for (const auto& [name, value] : values)
            text += Quote(name) + " = " + (ToNumber(value) ? value : Quote(value)) + '\n';
    }
    return text;
}

// One recorded edit. It is applied twice: to the copy in memory when it is made, and to the fresh
// content of the file when that is saved.
struct Change {
    std::string key;
    std::string name;
    std::optional<std::string> value;  // If there is no value, the key is removed with all keys below it.

    // Returns false if nothing has changed.
    bool Apply(Keys& keys) const {
        if (value) {
            const auto [place, isNew] = keys[key].try_emplace(name);
            // `isNew` matters when a new name gets an empty value: the old and the new text are
            // then equal, but the name has been added.
            return std::exchange(place->second, *value) != *value || isNew;
        }
        // The backslash at the end of both sides makes only whole parts match. Removing "A\B" also
        // removes "a\b\C", but not "A\BC".
        const std::string below = Lowered(key) + '\\';
        return std::erase_if(keys, [&](const auto& entry) {
                   return (Lowered(entry.first) + '\\').starts_with(below);
               }) > 0;
    }
};

}  // namespace

std::string UserSettingsPath() {
    namespace fs = std::filesystem;
    // A relative path in this variable is ignored, and the home folder is used instead.
    const char* config = std::getenv("XDG_CONFIG_HOME");
    if (config != nullptr && *config == '/') return std::string(config) + "/vexholme/settings.txt";
    const char* home = std::getenv("HOME");
    if (home == nullptr || *home == '\0') {
        // Without HOME, the user database names the home folder. If the user isn't listed there
        // either, the current folder takes its place.
        const passwd* user = getpwuid(getuid());
        home = user == nullptr ? "." : user->pw_dir;
    }
    return std::string(home) + "/.config/vexholme/settings.txt";
}

struct Settings::Tree {
    std::string path;
    // The content of the file when it was opened, with this program's changes.
    Keys keys;
    std::vector<Change> changes;  // Changes that aren't in the file yet.
    std::uint32_t lastChange = 0;

    // The pointer leads into `keys`, so it must not be kept beyond a change to them. Null means
    // that the key or the name is missing.
    const std::string* Find(std::string_view key, std::string_view name) const {
        const auto values = keys.find(key);
        if (values == keys.end()) return nullptr;
        const auto value = values->second.find(name);
        return value == values->second.end() ? nullptr : &value->second;
    }

    void ApplyChange(Change change) {
        // An edit without effect isn't recorded, so it neither causes a save nor delays one.
        if (!change.Apply(keys)) return;
        changes.push_back(std::move(change));
        lastChange = Milliseconds();
    }
};

Settings::Settings() : m_tree(std::make_unique<Tree>()) {}
// Defined here because `Tree` must be complete when it is deleted. Destruction doesn't save, so
// pending changes need a call to `Save` before.
Settings::~Settings() = default;

void Settings::Open(const std::string& path) {
    m_tree->path = path.empty() ? UserSettingsPath() : path;
    m_tree->keys = ReadKeys(m_tree->path);
    // Changes that weren't saved belong to the previous file and are dropped.
    m_tree->changes.clear();
}

bool Settings::Save() {
    if (m_tree->changes.empty()) return true;
    const auto folder = std::filesystem::path(m_tree->path).parent_path();
    std::error_code ignored;
    std::filesystem::create_directories(folder, ignored);
    // The lock is held from before the file is read until the function returns. Otherwise another
    // client could write between the two steps, and its values would be lost.
    const FolderLock lock(folder);
    Keys keys = ReadKeys(m_tree->path);
    // The order counts: a key may be removed first and then filled again. The merged result goes
    // only into the file, so values from other clients appear in memory after the next `Open`.
    for (const Change& change : m_tree->changes) change.Apply(keys);
    const std::string text = WriteKeys(keys);
    OutputFile file;
    // On failure, the list of changes stays, and the next call replays it.
    if (!file.CreateAtPath(m_tree->path) || !file.Write(text.data(), text.size()) || !file.Close())
        return false;
    m_tree->changes.clear();
    return true;
}

void Settings::SaveWhenDue() {
    // Each change restarts the delay. With changes at 0 and 400 milliseconds, the file is written
    // from 1400 on.
    if (m_tree->changes.empty() || Milliseconds() - m_tree->lastChange < kSaveDelay) return;
    if (!Save()) m_tree->lastChange = Milliseconds();  // Tries again later.
}

// A text that isn't a number gives the same result as a missing value.
std::optional<std::uint32_t> Settings::GetNumber(std::string_view key, std::string_view name) const {
    const std::string* value = m_tree->Find(key, name);
    return value == nullptr ? std::nullopt : ToNumber(*value);
}
std::optional<std::string> Settings::GetText(std::string_view key, std::string_view name) const {
    const std::string* value = m_tree->Find(key, name);
    return value == nullptr ? std::nullopt : std::optional(*value);
}

void Settings::SetNumber(std::string_view key, std::string_view name, std::uint32_t value) {
    SetText(key, name, std::to_string(value));
}
void Settings::SetText(std::string_view key, std::string_view name, std::string_view value) {
    // Setting the same value in each frame is cheap, because no change is built for it.
    const std::string* old = m_tree->Find(key, name);
    if (old == nullptr || *old != value)
        m_tree->ApplyChange({std::string(key), std::string(name), std::string(value)});
}

void Settings::RemoveKey(std::string_view key) { m_tree->ApplyChange({std::string(key), {}, std::nullopt}); }

// Returns the names of the values directly in this key, not the keys below it. They are sorted
// without regard to case.
std::vector<std::string> Settings::GetNames(std::string_view key) const {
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
