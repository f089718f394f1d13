/*
 * Works out what the place of a run's spot adds to its earnings. AddPlaceBonus picks the rule by
 * the place, reads the counts that the game sent through Told, and raises the amounts in Earnings
 * before the caller pays them out. Items from the potion and the ship go to the ledger at once.
 * What it returns is the part of the answer that tells of the bonus.
 */
#include "sample/server/rules/training/PlaceBonus.h"

#include <algorithm>
#include <climits>

#include "game/data/TrainingKinds.h"
#include "sample/server/rules/training/RunEnd.h"

namespace velumen::sample {
namespace {

using Numbers = std::vector<int>;

// Gives back the bonus and not the new sum, so that calls can be nested: at Talk, a count of 3
// adds 90 to the partners' experience and the same 90 to the main card's.
int AddTo(int& sum, int bonus) { return sum += bonus, bonus; }

SpecialCommandId PlaceOf(const Call& call) {
  return SpecialCommandId{SpotOfRun(call).Int("special_command_id")};
}

std::vector<const Row*> TuningOf(SpecialCommandId place) {
  return RowsOf("SpecialCommandConstant").Where("id", static_cast<int>(place));
}

/// What the game has told of its command.
class Told {
 public:
  explicit Told(const Call& call)
      : told(call.body.Has("special_command") ? call.body["special_command"] : Json()) {}

  int Count(const char* key) const { return Sane(told.Get(key, 0)); }
  // A short list is filled up with zeros and a long one is cut, so callers can use every index
  // below size.
  Numbers Counts(const char* key, std::size_t size) const {
    Numbers list = told.Get(key, Numbers());
    list.resize(size);
    std::ranges::transform(list, list.begin(), Sane);
    return list;
  }
  Json List(const char* key) const { return told.Find(key) ? told[key] : Json::Array(); }

