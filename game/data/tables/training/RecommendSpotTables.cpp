/*
 * Picks why a training spot is recommended, and finds the line a character says about it. The
 * caller tells which reasons hold; their rows are filtered, one is drawn by weight, and the drawn
 * position is turned back into a reason. The line comes from a second table, by character and
 * type.
 */
#include "game/data/tables/training/RecommendSpotTables.h"

#include <limits>
#include <numeric>

#include "engine/Engine.h"
#include "engine/values/Random.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<RecommendSpotTable> registered_recommend_spot;
const RegisterTable<RecommedSpotSpeechBubbleTable> registered_recommed_spot_speech_bubble;

}  // namespace

void RecommendSpotTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::FirstWins, [](SingleRow row) {
    return Info{
        .id = row[0],
        .lottery_rate = row[2],
    };
  });
}

RecommendSpotType RecommendSpotTable::GetLotteryRecommendSpotType(bool isEvent, bool isUnRead,
                                                                  bool isConnection, bool isScoreReward,
                                                                  bool isLimitedEvent) const {
  // Indexed by the value of RecommendSpotType, so the order must follow the enum; None, at 0,
  // never holds.
  const bool holds[] = {false, isEvent, isUnRead, isConnection, isScoreReward, isLimitedEvent};
  const auto is_candidate = [&](const Info& row) {
    // An id from the table may lie outside the enum, so its range is checked before it indexes the
    // array.
    return ToInt(row.id) >= 0 && ToInt(row.id) < std::ssize(holds) && holds[ToInt(row.id)];
  };
  const std::optional<int> drawn = Lottery(FieldWhere(rows, &Info::lottery_rate, is_candidate));
  // The index counts candidates, not rows, so it needs a list filtered by the same test. If UnRead
  // and Connection hold and their rows stand in that order, index 1 is Connection.
  return drawn ? Where(rows, is_candidate)[*drawn].id : RecommendSpotType::None;
}

std::optional<int> RecommendSpotTable::Lottery(std::span<const int> rates) {
  // Summed in 64 bits, so that large rates cannot overflow before the total is checked against the
  // range of int.
  const std::int64_t total = std::accumulate(rates.begin(), rates.end(), std::int64_t{0});
  if (total <= 0 || total > std::numeric_limits<int>::max()) return std::nullopt;
  std::int64_t left = Service<Dice>().Range(0, static_cast<int>(total));
  // Each rate is taken off until the rest is smaller than the next one: with rates 20, 0, 30 a
  // draw of 25 leaves 5, passes the 0 and stops at index 2.
  int index = 0;
  while (left >= rates[index]) left -= rates[index++];
  return index;
}

void RecommedSpotSpeechBubbleTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(0), KeyAt{1}, [](SingleRow row) {
    return Info{
        .charaID = row[1],
        .type = row[2],
        .text = row[3],
    };
  });
}

const std::string& RecommedSpotSpeechBubbleTable::GetLotterySpeechBubbleText(
    CharaId charaID, RecommendSpotSpeechBubbleType type) const {
  return FirstWhere(rows.Get(charaID), Is(&Info::type, type)).text;
}

}  // namespace velumen
