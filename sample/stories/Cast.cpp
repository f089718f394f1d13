/*
 * Reads figures and beasts from two CSV sources into one list, built on the first call and kept
 * from then on.
 */
#include "sample/stories/Cast.h"

#include "engine/values/Strings.h"
#include "sample/Sources.h"
#include "sample/tables/SampleTables.h"

namespace velumen::sample {

const std::vector<Actor>& Actors() {
  static const std::vector<Actor> actors = [] {
    constexpr int kBeasts = 1000;
    std::vector<Actor> all;
    for (const auto& row : ReadCsv(ReadSource("look/figures/cast.csv"))) {
      if (const auto id = TryParseInt(row.at(0))) all.push_back({*id, row.at(1), row.at(2)});
    }
    for (const auto& row : ReadCsv(ReadSource("look/creatures/beasts.csv"))) {
      // Beasts are shifted by 1000, so beast 7 becomes actor 1007.
      if (const auto id = TryParseInt(row.at(0))) all.push_back({kBeasts + *id, "", row.at(3)});
    }
    return all;
  }();
  return actors;
}

}  // namespace velumen::sample
