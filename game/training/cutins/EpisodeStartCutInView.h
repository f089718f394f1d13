#pragma once

#include "engine/base/Color.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"

namespace velumen {
class CanvasGroup;
class Image;
class Label;
}  // namespace velumen

namespace velumen::Ikusei {

/// The card before an episode: two rails slide in, and a sheet with its title unrolls between them.
class EpisodeStartCutInView : public Component {
 public:
  static constexpr float kSkippableAfter = 1.378f;

  /// `isOfSpot`: it is green, not gold.
  Task AnimateCutIn(bool isOfSpot, std::string label, std::string name, std::string title);
  void Skip() { seq.Complete(); }

 private:
  Link<CanvasGroup> cutInCanvasGroup{this, "cutInCanvasGroup"};
  Link<Object> maskTransform{this, "maskTransform"};
  Link<Object> top{this, "top"};
  Link<Object> bottom{this, "bottom"};
  Link<CanvasGroup> texts{this, "texts"};
  Link<Label> labelText{this, "labelText"};
  Link<Label> titleText{this, "titleText"};
  Link<Image> flower{this, "flower"};
  Link<Object> underline{this, "underline"};
  Setting<Color> charaColor{this, "charaColor"};
  Setting<Color> spotColor{this, "spotColor"};
  Tween seq;
};

}  // namespace velumen::Ikusei
