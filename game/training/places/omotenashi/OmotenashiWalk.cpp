// The place in the walk, and its showings, which begin from the same states.

#include "engine/templates/Showing.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/places/omotenashi/OmotenashiDataManager.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

/// Takes the lesson that leads nearest to the target until the mood is right.
void ReachTarget(OmotenashiDataManager& run) {
  // Uses real lessons, so the mood gets there by the same rules as in play.
  while (!run.IsInsideTargetRange()) {
    // With a middle of 20 and a mood of 0, a lesson of +15 ends 5 away and one of +8 ends 12 away,
    // so the first is taken. On a tie the earlier lesson in the list wins.
    const int middle = (run.GetTargetMood().upper + run.GetTargetMood().lower) / 2;
    run.ExecCommu(std::ranges::min(IkuseiUtil::ParamTypeList, {}, [&](ParamType lesson) {
      return std::abs(run.GetAfterMoodNum(lesson) - middle);
    }));
    // Undoes the cost of the lesson, so that a long way to the target doesn't wear him out.
    run.SetStamina(IkuseiDataManager::MaxStamina);
    run.SetCondition(ConditionType::Normal);
  }
}

void HostFirstGuest(Visit& visit, OmotenashiDataManager& run) {
  visit.Tap("specialSlot");
  const std::vector<CharaId> guests = run.GetTargetCharacter();
  // Guests with a question are passed over, as the tap on the main button would open the choice
  // window instead of hosting. The position in this list is also the number of the choice on the
  // panel.
  const auto plain = std::ranges::find_if(guests, [&](CharaId guest) {
    return run.CanExec(guest) && run.AsksFor(guest) == OmotenashiDataManager::Asks::Nothing;
  });
  visit.Tap("choice" + std::to_string(plain - guests.begin()));
  visit.See("hospitality");
  visit.Tap("placeMainButton");
  // Holds just if nobody was hosted earlier in this run.
  visit.Expect(run.GetExecNum() == 1, "a guest was hosted");
}

const PlaceTurn registered(SpecialCommandId::Omotenashi, ReachTarget, HostFirstGuest);

/// After some hostings, and with that guest on offer if one is named.
void ShowGathering(Object& stage, int wanted = 0) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Omotenashi, [&](IkuseiDataManager& base) {
    // The cast throws if the run belongs to another place.
    auto& run = dynamic_cast<OmotenashiDataManager&>(base);
    for (const int guest : {14, 4, 16}) run.ExecOmotenashi(CharaId{guest});
    while (wanted && !std::ranges::count(run.GetTargetCharacter(), CharaId{wanted})) run.ExecChange();
    run.SetStamina(IkuseiDataManager::MaxStamina);
    // Comes last because ExecChange moves the target; stamina is refilled before, as the hostings
    // have spent it.
    ReachTarget(run);
  });
}

const Showing turn("PlaceOmotenashiTurn", [](Object& stage) { ShowGathering(stage); });
const Showing lessons("PlaceOmotenashiLessons", [](Object& stage) {
  ShowGathering(stage);
  TapInTurn({"commuButton"});
});
const Showing panel("PlaceOmotenashi", [](Object& stage) {
  ShowGathering(stage);
  TapInTurn({"specialSlot", "choice1"});
});
const Showing refusal("PlaceOmotenashiRefusal", [](Object& stage) {
  // choice0 relies on him being first in the row.
  ShowGathering(stage, 21);  // he comes only to those who are hurt
  TapInTurn({"specialSlot", "choice0"});
});
const Showing effects("PlaceOmotenashiEffects", [](Object& stage) {
  ShowGathering(stage);
  TapInTurn({"specialSlot", "placeSecondButton"});
});
const Showing levels("PlaceOmotenashiLevels", [](Object& stage) {
  // The second guest must be one who asks for a lesson, or the main button would not open that
  // question.
  ShowGathering(stage, 15);
  TapInTurn({"specialSlot", "choice1", "placeMainButton"});
});
const Showing love("PlaceOmotenashiLove", [](Object& stage) {
  // Starts from the same gathering as the levels, but needs a fourth guest who asks for a partner.
  ShowGathering(stage, 15);
  TapInTurn({"specialSlot", "choice3", "placeMainButton"});
});

}  // namespace
}  // namespace velumen::Ikusei
