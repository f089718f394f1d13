#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Vec2.h"
#include "game/data/tables/house/BookTextTable.h"

namespace velumen {

// Where the sage book's texts stand, and what it says of those that are still covered.

/// One of the two pages of a character.
struct BookPlace {
  CharaId chara{1};
  int page = 0;

  /// None beyond either end of the book.
  std::optional<BookPlace> Turned(int by) const;
  friend bool operator==(const BookPlace&, const BookPlace&) = default;
};

/// A text on a page: in one of its slots, or on a small note.
struct BookEntry {
  static constexpr int kOnANote = -1;

  BookTextTable::Info row;
  int slot = kOnANote;  ///< among those for texts; the facts have their own
};
std::vector<BookEntry> EntriesOf(BookPlace place);

/// What others have said of a character.
struct BookNote {
  std::string names, body;
  int picture = 0;
  Vec2 position;
  float tilt = 0;
};
/// None for a text that is not of several rows, or whose order has no place.
std::optional<BookNote> NoteOf(BookTextId text);

std::string LockedHint(BookTextId text);

struct BookCondition {
  std::string condition, status;
};
BookCondition ConditionOf(BookTextId text);

}  // namespace velumen
