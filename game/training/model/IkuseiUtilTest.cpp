/*
 * Checks the rules, texts and screen animations of training at their edges. The number tests need
 * no game around them; the ranks alter `GlobalInfo` and a release flag, and the texts need
 * localized words, so these use fixtures. The screen tests play time forward and read the order of
 * callbacks from a string.
 */
#include "engine/draw/CanvasGroup.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/ReleaseFlags.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/story/StoryCommands.h"
#include "game/testing/GameFixture.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/model/IkuseiTexts.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/testing/RunFixture.h"

namespace velumen::Ikusei {

namespace {

using namespace IkuseiUtil;
using testing::ElementsAre;

TEST(TrainingNumbers, ProductsAreRoundedDownInSinglePrecision) {
  // -15 × 0.5 is -7.5 and becomes -8: rounding goes down, not towards zero.
  EXPECT_EQ((ParamValue{10, -15, 5, 0, 7} * 0.5f), (ParamValue{5, -8, 2, 0, 3}));
  // On paper this is 53, but the nearest `float` to 0.53 lies a little below it, so the product
  // stays under 53. The next line loses 63 in the same way.
  EXPECT_EQ(Scaled(100, 0.53f), 52);
  EXPECT_EQ(Scaled(75, 0.84f), 62);
}

TEST(TrainingNumbers, NoticesGiveBackWhatWasPackedIntoThem) {
  // Covers both ends of the range, a fall, a rise and two values that stay. Only the first and the
  // fourth rise, so only Passion and Cool come back from the flags.
  const ParamValue before{0, 1, 9999, 120, 80}, after{9999, 0, 9999, 135, 80};
  const NoticeInfo notice = GetParamUpInfo(before, after, GetParamUpFlag(after - before));
  EXPECT_EQ(ConvertCommuParamChange(notice), std::pair(before, after));
  EXPECT_THAT(ConvertParamUpTypeList(notice.text1), ElementsAre(ParamType::Passion, ParamType::Cool));
  EXPECT_THAT(ConvertParamUpTypeList("x"), ElementsAre());
  EXPECT_THAT(ConvertPartnerListFromFlag(21),
              ElementsAre(PartnerType::Partner1, PartnerType::Partner3, PartnerType::Partner5));
  EXPECT_EQ(ConvertPartnerFlagFromList(ConvertPartnerListFromFlag(21)), 21);
}

TEST(TrainingNumbers, ALotteryNeverDrawsWhatHasNoWeight) {
  Dice dice;
  const RandomManager draws(dice);
  // With weights 0, 3, 0, 1 the draws 0 and 2 fall to index 1 and the draw 3 to index 3.
  dice.Script({0, 2, 3});
  for (const int index : {1, 1, 3}) EXPECT_EQ(draws.Lottery(std::vector{0, 3, 0, 1}), index);
  // Weights that add up to 0 leave nothing to draw, just like an empty list.
  EXPECT_EQ(draws.Lottery(std::vector{5, -5}), std::nullopt);
  EXPECT_EQ(draws.Lottery({}), std::nullopt);
  EXPECT_THROW(draws.RollDice(0), std::out_of_range);
}

using TrainingRanks = PlayerFixture;

TEST_F(TrainingRanks, EndWhereTheCapDoes) {
  using enum ParamRankType;
  for (const auto& [value, rank] : {std::pair(249, C), {250, B}, {749, A}, {750, S}, {2000, S}})
    EXPECT_EQ(GetParamRank(value), rank) << value;
  EXPECT_EQ(GetNextRankText(A), "S");
  EXPECT_EQ(GetNextRankText(S), "");

  DataManager::third_anniv_gacha_release_flag() = true;
  GlobalInfo& global = Table<GlobalInfo>();
  // One point short of S+, so the released rank is still out of reach and even 5000 is S.
  global.Training_MAX_Parameter = GetNextRankBorder(S) - 1;
  EXPECT_EQ(GetParamRank(5000), S);
  global.Training_MAX_Parameter = 20'000;
  EXPECT_EQ(GetParamRank(5000), SPlus);
  EXPECT_EQ(GetNextRankText(S), "S+");
  EXPECT_EQ(MaxParamValue(), 9999) << "more would not fit into a notice";
}

using TrainingTexts = GameFixture;

TEST_F(TrainingTexts, EveryParameterAndConditionHasItsWords) {
  // 0 and 6 lie just outside both enums, which count from 1 to 5, and must give empty texts.
  for (int number = 0; number <= 6; ++number) {
    const ParamType type{number};
    const ConditionType condition{number};
    for (const std::string& text :
         {GetParamName(type), GetParamChangeText(type, true), GetParamChangeText(type, false),
          GetConditionName(condition), GetConditionNotice(condition), GetConditionDesc(condition)}) {
      EXPECT_EQ(text.empty(), number == 0 || number == 6) << number;
    }
  }
  EXPECT_NE(GetPartnerCharacterConditionDesc(PartnerConditionType::Cold), "");
  EXPECT_EQ(GetColorFormatFromHexCode(ParamTextColorHexCode(ParamType::Cool)), "<color=#03B8E6>");
}

TEST_F(TrainingTexts, ASpeechKnowsItsSpeakersAndHowLongToWait) {
  LogIn();
  EXPECT_EQ(GetMissionName(MissionCharaId{1}), "剛睜眼");
  // The title holds a code for the player and the sign that joins two speakers. Of the icons the
  // leading 0 stays, while the later one is dropped.
  const EpisodeInfo speech =
      GetEpisodeData({.chatTitle = "#NN#・伊絲汀", .icon = {"0", "伊絲汀", "0", "12"}, .chat = "一\n二\n"});
  EXPECT_EQ(speech.name, DataManager::main_info().NickName + "・伊絲汀");
  EXPECT_TRUE(speech.isOwn && speech.isDoubleSpeak);
  EXPECT_THAT(speech.charaId, ElementsAre(0, 1, 12));
  // The closing break adds no line, so this is two lines at the highest speed. Speed 1 and a text
  // of four lines lie outside the table and wait 0 seconds.
  EXPECT_EQ(GetEpisodeTextWaitTimeInAuto(3, speech.text), 0.7f);
  EXPECT_EQ(GetEpisodeTextWaitTimeInAuto(1, speech.text), 0);
  EXPECT_EQ(GetEpisodeTextWaitTimeInAuto(3, GetEpisodeData({.chat = "1\n2\n3\n4"}).text), 0);
}

class TrainingScreens : public EngineFixture {
 protected:
  Callback<> Note(char what) {
    return {this, [this, what] { heard += what; }};
  }

