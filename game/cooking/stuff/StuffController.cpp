/*
 * Dresses one ingredient button and passes on its taps with the item ID last given to SetItemInfo.
 * That call sets pictures, count and occasion mark and makes the button visible; SetCount and
 * GrayOut can then follow as the stock changes. The grey state is kept apart from the item, so a
 * button that gets another item goes on refusing short taps until GrayOut is called again.
 */
#include "game/cooking/stuff/StuffController.h"

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/cooking/common/CookingLook.h"
#include "game/data/tables/cooking/CookingTables.h"
#include "game/resources/content/ShowPicture.h"

namespace velumen {
namespace {

const Registered<StuffController> registered;

}  // namespace

void StuffController::SetItemInfo(ItemID id, int count, bool show_alert) {
  saveItemID = id;
  Node().name = Format("stuff{0}", id);
  ShowItemFrame(bgImage, id);
  ShowItemIcon(iconImage, id);
  ShowPicture(countFrame, "item_icon-frame_count_n");
  SetCount(count);
  // Decided here alone: a count that later drops to zero through SetCount turns the text coral but
  // leaves this mark as it was.
  alertIconImage->SetActive(show_alert && count <= 0);

  const CookingIngredientTable::Info& row = DataManager::cookingIngredientTable().GetInfo(id);
  const bool is_birthdays = row.birthday_chara_id != CharaId::none, is_events = row.event_id != EventId::none;
  eventIconImage->Node().SetActive(is_birthdays || is_events);
  occasionImage->Node().SetActive(is_birthdays || (is_events && row.back_color > 0));
  if (is_birthdays) {
    occasionImage->SetColor(StyleColor("amberDeep"));
    ShowWizardFace(eventIconImage, row.birthday_chara_id);
  } else if (is_events) {
    // back_color counts from 1 and wraps round the palette: with four colors, 1 takes entry 0 and
    // 5 takes entry 0 again. The palette's size is the divisor, so it must not be empty.
    if (row.back_color > 0)
      occasionImage->SetColor(StyleColor((*eventColors)[(row.back_color - 1) % eventColors->size()]));
    ShowPictureFromSheet(eventIconImage, "cooking_mark", Format("cooking_mark_{0}", row.event_id));
  }
  Node().SetActive(true);
}

void StuffController::SetCount(int count) {
  countText->SetText(Format("×{0}", count));
  countText->SetColor(StyleColor(count > 0 ? "cream" : "coral"));
}

void StuffController::GrayOut(bool on) {
  is_greyed = on;
  const Color tint = StyleColor(on ? "off" : "untinted");
  bgImage->SetColor(tint);
  iconImage->SetColor(tint);
  eventIconImage->SetColor(tint);
  occasionImage->SetAlpha(on ? 0.3f : 1);
}

void StuffController::NonSetStuff() {
  button->SetActive(false);
  offObj->SetActive(true);
}

void StuffController::Tap() {
  if (!is_greyed) OnTap.Fire(saveItemID);
}

}  // namespace velumen
