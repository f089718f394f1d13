/*
 * Checks that control characters in logged text reach stderr as question marks, while other UTF-8
 * text passes unchanged.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"

namespace velumen {
namespace {

TEST(LogTest, ANameIsNoCommandToTheTerminal) {
  testing::internal::CaptureStderr();
  log::Warning(
      "燈\x1B]0;mine\a \xC2\x9B"
      "2J\r\nend");
  EXPECT_TRUE(testing::internal::GetCapturedStderr().starts_with("warning: 燈?]0;mine? ??2J?\nend  ("));
}

}  // namespace
}  // namespace velumen
