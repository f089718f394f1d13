/*
 * Sends each request that can be reached from the party hub into a failure and checks that the
 * player still gets back to the hub. A test first tells the server how to fail, then `GoOnErrand`
 * taps through to the request and `FindTheWayHome` answers dialogs and goes back. At the end the
 * player's books must agree with the server's.
 */
#include <set>

#include "game/core/tutorial/TutorialUtil.h"
#include "game/home/testing/HomeFixture.h"
#include "game/workbench/Books.h"

namespace velumen {
namespace {

/// A way from the party hub to a request. The last tap sends it.
struct HubErrand {
  const char* path;
  // Object names in the order they are tapped.
  std::vector<const char*> taps;

  friend void PrintTo(const HubErrand& errand, std::ostream* out) { *out << errand.path; }
};

const HubErrand kHubErrands[] = {
    {"trainingPartyUpdate", {"allViewButton", "card1037", "lock", "backButton"}},
    {"trainingCardSlotAdd", {"allViewButton", "expandButton", "expand"}},
    {"trainingCardGrow", {"growButton", "card1037", "card1002", "growButton", "okButton"}},
    {"trainingCardSell", {"wakareButton", "card1003", "wakareButton", "okButton"}},
    {"missionCharacterSetMedal", {"viewTab1", "allViewButton", "mini24", "medalButton", "medal5", "wear"}},
    {"missionCharacterGrow", {"viewTab1", "growButton", "mini30", "plus", "decide", "button2"}},
    {"missionCharacterTrade", {"viewTab1", "wakareButton", "mini25", "trade", "sayFarewell"}},
    {"missionPartyUpdate", {"viewTab1", "henseiButton", "slot5", "removeMini", "backButton", "backButton"}},
};

class CollectionTroubleTest : public HomeFixture, public testing::WithParamInterface<HubErrand> {
 protected:
  void GoOnErrand() {
    Prepare();
    answer = Json();
    // Counted as done beforehand, so that its guide does not get in the way of the farewell
    // errands.
    TutorialUtil::EndKobetsuTutorial(KobetsuType::CardWakare);
    EnterHome();
    GoTo("Party");
    Vec2 last;
    // A reference, because the last tap is recognised by its address in the list. By value,
    // "missionPartyUpdate", which ends with "backButton" twice, could take the first of them for
    // the last.
    for (const char* const& button : GetParam().taps) {
      ASSERT_TRUE(PlayUntil([&] { return player::CanTouch(button); })) << button;
      Play(0.6);
      last = player::PointOf(player::Find(button));
      player::TapAt(last);
      if (&button != &GetParam().taps.back()) Play(0.6);
    }
    // Strikes the same point again with no pause in between, without looking the button up, as it
    // may be gone by now.
    player::TapAt(last);
    Play(2);
    EXPECT_EQ(server.Requests(GetParam().path).size(), 1u) << "a double tap sends once";
    EXPECT_EQ(DialogCount(), 1);
  }

  /// With the back key up to the hub. A plan that was not sent is given up.
  void FindTheWayHome() {
    const auto is_home = [this] { return DialogCount() == 0 && player::CanTouch("trainingButton"); };
    // The limit of 40 steps turns a screen that cannot be left into a failed test instead of an
    // endless loop.
    for (int step = 0; step < 40 && !is_home(); ++step) {
      if (DialogCount() > 0) {
        PressDialog(Dialog().errorNum == "1008" ? 2 : 1);  // "retry"
      } else if (player::CanTouch("discard")) {
        player::Tap("discard");
      } else if (player::CanTouch("screenButton0")) {
        player::Tap("screenButton0");
      } else {
        player::PressKey(Key::Back);
      }
      SceneAfterChange();
      Play(1.5);
    }
    ASSERT_TRUE(is_home());
    EXPECT_EQ(BooksDisagree(server), "");
  }
};

TEST_P(CollectionTroubleTest, AfterARefusalThePlayerGetsHome) {
  server.Fail({.how = Failure::Status, .path = GetParam().path, .code = 10036});
  GoOnErrand();
  FindTheWayHome();
}

TEST_P(CollectionTroubleTest, AfterALostRequestThePlayerGetsHome) {
  // What spends is never sent again, so the server may as well have carried it out.
  const bool spends = std::set<std::string>{"trainingCardGrow", "trainingCardSlotAdd", "trainingCardSell",
                                            "missionCharacterGrow", "missionCharacterTrade"}
                          .contains(GetParam().path);
  server.Fail({.how = spends ? Failure::BreakOff : Failure::Drop, .path = GetParam().path});
  GoOnErrand();
  FindTheWayHome();
  // An errand that spends must end in error 1101. The others are not checked for an error.
  if (spends) EXPECT_THAT(TakeErrors(), testing::HasSubstr("1101"));
}

INSTANTIATE_TEST_SUITE_P(Errands, CollectionTroubleTest, testing::ValuesIn(kHubErrands),
                         [](const auto& errand) { return errand.param.path; });

}  // namespace
}  // namespace velumen
