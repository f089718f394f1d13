#pragma once

#include "engine/templates/Link.h"
#include "game/minichara/data/MiniFacts.h"

namespace velumen {

class GrowthButtons;
class GrowthPlan;
class Image;
class Label;

/// Shows a trait's or a position's picture, and gives its name.
std::string ShowUnlockable(const Ref<Image>& icon, const Unlockable& what);

/// A trait or position that was gained with mission points.
class AcquiredItemController : public Component {
 public:
  void Init(const Unlockable& what);

 private:
  Link<Image> iconImage{this, "icon"};
  Link<Label> name_text{this, "what"}, markText{this, "kind"}, description{this, "need"};
};

/// One that is still to be gained.
class UngainedItemController : public AcquiredItemController {
 public:
  void Bind(GrowthPlan& to, int its_target, Callback<> changed);
  void UpdateItem();

 private:
  Link<Label> missionPointText{this, "points"};
  Link<Image> nowMissionPointBar{this, "heldBar"}, addMissionPointBar{this, "plannedBar"};
  Link<Object> maxTextObject{this, "complete"};
  Link<GrowthButtons> buttons{this, "stepper"};

  const GrowthPlan* plan = nullptr;
  int target = 0;
};

/// The second tab of growth (kyoka): traits and positions, those still to be gained first.
class KyokaOtherScreenController : public Component {
 public:
  /// The plan must outlive it.
  void InitKyokaOtherScreen(const MiniCopy& mini, GrowthPlan& plan, Callback<> changed);
  void UpdateExpendMissionPoint();
  /// The last steps of the window's tutorial.
  void AddTutorial(const Object& screen);

 private:
  Link<Object> content{this, "rows"};
  Link<Object> nothing{this, "nothingToLearn"};
  TemplateLink ungainedItemObject{this, "ungained"}, acquiredItemObject{this, "gained"};
  std::vector<Ref<UngainedItemController>> ungainedItemList;
};

}  // namespace velumen
