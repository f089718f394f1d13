#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/data/Ids.h"

namespace velumen {
class Image;
}

namespace velumen::Ikusei {

/// Pins the medals of a run to the petals of its diagram, when the part has earned a new one. The medals 1 to
/// 5 are those of the five parameters.
class ParamPartResultEffect : public Component {
 public:
  void Show(const std::vector<MedalId>& beforeTurnMedalIds, const std::vector<MedalId>& currentMedalIds);
  void Clear();

 private:
  Links<Object> slots{this, "slot"};
  TemplateLink medal{this, "medal"};
  Link<Image> curtainImage{this, "curtainImage"};
  Tween playing;
};

}  // namespace velumen::Ikusei
