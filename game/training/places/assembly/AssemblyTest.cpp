/*
 * Checks the assembly machine at two depths and gives the headless runs a player for it. The rules
 * tests call the data manager's protected steps with a fixed tuning and scripted draws, so that
 * gauge, zone and effects can be compared with exact numbers. The screen tests play a sample run
 * through the presenter, by touches or by the terminal's event, and look at what is shown.
 * PlayAssembly stands apart from both: it picks one command at a time for a whole automatic run.
 */
#include "game/testing/GameFixture.h"
#include "game/training/model/testing/HeadlessRun.h"
#include "game/training/model/testing/TunedPlace.h"
#include "game/training/places/assembly/AssemblyDataManager.h"
#include "game/training/places/assembly/AssemblyTerminal.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

using PartsType = AssemblyDataManager::PartsType;
using enum AssemblyDataManager::PartsType;
using Outcome = AssemblyDataManager::PartsAssemblyType;

/// In every fourth turn it puts in all that it has; it takes a machine apart that is near its end.
std::optional<Display> PlayAssembly(AssemblyDataManager& run) {
  // No value means that the machine is left alone this time. That is so in three turns out of
  // four, and as long as a machine is running.
  if (run.CurrentTurnNo() % 4 != 0 || run.IsOperating()) return std::nullopt;
  if (!run.IsAssembling() && run.AccidentPercent() > 80) return run.Disassemble();
  // One part goes in per call, the highest level first. The player has to be asked again until
  // nothing can be placed, and then the machine is completed.
  for (const PartsType parts : {Lv5, Lv4, Lv3, Lv2, Lv1}) {
    if (run.CanPlace(parts)) return run.Place(parts, {12.37f, -40});
  }
  return run.IsAssembling() ? std::optional(run.Complete()) : std::nullopt;
}
const RegisterPlacePlayer<AssemblyDataManager> registered(SpecialCommandId::Assembly, PlayAssembly);

// Makes protected members public, so that a test can call one step without the turn around it.
struct OpenAssembly : AssemblyDataManager {
  using AssemblyDataManager::BeforeStep, AssemblyDataManager::ChangeCommuEffectBySpecialCommand,
      AssemblyDataManager::ExecPartsAssembly, AssemblyDataManager::GetConsumeStaminaAtCommuBaseValue;
};

class AssemblyRules : public TunedPlace<OpenAssembly> {
 protected:
  // Each part risks 10 and its roll, and is worth 12 up to 20, or 4 at level 4; the runs cap at 25 and 15; a
  // streak of 2; the zone begins at 60, and moves by 5 from the fourth part on.
  AssemblyRules() {
    Begin(SpecialCommandId::Assembly,
          "12  1 1 1 1 1  12 12 12 4 12  20 20 20 20 20  10 100 10 100 10 100 10 100 10 100  25 15  50 2 50 "
          " 60 3  5 5 5 5 5  50");
  }
  // The first draw is added to the part's risk, the second decides about a streak. During a streak
  // neither is drawn, so those calls script an empty list.
  Outcome Put(PartsType parts, std::initializer_list<int> draws = {0, kLose}) {
    return With(draws, [&] { return place->ExecPartsAssembly(parts, {}); });
  }
  std::pair<int, int> Gauge() const { return {place->AccidentPercent(), place->AccidentZone()}; }
};

// Levels 2 to 5 make a run of four, which holds the gauge at 25 where four parts would give 40.
// The sixth part begins the streak, and the zone has then moved three times, from 60 to 45; the
// two parts of the streak leave it there. The first Lv1 completes levels 1 to 5, which caps the
// gauge at 15.
TEST_F(AssemblyRules, RunsOfLevelsLowerTheRiskAndAStreakHasNone) {
  for (const PartsType parts : {Lv2, Lv3, Lv4}) Put(parts);
  EXPECT_EQ(Gauge(), std::pair(30, 60));
  Put(Lv5);
  EXPECT_EQ(Gauge(), std::pair(25, 55));
  Put(Lv4);
  EXPECT_EQ(Put(Lv3, {0, kWin}), Outcome::Favorable);
  Put(Lv1, {});
  Put(Lv1, {});
  EXPECT_EQ(Gauge(), std::pair(15, 45));
  // The roll of 20 makes a risk of 30 and takes the gauge to 45, into the zone. There the jam is
  // drawn first, so the next part needs a single draw, and as it jams the list stays at nine.
  Put(Lv1, {20, kLose});
  EXPECT_EQ(Put(Lv1, {kWin}), Outcome::Malfunction);
  EXPECT_EQ(place->AssemblingPartsList().size(), 9u);
}

