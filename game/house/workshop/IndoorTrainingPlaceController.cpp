/*
 * Runs the training place of the house: its background and sounds, the fade of its top screen, and
 * the ways to synthesis, to exchange, back and home. Init shows the place and Open picks the
 * tutorial step for the status kept in wizards_house_info, which is asked anew when needed and not
 * held here. Synthesis returns through FromSynthesis and exchange through its callback, and both
 * go on with the tutorial if it is still needed. ResetIndoorTrainingPlace undoes what Init showed,
 * so that Init can run again.
 */
#include "game/house/workshop/IndoorTrainingPlaceController.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/start/Environment.h"
#include "game/core/words/Dates.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/home/HomeSceneController.h"
#include "game/house/exchange/ItemExchangeWindow.h"
#include "game/house/synthesis/ItemSynthesisTopController.h"
#include "game/house/synthesis/TimeShorteningWindows.h"
#include "game/house/top/MagicalHouseGameScreen.h"
#include "game/house/workshop/WorkshopItems.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/TouchBlock.h"
#include "game/ui/tutorials/HelpWindow.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<IndoorTrainingPlaceController> registered;

constexpr int kIndoorTrainingTutorialID = 82;

std::string GetSerifu(int line) {
  return LocalizedGroup("HOME_GAME_MAGIC_HOUSE_INDOOR_TRAIN_TUTORIAL_SERIFU_{0}", line);
}

}  // namespace

// Loads in a chain: the sprite, then the sounds, then show, which sets the sprite and calls
// loaded. So loaded comes only after both. The name is made once at the start, which keeps the
// sprite loaded and the sprite set the same.
void IndoorTrainingPlaceController::LoadBackground(Callback<> loaded) {
  const std::string name = "trainingfield_bg" + Util::GetBGTimeString();
  const Callback<> show{this, [this, name, loaded] {
                          background->SetSprite(name);
                          loaded();
                        }};
  const auto load_sounds = [show] {
    ResourceManager::Instance()->LoadObjectbyList(
        {"item_synthetic_start_se", "item_synthetic_smork_se", "item_synthetic_result_se"}, show);
  };
  ResourceManager::Instance()->LoadSpritesbyList({name}, {this, load_sounds});
}

void IndoorTrainingPlaceController::Init(Callback<> ready, Callback<> closed) {
  closeCallBack = std::move(closed);
  SetBackButtonAction({this, &IndoorTrainingPlaceController::Leave});
  SwitchHomeButton(true);
  Node().SetActive(true);
  topScreenCanvas->Node().SetActive(true);
  Start(Open(std::move(ready)));
}

Routine IndoorTrainingPlaceController::Open(Callback<> ready) {
  // Read once before the fades, so one step at most opens here, even if the status changes
  // meanwhile.
  const IndoorTrainingTutorialStatus status = DataManager::wizards_house_info().GetIndoorTrainingTutorial();
  // Not awaited, so that it runs along with the fade below; both take kFadeTime, and the wait is
  // that of one.
  FadeTo(Node().Find<CanvasGroup>(), 1, kFadeTime);
  co_await FadeTo(topScreenCanvas, 1, kFadeTime);
  if (status == IndoorTrainingTutorialStatus::NotComplete) OpenTutorial1();
  if (status == IndoorTrainingTutorialStatus::Synthesis) OpenTutorial2();
  if (status == IndoorTrainingTutorialStatus::Exchange) OnHelpButton();
  ready();
}

void IndoorTrainingPlaceController::Leave() {
  closeCallBack();
  Node().FindAbove<MagicalHouseGameScreen>()->SwitchMagicalHouseTopScreen(Node().Find<CanvasGroup>());
}

// The house has faded out by now, so there is nothing to see of this.
void IndoorTrainingPlaceController::ResetIndoorTrainingPlace() {
  if (const auto guide = Node().FindBelow<MiniTutorialController>()) guide->InstantClose();
  itemSynthesisController->Reset();
  for (const Ref<Object>& window : windows->Children()) window->Destroy();
  // Both alphas go back to 0, where the fades of Open start.
  Node().Find<CanvasGroup>()->SetAlpha(0);
  topScreenCanvas->SetAlpha(0);
  Node().SetActive(false);
}

void IndoorTrainingPlaceController::SwitchHomeButton(bool shown) {
  // A fade still under way has to stop first, or a fade out begun earlier would pull against a new
  // fade in.
  KillTweens(homeButton);
  // Active before it fades in, but inactive only after it has faded out, so that both fades can be
  // seen.
  if (shown) homeButton->Node().SetActive(true);
  FadeTo(homeButton, shown ? 1 : 0, kFadeTime).Then({this, [this, shown] {
                                                       homeButton->Node().SetActive(shown);
                                                     }});
}

