/*
 * Reads the sources as text and checks which folders include from which, so that a forbidden
 * dependency fails like any other test. EachInclude walks a folder and hands each quoted include
 * to a callback. ExpectIncludesOnly holds these against allowed prefixes, while the last test
 * gathers them in a map to find features that include each other.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Root.h"

namespace velumen {
namespace {

using Prefixes = std::vector<std::string>;

/// Tests, showings, walks and their helpers may set up any part of the game.
bool ServesChecks(const std::string& path) {
  // A mark may stand anywhere in the path. The slashes around the folder marks keep them from
  // fitting a mere part of a folder's name.
  return std::ranges::any_of(
      Prefixes{"Test.cpp", "Bench.cpp", "Fuzz.cpp", "Showing.cpp", "Walk.cpp", "/testing/", "/workbench/"},
      [&](const std::string& mark) { return path.find(mark) != std::string::npos; });
}

/// Calls `see` with each file below the folder and what it includes of this project.
template <class See>
void EachInclude(const std::filesystem::path& folder, bool checks_too, See see) {
  const std::filesystem::path top = FromRoot(folder.string());
  const std::string directive = "#include \"";
  int includes = 0;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(top)) {
    // Rebuilt from the project's root, as in "game/home/testing/HomeFixture.h", so that it can be
    // compared with what the includes say.
    const std::string path = (folder / entry.path().lexically_relative(top)).string();
    if (!(path.ends_with(".h") || path.ends_with(".cpp")) || (!checks_too && ServesChecks(path))) continue;
    std::ifstream file(entry.path());
    for (std::string line; std::getline(file, line);) {
      if (!line.starts_with(directive)) continue;
      ++includes;
      // The closing quote stays on the included path. Callers look only at how it begins, so it
      // does not matter to them.
      see(path, line.substr(directive.size()));
    }
  }
  // Without this, a folder in which nothing was found would pass.
  EXPECT_GT(includes, 0) << folder;
}

void ExpectIncludesOnly(const std::string& folder, const Prefixes& allowed, bool checks_too = false) {
  EachInclude(folder, checks_too, [&](const std::string& path, const std::string& included) {
    EXPECT_TRUE(std::ranges::any_of(allowed, [&](const auto& from) { return included.starts_with(from); }))
        << path << ": " << included;
  });
}

TEST(Layers, TheEngineAndItsTestsKnowNothingOfTheGame) {
  ExpectIncludesOnly("engine", {"engine/"}, /*checks_too=*/true);
}

const Prefixes kGroundFloor{"game/core/", "game/data/", "game/resources/", "game/ui/"};

TEST(Layers, TheGroundFloorKnowsNoFeature) {
  Prefixes allowed = kGroundFloor;
  allowed.push_back("engine/");
  for (const std::string& folder : kGroundFloor) ExpectIncludesOnly(folder, allowed);
}

TEST(Layers, TheGameKnowsNothingOfTheSampleWorld) {
  ExpectIncludesOnly("game", {"engine/", "game/", "generated/"});
}

TEST(Layers, NoTwoFeaturesIncludeEachOther) {
  // Cuts after the second slash: "game/home/testing/HomeFixture.h" gives "game/home/". For a file
  // right under game/ there is none, npos + 1 wraps to 0, and the feature is an empty string.
  const auto feature = [](const std::string& file) { return file.substr(0, file.find('/', 5) + 1); };
  std::map<std::pair<std::string, std::string>, std::string> includes;
  EachInclude("game", /*checks_too=*/false, [&](const std::string& path, const std::string& included) {
    if (included.starts_with("game/") && feature(path) != feature(included))
      includes.emplace(std::pair(feature(path), feature(included)), path + ": " + included);
  });
  for (const auto& [pair, include] : includes) {
    // Each pair keeps the first include found for it, which is enough for the message. If a
    // feature and the ground floor include each other, only the feature's side fails here. The
    // message is built only on failure, when `back` is a real entry.
    const auto back = includes.find({pair.second, pair.first});
    const bool on_ground_floor = std::ranges::count(kGroundFloor, pair.first) > 0;
    EXPECT_TRUE(on_ground_floor || back == includes.end()) << include << "\n" << back->second;
  }
}

}  // namespace
}  // namespace velumen
