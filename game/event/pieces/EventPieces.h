#pragma once

// What the screens of several kinds of event have in common.

#include <string>

#include "engine/base/Color.h"
#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "engine/values/DateTime.h"
#include "game/data/RewardInfo.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Image;
class Label;
class PresentItem;

/// A button that says what it costs, and is grey while it can't be used.
class StallButton : public Component {
 public:
  void SetCaption(std::string_view text);
  void SetCost(int count);
  void SetUsable(bool is_usable);

 private:
  Link<Label> caption{this, "caption"};
  OptionalLink<Label> cost{this, "cost"};
  Link<Object> grayOut{this, "grayOut"};
  Setting<Color> ink{this, "litInk"}, offInk{this, "offInk"};
};

/// Asks before items are spent, and shows how many there are before and after.
class EventCostWindow : public QxWindow {
 public:
  struct Question {
    ItemID item{};
    int cost = 0;
    std::string description;
    const char *before_key, *after_key;  ///< they take the item's name
  };
  /// Opens it. `ok` is to dismiss it.
  void Init(const Question& question, Callback<> ok);

 private:
  void OnOkButton() { okCallback(); }

  Link<Label> descriptionText{this, "descriptionText"};
  Link<Label> beforeTitleText{this, "beforeTitleText"}, beforeCountText{this, "beforeCountText"};
  Link<Label> afterTitleText{this, "afterTitleText"}, afterCountText{this, "afterCountText"};
  Link<PresentItem> item{this, "item"};
  Operation on_ok{this, "OnOkButton", &EventCostWindow::OnOkButton};
  Callback<> okCallback;
};

/// A dot for each page; that of the shown one is lit.
class PageDots : public Component {
 public:
  void Show(int pages, int shown_index);

 private:
  TemplateLink dot{this, "dot"};
};

void DestroyChildrenOf(const Ref<Object>& parent);
/// Hides the cell if there is no reward.
void ShowRewardOrHide(const Ref<PresentItem>& cell, const RewardInfo& reward);
/// For the texts that take year, month, day, hour and a minute of two digits. Empty for no end.
std::string EndDateText(std::string_view key, DateTime end);
/// The page of the cards and mini characters that an event favours.
std::string EventBonusPageUrl(EventId event);

/// With the quiet plate and a button that closes it.
void ShowEventNotice(std::string text, Callback<> closed = {}, bool back_key_closes = true);
/// Says that the event is over; its button loads home anew.
void ShowEventEndDialog(bool back_key_presses = false);

}  // namespace velumen
