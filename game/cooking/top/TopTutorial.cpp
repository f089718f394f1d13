// The kitchen's pages of the guided first meal: to the recipes, to the egg, to the fire.

#include "game/cooking/common/CookingTutorial.h"
#include "game/cooking/top/CookingTopController.h"
#include "game/cooking/top/IngredientBox.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

using TutorialStatus = IngredientBox::TutorialStatus;

// The numbers run on through the three openings: page 0 in the first, 1 to 5 in the second, 6 to
// 16 in the third. A page put in between therefore shifts the text keys of the pages after it.
std::string TopSerifu(int number) { return LocalizedGroup("COOKING_MINIGAME_TOP_SERIFU_{0}", number); }

}  // namespace

void CookingTopController::OpenTutorial1() {
  using namespace CookingTutorial;
  box->tutorialStatus = TutorialStatus::ShowRecipe;
  Begin(kFirstGuide,
        {{.serifu = TopSerifu(0),
          .mini_pos = Above(recipeButton) + Vec2{260, -24},
          .arrow_pos = Above(recipeButton),
          .arrow_pos_ref = PosRef::down,
          .highlight_images = {recipeButton},
          .restrict_tap_highlight = true}},
        Node());
}

// Goes on with the guide through `Continue`, where the other two openings start one with `Begin`.
// When it is not due it leaves everything alone. When it is due but cannot be played, it ends the
// tutorial.
void CookingTopController::OpenTutorial2() {
  using namespace CookingTutorial;
  // Without two eggs, or room for them, the pages that follow could not be played.
  const IngredientSlots& slots = box->Slots();
  if (!IsDue()) return;
  // Two slots must be free: with five slots, three filled ones still pass and four do not.
  if (slots.GetShowStuffCount(kIngredient) < 2 || slots.Filled() > IngredientSlots::kCount - 2)
    return DataManager::DestroyTutorialController();

  // Set only after both checks, because `OpenTutorial3` takes this status as the sign that these
  // pages were opened.
  box->tutorialStatus = TutorialStatus::TasteChange;
  const Ref<Object> egg = box->FirstCell();  // once its tab is open
  Continue({{.serifu = TopSerifu(1), .mini_pos = {-224, -400}, .serifu_pos_ref = PosRef::up},
            {.serifu = TopSerifu(2)},
            {.serifu = TopSerifu(3)},
            {.serifu = TopSerifu(4),
             .mini_pos = {-224, -106},
             .arrow_pos = Below(box->TabOf(Taste::Delicious)),
             .serifu_pos_ref = PosRef::up,
             .highlight_images = {box->TabOf(Taste::Delicious)},
             .restrict_tap_highlight = true},
            {.serifu = TopSerifu(5),
             .arrow_pos = Below(egg),
             .highlight_images = {egg},
             .return_all_images = true,
             .restrict_tap_highlight = true}},
           Node());
}

// Moves the box from `TasteChange` to `StuffSelect`, so a second call finds the wrong status and
// does nothing.
void CookingTopController::OpenTutorial3() {
  using namespace CookingTutorial;
  if (box->tutorialStatus != TutorialStatus::TasteChange) return;
  box->tutorialStatus = TutorialStatus::StuffSelect;
  // Asked for anew, since the list may show other cells than when `OpenTutorial2` took its own
  // reference.
  const Ref<Object> egg = box->FirstCell();
  // The box stays in `StuffSelect` through all eleven pages. Only the tap on the last one, at the
  // start button, sets it back to `None`, so that page has to keep its callback if pages are
  // moved.
  Begin(kSecondGuide,
        {{.serifu = TopSerifu(6),
          .animation = MiniKyaraAnimation::attack,
          .mini_pos = {-86, -395},
          .serifu_pos_ref = PosRef::up},
         {.serifu = TopSerifu(7),
          .arrow_pos = Below(egg),
          .highlight_images = {egg, circle},
          .restrict_tap_highlight = true},
         {.serifu = TopSerifu(8), .arrow_pos = Below(egg), .restrict_tap_highlight = true},
         {.serifu = TopSerifu(9), .return_all_images = true},
         {.serifu = TopSerifu(10)},
         {.serifu = TopSerifu(11)},
         {.serifu = TopSerifu(12)},
         {.serifu = TopSerifu(13)},
         {.serifu = TopSerifu(14), .animation = MiniKyaraAnimation::damage},
         {.serifu = TopSerifu(15)},
         {.serifu = TopSerifu(16),
          .mini_pos = Above(startCookingButton) + Vec2{-327, -8},
          .arrow_pos = Above(startCookingButton),
          .arrow_pos_ref = PosRef::down,
          .highlight_images = {startCookingButton},
          .restrict_tap_highlight = true,
          .click_callback = {this, [this] { box->tutorialStatus = TutorialStatus::None; }}}},
        Node());
}

}  // namespace velumen
