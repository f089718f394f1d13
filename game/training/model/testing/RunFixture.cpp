/*
 * Builds a small world of round numbers for tests of the training rules, and a fresh run in it.
 * The constructor fills the tables first and builds the run last; a test that changes `start` or a
 * table calls Build again. Scripted draws are checked against a copy of the dice taken beforehand,
 * so a step that draws too few or too many numbers fails its test.
 */
#include "game/training/model/testing/RunFixture.h"

#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/data/tables/cards/CardGrownListTable.h"
#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/training/model/tables/IkuTurnTable.h"

namespace velumen::Ikusei {

namespace {

void SetConstants() {
  // Read by position: each word becomes one row, so a value put in between moves all that follow
  // it.
  constexpr std::string_view kValues =
      "0.25 5 0.5 20 "            // joining
      "1.5 20 "                   // a great success: factor, chance
      "50 85 75 25 30 100 "       // rest
      "10 20 "                    // experience
      "0.5 1 1.5 2 "              // love
      "1.5 1.25 1 0.75 0.5 1 1 "  // conditions
      "50 30 15 5 "               // ranks of traits
      "5 0 0 0 0 0 2 10 0 0 "     // injured; the end of a good condition
      "1 2 3 4 5 10";             // turns
  std::string rows;
  for (const std::string_view value : Words(kValues)) rows += Format(",,{0}\n", value);
  SetRows<IkuConstant>(rows);
}

void SetSpots() {
  // Country, type and place; all heal by 4 and 50, drop by 35 and 8, and have episodes 301, 401 and 402.
  std::string rows;
  // Ids count up from 1 in the order of the list, so the spot with place 100 is number 4.
  int id = 0;
  for (const auto& [country, type, place] : {std::tuple(1, 1, 22), {2, 1, 22}, {7, 5, 22}, {0, 2, 100}}) {
    rows += Format("{0},1,spot,{1},{2},0,,,,4,50,0,35,8,0,{3},,,,301,401#402,0#0,0,,1,0\n", ++id, country,
                   type, place);
  }
  SetRows<ResinTable>(rows);

  rows.clear();
  for (int lesson = 1; lesson <= IkuseiDefine::ParamTypeNum; ++lesson) {
    // The lessons differ only in their number, so a test may take whichever it likes.
    rows += Format("{0},1,1,{0},lesson,-20,0,10,0,5,0,0,80,40,4,good,great,bad\n", lesson);
  }
  SetRows<IkuCommuTable>(rows);

  rows.clear();
  for (const int part : {1122, 2222, 3322, 4422}) {
    for (int turn = 1; turn <= 12; ++turn) {
      // Turn 1 is "day", turns 3, 6, 9 and 12 are "night" and the others stay blank; only turn 6
      // has a 3 in the last column.
      rows += Format(",1,{0},{1},{2},1#3,{3}\n", part, turn,
                     turn == 1       ? "day"
                     : turn % 3 == 0 ? "night"
                                     : "",
                     turn == 6 ? "3" : "");
    }
  }
  SetRows<IkuTurnTable>(rows);
}

void SetTraits() {
  // Colour, rank and score; each raises Happy by 3 if it is held already.
  SetRows<CharacteristicTable>(R"(1,1,,,1,1,10,2,3,,0,2020-01-01
                                  2,1,,,1,2,20,2,3,,0,2020-01-01
                                  3,1,,,1,3,30,2,3,,0,2020-01-01
                                  10,1,,,2,1,40,2,3,,0,2020-01-01)");
  SetRows<CharacteristicBonus>(",1,1#2,100");
}

template <class... Tables>
void Empty() {
  (SetRows<Tables>(""), ...);
}

}  // namespace

// GoogleTest finds this by argument-dependent lookup, so it has to stand in the namespace of the
// type it prints.
void PrintTo(const NoticeInfo& notice, std::ostream* out) {
  *out << Format("notice {0} ({1} {2} {3} {4} {5} '{6}')", notice.type, notice.value1, notice.value2,
                 notice.value3, notice.value4, notice.value5, notice.text1);
}

void PrintTo(const ParamValue& value, std::ostream* out) { *out << velumen::Join(value.ToList(), " "); }

RunFixture::RunFixture()
    : start{
          .resinId = ResinId{1},
          .startPartId = IkuPartId{1122},
          .cardId = CardId{11},
          .cardLevel = 1,
          .partners = {{CardId{21}, 10, {9, 9, 9, 9, 9}}, {CardId{31}, 10, {10, 10, 10, 10, 10}}},
          .params = {100, 100, 100, 100, 100},
          .commuLevels = {1, 1, 1, 1, 1},
      } {
  SetConstants();
  SetSpots();
  SetTraits();
  // Emptied so that no sample rows for growth, traits or episodes get into the round numbers.
  Empty<CardGrownListTable, CardGiveCharacteristicTable, IkuCommuCharacteristicTable, IkuEpiTable,
        IkuScenarioTable, CardSubEpiTable>();
  dice.Seed(1);
  Build();
}

// Frees the run before it, so references that `GiveSkill` returned for that one end here. The dice
// are not seeded again.
void RunFixture::Build() {
  run = std::make_unique<OpenRun>();
  run->BuildNewRun(start, dice);
}

void RunFixture::Script(std::initializer_list<int> draws) {
  // The copy has to be taken before the script is set, as it shows where the dice would stand
  // without any draw beyond the script.
  before = dice;
  dice.Script(draws);
}

// Leftover draws end the check at once, for the next line would take one of them. After that both
// dice draw once more: had the step gone past its script, `dice` would be further on than
// `before`, and over so wide a range the two numbers would hardly agree.
void RunFixture::ExpectScriptUsed() {
  ASSERT_EQ(dice.ScriptLeft(), 0u) << "fewer draws than expected";
  EXPECT_EQ(dice.Range(0, 1 << 30), before.Range(0, 1 << 30)) << "more draws than expected";
}

SkillInfo& RunFixture::GiveSkill(std::vector<Effect> effects) {
  auto& skills = run->storage.skillInfoDic;
  // The size before the insertion is the key, so the first skill gets 0. With a probability of 40
  // a draw of 0 wins and one of 99 loses.
  return skills[static_cast<int>(skills.size())] = {
             .possessionPartnerCharacter = Partner1,
             .data = {.activate_type = IkuSkillActivateType::active_skill,
                      .trigger_time = IkuSkillTriggerTime::turn_start,
                      .probability = 40,
                      .turn = 1},
             .effectList = std::move(effects),
         };
}

int RunFixture::GiveItem(std::vector<ItemEffectTable::Info> effects) {
  // Item keys start at 1, unlike those of skills: the first item has key 1 and id 101.
  const int key = static_cast<int>(run->storage.itemInfoDic.size()) + 1;
  ItemInfo& item =
      run->storage.itemInfoDic[key] = {.data = {.id = ItemID{100 + key}, .type = ItemType::ikusei}};
  for (const ItemEffectTable::Info& row : effects) item.effects.push_back(ItemEffectInfo::Of(row));
  return key;
}

std::vector<NoticeType> RunFixture::Types(const Notices& notices) {
  std::vector<NoticeType> types;
  for (const NoticeInfo& notice : notices) types.push_back(notice.type);
  return types;
}

}  // namespace velumen::Ikusei
