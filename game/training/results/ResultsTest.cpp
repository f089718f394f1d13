/*
 * Plays through the result views as a player would, with taps and drags, and moves the clock by
 * hand between them. The fixture logs in and skips the first visits before each test, and offers a
 * texture for the views that need one. What the views report arrives through callbacks that write
 * to local variables, which the tests then compare with the taps made.
 */
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Texture.h"
#include "engine/lists/ScrollView.h"
#include "engine/objects/Object.h"
#include "engine/templates/Template.h"
#include "engine/testing/Player.h"
#include "game/data/RewardInfo.h"
#include "game/data/RewardType.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/cards/CardLevelTable.h"
#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/language/Localized.h"
#include "game/testing/GameFixture.h"
#include "game/testing/Probes.h"
#include "game/training/results/KakuseiHintWindow.h"
#include "game/training/results/MiniCharaView.h"
#include "game/training/results/PartResultView.h"
#include "game/training/results/ScenarioResultView.h"

namespace velumen::Ikusei {
namespace {

class TrainingResults : public GameFixture {
 protected:
  TrainingResults() {
    LogIn();
    game.SkipFirstVisits();
  }

  void TapAndRest(std::string_view name) {
    player::Tap(name);
    Play(0.4);
  }
  /// Experience at so much of the way through a level of a card of the highest rarity.
  static int ExpAt(int level, float share) {
    // Counts back from the end of the level. If the level ends at 1000 and is 200 long, a share of
    // 0.5 gives 1000 - 100 = 900, halfway between 800 and 1000.
    const CardLevelTable::LevelInfo& row = DataManager::card_level_table().GetInfoByRank(level, 4);
    return row.next_lv_exp_sum - static_cast<int>(row.this_lv_exp_diff * (1 - share));
  }

