/*
 * Shows the lesson cards, the forecast for the chosen one and a spoken line. Touching a card that
 * is not chosen only fires OnDetail; the choice itself changes through SetPressedButton. A press
 * on the chosen card makes it the candidate, and the click that follows runs Execute, which fires
 * OnExec.
 */
#include "game/training/lessons/CommuButtonsView.h"

#include "engine/Engine.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "engine/touch/Input.h"
#include "engine/values/Format.h"
#include "game/training/lessons/ParamGauge.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/model/IkuseiTexts.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {

namespace {

const Registered<CommuButtonsView, CommuSelectButton, CommuInfoView, CommuSerifView> registered;

}  // namespace

// ---- A card ----

void CommuSelectButton::Show(ParamType lesson, int level) {
  type = lesson;
  title->SetText(IkuseiUtil::GetParamName(type));
  levelText->SetText(Format("Lv.{0}", level));
}

void CommuSelectButton::SetChosen(bool on) {
  card->SetSprite(IkuseiUtil::LessonPicture(on ? "lesson_card_lit_" : "lesson_card_", type));
  icon->SetSprite(IkuseiUtil::LessonPicture(on ? "icon_lit_" : "icon_", type));
  title->SetColor(StyleColor(on ? "inkOnAmber" : "cream"));
  levelText->SetColor(StyleColor(on ? "wine" : "gold"));
  // The bobbing never ends by itself, so it is stopped before the height is set; otherwise it
  // would go on moving a card no longer chosen.
  bobbing.Kill();
  lift->place.SetScale(on ? 1.1f : 1);
  lift->place.SetAnchoredY(on ? 12 : 0);
  if (!on) return;
  Node().SetSiblingIndex(-1);
  // Relative to the height just set: the card swings between 12 and 17, one second each way.
  bobbing = MoveToY(lift, 5, 1).Relative().With(Ease::Linear).Looping(-1, Loop::ThereAndBack);
}

// ---- The five ----

void CommuButtonsView::Build() {
  for (const ParamType type : IkuseiUtil::ParamTypeList) {
    ButtonOf(type)->OnEnter.Add(this, [this, type] { OnPointerEnterCommuButton(type); });
    ButtonOf(type)->OnClick.Add(this, [this, type] {
      // A click counts only if its press began on the card when it was already chosen, so the
      // touch that chooses a card cannot also start the lesson.
      if (type == candidate) Execute();
    });
  }
}

void CommuButtonsView::Show(const OrderedMap<ParamType, int>& levelDic) {
  candidate = ParamType::None;
  NoteOpened();
  for (const auto& [type, level] : levelDic) ButtonOf(type)->Show(type, level);
  TurnPanel::Show();
}

// Execute compares with this press, so that the one which opened the cards does not count as a
// look at them.
void CommuButtonsView::NoteOpened() { opened_at = Service<Input>().LastPress(); }

void CommuButtonsView::SetPressedButton(ParamType param) {
  pressedButtonType = param;
  // A type outside the list leaves no card lit.
  for (const ParamType type : IkuseiUtil::ParamTypeList) ButtonOf(type)->SetChosen(type == param);
}

void CommuButtonsView::OnPointerEnterCommuButton(ParamType type) {
  if (!CanvasGroup::AllowsInteraction(ButtonOf(type)->Node())) return;
  if (type != pressedButtonType) {
    // Sliding on to another card withdraws a press begun on the chosen one.
    candidate = ParamType::None;
    OnDetail.Fire(type);
  } else if (Service<Input>().WentDown()) {
    candidate = type;
  }
}

void CommuButtonsView::Execute() {
  if (IsShown() && Service<Input>().HasLookedSince(opened_at)) OnExec.Fire(pressedButtonType);
}

// ---- The chosen one ----

void CommuInfoView::Show(const std::string& title, int missProb, const ParamValue& currentParam,
                         const ParamValue& getParam) {
  commuTitle->SetText(title);
  happeningProb->SetText(Format("{0}%", missProb));
  // 39 percent takes the first picture, 40 to 79 the second, and 80 or more the third.
  happeningProbImage->SetSprite(happeningProbSprite.at(missProb < 40 ? 0 : missProb < 80 ? 1 : 2));

  std::vector<ParamChange> changes;
  for (const ParamType type : IkuseiUtil::ParamTypeList) {
    const int now = currentParam.GetVal(type), gain = getParam.GetVal(type);
    // A value of 100 with a gain of 12 is shown as going from 100 to 112; values that do not
    // change take no row.
    if (gain != 0) changes.push_back({type, now, now + gain});
  }
  changes = ByGain(changes);
  for (std::size_t i = 0; i < rows.size(); ++i) {
    // Switched off first, so that rows from a lesson with more changes do not linger.
    rows[i]->Node().SetActive(false);
    if (i < changes.size()) rows[i]->Preview(changes[i]);
  }
  TurnPanel::Show();
}

void CommuSerifView::Show(const std::string& text) {
  serif->SetText(text);
  // An empty text does not open the panel, but does not close an open one either.
  if (!text.empty()) TurnPanel::Show();
}

}  // namespace velumen::Ikusei
