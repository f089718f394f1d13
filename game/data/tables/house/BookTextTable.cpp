/*
 * Holds the rows of the sage book in one flat list and answers each query by scanning it, since a
 * text id can occur in several rows. The filtered lists are copies, while `GetAllInfo` gives a
 * view of the table itself.
 */
#include "game/data/tables/house/BookTextTable.h"

#include <algorithm>
#include <set>

#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<BookTextTable> registered;

}  // namespace

void BookTextTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), [](SingleRow row) {
    return Info{
        .id = row[0],
        .no = row[2],
        .chara_id = row[3],
        .open_type = row[4],
        .order = row[5],
        .type_id = row[6].MayBeEmpty(),
        .condition_value = row[7],
        .open_text = row[8],
    };
  });
}

std::vector<BookTextTable::Info> BookTextTable::GetInfoListByTextId(BookTextId text_id) const {
  return Where(rows, Is(&Info::id, text_id));
}

std::vector<BookTextTable::Info> BookTextTable::GetInfoListByCharaId(CharaId chara_id) const {
  return Where(rows, Is(&Info::chara_id, chara_id));
}

int BookTextTable::GetType3InfoCount(CharaId chara_id) const {
  std::set<BookTextId> texts;
  for (const Info& row : rows) {
    if (row.chara_id != chara_id || row.open_type != BookTextOpenType::Understanding) continue;
    // A text counts only if its id occurs in more than one row of the whole table, whichever
    // characters those rows name. The set keeps a text from counting twice: rows (7, A), (7, B)
    // and (8, A), all opened by understanding, give 1 for A.
    if (std::ranges::count(rows, row.id, &Info::id) > 1) texts.insert(row.id);
  }
  return static_cast<int>(texts.size());
}

}  // namespace velumen
