/*
 * Checks PlayerMainInfo by changing the sample's parameters and applying them again, either
 * through UpdateParamData alone or as a whole home answer. Covered are the waiting rank rise,
 * recovery times, the rank display with its event, and the mark for a week's absence.
 */
#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/data/player/PlayerEvents.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/testing/PlayerFixture.h"
#include "game/data/tables/rewards/RankTable.h"

namespace velumen {
namespace {

class PlayerMainInfoTest : public PlayerFixture {
 protected:
  PlayerMainInfoTest() { player.PlayerMainInfoSet(user); }

  Json user = Sample("home")["user"];
  // Refers into user, so what a test sets here also reaches PlayerMainInfoSet(user). It must be
  // declared after user.
  Json& params = user["params"];
  PlayerMainInfo player;
};

TEST_F(PlayerMainInfoTest, ARiseThatWaitsForItsWindowOutlastsAllButAHomeAnswer) {
  EXPECT_EQ(player.limited_before_rank, 0);
  params.Set("rank", 28);
  player.UpdateParamData(params);
  // The rank is 28 by now, but last_rank stays behind so that the window can still tell of the
  // rise.
  EXPECT_EQ(player.last_rank, 27);
  EXPECT_EQ(player.limited_before_rank, 27);
  // Applying the same parameters again must not use up the waiting rise.
  player.UpdateParamData(params);
  EXPECT_EQ(player.last_rank, 27);
  // The home answer resets last_rank to 0 first, so it takes the new rank and the rise is over.
  player.PlayerMainInfoSet(user);
  EXPECT_EQ(player.last_rank, 28);
}

TEST_F(PlayerMainInfoTest, AFullGaugeRecoversNextAfterAWholeInterval) {
  params.Set("tp_next_recover_time", nullptr);
  player.UpdateParamData(params);
  // Null at 12:00 with 5 minutes a point. A missing key is another matter and throws.
  EXPECT_EQ(player.tp_next_recover_time, DateTime(2026, 12, 26, 12, 5));
  params.Remove("tp_next_recover_time");
  EXPECT_THROW(player.UpdateParamData(params), JsonError);
}

TEST_F(PlayerMainInfoTest, ShowsNewParametersAndTellsOfThem) {
  const Ref<Label> rank = scene->AddChild("rank")->Add<Label>(),
                   percent = scene->AddChild("percent")->Add<Label>();
  const Ref<Image> bar = scene->AddChild("bar")->Add<Image>();
  player.SetRankText(rank, bar, percent);
  EXPECT_EQ(rank->Text(), "27");
  int told = 0;
  Service<PlayerEvents>().OnParamsRefreshed.Add(this, [&] { ++told; });

  params.Set("rank", 1);
  // Half of what rank 1 needs, so bar and text have round values to show: 0.5 and 50%.
  params.Set("rank_exp", DataManager::rank_table().GetInfoByRank(1).next_rank_exp / 2);
  player.UpdateParamData(params);
  EXPECT_EQ(rank->Text(), "1");
  EXPECT_EQ(percent->Text(), "50%");
  EXPECT_FLOAT_EQ(bar->FillAmount(), 0.5f);
  EXPECT_EQ(told, 1);
}

TEST_F(PlayerMainInfoTest, AWeekAwayIsToldOnceAndOutlivesTheHomeAnswer) {
  // An unset login time must not count as a long absence.
  player.CheckOldPlayer({});
  // One second short of seven days; the same call without that second sets the mark.
  player.CheckOldPlayer(DateTime(2026, 12, 19, 12, 0, 1));
  EXPECT_FALSE(player.IsOldPlayer());
  player.CheckOldPlayer(DateTime(2026, 12, 19, 12));
  player.PlayerMainInfoSet(user);
  // The mark outlives the reset of the record, and asking for it clears it, hence false the second
  // time.
  EXPECT_TRUE(player.IsOldPlayer());
  EXPECT_FALSE(player.IsOldPlayer());
}

}  // namespace

}  // namespace velumen
