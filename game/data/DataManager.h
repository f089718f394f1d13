#pragma once

#include "engine/Engine.h"

/// What the client knows: the player's records and the master tables. The server owns the records; answers
/// replace them and screens read them. Main thread only.
///
/// There is no list of them all. Each stands in a header of its own, which ends with the name that it is read
/// by, so a feature adds one without rebuilding the others:
///
///     namespace DataManager {
///     inline MyItem& my_item() { return Record<MyItem>(); }
///     }
///
///     DataManager::my_item().GetitemCount(id);
///     DataManager::my_item() = MyItem(user);
namespace velumen::DataManager {

/// The record of this type. It begins with its defaults and keeps its address for the whole run. Where there
/// are several of a type, or it is a plain number, a name tells them apart: `Record<int, struct
/// EpilogueId>()`.
template <class T, class Name = T>
T& Record() {
  struct Held {
    T record{};
  };
  return Service<Held>().record;
}

}  // namespace velumen::DataManager
