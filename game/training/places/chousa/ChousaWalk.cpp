/*
 * Walks through the place by taps, as a player would: a departure from the map, the way back from
 * a panel, then an inspection. It checks the manager after the steps that change it.
 */
#include "game/training/places/chousa/ChousaDataManager.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

void Discover(ChousaDataManager& run) {
  LearnUntil(run, [&] { return run.Candidate(KuniType::central); });
}

void SendAndInspect(Visit& visit, ChousaDataManager& run) {
  visit.Tap("specialSlot");
  // This is the central country, which Discover has waited for.
  visit.Tap("country0");
  visit.Tap("chousaPartner0");
  visit.See("investigation");
  visit.Tap("placeMainButton");
  // The departure's notices must be read to the end before the map can be touched again.
  SampleRun::ReadOnUntil([] { return player::CanTouch("country0"); });
  visit.Expect(run.IsAway(PartnerType::Partner1), "the leader has left");
  visit.Tap("placeMainButton");
  visit.Back();
  visit.Expect(player::CanTouch("country0"), "the way back leads to the map");
  visit.Tap("placeMainButton");
  // The first tap opens the inspection from the map, and this one carries it out.
  visit.Tap("placeMainButton");
  visit.Expect(run.GetPartResultInfo().specialCommandInfo.observe_count == 1, "the inspection is counted");
}

const PlaceTurn registered(SpecialCommandId::Chousa, Discover, SendAndInspect);

}  // namespace
}  // namespace velumen::Ikusei
