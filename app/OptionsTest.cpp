/*
 * Checks how command lines are read and how patterns become names, and that warnings reach a
 * terminal whose messages are turned off.
 */
#include <gtest/gtest.h>

#include "app/Options.h"
#include "engine/base/Log.h"
#include "engine/base/Terminal.h"

namespace velumen {
namespace {

// Parse wants writable characters, so the words are taken by value and live until it returns;
// Options keeps strings of its own.
Options Parsed(std::vector<std::string> words) {
  std::vector<char*> arguments;
  for (std::string& word : words) arguments.push_back(word.data());
  return Options::Parse(arguments);
}

TEST(OptionsTest, HelpIsNoErrorAndTheLastOfManyNamesIsAFolder) {
  EXPECT_TRUE(Parsed({"--look", "--help"}).help);
  EXPECT_EQ(Parsed({"--look", "Home", "out.png"}).picture, "out.png");
  const Options many = Parsed({"--look", "Home*", "Title", "out"});
  EXPECT_EQ(many.folder, "out");
  EXPECT_THAT(many.NamesAmong({"Home", "HomeMenu", "Shop"}),
              testing::ElementsAre("Home", "HomeMenu", "Title"));
}

TEST(OptionsTest, AQuietTerminalStillGetsWarnings) {
  testing::internal::CaptureStderr();
  log::PrintMessages(false);
  log::Message("chatter");
  log::Warning("trouble");
  // Turned on again before the check, for the tests that follow in this process. As "chatter" came
  // first, StartsWith also proves that it was held back.
  log::PrintMessages(true);
  EXPECT_THAT(testing::internal::GetCapturedStderr(), testing::StartsWith("warning: trouble"));
}

}  // namespace
}  // namespace velumen
