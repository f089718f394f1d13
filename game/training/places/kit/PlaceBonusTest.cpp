/*
 * Plays a whole run for each listed place and checks that what the place has counted is paid at
 * the end. The final result of the run is sent through the game's own request, and its special
 * command part is kept for the check. Each case names a place and a function that picks its amount
 * out of that part.
 */
#include <numeric>

#include "engine/values/Json.h"
#include "game/testing/GameFixture.h"
#include "game/training/model/saving/SavedRun.h"
#include "game/training/model/testing/HeadlessRun.h"
#include "game/training/workbench/SampleRun.h"
#include "game/workbench/Books.h"

namespace velumen::Ikusei {
namespace {

using Earned = PartResultInfo::FinalInfo::SpecialCommandResult;

struct BonusCase {
  SpecialCommandId place;
  int (*amount)(const Earned&);
};

class PlaceBonus : public GameFixture, public testing::WithParamInterface<BonusCase> {};

TEST_P(PlaceBonus, WhatAWholeRunHasCountedIsPaid) {
  SampleRun::Open(GetParam().place);
  // A fixed seed, so that each test plays with the same rolls.
  RunDice().Seed(1);
  const RunPointer run = TakeUpRun(RunDice());
  HeadlessRun driver(*run);
  driver.Play();

  PartResultInfo& told = DataManager::iku_part_result_info();
  // The last result is copied into the shared object, because that is the one asked for the final
  // result.
  told = driver.results.back();
  std::optional<Earned> earned;
  told.GetFinalResult(
      {this, [&](const PartResultInfo::FinalInfo& info) { earned = info.specialCommandResult; }});
  // The answer comes through a callback, so the game is played on until it has arrived; only then
  // may `earned` be read.
  ASSERT_TRUE(PlayUntil([&] { return earned.has_value(); }));
  // On failure the special command part of the request is printed, to tell whether the count was
  // missing before it was sent.
  EXPECT_GT(GetParam().amount(*earned), 0) << told.PartEndBody(true)["special_command"].Dump();
  // The cards' experience comes with the next home.
  EXPECT_THAT(BooksDisagree(server), testing::Not(testing::HasSubstr("item ")));
}

const BonusCase kBonusCases[] = {
    {SpecialCommandId::Talk, [](const Earned& e) { return e.chat_card_exp_bonus; }},
    {SpecialCommandId::Sagasu, [](const Earned& e) { return e.search_card_exp_bonus; }},
    {SpecialCommandId::Hunt, [](const Earned& e) { return e.flea_market_en_bonus; }},
    {SpecialCommandId::Report, [](const Earned& e) { return e.report_en_bonus.at(1); }},
    {SpecialCommandId::Potion, [](const Earned& e) { return e.magic_potion_card_exp_bonus; }},
    {SpecialCommandId::Chousa, [](const Earned& e) { return e.research_en_bonus; }},
    {SpecialCommandId::Osasoi,
     [](const Earned& e) {
       // Without a starting value the sum begins at zero, so an empty list gives 0 and fails the
       // test.
       return std::reduce(e.invite_card_exp_bonuses.begin(), e.invite_card_exp_bonuses.end());
     }},
    {SpecialCommandId::Ship, [](const Earned& e) { return static_cast<int>(e.ship_get_items.size()); }},
};

INSTANTIATE_TEST_SUITE_P(Places, PlaceBonus, testing::ValuesIn(kBonusCases),
                         [](const auto& each) { return NameOf(each.param.place); });

}  // namespace
}  // namespace velumen::Ikusei
