/*
 * Each row is filled by one call of `Show` with plain data and keeps no copy of it. The owner of
 * the list decides order and clicks.
 */
#pragma once

// The two kinds of row of the tower's reward lists.

#include "engine/templates/Link.h"
#include "game/data/Ids.h"

namespace velumen {

class Image;
class Label;
class PresentItem;
class QxButton;
struct UserRovoraTask;

/// Where a task's button leads.
enum class TowerTaskPlace { Nowhere, Climb, Contact, Explore, Training, Mission };
// Nowhere means that the task gets no button.
TowerTaskPlace PlaceOfTask(const UserRovoraTask& task);

class RovoraEventTaskRewardContent : public Component {
 public:
  void Show(const UserRovoraTask& task);

  // Public because the owner of the list sets the click; `Show` only switches the button on or
  // off.
  Link<QxButton> goButton{this, "goButton"};

 private:
  Link<PresentItem> prize{this, "prize"};
  Link<Label> description{this, "description"}, progress{this, "progress"}, expiry{this, "expiry"};
  Link<Image> progressBar{this, "fill"};
  Link<Object> contentMask{this, "contentMask"};
};

/// A rung of the ladder of points.
struct RovoraEventPointTaskRewardInfo {
  int NeedEventPoint = 0;
  RewardGroupId reward{};
  int RovoraScenarioId = 0;
  // Worked out by whoever fills the list; the row only shows its mask by it.
  bool is_reached = false;
};

class RovoraEventPointTaskRewardContent : public Component {
 public:
  void Show(const RovoraEventPointTaskRewardInfo& rung);

 private:
  void FitSlots(const std::vector<std::string>& names);

  Link<Label> needText{this, "needText"};
  Link<Object> row{this, "prizes"}, contentMask{this, "contentMask"};
  Links<Object> slots{this, "prize"};
};

}  // namespace velumen
