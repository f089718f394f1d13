/*
 * Fills the result windows with league classes and event points that the caller passes in, and
 * leaves opening them to the caller. The class-up window works in two steps: `Init` stores the
 * voice key and the test for other voices, and `OnEnable` uses both. `Init` therefore has to run
 * before the window is enabled, or nothing is spoken.
 */
#include "game/ui/notices/ResultPanels.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/core/words/Texts.h"
#include "game/data/SageCrownColor.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<LeagueClassUpWindow, EventPointGetWindow, EventScoreRewardWindow> registered;

}  // namespace

void ResultPanel::PressCloseButton() { closeButton->OnClick.Fire(); }

void LeagueClassUpWindow::Init(int beforeClass, int afterClass, CharaId leader,
                               std::function<bool()> is_other_voice_playing) {
  beforeClassImage->SetColor(SageCrownColor(beforeClass));
  afterClassImage->SetColor(SageCrownColor(afterClass));
  beforeClassText->SetText(std::to_string(beforeClass));
  afterClassText->SetText(std::to_string(afterClass));
  voice = Format("voice_{0}_class_up_1", static_cast<int>(leader));
  is_voice_busy = std::move(is_other_voice_playing);
}

void LeagueClassUpWindow::OnEnable() {
  // An empty key means `Init` has not run yet. The test is asked at every enabling, not once in
  // `Init`, and a missing one counts as nobody speaking; calling an empty `std::function` would
  // throw.
  if (voice.empty() || (is_voice_busy && is_voice_busy())) return;
  AudioManager::Instance()->PlayVoice(voice);
}

void EventPointGetWindow::Open(int actualEventPoint, int beforeEventPoint, int tokkouEventPoint,
                               const std::string& eventPointFileName, const std::string& titleName,
                               int buffBonusPoint) {
  tokkouBonusText->Node().SetActive(buffBonusPoint > 0 || tokkouEventPoint > 0);
  // The buff bonus wins when both are above zero: a buff of 20 with a tokkou of 50 shows only the
  // 20. With neither, the label is hidden and its text does not matter.
  tokkouBonusText->SetText(buffBonusPoint > 0
                               ? Localized("UTIL_EVENT_POINT_GET_WINDOW_BUFF_BONUS", buffBonusPoint)
                               : Localized("UTIL_EVENT_POINT_GET_WINDOW_TOKKOU_BONUS", tokkouEventPoint));
  ShowPicture(eventItemImage, eventPointFileName, PictureSize::Native);
  eventPointTitleText->SetText(Localized("UTIL_EVENT_POINT_GET_WINDOW_TITLE", titleName));
  eventPointText->SetText(Util::Get3DigitSring(actualEventPoint));
  // 1500 points now and 1200 before show a gain of 300. The plus sign is fixed text, so this reads
  // properly only while `actualEventPoint` is not below `beforeEventPoint`.
  eventPointPlusText->SetText("+" + Util::Get3DigitSring(actualEventPoint - beforeEventPoint));
}

}  // namespace velumen
