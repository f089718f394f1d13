#pragma once

#include "engine/templates/Link.h"
#include "game/data/Ids.h"

namespace velumen {

/// The sign of the current event, which leads to its screen.
class HomeEventStart : public Component {
 public:
  void Init();
  /// At each opening of the main screen.
  void Refresh();
  /// Lets the player choose which old event is played again.
  void OpenMultipleReplayEventWindow();

 private:
  void OpenEventScreen();
  void ShowIcon(int number);

  Link<Object> bikkuri{this, "bikkuri"};
  Link<Object> windowParent{this, "winParent"};
  Operation open{this, "OpenEventScreen", &HomeEventStart::OpenEventScreen};
  MultipleReplayEventId multipleReplayEventId{};
};

}  // namespace velumen
