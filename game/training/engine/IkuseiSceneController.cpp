/*
 * Looks up the place of the open run in the spot table, adds the presenter registered for it to
 * the scene's node and hands it the view manager found there. The log listener is added first, so
 * that an exception logged during the start, even the one for a place without a presenter, leads
 * to the window in which the player can give the run up.
 */
#include "game/training/engine/IkuseiSceneController.h"

#include "game/core/endpoints/TrainingEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/training/engine/IkuseiPresenter.h"
#include "game/training/model/IkuseiTrace.h"
#include "game/training/model/saving/SavedRun.h"

namespace velumen::Ikusei {

namespace {

const Registered<IkuseiSceneController> registered;

}  // namespace

void IkuseiSceneController::OnStart() {
  log::OnEntry().Add(this, &IkuseiSceneController::ShowDataReadFailureWindow);
  if (IkuseiUtil::IsDebugOrEditor()) Instantiate("IkuseiDebugObject", &Node());

  const bool is_tutorial = TutorialUtil::TutorialValue() == TutorialUtil::flag_ikusei;
  presenter = MakePresenter(GetSpecialCommandId(), is_tutorial ? RunKind::Tutorial : RunKind::Free, Node());
  if (!presenter) throw std::runtime_error("no presenter plays the place " + NameOf(GetSpecialCommandId()));
  presenter->Initialize(Node().Find<IkuseiViewManager>());
}

SpecialCommandId IkuseiSceneController::GetSpecialCommandId() {
  return DataManager::resin_table().GetInfo(DataManager::user_training_data().resin_id).special_command_id;
}

void IkuseiSceneController::ShowDataReadFailureWindow(const LogEntry& entry) {
  // The exchange stands last, so an entry that is passed over does not use up the one window. With
  // two exceptions during the start, the first sets `has_failed` and opens it, and the second
  // returns here.
  if (entry.kind != LogKind::Exception || !is_starting || std::exchange(has_failed, true)) return;
  ShowUnreadableRunWindow({this, &IkuseiSceneController::GiveUpRun});
}

void IkuseiSceneController::GiveUpRun() {
  const auto go_home = [] { SceneManager::Instance()->LoadScene("Home"); };
  const auto stopped = [go_home] {
    IkuseiUtil::DeleteSaveFile();
    go_home();
  };
  // If the server refuses, the run is still open there, and so it keeps its files.
  Post(TrainingStopApi(), {this, stopped}, {this, go_home});
}

}  // namespace velumen::Ikusei
