// The other side of a `ChildProcess`: what such a program does to harm nobody, and how it gets and sends
// letters.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace platform {

// From here on this process can think and exchange letters, and nothing else, whatever code runs in it: the
// system refuses it files, connections and other processes. It ends when the one that started it does, and
// at once where the system can't do this.
void ConfineThisProcess();

// This process ends when it has worked so long from here on, whatever it does. Waiting doesn't count.
void LimitProcessorTime(std::uint32_t milliseconds);

bool ReceiveLetter(std::string& letter);  // waits for it; false when nobody is there any more
bool SendLetter(std::string_view letter);

}  // namespace platform
