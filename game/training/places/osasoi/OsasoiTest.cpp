/*
 * Checks the rules of the cat place on a run without views, with tuning and join chances set by
 * the fixture. It covers how cats are won, how they are dealt to the partners, how the bonuses add
 * up to the cap, and how long an invitation lasts. It also registers how a headless run plays the
 * place: it invites whenever a cat is in hand.
 */
#include "game/training/model/testing/HeadlessRun.h"
#include "game/training/model/testing/TunedPlace.h"
#include "game/training/places/osasoi/OsasoiDataManager.h"

namespace velumen::Ikusei {
namespace {

std::optional<Display> PlayOsasoi(OsasoiDataManager& run) {
  return run.HasCat() ? std::optional(run.Invite()) : std::nullopt;
}
const RegisterPlacePlayer<OsasoiDataManager> registered(SpecialCommandId::Osasoi, PlayOsasoi);

struct OpenOsasoi : OsasoiDataManager {
  using OsasoiDataManager::ExecSpecialCommandProcessOnStartActionSelect, OsasoiDataManager::NewCatGet,
      OsasoiDataManager::storage, OsasoiDataManager::WinCatOrItem;
};

class OsasoiRules : public TunedPlace<OpenOsasoi> {
 protected:
  // A cat brings 10 or 20 alone, 8 or 15 as one of two, and 25 at most; its holder is sure to join.
  OsasoiRules() {
    Begin(SpecialCommandId::Osasoi, "50 50  10 20 8 15 6 12  25 100  50 50 50");
    place->debug.CommuResult = CommuResultType::Success;
    Join(Cool, 90, 10, false);
  }
  // Replaces the whole entry of that lesson, so each call sets the chances of both partners; only
  // the first can be made to join already.
  void Join(ParamType lesson, int first_chance, int second_chance, bool first_joins) {
    place->storage.partnerCharacterCommuJoinInfoDic[lesson] = {{Partner1, {first_chance, first_joins}},
                                                               {Partner2, {second_chance, false}}};
  }
  Notices NextTurn() { return place->ExecSpecialCommandProcessOnStartActionSelect(); }
};

TEST_F(OsasoiRules, AnItemLuresTheCatOfItsLessonUnlessACatLoverBringsARareOne) {
  With({}, [&] { return NextTurn(); });
  With({kWin}, [&] { return place->WinCatOrItem(Cool); });
  With({3, kLose, 0, kWin}, [&] { return NextTurn(); });
  EXPECT_EQ(place->CommuButtonCat(Passion), CatType::R);
  Join(Cool, 90, 10, true);
  With({0, 0}, [&] { return place->WinCatOrItem(Cool); });
  // The count is still 1 after this win and 0 after the next, so only the next one spends the
  // item. The hand ends with one rare and one ordinary cat, both of the lesson Cool.
  EXPECT_EQ(place->CatItemCount(), 1);
  With({0, 9'999'999}, [&] { return place->WinCatOrItem(Cool); });
  EXPECT_EQ(place->CatItemCount(), 0);
  EXPECT_EQ(place->HaveCats(),
            (std::vector<OpenOsasoi::Cat>{{CatType::R, Cool}, {CatType::N, Cool}, {CatType::None, None}}));
}

TEST_F(OsasoiRules, TheRareCatGoesToWhoIsLeastLikelyToComeAndBonusesStopAtTheCap) {
  // Two cats are dealt each round, worth 8 and 15. The first partner, at 90, gets the 8 and the
  // second, at 10, the 15. The second round makes 16, and 30 cut to 25. In the third, another 8
  // would make only 24, so the expected 25 needs a larger share for the first partner once the
  // second is at the cap.
  for (const auto& rates : {std::vector{8, 15}, {16, 25}, {25, 25}}) {
    Join(Cool, 90, 10, false);
    place->NewCatGet(CatType::N, Happy);
    place->NewCatGet(CatType::R, Happy);
    place->Invite();
    NextTurn();
    for (const PartnerType partner : {Partner1, Partner2})
      place->SetPartnerCharacterCondition(partner, PartnerConditionType::Normal);
    place->ExecCommu(Cool);
    EXPECT_EQ(place->GetPartResultInfo().specialCommandInfo.invite_card_exp_bonus_rates, rates);
    // The cats and the invitation are gone after the lesson, so only the bonuses carry over into
    // the next round.
    EXPECT_FALSE(place->DuringOsasoi() || place->HasCat());
  }
}

TEST_F(OsasoiRules, AnInvitationOutlastsItsOwnTurnButNotTheNext) {
  for (const bool rests : {true, false}) {
    // Set again in each pass, because the pass before leaves the result at Failed.
    place->debug.CommuResult = CommuResultType::Success;
    place->NewCatGet(CatType::N, Happy);
    place->Invite();
    place->ExecCommu(Cool);
    place->ExecRest();
    // A lesson and a rest in the turn of the invitation itself leave it standing. After the next
    // turn has begun, either a rest or a failed lesson ends it.
    EXPECT_TRUE(place->DuringOsasoi());
    NextTurn();
    place->debug.CommuResult = CommuResultType::Failed;
    rests ? place->ExecRest() : place->ExecCommu(Cool);
    EXPECT_FALSE(place->DuringOsasoi()) << rests;
  }
}

}  // namespace
}  // namespace velumen::Ikusei
