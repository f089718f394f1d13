/*
 * Plays the display settings through taps and keys on a simulated home screen and checks the
 * requests sent, the records, the picture and the music. Each test opens the window from the home
 * screen's button, and most close it with the back key. The fixture's helpers let time pass after
 * each step, so that loading, fading and answers are done before the next check.
 */
#include "engine/sound/Mixer.h"
#include "engine/touch/Input.h"
#include "game/cards/cells/IkuseiCardContent.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/home/display/ChoiceList.h"
#include "game/home/display/HomePartnerSelectWin.h"
#include "game/home/partner/testing/PartnerFixture.h"
#include "game/resources/characters/PartnerArt.h"

namespace velumen {
namespace {

using testing::Contains;
using testing::Not;
using testing::StartsWith;

class DisplaySettingsTest : public PartnerFixture {
 protected:
  // Home starts with a card's still picture, which lets the tests compare picture names through
  // Still().
  DisplaySettingsTest() {
    Chosen().Set("home_card_status", HomeCardStatus::CardIllust);
    Withhold("home_bg_icon");
  }

  void OpenSettings() {
    // A test may open the settings a second time; home is entered only once.
    if (!Home()) EnterHome();
    Play(0.5);
    Tap("changePartnerButton");
  }
  void CloseSettings() {
    player::PressKey(Key::Back);
    Play(1);
  }
  // Null once the window is gone, which the tests use to check that it closed.
  static Ref<HomePartnerSelectWin> Window() { return Home()->Node().FindBelow<HomePartnerSelectWin>(); }

  /// The cell of that id in the list that is shown.
  static Ref<Object> CellOf(const char* list, int id) {
    // Inactive cells are passed over even if their id matches. A missing id throws, so the test
    // stops here and not at a later tap on nothing.
    for (const auto& cell : player::Find(list)->Find<ChoiceList>()->GetContentsList()) {
      if (cell->IsActive() && cell->Info().id == id) return &cell->Node();
    }
    throw std::runtime_error("it is not listed");
  }
  void Tap(const Ref<Object>& object) {
    player::Tap(object);
    Play(1);
  }
  using HomeFixture::Tap;

  // Picks the first card, background 3 and music 2, and leaves the music tab open. The tests below
  // count on these numbers, which differ from the starting background 2 and music 1.
  void ChooseOneOfEach() {
    const auto first = Window()->Node().FindBelow<IkuseiCardContent>();
    chosen_card = first->Info().cardId;
    Tap(&first->Node());
    Tap("tabButton1");
    Tap(CellOf("list", 3));
    Tap("tabButton2");
    Tap(CellOf("list", 2));
  }
  static std::vector<std::string> Heard() { return Service<Mixer>().Playing(); }

