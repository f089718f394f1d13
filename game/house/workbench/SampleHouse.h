#pragma once

#include <string>

#include "engine/Engine.h"
#include "engine/templates/Template.h"
#include "engine/testing/Player.h"
#include "engine/touch/Input.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/Dates.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MagicalHouseScreenStatus.h"
#include "game/workbench/SampleGame.h"

/// The sample account in the house, for showings, walks, tests and benchmarks.
namespace velumen::SampleHouse {

/// The map at that floor, beside the stage, with no guide due.
inline void OpenMap(Object& stage, int floor) {
  Service<SampleGame>().SkipFirstVisits();
  TutorialUtil::EndKobetsuTutorial(KobetsuType::phonograph);
  DataManager::bg_time_check() = true;
  DataManager::homeScreenDisplayInfo().magical_house_screen_name = MagicalHouseScreenStatus::MagicalHouseMap;
  Util::SaveInt(PPKeys::WuzardMap_Floor, floor);
  Instantiate("WizardRoomMapScene", stage.Parent());
  Engine::Get().Play(1, 0.1);
}

inline void Press(const std::string& button) {
  player::Tap(button);
  Engine::Get().Play(0.8, 0.1);
}

/// To and fro, in one touch.
inline void StrokeHead() {
  const Vec2 head = player::PointOf(player::Find("head_tap"));
  Input& input = Service<Input>();
  input.Press(0, head);
  for (int move = 0; move < 14; ++move) {
    Engine::Get().Frame(0.05);
    input.Move(0, head + Vec2{move % 2 ? 60.f : -60.f, 0});
  }
  input.Release(0, head);
  Engine::Get().Play(0.1);
}

}  // namespace velumen::SampleHouse
