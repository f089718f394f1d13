#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/home/HomeGameScreen.h"

namespace velumen {

class CanvasGroup;
class HomeBadges;
class HomeBannerController;
class HomeEntryChain;
class HomeEventStart;
class HomePartner;
class HomeShortcuts;
class HomeTutorials;
class RankPackOffer;

/// The screen "Home": the partner, and round him the ways into everything else. It opens, closes and hides;
/// all the rest is done by its parts. `HomeSceneController::Instance()->home_screen`.
class HomeMainGameScreen : public HomeGameScreen {
 public:
  void InitScreen() override;
  void OpenScreen(Callback<> shown) override;
  void CloseScreen(Callback<> hidden) override;
  void ResetScreen() override;

  /// Off while a window covers the screen: buttons, partner's bubbles and the background.
  void SetHomeUiActive(bool active);
  /// Keeps touches off the upper buttons while the news shows a page.
  void SetUpUICurtain(bool active) { up_ui_curtain->SetActive(active); }

  /// For testers, who want to see the partner alone. Two quick taps bring everything back.
  void HideAllUi();
  void ShowAllUi();

  Ref<HomePartner> partner;
  Ref<HomeShortcuts> shortcuts;
  Ref<HomeBadges> badges;
  Ref<HomeTutorials> tutorials;
  Ref<RankPackOffer> rank_pack;
  Ref<HomeEntryChain> entry_chain;
  Link<HomeEventStart> homeEventStart{this, "eventButton"};
  Link<HomeBannerController> banner_controller{this, "banners"};
  /// All buttons but the one for the partner's size, which fades them.
  Link<CanvasGroup> fade_ui_canvas_group{this, "fade_ui"};
  /// Over the bars.
  Link<Object> winParent{this, "winParent"};

  void Build() override;

 private:
  Task Open(Callback<> shown);
  void Opened();
  void PutColumns(float outwards);
  void SlideColumns(float outwards);
  void FadeAllUi(bool shown);
  void CharacterOtherTap();
  void OpenChangeHomeKyara();
  void ExpandHomeKyara();

  Link<Object> partner_place{this, "partnerPlace"};
  Link<Object> ui{this, "ui"};
  Link<Object> left_ui{this, "left_ui"};
  Link<Object> right_ui{this, "right_ui"};
  Link<Object> expand_button{this, "expandButton"};
  Link<Object> up_ui_curtain{this, "up_ui_curtain"};
  Link<Object> otherTapArea{this, "otherTapArea"};
  Operation other_tap{this, "CharacterOtherTap", &HomeMainGameScreen::CharacterOtherTap};
  Operation change_partner{this, "OpenChangeHomeKyara", &HomeMainGameScreen::OpenChangeHomeKyara};
  Operation expand{this, "ExpandHomeKyara", &HomeMainGameScreen::ExpandHomeKyara};

  Tween fade_ui_seq;
  Tween first_tap;  ///< runs for as long as a second tap would bring the buttons back
};

}  // namespace velumen
