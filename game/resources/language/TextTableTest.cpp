/*
 * Feeds small tables written in place to TextTable, and checks the finished texts as well as which
 * lines are skipped and which end the reading.
 */
#include <gtest/gtest.h>

#include "engine/testing/EngineFixture.h"
#include "game/resources/language/TextTable.h"

namespace velumen {
namespace {

using testing::HasSubstr;
using testing::Pointee;
using TextTableTest = EngineFixture;

TEST_F(TextTableTest, ReadsQuotesColoursAndLineFeeds) {
  // The header has the form of a proper text, so finding it would show that the first line was not
  // dropped. Some lines end in \r\n and others in \n, and both must give the same result.
  const TextTable table(R"("HEADER","skipped")"
                        "\r\n"
                        R"("A","say ""hi""\nnow"
"K","x","y"
"EMPTY",""
"RED","<red_color_format>5<end_color_format><ikusei.feeling_notice_color_format>")"
                        "\r\n");
  EXPECT_FALSE(table.Find("HEADER"));
  EXPECT_THAT(table.Find("A"), Pointee(std::string("say \"hi\"\nnow")));
  EXPECT_THAT(table.Find("K"), Pointee(std::string("x\",\"y")));
  EXPECT_THAT(table.Find("EMPTY"), Pointee(std::string()));
  // One macro takes its tag from the shared colours and the other from the table's own list.
  EXPECT_THAT(table.Find("RED"), Pointee(std::string("<color=#ff1568>5</color><color=#0c83bb>")));
}

TEST_F(TextTableTest, ABadLineIsSkippedAndABadKeyEndsTheReading) {
  // The flag says whether the line after the bad one is still read. "CUT" stops right after its
  // separator, and the third line starts with it.
  const std::pair<std::string, bool> cases[] = {{"no separator", true},
                                                {R"("CUT",")", true},
                                                {R"(",")", true},
                                                {R"("A","again")", false},
                                                {R"("B","<mauve_color_format>")", false}};
  for (const auto& [line, goes_on] : cases) {
    const TextTable table("header\n\"A\",\"first\"\n" + line + "\n\"Z\",\"last\"");
    // Holds in each case, also where the bad line gives "A" a second text.
    EXPECT_THAT(table.Find("A"), Pointee(std::string("first")));
    EXPECT_EQ(table.Find("Z") != nullptr, goes_on) << line;
    EXPECT_THAT(TakeErrors(), HasSubstr("table")) << line;
  }
}

}  // namespace
}  // namespace velumen
