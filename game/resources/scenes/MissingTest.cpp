/*
 * Holds the game's source text against the templates and the list of missing ones, in both
 * directions. The source is read into one string and searched for quoted names, so a name put
 * together at run time is not found. A listed template must not exist yet and must still be quoted
 * somewhere. A name behind one of the known openings goes to IsBuilt, whose logged errors are
 * collected at the end.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <set>

#include "engine/base/Root.h"
#include "engine/draw/Image.h"
#include "engine/storage/Files.h"
#include "engine/templates/Template.h"
#include "engine/templates/Templates.h"
#include "engine/testing/EngineFixture.h"
#include "game/resources/scenes/Missing.h"

namespace velumen {
namespace {

using MissingTest = EngineFixture;

/// The game's code without its tests and showings, as one text.
std::string CodeOfTheGame() {
  std::string code;
  for (const auto& file : std::filesystem::recursive_directory_iterator(FromRoot("game"))) {
    const std::string path = file.path();
    const bool is_code = path.ends_with(".cpp") || path.ends_with(".h");
    if (is_code && !path.ends_with("Test.cpp") && !path.ends_with("Showing.cpp"))
      code += ReadFileNow(path).value();
  }
  return code;
}

std::set<std::string> NamesAfter(const std::string& code, const std::string& opening) {
  std::set<std::string> names;
  // In LoadScene("Home") the position moves past the opening to the H, and the name ends before
  // the next quote: Home.
  for (std::size_t at = code.find(opening); at != std::string::npos; at = code.find(opening, at)) {
    at += opening.size();
    names.insert(code.substr(at, code.find('"', at) - at));
  }
  return names;
}

TEST_F(MissingTest, WhatIsListedIsAskedForAndNotBuilt) {
  const std::string code = CodeOfTheGame();
  const auto is_named = [&](const std::string& name) { return code.find('"' + name + '"') != code.npos; };
  std::error_code nothing_is_missing;
  // With the error code, a folder that does not exist gives an empty loop instead of an exception.
  for (const auto& file : std::filesystem::directory_iterator(FromRoot(kMissingFolder), nothing_is_missing)) {
    const std::string name = file.path().filename();
    EXPECT_FALSE(Service<Templates>().FindFile(name)) << "it is built: remove " << file.path();
    // Scenes are listed with their suffix but asked for without it, so "Home" in the code accounts
    // for HomeScene.
    EXPECT_TRUE(is_named(name) || (name.ends_with("Scene") && is_named(name.substr(0, name.rfind("Scene")))))
        << "nobody asks for it: remove " << file.path();
  }
}

// Names that stand in tables or constants are checked when they are asked for.
TEST_F(MissingTest, WhatIsAskedForIsBuiltOrListed) {
  const std::string code = CodeOfTheGame();
  for (const char* opening : {"HasFeature(\"", "MakeFeature(\"", "OpenHomeWindow(\"", "kTemplate[] = \""}) {
    // The result does not matter here: a listed name gives false, too. Only the logged error
    // counts.
    for (const std::string& name : NamesAfter(code, opening)) IsBuilt(name);
  }
  for (const char* opening : {"HasScene(\"", "LoadScene(\""}) {
    for (const std::string& name : NamesAfter(code, opening)) IsBuilt(name + "Scene");
  }
  EXPECT_EQ(TakeErrors(), "");
}

TEST_F(MissingTest, AWrongNameAndAWrongRootAreErrors) {
  EXPECT_FALSE(IsBuilt("OptoinWindow"));
  EXPECT_THAT(TakeErrors(), testing::HasSubstr("OptoinWindow"));
  Service<Templates>().Define("Bare", "<Object/>");
  EXPECT_FALSE(Instantiate<Image>("Bare", scene));
  EXPECT_THAT(TakeErrors(), testing::HasSubstr("no Image"));
}

}  // namespace
}  // namespace velumen
