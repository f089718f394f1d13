/*
 * Lets the player edit the card pickers' filter on a copy. `Init` hides the controls that are not
 * offered, copies the stored fields into `draft` and opens; `Commit` copies them back and updates
 * the check mark.
 */
#include "game/home/library/LibraryShiboriWin.h"

#include "game/data/filters/LibraryShiboriInfo.h"

namespace velumen {
namespace {

const Registered<LibraryShiboriWin> registered;

// A tuple of references, so it serves for reading and for writing the draft. Its order must match
// that of `Fields()`. `get_kyara` and `isOtherKuniShow` stay outside.
auto FieldsOf(FilterDraft& draft) {
  return std::tie(draft.jun_direction, draft.type_sort, draft.rarity_subete, draft.rarity_shibori,
                  draft.kuni_subete, draft.kuni_shibori, draft.kyara_shibori);
}

}  // namespace

void LibraryShiboriWin::Init(Callback<> end_callback, int tab_id,
                             const std::optional<std::vector<ShiboriType>>& shibori_Type,
                             const std::optional<std::vector<SortType>>& sort_type, bool isOtherChara) {
  rarity_panel->SetActive(Offers(shibori_Type, ShiboriType::rarithy));
  kuni_panel->SetActive(Offers(shibori_Type, ShiboriType::kuni));
  // A button's position is its `SortType` value, so the buttons must keep that order.
  for (int i = 0; const Ref<QxTabButton>& button : sort_type_tab) {
    button->Node().SetActive(Offers(sort_type, SortType{i++}));
  }
  FieldsOf(draft) = DataManager::library_shibori_info().Fields();
  // Must precede `Begin`, which shows the draft as it then is.
  draft.isOtherKuniShow = isOtherChara && FilterDraft::HasMetOthers();
  Begin(std::move(end_callback), tab_id);
}

void LibraryShiboriWin::Commit() {
  LibraryShiboriInfo& filter = DataManager::library_shibori_info();
  filter.Fields() = FieldsOf(draft);
  filter.SetShiboriCheck();
}

}  // namespace velumen
