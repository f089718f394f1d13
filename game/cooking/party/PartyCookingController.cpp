/*
 * Runs the scene of the party's pot, from fetching a finished dish to starting the next one. Open
 * loads the pictures, settles with the server, shows the screen and then plays the windows that
 * are due. After that the buttons drive it: Take and OnResetButton change the local pot and call
 * UpdateUi, which draws everything anew from it. Only StartPot sends the chosen ingredients, and
 * on success it leaves the scene.
 */
#include "game/cooking/party/PartyCookingController.h"

#include "engine/templates/Registered.h"
#include "engine/time/Called.h"
#include "game/cooking/common/CookingLook.h"
#include "game/cooking/data/CookingEndpoints.h"
#include "game/cooking/feast/CookingEndEffectController.h"
#include "game/cooking/feast/PartyCookingLoveLevelConfirmWindow.h"
#include "game/cooking/feast/PartyCookingResultWindow.h"
#include "game/cooking/party/PartyViews.h"
#include "game/cooking/party/PotWindows.h"
#include "game/cooking/rewards/LoveRewardLists.h"
#include "game/cooking/rewards/ReleaseLoveLevelAnnounceWindow.h"
#include "game/cooking/rules/Ingredients.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/requests/Posted.h"
#include "game/data/player/cooking/PartyCookingInfo.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/LeadTo.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/buttons/TouchBlock.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/lists/CellList.h"
#include "game/ui/tutorials/HelpWindow.h"

