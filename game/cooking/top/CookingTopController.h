/*
 * Declares the kitchen's controller, with its links to objects of the scene and the operations
 * that its buttons call. The owner adds its listener to OnEaten, waits for Init and then calls
 * Announce, as a waiting dish can lead to that event. Guest and cookware are kept here and the
 * ingredients in the box, so changes of guest have to pass through SetCharacter to keep the two in
 * step.
 */
#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/cooking/rules/RecipeFilter.h"
#include "game/data/player/cooking/Meal.h"

namespace velumen {

class CanvasGroup;
class CharacterSelectWindow;
class Image;
class IngredientBox;
class Label;
class QxMiniKyara;
class QxTabButton;

/// The kitchen: the player chooses guest, cookware and ingredients, and lights the fire.
class CookingTopController : public Component {
 public:
  /// A dish has been served, or eaten by the player.
  Event<const Meal&> OnEaten;

  void Build() override;
  /// It is over when the guest stands there.
  Task Init();
  /// What the server has to announce, and then the dish that waits, if one does.
  Task Announce();

 private:
  // Reads the state from the list itself, so there is no separate flag that could disagree with
  // what is shown.
  void OnChangeCookwareButton() { ActiveCookwareButton(!cookTool->IsSwitchedOn()); }
  void ActiveCookwareButton(bool open);
  void OnChangeCookware(Cooktool tool);

  void OnCharacterSelectButton();
  // Sets and saves the guest at once, though the figure appears later, when ShowCharacter has
  // loaded it.
  void SetCharacter(CharaId chara);
  Task ShowCharacter();
  void OnCharaSerifu();

  void OnRecipeButton();
  // Can change cookware and guest as well as the ingredients.
  void MakeRecipe(RecipeKey recipe);
  void StartCookingButton();
  Task Cook();
  // Reached from Cook after a new dish and from Announce for one that was waiting; both rely on
  // the server's data being up to date.
  void OpenCookingResultWindow();

  void OnFamiliarityButton();
  void OnHelpButton();
  void OnBackButton();
  void OnDebugResultButton(CookResult result);

  // The first is opened by Init, the second by MakeRecipe and the third when the box reports that
  // an ingredient's details were closed.
  void OpenTutorial1();
  void OpenTutorial2();
  void OpenTutorial3();

  Link<Image> backGround{this, "backGround"};
  Link<Object> circle{this, "circle"}, cookwareButton{this, "cookwareButton"}, cookTool{this, "cookTool"};
  Link<CanvasGroup> mahoujinImg{this, "mahoujinImg"};
  // Indexed by the cookware's number less one, as are the tabs and their level labels, so the
  // three must list the cookwares in the same order.
  Links<Object> cookwareOnFire{this, "cookwareOnFire"};
  Links<QxTabButton> cookToolTab{this, "cookToolTab"}, debugResultButtons{this, "debugResult"};
  Links<Label> cookToolTabLevel{this, "cookToolTabLevel"};
  Link<Label> cookToolLevel{this, "cookToolLevel"};
  Link<Image> cookToolIcon{this, "cookToolIcon"}, exp_bar{this, "exp/fill"}, gaugeImage{this, "love/fill"};
  Link<CanvasGroup> miniStand{this, "miniStand"}, serifuCanvasGroup{this, "serifu"};
  Link<Object> hungryIconImage{this, "hungryIconImage"}, debugResultButtonObj{this, "debugResults"};
  Link<Label> guestName{this, "guestName"}, familiarityLevelText{this, "familiarityLevelText"};
  Link<Label> charaNameText{this, "charaNameText"}, serifuText{this, "serifuText"};
  Link<Object> recipeButton{this, "recipeButton"}, startCookingButton{this, "startCookingButton"},
      startMask{this, "startMask"};
  TemplateLink setEffect{this, "setEffect"};

  Operation change_cookware_button{this, "OnChangeCookwareButton",
                                   &CookingTopController::OnChangeCookwareButton};
  Operation change_cookware{this, "OnChangeCookware", &CookingTopController::OnChangeCookware};
  Operation character_select{this, "OnCharacterSelectButton", &CookingTopController::OnCharacterSelectButton};
  Operation chara_serifu{this, "OnCharaSerifu", &CookingTopController::OnCharaSerifu};
  Operation recipes{this, "OnRecipeButton", &CookingTopController::OnRecipeButton};
  Operation start_cooking{this, "StartCookingButton", &CookingTopController::StartCookingButton};
  Operation familiarity{this, "OnFamiliarityButton", &CookingTopController::OnFamiliarityButton};
  Operation help{this, "OnHelpButton", &CookingTopController::OnHelpButton};
  Operation back{this, "OnBackButton", &CookingTopController::OnBackButton};
  Operation debug_result{this, "OnDebugResultButton", &CookingTopController::OnDebugResultButton};

  Ref<IngredientBox> box;  ///< on the same object
  CharaId selectedCharaId{};
  Cooktool saveCooktool = Cooktool::All;
  CookResult debugResult = CookResult::None;  ///< takes the place of the mini game's
  // Tested before use, as the guest can also change through a recipe, with no such window open.
  Ref<CharacterSelectWindow> openedWindow;
  Ref<QxMiniKyara> miniChara;
  // A new guest stops the first and starts it anew, whereas the second has to be over before
  // cooking can start again.
  Running showing_character, cooking;
};

}  // namespace velumen
