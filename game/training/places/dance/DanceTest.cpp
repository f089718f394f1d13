/*
 * Plays the dance in headless runs and checks its rules against a small fixed table.
 * DanceToTheEnd() drives the turns by hand in the order the manager needs: start of turn, then
 * forced action, until none is forced. One test covers what the starting stamina decides, the
 * other how lessons and holds choose and strengthen the dance.
 */
#include "game/training/model/testing/HeadlessRun.h"
#include "game/training/places/dance/DanceDataManager.h"
#include "game/training/places/kit/TunedPlaceFixture.h"

namespace velumen::Ikusei {
namespace {

/// Holds back once, and while he is too tired.
std::optional<Display> PlayDance(DanceDataManager& run) {
  if (run.PassionPoint() < DanceDataManager::kMaxPassion) return std::nullopt;
  if (run.KeepBackNum() > 0 && run.CanDancing()) return run.Dance();
  // With three holds used and still too little stamina, no command is given.
  return run.CanKeepBack() ? std::optional(run.KeepBack()) : std::nullopt;
}
const RegisterPlacePlayer<DanceDataManager> registered(SpecialCommandId::Dance, PlayDance);

class DanceRules : public TunedPlaceFixture<DanceDataManager> {
 protected:
  // Three turns; a hold is free and gives no stamina; passion 45; weights 0 and 10 a lesson; gains 30,
  // 20, 10.
  void Begin(int turns = 3) {
    Tune(SpecialCommandId::Dance, {turns, 60, 40, 20, 0, 0, 45, 45, 0, 10, 30, 20, 10, 10, 100});
  }

  /// Gives the turns that it took.
  int DanceToTheEnd() {
    place->Dance();
    // Starts at 1 for the turn that Dance() played; the turn without a forced action is not
    // counted.
    for (int turns = 1;; ++turns) {
      place->ExecSpecialCommandProcessOnStartTurn();
      if (!place->ExecForcedAction()) return turns;
    }
  }
};

TEST_F(DanceRules, TheStaminaAtItsStartDecidesGainCostAndInjury) {
  // Stamina, gain over three turns, stamina left, injured: 59 is Middle, so 3 times 20 is 60, and
  // 59 less 40 leaves 19.
  const std::tuple<int, int, int, bool> cases[] = {
      {60, 90, 0, false}, {59, 60, 19, true}, {39, 30, 19, true}};
  for (const auto& [stamina, gain, left, injured] : cases) {
    Begin();
    place->SetStamina(stamina);
    const ParamType dance = place->GetSelectedDance();
    EXPECT_EQ(place->DanceCost().stamina, stamina - left);
    EXPECT_EQ(DanceToTheEnd(), 3);
    EXPECT_EQ(place->GetCurrentParam(dance), 100 + gain);
    EXPECT_EQ(place->Stamina(), left);
    EXPECT_EQ(place->Condition() == ConditionType::Injury, injured);
  }
  EXPECT_FALSE(place->CanDancing());
  Begin(1);
  EXPECT_EQ(DanceToTheEnd(), 2) << "it has a last turn whatever the table says";
}

TEST_F(DanceRules, LessonsChooseTheDancesAndEachHoldTakesAnotherAndAStrongerOne) {
  Begin();
  for (const ParamType lesson : {Cool, Pride, Pride}) place->SuccessedCommu(lesson);
  EXPECT_EQ(place->PassionPoint(), 100);
  EXPECT_EQ(place->ExecRest().back().type, NoticeType::Text) << "a full gauge urges him on";
  // Weights are Cool 10 and Pride 20, so a draw of 10 is the first past Cool.
  EXPECT_EQ(With({10}, [&] { return place->GetSelectedDance(); }), Pride);
  // Excluding the current dance leaves just one with a weight, so the two take turns.
  for (const ParamType next : {Cool, Pride, Cool}) {
    EXPECT_TRUE(place->CanKeepBack());
    place->KeepBack();
    EXPECT_EQ(place->GetSelectedDance(), next);
  }
  EXPECT_FALSE(place->CanKeepBack());
  place->SetStamina(100);
  const int before = place->GetCurrentParam(Cool);
  DanceToTheEnd();
  EXPECT_EQ(place->GetCurrentParam(Cool) - before, 3 * 39);
  EXPECT_EQ(place->PassionPoint(), 0);
  EXPECT_TRUE(place->CanKeepBack());
}

}  // namespace
}  // namespace velumen::Ikusei
