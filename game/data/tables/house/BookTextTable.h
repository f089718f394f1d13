#pragma once

#include "game/data/CharaId.h"
#include "game/data/tables/Table.h"

namespace velumen {

/// What opens a text of the sage book.
enum class BookTextOpenType : int {
  SubEpiOpen = 1,  ///< a number of the character's episodes
  Love,            ///< an affection level
  Understanding,   ///< a count of understanding
  MainStory,       ///< a chapter
};

/// The texts of the sage book. A text has one row for each character that it concerns.
class BookTextTable {
 public:
  static constexpr int kIndex = 78;

  struct Info {
    BookTextId id{};
    int no = 0;  ///< of the row within its text
    CharaId chara_id{};
    BookTextOpenType open_type{};
    int order = 0;
    int type_id = 0;
    int condition_value = 0;
    std::string open_text;
  };

  void Read(const CSV& csv);

  std::span<const Info> GetAllInfo() const { return rows; }
  std::vector<Info> GetInfoListByTextId(BookTextId text_id) const;
  std::vector<Info> GetInfoListByCharaId(CharaId chara_id) const;
  /// The number of texts of several rows that understanding this character helps to open.
  int GetType3InfoCount(CharaId chara_id) const;

 private:
  RowList<Info> rows;
};

namespace DataManager {
inline const BookTextTable& book_text_table() { return Table<BookTextTable>(); }
}  // namespace DataManager

}  // namespace velumen
