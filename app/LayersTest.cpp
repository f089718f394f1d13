#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

#include "engine/base/Root.h"

namespace velumen {
namespace {

using Prefixes = std::vector<std::string>;

/// Tests, showings, walks and their helpers may set up any part of the game.
bool ServesChecks(const std::string& path) {
  return std::ranges::any_of(
      Prefixes{"Test.cpp", "Bench.cpp", "Fuzz.cpp", "Showing.cpp", "Walk.cpp", "/testing/", "/workbench/"},
      [&](const std::string& mark) { return path.find(mark) != std::string::npos; });
}

void ExpectIncludesOnly(const std::string& folder, const Prefixes& allowed, bool checks_too = false) {
  const std::filesystem::path top = FromRoot(folder);
  const std::string directive = "#include \"";
  int includes = 0;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(top)) {
    const std::string path = folder + "/" + entry.path().lexically_relative(top).string();
    if (!(path.ends_with(".h") || path.ends_with(".cpp")) || (!checks_too && ServesChecks(path))) continue;
    std::ifstream file(entry.path());
    for (std::string line; std::getline(file, line);) {
      if (!line.starts_with(directive)) continue;
      ++includes;
      EXPECT_TRUE(
          std::ranges::any_of(allowed, [&](const auto& from) { return line.starts_with(directive + from); }))
          << path << ": " << line;
    }
  }
  EXPECT_GT(includes, 0) << folder;
}

TEST(Layers, TheEngineAndItsTestsKnowNothingOfTheGame) {
  ExpectIncludesOnly("engine", {"engine/"}, /*checks_too=*/true);
}

TEST(Layers, TheGroundFloorKnowsNoFeature) {
  for (const char* folder : {"game/core", "game/data", "game/resources", "game/ui"})
    ExpectIncludesOnly(folder, {"engine/", "game/core/", "game/data/", "game/resources/", "game/ui/"});
}

TEST(Layers, TheGameKnowsNothingOfTheSampleWorld) {
  ExpectIncludesOnly("game", {"engine/", "game/", "generated/"});
}

}  // namespace
}  // namespace velumen
