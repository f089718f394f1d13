/*
 * Checks the cooking rules without opening a window, from cookware levels and ingredient slots to
 * the recipe filter, the heat zones, tracing and the party's pot. Each test starts from the
 * CookingRules fixture, with sample cooking data and a filter that admits all, and then replaces
 * the rows, holdings or preferences it needs. Many checks are rows of input and expected result.
 * Where one filter, tracing or pot is carried from step to step, the order of the steps matters.
 */
#include "game/cooking/rules/Heat.h"
#include "game/cooking/rules/Ingredients.h"
#include "game/cooking/rules/PartyPot.h"
#include "game/cooking/rules/RecipeFilter.h"
#include "game/cooking/rules/Tracing.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/cooking/Meal.h"
#include "game/data/player/cooking/PartyCookingInfo.h"
#include "game/data/player/testing/PlayerFixture.h"
#include "game/data/tables/cooking/CookingTables.h"
#include "game/data/tables/testing/Tables.h"

namespace velumen {
namespace {

using namespace DataManager;
using enum CookResult;

class CookingRules : public PlayerFixture {
 protected:
  // The levels are refreshed here because GetMaxLevel stays at 0 until that is done, as the first
  // test shows. A test that sets new level rows has to refresh them again.
  CookingRules() {
    cookware_level_table().RefreshStartedLevelInfo();
    cooking_info() = CookingInfo(Sample("cookingInfo"));
    filter.AllReset();
  }

  static void Hold(const Ints& ids, int count) {
    for (const int id : ids) my_item().SetItemCount(ItemID{id}, count);
  }
  // Keeps the order of the list but drops the taste, so two tastes of one dish would show as the
  // same number twice.
  Ints Listed() const { return Numbers(ListRecipes(filter), &RecipeKey::food); }
  // Goes through the ids upwards, so the result is ascending whatever the order of the taps.
  Ints Ticked() const {
    Ints ids;
    for (int id = 1; id <= kMainCharaCount; ++id) {
      if (filter.kyara_shibori.Admits(id)) ids.push_back(id);
    }
    return ids;
  }

