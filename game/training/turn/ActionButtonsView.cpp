/*
 * Switches the command buttons of a turn on and off, and greys them to match. `ButtonOf` maps a
 * command to its button, and the methods that take a command go through it. The special button is
 * handed in from outside and may be absent, so they check for null. Availability changes both
 * input and colour, whereas the tutorial's method changes input alone.
 */
#include "game/training/turn/ActionButtonsView.h"

#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/draw/Material.h"
#include "engine/text/Label.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {

namespace {
const Registered<ActionButtonsView> registered;
}

// Walks the whole tree below the object. Giving the colour back sets a label's alpha to 1,
// whatever it was before.
void SetGrey(const Object& object, bool grey) {
  // When colour is given back, an image without a material is passed over, as there is no grey on
  // it to undo.
  if (const Ref<Image> image = object.Find<Image>(); image && (grey || image->SharedMaterial()))
    image->GetMaterial().Set(standard::kGrey, grey ? 1.0f : 0.0f);
  if (const Ref<Label> label = object.Find<Label>()) label->SetAlpha(grey ? 0.6f : 1);
  object.EachChild([grey](const Object& child) { SetGrey(child, grey); });
}

void ActionButtonsView::Show(bool isDisasterAppearing, bool isShowDisasterCancelSetting, bool isAnimate) {
  disasterAppearingButton->Node().SetActive(isDisasterAppearing);
  disasterCancelSettingButton->Node().SetActive(isShowDisasterCancelSetting);
  // The back key is off while the tutorial stands at `flag_ikusei`.
  backKeyButton->Node().SetActive(TutorialUtil::TutorialValue() != TutorialUtil::flag_ikusei);
  TurnPanel::Show(isAnimate);
}

Ref<QxButton> ActionButtonsView::ButtonOf(CommandType command) const {
  switch (command) {
    case CommandType::Commu:
      return commuButton;
    case CommandType::Special:
      return specialButton;
    case CommandType::Rest:
      return restButton;
    case CommandType::See:
      return seeButton;
  }
  return nullptr;
}

void ActionButtonsView::SetAvailable(CommandType command, bool on) {
  SetActionButtonEnabledInTutorial(command, on);
  if (const Ref<QxButton> button = ButtonOf(command)) SetGrey(button->Node(), !on);
}

// Goes through all four commands, not just the listed ones, so that each call replaces the last:
// {Rest} enables Rest and greys the other three.
void ActionButtonsView::SetEnableButton(const std::vector<CommandType>& actions) {
  for (const CommandType command :
       {CommandType::Commu, CommandType::Special, CommandType::Rest, CommandType::See})
    SetAvailable(command, std::ranges::count(actions, command) > 0);
}

void ActionButtonsView::SetActionButtonEnabledInTutorial(CommandType command, bool isEnabled) {
  if (const Ref<QxButton> button = ButtonOf(command)) button->SetEnabled(isEnabled);
}

void ActionButtonsView::SetUnUseItemNum(int num) {
  // The badge disappears at 0, though its text is still written.
  unUseItemNum->SetActive(num != 0);
  unUseItemNum->FindBelow<Label>()->SetText(std::to_string(num));
}

}  // namespace velumen::Ikusei
