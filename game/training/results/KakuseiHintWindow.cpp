/*
 * Offers candidate forms as buttons and explains what the chosen one still lacks. Initialize wires
 * the buttons and callbacks, and Show stores the hints and opens with nothing chosen. A press then
 * goes through OnClickHintButton, which marks the button, writes the texts, shades the picture and
 * asks the owner, through showHintChara, for the character.
 */
#include "game/training/results/KakuseiHintWindow.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/model/IkuseiTexts.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/results/MiniCharaView.h"
#include "game/ui/gestures/SwipeButton.h"

namespace velumen::Ikusei {
namespace {

const Registered<KakuseiHintWindow> registered;

std::string ParamHint(ParamType type) {
  // Indexed by the value of ParamType, so the order must follow that enum. A value that the check
  // refuses uses entry 0, which keeps the index within the array.
  constexpr const char* kWords[] = {"NONE", "PASSION", "HAPPY", "RELAX", "COOL", "PRIDE"};
  const int index = IkuseiUtil::CheckConditionParamCode(ToInt(type)) ? ToInt(type) : 0;
  return Localized(Format("IKUSEI_HINT_WINDOW_{0}_TEXT", kWords[index]));
}

}  // namespace

void KakuseiHintWindow::Initialize(std::shared_ptr<Texture> miniCharaTexture, Callback<MissionCharaId> show,
                                   Callback<> hide) {
  miniCharaRawImage->SetTexture(std::move(miniCharaTexture));
  showHintChara = std::move(show);
  hideHintChara = std::move(hide);
  // The index is captured by value, as it must outlive the loop.
  for (int i = 0; i < std::ssize(hintSelectButtons); ++i)
    hintSelectButtons[i]->OnSwipe.Replace(this, [this, i] { OnClickHintButton(i); });
}

void KakuseiHintWindow::Show(std::vector<HintInfo> infoList) {
  hints = std::move(infoList);
  for (std::size_t i = 0; i < hintSelectButtons.size(); ++i) {
    Object& button = hintSelectButtons[i]->Node();
    // Button i belongs to hint i. With three hints, the buttons from index 3 on disappear; hints
    // beyond the last button are not shown.
    button.SetActive(i < hints.size());
    if (i < hints.size()) button.FindBelow<Label>()->SetText(IkuseiUtil::GetMissionName(hints[i].id));
  }
  // Also forgets the choice from an earlier opening, or a press on the same index would be
  // ignored.
  Select(-1);
  Open();
}

void KakuseiHintWindow::Select(int idx) {
  selectedIdx = idx;
  selectedObject->SetActive(idx >= 0);
  nonSelectedObject->SetActive(idx < 0);
  for (int i = 0; i < std::ssize(hintSelectButtons); ++i) {
    Object& button = hintSelectButtons[i]->Node();
    button.Find<Image>()->SetSprite(i == idx ? "button_small_main" : "button_small_second");
    button.FindBelow<Label>()->SetColor(StyleColor(i == idx ? "inkOnAmber" : "cream"));
  }
}

void KakuseiHintWindow::OnClickHintButton(int idx) {
  // A second press on the chosen button does nothing and makes no sound.
  if (idx == selectedIdx || !CanvasGroup::AllowsInteraction(Node())) return;
  IkuseiSoundManager::PlaySE(CommonSE::tap);
  Select(idx);

  // In range because Show leaves only buttons with a hint active.
  const HintInfo& hint = hints[idx];
  const bool lacks_param = hint.param != ParamType::None,
             lacks_trait = hint.characteristic != CharacteristicId::none;
  // Smooth means that neither a param nor a trait is missing; a single one is enough to show the
  // hint texts.
  const bool isSmooth = !lacks_param && !lacks_trait;
  hintTexts->SetActive(!isSmooth);
  noHintText->SetActive(isSmooth);
  anticipationText->SetKey(isSmooth ? "IKUSEI_HINT_WINDOW_ANTICIPATION_SMOOTH_TEXT"
                                    : "IKUSEI_HINT_WINDOW_ANTICIPATION_TEXT");
  // If only one of the two is missing, the other line gets the NONE text in the softer colour.
  paramHintText->SetText(ParamHint(hint.param));
  paramHintText->SetColor(StyleColor(lacks_param ? "amber" : "creamSoft"));
  characteristicHintText->SetText(
      lacks_trait ? DataManager::characteristic_table().GetInfo(hint.characteristic).hint_text
                  : ParamHint(ParamType::None));
  characteristicHintText->SetColor(StyleColor(lacks_trait ? "amber" : "creamSoft"));
  // Shades the image for the new form before the owner is asked to show it.
  HideUnlessAwakened(hint.id, *miniCharaRawImage, *queationText);
  showHintChara(hint.id);
}

}  // namespace velumen::Ikusei
