// The place in the walk, and its showings, which begin from the same states.

#include "engine/templates/Showing.h"
#include "game/training/places/fishing/FishingDataManager.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

/// Catches until one has earned a feed, and lets the next fish grow.
void EarnFeed(FishingDataManager& run) {
  while (run.FeedNum() == 0 || !run.ExistFish()) {
    run.SetStamina(IkuseiDataManager::MaxStamina);
    if (run.ExistFish()) run.ExecFishing();
    run.SaveData(ComebackTimingType::OnStartActionSelect);
    TurnFlow(run).Step();
  }
  LearnUntil(run,
             [&] { return run.TurnNum() >= 6 && !run.IsDarkening() && run.VisitParam() != ParamType::None; });
}

void FeedAndCast(Visit& visit, FishingDataManager& run) {
  visit.Tap("specialSlot");
  visit.Tap("placeSecondButton");
  visit.Tap("feedUseButton");
  visit.See("fishing");
  visit.Tap("placeMainButton");
  visit.Expect(!run.ExistFish() && run.FeedNum() == 0, "the feed has caught the fish");
}

const PlaceTurn registered(SpecialCommandId::Fishing, EarnFeed, FeedAndCast);

void ShowRiver(Object& stage, std::initializer_list<const char*> taps) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Fishing,
                        [](IkuseiDataManager& run) { EarnFeed(dynamic_cast<FishingDataManager&>(run)); });
  TapInTurn(taps);
}

const Showing panel("PlaceFishing", [](Object& stage) { ShowRiver(stage, {"specialSlot"}); });
const Showing lessons("PlaceFishingLessons", [](Object& stage) { ShowRiver(stage, {"commuButton"}); });
const Showing feed("PlaceFishingFeed",
                   [](Object& stage) { ShowRiver(stage, {"specialSlot", "placeSecondButton"}); });

}  // namespace
}  // namespace velumen::Ikusei
