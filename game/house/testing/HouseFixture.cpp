/*
 * Brings tests into the house through the real scenes, and gives them ways to tap, wait and look
 * up what the server was asked. Time is played in short stretches between the steps, so that
 * loading and fading can go on. What shapes an opening has to be set before the walk that reads
 * it.
 */
#include "game/house/testing/HouseFixture.h"

#include "engine/sound/Mixer.h"
#include "engine/testing/Player.h"
#include "engine/values/Strings.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MagicalHouseScreenStatus.h"
#include "game/house/top/MagicalHouseGameScreen.h"
#include "game/resources/scenes/SceneManager.h"
#include "sample/server/Accounts.h"

namespace velumen {

void HouseFixture::EnterHouse(float greeting_percent) {
  EnterHome();
  // Home must be there to find the screen, and the chance must be set before `GoTo`, because it is
  // read while the house opens.
  House()->meetPercent = greeting_percent;
  GoTo("MagicalHouse");
  Play(0.4);
}

void HouseFixture::EnterMap(int floor, bool by_the_house) {
  Prepare();
  TutorialUtil::EndKobetsuTutorial(KobetsuType::phonograph);
  Util::SaveInt(PPKeys::WuzardMap_Floor, floor);
  if (by_the_house)
    DataManager::homeScreenDisplayInfo().magical_house_screen_name =
        MagicalHouseScreenStatus::MagicalHouseMap;
  SceneManager::Instance()->LoadScene("WizardRoomMap");
  SceneAfterChange();
  engine.Play(1, 0.1);
}

Ref<MagicalHouseGameScreen> HouseFixture::House() {
  return Home()->Screen("MagicalHouse")->Node().Find<MagicalHouseGameScreen>();
}

void HouseFixture::SetHouseGuide(int status) {
  Prepare();
  server.EditUser(sample::Accounts::kSampleUid,
                  [=](Json& user) { user.Set("wizards_house_tutorial_status", status); });
  // The prepared answer gets the same status as the server's user, so that the two agree.
  answer["user"].Set("wizards_house_tutorial_status", status);
}

void HouseFixture::TapSoon(const std::string& name) {
  ASSERT_TRUE(PlayUntil([&] { return player::CanTouch(name); })) << name;
  Play(0.45);  // for what is still fading in
  Tap(name);
}

bool HouseFixture::ReadOnUntil(const std::function<bool()>& condition) {
  // At most 150 rounds of 0.4, so 60 seconds of play: a guide that does not end gives false
  // instead of hanging the test.
  for (int i = 0; i < 150 && !condition(); ++i) {
    if (player::CanTouch("tapCatcher") || player::CanTouch("skipTyping")) player::TapAt({0, 0});
    engine.Play(0.4, 0.1);
  }
  return condition();
}

std::string HouseFixture::Voice() {
  // If several voices sound at once, the first in the mixer's list is taken.
  for (const std::string& name : Service<Mixer>().Playing()) {
    if (Contains(name, "voice_")) return name;
  }
  return {};
}

std::string HouseFixture::LastBody(const std::string& path) const {
  const auto requests = server.Requests(path);
  // Empty may also mean that there was a request without a body; count the requests to tell the
  // two apart.
  return requests.empty() ? "" : requests.back().body;
}

}  // namespace velumen
