/*
 * Checks the page rules directly and plays the book through simulated touches against a test
 * server. EnterBook ends the tutorial first, then loads the scene and lets the opening run out
 * before a test touches anything. Tests that need other server answers or failures set them
 * themselves.
 */
#include "engine/testing/Player.h"
#include "game/core/endpoints/HouseEndpoints.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/house/BookInfo.h"
#include "game/house/book/BookRules.h"
#include "game/house/testing/HouseFixture.h"
#include "game/resources/scenes/SceneManager.h"

namespace velumen {
namespace {

class SageBookTest : public HouseFixture {
 protected:
  void EnterBook() {
    Prepare();
    TutorialUtil::EndKobetsuTutorial(KobetsuType::SageBook);
    SceneManager::Instance()->LoadScene("SageBook");
    SceneAfterChange();
    engine.Play(4, 0.1);
  }
  static std::string NameOnPage(int page) { return TextOf(player::Find("nameLine" + std::to_string(page))); }
  static std::vector<int> TextsOn(BookPlace place) {
    std::vector<int> ids;
    for (const BookEntry& entry : EntriesOf(place)) ids.push_back(ToInt(entry.row.id));
    return ids;
  }
};

TEST(BookPlace, TurnsFromTheFirstWizardToTheLastAndNoFurther) {
  EXPECT_FALSE((BookPlace{CharaId{1}, 0}.Turned(-1)));
  EXPECT_EQ((BookPlace{CharaId{4}, 1}.Turned(1)), (BookPlace{CharaId{5}, 0}));
  EXPECT_EQ((BookPlace{CharaId{5}, 0}.Turned(-1)), (BookPlace{CharaId{4}, 1}));
  EXPECT_FALSE((BookPlace{CharaId{21}, 1}.Turned(1)));
}

TEST_F(SageBookTest, SixNotesGoThreeToAPageAndProgressIsCappedOnlyOnNotes) {
  Prepare();
  // Five slot texts and three notes stand on the first page, four texts and three notes on the
  // second.
  EXPECT_EQ(TextsOn({CharaId{1}, 0}), (std::vector{101, 102, 103, 104, 106, 111, 112, 113}));
  EXPECT_EQ(TextsOn({CharaId{1}, 1}), (std::vector{105, 107, 108, 109, 114, 115, 116}));
  PostAndWait(SageBookInfoAPI());
  // Text 111 has several rows and is capped at its goal; 101 has one row and shows 3 of 1.
  EXPECT_NE(ConditionOf(BookTextId{111}).status.find("10/10"), std::string::npos);
  EXPECT_NE(ConditionOf(BookTextId{101}).status.find("3/1"), std::string::npos);
  EXPECT_EQ(ConditionOf(BookTextId{-5}).status, "");
}

TEST_F(SageBookTest, AStickyNoteIsSentOnceHoweverOftenItIsTapped) {
  EnterBook();
  // Kept as a point, so the second tap does not depend on the note still being found.
  const Vec2 note = player::PointOf(player::Find("readySlip"));
  player::TapAt(note);
  Play(0.9);
  player::TapAt(note);
  Play(1);
  EXPECT_EQ(server.Requests("game/openSageBookText").size(), 1u);
  EXPECT_TRUE(DataManager::book_info().CheckOpened(103));
  EXPECT_FALSE(player::CanTouch("readySlip"));
}

TEST_F(SageBookTest, AStickyNoteStaysAfterARefusalAndOpensAfterALostAnswer) {
  EnterBook();
  // Text 103 must stay closed until the dialog is answered. The second round taps the same note,
  // which shows that it survived the refusal.
  for (const Failure::How how : {Failure::Status, Failure::BreakOff}) {
    server.Fail({.how = how, .path = "game/openSageBookText", .code = 10036});
    TapSoon("readySlip");
    ASSERT_TRUE(PlayUntil([this] { return DialogCount() > 0; }));
    EXPECT_FALSE(DataManager::book_info().CheckOpened(103));
    Play(0.4);
    PressDialog(Dialog().errorNum == "1008" ? 2 : 1);
  }
  // No tap follows here, so the button pressed last has to bring the text open.
  EXPECT_TRUE(PlayUntil([] { return DataManager::book_info().CheckOpened(103); }));
}

TEST_F(SageBookTest, ANoteThatWasOpenedCanBeReadLarge) {
  Prepare();
  server.Serve("game/sageBookInfo", R"({"status": 0, "can_open_text_ids": [111]})");
  server.Serve("game/openSageBookText", R"({"status": 0, "opened_text_ids": [111]})");
  EnterBook();
  player::Tap("readyNote");
  // Outlasts the second for which OpenInfo blocks touches.
  Play(1.7);
  Tap("notePaper");
  EXPECT_EQ(TextOf(player::Find("paper/body")), NoteOf(BookTextId{111})->body);
}

TEST_F(SageBookTest, ASlideToTheLeftTurnsOnAlsoFromANoteAndNothingIsTappedMeanwhile) {
  EnterBook();
  const std::string first = NameOnPage(0);
  const Vec2 other_icon = player::PointOf(player::Find("icon3"));
  player::Drag("readySlip", {-250, 20}, 0.1);
  // Falls while the page turns; had it counted, the name compared below would be another's.
  player::TapAt(other_icon);
  Play(0.6);
  EXPECT_EQ(NameOnPage(1), first);
  EXPECT_TRUE(server.Requests("game/openSageBookText").empty());
  // Turns from the second page to the next character, hence another name.
  player::Tap("arrow1");
  Play(0.6);
  EXPECT_NE(NameOnPage(0), first);
}

}  // namespace

}  // namespace velumen