  SharedTexture texture = Texture::ForCamera(720, 675);
};

TEST_F(TrainingResults, APartResultTellsOfTraitsAndAsksBeforeTheRunIsEndedOrLeft) {
  using enum PartResultView::PartResultClickType;
  std::vector<PartResultView::PartResultClickType> clicks;
  const auto view = Instantiate<PartResultView>(scene);
  view->Initialize("伊絲汀", {});
  // Characteristic 2 is given twice on purpose: the two icons expected below show that a repeated
  // one gets no second icon.
  for (const int id : {1, 2, 2}) view->AddCharacteristic(CharacteristicId{id});
  view->Show({.score = 1500, .characteristicScore = 300},
             {this, [&](PartResultView::PartResultClickType click) { clicks.push_back(click); }});
  // The count starts without the characteristics, at 1500 - 300 = 1200, and has reached the full
  // score after 0.6 s.
  EXPECT_EQ(TextOf("totalScore"), "1,200");
  Play(0.6);
  EXPECT_EQ(TextOf("totalScore"), "1,500");

  const auto icons = player::Find("characteristicButtonParent")->Children();
  ASSERT_EQ(icons.size(), 2u);
  // A finger that slides from the first icon to the second leaves the text of the second.
  player::Drag(player::PointOf(icons[0]), player::PointOf(icons[1]));
  EXPECT_EQ(TextOf("characteristicInfoTitle"),
            DataManager::characteristic_table().GetInfo(CharacteristicId{2}).name);
  // The open description keeps touches from the buttons until a tap elsewhere closes it.
  EXPECT_FALSE(player::CanTouch("nextButton"));
  player::TapAt({0, 400});
  Play(0.4);

  // The first dialog is answered with button 1, which reports no click. Next reports at once, and
  // leaving the run reports after button 2, hence the two clicks expected below.
  TapAndRest("kakuseiButton");
  PressDialog(1);
  TapAndRest("nextButton");
  TapAndRest("interruptButton");
  PressDialog(2);
  Play(0.3);
  EXPECT_EQ(clicks, (std::vector{Next, Interrupt}));
  EXPECT_FALSE(view->Node().IsActive());
}

TEST_F(TrainingResults, ATapEndsTheCountingAndTheAwakeningLeadsToTheChoice) {
  using enum DropItemType;
  // Changed in place, because RunEarnings::Show looks the card up by this same row id.
  CardCopy& card =
      *DataManager::my_card().GetCardInfo(DataManager::user_training_data().scenario_card_row_id);
  card.level = 10;
  // The card starts a fifth of the way through level 10, and the gain below takes it halfway
  // through level 11, so it must pass one level.
  card.exp = ExpAt(10, 0.2f);
  const RewardInfo stone{RewardType::item, 301, 1};
  std::optional<ScenarioResultView::FinishButtonType> chosen;
  int shown = 0;
  const auto view = Instantiate<ScenarioResultView>(scene);
  view->Initialize({.onShownKakuseiCharaWindow = {this, [&] { ++shown; }}});
  // The run has found more than the server gave.
  view->Show(texture, MissionCharaId{4},
             {.next_exp = 8056,
              .scenario_card_exp = ExpAt(11, 0.5f) - card.exp,
              .normal_items = {stone},
              .bonus_items = {stone},
              .mini_chara_row_id = 1},
             {Normal, Rare, Normal}, {view, [view] { view->Start(view->AnimateKakusei()); }}, {},
             {this, [&](ScenarioResultView::FinishButtonType type) { chosen = type; }});
  Play(0.3);
  // The touch screen still lies over the button while the gauges count.
  EXPECT_FALSE(player::CanTouch("okButton"));
  TapAndRest("touchScreen");
  EXPECT_EQ(TextOf("userRank"), "27");
  EXPECT_EQ(player::Find("mainCardExpGauge/levelUp")->Find<CanvasGroup>()->Alpha(), 1);
  // Three drops meet one normal reward and no rare one, so they give one chest, and the bonus item
  // adds the second.
  EXPECT_EQ(player::Find("itemScroll")->Find<ScrollView>()->Content().ChildCount(), 2u);
  EXPECT_TRUE(player::CanTouch("reward_item"));

  player::Tap("okButton");
  Play(5.7);
  // The waits in AnimateKakusei add up to about 5.83 s and the fade after them takes 0.2 s. The
  // window is thus reported at about 6.03 s, after this check at 5.7 s and before the next at 6.5
  // s.
  EXPECT_EQ(shown, 0);
  Play(0.8);
  EXPECT_EQ(shown, 1);
  player::Tap("kakuseiCharaWindowOwakareButton");
  EXPECT_EQ(chosen, ScenarioResultView::FinishButtonType::Owakare);
}

TEST_F(TrainingResults, OnlyTheLatestMiniCharacterThatWasAskedForIsShown) {
  const auto minis = Instantiate<MiniCharaView>(scene);
  minis->Initialize(texture);
  minis->Show(MissionCharaId{3});
  // Asked for before the first has had time to appear, so the first must be dropped even if it is
  // ready later.
  minis->Show(MissionCharaId{4});
  Play(1);
  ASSERT_TRUE(minis->Displayed());
  EXPECT_EQ(minis->Displayed()->Node().name, "mission_chara_4");
  EXPECT_EQ(minis->Displayed()->Node().Parent()->ChildCount(), 1u);

  minis->Show(MissionCharaId{5});
  // Clearing must also call off a request that is still under way, not just remove what is on
  // show.
  minis->ClearMiniChara();
  Play(1);
  EXPECT_FALSE(minis->Displayed());
}

TEST_F(TrainingResults, AFingerThatSlidesOverTheFormsChoosesEachOnce) {
  std::vector<int> shown;
  const auto window = Instantiate<KakuseiHintWindow>(scene);
  window->Initialize(texture, {this, [&](MissionCharaId id) { shown.push_back(ToInt(id)); }}, {});
  window->Show({{MissionCharaId{8}, ParamType::Cool}, {MissionCharaId{4}}});
  Play(0.2);
  player::Drag(player::PointOf(player::Find("hintSelectButton0")),
               player::PointOf(player::Find("hintSelectButton1")));
  // The second form is already chosen when the drag ends, so this tap must not report it again.
  player::Tap("hintSelectButton1");
  EXPECT_EQ(shown, (std::vector{8, 4}));
  EXPECT_EQ(TextOf("anticipationText"), Localized("IKUSEI_HINT_WINDOW_ANTICIPATION_SMOOTH_TEXT"));
}

}  // namespace
}  // namespace velumen::Ikusei
