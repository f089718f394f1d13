#include "game/ui/deals/ShopDialog.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/start/ServerList.h"
#include "game/core/words/Texts.h"
#include "game/data/Overlay.h"
#include "game/data/RewardDisplay.h"
#include "game/resources/content/ShowPicture.h"
#include "game/ui/buttons/BackKeyManager.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/dialogs/OverScene.h"
#include "game/ui/web/TransactionWebViewController.h"

namespace velumen {
namespace {

const Registered<ChangeLine> registered;

/// For the title above the body and the buttons below it.
constexpr float kSheetAroundBody = 72 + 176;

}  // namespace

void ShopDialog::FitToBody() { body->Parent()->place.SetHeight(body->place.Size().y + kSheetAroundBody); }

void ChangeLine::Show(const std::string& what, int before, int after) {
  icon->Node().SetActive(false);
  caption->SetText(what);
  before_text->SetText(Util::Get3DigitSring(before));
  after_text->SetText(Util::Get3DigitSring(after));
}

void ChangeLine::Show(const std::string& what, ItemID item, int before, int after) {
  Show(what, before, after);
  icon->Node().SetActive(true);
  ShowPicture(icon, DataManager::GetItemSpriteFileName(item));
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
