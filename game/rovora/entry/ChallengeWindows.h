#pragma once

// The windows of the screen before a climb. Each is filled and opened by its one function.

#include <string>
#include <vector>

#include "game/data/RewardInfo.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CellList;
class Label;
class Toggle;
struct DungeonHighScore;

/// The last question before a climb, which the player can switch off.
class RovoraEventCharaFarewellConfirmView : public QxWindow {
 public:
  void Init(Callback<> onOkCallback, const std::string& roomName);

 private:
  void Confirm();

  Link<Label> intoText{this, "intoText"};
  Link<Toggle> toggle{this, "dontAskAgain"};
  Operation confirm{this, "Confirm", &RovoraEventCharaFarewellConfirmView::Confirm};
  Callback<> ok;
};

/// The best climb of a floor: the party as it stood at the top, and each of its battles.
class RovoraEventOrdealRoomHighScoreResultView : public QxWindow {
 public:
  void SetHighScoreInformation(const DungeonHighScore& highScoreInfo);

 private:
  Link<Label> partyPowerText{this, "power/value"}, skillBonusText{this, "skill/value"};
  Link<Label> damageText{this, "damage/value"}, dateText{this, "date"};
  Links<Object> climbers{this, "climber"};
  Link<CellList> reports{this, "reports"};
};

/// All that a floor can drop.
class RovoraEventRewardInfoView : public QxWindow {
 public:
  void Initialize(std::vector<RewardInfo> drops);

 private:
  Link<CellList> list{this, "list"};
};

/// All traits that count in the event.
class RovoraEventCharacteristicInfoView : public QxWindow {
 public:
  void Initialize(std::vector<CharacteristicId> traits);

 private:
  Link<CellList> list{this, "list"};
};

}  // namespace velumen
