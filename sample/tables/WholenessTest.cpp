/*
 * Checks the sample tables against each other: parts that rows point at exist, numbers suffice,
 * conditions can be met and paths lead on. The tests share no state of their own and need no
 * order. Most checks are `EXPECT`s inside loops, so one run names the gaps together instead of
 * stopping at the first. Two helpers carry the longer reasoning: `CanHold` decides whether an
 * episode's condition is possible, and `TowerMap` walks a map from its first room upwards.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <set>

#include "game/data/TrainingKinds.h"
#include "game/training/model/tables/EpisodeTables.h"
#include "sample/server/Calendar.h"
#include "sample/server/books/Reward.h"
#include "sample/server/books/Rows.h"

/// What no single cell can tell: the rows of several tables together make something that can be played.
namespace velumen::sample {
namespace {

TEST(SampleTables, EveryCardAndMiniHasAllItsParts) {
  int highest = 0;
  for (const Row& card : RowsOf("CharacterCardTable")) {
    EXPECT_TRUE(RowsOf("IkuScenarioTable").Find(card.Id())) << "episodes of card " << card.Id();
    EXPECT_FALSE(RowsOf("CardGiveCharacteristicTable").Where("id", card.Id()).empty())
        << "traits of card " << card.Id();
    // The level table must cover `max_level` and five more for each `release`: 60 and 4 ask for 80
    // rows.
    highest = std::max(highest, card.Int("max_level") + 5 * card.Int("release"));
  }
  const Rows& levels = RowsOf("CardLevelTable");
  EXPECT_GE(levels.size(), highest);
  // The size alone would not show a gap. With 80 rows, one of them numbered 81 and none 40, the
  // count is right but the search for 40 fails.
  for (int level = 1; level <= levels.size(); ++level) EXPECT_TRUE(levels.Find(level)) << "level " << level;

  for (const Row& skill : RowsOf("TrainingSkillDataTable")) {
    const auto effects = RowsOf("TrainingSkillEffectTable").Where("id", skill.Id());
    EXPECT_TRUE(std::ranges::any_of(
        effects, [&](const Row* effect) { return effect->Int("level") == skill.Int("level"); }))
        << "effects of skill " << skill.Id() << " on level " << skill.Int("level");
  }
  for (const Row& mini : RowsOf("MissionCharacterTable"))
    EXPECT_TRUE(RowsOf("MissionCharacterTermsTable").Find(mini.Id())) << "terms of mini " << mini.Id();
}

TEST(SampleTables, EveryPlaceCanBeTrainedAtFromTheFirstPartToTheLast) {
  constexpr int kParts = 4, kLeastTurns = 11, kTutorial = 22;
  const auto turns = [](int part) {
    return static_cast<int>(RowsOf("IkuTurnTable").Where("id", part).size());
  };
  for (const Row& place : RowsOf("ResinTable")) {
    std::multiset<int> lessons;
    for (const Row* lesson : RowsOf("IkuCommuTable").Where("resinId", place.Id()))
      lessons.insert(lesson->Int("type"));
    // Multisets compare with their counts: each kind from 1 to 5 must come exactly once, so a
    // doubled lesson fails like a missing one.
    EXPECT_EQ(lessons, (std::multiset{1, 2, 3, 4, 5})) << place.Text("name");

    const int command = place.Int("special_command_id");
    if (command != kTutorial)
      EXPECT_FALSE(RowsOf("SpecialCommandConstant").Where("id", command).empty()) << place.Text("name");
    for (int part = 1; part <= kParts; ++part) {
      // The turns of the command stand in only when the place has none of its own. For part 2,
      // place 3 and command 7 the ids are 2303 and then 2207. A place with one to ten rows of its
      // own fails, as the shared ones are not added.
      const int own = turns(1100 * part + 100 + place.Id());
      EXPECT_GE(own ? own : turns(1100 * part + command), kLeastTurns)
          << place.Text("name") << ", part " << part;
    }
  }
}

/// Whether a run that this episode plays in can have what a row of `IkuKeyTable` asks for.
bool CanHold(const Row& key, const Row& episode) {
  using enum SpecialCommandId;
  constexpr SpecialCommandId kCountTheirCommand[] = {Dance,  Dreaming, Sagasu, Hunt,
                                                     Potion, Hirameki, Chousa, Fishing};
  const std::vector<int> codes = key.Ints("code");
  switch (IkuKeyParamType{key.Int("param_type")}) {
    case IkuKeyParamType::epi_read:
    case IkuKeyParamType::selection:
      // One fitting code is enough. An empty list fits nobody, not even a `SpotSub` episode, as
      // `any_of` over nothing is false.
      return std::ranges::any_of(codes, [&](int other) {
        const bool meets_everybody = EpisodeType{episode.Int("type")} == EpisodeType::SpotSub;
        return meets_everybody || RowOf("IkuEpiTable", other).Int("chara_id") == episode.Int("chara_id");
      });
    case IkuKeyParamType::action:
      // Only a list of exactly `Special` is looked into; other lists pass. For `Special`, one
      // place must both name this episode in `resin_sub_epi` and have one of the commands above.
      return codes != std::vector{static_cast<int>(KeyActionType::Special)} ||
             std::ranges::any_of(RowsOf("ResinTable"), [&](const Row& spot) {
               return std::ranges::count(spot.Ints("resin_sub_epi"), episode.Id()) > 0 &&
                      std::ranges::count(kCountTheirCommand,
                                         SpecialCommandId{spot.Int("special_command_id")});
             });
    case IkuKeyParamType::feeling:
      return false;  // a partner's cold is too rare to wait for
    default:
      return true;
  }
}

TEST(SampleTables, WhatAnEpisodeAsksForCanHappen) {
  constexpr int kTurns = 12, kSerialsOfAPart = 15;
  for (const Row& episode : RowsOf("IkuEpiTable")) {
    int turns = 0;
    // Counted from 1, fifteen serials make a part, and its first twelve are turns. A window from
    // 13 to 15 gives 0 and fails; from 13 to 16 it gives 1, as (16 - 1) % 15 is 0. A window that
    // closes before it opens also gives 0.
    for (int serial = episode.Int("open_turn"); serial <= episode.Int("close_turn"); ++serial)
      turns += (serial - 1) % kSerialsOfAPart < kTurns;
    EXPECT_GT(turns, 0) << episode.Id() << " has no turn";
    for (const Row* key : RowsOf("IkuKeyTable").Where("id", episode.Int("key_groupID")))
      EXPECT_TRUE(CanHold(*key, episode)) << episode.Id() << " asks for key " << key->Int("id");
  }
}

TEST(SampleTables, ARewardHasTheIdOfItsKind) {
  const std::map<int, const char*> columns{
      {1, "item_id"},       {2, "card_id"}, {7, "background_id"},     {8, "title_id"},
      {9, "phonograph_id"}, {10, "bgm_id"}, {11, "special_illust_id"}};
  for (const Row& reward : RowsOf("RewardGroupTable")) {
    const auto column = columns.find(reward.Int("type"));
    if (column != columns.end())
      EXPECT_TRUE(reward.Has(column->second)) << "group " << reward.Int("reward_group_id");
  }
}

/// The list of levels has a place for one.
TEST(SampleTables, ALevelOfAffectionGivesOneThing) {
  for (const Row& level : RowsOf("LoveRewardTable")) {
    if (const int group = level.Int("reward_group_id"))
      EXPECT_EQ(RewardsOf(group).size(), 1u) << "wizard " << level.Id() << ", level " << level.Int("level");
  }
}

TEST(SampleTables, EveryBingoLineHasItsPrizeAndEveryStampItsPlace) {
  for (const Row& card : RowsOf("EventBingoCardTable")) {
    std::set<int> lines;
    for (const Row* prize :
         RowsOf("EventBingoLineRewardTable").Where("bingo_card_id", card.Int("bingo_card_id"))) {
      // The query narrows by bingo card only, so id and stage are compared here. As a set, `lines`
      // counts a line with two prizes once: a card of size 3 needs eight different ones.
      if (prize->Id() == card.Id() && prize->Int("bingo_stage_id") == card.Int("bingo_stage"))
        lines.insert(prize->Int("line_id"));
    }
    // Rows, columns and both diagonals.
    EXPECT_EQ(std::ssize(lines), 2 * card.Int("card_size") + 2) << "card " << card.Int("bingo_card_id");
  }
  std::multiset<int> placed, stamps;
  for (const Row& page : RowsOf("StampRallyCardTable")) {
    for (const int stamp : page.Ints("stamp_ids")) placed.insert(stamp);
  }
  for (const Row& stamp : RowsOf("StampRallyRewardTable")) stamps.insert(stamp.Id());
  EXPECT_EQ(placed, stamps);
}

/// A floor names the traits of one rank of its shadows. Those of the last rank, on top, fear none.
TEST(SampleTables, TheTowersFloorsNameTraitsThatShadowsFear) {
  constexpr int kLastRank = 4;
  std::set<int> feared;
  for (const Row* row : RowsOf("RovoraDisasterRankTable").Where("event_id", kTowerEvent)) {
    const int group = row->Int("characteristic_group_id");
    // Lower ranks add their group before the check, so it is the last rank that is tested: its
    // group must have come up in an earlier row. The table therefore has to list it behind the
    // lower ones.
    if (row->Int("rank") < kLastRank) feared.insert(group);
    EXPECT_TRUE(feared.contains(group)) << "floor " << row->Int("rank");
  }
}

/// The rooms of a map by row and place. One taps a room three rows on, and each must have a single way there.
class TowerMap {
 public:
  using Room = std::pair<int, int>;
  static constexpr Room kFirst{1, 5}, kLast{25, 5};

  std::set<Room> rooms;

  void Check(int id) const {
    std::set<Room> seen{kFirst};
    std::vector<Room> ahead{kFirst};
    // `ahead` holds the rooms still to be left. A room enters it only when new to `seen`, so one
    // where ways meet is walked from once.
    while (!ahead.empty()) {
      const Room room = ahead.back();
      ahead.pop_back();
      if (room.first >= kLast.first) continue;
      const std::map<int, int> ways = WaysFrom(room);
      EXPECT_FALSE(ways.empty()) << "map " << id << ": no way on from " << room.first << "_" << room.second;
      for (const auto& [place, count] : ways) {
        EXPECT_EQ(count, 1) << "map " << id << ": ways from " << room.first << "_" << room.second << " to "
                            << place;
        const Room next{room.first + 3, place};
        if (seen.insert(next).second) ahead.push_back(next);
      }
    }
    EXPECT_TRUE(seen.contains(kLast)) << "map " << id << ": nobody gets to the top";
  }

 private:
  // Goes up row by row, one place left or right into rooms that exist, and adds up the ways into
  // each. With rooms 2_4, 2_6, 3_5 and 4_4, a start at 1_5 gives 4 and 6 once each, then 5 twice,
  // then 4 twice, which `Check` reports. Ways that end early drop out; the result is empty only
  // when all do.
  std::map<int, int> WaysFrom(Room room) const {
    std::map<int, int> reached{{room.second, 1}};
    for (int row = room.first + 1; row <= room.first + 3; ++row) {
      std::map<int, int> step;
      for (const auto& [place, count] : reached) {
        for (const int next : {place - 1, place + 1}) {
          if (rooms.contains({row, next})) step[next] += count;
        }
      }
      reached = std::move(step);
    }
    return reached;
  }
};

TEST(SampleTables, EveryWayThroughTheTowerLeadsToTheTop) {
  std::map<int, TowerMap> maps;
  for (const Row& room : RowsOf("RovoraDungeonMap"))
    maps[room.Id()].rooms.emplace(room.Int("phase_id"), room.Int("space_no"));
  // Without a map the loop below would check nothing and the test would pass.
  ASSERT_FALSE(maps.empty());
  for (const auto& [id, map] : maps) map.Check(id);
}

}  // namespace
}  // namespace velumen::sample
