/*
 * Joins a place's button, panel and cut-in to the training view and runs its command. openPanel is
 * the state they share: OpenTerminal sets it, HideTerminal empties it, and Command and
 * OpenActionSelect act by it. Taps on the place's button, the back button and Command count only
 * while IsChoosing holds.
 */
#include "game/training/places/kit/PlacePresenter.h"

#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/results/ResultBonus.h"
#include "game/training/results/ScenarioResultView.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {

Ref<PlaceButton> PlacePresenterBase::AddButton(std::string_view name, Callback<> onClick) {
  const auto made = placeButton = Instantiate<PlaceButton>(name, view->actionButtons->specialSlot);
  // Kept without the sound and the check, for OpenActionSelect, which is no tap.
  openPlace = onClick;
  view->actionButtons->SetSpecialButton(made->button);
  made->button->OnClick.Add(this, [this, onClick] {
    if (!IsChoosing()) return;
    IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCommand);
    onClick();
  });
  return made;
}

Ref<PlacePanel> PlacePresenterBase::AddPanel(std::string_view name) {
  const auto made = Instantiate<PlacePanel>(name, &view->basicInfo->Node());
  made->Node().SetSiblingIndex(0);
  made->backButton->OnClick.Add(this, [this] { CloseTerminal(); });
  return made;
}

Ref<PlaceCutIn> PlacePresenterBase::AddCutIn(std::string_view name) {
  return Instantiate<PlaceCutIn>(name, &view->cutIn->Node());
}

// ---- The panel ----

void PlacePresenterBase::OpenTerminal(const Ref<PlacePanel>& panel) {
  // Another panel is only hidden, not closed through HideTerminal, as the character has to keep
  // making room.
  if (openPanel && openPanel != panel) openPanel->Hide();
  openPanel = panel;
  view->ClearBottomArea();
  view->live2dCharacter->MakeRoomForPanel(true);
  ChangeTerminalAreaSpecialCommand(true);
  panel->Open();
}

void PlacePresenterBase::HideTerminal() {
  if (!openPanel) return;
  // openPanel is already empty when Hide runs.
  std::exchange(openPanel, nullptr)->Hide();
  view->live2dCharacter->MakeRoomForPanel(false);
  ChangeTerminalAreaSpecialCommand(false);
}

void PlacePresenterBase::CloseTerminal() {
  if (!IsChoosing()) return;
  HideTerminal();
  ClearMessage();
  ShowMainCharacter();
  ShowActionButtons();
}

// ---- The command ----

void PlacePresenterBase::Command(const std::function<Display()>& rule, Panel panel, float pause) {
  if (!IsChoosing()) return;
  if (openPanel) {
    IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCommand);
    // Deaf while the command runs; PlacePanel::Open lets touches in again.
    openPanel->SetTakesTouches(false);
  }
  ExecCommand(rule, pause);
  if (panel == Panel::Waits) return;
  // Next is asked after ExecCommand, so that it tells where the command has led. A panel that
  // Stays is kept only if another choice follows on the way.
  if (panel == Panel::Closes || Flow().Next() != ComebackTimingType::OnTheWayActionSelect) HideTerminal();
}

void PlacePresenterBase::OpenActionSelect() { openPanel ? openPlace() : ShowActionButtons(); }

void PlacePresenterBase::OnChangeBottomArea(BottomAreaType type) {
  if (type != BottomAreaType::ActionButtons) return;
  // Comes first, as a place may disable its button here, and a disabled one must not look ready.
  RefreshPlace();
  if (placeButton && !placeButton->button->IsEnabled()) placeButton->SetReady(false);  // this turn forbids it
}

ResultBonus& PlacePresenterBase::Bonus() {
  if (!resultBonus) {
    resultBonus = Instantiate<ResultBonus>(view->scenarioResult->GetInfoTransform());
    resultBonus->Initialize();
  }
  return *resultBonus;
}

}  // namespace velumen::Ikusei
