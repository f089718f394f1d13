/*
 * Registers a walk through one turn at the hunt: stamina is filled up first, then the taps open
 * the panel and hunt, and at least one find is expected.
 */
#include "game/training/places/hunt/HuntDataManager.h"
#include "game/training/workbench/PlaceTurn.h"

namespace velumen::Ikusei {
namespace {

void Rest(HuntDataManager& run) { run.SetStamina(IkuseiDataManager::MaxStamina); }

void Hunt(Visit& visit, HuntDataManager& run) {
  visit.Tap("specialSlot");
  visit.Tap("placeMainButton");
  visit.See("hunt");
  visit.Expect(run.GetHuntItemNumCurrentPart() > 0, "the hunt has found something");
}

const PlaceTurn registered(SpecialCommandId::Hunt, Rest, Hunt);

}  // namespace
}  // namespace velumen::Ikusei
