#pragma once

#include "engine/values/Json.h"
#include "sample/server/books/Deed.h"
#include "sample/server/books/Rows.h"

namespace velumen::sample {

enum class TaskStatus { Doing, Done, Received };

/// The "tasks" of one user. Those that move are noted in `moved`, each once and as it stands last.
class Tasks {
 public:
  Tasks(Json& user, DateTime now, Json& moved) : user(user), now(now), moved(moved) {}

  void Count(const Deed& deed);
  /// Those that ask for a state: a rank, a full album, the other tasks of their tab.
  void LookAtStates();

  /// Null if the table has lost it.
  static const Row* RowOfTask(const Json& task);

 private:
  void Raise(Json& task, const Row& row, std::int64_t progress);
  int OthersDone(const Row& row, const char* same) const;

  Json& user;
  DateTime now;
  Json& moved;
};

}  // namespace velumen::sample
