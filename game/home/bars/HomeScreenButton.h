#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class Image;
class Label;

/// One button of the lower bar.
class HomeScreenButton : public Component {
 public:
  /// A pushed one is lit, and bobs once the forced tutorial is over.
  void SetPushed(bool on);
  bool IsPushed() const { return pushed->IsSwitchedOn(); }
  /// Half as bright: it leads to something that is not open yet.
  void SetDimmed(bool on);

  /// Its exclamation mark, which the feature behind it switches.
  Link<Object> bikkuri{this, "bikkuri"};

  void Build() override;

 private:
  Link<Image> normal{this, "normal"};
  Link<Object> pushed{this, "pushed"};
  Link<Label> label{this, "label"};
  Vec2 default_pos;
};

}  // namespace velumen
