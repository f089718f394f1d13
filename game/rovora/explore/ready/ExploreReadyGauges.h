#pragma once

#include "engine/objects/Component.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"

namespace velumen {

class Image;
class Label;

/// A gauge of the preparation screen. What setting out would spend blinks, and it follows the recovery.
class ExploreReadyGauge : public Component {
 public:
  void OnEnable() override { Start(Follow()); }

 protected:
  virtual void Refresh() = 0;
  /// The countdown is that of home's bar.
  void ShowAmount(int now, int most, const char* over_color, const std::string& countdown);

 private:
  Routine Follow();

  Link<Label> amount{this, "amount"}, recover_time{this, "recoverTime"};
};

class ExploreReadyTpBarController : public ExploreReadyGauge {
 public:
  void TpGageController(int use_tp);

 private:
  void Refresh() override;

  /// After setting out, and now; the same beyond the natural maximum.
  Link<Image> tpBar{this, "tpBar"}, tpBarAdditive{this, "tpNow"}, tpOverBar{this, "tpOver"},
      tpOverBarAdditive{this, "tpOverNow"};
  int UseTp = 0;
};

class ExplpreReadyMpBarController : public ExploreReadyGauge {
 public:
  void OnUseMpButton(int mp);
  void MpGageController() { Refresh(); }

 private:
  void Refresh() override;

  /// One for each point, each with a blinking copy as its child.
  Links<Object> mpBars{this, "mp"}, mpOverBars{this, "mpOver"};
  int useMp = 0;
};

}  // namespace velumen
