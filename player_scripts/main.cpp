// Runs one script of a player in a sandbox. The game starts this program, sends requests and gets responses.
// Whatever the script does, it can't harm anything but this process.
#include "core/letter.h"
#include "core/player_script.h"
#include "platform/confinement.h"
#include "player_scripts/guests.h"

int main() {
    constexpr std::uint32_t kTimeForAnAnswer = 1000;  // In milliseconds.
    platform::ConfineThisProcess();
    std::string letter;
    if (!platform::ReceiveLetter(letter)) return 0;
    ByteReader start(letter.data(), letter.size());
    const auto kind = start.Get<PlayerScript::Kind>();
    LuaRoom room(start);
    while (platform::ReceiveLetter(letter)) {
        platform::LimitProcessorTime(kTimeForAnAnswer);
        const ByteReader question(letter.data(), letter.size());
        const bool isCompanion = kind == PlayerScript::Kind::Companion;
        platform::SendLetter(isCompanion ? ThinkAsCompanion(room, question) : RunSettings(room, question));
    }
}
