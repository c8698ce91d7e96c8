// Writes a short report if the program crashes, and informs the player.
#pragma once

#include <string>

namespace platform {

// Installs the signal handlers that write the report. The report begins with the commit from which the
// program was built. It is written below the client folder or, if that isn't possible, beside the settings.
// Then the handler starts the program again with `viewerOption` and the path of the report (if there is one),
// to inform the player. An empty `viewerOption` prevents that. In the end, the program terminates as it would
// have without the handler.
// Signals that already have a handler, such as those of the sanitizers, are left alone. Returns false if the
// system refuses.
bool InstallCrashHandler(const std::string& reportFile, const std::string& viewerOption,
                         const std::string& commit);
void RemoveCrashHandler();

}  // namespace platform
