#include "platform/embedded_fonts.h"

#include <fontconfig/fontconfig.h>
#include <pango/pangocairo.h>
#include <pango/pangofc-fontmap.h>
#include <sys/mman.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>
#include <csignal>
#include <cstdint>
#include <fstream>
#include <vector>

#include "platform/files.h"

// The headers of libeot lack `extern "C"`.
extern "C" {
#include <libeot/libeot.h>
}

namespace platform {

namespace {

// The converted fonts. The font library reads fonts only from files, so each one is a file that exists only
// in memory. These files disappear with the program however it ends.
std::vector<int> g_fontFiles;

void ReloadFontMap() {
    pango_fc_font_map_config_changed(PANGO_FC_FONT_MAP(pango_cairo_font_map_get_default()));
}

bool ConvertToTrueType(const std::vector<std::uint8_t>& embedded, int to) {
    EOTMetadata metadata{};
    std::uint8_t* bytes = nullptr;
    unsigned size = 0;
    const EOTError result =
        EOT2ttf_buffer(embedded.data(), static_cast<unsigned>(embedded.size()), &metadata, &bytes, &size);
    return (result == EOT_SUCCESS || result >= EOT_WARN) && bytes != nullptr &&
           write(to, bytes, size) == static_cast<ssize_t>(size);
}

std::uint64_t GetAddressSpaceSize() {
    std::uint64_t pages = 0;
    std::ifstream("/proc/self/statm") >> pages;
    return pages * static_cast<std::uint64_t>(sysconf(_SC_PAGESIZE));
}

// Converts the font in a child process, because a damaged font can make the converter crash or run for ever.
bool ConvertInChildProcess(const std::vector<std::uint8_t>& embedded, int to) {
    constexpr rlim_t kSeconds = 1, kMemory = 512 << 20;
    const pid_t process = fork();
    if (process < 0) return false;
    if (process == 0) {
        for (const int signal : {SIGSEGV, SIGBUS, SIGABRT, SIGFPE, SIGILL, SIGTRAP})
            std::signal(signal, SIG_DFL);
        const rlim_t addresses = GetAddressSpaceSize() + kMemory;
        const rlimit none{0, 0}, time{kSeconds, kSeconds}, memory{addresses, addresses};
        setrlimit(RLIMIT_CORE, &none);
        setrlimit(RLIMIT_CPU, &time);
        setrlimit(RLIMIT_AS, &memory);
        _exit(ConvertToTrueType(embedded, to) ? 0 : 1);
    }
    int result = 0;
    while (waitpid(process, &result, 0) < 0) {
        if (errno != EINTR) return false;
    }
    return WIFEXITED(result) && WEXITSTATUS(result) == 0;
}

// Changes the name of the program's own fonts to `utf8Face`, from the font with the index `first` on.
void RenameFaces(int first, const std::string& utf8Face) {
    const FcFontSet* fonts = FcConfigGetFonts(nullptr, FcSetApplication);
    for (int i = first; i < fonts->nfont; ++i) {
        FcPatternDel(fonts->fonts[i], FC_FAMILY);
        FcPatternAddString(fonts->fonts[i], FC_FAMILY, reinterpret_cast<const FcChar8*>(utf8Face.c_str()));
    }
}

}  // namespace

bool AddEmbeddedFont(std::string_view name, const std::string& utf8Face) {
    const auto embedded = ReadWholeFile(name);
    if (!embedded) return false;
    const int file = memfd_create("font", MFD_CLOEXEC);
    const std::string path = "/proc/self/fd/" + std::to_string(file);
    const FcFontSet* fonts = FcConfigGetFonts(nullptr, FcSetApplication);
    const int before = fonts == nullptr ? 0 : fonts->nfont;
    if (file < 0 || !ConvertInChildProcess(*embedded, file) ||
        !FcConfigAppFontAddFile(nullptr, reinterpret_cast<const FcChar8*>(path.c_str()))) {
        if (file >= 0) close(file);
        return false;
    }
    g_fontFiles.push_back(file);
    RenameFaces(before, utf8Face);
    ReloadFontMap();
    return true;
}

void RemoveEmbeddedFonts() {
    if (g_fontFiles.empty()) return;
    FcConfigAppFontClear(nullptr);
    ReloadFontMap();
    for (const int file : g_fontFiles) close(file);
    g_fontFiles.clear();
}

}  // namespace platform
