#include "sample/testing/ServerFixture.h"

namespace velumen::sample {
namespace {

using DebugRulesTest = ServerFixture;

TEST_F(DebugRulesTest, GrantsShowInTheNextHomeAnswer) {
  const Json before = Ask("game/home")["user"];
  const std::pair<const char*, const char*> grants[] = {
      {"addAllItem", "{}"},
      {"addItem", R"({"items": {"2": 2147483647}})"},
      {"addCharacterCards", R"({"cards": [14]})"},
      {"addMissionChar",
       R"({"mission_chars": [{"mission_char_id": 4, "leader_skill_lv": 7, "basic_params": null}]})"},
      {"addBackground", R"({"background_id": null})"},
      {"addRankExp", R"({"exp": 5000})"},
      {"scenarioDebug", "{}"},
      {"openAffectionScenario", "{}"},
      {"openCharEpiAll", "{}"},
      {"finishNewComerTasks", "{}"}};
  for (const auto& [path, body] : grants)
    EXPECT_EQ(Ask(std::string("debug/") + path, Json::Parse(body))["status"], Json(0)) << path;

  const Json after = Ask("game/home")["user"];
  EXPECT_EQ(after["items"].Get<int>("1"), before["items"].Get<int>("1") + 2000);
  EXPECT_EQ(after["items"].Get<int>("2"), 9'999'999);
  EXPECT_EQ(after["character_cards"]["cards"].Items().back().Get<int>("card_id"), 14);
  EXPECT_EQ(after["mission_characters"].Items().back().Get<int>("leader_skill_lv"), 7);
  EXPECT_GT(after["background_ids"].Size(), before["background_ids"].Size());
  EXPECT_GT(after["params"].Get<int>("rank"), 27);
  EXPECT_GT(after["scenario_status"]["card"]["unread_ids"].Size(),
            before["scenario_status"]["card"]["unread_ids"].Size());
}

TEST_F(DebugRulesTest, OneUnknownIdRefusesTheWholeGrant) {
  const Json before = Ask("game/home")["user"]["items"];
  EXPECT_EQ(Post("debug/addItem", R"({"items": {"1": 5, "987654": 5}})").code, 400);
  EXPECT_EQ(Ask("game/home")["user"]["items"], before);
}

TEST_F(DebugRulesTest, ARequestGoesByTheTimeThatItNames) {
  Ask("game/home");
  const Json params = Ask("game/home", Json::Object({{"_setTime", "2026-12-27 12:00:00"}}))["user"]["params"];
  EXPECT_EQ(params["stamina_tp"], params["stamina_tp_recover_max"]);
}

}  // namespace
}  // namespace velumen::sample
