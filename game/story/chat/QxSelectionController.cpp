/*
 * Puts up to three answers on the screen and stores the result in the reader's ConditionParamDict.
 * Ask shows the options, then waits until SelectButton clears selectFlag or the story is skipped.
 * SelectButton is reached by a tap through TapButton or by auto mode's random pick. After a skip
 * without an answer select_num is empty, and nothing is stored or logged.
 */
#include "game/story/chat/QxSelectionController.h"

#include <cmath>

#include "engine/Engine.h"
#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "engine/touch/Input.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/words/PlayerWords.h"
#include "game/story/StoryCommands.h"
#include "game/story/chat/StoryLogWindow.h"
#include "game/story/chat/StoryReader.h"

namespace velumen {
namespace {

const Registered<QxSelectionController> registered;

constexpr float AUTO_SELECT_WAIT_TIME = 1;
constexpr float kOptionFade = 0.2f, kOptionsClosing = 0.3f, kChosenScale = 1.3f, kRodTravel = 80;

}  // namespace

Routine QxSelectionController::PlayWaitCommand(StoryCommand command) {
  if (const auto* show = command.As<SelectionCommandType::Show>()) {
    co_await Ask({show->paramName, {show->message1, show->message2, show->message3}});
  } else if (const auto* bet = command.As<SelectionCommandType::Probability>()) {
    co_await Ask({bet->paramName,
                  {bet->message1, bet->message2, bet->message3},
                  {{bet->prob1, bet->prob2, bet->prob3}}});
  } else {
    command.LogUnregistered();
  }
  co_await NextFrame();
}

Routine QxSelectionController::Ask(Question question) {
  std::vector<int> shown;
  for (int i = 0; i < std::ssize(options); ++i) {
    if (question.messages[i].empty()) continue;
    // The finished text is written back, so the backlog later shows the same words as the option.
    ShowOption(i, question.messages[i] = Util::SelfNameTransForm(question.messages[i]));
    // Keeps the original index: with only the first and third message filled, shown is {0, 2} and
    // auto mode picks number 1 or 3.
    shown.push_back(i);
  }
  if (shown.empty()) co_return;  // nobody could answer

  selectFlag = true;
  asked_at = Engine::Get().time.game;
  select_num.reset();
  const auto is_over = [this] { return !selectFlag || reader->skip_flag; };
  // A question with chances is left to the player even in auto mode.
  if (!question.chances && StoryReader::IsAuto() && Util::LoadInt(PPKeys::STORY_AUTO_SELECT, 1) == 1) {
    // FirstOf gives the place of what ended first, so 1 means that the second ran out before an
    // answer or a skip.
    const bool is_due = co_await FirstOf(Until(is_over), Seconds(AUTO_SELECT_WAIT_TIME)) == 1;
    // Auto mode may have been switched off during that second; the choice is then the player's.
    if (is_due && StoryReader::IsAuto()) SelectButton(random.Pick(shown) + 1);
  }
  co_await Until(is_over);
  // A skip leaves the flag set. Clearing it makes SelectButton refuse taps while the options fade.
  selectFlag = false;

  if (select_num) {
    const int chosen = *select_num;
    // Without chances the index from 0 is stored, so the second answer gives 1. With them it is 1
    // or 0: a chance of 30.7 is cut to 30, so a draw of 29 wins and one of 30 loses.
    reader->ConditionParamDict[question.param_name] =
        question.chances ? random.Range(0, 100) < std::trunc((*question.chances)[chosen]) : chosen;
    backlog->AddLog({.text = question.messages[chosen], .is_selection = true});
    ScaleTo(&options[chosen]->Node(), {kChosenScale, kChosenScale}, kOptionsClosing);
  }
  for (const auto& option : options) FadeTo(option, 0, kOptionFade);
  co_await Seconds(kOptionsClosing);
  for (const auto& option : options) option->Node().SetActive(false);
  reader->TouchScreen();
}

void QxSelectionController::ShowOption(int index, const std::string& message) {
  const Ref<Object> option = &options[index]->Node();
  KillTweens(option);
  option->SetActive(true);
  // An option chosen earlier was left at scale 1.3.
  option->place.SetScale(1);
  option->FindBelow<Label>()->SetText(message);
  Light(index, false);
  options[index]->SetAlpha(0);
  FadeTo(options[index], 1, kOptionFade);
  for (const Ref<Object>& piece : option->Children()) {
    // Finished rather than killed, because the position read next is taken as the resting place.
    // Read in mid-slide, it would shift the piece for good.
    CompleteTweens(piece);
    const float rest = piece->place.Anchored().x;
    // Each piece comes in from its own side: one resting at -120 starts at -200, one at 120 starts
    // at 200.
    piece->place.SetAnchoredX(rest + std::copysign(kRodTravel, rest));
    MoveToX(piece, rest, kOptionFade);
  }
}

void QxSelectionController::Light(int index, bool on) {
  const Ref<Object> paper = options[index]->Node().Child("paper");
  paper->Find<Image>()->SetSprite(selection_back_spr.at(on));
  paper->FindBelow<Label>()->SetColor(on ? *chosen_ink : *ink);
}

void QxSelectionController::TapButton(int number) {
  if (Service<Input>().HasLookedSince(asked_at)) SelectButton(number);
}

void QxSelectionController::SelectButton(int number) {
  // The first answer wins; a second tap finds the flag cleared and changes nothing.
  if (!std::exchange(selectFlag, false)) return;
  select_num = number - 1;
  Light(*select_num, true);
}

}  // namespace velumen
