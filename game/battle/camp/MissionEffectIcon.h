#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class CanvasGroup;
class Image;
class Label;

/// A parameter that the stage favours or hinders, and by how many per cent.
class MissionEffectIcon : public Component {
 public:
  /// A plus that is none and a minus that is none are never shown.
  void Initialize(std::string_view icon, int val, bool isPlus);
  void Animate();
  void Hide();

 private:
  Link<CanvasGroup> whole{this, "whole"};
  Link<Image> paramIcon{this, "paramIcon"}, arrowImage{this, "arrowImage"};
  Link<Label> percentText{this, "percentText"};
  bool showFlag = false;
};

}  // namespace velumen
