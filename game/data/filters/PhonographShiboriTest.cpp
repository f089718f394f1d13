/*
 * Narrows three voices step by step with PhonographShibori, then saves the filter, clears it and
 * loads it back.
 */
#include "game/data/filters/PhonographShibori.h"
#include "game/data/player/house/PhonographVoiceInfo.h"
#include "game/data/player/testing/PlayerFixture.h"
#include "game/data/tables/house/PhonographTables.h"

namespace velumen {
namespace {

using PhonographShiboriTest = PlayerFixture;

TEST_F(PhonographShiboriTest, FiltersByOwningLikingAndYearAndIsSaved) {
  SetRows<PhonographVoiceTable>(R"(1,1,1,1,1,,a,,2020-01-01
                                   2,1,1,1,2,,b,,2020-01-01
                                   3,1,1,1,2,,c,,2020-01-01)");
  PhonographVoiceInfo& owned = DataManager::phonographVoiceInfo();
  owned.UpdateFavorite(Parse(R"({"voices": [{"id": 1, "favorite": true}, {"id": 2, "favorite": false}]})"));
  PhonographShibori filter;
  const auto listed = [&] {
    return Numbers(filter.Shibori({PhonographId{3}, PhonographId{2}, PhonographId{1}}, owned.Getdic()));
  };

  filter.LoadView();
  // Voice 3 has no favourite entry at all and counts as not liked, just like voice 2.
  filter.favorite[1] = true;
  EXPECT_EQ(listed(), (Ints{3, 2}));
  // Both favourite ticks together exclude nothing, so owning alone decides, and voice 3 is not
  // owned.
  filter.favorite[0] = filter.get[0] = true;
  EXPECT_EQ(listed(), (Ints{2, 1}));
  filter.year_subete = false;
  filter.year_shibori[2] = true;
  filter.SeveShibori(filter);
  EXPECT_EQ(FileText("/phonograph_path.sh"), "\x96\x92\xc3\xc2\xc0\x92\xc3\xc3\xc0\x81\x02\xc3\xc2");
  // Clearing touches memory only, so the ticks must come back from the file: voice 1 then fails by
  // its year and voice 3 by not being owned.
  filter.Reset();
  filter.LoadView();
  EXPECT_EQ(listed(), Ints{2});
}

}  // namespace

}  // namespace velumen
