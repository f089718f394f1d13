/*
 * Fills one draw ticket and opens the confirm window when it is pressed. Init mixes two sources:
 * the table row gives the fixed wording and colours, the server's entry the price and whatever
 * changes from step to step. The ids it stores are all that a press passes on, so Init must come
 * before the first press.
 */
#include "game/gacha/screen/GachaButton.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/MyItem.h"
#include "game/gacha/screen/GachaScreenController.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {
const Registered<GachaButton> registered;
}  // namespace

void GachaButton::Init(const DrawButton& button) {
  const auto& [row, entry] = button;
  gacha_id = row.gacha_id;
  button_id = row.id;
  // The table must name a priority item and the player must hold at least one of it.
  const bool has_priority = row.priority_cost_item_id != ItemID::none &&
                            DataManager::my_item().GetitemCount(row.priority_cost_item_id) > 0;
  // For these types the server's entry, not the table, gives caption, colour and promise.
  const bool is_variable =
      row.step_type == StepType::variable_step || row.step_type == StepType::variable_step_endless;
  // In the tutorial the button on the result screen offers to replay the draw.
  const bool is_redraw = is_result && TutorialUtil::TutorialValue() == TutorialUtil::flag_gacha_result;

  // Of the table's colours orange is the lit one, and so is a button that a held ticket pays for.
  const GachaButtonColor color = has_priority ? row.priority_color : is_variable ? entry.color : row.color;
  const bool is_lit = !is_result && (color == GachaButtonColor::orange || has_priority);
  // Picture 0 is the night paper, 1 the lit one.
  gachaButtonImg->SetSprite(papers.at(is_lit));
  title_tmp->SetColor(is_lit ? litInk : ink);
  title_tmp->SetText(is_redraw     ? Localized("HOME_GAME_GACHA_REPLAY_BUTTON")
                     : is_result   ? Localized("HOME_GAME_GACHA_PLAY_AGAIN_BUTTON")
                     : is_variable ? entry.button_name
                                   : row.button_name);
  // Captions under 8 UTF-16 units get the larger type. This reads the label back, so the text must
  // be set first.
  title_tmp->SetTypeSize(Utf16Length(title_tmp->Text()) < 8 ? 26 : 23.4f);

  const ItemID item = has_priority ? row.priority_cost_item_id : entry.cost_item_id;
  ShowPicture(iconImage, Format("item_icon-{0}", item));
  costCountText->SetText(Format("{0}{1}", has_priority ? 1 : entry.cost_count, UnitOfItem(item)));

  const GachaButtonTypeId promise = is_variable ? entry.kakutei_type : row.type_id;
  const bool is_step = DataManager::gacha_table().GetInfo(gacha_id).flag_type == GachaFlagType::step;
  // Relies on the order of the enum: every value from r_all to one_at_day has a promise text.
  const bool promises = promise >= GachaButtonTypeId::r_all && promise <= GachaButtonTypeId::one_at_day;
  tag->SetActive(is_step || promises);
  // The step takes the tag even if the button also has a promise.
  if (is_step) {
    tag_text->SetText(Format("STEP {0}", entry.step));
  } else if (promises) {
    tag_text->SetText(LocalizedGroup("DRAW_PROMISE_{0}", ToInt(promise)));
  }
}

void GachaButton::GachaPushButton() {
  GachaScreenController::Instance()->OpenConfirmWindow(gacha_id, button_id);
}

}  // namespace velumen
