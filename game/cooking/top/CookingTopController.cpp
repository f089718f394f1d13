/*
 * Runs the kitchen from the choice of guest, cookware and ingredients to the finished dish. Init
 * restores the last choices, and Announce then shows the news one window at a time and a waiting
 * dish at the end. The ingredients live in the IngredientBox, which is told of each new guest and
 * reports changed slots back. Cook plays the mini game, sends its rank with the slots to the
 * server and opens the result window, from where the meal leaves through OnEaten.
 */
#include "game/cooking/top/CookingTopController.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/time/Called.h"
#include "game/cooking/common/CookingLook.h"
#include "game/cooking/common/CookingTutorial.h"
#include "game/cooking/data/CookingEndpoints.h"
#include "game/cooking/games/CookingAnimationController.h"
#include "game/cooking/guests/CharacterSelectWindow.h"
#include "game/cooking/meal/CookingResultWindow.h"
#include "game/cooking/recipes/RecipeListWindow.h"
#include "game/cooking/rewards/CookingItemGetWindow.h"
#include "game/cooking/rewards/LoveRewardLists.h"
#include "game/cooking/rewards/ReleaseLoveLevelAnnounceWindow.h"
#include "game/cooking/top/IngredientBox.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/Posted.h"
#include "game/core/start/Environment.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/Dates.h"
#include "game/data/player/cooking/PartyCookingInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/StoryScreenName.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/data/tables/characters/LoveTables.h"
#include "game/data/tables/cooking/CookingTables.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/LeadTo.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/Tabs.h"
#include "game/ui/buttons/TouchBlock.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/tutorials/HelpWindow.h"

