/*
 * Checks the rules of the memories place on a headless run with tuning values of its own. The
 * fixture puts a sub-episode and a successful lesson into one turn and steps to the next, so each
 * test begins with a full gauge and a lesson to replay.
 */
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/testing/HeadlessRun.h"
#include "game/training/model/testing/TunedPlace.h"
#include "game/training/places/memories/MemoriesDataManager.h"

namespace velumen::Ikusei {
namespace {

std::optional<Display> PlayMemories(MemoriesDataManager& run) {
  return run.CanExec() ? std::optional(run.Remember()) : std::nullopt;
}
const RegisterPlacePlayer<MemoriesDataManager> registered(SpecialCommandId::Memories, PlayMemories);

// Makes protected members callable from the tests; it changes no behaviour.
struct OpenMemories : MemoriesDataManager {
  using MemoriesDataManager::AddMemoryGaugeAtEpisode, MemoriesDataManager::SaveNoticeAtCommuSuccess,
      MemoriesDataManager::SetPartnerCharacterLoveValue, MemoriesDataManager::storage;
};

class MemoriesRules : public TunedPlace<OpenMemories> {
 protected:
  // An episode brings 30; the first memory costs 20 and the second 90; a special one gives 15 love.
  MemoriesRules() {
    Begin(SpecialCommandId::Memories, "10 30  1 2 3  20 90 95 100  15");
    place->SetStamina(100);
    place->AddMemoryGaugeAtEpisode();
    // This is the lesson to be replayed: 7 Happy, and a stamina cost of 80 - 59 = 21.
    place->SaveNoticeAtCommuSuccess(
        {IkuseiUtil::GetParamUpInfo({}, {0, 7, 0, 0, 0}, 2), NoticeInfo::Of(NoticeType::Stamina, 80, 59),
         NoticeInfo::Of(NoticeType::Characteristic, 1), NoticeInfo::Of(NoticeType::CommuLevel, Happy, 2)},
        {});
    place->PlusTurn();
  }
};

TEST_F(MemoriesRules, AFullGaugeReplaysTheLastTurnsGainsAndTheBorderRises) {
  // The episode brought 30, but the gauge stops at the border of 20.
  EXPECT_EQ(place->MemoryGauge(), 20);
  ASSERT_TRUE(place->CanExec());
  GiveSkill({});
  place->storage.skillInfoDic = run->storage.skillInfoDic;
  place->storage.activatedSkillIdxSet.insert(0);
  EXPECT_TRUE(place->Remember().cut_ins.empty()) << "the lesson had none, and a memory brings no new one";
  using enum NoticeType;
  // The replay puts the stamina last and leaves out the lesson's level.
  EXPECT_THAT(Types(place->State().remainingNoticeList),
              testing::ElementsAre(SpecialCommand, ParamAtCommu, Characteristic, Stamina));
  EXPECT_EQ(std::pair(place->GetCurrentParam(Happy), place->Stamina()), std::pair(107, 79));
  EXPECT_EQ(std::pair(place->MemoryGauge(), place->GetBorderNum()), std::pair(0, 90));
}

TEST_F(MemoriesRules, ALessonIsRememberedOnlyInTheNextTurn) {
  // The fixture has already moved one turn on, so this makes the lesson two turns old.
  place->PlusTurn();
  EXPECT_FALSE(place->CanExec());
}

TEST_F(MemoriesRules, AFailureIsNotOfferedOnceMore) {
  place->debug.CommuResult = CommuResultType::Failed;
  TurnFlow(*place).Lesson(Cool);
  place->PlusTurn();
  EXPECT_FALSE(place->CanExec());
  EXPECT_EQ(place->MemoryGauge(), 20);
}

TEST_F(MemoriesRules, EveryOtherTurnInARowWithAnEpisodeOffersTheLastMemoryAtHalfItsCost) {
  place->Remember();
  // The fixture's turn counts as the first in the row, so these are the second, third and fourth;
  // the even ones are special.
  for (const bool is_special : {true, false, true}) {
    place->AddMemoryGaugeAtEpisode();
    place->PlusTurn();
    EXPECT_EQ(place->IsSpecial(), is_special);
  }
  place->SetPartnerCharacterLoveValue(Partner1, 30);
  place->SetPartnerCharacterLoveValue(Partner2, 20);
  place->Remember();
  EXPECT_EQ(place->GetCurrentParam(Happy), 117) << "and 3 for the trait that is held by now";
  // Half of 21 is rounded down to 10, so 79 becomes 69. The gauge keeps its 3 * 30 = 90, and the
  // 15 love goes to the partner with the least, 20 + 15.
  EXPECT_EQ(std::tuple(place->Stamina(), place->MemoryGauge(), place->GetPartnerCharacterLoveValue(Partner2)),
            std::tuple(69, 90, 35));
}

}  // namespace
}  // namespace velumen::Ikusei