  // Must stand before `group`, which is initialized from it.
  Ref<Object> panel = scene->AddChild("panel");
  Ref<CanvasGroup> group = panel->Add<CanvasGroup>();
  std::string heard;
};

TEST_F(TrainingScreens, AFadeThatIsOvertakenEndsFirst) {
  InitializeCanvasGroup(group);
  // The two requests marked x ask for the state that the group is already in, and their callbacks
  // must never be heard.
  HideCanvasGroup(group, Note('x'));
  ShowCanvasGroup(group, Note('s'));
  HideCanvasGroup(group, Note('h'));
  // No time has passed: the hide itself ends the running show and calls its callback at once.
  EXPECT_EQ(heard, "s");
  ShowCanvasGroup(group, Note('s'));
  Play(0.2);
  ShowCanvasGroup(group, Note('x'));
  Play(0.2);
  EXPECT_EQ(heard, "shs");
  EXPECT_TRUE(panel->IsActive() && group->IsInteractable() && group->Alpha() == 1);
}

TEST_F(TrainingScreens, CutInsComeStayAndGo) {
  const Ref<Object> mask = scene->AddChild("mask");
  panel->place.SetSize({720, 200});
  // Both animations start together and share the clock: 2.3 seconds at the first checks, 2.65 at
  // the next, 4.35 at the end.
  AnimateSpecialCommandCutIn(mask, panel, Note('e'));
  AnimateCutInPlate(group, {0, 100});
  EXPECT_EQ(panel->place.Local().y, 480);
  Play(2.3);
  EXPECT_EQ(mask->place.Local().x, 0);
  // The mask has taken on the height of the panel.
  EXPECT_EQ(mask->place.Size().y, 200);
  EXPECT_EQ(panel->place.Local().y, 100);
  Play(0.35);
  EXPECT_EQ(heard, "e");
  // The mask is already gone while the plate is still fully visible.
  EXPECT_TRUE(!mask->IsActive() && group->Alpha() == 1);
  Play(1.7);
  EXPECT_FALSE(panel->IsActive());
}

}  // namespace

}  // namespace velumen::Ikusei
