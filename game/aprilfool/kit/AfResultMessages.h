#pragma once

#include <string>

#include "game/data/CharaId.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/Table.h"

namespace velumen {

/// What each character says to a result. Three games have a table of this form.
class AfResultMessages {
 public:
  struct Info {
    CharaId chara_id{};
    int no = 0;
    std::string message;
  };

  void Read(const CSV& csv) {
    rows.Read(csv, [](SingleRow row) { return Info{.chara_id = row[0], .no = row[1], .message = row[2]}; });
  }
  /// Empty if there is none.
  std::string GetMessage(CharaId id, int no) const {
    return FirstWhere(rows, [&](const Info& row) { return row.chara_id == id && row.no == no; }).message;
  }

 private:
  RowList<Info> rows;
};

}  // namespace velumen
