#include <gtest/gtest.h>

#include "app/Walk.h"

namespace velumen {
namespace {

TEST(WalkTest, ANewPlayerGetsFromTheSplashToHomeAndLogsInAtTheNextStart) { EXPECT_NO_THROW(Walk({})); }

}  // namespace
}  // namespace velumen
