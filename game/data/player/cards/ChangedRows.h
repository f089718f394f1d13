#pragma once

#include <cstdint>
#include <vector>

namespace velumen {

/// The rows that the player changed on the device and that the server has not confirmed. A row stays here
/// while its request is under way, so a failure loses nothing and needs no undoing:
///
///     mark = rows.Now();       // when the body is written
///     rows.ConfirmUpTo(mark);  // when the answer has come; what was changed in between stays
class ChangedRows {
 public:
  /// A moment in the sequence of changes.
  using Mark = std::uint64_t;

  /// Gives the moment of this change.
  Mark Add(int row_id);
  void Remove(int row_id);
  /// Forgets them all, as if they were confirmed.
  void Clear() { ConfirmUpTo(now); }

  bool empty() const { return changes.empty(); }
  bool Contains(int row_id) const;
  /// Each once, in the order of their first change.
  std::vector<int> Rows() const;

  Mark Now() const { return now; }
  void ConfirmUpTo(Mark mark);
  bool IsConfirmed(Mark mark) const { return mark <= confirmed; }

 private:
  struct Change {
    int row_id;
    Mark at;
  };
  std::vector<Change> changes;
  Mark now = 0;
  Mark confirmed = 0;
};

}  // namespace velumen
