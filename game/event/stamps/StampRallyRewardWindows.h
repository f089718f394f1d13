#pragma once

#include <string>
#include <vector>

#include "game/data/RewardInfo.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CellList;
class Label;

/// What each stamp of a page gives.
class StampRallyRewardWindow : public QxWindow {
 public:
  struct Entry {
    std::string title;
    bool obtained = false;
    std::vector<RewardInfo> rewards;
  };
  void Init(std::vector<Entry> entries);

 private:
  Link<CellList> list{this, "stampList"};
};

/// Reading has earned stamps. It leads to their card.
class StampRallyRewardReceiveWindow : public QxWindow {
 public:
  /// Shows those that are still to be announced, if there are any.
  static void CheckStoryStampRallyReward(const Ref<Object>& parent);

 private:
  void Init(const std::vector<int>& stamp_ids);
  void GoStampRallyPage();

  Link<Label> winDescription{this, "winDescription"};
  Link<Object> singleLayout{this, "singleLayout"}, singleItems{this, "singleItems"};
  Link<CellList> multipleList{this, "multipleList"};
  Operation to_stamps{this, "GoStampRallyPage", &StampRallyRewardReceiveWindow::GoStampRallyPage};
  float openPartValue = 0;
};

}  // namespace velumen
