/*
 * Walks through one search as a player would, from a turn in which at least two partners are lost
 * and the main character is present.
 */
#include "game/training/places/sagasu/SagasuDataManager.h"
#include "game/training/workbench/PlaceTurn.h"

namespace velumen::Ikusei {
namespace {

void LosePartners(SagasuDataManager& run) {
  // The same turn begins again and again.
  while (run.GetLostCount() - run.IsLostMainCharacter() < 2 || run.IsLostMainCharacter()) {
    if (run.IsLostMainCharacter()) run.Search();
    run.SaveData(ComebackTimingType::OnStartTurn);
    while (TurnFlow(run).Next() != ComebackTimingType::OnTheWayActionSelect) TurnFlow(run).Step();
  }
}

void UseSagasu(Visit& visit, SagasuDataManager& run) {
  // Read before the tap, because the drop in stamina is the sign that the search was carried out.
  const int stamina = run.Stamina();
  visit.See("two are lost");
  visit.Tap("specialSlot");
  visit.Expect(run.Stamina() < stamina, "the search has begun");
}

const PlaceTurn registered(SpecialCommandId::Sagasu, LosePartners, UseSagasu);

}  // namespace
}  // namespace velumen::Ikusei
