#pragma once

#include <string>

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/home/HomeScreens.h"

namespace velumen {

class CanvasGroup;
class HomeRecoveryWindow;
class HomeScreenButton;
class Image;
class Label;
class StaminaGauge;

/// The two bars that lie over all home screens: rank, gauges and purse above, the screens' buttons below.
/// `HomeSceneController::Instance()->bars`.
class HomeBars : public Component {
 public:
  // ---- What they show ----

  /// After a home answer. From then on they follow the player's records by themselves.
  void ShowPlayer();
  void TPMPGageControl();
  void UpdateEnText();
  const std::string& GetTpTimeText() const;
  const std::string& GetMpTimeText() const;

  /// Lights that button, and no other.
  void Push(BarButton pushed);
  Ref<HomeScreenButton> Button(BarButton button) const;
  void SetEnabledWizardsHouseButton();
  /// Blinks on the gacha button while a draw is free.
  Link<CanvasGroup> free_gacha_bikkuri{this, "free_gacha_bikkuri"};

  /// These open the recovery window and give it; none if the gauge is full, which a dialog says.
  Ref<HomeRecoveryWindow> TPPlusButton();
  Ref<HomeRecoveryWindow> MPPlusButton();

  // ---- Hiding and locking ----

  /// At 0 they are switched off.
  void FadeMainUi(float alpha, float time);
  /// An unseen curtain that takes the touches.
  void SetActiveUpUiCurtain(bool isActive) { up_ui_clear_cutain->SetActive(isActive); }
  void SetActiveDownUiCurtain(bool isActive) { down_ui_clear_cutain->SetActive(isActive); }
  void SetActiveUpUI(bool isActive);
  void SetDownUIHide(bool isHide, bool isActiveBlockRaycast);
  /// Off: they are seen, and touches go through them.
  void SetActiveInteractableUpperLowerSideUIs(bool isActive);

  Vec2 GetUpUIAnchoredPos() const;
  Vec2 GetDownUIAnchoredPos() const;

  void Build() override;

 private:
  void Set_TPPlusButton() { TPPlusButton(); }
  void Set_MPPlusButton() { MPPlusButton(); }

  Link<CanvasGroup> upUICanvasGroup{this, "up_ui"};
  Link<CanvasGroup> downUICanvasGroup{this, "down_ui"};
  Link<Object> up_ui_clear_cutain{this, "up_ui_clear_cutain"};
  Link<Object> down_ui_clear_cutain{this, "down_ui_clear_cutain"};
  Links<HomeScreenButton> home_screen_buttons{this, "screenButton"};
  Link<Label> RankText{this, "RankText"};
  Link<Label> RankBarPercTExt{this, "RankBarPercTExt"};
  Link<Image> RankExpBar{this, "RankExpBar"};
  Link<Label> EnCountText{this, "EnCountText"};
  Link<Label> ManaIshiText{this, "ManaIshiText"};
  Link<StaminaGauge> tp{this, "tp"};
  Link<StaminaGauge> mp{this, "mp"};
  Operation tp_plus{this, "TPPlus", &HomeBars::Set_TPPlusButton};
  Operation mp_plus{this, "MPPlus", &HomeBars::Set_MPPlusButton};

  Tween fade;
  float wanted_alpha = 1;
};

}  // namespace velumen
