#pragma once

#include "engine/time/Routine.h"
#include "game/training/lessons/PartnerCharacterView.h"

namespace velumen {
class Label;
}

namespace velumen::Ikusei {

/// The band that crosses the screen while a lesson runs; those who join hop up behind it, or
/// the lesson's own lantern.
class CommuPlayingView : public Component {
 public:
  static constexpr float kSkippableAfter = 1;

  void Initialize(const std::vector<PartnerFace>& faces);
  Task Animate(ParamType type, std::string titleText, std::vector<PartnerType> joinPartner);
  void Skip() { slideTweener.Complete(); }
  /// For a place's marks; the face is 152 across.
  Ref<Object> GetPartnerInfoTransform(PartnerType partner) const { return puppets.at(ToInt(partner) - 1); }

 private:
  Link<Object> band{this, "band"};
  Link<Image> baseImage{this, "baseImage"};
  Link<Image> frontImage{this, "frontImage"};
  Link<Object> lantern{this, "lantern"};
  Link<Image> lesson{this, "lesson"};
  Link<Label> title{this, "title"};
  Link<Object> puppetParent{this, "puppetParent"};
  TemplateLink puppet{this, "puppet"};
  std::vector<Ref<Object>> puppets;
  Tween slideTweener;
};

}  // namespace velumen::Ikusei
