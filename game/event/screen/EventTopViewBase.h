#pragma once

#include <string>
#include <vector>

#include "engine/objects/Object.h"
#include "engine/values/DateTime.h"

namespace velumen {

class EventTopController;

/// The top of an event. The continuous battle brings its own, the template "ContinuousBattleEventTopView";
/// all other kinds have `EventTopView`.
class EventTopViewBase : public Component {
 public:
  /// Shows it. It comes again when another re-run has been chosen.
  virtual void Init() { Node().SetActive(true); }
  virtual void Close() { Node().SetActive(false); }
  /// Pictures to be loaded before `Init`.
  virtual std::vector<std::string> GetLoadFileNames() const { return {}; }

 protected:
  Ref<EventTopController> Controller() const;
  static std::string EndTimeToString(DateTime end);
};

/// The continuous battle's own page of the reward window: the template "ContinuousBattleRewardView".
class EventRewardPage : public Component {
 public:
  virtual void InitEventPointReward() = 0;
  virtual void ClearEventPointReward() = 0;
};

}  // namespace velumen
