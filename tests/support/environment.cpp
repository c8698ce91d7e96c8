// Every test program runs without a display and a sound card, also when it is started by hand.
#include <cstdlib>
#include <utility>

namespace {

const bool g_isPrepared = [] {
    for (const auto& [name, value] :
         {std::pair{"SDL_VIDEODRIVER", "offscreen"},
          {"ALSOFT_DRIVERS", "null"},
          // Pictures are drawn by the test's own thread: its neighbours need the others.
          {"LP_NUM_THREADS", "0"},
          // SIGTERM ends a test that hangs, instead of becoming an event.
          {"SDL_NO_SIGNAL_HANDLERS", "1"}})
        setenv(name, value, 1);
    // The player's language chooses the service: the tests' player has none.
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) unsetenv(name);
    return true;
}();

}  // namespace

// What the graphics driver, the font libraries and SDL keep until the process ends.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libfontconfig\nleak:libpango\nleak:libcairo\nleak:libglib\nleak:libSDL2\nleak:swrast_dri\n"
           "leak:libgallium\nleak:libLLVM\nleak:libEGL\nleak:libGL\nleak:libepoxy\nleak:libopenal\nleak:"
           "libdbus\n";
}
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }

// The leak checker takes a library's thread-local block for one with a header where it lies at the start of a
// page, and reads a wild address there. Freed memory is kept from new use for 8 MB only, which still shows
// who uses it: with more, most of the time goes into fresh pages. (Weak: a program may have options of its
// own.)
extern "C" __attribute__((weak)) const char* __asan_default_options() {
    return "intercept_tls_get_addr=0:quarantine_size_mb=8";
}
