/*
 * Walks through the registration as a player would, by typing and pressing buttons, and compares
 * the summary, the dialogs and the request that reaches the server. The fixture opens the title
 * and accepts the terms, so its tests begin at the window for the names. The word list is tested
 * apart from the title, with a list of its own.
 */
#include "engine/assets/BuiltIn.h"
#include "engine/controls/Dropdown.h"
#include "game/core/preferences/Preferences.h"
#include "game/resources/language/Localized.h"
#include "game/title/testing/TitleFixture.h"
#include "game/ui/text/WordChecker.h"

namespace velumen {
namespace {

class RegistrationTest : public TitleFixture {
 protected:
  void SetUp() override {
    OpenTitle();
    AcceptTerms();
  }
  static Ref<Dropdown> List(const char* name) { return player::Find(name)->Find<Dropdown>(); }
};

TEST_F(RegistrationTest, SignsUpWithWhatWasToldAndDoesNotLogIn) {
  // Exactly at the limits: five characters for a name and, below, twelve for the nickname.
  Type("seiInput", "一二三四五");
  Type("meiInput", "Ann");
  Type("nicknameInput", "123456789012");
  // Values count from 0, so 1 and 28 are the 29th of February. The month must be set first, or the
  // days would follow another month.
  List("month")->SetValue(1);
  List("day")->SetValue(28);
  for (const char* button : {"next", "man", "next"}) Tap(button);
  EXPECT_EQ(TextOf("nameConfirmText"), "一二三四五  Ann");
  EXPECT_EQ(TextOf("birthdayConfirmText"), "2 月 29 日");
  EXPECT_EQ(TextOf("genderConfirmText"), "男性");
  Tap("confirm");

  const Json sent = LastBody("game/signup");
  const Json told =
      Json::Parse(R"({"last_name": "一二三四五", "first_name": "Ann", "player_name": "123456789012",
      "birth_month": 2, "birth_day": 29, "gender_id": 1, "service_term_id": 1})");
  // Only the fields named above are compared; the request may hold others.
  for (const auto& [key, value] : told.Members()) EXPECT_EQ(sent[key], value) << key;
  EXPECT_FALSE(Util::IsNewUser());
  // The answer to the sign-up takes the player on by itself, so no login may follow it.
  EXPECT_EQ(Sent("game/login"), 0);
  EXPECT_EQ(Dialog().titleText, Localized("MANAGER_TUTORIAL_UTIL_FORCE_START_STORY_TITLE"));
}

TEST_F(RegistrationTest, RefusedNamesKeepThePlayerOnTheWindow) {
  // The rows also fix the order of the checks. The three emoji are refused as 6 units, and in the
  // third row the long nickname is reported although the family name is empty.
  const struct {
    const char *family, *given, *nickname, *reason;
  } cases[] = {
      {"一二三四五六", "芯", "芯", "TITLE_NEW_USER_NAME_DESCRIPTION"},
      {"溫", "😀😀😀", "芯", "TITLE_NEW_USER_NAME_DESCRIPTION"},
      {"", "芯", "1234567890123", "TITLE_NEW_USER_NAME_DESCRIPTION"},
      {"", "a@", "", "UTIL_WORD_CHECKER_ENTER_NAME_TEXT"},
      {"溫", "芯", "", "UTIL_WORD_CHECKER_ENTER_NICKNAME_TEXT"},
      {"溫", "芯", "admin x", "UTIL_WORD_CHECKER_ALERT_WORD_ATTENTION"},
      {"溫", "芯", "myADMIN", "UTIL_WORD_CHECKER_NG_WORD_ATTENTION"},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.nickname);
    Type("seiInput", each.family);
    Type("meiInput", each.given);
    Type("nicknameInput", each.nickname);
    Tap("next");
    EXPECT_EQ(Dialog().wintext, Localized(each.reason));
    PressDialog(1);
    // Gives the dialog time to go before the next row types into the window below it.
    Play(0.4);
  }
  EXPECT_EQ(Sent("game/signup"), 0);
}

TEST_F(RegistrationTest, TheDaysFollowTheMonthAndTheirListOpensAtTheChosenOne) {
  List("month")->SetValue(0);
  // Value 30 is the 31st, which February lacks; the list must then fall back to its last day, the
  // 29th.
  List("day")->SetValue(30);
  List("month")->SetValue(1);
  EXPECT_EQ(List("day")->Caption(), "29");
  List("month")->SetValue(3);
  EXPECT_EQ(List("day")->Options().size(), 30u);

  List("day")->SetValue(2);
  Tap("day");
  EXPECT_TRUE(player::CanTouch("content/3"));
  EXPECT_FALSE(player::CanTouch("content/2"));
}

TEST_F(RegistrationTest, GoingBackKeepsWhatWasTyped) {
  Tap("defaultName");
  Type("nicknameInput", "小滿");
  // To the gender, back to the names, and on again to the summary. The Back key then leaves the
  // summary, and two more steps return to it.
  for (const char* button : {"next", "back", "next", "next"}) Tap(button);
  player::PressKey(Key::Back);
  Play(0.4);
  for (const char* button : {"next", "next"}) Tap(button);
  EXPECT_EQ(TextOf("nicknameConfirmText"), "小滿");
}

using WordCheckerTest = GameFixture;

TEST_F(WordCheckerTest, EmptyLinesOfTheListRefuseNothing) {
  // Blank lines, Windows line ends and a lone comma must not yield an empty word, which would be
  // found in any name.
  Service<BuiltIn>().file = [](std::string_view) { return "moth,\r\n\r\n,\n\näpfel\n"; };
  EXPECT_FALSE(WordChecker::CheckNGWords("小滿"));
  // A listed word counts inside a longer one and whatever its case, also beyond ASCII, as the next
  // line shows.
  EXPECT_TRUE(WordChecker::CheckNGWords("BigMoth"));
  EXPECT_TRUE(WordChecker::CheckNGWords("ÄPFEL"));
}

}  // namespace
}  // namespace velumen
