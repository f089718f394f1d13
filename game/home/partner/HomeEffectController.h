#pragma once

#include <optional>
#include <string>

#include "engine/templates/Link.h"
#include "game/data/tables/home/HomeEffectTable.h"

namespace velumen {

class Particles;

/// What drifts through the home scene: the snow or petals of the season, and else motes of lamplight.
class HomeEffectController : public Component {
 public:
  /// True: chooses the effect anew. False: neither effect nor motes, as before a picture.
  void InactiveEffect(bool isActive);

  /// The one for this hour and the player's background.
  static std::optional<HomeEffectTable::Info> GetHomeEffectInfo();
  static bool IsLimitTime(std::string_view start, std::string_view end);

 private:
  void PlayEffect(const std::string& file);
  void StopSpecialEffect();
  const Template& TemplateFor(std::string_view file) const;

  Link<Particles> gloHomePar{this, "gloHomePar"};
  // An effect's file holds one piece; these say how it moves.
  TemplateLink falling{this, "falling"};
  TemplateLink rising{this, "rising"};
  TemplateLink bursting{this, "bursting"};
  TemplateLink shimmering{this, "shimmering"};

  Ref<Object> homePar;
  int requests = 0;
};

}  // namespace velumen