 private:
  Json told;
};

/// Only money: the run has counted brooches and pendants among its drops.
Json SellTrinkets(const Told& told, Earnings& earned) {
  constexpr int kKinds = 9;
  const auto tuning = TuningOf(SpecialCommandId::Hunt);
  // The last nine rows hold the prices, in the same order as the counts.
  const auto worth = std::span(tuning).last(kKinds);
  int coins = 0;
  for (int kind = 0; const int held : told.Counts("flea_market_items", kKinds))
    coins += held * worth[kind++]->Int("value");
  return Json::Object({{"flea_market_en_bonus", AddTo(earned.coins, coins)}});
}

/// Five reports each of great successes, successes and failures; the tuning has them the other way round.
Json PayForReports(const Told& told, Earnings& earned, int parts) {
  constexpr int kReports = 15, kFirstWorth = 9, kCapOfFailures = 24, kCapOfSuccesses = 25, kPercentAPart = 25;
  const auto tuning = TuningOf(SpecialCommandId::Report);
  // Both lists of reports hold 15 numbers in thirds of five. Third 0, the great successes, takes
  // its worth from rows 19 to 23 of the tuning, third 1 from 14 to 18 and third 2 from 9 to 13.
  const auto percent = [&](const char* key, int third) {
    const Numbers reports = told.Counts(key, kReports);
    int sum = 0;
    for (int i = 0; i < 5; ++i)
      sum += reports[5 * third + i] * tuning.at(kFirstWorth + 5 * (2 - third) + i)->Int("value");
    return sum;
  };
  // The cap holds only for the first list; the second counts double and comes on top. With a cap
  // of 30, sums of 40 and 10 give 30 + 20 = 50.
  const auto block = [&](int third, int cap) {
    return std::min(percent("report_bonus_count", third), cap) +
           2 * percent("report_chance_bonus_count", third);
  };
  // Gives the percentage and the amount it added, reckoned from the sum before the bonus: 30
  // percent on 1000 coins gives 30 and 300, and leaves 1300.
  const auto share = [](int& to, int by) { return Numbers{by, AddTo(to, to * by / 100)}; };
  const int great = block(0, INT_MAX);
  return Json::Object(
      {{"report_exp_bonus", share(earned.exp, great + block(2, tuning.at(kCapOfFailures)->Int("value")))},
       {"report_card_exp_bonus", share(earned.main_exp, kPercentAPart * parts)},
       {"report_en_bonus", share(earned.coins, great + block(1, tuning.at(kCapOfSuccesses)->Int("value")))}});
}

Json GiveHaul(Call& call, const Told& told) {
  constexpr int kMostCoins = 3000;
  std::vector<Reward> hauled;
  const Json listed = told.List("ship_items");
  for (const Json& entry : listed.Items()) {
    for (const auto& [id, number] : entry.Members()) {
      // Item ids come as the names of the members. Money may reach 3000, where other items stop at
      // 100.
      const int item = Json::Parse(id).As<int>(), asked = number.As<int>();
      call.ledger.Give(hauled.emplace_back(RewardType::item, item,
                                           item == kCoins ? std::clamp(asked, 0, kMostCoins) : Sane(asked)));
    }
  }
  // The game tells normal drops from rare ones by their order alone.
  std::ranges::stable_partition(hauled,
                                [](const Reward& each) { return each.id == kCoins || each.id == 305; });
  return Json::Object({{"ship_get_items", ToJson(hauled)}});
}

}  // namespace

int Sane(int count) {
  constexpr int kMostOfAnything = 100;  // also of a percentage
  return std::clamp(count, 0, kMostOfAnything);
}

int ForetoldForm(const Call& call) {
  if (PlaceOf(call) != SpecialCommandId::Prophecy) return 0;
  return call.body.Has("special_command") ? call.body["special_command"].Get("tokusei_cheat_char_id", 0) : 0;
}

Json AddPlaceBonus(Call& call, Earnings& earned) {
  const Told told(call);
  switch (PlaceOf(call)) {
    case SpecialCommandId::Talk:
      return Json::Object(
          {{"chat_card_exp_bonus",
            AddTo(earned.main_exp, AddTo(earned.partner_exp, 30 * told.Count("partner_love_max_count")))}});
    case SpecialCommandId::Prophecy:
      // Brings nothing but the flag, and reads the mini character from the answer, so Awaken must
      // have run before.
      return Json::Object({{"prophecy_flag", call.answer["mission_character"].Get<int>("mission_char_id") ==
                                                 ForetoldForm(call)}});
    case SpecialCommandId::Sagasu:
      return Json::Object(
          {{"search_card_exp_bonus", AddTo(earned.main_exp, 40 * told.Count("gather_bonus_count"))}});
    case SpecialCommandId::Hunt:
      return SellTrinkets(told, earned);
    case SpecialCommandId::Report:
      return PayForReports(told, earned, call.User()["training_data"].Get<int>("part_no"));
    case SpecialCommandId::Potion: {
      const std::vector<Reward> stones(told.Count("magic_potion_item_count"), {.id = 302});
      for (const Reward& stone : stones) call.ledger.Give(stone);
      return Json::Object({{"magic_potion_card_exp_bonus",
                            AddTo(earned.main_exp, 50 * told.Count("magic_potion_great_success_count"))},
                           {"magic_potion_get_items", ToJson(stones)}});
    }
    case SpecialCommandId::Chousa:
      return Json::Object(
          {{"research_en_bonus", AddTo(earned.coins, 150 * told.Count("survey_success_count") +
                                                         30 * told.Count("observe_count"))}});
    case SpecialCommandId::Osasoi:
      // Each percentage belongs to the partner at the same index in PartnerRows, and PayForRun
      // adds the amounts by that index again.
      for (const int percent : told.Counts("invite_card_exp_bonus_rates", PartnerRows(call).size()))
        earned.more_for_partners.push_back(earned.partner_exp * percent / 100);
      return Json::Object({{"invite_card_exp_bonuses", earned.more_for_partners}});
    case SpecialCommandId::Ship:
      return GiveHaul(call, told);
    default:
      return Json::Array();
  }
}

}  // namespace velumen::sample
