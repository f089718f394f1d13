/*
 * Tests the talk on two levels: its rules without a screen, with tuned numbers, and the panel
 * through taps in a real scene. OpenTalk opens protected members so that the rules can be set up
 * directly. The file also registers a simple player, which talks as soon as it may.
 */
#include "engine/text/Label.h"
#include "game/testing/GameFixture.h"
#include "game/training/model/testing/HeadlessRun.h"
#include "game/training/model/testing/TunedPlace.h"
#include "game/training/places/talk/TalkDataManager.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

/// Talks whenever it can, with the partner who loves least.
std::optional<Display> PlayTalk(TalkDataManager& run) {
  if (!run.CanTalk()) return std::nullopt;
  // On a tie the partner who comes first in the list is taken.
  return run.Talk(std::ranges::min(run.GetPartnerTypeList(), {}, [&](PartnerType partner) {
    return run.GetPartnerCharacterLoveValue(partner);
  }));
}
const RegisterPlacePlayer<TalkDataManager> registered(SpecialCommandId::Talk, PlayTalk);

struct OpenTalk : TalkDataManager {
  using TalkDataManager::SetPartnerCharacterLoveValue, TalkDataManager::storage,
      TalkDataManager::SuccessedCommu;
};

class TalkRules : public TunedPlace<OpenTalk> {
 protected:
  // Thresholds; a free talk for 15 stamina that gives 10 love and 25 points; a gauge of 3.
  TalkRules() {
    // Both partners are copies of the first, so they share an attribute and their love adds up for
    // the same lesson.
    start.partners = {start.partners[0], start.partners[0]};
    Begin(SpecialCommandId::Talk, "10 90 100 120 140 160 180 190 200  0 15 10 25 3");
  }
};

TEST_F(TalkRules, ALessonsLevelFollowsTheLoveOfItsPartners) {
  const ParamType lesson = place->GetPartnerCardAttribute(Partner1);
  // Level 2 spans the sums from 10 to 90. Sums of 20 and 40 lie 12.5 and 37.5 percent along it,
  // and 12 and 38 are expected, so halves go to the even number.
  const std::tuple<int, int, TalkDataManager::LessonLevel> cases[] = {
      {9, 0, {1, 0}}, {10, 0, {2, 0}}, {15, 5, {2, 12}}, {20, 20, {2, 38}}, {100, 100, {10, 100}}};
  for (const auto& [first, second, expected] : cases) {
    place->SetPartnerCharacterLoveValue(Partner1, first);
    place->SetPartnerCharacterLoveValue(Partner2, second);
    EXPECT_EQ(place->GetLessonLevel(lesson), expected) << first << " and " << second;
  }
  // A talk gives 10, but love stops at 100. That sum just reaches level 4, at 0 percent; 105 would
  // be a quarter of the way to 120.
  place->SetPartnerCharacterLoveValue(Partner1, 95);
  place->SetPartnerCharacterLoveValue(Partner2, 0);
  EXPECT_EQ(place->GetChangedLessonLevel(Partner1), (TalkDataManager::LessonLevel{4, 0})) << "100, not 105";
}

TEST_F(TalkRules, JoinersFillTheGaugeAndATalkSpendsItEvenWithoutStamina) {
  // Both partners join Cool only, so the success in Happy must leave the gauge at 0. After two
  // successes in Cool it stands at 3, its full size.
  for (const PartnerType partner : {Partner1, Partner2})
    place->storage.partnerCharacterCommuJoinInfoDic[Cool][partner] = {100, true};
  place->SuccessedCommu(Happy);
  EXPECT_EQ(place->FriendValue(), 0);
  place->SuccessedCommu(Cool);
  EXPECT_FALSE(place->CanTalk());
  place->SuccessedCommu(Cool);
  EXPECT_EQ(place->FriendValue(), 3);

  // With 5 stamina left of the 15 a talk costs, the price falls to 5, and the talk still goes
  // through.
  place->SetStamina(5);
  place->SetPartnerCharacterLoveValue(Partner1, 95);
  const int points = place->GetCurrentParam().GetTotalVal();
  EXPECT_EQ(place->TalkCost().stamina, 5);
  place->Talk(Partner1);
  EXPECT_EQ(place->FriendValue(), 0);
  EXPECT_EQ(place->Stamina(), 0);
  EXPECT_EQ(place->GetCurrentParam().GetTotalVal(), points + 50);
  EXPECT_EQ(place->GetPartResultInfo().specialCommandInfo.partner_love_max_count, 1);
  EXPECT_TRUE(ChoiceGoesOn());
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
  // The gauge is not full yet, so the main button must do nothing. Items stay locked until the
  // panel is closed.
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
  // Read after the gauge is filled, so that the difference below counts the talk alone.
  const int turn = run.CurrentTurnNo();
  // A full gauge without a chosen partner is not enough either.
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
