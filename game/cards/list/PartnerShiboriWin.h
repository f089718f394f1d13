#pragma once

#include "game/ui/filters/CollectionFilterWindow.h"

namespace velumen {

/// The filter (shibori) window of the lists of partner cards. It edits `DataManager::shibori_info`, which the
/// list saves.
class PartnerShiboriWin : public CollectionFilterWindow {
 public:
  /// Opens it with the filters and sorts that are listed; without a list, with all.
  void Init(Callback<> end_callback, int tab_id,
            const std::optional<std::vector<ShiboriType>>& shibori_Type = {},
            const std::optional<std::vector<SortType>>& sort_type = {},
            const std::optional<std::vector<SortBonus>>& sort_bonus_type = {});

 private:
  void Commit() override;
  void ResetSort() override;

  /// By `ShiboriType`.
  Links<Object> shibori_type_panels{this, "section"};
  Link<Object> sort_param_parent{this, "bonusSorts"};
};

}  // namespace velumen