TEST_F(AssemblyRules, AtAHundredAllIsLostEvenAtTheEndOfARun) {
  Put(Lv1);
  place->Complete();
  Put(Lv5);
  Put(Lv4);
  place->SetStamina(50);
  // Three parts at 10 stand at 30, and 10 with a roll of 60 brings exactly 100. Place() is used
  // here and not Put(), because the end of the turn and its cost of 12 stamina are checked too.
  // The part completed earlier is lost with the rest.
  With({60}, [&] { return place->Place(Lv3, {}); });
  EXPECT_FALSE(ChoiceGoesOn());
  EXPECT_TRUE(place->AssembledPartsList().empty() && !place->IsAssembling());
  EXPECT_EQ(std::pair(Gauge(), place->Stamina()), std::pair(std::pair(0, 60), 38));
}

TEST_F(AssemblyRules, AMachineRunsATurnForEachPart) {
  for (const PartsType parts : {Lv5, Lv5, Lv4}) Put(parts);
  place->Complete();
  // Three parts run for three turns, and the fourth step finds the machine still. Two parts worth
  // 12 would give 24, so the gain of 20 shows the cap.
  for (const bool runs : {true, true, true, false}) {
    place->BeforeStep(ComebackTimingType::OnStartActionSelect);
    ParamValue gain{101};
    place->ChangeCommuEffectBySpecialCommand(gain, Passion);
    EXPECT_EQ(gain.passionVal, runs ? 121 : 101);
    EXPECT_EQ(place->GetConsumeStaminaAtCommuBaseValue(Cool), runs ? -19 : -20);
  }
}

using AssemblyOnScreen = GameFixture;

TEST_F(AssemblyOnScreen, AnAssemblyThatWasLeftComesBackAndEndsTheTurnOnce) {
  const Ref<IkuseiPresenter> presenter =
      SampleRun::ShowChoice(*scene, SpecialCommandId::Assembly, [](IkuseiDataManager& any) {
        auto& run = dynamic_cast<AssemblyDataManager&>(any);
        LearnUntil(run, [&] { return run.Held(Lv1) > 1; });
        run.Place(Lv1, {});
      });
  auto& run = dynamic_cast<AssemblyDataManager&>(presenter->Run());
  // With an assembly begun, neither the way back nor the lessons may be open to the player.
  EXPECT_FALSE(player::CanTouch("placeBackButton") || player::CanTouch("commuButton"));
  player::Drag("partsButton0", {200, 30});
  Play(0.5);
  EXPECT_EQ(run.AssemblingPartsList().size(), 1u) << "dropped among the drawers";

  // The point is kept before the first tap, so the second lands on the same spot even if the
  // button has gone by then.
  const Vec2 finish = player::PointOf(player::Find("placeMainButton"));
  for (int taps = 0; taps < 2; ++taps) {
    player::TapAt(finish);
    Play(0.4);
  }
  // One part gives a count of 2, as the turn in which it is finished counts too.
  EXPECT_EQ(run.OperationRemainingTurnNum(), 2);
}

TEST_F(AssemblyOnScreen, ALuckyStreakIsSignedOnlyAfterItsCutIn) {
  const Ref<IkuseiPresenter> presenter =
      SampleRun::ShowChoice(*scene, SpecialCommandId::Assembly, [](IkuseiDataManager& any) {
        auto& run = dynamic_cast<AssemblyDataManager&>(any);
        LearnUntil(run, [&] { return run.Held(Lv1) > 0; });
      });
  TapInTurn({"specialSlot"});
  const Ref<Object> sign = scene->FindBelow<AssemblyTerminal>()->Node().Child("stage/favorable");
  // One draw for the part's risk and one for the streak.
  RunDice().Script({0, 0});
  scene->FindBelow<AssemblyTerminal>()->OnPartsAssembly.Fire(Lv1, Vec2{40, 40});
  // Long enough for the drop to be handled, but the cut-in has not been read on yet, so the sign
  // must still be off.
  Play(2);
  EXPECT_FALSE(sign->IsActive());
  SampleRun::ReadOnUntil([&] { return presenter->IsChoosing(); });
  EXPECT_TRUE(sign->IsActive());
}

}  // namespace
}  // namespace velumen::Ikusei
