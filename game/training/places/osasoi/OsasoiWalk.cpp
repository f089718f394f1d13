/*
 * Plays one invitation through the screen: wins a cat, opens the panel, sends the cat out, then
 * checks that the invitation runs and the hand is empty.
 */
#include "game/training/places/osasoi/OsasoiDataManager.h"
#include "game/training/workbench/PlaceTurn.h"

namespace velumen::Ikusei {
namespace {

void WinCat(OsasoiDataManager& run) {
  LearnUntil(run, [&] { return run.HasCat(); });
}

void Invite(Visit& visit, OsasoiDataManager& run) {
  visit.Tap("specialSlot");
  visit.See("cats");
  visit.Tap("placeMainButton");
  visit.Expect(run.DuringOsasoi() && !run.HasCat(), "the cats are sent out");
}

const PlaceTurn registered(SpecialCommandId::Osasoi, WinCat, Invite);

}  // namespace
}  // namespace velumen::Ikusei
