#pragma once

#include "game/event/bingo/rules/EventBingoInfo.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

/// What a roll has won.
class BingoGetRewardWindow : public QxWindow {
 public:
  /// `closeCallBack` comes when it begins to close.
  void Init(const AcquiredBingoDataClass& roll, Callback<> closeCallBack);

 private:
  Link<Object> windowTransform{this, "windowObject"}, featureRewardObj{this, "featureRewardObj"};
  Link<Object> featureRewardItemIconParent{this, "featureIcons"}, lineRewardItemIconParent{this, "lineIcons"};
  TemplateLink iconRow{this, "iconRow"};
};

}  // namespace velumen
