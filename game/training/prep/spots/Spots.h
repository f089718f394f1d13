#pragma once

#include <vector>

#include "game/data/tables/training/RecommendSpotTables.h"
#include "game/data/tables/training/ResinTable.h"

/// How the training spots (resin) stand for this player, now.
namespace velumen::Spots {

using Spot = ResinTable::Info;

enum class CountryTabType : int { NotSelected = -1, Central, North, East, West, South, Event };
KuniType TabToKuni(CountryTabType tab);
CountryTabType KuniToTab(KuniType kuni);

const Spot& Of(ResinId id);
bool IsOpen(const Spot& spot);
/// By the player's rank.
bool IsLocked(const Spot& spot);
bool IsOfEvent(const Spot& spot);
bool IsInTraining(const Spot& spot);
bool IsNew(const Spot& spot);

/// How many of its episodes have been read, in percent.
struct ReadRates {
  int all = 0, main = 0, sub = 0;
};
ReadRates ReadRatesOf(const Spot& spot);

// ---- The map ----

/// In the order of the list. The house's garden is there before it opens.
std::vector<ResinId> OnTab(CountryTabType tab);
bool HasEventTab();

struct Selection {
  CountryTabType tab{};
  ResinId spot = ResinId::none;
};
/// What the map opens on: where a link leads (which is used up by this), else `last`.
Selection Preselect(ResinId last);

// ---- What the main card's character recommends ----

std::vector<ResinId> Recommendable(RecommendSpotType kind, CharaId chara);
struct Recommendation {
  ResinId spot = ResinId::none;
  std::string text;
};
Recommendation DrawRecommendation(CharaId chara);

/// Of the scenario card that the server knows.
CharaId ScenarioChara();

}  // namespace velumen::Spots
