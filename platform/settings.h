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
    // Reads the file: a missing one leaves the tree empty, damaged lines are passed over. An empty path is
    // the user's own file. Until a file is open, nothing is saved.
    void Open(const std::string& path = {});
    // Puts the values that changed into the file as it stands now: another client of the same player may have
    // written to it meanwhile.
    bool Save();
    void SaveWhenDue();  // soon after a change; called every frame

    std::optional<std::uint32_t> Number(std::string_view key, std::string_view name) const;
    std::optional<std::string> Text(std::string_view key, std::string_view name) const;

    void SetNumber(std::string_view key, std::string_view name, std::uint32_t value);
    void SetText(std::string_view key, std::string_view name, std::string_view value);

    void RemoveKey(std::string_view key);  // with all keys below it
    std::vector<std::string> Names(std::string_view key) const;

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
std::string UserSettingsPath();  // its file

}  // namespace platform
