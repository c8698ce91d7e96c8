#include "core/error_msg.h"

#include <gtest/gtest.h>

#include "core/service.h"

// Error messages contain file names, and these are in Korean (code page 949) in all countries. So they
// mustn't be read with the code page of the country's own texts.
TEST(ErrorMsg, IsReadableInEveryService) {
    g_codePage = 1252;
    testing::internal::CaptureStderr();
    ErrorMsg("가.bmp");
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "Error: \xea\xb0\x80.bmp\n");
    g_codePage = 949;
}
