/*
 * Reads the sage book's state from an answer and serves lookups on it. Missing keys read as empty
 * lists or zeros, and since an update builds a whole new record, a key that the new answer lacks
 * clears what was held.
 */
#include "game/data/player/house/BookInfo.h"

#include <algorithm>

#include "game/data/AnswerReaders.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/house/BookTextTable.h"

namespace velumen {

BookInfo::BookInfo(const Json& answer)
    : can_open_text_ids(answer.Get("can_open_text_ids", std::vector<int>{})),
      opened_text_ids(answer.Get("opened_text_ids", std::vector<int>{})) {
  for (const Json& progress : DataManager::OptionalItems(answer, "char_progresses")) {
    // A character listed twice keeps the later entry.
    chara_progress_dict[progress.Get("char_id", CharaId::none)] = {
        .opened_chara_epi_count = progress.Get("opened_char_epi_count", 0),
        .affection_level = progress.Get("affection_level", 0),
        .understanding_count = progress.Get("understanding_count", 0),
    };
  }
}

bool BookInfo::CheckCanOpen(int text_id) const { return std::ranges::count(can_open_text_ids, text_id) > 0; }

bool BookInfo::CheckOpened(int text_id) const { return std::ranges::count(opened_text_ids, text_id) > 0; }

// Goes through the rows of the text table, as the answer's ids do not say whom a text is about.
// `opened_text_ids` plays no part here.
bool BookInfo::CheckCanOpenByCharaId(CharaId chara_id) const {
  return AnyWhere(DataManager::book_text_table().GetAllInfo(), [&](const BookTextTable::Info& row) {
    return row.chara_id == chara_id && CheckCanOpen(ToInt(row.id));
  });
}

BookInfo::CharaProgress BookInfo::GetProgress(CharaId chara_id) const {
  const auto found = chara_progress_dict.find(chara_id);
  // A character without an entry counts as having no progress: all three numbers are 0.
  return found == chara_progress_dict.end() ? CharaProgress{} : found->second;
}

}  // namespace velumen
