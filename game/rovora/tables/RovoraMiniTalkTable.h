#pragma once

#include "game/data/Ids.h"
#include "game/data/tables/Rows.h"
#include "game/data/tables/Table.h"

namespace velumen {

struct RovoraMiniTalkInfo {
  int Id = 0;
  std::string sub_title;
  EventId event_id{};
  int sympathy_stage = 0;  ///< of the beast's trust, which opens it
  int unlock_key_count = 0;
  DateTime key_open_date;
};

/// The small talks with the tower's beasts.
class RovoraMiniTalkTable {
 public:
  static constexpr int kIndex = 136;

  void Read(const CSV& csv);
  /// Null if there is none.
  const RovoraMiniTalkInfo* Find(int id) const { return rows.Find(id); }
  /// Throws if there is none.
  const RovoraMiniTalkInfo& GetInfo(int id) const;
  std::vector<RovoraMiniTalkInfo> GetInfoList(EventId event) const;
  const std::string& GetSubTitle(int id) const { return GetInfo(id).sub_title; }
  int GetSympathyStage(int id) const { return GetInfo(id).sympathy_stage; }
  int GetUnlockKeyCount(int id) const { return GetInfo(id).unlock_key_count; }
  /// Story keys can open it by now.
  bool IsKeyOpen(int id) const;
  /// The event's first talk of that stage; 0 if it has none.
  int GetIdBySympathyStage(EventId event, int stage) const;
  /// The talks that a rise of the trust opens, in their order. A stage without a talk is passed over.
  std::vector<int> GetIdsReleasedBetween(EventId event, int level_before, int level_now) const;

 private:
  RowMap<int, RovoraMiniTalkInfo> rows;
};

namespace DataManager {
inline const RovoraMiniTalkTable& rovoraMiniTalkTable() { return Table<RovoraMiniTalkTable>(); }
}  // namespace DataManager

}  // namespace velumen
