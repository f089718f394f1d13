/*
 * Declares the rows and tables for contact with the beast, each table filled by its Read and then
 * queried through const methods. A command belongs to an event and carries one reaction number for
 * each of four bands of sympathy. Responses point back to a command by its id, and rewards are
 * found by sympathy stage and reaction. The accessors at the end give read-only access to the
 * tables.
 */
#pragma once

#include "game/data/Ids.h"
#include "game/data/tables/Rows.h"
#include "game/data/tables/Table.h"

namespace velumen {

// Playing with the beast ("contact"): what one can do, how it answers, and what it eats.

struct RovoraBeastInteractionCommandInfo {
  // The CSV holds these as numbers, Individual as 0 and Feeding as 1, so reordering them would
  // change the meaning of the data.
  enum class Type : int { Individual, Feeding };

  int id = 0;
  EventId event_id{};
  std::string command_name;
  Type type{};
  int cost_point = 0;
  int key_level = 0;  ///< of the trust, which opens it
  // The server picks the reaction.
  int low_sympathy_reaction = 0;
  int middle_sympathy_reaction = 0;
  int high_sympathy_reaction = 0;
  int highest_sympathy_reaction = 0;
};

class RovoraBeastInteractionCommandTable {
 public:
  static constexpr int kIndex = 157;
  using Info = RovoraBeastInteractionCommandInfo;

  void Read(const CSV& csv);
  std::vector<Info> GetIndividualCommandInfos(EventId event) const;
  // Returns a reference into the table's rows, unlike the list above, which holds copies.
  const Info& GetFeedingCommandInfo(EventId event) const;
  int GetCostPoint(int id) const { return rows.Get(id).cost_point; }

 private:
  // Keyed by id; the lookups by event have to search through the rows instead.
  RowMap<int, Info> rows;
};

struct RovoraBeastResponseInfo {
  int id = 0;
  // The id of a RovoraBeastInteractionCommandInfo.
  int interaction_command_id = 0;
  int sympathy_stage = 0;
  int lottery_rate = 0;
  std::string motion_name;
  std::string text;
};

class RovoraBeastResponseTable {
 public:
  static constexpr int kIndex = 158;

  void Read(const CSV& csv);
  // Ask this first where an id may have no response, since the getters below throw.
  bool Has(int id) const { return rows.Find(id) != nullptr; }
  /// These two throw if there is none.
  const std::string& GetMotionName(int id) const { return GetInfo(id).motion_name; }
  const std::string& GetText(int id) const { return GetInfo(id).text; }

 private:
  // Private, so callers get only the motion name and the text of a response.
  const RovoraBeastResponseInfo& GetInfo(int id) const;

  RowMap<int, RovoraBeastResponseInfo> rows;
};

// One pairing of an event with a food; an event with three foods has three rows.
struct RovoraBeastFoodGroupInfo {
  EventId event_id{};
  ItemID food_id{};
};

class RovoraBeastFoodGroupTable {
 public:
  static constexpr int kIndex = 159;

  void Read(const CSV& csv);
  std::vector<ItemID> GetItemIds(EventId event) const;

 private:
  RowList<RovoraBeastFoodGroupInfo> _infos;
};

/// What a reaction is worth. The server applies it.
class RovoraBeastInteractionRewardTable {
 public:
  static constexpr int kIndex = 160;

  struct Info {
    int sympathy_stage = 0;
    int reaction = 0;
    int status = 0;
    int get_sympathy_exp = 0;
    int drop_rate = 0;
  };

  void Read(const CSV& csv);
  const Info& GetInfo(int sympathy_stage, int reaction) const;

 private:
  // A list and not a map, because a row is identified by two fields together.
  RowList<Info> info;
};

namespace DataManager {
inline const RovoraBeastInteractionCommandTable& rovoraBeastInteractionCommandTable() {
  return Table<RovoraBeastInteractionCommandTable>();
}
inline const RovoraBeastResponseTable& rovoraBeastResponseTable() {
  return Table<RovoraBeastResponseTable>();
}
inline const RovoraBeastFoodGroupTable& rovoraBeastFoodGroupTable() {
  return Table<RovoraBeastFoodGroupTable>();
}
inline const RovoraBeastInteractionRewardTable& rovora_beast_interaction_reward() {
  return Table<RovoraBeastInteractionRewardTable>();
}
}  // namespace DataManager

}  // namespace velumen
