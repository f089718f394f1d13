/*
 * Carries out the changes of the training screen that touch several views at once, so that they
 * stay in step. The bottom area is the shared centre: entering, leaving, paintings and the end of
 * an episode all go through `SetBottomArea`, which hides what does not belong, stores the new type
 * and tells the listeners. Paintings and episode skipping switch their views as a group, and
 * `ClearEpisode` undoes both.
 */
#include "game/training/engine/IkuseiViewManager.h"

#include "game/resources/characters/Live2DManager.h"
#include "game/training/cutins/EpisodeStartCutInView.h"
#include "game/training/episodes/ChoiceView.h"
#include "game/training/episodes/EpisodeImageView.h"
#include "game/training/episodes/EpisodeTitleView.h"
#include "game/training/episodes/MessageViews.h"
#include "game/training/lessons/CommuPlayingView.h"
#include "game/training/lessons/ParamGetView.h"
#include "game/training/results/KakuseiHintWindow.h"
#include "game/training/results/MiniCharaView.h"
#include "game/training/results/PartResultView.h"
#include "game/training/results/ScenarioResultView.h"
#include "game/training/turn/BackgroundView.h"
#include "game/training/windows/DisasterAppearView.h"
#include "game/training/windows/IkuseiWebView.h"
#include "game/training/windows/LogView.h"
#include "game/training/windows/SeeView.h"
#include "game/training/windows/TokusyuHintView.h"
#include "game/training/windows/menu/MenuView.h"

namespace velumen::Ikusei {

namespace {
const Registered<IkuseiViewManager> registered;
}

// ---- The bottom area ----

void IkuseiViewManager::SetBottomArea(BottomAreaType type, bool isAnimate) {
  // For `CommuButtons` the other three are hidden; for `None` all four are. Nothing is shown here.
  if (type != BottomAreaType::CharaMessage) charaMessage->Hide(isAnimate);
  if (type != BottomAreaType::SystemMessage) systemMessage->Hide(isAnimate);
  if (type != BottomAreaType::ActionButtons) actionButtons->Hide(isAnimate);
  if (type != BottomAreaType::CommuButtons) commuButtons->Hide(isAnimate);
  // Stored before the event fires, so a listener that asks `BottomArea()` gets the new type.
  bottomArea = type;
  OnChangeBottomArea.Fire(type);
}

void IkuseiViewManager::HideCommuSelect() {
  commuSerif->Hide(false);
  partnerCharacter->Hide();
  commuInfo->Hide();
  ClearBottomArea();
}

// ---- Header and system buttons ----

Task IkuseiViewManager::MoveIn(bool isAnimate) {
  basicInfo->Show(isAnimate);
  ClearBottomArea(isAnimate);
  // Only the animated entrance waits, one second of real time, before the system buttons follow
  // the header.
  if (isAnimate) co_await RealSeconds(1);
  systemButtons->Show();
}

void IkuseiViewManager::MoveOut(bool isAnimate) {
  basicInfo->Hide(isAnimate);
  systemButtons->Hide(isAnimate);
  ClearBottomArea(isAnimate);
}

void IkuseiViewManager::SetAutoInProgress(bool inProgressScenarioAuto, bool inProgressIkuseiAuto) {
  autoEpisodeCurtain->SetActive(inProgressScenarioAuto);
  autoIkuseiCurtain->SetActive(inProgressIkuseiAuto);
}

// ---- Episodes ----

// The header is left alone: it is away during an episode, and comes back after it.
void IkuseiViewManager::ChangeStillScreen(bool isStill) {
  ClearBottomArea(false);
  isStill ? systemButtons->Hide(false) : systemButtons->Show();
  live2dCharacter->SetEpisodeCharacterVisible(!isStill);
  apron->SetActive(!isStill);
  stillOffButton->SetActive(isStill);
  // Off in both cases: a painting begins with the message and the buttons still there, and
  // `SetStillAlone` swaps the two buttons later.
  stillOnButton->SetActive(false);
}

void IkuseiViewManager::SetStillAlone(bool alone) {
  stillOffButton->SetActive(!alone);
  stillOnButton->SetActive(alone);
  systemButtons->SetShown(!alone);
  // `SetBottomArea` only hides, so the message has to be shown here when the player brings
  // everything back.
  if (!alone) charaMessage->Show(false);
  SetBottomArea(alone ? BottomAreaType::None : BottomAreaType::CharaMessage, false);
}

// While skipping, the system buttons take no touches and the views of the episode are all told, so
// none keeps its normal pace. `ClearEpisode` calls this with false, so the next episode does not
// start skipping.
void IkuseiViewManager::SetEpisodeSkip(bool skip) {
  systemButtons->SetTakesTouches(!skip);
  live2dCharacter->SetEpisodeSkip(skip);
  charaMessage->SetEpisodeSkip(skip);
  episodeImage->SetEpisodeSkip(skip);
  episodeTitle->SetEnableSkipBanner(skip);
}

void IkuseiViewManager::ClearEpisode() {
  // The apron is off while a painting fills the screen, so it serves as the record of that state.
  if (!apron->IsSwitchedOn()) ChangeStillScreen(false);  // a script may end on its painting
  SetEpisodeSkip(false);
  episodeImage->Clear();
  live2dCharacter->ClearEpisodeCharacter();
  episodeTitle->Hide();
  ClearBottomArea();
  // Last, once the picture and the figure have been put away, so that what only they used can go.
  Live2DManager::Instance()->UnloadUnusedAssets();
}

// ---- What several windows show ----

void IkuseiViewManager::SetUnUseItemNum(int num) {
  actionButtons->SetUnUseItemNum(num);
  menu->SetUnUseItemNum(num);
}

// Three windows list the characteristics. Adding and deleting must reach the same three, or they
// would disagree.
void IkuseiViewManager::AddCharacteristic(CharacteristicId id) {
  see->AddCharacteristic(id);
  partResult->AddCharacteristic(id);
  menu->AddCharacteristic(id);
}

void IkuseiViewManager::DeleteCharacteristic(CharacteristicId id) {
  see->DeleteCharacteristic(id);
  partResult->DeleteCharacteristic(id);
  menu->DeleteCharacteristic(id);
}

void IkuseiViewManager::CloseAllWindow() {
  menu->CloseAllWindow();
  log->Hide();
  webView->Close();
  see->Close();
}

}  // namespace velumen::Ikusei
