#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

// The rewards of a continuous battle, one window after another.

namespace velumen {

class EventScoreRewardWindow;

class RewardChain : public Component {
 protected:
  /// Opens each when the one before has closed; then it hides itself.
  Task Open(std::vector<Ref<EventScoreRewardWindow>> windows, Callback<> closed);
};

/// One for each rung of the event's ladder that the last battle's points have passed.
class BattleResultRewardWindow : public RewardChain {
 public:
  /// `callback` comes at once if there is none.
  void Initialize(Callback<> callback);
};

/// One for each achievement that is new, and one for each voice that they bring.
class RovoraRewardWindow : public RewardChain {
 public:
  enum class View { roomSelect, battleStart };
  void InitDungeonRewardWindow(View view);
};

}  // namespace velumen
