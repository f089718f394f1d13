/*
 * Checks that each state of a run equals the one read back from its bytes, and that a run closed
 * and reopened at its save points ends like one played through. Further tests pin what a place
 * adds to the record, what comes back changed, and the binary layout. Comparable plays depend on
 * seeding the fixture's one `Dice` alike.
 */
#include <gtest/gtest.h>

#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/HomeAnswer.h"
#include "game/data/player/testing/PlayerFixture.h"
#include "game/training/model/saving/CheckList.h"
#include "game/training/model/saving/IkuseiSaveData.h"
#include "game/training/model/saving/SavedRun.h"
#include "game/training/model/testing/OpenRunFixture.h"
#include "game/training/model/testing/RecordedRun.h"

namespace velumen::Ikusei {
namespace {

using enum ComebackTimingType;

class SaveData : public PlayerFixture {
 protected:
  SaveData() { dice.Seed(kRecordedSeed); }

  RunPointer NewRun() { return StartRun(SampleStart(kRecordedPlace), dice); }
  static IkuseiSaveData Reread(const IkuseiSaveData& record) {
    return IkuseiSaveData::Decode(record.Encode()).value();
  }

  Dice dice;
};

TEST_F(SaveData, TheRecordedRunEndsAsRecordedAndEachOfItsStatesComesBackFromItsBytes) {
  const RunPointer run = NewRun();
  HeadlessRun driver(*run);
  driver.save = [&](ComebackTimingType next) {
    // A failed assertion returns from this lambda only, so the run plays on and later steps are
    // still compared.
    ASSERT_TRUE(Reread(run->MakeSaveData(next)).State() == run->State())
        << "turn " << run->GetCurrentTurnSerialNumber() << ", step " << ToInt(next);
  };
  driver.Play();
  EXPECT_EQ(OutcomeOf(*run, driver), kRecordedOutcome);
}

TEST_F(SaveData, ARunThatIsCutAtEverySavePointEndsAsTheUncutOne) {
  DataManager::ApplyHomeAnswer(Sample("home"));
  for (const SpecialCommandId place : RegisteredPlaces()) {
    SCOPED_TRACE(NameOf(place));
    OpenSampleRun(place);
    // Gives what the server was told, and the last state.
    const auto play = [&](bool cuts) {
      // Thrown from the save hook to leave `Play` at that point. The next start then has to take
      // the run up from its files.
      struct AppClosed {};
      IkuseiUtil::DeleteSaveFile();
      // Seeded once per play, not per start: the dice roll on across a cut as they do in the uncut
      // play.
      dice.Seed(3);
      std::string told;
      for (int starts = 1;; ++starts) {
        const RunPointer run = TakeUpRun(dice);
        EXPECT_EQ(run->IsComeback(), starts > 1);
        HeadlessRun driver(*run);
        bool is_over = true;
        driver.save = [&](ComebackTimingType next) {
          if (!cuts) return;
          run->WriteSaveFiles(next);
          throw AppClosed();
        };
        try {
          driver.Play();
        } catch (AppClosed) { is_over = false; }
        // The results of a start that was cut count too, so `told` grows across the starts into
        // what one play tells.
        for (const PartResultInfo& part : driver.results) told += part.PartEndBody(false).Dump();
        if (is_over) return std::tuple(told, run->State(), starts);
      }
    };
    const auto [told, state, one] = play(false);
    const auto [told_when_cut, state_when_cut, starts] = play(true);
    // Shows that the cuts did happen: 401 starts mean 400 cuts.
    EXPECT_GT(starts, 400);
    EXPECT_EQ(told_when_cut, told);
    EXPECT_TRUE(state_when_cut == state);
  }
}

TEST_F(SaveData, APlaceKeepsWhatItHoldsThroughOneList) {
  struct Orchard : IkuseiDataManager {
    void CarryPlaceFields(SavedFields& carry) override {
      carry(harvest, &IkuseiSaveData::harvest_num_current_part_dic);
      carry(inks, &IkuseiSaveData::instruct_is_ink_get_list);
      carry(cut_ins, &IkuseiSaveData::memories_last_exec_skill_cut_in);
    }
    OrderedMap<ParamType, OrderedMap<int, int>> harvest;
    // Not empty at first, so loading has to clear it. Otherwise the resumed place would hold true,
    // false, true, false instead of the saved three.
    std::vector<bool> inks{true};
    std::vector<SkillCutInInfo> cut_ins;
  };
  const IkuseiDataInitialValue start = SampleStart(kRecordedPlace);
  const RunPointer run = StartRun(start, dice, std::make_unique<Orchard>());
  auto& saved = static_cast<Orchard&>(*run);
  // `Happy` has an empty inner map and key 1 the value zero; both must come back as entries and
  // not vanish.
  saved.harvest = {{ParamType::Pride, {{3, 1}, {1, 0}}}, {ParamType::Happy, {}}};
  saved.inks = {false, true, false};
  saved.cut_ins = {{"燈火", "is not kept", CharaId{4}, PartnerType::Partner2}};

  const IkuseiSaveData record = Reread(run->MakeSaveData(OnStartTurn));
  const RunPointer resumed =
      ResumeRun(start, dice, record.State(), OnStartTurn, &record, std::make_unique<Orchard>());
  const auto& loaded = static_cast<Orchard&>(*resumed);
  saved.cut_ins[0].skillDescription.clear();
  EXPECT_EQ(loaded.harvest, saved.harvest);
  EXPECT_EQ(loaded.inks, saved.inks);
  EXPECT_EQ(loaded.cut_ins, saved.cut_ins);
}

TEST_F(SaveData, WhatDoesNotComeBackAsItWas) {
  IkuseiDataStorage state = NewRun()->State();
  state.currentEpisodeIkuGetNoticeList =
      state.remainingNoticeList = {{.type = NoticeType::Text, .isNeededComeback = true}};
  state.showKobetsuTutorialSeeTips = true;
  ItemInfo& item = state.itemInfoDic.at(1);
  item.effects.push_back({{.no = 99}});
  IkuseiSaveData record;
  record.SetState(state);
  // Set directly, since a set in the state could not hold 2 twice. On loading, a repeat in a set
  // is ignored, while a repeated map key throws.
  record.checked_skill_idx_set = {2, 0, 2};

  const IkuseiDataStorage loaded = Reread(record).State();
  EXPECT_FALSE(loaded.currentEpisodeIkuGetNoticeList.at(0).isNeededComeback);
  EXPECT_TRUE(loaded.remainingNoticeList.at(0).isNeededComeback);
  EXPECT_EQ(loaded.itemInfoDic.at(1).effects.size(), item.effects.size() - 1)
      << "an effect that the tables have lost";
  EXPECT_THAT(loaded.checkedSkillIdxSet, testing::ElementsAre(2, 0));
  EXPECT_TRUE(loaded.showKobetsuTutorialSeeTips);
  // The record stays the same; the end of the tutorial alone makes `State` pass over its tips.
  TutorialUtil::EndKobetsuTutorial(KobetsuType::Ikusei);
  EXPECT_FALSE(record.State().showKobetsuTutorialSeeTips);
}

// Files outlive the program that wrote them.
TEST_F(SaveData, SlotsAndCheckListStayAsTheyAre) {
  // Where a FlatBuffers vtable notes a field: two 16-bit sizes come first, then 16 bits per field
  // id. Id 211 gives 4 + 422 = 426.
  constexpr auto slot = [](int id) { return 4 + 2 * id; };
  flatbuffers::FlatBufferBuilder builder;
  const auto table = builder.StartTable();
  // Written by id, without the generated names, and each value tells its id: 1021 must turn up in
  // the field with id 21. Fields that change their ids in the schema show up here.
  for (const int id : {0, 1, 2, 21, 27, 54, 211}) builder.AddElement<int>(slot(id), 1000 + id, 0);
  builder.Finish(flatbuffers::Offset<void>(builder.EndTable(table)));
  const IkuseiSaveData record =
      IkuseiSaveData::Decode({reinterpret_cast<char*>(builder.GetBufferPointer()), builder.GetSize()})
          .value();
  EXPECT_EQ((Ints{record.save_timing, record.resin_id, record.current_turn_no, record.curernt_relax,
                  record.conditionFixingTurnCount, record.friend_value,
                  record.limited_spot_progress_random_area_turn}),
            (Ints{1000, 1001, 1002, 1021, 1027, 1054, 1211}));
  EXPECT_EQ(IkuseiUtil::CountValue(record), (IkuseiUtil::CheckList{286, 454, 260, 464, 288, 314, 448, 50}));
}

}  // namespace
}  // namespace velumen::Ikusei
