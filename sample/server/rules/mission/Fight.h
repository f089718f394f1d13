#pragma once

#include <array>
#include <vector>

#include "engine/values/Json.h"
#include "engine/values/Random.h"
#include "sample/server/books/Rows.h"

namespace velumen::sample {

/// Ten mini characters as answers write them: the leader, then three each for sky, land and sea.
using MissionCamp = std::vector<Json>;

/// One battle, without an account: parties and a field in, powers and the log of effects out. Whatever
/// changes a parameter is in the log, so that a client comes to the same powers by adding it up.
class Fight {
 public:
  enum Side { kOwn, kRival };
  static constexpr int kSlots = 10, kPositions = 3;

  /// `field` is a "stage" or an "evaluation". Against a Disaster `rival` is empty.
  Fight(const MissionCamp& own, const MissionCamp& rival, const Json& field);

  // In this order.
  void WeighField();
  void AddEventBonus(int slot, float percent);
  /// False if it can do nothing here: some help only against a rival.
  bool UseItem(int item_id);
  /// The leaders' first. A leader's skill is in the log even if it finds nobody to work on.
  void CastSkills(RandomSource& dice);

  /// Of the leader and the three at a position, from 1.
  int Power(Side side, int position) const;
  int TotalPower(Side side) const;

  Json log = Json::Array();
  float score_percent = 0;  ///< more, by the own side's skills
  int extra_finds = 0;

 private:
  using Params = std::array<int, 5>;
  struct Fighter {
    Json mini;
    const Row* kind;
    Side side;
    int slot;
    Params params;
    bool is_shielded = false;
    float courage = 0;  ///< so many per cent more often its skill fires

    int Position() const { return (slot + 2) / 3; }
    int Total() const;
    bool HasTrait(int id) const;
    /// Of one parameter, from 1, or of all for 0.
    Params Share(float percent, int param = 0) const;
  };

  Json& BeginEntry(int source_type, int source_id, int value_type);
  void Change(Json& entry, Fighter& target, Params delta, float chance = 0);
  void Cast(const Fighter& caster, RandomSource& dice);
  void Apply(const Fighter& caster, const Row& effect);
  bool ConditionsHold(const Fighter& caster, const Row& effect) const;
  static bool Reaches(const Fighter& caster, const Row& effect, const Fighter& target);

  std::vector<Fighter> fighters;
  Json field;
};

}  // namespace velumen::sample
