/*
 * Fills the two bars from the player's records and controls when they are seen and touched. Build
 * subscribes to two player events: a home answer redraws everything through ShowPlayer, while
 * refreshed params only restart the gauges. The plus buttons ask their gauge whether it is full
 * before a recovery window is made. The last group of methods changes alpha and touches, for the
 * whole node or for one bar.
 */
#include "game/home/bars/HomeBars.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/PlayerEvents.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/home/Features.h"
#include "game/home/HomeDialogs.h"
#include "game/home/HomeSceneController.h"
#include "game/home/bars/HomeScreenButton.h"
#include "game/home/bars/StaminaGauge.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

const Registered<HomeBars> registered;

// The member pointer init picks the window's TP or MP setup. It runs before the caller gets the
// window, so both plus buttons can share this path.
Ref<HomeRecoveryWindow> OfferRecovery(const StaminaGauge& gauge, const char* full_key,
                                      void (HomeRecoveryWindow::*init)()) {
  if (gauge.IsFull()) {
    Show(HomeNotice(Localized(full_key), WinTitleBackColor::pink));
    return nullptr;
  }
  const auto window = Instantiate<HomeRecoveryWindow>(HomeRecoveryWindow::kTemplate,
                                                      HomeSceneController::Instance()->ScreenRect);
  (*window.*init)();
  return window;
}

void SetUsable(CanvasGroup& bar, bool on) {
  bar.SetInteractable(on);
  bar.SetTakesTouches(on);
}

}  // namespace

void HomeBars::Build() {
  Service<PlayerEvents>().OnParamsRefreshed.Add(this, &HomeBars::TPMPGageControl);
  Service<PlayerEvents>().OnHomeAnswer.Add(this, &HomeBars::ShowPlayer);  // it replaces the records
}

// ---- What they show ----

void HomeBars::ShowPlayer() {
  DataManager::my_item().SetManaIshiText(ManaIshiText);
  UpdateEnText();
  DataManager::main_info().SetRankText(RankText, RankExpBar, RankBarPercTExt);
  SetEnabledWizardsHouseButton();
  TPMPGageControl();
}

// Restarting stops a gauge's running count before a new one begins, so repeated calls never leave
// two counts adding points.
void HomeBars::TPMPGageControl() {
  tp->Restart();
  mp->Restart();
}

void HomeBars::UpdateEnText() { DataManager::my_item().SetEnText(EnCountText); }

const std::string& HomeBars::GetTpTimeText() const { return tp->TimeText(); }
const std::string& HomeBars::GetMpTimeText() const { return mp->TimeText(); }

void HomeBars::Push(BarButton pushed) {
  // Button(none) is null and matches no linked button, so pushing none leaves all of them unlit.
  for (const Ref<HomeScreenButton>& button : home_screen_buttons) button->SetPushed(button == Button(pushed));
}

// The enum's value is the index into home_screen_buttons, so the order of both must agree; none is
// caught before the lookup.
Ref<HomeScreenButton> HomeBars::Button(BarButton button) const {
  return button == BarButton::none ? nullptr : home_screen_buttons.at(static_cast<std::size_t>(button));
}

void HomeBars::SetEnabledWizardsHouseButton() {
  Button(BarButton::MagicalHouse)->SetDimmed(!TutorialUtil::CanWizardsHouse());
}

Ref<HomeRecoveryWindow> HomeBars::TPPlusButton() {
  return OfferRecovery(*tp, "HOME_SCENE_TP_MAX_MESSAGE", &HomeRecoveryWindow::TPInit);
}

Ref<HomeRecoveryWindow> HomeBars::MPPlusButton() {
  return OfferRecovery(*mp, "HOME_SCENE_MP_MAX_MESSAGE", &HomeRecoveryWindow::MPInit);
}

// ---- Hiding and locking ----

void HomeBars::FadeMainUi(float alpha, float time) {
  // Not by the alpha that they have: a fade that was just planned has not moved it yet.
  if (std::exchange(wanted_alpha, alpha) == alpha) return;
  // Needed even for a fade to 0, because the bars must be on while they fade; the callback at the
  // end sets the final state.
  Node().SetActive(true);
  // Otherwise the older fade would run on beside the new one, and its end could switch the bars
  // off after a later call asked for them.
  fade.Kill();
  fade = FadeTo(Node().Find<CanvasGroup>(), alpha, time).Then({this, [this, alpha] {
                                                                 Node().SetActive(alpha > 0);
                                                               }});
}

void HomeBars::SetActiveUpUI(bool isActive) {
  upUICanvasGroup->SetAlpha(isActive ? 1 : 0);
  SetUsable(*upUICanvasGroup, isActive);
}

// Touches are chosen apart from visibility: with isHide and isActiveBlockRaycast both true, the
// unseen bar still takes touches, but its buttons do not react.
void HomeBars::SetDownUIHide(bool isHide, bool isActiveBlockRaycast) {
  downUICanvasGroup->SetAlpha(isHide ? 0 : 1);
  downUICanvasGroup->SetInteractable(!isHide);
  downUICanvasGroup->SetTakesTouches(isActiveBlockRaycast);
}

void HomeBars::SetActiveInteractableUpperLowerSideUIs(bool isActive) {
  SetUsable(*upUICanvasGroup, isActive);
  SetUsable(*downUICanvasGroup, isActive);
}

Vec2 HomeBars::GetUpUIAnchoredPos() const { return upUICanvasGroup->Node().place.Anchored(); }
Vec2 HomeBars::GetDownUIAnchoredPos() const { return downUICanvasGroup->Node().place.Anchored(); }

}  // namespace velumen
