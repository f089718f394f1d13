/*
 * Walks through the house as a player would, with pictures and checks on the way. The long walk
 * goes from the greeting over the voice player to a wizard's room, and its parts lean on earlier
 * ones: the voice that is bought is then starred and chosen, and the tea comes before the look at
 * the faces. The second walk resets the tutorial on the server and runs FollowHouseGuide. ReadUpTo
 * carries both past the guides' words.
 */
#include "engine/testing/Player.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/house/PhonographVoiceInfo.h"
#include "game/data/player/house/RoomCharaInfo.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/house/top/EnterHouse.h"
#include "game/house/workbench/SampleHouse.h"
#include "game/ui/tutorials/MiniTutorialController.h"
#include "game/ui/tutorials/TextTutorialController.h"
#include "game/workbench/Books.h"
#include "game/workbench/Guided.h"
#include "game/workbench/Stretch.h"
#include "sample/server/Accounts.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

/// The guides of the map, the rooms and the voice player wait for what they point at.
const Visit::Guide house_guide([](Visit& visit) {
  if (!Visit::IsIn("WizardRoomMap")) return false;
  const auto guide = MiniTutorialController::Instance();
  if (!guide && !TextTutorialController::Instance()) return false;
  // The words go first. Without a speaking guide there is no target to press, so it ends here;
  // with one it goes on to the buttons that may be pointed at.
  if (visit.TapAny({"skipTyping", "tapCatcher"}) || !guide) return true;
  if (player::CanTouch("head_tap")) SampleHouse::StrokeHead();
  visit.TapAny({"cancelButton", "cupButton", "backButton", "place0", "place1", "floorTab1", "floorTab3"});
  return true;
});

// Pauses also when there was nothing to tap, so the loops that call it let time pass while a line
// is still coming.
void ReadOn(Visit& visit) {
  if (player::CanTouch("skipTyping") || player::CanTouch("tapCatcher")) player::TapAt({});
  visit.Pause();
}

/// Reads what a guide says until he waits for a tap on this.
void ReadUpTo(Visit& visit, const std::string& target) {
  visit.Pause();
  // At most 100 rounds, so a guide that does not come to the target ends the loop too; WaitFor
  // below then has the last word.
  for (int lines = 0; lines < 100 && !player::CanTouch(target); ++lines) { ReadOn(visit); }
  visit.WaitFor(target);
}

void ChangeFloor(Visit& visit, int floor) {
  // Floors count from 1 and tabs from 0: floor 5 is floorTab4.
  visit.Tap("floorTab" + std::to_string(floor - 1));
  visit.Pause(1);
}

const Stretch registered({.name = "house"}, [](Visit& visit) {
  DataManager::wizards_house_debug().SetDebugGreeting(true);
  visit.Tap("screenButton5");
  visit.WaitFor("greetingTouch");
  visit.Pause(2);
  visit.See("greeting");
  DataManager::wizards_house_debug().SetDebugGreeting(false);
  WaitForHouseTop(visit);
  visit.See("top");
  for (int drop = 0; drop < 3; ++drop) {
    visit.Tap("drop");
    if (drop == 0) visit.See("picked-up");
    visit.Pause(1.5);
  }

  visit.Tap("wizardRoomButton");
  ReadUpTo(visit, "floorTab3");
  visit.Tap("floorTab3");
  ReadUpTo(visit, "place1");
  visit.See("to-the-store-room");
  visit.Tap("place1");
  visit.WaitUntil("the voice player's guide", [] { return player::CanTouch("tapCatcher"); });
  for (int lines = 0; lines < 100 && !TextTutorialController::Instance(); ++lines) { ReadOn(visit); }
  visit.Pause(2);
  visit.See("voice-player-guide");
  ReadUpTo(visit, "next");
  visit.Back();
  // Holds only if the post in EndTutorial went through, as the mark is set after it.
  visit.Expect(!TutorialUtil::NeedKobetsuTutorial(KobetsuType::phonograph), "the voice player is explained");

  visit.Tap("voiceButton");
  visit.Tap("voiceTab1");
  visit.Tap("notOwned");
  visit.Tap("okButton");
  visit.Tap("button1");
  visit.Tap("star");
  visit.See("voice-list");
  visit.Tap("voiceRow");
  visit.Tap("backgroundButton");
  visit.Tap("backgroundCell");
  visit.Tap("okButton");
  visit.WaitFor("voiceButton");
  visit.See("voice-player");
  // One check for several steps: the voice now set in the player's data must be one that is
  // starred.
  visit.Expect(DataManager::phonographVoiceInfo().IsFavorite(DataManager::main_info().phonograph_voice_id),
               "the bought voice is starred and plays");
  visit.Back();

  // Floor 4 was visited for the voice player already. Floor 5 comes last because place4 is tapped
  // there next.
  for (const int floor : {1, 2, 3, 5}) {
    ChangeFloor(visit, floor);
    visit.See("floor-" + std::to_string(floor));
  }
  visit.Tap("place4");
  visit.WaitFor("dressButton");
  SampleHouse::StrokeHead();
  visit.Pause(0.6);
  visit.See("stroked");
  visit.Pause(1);
  visit.Tap("head_tap");
  visit.Pause(1);
  visit.Tap("cupButton");
  visit.Tap("plus");
  visit.Tap("useButton");

  visit.Tap("dropletTabButton");
  visit.Tap("dropletButton");
  visit.Tap("okButton");
  visit.Tap("dropletChat");
  visit.WaitFor("button1");
  visit.See("new-face");
  visit.Tap("button1");
  visit.Tap("faceButton");
  visit.See("faces");
  visit.Tap("facesDone");
  visit.Tap("dressButton");
  visit.Tap("backToDefault");
  visit.Pause(1);
  visit.See("usual-clothes");
  const RoomCharaInfo::Info room = DataManager::room_chara_info().GetInfo(CharaId::isetin);
  // backToDefault ends in a choice of costume 0, hence the second half.
  visit.Expect(room.understanding_count == 15 && room.wearing_costume_id == 0,
               "tea and clothes have counted");
  visit.Expect(BooksDisagree(visit.Server()).empty(), "the books agree");

  visit.Back();
  visit.Back();
  WaitForHouseTop(visit);
});

const Stretch first_visit({.name = "house-first-visit"}, [](Visit& visit) {
  // Must precede the guide: a status of 0 makes the house a first visit again.
  visit.Server().EditUser(sample::Accounts::kSampleUid,
                          [](Json& user) { user.Set("wizards_house_tutorial_status", 0); });
  FollowHouseGuide(visit);
});

}  // namespace

void FollowHouseGuide(Visit& visit) {
  for (const char* target : {"screenButton5", "wizardRoomButton", "floorTab1", "place0"}) {
    ReadUpTo(visit, target);
    visit.See(target);
    visit.Tap(target);
  }
  ReadUpTo(visit, "head_tap");
  visit.Pause(12);
  visit.See("hint");
  SampleHouse::StrokeHead();
  // The two backButtons leave two screens in turn, and the pause before each picture lets the
  // guide come to rest.
  for (const char* target : {"cupButton", "cancelButton", "backButton", "backButton"}) {
    ReadUpTo(visit, target);
    visit.Pause(2);
    visit.See("guided");
    visit.Tap(target);
  }
  ReadUpTo(visit, "next");
  while (visit.TapAny({"next"})) visit.Pause();
  visit.Tap("closeButton");
  visit.WaitUntil("the guide's end", [] { return !DataManager::wizards_house_info().GetIsTutorial(); });
  visit.WaitFor("cookingButton");
}

}  // namespace velumen
