// Adds the tables and scripts of `sample/data` to the game. Converts them from UTF-8 and Unix line breaks to
// the code page and the Windows line breaks that the game needs.
#include <filesystem>
#include <fstream>
#include <iterator>

#include "platform/encoding.h"
#include "sample/game/game_files.h"
#include "sample/game/parts.h"

namespace {

constexpr int kNameCodePage = 949;

std::string ReadText(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

std::string WithCrLf(const std::string& text) {
    std::string out;
    for (const char c : text) {
        if (c == '\r') continue;
        if (c == '\n') out += '\r';
        out += c;
    }
    return out;
}

}  // namespace

void AddDataFiles(GameFiles& files) {
    const std::filesystem::path folder = SAMPLE_DATA_FOLDER;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        if (!entry.is_regular_file()) continue;
        std::string name = entry.path().lexically_relative(folder).generic_string();
        for (char& c : name)
            if (c == '/') c = '\\';
        const std::string text = WithCrLf(platform::FromUtf8(ReadText(entry.path()), kNameCodePage));
        if (name == "clientinfo.xml") {
            files.AddUnpacked("data\\" + name, text);
        } else if (name.starts_with("AI\\")) {
            // Outside the archives, because players may write their own scripts.
            files.AddUnpacked(name, text);
        } else {
            files.Add(platform::FromUtf8(name, kNameCodePage), text);
        }
    }
}
