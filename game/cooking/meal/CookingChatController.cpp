#include "game/cooking/meal/CookingChatController.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/cooking/common/CookingLook.h"
#include "game/core/preferences/TextSpeed.h"
#include "game/core/words/PlayerWords.h"

namespace velumen {
namespace {

const Registered<CookingChatController> registered;

}  // namespace

void CookingChatController::Build() {
  chatBackImg->SetAlpha(Util::LoadFloat(PPKeys::STORY_TEXT_BG_CLEAR, 1));
}

Routine CookingChatController::ShowMessage(CharaId speaker, std::string line) {
  const float delay = TextSpeed::SecondsPerCharacter(TextSpeed::Load(/*unset=*/1));
  charaName->SetText(WizardName(speaker));
  charaNameParent->SetActive(speaker != CharaId::none);
  voicePlayButton->SetActive(speaker != CharaId::none);
  sentenceEnd->Node().SetActive(false);
  chatBox->SetText(Util::SelfNameTransForm(line));
  chatBox->SetShownCharacters(0);
  if (canvasGroup->Alpha() < 1) co_await FadeChat(1);

  isChatEnd = false;
  const auto touched = [this] { return isChatEnd; };
  for (int count = 1; count < chatBox->CharacterCount() && delay > 0 && !isChatEnd; ++count) {
    chatBox->SetShownCharacters(count);
    co_await FirstOf(Seconds(delay), Until(touched));
  }
  chatBox->SetShownCharacters(Label::kAllCharacters);

  isChatEnd = false;
  KillTweens(sentenceEnd);
  sentenceEnd->SetAlpha(1);
  sentenceEnd->Node().SetActive(true);
  FadeTo(sentenceEnd, 0, 0.55f).With(Ease::InQuad).Looping(-1, Loop::ThereAndBack);
  co_await Until(touched);
}

Tween CookingChatController::UnShowChat() {
  chatOffFlag = false;
  return FadeChat(0);
}

void CookingChatController::Touch() {
  if (std::exchange(chatOffFlag, false)) FadeChat(1);
  isChatEnd = true;
}

Tween CookingChatController::FadeChat(float alpha) {
  KillTweens(canvasGroup);
  canvasGroup->SetTakesTouches(alpha > 0);
  return FadeTo(canvasGroup, alpha, 0.3f);
}

void CookingChatController::ChatOffButton() {
  chatOffFlag = true;
  FadeChat(0);
}

}  // namespace velumen
