/*
 * Registers the garden's rules and screen, and adds a hint bubble that advises rest or a lesson.
 * The bubble is made once with the views; each change of the bottom area then decides which hint
 * it shows.
 */
#include "game/training/places/housegarden/MagicalHouseGardenPresenter.h"

#include "game/training/places/housegarden/MagicalHouseGardenDataManager.h"

namespace velumen::Ikusei {

namespace {

const RegisterPlace<MagicalHouseGardenDataManager> registered_rules(SpecialCommandId::MagicalHouseGarden);
const RegisterPresenter<MagicalHouseGardenPresenter> registered(SpecialCommandId::MagicalHouseGarden);

constexpr int kAdvisesRestUpTo = 30;

}  // namespace

void MagicalHouseGardenPresenter::InitializeSpecialCommandViews() {
  hintBubble = Instantiate("MagicalHouseGardenHintBubble", &view->basicInfo->Node());
  // First among its siblings, so the other views of the basic info lie over it.
  hintBubble->SetSiblingIndex(0);
}

void MagicalHouseGardenPresenter::OnChangeBottomArea(BottomAreaType type) {
  const bool advises = type == BottomAreaType::ActionButtons;
  // Rest goes before lessons: at 30 stamina the rest hint shows, at 31 the lesson hint, if there
  // is a lesson to offer.
  const bool is_tired = data->Stamina() <= kAdvisesRestUpTo;
  hintBubble->Child("restHintObj")->SetActive(advises && is_tired);
  hintBubble->Child("commuHintObj")->SetActive(advises && !is_tired && OffersLesson());
}

}  // namespace velumen::Ikusei
