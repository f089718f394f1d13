/*
 * Registers a played turn for the talk: lessons go on until a talk is possible, then taps hold it,
 * and the gauge must be back at 0.
 */
#include "game/training/places/talk/TalkDataManager.h"
#include "game/training/workbench/PlaceTurn.h"

namespace velumen::Ikusei {
namespace {

void FillGauge(TalkDataManager& run) {
  LearnUntil(run, [&] { return run.CanTalk(); });
}

void Talk(Visit& visit, TalkDataManager& run) {
  visit.Tap("specialSlot");
  visit.Tap("talkPartner1");
  visit.See("talk");
  visit.Tap("placeMainButton");
  visit.Expect(run.FriendValue() == 0, "the talk has spent the gauge");
}

const PlaceTurn registered(SpecialCommandId::Talk, FillGauge, Talk);

}  // namespace
}  // namespace velumen::Ikusei
