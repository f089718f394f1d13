// The place in the walk, and its showings, which begin from the same states.

#include "engine/templates/Showing.h"
#include "engine/testing/Player.h"
#include "game/training/places/houboku/HoubokuDataManager.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

// The visit and several showings tap pasture1, so at least two pastures are needed; five leave the
// fence well filled.
void FindPastures(HoubokuDataManager& run) {
  LearnUntil(run, [&] { return run.HaveBokusoutiList().size() >= 5; });
}

void MoveFlock(Visit& visit, HoubokuDataManager& run) {
  // Copied before the taps, because the check after the move compares against it. Index 1 matches
  // the slot pasture1 tapped below.
  const HoubokuPlace wanted = run.HaveBokusoutiList()[1];
  visit.Tap("specialSlot");
  visit.Tap("pasture1");
  visit.See("grazing");
  visit.Tap("placeMainButton");
  // Arriving on a new pasture also fills the feed to 100.
  visit.Expect(run.CurrentBokusouti() == wanted && run.HaveFeedPer() == 100, "the flock has moved");
}

const PlaceTurn registered(SpecialCommandId::Houboku, FindPastures, MoveFlock);

/// The back key does not leave the windows at a part's end.
const Visit::Guide guide([](Visit& visit) {
  // One button for each window: whiteOKButton leaves the traits, decideButton the points, and
  // blackOKButton belongs to the confirmation, despite its name. Outside the Ikusei scene the
  // guide does nothing.
  return Visit::IsIn("Ikusei") && visit.TapAny({"whiteOKButton", "decideButton", "blackOKButton"});
});

void ShowPasture(Object& stage, std::initializer_list<const char*> taps) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Houboku,
                        [](IkuseiDataManager& run) { FindPastures(dynamic_cast<HoubokuDataManager&>(run)); });
  TapInTurn(taps);
}

// Expects a run in the last turn of a part. The rest then ends the part, and reading on leads to
// the white window.
void PlayToYield() {
  player::Tap("restButton");
  SampleRun::ReadOnUntil([] { return player::CanTouch("whiteOKButton"); });
  Engine::Get().Play(0.5);
}

/// The last turn of a part is played with a large flock.
void ShowYield(Object& stage, bool is_last_part = false) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Houboku, [=](IkuseiDataManager& base) {
    auto& run = dynamic_cast<HoubokuDataManager&>(base);
    LearnUntil(run, [&] {
      // Moves as soon as the feed reaches band 2, so that the flock keeps growing until both
      // yields are large enough.
      if (run.FeedBand() > 1 && !run.HaveBokusoutiList().empty()) run.ExecMoveBokusouti(0);
      // More than 10 points let the black showing press plus ten and still have some left.
      return run.CurrentWhiteHyouka() >= WhiteSheepHyouka::Yuusyu && run.CurrentBlackHyouka() > 10;
    });
    if (is_last_part) run.SetDebugStartPartNo(run.MaxPartNo());
    run.SetTurnNo(run.GetTurnCount());
  });
  PlayToYield();
}

const Showing turn("PlaceHoubokuTurn", [](Object& stage) { ShowPasture(stage, {}); });
const Showing lessons("PlaceHoubokuLessons", [](Object& stage) { ShowPasture(stage, {"commuButton"}); });
const Showing panel("PlaceHouboku", [](Object& stage) { ShowPasture(stage, {"specialSlot", "pasture1"}); });
// The second tap on the same pasture opens its details.
const Showing detail("PlaceHoubokuDetail",
                     [](Object& stage) { ShowPasture(stage, {"specialSlot", "pasture1", "pasture1"}); });
const Showing white("PlaceHoubokuWhite", [](Object& stage) { ShowYield(stage); });
// Skips the learning and goes straight to the last turn, so the flock is about as small as at the
// start.
const Showing few_white("PlaceHoubokuFewWhite", [](Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Houboku,
                        [](IkuseiDataManager& run) { run.SetTurnNo(run.GetTurnCount()); });
  PlayToYield();
});
const Showing last_white("PlaceHoubokuLastWhite", [](Object& stage) { ShowYield(stage, true); });
const Showing last_black("PlaceHoubokuLastBlack", [](Object& stage) {
  ShowYield(stage, true);
  TapInTurn({"whiteOKButton"});
});
const Showing black("PlaceHoubokuBlack", [](Object& stage) {
  ShowYield(stage);
  TapInTurn({"whiteOKButton", "paramButton2", "plusTenButton"});
});

const Showing on_the_move("PlaceHoubokuCutIn", [](Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Houboku, [](IkuseiDataManager& run) {
    // The move below taps pasture0, so one pasture has to be found first.
    LearnUntil(run, [&] { return !dynamic_cast<HoubokuDataManager&>(run).HaveBokusoutiList().empty(); });
  });
  TapInTurn({"specialSlot", "pasture0", "placeMainButton"});
  // Stops once the cut-in's mask is active, so that the showing catches the cut-in and not the
  // message after it.
  SampleRun::ReadOnUntil(
      [] { return SampleRun::Views()->cutIn->Node().Child("HoubokuCutIn/mask")->IsActive(); });
});

}  // namespace
}  // namespace velumen::Ikusei
