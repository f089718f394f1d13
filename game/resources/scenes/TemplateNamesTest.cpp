/*
 * Searches the game's source text for names in known calls and constants and expects a template
 * for each one. A name given to LoadScene must have a template with Scene at its end. Names that
 * are put together at run time do not stand in the text as a whole and are not checked.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <set>

#include "engine/base/Root.h"
#include "engine/draw/Image.h"
#include "engine/storage/Files.h"
#include "engine/templates/Template.h"
#include "engine/templates/Templates.h"
#include "engine/testing/EngineFixture.h"

namespace velumen {
namespace {

using TemplateNamesTest = EngineFixture;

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
  // Each search goes on behind the name's beginning, so it ends with the text, and the set holds a
  // repeated name once.
  for (std::size_t at = code.find(opening); at != std::string::npos; at = code.find(opening, at)) {
    at += opening.size();
    names.insert(code.substr(at, code.find('"', at) - at));
  }
  return names;
}

TEST_F(TemplateNamesTest, WhatTheCodeAsksForByNameIsThere) {
  const std::string code = CodeOfTheGame();
  for (const char* opening : {"OpenHomeWindow(\"", "kTemplate[] = \""}) {
    for (const std::string& name : NamesAfter(code, opening))
      EXPECT_TRUE(Service<Templates>().FindFile(name)) << name;
  }
  for (const std::string& name : NamesAfter(code, "LoadScene(\""))
    EXPECT_TRUE(Service<Templates>().FindFile(name + "Scene")) << name;
}

TEST_F(TemplateNamesTest, AWrongRootIsAnError) {
  // The root is a plain Object, so asking for an Image on it must give nothing and log why.
  Service<Templates>().Define("Bare", "<Object/>");
  EXPECT_FALSE(Instantiate<Image>("Bare", scene));
  EXPECT_THAT(TakeErrors(), testing::HasSubstr("no Image"));
}

}  // namespace
}  // namespace velumen
