/*
 * Lets the player choose who eats the party's dish and then serves it. The result window opens the
 * selection with its present guests, and gets the confirmed list back through UpdateUi. Serving
 * posts that list, and on success marks the pot as unused and closes. Until somebody is chosen,
 * serving stays locked.
 */
#include "game/cooking/feast/PartyCookingResultWindow.h"

#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/cooking/common/CookingLook.h"
#include "game/cooking/data/CookingEndpoints.h"
#include "game/cooking/guests/WizardRoster.h"
#include "game/core/requests/Posted.h"
#include "game/data/player/cooking/PartyCookingInfo.h"
#include "game/data/tables/cooking/CookingTables.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/TouchBlock.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen {
namespace {

const Registered<PartyCookingCharacterSelectWindow, PartyCookingResultWindow> registered;

constexpr int kMostEaters = 5;

}  // namespace

void PartyCookingCharacterSelectWindow::Init(Guests chosen, Callback<Guests> confirmed) {
  // Works on its own list, so the result window's choice changes only on confirmation.
  saveCharaIdList = std::move(chosen);
  on_confirmed = std::move(confirmed);
  roster->Fill(WizardRoster::For::Party, {this, &PartyCookingCharacterSelectWindow::OnCharaIcon});
  MarkChosen();
  Present();
}

void PartyCookingCharacterSelectWindow::OnCharaIcon(CharaId chara) {
  // A tap on a chosen guest removes them, and the limits are checked just for an addition. So a
  // full list can always be reduced.
  if (std::erase(saveCharaIdList, chara) == 0) {
    const int count = static_cast<int>(saveCharaIdList.size());
    // A dish without servings still takes one guest: there is no other way out.
    if (count >= std::max(DataManager::party_mode_cooking_info().result.foodCount, 1))
      return ShowNotice(Localized("PARTY_COOKING_CHARA_SELECT_OUT_OF_BOUND_MESSAGE"));
    // Checked after the servings, so the message names the tighter limit: with 3 servings the
    // fourth guest is refused for lack of food, with 7 the sixth for the maximum.
    if (count >= kMostEaters)
      return ShowNotice(Localized("PARTY_COOKING_CHARA_SELECT_MAX_MESSAGE", kMostEaters));
    saveCharaIdList.push_back(chara);
  }
  MarkChosen();
}

void PartyCookingCharacterSelectWindow::MarkChosen() {
  roster->Mark([this](CharaId chara) { return std::ranges::count(saveCharaIdList, chara) > 0; });
}

void PartyCookingCharacterSelectWindow::OnOkButton() {
  // An empty list may be confirmed as well; the result window then locks serving again.
  on_confirmed(saveCharaIdList);
  Dismiss();
}

void PartyCookingResultWindow::Init(Callback<> served) {
  const PartyModeCookingResult& result = DataManager::party_mode_cooking_info().result;
  ShowDish(foodstuffImage, DataManager::cooking_global_table().id);
  iconBgImage->SetSprite(TastePicture(result.foodTaste));
  nameText->SetText(DataManager::cookingFoodTable().GetInfo(result.foodId, result.foodTaste).name);
  infoText->SetText(DataManager::cookingFoodBasicTable().GetInfo(result.foodId).description);
  foodCountText->SetText(Localized("PARTY_COOKING_RESULT_FOOD_COUNT_MESSAGE", result.foodCount));
  // Starts with nobody, which hides the guests' icons and puts up the mask.
  UpdateUi({});
  PlayKitchenSe("cooking_finish_se");
  Present(std::move(served));
}

void PartyCookingResultWindow::UpdateUi(std::vector<CharaId> guests) {
  saveCharaIdList = std::move(guests);
  // Gives a fixed order whatever order the guests were tapped in: 3, 9, 5 becomes 9, 5, 3.
  std::ranges::sort(saveCharaIdList, std::greater());
  // Each icon is switched on or off, so none remains from a longer earlier choice.
  for (std::size_t i = 0; i < charaIconImage.size(); ++i) {
    charaIconImage[i]->Node().SetActive(i < saveCharaIdList.size());
    if (i < saveCharaIdList.size()) ShowWizardFace(charaIconImage[i], saveCharaIdList[i]);
  }
  const bool is_nobody = saveCharaIdList.empty();
  charaSelectText->SetActive(is_nobody);
  behaveButtonMask->SetActive(is_nobody);
  charaSelectButtonText->SetKey(is_nobody ? "PARTY_COOKING_RESULT_CHARA_SELECT_MESSAGE"
                                          : "PARTY_COOKING_RESULT_CHARA_SELECT_AGAIN_MESSAGE");
}

void PartyCookingResultWindow::OnCharaSelectButton() {
  Instantiate<PartyCookingCharacterSelectWindow>(Node().Parent())
      ->Init(saveCharaIdList, {this, &PartyCookingResultWindow::UpdateUi});
}

void PartyCookingResultWindow::OnBehaveButton() {
  // Keeps an empty list from being sent, whatever the mask does.
  if (!saveCharaIdList.empty()) Start(Serve());
}

Routine PartyCookingResultWindow::Serve() {
  // Lives until the routine ends, and so spans the wait for the answer.
  const TouchBlock block;
  if (!co_await Posted(EatPartyModeCookedFood(saveCharaIdList))) {
    // The exchange returns the former value: the first refusal leaves the window open for another
    // try, the second gives up.
    if (std::exchange(was_refused, true)) GiveUpCooking();  // the dish may be gone, and home knows
    co_return;
  }
  // Set before the window closes, so that whoever hears `served` finds the pot free.
  DataManager::party_mode_cooking_info().cookingData.status = PartyModeStatus::NotCooking;
  Dismiss();
}

}  // namespace velumen
