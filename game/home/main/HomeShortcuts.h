#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class HomeGameWindow;
class HomeNewsWindow;
class HomeTaskWindow;
class Image;
class QxDragButton;

/// The main screen's buttons that lead into other features, and the windows that they have opened.
class HomeShortcuts : public Component {
 public:
  /// At each opening of the screen: which of them are there today.
  void Refresh();
  void CloseWindows();

  void OpenMissionScreen();
  void OpenPresent();
  void OpenTaskWin();
  void OpenSpecialShop();
  void OpenNewsTop() { OpenNews(false, false, 0); }
  /// With a `newsId` other than 0 it opens at that one. Does nothing while the news is open.
  void OpenNews(bool playVoiceOnOpen, bool playVoiceOnClose, int newsId);
  void ActiveNewsOpenButton();
  void OnCampaignButton();
  void OpenCampaignEndWindow();

  void Build() override;
  /// The Disaster's button leaves when its time is up.
  void OnFrame() override;

 private:
  void OpenOnce(Ref<HomeGameWindow>& window, const char* template_name);
  void GoToYakusaiEvent();

  Link<Object> winParent{this, "winParent"};
  Link<Object> special_event_button{this, "specialShopButton"};
  Link<Object> yakusai_button{this, "disasterButton"};
  Link<Image> campaignButton{this, "campaignButton"};
  Link<QxDragButton> news_open_button{this, "newsButton"};
  Operation open_missions{this, "OpenMissionScreen", &HomeShortcuts::OpenMissionScreen};
  Operation open_presents{this, "OpenPresent", &HomeShortcuts::OpenPresent};
  Operation open_tasks{this, "OpenTaskWin", &HomeShortcuts::OpenTaskWin};
  Operation open_special_shop{this, "OpenSpecialShop", &HomeShortcuts::OpenSpecialShop};
  Operation open_news{this, "OpenNewsTop", &HomeShortcuts::OpenNewsTop};
  Operation open_campaign{this, "OnCampaignButton", &HomeShortcuts::OnCampaignButton};
  Operation visit_disaster{this, "GoToYakusaiEvent", &HomeShortcuts::GoToYakusaiEvent};

  Ref<HomeNewsWindow> news_controller;
  Ref<HomeTaskWindow> task_win;
  Ref<HomeGameWindow> present_controller, specialShopController, campaignWindow;
  bool news_was_pulled = false;  ///< in this drag
};

}  // namespace velumen
