#pragma once

#include "game/data/CharaId.h"
#include "game/data/tables/Table.h"

namespace velumen {

// The stories (scenarios) of the characters. Ids may repeat; a look-up by id takes the last that it finds.

/// One chapter for each character.
class CharaScenarioChapterTable {
 public:
  static constexpr int kIndex = 20;

  struct CharaScenarioChapter {
    CharaScenarioChapterId id{};
    std::string title;
    CharaId chara_id{};
  };

  void Read(const CSV& csv);

  std::span<const CharaScenarioChapter> GetScenarioChapterList() const { return rows; }

 private:
  RowList<CharaScenarioChapter> rows;
};

/// The stories that come with partner cards.
class CharaScenarioTable {
 public:
  static constexpr int kIndex = 21;

  struct Info {
    int id = 0;
    int num = 0;  ///< within the card
    std::string sub_title;
    CharaId chara_id{};
    CardId cardId{};
    int unlock_val = 0;
    RewardGroupId rewardGroupid{};  ///< for the first reading
    EventId event_id{};
  };

  void Read(const CSV& csv);

  std::span<const Info> GetScenarioChapterList(CharaId chara_id) const;
  std::vector<Info> GetScenarioListByCardId(CharaId chara_id, CardId card_id) const;
  const Info& GetSingleScenario(int id) const;

 private:
  RowGroups<CharaId, Info> rows;
};

/// The stories that affection (love) opens.
class LoveScenarioTable {
 public:
  static constexpr int kIndex = 60;

  struct Info {
    int id = 0;
    std::string sub_title;
    CharaId key_chara_id{};
    int love = 0;  ///< that opens it
    RewardGroupId reward_group_id{};
    int no = 0;  ///< within the character
  };

  void Read(const CSV& csv);

  std::span<const Info> GetScenarioChapterList(CharaId chara_id) const;
  /// Within one character the first counts.
  const Info& GetSingleScenario(int id) const;

 private:
  RowGroups<CharaId, Info> rows;
};

/// The comics, one for each mini character.
class MissionCharacterMangaTable {
 public:
  static constexpr int kIndex = 22;

  struct Info {
    MissionCharaId mission_chara_id{};
    std::string title;
    CharaId chara_id{};
    int key_value = 0;  ///< of the condition that opens it
    RewardGroupId rewardGroupid{};
  };

  void Read(const CSV& csv);

  std::span<const Info> GetScenarioChapterList(CharaId chara_id) const;
  /// A comic has the id of its mini character.
  const Info& GetSingleScenario(int id) const;

 private:
  RowGroups<CharaId, Info> rows;
};

namespace DataManager {
inline const CharaScenarioChapterTable& chara_scenario_chapter_table() {
  return Table<CharaScenarioChapterTable>();
}
inline const CharaScenarioTable& chara_scenario_table() { return Table<CharaScenarioTable>(); }
inline const LoveScenarioTable& love_scenario_table() { return Table<LoveScenarioTable>(); }
inline const MissionCharacterMangaTable& mission_character_manga_table() {
  return Table<MissionCharacterMangaTable>();
}
}  // namespace DataManager

}  // namespace velumen
