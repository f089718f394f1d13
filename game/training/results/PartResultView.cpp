/*
 * Presents the result of a part and reports the player's choice through onFinish. Initialize
 * supplies the handlers that the buttons call, so it must come before any press. Next reports at
 * once, while Kakusei and Interrupt ask in a dialog first; Hint reports nothing and only calls its
 * handler. Interrupt alone makes the view hide itself, otherwise that is left to the owner.
 */
#include "game/training/results/PartResultView.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/words/Texts.h"
#include "game/resources/language/Localized.h"
#include "game/training/results/diagrams/CharacteristicShelf.h"
#include "game/training/results/diagrams/ParamDiagram.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen::Ikusei {
namespace {

const Registered<PartResultView> registered;

}  // namespace

void PartResultView::Initialize(std::string name, Handlers given) {
  mainCharaName = std::move(name);
  handlers = std::move(given);
}

void PartResultView::Show(const Result& result, Callback<PartResultClickType> finished) {
  // Finishes a fade-out that still runs, so that its last step can't switch the view off after it
  // is shown again.
  hiding.Complete();
  onFinish = std::move(finished);
  Node().SetActive(true);
  canvasGroup->SetInteractable(true);
  canvasGroup->SetAlpha(1);

  characterName->SetText(result.cardName);
  characteristicBonusImage->SetActive(result.characteristicScore != 0);
  // Only the plus has to be added, as a negative number brings its own sign. At 0 the bonus image
  // is switched off.
  characteristicBonusText->SetText((result.characteristicScore > 0 ? "+" : "") +
                                   Util::Get3DigitSring(result.characteristicScore));
  const auto show_score = [this](float score) {
    totalScore->SetText(Util::Get3DigitSring(static_cast<int>(score)));
  };
  // The score includes that of the traits, so a total of 5000 with 800 from traits starts at 4200
  // and counts up to 5000. A negative bonus makes it count down.
  show_score(result.score - result.characteristicScore);
  Count(result.score - result.characteristicScore, result.score, 0.5f, {this, show_score});
  highScoreImage->SetActive(result.isHighScore);
  diagram->Show(result.commuParams);
  diagram->ShowParamPartResultEffect(result.beforeTurnMedalIds, result.currentMedalIds);

  // On the final part only the next button remains, in the middle and labelled OK; it still
  // reports Next.
  if (!result.isFinalPart) return;
  for (const Ref<Object>& button :
       std::initializer_list<Ref<Object>>{hintButton, kakuseiButton, interruptButton})
    button->SetActive(false);
  nextButton->place.SetLocalX(0);
  nextButton->FindBelow<Label>()->SetText("OK");
}

void PartResultView::Hide(Callback<> hidden) {
  hiding.Complete();
  // Blocks the buttons during the fade, so no second choice can be made on a view that is leaving.
  canvasGroup->SetInteractable(false);
  shelf->HideCharacteristicInfo();
  // The view is deactivated before the caller's callback runs, so a callback that shows it again
  // isn't undone.
  hiding =
      FadeTo(canvasGroup, 0, 0.2f).Then({this, [this] { Node().SetActive(false); }}).Then(std::move(hidden));
}

void PartResultView::ShowEndReleaseResinWin(Callback<> onClickOk) {
  ErrorWinInfo notice =
      OkNotice(Localized("IKUSEI_VIEW_PART_RESULT_VIEW_RELEASE_RESIN_TEXT"), std::move(onClickOk));
  notice.WinTitleColor = WinTitleBackColor::blue;
  ErrorManager::Instance()->InstanceWindow(notice);
}

void PartResultView::AddCharacteristic(CharacteristicId id) { shelf->AddCharacteristic(id); }
void PartResultView::DeleteCharacteristic(CharacteristicId id) { shelf->DeleteCharacteristic(id); }
void PartResultView::ShowPartResultDiagramMask() { diagram->SetMask(true); }
void PartResultView::HidePartResultDiagramMask() { diagram->SetMask(false); }

void PartResultView::SetActiveTutorialWhiteImage(int idx, bool isActive) {
  // An index outside the list is ignored.
  if (idx >= 0 && idx < std::ssize(tutorialWhiteImage)) tutorialWhiteImage[idx]->SetActive(isActive);
}

void PartResultView::OnClickNext() {
  handlers.onClickPartResultButton();
  onFinish(PartResultClickType::Next);
}

void PartResultView::OnClickKakusei() {
  handlers.onClickPartResultButton();
  // Refusing has an empty callback: nothing is reported, and the view waits for another press.
  AskOkCancel(Localized("IKUSEI_VIEW_PART_RESULT_VIEW_KAKUSEI_TEXT", mainCharaName),
              {this, [this] { onFinish(PartResultClickType::Kakusei); }}, {},
              Localized("IKUSEI_VIEW_PART_RESULT_VIEW_KAKUSEI_TITLE"));
}

void PartResultView::OnClickInterrupt() {
  handlers.onClickPartResultButton();
  handlers.playInterruptionVoice();
  // Passed to Hide, so Interrupt is reported only once the view has faded out, whereas Kakusei is
  // reported while it is still up.
  const Callback<> leave{this, [this] { onFinish(PartResultClickType::Interrupt); }};
  AskOkCancel(Localized("IKUSEI_VIEW_PART_RESULT_VIEW_INTERRUPT_GROW_TEXT"),
              {this, [this, leave] { Hide(leave); }}, {},
              Localized("IKUSEI_VIEW_PART_RESULT_VIEW_INTERRUPT_GROW_TITLE"));
}

void PartResultView::OnClickHint() {
  handlers.onClickPartResultButton();
  handlers.showHintWindow();
  shelf->HideCharacteristicInfo();
}

}  // namespace velumen::Ikusei
