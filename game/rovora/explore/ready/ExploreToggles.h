#pragma once

#include "engine/objects/Component.h"
#include "engine/templates/Link.h"

namespace velumen {

class Image;
class Label;
class QxButton;

/// What the two kinds of switch on the preparation screen share: lit, unlit, or grey and deaf.
class ExploreToggle : public Component {
 public:
  Ref<QxButton> Button() const;
  virtual void SetTab(bool on);
  bool GetActive() const { return is_on; }
  /// It is off then.
  void SetDisable();

 protected:
  Link<Label> caption{this, "caption"}, cost{this, "cost"};

 private:
  bool is_on = false, is_disabled = false;
};

/// One of the durations.
class TimeToggleButton : public ExploreToggle {
 public:
  void SetText(int minutes, int tp);
};

/// Whether MP is spent for more rewards.
class BoostToggleButton : public ExploreToggle {
 public:
  void SetTab(bool on) override;
  void SetText(int mp);
};

}  // namespace velumen
