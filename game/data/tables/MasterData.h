#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/base/Bytes.h"
#include "engine/objects/Callback.h"
#include "game/data/tables/TableStore.h"

namespace velumen {

/// Brings the master-data file from the cache folder or the content server, builds all tables off the main
/// thread, and puts them in place at once. `Service<MasterData>()`.
class MasterData : public Living {
 public:
  MasterData();

  /// The tables are up to date. While they are not, the next home answer waits for a load.
  bool end_loadMasterData = false;

  /// For the workbench, whose showings open by the hundred and use few tables each: a table is built when it
  /// is first asked for, and what is wrong with it is thrown there.
  bool build_late = false;

  /// Exactly one of the two is called. After a failure the player has had a dialog that leads to the title,
  /// the tables are as they were, and the file is gone from the cache. A call during a load joins it.
  void LoadMasterData(Callback<> loaded, Callback<> failed = {});

  /// The file may have changed: load again before the next home answer. A load under way starts over.
  void Expire();

 private:
  struct Waiting {
    Callback<> loaded, failed;
  };

  void Fetch();
  void Build(std::optional<Bytes> file);
  void Publish(std::optional<std::function<void()>> put);
  void Fail();
  void End(Callback<> Waiting::* outcome);

  std::vector<Waiting> waiting;
  bool from_cache = false;
  bool expired = false;
};

}  // namespace velumen
