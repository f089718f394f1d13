#include "engine/storage/Files.h"
#include "engine/values/Strings.h"
#include "sample/server/books/Reward.h"
#include "sample/server/books/Rows.h"
#include "sample/server/rules/cards/Cards.h"
#include "sample/testing/ServerFixture.h"

namespace velumen::sample {
namespace {

class SampleAccount : public ServerFixture {
 protected:
  int StatusOf(const std::string& path, const Json& body = Json::Object()) {
    return Ask(path, body).Get<int>("status");
  }

  std::string SignUp() {
    return Ask("game/signup", Json::Object({{"birth_month", 2},
                                            {"birth_day", 29},
                                            {"gender_id", 1},
                                            {"first_name", "甲"},
                                            {"last_name", "乙"},
                                            {"player_name", "丙"},
                                            {"service_term_id", 1}}))
        .Get<std::string>("uid");
  }
};

TEST_F(SampleAccount, UserAndDeviceMustBelongTogether) {
  const std::string sample = uid, own = device;
  for (const auto& [user, phone] :
       {std::pair<std::string, std::string>{sample, "other"}, {sample, ""}, {"1", own}, {"", ""}}) {
    uid = user;
    device = phone;
    EXPECT_EQ(StatusOf("game/login"), 10007) << user << phone;
    EXPECT_EQ(StatusOf("game/gachaRoll"), 10007);
    EXPECT_EQ(StatusOf("game/title"), 0);
  }
}

TEST_F(SampleAccount, ItsPastHasFollowedTheRules) {
  const Json home = Ask("game/home");
  for (const Json& card : home["user"]["character_cards"]["cards"].Items()) {
    Json raised = card;
    RaiseCard(raised, 0, 0);
    EXPECT_EQ(raised, card);
  }
  for (const Json& spot : home["resins"].Items()) {
    const int best = spot["highscores"].Size() > 0 ? spot["highscores"][0].Get<int>("score") : 0;
    Json prizes = Json::Array();
    const int ladder = RowOf("ResinTable", spot.Get<int>("id")).Int("reward_group_id");
    for (const Row* mark : RowsOf("ResinPointRewardTable").Where("id", ladder)) {
      if (mark->Int("point") <= best) prizes.Add(mark->Int("reward_num"));
    }
    EXPECT_EQ(spot["aquired_highscore_reward_numbers"], prizes) << "spot " << spot["id"].ToText();
  }
}

TEST_F(SampleAccount, SignUpMakesOneNewPlayer) {
  EXPECT_FALSE(Ask("game/title").Has("service_term"));
  device = "new phone";
  EXPECT_TRUE(Ask("game/title").Has("service_term"));
  uid = SignUp();
  EXPECT_EQ(SignUp(), uid);
  EXPECT_FALSE(Ask("game/title").Has("service_term"));
  EXPECT_FALSE(Ask("game/login").Has("last_login_time"));

  const Json user = Ask("game/home")["user"];
  EXPECT_EQ(user["data"].Get<std::string>("player_name"), "丙");
  EXPECT_EQ(user["params"].Get<int>("rank"), 1);
  EXPECT_NE(SignUp(), uid);
}

TEST_F(SampleAccount, TheTutorialGivesItsCardsAndItsMiniOnce) {
  uid = SignUp();
  for (const char* path : {"game/tutorialGachaRoll", "game/tutorialGachaReflect", "game/tutorialTrainingEnd",
                           "game/tutorialGachaReflect", "game/tutorialTrainingEnd"}) {
    EXPECT_EQ(StatusOf(path), 0) << path;
  }
  const Json home = Ask("game/home");
  EXPECT_EQ(home["user"].Get<int>("force_tutorial_status"), 60);
  EXPECT_EQ(home["user"]["character_card_album"].Size(), 10u);
  EXPECT_EQ(home["user"]["mission_characters"].Size(), 10u) << "his own and the nine members";
  const Json& partner = home["user"]["training_data"];
  EXPECT_GT(partner.Get<int>("home_card_id"), 0);
  EXPECT_TRUE(partner.Has("home_card_status") && partner.Has("special_illust_id"));
  EXPECT_FALSE(home.Has("login_bonus"));
  EXPECT_TRUE(Ask("game/home", Json::Object({{"finish_forced_tutorial_flag", true}})).Has("login_bonus"));
}

TEST_F(SampleAccount, ANewcomerGetsWhatIsOnForEverybodyFromHisSecondDayOn) {
  const auto is_on = [&] {
    const Json home = Ask("game/home");
    return std::tuple(home["campaigns"].Size(), home["campaign_page_titles"][0]["campaign_pages"].Size(),
                      home.Has("home_news_images"));
  };
  const auto for_everybody = is_on();
  uid = SignUp();
  Ask("game/home", Json::Object({{"finish_forced_tutorial_flag", true}}));
  EXPECT_EQ(is_on(), std::tuple(0u, 1u, false));
  server->SetNow({2026, 12, 27, 12});
  EXPECT_EQ(is_on(), for_everybody);
}

TEST_F(SampleAccount, ANewcomersFirstMatchBringsThePrizeOfTheFirstClassOnce) {
  uid = SignUp();
  for (const char* path : {"game/tutorialGachaRoll", "game/tutorialGachaReflect", "game/tutorialTrainingEnd"})
    Ask(path);
  Ask("game/home", Json::Object({{"finish_forced_tutorial_flag", true}}));
  const int prizes = RowOf("SageClassTable", 1).Int("achievement_reward_group_id");
  for (int match = 0; match < 2; ++match) {
    const Json stage = Json::Object({{"stage_id", 1}, {"party_no", 1}, {"force_update_flag", false}});
    Ask("game/missionStagePick", stage);
    Ask("game/missionRivalList", stage);
    ASSERT_EQ(
        StatusOf("game/missionTrainingStart",
                 Json::Object({{"stage_id", 1}, {"rival_no", 1}, {"party_no", 1}, {"items", Json::Array()}})),
        0);
    const Json box = server->UserOf(uid)["present_box"];
    EXPECT_EQ(std::ranges::count(box.Items(), "升上新星等的獎勵",
                                 [](const Json& present) { return present.Get("title", ""); }),
              std::ssize(RewardsOf(prizes)));
  }
}

TEST_F(SampleAccount, MovesToAnotherDeviceByPassword) {
  const auto with = [&](const char* password) {
    return Json::Object({{"transfer_id", "318204771"}, {"pw", password}});
  };
  EXPECT_FALSE(Ask("game/transferCheck", with("")).Has("data"));
  ASSERT_EQ(StatusOf("game/transferSet", with("lantern")), 0);

  const std::string old_device = std::exchange(device, "new phone");
  EXPECT_FALSE(Ask("game/transferCheck", with("moth")).Has("data"));
  EXPECT_NE(StatusOf("game/transferExec", with("moth")), 0);
  EXPECT_EQ(Ask("game/transferCheck", with("lantern"))["data"].Get<int>("rank"), 27);
  EXPECT_EQ(Ask("game/transferExec", with("lantern")).Get<std::string>("uid"), uid);
  EXPECT_EQ(StatusOf("game/login"), 0);
  device = old_device;
  EXPECT_EQ(StatusOf("game/login"), 10007);
}

TEST_F(SampleAccount, MovesByAnOutsideAccountUntilItIsDeleted) {
  const Json tie = Json::Object({{"auth_id", "abc"}, {"platform", "Apple"}});
  EXPECT_FALSE(Ask("game/authBindingCheck", tie).Has("data"));
  ASSERT_EQ(StatusOf("game/authBinding", tie), 0);
  device = "new phone";
  EXPECT_EQ(Ask("game/authLogin", tie).Get<std::string>("uid"), uid);
  ASSERT_EQ(StatusOf("game/accountDelete"), 0);
  EXPECT_EQ(StatusOf("game/login"), 90006);
  EXPECT_FALSE(Ask("game/authBindingCheck", tie).Has("data"));
}

TEST_F(SampleAccount, StaysBetweenStartsWithoutItsSecrets) {
  const std::string file = testing::TempDir() + "velumen-accounts-" + std::to_string(getpid());
  server.emplace(Server::Options{.accounts_file = file});
  uid = SignUp();
  Ask("game/transferSet", Json::Object({{"pw", "open sesame"}}));
  const Bytes saved = ReadFileNow(file).value();
  EXPECT_FALSE(Contains(saved, device) || Contains(saved, "sesame"));

  server.emplace(Server::Options{.accounts_file = file});
  EXPECT_EQ(Ask("game/home")["user"]["data"].Get<std::string>("first_name"), "甲");

  ASSERT_TRUE(WriteFileNow(file, saved.substr(0, 100)));
  server.emplace(Server::Options{.accounts_file = file});
  EXPECT_EQ(StatusOf("game/login"), 10007);
  EXPECT_EQ(std::remove((file + ".damaged").c_str()), 0);
}

}  // namespace
}  // namespace velumen::sample
