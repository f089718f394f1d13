#pragma once

#include <optional>

#include "game/data/DataManager.h"

namespace velumen {

/// Single values of the home answer. One that an answer leaves out stays as it was.
struct ReleaseFlags {
  bool wizards_house_open_flag = true;
  bool reprint_event_flg = true;                ///< old events can be played again
  bool third_anniv_gacha_release_flag = false;  ///< the higher limits of parameters and ranks hold
  bool new_sage_book_flag = false;
  std::optional<int> rovora_epilogue_id;  ///< the story that is to be shown now that the tower has closed
};

namespace DataManager {
inline bool& wizards_house_open_flag() { return Record<ReleaseFlags>().wizards_house_open_flag; }
inline bool& reprint_event_flg() { return Record<ReleaseFlags>().reprint_event_flg; }
inline bool& third_anniv_gacha_release_flag() {
  return Record<ReleaseFlags>().third_anniv_gacha_release_flag;
}
inline bool& new_sage_book_flag() { return Record<ReleaseFlags>().new_sage_book_flag; }
inline std::optional<int>& rovora_epilogue_id() { return Record<ReleaseFlags>().rovora_epilogue_id; }
}  // namespace DataManager

}  // namespace velumen
