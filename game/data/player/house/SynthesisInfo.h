#pragma once

#include <vector>

#include "engine/values/DateTime.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

class Json;

enum class SynthesisStatus : int { None = -1, NotComplete = 0, Synthesizing = 10, Complete = 20 };

/// The pots in which items are made of others.
class SynthesisInfo {
 public:
  struct Info {
    int slot_id = 0;
    SynthesisStatus status = SynthesisStatus::NotComplete;
    DateTime start_time;
    DateTime end_time;
  };

  SynthesisInfo() = default;
  explicit SynthesisInfo(const Json& user);
  /// "synthesis_slot_data" of an answer, if it has one.
  void UpdateInfo(const Json& data);

  /// In the order in which they first came.
  const std::vector<Info>& GetInfoList() const { return slots; }
  Info GetInfo(int slot_id) const;
  bool IsFinishSynthesis() const;

 private:
  void Take(const Json& slot);

  std::vector<Info> slots;
};

/// What came out of the last pot, until the player has seen it.
class SynthesisResultItemInfo {
 public:
  struct Info {
    ItemID item_id{};
    int count = 0;
    bool bonus_flag = false;
    bool valid_term_flag = true;  ///< it has not expired
  };

  SynthesisResultItemInfo() = default;
  explicit SynthesisResultItemInfo(const Json& data);

  const std::vector<Info>& GetInfoList() const { return list; }
  std::vector<ItemID> GetItemIDList() const;
  bool HasExpiredItem() const;
  /// Some of it did not fit into the bag and went to the present box.
  bool IsItemMax() const { return is_item_max; }
  void ClearResultList() { *this = {}; }

 private:
  std::vector<Info> list;
  bool is_item_max = false;
};

namespace DataManager {
inline SynthesisInfo& synthesis_info() { return Record<SynthesisInfo>(); }
inline SynthesisResultItemInfo& synthesis_result_item_info() { return Record<SynthesisResultItemInfo>(); }
}  // namespace DataManager

}  // namespace velumen
