#pragma once

#include "engine/templates/Link.h"
#include "game/minichara/data/MiniFacts.h"

namespace velumen {

class Image;
class Label;
class MiniStars;

/// One skill of a mini character: kind, name, level and what it does. Some templates also say whose it is.
class MiniSkillShousai : public Component {
 public:
  void Init(const MiniCopy& mini, bool is_leader);

 private:
  Link<Image> skill_banner{this, "banner"};
  Link<Label> skill_kind{this, "kind"};
  Link<Label> skill_name{this, "skillName"};
  Link<Label> skill_lv{this, "level"};
  Link<Label> skill_desc{this, "description"};
  OptionalLink<Label> CardTitle{this, "owner"};
  OptionalLink<Image> kyara_icon{this, "ownerIcon"};
  OptionalLink<MiniStars> stars{this, "ownerStars"};
};

}  // namespace velumen
