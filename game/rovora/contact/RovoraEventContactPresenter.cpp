/*
 * Runs the contact screen: it loads what the screen needs, ties tags, food tray, countdown and
 * item windows to its handlers, and leads a command from tap to reward. State lies in
 * rovora_info() and in the food model; handlers change it and then call Draw, which shows it
 * afresh. DoCommand is the long path, from request through booking, response and reward back to
 * the tags. Much of it is coroutines, so other handlers can run between two steps, and the touch
 * panel keeps taps away meanwhile.
 */
#include "game/rovora/contact/RovoraEventContactPresenter.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "game/core/requests/Posted.h"
#include "game/data/ServerClock.h"
#include "game/data/tables/events/RovoraGlobalTable.h"
#include "game/home/HomeSceneController.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/rovora/beast/BeastResponseAnimationView.h"
#include "game/rovora/beast/CountdownRecoveryTimeKeeperManager.h"
#include "game/rovora/beast/EventBeast.h"
#include "game/rovora/contact/CommandButtons.h"
#include "game/rovora/contact/ContactPointBarView.h"
#include "game/rovora/contact/RovoraEventContactView.h"
#include "game/rovora/contact/SelectFoodItemView.h"
#include "game/rovora/contact/items/ContactItemWindows.h"
#include "game/rovora/screens/RovoraEventManager.h"
#include "game/rovora/state/RovoraUtils.h"
#include "game/rovora/sympathy/RovoraEventSympathyPresenter.h"
#include "game/rovora/tables/RovoraSympathyTable.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/notices/PopupManager.h"
#include "game/ui/tutorials/HelpWindow.h"
#include "game/ui/widgets/FadingPanel.h"

