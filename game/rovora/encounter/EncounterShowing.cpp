/*
 * Builds a sample fight and puts the encounter's windows and cut-ins on a stage, one per named
 * Showing. SampleEncounter comes first in each, because it logs in, fills the battle record that
 * the windows read and loads the files. The cut-in showings then pass its disaster to
 * MakeEncounterCutIn, which returns the picture and its camera set up for the entrance; both
 * halves have to be played, one call each. The two helpers stand outside the unnamed namespace so
 * that tests can share them.
 */
#include "engine/templates/Showing.h"
#include "engine/templates/Template.h"
#include "game/battle/rig/BattleFiles.h"
#include "game/data/player/events/EventInfo.h"
#include "game/rovora/climbing/StagedClimb.h"
#include "game/rovora/continuous/RovoraBattleInfo.h"
#include "game/rovora/encounter/BattleEnemyCutIn.h"
#include "game/rovora/encounter/EncounterSamples.h"
#include "game/rovora/encounter/EnemyCameraman.h"
#include "game/rovora/encounter/EnemyConfirmWindow.h"
#include "game/rovora/encounter/RewardChains.h"
#include "game/rovora/encounter/RovoraResultWindow.h"
#include "game/rovora/tables/DungeonTables.h"
#include "game/workbench/SampleGame.h"

namespace velumen {

// Returns only when loading is done, so callers can instantiate at once. It overwrites the shared
// battle record as a whole; a caller that wants other values must change them afterwards.
BattleDisaster SampleEncounter() {
  Service<SampleGame>().LogIn();
  Service<SampleGame>().SkipFirstVisits();
  DataManager::continuousBattleInfo() = {.PartyMaxHp = 5900,
                                         .PartyActualHp = 4210,
                                         .EnemyId = 2,
                                         .ModelNo = 2,
                                         .EnemyMaxHp = 5000,
                                         .EnemyActualHpBeforeBattle = 1234,
                                         .FinalJudgeResult = RovoraBattleInfo::FinalJudgeStatus::win,
                                         .DungeonBattleStartInfos = RovoraBattleInfo::DungeonBattleStartInfo{
                                             .PartyCharasPower = {440, 410, 380},
                                             .PartyCharasSpecialBonusValue = {44, 0, 19},
                                             .PartyPowerBuffRate = 20,
                                             .PartyPowerDebuffRate = -15,
                                             .GetEventPt = 1800,
                                             .ConstantBuffEffectValue = 12.5f,
                                             .DropItems = {{RewardType::item, 1, 1200},
                                                           {RewardType::item, 300, 2},
                                                           {RewardType::item, 14000, 1}},
                                             .newRewardIds = {1, 2}}};

  BattleDisaster disaster{.model = 2, .afterForm = DisasterFormType::Second};
  // Turns a load with a callback into a plain call by running the game until the callback has
  // come. The flag is a local taken by reference, so the lambda must not return earlier.
  const auto load = [](const BattleFiles& files) {
    bool is_loaded = false;
    files.Load({&Service<SampleGame>(), [&] { is_loaded = true; }});
    PlayClimbUntil([&] { return is_loaded; });
  };
  BattleFiles files;
  // The disaster is added once with each later form, so that the cut-ins can go from the first
  // form to the second or the third.
  files.AddDisaster(disaster);
  disaster.afterForm = DisasterFormType::Third;
  files.AddDisaster(disaster);
  load(files);
  // This order matters: the disaster's files are loaded, then its cut-in data is set, and only
  // then is MagicOf asked which further files to load. The disaster returned keeps Third as its
  // afterForm.
  disaster.SetDisasterCutInData();
  load(BattleFiles::MagicOf(disaster));
  return disaster;
}

// Needs a disaster from SampleEncounter, whose cut-in data is already set. The camera gets two
// figures, the first form and the one named by `after`, so a closing played later must change to
// that same form.
EncounterCutIn MakeEncounterCutIn(Object& stage, const BattleDisaster& disaster, DisasterFormType after) {
  const EncounterCutIn made{Instantiate<BattleEnemyCutIn>(&stage), Instantiate<EnemyCameraman>(&stage)};
  made.camera->InstantiateDisaster(BattleDisaster::ModelName(disaster.model, DisasterFormType::First),
                                   BattleDisaster::ModelName(disaster.model, after));
  made.camera->SetDisasterTransform({18.7f, -180}, 44);
  made.camera->SetUpStartDisasterCutIn(disaster.cutInData[0]);
  // The cut-in comes after the camera, since its setup keeps the camera and gives it the picture
  // to draw into.
  made.cutIn->SetUpStartCutIn(disaster.cutInData[0], made.camera);
  return made;
}

namespace {

// The name and both health values repeat those of the sample record: enemy 2 with 1234 of 5000.
const Showing confirm("EncounterConfirm", [](Object& stage) {
  SampleEncounter();
  const auto window = Instantiate<EnemyConfirmWindow>(&stage);
  window->Init({}, {});
  window->ShowWindow(Instantiate<EnemyCameraman>(&stage), DataManager::dungeonEnemyTable().GetName(2), 1234,
                     5000);
});

const Showing entrance("EncounterEntrance", [](Object& stage) {
  const BattleDisaster disaster = SampleEncounter();
  const auto [cutIn, camera] = MakeEncounterCutIn(stage, disaster, DisasterFormType::Second);
  // The picture's half goes first and the camera's half is handed the cut-in, so the two run side
  // by side from the same moment.
  cutIn->PlayStartAnimation(disaster.cutInData[0], {});
  camera->PlayStartDisasterCutIn(cutIn);
});

// The closing is played without an entrance before it. The entrance's setup is still needed, for
// it gives the cut-in its camera and clears the skip flag, without which the closing would end at
// once.
const Showing change("EncounterChange", [](Object& stage) {
  using enum DisasterFormType;
  const BattleDisaster disaster = SampleEncounter();
  const auto [cutIn, camera] = MakeEncounterCutIn(stage, disaster, Second);
  // Going to the second form leads to PlayChange, which plays the switching effect, so switchForm
  // has to be true.
  cutIn->SetUpClosingCutIn(disaster.cutInData[0], disaster.cutInData[1], /*switchForm=*/true);
  camera->SetUpPlayCloseDisasterCutIn(disaster.cutInData[0]);
  cutIn->PlayCloseAnimation(disaster.cutInData[0], First, Second, {});
  camera->PlayCloseDisasterCutIn(First, Second, cutIn);
});

const Showing result("EncounterResult", [](Object& stage) {
  SampleEncounter();
  Instantiate<RovoraResultWindow>(&stage)->Initialize(DataManager::continuousBattleInfo(), {}, {});
});

const Showing points("EncounterPointRewards", [](Object& stage) {
  SampleEncounter();
  Instantiate<BattleResultRewardWindow>(&stage)->Initialize({});
});

const Showing achievements("EncounterAchievements", [](Object& stage) {
  SampleEncounter();
  // The event list must hold an entry, as front() of an empty one is undefined; hence the login
  // inside SampleEncounter comes first.
  DataManager::event_info_list().list.front().eventId = EventId{10};  // the sample world's continuous battle
  Instantiate<RovoraRewardWindow>(&stage)->InitDungeonRewardWindow(RovoraRewardWindow::View::battleStart);
});

}  // namespace
}  // namespace velumen
