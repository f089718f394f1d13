#include "engine/testing/EngineFixture.h"
#include "engine/values/Strings.h"
#include "game/data/tables/testing/Tables.h"
#include "game/ui/filters/FilterDraft.h"

namespace velumen {
namespace {

using FilterDraftTest = EngineFixture;

// Taps and ticks are written "r2" for a rarity, "k2" for a country, "c2" for a character; "-" is the reset of
// the characters.

void Tap(FilterDraft& draft, std::string_view tap) {
  if (tap == "-") return draft.ResetKyara();
  const int slot = ParseInt(tap.substr(1));
  tap[0] == 'r' ? draft.TapRarity(slot) : tap[0] == 'k' ? draft.TapKuni(slot) : draft.TapKyara(slot);
}

std::string Ticks(const FilterDraft& draft) {
  std::vector<std::string> ticks;
  const auto add = [&](char kind, const auto& flags) {
    for (std::size_t i = 0; i < flags.size(); ++i) {
      if (flags[i]) ticks.push_back(kind + std::to_string(i));
    }
  };
  add('r', draft.rarity_shibori);
  add('k', draft.kuni_shibori);
  add('c', draft.kyara_shibori);
  return Join(ticks, " ");
}

TEST_F(FilterDraftTest, TapsLeaveTheShortestWayToSayIt) {
  UseSampleTables();  // the characters 9 to 12 are all of country 2
  const struct {
    const char* taps;
    const char* ticks;
    bool with_others = false;
  } cases[] = {
      {"r0 r3", "r0 r3"},
      {"r0 r1 r2 r3", ""},
      {"r1 r1", ""},
      {"c9 c10 c11", "c9 c10 c11"},
      {"c0 c9 c10 c11 c12", "k2 c0"},
      {"k2 k3 c10", "k3 c10"},
      {"c9 c0 k2", "k2 c0"},
      {"c0 k2 k2", ""},
      {"c0 c0", ""},
      {"k0 k1 k2 k3 k4", ""},
      {"k0 k1 k3 k4 c9 c10 c11 c12", ""},
      {"k0 k1 k2 k3 k4", "k0 k1 k2 k3 k4", true},
      {"k0 k1 k2 k3 k4 k5", "", true},
      {"c21 k5", "k5", true},  // the supporting characters after the first have no slot to clear
      {"k5 c21", "c21", true},
      {"c0 k2 -", "k2"},
      {"c0 -", ""},
  };
  for (const auto& [taps, ticks, with_others] : cases) {
    SCOPED_TRACE(taps);
    FilterDraft draft{.isOtherKuniShow = with_others};
    for (const std::string_view tap : Words(taps)) Tap(draft, tap);
    EXPECT_EQ(Ticks(draft), ticks);
    // With no tick and without "all", nothing would pass.
    EXPECT_NE(draft.rarity_subete, draft.rarity_shibori.Any());
    EXPECT_NE(draft.kuni_subete, draft.kuni_shibori.Any() || draft.kyara_shibori.Any());
  }
}

TEST_F(FilterDraftTest, TraitsBecomeTheirColourAndAllColoursBecomeAll) {
  UseSampleTables();
  FilterDraft draft;
  const std::vector<CharacteristicId> red = draft.TokuseiOf(1);
  for (const CharacteristicId trait : red) draft.TapTokusei(1, trait);
  EXPECT_TRUE(draft.tokusei_type_subete[1]);
  EXPECT_FALSE(draft.HasSingleTokusei(1));

  draft.TapTokusei(1, red.front());
  EXPECT_FALSE(draft.tokusei_type_subete[1]);
  EXPECT_TRUE(draft.HasSingleTokusei(1));

  for (int colour = 0; colour < 6; ++colour) {
    EXPECT_FALSE(draft.tokusei_subete);
    draft.TapTokuseiType(colour);
  }
  EXPECT_TRUE(draft.tokusei_subete);
  EXPECT_FALSE(draft.tokusei_type_subete.Any());
}

}  // namespace
}  // namespace velumen
