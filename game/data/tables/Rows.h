#pragma once

#include <span>
#include <string>
#include <vector>

#include "game/data/tables/Csv.h"
#include "game/data/tables/KeyIndex.h"

namespace velumen {

// The containers in which a table keeps its rows. Each is filled once by `Read`, from the rows of the file
// and a function that turns one of them into an `Info`; each is a range over its rows.

/// What a look-up gives when it finds nothing.
template <class Info>
const Info& EmptyRow() {
  static const Info empty{};
  return empty;
}

/// The column that holds a row's key.
struct KeyAt {
  int column = 0;
  bool may_be_empty = false;

  KeyAt MayBeEmpty() const { return {column, true}; }
  Cell In(SingleRow row) const { return may_be_empty ? row[column].MayBeEmpty() : row[column]; }
};

/// What becomes of a second row with the same key. One that wins takes the place of the first in the order.
enum class Repeated { FirstWins, LastWins, Refused };

/// Rows in table order.
template <class Info>
class RowList {
 public:
  template <class ReadRow>
  void Read(const CSV& csv, ReadRow read) {
    rows.reserve(csv.size());
    for (const SingleRow row : csv) rows.push_back(read(row));
  }

  const Info* begin() const { return rows.data(); }
  const Info* end() const { return rows.data() + rows.size(); }
  int size() const { return static_cast<int>(rows.size()); }
  bool empty() const { return rows.empty(); }

 protected:
  std::vector<Info> rows;
};

/// One row for each key, in table order.
template <class Key, class Info>
class RowMap : public RowList<Info> {
 public:
  template <class ReadRow>
  void Read(const CSV& csv, KeyAt key, Repeated repeated, ReadRow read) {
    this->rows.reserve(csv.size());
    for (const SingleRow row : csv) Add(key.In(row).As<Key>(), read(row), repeated, row);
  }

  /// For a key that no one cell holds.
  template <class Row, class ReadRow>
  void Read(const CSV& csv, Key Row::* key, Repeated repeated, ReadRow read) {
    this->rows.reserve(csv.size());
    for (const SingleRow row : csv) {
      Info info = read(row);
      Add(info.*key, std::move(info), repeated, row);
    }
  }

  /// Null if there is none.
  const Info* Find(KeyView<Key> key) const {
    const int place = index.Find(key);
    return place < 0 ? nullptr : &this->rows[place];
  }
  /// The empty row if there is none.
  const Info& Get(KeyView<Key> key) const {
    const Info* row = Find(key);
    return row ? *row : EmptyRow<Info>();
  }
  std::span<const Key> Keys() const { return index.Keys(); }

 private:
  void Add(Key key, Info&& info, Repeated repeated, SingleRow row) {
    const int place = index.Add(std::move(key));
    if (place == this->size()) {
      this->rows.push_back(std::move(info));
    } else if (repeated == Repeated::LastWins) {
      this->rows[place] = std::move(info);
    } else if (repeated == Repeated::Refused) {
      row.Refuse("同じIDがあった");
    }
  }

  KeyIndex<Key> index;
};

namespace detail {
/// The rows of each key, by the key's place in `index`.
template <class Key>
std::vector<CSV> SortIntoGroups(const CSV& csv, KeyAt key, KeyIndex<Key>& index) {
  std::vector<CSV> groups;
  for (const SingleRow row : csv) {
    const std::size_t place = index.Add(key.In(row).As<Key>());
    if (place == groups.size()) groups.emplace_back();
    groups[place].push_back(row);
  }
  return groups;
}
}  // namespace detail

/// A list of rows for each key. As a range it goes group by group, in the order in which the keys first came.
template <class Key, class Info>
class RowGroups : public RowList<Info> {
 public:
  template <class ReadRow>
  void Read(const CSV& csv, KeyAt key, ReadRow read) {
    const std::vector<CSV> groups = detail::SortIntoGroups(csv, key, index);
    this->rows.reserve(csv.size());
    ends.reserve(groups.size());
    for (const CSV& group : groups) {
      for (const SingleRow row : group) this->rows.push_back(read(row));
      ends.push_back(this->size());
    }
  }

  /// In table order; empty if the key has none.
  std::span<const Info> Get(KeyView<Key> key) const {
    const int place = index.Find(key);
    if (place < 0) return {};
    return {this->begin() + (place ? ends[place - 1] : 0), this->begin() + ends[place]};
  }
  std::span<const Key> Keys() const { return index.Keys(); }

 private:
  KeyIndex<Key> index;
  std::vector<int> ends;
};

/// For each outer key, lists of rows by an inner key.
template <class Outer, class Inner, class Info>
class NestedRowGroups {
 public:
  using Groups = RowGroups<Inner, Info>;

  template <class ReadRow>
  void Read(const CSV& csv, KeyAt outer, KeyAt inner, ReadRow read) {
    const std::vector<CSV> sorted = detail::SortIntoGroups(csv, outer, index);
    groups.reserve(sorted.size());
    for (const CSV& rows : sorted) groups.emplace_back().Read(rows, inner, read);
  }

  const Groups& Get(KeyView<Outer> key) const {
    const int place = index.Find(key);
    return place < 0 ? EmptyRow<Groups>() : groups[place];
  }
  std::span<const Outer> Keys() const { return index.Keys(); }

 private:
  KeyIndex<Outer> index;
  std::vector<Groups> groups;
};

}  // namespace velumen
