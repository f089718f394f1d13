/*
 * Registers three sample scenes: the talk panel with a partner chosen, the cut-in behind its main
 * button, and the earnings of a played run. The first two share a helper that prepares the run
 * before the first tap, so that the panel opens on a talk that can be held.
 */
#include "engine/templates/Showing.h"
#include "engine/testing/Player.h"
#include "game/data/player/training/PartResultInfo.h"
#include "game/training/places/talk/TalkDataManager.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

void OpenPanelWithFullGauge(Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Talk, [](IkuseiDataManager& run) {
    // Stamina is refilled on each pass, so the lessons that fill the gauge cannot run it down.
    while (!dynamic_cast<TalkDataManager&>(run).CanTalk()) {
      run.SetStamina(IkuseiDataManager::MaxStamina);
      run.LotteryPartnerCharacterJoin();
      run.ExecCommu(ParamType::Happy);
    }
  });
  player::Tap("specialSlot");
  Engine::Get().Play(0.5);
  player::Tap("talkPartner1");
}

const Showing panel("PlaceTalk", OpenPanelWithFullGauge);

const Showing cut_in("PlaceTalkCutIn", [](Object& stage) {
  OpenPanelWithFullGauge(stage);
  Engine::Get().Play(0.5);
  player::Tap("placeMainButton");
});

const Showing earnings("PlaceTalkResult", [](Object& stage) {
  ShowEarnings(stage, SpecialCommandId::Talk, [](IkuseiDataManager& run) {
    LearnUntil(run, [&] { return run.GetPartResultInfo().specialCommandInfo.partner_love_max_count > 1; });
  });
});

}  // namespace
}  // namespace velumen::Ikusei
