/*
 * Checks which minis pass MissionShibori and in what order, using three held copies of two table
 * rows. Copies 1 and 3 share a row, so they differ only in what belongs to the copy, such as
 * parameters, score and time, and the later sort keys have to separate them. Most cases build a
 * filter by hand and go through Rows; the last test covers saving, loading and clearing.
 */
#include "game/data/filters/MissionShibori.h"
#include "game/data/filters/ZukanShibori.h"
#include "game/data/player/events/testing/HeldEvent.h"
#include "game/data/player/testing/PlayerFixture.h"
#include "game/data/tables/missions/MissionSkillEffectTable.h"
#include "game/data/tables/missions/MissionSkillTable.h"

namespace velumen {
namespace {

class MissionShiboriTest : public PlayerFixture {
 protected:
  /// 1 is an SR of land, sky and sea with a skill on everybody, twice. 2 is an R of a country without a tick,
  /// with a skill on nobody that asks for a weather.
  MissionShiboriTest() {
    SetRows<MissionCharacterTable>(R"(1,1,a,2,1,3,0,2,1,3,0,1,1,,,,,,0,
                                      2,1,b,1,7,2,0,1,2,3,0,2,,,,,,,0,)");
    SetRows<MissionSkillEffectTable>(R"(1,1,1,1,,1,,,,1,,,,,,,,
                                        2,1,2,1,,3,,,,0,,,,,,4,,)");
    SetRows<MissionSkillTable>(R"(1,1,1,a,for all,0,
                                  2,1,1,b,in the rain,0,)");
    Hold(1, 1, 100, 900, {true, false, false});
    Hold(2, 2, 300, 700, {true, true, false})->special_bonus = 2;
    // This bonus is larger than that of copy 2, but Sorts holds an event for card 2 only, so a
    // sort that ignored the event would put copy 3 first.
    Hold(3, 1, 200, 800, {true, true, false})->special_bonus = 5;
  }

  // The row number is also the day in January, so the copies are held in order of time. The
  // pointer returned is shared with the list, so a change made through it reaches the copy that is
  // sorted.
  std::shared_ptr<MiniCopy> Hold(int row_id, int id, int parameter, int score,
                                 std::array<bool, 3> positions) {
    return minis.emplace_back(std::make_shared<MiniCopy>(MiniCopy{.row_id = row_id,
                                                                  .card_id = MissionCharaId(id),
                                                                  .commu_bonus = Ints(5, parameter),
                                                                  .leader_skill_lv = 1,
                                                                  .normal_skill_lv = 1,
                                                                  .get_time = DateTime(2026, 1, row_id),
                                                                  .score = score,
                                                                  .acquired_positions = positions}));
  }

  // A filter built by hand has shibori_check false, and SortInfo would let everything through, so
  // the flag is worked out first. Without a type_sort the minis keep the order in which they were
  // held.
  Ints Rows(MissionShibori filter) const {
    filter.SetShiboriCheck();
    return Numbers(filter.SortInfo(minis), &MiniCopy::row_id);
  }

  MyMini::List minis;
};

TEST_F(MissionShiboriTest, FiltersByAcquiredPositionsAndByCountry) {
  MissionShibori by_position{.position_subete = false};
  // Index 0 stands for position 1. Copies 1 and 3 have it as their second position, which only 3
  // has acquired; copy 2 has it as its first.
  by_position.position_shibori[0] = true;
  EXPECT_EQ(Rows(by_position), (Ints{2, 3}));

  MissionShibori by_country{.kuni_subete = false};
  by_country.kuni_shibori.fill(true);
  EXPECT_EQ(Rows(by_country), (Ints{1, 3}));
}

TEST_F(MissionShiboriTest, FiltersByWhatSkillsDoAndSay) {
  // Each entry lists the copies that pass when only the kind of that index is ticked.
  const Ints by_kind[] = {{1, 3}, {1, 3}, {1, 3}, {}, {}, {}, {}, {2}, {}, {2}};
  for (std::size_t kind = 0; kind < std::size(by_kind); ++kind) {
    MissionShibori filter{.skill_subete = false};
    filter.skill_shibori[kind] = true;
    EXPECT_EQ(Rows(filter), by_kind[kind]) << kind;
  }
  EXPECT_EQ(Rows({.skill_subete = false, .free_word_shibori = "rain"}), Ints{2});
}

TEST_F(MissionShiboriTest, Sorts) {
  using enum MissionSortType;
  minis[1]->get_time = DateTime(2026, 1, 2, 12);
  HoldEvent({}, {2});
  const struct {
    MissionSortType type;
    Ints descending, ascending;
  } cases[] = {
      {rearity, {3, 1, 2}, {2, 3, 1}},     {kyara, {3, 1, 2}, {2, 3, 1}},
      {zukan_num, {2, 3, 1}, {3, 1, 2}},   {get_time, {3, 2, 1}, {1, 2, 3}},
      {score, {1, 3, 2}, {2, 3, 1}},       {tokkou, {2, 3, 1}, {3, 1, 2}},
      {rovoraHp, {2, 3, 1}, {1, 3, 2}},    {rovoraRearity, {1, 3, 2}, {2, 3, 1}},
      {rovoraKyara, {1, 3, 2}, {2, 3, 1}}, {rovoraTokkou, {2, 1, 3}, {3, 1, 2}},
      {power, {1, 2, 3}, {1, 2, 3}},
  };
  // KeysOf has no case for power, so its keys are empty and both directions expect the held order.
  for (const auto& [type, descending, ascending] : cases) {
    EXPECT_EQ(Rows({true, type}), descending) << ToInt(type);
    EXPECT_EQ(Rows({false, type}), ascending) << ToInt(type);
  }
  // Under power, scores 900 and 800 put 1 before 3; under hp the parameters, 100 against 200, are
  // compared first and turn the two round.
  EXPECT_EQ(Rows({.type_sort = rovoraRearity, .sort_add_status = SortAddStatus::hp}), (Ints{3, 1, 2}));
  // The bonus wins over the score: cool rises from 100 through 200 to 300 for 1, 3, 2, while score
  // would give 2, 3, 1.
  EXPECT_EQ(Rows({false, score, SortBonus::cool}), (Ints{1, 3, 2}));
  EXPECT_EQ(Numbers(ZukanShibori{.type_sort = ZukanSortType::rearity}.SortInfoMission()), (Ints{1, 2}));
}

TEST_F(MissionShiboriTest, ClearingKeepsHowTheListIsShown) {
  MissionShibori filter;
  filter.LoadView(MissionViewMode::RovoraEvent);
  // A false chara_subete is enough to set the flag on loading, with no character ticked.
  filter.SaveShibori(
      {.type_sort = filter.type_sort, .chara_subete = false, .display_type = IconDisplayType::Hp});
  filter.LoadView(MissionViewMode::RovoraEvent);
  EXPECT_TRUE(filter.shibori_check);
  filter.ShiborikomiReset();
  EXPECT_FALSE(filter.shibori_check);
  EXPECT_TRUE(filter.type_sort == MissionSortType::score && filter.display_type == IconDisplayType::Hp);
}

}  // namespace

}  // namespace velumen
