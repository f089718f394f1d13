/*
 * Fades the settings window out around a picture and back in again. Enter and Leave each start a
 * coroutine in the one transition, and do nothing while it still runs, so the two never overlap.
 * Abandon stops it midway.
 */
#include "game/home/display/DisplayPreview.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "game/home/HomeSceneController.h"
#include "game/home/bars/HomeBars.h"
#include "game/resources/characters/PartnerPicture.h"

namespace velumen {
namespace {

const Registered<DisplayPreview> registered;

constexpr float kWindowFade = 0.5f, kBarsFade = 0.25f;

void FadeBars(float alpha) {
  if (const auto home = HomeSceneController::Instance()) home->bars->FadeMainUi(alpha, kBarsFade);
}

}  // namespace

void DisplayPreview::Enter(PartnerArt art) {
  if (transition.IsOver()) transition = Start(Show(std::move(art)));
}

Task DisplayPreview::Show(PartnerArt art) {
  // Input is cut before the wait, so the settings can't be operated while the picture loads.
  winPrefabCanvas->SetInteractable(false);
  picture->Show(std::move(art));
  co_await Until([this] { return picture->IsShown(); });

  FadeBars(0);
  tap_area->SetActive(true);
  co_await FadeTo(winPrefabCanvas, 0, kWindowFade);
  winPrefabCanvas->Node().SetActive(false);
}

void DisplayPreview::Leave() {
  if (transition.IsOver()) transition = Start(Hide());
}

Task DisplayPreview::Hide() {
  FadeBars(1);
  tap_area->SetActive(false);
  winPrefabCanvas->Node().SetActive(true);
  co_await FadeTo(winPrefabCanvas, 1, kWindowFade);
  winPrefabCanvas->SetInteractable(true);
  picture->Clear();
}

void DisplayPreview::Abandon() {
  transition.Stop();
  // The tap area is switched on as the bars fade out and off as they return, so it tells whether
  // they still have to be brought back.
  if (tap_area->IsSwitchedOn()) FadeBars(1);
  picture->Clear();
}

}  // namespace velumen
