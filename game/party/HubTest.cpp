/*
 * Plays the party hub through the home scene as a player would, with taps, drags and dialogs. The
 * tests cover the way into each window and back, turning between the two views, storing a changed
 * party, links that open a window directly, and the lock on the mini characters. Waits after the
 * gestures let the fades and loads finish before anything is checked.
 */
#include "engine/objects/Object.h"
#include "engine/testing/Player.h"
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/PartyScreenManager.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/PartyShowStatus.h"
#include "game/home/testing/HomeFixture.h"
#include "game/minichara/farewell/MiniCharaLeaveView.h"
#include "game/ui/tutorials/TextTutorialController.h"

namespace velumen {
namespace {

class PartyHub : public HomeFixture {
 protected:
  // Deletes the stored record of finished tutorials as a whole and then ends the listed ones
  // again, so exactly those count as done.
  static void ForgetTutorialsBut(std::initializer_list<KobetsuType> done) {
    Util::Delete(PPKeys::KOBETSU_TUTORIAL);
    for (const KobetsuType each : done) TutorialUtil::EndKobetsuTutorial(each);
  }
};

TEST_F(PartyHub, EachButtonOfBothViewsOpensAWindowThatLeadsBack) {
  EnterHome();
  TutorialUtil::EndKobetsuTutorial(KobetsuType::CardWakare);
  GoTo("Party");
  for (const char* view : {"viewTab0", "viewTab1"}) {
    Tap(view);
    for (const char* button : {"henseiButton", "allViewButton", "growButton", "wakareButton"}) {
      Tap(button);
      Play(0.5);
      // An open window must cover the bar's buttons. After going back, the hub's own button has to
      // be touchable again, or the next round of the loop would tap into nothing.
      EXPECT_FALSE(player::CanTouch("screenButton0")) << view << " " << button;
      Tap("backButton");
      Play(0.5);
      ASSERT_TRUE(player::CanTouch("henseiButton")) << view << " " << button;
    }
  }
}

TEST_F(PartyHub, ASwipeTurnsTheHubAlsoFromAMiniAndFromAButton) {
  EnterHome();
  GoTo("Party");
  // The drags build on each other: the first turns from cards to minis, so `miniButton` can be
  // touched, and the second starts on that button and turns back to the cards.
  for (const auto& [from, then] : {std::pair("henseiButton", true), std::pair("miniButton", false)}) {
    player::Drag(from, {-250, 20}, 0.1);
    Play(1);
    EXPECT_EQ(player::CanTouch("miniButton"), then) << from;
    EXPECT_TRUE(player::CanTouch("henseiButton")) << from;
  }
}

TEST_F(PartyHub, APartyThatWasEmptiedIsStoredWhenTheScreenIsLeftFromOutside) {
  EnterHome();
  GoTo("Party");
  Tap("henseiButton");
  Tap("clearButton");
  PressDialog(2);
  GoTo("Home");
  Play(1);
  // Builds the working copy afresh, so the check sees the stored party and not what the editor had
  // left in memory.
  PartyScreenManager::Instance()->InitPartyIkuseiScreenData();
  IkuData().InitPartyEditView();
  EXPECT_FALSE(IkuData().CanClearParty());
}

TEST_F(PartyHub, ALinkOpensTheFarewellOfTheMinis) {
  EnterHome();
  // The record must be written before the hub is opened, because it is read once at the start and
  // then reset.
  DataManager::homeScreenDisplayInfo().SetPartyScreen(PartyShowStatus::MiniCharaWakare, -1);
  GoTo("Party");
  Play(0.5);
  EXPECT_TRUE(Home()->Node().FindBelow<MiniCharaLeaveView>());
}

TEST_F(PartyHub, TheMinisAreLockedBeforeTheFirstMissionAndExplainedOnceAfterIt) {
  EnterHome();
  ForgetTutorialsBut({KobetsuType::PartySelectorCard});
  GoTo("Party");
  Tap("viewTab1");
  EXPECT_TRUE(SaysWhyNot());
  PressDialog(1);
  // The refused tab left the hub in the card view, so this tap meets the card's own lock on
  // growth.
  Tap("growButton");
  EXPECT_TRUE(SaysWhyNot());
  PressDialog(1);

  // The lock is asked for anew at each gesture, so the minis open without the screen being entered
  // again.
  TutorialUtil::EndKobetsuTutorial(KobetsuType::PreMission);
  player::Drag({200, 200}, {-200, 200}, 0.15);
  Play(2);
  EXPECT_TRUE(TextTutorialController::Instance());
  EXPECT_FALSE(TutorialUtil::NeedKobetsuTutorial(KobetsuType::PartySelectorMini));
}

}  // namespace
}  // namespace velumen
