/*
 * Plays whole runs by way of `HeadlessRun`, with fixed seeds so that a failure can be repeated.
 * Three tests work from sample start data: on the sums of the results, on the kinds of notices,
 * and on resuming from a saved state. The last one opens a run by a request, plays it to its end
 * and then goes through the results part by part.
 */
#include <set>

#include "game/core/endpoints/TrainingEndpoints.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/testing/PlayerFixture.h"
#include "game/testing/GameFixture.h"
#include "game/training/model/Places.h"
#include "game/training/model/testing/HeadlessRun.h"

namespace velumen::Ikusei {

namespace {

using WholeRun = PlayerFixture;

TEST_F(WholeRun, EveryPlaceGoesThroughFourPartsToResultsThatAddUp) {
  // With no place registered, the loop below would pass without checking a thing.
  ASSERT_FALSE(RegisteredPlaces().empty());
  for (const SpecialCommandId place : RegisteredPlaces()) {
    SCOPED_TRACE(NameOf(place));
    Dice dice;
    dice.Seed(1);
    const IkuseiDataInitialValue start = SampleStart(place);
    const RunPointer run = StartRun(start, dice);
    HeadlessRun driver(*run);
    driver.Play();

    const bool has_command = place != SpecialCommandId::MagicalHouseGarden;
    EXPECT_EQ(driver.own_commands > 0, has_command)
        << "a place's test registers a `PlacePlayer` that uses it";
    ASSERT_EQ(driver.results.size(), 4u);
    // Carried over from part to part, because each part's `commu` holds the totals reached so far.
    // With 100 at the start and gains of 5 and 3 in the first part, it must show 108, and the
    // second part adds to that.
    std::vector<int> params = start.params;
    for (const PartResultInfo& part : driver.results) {
      EXPECT_EQ(part.turn_count, 12);
      for (std::size_t i = 0; i < params.size(); ++i) {
        const PartResultInfo::DataRecord& gains = part.data_record.at(i);
        for (const auto& source : {gains.commu, gains.skill, gains.tokusei, gains.story, gains.special}) {
          for (const int gain : source) params[i] += gain;
        }
      }
      EXPECT_EQ(part.commu, params) << "the server can follow every point";
    }
    EXPECT_GT(run->GetTotalScore(), 800);
    EXPECT_NE(run->GetCurrentKakuseiId(), MissionCharaId::none);
  }
}

TEST_F(WholeRun, AllThatARunHasHappensInTheSampleWorld) {
  std::set<NoticeType> seen;
  int cut_ins = 0;
  // Notices are gathered over eight seeds, so no single run has to show every kind.
  for (int seed = 1; seed <= 8; ++seed) {
    Dice dice;
    dice.Seed(seed);
    const RunPointer run = StartRun(SampleStart(SpecialCommandId::MagicalHouseGarden), dice);
    HeadlessRun driver(*run);
    driver.Play();
    for (const NoticeInfo& notice : driver.shown) seen.insert(notice.type);
    cut_ins += driver.cut_ins;
  }
  EXPECT_GT(cut_ins, 0);
  using enum NoticeType;
  for (const NoticeType type : {ParamAtCommu, ParamAtEpisode, Condition, Stamina, Characteristic, CommuLevel,
                                ItemDrop, CharaSpeak, Text}) {
    EXPECT_TRUE(seen.contains(type)) << ToInt(type);
  }
}

TEST_F(WholeRun, TheStorageHoldsAllThatTheRestOfARunDependsOn) {
  struct Cut {
    IkuseiDataStorage state;
    ComebackTimingType next;
    // A copy of the dice as they stood at the save point, so the resumed run draws the numbers
    // that the whole run drew next.
    Dice dice;
  };
  const IkuseiDataInitialValue start = SampleStart(SpecialCommandId::MagicalHouseGarden);
  Dice dice;
  dice.Seed(2);
  const RunPointer whole = StartRun(start, dice);
  std::vector<Cut> cuts;
  int points = 0;
  HeadlessRun driver(*whole);
  driver.save = [&](ComebackTimingType next) {
    // Takes points 0, 37, 74 and so on, so the eleven cuts required below need at least 371
    // points.
    if (points++ % 37 == 0) cuts.push_back({whole->State(), next, dice});
  };
  driver.Play();

  ASSERT_GT(cuts.size(), 10u);
  for (Cut& cut : cuts) {
    const RunPointer resumed = ResumeRun(start, cut.dice, cut.state, cut.next);
    HeadlessRun(*resumed).Play();
    // `whole` was played to its end before this loop, so both runs are compared in their final
    // state.
    EXPECT_TRUE(resumed->State() == whole->State())
        << "turn " << cut.state.TurnSerialNumber() << ", step " << ToInt(cut.next);
  }
}

using RunOnTheServer = GameFixture;

TEST_F(RunOnTheServer, IsOpenedPlayedAndEndsInAMiniCharacterWithItsParameters) {
  LogIn();
  const ResinId garden = SampleStart(SpecialCommandId::MagicalHouseGarden).resinId;
  ASSERT_EQ(PostAndWait(TrainingStartApi(garden, 1, true, -1, "204418820", {ItemID{109}}, {})),
            Outcome::Succeeded);
  Dice dice;
  dice.Seed(3);
  const RunPointer run = StartRun(IkuseiDataInitialValue::OfOpenRun(), dice);
  HeadlessRun driver(*run);
  driver.Play();
  ASSERT_EQ(driver.results.size(), 4u);

  PartResultInfo& told = DataManager::iku_part_result_info();
  for (int part = 0; part < 3; ++part) {
    std::vector<IkuPartId> offered;
    // `told` refers to the record that `DataManager` holds, so each part is copied in before its
    // request is made.
    told = driver.results[part];
    told.GetNextResultInfo({this, [&](const PartResultInfo::ResultInfo& next) { offered = next.partid; }});
    ASSERT_TRUE(PlayUntil([&] { return !offered.empty(); }));
    // The run was played ahead to its end, so the part that must be offered is known from the next
    // result.
    EXPECT_EQ(offered.front(), driver.results[part + 1].partId);
  }
  int row = 0;
  told = driver.results.back();
  told.GetFinalResult({this, [&](const PartResultInfo::FinalInfo& info) { row = info.mini_chara_row_id; }});
  // `row` stays 0 until the callback sets it, and the wait ends on that change.
  ASSERT_TRUE(PlayUntil([&] { return row != 0; }));
  EXPECT_EQ(DataManager::my_mini().GetCardInfo(row)->commu_bonus, run->GetCurrentParam().ToList());
  EXPECT_EQ(DataManager::my_mini().GetCardInfo(row)->score, run->GetTotalScore());
}

}  // namespace

}  // namespace velumen::Ikusei
