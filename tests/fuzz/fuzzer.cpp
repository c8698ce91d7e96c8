#include "tests/fuzz/fuzzer.h"

#include <sanitizer/common_interface_defs.h>
#include <sys/time.h>
#include <unistd.h>

#include <csignal>
#include <cstdlib>
#include <cstring>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <iterator>
#include <random>

#include "core/byte_writer.h"

namespace {

void AddFindings(std::vector<Format>& formats) {
    std::error_code none;  // The folder may not exist yet.
    for (const auto& finding : std::filesystem::directory_iterator(FINDINGS, none)) {
        std::ifstream in(finding.path(), std::ios::binary);
        const std::string bytes(std::istreambuf_iterator<char>(in), {});
        for (Format& format : formats) {
            if (finding.path().extension() == "." + format.extension) format.seeds.push_back(bytes);
        }
    }
}

constexpr std::int32_t kExtremes[] = {0, 1, -1, 0x7fffffff, 0x10000, 0xffff, 255, 0x40000000};

std::string DamageBytes(std::string bytes, std::mt19937& random) {
    const auto below = [&random](std::size_t limit) { return limit > 0 ? random() % limit : 0; };
    for (std::size_t i = below(4) + 1; i > 0 && bytes.size() > 4; --i) {
        // Most of the important numbers are near the start of a file.
        const std::size_t at = below(below(4) == 0 ? bytes.size() : std::min<std::size_t>(bytes.size(), 128));
        switch (below(5)) {
            case 0: bytes[at] = static_cast<char>(random()); break;
            case 1: bytes[at] = static_cast<char>(bytes[at] ^ 1 << below(8)); break;
            case 2:
                bytes.replace(at, 4, StringWriter().U32(kExtremes[below(std::size(kExtremes))]).GetBytes());
                break;
            case 3: bytes.resize(below(bytes.size())); break;
            default: bytes.insert(at, bytes, below(bytes.size()), below(64)); break;
        }
    }
    return bytes;
}

// After a crash, the data that was being read (`g_bytes`) is written to the file `g_finding`.
std::string g_finding;
std::string g_bytes;

void KeepFinding() {
    std::ofstream(g_finding, std::ios::binary) << g_bytes;
    std::cerr << "The file that did it: " << g_finding << "\n";
}

void OnSignal(int signal) {
    if (signal == SIGPROF) std::cerr << "A reader hangs.\n";
    KeepFinding();
    _exit(1);
}

// Limits the processor time, because on a busy machine any reader may take long.
void SetTimeout(int seconds) {
    const itimerval time{{}, {seconds, 0}};
    setitimer(ITIMER_PROF, &time, nullptr);
}

}  // namespace

std::uint32_t MakeDangerousNumber(std::mt19937& random) {
    return random() % 2 == 0 ? random() : kExtremes[random() % std::size(kExtremes)];
}

void DamageValues(std::span<std::uint8_t> bytes, std::mt19937& random) {
    for (int i = random() % 4; i >= 0 && !bytes.empty(); --i) {
        const std::size_t at = random() % bytes.size();
        const std::uint32_t value = MakeDangerousNumber(random);
        std::memcpy(&bytes[at], &value, std::min(sizeof value, bytes.size() - at));
    }
}

// The first option refuses allocations of more than 256 MB, because no reader needs that much for these small
// files. The second option prevents a crash of the leak checker, which misreads the thread-local memory of
// some libraries.
extern "C" const char* __asan_default_options() {
    return "max_allocation_size_mb=256:intercept_tls_get_addr=0";
}

// UndefinedBehaviorSanitizer doesn't call the death callback. With this option it raises SIGABRT, and
// `OnSignal` saves the file.
extern "C" const char* __ubsan_default_options() { return "abort_on_error=1"; }

int Fuzz(const Prepare& prepare, int argc, char** argv) {
    constexpr int kLongestRead = 10;                         // In seconds.
    const int duration = argc > 1 ? std::atoi(argv[1]) : 0;  // In seconds.
    std::mt19937 random(argc > 2 ? std::atoi(argv[2]) : 1);
    const std::filesystem::path here = std::filesystem::current_path();
    __sanitizer_set_death_callback(KeepFinding);
    for (const int signal : {SIGPROF, SIGABRT}) std::signal(signal, OnSignal);

    // Keeps the damaged files in memory if possible. Then the fuzzer can read ten times as many in the same
    // time.
    if (std::filesystem::exists("/dev/shm")) setenv("TMPDIR", "/dev/shm", 0);
    TempClientFolder folder;
    std::vector<Format> formats = prepare(folder);
    AddFindings(formats);
    const auto read = [&](const Format& format, const std::string& bytes) {
        g_finding = here / ("finding." + format.extension);
        g_bytes = bytes;
        const std::string name = "a_0." + format.extension;
        std::ofstream(platform::ClientFolder() + "/data/" + name, std::ios::binary) << bytes;
        SetTimeout(kLongestRead);
        format.read(name);
        SetTimeout(0);
        TempClientFolder::Errors().clear();
    };
    for (const Format& format : formats) {
        for (const std::string& seed : format.seeds) read(format, seed);
    }
    std::size_t files = 0;
    // The game's own clock may be that of a test.
    for (const std::time_t end = std::time(nullptr) + duration; std::time(nullptr) < end; ++files) {
        const Format& format = formats[files % formats.size()];
        const bool isMade = format.make && files % 5 == 0;
        read(format, isMade ? format.make(random)
                            : DamageBytes(format.seeds[random() % format.seeds.size()], random));
    }
    __sanitizer_set_death_callback(nullptr);
    std::cout << files << " damaged files were read.\n";
    return 0;
}
