// Finds the path on disk for a file name of the game.
#include <sys/stat.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <mutex>
#include <unordered_map>

#include "platform/encoding.h"
#include "platform/files.h"
#include "platform/letter_case.h"
#include "platform/split_path.h"

namespace platform {

namespace {

namespace fs = std::filesystem;

std::string CurrentFolder() {
    std::error_code error;
    const fs::path path = fs::current_path(error);
    return error ? "." : path.string();
}
std::string g_clientFolder = CurrentFolder();

bool Exists(const std::string& path) {
    struct stat info{};
    return stat(path.c_str(), &info) == 0;
}

// Returns the name in code page 1252, or nothing if that code page lacks one of its characters.
std::optional<std::string> ToWesternBytes(std::string_view utf8) {
    constexpr int kWestern = 1252;
    std::string bytes;
    while (!utf8.empty()) {
        const auto first = static_cast<unsigned char>(utf8[0]);
        const std::size_t length = first < 0x80 ? 1 : first < 0xe0 ? 2 : first < 0xf0 ? 3 : 4;
        const std::string_view character = utf8.substr(0, length);
        utf8.remove_prefix(character.size());
        // Up to U+00FF, the byte is the character's Unicode number, even if code page 1252 has no such
        // character.
        if (first == 0xc2 || first == 0xc3)
            bytes += static_cast<char>((first & 3) << 6 | (character.back() & 0x3f));
        else if (CanEncode(character, kWestern))
            bytes += FromUtf8(character, kWestern);
        else
            return std::nullopt;
    }
    return bytes;
}

// Returns the Korean name of a file that was unpacked with the wrong code page. The bytes of its name then
// became western letters, or stayed as they were. Returns an empty string for all other files.
std::string GetKoreanName(const std::string& real) {
    constexpr int kUtf8 = 65001, kKorean = 949;
    if (std::ranges::all_of(real, [](char c) { return static_cast<unsigned char>(c) < 0x80; })) return {};
    const auto bytes = CanEncode(real, kUtf8) ? ToWesternBytes(real) : real;
    return bytes ? ToUtf8(*bytes, kKorean) : std::string();
}

// Finds the real name of a file whatever its letter case. Data folders hold tens of thousands of files, so
// the list of a folder's names is kept until the folder changes.
class FolderNames {
public:
    std::optional<std::string> FindRealName(const std::string& folder, const std::string& name) {
        struct stat info{};
        if (stat(folder.c_str(), &info) != 0) return std::nullopt;
        const std::lock_guard guard(m_lock);
        Listing& listing = m_listings[folder];
        if (!listing.settled || listing.sec != info.st_mtim.tv_sec || listing.nsec != info.st_mtim.tv_nsec) {
            listing.names.clear();
            std::vector<std::pair<std::string, std::string>> foreign;
            std::error_code error;
            for (fs::directory_iterator it(folder, error), end; !error && it != end; it.increment(error)) {
                const std::string real = it->path().filename().string();
                listing.names.emplace(Lowered(real), real);
                if (std::string korean = GetKoreanName(real); !korean.empty())
                    foreign.emplace_back(Lowered(korean), real);
            }
            // `insert` keeps existing entries. So a file that really has the Korean name takes precedence.
            listing.names.insert(foreign.begin(), foreign.end());
            listing.sec = info.st_mtim.tv_sec;
            listing.nsec = info.st_mtim.tv_nsec;
            listing.settled = IsTimestampReliable(info.st_mtim);
        }
        const auto found = listing.names.find(Lowered(name));
        if (found == listing.names.end()) return std::nullopt;
        return found->second;
    }

private:
    // Returns whether the next change of the folder will certainly get a different timestamp. Most file
    // systems count in steps of a few milliseconds, some in whole seconds. (If clocks differ, the last change
    // may lie in the future.)
    static bool IsTimestampReliable(const timespec& changed) {
        constexpr double kStep = 0.05, kWholeSeconds = 3;
        timespec now{};
        clock_gettime(CLOCK_REALTIME, &now);
        const double passed = static_cast<double>(now.tv_sec - changed.tv_sec) +
                              static_cast<double>(now.tv_nsec - changed.tv_nsec) / 1e9;
        return std::abs(passed) > (changed.tv_nsec == 0 ? kWholeSeconds : kStep);
    }

    struct Listing {
        bool settled = false;
        time_t sec = 0;
        long nsec = 0;
        std::unordered_map<std::string, std::string> names;
    };
    std::mutex m_lock;
    std::unordered_map<std::string, Listing> m_listings;
};

FolderNames& GetFolderNames() {
    static FolderNames names;
    return names;
}

}  // namespace

void SetClientFolder(const std::string& path) { g_clientFolder = path.empty() ? CurrentFolder() : path; }
const std::string& ClientFolder() { return g_clientFolder; }

std::optional<std::string> ResolvePath(std::string_view name) {
    // The name is converted first, because "\" is also the second byte of some characters in code page 949.
    const auto parts = SplitPath(NameToUtf8(name));
    if (!parts) return std::nullopt;
    std::string path = g_clientFolder;
    // If a folder is missing, so is everything in it. The disk isn't searched for that.
    bool isMissing = false;
    for (const std::string& part : *parts) {
        std::string next = path + '/' + part;
        if (!isMissing && !Exists(next)) {
            const auto real = GetFolderNames().FindRealName(path, part);
            isMissing = !real;
            if (real) next = path + '/' + *real;
        }
        path = std::move(next);
    }
    return path;
}

}  // namespace platform
