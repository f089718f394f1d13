/*
 * Checks how a run is saved and taken up again, with real files. The fixture brings a run to its
 * fifth turn and keeps the bytes of its file; the tests put those bytes, or altered copies, in the
 * two places and call `TakeUp`. They then look at the turn and the timing of the run, at which
 * files are left, at the logged errors and at the scene that follows.
 */
#include <filesystem>

#include "engine/storage/Files.h"
#include "game/core/endpoints/HomeApi.h"
#include "game/core/endpoints/TrainingEndpoints.h"
#include "game/core/start/UserData.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/saving/CheckList.h"
#include "game/training/model/saving/IkuseiSaveData.h"
#include "game/training/model/saving/SavedRun.h"
#include "game/training/model/testing/OpenRunFixture.h"

namespace velumen::Ikusei {
namespace {

using namespace IkuseiUtil;
using enum ComebackTimingType;
using testing::HasSubstr;

class SavedRun : public OpenRunFixture {
 protected:
  /// The bytes of a run in its fifth turn.
  SavedRun() {
    const RunPointer run = TakeUp();
    run->SetTurnNo(kTurn);
    // One save must leave both files with the same bytes, so `good` serves for either place.
    run->SaveData(OnStartActionSelect);
    good = files.Read(comebackDataPath()).value();
    EXPECT_EQ(files.Read(safetyDataPath()), good) << "the spare one";
  }

  /// `checked`: with the check list that fits the change.
  Bytes Changed(const std::function<void(IkuseiSaveData&)>& change, bool checked = false) const {
    // Each call decodes `good` afresh, so the changes of one case never reach the next.
    IkuseiSaveData record = IkuseiSaveData::Decode(good).value();
    change(record);
    // A new list makes the count agree with the change, so such a case has to be refused for
    // another reason than its list.
    if (checked) Store(CountValue(record).value(), record.data_ckeck_list);
    return record.Encode();
  }
  void SetFiles(const Bytes& comeback, const Bytes& safety) {
    files.Write(comebackDataPath(), comeback);
    files.Write(safetyDataPath(), safety);
  }
  // One file is enough for true, so a false answer means that both are gone.
  bool HasFiles() const { return files.Exists(comebackDataPath()) || files.Exists(safetyDataPath()); }

