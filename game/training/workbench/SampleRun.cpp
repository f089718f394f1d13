/*
 * Brings the sample account into a run and onto its scene. Open gets the run from the server,
 * SkipToChoice plays the saved model forward without a scene, and Enter loads the scene on top;
 * ShowChoice does them in this order. Waiting goes through PlayUntil, which plays time in small
 * steps and throws when the awaited state does not come.
 */
#include "game/training/workbench/SampleRun.h"

#include "engine/testing/Player.h"
#include "engine/touch/Hits.h"
#include "game/core/endpoints/TrainingEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/training/engine/IkuseiSceneController.h"
#include "game/training/model/saving/SavedRun.h"
#include "game/workbench/SampleGame.h"

namespace velumen::Ikusei::SampleRun {

namespace {

constexpr char kLendingFriend[] = "204418820";
constexpr int kEmptyParty = 5;
// Where a tap goes if no answer is up. PlayUntil names the object on top here when it gives up,
// since that one is catching the taps.
constexpr Vec2 kTapPoint{0, 100};
constexpr ItemID kBroughtItem{109};

void PlayUntil(const std::function<bool()>& is_there, const std::function<void()>& meanwhile = {}) {
  // At 0.1 seconds a step this is 2,000 seconds of game time, besides what `meanwhile` plays.
  constexpr int kMostSteps = 20'000;
  for (int steps = 0; !is_there(); ++steps) {
    if (steps == kMostSteps) {
      const Ref<Object> top = TopHitAt(kTapPoint);
      throw std::runtime_error("the sample run does not get on; on top is " +
                               (top ? top->Path() : "nothing"));
    }
    if (meanwhile) meanwhile();
    Engine::Get().Play(0.1);
  }
}

/// Unlike `player::TapAt` it lets no time pass while a download or an answer is awaited, so that each of
/// many taps meets the same moment of the run on a slow machine as on a fast one.
void TapInStep(Vec2 point) {
  // Press and release each get a frame of their own, so that the game sees the finger down before
  // it is lifted.
  Service<Input>().Press(0, point);
  Engine::Get().Play(1 / 60.0);
  Service<Input>().Release(0, point);
  Engine::Get().Play(1 / 60.0);
}

}  // namespace

void Open(SpecialCommandId place, bool alone) {
  SampleGame& game = Service<SampleGame>();
  game.LogIn();
  game.SkipFirstVisits();
  // A save from an earlier run would otherwise be taken up in place of the new one.
  IkuseiUtil::DeleteSaveFile();
  const ResinId spot = FirstWhere(DataManager::resin_table().GetAllResinData(),
                                  Is(&ResinTable::Info::special_command_id, place))
                           .id;
  // Empty until the server answers, then true or false. A refusal thus ends the wait at once, not
  // only at the step limit.
  std::optional<bool> opened;
  Post(TrainingStartApi(spot, alone ? kEmptyParty : 1, !alone, -1, kLendingFriend, {kBroughtItem}, {}),
       {&game, [&] { opened = true; }}, {&game, [&] { opened = false; }});
  PlayUntil([&] { return opened.has_value(); });
  if (!*opened) throw std::runtime_error("the server opens no run at " + NameOf(place));
}

void SkipToChoice(int turn, const std::function<void(IkuseiDataManager&)>& prepare) {
  // The same seed each time, so that the skipped turns come out alike in every call.
  RunDice().Seed(1);
  const RunPointer run = TakeUpRun(RunDice());
  TurnFlow flow(*run);
  run->debug.SkipEpisode = true;
  // Drops the saves asked for on the way; the one that counts is written at the end.
  run->save_sink = [](ComebackTimingType) {};
  // The loop below rests at choices before the wanted turn and steps through all else. For turn 4
  // it rests at the choices of turns 1 to 3 and stops at the first one in turn 4.
  const auto chooses = [&] { return flow.Next() == ComebackTimingType::OnTheWayActionSelect; };
  while (!chooses() || run->CurrentTurnNo() < turn) chooses() ? flow.Rest() : flow.Step();
  if (prepare) prepare(*run);
  // Comes after `prepare` and before saving, so that notices from the skipped turns or from its
  // changes do not pop up in the scene.
  run->ClearRemainingNoticeList();
  run->WriteSaveFiles(ComebackTimingType::OnTheWayActionSelect);
}

Ref<IkuseiPresenter> Enter(Object& parent) {
  const auto scene = Instantiate<IkuseiSceneController>("IkuseiScene", &parent);
  // Gives the scene a frame to start before its presenter is asked for.
  Engine::Get().Play(1 / 60.0);
  return scene->Presenter();
}

Ref<IkuseiPresenter> ShowChoice(Object& parent, SpecialCommandId place,
                                const std::function<void(IkuseiDataManager&)>& prepare) {
  Open(place);
  SkipToChoice(4, prepare);
  const Ref<IkuseiPresenter> presenter = Enter(parent);
  PlayUntil([&] { return presenter->IsChoosing(); });
  // The presenter is choosing slightly before the buttons take taps.
  Engine::Get().Play(0.6);
  return presenter;
}

void ReadOnUntil(const std::function<bool()>& is_there) {
  PlayUntil(is_there, [] {
    TapInStep(player::CanTouch("selectButton0") ? player::PointOf(player::Find("selectButton0")) : kTapPoint);
  });
}

void PlayByItself(IkuseiPresenter& presenter) {
  // Replaces the whole record: settings not named here get their defaults.
  presenter.Run().SetIkuseiSetting({.isSettingPartResultAuto = true, .isStopSelection = false});
  presenter.SetAuto(true);
}

Ref<IkuseiViewManager> Views() { return IkuseiSceneController::Instance()->Node().Find<IkuseiViewManager>(); }

}  // namespace velumen::Ikusei::SampleRun
