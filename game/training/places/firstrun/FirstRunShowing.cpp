/*
 * Registers three showings that halt a first run at its first choice or later. They share
 * ShowFirstWords, which opens the run, sets the tutorial value, enters the scene and reads on to
 * the choice; the third goes on from there through turns 2 to 7.
 */
#include "engine/templates/Showing.h"
#include "engine/testing/Player.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/training/workbench/SampleRun.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {
namespace {

Ref<IkuseiPresenter> ShowFirstWords(Object& stage, SpecialCommandId place) {
  SampleRun::Open(place);
  // Set before Enter, so the scene finds the value when it starts.
  TutorialUtil::SetForceTutorialValue(TutorialUtil::flag_ikusei);
  const Ref<IkuseiPresenter> presenter = SampleRun::Enter(stage);
  SampleRun::ReadOnUntil([&] { return presenter->IsChoosing(); });
  Engine::Get().Play(2);
  return presenter;
}

const Showing in_garden_first("FirstRun", [](Object& stage) {
  ShowFirstWords(stage, SpecialCommandId::MagicalHouseGarden);
});
const Showing at_hirameki_first("FirstRunHirameki",
                                [](Object& stage) { ShowFirstWords(stage, SpecialCommandId::Hirameki); });

const Showing at_hirameki_later("FirstRunHiramekiFreeTurn", [](Object& stage) {
  const Ref<IkuseiPresenter> presenter = ShowFirstWords(stage, SpecialCommandId::Hirameki);
  for (int turn = 2; turn <= 7; ++turn) {
    // Ends on the exact number, so the turns must be awaited one by one; a jump past it would
    // leave the wait open.
    SampleRun::ReadOnUntil([&] {
      for (const char* name :
           {"commuGoButton", "commuButton", "restButton", "seeButton", "statusTab", "seeCloseButton"}) {
        if (player::CanTouch(name) && player::Find(name)->Find<QxButton>()->IsEnabled()) player::Tap(name);
      }
      return presenter->Run().CurrentTurnNo() == turn;
    });
  }
  SampleRun::ReadOnUntil([&] { return presenter->IsChoosing(); });
  Engine::Get().Play(2);
});

}  // namespace
}  // namespace velumen::Ikusei
