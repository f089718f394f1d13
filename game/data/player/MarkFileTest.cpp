/*
 * Checks three records that keep their marks in small text files: last seen card levels, newly
 * opened medals and new room rewards. Each test puts a file in place or leaves it out, works on
 * the record and compares the text written back.
 */
#include "game/core/start/UserData.h"
#include "game/data/player/MarkFile.h"
#include "game/data/player/cards/MiniOpenMedalInfo.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/MyCardLastCheckLevel.h"
#include "game/data/player/house/RoomNewRewardInfo.h"
#include "game/data/player/testing/PlayerFixture.h"

namespace velumen {
namespace {

using namespace DataManager;
using MarkFileTest = PlayerFixture;

TEST_F(MarkFileTest, CardLevelsSkipDamagedLinesAndTheLastOneWins) {
  // Only 15 and 18 survive: the others have no id, no number, a bad number or an id too large for
  // an int. 15 comes twice and ends as 36.
  SetFile("/card_lv.sh", "15#35\r\nnonsense\n16#x\n17#\n#4\n18#2\n15#36\n99999999999#1\n");
  my_card_last_check_level().Save(19, 7);
  // 1 is the answer for a card without a usable mark.
  EXPECT_EQ(my_card_last_check_level().GetLastCheckLevel(16), 1);
  EXPECT_EQ(FileText("/card_lv.sh"), "15#36\n18#2\n19#7\n");
}

TEST_F(MarkFileTest, WithoutAFileEveryHeldCardCountsAsSeen) {
  // The cards must be there before Load, which without a file takes their present levels as seen,
  // 30 for card 1001.
  my_card().Rebuild(Sample("home")["user"]["character_cards"]);
  my_card_last_check_level().Load();
  EXPECT_EQ(my_card_last_check_level().GetLastCheckLevel(1001), 30);
  EXPECT_NE(FileText("/card_lv.sh").find("1001#30\n"), std::string::npos);
}

TEST_F(MarkFileTest, MedalsJoinThoseOfTheFileUntilTheyAreSeen) {
  SetFile("/medal.sh", "40#3,5\n41#\n42#a\n43#1\n");
  // 5 is in the file already and 9 is new, so 3,5 becomes 3,5,9 and not 3,5,5,9.
  miniOpenMedalInfo().AddData(40, std::vector{MedalId{5}, MedalId{9}});
  miniOpenMedalInfo().CheckMedalWindow(43);
  // 43 was looked at, 41 has no medals and 42 is damaged, so just the line of 40 is left.
  miniOpenMedalInfo().SaveData();
  EXPECT_EQ(FileText("/medal.sh"), "40#3,5,9\n");

  Util::DeleteUser();
  EXPECT_FALSE(miniOpenMedalInfo().ContainOpenMedal(40));
  EXPECT_EQ(FileText("/medal.sh"), "(none)");
}

TEST_F(MarkFileTest, ARoomRewardIsNewOnceThoughServerAndFileNameIt) {
  SetFile("/room_new_reward.sh", "3#12,#12,\nbad#line\n7##3,4,\n");
  // The server's 12 and 15 meet the file's 12 in the first list. The 12 in the second list is a
  // separate mark and stays.
  RoomNewRewardInfo marks(Parse(R"({"new_room_reward_info": [{"char_id": 3, "costume_ids": [12, 15]}]})"));
  EXPECT_EQ(FileText("/room_new_reward.sh"), "3#12,15,#12,\n7##3,4,\n");
  // Character 3 loses 12 from the first list alone. Character 7 has 3 and 4 in the second, loses
  // them there, and its line disappears.
  marks.RemoveDictInfo(CharaId{3}, Ints{12});
  marks.RemoveDictInfo(CharaId{7}, Ints{3, 4});
  EXPECT_EQ(FileText("/room_new_reward.sh"), "3#15,#12,\n");
}

}  // namespace

}  // namespace velumen
