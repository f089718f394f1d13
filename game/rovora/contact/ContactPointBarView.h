#pragma once

#include <optional>

#include "engine/objects/Component.h"
#include "engine/templates/Link.h"
#include "engine/values/DateTime.h"

namespace velumen {

class Image;
class Label;

/// A balance of contact points.
struct ContactPointData {
  int CurrentPoint = 0;
  int MaxPoint = 0;                      ///< that waiting brings; items can go beyond
  std::optional<TimeSpan> RecoveryTime;  ///< to the next one
};

class ContactPointBarView : public Component {
 public:
  void SetPointBarInfo(const ContactPointData& points);

 private:
  Link<Image> _pointBarImage{this, "fill"}, _pointBarOverflowImage{this, "overflow"};
  Link<Label> _pointText{this, "points"}, _recoveryTimeText{this, "nextPoint"};
};

}  // namespace velumen