  CardId chosen_card{};
};

TEST_F(DisplaySettingsTest, WithoutAChangeNothingIsSentAndTheTabIsRemembered) {
  OpenSettings();
  Tap("tabButton1");
  Tap(CellOf("list", 5));  // not owned
  EXPECT_TRUE(IsShown("descriptionText"));
  // The first back key closes only the description; the settings stay open for the filter.
  player::PressKey(Key::Back);
  Play(0.5);
  Tap("filterButton");
  // The two taps show both states of the filter: 8 of 10 rows, then 2 of 10.
  EXPECT_EQ(TextOf(player::Find("countText")), "8/10");
  Tap("filterButton");
  EXPECT_EQ(TextOf(player::Find("countText")), "2/10");
  CloseSettings();

  EXPECT_FALSE(Window());
  // This part of the path stands in both game/profileUpdate and game/trainingPartyUpdate, so it
  // covers both requests.
  EXPECT_TRUE(server.Requests("Update").empty());
  OpenSettings();
  // The count is found without a tap on a tab, so the window came back at the stored tab with the
  // stored filter.
  EXPECT_EQ(TextOf(player::Find("countText")), "2/10");
}

TEST_F(DisplaySettingsTest, WhatIsChosenIsSentAndShown) {
  OpenSettings();
  ChooseOneOfEach();
  CloseSettings();

  EXPECT_FALSE(Window());
  EXPECT_EQ(Still(), PartnerArt::OfCard(chosen_card).still);
  EXPECT_TRUE(ShowsBubble());
  EXPECT_THAT(Heard(), Contains("title_bgm"));
  // Background and music travel together: two choices, one request.
  EXPECT_EQ(server.Requests("game/profileUpdate").size(), 1u);
  EXPECT_EQ(DataManager::main_info().background_id, BackgroundId{3});
  EXPECT_EQ(HomeCardId(), chosen_card);
}

TEST_F(DisplaySettingsTest, WhatIsChosenIsSentWhenTheProgramClosesButNotByAPause) {
  OpenSettings();
  ChooseOneOfEach();
  engine.SetPaused(true);
  Play(0.5);
  // OnPause closes the window only when the device wants to quit, so a plain pause sends nothing.
  EXPECT_TRUE(server.Requests("Update").empty());
  CloseProgram();
  EXPECT_EQ(server.Requests("game/profileUpdate").size(), 1u);
  EXPECT_FALSE(server.Requests("game/trainingPartyUpdate").empty());
}

TEST_F(DisplaySettingsTest, WhatTheServerRefusesIsTakenBack) {
  OpenSettings();
  ChooseOneOfEach();
  // Both requests fail, and go on failing, so everything must return to its former value.
  server.Fail({.how = Failure::Status, .path = "Update", .code = 10015, .times = Failure::kAlways});
  CloseSettings();

  EXPECT_GT(DialogCount(), 0);
  EXPECT_FALSE(Window());
  // The partner comes back through the restore step of SendPartner, the background and music
  // through the refused profile.
  EXPECT_EQ(HomeCardId(), CardId{14});
  EXPECT_EQ(Still(), "card_illust_14");
  EXPECT_THAT(Home()->HomeBGName(), StartsWith("home_bg_2_"));
  EXPECT_EQ(DataManager::main_info().bgm_id, BgmId{1});
  EXPECT_THAT(Heard(), Contains("home_bgm"));
}

TEST_F(DisplaySettingsTest, ASpecialIllustrationIsExplainedPreviewedAndHung) {
  OpenSettings();
  Tap("spRadioButton");
  Tap("checkButton");
  Tap("closeButton");
  // The box was ticked before the notice was closed, so the wish is stored.
  EXPECT_EQ(Util::LoadInt(PPKeys::OpenSpecialIllustAlertWindow), 1);
  Tap(CellOf("specialIllustListView", 9));

  Tap("speciallIllustPreviewButton");
  // The preview hides the window and the home bars alike; a tap brings them back.
  EXPECT_FALSE(IsShown("winPrefabCanvas") || IsShown("bars"));
  Tap("tapToReturn");
  EXPECT_TRUE(IsShown("bars"));
  CloseSettings();
  EXPECT_THAT(Still(), StartsWith("special_illust_9_"));
}

TEST_F(DisplaySettingsTest, TheCardsTurnRoundAndTheirFilterOpens) {
  OpenSettings();
  const auto first = Window()->Node().FindBelow<IkuseiCardContent>();
  const CardId before = first->Info().cardId;
  Tap("sortDirectionButton");
  // The same cell is asked again: turning the order round must give it another card.
  EXPECT_NE(first->Info().cardId, before);

  Tap("refineButton");
  EXPECT_TRUE(IsShown("rarityPanel"));
}

TEST_F(DisplaySettingsTest, ASampleEndsWhenItsTabIsLeft) {
  OpenSettings();
  Tap("tabButton2");
  Tap(CellOf("list", 2)->Child("playButton"));
  EXPECT_THAT(Heard(), Contains("title_bgm"));
  Tap("tabButton0");
  Play(1);
  // Leaving the tab goes through ClickTab, which stops the sample, and the home music must be
  // heard again.
  EXPECT_THAT(Heard(), Not(Contains("title_bgm")));
  EXPECT_THAT(Heard(), Contains("home_bgm"));
}

TEST_F(DisplaySettingsTest, ItClosesAlsoWithoutAModelAndWhenTheScreenIsLeft) {
  // The model's file is missing, and the window must close all the same.
  Withhold("isetin_main");
  OpenSettings();
  Tap("live2dRadioButton");
  CloseSettings();
  EXPECT_FALSE(Window());

  OpenSettings();
  Tap("cardRadioButton");
  GoTo("Menu");
  Play(0.5);
  EXPECT_FALSE(Window());
  EXPECT_TRUE(Voices().empty());
  // The flag must be cleared even though the player left the screen without closing the window.
  EXPECT_FALSE(DataManager::user_training_data().is_home_partner_selecting);
}

}  // namespace
}  // namespace velumen
