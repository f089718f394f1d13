#pragma once

#include <string>

#include "engine/templates/Link.h"

namespace velumen {

class CanvasGroup;
class Label;

/// The lantern that says that the game is busy. It keeps touches off the screen at once but shows itself only
/// after a moment, so that a short wait does not flicker.
class LoadingSign : public Component {
 public:
  void OnEnable() override;
  void OnFrame() override;

  void SetText(std::string text);

 private:
  Link<CanvasGroup> sign{this, "sign"};
  Link<Label> text{this, "text"};
  Link<Object> lantern{this, "lantern"};
  Link<Object> moths{this, "moths"};
  double shown_at = 0;
};

}  // namespace velumen
