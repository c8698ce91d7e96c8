// Serves the sample game until it is ended.
#include <cstdio>
#include <cstdlib>

#include "platform/clock.h"
#include "sample/servers/servers.h"

int main() {
    std::srand(static_cast<unsigned>(platform::SecondsSince1970()));
    SampleServers servers;
    if (!servers.Open()) {
        std::fprintf(stderr, "The port %d is taken: does another sample server run?\n",
                     SampleServers::kAccountPort);
        return 1;
    }
    servers.tell = [](const std::string& text) {
        std::puts(text.c_str());
        std::fflush(stdout);
    };
    for (;;) {
        servers.Step();
        platform::SleepMilliseconds(2);
    }
}
