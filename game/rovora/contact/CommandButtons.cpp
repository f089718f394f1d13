/*
 * Carries out the look and taps of the command tags on the contact screen. The base class keeps
 * one state, normal, chosen or not available, and SetLook turns it into colours, hit areas and
 * movement. A tap on a normal tag reaches Select, which chooses it and fires OnSelectCommand; a
 * tap on a chosen tag reaches Do, which fires OnDoCommand and leaves the sending to the listener.
 * The two derived tags work out their availability from the numbers they are given and write the
 * cost, or what stands in the way, into the note.
 */
#include "game/rovora/contact/CommandButtons.h"

#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "game/core/words/Countdowns.h"
#include "game/data/RewardDisplay.h"
#include "game/data/tables/events/RovoraGlobalTable.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/rovora/beast/BeastContactEndpoints.h"

namespace velumen {
namespace {

const Registered<ContactCommandButton> contact_button;
const Registered<FeedingCommandButton> feeding_button;

}  // namespace

void CommandButtonBase::SetCommand(const RovoraBeastInteractionCommandInfo& info) {
  command = info;
  _commandText->SetText(info.command_name);
}

void CommandButtonBase::SetActiveDoCommandButton(bool isActive) {
  if (look != Look::NonAvailable) SetLook(isActive ? Look::Chosen : Look::Normal);
}

// Acts only when availability really changes, so a redraw with true leaves a chosen tag chosen,
// while false also takes the choice away.
void CommandButtonBase::SetAvailable(bool available) {
  if (available != (look != Look::NonAvailable)) SetLook(available ? Look::Normal : Look::NonAvailable);
}

void CommandButtonBase::SetLook(Look to) {
  struct Colors {
    const char *paper, *name, *note;
  };
  // Indexed by the value of Look, so the rows must stay in the order Normal, Chosen, NonAvailable.
  constexpr Colors kLooks[] = {{"tower_tag_plain", "cream", "gold"},
                               {"tower_tag_chosen", "inkOnAmber", "wine"},
                               {"tower_tag_off", "ink", "ink"}};
  // A new tag already counts as Normal, so setting Normal on it first does nothing here; its
  // layout has to look normal from the start.
  if (std::exchange(look, to) == to) return;
  const Colors& colors = kLooks[static_cast<int>(to)];
  tag->SetSprite(colors.paper);
  _commandText->SetColor(StyleColor(colors.name));
  note->SetColor(StyleColor(colors.note));
  thing->SetAlpha(to == Look::NonAvailable ? 0.35f : 1);
  _selectCommandButton->SetActive(to == Look::Normal);
  _doCommandButton->SetActive(IsChosen());
  _tapToGoImage->SetActive(IsChosen());
  glow->SetActive(IsChosen());

  const Ref<Object> paper = &tag->Node();
  // Both tweens must be stopped before scale and position are put back, or a running one would
  // move the paper again.
  _buttonPressedSequence.Kill();
  _highlightSequence.Kill();
  paper->place.SetScale(1);
  paper->place.SetAnchored({});
  if (!IsChosen()) return;
  _buttonPressedSequence =
      ScaleTo(paper, {1.05f, 1.05f}, 0.05f).Then({this, [this, paper] {
                                                    // The bob begins once the paper has grown to 1.05,
                                                    // and takes 1.2 seconds a round: 0.4 to height 10
                                                    // and 0.8 back. It is kept in a member so that the
                                                    // next change of look can end it.
                                                    _highlightSequence = Sequence(this)
                                                                             .Append(MoveToY(paper, 10, 0.4f))
                                                                             .Append(MoveToY(paper, 0, 0.8f))
                                                                             .Looping(-1);
                                                  }});
}

void CommandButtonBase::Select() {
  AudioManager::Instance()->PlaySe("rovora_fureai_command_tap_se");
  SetActiveDoCommandButton(true);
  OnSelectCommand.Fire();
}

void CommandButtonBase::Do() {
  AudioManager::Instance()->PlaySe("rovora_fureai_command_select_se");
  OnDoCommand.Fire();
}

void ContactCommandButton::Show(int contact_points, int sympathy_level) {
  // The lock goes before the price: with key level 3 and trust 2 the note names level 3, however
  // many points there are. Reaching the level exactly opens it, and points equal to the cost are
  // enough.
  const bool is_locked = sympathy_level < command.key_level;
  SetAvailable(!is_locked && contact_points >= command.cost_point);
  note->SetText(is_locked ? Localized("CONTACT_LOCKED", command.key_level)
                          : Localized("CONTACT_COST", command.cost_point));
}

void FeedingCommandButton::SetFoodItemInfo(ItemID food) {
  FoodItemId = food;
  if (food != kNoFood) ShowPicture(_costIconImage, DataManager::GetItemSpriteFileName(food));
  DisplayLabel();
}

void FeedingCommandButton::UpdateSatietyDegreeGauge(int satietyDegree) {
  const int most = DataManager::rovora_global_table().GetSatietyDegreeMax();
  // The gauge shows the appetite that is left, not what has been eaten. With a maximum of 5 and a
  // degree of 2, 3 feedings remain and the fill is 0.6. A degree above the maximum counts as full,
  // and so does a maximum of 0, which also must not be divided by.
  const int left = std::max(most - satietyDegree, 0);
  is_full = left == 0;
  SetAvailable(!is_full);
  _satietyDegreeGaugeParent->SetActive(!is_full);
  _satietyDegreeGaugeImage->SetFillAmount(most > 0 ? static_cast<float>(left) / static_cast<float>(most) : 0);
  _remainFeedingCountText->SetText(std::to_string(left));
  ResetSatietyDegreeButton->SetActive(is_full);
  DisplayLabel();
}

void FeedingCommandButton::SetRecoveryTimeCountdown(TimeSpan left) {
  time_left = std::max(left, TimeSpan{});
  DisplayLabel();
}

void FeedingCommandButton::DisplayLabel() {
  _costIconImage->Node().SetActive(!is_full && FoodItemId != kNoFood);
  // Being full outranks a missing food, since the wait matters first. Three setters end here
  // because the note depends on is_full, FoodItemId and time_left together.
  if (is_full) {
    note->SetText(countdown::WithinDay(time_left));
  } else if (FoodItemId == kNoFood) {
    note->SetText(Localized("CONTACT_NO_FOOD"));
  } else {
    // The blank leaves room for the food's picture.
    note->SetText(Format("　 -{0}", DataManager::rovora_global_table().GetUseFoodItemCount()));
  }
}

}  // namespace velumen
