#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class CanvasGroup;
class Label;

/// A line with its speaker's name. It is as high as the line needs.
class SpeechBubble : public Component {
 public:
  void Show(std::string_view speaker, std::string_view line);
  Ref<CanvasGroup> Group() const;

 private:
  Link<Label> CharaName{this, "CharaName"};
  Link<Label> CharaSerifu{this, "CharaSerifu"};
  /// Above and below the line together.
  Setting<float> room{this, "room", 82};
};

}  // namespace velumen
