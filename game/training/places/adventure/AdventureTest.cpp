/*
 * Tests the rules of the Adventure place with fixed tuning and scripted dice, and registers a
 * simple player for it. OpenAdventure opens the protected steps, so that a test can add pages and
 * complete books without lessons. BeginWith starts the part and the first turn before it adds
 * pages, and NextTurn moves the turn on.
 */
#include "game/training/model/testing/HeadlessRun.h"
#include "game/training/model/testing/TunedPlace.h"
#include "game/training/places/adventure/AdventureDataManager.h"

namespace velumen::Ikusei {
namespace {

/// Swaps the first book in turn 1, and completes those that are half full as soon as one is full.
std::optional<Display> PlayAdventure(AdventureDataManager& run) {
  using enum AdventureDataManager::BookType;
  // The new size always differs from the present one: a small book becomes middle, any other
  // becomes small.
  if (run.CurrentTurnNo() == 1 && run.CanReplace({0}))
    return run.ReplaceBook(run.TypeOf(0) == Small ? Middle : Small, 0);
  AdventureDataManager::Selection selection;
  for (int slot = 0; slot < AdventureDataManager::kBooks; ++slot) {
    // Doubling avoids a division: 50 of 100 pages are enough, 49 are not. A completed book counts
    // 0 pages and stays out.
    if (2 * run.Pages(slot) >= run.MaxPages(run.TypeOf(slot))) selection.push_back(slot);
  }
  if (!run.IsMaxPage() || !run.CanComplete(selection)) return std::nullopt;
  return run.Complete(selection);
}
const RegisterPlacePlayer<AdventureDataManager> registered(SpecialCommandId::Adventure, PlayAdventure);

struct OpenAdventure : AdventureDataManager {
  using AdventureDataManager::AddPage, AdventureDataManager::BeforeStep, AdventureDataManager::ExecComplete;
};

class AdventureRules : public TunedPlace<OpenAdventure> {
 protected:
  // Books of 100 pages; 30 points for a middle one, 20 for a small one; one trait of rank 2 and of 3, and
  // none of rank 4; effects of 3 points for 4 turns, and of 8 more for 2.
  void BeginWith(int pages) {
    Begin(SpecialCommandId::Adventure, "1 2 3 5  100 100 100  30 20  1 1 1  1 1 1  3 8 4 2");
    place->BeforeStep(ComebackTimingType::OnStartPart);
    With({0, 1}, [&] { return NextTurn(); });  // the small book raises Passion, the middle one Happy
    place->AddPage(pages);
  }
  Notices NextTurn() { return place->BeforeStep(ComebackTimingType::OnStartActionSelect); }
};

TEST_F(AdventureRules, ABookGivesByItsSizeAndItsLuck) {
  // The two rows with 53 pages differ in their first draw: 52 gives no trait and 51 gives one,
  // while the 30 points come either way.
  const struct {
    int slot, pages;
    std::initializer_list<int> draws;
    int points, traits, gauge;
  } cases[] = {
      {0, 80, {}, 20, 0, 80},         {0, 79, {79}, 0, 0, 79},          {1, 53, {52}, 30, 0, 52},
      {1, 53, {51, 0, 0}, 30, 1, 52}, {2, 59, {kLose, 0, 0}, 0, 1, 58}, {2, 200, {0, 0, 0, 0}, 0, 2, 100},
      {2, 100, {2, 1}, 0, 0, 100},  // from an empty pool
  };
  for (const auto& each : cases) {
    // The distance from the start of the array is the row's index, which names the failing case.
    SCOPED_TRACE(&each - cases);
    BeginWith(each.pages);
    With(each.draws, [&] { return place->ExecComplete({each.slot}); });
    EXPECT_EQ(place->GetCurrentParam().GetTotalVal() - 500, each.points);
    EXPECT_EQ(std::ssize(place->GetPossessCharacteristicIdList()), each.traits);
    EXPECT_EQ(place->GetAfterExpressionNum({}), each.gauge);
    place->AddPage(5);
    EXPECT_FALSE(place->CanComplete({each.slot})) << "not twice in a turn";
    // Slots 0, 1 and 2 hold small, middle and big here, so the type is the slot plus one.
    EXPECT_EQ(NextTurn().at(0).value2, each.slot + 1) << "a fresh one of that size";
  }
}

TEST_F(AdventureRules, AFullGaugeStopsTheWritingAndEmptiesBeforeItsEffectEnds) {
  BeginWith(100);
  place->ExecComplete({0, 1, 2});
  NextTurn();
  // Three hundreds at 3 points each make 9.
  EXPECT_EQ(std::pair(place->EffectTurns(), place->GetExpressionEffectNum()), std::pair(4, 9));
  place->AddPage(100);
  place->ExecComplete({0, 1, 2});
  // Five effects and the extra 8 make 23. The extra lasts two turns, leaving 15; the first three
  // effects end a turn before the last two, leaving 6.
  for (const auto [gauge, effect] : {std::pair(500, 23), {500, 23}, {0, 15}, {0, 6}, {0, 0}}) {
    NextTurn();
    place->AddPage(100);
    EXPECT_EQ(std::pair(place->GetAfterExpressionNum({}), place->GetExpressionEffectNum()),
              std::pair(gauge, effect));
    EXPECT_EQ(place->CanComplete({0}), gauge == 0);
  }
}

TEST_F(AdventureRules, OneEmptyBookATurnCanBeReplaced) {
  BeginWith(0);
  EXPECT_FALSE(place->CanReplace({0, 1}));
  With({4}, [&] { return place->ReplaceBook(OpenAdventure::BookType::Middle, 0); });
  EXPECT_TRUE(ChoiceGoesOn());
  // The swapped book now gives 30 points in place of 20, and its parameter was drawn anew.
  EXPECT_EQ(place->CompleteBonuses({0, 1}), (OpenAdventure::Bonuses{{Pride, 30}, {Happy, 30}}));
  EXPECT_FALSE(place->CanReplace({1}));
  NextTurn();
  EXPECT_TRUE(place->CanReplace({1}));
  // A single page is enough to rule out a replacement.
  place->AddPage(1);
  EXPECT_FALSE(place->CanReplace({1}));
}

}  // namespace
}  // namespace velumen::Ikusei
