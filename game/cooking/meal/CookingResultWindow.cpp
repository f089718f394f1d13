/*
 * Presents the finished dish, plays out the cookware's gain and sends the meal to the server. Init
 * fills the window, and once it is open the gauge runs and new recipes appear one by one; until
 * then `isAnimation` holds the buttons back. After that the player may change the guest or serve,
 * and `isTap` lets only one request out at a time. The opener learns of the meal through
 * `on_eaten`, once the server has accepted it. The tutorial steps are threaded through the same
 * path.
 */
#include "game/cooking/meal/CookingResultWindow.h"

#include <algorithm>

#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/time/Called.h"
#include "game/cooking/common/CookingLook.h"
#include "game/cooking/common/CookingTutorial.h"
#include "game/cooking/common/DishViews.h"
#include "game/cooking/data/CookingEndpoints.h"
#include "game/cooking/guests/CharacterSelectWindow.h"
#include "game/cooking/rewards/CookingItemGetWindow.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/Posted.h"
#include "game/data/tables/cooking/CookingTables.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"

namespace velumen {
namespace {

const Registered<CookingResultWindow> registered;

std::string ResultSerifu(int number) { return LocalizedGroup("COOKING_MINIGAME_RESULT_SERIFU_{0}", number); }

}  // namespace

void CookingResultWindow::Init(const CookingData& cooked, CharaId guest, Callback<const Meal&> eaten) {
  const CookwareLevelTable& levels = DataManager::cookware_level_table();
  dish = cooked;
  on_eaten = std::move(eaten);
  const bool is_birthdays = dish.birthday_chara_id != CharaId::none;
  // A birthday dish belongs to its wizard, whatever guest was passed in, and SelectCharacter
  // refuses to change that.
  selectedCharaId = saveFirstCharaId = is_birthdays ? dish.birthday_chara_id : guest;

  ShowDish(recipeIcon, dish.food_id);
  tasteFrame->SetSprite(TastePicture(dish.taste));
  recipeName->SetText(DataManager::cookingFoodTable().GetInfo(dish.food_id, dish.taste).name);
  descriptionText->SetText(DataManager::cookingFoodBasicTable().GetInfo(dish.food_id).description);
  // The rank is the number of lit stars: rank 2 of 3 gives on, on, off.
  for (int i = 0; i < std::ssize(starImages); ++i)
    starImages[i]->SetSprite(i < ToInt(dish.success_rank) ? "kitchen_star_on" : "kitchen_star_off");
  cookwareIcon->SetSprite(CookwarePicture(dish.cookware_id));
  gauge->SetFillAmount(levels.GetExpPercentual(dish.before_cookware_exp));
  ShowLevel(levels.GetInfoByExp(dish.before_cookware_exp).level);
  fans->ShowFans(dish.food_id, dish.taste);
  ShowWizardFace(guestFace, selectedCharaId);
  if (is_birthdays) reSelectSign->SetSprite("ui_set_lock");

  PlayKitchenSe("cooking_window_popup_se");
  // The gauge waits for the window to be open, so its run is not missed.
  Open({this, [this] { Start(StartLevelGaugeAnimation()); }});
}

void CookingResultWindow::ShowLevel(int level) {
  levelText->SetText(Localized("KITCHEN_COOKWARE_LEVEL", CookwareName(dish.cookware_id), level));
}

Task CookingResultWindow::StartLevelGaugeAnimation() {
  // Holds the function, not the table, so the table is fetched afresh after each wait.
  const auto levels = DataManager::cookware_level_table;
  const int after = dish.after_cookware_exp, last = levels().GetInfoByExp(after).level;
  // From level 3 at 0.6 to level 5 at 0.2 it fills to 1 and shows 4, empties, fills to 1 and shows
  // 5, then empties and fills to 0.2.
  for (int level = levels().GetInfoByExp(dish.before_cookware_exp).level; level <= last; ++level) {
    // At the highest level there is nothing further to fill, so a full gauge stays full.
    if (gauge->FillAmount() >= 1 && level < levels().GetMaxLevel()) gauge->SetFillAmount(0);
    co_await FillTo(gauge, level < last ? 1 : levels().GetExpPercentual(after), 0.5f);
    ShowLevel(std::min(level + 1, last));
  }
  for (const FoodId food : dish.cookware_recipe_ids) {
    const auto window = Instantiate<CookingItemGetWindow>(&Node());
    window->GetRecipeInit(food, dish.cookware_id, after, 0);
    // Waits for the player to close each recipe before the next one appears.
    co_await Called([&](Callback<> closed) { window->Present(closed); });
  }
  // Only now do the buttons answer; the tutorial comes after it because its steps ask for them.
  isAnimation = false;
  if (CookingTutorial::IsDue()) OpenTutorial1();
}

void CookingResultWindow::SelectCharacter() {
  if (isAnimation || isTap || dish.birthday_chara_id != CharaId::none) return;
  // Placed beside this window, not inside it, since this one closes meanwhile. The second callback
  // opens it again, with or without a new choice.
  Instantiate<CharacterSelectWindow>(Node().Parent())
      ->ReInit(selectedCharaId, dish.food_id, dish.taste, {this, &CookingResultWindow::SetReSelectCharaId},
               {this, [this] { Open({this, &CookingResultWindow::OpenTutorial3}); }});
  Close();
}

void CookingResultWindow::SetReSelectCharaId(CharaId chara) {
  selectedCharaId = chara;
  ShowWizardFace(guestFace, chara);
  // Compared with the first guest, not the previous one, so going back to the first restores the
  // plain sign.
  reSelectSign->SetSprite(chara == saveFirstCharaId ? "button_swap" : "button_swap_down");
  // Stored at the moment of choosing, whether or not the dish is then served.
  Util::SaveInt(PPKeys::COOKING_LAST_CHARA_ID, ToInt(chara));
  Util::Save();
}

void CookingResultWindow::OnBehaveButton() {
  // The same condition as in Serve, so a press that comes too early does not move the tutorial on.
  if (!isAnimation) CookingTutorial::Advance();
  Serve(selectedCharaId);
}

void CookingResultWindow::Serve(CharaId eater) {
  // The order matters: during the animation `isTap` stays untouched, and afterwards the first
  // press sets it and any further one finds it set.
  if (!isAnimation && !std::exchange(isTap, true)) Start(SendMeal(eater));
}

Task CookingResultWindow::SendMeal(CharaId eater) {
  if (co_await Posted(CookEatApi(eater))) {
    // `isTap` stays true from here on, so the same dish cannot be served again.
    on_eaten(Meal::JustEaten(eater, dish.success_rank));
  } else if (std::exchange(was_refused, true)) {
    SceneManager::Instance()->LoadScene("Cooking");  // the dish may be gone: only the server knows
  } else {
    isTap = false;
  }
}

void CookingResultWindow::OpenTutorial1() {
  CookingTutorial::Begin(
      CookingTutorial::kSecondGuide,
      {{.serifu = ResultSerifu(0),
        .animation = MiniKyaraAnimation::win,
        .mini_pos = {0, -200},
        .serifu_pos_ref = PosRef::up},
       {.serifu = ResultSerifu(1), .highlight_images = {cookwareGauge}},
       {.serifu = ResultSerifu(2)},
       {.serifu = ResultSerifu(3), .animation = MiniKyaraAnimation::win},
       {.end_auto_next_pass = true,
        .close_callback = {this, [this] { AfterFrames(1, {this, &CookingResultWindow::OpenTutorial2}); }}}},
      Node());
}

void CookingResultWindow::OpenTutorial2() {
  // The guest of a birthday dish is fixed, so the step that points at the button for changing the
  // guest is left out.
  if (dish.birthday_chara_id != CharaId::none) return OpenTutorial3();
  CookingTutorial::Begin(CookingTutorial::kFirstGuide,
                         {{.serifu = ResultSerifu(4),
                           .mini_pos = {0, -200},
                           .arrow_pos = CookingTutorial::Above(reSelectButton),
                           .arrow_pos_ref = PosRef::down,
                           .serifu_pos_ref = PosRef::up,
                           .highlight_images = {reSelectButton},
                           .restrict_tap_highlight = true}},
                         Node());
}

void CookingResultWindow::OpenTutorial3() {
  // Also reached whenever the guest window closes, long after the tutorial, hence the test.
  if (!CookingTutorial::IsDue()) return;
  CookingTutorial::Continue({{.arrow_pos = CookingTutorial::Above(behaveButton),
                              .arrow_pos_ref = PosRef::down,
                              .highlight_images = {behaveButton},
                              .restrict_tap_highlight = true}},
                            Node());
}

}  // namespace velumen
