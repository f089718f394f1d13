/*
 * Plays through requests to check that a title is told in one home answer only, that its gift
 * comes once and does not run out, and that a part's title waits for its last episode. Titles are
 * handed out at the start of game/home, so the tests do their deeds first and ask for home
 * afterwards.
 */
#include "sample/testing/ServerFixture.h"

namespace velumen::sample {
namespace {

using SampleTitles = ServerFixture;

TEST_F(SampleTitles, OneIsToldOnceWithItsPrizeWhenItsDeedsAreDone) {
  constexpr int kEarlyRiser = 5;
  const auto log_in = [&](int day, int hour) {
    server->SetNow({2027, 1, day, hour});
    // A title earned in the course of this request is handed out only before the next one, so the
    // second answer is the one to look at.
    Ask("game/home");
    return Ask("game/home");
  };
  const auto prizes = [](const Json& home) {
    return std::ranges::count(home["user"]["present_box"].Items(), "稱號的賀禮",
                              [](const Json& present) { return present.Get<std::string>("title"); });
  };
  const auto before = prizes(Ask("game/home"));
  // Two of these count as mornings, on days 4 and 6, since 21 o'clock is too late; day 7 brings
  // the third.
  for (const auto [day, hour] : {std::pair(4, 7), {5, 21}, {6, 9}})
    EXPECT_FALSE(log_in(day, hour).Has("!title"));

  const Json home = log_in(7, 6);
  EXPECT_EQ(home["!title"], Json::Array({kEarlyRiser}));
  EXPECT_EQ(home["user"]["titles"].Items().back(), Json(kEarlyRiser));
  const Json later = log_in(8, 6);
  EXPECT_FALSE(later.Has("!title"));
  EXPECT_EQ(prizes(later), before + 2) << "a landscape and stones";
}

TEST_F(SampleTitles, OneThatIsWonBringsItsTrackWhichWaitsForGood) {
  constexpr int kWatchman = 7;
  server->EditUser(uid, [](Json& user) {
    user.Set("titles", Json::Array());
    user["present_box"][0].Set("item", Json::Object({{"type", 8}, {"id", kWatchman}, {"count", 1}}));
  });
  const auto tracks = [&] {
    const Json box = Ask("game/home")["user"]["present_box"];
    return std::ranges::count(box.Items(), Json::Parse(R"({"type": 10, "id": 11, "count": 1})"),
                              [](const Json& present) { return present["item"]; });
  };
  // Asking now also starts "with_gift", if it is not there yet, while no title is held. Otherwise
  // the one won next would count as thanked for.
  EXPECT_EQ(tracks(), 0);
  Ask("game/presentReceive", Json::Object({{"present_id", 5012}}));
  EXPECT_EQ(tracks(), 1);
  server->EditUser(uid, [](Json& user) {  // as from a time when it still ran out
    for (Json& present : user["present_box"].Items()) present.Set("end_time", "2027-01-25 12:00:00");
  });
  server->SetNow({2027, 12, 26, 12});
  EXPECT_EQ(tracks(), 1);
}

TEST_F(SampleTitles, APartsTitleComesWithItsLastUnreadEpisode) {
  Ask("debug/scenarioDebug");
  Ask("game/home");
  for (const int episode : {91, 92, 93, 101, 102})
    Ask("game/scenarioRead", Json::Object({{"type", 1}, {"id", episode}}));
  // Episode 103 is still unread, which holds the title back.
  EXPECT_FALSE(Ask("game/home").Has("!title"));
  Ask("game/scenarioRead", Json::Object({{"type", 1}, {"id", 103}}));
  EXPECT_EQ(Ask("game/home")["!title"], Json::Array({15}));
}

}  // namespace
}  // namespace velumen::sample
