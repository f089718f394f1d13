#pragma once

#include <array>
#include <span>
#include <string>
#include <vector>

#include "game/battle/model/MissionData.h"
#include "game/data/player/missions/MissionResults.h"

namespace velumen {

/// A battle's log of effects, played over the members' parameters and sorted by member and by cause: what
/// each effect found, and what it left. An entry that names nobody, or whose lists don't fit together, is
/// passed over.
class EffectBreakdown {
 public:
  using Params = MissionCharacterInfo::Params;
  /// The own camp's, then the rival's.
  template <class T>
  using ByMember = std::array<std::array<T, kCampSlots>, 2>;

  struct TraitChange {
    int id = 0;
    int param = 0;  ///< from 1
    int beforeValue = 0, afterValue = 0;
  };
  /// What the stage, or the event, did to one member.
  struct Evaluation {
    Params before{}, after{};
    std::vector<TraitChange> traits;
  };
  /// One effect of an item or a skill.
  struct Detail {
    EffectType effectType{};
    ByMember<int> before{}, after{};  ///< all five parameters together
    int beforeScore = 0, afterScore = 0;
    std::vector<std::string> targetCharacterNameList;
  };
  struct UsedItem {
    ItemID itemId{};
    Detail detailInfo;
  };
  struct Paragraph {
    std::string title;
    std::vector<std::string> lines;
  };

  /// It keeps a reference to the battle.
  EffectBreakdown(const MissionData& battle, std::span<const MissionEffectLog> log);

  /// What there is to say of a detail; often nothing.
  std::vector<Paragraph> OfItem(const UsedItem& item) const;
  std::vector<Paragraph> OfSkill(const MissionCharacterInfo& caster, const Detail& detail) const;

  ByMember<Evaluation> stage;
  ByMember<std::vector<Detail>> skills;
  std::vector<UsedItem> items;
  std::array<Evaluation, kCampSlots> special_attacks;  ///< all 0 for a member without one

 private:
  struct Target {
    int camp, slot;
    Params delta;
  };

  void Apply(const MissionEffectLog& entry, const std::vector<Target>& targets);
  void Evaluate(Evaluation& record, const Target& target);
  void EvaluateTrait(int trait, const Target& target);
  Detail DetailOf(const MissionEffectLog& entry, const std::vector<Target>& targets);
  ByMember<int> Totals() const;
  const MissionCharacterInfo& Member(int camp, int slot) const;
  std::vector<Paragraph> OfParamChange(const Detail& detail, bool show_targets) const;

  const MissionData& battle;
  ByMember<Params> current;
  int score = 0;  ///< peeled back from the final one
};

}  // namespace velumen
