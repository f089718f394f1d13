/*
 * Shows one spoken line at a time and waits for the player's touches. ShowMessage and Touch meet
 * in `isChatEnd`, while `chatOffFlag` remembers that the player has hidden the box.
 */
#include "game/cooking/meal/CookingChatController.h"

#include "engine/draw/CanvasGroup.h"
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
  TypedTextBox::Build();
  SetPaperAlpha(Util::LoadFloat(PPKeys::STORY_TEXT_BG_CLEAR, 1));
  SetTextSpeed(TextSpeed::SecondsPerCharacter(TextSpeed::Load(/*unset=*/1)));
}

Routine CookingChatController::ShowMessage(CharaId speaker, std::string line) {
  charaName->SetText(WizardName(speaker));
  charaNameParent->SetActive(speaker != CharaId::none);
  voicePlayButton->SetActive(speaker != CharaId::none);
  chatBox->SetText("");
  // Skipped when the box is already in full view, so consecutive lines follow without a fade.
  if (canvasGroup->Alpha() < 1) co_await FadeBox(1);

  const auto touched = [this] { return isChatEnd; };
  isChatEnd = false;
  co_await Type(Util::SelfNameTransForm(line), touched);
  // Cleared again, or the touch that completed the typing would also count as having read the
  // line.
  isChatEnd = false;
  co_await Until(touched);
}

Tween CookingChatController::UnShowChat() {
  // Without this, a later touch would bring back a box that was put away on purpose.
  chatOffFlag = false;
  return FadeBox(0);
}

void CookingChatController::Touch() {
  if (std::exchange(chatOffFlag, false)) {
    FadeBox(1);  // and the line stays to be read
  } else {
    isChatEnd = true;
  }
}

void CookingChatController::ChatOffButton() {
  chatOffFlag = true;
  FadeBox(0);
}

}  // namespace velumen
