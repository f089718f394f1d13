/*
 * Holds shared pieces of the shop windows: the sheet's height, a line that compares before and
 * after, the lit state of a button, and pages shown over the scene. The Show overloads pass down
 * to the one that takes texts, so numbers and ready-made texts end up in the same labels.
 */
#include "game/ui/deals/ShopDialog.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/core/start/ServerList.h"
#include "game/data/Overlay.h"
#include "game/data/RewardDisplay.h"
#include "game/resources/content/ShowPicture.h"
#include "game/ui/buttons/BackKeyManager.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/web/TransactionWebViewController.h"

namespace velumen {
namespace {

const Registered<ChangeLine> registered;

/// For the title above the body and the buttons below it.
constexpr float kSheetAroundBody = 72 + 176;

}  // namespace

// A body 300 high gives a sheet of 300 + 248 = 548.
void ShopDialog::FitToBody() { body->Parent()->place.SetHeight(body->place.Size().y + kSheetAroundBody); }

void ChangeLine::Show(const std::string& what, std::int64_t before, std::int64_t after) {
  Show(what, ItemID::none, before, after);
}

void ChangeLine::Show(const std::string& what, ItemID item, std::int64_t before, std::int64_t after) {
  // Groups the thousands: 1234567 is shown as 1,234,567.
  Show(what, item, Format("{0:#,0}", before), Format("{0:#,0}", after));
}

void ChangeLine::Show(const std::string& what, ItemID item, const std::string& before,
                      const std::string& after) {
  // Set both ways, since a line that is shown again may get an icon after having none.
  icon->Node().SetActive(item != ItemID::none);
  if (item != ItemID::none) ShowPicture(icon, DataManager::GetItemSpriteFileName(item));
  caption->SetText(what);
  before_text->SetText(before);
  after_text->SetText(after);
}

void LightButton(const Ref<QxButton>& button, bool lit) {
  button->SetEnabled(lit);
  button->Node().Child("mask")->SetActive(!lit);
}

void OpenShopPage(const std::string& html_name) {
  Instantiate<TransactionWebViewController>("ShopPage", DataManager::Overlay())
      ->Init(Util::GetURLFromHTMLName(html_name), {}, {}, BackKeyManager::PosType::OverScene);
}

void OpenLegalNotice() { OpenShopPage("oshirase/specified_commercial_transactions_law"); }

}  // namespace velumen
