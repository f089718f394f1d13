/*
 * Plays climbs on the sample tables with seeded or scripted dice, and checks the rules without a
 * screen. The first tests feed single battles to the calculator and pin its exact numbers; the
 * later ones begin a climb, drive it by hand or through `HeadlessClimb`, and compare what the
 * climb records. A save written by one climb is picked up again through `Reopen`, so the tests of
 * cuts and damage work on the stored text and not on the object in memory.
 */
#include "engine/values/Json.h"
#include "engine/values/Random.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/tables/testing/TablesFixture.h"
#include "game/rovora/climb/RovoraDisasterBattleCalc.h"
#include "game/rovora/climb/testing/HeadlessClimb.h"

namespace velumen {
namespace {

class ClimbTest : public TablesFixture {
 protected:
  ClimbTest() {
    UseSampleTables();
    dice.Seed(1);
  }

  Climb Begin(int dungeon, int map) {
    return *Climb::Begin(setting, DungeonId{dungeon}, MapId{map}, 1, dice);
  }
  // A fresh controller knows only what was saved. `Resume` gets the fixture's setting as it stands
  // now, so a `retry_count` raised since the cut counts as already paid.
  std::optional<Climb> Reopen() {
    RovoraDungeonSaveController save;
    if (!save.Load()) return std::nullopt;
    return Climb::Resume(setting, save, dice);
  }

  /// One member against a Disaster that strikes for 1000.
  static BattleInfo Duel(int disaster_hp, int member_hp) {
    // Members 1 and 2 start at zero HP, so member 0 stands alone, though the powers of the fallen
    // still count in the surprise attack.
    return {.battleReport = {.first_attack_index = -1},
            .remainHp = disaster_hp,
            .remainCharaHpDict = {{0, member_hp}, {1, 0}, {2, 0}},
            .charaPowerList = {225, 100, 50},
            .disasterInfo = {
                .hp = disaster_hp, .power_min = 1000, .power_max = 1000, .evasion_rate = 80, .hit_rate = 90}};
  }
  static constexpr int kOne = RovoraDisasterBattleCalc::kStepsToOne;

