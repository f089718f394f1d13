/*
 * Draws the party's ingredient cells and the panel that shows the pot. Neither keeps any state of
 * the game: the controller hands in the PartyPot at each redraw, the rest is read from the
 * player's data and the tables, and presses go back through the callback.
 */
#include "game/cooking/party/PartyViews.h"

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "game/cooking/common/CookingLook.h"
#include "game/core/words/Countdowns.h"
#include "game/core/words/GameDays.h"
#include "game/core/words/Texts.h"
#include "game/data/ServerClock.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/cooking/PartyCookingInfo.h"
#include "game/data/tables/cooking/CookingTables.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/items/RewardCells.h"

namespace velumen {
namespace {

const Registered<IngredientContent, PartyCookingInfoUiController> registered;

}  // namespace

void IngredientContent::SetItemInfo(ItemID id, const PartyPot& pot, Callback<PartyPot::Step> pressed) {
  const int count = pot.GetIngredientsCount(id);
  Node().name = Format("ingredient{0}", id);
  nameText->SetText(DataManager::item_table().GetInfo(id).name);
  // Shows what would remain: with 10 held and 3 in the pot it says 7.
  possessCount->SetText(Localized("KITCHEN_STUFF_HELD", DataManager::my_item().GetitemCount(id) - count));
  useCount->SetText(Format("{0}", count));
  useCount->SetColor(StyleColor(count > 0 ? "amber" : "creamSoft"));
  ShowItemFrame(frameImage, id);
  ShowItemIcon(iconImage, id);
  // Replaced rather than added, here and for the step buttons, because the same cell is filled
  // again at each redraw and would otherwise answer one press several times.
  itemIconButton->OnLongClick.Replace(this, [id] { DataManager::OpenItemInfo(id); });
  for (int i = 0; i < std::ssize(buttons); ++i) {
    // The button's index is the step's number, so the buttons in the template must stand in the
    // order of PartyPot::Step.
    const PartyPot::Step step{i};
    const bool is_lit = pot.Allows(step, id);
    // Set whether the button is lit or not; the light is only a look, and the receiver decides
    // what a press does.
    buttons[i]->OnClick.Replace(this, [pressed, step] { pressed(step); });
    buttons[i]->TargetImage()->SetSprite(is_lit ? "button_small_second" : "button_small_off");
    buttons[i]->Node().FindBelow<Label>()->SetColor(StyleColor(is_lit ? "cream" : "inkOff"));
  }
}

// Sets what doesn't depend on the chosen ingredients, so once on opening is enough.
void PartyCookingInfoUiController::Init() {
  costText->SetText(Util::Get3DigitSring(DataManager::cooking_global_table().cauldronPrice));
  resetTimeText->SetText(
      Localized("KITCHEN_POT_RESET", NextGameMonth(DataManager::GetAcutalServerTime()).Month()));
  ShowDish(iconImage, DataManager::cooking_global_table().id);
}

// An endurance of 0 swaps the pot's panel for the one that sells a new pot; exactly one of the two
// is on.
void PartyCookingInfoUiController::UpdateTopUi(const PartyPot& pot) {
  const int endurance = DataManager::party_mode_cooking_info().cookingData.enduranceValue;
  playPanel->SetActive(endurance != 0);
  buyPanel->SetActive(endurance == 0);
  cauldronImage->SetSprite(endurance != 0 ? "kitchen_cauldron_idle" : "kitchen_cauldron_buy");
  // Independent of the endurance: the picture is hidden altogether as long as the player's data
  // doesn't mark the cookware as bought.
  cauldronImage->Node().SetActive(DataManager::party_mode_data().isCookwareAlreadyBought);
  enduranceValueText->SetText(Localized("KITCHEN_POT_ENDURANCE", endurance));
  gaugeImage->SetFillAmount(pot.GaugeFill());
  gaugeMaxObj->SetActive(pot.IsFull());
  servingsCountText->SetText(Localized("PARTY_COOKING_INFO_UI_SERVE_COUNT_MESSAGE", pot.GetServingsCount()));
  // An empty pot gets a fixed zero time instead of a computed one.
  endTimeText->SetText(pot.GetServingsCount() > 0 ? countdown::AllHours(TimeSpan::FromMinutes(pot.Minutes()))
                                                  : "0:00:00");
}

// UpdateTopUi would put the idle picture back, so this has to come after the last redraw.
void PartyCookingInfoUiController::LightFire() { cauldronImage->SetSprite("kitchen_cauldron_play"); }

}  // namespace velumen
