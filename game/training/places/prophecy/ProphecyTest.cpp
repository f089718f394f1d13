/*
 * Checks the readings under tuning, terms and draws that are set here, and then the book on a
 * running screen. The rules fixture begins a run, picks a form while nothing is known and replaces
 * its terms; Read makes one reading and returns the kinds of notice it left. Within a test each
 * reading builds on those before it, so their order matters. A simple player for the place is
 * registered as well.
 */
#include "engine/draw/Image.h"
#include "engine/testing/Player.h"
#include "engine/text/Label.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/data/tables/missions/MissionTermsTables.h"
#include "game/testing/GameFixture.h"
#include "game/training/model/testing/HeadlessRun.h"
#include "game/training/model/testing/TunedPlace.h"
#include "game/training/places/prophecy/ProphecyPages.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {
namespace {

// Reads on turns 3, 6, 9 and so on, if the run can pay. The front form is the one of which most is
// known, so the readings gather on one form instead of being spread over the book.
std::optional<Display> PlayProphecy(ProphecyDataManager& run) {
  if (!run.CanRead() || run.CurrentTurnNo() % 3 != 0) return std::nullopt;
  return run.ExecRead(run.GetMissionIdList().front());
}
const RegisterPlacePlayer<ProphecyDataManager> registered(SpecialCommandId::Prophecy, PlayProphecy);

// Makes storage public, so that the tests can set the traits held and take out the notices.
struct OpenProphecy : ProphecyDataManager {
  using ProphecyDataManager::storage;
};

class ProphecyRules : public TunedPlace<OpenProphecy> {
 protected:
  using Kind = ProphecyNoticeType;

  // The last form wants traits 2 and 3, which score 9, refuses 10, and asks for three parameters.
  ProphecyRules() {
    Begin(SpecialCommandId::Prophecy, "0 5 50 10  4 4 4 4  10 6 3 1");
    // Taken before any reading, since the first disclosure moves the form to the front. The rows
    // below need its id.
    form = place->GetMissionIdList().back();
    SetRows<MissionCharacterCharacteristicTermsTable>(
        Format("1,1,{0},1,2,50\n2,1,{0},1,3,50\n3,1,{0},0,10,50", ToInt(form)));
    SetRows<MissionCharacterTermsTable>(Format("{0},1,100#0#101#0#0,200#100#200#0#0,,,", ToInt(form)));
  }
  /// Gives the kinds of the place's notices.
  std::vector<Kind> Read(ConditionType condition, std::initializer_list<int> draws) {
    place->SetCondition(condition);
    With(draws, [&] { return place->ExecRead(form); });
    std::vector<Kind> kinds;
    // Emptying the list keeps one reading's notices out of the next.
    for (const NoticeInfo& notice : std::exchange(place->storage.remainingNoticeList, {})) {
      if (notice.type == NoticeType::SpecialCommand) kinds.push_back(Kind{notice.value1});
    }
    return kinds;
  }

