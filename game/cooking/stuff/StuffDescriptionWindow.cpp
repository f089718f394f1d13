/*
 * Shows one ingredient in a window and leads on to the places where it is found. Init must come
 * first, since it stores the ID that the obtain button later looks up. The way to those places
 * closes this window and leaves a callback that opens it again, while the close button dismisses
 * it for good.
 */
#include "game/cooking/stuff/StuffDescriptionWindow.h"

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/cooking/common/CookingLook.h"
#include "game/cooking/common/CookingTutorial.h"
#include "game/cooking/stuff/GetStuffSelectWindow.h"
#include "game/data/player/cooking/CookingInfo.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

const Registered<StuffDescriptionWindow> registered;

}  // namespace

void StuffDescriptionWindow::Init(ItemID item, int count, Callback<> closing) {
  const ItemTable& items = DataManager::item_table();
  saveItemId = item;
  OnDismiss.Add(std::move(closing));
  ShowItemFrame(frameImage, item);
  ShowItemIcon(itemImage, item);
  itemNameText->SetText(items.GetInfo(item).name);
  itemCountText->SetText(Localized("KITCHEN_STUFF_HELD", count));
  descriptionText->SetText(items.GetCookingItemEffectDesc(item) + "\n" + items.GetInfo(item).description);
  grayOut->SetActive(!DataManager::cooking_info().GetIngredientPlaces(item).ExistsDrop());
  if (CookingTutorial::IsDue()) OpenTutorial();
}

void StuffDescriptionWindow::OnObtainButton() {
  // Stays open if OpenFor gives false, as there is then no list to come back from. The list goes
  // under this window's parent, not under the window that closes.
  if (GetStuffSelectWindow::OpenFor(saveItemId, Node().Parent(), {this, [this] { Open(); }})) Close();
}

void StuffDescriptionWindow::OnCloseButton() {
  CookingTutorial::Advance();
  Dismiss();
}

void StuffDescriptionWindow::OpenTutorial() {
  const auto line = [](int number) {
    return LocalizedGroup("COOKING_MINIGAME_RECIPE_STUFF_DESCRIPTION_SERIFU_{0}", number);
  };
  // The last of the four lines limits taps to the highlighted close button, so the player leaves
  // through OnCloseButton, whose Advance moves the tutorial on.
  CookingTutorial::Continue({{.serifu = line(0),
                              .mini_pos = {-224, -400},
                              .serifu_pos_ref = PosRef::down,
                              .highlight_images = {description}},
                             {.serifu = line(1)},
                             {.serifu = line(2)},
                             {.serifu = line(3),
                              .mini_pos = {-224, 11},
                              .arrow_pos = CookingTutorial::Above(closeButton),
                              .arrow_pos_ref = PosRef::down,
                              .serifu_pos_ref = PosRef::up,
                              .highlight_images = {closeButton},
                              .return_all_images = true,
                              .restrict_tap_highlight = true}},
                            Node());
}

}  // namespace velumen
