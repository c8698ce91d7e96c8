// Names of the game to paths on disk.
#include <sys/stat.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <mutex>
#include <unordered_map>

#include "platform/encoding.h"
#include "platform/files.h"
#include "platform/letter_case.h"
#include "platform/name_parts.h"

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
    struct stat info {};
    return stat(path.c_str(), &info) == 0;
}

// The bytes of a name whose characters are all of code page 1252.
std::optional<std::string> BytesOfWestern(std::string_view utf8) {
    constexpr int kWestern = 1252;
    std::string bytes;
    while (!utf8.empty()) {
        const auto first = static_cast<unsigned char>(utf8[0]);
        const std::size_t length = first < 0x80 ? 1 : first < 0xe0 ? 2 : first < 0xf0 ? 3 : 4;
        const std::string_view character = utf8.substr(0, length);
        utf8.remove_prefix(character.size());
        if (first == 0xc2 ||
            first == 0xc3)  // up to U+00FF each is its own number, also where the page has none
            bytes += static_cast<char>((first & 3) << 6 | (character.back() & 0x3f));
        else if (HasAllOf(character, kWestern))
            bytes += FromUtf8(character, kWestern);
        else
            return std::nullopt;
    }
    return bytes;
}

// The Korean name of a file that was unpacked where nobody knew that it was Korean: its bytes became western
// letters, or stayed as they are. Empty for all others.
std::string KoreanName(const std::string& real) {
    constexpr int kUtf8 = 65001, kKorean = 949;
    if (std::ranges::all_of(real, [](char c) { return static_cast<unsigned char>(c) < 0x80; })) return {};
    const auto bytes = HasAllOf(real, kUtf8) ? BytesOfWestern(real) : real;
    return bytes ? ToUtf8(*bytes, kKorean) : std::string();
}

// The real names in a folder by their lowered ones. Data folders hold tens of thousands of files, so a
// listing is kept as long as the folder does not change.
class FolderNames {
public:
    std::optional<std::string> RealName(const std::string& folder, const std::string& name) {
        struct stat info {};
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
                if (std::string korean = KoreanName(real); !korean.empty())
                    foreign.emplace_back(Lowered(korean), real);
            }
            listing.names.insert(foreign.begin(), foreign.end());  // where no right one stands
            listing.sec = info.st_mtim.tv_sec;
            listing.nsec = info.st_mtim.tv_nsec;
            listing.settled = IsSettled(info.st_mtim);
        }
        const auto found = listing.names.find(Lowered(name));
        if (found == listing.names.end()) return std::nullopt;
        return found->second;
    }

private:
    // A change right after the last one may bear the same time. Most file systems count in steps of a few
    // milliseconds, some in whole seconds. (Clocks differ: the last change may lie in the future.)
    static bool IsSettled(const timespec& changed) {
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

FolderNames& Names() {
    static FolderNames names;
    return names;
}

}  // namespace

void SetClientFolder(const std::string& path) { g_clientFolder = path.empty() ? CurrentFolder() : path; }
const std::string& ClientFolder() { return g_clientFolder; }

std::optional<std::string> ResolvePath(std::string_view name) {
    // Converted first: in some code pages "\" is also the second byte of a character.
    const auto parts = SplitName(NameToUtf8(name));
    if (!parts) return std::nullopt;
    std::string path = g_clientFolder;
    bool isMissing = false;  // and so is all that would be in it: the disk isn't asked for that
    for (const std::string& part : *parts) {
        std::string next = path + '/' + part;
        if (!isMissing && !Exists(next)) {
            const auto real = Names().RealName(path, part);
            isMissing = !real;
            if (real) next = path + '/' + *real;
        }
        path = std::move(next);
    }
    return path;
}

}  // namespace platform
