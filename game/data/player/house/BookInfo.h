#pragma once

#include <map>

#include "engine/values/Json.h"
#include "game/data/CharaId.h"
#include "game/data/DataManager.h"

namespace velumen {

/// The player's progress in the sage book.
class BookInfo {
 public:
  /// What the conditions of `BookTextTable` are compared with.
  struct CharaProgress {
    int opened_chara_epi_count = 0;
    int affection_level = 0;
    int understanding_count = 0;
  };

  std::vector<int> can_open_text_ids;
  std::vector<int> opened_text_ids;

  BookInfo() = default;
  explicit BookInfo(const Json& answer);
  /// Nothing stays of the old.
  void UpdateBookInfo(const Json& answer) { *this = BookInfo(answer); }

  bool CheckCanOpen(int text_id) const;
  bool CheckOpened(int text_id) const;
  /// Whether a text about the character can be opened.
  bool CheckCanOpenByCharaId(CharaId chara_id) const;
  CharaProgress GetProgress(CharaId chara_id) const;

 private:
  std::map<CharaId, CharaProgress> chara_progress_dict;
};

namespace DataManager {
inline BookInfo& book_info() { return Record<BookInfo>(); }
}  // namespace DataManager

}  // namespace velumen