  RecipeShibori filter;
};

TEST_F(CookingRules, ExperienceMakesLevelsAndTheLastGaugeIsFull) {
  // The third column is the experience needed for the next level: 100 from level 1 and 200 more
  // from level 2, so level 3 begins at 300. At 150 the gauge stands at (150 - 100) / 200 = 0.25.
  // The last level has 0 there, nothing to divide by, and counts as full.
  SetRows<CookwareLevelTable>("1,1,100\n2,1,200\n3,1,0");
  CookwareLevelTable& levels = cookware_level_table();
  EXPECT_EQ(levels.GetMaxLevel(), 0);
  levels.RefreshStartedLevelInfo();
  for (const auto& [exp, level, share] :
       {std::tuple(0, 1, 0.0f), {99, 1, 0.99f}, {150, 2, 0.25f}, {300, 3, 1.0f}, {999, 3, 1.0f}}) {
    EXPECT_EQ(levels.GetInfoByExp(exp).level, level) << exp;
    EXPECT_NEAR(levels.GetExpPercentual(exp), share, 1e-5) << exp;
  }
}

TEST_F(CookingRules, RecipesGoByTheirCookwaresLevelAndTheirSeason) {
  // Levels 4, 3 and 2. 26 is over and 27 to come; any cookware makes 30 at level 2, and 32 at 10.
  EXPECT_EQ(Numbers(cooking_info().GetReleasedFoodList()),
            (Ints{1, 2, 3, 4, 5, 9, 10, 11, 12, 17, 18, 19, 25, 28, 29, 30, 31}));
  // The count goes by taste as well as by food: one dish gives 1 when sweet and 4 when salty.
  EXPECT_EQ(cooking_info().GetUnknownCharaNum(FoodId{1}, Taste::Sweet), 1);
  EXPECT_EQ(cooking_info().GetUnknownCharaNum(FoodId{1}, Taste::Salty), 4);
  EXPECT_EQ(cooking_background_table().GetBackgroundId(CharaId::beni), BackgroundId{22});
  EXPECT_EQ(cooking_background_table().GetBackgroundId(CharaId::roland), BackgroundId{8});
}

TEST_F(CookingRules, ADamagedTutorialMealIsForgotten) {
  // Set against the good text below, the first has three fields instead of seven, the second a
  // letter as its fifth, and the third another number in front. The key must be gone after the
  // look, so that a damaged meal is not met again.
  for (const char* kept : {"2#1#5", "2#1#5#3#x#0#20", "99#1#5#3#4#0#20"}) {
    Util::SaveString(PPKeys::COOKING_TUTORIAL_BEHAVE_DATA, kept);
    EXPECT_FALSE(cooking_info().cooking_data.NeedTutorial()) << kept;
    EXPECT_FALSE(Util::HasKey(PPKeys::COOKING_TUTORIAL_BEHAVE_DATA));
  }
  Util::SaveString(PPKeys::COOKING_TUTORIAL_BEHAVE_DATA, "2#1#5#3#4#0#20");
  EXPECT_TRUE(cooking_info().cooking_data.NeedTutorial());
  // The last of the seven fields.
  EXPECT_EQ(Meal::OfTutorial()->after_affection, 20);
}

TEST_F(CookingRules, EventsAndBirthdaysDoNotMix) {
  // 3031 and 3034 are of two events; 3033 is for the first wizard's birthday, 3032 for another's.
  const Ints all{3001, 3031, 3032, 3033, 3034};
  Hold(all, 2);
  // Each row pairs what lies in the slots with what may still join it. Empty slots refuse only
  // 3032, the other wizard's birthday item. 3031 shuts out the other event and the birthday, and
  // 3033 shuts out both events. Two of 3001 use up the two held. The last row has five things in,
  // so even 3001, with one left, is refused.
  for (const auto& [placed, admitted] : {std::pair<Ints, Ints>{{}, {3001, 3031, 3033, 3034}},
                                         {{3031}, {3001, 3031}},
                                         {{3033}, {3001, 3033}},
                                         {{3001, 3001}, {3031, 3033, 3034}},
                                         {{3001, 3002, 3002, 3002, 3002}, {}}}) {
    IngredientSlots slots;
    for (const int id : placed) slots.Put(ItemID{id});
    Ints found = all;
    std::erase_if(found, [&](int id) { return !slots.Admits(ItemID{id}, CharaId::isetin); });
    EXPECT_EQ(found, admitted);
  }
}

TEST_F(CookingRules, AGapInTheSlotsIsFilledNext) {
  IngredientSlots slots;
  for (const int id : {3001, 3033, 3002}) slots.Put(ItemID{id});
  // Takes 3033 out of the middle. 3003 must then fill that gap rather than go to the end, 3004 and
  // 3005 take the fourth and fifth places, and 3006 finds no room.
  slots.TakeOutOthersBirthdays(CharaId::roland);
  for (const int id : {3003, 3004, 3005, 3006}) slots.Put(ItemID{id});
  EXPECT_EQ(Numbers(slots.All()), (Ints{3001, 3003, 3002, 3004, 3005}));
}

TEST_F(CookingRules, ARecipeTakesWhatItMustAndTheRestOfLastTime) {
  // The dish itself requires 3025 and 3016, which come first. They cover one 3016 and the 3025 of
  // last time, leaving a 3016 and the 3026 to follow. With one of each required thing held, the
  // second 3016 does not count as held.
  cooking_info().cooking_recipe_dict[{FoodId{1}, Taste::Sweet}].last_ingredients = {
      ItemID{3016}, ItemID{3026}, ItemID{3016}, ItemID{3025}};
  Hold({3025, 3016}, 1);
  const RecipeIngredients row(FoodId{1}, Taste::Sweet);
  EXPECT_EQ(Numbers(row.items), (Ints{3025, 3016, 3016, 3026}));
  EXPECT_EQ(row.required, 2);
  EXPECT_EQ(Numbers(row.Held()), (Ints{3025, 3016}));
}

// Sorting turns the ascending list round. Each tap narrows what the earlier ones left, apart from
// the second one on Salty, which takes that choice back so that the wizard is tried with the
// frying pan alone.
TEST_F(CookingRules, TheFilterAdmitsAndSorts) {
  cooking_info().cooking_recipe_dict[{FoodId{30}, Taste::All}] = {FoodId{30}};
  EXPECT_FALSE(IsRestricting(filter));
  filter.isSort = true;
  EXPECT_EQ(Listed(), (Ints{30, 17, 9, 2, 1}));
  filter.isSort = false;
  TapValue(filter.cooktook_shibori, ToInt(Cooktool::FryingPan));
  EXPECT_EQ(Listed(), (Ints{1, 2, 30}));
  TapValue(filter.taste_shibori, ToInt(Taste::Salty));
  EXPECT_EQ(Listed(), (Ints{2}));
  TapValue(filter.taste_shibori, ToInt(Taste::Salty));
  TapWizard(filter, CharaId::beni);
  EXPECT_EQ(Listed(), (Ints{1}));
  TapValue(filter.cooktday_shibori, ToInt(Cookday::Events));
  EXPECT_EQ(Listed(), Ints{});
}

// Unticking the only wizard gives everybody back, not nobody. A second tap on the central country
// does so too, although 8 had been ticked separately.
TEST_F(CookingRules, TapsOnWizardsAndCountries) {
  TapWizard(filter, CharaId{3});
  EXPECT_EQ(Ticked(), Ints{3});
  TapWizard(filter, CharaId{3});
  EXPECT_TRUE(HasEverybody(filter));
  TapCountry(filter, KuniType::north);
  TapCountry(filter, KuniType::central);
  TapWizard(filter, CharaId{8});
  EXPECT_EQ(Ticked(), (Ints{1, 2, 3, 4, 7, 8}));
  TapCountry(filter, KuniType::central);
  EXPECT_TRUE(HasEverybody(filter));
}

TEST_F(CookingRules, TheFilterIsSavedAndADamagedOneAdmitsAll) {
  TapValue(filter.taste_shibori, 2);
  filter.SaveShibori();
  cooking_recipe_shibori().LoadShibori();
  EXPECT_EQ(cooking_recipe_shibori().taste_shibori, filter.taste_shibori);
  // `filter` still holds the tapped taste when the loop begins, so a failed load has to clear it,
  // not merely leave it alone.
  for (const char* damaged : {"", "\xc0", "\x95\xc0\xc0\xc0\xc0\xc3"}) {
    SetFile(RecipeShibori::kFile, damaged);
    filter.LoadShibori();
    EXPECT_FALSE(IsRestricting(filter) || filter.isSort);
  }
}

// Values lie close to each limit on either side: 193.7 is still a success on the bar and 194 a
// great one. In tracing both numbers count: 86 filled with 14 over is a great success, one point
// more over makes it a plain one, and 99 filled does not save 30 over.
TEST_F(CookingRules, TheZonesEndWhereTheyShould) {
  for (const auto& [x, rank] :
       {std::pair(-0.5f, Complete), {0, Success}, {193.7f, Success}, {194, GreatSuccess}})
    EXPECT_EQ(RankOnHeatBar(x), rank) << x;
  for (const auto& [angle, rank] : {std::pair(0.0f, Complete),
                                    {-45, Complete},
                                    {-46, Success},
                                    {-135, Success},
                                    {-180, GreatSuccess},
                                    {-181, Complete}})
    EXPECT_EQ(RankOnDial(angle), rank) << angle;
  for (const auto& [fill, overflow, rank] : {std::tuple(86.0f, 14.0f, GreatSuccess),
                                             {85, 10, Success},
                                             {86, 15, Success},
                                             {70, 0, Complete},
                                             {99, 30, Complete}})
    EXPECT_EQ(Tracing::RankOf(fill, overflow), rank) << fill << " " << overflow;
}

TEST_F(CookingRules, OnlyAMovingFingerPaintsAndEachPixelCountsOnce) {
  constexpr int kSide = Tracing::kSide;
  Picture line{.width = kSide, .height = kSide, .pixels = Bytes(kSide * kSide * 4, '\0')};
  // Draws a line one pixel high in row 100, setting only the fourth byte of each pixel, hence the
  // + 3.
  for (int x = 0; x < kSide; ++x) line.pixels[(100 * kSide + x) * 4 + 3] = 1;  // 210 above the middle
  Tracing tracing(line, {}, {});
  EXPECT_FALSE(tracing.MoveTo({-400, 210}));
  EXPECT_TRUE(tracing.MoveTo({-6, 210}));
  EXPECT_NEAR(tracing.Fill(), 50, 0.5);
  const float overflow = tracing.Overflow();
  EXPECT_NEAR(overflow, 100.0 * 311 * 11 / (kSide * 621), 0.02);
  // Going back over painted ground adds nothing. After Lift the next MoveTo only sets a new start,
  // so no stroke joins -200 to 300 and the overflow stays the same.
  EXPECT_FALSE(tracing.MoveTo({-200, 210}));
  tracing.Lift();
  EXPECT_FALSE(tracing.MoveTo({300, 210}));
  EXPECT_EQ(tracing.Overflow(), overflow);
}

TEST_F(CookingRules, ThePartysPotTakesNoMoreThanItHolds) {
  using enum PartyPot::Step;
  // Five honeys at 35 make 175; at 100 a serving that is one serving and a gauge of 0.75. The
  // endurance of 3 sets the limit at three servings, or 300. Twelve apples at 10 reach 295 and the
  // thirteenth 305, so 13 is the most the pot takes. Three servings at 45 minutes make 135.
  SetRows<CookingGlobalTable>("0,,10\n1,,35\n2,,0\n3,,100\n4,,45");
  party_mode_cooking_info().cookingData.enduranceValue = 3;
  const ItemID apple{3001}, honey{3026}, worthless{3034};
  Hold({3001, 3034}, 99);
  Hold({3026}, 5);
  PartyPot pot;
  pot.Take(max, worthless);
  pot.Take(max, honey);
  EXPECT_EQ(pot.GetServingsCount(), 1);
  EXPECT_FLOAT_EQ(pot.GaugeFill(), 0.75f);
  // The steps build on each other: the second up10 stops at 13, and the second down10 stops at 0,
  // not at -8.
  for (const auto& [step, count] :
       {std::pair(up10, 10), {up10, 13}, {up, 13}, {down, 12}, {down10, 2}, {down10, 0}, {max, 13}}) {
    pot.Take(step, apple);
    EXPECT_EQ(pot.GetIngredientsCount(apple), count);
  }
  EXPECT_TRUE(pot.IsFull());
  EXPECT_EQ(pot.Minutes(), 135);
  // Honey and apple; the worthless item, at 0 apiece, never went in, though `max` was asked for.
  EXPECT_EQ(pot.Ingredients().size(), 2u);

  // Leaves no row for the size of a serving; the count must then be 0 rather than a division by
  // nothing.
  SetRows<CookingGlobalTable>("0,,10");
  EXPECT_EQ(pot.GetServingsCount(), 0);
}

}  // namespace
}  // namespace velumen
