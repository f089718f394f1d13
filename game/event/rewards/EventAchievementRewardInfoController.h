#pragma once

#include <span>

#include "engine/templates/Link.h"
#include "game/event/data/RewardLadder.h"

namespace velumen {

class Label;

/// A row of a ladder: its threshold, its rewards with their names, and a mask once it is done.
class EventAchievementRewardInfoController : public Component {
 public:
  struct Info {
    LadderRung rung;
    bool isVote = false;
    bool maskFlag = false;
    EventId story_event{};  ///< among whose episodes the rung's story is counted
  };
  void Show(const Info& info);

  /// How wide the icons stand whose names have these lengths; the story's comes last.
  static float StripWidth(std::span<const int> name_lengths, bool has_story);

 private:
  void SetReward(const Info& info);

  Link<Label> tabText{this, "tabText"}, achievementPointText{this, "achievementPointText"};
  Link<Object> itemParent{this, "itemParent"}, maskObject{this, "maskObject"};
  TemplateLink namedItem{this, "namedItem"};
};

}  // namespace velumen
