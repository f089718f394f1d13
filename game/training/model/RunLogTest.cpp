/*
 * Feeds messages to the log and compares the texts that come out: when a box of system messages
 * closes, which turns and separators stay, and how a speech is classed. The turn is moved by
 * changing `run` directly, since the log reads it by reference.
 */
#include <gtest/gtest.h>

#include "game/training/model/RunLog.h"

namespace velumen::Ikusei {

namespace {

using testing::ElementsAre;

struct RunLogTest : testing::Test {
  std::vector<std::string> Texts() const {
    std::vector<std::string> texts;
    for (const LogInfo& entry : log.GetLogs())
      texts.push_back(entry.type == LogType::Separator ? "--" : entry.text);
    return texts;
  }

  IkuseiDataStorage run{.currentTurnNo = 1, .currentPartNo = 1};
  RunLog log{run};
};

TEST_F(RunLogTest, ABoxHoldsThreeLinesOfTwentyCharacters) {
  std::string full;
  // This character takes several bytes in UTF-8 but counts as one, so twenty fill a line exactly.
  for (int i = 0; i < 20; ++i) full += "課";
  const std::string sixteen(16, 'b'), seventy(70, 'c');
  // The empty line in the middle is dropped, which leaves three lines, the most that a box takes
  // in.
  log.AddLogSystemMessage(full + "\n\n" + full + "\n" + full, "", false);
  EXPECT_THAT(Texts(), ElementsAre()) << "it is still open";
  log.AddLogSystemMessage("aaaaa", "#f00", true);
  log.AddLogSystemMessage(sixteen, "", false);  // runs into a second line
  log.AddLogSystemMessage("x", "", true);
  // One character stands on the third line, so 71 need 4 lines, 3 of them new, and the box closes.
  // The 70 then take 4 lines in a box of their own.
  log.AddLogSystemMessage(seventy, "", false);
  // It would fit on the last line, but a box of 4 lines is over the limit and closes.
  log.AddLogSystemMessage("y", "", false);
  log.AddLogCharaMessage("hello", "name", false, {}, "");
  EXPECT_THAT(Texts(), ElementsAre(full + "\n" + full + "\n" + full,
                                   "<color=#f00>aaaaa</color>" + sixteen + "\nx", seventy, "y", "hello"));
}

TEST_F(RunLogTest, KeepsTheLastTurnsAndNoIdleSeparators) {
  log.AddLogSeparator();
  log.AddLogEpisodeTitle("kind", "two\nlines");
  log.AddLogSeparator();
  log.AddLogSeparator();
  EXPECT_THAT(Texts(), ElementsAre("kind", "--"));
  EXPECT_EQ(log.GetLogs()[0].text2, "twolines");
  // Turns 2 to 6 are five, which pushes out the entries of turn 1.
  for (run.currentTurnNo = 2; run.currentTurnNo <= 6; ++run.currentTurnNo)
    log.AddLogSystemMessageOneBox(std::to_string(run.currentTurnNo));
  EXPECT_THAT(Texts(), ElementsAre("2", "3", "4", "5", "6"));
}

TEST_F(RunLogTest, ASpeechIsFiledByWhoSpeaks) {
  using enum LogType;
  for (const auto& [name, own, two, type] : {std::tuple("", true, true, Monologue),
                                             {"a", false, false, CharaSpeak},
                                             {"a", true, false, PlayerSpeak},
                                             {"a", false, true, CharaDoubleSpeak},
                                             {"a", true, true, CharaAndPlayerSpeak}}) {
    log.AddLogCharaMessage({.text = {"h", "i"}, .name = name, .isOwn = own, .isDoubleSpeak = two});
    EXPECT_EQ(log.GetLogs().back().type, type);
  }
  EXPECT_EQ(Texts().back(), "hi");
}

}  // namespace

}  // namespace velumen::Ikusei
