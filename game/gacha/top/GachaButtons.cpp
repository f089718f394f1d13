/*
 * Fills the button area for one draw. SetButton remembers the id and switches everything off, then
 * takes one of two ways: a selective draw gets its single button with a price, any other gets a
 * button for each filled slot. Both ways only switch things on, so the clearing has to come first.
 * The selective list opens for the remembered id, that of the last SetButton.
 */
#include "game/gacha/top/GachaButtons.h"

#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/draw/Screen.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/shops/SelectiveGachaInfo.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/gacha/screen/GachaButton.h"
#include "game/gacha/selective/SelectiveGachaListWindowController.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {
const Registered<GachaButtons> registered;
}  // namespace

void GachaButtons::SetButton(GachaId id) {
  gachaId = id;
  for (const Ref<GachaButton>& button : gachaButtons) button->Node().SetActive(false);
  const GachaFlagType kind = DataManager::gacha_table().GetInfo(id).flag_type;
  const bool is_selective =
      kind == GachaFlagType::selective_gacha || kind == GachaFlagType::limited_selective_gacha;
  selectGachaButtonr->SetActive(is_selective);
  item_view->SetActive(false);
  stepInfoButton->SetActive(false);
  is_selective ? SetSelectiveButton() : SetNormalButtons();
}

void GachaButtons::SetNormalButtons() {
  const auto slots = ButtonSlots(gachaId);
  for (std::size_t i = 0; i < slots.size(); ++i) {
    if (!slots[i]) continue;
    gachaButtons.at(i)->Node().SetActive(true);
    gachaButtons[i]->Init(*slots[i]);
  }

  const std::span<const GachaInfo::Info> offered = DataManager::gacha_info().GetGachaButton(gachaId);
  const auto step =
      std::ranges::find_if(offered, [](const GachaInfo::Info& button) { return button.step > 0; });
  // The stock view follows the first draw that the player can pay for, or failing that the first
  // filled slot. If slot 0 is empty, slot 1 too dear and slot 2 affordable, slot 2 is taken.
  auto shown = std::ranges::find_if(
      slots, [](const auto& slot) { return slot && DrawCost::Of(slot->entry).CanPay(); });
  if (shown == slots.end())
    shown = std::ranges::find_if(slots, [](const auto& slot) { return slot.has_value(); });
  const GachaTab tab = DataManager::gacha_table().GetInfo(gachaId).gacha_tab;
  // A draw with steps shows the text of its first step entry and leaves the stock view hidden,
  // whatever its tab.
  if (step != offered.end()) {
    stepInfoButton->SetActive(true);
    step_info_text->SetText(step->step_text);
  } else if (shown != slots.end() && (tab == GachaTab::point || tab == GachaTab::ticket)) {
    SetGachaCostView((*shown)->entry.cost_item_id);
  }
}

// The item that opens the draw serves as both stock and price; its type decides only the unit
// written after the price.
void GachaButtons::SetSelectiveButton() {
  const SelectiveGachaInfo::Info info = DataManager::selective_gacha_info().GetInfo(gachaId);
  const bool is_ticket =
      DataManager::item_table().GetInfo(info.open_item_id).type == ItemType::selectable_gacha_ticket;
  SetGachaCostView(info.open_item_id);
  ShowPicture(selective_icon, Format("item_icon-{0}", info.open_item_id));
  selective_price->SetText(ToText(info.open_item_count) +
                           Localized(is_ticket ? "ITEM_UNIT_GACHA_TICKET" : "ITEM_UNIT_NORMAL"));
}

// The count is read once, here, so a change in the player's stock shows only after the next
// SetButton.
void GachaButtons::SetGachaCostView(ItemID item) {
  item_view->SetActive(true);
  ShowPicture(item_cost_img, Format("item_icon-{0}", item));
  item_cost_name->SetText(DataManager::item_table().GetInfo(item).name);
  item_cost_count->SetText(ToText(DataManager::my_item().GetitemCount(item)) + UnitOfItem(item));
}

void GachaButtons::OpenSelectiveList() {
  Instantiate<SelectiveGachaListWindowController>(window_parent)->Init(gachaId);
}

// The highlighted buttons are taken by their place in the links, whether switched on or not, so
// the template has to link at least three. On a tall screen the arrow stands at y -400 instead of
// -330.
void GachaButtons::OpenGachaTutorial() {
  DataManager::InitTutorialController(
      MissionCharaId{24},
      {{.serifu = Localized("HOME_GAME_GACHA_TUTORIAL_SERIFU"),
        .show_curtain = false,
        .show_curtain_late = true,
        .mini_pos = {-197, -388},
        .arrow_pos = {0, Service<Screen>().IsTall() ? -400.0f : -330.0f},
        .highlight_images = {&gachaButtons.at(0)->Node(), &gachaButtons.at(1)->Node(),
                             &gachaButtons.at(2)->Node()},
        .restrict_tap_highlight = true}},
      Node().Parent());
}

}  // namespace velumen
