// Runs one script of a player in a sandbox. The game starts this program, sends requests and gets responses.
// Whatever the script does, it can't harm anything but this process.
#include "core/player_script.h"
#include "core/process_message.h"
#include "platform/sandbox.h"
#include "player_scripts/script_runners.h"

int main() {
    constexpr std::uint32_t kTimeLimit = 1000;  // The processor time for each request, in milliseconds.
    platform::EnterSandbox();
    std::string message;
    if (!platform::ReceiveProcessMessage(message)) return 0;
    ByteReader start(message.data(), message.size());
    const auto kind = start.Get<PlayerScript::Kind>();
    LuaSandbox sandbox(start);
    while (platform::ReceiveProcessMessage(message)) {
        platform::LimitProcessorTime(kTimeLimit);
        const ByteReader question(message.data(), message.size());
        const bool isCompanion = kind == PlayerScript::Kind::Companion;
        platform::SendProcessMessage(isCompanion ? RunCompanionScript(sandbox, question)
                                                 : RunSettingsScript(sandbox, question));
    }
}