  // Must stay above `calc`, which is built from it: members are initialized in the order of their
  // declaration.
  Dice dice;
  ClimbSetting setting = SampleClimbers();
  RovoraDisasterBattleCalc calc{dice, 0, {{}, {}, {}}};
};

TEST_F(ClimbTest, BlowsFollowTheSkillsInSinglePrecision) {
  BattleInfo info = Duel(400, 1000);
  // Skill 1 adds 4 percent to power 225, which is 234 on paper, but 233 in single precision with
  // the fraction cut. Skill 2 takes 9 percent off a blow of 1000, and 909 is lost instead of 910.
  // Skills 3 and 4 move the chances from 80 to 70 and from 90 to 95.
  info.skillValueDict = {{1, 4}, {2, 9}, {3, 10}, {4, 5}};
  // Each turn: the party's chance, the target, the roll, the Disaster's chance.
  dice.Script({95 * kOne, 0, 1000, 70 * kOne, 95 * kOne + 1, 0, 1000, 70 * kOne - 1, 0});
  // The party's roll of exactly 95 still hits and one step more misses, so turns 1 and 3 deal 233
  // each: 466 against 400 HP. The Disaster's two rolls lie on either side of its limit, so one
  // blow lands and 1000 - 909 leaves 91. It falls in turn 3 before it can strike, which is why the
  // script ends with a single draw.
  const BattleResult result = calc.CalcDamage(info);
  EXPECT_EQ(result.disasterDamageList, (std::vector{233, MissInt, 233}));
  EXPECT_EQ(result.charaHpDict.at(0), 91);
  EXPECT_EQ(result.battleReport.damage_from_party, 466);
  EXPECT_EQ(result.battleReport.turn_count, 3);
  EXPECT_EQ(result.disasterHp, 0);
  EXPECT_TRUE(result.allKaihiCharaList.empty()) << "dodged once, but was hit too";
}

TEST_F(ClimbTest, AnOpeningThatFellsTheDisasterPlaysNoTurn) {
  BattleInfo info = Duel(100, 1000);
  info.canSurpriseAttackAndFirstStrike = true;
  info.disasterWeakCharactaristicId = CharacteristicId{999};
  // The first scripted draw, 9, is just below this 10, so the surprise attack happens. Its damage
  // is (225 + 100 + 50) / 3 = 125, enough for the 100 HP, and no turn follows.
  calc.surprise_attack_prob = 10;
  calc.traits = {{CharacteristicId{999}}, {CharacteristicId{999}}, {}};
  dice.Script({9, 0});
  BattleResult result = calc.CalcDamage(info);
  EXPECT_EQ(result.surpriseAttackDamage, 125) << "a third of the power of all, fallen or not";
  EXPECT_EQ(result.firstStrikeDamage, 22);
  EXPECT_EQ(result.battleReport.first_attack_index, 0);
  EXPECT_EQ(result.battleReport.turn_count, 0);
  EXPECT_TRUE(result.isWin());

  dice.Script({9, 1});
  EXPECT_FALSE(calc.CalcDamage(info).isFirstStrike) << "the fallen are no candidates";
}

TEST_F(ClimbTest, AtTheTopAllWhoStandStrikeInEveryTurn) {
  BattleInfo info = Duel(1, 1000);
  // Member 1 stays down, so at the top one turn deals 225 + 50 = 275. In the ordinary battle
  // before it, a single blow ends the fight.
  info.remainCharaHpDict[2] = 1;
  info.disasterInfo.hit_rate = 100;
  EXPECT_EQ(calc.CalcDamage(info).disasterDamageList.size(), 1u);
  info.isSuperiorDisaster = true;
  EXPECT_EQ(calc.CalcDamage(info).battleReport.damage_from_party, 275);
}

TEST_F(ClimbTest, TwoWaysCountAsNoneButAMoveCutHalfWayGoesOn) {
  SetRows<RovoraDungeonMap>(R"(1,1,5,1,1,0,
                               1,2,4,1,2,0,
                               1,2,6,1,2,0,
                               1,3,5,1,2,0,
                               1,3,7,1,2,0,
                               1,4,6,1,2,0,
                               1,5,5,1,3,1,4)");
  // Room 5 of phase 3 can be reached through room 4 or room 6 of phase 2, so it has two ways and
  // cannot be selected.
  Climb climb = Begin(1, 1);
  EXPECT_FALSE(climb.Select({3, 5}));
  // The goal has two rooms below it, 5 and 7. Room 5 is ambiguous from the start and drops out,
  // which leaves the one way through room 7.
  EXPECT_EQ(climb.Decide({4, 6}), (RoomRoute{{2, 6}, {3, 7}, {4, 6}}));
  EXPECT_EQ(climb.Map().GetRoom({2, 4})->state, RoomState::disabled);
  climb.Enter({2, 6});
  climb.LeaveRoom();
  // From room 6 both 5 and 7 are one step away, so a new search finds two ways and gives none. The
  // resumed move therefore has to come from what was decided and saved, not from another search.
  EXPECT_TRUE(climb.Map().GetRoomAndPath({2, 6}, {4, 6}).empty());
  EXPECT_EQ(Reopen()->ResumeMove(), (RoomRoute{{3, 7}, {4, 6}}));
}

TEST_F(ClimbTest, AMapSpreadsItsSkillsAndWeaknesses) {
  for (const int id : {11, 12, 21, 22, 31}) {
    // Made without the beast, so its two kinds of rooms must be gone as well as the skill rooms
    // that had no number yet.
    const DungeonMap map(DungeonMap::Generate(MapId{id}, setting.event, false, dice));
    int with_event_trait = 0;
    for (const DungeonRoom& room : map.Rooms()) {
      const RoomType kind = room.info.quest_type;
      EXPECT_FALSE(kind == RoomType::skill || kind == RoomType::beast_skill ||
                   kind == RoomType::beast_contact);
      with_event_trait += room.info.yakusai_characteristic == CharacteristicId{28};
      EXPECT_EQ(room.info.yakusai_characteristic != CharacteristicId::none,
                kind == RoomType::battle && room.info.selected_disaster_rank < kBossRank);
      // These are the two rooms that lead here, so no way offers the same skill in two phases
      // running.
      for (const int aside : {-1, 1}) {
        const DungeonRoom* below = map.GetRoom({room.info.phase_id - 1, room.info.space_no + aside});
        EXPECT_FALSE(IsSkillRoom(kind) && below && below->info.quest_type == kind) << "map " << id;
      }
    }
    EXPECT_EQ(with_event_trait, 4);
  }
}

TEST_F(ClimbTest, ABlessingKeepsTheLevelThatItWasTakenAt) {
  setting.blessing_clear_count = 1;
  setting.total_clear_count = 4;
  Climb climb = Begin(1, 11);
  // The brought blessing counts from the clears at its taking, 1, and has level 2; the one taken
  // now counts from the total of 4 and has level 5.
  EXPECT_EQ(climb.GetBeastBlessingLevel(), 2);
  climb.TakeBlessing(RovoraBeastBlessingType::JewelIncrease);
  EXPECT_EQ(climb.GetBeastBlessingLevel(), 5);
}

TEST_F(ClimbTest, AClimbCutAnywhereLosesNothing) {
  struct Cut {};
  int all_payments = 0, all_cuts = 0;
  for (int seed = 1; seed <= 6; ++seed) {
    SCOPED_TRACE(seed);
    dice.Seed(seed);
    setting.retry_count = 0;
    // The fourth floor is too much for them, so there are continues to cut.
    const auto rooms = Begin(4, seed % 2 ? 21 : 22).Data().mapInfos;
    // The climb that `Begin` made is already gone, and only its save is left to go on from.
    std::optional<Climb> climb = Reopen();
    ASSERT_TRUE(climb) << "paid for, and cut before the first step";
    std::vector<BattleResult> paid_for;
    std::map<std::pair<int, int>, BattleResult> shown;  // by the phase and the turns fought before
    for (bool won = false; !won;) {
      HeadlessClimb player{*climb, dice};
      player.pay = [&] {
        // A climb may be cut between the payment and the continue. `Resume` must then apply the
        // payment, or the same lost result would come up here again.
        if (const auto& lost = climb->Data().battleResult) {
          EXPECT_EQ(std::ranges::count(paid_for, *lost), 0) << "paid twice";
          paid_for.push_back(*lost);
        }
        // Raised in the fixture's setting, which outlives the cut as the server's count would.
        return ++setting.retry_count;
      };
      player.between_steps = [&] {
        if (const auto& result = climb->Data().battleResult) {
          const std::pair part{climb->Position().phase, climb->Data().battleInfo->battleReport.turn_count};
          // `emplace` keeps the first result seen for this part of the battle, so after a cut the
          // reopened climb is compared with what was shown before it.
          EXPECT_EQ(shown.emplace(part, *result).first->second, *result) << "drawn anew";
        }
        if (dice.Range(0, 4) == 0) throw Cut{};
      };
      try {
        won = player.Play();
      } catch (const Cut&) {
        ++all_cuts;
        climb = Reopen();
        ASSERT_TRUE(climb);
      }
    }
    all_payments += setting.retry_count;

    const DungeonSaveData& data = climb->Data();
    EXPECT_EQ(data.mapInfos, rooms);
    ASSERT_EQ(data.clearedRoomDetails.size(), 25u);
    std::size_t battles = 0;
    int chests = 0;
    for (const auto& room : data.clearedRoomDetails) {
      battles += room.disaster_rank.has_value();
      EXPECT_EQ(room.beast_interaction_no.has_value(), room.quest_type == RoomType::beast_contact);
      chests += room.drop_n.value_or(0) + room.drop_r.value_or(0) + room.drop_rarity_beast_skill.has_value();
    }
    EXPECT_EQ(data.battelReport.size(), battles);
    for (const auto& report : data.battelReport) {
      const int hp = DataManager::rovora_disaster().GetInfo(report.disaster_id).hp;
      EXPECT_TRUE(report.damage_from_party >= hp &&
                  report.damage_from_party < hp + 2 * report.attack_skill_bonus_power)
          << report.damage_from_party << " of " << hp;
    }
    // The room records hold the chests of the final battle too, while the two counters do not, so
    // the difference is what the top gave.
    const int at_the_top = chests - data.NormalItemCount - data.RareItemCount;
    EXPECT_TRUE(at_the_top >= 3 && at_the_top <= 5) << at_the_top;
  }
  // These bounds make sure that continues and cuts really happened; without them the test could
  // pass on climbs that ran straight through.
  EXPECT_GT(all_payments, 6);
  EXPECT_GT(all_cuts, 100);
}

TEST_F(ClimbTest, TheSampleAccountWinsLowAndLosesHigh) {
  // One stream of dice runs through all fifty climbs, so a change in the number of draws shifts
  // every later result. The bounds leave room for that.
  const struct {
    int dungeon, map, least_wins, most_wins;
  } floors[] = {{1, 11, 10, 10}, {2, 12, 9, 10}, {3, 21, 5, 10}, {4, 22, 0, 1}, {6, 31, 0, 0}};
  for (const auto& floor : floors) {
    int wins = 0;
    for (int i = 0; i < 10; ++i) {
      Climb climb = Begin(floor.dungeon, floor.map);
      wins += HeadlessClimb{climb, dice}.Play();
    }
    EXPECT_TRUE(wins >= floor.least_wins && wins <= floor.most_wins) << wins << " on floor " << floor.dungeon;
  }
}

TEST_F(ClimbTest, ADamagedSaveIsRefusedOrPlayable) {
  Climb climb = Begin(1, 12);
  climb.Enter(climb.Decide({4, 2}).front());
  // This saves the climb in the middle of a battle, so the battle's part of the save gets damaged
  // below too.
  climb.BeginBattle();
  const std::string text = Util::LoadString(PPKeys::RovoraDungeonSaveData);
  EXPECT_EQ(DungeonSaveData::Parse(text), climb.Data());

  for (const std::string& damaged :
       {text.substr(0, text.size() / 2), std::string("[]"), DungeonSaveData{}.ToText()}) {
    Util::SaveString(PPKeys::RovoraDungeonSaveData, damaged);
    EXPECT_FALSE(Reopen());
  }
  const Json sound = Json::Parse(text);
  int refused = 0;
  for (const Json::Member& member : sound.Members()) {
    for (const Json& nonsense : {Json(), Json(-7), Json(2'000'000'000), Json::Array()}) {
      Json save = sound;
      save.Set(member.key, nonsense);
      Util::SaveString(PPKeys::RovoraDungeonSaveData, save.Dump());
      std::optional<Climb> reopened = Reopen();
      refused += !reopened;
      // The inner parentheses keep the comma in the braces from splitting the macro's argument.
      if (reopened) EXPECT_NO_THROW((HeadlessClimb{*reopened, dice}.Play())) << member.key;
    }
  }
  // Without this bound the loop would also pass if the loader accepted all the nonsense.
  EXPECT_GT(refused, 60);
}

}  // namespace
}  // namespace velumen
