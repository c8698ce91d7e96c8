#include "core/error_msg.h"

#include <gtest/gtest.h>

#include "core/service.h"

// File names and the program's own texts are Korean even if the service uses another code page.
TEST(ErrorMsg, IsReadableInEveryService) {
    g_codePage = 1252;
    testing::internal::CaptureStderr();
    ErrorMsg("가.bmp");
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "Error: \xea\xb0\x80.bmp\n");
    g_codePage = 949;
}
