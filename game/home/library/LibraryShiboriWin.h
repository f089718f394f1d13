#pragma once

#include <optional>
#include <vector>

#include "game/ui/filters/FilterWindow.h"

namespace velumen {

/// The filter window of the card pickers. It edits `DataManager::library_shibori_info`, which the list saves.
class LibraryShiboriWin : public FilterWindow {
 public:
  /// Opens it with the filters and sorts that are listed; without a list, with all. It has controls for
  /// rarity and country only. `isOtherChara`: the list may hold supporting characters.
  void Init(Callback<> end_callback, int tab_id, const std::optional<std::vector<ShiboriType>>& shibori_Type,
            const std::optional<std::vector<SortType>>& sort_type, bool isOtherChara);

 private:
  void Commit() override;

  Link<Object> rarity_panel{this, "rarityPanel"};
  Link<Object> kuni_panel{this, "kuniPanel"};
};

}  // namespace velumen
