#pragma once

#include <memory>
#include <span>
#include <typeinfo>

#include "game/data/Ids.h"
#include "game/data/tables/Rows.h"

namespace velumen {

/// A master table is a class that is empty when made, names its position in the file and reads its rows.
/// `Read` runs on a worker thread and touches nothing but the table itself: no other table, no clock.
template <class T>
concept MasterTable = requires(T table, const CSV& csv) {
  { T::kIndex } -> std::convertible_to<int>;
  table.Read(csv);
};

/// What the loader knows of a table class.
struct TableKind {
  int index;
  const std::type_info* type;
  std::shared_ptr<void> (*make)();
  void (*read)(void* table, const CSV& csv);

  template <MasterTable T>
  static TableKind Of(int index = T::kIndex) {
    return {index, &typeid(T), []() -> std::shared_ptr<void> { return std::make_shared<T>(); },
            [](void* table, const CSV& csv) { static_cast<T*>(table)->Read(csv); }};
  }
};

/// All table classes of the program.
std::span<const TableKind> TableKinds();

namespace detail {
void AddTableKind(const TableKind& kind);
void* TableAt(int index, const std::type_info& type);
}  // namespace detail

/// Makes a table known to the loader. In its .cpp: `const RegisterTable<ItemTable> registered;`.
template <MasterTable T>
struct RegisterTable {
  RegisterTable() { detail::AddTableKind(TableKind::Of<T>()); }
};

/// The table of the last load; an empty one before the first. The next load replaces it, so copy the rows
/// that you keep beyond the frame. Main thread only.
template <MasterTable T>
T& Table() {
  return *static_cast<T*>(detail::TableAt(T::kIndex, typeid(T)));
}

}  // namespace velumen
