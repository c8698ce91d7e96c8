#include "platform/crash_report.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <csignal>
#include <cstdlib>

#include "platform/clock.h"
#include "platform/settings.h"
#include "tests/support/temp_folder.h"

namespace {

constexpr int kCrashLine = __LINE__ + 1;
[[noreturn]] void Crash() { __builtin_trap(); }
// The call is the last instruction, so its return address is already in the next function.
constexpr int kCallLine = __LINE__ + 1;
[[noreturn]] void CallCrash() { Crash(); }

}  // namespace

TEST(CrashReport, IsWrittenAndThePlayerInformed) {
    const TempFolder folder;
    // The crash handler starts this test program again, to inform the player. With these options, it only
    // writes a list of its tests into a file. The file proves that it was started.
    const std::string options = "--gtest_list_tests\n--gtest_output=xml:" + folder.Path() + "/told.xml\n";
    platform::WriteWholeFile("options", options);
    // Checks that the file was written. Without these options, the program would run all tests, and so start
    // itself again and again.
    const auto written = platform::ReadWholeFile("options");
    ASSERT_TRUE(written && std::string(written->begin(), written->end()) == options);
    const std::string tell = "--gtest_flagfile=" + folder.Path() + "/options";
    const auto crash = [&] {
        if (platform::InstallCrashHandler("crash.txt", tell, "1a2b3c")) CallCrash();
    };
    // The signal of a trap depends on the processor.
    const auto isTrap = [](int status) {
        return testing::KilledBySignal(SIGILL)(status) || testing::KilledBySignal(SIGTRAP)(status);
    };
    EXPECT_EXIT(crash(), isTrap, "");

    const auto report = platform::ReadWholeFile("crash.txt");
    ASSERT_TRUE(report);
    const std::string text(report->begin(), report->end());
    EXPECT_EQ(text.find("Built from 1a2b3c\n"), 0u);
    EXPECT_NE(text.find("it came upon an instruction that"), text.npos);
    const std::string program = "/proc/" + std::to_string(getpid()) + "/exe";
    const std::string convert = "cd " + folder.Path() + " && addr2line -e " + program + " <crash.txt >lines";
    EXPECT_EQ(std::system(convert.c_str()), 0);
    const auto converted = platform::ReadWholeFile("lines");
    ASSERT_TRUE(converted);
    const std::string lines(converted->begin(), converted->end());
    for (const int line : {kCrashLine, kCallLine}) {
        const std::string place = "crash_report_test.cpp:" + std::to_string(line);
        EXPECT_NE(lines.find(place), lines.npos) << place << " isn't among these lines:\n" << lines << text;
    }
    for (int i = 0; i < 20000 && !platform::FileOrFolderExists("told.xml"); ++i)
        platform::SleepMilliseconds(1);
    EXPECT_TRUE(platform::FileOrFolderExists("told.xml"));
}

TEST(CrashReport, GoesToTheSettingsFolderIfTheClientFolderFails) {
    const TempFolder folder;
    std::filesystem::create_directory(folder.Path() + "/crash.txt");
    const auto crash = [&] {
        setenv("XDG_CONFIG_HOME", folder.Path().c_str(), 1);
        std::filesystem::create_directory(std::filesystem::path(platform::UserSettingsPath()).parent_path());
        if (platform::InstallCrashHandler("crash.txt", {}, {})) std::abort();
    };
    EXPECT_EXIT(crash(), testing::KilledBySignal(SIGABRT), "");
    EXPECT_TRUE(platform::FileOrFolderExists("vexholme\\crash.txt"));
}
