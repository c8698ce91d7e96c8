// Runs the servers of the sample game: `sample_servers [--until-left]`
// With the option, the servers end when the last client has left. They also end if no client connects within
// the first 10 seconds, because the program that started them may have ended early.
#include <cstdio>
#include <cstdlib>
#include <string_view>

#include "platform/clock.h"
#include "sample/servers/servers.h"

int main(int count, char** arguments) {
    const bool endsWhenLeft = count == 2 && arguments[1] == std::string_view("--until-left");
    std::srand(static_cast<unsigned>(platform::SecondsSince1970()));
    SampleServers servers;
    if (!servers.Open()) {
        std::fprintf(stderr, "The port %d is taken: sample servers run already, or another program has it.\n",
                     SampleServers::kAccountPort);
        return 1;
    }
    servers.logEvent = [](const std::string& text) {
        std::puts(text.c_str());
        std::fflush(stdout);
    };
    servers.logEvent("open");
    constexpr std::uint32_t kPatience = 10000;
    const std::uint32_t start = timeGetTime();
    for (bool wasJoined = false;;) {
        servers.Step();
        const bool isAwaited = !wasJoined && timeGetTime() - start < kPatience;
        if (endsWhenLeft && !isAwaited && !servers.HasClients()) return 0;
        wasJoined = wasJoined || servers.HasClients();
        platform::SleepMilliseconds(2);
    }
}
