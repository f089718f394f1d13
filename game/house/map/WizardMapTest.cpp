/*
 * Plays the map scene through taps, holds, drags, the wheel and keys, and checks the manager's
 * status, the zoom's limits and what is saved. Each test enters through EnterMap with the floor to
 * start on, and then waits long enough for slides and presses to end.
 */
#include "engine/testing/Player.h"
#include "engine/touch/Input.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MagicalHouseScreenStatus.h"
#include "game/house/map/WizardMapManager.h"
#include "game/house/room/RoomController.h"
#include "game/house/testing/HouseFixture.h"

namespace velumen {
namespace {

class WizardMapTest : public HouseFixture {
 protected:
  using Status = WizardMapManager::Status;
  static Ref<WizardMapManager> Map() { return WizardMapManager::Instance(); }
};

TEST_F(WizardMapTest, AnEnlargedRoomIsLeftByTheBackKeyOrAnotherFloorAndEnteredByATap) {
  EnterMap(99);  // a damaged preference
  EXPECT_EQ(Map()->GetFloor(), 5);
  // A vacant room has a negative code, so the tap leaves the status alone and the hold below still
  // works.
  Tap("place2");  // vacant
  player::Hold("place4", 1.2);
  EXPECT_EQ(TextOf(Part("mapHeader")->Child("titlePlate/title")), "伊絲汀的房間");
  player::PressKey(Key::Back);
  Play(0.5);
  EXPECT_EQ(Map()->GetStatus(), Status::ViewFloor);

  player::Hold("place4", 1.2);
  Tap("floorTab1");
  Play(0.5);
  EXPECT_EQ(Map()->GetStatus(), Status::ViewFloor);
  EXPECT_EQ(Util::LoadInt(PPKeys::WuzardMap_Floor), 99);  // saved only when a room is entered
  // Floor 1 is showing now. After the hold the enlarged room stands for place 5, though it has no
  // place of its own.
  player::Hold("place5", 1.2);
  TapSoon("enlargedRoom");
  EXPECT_EQ(RoomController::Instance()->Chara(), CharaId::beni);
  EXPECT_EQ(Util::LoadInt(PPKeys::WuzardMap_Floor), 2);
}

TEST_F(WizardMapTest, TheWheelZoomsAndAFingerDragsWithinTheirLimits) {
  EnterMap(1);
  // Far more than the range, so the scale must stop at 2.
  Service<Input>().Wheel({}, 30);
  PlayFrames(2);
  EXPECT_EQ(Part("zoomFrame")->place.Scale().x, 2);
  // A third of 600 is 200, already past the limit of 190; the second drag makes sure of it.
  for (int i = 0; i < 2; ++i) player::Drag(Vec2{-300, 0}, Vec2{300, 0});
  EXPECT_EQ(Part("zoomContent")->place.Local().x, 190);
  EXPECT_EQ(Map()->GetStatus(), Status::ViewFloor);  // no room took the drag for a tap
  Service<Input>().Wheel({}, -30);
  PlayFrames(2);
  // Zooming out leaves less room to move, so the content is pulled back from 190 to 10 without a
  // drag.
  EXPECT_EQ(Part("zoomContent")->place.Local().x, 10);
}

TEST_F(WizardMapTest, TwoFingersZoomAndPressNoRoomOnWhichTheyRest) {
  EnterMap(1);
  Input& input = Service<Input>();
  const Vec2 thumb = player::PointOf(Part("place0")), finger = player::PointOf(Part("place1"));
  for (const double rest : {0.1, 1.5}) {  // as short as a tap, and longer than a long press
    input.Press(0, thumb);
    input.Press(1, finger);
    PlayFrames(2);
    input.Move(1, finger + Vec2{200, 0});
    Play(rest);
    input.Release(1, finger + Vec2{200, 0});
    input.Release(0, thumb);
    Play(0.5);
    ASSERT_EQ(Map()->GetStatus(), Status::ViewFloor);
  }
  // The zoom carries over from one round to the next: two equal steps of 0.25 on top of 1.
  EXPECT_FLOAT_EQ(Part("zoomFrame")->place.Scale().x, 1.5f);
}

TEST_F(WizardMapTest, ItsBackButtonLeadsToTheHousesTopAndKeepsTheIconsHidden) {
  EnterMap(1);
  UseEmptyScenes();
  Tap("iconToggle");
  Tap("backButton");
  EXPECT_EQ(SceneAfterChange(), "Home");
  EXPECT_EQ(DataManager::homeScreenDisplayInfo().screen_name, "MagicalHouse");
  EXPECT_EQ(DataManager::homeScreenDisplayInfo().magical_house_screen_name,
            MagicalHouseScreenStatus::MagicalHouseTop);
  // The scene is entered afresh, so the hidden icons can only come from the preference that Close
  // saved.
  EnterMap(1);
  EXPECT_FALSE(Part("place0")->Child("icons")->IsSwitchedOn());
}

}  // namespace
}  // namespace velumen