  static constexpr int kTurn = 5;
  Files& files = Service<Files>();
  UserTrainingData& open_run = DataManager::user_training_data();
  Bytes good;
};

// Each kind of damage goes through three rounds: a good spare file brings back turn 5; two bad
// files in part 2 throw and are deleted; two bad files in part 1 give a new run.
TEST_F(SavedRun, DamagedAndForeignFilesAreRefusedAndTheSpareOneIsUsed) {
  const std::pair<const char*, Bytes> cases[] = {
      {"empty", ""},
      {"three bytes", good.substr(0, 3)},
      {"cut in half", good.substr(0, good.size() / 2)},
      {"its end is missing", good.substr(0, good.size() - 8)},
      {"zeros", Bytes(good.size(), '\0')},
      {"its root lies outside", "\xf0\xff\xff\x7f" + good.substr(4)},
      {"another kind of file", R"({"turn": 5, "part": 1})"},
      {"far too long", good + Bytes(1 << 20, '\0')},
      {"no fields", IkuseiSaveData().Encode()},
      {"no step", Changed([](auto& record) { record.save_timing = 0; })},
      {"an unknown step", Changed([](auto& record) { record.save_timing = 18; })},
      {"an edited parameter", Changed([](auto& record) { record.current_cool += 1; })},
      {"an item made new",
       Changed([](auto& record) { record.item_info_dic[0]->dic_value->item_effect[0]->item_state += 1; })},
      {"a short check list", Changed([](auto& record) { record.data_ckeck_list.pop_back(); })},
      {"a missing table and a check list of zeros", Changed([](auto& record) {
         record.skill_info_dic[0]->dic_value.reset();
         record.data_ckeck_list.assign(8, 0);
       })},
      {"of another spot", Changed([](auto& record) { record.resin_id += 1; }, true)},
      {"an item that was not brought",
       Changed([](auto& record) { record.item_info_dic[0]->dic_value->item_id = 9999; }, true)},
  };
  for (const auto& [what, bad] : cases) {
    SCOPED_TRACE(what);
    open_run.part_num = 2;
    SetFiles(bad, good);
    EXPECT_TRUE(CheckComeBackFile());
    const RunPointer resumed = TakeUp();
    EXPECT_EQ(resumed->CurrentTurnNo(), kTurn);
    EXPECT_EQ(resumed->ComebackTiming(), OnStartActionSelect);

    SetFiles(bad, bad);
    EXPECT_FALSE(CheckComeBackFile());
    EXPECT_THROW(TakeUp(), std::runtime_error) << "which the scene answers with its window";
    EXPECT_FALSE(HasFiles());

    // The failed round before this one deleted both files, so they are written again.
    open_run.part_num = 1;
    SetFiles(bad, bad);
    EXPECT_FALSE(TakeUp()->IsComeback()) << "in its first part it begins anew";
    // The first `TakeUp` saved its new run at once, so this second one finds a file with the
    // timing of the start.
    EXPECT_EQ(TakeUp()->ComebackTiming(), OnStartScenario);
  }
}

// Every 29th byte is changed in turn, in the first file only. Whether or not the change is
// noticed, the run must come back in turn 5.
TEST_F(SavedRun, OneChangedByteNeverCostsTheRun) {
  for (std::size_t at = 0; at < good.size(); at += 29) {
    Bytes bad = good;
    // XOR with a mask that is not zero always gives another byte, so no round tests an unchanged
    // file.
    bad[at] ^= 0x84;
    SetFiles(bad, good);
    const RunPointer run = TakeUp();
    ASSERT_TRUE(run) << at;
    EXPECT_EQ(run->CurrentTurnNo(), kTurn) << at;
  }
  // Which positions log an error is left open, so the messages are taken without a look at them.
  TakeErrors();
}

// Two skill entries share a key here. The check lets that by and the building of the run fails, so
// the result is a null run and the way to the title, not an exception.
TEST_F(SavedRun, AFileThatPassesItsCheckButMakesNoRunLeadsToTheTitle) {
  const Bytes bad =
      Changed([](auto& record) { record.skill_info_dic[1]->dic_key = record.skill_info_dic[0]->dic_key; });
  SetFiles(bad, bad);
  EXPECT_FALSE(TakeUp());
  EXPECT_THAT(TakeErrors(), HasSubstr("a key twice"));
  EXPECT_FALSE(HasFiles());
  EXPECT_EQ(SceneAfterChange(), "Title");
}

TEST_F(SavedRun, ItKeepsAnItemThatTheTablesHaveLost) {
  // The item table is emptied while the file still names an item. The run must be taken up, saved
  // and accepted again without that row.
  SetRows<ItemTable>("");
  TakeUp()->SaveData(OnStartActionSelect);
  EXPECT_TRUE(CheckComeBackFile());
}

TEST_F(SavedRun, ARunThatCouldNotBeBuiltIsNotSaved) {
  // With no file the run is built from the user data, whose list of lesson levels is now one
  // short.
  DeleteSaveFile();
  open_run.commu_level.pop_back();
  EXPECT_FALSE(TakeUp());
  EXPECT_NE(TakeErrors(), "");
  EXPECT_FALSE(HasFiles());
  EXPECT_EQ(SceneAfterChange(), "Title");
}

TEST_F(SavedRun, AFailedWriteKeepsTheLastGoodFileAndLeadsToTheTitle) {
  const RunPointer run = TakeUp();
  // Earlier writes have to be done before the directory takes the name that the next write needs.
  files.Flush();
  std::filesystem::create_directory(comebackDataPath() + ".writing");  // stands in the way, even for root
  run->PlusTurn();
  run->SaveData(OnStartTurn);
  // The failure does not have to show when `SaveData` returns, so the game plays on until the
  // title is there.
  ASSERT_TRUE(PlayUntil([] { return SceneManager::Instance()->actualScene == "Title"; }));
  EXPECT_THAT(TakeErrors(), HasSubstr("cannot write"));
  // The run in memory had moved on a turn, but the file still holds turn 5.
  EXPECT_EQ(TakeUp()->CurrentTurnNo(), kTurn);
}

// A run taken up after a restart must behave like the one that was never closed. Both are played
// on in the same way, and their whole states are compared.
TEST_F(SavedRun, WhatTheServerTellsAfterARestartFitsTheFile) {
  DeleteSaveFile();
  ASSERT_EQ(PostAndWait(TrainingStartApi(open_run.resin_id, 1, true, -1, "204418820", {ItemID{109}}, {})),
            Outcome::Succeeded);
  const RunPointer before = TakeUp();
  before->LotteryPartnerCharacterJoin();
  before->ExecCommu(ParamType::Cool);
  before->SaveData(OnEndActionSelect);

  // Clearing the user data stands for the restart; what `HomeApi` brings is all that the second
  // run has besides its file.
  open_run = {};
  ASSERT_EQ(PostAndWait(HomeApi()), Outcome::Succeeded);
  const RunPointer after = TakeUp();
  ASSERT_EQ(after->ComebackTiming(), OnEndActionSelect);
  // The partners' bonuses are in no file, and a friend's card is none of the player's own.
  for (IkuseiDataManager* run : {before.get(), after.get()}) {
    // The same seed before each run gives both the same draws, so a difference in the end comes
    // from what was restored.
    dice.Seed(4);
    // With every partner in the lessons, a bonus that was not restored shows in the gains.
    run->debug.AllPartnerJoin = true;
    run->LotteryPartnerCharacterJoin();
    for (const ParamType lesson : ParamTypeList) run->ExecCommu(lesson);
  }
  EXPECT_TRUE(after->State() == before->State());
}

TEST_F(SavedRun, WhatWasDeletedStaysSo) {
  files.Remove(comebackDataPath());  // the app was closed between the two
  // The spare file is still there and good, but alone it must not bring a deleted run back.
  EXPECT_FALSE(CheckComeBackFile());

  SetFiles(good, good);
  Util::DeleteUserData();
  EXPECT_FALSE(HasFiles());
}

}  // namespace
}  // namespace velumen::Ikusei
