#pragma once

#include "game/data/tables/Rows.h"
#include "game/data/tables/Table.h"
#include "game/rovora/tables/RovoraIds.h"

namespace velumen {

// What the beast does in the rooms of a climb.

/// What each blessing is worth at each of its levels.
class RovoraBeastBlessingBonusTable {
 public:
  static constexpr int kIndex = 143;

  struct Info {
    RovoraBeastBlessingType type{};
    int value = 0;  ///< in ten-thousandths of a per cent
    int level = 0;
  };
  struct Texts {
    std::string name;
    std::string explanation;
  };

  void Read(const CSV& csv);
  /// These three throw for a type without rows. `GetInfo` takes a level above the highest for the highest.
  int GetMaxLevel(RovoraBeastBlessingType type) const;
  bool IsMaxLevel(RovoraBeastBlessingType type, int level) const { return level >= GetMaxLevel(type); }
  const Info& GetInfo(RovoraBeastBlessingType type, int level) const;
  /// In per cent, of exactly this level; 0 if there is none.
  float GetValue(RovoraBeastBlessingType type, int level) const;
  /// Throws for a type that there is not.
  Texts GetTypeExplanationText(RovoraBeastBlessingType type, int level) const;

 private:
  const Info& Exactly(RovoraBeastBlessingType type, int level) const;

  RowList<Info> infoList;
};

/// How a meeting with the beast can turn out.
class RovoraQuestBeastInteractionTable {
 public:
  static constexpr int kIndex = 144;

  struct Info {
    EventId event_id{};
    int no = 0;  ///< within the event; the climb's result reports it
    int sympathy_exp = 0;
    int drop_prob = 0;  ///< of a treasure, in per cent
    int lottery_rate = 0;
    std::string text;
  };

  void Read(const CSV& csv);
  const Info& GetInfo(EventId event, int no) const;
  std::vector<Info> GetInfoList(EventId event) const;

 private:
  RowList<Info> info;
};

namespace DataManager {
inline const RovoraBeastBlessingBonusTable& rovora_beast_blessing_bonus() {
  return Table<RovoraBeastBlessingBonusTable>();
}
inline const RovoraQuestBeastInteractionTable& rovora_quest_beast_interaction() {
  return Table<RovoraQuestBeastInteractionTable>();
}
}  // namespace DataManager

}  // namespace velumen
