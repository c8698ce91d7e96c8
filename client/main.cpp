#include <cstring>

#include "client/client.h"
#include "core/error_msg.h"
#include "platform/crash_report.h"
#include "platform/files.h"
#include "platform/software_driver.h"

namespace {

constexpr char kReportFile[] = "crash.txt";
// With this option, the program only tells the player that the game has crashed. The path of the crash report
// follows.
constexpr char kShowCrashOption[] = "/crashed";

void ShowCrashReport(const std::string& report) {
    std::string text = "The game ended because of an error.";
    if (!report.empty()) text += " This file tells where it happened: " + platform::NameFromUtf8(report);
    ErrorMsg(text);
}

}  // namespace

// Must be started in the client folder, which holds the archives, the data and the configuration.
int main(int count, char** arguments) {
    const std::vector<std::string> options(arguments + 1, arguments + count);
    // Overwrites the command line. It contains the launcher's token, and the system shows it to all users of
    // the machine.
    for (int i = 1; i < count; ++i) std::memset(arguments[i], 0, std::strlen(arguments[i]));
    if (!options.empty() && options.front() == kShowCrashOption) {
        ShowCrashReport(options.size() > 1 ? options[1] : "");
        return 0;
    }
    if (!platform::InstallCrashHandler(kReportFile, kShowCrashOption, COMMIT)) {
        ErrorMsg("minidump install fail");
        return 1;
    }
    platform::AllowSoftwareDriver(options);
    CClient client;
    const bool isStarted = client.Start(options);
    if (isStarted) client.Run();
    client.Shutdown();
    platform::RemoveCrashHandler();
    return isStarted ? 0 : 1;
}
