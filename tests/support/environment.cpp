// Lets every test program run without a display and a sound device, even if it is started by hand.
#include <cstdlib>
#include <utility>

namespace {

const bool g_isPrepared = [] {
    for (const auto& [name, value] :
         {std::pair{"SDL_VIDEODRIVER", "offscreen"},
          {"ALSOFT_DRIVERS", "null"},
          // The software renderer draws on the test's own thread. The other cores are busy with other tests.
          {"LP_NUM_THREADS", "0"},
          // Without this, SDL turns SIGTERM into an event, and the signal couldn't end a test that hangs.
          {"SDL_NO_SIGNAL_HANDLERS", "1"}})
        setenv(name, value, 1);
    // Some regional editions choose their texts by the language of the system. Without these variables, they
    // choose English, so the tests have the same results on every computer.
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) unsetenv(name);
    return true;
}();

}  // namespace

// The graphics driver, the font libraries and SDL keep memory until the process ends. It isn't reported as
// leaked.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libfontconfig\nleak:libpango\nleak:libcairo\nleak:libglib\nleak:libSDL2\nleak:swrast_dri\n"
           "leak:libgallium\nleak:libLLVM\nleak:libEGL\nleak:libGL\nleak:libepoxy\nleak:libopenal\nleak:"
           "libdbus\nleak:libSDL3\n";
}
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }

// The leak checker misreads the thread-local memory of a library if it begins at the start of a page, and
// then crashes on an invalid address. The first option prevents that.
// Freed memory isn't reused at once, so that the address checker notices if it is still used. The second
// option limits this memory to 8 MB, which is enough to find most mistakes. With more, the tests would spend
// most of their time on new memory pages.
// The function is weak so that a program can replace it by its own options.
extern "C" __attribute__((weak)) const char* __asan_default_options() {
    return "intercept_tls_get_addr=0:quarantine_size_mb=8";
}
