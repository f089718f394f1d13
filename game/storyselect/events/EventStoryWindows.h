#pragma once

#include <string>

#include "game/data/Ids.h"
#include "game/storyselect/events/EventChapter.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Label;
class PresentItem;
class Toggle;

/// Asks whether to spend keys. It stays until its owner dismisses it, so a refused unlock can be tried again.
class EventConditionWindow : public QxWindow {
 public:
  void CommonInit(int keyCount, ItemID item, const std::string& question, Callback<> open);

 private:
  void OnOpenButton() { open_action(); }

  Link<PresentItem> key{this, "key"};
  Link<Label> descriptionText{this, "descriptionText"}, beforeItemCountText{this, "before"},
      afterItemCountText{this, "after"};
  Operation on_open_button{this, "OnOpenButton", &EventConditionWindow::OnOpenButton};
  Callback<> open_action;
};

/// There are too few keys; it leads to the shop.
class EventNoItemWindow : public QxWindow {
 public:
  void InitEventNoItemWindow(ItemID item);

 private:
  void OnGoToShopButton();

  Link<PresentItem> key{this, "key"};
  Link<Label> attensionText{this, "attensionText"}, itemCountText{this, "itemCountText"};
  Operation on_go_to_shop_button{this, "OnGoToShopButton", &EventNoItemWindow::OnGoToShopButton};
};

/// During a campaign: open a story for good with keys, or just read it.
class EventCampaignConfirmWindow : public QxWindow {
 public:
  void Init(Callback<> releaseKeyOpen, Callback<> pickUpOpen);

 private:
  void Choose(int with_keys) { Dismiss(with_keys ? key_action : read_action); }

  Operation choose{this, "Choose", &EventCampaignConfirmWindow::Choose};
  Callback<> key_action, read_action;
};

/// Tells before an unlock of another way to the story: a campaign, a re-run, the archive shop. The player can
/// tick that he knows.
class EventStoryConfirmPopup : public QxWindow {
 public:
  void Init(EventGate::Notice notice, Callback<> closeCallback);

 private:
  Link<Label> eventNameText{this, "eventNameText"}, mainText{this, "mainText"};
  Link<Toggle> checkButton{this, "checkButton"};
};

}  // namespace velumen
