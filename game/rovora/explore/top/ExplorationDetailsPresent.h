#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class ExploreBeastView;
class ExploreRewardsView;
class PartyMiniCharacterView;

struct ExplorationDetailsDataPack {
  int SlotId = 0;
  Callback<> CallBack;  ///< the party was called back
};

/// Who is out, and what they will bring. From here they can be called back.
class ExplorationDetailsPresent : public QxWindow {
 public:
  void InjectDataPack(ExplorationDetailsDataPack dataPack) { pack = std::move(dataPack); }
  void Initialize();

 private:
  void OpenConfirmationWin() { Start(AskAndGiveUp()); }
  Task AskAndGiveUp();
  Task OnGiveUpOnClick();

  Links<PartyMiniCharacterView> _mniniCharaButtons{this, "member"};
  Link<ExploreBeastView> beast{this, "beast"};
  Link<ExploreRewardsView> rewards{this, "rewards"};
  Link<Object> boostObj{this, "boosted"}, sheet{this, "windowObject"};
  Setting<Vec2> _boostWindowsSize{this, "boostedSize", {625, 845}};
  Operation give_up{this, "GiveUp", &ExplorationDetailsPresent::OpenConfirmationWin};
  ExplorationDetailsDataPack pack;
};

}  // namespace velumen