namespace velumen {
namespace {

const Registered<PartyCookingController> registered;

constexpr ItemID kPartyCookware{28};

// Reads the player's data afresh at each call, so the answer changes as soon as a bought pot has
// been recorded there.
bool IsPotBroken() { return DataManager::party_mode_cooking_info().cookingData.enduranceValue == 0; }

}  // namespace

Task PartyCookingController::Open() {
  co_await Called([](Callback<> loaded) {
    ResourceManager::Instance()->LoadSpritesbyList(
        {"item_icon_spr", "cooking_icon", "cooking_food", "minitalk_icon_sheet"}, loaded);
  });
  AudioManager::Instance()->PlayBgm(CommonBGM::cook);
  // Kept in a local, since the requests below may change the status, and the choice at the end
  // still depends on what it was on entry.
  const bool has_dish =
      DataManager::party_mode_cooking_info().cookingData.status != PartyModeStatus::NotCooking;
  // The finished cooking is closed before the info is fetched, so that what the screen shows
  // describes the pot after it. If either request fails, the scene is given up before its screen
  // is switched on.
  if (has_dish && !co_await Posted(CookingPartyModeEnd())) co_return GiveUpCooking();
  if (!co_await Posted(CookingPartyModeInfoApi())) co_return GiveUpCooking();

  Util::SaveInt(PPKeys::OpenPartyMode, 1);
  Util::Save();
  if (DataManager::party_mode_cooking_info().helpFlag)
    Util::OpenHelpWindow(Util::HelpType::PartyCooking, {}, false);
  screen->SetActive(true);
  uiController->Init();
  // The list has to be filled before UpdateUi, which redraws its cells.
  OnFoodstuffTab(Taste::Sweet);
  UpdateUi();
  SceneManager::Instance()->FadeCurtainOut();
  co_await (has_dish ? ServeDish() : OpenLoveLevelWindowList());
}

// Each step waits for the one before, so the windows never lie over one another. The effect is
// destroyed by hand once it has played.
Task PartyCookingController::ServeDish() {
  const auto effect = Instantiate<CookingEndEffectController>(screen);
  co_await effect->Play();
  effect->Node().Destroy();
  co_await Called([this](Callback<> served) { Instantiate<PartyCookingResultWindow>(screen)->Init(served); });
  co_await Called(
      [this](Callback<> closed) { Instantiate<PartyCookingLoveLevelConfirmWindow>(screen)->Init(closed); });

  // Asked for only after the love level window has closed; without rewards the step is skipped.
  if (const auto rewards = PartyCookingLoveLevelConfirmWindow::Rewards(); !rewards.empty()) {
    const auto window = Instantiate<PartyCookingRewardWindow>(screen);
    window->Init(rewards);
    co_await Called([&](Callback<> closed) { window->Present(closed); });
  }
  co_await OpenLoveLevelWindowList();
  // Told last, when the dish and its rewards have been seen.
  if (IsPotBroken()) ShowNotice(Localized("PARTY_COOKING_POT_BROKEN_MESSAGE"));
}

Task PartyCookingController::OpenLoveLevelWindowList() {
  // A copy, not a reference: the loop pauses at every window, and the player's data may be
  // replaced meanwhile.
  const auto levels = DataManager::party_mode_cooking_info().maxUpInfo.affection_info_list;
  for (const auto& level : levels) {
    const auto window = Instantiate<ReleaseLoveLevelAnnounceWindow>(screen);
    window->Init(level);
    co_await Called([&](Callback<> closed) { window->Present(closed); });
  }
}

void PartyCookingController::Close() { LeadTo::BackToHouse(); }

// Has to follow every change of the pot, since the cells and the info panel do not watch it
// themselves.
void PartyCookingController::UpdateUi() {
  uiController->UpdateTopUi(pot);
  startButtonMask->SetActive(pot.GetServingsCount() < 1);
  contentLoop->Redraw();
}

void PartyCookingController::OnFoodstuffTab(Taste taste) {
  // Tabs count from 0 and tastes from 1: taste 2 lights tabButtons[1] and puts out the others.
  for (int i = 0; i < std::ssize(tabButtons); ++i) tabButtons[i]->SetTab(i + 1 == ToInt(taste));
  contentLoop->Show<IngredientContent>(GetItemByCookType(taste), [this](IngredientContent& cell, ItemID id) {
    // The cell is given the pot itself, so a redraw shows its present counts without the list
    // being built again.
    cell.SetItemInfo(id, pot, {this, [this, id](PartyPot::Step step) { Take(step, id); }});
  });
}

void PartyCookingController::Take(PartyPot::Step step, ItemID id) {
  // Cells report their unlit buttons too, so with a broken pot any step button leads to the offer
  // and the pot stays as it is.
  if (IsPotBroken()) return OfferNewPot();
  pot.Take(step, id);
  UpdateUi();
}

void PartyCookingController::OnResetButton() {
  pot.Clear();
  UpdateUi();
}

void PartyCookingController::OnStartButton() {
  // The same condition as the mask in UpdateUi, held here as well so that an empty pot can't reach
  // the confirmation.
  if (pot.GetServingsCount() < 1) return;
  Instantiate<PotConfirmWindow>(screen)->Init(pot.Ingredients(), {this, [this] { Start(StartPot()); }});
}

Task PartyCookingController::StartPot() {
  // Lives in the coroutine's frame, so touches stay blocked through every wait and are freed on
  // each way out, the failed request included.
  const TouchBlock block;
  PlayKitchenSe("cooking_start_cutin_se");
  // On failure the screen stays open with the chosen ingredients still in the pot.
  if (!co_await Posted(CookingPartyModeStart(pot.Ingredients()))) co_return;
  uiController->LightFire();
  const Ref<Object> effect = startEffect.Make(screen);
  co_await Seconds(1.5f);
  effect->Destroy();
  Close();
}

void PartyCookingController::OfferNewPot() {
  ErrorWinInfo offer =
      QuietNotice(Localized("CONFIRM_TITLE"), Localized("PARTY_COOKING_TOOL_NOT_ENOUGH_MESSAGE"));
  offer.Button2Text = Localized("BUY_BUTTON");
  offer.Button2Color = WinButtonColor::pink;
  offer.func2 = {this, &PartyCookingController::OpenCookwareBuyConfirmWindow};
  ErrorManager::Instance()->InstanceWindow(offer);
}

void PartyCookingController::OpenCookwareBuyConfirmWindow() {
  // UpdateUi runs after the purchase, which turns the buy panel back into the pot's panel.
  Instantiate<CookwareBuyConfirmWindow>(screen)->Init(kPartyCookware,
                                                      {this, &PartyCookingController::UpdateUi});
}

void PartyCookingController::OnHelpButton() { Util::OpenHelpWindow(Util::HelpType::PartyCooking); }

}  // namespace velumen
