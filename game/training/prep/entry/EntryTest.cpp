/*
 * Tests the way into a training run, from the main card over the map and a spot's details to the
 * party and the start. Some tests drive the screens by taps as a player would, while others call
 * the data classes or endpoints directly. The fixture's helpers each lead to one point on that
 * way, and a test goes on from there. Many change the sample player's data in place, so the order
 * matters: a change has to come before the screen or call that reads it.
 */
#include <algorithm>

#include "engine/objects/Object.h"
#include "engine/templates/Template.h"
#include "engine/testing/Player.h"
#include "engine/values/Json.h"
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/cards/list/IkuseiCardListView.h"
#include "game/core/endpoints/TrainingEndpoints.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/KuniType.h"
#include "game/data/PartyScreenManager.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/training/IkuseiSelectInfo.h"
#include "game/data/player/training/TrainingFriendInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/home/testing/HomeFixture.h"
#include "game/resources/language/LocalizeTextDic.h"
#include "game/resources/language/Localized.h"
#include "game/testing/Probes.h"
#include "game/training/prep/detail/SpotDetailWindow.h"
#include "game/training/prep/items/ItemSelectSetData.h"
#include "game/training/prep/spots/ResinSelectWindow.h"
#include "game/training/prep/spots/Spots.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/notices/PopupManager.h"
#include "game/workbench/MakeDue.h"

