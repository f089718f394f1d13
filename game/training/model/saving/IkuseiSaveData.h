#pragma once

// Heavy: for the .cpp files that save something, never for a header.

#include <memory>
#include <optional>
#include <stdexcept>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Bytes.h"
#include "game/training/model/IkuseiDataStorage.h"
#include "generated/IkuseiSaveData_generated.h"

namespace velumen::Ikusei {

/// A saved run as plain members, which have the names of IkuseiSaveData.fbs.
struct IkuseiSaveData : IkuseiDataCrypt::IkuseiSaveDataT {
  /// None for bytes that are no such record. They are verified before any is believed.
  static std::optional<IkuseiSaveData> Decode(BytesView bytes);
  Bytes Encode() const;

  /// The fields that every run has. Reading throws `DamagedRecord`.
  void SetState(const IkuseiDataStorage& state);
  IkuseiDataStorage State() const;
};

/// A record that can be opened, but holds what no run would write.
struct DamagedRecord : std::runtime_error {
  using runtime_error::runtime_error;
};

/// A table inside another. The format lets it be absent.
template <class Table>
const Table& Present(const std::unique_ptr<Table>& table) {
  if (!table) throw DamagedRecord("a table of the saved run is missing");
  return *table;
}

// `Store` and `Restore` carry a value to its field and back: numbers, enums, texts and pairs, the records
// below, and lists, sets and maps of them to any depth. For a record of its own a place adds two overloads.

void Store(const NoticeInfo& notice, IkuseiDataCrypt::NoticeInfoTableT& table);
void Restore(NoticeInfo& notice, const IkuseiDataCrypt::NoticeInfoTableT& table);
/// Without its description.
void Store(const SkillCutInInfo& cut_in, IkuseiDataCrypt::SkillCutInInfoTableT& table);
void Restore(SkillCutInInfo& cut_in, const IkuseiDataCrypt::SkillCutInInfoTableT& table);
/// These two come back with the rows that the tables have by then.
void Store(const SkillInfo& skill, IkuseiDataCrypt::SkillInfoTableT& table);
void Restore(SkillInfo& skill, const IkuseiDataCrypt::SkillInfoTableT& table);
void Store(const ItemInfo& item, IkuseiDataCrypt::ItemInfoTableT& table);
void Restore(ItemInfo& item, const IkuseiDataCrypt::ItemInfoTableT& table);

namespace detail {
template <class Field>
concept PlainField = std::is_arithmetic_v<Field> || std::is_same_v<Field, std::string>;
template <class Field>
concept TableField = requires { typename Field::element_type; };
template <class Field>
concept ListField = requires { typename Field::value_type; };
}  // namespace detail

template <class Value, class Field>
void Store(const Value& value, Field& field) {
  if constexpr (detail::PlainField<Field>) {
    field = static_cast<Field>(value);
  } else if constexpr (detail::TableField<Field>) {
    field = std::make_unique<typename Field::element_type>();
    Store(value, *field);
  } else if constexpr (detail::ListField<Field>) {
    field.clear();
    field.reserve(value.size());
    for (const auto& member : value) {
      typename Field::value_type stored{};
      Store(member, stored);
      field.push_back(std::move(stored));
    }
  } else {
    const auto& [first, second] = value;
    auto& [first_field, second_field] = field;
    Store(first, first_field);
    Store(second, second_field);
  }
}

/// Nothing of what `value` held stays. Throws `DamagedRecord`.
template <class Value, class Field>
void Restore(Value& value, const Field& field) {
  if constexpr (detail::PlainField<Field>) {
    value = static_cast<Value>(field);
  } else if constexpr (detail::TableField<Field>) {
    Restore(value, Present(field));
  } else if constexpr (detail::ListField<Field>) {
    value.clear();
    for (const typename Field::value_type& stored : field) {
      typename Value::value_type member{};
      Restore(member, stored);
      if constexpr (requires { typename Value::mapped_type; }) {
        if (!value.insert(std::move(member)).second) throw DamagedRecord("the saved run has a key twice");
      } else {
        value.insert(value.end(), std::move(member));
      }
    }
  } else {
    auto& [first, second] = value;
    const auto& [first_field, second_field] = field;
    Restore(first, first_field);
    Restore(second, second_field);
  }
}

/// A place's one list of what it keeps, read in both directions:
///
///     void DanceDataManager::CarryPlaceFields(SavedFields& carry) {
///       carry(passionPoint, &IkuseiSaveData::passion_point);
///       carry(danceLotteryRateDic, &IkuseiSaveData::dance_lottery_rate_dic);
///     }
class SavedFields {
 public:
  static SavedFields Into(IkuseiSaveData& record) { return {&record, nullptr}; }
  static SavedFields From(const IkuseiSaveData& record) { return {nullptr, &record}; }

  template <class Value, class Field>
  void operator()(Value& value, Field IkuseiDataCrypt::IkuseiSaveDataT::* field) const {
    if (IsLoading()) {
      Restore(value, from->*field);
    } else {
      Store(value, into->*field);
    }
  }
  bool IsLoading() const { return from; }

 private:
  SavedFields(IkuseiSaveData* into, const IkuseiSaveData* from) : into(into), from(from) {}

  IkuseiSaveData* into;
  const IkuseiSaveData* from;
};

}  // namespace velumen::Ikusei
