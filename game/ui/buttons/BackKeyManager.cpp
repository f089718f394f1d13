/*
 * Turns the back key into a press on whichever registered button a finger could reach at that
 * moment. `BackKeyBinding` enters its button in one of two lists when it starts and takes it out
 * when it is destroyed. On the key, the blocking list is asked first and then the ordinary one,
 * each by a real hit test, so windows need not tell the manager what they cover.
 */
#include "game/ui/buttons/BackKeyManager.h"

#include <algorithm>

#include "engine/controls/Dropdown.h"
#include "engine/device/Device.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Screen.h"
#include "engine/touch/Hits.h"
#include "engine/touch/Input.h"
#include "game/core/start/Environment.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/ButtonUmpire.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen {
namespace {

using PosType = BackKeyManager::PosType;

const Registered<BackKeyBinding, BackKeyShowWindow> registered;

// Within one type the button registered earliest is tried first.
constexpr PosType kButtonsOrder[] = {PosType::OverScene, PosType::OverSceneAndOutside, PosType::Normal,
                                     PosType::Outside};

// The screen point at which a button is tested. The corner is moved in by one unit so that the
// point lies inside the screen.
Vec2 TestPoint(const Object& button, PosType type) {
  if (type == PosType::OverSceneAndOutside) return Service<Screen>().Bounds().min + Vec2{1, 1};
  return ToScreen(button,
                  type == PosType::Outside ? button.place.FromWorld({}) : button.place.Bounds().Centre());
}

}  // namespace

void BackKeyManager::Build() {
  Service<Input>().OnKey.Add(this, [this](Key key) {
    if (key == Key::Back) Back();
  });
}

void BackKeyManager::Back() {
  if (Util::IsDebug()) log::Message("back key");
  // Asked before the ordinary buttons, so an uncovered blocker also keeps the quit question away.
  if (FirstUncovered(nothingHappensButtonsDict)) return;
  const Ref<QxButton> button = FirstUncovered(buttonsDict);
  if (!button) {
    if (!Dropdown::CloseOpenList()) ShowQuitWindow();
    return;
  }
  // A window that is closing already must not be closed once more.
  if (!CanvasGroup::AllowsInteraction(button->Node())) return;
  button->PlayClickSE();
  button->OnClick.Fire();
}

Ref<QxButton> BackKeyManager::FirstUncovered(const Buttons& buttons) {
  if (!ButtonUmpire::IsEnabled()) return nullptr;
  for (const PosType type : kButtonsOrder) {
    for (const Ref<QxButton>& button : buttons[static_cast<int>(type)]) {
      if (CheckRaycast(button, type)) return button;
    }
  }
  return nullptr;
}

bool BackKeyManager::CheckRaycast(const Ref<QxButton>& button, PosType type) {
  if (!button || !button->Node().IsActive()) return false;
  Object& object = button->Node();
  Place& place = object.place;
  const Vec2 point = TestPoint(object, type);
  const Vec2 before = place.Anchored();
  if (type == PosType::Outside || type == PosType::OverSceneAndOutside) {
    // The button's middle in its parent's coordinates, the space in which it is shifted. With an
    // anchor at 10, a middle at 14 and the point at 50, the anchor becomes 46 and the middle lies
    // on the point.
    const Vec2 middle = place.LocalMatrix().Map(place.Bounds().Centre());
    place.SetAnchored(before + FromScreen(*object.Parent(), point) - middle);
  }
  // The topmost hit may be a label or picture, so the search goes on to the nearest object that
  // takes presses.
  const Ref<Object> pressed = NearestWith<PressHandler>(TopHitAt(point));
  // Put back before anything else happens; the move serves the hit test alone.
  place.SetAnchored(before);
  return pressed.OrNull() == &object;
}

void BackKeyManager::ShowQuitWindow() {
  AskOkCancel(Localized(LocalizeKey::QUIT_TEXT),
              {Instance(), [] { Service<Device>().wants_to_quit = true; }});
}

void BackKeyManager::Register(Buttons BackKeyManager::* list, Ref<QxButton> button, PosType type) {
  // Without a manager the call has no effect, so components may come and go while none exists.
  if (const Ref<BackKeyManager> manager = Instance())
    ((*manager).*list)[static_cast<int>(type)].push_back(std::move(button));
}

void BackKeyManager::Remove(Buttons BackKeyManager::* list, const Ref<QxButton>& button, PosType type) {
  const Ref<BackKeyManager> manager = Instance();
  if (!manager) return;
  auto& buttons = ((*manager).*list)[static_cast<int>(type)];
  // Takes out a single entry, and a button that is not listed is no error, as `ClearAllButton` may
  // have emptied the lists before.
  if (const auto found = std::ranges::find(buttons, button); found != buttons.end()) buttons.erase(found);
}

void BackKeyManager::SetBackButton(Ref<QxButton> button, PosType type) {
  Register(&BackKeyManager::buttonsDict, button, type);
}

void BackKeyManager::RemoveBackButton(Ref<QxButton> button, PosType type) {
  Remove(&BackKeyManager::buttonsDict, button, type);
}

void BackKeyManager::SetNothingHappensButton(Ref<QxButton> button, PosType type) {
  Register(&BackKeyManager::nothingHappensButtonsDict, button, type);
}

void BackKeyManager::RemoveNothingHappensButton(Ref<QxButton> button, PosType type) {
  Remove(&BackKeyManager::nothingHappensButtonsDict, button, type);
}

void BackKeyManager::ClearAllButton() {
  if (const Ref<BackKeyManager> manager = Instance())
    manager->buttonsDict = manager->nothingHappensButtonsDict = {};
}

void BackKeyBinding::ReadTemplate(Attributes& attributes) {
  attributes.ReadChoice("posType", posType, {"Normal", "OverScene", "Outside", "OverSceneAndOutside"});
  attributes.Read("nothingHappens", nothingHappens);
}

void BackKeyBinding::OnStart() {
  button = Node().Find<QxButton>();
  // The empty reference also tells `OnDestroy` that nothing was registered.
  if (!button) return log::Error("the back key finds no button on '" + Node().Path() + "'");
  (nothingHappens ? BackKeyManager::SetNothingHappensButton : BackKeyManager::SetBackButton)(button, posType);
}

void BackKeyBinding::OnDestroy() {
  // The removal looks in the list given by the present type and flag, so neither may change after
  // the button is registered.
  if (!button) return;
  (nothingHappens ? BackKeyManager::RemoveNothingHappensButton : BackKeyManager::RemoveBackButton)(button,
                                                                                                   posType);
}

}  // namespace velumen
