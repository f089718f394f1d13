#pragma once

#include <vector>

#include "engine/base/Rect.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/player/house/WizardsHouseInfo.h"

namespace velumen {

class CanvasGroup;
class Image;
class Label;
class Random;

/// Where things of that size lie on the top: one in each of its three areas, so three at most.
std::vector<Vec2> DropPlaces(int count, Vec2 size, bool tall, Random& random);

/// What lies about on the house's top: the item marks.
class HouseDrops : public Component {
 public:
  /// Once they are placed they stay until `Clear`, however the marks change.
  void SetRandomItem();
  void Clear();
  void LayOutAnew();

 private:
  void CheckItemResetTime();

  TemplateLink itemController{this, "drop"};
  bool is_placed = false;
};

/// One of them.
class RandomDropItemController : public Component {
 public:
  /// `too_late` comes for a tap after the marks have been changed.
  void Init(const ItemMarkInfo& mark, Callback<> too_late);

 private:
  void TapIcon();
  Task PickUp();

  Link<CanvasGroup> thing{this, "thing"};
  Link<Image> iconImg{this, "icon"};
  Link<Label> getCountText{this, "count"};
  Link<Object> sparks{this, "sparks"};
  Operation tap{this, "TapIcon", &RandomDropItemController::TapIcon};

  ItemMarkInfo saveInfo;
  Callback<> endCallback;
  Running picking;
};

}  // namespace velumen
