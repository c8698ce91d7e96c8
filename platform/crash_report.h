// What the program leaves when it breaks: a short report in a file, and a word to the player.
#pragma once

#include <string>

namespace platform {

// From now on a crash writes the report, below the client folder or, where that can't be written, beside the
// settings. It starts the program anew with this option and the path of the report, if there is one, to tell
// the player (empty: nothing does). Then it ends as it would have. Signals that somebody else takes, as the
// sanitizers do, are left alone. The report begins with the commit that the program was built from. False
// when the system refuses.
bool InstallCrashHandler(const std::string& reportFile, const std::string& tellOption,
                         const std::string& commit);
void RemoveCrashHandler();

}  // namespace platform
