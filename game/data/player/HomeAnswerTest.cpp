/*
 * Applies sample home answers through ApplyHomeAnswer and reads the results back from the
 * DataManager records. The tests cover four things: the values that land in the records and the
 * moment listeners are told, what a second answer replaces or keeps, the order in which flags and
 * mini characters are read, and the exception for a damaged answer. The records are shared state
 * reached through accessors such as main_info(), so the expectations read whatever the last
 * applied answer left there.
 */
#include "game/core/preferences/Preferences.h"
#include "game/data/player/HomeAnswer.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/PlayerEvents.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/ReleaseFlags.h"
#include "game/data/player/cards/MiniZukanData.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/MyCardParties.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/cards/MyMiniParties.h"
#include "game/data/player/cards/RemovedCardInfo.h"
#include "game/data/player/cards/UserCharacterCardAlbum.h"
#include "game/data/player/daily/IraiInfo.h"
#include "game/data/player/daily/LoginBonusInfo.h"
#include "game/data/player/house/SynthesisInfo.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/data/player/missions/SageLeagueStatusInfo.h"
#include "game/data/player/shops/PurchaseAllowance.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/player/testing/PlayerFixture.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/GlobalInfo.h"

namespace velumen {
namespace {

using namespace DataManager;
using HomeAnswerTest = PlayerFixture;

TEST_F(HomeAnswerTest, FillsTheModel) {
  // The count is taken inside the listener, not after the call, so it proves that the cards were
  // already in place when OnHomeAnswer fired. A listener told earlier would have seen another
  // number.
  int cards_when_told = 0;
  Service<PlayerEvents>().OnHomeAnswer.Add(this, [&] { cards_when_told = my_card().GetCardCount(); });
  Json home = Sample("home");
  // One limit is an object and the other null, because either may come alone. The null one leaves
  // its numbers at 0, while new_limit of the other must arrive as 160.
  home["user"]["params"].Set("max_chara_slot_present", Json::Parse(R"({"anniv_num": 1,
      "max_chara_cards": {"present_num": 10, "original_limit": 150, "new_limit": 160},
      "max_mission_characters": null})"));
  ApplyHomeAnswer(home);

  // The expected number is counted in the JSON itself, so the check holds when cards are added to
  // the sample.
  EXPECT_EQ(cards_when_told, std::ssize(home["user"]["character_cards"]["cards"].Items()));
  EXPECT_EQ(main_info().NickName, "小滿");
  EXPECT_EQ(main_info().tp_next_recover_time, DateTime(2026, 12, 26, 12, 3));
  EXPECT_EQ(main_info().mp_next_recover_time, DateTime(2026, 12, 26, 12, 25));
  EXPECT_EQ(main_info().max_chara_slot.max_chara_cards.new_limit, 160);
  EXPECT_EQ(my_item().GetitemCount(ItemID{1}), 186420);
  EXPECT_EQ(my_card().GetCardInfo(1001)->card_id, CardId{11});
  EXPECT_EQ(Numbers(my_card_parties().GetCardInfo(1).cards_row_ids), (Ints{1010, 1034, 1037, 1009}));
  EXPECT_EQ(user_training_data().home_card_id, 1011);
  EXPECT_TRUE(user_card_album().HasKyara(CardId{11}));
  EXPECT_TRUE(removeCardInfo().HasId(CardId{101}));
  EXPECT_EQ(my_mini().GetCardInfo(1)->commu_limit, (Ints{410, 500, 390, 400, 400}));
  EXPECT_EQ(Numbers(my_mini_parties().GetPartyRowIds(1)), (Ints{30, 24, 28, 22, 29, 26, 23, 27, 20, 21}));
  EXPECT_EQ(mini_zukan_info().GetKakuseiCount(MissionCharaId{2}), 3);
  EXPECT_EQ(mini_zukan_info().Getinfo(MissionCharaId{4}).best3_mini.at(0).date, "2026/11/28");
  EXPECT_EQ(irai_info().GetInfo("1#1").status, IraiStatus::complete);
  EXPECT_EQ(login_bonus_info().actual_day, 30);
  EXPECT_EQ(sage_league_info().league_score, 860);
  EXPECT_EQ(synthesis_info().GetInfo(1).status, SynthesisStatus::Synthesizing);
  // The two checks belong together: chapter 63 is unread, yet a last unlocked chapter is known.
  EXPECT_FALSE(scenario_select_info().MainIsRead(63));
  EXPECT_GT(scenario_select_info().lastUnlockMainChapter_id, 0);
  // True when actual_hp is below max_hp, so the sample's disaster must have been hurt already.
  EXPECT_TRUE(mission_select_info().GetSingleYakusai().is_figthing());
  EXPECT_EQ(purchase_allowance().remaining_money, PurchaseAllowance::kUnlimited);
  // Parts such as the gachas and the present box are read from the kept answer itself, which must
  // therefore stay equal to what was applied.
  EXPECT_EQ(home_answer()["gachas"], home["gachas"]);
  EXPECT_EQ(home_answer()["user"]["present_box"], home["user"]["present_box"]);
}

TEST_F(HomeAnswerTest, ReplacesTheRecordsButKeepsTheFlagsThatItLeavesOut) {
  Json first = Sample("home");
  // The flag is set to false here and removed from the second answer, so the final check can tell
  // a kept value from one that was read again.
  first.Set("wizards_house_open_flag", false);
  first["user"].Set("rovora_epilogue_id", 706);
  first["user"]["data"].Set("transfer_pw", true);
  ApplyHomeAnswer(first);
  Json second = Sample("home-new");
  second.Remove("wizards_house_open_flag");
  // Applied on top of the first without a reset between them, as when a player returns to the home
  // screen.
  ApplyHomeAnswer(second);

  // The first answer held cards, so 0 shows that the list was replaced and not merged.
  EXPECT_EQ(my_card().GetCardCount(), 0);
  EXPECT_EQ(my_mini().GetCardCount(), 0);
  EXPECT_EQ(my_item().GetitemCount(ItemID{1}), 1000);
  // last_rank takes over the rank only while it is 0. It is 1 here because the profile was rebuilt
  // from defaults, not updated in place.
  EXPECT_EQ(main_info().last_rank, 1);
  EXPECT_FALSE(login_bonus_info().IsShowLoginBonus());
  // AddEventYakusai changes nothing when the answer has no disaster. The old one goes only because
  // the whole record is built anew, with id 0.
  EXPECT_FALSE(mission_select_info().GetSingleYakusai().Exist());
  // From here on the values come from the first answer: the flag, the epilogue id and the transfer
  // setting, which is held in the preferences as 1.
  EXPECT_FALSE(wizards_house_open_flag());
  EXPECT_EQ(rovora_epilogue_id(), 706);
  EXPECT_EQ(Util::LoadInt(PPKeys::TRANSFER_SETTING), 1);
}

TEST_F(HomeAnswerTest, RanksMiniCharactersByTheBordersOfTheSameAnswer) {
  // The border must be set before the answer is applied, since the rank is worked out then. Rank B
  // also needs the answer's flag to be in force by the time the mini character is ranked, so the
  // flags have to be read first.
  global_info().MissionCharacter_ParamBorder_B = 100;  // 250 until the flag is set
  ApplyHomeAnswer(Sample("home"));
  EXPECT_EQ(my_mini().GetCardInfo(1)->rank, MissionCharaRank::B);
}

TEST_F(HomeAnswerTest, ThrowsForAPartThatIsMissingOrOfAnotherKind) {
  const Json home = Sample("home-new");
  // Parts of "user" that an answer has to contain. Each is broken by itself, so one that was
  // quietly skipped could not hide behind the exception of another.
  for (const char* key : {"data", "params", "items", "character_cards", "training_parties", "training_data",
                          "mission_characters", "sage_league_status"}) {
    // A fresh copy for each key keeps the damage of the previous round out of this one.
    Json broken = home;
    broken["user"].Set(key, "text");
    EXPECT_THROW(ApplyHomeAnswer(broken), JsonError) << key;
    // The same part, now absent instead of a text; both must end in a JsonError. The key is
    // streamed into the message because the loop would not show which part failed.
    broken["user"].Remove(key);
    EXPECT_THROW(ApplyHomeAnswer(broken), JsonError) << key;
  }
}

}  // namespace

}  // namespace velumen
