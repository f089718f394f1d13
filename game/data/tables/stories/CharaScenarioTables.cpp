/*
 * Loads the stories that belong to characters: chapters, card stories, love stories and mission
 * manga. Apart from the chapters, the rows are grouped by character, so a list for one character
 * is a direct lookup that returns a view into the table. Finding a single story by id has no such
 * key and must search across the characters.
 */
#include "game/data/tables/stories/CharaScenarioTables.h"

#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<CharaScenarioChapterTable> registered_chara_scenario_chapter;
const RegisterTable<CharaScenarioTable> registered_chara_scenario;
const RegisterTable<LoveScenarioTable> registered_love_scenario;
const RegisterTable<MissionCharacterMangaTable> registered_mission_character_manga;

}  // namespace

void CharaScenarioChapterTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), [](SingleRow row) {
    return CharaScenarioChapter{
        .id = row[0],
        .title = row[2],
        .chara_id = row[3],
    };
  });
}

void CharaScenarioTable::Read(const CSV& csv) {
  // Column 4 is the character, not the story's id, so repeated keys are normal here and make up
  // the character's list.
  rows.Read(csv.Enabled(1), KeyAt{4}, [](SingleRow row) {
    return Info{
        .id = row[0],
        .num = row[2],
        .sub_title = row[3],
        .chara_id = row[4],
        .cardId = row[5],
        .unlock_val = row[6],
        .rewardGroupid = row[7],
        .event_id = row[8].Optional(),
    };
  });
}

std::span<const CharaScenarioTable::Info> CharaScenarioTable::GetScenarioChapterList(CharaId chara_id) const {
  return rows.Get(chara_id);
}

std::vector<CharaScenarioTable::Info> CharaScenarioTable::GetScenarioListByCardId(CharaId chara_id,
                                                                                  CardId card_id) const {
  // Filters within the character's group and returns copies; a card whose stories stand under
  // another character gives an empty list.
  return Where(rows.Get(chara_id), Is(&Info::cardId, card_id));
}

const CharaScenarioTable::Info& CharaScenarioTable::GetSingleScenario(int id) const {
  // Where an id is repeated, the last row counts, unlike the lookups that use FirstWhere.
  return LastWhere(rows, Is(&Info::id, id));
}

void LoveScenarioTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{3}, [](SingleRow row) {
    return Info{
        .id = row[0],
        .sub_title = row[2],
        .key_chara_id = row[3],
        .love = row[4],
        .reward_group_id = row[5],
        .no = row[6],
    };
  });
}

std::span<const LoveScenarioTable::Info> LoveScenarioTable::GetScenarioChapterList(CharaId chara_id) const {
  return rows.Get(chara_id);
}

const LoveScenarioTable::Info& LoveScenarioTable::GetSingleScenario(int id) const {
  // Works in two steps: the last row with the id settles the character, and then the first row
  // with that id in the character's group is returned. If id 7 stands once under character 1 and
  // then twice under character 2, the answer is the first of the two under character 2.
  const auto has_id = Is(&Info::id, id);
  return FirstWhere(rows.Get(LastWhere(rows, has_id).key_chara_id), has_id);
}

void MissionCharacterMangaTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{3}, [](SingleRow row) {
    return Info{
        .mission_chara_id = row[0],
        .title = row[2],
        .chara_id = row[3],
        .key_value = row[4],
        .rewardGroupid = row[5],
    };
  });
}

std::span<const MissionCharacterMangaTable::Info> MissionCharacterMangaTable::GetScenarioChapterList(
    CharaId chara_id) const {
  return rows.Get(chara_id);
}

const MissionCharacterMangaTable::Info& MissionCharacterMangaTable::GetSingleScenario(int id) const {
  // The field has a type of its own, so the plain number is converted before it is compared. Here
  // too the last match counts.
  return LastWhere(rows, Is(&Info::mission_chara_id, MissionCharaId{id}));
}

}  // namespace velumen
