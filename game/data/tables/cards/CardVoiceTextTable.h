/*
 * Declares a table of card lines that hands out views of its own rows, not copies.
 */
#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

// Numbered as in the file's column 2; the 0 of an unfilled row is none of these.
enum class CardVoiceType : int { home = 1, gacha, skill };

/// The lines that belong to one partner card.
class CardVoiceTextTable {
 public:
  // The table's place in `TableStore`, which no other table may share.
  static constexpr int kIndex = 53;

  struct Info {
    CardId id{};
    CardVoiceType type{};
    int num = 0;
    std::string text;
  };

  void Read(const CSV& csv);

  std::span<const Info> GetList(CardId id) const;
  const Info& GetInfo(CardId id, CardVoiceType type) const;
  const Info& GetInfoRandom(CardId id, CardVoiceType type) const;
  bool CardHasVoice(CardId id, CardVoiceType type) const;

 private:
  RowGroups<CardId, Info> rows;
};

namespace DataManager {
inline const CardVoiceTextTable& card_voice_text_table() { return Table<CardVoiceTextTable>(); }
}  // namespace DataManager

}  // namespace velumen