namespace velumen {
namespace {

const Registered<RovoraEventContactPresenter> registered;

constexpr const char* kContactMusic = "rovora_fureai_bgm";

}  // namespace

Task RovoraEventContactPresenter::Open() {
  const Ref<RovoraEventScreenAnimator> animator = Node().Find<RovoraEventScreenAnimator>();
  animator->Initialize();
  const RovoraEventDataInfo event = TowerEventData();
  const std::string greeting = Format("fureai_login_rovora_{0}", event.character_id);
  const std::vector<std::string> sounds{"rovora_fureai_command_tap_se", "rovora_fureai_command_select_se",
                                        "item_get_se", greeting};
  // Characters and sounds are awaited before the first drawing, so the greeting can be played as
  // soon as the screen comes in.
  co_await View()->SetMiniCharacters(event.beast_interaction_mission_character_id, event.beast_id);
  co_await Called([&](Callback<> loaded) { ResourceManager::Instance()->LoadObjectbyList(sounds, loaded); });

  // The food must be restored before UpdateScreen, since Draw passes the selection to the feeding
  // tag and the tray.
  _model.food.Restore();
  BindCommands();
  const auto countdown = CountdownRecoveryTimeKeeperManager::Instance();
  countdown->StartCountDown();
  // Reaching a recovery time changes points or satiety, so the whole screen is drawn; a passing
  // second only needs the countdowns.
  countdown->OnReachedNextRecoveryTime.Add(this, &RovoraEventContactPresenter::Draw);
  countdown->OnEverySecondElapsed.Add(this, &RovoraEventContactPresenter::DrawCountdowns);
  item_windows->OnUsed.Add(this, &RovoraEventContactPresenter::Draw);

  UpdateScreen();
  AudioManager::Instance()->PlayVoice(greeting);
  co_await animator->ShowScreenAnimation(true);
  RovoraHelpUtil::ShowForcedHelp(RovoraHelpUtil::kContact);
}

void RovoraEventContactPresenter::UpdateScreen() {
  AudioManager::Instance()->PlayBgm(kContactMusic);
  const auto [level, total] = DataManager::rovora_info().rovora_common;
  // Gives the sympathy display a way to have the talks between two levels played. It gets `over`
  // called back when they have ended.
  const SympathyDataPack::Talks talks{
      this, [this](int before, int now, Callback<> over) { Start(PlayTalks(before, now, over)); }};
  SympathyPresenter->InjectDataPack(
      {DataManager::rovoraSympathyTable().GetCurrentExp(level, total), level, talks});
  SympathyPresenter->Initialize();
  Draw();
}

void RovoraEventContactPresenter::BindCommands() {
  const auto& table = DataManager::rovoraBeastInteractionCommandTable();
  const auto infos = table.GetIndividualCommandInfos(TowerEventData().event_id);
  for (std::size_t i = 0; i < _commandButtons.size(); ++i) {
    ContactCommandButton* button = &*_commandButtons[i];
    button->Node().SetActive(i < infos.size());
    // The layout has a fixed number of tags; those without a command in this event are hidden and
    // get no handlers.
    if (i >= infos.size()) continue;
    button->SetCommand(infos[i]);
    button->OnSelectCommand.Add(this, [this, button] { Choose(button); });
    // The id is captured by value because `infos` ends with this method.
    button->OnDoCommand.Add(this, [this, id = infos[i].id] { Start(DoCommand(id, kNoFood)); });
  }
  feeding->SetCommand(table.GetFeedingCommandInfo(TowerEventData().event_id));
  // An id of 0 stands for an event without a feeding command.
  feeding->Node().SetActive(feeding->command.id != 0);
  feeding->OnSelectCommand.Add(this, [this] { Choose(&*feeding); });
  feeding->OnDoCommand.Add(this, &RovoraEventContactPresenter::Feed);
  food_tray->OnSetSelectedFoodItemId.Add(this, &RovoraEventContactPresenter::ChooseFood);
}

// Keeps at most one tag chosen by letting go of the others; nullptr matches none and so clears the
// choice. A tag that is not available ignores the call.
void RovoraEventContactPresenter::Choose(const CommandButtonBase* chosen) {
  for (const auto& button : _commandButtons) button->SetActiveDoCommandButton(&*button == chosen);
  feeding->SetActiveDoCommandButton(&*feeding == chosen);
  // Has to follow the line above, as the tray is open exactly while the feeding tag is chosen.
  food_tray->Node().SetActive(feeding->IsChosen());
}

void RovoraEventContactPresenter::ChooseFood(ItemID food) {
  _model.food.Select(food);
  Draw();
}

void RovoraEventContactPresenter::Feed() {
  const ItemID food = _model.food.SelectedFoodItemId();
  if (food == kNoFood) return ShowNotice(Localized("CONTACT_CHOOSE_FOOD_FIRST", EventBeast().name));
  Start(DoCommand(feeding->command.id, food));
}

// A refused request skips straight to removing the cover, so the records, the choice and the tags
// stay as they were. After success the answer is booked first, because the later steps and Draw
// read from the records.
Task RovoraEventContactPresenter::DoCommand(int command_id, ItemID food) {
  // It covers the screen until the reward is over, so that nobody leaves before a talk that he has earned.
  const Ref<Object> cover = &_touchPanelButton->Node();
  cover->SetActive(true);
  if (co_await Posted(RovoraBeastInteractionDoCommandApi(command_id, food))) {
    _model.SetDoCommandApiResponseData(food);
    // Started again because the answer has brought new recovery times.
    CountdownRecoveryTimeKeeperManager::Instance()->StartCountDown();
    // The tags are let go and redrawn at the end of the fade, while the response is already
    // playing, so the change of cost and look is not seen.
    commands->FadeOut({this, [this] {
                         Choose(nullptr);
                         Draw();
                       }});
    co_await View()->ShowResponse(DataManager::rovora_beast_interaction_command_info().beast_response_id);
    co_await WaitForTap();
    co_await ShowReward();
    co_await WaitForTap();
    View()->ShowSelectCommand();
    commands->FadeIn();
    // Waits until the reward is over, so that notices do not cover it.
    PopupManager::Instance()->PushPopup();
  }
  cover->SetActive(false);
}

Task RovoraEventContactPresenter::ShowReward() {
  // A copy, because the view gets a pointer to its first present and the method is suspended
  // several times before it ends.
  const RovoraBeastInteractionDoCommandInfo answer = DataManager::rovora_beast_interaction_command_info();
  View()->ShowReward(RovoraEventContactModel::RewardText(),
                     answer.present_item.empty() ? nullptr : &answer.present_item.front());
  co_await Seconds(1);
  // From here a tap hurries the reward along instead of ending it. Replace puts this in the place
  // of the handler that WaitForTap left; the next WaitForTap replaces it in turn.
  _touchPanelButton->OnClick.Replace(this, [this] {
    View()->SkipReward();
    SympathyPresenter->Skip();
  });
  // Takes the gain, not the new total: from 610 to 628 it is given 18.
  co_await SympathyPresenter->InjectExperience(answer.after_sympathy_exp - answer.before_sympathy_exp);
}

Task RovoraEventContactPresenter::WaitForTap() {
  tap_hint->SetActive(true);
  // Called suspends until the callback is run, so the coroutine goes on with the tap.
  co_await Called(
      [&](Callback<> tapped) { _touchPanelButton->OnClick.Replace(this, [tapped] { tapped(); }); });
  tap_hint->SetActive(false);
}

Task RovoraEventContactPresenter::PlayTalks(int level_before, int level_now, Callback<> over) {
  co_await RovoraEventManager::Instance()->OpenMiniConversationScreen(level_before, level_now);
  // Music is set back to the contact theme before `over` lets the sympathy display continue.
  AudioManager::Instance()->PlayBgm(kContactMusic);
  over();
}

void RovoraEventContactPresenter::Draw() {
  const RovoraInfo& info = DataManager::rovora_info();
  for (const auto& button : _commandButtons)
    button->Show(info.beast_interaction_data.interaction_point, info.rovora_common.sympathy_level);
  // Food and satiety both feed the same note; the tag puts it together again after each of these
  // calls.
  feeding->SetFoodItemInfo(_model.food.SelectedFoodItemId());
  feeding->UpdateSatietyDegreeGauge(info.beast_interaction_data.satiety_degree);
  food_tray->Show(_model.food);
  DrawCountdowns();
}

void RovoraEventContactPresenter::DrawCountdowns() {
  const BeastInteractionData& beast = DataManager::rovora_info().beast_interaction_data;
  // A missing time stays missing for the point bar, which then hides its countdown, whereas the
  // feeding tag is given zero.
  const auto until = [](const std::optional<DateTime>& time) {
    return time ? std::optional(DataManager::GetTimeDifference(*time)) : std::nullopt;
  };
  point_bar->SetPointBarInfo({beast.interaction_point,
                              DataManager::rovora_global_table().GetNaturalRecoveryMax(),
                              until(beast.interaction_point_next_recover_time)});
  feeding->SetRecoveryTimeCountdown(until(beast.common_command_next_recover_time).value_or(TimeSpan{}));
}

void RovoraEventContactPresenter::PokeGuest() {
  // Guest and beast share one task, so a poke during either animation is ignored.
  if (poking.IsOver()) poking = Start(WithoutCommands(View()->PlayMiniCharaAnimation()));
}

void RovoraEventContactPresenter::PokeBeast() {
  if (poking.IsOver()) poking = Start(WithoutCommands(View()->nest->PlayMiniBeastAnimation()));
}

// Locks the commands while the animation runs, so that no command starts in the middle of it. The
// task is taken by value, so it lives in this coroutine until it has ended.
Task RovoraEventContactPresenter::WithoutCommands(Task deed) {
  _commandsCanvasGroup->SetInteractable(false);
  co_await std::move(deed);
  _commandsCanvasGroup->SetInteractable(true);
}

Task RovoraEventContactPresenter::FadeUI(bool visible) {
  const Ref<CanvasGroup> panel = _uiOnPanelButton->Find<CanvasGroup>();
  // The panel is active during the fade in both directions but takes no input. Afterwards it stays
  // when the UI is hidden, so that a tap can bring it back, and goes when the UI is visible.
  _uiOnPanelButton->SetActive(true);
  panel->SetInteractable(false);
  SympathyPresenter->SetActiveObjects(visible);
  co_await View()->SwitchDisplayUI(visible);
  panel->SetInteractable(true);
  _uiOnPanelButton->SetActive(!visible);
}

void RovoraEventContactPresenter::OnClickContactPointRecoveryButton() {
  item_windows->OpenContactPointRecovery();
}

void RovoraEventContactPresenter::OnClickResetSatietyDegreeButton() { item_windows->OpenSatietyReset(); }

void RovoraEventContactPresenter::OnHelpButton() {
  Util::OpenHelpWindow(HelpWindowId{RovoraHelpUtil::kContact});
}

void RovoraEventContactPresenter::OnCloseScreen() {
  SympathyPresenter->SetActiveObjects(false);
  RovoraEventManager::Instance()->GoToTopScreen(Node().Find<RovoraEventScreenAnimator>());
}

void RovoraEventContactPresenter::OnHomeButton() {
  // Started without waiting, so the screen hides while the change to home is already under way.
  Start(Node().Find<RovoraEventScreenAnimator>()->HideScreenAnimation());
  SympathyPresenter->SetActiveObjects(false);
  // The scene controller may be absent, in which case only the hiding takes place.
  if (const auto scene = HomeSceneController::Instance()) scene->ChangeScreen("Home");
}

Ref<RovoraEventContactView> RovoraEventContactPresenter::View() const {
  return Node().Find<RovoraEventContactView>();
}

}  // namespace velumen
