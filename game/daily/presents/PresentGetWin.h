#pragma once

#include <string>
#include <vector>

#include "game/data/RewardInfo.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CellList;
class RewardLight;

/// What the player has just received: one reward in its light, or a list of them.
///
///     Instantiate<PresentGetWin>(&Node())->Init(rewards, {this, &Shop::Refresh});
class PresentGetWin : public QxWindow {
 public:
  /// Fills and opens it. `callback` comes when it begins to close.
  void Init(const std::vector<RewardInfo>& rewards, Callback<> callback = {});
  /// The same window for rewards that had to stay where they were.
  void InitUnreceived(const std::vector<RewardInfo>& rewards);

 private:
  void ShowList(const std::vector<RewardInfo>& rewards);
  void CloseWin();

  Link<Object> received_note{this, "receivedNote"};
  Link<Object> unreceived_note{this, "unreceivedNote"};
  Link<RewardLight> light{this, "light"};
  Link<CellList> list{this, "list"};
  Operation close_win{this, "CloseWin", &PresentGetWin::CloseWin};
  Callback<> callback;
};

/// "燈幣 × 1,000"
std::string RewardLine(const RewardInfo& reward);

}  // namespace velumen
