#include "client/client.h"
#include "core/error_msg.h"
#include "platform/crash_report.h"

namespace {

constexpr char kReportFile[] = "crash.txt";
constexpr char kTellOfCrash[] = "/crashed";  // the only option of a program that tells how another one ended

}  // namespace

// The working folder is the client folder: archives, data and configuration.
int main(int count, char** arguments) {
    const std::vector<std::string> options(arguments + 1, arguments + count);
    if (options == std::vector<std::string>{kTellOfCrash}) {
        ErrorMsg(std::string("The game ended because of an error. The file ") + kReportFile +
                 " in its folder tells where it happened.");
        return 0;
    }
    if (!platform::InstallCrashHandler(kReportFile, kTellOfCrash)) {
        ErrorMsg("minidump install fail");
        return 1;
    }
    CClient client;
    const bool isStarted = client.Start(options);
    if (isStarted) client.Run();
    client.End();
    platform::RemoveCrashHandler();
    return isStarted ? 0 : 1;
}
