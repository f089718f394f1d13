/*
 * Turns the open run's resin into a place, the place and the tutorial state into a presenter, and
 * hands the scene to it. Until the presenter reports that the run is on the screen, a logged
 * exception leads to one window, from which the run is deleted, stopped on the server and left for
 * home. After that, calls from the views are mainly passed on to the presenter.
 */
#include "game/training/model/IkuseiSceneController.h"

#include "engine/device/Device.h"
#include "game/core/endpoints/TrainingEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/training/model/IkuseiTrace.h"
#include "game/training/model/saving/SavedRun.h"

namespace velumen::Ikusei {

namespace {

const Registered<IkuseiSceneController> registered;

constexpr int kFirstAdult = 5, kLastAdult = 6;
constexpr int kSamples = 4;

std::string NameAt(const std::vector<std::string>& names, int number) {
  return number >= 1 && number <= std::ssize(names) ? names[number - 1] : "";
}

}  // namespace

// ---- Starting ----

void IkuseiSceneController::OnStart() {
  // Comes before all else here, so that a failure in the lines below, such as the missing
  // presenter, already reaches the window.
  log::OnEntry().Add(this, &IkuseiSceneController::ShowDataReadFailureWindow);
  if (IkuseiUtil::IsDebugOrEditor()) Instantiate("IkuseiDebugObject", &Node());

  const bool is_tutorial = TutorialUtil::TutorialValue() == TutorialUtil::flag_ikusei;
  presenter = MakePresenter(GetSpecialCommandId(), is_tutorial ? RunKind::Tutorial : RunKind::Free);
  if (!presenter) throw std::runtime_error("no presenter plays the place " + NameOf(GetSpecialCommandId()));
  presenter->Initialize(&Node());
}

SpecialCommandId IkuseiSceneController::GetSpecialCommandId() {
  return DataManager::resin_table().GetInfo(DataManager::user_training_data().resin_id).special_command_id;
}

void IkuseiSceneController::ShowDataReadFailureWindow(const LogEntry& entry) {
  // The exchange stands last, so only an exception during the start sets the flag; a second one
  // then opens no second window.
  if (entry.kind != LogKind::Exception || !is_starting || std::exchange(has_failed, true)) return;
  ShowUnreadableRunWindow({this, &IkuseiSceneController::GiveUpRun});
}

void IkuseiSceneController::GiveUpRun() {
  IkuseiUtil::DeleteSaveFile();
  // Also if the server refuses: there is nothing to stay for behind the curtain, and home asks it again.
  const Callback<> go_home(this, [] { SceneManager::Instance()->LoadScene("Home"); });
  Post(TrainingStopApi(), go_home, go_home);
}

// ---- For the views ----

std::string IkuseiSceneController::GetFaceIcon(CharaId charaId, bool hasCold, bool isAdult) const {
  const int id = ToInt(charaId);
  if (!isAdult) return NameAt(hasCold ? coldFaceIcons : faceIcons, id);
  if (id < kFirstAdult || id > kLastAdult) return {};
  // Names come in pairs, well before cold: character 6 with a cold gives (6 - 5) * 2 + 2 = 4, the
  // fourth name.
  return NameAt(adultFaceIcon, (id - kFirstAdult) * 2 + (hasCold ? 2 : 1));
}

void IkuseiSceneController::SetAllowMSAA(bool isAllow) {
  Service<Device>().anti_aliasing = isAllow ? kSamples : 0;
}

void IkuseiSceneController::ChangeStillScreen(bool isStill) {
  // Null when the start failed before a presenter was made; the views can still call.
  if (presenter) presenter->ChangeStillScreen(isStill);
}

void IkuseiSceneController::OnClickStillOffButton() {
  if (presenter) presenter->OnClickStillOffButton();
}

void IkuseiSceneController::OnClickStillOnButton() {
  if (presenter) presenter->OnClickStillOnButton();
}

}  // namespace velumen::Ikusei
