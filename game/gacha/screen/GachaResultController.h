/*
 * Declares the window that shows drawn cards and offers another draw. Its owner creates it and
 * calls Init once, while GachaInfo still holds the result; from then on it is driven by its
 * buttons and by shop events. The links name objects of the scene, so those strings must match the
 * names used there.
 */
#pragma once

#include "game/data/Ids.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class GachaButton;
class Grid;
class Image;
class Label;
class OmikujiController;
struct DrawButton;

/// The cards of the last draw, and the button to draw again. The first draw is kept or redone here.
class GachaResultController : public QxWindow {
 public:
  void Init();

 private:
  void ShowCards();
  void Arrange(const DrawButton& button);
  // Also runs after Init, whenever the shop's offers change.
  void ShowHeld(ItemID item);
  void ShowBonus();
  void OKButton();
  void OpenGachaTutorial();

  Link<Image> Bg{this, "sky"};
  Link<Object> resultTitleImage{this, "titlePlate"};
  Link<Object> panel{this, "panel"};
  Link<Grid> gridLayoutGroup{this, "cards"};
  Link<Object> stepInfoRect{this, "step"};
  Link<Label> stepInfoText{this, "stepText"};
  Link<Object> gachaButtonParentRect{this, "buttons"};
  Link<GachaButton> RetryButton{this, "again"};
  Link<Object> costCount_parent{this, "held"};
  Link<Label> costCountText{this, "heldName"};
  Link<Label> costCountText_item{this, "heldCount"};
  Link<Label> costCountText_paid{this, "heldPaid"};
  Link<Object> rewardCountObj{this, "bonus"};
  Link<Image> rewardItemIcon{this, "bonusIcon"};
  Link<Label> rewardItemCount{this, "bonusCount"};
  Link<Label> myItemCountText{this, "bonusHeld"};
  Link<Object> tutorialNoTapArea{this, "overBars"};
  Link<Object> tutorialGachaText{this, "tutorialText"};
  Link<OmikujiController> omikujiController{this, "fortune"};
  // Its first picture replaces the one in Bg when an SSR was drawn, so the list must not be empty.
  PictureList SSR_BG{this, "ssrSky"};
  Operation ok{this, "OKButton", &GachaResultController::OKButton};
};

}  // namespace velumen
