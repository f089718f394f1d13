/*
 * Opens the windows and screens behind the main screen's buttons and decides which of these
 * buttons are there. Refresh settles the shop and campaign buttons at each opening, whereas
 * OnFrame follows the disaster's time. Opened windows are kept in members, so that a second tap
 * opens no second window and CloseWindows can shut them when the screen is reset.
 */
#include "game/home/main/HomeShortcuts.h"

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/home/CampaignPageInfo.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/data/player/shops/ItemShopInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/home/Features.h"
#include "game/home/HomeDialogs.h"
#include "game/home/HomeSceneController.h"
#include "game/home/main/HomeMainGameScreen.h"
#include "game/home/main/HomePartner.h"
#include "game/home/main/HomeTutorials.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/gestures/QxDragButton.h"

namespace velumen {
namespace {

const Registered<HomeShortcuts> registered;

// A window on its way out counts as closed, so a tap during its closing already opens a new one.
template <class Window>
bool IsOpen(const Ref<Window>& window) {
  return window && !window->IsClosing();
}

}  // namespace

void HomeShortcuts::Build() {
  // The news hangs from above: pulling at its button opens it, too.
  news_open_button->SetOnBeginDrag({this, [this] { news_was_pulled = false; }});
  news_open_button->SetOnDrag({this, [this](const PointerEvent& drag) {
                                 // Down is negative. With moves of 2, -1 and -3 in one drag, the
                                 // news opens at -1; at -3 the flag is already set. The upward
                                 // move doesn't reach the exchange and so leaves the flag alone.
                                 if (drag.delta.y < 0 && !std::exchange(news_was_pulled, true)) OpenNewsTop();
                               }});
}

void HomeShortcuts::Refresh() {
  special_event_button->SetActive(DataManager::item_shop_info().HasSpecialShop());

  const auto campaign = DataManager::campaign_page_info().GetActiveCampaignList();
  const bool is_on = campaign.CampaignId != CampaignId::None;
  campaignButton->Node().SetActive(is_on);
  if (is_on) ShowPicture(campaignButton, campaign.HomeButtonFileName);
}

void HomeShortcuts::OnFrame() {
  yakusai_button->SetActive(DataManager::mission_select_info().HaveYakusaiEventCurrentTime());
}

void HomeShortcuts::CloseWindows() {
  // The stamp window has no member here and is looked up below the common parent. Any entry may be
  // null if its window was not opened.
  const Ref<HomeGameWindow> windows[] = {
      news_controller, present_controller,    task_win,
      campaignWindow,  specialShopController, winParent->FindBelow<HomeStampWindow>()};
  for (const Ref<HomeGameWindow>& window : windows) {
    if (window) window->Close();
  }
}

// Takes the member itself by reference, so the new window replaces the one that is closing or
// gone.
void HomeShortcuts::OpenOnce(Ref<HomeGameWindow>& window, const char* template_name) {
  if (!IsOpen(window)) window = OpenHomeWindow(template_name, winParent);
}

void HomeShortcuts::OpenMissionScreen() { HomeSceneController::Instance()->ChangeScreen("Mission"); }

void HomeShortcuts::GoToYakusaiEvent() { DataManager::GoToYakusaiEvent(); }

void HomeShortcuts::OpenPresent() { OpenOnce(present_controller, "PresentController"); }

void HomeShortcuts::OpenSpecialShop() { OpenOnce(specialShopController, "SpecialShopWindow"); }

void HomeShortcuts::OpenTaskWin() {
  if (IsOpen(task_win)) return;
  const Ref<HomeMainGameScreen> screen = Node().Find<HomeMainGameScreen>();
  // On the tour the window's back button is handed to the tutorials below, which add their
  // remaining steps. At other times the window opens without them.
  const bool is_on_tour = TutorialUtil::TutorialValue() == TutorialUtil::flag_home2;
  task_win = Instantiate<HomeTaskWindow>(HomeTaskWindow::kTemplate, winParent);
  task_win->InitTaskWindow({screen, [screen] { screen->SetHomeUiActive(false); }},
                           {screen, [screen] { screen->SetHomeUiActive(true); }});
  if (is_on_tour) screen->tutorials->AddTutorialPass(task_win->backButtonPos());
}

void HomeShortcuts::OpenNews(bool playVoiceOnOpen, bool playVoiceOnClose, int newsId) {
  // Stricter than OpenOnce: a news window that is still closing also blocks a new one for as long
  // as the reference holds it.
  if (news_controller) return;
  news_controller = Instantiate<HomeNewsWindow>(HomeNewsWindow::kTemplate, winParent);
  news_controller->openWin(playVoiceOnClose);
  if (newsId != 0) news_controller->ShowNews(newsId);
  AudioManager::Instance()->PlaySe(CommonSE::news_popup);
  const Ref<HomePartner> partner = Node().Find<HomeMainGameScreen>()->partner;
  if (playVoiceOnOpen) partner->PlayLoginVoice();
}

void HomeShortcuts::ActiveNewsOpenButton() { news_open_button->Node().SetActive(true); }

void HomeShortcuts::OnCampaignButton() {
  // Asked again at the tap, because the button shows the state of the last Refresh and the
  // campaign may have ended since. In that case a dialog says so and reloads home.
  if (DataManager::campaign_page_info().GetActiveCampaignList().CampaignId == CampaignId::None)
    return OpenCampaignEndWindow();
  OpenOnce(campaignWindow, "CampaignWindow");
}

void HomeShortcuts::OpenCampaignEndWindow() {
  ErrorWinInfo dialog =
      HomeGoOn(Localized("HOME_MAIN_GAME_CAMPAIGN_END_MESSAGE"),
               {this, [] { HomeSceneController::Instance()->LoadOtherScene("Home"); }}, BackKey::Closes);
  dialog.WinTitleColor = WinTitleBackColor::blue;
  Show(dialog);
}

}  // namespace velumen
