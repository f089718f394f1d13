#pragma once

// The notices that tell of something received. Each `Init` fills and opens its window.

#include "game/data/RewardInfo.h"
#include "game/ui/notices/NoticeWindow.h"

namespace velumen {

class Image;
class Label;
class PresentItem;

/// A title (shougou) was won: what for, and the first reward that comes with it.
class ShougouGettingWindow : public NoticeWindow {
 public:
  void Init(ShougouId id, Callback<> callback);

 private:
  Link<Image> shougouImage{this, "shougouImage"};
  Link<Label> gettingConditionText{this, "gettingConditionText"};
  Link<Object> rewardArea{this, "rewardArea"};
  Link<PresentItem> item{this, "item"};
  Link<Label> itemNameText{this, "itemNameText"};
};

/// The best score at a training spot (resin) has passed `point`.
class ResinHighScoreRewardWindow : public NoticeWindow {
 public:
  void Init(int point, const RewardInfo& rewardInfo, Callback<> callback);

 private:
  Link<Label> rewardInfoText{this, "rewardInfoText"};
  Link<PresentItem> item{this, "item"};
  Link<Label> itemText{this, "itemText"};
};

/// The server has turned an item that is of no more use into another.
class ExchangeItemWindow : public NoticeWindow {
 public:
  /// If the new one went to the present box, a dialog says so before `callback` comes.
  void Init(int beforeItemCount, int afterItemCount, ItemID beforeItemId, ItemID afterItemId,
            bool isSendToPresentBox, Callback<> callback);

 private:
  Link<PresentItem> beforeItem{this, "before/item"};
  Link<PresentItem> afterItem{this, "after/item"};
  Link<Label> beforeItemNameText{this, "before/caption"};
  Link<Label> afterItemNameText{this, "after/caption"};
};

/// Keys and stones that were spent on the main story have been given back.
class MainScenarioCompensationConfirmWindow : public NoticeWindow {
 public:
  void Init(int eventKeyNum, int freeManaNum, Callback<> callback);

 private:
  Link<PresentItem> eventKeyObject{this, "eventKeyObject"};
  Link<PresentItem> freeManaObject{this, "freeManaObject"};
  Link<Label> itemDescription{this, "itemDescription"};
};

}  // namespace velumen
