#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class Label;

/// The name of a leader's skill, on one ribbon or two. Its characters are stamped down one after the other.
class MissionLeaderSkillNameText : public Component {
 public:
  /// A name of more than two lines shows nothing.
  void Initialize(const std::string& name);
  void PlayAnimation();

 private:
  void BuildLine(Label& measure, std::string_view line);
  void Stamp(const Ref<Label>& character);

  Link<Object> oneLine{this, "oneLine"}, twoLines{this, "twoLines"}, starParticle{this, "starParticle"};
  /// They only measure.
  Link<Label> posText1{this, "posText1"}, posText2_1{this, "posText2_1"}, posText2_2{this, "posText2_2"};
  TemplateLink charObjPrefab{this, "charObjPrefab"};
  std::vector<Ref<Label>> charObjList;
};

}  // namespace velumen
