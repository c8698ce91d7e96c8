// The player's settings: a tree of keys ("Software\Kelvane Soft\Vexholme\UIRectInfo") that hold named values,
// kept in one file under the user's configuration folder. Names ignore letter case.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace platform {

class Settings {
public:
    // Reads a settings file. An empty path stands for the user's own file. A missing file counts as an empty
    // one, and damaged lines are ignored. Nothing is saved until a file is open.
    void Open(const std::string& path = {});
    // Writes only the values that were changed into the file. Another client of the same player may have
    // changed the others.
    bool Save();
    void SaveWhenDue();  // Saves soon after a change. Call this in each frame.

    std::optional<std::uint32_t> GetNumber(std::string_view key, std::string_view name) const;
    std::optional<std::string> GetText(std::string_view key, std::string_view name) const;

    void SetNumber(std::string_view key, std::string_view name, std::uint32_t value);
    void SetText(std::string_view key, std::string_view name, std::string_view value);

    void RemoveKey(std::string_view key);  // Also removes all keys below it.
    std::vector<std::string> GetNames(std::string_view key) const;

    Settings();
    ~Settings();
    Settings(const Settings&) = delete;
    Settings& operator=(const Settings&) = delete;

private:
    struct Tree;
    std::unique_ptr<Tree> m_tree;
};

// The one settings object of the program.
Settings& UserSettings();
std::string UserSettingsPath();  // Returns the path of the file in which the player's settings are stored.

}  // namespace platform
