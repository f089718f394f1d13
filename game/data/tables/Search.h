#pragma once

#include <algorithm>
#include <functional>
#include <type_traits>
#include <vector>

#include "game/data/tables/Rows.h"

namespace velumen {

// Searches in the rows of a table or a group. A test is a function of a row, a member of it, or `Is(…)`.

template <class Rows>
using RowOf = std::remove_cvref_t<decltype(*std::declval<const Rows&>().begin())>;

/// The test that a field has this value: `FirstWhere(rows, Is(&Info::type, type))`.
template <class Info, class Field>
auto Is(Field Info::* field, std::type_identity_t<Field> value) {
  return [field, value = std::move(value)](const Info& row) { return row.*field == value; };
}

/// Null if no row passes.
template <class Rows, class Test>
const RowOf<Rows>* FindWhere(const Rows& rows, Test test) {
  for (const auto& row : rows) {
    if (std::invoke(test, row)) return &row;
  }
  return nullptr;
}

/// The empty row if none passes.
template <class Rows, class Test>
const RowOf<Rows>& FirstWhere(const Rows& rows, Test test) {
  const auto* row = FindWhere(rows, test);
  return row ? *row : EmptyRow<RowOf<Rows>>();
}

template <class Rows, class Test>
const RowOf<Rows>& LastWhere(const Rows& rows, Test test) {
  const auto* last = &EmptyRow<RowOf<Rows>>();
  for (const auto& row : rows) {
    if (std::invoke(test, row)) last = &row;
  }
  return *last;
}

template <class Rows, class Test>
bool AnyWhere(const Rows& rows, Test test) {
  return FindWhere(rows, test) != nullptr;
}

/// Copies of the rows that pass, in their order.
template <class Rows, class Test>
std::vector<RowOf<Rows>> Where(const Rows& rows, Test test) {
  std::vector<RowOf<Rows>> found;
  for (const auto& row : rows) {
    if (std::invoke(test, row)) found.push_back(row);
  }
  return found;
}

/// One field of the rows that pass.
template <class Rows, class Field, class Test>
std::vector<Field> FieldWhere(const Rows& rows, Field RowOf<Rows>::* field, Test test) {
  std::vector<Field> found;
  for (const auto& row : rows) {
    if (std::invoke(test, row)) found.push_back(row.*field);
  }
  return found;
}

/// The number of the first row that passes, counted from 1; 0 if none does.
template <class Rows, class Test>
int NumberWhere(const Rows& rows, Test test) {
  const auto* row = FindWhere(rows, test);
  return row ? static_cast<int>(row - &*rows.begin()) + 1 : 0;
}

namespace detail {
int RandomBelow(std::size_t count);
}

/// One of the rows that pass, drawn by `Random`; the empty row if none does.
template <class Rows, class Test>
const RowOf<Rows>& RandomWhere(const Rows& rows, Test test) {
  std::vector<const RowOf<Rows>*> found;
  for (const auto& row : rows) {
    if (std::invoke(test, row)) found.push_back(&row);
  }
  return found.empty() ? EmptyRow<RowOf<Rows>>() : *found[detail::RandomBelow(found.size())];
}

/// 0 if there is none.
template <class Id>
int LargestId(const std::vector<Id>& ids) {
  return ids.empty() ? 0 : static_cast<int>(std::ranges::max(ids));
}

}  // namespace velumen
