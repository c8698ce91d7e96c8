#include "platform/software_driver.h"

#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <optional>

namespace platform {

namespace {

// Makes Mesa's drivers draw on the processor. Other drivers ignore this variable.
constexpr char kVariable[] = "LIBGL_ALWAYS_SOFTWARE";
constexpr char kVendor[] = "__GLX_VENDOR_LIBRARY_NAME";  // The vendor whose driver is loaded on X11.
// Set if this program has set the variables above, and not the user.
constexpr char kSetByGame[] = "VEXHOLME_SOFTWARE_DRIVER";

std::optional<std::vector<std::string>> g_options;

}  // namespace

void AllowSoftwareDriver(const std::vector<std::string>& options) { g_options = options; }

void RestartWithSoftwareDriver() {
    if (!g_options || std::getenv(kVariable) != nullptr) return;
    std::fputs(
        "The graphics driver lacks OpenGL 3.3. So the processor draws the picture, which may be slow.\n",
        stderr);
    // Starting "/proc/self/exe" itself would change the name of the process to "exe".
    std::error_code error;
    std::string program = std::filesystem::read_symlink("/proc/self/exe", error);
    std::vector<char*> arguments{program.data()};
    for (std::string& option : *g_options) arguments.push_back(option.data());
    arguments.push_back(nullptr);
    setenv(kVariable, "1", 1);
    setenv(kVendor, "mesa", 1);
    setenv(kSetByGame, "1", 1);
    execv(program.c_str(), arguments.data());
}

void ForgetSoftwareDriver() {
    if (std::getenv(kSetByGame) == nullptr) return;
    unsetenv(kVariable);
    unsetenv(kVendor);
}

}  // namespace platform
