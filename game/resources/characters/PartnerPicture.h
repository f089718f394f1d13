#pragma once

#include "engine/templates/Link.h"
#include "game/resources/characters/PartnerArt.h"

namespace velumen {

class Film;
class Image;

/// A partner as a picture: still, as a looping film, or with particles over it. It is as large as a screen;
/// scale its object for a smaller one. The film stands still while the object is inactive.
///
///     picture->Show(PartnerArt::OfCard(HomeCardId()), {this, &Profile::Unlock});
class PartnerPicture : public Component {
 public:
  /// The latest call wins, and its `shown` comes whatever is missing: without its film or effect the still
  /// stands alone, and without that, nothing.
  void Show(PartnerArt art, Callback<> shown = {});
  /// Also calls off what is being loaded.
  void Clear();
  void RemoveEffect();
  /// False while it is loading.
  bool IsShown() const { return is_shown; }

  void OnPause(bool paused) override;

 private:
  void Hang(const PartnerArt& art);
  void PlayFilm(const std::string& name);
  void AddEffect(const std::string& name);

  Link<Image> still{this, "still"};
  Setting<float> cover{this, "cover", 1};
  TemplateLink film_template{this, "film"};
  TemplateLink effect_template{this, "effect"};

  Ref<Film> film;
  Ref<Object> effectObject;
  int requests = 0;
  bool is_shown = false;
};

}  // namespace velumen