// More than a question: without an item it also opens a window, and true means that this has
// happened.
bool IndoorTrainingPlaceController::IsNotTimeShorteringItem() {
  if (TimeShorteningItem()) return false;
  Instantiate<NoManaIshiConfirmWindow>(windows)->Init(1);
  return true;
}

Routine IndoorTrainingPlaceController::ToSynthesis() {
  // Lives until the routine ends, so touches stay blocked through the fade and the start of the
  // synthesis.
  const TouchBlock block;
  ReleaseHighlights();
  co_await FadeTo(topScreenCanvas, 0, kFadeTime);
  itemSynthesisController->Init({this, [this] { Start(FromSynthesis()); }});
  topScreenCanvas->Node().SetActive(false);
}

Routine IndoorTrainingPlaceController::FromSynthesis() {
  const TouchBlock block;
  topScreenCanvas->Node().SetActive(true);
  co_await FadeTo(topScreenCanvas, 1, kFadeTime);
  SetBackButtonAction({this, &IndoorTrainingPlaceController::Leave});
  if (!NeedsTutorial()) co_return;
  if (const auto guide = MiniTutorialController::Instance()) guide->SkipToNextPass();
  OpenTutorial2();
}

void IndoorTrainingPlaceController::OnItemExchangeButton() {
  ReleaseHighlights();
  Instantiate<ItemExchangeWindow>(windows)->Init({this, [this] {
                                                    if (NeedsTutorial()) OnHelpButton();
                                                  }});
}

void IndoorTrainingPlaceController::OnHomeButton() {
  closeCallBack();
  itemSynthesisController->SwitchEffect(false);
  if (const auto scene = HomeSceneController::Instance()) scene->ChangeScreen("Home");
}

// Serves as a tutorial step too. Once the tutorial is done it only opens the help; before that,
// the window gets a callback that posts the step.
void IndoorTrainingPlaceController::OnHelpButton() {
  if (!NeedsTutorial()) return Util::OpenHelpWindow(Util::HelpType::IndoorTraining);
  Util::OpenHelpWindow(Util::HelpType::IndoorTraining, {this, [] { Post(TutorialStepDone()); }}, false);
}

// ---- The tutorial ----

bool IndoorTrainingPlaceController::NeedsTutorial() {
  return DataManager::wizards_house_info().NeedIndoorTrainingTutorial();
}

UpdateTutorialStatusAPI IndoorTrainingPlaceController::TutorialStepDone() {
  return {kIndoorTrainingTutorialID, ToInt(DataManager::wizards_house_info().GetIndoorTrainingTutorial())};
}

void IndoorTrainingPlaceController::ReleaseHighlights() {
  if (const auto guide = MiniTutorialController::Instance()) guide->ReleaseAllHighlight();
}

void IndoorTrainingPlaceController::OpenTutorial1() {
  DataManager::InitTutorialController(MissionCharaId{44},
                                      {{.serifu = GetSerifu(0),
                                        .mini_pos = {-220, -597},
                                        .serifu_pos_ref = PosRef::up,
                                        .return_all_images = true},
                                       {.serifu = GetSerifu(1),
                                        .mini_pos = {-220, -347},
                                        .arrow_pos = {0, Util::IsIphoneX() ? -42.f : -70.f},
                                        .serifu_pos_ref = PosRef::down,
                                        .highlight_images = {itemSynthesisButton},
                                        .restrict_tap_highlight = true}},
                                      &Node());
}

void IndoorTrainingPlaceController::OpenTutorial2() {
  const MiniTutorialController::Info step{.serifu = GetSerifu(2),
                                          .mini_pos = {-220, 53},
                                          .arrow_pos = {0, Util::IsIphoneX() ? 51.f : 63.f},
                                          .arrow_pos_ref = PosRef::down,
                                          .serifu_pos_ref = PosRef::up,
                                          .highlight_images = {itemExchangeButton},
                                          .return_all_images = true,
                                          .restrict_tap_highlight = true};
  const auto guide = MiniTutorialController::Instance();
  // A guide that is closing counts as none, and a new one is made. One still open gets the step
  // added first and is then moved on, in that order, so that there is a step to go to.
  if (!guide || guide->GetStatus() == TutorialOverlay::Status::Closing)
    return DataManager::InitTutorialController(MissionCharaId{54}, {step}, &Node());
  guide->AddInfo({step});
  guide->SkipToNextPass();
}

}  // namespace velumen
