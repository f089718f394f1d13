#pragma once

#include "engine/sound/Sound.h"
#include "engine/templates/Link.h"

namespace velumen {

/// The machine on the voice player's table. While a voice plays its record turns and notes rise from its
/// horn.
class Gramophone : public Component {
 public:
  void Play(Sound sound) { voice = std::move(sound); }
  void OnFrame() override;

 private:
  Link<Object> record{this, "record"}, horn{this, "horn"};
  TemplateLink note{this, "note"};

  Sound voice;
  float next_note = 0;
};

}  // namespace velumen
