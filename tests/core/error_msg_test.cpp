#include "core/error_msg.h"

#include <gtest/gtest.h>

#include "core/service.h"

// Error messages contain file names, which are always in Korean (code page 949). So they mustn't be decoded
// with the code page of the regional edition.
TEST(ErrorMsg, IsReadableInEveryService) {
    g_codePage = 1252;
    testing::internal::CaptureStderr();
    ErrorMsg("가.bmp");
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "Error: \xea\xb0\x80.bmp\n");
    g_codePage = 949;
}
