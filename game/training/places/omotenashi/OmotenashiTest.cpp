/*
 * Plays the hosting place without a screen, in two ways. PlayOmotenashi is a simple player that
 * picks one command for the current turn, or none. The tests run on a fixture with fixed tuning
 * and check lesson moods, the guests on offer, costs and levels, and gifts that last for several
 * turns. They build on state left by earlier steps in the same test, so the order of hostings and
 * new choices matters.
 */
#include "game/story/StoryCommands.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/testing/HeadlessRun.h"
#include "game/training/model/testing/TunedPlace.h"
#include "game/training/places/omotenashi/OmotenashiDataManager.h"

namespace velumen::Ikusei {
namespace {

/// Hosts whom it can, and now and then asks for another mood.
std::optional<Display> PlayOmotenashi(OmotenashiDataManager& run) {
  const std::vector<CharaId> guests = run.GetTargetCharacter();
  // Outside the range it asks for a change on odd turns, if one is possible; otherwise it returns
  // nothing and leaves the turn to other commands.
  if (!run.IsInsideTargetRange())
    return run.CanChange() && run.CurrentTurnNo() % 2 ? std::optional(run.ExecChange()) : std::nullopt;
  for (const CharaId guest : guests) {
    // The first guest who can come is taken. The 1 answers either question, as a partner's index
    // or a lesson's number.
    if (run.CanExec(guest)) return run.ExecOmotenashi(guest, 1);
  }
  return std::nullopt;
}
const RegisterPlacePlayer<OmotenashiDataManager> registered(SpecialCommandId::Omotenashi, PlayOmotenashi);

// The using declarations make these members public, so that the tests can reach them.
struct OpenOmotenashi : OmotenashiDataManager {
  using OmotenashiDataManager::BeforeStep, OmotenashiDataManager::ChangePartnerLoveCoeffAtCommuJoin,
      OmotenashiDataManager::GetCommuEffectParam, OmotenashiDataManager::storage;
};

// The main character is 1, his partners are 2 and 3.
class OmotenashiRules : public TunedPlace<OpenOmotenashi> {
 protected:
  OmotenashiRules() {
    // The exact numbers expected in the tests hang on these values and their order.
    Begin(
        SpecialCommandId::Omotenashi,
        "15 18  12 15 12 15 14 5 20 12 18 18 12  5  20 28 38  5 6 8 "  // costs; at once; for lessons
        "100 100 100  3 4 5  15 20 30  3 4 5  3 4 5  25 35 45  12 18 25  100 100 100  1 2 2  1 2 2  15 20 30 "
        "40 2.5  3 8  8 15  15 25  25 40  5 10  10 20  20 35  2 2 2  2 4 7 10  10 15 20 30  20");
    NewChoice();
  }
  void NewChoice() { place->BeforeStep(ComebackTimingType::OnStartActionSelect); }
  // Refills stamina first, so that the cost of earlier hostings doesn't add up; after Host(7),
  // which costs 15, it stands at 85.
  void Host(int guest, int num = -1) {
    place->SetStamina(100);
    place->ExecOmotenashi(CharaId{guest}, num);
  }
  // Pairs of guest id and turns left, in the order of the activated list.
  std::vector<std::pair<int, int>> Effects() const {
    std::vector<std::pair<int, int>> effects;
    for (const auto& effect : place->GetActivatedEffectList())
      effects.emplace_back(ToInt(effect.chara), effect.remainingTurn);
    return effects;
  }
  std::vector<int> LessonMoods() const {
    std::vector<int> moods;
    for (const ParamType lesson : IkuseiUtil::ParamTypeList) moods.push_back(place->GetCommuMood(lesson));
    return moods;
  }
};

TEST_F(OmotenashiRules, TwoLessonsCalmTheMoodAndLaterPartsMoveItMoreUnevenly) {
  With({0, 1, 1, 0, 1, 2, 3, 6}, [&] { NewChoice(); });
  EXPECT_EQ(LessonMoods(), (std::vector{8, -9, 10, 11, -14}));
  place->storage.currentPartNo = 4;
  With({0, 0, 1, 2, 3, 2, 3, 0, 0, 0, 0, 0, 0}, [&] { NewChoice(); });
  EXPECT_EQ(LessonMoods(), (std::vector{-25, -8, 3, 15, 8}));

  // From a mood of 0, five lessons at -25 would come to -125, yet -100 is expected: the mood stops
  // there. Cool's change is the 15 above, which leads from -100 to -85.
  for (int i = 0; i < 5; ++i) place->ExecCommu(Passion);
  EXPECT_EQ(place->CurrentMood(), -100);
  EXPECT_EQ(place->GetAfterMoodNum(Cool), -85);
}

TEST_F(OmotenashiRules, GuestsAreThoseOfTheMoodWhoMayStillComeAndThenThePartners) {
  const auto guests_of = [&](MoodType mood) {
    // Changes at least once, even if the mood is right already, and then until the wanted one
    // comes up.
    for (int tries = 0; tries == 0 || place->TargetMoodType() != mood; ++tries) place->ExecChange();
    std::vector<int> ids;
    for (const CharaId guest : place->GetTargetCharacter()) ids.push_back(ToInt(guest));
    return ids;
  };
  EXPECT_THAT(guests_of(MoodType::VeryQuiet), testing::UnorderedElementsAre(10, 14, 13, 2, 3));
  EXPECT_THAT(guests_of(MoodType::SoLively), testing::ElementsAre(21, 11, 8, 6, 16));
  Host(8);
  // Guest 8 has been hosted and drops out. The free fifth place goes to one of the two partners,
  // and either will do.
  EXPECT_THAT(guests_of(MoodType::SoLively), testing::ElementsAre(21, 11, 6, 16, testing::AnyOf(2, 3)));

  // With full stamina, the refusal of 21 can't be due to the cost; an injury is what lets him
  // come.
  place->SetStamina(100);
  EXPECT_FALSE(place->CanExec(CharaId{21}));
  place->SetCondition(ConditionType::Injury);
  EXPECT_TRUE(place->CanExec(CharaId{21}));
}

TEST_F(OmotenashiRules, HostingsRaiseTheLevelWhichLowersCostsAndNarrowsTheRanges) {
  // A fifth off 12 leaves 9.6, and the fraction is dropped.
  EXPECT_EQ(place->GetConsumeStamina(CharaId{3}), 9) << "12, less a fifth for a partner";
  Host(7);
  EXPECT_EQ(place->GetCurrentParam(Happy), 120);
  EXPECT_EQ(place->Stamina(), 85);
  Host(3);
  EXPECT_EQ(place->CommandLevel(), 3) << "by his gift, and as the second guest";
  EXPECT_EQ(place->GetTargetMood().upper - place->GetTargetMood().lower, 21);
  EXPECT_EQ(place->GetConsumeStamina(CharaId{6}), 12);
  Host(15, ToInt(Cool));
  EXPECT_EQ(place->GetCommuLevel(Cool), 3);
  const int love = place->GetPartnerCharacterLoveValue(Partner2);
  // 1 is an index into the partner list here, and means Partner2; for guest 15 above, the second
  // argument is a lesson.
  Host(13, 1);
  EXPECT_EQ(place->GetPartnerCharacterLoveValue(Partner2), love + 20);
  Host(3);
  EXPECT_EQ(place->CommandLevel(), 5);
  EXPECT_FALSE(place->CanExec(CharaId{3}));
}

TEST_F(OmotenashiRules, LastingGiftsCountDownAndAreProlonged) {
  using List = std::vector<std::pair<int, int>>;
  // Read before any hosting, as the base for the difference checked after Host(4).
  const ParamValue plain = place->GetCommuEffectParam(Passion);
  Host(10);
  Host(20);
  EXPECT_EQ(Effects(), (List{{10, 4}, {20, 4}}));
  NewChoice();
  NewChoice();
  EXPECT_EQ(place->ChangePartnerLoveCoeffAtCommuJoin(1), 2.5f);
  Host(10);
  // A repeated gift doesn't get a second entry: 10 moves to the end with more turns than it had
  // left.
  EXPECT_EQ(Effects(), (List{{20, 2}, {10, 5}}));
  place->AddEpisodeIkuGet(
      {std::string(IkuGetCommandType::Condition), std::to_string(ToInt(ConditionType::Cold))});
  EXPECT_EQ(place->Condition(), ConditionType::VeryGood) << "no episode takes away what a guest has given";
  NewChoice();
  EXPECT_EQ(place->ChangePartnerLoveCoeffAtCommuJoin(1), 1);
  Host(4);
  EXPECT_EQ(place->GetCommuEffectParam(Passion) - plain, (ParamValue{5}));
  place->SetCondition(ConditionType::Injury);
  NewChoice();
  // By the count alone 10 would have 3 turns left, so it is the injury that ends his gift. The
  // entry of 4 is still listed, with 0 turns.
  EXPECT_EQ(Effects(), (List{{4, 0}}));
}

}  // namespace
}  // namespace velumen::Ikusei
