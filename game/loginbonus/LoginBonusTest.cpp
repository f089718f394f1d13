/*
 * Checks the bonuses from the home answer to the last tap, and the stamp card's layout by itself.
 * ScreensFor puts a "login_bonus" into the answer, enters home, taps its way through and returns
 * the names of the screens in order. Tests that need a half-finished show load home themselves and
 * stop in the middle. The StampCard tests need no home: they compare slots, written as a short
 * text, and background names.
 */
#include <gtest/gtest.h>

#include "engine/testing/Player.h"
#include "game/home/HomeEntry.h"
#include "game/home/HomeSceneController.h"
#include "game/home/testing/HomeFixture.h"
#include "game/loginbonus/screens/BonusScreen.h"
#include "game/loginbonus/screens/StampCard.h"

namespace velumen {
namespace {

using testing::ElementsAre;

class LoginBonusTest : public HomeFixture {
 protected:
  /// Enters home with this "login_bonus", taps through all, and gives the screens that came.
  std::vector<std::string> ScreensFor(const char* bonus) {
    Prepare();
    answer.Set("login_bonus", Json::Parse(bonus));
    LoadHome();
    const auto shows = [] { return HomeSceneController::Instance() && Home()->entry->ShowsLoginBonus(); };
    // Gives the show up to 600 frames to begin. If none does, the loop below is skipped and the
    // list stays empty.
    for (int frame = 0; frame < 600 && !shows(); ++frame) PlayFrames(1);

    std::vector<std::string> screens;
    Ref<BonusScreen> last;
    // At most 400 steps of 0.4 seconds, 160 seconds in all, so a show that hangs ends in the
    // failed expectation below and not in an endless loop.
    for (int step = 0; step < 400 && shows(); ++step, Play(0.4)) {
      const Ref<BonusScreen> screen = Home()->ScreenRect->FindBelow<BonusScreen>();
      // Names repeat, so a new screen is not told by its name but by `last` having turned empty
      // when the one before was destroyed.
      if (screen && !last) screens.push_back((last = screen)->Node().name);
      // One tap a step, on the first of these that can be touched.
      for (const char* button : {"okButton", "treasureBox1", "closeButton"}) {
        if (!screen || !player::CanTouch(button)) continue;
        player::TapAt(player::PointOf(player::Find(button)));
        break;
      }
    }
    EXPECT_FALSE(shows());
    Play(1);
    player::PressKey(Key::Back);  // the news
    Play(1);
    EXPECT_TRUE(player::CanTouch("presentButton"));
    return screens;
  }
};

// The JSON names its parts in another order than the screens come. EventLoginBonus stands four
// times: the neighbouring pair are the cards of the entries of type 4 and 6, the two single ones
// are start_dash and comeback. The entry of type 16 comes as SelectLoginBonus.
TEST_F(LoginBonusTest, EveryKindComesOnceInItsOrderAndHomeFollows) {
  EXPECT_THAT(ScreensFor(R"({"special": {"reward_group_id": 8}, "birthday": {"reward_group_id": 8},
      "welcome": {"reward_group_id": 52}, "start_dash": {"reward_group_ids": [1, 53]},
      "daily": {"new_login_day": 1, "reward_group_ids": [0, 7, 11]}, "voice": [[1, 1, 53, 13, "voice_1_51_1", 3]],
      "comeback": {"login_day": 9, "reward_group_ids": [7]},
      "event": [{"type": 16, "login_bonus_id": 4, "max_day": 1, "reward_group_ids": [51]},
                {"type": 4, "login_bonus_id": 1, "max_day": 2, "reward_group_ids": [1, 2], "event_login_day": 2},
                {"type": 6, "login_bonus_id": 2, "max_day": 1, "reward_group_ids": [52], "current_event_day": 1}]})"),
              ElementsAre("EventLoginBonus", "DailyLoginBonus", "VoiceLoginBonus", "EventLoginBonus",
                          "EventLoginBonus", "SelectLoginBonus", "WelcomeLoginBonus", "EventLoginBonus",
                          "BirthdayLoginBonus", "SpecialLoginBonus"));
}

// One voice entry has three values instead of six, the other an altered voice name. The error is
// reported, but the walk still goes on to Welcome.
TEST_F(LoginBonusTest, AVoiceBonusThatCannotPlayKeepsNobodyFromHome) {
  EXPECT_THAT(
      ScreensFor(
          R"({"voice": [[1, 1, 53], [1, 1, 53, 13, "voice_1_51_x", 3]], "welcome": {"reward_group_id": 52}})"),
      ElementsAre("VoiceLoginBonus", "WelcomeLoginBonus"));
  EXPECT_THAT(TakeErrors(), testing::HasSubstr("02004"));
}

class VoiceBonusWithout : public LoginBonusTest, public testing::WithParamInterface<const char*> {};

TEST_P(VoiceBonusWithout, WaitsForATapAndGives) {
  Prepare();
  // Set before LoadHome, so that no early request gets the file, and for kAlways, so that a
  // repeated one fails too.
  server.Fail({.how = Failure::Http, .path = GetParam(), .code = 404, .times = Failure::kAlways});
  answer.Set("login_bonus", Json::Parse(R"({"voice": [[1, 1, 53, 13, "voice_1_51_1", 3]]})"));
  LoadHome();
  ASSERT_TRUE(PlayUntil([] { return player::CanTouch("closeButton"); }, 20));
  EXPECT_TRUE(player::Find("speech")->IsActive());
  Play(5);
  EXPECT_FALSE(player::CanTouch("okButton")) << "he still reads";
  player::Tap("closeButton");
  EXPECT_TRUE(PlayUntil([] { return player::CanTouch("okButton"); }, 5));
}

INSTANTIATE_TEST_SUITE_P(ItsFigureOrItsVoice, VoiceBonusWithout,
                         testing::Values("isetin_feast", "voice_1_51_1"));

TEST_F(LoginBonusTest, OneWhoseShowWasCutOffComesAgainButOnce) {
  const auto comes = [this](const char* bonus) {
    Prepare();
    bonus ? (void)answer.Set("login_bonus", Json::Parse(bonus)) : answer.Remove("login_bonus");
    LoadHome();
    return PlayUntil([] { return Home() && Home()->ScreenRect->FindBelow<BonusScreen>(); }, 5);
  };
  EXPECT_TRUE(comes(R"({"welcome": {"reward_group_id": 52}})"));
  // The answer holds no bonus now, so what comes is the one left unseen in the round before. It is
  // cut off as well, yet the third round brings nothing.
  EXPECT_TRUE(comes(nullptr));
  EXPECT_FALSE(comes(nullptr));
  EXPECT_THAT(ScreensFor(R"({"welcome": {"reward_group_id": 52}})"), ElementsAre("WelcomeLoginBonus"));
  EXPECT_FALSE(comes(nullptr));
}

/// Each slot's place and mark: stamped, missed, today.
std::string Drawn(const EventLoginBonusInfo& bonus) {
  std::string drawn;
  // The mark's number picks the sign: 0 is blank, 1 is *, 2 is x, 3 is !, so place 2 with mark 3
  // becomes "2!". The expected texts rest on the order of that enum.
  for (const StampCard::Slot& slot : StampCard(bonus).slots)
    drawn += std::to_string(slot.place) + " *x!"[static_cast<int>(slot.mark)];
  return drawn;
}

TEST(StampCardTest, DaysFindTheirSlotsAndMarks) {
  const RewardInfo coin{RewardType::item, 1, 1};
  const auto card = [&](int type, int days, int today, std::vector<int> received = {}) {
    return EventLoginBonusInfo{.login_bonus_type = type,
                               .max_day = days,
                               .event_login_reward_info = std::vector(days, std::vector{coin}),
                               .event_login_day = today,
                               .current_event_day = today,
                               .get_reward_flags = received};
  };
  EXPECT_EQ(Drawn(card(4, 7, 3)), "0*1*2!3 4 5 6 ");
  // With five or six days place 3 stays empty, so day 4 stands at place 4.
  EXPECT_EQ(Drawn(card(5, 5, 1)), "0!1 2 4 5 ");
  EXPECT_EQ(Drawn(card(6, 6, 4, {1, 0, 1, 0, 0, 0})), "0*1x2*4!5 6 ");
  // Of ten days two are drawn: eight fill a card, so day 10 is the second slot of the next one.
  EXPECT_EQ(Drawn(card(4, 10, 10)), "0*1!");
  // Day 5 of 2 is past the end: both slots are stamped and none is today's.
  EXPECT_EQ(Drawn(card(4, 2, 5)), "0*1*");
  EXPECT_EQ(Drawn(card(7, 2, 2)), "0 1 ");
  EventLoginBonusInfo one_day = card(4, 1, 1);
  one_day.event_login_reward_info[0].resize(5, coin);
  // A single day gives each of its rewards a slot, without marks, up to eight: eleven rewards
  // still make eight slots.
  EXPECT_EQ(Drawn(one_day), "0 1 4 5 6 ");
  one_day.event_login_reward_info[0].resize(11, coin);
  EXPECT_EQ(StampCard(one_day).slots.size(), 8u);
}

TEST(StampCardTest, AMissingBackgroundFallsBack) {
  const auto background = [](int image_type) {
    return StampCardBackground(
        {.login_bonus_id = 2, .max_day = 7, .event_login_day = 5, .image_type = image_type},
        [](const std::string& name) { return name.ends_with("_3"); });
  };
  // The check accepts just names that end in "_3", and the login day is 5. Type 1 settles on that
  // picture, while types 0 and 2 get names that the check would refuse.
  EXPECT_EQ(background(0), "login_event_bg_2");
  EXPECT_EQ(background(1), "login_event_bg_2_3");
  EXPECT_EQ(background(2), "login_event_bg_2_1");
}

}  // namespace
}  // namespace velumen
