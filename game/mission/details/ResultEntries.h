#pragma once

#include "engine/templates/Link.h"
#include "game/mission/details/EffectBreakdown.h"

namespace velumen {

class Image;
class Label;

// The entries of a result's details. Each is as high as what stands in it.

/// What the stage, or the event, did to one member's parameters.
class MissionResultStageEvaluationBox : public Component {
 public:
  void Initialize(const MissionCharacterInfo& member, const char* cause_key,
                  const EffectBreakdown::Evaluation& info);

 private:
  Links<Label> before{this, "before"}, after{this, "after"};
};

/// A skill or an item, and whom it changed by how much.
class MissionResultEffectBox : public Component {
 public:
  void ShowSkill(const MissionCharacterInfo& caster, const EffectBreakdown& breakdown);
  void ShowItem(const EffectBreakdown::UsedItem& item, const EffectBreakdown& breakdown);

 private:
  void Add(const std::vector<EffectBreakdown::Paragraph>& paragraphs);

  Link<Label> effectName{this, "effectName"}, description{this, "description"};
};

/// The line at the top of an entry: whose it is, and of what kind.
class ResultEntryHead : public Component {
 public:
  void Show(CampType camp, const std::string& name, const std::string& kind);

 private:
  Link<Image> marker{this, "camp"};
  Link<Label> campText{this, "campText"}, nameText{this, "who"}, kindText{this, "kind"};
};

/// One line with two ends: the stage and its weather, or a visit and the Disaster's life.
void AddResultLine(const Ref<Object>& list, const std::string& left, const std::string& right);

}  // namespace velumen
