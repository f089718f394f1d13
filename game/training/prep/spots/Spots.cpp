/*
 * Answers questions about the training spots from the player's data and the game's tables, and
 * keeps no state of its own: each call reads DataManager anew. The small tests (open, locked, of
 * an event, in training) carry the rest. OnTab filters and sorts a tab's list with them, and
 * Preselect falls back on the front of that list when the spot it was led to can't be used.
 * Recommendable keeps the best spots of one kind, and DrawRecommendation lets a lottery choose the
 * kind, then draws a spot and its text.
 */
#include "game/training/prep/spots/Spots.h"

#include <algorithm>

#include "engine/values/DateTime.h"
#include "engine/values/Random.h"
#include "engine/values/Strings.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/CharaId.h"
#include "game/data/KuniType.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/player/training/IkuseiSelectInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/training/model/tables/ResinPointRewardTable.h"

namespace velumen::Spots {
namespace {

// The spare steps in when the usual spot is missing from the player's info or not open.
constexpr ResinId kUsualSpot{23}, kSpareSpot{3};

bool AreTutorialsDone() {
  using namespace TutorialUtil;
  return TutorialEnd() && !NeedKobetsuTutorial(KobetsuType::Ikusei) &&
         !NeedKobetsuTutorial(KobetsuType::Mission);
}

// A finish of DateTime::Max() stands for no end.
bool HasAnEnd(const Spot& spot) { return spot.finish != DateTime::Max(); }

int CountRead(const std::vector<int>& episodes) {
  return std::ranges::count_if(
      episodes, [](int id) { return DataManager::scenario_select_info().CheckResinEpiRead(id); });
}

// Cuts the fraction off, so 100 needs every episode: 2 of 3 gives 66, 199 of 200 gives 99. An
// empty whole gives 0 instead of a division by zero.
int Percent(int part, std::size_t whole) {
  return whole ? static_cast<int>(static_cast<float>(part) / whole * 100) : 0;
}

/// The smaller, the further up in the list.
int ClassOf(const Spot& spot) {
  // The order of the tests decides: a spot in training comes first whatever else holds, one not
  // yet started is 3 even if it is locked too, and a locked event spot is 2, not 0.
  if (IsInTraining(spot)) return -1;
  if (!spot.IsStartRelease()) return 3;
  return IsLocked(spot) ? 2 : IsOfEvent(spot) ? 0 : 1;
}

ResinId DefaultSpot() {
  // The usual spot needs an entry under its own id in the player's info as well as being open. The
  // spare is returned without a test; Preselect checks its lock afterwards.
  const bool is_known = DataManager::ikusei_select_info().GetResinInfo(kUsualSpot).id == kUsualSpot;
  return is_known && IsOpen(Of(kUsualSpot)) ? kUsualSpot : kSpareSpot;
}

int CountRewardsToReach(const Spot& spot) {
  constexpr std::size_t kShowBestHighScoreCount = 5;
  // Stays 0 if none of the first five entries has ranking 1, so that every reward above 0 points
  // is still to be reached.
  int best = 0;
  for (const auto& score : DataManager::ikusei_select_info().GetResinInfo(spot.id).highscore_info |
                               std::views::take(kShowBestHighScoreCount)) {
    if (score.ranking != 1) continue;
    best = score.score;
    break;
  }
  // A reward at exactly the best score counts as reached: with a best of 5000 and rewards at 3000,
  // 5000 and 8000 the result is 1.
  return std::ranges::count_if(
      DataManager::resin_point_reward_table().GetRewardListByPointRewardGroupID(spot.reward_group_id),
      [best](const auto& reward) { return reward.point > best; });
}

}  // namespace

// Tab values lie one below those of the countries: Central (0) becomes 1, South (4) becomes 5. The
// event tab is the exception and stands for none.
KuniType TabToKuni(CountryTabType tab) {
  return tab == CountryTabType::Event ? KuniType::none : KuniType{ToInt(tab) + 1};
}

// A value outside central to event_ lands on Central, so the result is a tab that can be shown.
CountryTabType KuniToTab(KuniType kuni) {
  if (kuni == KuniType::none) return CountryTabType::Event;
  return kuni >= KuniType::central && kuni <= KuniType::event_ ? CountryTabType{ToInt(kuni) - 1}
                                                               : CountryTabType::Central;
}

const Spot& Of(ResinId id) { return DataManager::resin_table().GetInfo(id); }
// Leaves the player's rank out, which is why locked spots still appear on the map. An id of none
// counts as closed.
bool IsOpen(const Spot& spot) {
  return spot.id != ResinId::none && spot.IsStartRelease() && !spot.IsEndRelease();
}
bool IsLocked(const Spot& spot) { return DataManager::main_info().rank < spot.key_rank; }
bool IsOfEvent(const Spot& spot) { return DataManager::event_info_list().IsResinEvent(spot.id); }

// The spot id counts only while a training runs.
bool IsInTraining(const Spot& spot) {
  return DataManager::user_training_data().IsIkusei() &&
         DataManager::user_training_data().resin_id == spot.id;
}

// New means without a single score entry; a locked spot is not new, however untouched.
bool IsNew(const Spot& spot) {
  return !IsLocked(spot) && DataManager::ikusei_select_info().GetResinInfo(spot.id).highscore_info.empty();
}

// The overall rate comes from the summed counts, not from the mean of the other two: 3 of 4 main
// and 3 of 12 sub episodes give 6 of 16, so 37, beside 75 and 25.
ReadRates ReadRatesOf(const Spot& spot) {
  const std::vector<int> main = spot.resin_main_epi();
  const std::vector<int>& sub = spot.resin_sub_epi;
  const int main_read = CountRead(main), sub_read = CountRead(sub);
  return {Percent(main_read + sub_read, main.size() + sub.size()), Percent(main_read, main.size()),
          Percent(sub_read, sub.size())};
}

// ---- The map ----

std::vector<ResinId> OnTab(CountryTabType tab) {
  std::vector<ResinId> ids;
  for (const Spot& spot : DataManager::resin_table().GetAllResinData()) {
    // The garden skips the test for its start but not the one for its end. Before it starts,
    // ClassOf puts it in the last class.
    const bool is_listed =
        IsOpen(spot) || (spot.type == ResinType::magical_house_garden && !spot.IsEndRelease());
    if (is_listed && spot.country == TabToKuni(tab)) ids.push_back(spot.id);
  }
  // Spots of the same class are ordered by id, which keeps the list stable from call to call.
  std::ranges::sort(ids, {}, [](ResinId id) { return std::pair(ClassOf(Of(id)), id); });
  return ids;
}

// Looks through the spots in the player's info, not the whole table, and goes by the spot's type,
// not by IsOfEvent.
bool HasEventTab() {
  return AreTutorialsDone() &&
         std::ranges::any_of(DataManager::ikusei_select_info().GetAllResinInfo(), [](const auto& known) {
           return IsOpen(Of(known.id)) && Of(known.id).type == ResinType::event_;
         });
}

Selection Preselect(ResinId last) {
  const auto [linked_country, linked_spot] =
      DataManager::homeScreenDisplayInfo().GetNextIkuseiResinOrCountry();
  Selection chosen;
  if (linked_spot != ResinId::none) {
    // A link to a spot that has closed, or not opened yet, leads to the usual spot on the central
    // tab.
    chosen = IsOpen(Of(linked_spot)) ? Selection{KuniToTab(Of(linked_spot).country), linked_spot}
                                     : Selection{CountryTabType::Central, kUsualSpot};
  } else if (linked_country != KuniType::none) {
    // The spot stays none here, and the fallback below fills it from the list of this tab.
    chosen.tab = KuniToTab(linked_country);
  } else {
    if (Of(last).id == ResinId::none) last = kUsualSpot;
    chosen = {KuniToTab(Of(last).country), last};
  }
  // Has to come before the test for the lock, so that the spare spot is tested too.
  if (chosen.spot == kUsualSpot) chosen.spot = DefaultSpot();
  // A link to a country, for instance, arrives with no spot and gets the front of that tab's list:
  // the spot in training if it is there, else an open event spot, and so on by class. An empty tab
  // leaves none.
  if (chosen.spot == ResinId::none || IsLocked(Of(chosen.spot))) {
    const std::vector<ResinId> listed = OnTab(chosen.tab);
    chosen.spot = listed.empty() ? ResinId::none : listed.front();
  }
  // Takes the id from the entry that Of finds, so the selection agrees with the table.
  chosen.spot = Of(chosen.spot).id;
  return chosen;
}

// ---- Recommendations ----

std::vector<ResinId> Recommendable(RecommendSpotType kind, CharaId chara) {
  using enum RecommendSpotType;
  // Those with the most are kept.
  const auto merit = [&](const Spot& spot) -> int {
    // The yes-or-no kinds give 1 or 0; only ScoreRewad gives larger counts, so there just the
    // spots with the most rewards left survive.
    if (kind == Event) return IsOfEvent(spot);
    if (kind == UnRead) return ReadRatesOf(spot).all < 100;
    if (kind == Connection) return spot.chara_id == chara;
    if (kind == ScoreRewad) return CountRewardsToReach(spot);
    return kind == LimitedEvent && HasAnEnd(spot) && spot.type == ResinType::event_;
  };
  std::vector<ResinId> best;
  // Starting at 1 keeps out spots with a merit of 0, so the result can be empty.
  int most = 1;
  for (const Spot& spot : DataManager::resin_table().GetAllResinData()) {
    // Spots with an end are held back until the tutorials are done.
    if (!IsOpen(spot) || IsLocked(spot) || (HasAnEnd(spot) && !AreTutorialsDone())) continue;
    const int has = merit(spot);
    if (has < most) continue;
    // The exchange stores the new maximum and yields the old one, so the list is cleared for a
    // better spot and grows on a tie. Merits of 0, 2, 3, 3, 1 leave the two spots with 3.
    if (std::exchange(most, has) < has) best.clear();
    best.push_back(spot.id);
  }
  return best;
}

Recommendation DrawRecommendation(CharaId chara) {
  using enum RecommendSpotType;
  // Runs the full search for each kind, so that the lottery knows which kinds have a spot to
  // offer.
  const auto has = [chara](RecommendSpotType kind) { return !Recommendable(kind, chara).empty(); };
  const RecommendSpotType kind = DataManager::recommend_spot_table().GetLotteryRecommendSpotType(
      has(Event), has(UnRead), has(Connection), has(ScoreRewad), has(LimitedEvent));
  const std::vector<ResinId> spots = Recommendable(kind, chara);
  const ResinId spot = spots.empty() ? ResinId::none : Service<Dice>().Pick(spots);

  const auto line = [chara](RecommendSpotSpeechBubbleType type) {
    return DataManager::recommend_spot_speech_bubble_table().GetLotterySpeechBubbleText(chara, type);
  };
  // The speech bubble types lie one above the kinds of recommendation, hence the + 1. The first
  // line fits the kind; the second has the spot's coloured name in place of {0}.
  return {spot, line(RecommendSpotSpeechBubbleType{ToInt(kind) + 1}) + "\n" +
                    ReplaceAll(line(RecommendSpotSpeechBubbleType::SpotText), "{0}",
                               "<color=#ffa415>" + Of(spot).name + "</color>")};
}

// The training data names the card by its row, which must be one of the player's cards; the
// character then comes from the card table.
CharaId ScenarioChara() {
  const auto card =
      DataManager::my_card().GetCardInfo(DataManager::user_training_data().scenario_card_row_id);
  return DataManager::character_card_table().GetInfo(card->card_id).chara_id;
}

}  // namespace velumen::Spots
