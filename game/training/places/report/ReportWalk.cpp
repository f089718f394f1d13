// The place in the walk, and its showings, which begin from the same states.

#include "engine/templates/Showing.h"
#include "engine/testing/Player.h"
#include "game/training/places/report/ReportDataManager.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

// Two are wanted, so that one is still held after the other has been used.
void FindFlowers(ReportDataManager& run) {
  LearnUntil(run, [&] { return run.GetFlowerNum(ReportFlowerType::GreatSuccess) >= 2; });
}

void UseFirstFlower(Visit& visit, ReportDataManager& run) {
  visit.Tap("specialSlot");
  visit.See("reports");
  visit.Tap("flower0");
  visit.Tap("flowerOKButton");
  // Using the flower must leave it waiting; it is the next lesson that spends it.
  visit.Expect(run.InUseFlower() == ReportFlowerType::GreatSuccess, "the flower waits for a lesson");
}

// The first function brings the run to the state the turn needs, and the second plays it by taps
// and checks it.
const PlaceTurn registered(SpecialCommandId::Report, FindFlowers, UseFirstFlower);

/// In the turn of the chance, with a flower in use.
void ShowReports(Object& stage, std::initializer_list<const char*> taps) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Report, [](IkuseiDataManager& base) {
    // A cast to a reference throws if the run belongs to another place, so a wrong id shows up at
    // once.
    auto& run = dynamic_cast<ReportDataManager&>(base);
    run.SetTurnNo(run.ReportChanceStartTurn());
    FindFlowers(run);
    run.UseFlower(ReportFlowerType::GreatSuccess);
  });
  TapInTurn(taps);
}

const Showing turn("PlaceReportTurn", [](Object& stage) { ShowReports(stage, {}); });
const Showing lessons("PlaceReportLessons", [](Object& stage) { ShowReports(stage, {"commuButton"}); });
const Showing panel("PlaceReport", [](Object& stage) {
  ShowReports(stage, {"specialSlot"});
  // Cell 7 is Success with Normal. Holding it, not tapping, brings up the balloon with its bonus.
  player::Hold("report7", 1.2);
});
// The first flower is already in use here, so the window shows it with its button unavailable.
const Showing flower("PlaceReportFlower",
                     [](Object& stage) { ShowReports(stage, {"specialSlot", "flower0"}); });
const Showing earnings("PlaceReportEarnings", [](Object& stage) {
  ShowEarnings(stage, SpecialCommandId::Report,
               [](IkuseiDataManager& run) { FindFlowers(dynamic_cast<ReportDataManager&>(run)); });
});

const Showing chance("PlaceReportChanceCutIn", [](Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Report, [](IkuseiDataManager& run) {
    // The cut-in comes when the chance's first turn opens for a choice, so this begins one turn
    // earlier and rests to get there.
    run.SetTurnNo(dynamic_cast<ReportDataManager&>(run).ReportChanceStartTurn() - 1);
  });
  player::Tap("restButton");
  // The mask becomes active with the cut-in, which tells that there is something to show.
  SampleRun::ReadOnUntil(
      [] { return SampleRun::Views()->cutIn->Node().Child("ReportCutIn/mask")->IsActive(); });
});

}  // namespace
}  // namespace velumen::Ikusei
