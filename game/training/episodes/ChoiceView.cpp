/*
 * Lets the player answer a question with one of up to three buttons. Open lays them out and slides
 * them in, a press is kept in selectNo for the caller to read, and AnimateSelect then lights one
 * button and fades them all out. Both animations share animateSeq, and each completes the one
 * before it first.
 */
#include "game/training/episodes/ChoiceView.h"

#include "engine/Engine.h"
#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "engine/touch/Input.h"

namespace velumen::Ikusei {

namespace {
const Registered<ChoiceView> registered;
}

void ChoiceView::Open(const std::array<std::string, choiceMaxNum>& texts) {
  // A closing that is still running has to finish before the contents are switched on below, or
  // its end would hide the new question.
  animateSeq.Complete();
  selectNo.reset();
  opened_at = Engine::Get().time.game;
  contents->Node().SetActive(true);
  contents->SetInteractable(true);
  const Sequence entrance(this);
  for (int i = 0; i < choiceMaxNum; ++i) {
    const Ref<Object> button = &selectButtons[i]->Node();
    button->SetActive(!texts[i].empty());
    button->FindBelow<Label>()->SetText(texts[i]);
    // AnimateSelect leaves the chosen button enlarged and the buttons faded out, so scale and
    // alpha are set back here.
    button->place.SetScale(1);
    // Buttons 0 and 2 come from the left and stop at -14, button 1 from the right and stops at 14.
    // They start at 0, 0.06 and 0.12 seconds, so the last arrives after 0.36.
    button->place.SetAnchoredX(i % 2 ? 720 : -720);
    selectButtons[i]->SetAlpha(1);
    SetLit(i, false);
    entrance.Insert(0.06f * i, MoveToX(button, i % 2 ? 14 : -14, 0.24f).With(Ease::OutCubic));
  }
  animateSeq = entrance;
}

void ChoiceView::AnimateSelect(int index) {
  animateSeq.Complete();
  contents->SetInteractable(false);
  SetLit(index, true);
  const Sequence leaving =
      Sequence(this).Append(ScaleTo(&selectButtons.at(index)->Node(), {1.3f, 1.3f}, 0.3f));
  for (int i = 0; i < choiceMaxNum; ++i)
    leaving.Insert(0, FadeTo(selectButtons[i], 0, i == index ? 0.3f : 0.1f));
  animateSeq = leaving.Then({this, [this] { contents->Node().SetActive(false); }});
}

void ChoiceView::OnClickSelectButton(int index) {
  if (!selectNo && Service<Input>().HasLookedSince(opened_at)) selectNo = index;
}

void ChoiceView::SetLit(int index, bool lit) {
  const Object& button = selectButtons.at(index)->Node();
  button.Find<Image>()->SetSprite(lit ? "story_choice_lit" : "story_choice");
  button.FindBelow<Label>()->SetColor(StyleColor(lit ? "inkOnAmber" : "cream"));
}

}  // namespace velumen::Ikusei
