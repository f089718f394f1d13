#include "engine/text/Label.h"
#include "game/testing/GameFixture.h"
#include "game/training/model/testing/HeadlessRun.h"
#include "game/training/model/testing/RunFixture.h"
#include "game/training/places/talk/TalkDataManager.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

/// Talks whenever it can, with the partner who loves least.
std::optional<Display> PlayTalk(TalkDataManager& run) {
  if (!run.CanTalk()) return std::nullopt;
  return run.Talk(std::ranges::min(run.GetPartnerTypeList(), {}, [&](PartnerType partner) {
    return run.GetPartnerCharacterLoveValue(partner);
  }));
}
const RegisterPlacePlayer<TalkDataManager> registered(SpecialCommandId::Talk, PlayTalk);

class TalkRules : public RunFixture {
 protected:
  struct OpenTalk : TalkDataManager {
    using TalkDataManager::SetPartnerCharacterLoveValue, TalkDataManager::storage,
        TalkDataManager::SuccessedCommu;
  };

  TalkRules() {
    // Thresholds; a free talk for 15 stamina that gives 10 love and 25 points; a gauge of 3.
    std::string rows;
    for (const int value : {10, 90, 100, 120, 140, 160, 180, 190, 200, 0, 15, 10, 25, 3, 0})
      rows += "1," + std::to_string(value) + "\n";
    SetRows<SpecialCommandConstant>(rows);
    start.partners = {start.partners[0], start.partners[0]};
    talk.save_sink = [](ComebackTimingType) {};
    talk.BuildNewRun(start, dice);
  }

  OpenTalk talk;
};

TEST_F(TalkRules, ALessonsLevelFollowsTheLoveOfItsPartners) {
  const ParamType lesson = talk.GetPartnerCardAttribute(Partner1);
  const std::tuple<int, int, TalkDataManager::LessonLevel> cases[] = {
      {9, 0, {1, 0}}, {10, 0, {2, 0}}, {15, 5, {2, 12}}, {20, 20, {2, 38}}, {100, 100, {10, 100}}};
  for (const auto& [first, second, expected] : cases) {
    talk.SetPartnerCharacterLoveValue(Partner1, first);
    talk.SetPartnerCharacterLoveValue(Partner2, second);
    EXPECT_EQ(talk.GetLessonLevel(lesson), expected) << first << " and " << second;
  }
  talk.SetPartnerCharacterLoveValue(Partner1, 95);
  talk.SetPartnerCharacterLoveValue(Partner2, 0);
  EXPECT_EQ(talk.GetChangedLessonLevel(Partner1), (TalkDataManager::LessonLevel{4, 0})) << "100, not 105";
}

TEST_F(TalkRules, JoinersFillTheGaugeAndATalkSpendsItEvenWithoutStamina) {
  for (const PartnerType partner : {Partner1, Partner2})
    talk.storage.partnerCharacterCommuJoinInfoDic[Cool][partner] = {100, true};
  talk.SuccessedCommu(Happy);
  EXPECT_EQ(talk.FriendValue(), 0);
  talk.SuccessedCommu(Cool);
  EXPECT_FALSE(talk.CanTalk());
  talk.SuccessedCommu(Cool);
  EXPECT_EQ(talk.FriendValue(), 3);

  talk.SetStamina(5);
  talk.SetPartnerCharacterLoveValue(Partner1, 95);
  const int points = talk.GetCurrentParam().GetTotalVal();
  EXPECT_EQ(talk.TalkCost().stamina, 5);
  talk.Talk(Partner1);
  EXPECT_EQ(talk.FriendValue(), 0);
  EXPECT_EQ(talk.Stamina(), 0);
  EXPECT_EQ(talk.GetCurrentParam().GetTotalVal(), points + 50);
  EXPECT_EQ(talk.GetPartResultInfo().specialCommandInfo.partner_love_max_count, 1);
  EXPECT_EQ(TurnFlow(talk).Next(), ComebackTimingType::OnTheWayActionSelect);
}

using TalkOnScreen = GameFixture;

TEST_F(TalkOnScreen, ATalkWantsAFullGaugeAndAPartnerAndUsesUpTheTurn) {
  const Ref<IkuseiPresenter> presenter = SampleRun::ShowChoice(*scene, SpecialCommandId::Talk);
  auto& run = dynamic_cast<TalkDataManager&>(presenter->Run());
  const auto tap = [&](std::initializer_list<const char*> names) {
    for (const char* name : names) {
      player::TapAt(player::PointOf(player::Find(name)));
      Play(0.5);
    }
  };
  tap({"specialSlot", "talkPartner0", "placeMainButton"});
  EXPECT_TRUE(presenter->IsChoosing());
  EXPECT_FALSE(run.IsItemUseAvailable());
  tap({"placeBackButton"});
  EXPECT_TRUE(run.IsItemUseAvailable());

  while (!run.CanTalk()) {
    run.SetStamina(IkuseiDataManager::MaxStamina);
    run.LotteryPartnerCharacterJoin();
    run.ExecCommu(ParamType::Happy);
  }
  const int turn = run.CurrentTurnNo();
  tap({"specialSlot", "placeMainButton"});
  EXPECT_TRUE(presenter->IsChoosing());
  tap({"talkPartner0"});
  EXPECT_EQ(player::Find("placeMainButton")->Child("lines/cost")->Find<Label>()->Text(), "1 回合　精神 -15");
  tap({"placeMainButton"});
  SampleRun::ReadOnUntil([&] { return presenter->IsChoosing(); });
  EXPECT_EQ(run.FriendValue(), 0);
  EXPECT_EQ(run.CurrentTurnNo(), turn + 1);
}

}  // namespace
}  // namespace velumen::Ikusei
