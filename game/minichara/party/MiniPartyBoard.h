#pragma once

#include "engine/templates/Link.h"
#include "game/minichara/data/MissionParty.h"

namespace velumen {

class Image;
class Label;
class MiniBonusMark;
class MiniStand;
class PartyMiniBanner;
class StageBuffMarkView;

/// The five parameters of some mini characters, side by side. The piece `MiniParamBoard` is one.
class MiniParamsView : public Component {
 public:
  /// With `before`, arrows say which have risen or fallen.
  void Show(const MiniParams& params, const MiniParams* before = nullptr);
  /// Two marks for the parameters that a stage favours most, one for the others that it favours.
  void ShowStageBuffMark(const std::vector<int>& magnification);

 private:
  Links<Label> paramsText{this, "param"};
  Links<Image> upOrDownImg{this, "change"};
  Links<StageBuffMarkView> stageBuffMarks{this, "buff"};
};

/// A whole mission party: the leader in person, the nine others on their grounds, the sums and the rank.
class MiniPartyBoard : public Component {
 public:
  void Show(const MissionParty::Slots& party, bool show_tokkou);
  /// Somebody else's, by slot; null for nobody. `shown` comes when the leader stands.
  void ShowRival(const MyMini::List& party, Callback<> shown = {});

  /// By slot. Each has a `QxButton`.
  Links<Object> slots{this, "slot"};
  Link<MiniParamsView> params{this, "params"};
  Link<Object> grounds{this, "grounds"};
  Link<Object> strength{this, "strength"};

 private:
  void ShowLeader(const MiniCopy& leader, Callback<> shown = {});
  void ShowSums(const MiniParams& sums);

  Link<MiniStand> leader_stand{this, "leader"};
  Link<Object> no_leader{this, "noLeader"};
  Link<Image> countryImage{this, "leaderCountry"};
  Link<MiniBonusMark> leader_tokkou{this, "leaderBonus"};
  Link<Image> teamRankImage{this, "teamRank"};
  Link<Label> teamRankNameText{this, "teamRankName"};
  Link<Label> allParamText{this, "total"};
  Link<Label> tokkouText{this, "partyBonus"};
};

}  // namespace velumen
