#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// The colour class of a trait.
enum class CharacteristicType : int { White = 1, Red, Green, Blue, Purple, Event };

/// The traits that are won in training. Every look-up leaves out those that are not released yet.
class CharacteristicTable {
 public:
  static constexpr int kIndex = 3;

  struct Info {
    CharacteristicId id{};
    std::string name;
    std::string description;
    CharacteristicType type{};
    int rank = 0;
    int score = 0;
    int give_parameter = 0;  ///< the training parameter that it raises
    int give_value = 0;
    std::string hint_text;
    int search_flag = 0;  ///< 1 keeps it out of the card filter's choices
    DateTime start_time;
  };

  void Read(const CSV& csv);

  const Info& GetInfo(CharacteristicId id) const;
  std::vector<Info> GetInfoList() const;
  std::vector<CharacteristicId> GetAllId() const;
  std::vector<Info> GetInfoByType(CharacteristicType type) const;
  std::vector<Info> GetInfoByType(std::span<const CharacteristicType> types) const;
  /// By rank, then by id.
  std::vector<Info> GetSortedInfoByType(CharacteristicType type) const;

 private:
  RowMap<CharacteristicId, Info> rows;
};

namespace DataManager {
inline const CharacteristicTable& characteristic_table() { return Table<CharacteristicTable>(); }
}  // namespace DataManager

}  // namespace velumen
