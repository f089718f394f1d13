#pragma once

#include "engine/templates/Link.h"
#include "game/data/player/missions/MissionSelectInfo.h"

namespace velumen {

class Image;
class Label;
class MiniStand;

/// A party in short: its leader in his medal's sparks, whose it is, and how strong. The paper tells the
/// team's rank.
class TeamCard : public Component {
 public:
  void Show(const std::string& owner, MissionCharaId leader, MedalId medal, int total);
  void Show(const MissionSelectInfo::MissionRivalInfo& rival);

 private:
  Link<Image> backgroundImage{this, "paper"}, teamRankIconImage{this, "rankIcon"};
  OptionalLink<Image> styleImage{this, "worn"}, medalIcon{this, "medal"};
  Link<Label> userNameText{this, "owner"}, teamRankText{this, "rankName"}, allAttackText{this, "total"};
  Link<MiniStand> leaderStand{this, "leader"};
};

}  // namespace velumen
