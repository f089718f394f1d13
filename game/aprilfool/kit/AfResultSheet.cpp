/*
 * Fills the last screen from an Info and keeps it, since the taps, the motion loop, the run flag
 * and the shared text all read it later; so Open has to come first. Sharing locks the sheet, lets
 * the doll pose, unlocks, and only then takes the picture.
 */
#include "game/aprilfool/kit/AfResultSheet.h"

#include "engine/Engine.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/draw/Renderer.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/core/start/Environment.h"
#include "game/resources/language/Localized.h"
#include "game/ui/share/SharePicture.h"

namespace velumen {
namespace {

const Registered<AfResultSheet> registered;

/// Rather small than broken inside a word.
constexpr int kLongestShrunkLine = 18;

/// Without the row of buttons, and on a tall screen without the empty bands.
Picture WithoutButtons(Picture picture) {
  // A pixel takes four bytes, and the cut goes by whole rows. `first` needs the full height, so it
  // is worked out before the height shrinks: of 1000 rows a tall screen keeps 90 to 819, another 0
  // to 899.
  const bool tall = Util::IsIphoneX();
  const int first = tall ? picture.height * 9 / 100 : 0;
  const std::size_t row = 4 * static_cast<std::size_t>(picture.width);
  picture.height = picture.height * (tall ? 73 : 90) / 100;
  picture.pixels = picture.pixels.substr(first * row, picture.height * row);
  return picture;
}

}  // namespace

void AfResultSheet::Open(Info result) {
  info = std::move(result);
  Node().SetActive(true);
  SetInteractable(true);
  // Open hides the mark of an earlier result, so a caller with a new record calls ShowNewRecord
  // after it.
  ShowNewRecord(false);
  confetti->SetActive(info.motion == "WIN");
  speech->Node().SetActive(!info.line.empty());
  speech->SetSprite(info.shouts ? "bubble_cry" : "bubble_talk");
  line->SetText(info.line);
  line->SetWrap(Utf16Length(info.line) > kLongestShrunkLine);
  puppet->Show(info.chara);
  Start(RepeatMotion());
}

void AfResultSheet::OnStep() { puppet->SetFlag("RUN", info.runs); }

void AfResultSheet::ShowNewRecord(bool on) { new_record->SetActive(on); }

void AfResultSheet::SetInteractable(bool on) { Node().Find<CanvasGroup>()->SetInteractable(on); }

void AfResultSheet::Move() { puppet->Trigger(info.motion, /*gets_up=*/info.runs); }

Routine AfResultSheet::RepeatMotion() {
  Move();
  // With `repeat` at 0 the doll moves once and the routine ends.
  while (info.repeat > 0) {
    co_await RealSeconds(info.repeat);
    Move();
  }
}

void AfResultSheet::TapPuppet() {
  Move();
  AfPlaySe("sd_tap_se");
}

Routine AfResultSheet::TakeAndShare() {
  SetInteractable(false);
  co_await Seconds(*share_wait);
  if (*pose_time > 0) {
    Move();
    co_await Seconds(*pose_time);
  }
  // Before anything that can fail: the screen must never stay locked.
  SetInteractable(true);
  Picture picture = Service<Renderer>().TakePicture();
  SharePicture(crops ? WithoutButtons(std::move(picture)) : std::move(picture),
               info.share_text + "\n" + Localized("APRIL_SHARE_TAGS") + "\n" + Util::StoreURL());
}

}  // namespace velumen
