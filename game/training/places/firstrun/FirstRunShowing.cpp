#include "engine/templates/Showing.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

void ShowFirstWords(Object& stage, SpecialCommandId place) {
  SampleRun::Open(place);
  TutorialUtil::SetForceTutorialValue(TutorialUtil::flag_ikusei);
  const Ref<IkuseiPresenter> presenter = SampleRun::Enter(stage);
  SampleRun::ReadOnUntil([&] { return presenter->IsChoosing(); });
  Engine::Get().Play(2);
}

const Showing in_garden_first("FirstRun", [](Object& stage) { ShowFirstWords(stage, SpecialCommandId::MagicalHouseGarden); });
const Showing at_hirameki_first("FirstRunHirameki", [](Object& stage) { ShowFirstWords(stage, SpecialCommandId::Hirameki); });

}  // namespace
}  // namespace velumen::Ikusei
