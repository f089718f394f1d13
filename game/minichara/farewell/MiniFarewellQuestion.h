#pragma once

#include <vector>

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Label;
class MissionCharacterTrade;

/// The last question before mini characters leave, with all that they give. It sends the request itself, and
/// stays open after a failure.
class MiniFarewellQuestion : public QxWindow {
 protected:
  /// `traded` comes when the player has read that they are gone, and on no other way.
  void Ask(std::vector<int> rowIds, const std::string& question, Callback<> traded);
  virtual MissionCharacterTrade Request() const = 0;

  std::vector<int> saveRowIds;

 private:
  void OnOKButton();

  Link<Object> sheet{this, "windowObject"};
  Link<Object> lists{this, "lists"};
  Link<Label> question_text{this, "question"};
  Link<Object> itemParent{this, "rewards"};
  Operation ok{this, "OnOKButton", &MiniFarewellQuestion::OnOKButton};
  Callback<> closeCallback;
};

/// For one.
class MiniKokanShosaiWin : public MiniFarewellQuestion {
 public:
  void SetWindow(int row_id, Callback<> traded);

 private:
  MissionCharacterTrade Request() const override;
};

/// For many at once (ikkatsu), whom it shows too.
class MiniIkkatsuWakareConfirmWindow : public MiniFarewellQuestion {
 public:
  void Init(std::vector<int> rowIds, Callback<> traded);

 private:
  MissionCharacterTrade Request() const override;
  Link<Object> miniCharaParent{this, "leaving"};
};

}  // namespace velumen
