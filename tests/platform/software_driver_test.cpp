#include "platform/software_driver.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>

#include "platform/graphics.h"
#include "platform/window.h"

using namespace platform;

// The test makes every driver behave like an old one. So the program that is started anew can't create the
// device either. It must report that, instead of starting itself for ever.
TEST(SoftwareDriver, IsTriedOnceIfOpenGlIsTooOld) {
    constexpr char kOpenGlVersion[] = "MESA_GL_VERSION_OVERRIDE", kDriver[] = "LIBGL_ALWAYS_SOFTWARE",
                   kVendor[] = "__GLX_VENDOR_LIBRARY_NAME";
    const auto createDevice = [] {
        AllowSoftwareDriver({"--gtest_filter=SoftwareDriver.*"});
        std::string error;
        const auto window = Window::Create("test", 64, 48, false, &error);
        if (window != nullptr) Graphics::Create(*window, &error);
        return error;
    };
    if (std::getenv(kOpenGlVersion) != nullptr) {
        EXPECT_STREQ(std::getenv(kDriver), "1");
        EXPECT_STREQ(std::getenv(kVendor), "mesa");
        EXPECT_EQ(createDevice(), "OpenGL 3.3 is needed");
        ForgetSoftwareDriver();
        EXPECT_EQ(std::getenv(kDriver), nullptr);
        EXPECT_EQ(std::getenv(kVendor), nullptr);
        return;
    }
    const auto start = [&] {
        unsetenv(kDriver);
        setenv(kOpenGlVersion, "3.1", 1);
        createDevice();
        _exit(1);
    };
    GTEST_FLAG_SET(death_test_style, "threadsafe");  // Runs `start` before any driver is loaded.
    EXPECT_EXIT(start(), testing::ExitedWithCode(0), "The graphics driver lacks OpenGL 3.3");
}
