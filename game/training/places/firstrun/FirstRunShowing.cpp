#include "engine/templates/Showing.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

const Showing first_words("FirstRun", [](Object& stage) {
  SampleRun::Open(SpecialCommandId::MagicalHouseGarden);
  TutorialUtil::SetForceTutorialValue(TutorialUtil::flag_ikusei);
  const Ref<IkuseiPresenter> presenter = SampleRun::Enter(stage);
  SampleRun::ReadOnUntil([&] { return presenter->IsChoosing(); });
  Engine::Get().Play(2);
});

}  // namespace
}  // namespace velumen::Ikusei
