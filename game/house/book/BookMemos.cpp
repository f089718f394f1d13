/*
 * Runs the notes in the book: the sticky note that uncovers a text, the dialog that says what a
 * text still needs, and the enlarged small note. Each gets its text id through `Init`. The two
 * windows fill themselves and open at once, while the sticky note waits for a tap, asks the
 * server, and reports through its callback.
 */
#include "game/house/book/BookMemos.h"

#include <algorithm>

#include "engine/animation/EffectAnimator.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/core/endpoints/HouseEndpoints.h"
#include "game/core/requests/Posted.h"
#include "game/house/book/BookRules.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/TouchBlock.h"

namespace velumen {
namespace {

const Registered<BookMemoCanOpenController> registered_note;
const Registered<BookOpenConfirmWindow> registered_condition;
const Registered<BookLargeMemoController> registered_large;

}  // namespace

void BookMemoCanOpenController::Init(BookTextId text, Callback<> opened) {
  saveTextId = text;
  openCallback = std::move(opened);
}

void BookMemoCanOpenController::OnTap() {
  if (!is_torn) Start(Open());
}

Task BookMemoCanOpenController::Open() {
  // Held until the routine ends, so no second tap can send the request again while the first is
  // under way.
  const TouchBlock block;
  if (!co_await Posted(OpenSageBookTextApi(saveTextId))) co_return;
  // Set only once the server has agreed: after a failure the note stays and can be tapped again.
  // From here on it keeps taps out during the 1.5 seconds that the note still exists.
  is_torn = true;
  Node().Add<CanvasGroup>()->SetTakesTouches(false);  // what it covered can be read while it flutters down
  Node().Find<EffectAnimator>()->SetTrigger("is_tap");
  AudioManager::Instance()->PlaySe("stickynote_tap_se");
  openCallback();
  Node().Destroy(1.5f);
}

void BookOpenConfirmWindow::Init(BookTextId text) {
  const BookCondition needed = ConditionOf(text);
  condition->SetText(needed.condition);
  status->SetText(needed.status);
  // One line break means two lines, which need no extra height. Four lines have three breaks, so
  // two are beyond, and the frame grows by 2 × 26.63 = 53.26 with the default setting. A single
  // line gives -1 and must not shrink it.
  const auto lines_beyond_two = std::ranges::count(needed.status, '\n') - 1;
  if (lines_beyond_two > 0)
    frame->place.SetHeight(frame->place.Size().y + *plusWindowSize * static_cast<float>(lines_beyond_two));
  Present();
}

void BookLargeMemoController::Init(BookTextId text) {
  // A text without a note gives an empty one, so the fields are still overwritten.
  const BookNote note = NoteOf(text).value_or(BookNote{});
  ShowPicture(paper->Find<Image>(), Format("notebook_memo_large_{0}", note.picture));
  paper->place.SetAngle(note.tilt);
  names->SetText(note.names);
  body->SetText(note.body);
  Present();
}

}  // namespace velumen
