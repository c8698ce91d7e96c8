// The other side of a `ChildProcess`: what such a program does to harm nobody, and how it gets and sends
// letters.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace platform {

// From here on this process opens and writes no file and starts no other. It ends when the one that started
// it does.
void ConfineThisProcess();

// This process ends when it has worked so long from here on, whatever it does. Waiting doesn't count.
void LimitProcessorTime(std::uint32_t milliseconds);

bool ReceiveLetter(std::string& letter);  // waits for it; false when nobody is there any more
bool SendLetter(std::string_view letter);

}  // namespace platform
