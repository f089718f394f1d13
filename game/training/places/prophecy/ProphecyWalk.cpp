// The place in the walk, and its showings, which begin from the same states.

#include "engine/templates/Showing.h"
#include "engine/testing/Player.h"
#include "game/training/places/kit/PlaceWidgets.h"
#include "game/training/places/prophecy/ProphecyDataManager.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

/// That brings it to the front of the book.
void ReadRarestForm(ProphecyDataManager& run, int times) {
  run.SetCondition(ConditionType::Normal);
  // The form is picked once, before the loop, because after the first reading another one stands
  // last.
  for (const MissionCharaId form = run.GetMissionIdList().back(); times > 0; --times) run.ExecRead(form);
  // Pays back what the readings cost, so that the next one can be afforded.
  run.SetStamina(IkuseiDataManager::MaxStamina);
}

void ReadTwice(ProphecyDataManager& run) { ReadRarestForm(run, 2); }

void ReadAgain(Visit& visit, ProphecyDataManager& run) {
  for (const char* object : {"specialSlot", "form0", "form0"}) visit.Tap(object);
  visit.See("prophecy");
  visit.Tap("placeMainButton");
  // ReadTwice left two parameters known, and this reading adds one. The form is looked up at the
  // front because the readings moved it there.
  visit.Expect(run.GetDisclosureParamList(run.GetMissionIdList().front()).size() == 3,
               "a third range is known");
}

const PlaceTurn registered(SpecialCommandId::Prophecy, ReadTwice, ReadAgain);

void ShowBook(Object& stage, int readings, std::initializer_list<const char*> taps) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Prophecy, [&](IkuseiDataManager& run) {
    // Raises the parameters first, so that their outline is drawn well away from the centre.
    LearnUntil(run, [&] { return run.GetCurrentParam().GetTotalVal() > 2400; });
    ReadRarestForm(dynamic_cast<ProphecyDataManager&>(run), readings);
  });
  TapInTurn(taps);
}

const Showing forms("PlaceProphecy", [](Object& stage) { ShowBook(stage, 0, {"specialSlot", "form1"}); });
// Under Normal a reading gives one term, so seven cover the five parameters and then reach the
// traits.
const Showing form("PlaceProphecyForm",
                   [](Object& stage) { ShowBook(stage, 7, {"specialSlot", "form0", "form0"}); });
const Showing reading("PlaceProphecyRead", [](Object& stage) {
  ShowBook(stage, 2, {"specialSlot", "form0", "form0"});
  // Found before the tap, because the result hides the main button from which the search starts.
  const Ref<PlacePanel> book = player::Find("placeMainButton")->Parent()->Find<PlacePanel>();
  TapInTurn({"placeMainButton"});

  SampleRun::ReadOnUntil([&] { return book->IsShown(); });
});

/// Reads about the commonest form until the book recognises it.
void Foretell(IkuseiDataManager& any) {
  auto& run = dynamic_cast<ProphecyDataManager&>(any);
  // Kept from the start, as the order of the list changes with what is known.
  const MissionCharaId commonest = run.GetMissionIdList().front();
  LearnUntil(run, [&] {
    // Set again in each round, since the turns between readings may change it.
    run.SetCondition(ConditionType::VeryGood);
    run.ExecRead(commonest);
    return run.CharacteristicCheatId() == commonest;
  });
}

const Showing foretold("PlaceProphecyForetold", [](Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Prophecy, Foretell);
  TapInTurn({"specialSlot"});
});

const Showing came_true("PlaceProphecyCameTrue", [](Object& stage) {
  ShowEarnings(stage, SpecialCommandId::Prophecy, Foretell);
  TapInTurn({"infoPanel/okButton"});
  // Waits until the window's button takes touches, not merely until the window is there.
  SampleRun::ReadOnUntil([] { return player::CanTouch("kakuseiCharaWindowOKButton"); });
});

}  // namespace
}  // namespace velumen::Ikusei
