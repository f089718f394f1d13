#include "game/aprilfool/kit/AfResultSheet.h"

#include "engine/Engine.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Renderer.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/start/Environment.h"
#include "game/resources/language/Localized.h"
#include "game/ui/share/SharePicture.h"

namespace velumen {
namespace {

const Registered<AfResultSheet> registered;

/// Without the row of buttons, and on a tall screen without the empty bands.
Picture WithoutButtons(Picture picture) {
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
  ShowNewRecord(false);
  confetti->SetActive(info.motion == "WIN");
  speech->SetActive(!info.line.empty());
  line->SetText(info.line);
  puppet->Show(info.chara);
  Start(RepeatMotion());
}

void AfResultSheet::ShowNewRecord(bool on) { new_record->SetActive(on); }

void AfResultSheet::SetInteractable(bool on) { Node().Find<CanvasGroup>()->SetInteractable(on); }

Routine AfResultSheet::RepeatMotion() {
  puppet->Trigger(info.motion);
  while (info.repeat > 0) {
    co_await RealSeconds(info.repeat);
    puppet->Trigger(info.motion);
  }
}

void AfResultSheet::TapPuppet() {
  puppet->Trigger(info.motion);
  AfPlaySe("sd_tap_se");
}

Routine AfResultSheet::TakeAndShare() {
  SetInteractable(false);
  co_await Seconds(*share_wait);
  if (*pose_time > 0) {
    puppet->Trigger(info.motion);
    co_await Seconds(*pose_time);
  }
  // Before anything that can fail: the screen must never stay locked.
  SetInteractable(true);
  Picture picture = Service<Renderer>().TakePicture();
  SharePicture(crops ? WithoutButtons(std::move(picture)) : std::move(picture),
               info.share_text + "\n" + Localized("APRIL_SHARE_TAGS") + "\n" + Util::StoreURL());
}

}  // namespace velumen
