/*
 * Holds one event chapter together with the tab in view, and links the scene's controls to the
 * handlers that act on them. Input comes in through the Operation members and the rows'
 * OnScenarioButton. The unlocking helpers pass an EventGate and the tapped EpisodeRow along as
 * arguments, so which episode is being opened is not kept as a member.
 */
#pragma once

#include "game/storyselect/StorySelectScreenView.h"
#include "game/storyselect/events/EventChapter.h"

namespace velumen {

class EpisodeList;
class Image;
class Label;
class QxTabButton;

/// The episodes of one event's chapter, a tab for each kind, and the ways to open them.
class EventStoryScenarioSelectController : public StorySelectScreenView {
 public:
  void Open(int chapter_id);
  int ChapterId() const { return chapter.id; }

  Task Init() override;
  void OnShown() override;
  void OnBackButton() override;

 private:
  void ShowTabs();
  void OnTabButton(EventTab type);
  /// After an unlock or a small talk.
  void Refresh();
  void ShowButtons();

  void OnScenarioButton(const EpisodeRow& row);
  void OnAllOpenStoryButton();
  void OnArasujiButton();
  void OnShopButton();
  // The next step is a callback because the notice popup does not return a result:
  // EventStoryConfirmPopup takes its follow-up as a close callback.
  void AfterNotice(EventGate::Notice notice, Callback<> then);
  void Pass(const EventGate& gate, const EpisodeRow& row);
  void PassNow(const EventGate& gate, const EpisodeRow& row);
  void OpenPlaybackConfirmationWindow(const EpisodeRow& row);
  void OpenAllStoryKeyWindow();
  void OfferUnlock(int keys, const std::string& question, int id, bool isAll);
  Ref<Object> Windows() const;

  Link<EpisodeList> episodes{this, "episodes"};
  Links<QxTabButton> tabButtons{this, "tab"};
  Link<Label> storyTypeTitleText{this, "typeTitle"}, eventDateText{this, "date"};
  Link<Image> eventLogoImg{this, "logo"};
  Link<Object> arasujiButton{this, "summary"}, allOpenButton{this, "openAll"},
      allOpenButtonMask{this, "openAllMask"};
  Link<Object> shopOpenButton{this, "shop"}, shopOpenMask{this, "shopMask"};
  // Pairs a name with a handler; this one carries the EventTab as its argument, the three below
  // carry none.
  Operation on_tab_button{this, "OnTabButton", &EventStoryScenarioSelectController::OnTabButton};
  Operation on_all_open{this, "OnAllOpenStoryButton",
                        &EventStoryScenarioSelectController::OnAllOpenStoryButton};
  Operation on_arasuji_button{this, "OnArasujiButton", &EventStoryScenarioSelectController::OnArasujiButton};
  Operation on_shop_button{this, "OnShopButton", &EventStoryScenarioSelectController::OnShopButton};

  // ChapterId() reads from here, so its answer means something only once this is filled.
  EventChapter chapter;
  EventTab tab = EventTab::None;
};

}  // namespace velumen
