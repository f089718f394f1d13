#pragma once

#include <optional>

#include "game/data/CharaId.h"
#include "game/data/tables/Table.h"

namespace velumen {

/// Why a training spot is recommended.
enum class RecommendSpotType : int { None, Event, UnRead, Connection, ScoreRewad, LimitedEvent };

/// A line of the recommendation: the one about the spot itself, or that of a `RecommendSpotType` plus 1.
enum class RecommendSpotSpeechBubbleType : int {
  None,
  SpotText,
  Event,
  UnRead,
  Connection,
  ScoreRewad,
  LimitedEvent
};

/// How often each reason is picked.
class RecommendSpotTable {
 public:
  static constexpr int kIndex = 109;

  struct Info {
    RecommendSpotType id{};
    int lottery_rate = 0;
  };

  void Read(const CSV& csv);

  /// Draws one of the reasons that hold; `None` if none has a chance.
  RecommendSpotType GetLotteryRecommendSpotType(bool isEvent, bool isUnRead, bool isConnection,
                                                bool isScoreReward, bool isLimitedEvent) const;
  /// An index, drawn by these weights; none if their sum is not positive.
  static std::optional<int> Lottery(std::span<const int> rates);

 private:
  RowMap<RecommendSpotType, Info> rows;
};

/// What each character says in the bubble.
class RecommedSpotSpeechBubbleTable {
 public:
  static constexpr int kIndex = 110;

  struct Info {
    CharaId charaID{};
    RecommendSpotSpeechBubbleType type{};
    std::string text;
  };

  void Read(const CSV& csv);

  /// Always the first that fits; nothing is drawn.
  const std::string& GetLotterySpeechBubbleText(CharaId charaID, RecommendSpotSpeechBubbleType type) const;

 private:
  RowGroups<CharaId, Info> rows;
};

namespace DataManager {
inline const RecommendSpotTable& recommend_spot_table() { return Table<RecommendSpotTable>(); }
inline const RecommedSpotSpeechBubbleTable& recommend_spot_speech_bubble_table() {
  return Table<RecommedSpotSpeechBubbleTable>();
}
}  // namespace DataManager

}  // namespace velumen
