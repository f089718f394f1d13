#pragma once

#include "game/data/CharaId.h"
#include "game/data/VoiceType.h"
#include "game/data/tables/Table.h"

namespace velumen {

/// Every voiced line of every character.
class CharacterVoiceTable {
 public:
  static constexpr int kIndex = 12;

  struct Info {
    CharaId id{};
    VoiceType type{};
    int num = 0;  ///< within its type
    std::string text;
    bool adult_flag = false;       ///< for the characters that have two ages
    PhonographId phonograph_id{};  ///< `none` if the voice player lacks it
  };

  void Read(const CSV& csv);

  std::span<const Info> GetList(CharaId id) const;
  std::vector<Info> GetList(CharaId id, VoiceType type, bool adult_flag) const;
  /// One of the lines that fit, at random.
  const Info& GetInfo(CharaId id, VoiceType type, bool adult_flag) const;
  const Info& GetInfo(CharaId id, VoiceType type, int num, bool adult_flag) const;
  const Info& GetInfo(PhonographId id) const;
  bool IsInfo(CharaId id, VoiceType type, int num, bool adult_flag) const;
  /// The character's voices in the voice player; with `isHasOnly`, those that the player owns.
  std::vector<PhonographId> GetPhonographIdList(CharaId id, bool isHasOnly) const;

 private:
  RowGroups<CharaId, Info> rows;
};

namespace DataManager {
inline const CharacterVoiceTable& character_voice_table() { return Table<CharacterVoiceTable>(); }
}  // namespace DataManager

}  // namespace velumen