  MissionCharaId form{};
};

TEST_F(ProphecyRules, ReadingsGoRoundTheDiagramAndThenThroughTheTraits) {
  using enum ConditionType;
  EXPECT_EQ(Read(Cold, {kWin}), std::vector{Kind::Failed});
  // kLose gets past the chance of failing, and 4 picks the parameter to begin with. The other
  // parameters need no draw, as they follow round the diagram from there.
  EXPECT_EQ(Read(Cold, {kLose, 4}), (std::vector{Kind::Success, Kind::DisclosureParam, Kind::Hide}));
  EXPECT_EQ(place->GetMissionIdList().front(), form);
  Read(Good, {});
  Read(VeryGood, {});
  // Four parameters are known by now: one each from Cold and Good, two from VeryGood. This reading
  // again has two terms to give, the fifth parameter and then a trait, and the draw of 2 picks
  // trait 10.
  EXPECT_EQ(Read(VeryGood, {2}), (std::vector{Kind::BigSuccess, Kind::DisclosureParam,
                                              Kind::DisclosureCharacteristic, Kind::Hide}));
  EXPECT_EQ(place->GetDisclosureParamList(form), (std::vector{Pride, Relax, Passion, Happy, Cool}));
  EXPECT_TRUE(place->IsDisclosed(form, CharacteristicId{10}, false));
  Read(VeryGood, {0, 0});
  // The two zeros above drew the remaining traits. With five parameters and three traits known, a
  // reading still succeeds but has nothing to disclose.
  EXPECT_EQ(Read(Normal, {}), (std::vector{Kind::Success, Kind::Hide}));
  // Six readings succeeded at 5 each, 30 in all.
  EXPECT_EQ(place->Stamina(), 70);
  EXPECT_EQ(TurnFlow(*place).Next(), ComebackTimingType::OnTheWayActionSelect);
}

TEST_F(ProphecyRules, AFormThatIsKnownWellEnoughBecomesTheTargetOnce) {
  place->storage.possessCharacteristicList = {CharacteristicId{3}, CharacteristicId{2}};
  Read(ConditionType::VeryGood, {0});
  Read(ConditionType::VeryGood, {});
  EXPECT_EQ(place->GetCheatPercent(), 0);
  // Two readings of two terms each have made four known. This one makes the form the target and
  // discloses nothing; the next is a plain BigSuccess, as the target is already set.
  EXPECT_EQ(Read(ConditionType::VeryGood, {}), (std::vector{Kind::BigSuccessAndCheat, Kind::Hide}));
  EXPECT_EQ(Read(ConditionType::VeryGood, {0}).front(), Kind::BigSuccess);
  EXPECT_EQ(place->GetCheatPercent(), 66) << "two of three";
  EXPECT_EQ(place->GetPartResultInfo().specialCommandInfo.tokusei_cheat_char_id, ToInt(form));

  // With no trait held, what stands above the parameter score comes from being the target.
  place->storage.possessCharacteristicList.clear();
  EXPECT_EQ(place->CalcKakuseiScore(form), place->CalcKakuseiParamScore(form) + 50);
  EXPECT_EQ(place->GetKakuseiHintCharacteristicId(form), CharacteristicId::none);
}

using ProphecyBook = GameFixture;

TEST_F(ProphecyBook, FetchesTheFramesOfItsFormsItself) {
  LogIn();
  const auto form = Instantiate<ProphecyForm>(scene);
  form->Show(DataManager::mission_character_table().GetInfoList().front());
  EXPECT_TRUE(PlayUntil([&] { return bool(form->button->TargetImage()->GetSprite()); }))
      << "a run without items has not loaded them";
}

TEST_F(ProphecyBook, NamesTheRangesThatAFormAsksForAndOnlyThose) {
  SampleRun::ShowChoice(*scene, SpecialCommandId::Prophecy, [](IkuseiDataManager& any) {
    auto& run = dynamic_cast<ProphecyDataManager&>(any);
    const MissionCharaId form = run.GetMissionIdList().back();
    SetRows<MissionCharacterTermsTable>(Format("{0},1,100#0#0#0#0,200#0#0#0#300,,,", ToInt(form)));
    // A reading gives at least one parameter while some are unknown, so one for each axis is
    // enough.
    for (int axis = 0; axis < IkuseiDefine::ParamTypeNum; ++axis) run.ExecRead(form);
  });
  TapInTurn({"specialSlot", "form0", "form0"});
  std::vector<std::string> ranges;
  for (int axis = 0; axis < IkuseiDefine::ParamTypeNum; ++axis)
    ranges.push_back(player::Find(Format("range{0}", axis))->Find<Label>()->Text());
  // The fifth pair of the row, 0 to 300, comes out fourth, because the labels follow the diagram's
  // order and not the table's.
  EXPECT_THAT(ranges, testing::ElementsAre("100～200", "不限", "不限", "0～300", "不限"));
}

}  // namespace
}  // namespace velumen::Ikusei