namespace velumen {
namespace {

using Spots::CountryTabType;
using testing::HasSubstr;

class TrainingEntry : public HomeFixture {
 protected:
  // The first okButton accepts the main card. The wait gives the map time to arrive before the
  // test taps on it.
  void OpenMap() {
    GoTo("Ikusei");
    Tap("okButton");
    Play(1.5);
  }
  void OpenRunAt(int spot) {
    Prepare();
    // An ASSERT leaves only the function it stands in. If the start fails, this helper returns
    // early and the calling test still goes on.
    ASSERT_EQ(PostAndWait(TrainingStartApi(ResinId{spot}, 1, false, -1, "", {}, ItemID{-1})),
              Outcome::Succeeded);
    answer = Json();
    EnterHome();
    GoTo("Ikusei");
    Play(1.5);
  }
  // From the map, okButton accepts the chosen spot and leads on to the party.
  void OpenParty() {
    EnterHome();
    OpenMap();
    Tap("okButton");
    Play(0.5);
  }
  void TapCard(int row_id) {
    // The card is scrolled into view first, since a tap needs it on the screen.
    player::Find("cards")->FindAbove<IkuseiCardListView>()->BringIntoView(row_id);
    Tap("card" + std::to_string(row_id));
  }
  static Ref<ResinSelectWindow> Map() { return Home()->Node().FindBelow<ResinSelectWindow>(); }
  static std::vector<int> Listed(CountryTabType tab) {
    std::vector<int> ids;
    for (const ResinId id : Spots::OnTab(tab)) ids.push_back(ToInt(id));
    return ids;
  }
};

// The open run's spot 17 moves from sixth place to first, and the other six keep their order among
// themselves.
TEST_F(TrainingEntry, TheOpenRunsSpotComesFirstAndLockedOnesLast) {
  LogIn();
  DataManager::main_info().rank = 6;
  EXPECT_EQ(Listed(CountryTabType::Central), (std::vector{3, 6, 7, 23, 9, 17, 22}));
  DataManager::user_training_data().status = 1;
  DataManager::user_training_data().resin_id = ResinId{17};
  EXPECT_EQ(Listed(CountryTabType::Central), (std::vector{17, 3, 6, 7, 23, 9, 22}));
  EXPECT_EQ(Listed(CountryTabType::Event), std::vector{31}) << "one has ended and one is still to come";
}

// A link to 19 wins over the last spot, 5. Without a linked spot, a linked country opens its own
// tab, here North with 4, and without either the last spot counts. The links to 32 and 25 cannot
// be followed: 32 ends at Central's 23, as does the last spot 999, while 25 still opens East but
// chooses 10.
TEST_F(TrainingEntry, ALinkOpensItsSpotUnlessThatHasEndedOrIsLocked) {
  LogIn();
  struct Case {
    KuniType country;
    int linked, last;
    CountryTabType tab;
    int spot;
  };
  using enum CountryTabType;
  for (const Case& each : {Case{KuniType::none, 19, 5, East, 19},
                           {KuniType::none, 32, 5, Central, 23},
                           {KuniType::none, 25, 5, East, 10},
                           {KuniType::north, 0, 5, North, 4},
                           {KuniType::none, 0, 5, West, 5},
                           {KuniType::none, 0, 999, Central, 23}}) {
    DataManager::homeScreenDisplayInfo().SetScreenIkuseiScreen(each.country, ResinId{each.linked});
    const Spots::Selection chosen = Spots::Preselect(ResinId{each.last});
    EXPECT_EQ(std::pair(ToInt(chosen.tab), ToInt(chosen.spot)), std::pair(ToInt(each.tab), each.spot))
        << each.linked;
  }
}

// The arrows go one country on and back again, so that the way continues from the spot first
// chosen. Each name in the loop is a control found on just one of the views, from the party over
// the map to the list of main cards, and is checked before the next step back.
TEST_F(TrainingEntry, BackLeadsFromThePartyOverMapAndCardToHome) {
  EnterHome();
  OpenMap();
  Tap("arrow0");
  EXPECT_EQ(Map()->selectedCountry, CountryTabType::Event);
  Tap("arrow1");
  Play(1.5);
  Tap("okButton");
  for (const char* view : {"startButton", "countryTab0", "refineButton"}) {
    ASSERT_TRUE(player::CanTouch(view)) << view;
    Tap("backButton");
  }
  WaitUntilReady();
  EXPECT_TRUE(Home()->Shows("Home"));
}

// The drag begins on a pin, so the same touch could be taken for a choice. The country must change
// and the chosen spot must not.
TEST_F(TrainingEntry, ASwipeTurnsTheMapAlsoFromAPinAndChoosesNone) {
  EnterHome();
  OpenMap();
  Play(1);
  const ResinId chosen = Map()->selectedResinId;
  player::Drag("ResinIcon", {250, 20}, 0.1);
  EXPECT_EQ(Map()->selectedCountry, CountryTabType::Event);
  EXPECT_EQ(Map()->selectedResinId, chosen);
}

// Opening a country's tab does not change the chosen spot. The first okButton therefore only turns
// the map back to it, and the second goes on to the party.
TEST_F(TrainingEntry, OkFirstGoesBackToTheChosenSpotIfAnotherCountryIsOpen) {
  EnterHome();
  OpenMap();
  const CountryTabType country = Map()->selectedCountry;
  Tap("countryTab2");
  Tap("okButton");
  EXPECT_EQ(Map()->selectedCountry, country);
  EXPECT_FALSE(player::CanTouch("startButton"));
  Tap("okButton");
  EXPECT_TRUE(player::CanTouch("startButton"));
}

TEST_F(TrainingEntry, NobodySetsOutWithoutRoomForWhomTheRunWakes) {
  EnterHome();
  OpenMap();
  // The limit is set to the number already owned, so there is room for none.
  DataManager::main_info().max_mission_characters = DataManager::my_mini().GetCardCount();
  Tap("okButton");
  EXPECT_TRUE(SaysWhyNot());
  EXPECT_FALSE(player::CanTouch("startButton"));
}

// The notice is queued without being shown and the flag is deleted before home loads, so both are
// waiting when it opens. No dialog may count until okButton is tapped, and then there must be
// exactly one.
TEST_F(TrainingEntry, TheMapTellsThatTheHouseIsOpenAfterTheNotices) {
  Prepare();
  PostAndWait(TrainingStartApi(ResinId{3}, 1, false, -1, "", {}, ItemID{-1}));
  answer = Json();
  PopupManager::Instance()->SetPopup(Json::Parse(R"({"!title": [3]})"), /*show_popup=*/false);
  Util::Delete(PPKeys::WIZARDS_HOUSE_TEST_FLAG);
  DataManager::homeScreenDisplayInfo().SetScreenIkuseiScreen(KuniType::none, ResinId::none);
  LoadHome();
  Play(4);
  EXPECT_EQ(DialogCount(), 0);
  Tap("okButton");
  EXPECT_EQ(DialogCount(), 1);
}

// With -1 as the main card, the screen has to choose one itself and send the party first. The
// server refuses that once, which must lead home. The second visit succeeds, so the row is then a
// real one and the screen can be used.
TEST_F(TrainingEntry, ARefusedFirstCardLeadsHomeWhereTheBarsStillWork) {
  EnterHome();
  DataManager::user_training_data().scenario_card_row_id = -1;
  server.Fail({.how = Failure::Status, .path = "game/trainingPartyUpdate", .code = 10016});
  Home()->ChangeScreen("Ikusei");
  Play(2);
  PressDialog(1);
  WaitUntilReady();
  EXPECT_TRUE(Home()->Shows("Home"));
  TakeErrors();
  GoTo("Ikusei");
  EXPECT_GT(DataManager::user_training_data().scenario_card_row_id, 0);
  EXPECT_TRUE(player::CanTouch("okButton"));
}

// Button 3 of the first dialog asks to give the run up, and button 1 of the second declines. The
// first dialog can then be answered again, and the run must still be open. Only button 2 of the
// second question ends it, after which the map is gone and the main cards are back.
TEST_F(TrainingEntry, AnOpenRunIsGivenUpOnlyAfterTwoQuestions) {
  OpenRunAt(3);
  Tap("countryTab1");
  Play(1);
  Tap("ResinBanner");
  Tap("okButton");
  EXPECT_NE(Dialog().wintext.find(Spots::Of(ResinId{3}).name), std::string::npos);
  PressDialog(3);
  PressDialog(1);
  PressDialog(3);
  EXPECT_TRUE(DataManager::user_training_data().IsIkusei());
  PressDialog(2);
  Play(1);
  PressDialog(1);
  Play(1);
  EXPECT_FALSE(DataManager::user_training_data().IsIkusei());
  EXPECT_FALSE(Map());
  EXPECT_TRUE(player::CanTouch("refineButton"));
}

TEST_F(TrainingEntry, TheDetailsStepOverLockedSpotsAndStayIfAllAre) {
  LogIn();
  game.SkipFirstVisits();
  const auto window = Instantiate<SpotDetailWindow>(scene);
  window->Init(Spots::Of(ResinId{20}));
  Play(0.5);
  for (const auto& [way, spot] : {std::pair{150.f, 19}, {-150.f, 20}}) {
    player::Drag("swipeButton", {way, 0});
    Play(0.5);
    EXPECT_EQ(window->thisResinId, ResinId{spot});
  }
  // In the list, 20 is followed by 25 and then by 2, so one step passes over the locked spot.
  window->ResinCursor(true);
  EXPECT_EQ(window->thisResinId, ResinId{2}) << "25 needs a higher rank";
  // At rank 0 all spots are locked, so the search goes round the whole list and the window keeps
  // spot 2.
  DataManager::main_info().rank = 0;
  window->ResinCursor(false);
  EXPECT_EQ(window->thisResinId, ResinId{2});
}

// Both costs must differ, or the test could not tell which of them was charged. The player's own
// entry for the spot has to count, not the table's.
TEST_F(TrainingEntry, ARunCostsTheTpThatTheMapShows) {
  LogIn();
  const int before = DataManager::main_info().tp,
            shown = DataManager::ikusei_select_info().GetResinInfo(ResinId{23}).tp_cost;
  ASSERT_NE(shown, Spots::Of(ResinId{23}).tp_cost) << "a campaign runs there";
  PostAndWait(TrainingStartApi(ResinId{23}, 1, false, -1, "", {}, ItemID{-1}));
  EXPECT_EQ(DataManager::main_info().tp, before - shown);
}

TEST_F(TrainingEntry, ARunBeginsWithAtLeastWhatTheMainCardShows) {
  LogIn();
  const UserTrainingData& run = DataManager::user_training_data();
  const std::vector<int> shown =
      CardRules::StartParameters(*DataManager::my_card().GetCardInfo(run.scenario_card_row_id));
  PostAndWait(TrainingStartApi(ResinId{1}, 1, false, -1, "", {}, ItemID{-1}));
  // Compares place by place and also needs equal lengths: 120 against 100 passes, 99 against 100
  // does not. The run is held by reference, so these are its values after the start.
  EXPECT_TRUE(std::ranges::equal(run.scenario_card_params, shown, std::greater_equal()));
}

// The best partner of a first automatic party is banned afterwards, so that party is known to
// break the ban. Forming it again must leave nobody banned, fill the places and not use the main
// card a second time as a partner.
TEST_F(TrainingEntry, APartyFormedByItselfLeavesOutWhoIsBanned) {
  LogIn();
  PartyScreenManager::Instance()->InitPartyIkuseiScreenData();
  IkuData().InitTrainingPartyEditView();
  IkuData().OpenPartyEditWindow();
  IkuData().SetResinId(3);
  IkuData().AutoEditParty({SortBonus::all});
  const CardId best = IkuData().Partners().at(0)->card_id;
  DataManager::user_training_data().SetBanKyara({DataManager::character_card_table().GetInfo(best).chara_id},
                                                {});
  EXPECT_FALSE(IkuData().GetBanCardNamesOpenParty().empty());
  IkuData().AutoEditParty({SortBonus::all});
  EXPECT_TRUE(IkuData().GetBanCardNamesOpenParty().empty());
  EXPECT_TRUE(IkuData().FullCardPartyEdit());
  EXPECT_EQ(std::ranges::count(IkuData().OpenParty(), IkuData().scenarioCardRowId), 0);
}

// Button 1 declines, and no update may have reached the server by then. The second time button 2
// agrees, and the card is both stored and accepted for the map.
TEST_F(TrainingEntry, AMainCardLeavesAnotherPartyOnlyIfThePlayerAgrees) {
  EnterHome();
  GoTo("Ikusei");
  TapCard(1019);
  Tap("okButton");
  PressDialog(1);
  EXPECT_TRUE(server.Requests("game/trainingPartyUpdate").empty());
  Tap("okButton");
  PressDialog(2);
  Play(1);
  EXPECT_EQ(DataManager::user_training_data().scenario_card_row_id, 1019);
  EXPECT_TRUE(Map());
}

// Card 1011 is the main card. Put into the lent card's place while that holds no own card, it is
// refused with a dialog and stays where it is. Once 1001 stands there, the same tap makes the two
// change places.
TEST_F(TrainingEntry, TheMainCardLeavesItsPlaceOnlyToAnotherOwnOne) {
  OpenParty();
  Tap("partnerCard4");
  Tap("myCardButton");
  TapCard(1011);
  PressDialog(1);
  EXPECT_EQ(IkuData().scenarioCardRowId, 1011);
  TapCard(1001);
  Tap("partnerCard4");
  Tap("myCardButton");
  TapCard(1011);
  EXPECT_EQ(IkuData().scenarioCardRowId, 1001);
  EXPECT_EQ(IkuData().friendCardInfo->row_id, 1011);
}

// Two lamps are held, so two slots take one and the third refuses. The mask is held and can be
// set, but Chosen leaves it out at spot 3. When only one lamp remains, the second slot comes out
// empty too, so the count is checked again on reading and not just when an item is set.
TEST_F(TrainingEntry, ItemsComeAlongOnlyWhileTheyAreHeldAndValid) {
  LogIn();
  constexpr ItemID kLamp{101}, kDisasterMask{207}, kNone = ItemID::none;
  DataManager::my_item().SetItemCount(kLamp, 2);
  DataManager::my_item().SetItemCount(kDisasterMask, 1);
  ItemSelectSetData preset(ItemType::ikusei, ResinId{3});
  preset.ChangeSet(1);
  for (const int slot : {0, 1}) EXPECT_TRUE(preset.ChangeItem(slot, kLamp));
  EXPECT_FALSE(preset.ChangeItem(2, kLamp));
  EXPECT_TRUE(preset.ChangeItem(2, kDisasterMask));
  EXPECT_EQ(preset.Chosen(), (ItemSelectSetData::Items{kLamp, kLamp, kNone})) << "the mask is for events";
  DataManager::my_item().SetItemCount(kLamp, 1);
  EXPECT_EQ(preset.Chosen(), (ItemSelectSetData::Items{kLamp, kNone, kNone}));
}

// Puts three obstacles in the way in turn: a banned partner, too few TP, and an event item without
// an event. Each is taken away before the next, so that the dialog is known to be about the one
// being tested. At the end no start may have been requested.
TEST_F(TrainingEntry, WhatStandsAgainstAStartIsSaidAndTheRunNotBegun) {
  OpenParty();
  IkuData().SetFriendCard(1001);  // no place is empty
  const CardId partner = IkuData().Partners().at(0)->card_id;
  UserTrainingData& training = DataManager::user_training_data();
  training.SetBanKyara({}, {partner});
  Tap("startButton");
  EXPECT_THAT(Dialog().wintext, HasSubstr(DataManager::character_card_table().GetInfo(partner).name));
  PressDialog(1);
  training.SetBanKyara({}, {});

  // exchange sets the TP to 0 and hands back the old value, which is restored after the dialog.
  const int tp = std::exchange(DataManager::main_info().tp, 0);
  Tap("startButton");
  EXPECT_EQ(Dialog().Button2Text, Localized("HOME_GAME_PARTY_PARTNER_IKUSEI_RECOVER_BUTTON"));
  PressDialog(1);
  DataManager::main_info().tp = tp;

  IkuData().SetEventItem(ItemID{205});
  DataManager::event_info_list() = {};
  Tap("startButton");
  EXPECT_EQ(Dialog().wintext, LocalizeTextDic::EVENT_END_MESSAGE());
  EXPECT_TRUE(server.Requests("game/trainingStart").empty());
}

// The follow is looked for only after the list of lenders has been closed, and the last request
// must name the lender whose button was tapped.
TEST_F(TrainingEntry, AFollowMadeAmongTheLendersIsSent) {
  OpenParty();
  Tap("partnerCard4");
  const std::string lender = DataManager::training_friend_info().List().at(0)->uniqueId;
  Tap("friend" + lender + "/followButton");
  Tap("friendCloseButton");
  Play(0.5);
  EXPECT_THAT(LastBodyText("game/followUpdate"), HasSubstr(lender));
}

// The list of lenders fails once, so the player can only put an own card into the place. The guide
// must not let the start be tapped then, and a new tap on the place has to fetch the list again.
TEST_F(TrainingEntry, TheGuideAsksForALenderAgainIfTheListDidNotCome) {
  EnterHome();
  MakeDue(KobetsuType::Ikusei);
  OpenMap();
  for (const char* button : {"okButton", "autoButton", "form"}) Tap(button);
  server.Fail({.how = Failure::Status, .path = "game/trainingFriendList", .code = 20011});
  Tap("partnerCard4");
  PressDialog(1);
  Play(0.5);
  Tap("myCardButton");
  Tap("card1029");
  Play(1);
  EXPECT_FALSE(player::CanTouch("startButton"));
  Tap("partnerCard4");
  EXPECT_FALSE(DataManager::training_friend_info().List().empty());
}

}  // namespace
}  // namespace velumen
