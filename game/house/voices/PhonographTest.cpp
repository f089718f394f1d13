/*
 * Plays the voice player through its screens against a test server and checks what is sent, what
 * the profile holds afterwards and what the player can touch. The server keeps the requests and
 * can be told to refuse one, which shows their order and what a retry sends. The rules are also
 * called directly, without a screen, and the purchase and filter windows are put straight on the
 * scene.
 */
#include "engine/draw/Image.h"
#include "engine/testing/Player.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/SharedIds.h"
#include "game/data/filters/PhonographShibori.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/house/PhonographVoiceInfo.h"
#include "game/home/Details.h"
#include "game/house/testing/HouseFixture.h"
#include "game/house/voicelist/PhonographContent.h"
#include "game/house/voicelist/PhonographRefineWindow.h"
#include "game/house/voicelist/PhonographSelectVoiceWin.h"
#include "game/house/voicelist/VoiceBuyWindows.h"
#include "game/house/voices/PhonographController.h"
#include "game/house/voices/PhonographRules.h"
#include "game/shop/items/ShopDescriptionWindow.h"
#include "game/ui/lists/CellList.h"
#include "game/workbench/Books.h"
#include "sample/server/Accounts.h"

namespace velumen {
namespace {

constexpr char kProfile[] = "game/profileUpdate", kStars[] = "game/phonographFavorites";

class PhonographTest : public HouseFixture {
 protected:
  /// As a link from outside the house does.
  void EnterVoicePlayer() {
    EnterMap(1, /*by_the_house=*/false);
    // The screen switches itself on when its character's files are loaded; the 0.2 seconds outlast
    // its fade of 0.1.
    ASSERT_TRUE(PlayUntil([] { return player::CanTouch("voiceButton"); }));
    Play(0.2);
  }
  static Ref<CellList> List() { return Part("voices")->Find<CellList>(); }
  void TapInRow(int row, const char* part) {
    player::Tap(List()->CellOf(row)->Child(part));
    Play(0.7);
  }
  static std::string Background() {
    return Part("PhonographController")->Child("background")->Find<Image>()->GetSprite().Name();
  }
};

TEST_F(PhonographTest, TheDefaultCardAndWhatACardSays) {
  Prepare();
  const auto choice = [](std::vector<int> ids) {
    MyCard::List cards;
    for (const int id : ids)
      cards.push_back(std::make_shared<CardCopy>(CardCopy{.row_id = id, .card_id = CardId{id}}));
    return Phonograph::DefaultCardRow(cards);
  };
  // The last digit of a sample card's id is its rarity.
  EXPECT_EQ(choice({12, 33, 24, 44}), 44);
  EXPECT_EQ(choice({44, 12}), 44);
  EXPECT_EQ(choice({}), 0);

  // Card 12 gets its character's line, 13 its own, and a chosen voice comes before both.
  EXPECT_EQ(Phonograph::LineOf(CardId{12}, PhonographId::none).file, "voice_1_1_1");
  EXPECT_EQ(Phonograph::LineOf(CardId{13}, PhonographId::none).file, "card_voice_13_1_1");
  EXPECT_EQ(Phonograph::LineOf(CardId{13}, PhonographId{14}).file, "voice_1_1_2");
  EXPECT_EQ(PhonographPackContent::GetVoiceText(PhonographId{14}), "地圖借我一下。……原…");
  for (const auto& [index, count, position] :
       {std::tuple{0, 9, 1.f}, {1, 9, 0.5f}, {8, 9, 0}, {3, 7, 0}, {3, 5, 1}})
    EXPECT_EQ(PhonographSelectVoiceWin::ScrollPosition(index, count), position);
}

TEST_F(PhonographTest, StarsAndChoiceAreSentWhenTheListClosesAndOnlyIfTheyChanged) {
  EnterVoicePlayer();
  EXPECT_EQ(Voice(), "voice_1_21_1");
  // Replaces the stored stars after the screen has taken its own copy, so this is the side with
  // which the edits are compared on closing: 11 starred, 14 not.
  DataManager::phonographVoiceInfo() = PhonographVoiceInfo(
      Json::Parse(R"({"voices": [{"id": 11, "favorite": true}, {"id": 14, "favorite": false}]})"));
  Tap("voiceButton");
  // Two taps bring the star back to its stored state, so closing the list has nothing to send.
  for (int i = 0; i < 2; ++i) TapInRow(0, "star");
  player::PressKey(Key::Back);
  TapSoon("voiceButton");
  EXPECT_TRUE(server.Requests(kStars).empty() && server.Requests(kProfile).empty());

  TapInRow(0, "star");
  Tap("voiceTab2");
  EXPECT_EQ(TextOf(Part("voiceCount")), "1/1");
  // The stars go first and fail, so the choice of voice 14 isn't sent either, and the list stays
  // open for the second tap, which sends both.
  server.Fail({.how = Failure::Status, .path = kStars, .code = 10036});
  Tap("voiceRow");
  PressDialog(1);
  EXPECT_TRUE(server.Requests(kProfile).empty());
  Tap("voiceRow");
  EXPECT_EQ(LastBody(kStars), R"({"voices_to_add":[],"voices_to_delete":[11]})");
  EXPECT_EQ(DataManager::main_info().phonograph_voice_id, PhonographId{14});
  EXPECT_EQ(Voice(), "voice_1_1_2");
  EXPECT_EQ(PhonographContent::MarkOf(PhonographId{15}), PhonographContent::Mark::None);
  EXPECT_EQ(PhonographContent::MarkOf(PhonographId{13}), PhonographContent::Mark::NeverListed);
}

TEST_F(PhonographTest, StarsAreSentWhenTheProgramClosesOverTheList) {
  EnterVoicePlayer();
  Tap("voiceButton");
  TapInRow(0, "star");
  // The list is still open here, so the changed star has to go out with the closing of the
  // program.
  CloseProgram();
  EXPECT_EQ(server.Requests(kStars).size(), 1u);
}

TEST_F(PhonographTest, BoughtVoicesKeepTheirRowsUnderTheFilter) {
  // One of a wizard whose summer voice is sold singly.
  server.EditUser(sample::Accounts::kSampleUid,
                  [](Json& user) { user["data"].Set("phonograph_card_row_id", 1018); });
  EnterVoicePlayer();
  for (const char* button : {"voiceButton", "filterButton", "owned1", "okButton"}) Tap(button);
  ASSERT_EQ(List()->Count(), 2);
  TapInRow(1, "notOwned");
  Tap("okButton");
  PressDialog(1);
  Play(0.3);
  TapInRow(0, "notOwned");
  PressDialog(2);
  TapSoon("okButton");  // for exactly the five tickets that are left
  PressDialog(1);
  EXPECT_EQ(TextOf(Part("voiceCount")), "3/3");
  // The bought rows no longer fit the filter but stay while the tab stands. Going to voiceTab1 and
  // then to voiceTab0 applies it anew, and nothing matches.
  EXPECT_EQ(List()->Count(), 2);
  EXPECT_FALSE(player::CanTouch("notOwned"));
  EXPECT_EQ(BooksDisagree(server), "");

  Tap("voiceTab1");
  TapInRow(0, "notOwned");
  EXPECT_FALSE(player::CanTouch("okButton"));
  Tap("leaveButton");
  Tap("voiceTab0");
  EXPECT_TRUE(IsShown("noMatch"));
}

TEST_F(PhonographTest, AVoiceIsSoldForExactlyTheTicketsThatItCosts) {
  Prepare();
  // Voice 12 costs two tickets: one is too few, and exactly two are enough.
  for (const int held : {1, 2}) {
    DataManager::my_item().SetItemCount(Util::phonograph_ticket, held);
    const auto window = Instantiate<VoiceBuyWindow>(scene);
    window->Init(PhonographId{12}, {});
    Play(0.5);
    EXPECT_EQ(player::CanTouch("okButton"), held == 2);
    window->Dismiss();
    Play(0.5);
  }
}

TEST_F(PhonographTest, AllYearsOrNoneAreNoFilterAlsoBesideASavedYearThatIsGone) {
  Prepare();
  PhonographShibori& filter = DataManager::phonographShibori();
  // Year 9 stands for the saved year that is gone; unchosen, it must not keep the full set from
  // counting as no filter.
  filter.year_shibori = {{9, false}};
  // The rounds build on each other: years 1 and 2 stay set from the first, so year 3 completes
  // them in the second, and the filter goes to "all" with year 1 cleared.
  for (const auto& [taps, is_all] : {std::pair{std::vector{"year1", "year2"}, false}, {{"year3"}, true}}) {
    Instantiate<PhonographRefineWindow>(scene)->Init({}, true);
    Play(0.3);
    for (const char* chip : taps) Tap(chip);
    Tap("okButton");
    EXPECT_EQ(filter.year_subete, is_all);
    EXPECT_EQ(filter.year_shibori[1], !is_all);
  }
}

TEST_F(PhonographTest, ARefusedBackgroundIsTakenBackAndAnotherCardLosesTheVoice) {
  EnterVoicePlayer();
  const std::string before = Background();
  Tap("backgroundButton");
  Tap("backgroundCell");
  // The profile request fails, so the choice is taken back. The two Backs after the preview return
  // to the screen, whose picture must be the old one.
  server.Fail({.how = Failure::Status, .path = kProfile, .code = 10036});
  Tap("okButton");
  PressDialog(1);
  Tap("previewButton");
  for (int i = 0; i < 2; ++i) {
    player::PressKey(Key::Back);
    Play(0.7);
  }
  EXPECT_EQ(Background(), before);
  for (const char* button : {"backgroundButton", "backgroundCell", "okButton"}) Tap(button);
  EXPECT_NE(Background(), before);

  Tap("charaButton");
  Tap("IkuseiCardContent");
  EXPECT_NE(DataManager::main_info().phonograph_card_row_id, 1011);
  EXPECT_EQ(DataManager::main_info().phonograph_voice_id, PhonographId::none);
  // No voice is chosen now, but LineOf still finds a usual line for the new card.
  EXPECT_NE(Voice(), "");
}

TEST_F(PhonographTest, ATouchEndsTheZoomButNotTheBareView) {
  using enum PhonographController::ViewStatus;
  EnterVoicePlayer();
  const auto screen = Part("PhonographController")->Find<PhonographController>();
  Tap("zoomButton");
  Tap("head_tap");
  EXPECT_EQ(screen->GetViewStatus(), nomal);
  Tap("hideButton");
  PressDialog(1);
  // The bare view outlasts these touches; bubbleButton brings up bubbleClose, which fades the
  // bubble out.
  for (const char* part : {"head_tap", "bubbleButton", "bubbleClose"}) Tap(part);
  EXPECT_EQ(screen->GetViewStatus(), charaView);
  EXPECT_FALSE(IsShown("bubble"));
  // Two taps in a row reach the catcher as a double tap, which brings the controls back.
  for (int i = 0; i < 2; ++i) player::TapAt({-300, 560});
  EXPECT_EQ(screen->GetViewStatus(), nomal);
}

TEST_F(PhonographTest, AGrownUpTwinHasNoListAndSaysHerOwnLine) {
  Prepare();
  // The card in this row is exchanged before entering, so the screen opens with one whose
  // adult_flag bars the list.
  DataManager::my_card().GetCardInfo(1011)->card_id = CardId{57};
  EnterVoicePlayer();
  EXPECT_EQ(Voice(), "card_voice_57_1_1");
  Tap("voiceButton");
  EXPECT_THAT(Dialog().wintext, testing::HasSubstr("一個人的舞步"));
  PressDialog(1);
  EXPECT_FALSE(player::CanTouch("voiceRow"));
}

TEST_F(PhonographTest, WithoutAnyCardItStandsEmptyAndCanBeLeft) {
  Prepare();
  // With no cards DefaultCardRow gives 0 and there is no model to load, yet the controls must come
  // up; EnterVoicePlayer waits for one of them.
  DataManager::my_card().Rebuild(Json::Object({{"cards", Json::Array()}}));
  EnterVoicePlayer();
  Tap("controls/header/backButton");
  EXPECT_TRUE(player::CanTouch("place1"));
}

TEST_F(PhonographTest, ACardsDetailsLeadToItAndOpenAboveItsList) {
  Prepare();
  // A tutorial still due would make Prepare put the default card in place of row 1010.
  TutorialUtil::EndKobetsuTutorial(KobetsuType::phonograph);
  EnterHome();
  OpenDetails(SharedWindows::CardRequest{.row_id = 1010});
  TapSoon("phonograph");
  if (DialogCount() > 0) PressDialog(2);
  TapSoon("charaButton");
  EXPECT_EQ(DataManager::main_info().phonograph_card_row_id, 1010);
  // The long press opens the details above the card list, so its refineButton is out of reach.
  player::Hold("IkuseiCardContent", 1.2);
  Play(0.7);
  EXPECT_FALSE(player::CanTouch("refineButton"));
}

TEST_F(PhonographTest, APackFromTheShopLeadsToItAndOneThatIsNotSoldCannotBeBought) {
  Prepare();
  TutorialUtil::EndKobetsuTutorial(KobetsuType::phonograph);
  // This pack is not for sale, so the tap on okButton must send no purchase.
  Instantiate<PackVoiceBuyWindow>(scene)->Init(PhonographId{14}, false, {});
  Play(0.3);
  Tap("okButton");
  EXPECT_TRUE(server.Requests("game/itemBuy").empty());
  Tap("cancelButton");

  OpenVoicePurchase(ItemShopSetId{27}, scene, {});
  TapSoon("okButton");
  PressDialog(2);
  EXPECT_TRUE(PlayUntil([] { return player::CanTouch("voiceButton"); }));
  EXPECT_TRUE(DataManager::phonographVoiceInfo().IsVoice(PhonographId{12}));
}

}  // namespace
}  // namespace velumen
