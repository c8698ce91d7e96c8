// The sandbox for the programs that `ChildProcess` starts, and the functions with which such a program
// receives and sends messages.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace platform {

// Puts this process into a sandbox. Whatever code runs in it from now on, the process can only compute and
// exchange messages. It can't use files, connections or other processes. It ends together with the process
// that started it. If the system has no sandbox, the process ends at once.
void EnterSandbox();

// Ends this process as soon as it has used `milliseconds` of processor time from now on. Waiting doesn't
// count.
void LimitProcessorTime(std::uint32_t milliseconds);

// Waits for the next message. Returns false if the other process is gone.
bool ReceiveProcessMessage(std::string& message);
bool SendProcessMessage(std::string_view message);

}  // namespace platform