namespace velumen {
namespace {

const Registered<CookingTopController> registered;

constexpr CharaId kUsualGuest = CharaId::roland, kTutorialGuest = CharaId::nora;
constexpr float kGuestScale = 17;

bool IsCookware(Cooktool tool) { return tool >= Cooktool::FryingPan && tool <= Cooktool::Oven; }

/// The kitchen behind the arch shows another corner for each cookware.
Vec2 BackgroundPlaceOf(Cooktool tool) {
  // The index is the cookware's number less one: 1 gives {370, -210} and 3 gives {5, 400}. Any
  // number outside 1 to 3 would read beyond the table.
  constexpr Vec2 kPlaces[] = {{370, -210}, {-365, -295}, {5, 400}};
  return kPlaces[ToInt(tool) - 1];
}

}  // namespace

void CookingTopController::Build() {
  box = Node().Find<IngredientBox>();
  // The box fires this after each refresh, so the mask follows the slots without being set
  // anywhere else.
  box->OnSlotsChanged.Add(this, [this] { startMask->SetActive(box->Slots().Filled() == 0); });
}

Task CookingTopController::Init() {
  const CookingInfo& info = DataManager::cooking_info();
  CookingScreenDisplayInfo& display = DataManager::cookingScreenDisplayInfo();
  debugResultButtonObj->SetActive(Util::IsDebug());
  OnDebugResultButton(CookResult::None);
  ShowPicture(backGround, "cooking_bg" + Util::GetBGTimeString());
  for (const Cooktool tool : kCooktools)
    cookToolTabLevel[ToInt(tool) - 1]->SetText(Localized("KITCHEN_LEVEL", info.GetCookwareLevel(tool)));
  box->OnTabButton(Taste::Sweet);
  box->OnDetailClosed.Add(this, &CookingTopController::OpenTutorial3);
  // OnBackButton stores Cooktool::All, so a visit after leaving that way begins with the frying
  // pan, while a reload after cooking keeps the cookware used.
  const Cooktool tool = IsCookware(display.useCooktool) ? display.useCooktool : Cooktool::FryingPan;
  // Put in place at once, so that the half-second slide started by OnChangeCookware begins where
  // it ends and nothing is seen to move.
  backGround->Node().place.SetLocal(BackgroundPlaceOf(tool));
  OnChangeCookware(tool);

  const bool is_waiting = info.cooking_data.IsWaiting(), is_fresh = !is_waiting && !Meal::OfTutorial();
  if (is_fresh && CookingTutorial::IsDue()) {
    OpenTutorial1();
    SetCharacter(kTutorialGuest);
  } else {
    if (is_fresh && TutorialUtil::NeedKobetsuTutorial(KobetsuType::CookingAll))
      Util::OpenHelpWindow(Util::HelpType::Cook,
                           {this, [] { TutorialUtil::EndKobetsuTutorial(KobetsuType::CookingAll); }}, false);
    // A waiting dish belongs to the guest it was cooked for, so that guest goes before the saved
    // one. An ID that is no main character, such as when nothing has been saved, falls back to the
    // usual guest.
    const CharaId last = is_waiting ? info.cooking_data.select_chara_id
                                    : CharaId{Util::LoadInt(PPKeys::COOKING_LAST_CHARA_ID)};
    SetCharacter(CharacterInfoTable::IsMainChara(last) ? last : kUsualGuest);
  }
  // SetCharacter has just started this routine; waiting for it keeps the curtain down until the
  // guest's figure is loaded.
  co_await showing_character;
  // The flag is cleared even if a dish is waiting and no voice is played, so the greeting does not
  // turn up on a later visit.
  if (std::exchange(display.MagicalHouseOpen, false) && !is_waiting)
    AudioManager::Instance()->PlayVoice(Format("before_cooking_{0}", selectedCharaId));
}

Task CookingTopController::Announce() {
  // A copy, because the loops below walk its lists while they pause at each window.
  const CookingInfo info = DataManager::cooking_info();
  if (!info.cooking_data.IsWaiting() && CookingTutorial::IsDue()) co_return;
  for (const auto& level : info.max_up_info.affection_info_list) {
    const auto window = Instantiate<ReleaseLoveLevelAnnounceWindow>(&Node());
    window->Init(level);
    co_await Called([&](Callback<> closed) { window->Present(closed); });
  }
  for (const auto& recipe : info.max_up_info.recipe_info_list) {
    const auto window = Instantiate<CookingItemGetWindow>(&Node());
    window->GetRecipeInit(recipe.food_id, recipe.tool, info.GetCookwareExp(recipe.tool), recipe.tool_level);
    co_await Called([&](Callback<> closed) { window->Present(closed); });
  }
  const bool has_news =
      !info.max_up_info.affection_info_list.empty() || !info.max_up_info.recipe_info_list.empty();
  const bool is_party_open =
      info.cooking_party_mode_released_flag || DataManager::party_mode_data().isPartyMode;
  // Shown once, as the saved 1 marks it as told. With a dish waiting and no other news the notice
  // is put off, and the flag stays unset for a later visit.
  if (is_party_open && Util::LoadInt(PPKeys::OpenPartyMode) != 1 &&
      (has_news || !info.cooking_data.IsWaiting())) {
    Util::SaveInt(PPKeys::OpenPartyMode, 1);
    Util::Save();
    co_await Called([](Callback<> closed) {
      ShowNotice(Localized("COOKING_MINIGAME_TOP_PARTY_OPENED_MESSAGE"), closed);
    });
  }
  if (!info.cooking_data.IsWaiting()) co_return;
  // Stored for the next load of the scene, whose Init then starts with the cookware of this dish.
  DataManager::cookingScreenDisplayInfo().useCooktool = info.cooking_data.cookware_id;
  OpenCookingResultWindow();
}

// ---- The cookware ----

void CookingTopController::ActiveCookwareButton(bool open) {
  cookwareButton->place.SetSize({128, open ? 410.0f : 67.0f});
  cookTool->SetActive(open);
}

void CookingTopController::OnChangeCookware(Cooktool tool) {
  // The first call from Init passes this test because saveCooktool starts as All, which is no
  // cookware of its own.
  if (std::exchange(saveCooktool, tool) == tool) return;
  ActiveCookwareButton(false);
  for (const Cooktool each : kCooktools) {
    cookToolTab[ToInt(each) - 1]->SetTab(each == tool);
    cookwareOnFire[ToInt(each) - 1]->SetActive(each == tool);
  }
  const Ref<Object> background = &backGround->Node();
  // A slide still under way to the former corner would otherwise pull against the new one.
  KillTweens(background);
  MoveLocalTo(background, BackgroundPlaceOf(tool), 0.5f);
  cookToolIcon->SetSprite(CookwarePicture(tool));
  cookToolLevel->SetText(Localized("KITCHEN_LEVEL", DataManager::cooking_info().GetCookwareLevel(tool)));
  exp_bar->SetFillAmount(DataManager::cooking_info().GetCookwarePercentual(tool));
}

// ---- The guest ----

void CookingTopController::OnCharacterSelectButton() {
  openedWindow = Instantiate<CharacterSelectWindow>(&Node());
  openedWindow->Init(selectedCharaId, {this, &CookingTopController::SetCharacter});
}

void CookingTopController::SetCharacter(CharaId chara) {
  // For the same guest there is nothing to load, so the window goes at once. For a new one it
  // stays open until ShowCharacter has the figure ready.
  if (std::exchange(selectedCharaId, chara) == chara) {
    if (openedWindow) openedWindow->Dismiss();
    return;
  }
  box->SetGuest(chara);
  Util::SaveInt(PPKeys::COOKING_LAST_CHARA_ID, ToInt(chara));
  Util::Save();
  // Without this, quick changes would leave two routines loading, and the earlier guest could
  // appear after the later one.
  showing_character.Stop();
  showing_character = Start(ShowCharacter());
}

Task CookingTopController::ShowCharacter() {
  // The figure's ID follows from the guest's number: 1 gives 4, 2 gives 14 and 12 gives 114.
  const MissionCharaId mini{10 * ToInt(selectedCharaId) - 6};
  if (miniChara) miniChara->Node().Destroy();
  co_await Called([&](Callback<> loaded) {
    ResourceManager::Instance()->LoadObjectbyList({MiniKyaraFile(mini)}, loaded);
  });
  miniChara = InstantiateMiniKyaraDirect(mini, &miniStand->Node(), kGuestScale);
  if (miniChara) miniChara->PlayIdleNoWeapon();
  // An earlier fade is ended before alpha is set to 0, or it could go on raising it during the 0.3
  // seconds before the new fade begins.
  KillTweens(miniStand);
  miniStand->SetAlpha(0);
  FadeTo(miniStand, 1, 0.5f).Delayed(0.3f);
  if (openedWindow) openedWindow->Dismiss();

  const CookingChara guest = DataManager::cooking_info().GetCookingCharaInfo(selectedCharaId);
  hungryIconImage->SetActive(guest.IsHungry());
  guestName->SetText(WizardName(selectedCharaId));
  gaugeImage->SetFillAmount(DataManager::loveLevelTable().GetLovePercentual(guest.affection));
  familiarityLevelText->SetText(Format("{0}", LoveLevelAt(guest.affection)));
  OnCharaSerifu();
}

void CookingTopController::OnCharaSerifu() {
  const CookingChara guest = DataManager::cooking_info().GetCookingCharaInfo(selectedCharaId);
  charaNameText->SetText(Localized("COOKING_MINIGAME_TOP_CHARA_NAME", WizardName(selectedCharaId)));
  serifuText->SetText(
      DataManager::cookingFoodTable().GetInfo(guest.feeling_food_id, guest.feeling_food_taste).hint_text);
  // Ends the fade of the previous words, so that new ones get their full 4.5 seconds before they
  // fade. Empty text starts at 0 and shows no bubble.
  KillTweens(serifuCanvasGroup);
  serifuCanvasGroup->SetAlpha(serifuText->Text().empty() ? 0 : 1);
  FadeTo(serifuCanvasGroup, 0, 0.3f).Delayed(4.5f).InRealTime();
}

// ---- Cooking ----

void CookingTopController::OnRecipeButton() {
  Instantiate<RecipeListWindow>(&Node())->Init({this, &CookingTopController::MakeRecipe});
}

void CookingTopController::MakeRecipe(RecipeKey recipe) {
  // A recipe whose tool is no single cookware leaves the current choice as it is.
  if (const Cooktool tool = DataManager::cookingFoodBasicTable().GetInfo(recipe.food).tool; IsCookware(tool))
    OnChangeCookware(tool);
  const RecipeIngredients wanted(recipe.food, recipe.taste);
  const std::vector<ItemID> held = wanted.Held();
  CharaId guest = selectedCharaId;
  for (const ItemID id : held) {
    // An ingredient made for a main character's birthday brings that character in as guest, since
    // the box refuses it for others. If several have owners, the last one found is taken.
    const CharaId owner = DataManager::cookingIngredientTable().GetInfo(id).birthday_chara_id;
    if (CharacterInfoTable::IsMainChara(owner)) guest = owner;
  }
  // The guest comes before the ingredients: SetGuest takes out what belongs to other guests'
  // birthdays, and would do so by the old guest if the slots were filled first.
  SetCharacter(guest);
  box->SetFoodstuffList(held);
  // What is held goes in all the same: with four wanted and three held, three slots are filled and
  // the notice appears.
  if (held.size() < wanted.items.size()) box->ShowNoStuff();
  OpenTutorial2();
}

void CookingTopController::StartCookingButton() {
  // The second test keeps another tap from starting a second game while the first is still
  // running.
  if (box->Slots().Filled() == 0 || !cooking.IsOver()) return;
  CookingTutorial::Advance();
  if (miniChara) miniChara->PlayWinNoWeapon();
  DataManager::cookingScreenDisplayInfo().useCooktool = saveCooktool;
  cooking = Start(Cook());
}

Task CookingTopController::Cook() {
  const auto game = Instantiate<CookingAnimationController>(&Node());
  {
    // Blocks touches for the opening alone; it must end with this scope, because the mini game
    // that follows is played by touch.
    const TouchBlock block;
    co_await game->Prepare(saveCooktool);
    const Vec2 mouth{0, saveCooktool == Cooktool::Pan ? 45.0f : 0.0f};
    box->ThrowIn(mouth);
    FadeTo(mahoujinImg, 0, 0.6f);
    // The ingredients fly for 0.9 seconds, so the sparks at about 0.67 begin shortly before they
    // arrive. Both waits together make 1.6 seconds before the game opens.
    co_await Seconds(0.6666667f);
    const Ref<Object> sparks = setEffect.Make(circle);
    sparks->place.SetLocal(mouth);
    PlayKitchenSe("ingredient_magic_circle_se");
    co_await Seconds(0.9333333f);
    co_await Called([&](Callback<> opened) { game->Open(opened); });
    sparks->Destroy();
  }
  co_await game->Play(debugResult);
  // Rank and slots are read while the game still exists, so Dismiss has to come after this
  // request.
  if (!co_await Posted(CookingEndApi(saveCooktool, box->Slots().All(), game->Rank(), selectedCharaId))) {
    SceneManager::Instance()->LoadScene("Cooking");  // the server knows whether there is a dish
    co_return;
  }
  game->Dismiss();
  OpenCookingResultWindow();
}

void CookingTopController::OpenCookingResultWindow() {
  Instantiate<CookingResultWindow>(&Node())->Init(DataManager::CookedDish(), selectedCharaId,
                                                  {this, [this](const Meal& meal) { OnEaten.Fire(meal); }});
}

// ---- The other buttons ----

void CookingTopController::OnFamiliarityButton() {
  Instantiate<FamiliarityRewardWindow>(&Node())->Init(selectedCharaId);
}

void CookingTopController::OnHelpButton() { Util::OpenHelpWindow(Util::HelpType::Cook); }

void CookingTopController::OnBackButton() {
  LeadTo::BackToHouse();
  // Forgets the cookware, so that the next Init does not take it for the one in use.
  DataManager::cookingScreenDisplayInfo().useCooktool = Cooktool::All;
  DataManager::homeScreenDisplayInfo().SetStoryScreenName(StoryScreenName::StorySelect, 0, false);
}

void CookingTopController::OnDebugResultButton(CookResult result) {
  debugResult = result;
  ChooseTab(debugResultButtons, ToInt(result));
}

}  // namespace velumen
