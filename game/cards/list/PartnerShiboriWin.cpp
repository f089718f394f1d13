/*
 * Lets the player edit a draft of the partner card filter and writes it to the shared
 * `ShiboriInfo` on commit. `Init` hides what the calling list does not offer, copies the filter
 * into the draft and opens the window. Most fields are copied by the base class; the attributes
 * are copied here, in both directions.
 */
#include "game/cards/list/PartnerShiboriWin.h"

#include "game/data/filters/ShiboriInfo.h"

namespace velumen {
namespace {

const Registered<PartnerShiboriWin> registered;

}  // namespace

void PartnerShiboriWin::Init(Callback<> end_callback, int tab_id,
                             const std::optional<std::vector<ShiboriType>>& shibori_Type,
                             const std::optional<std::vector<SortType>>& sort_type,
                             const std::optional<std::vector<SortBonus>>& sort_bonus_type) {
  // Sections count from 1 and chips from 0, so their order in the template has to match the enum
  // values.
  for (int i = 1; const auto& panel : shibori_type_panels)
    panel->SetActive(Offers(shibori_Type, ShiboriType{i++}));
  for (int i = 0; const auto& chip : sort_type_tab) chip->Node().SetActive(Offers(sort_type, SortType{i++}));
  for (int i = 0; const auto& chip : sort_bonus_tab)
    chip->Node().SetActive(Offers(sort_bonus_type, SortBonus{i++}));
  sort_total_tab->Node().SetActive(Offers(sort_bonus_type, SortBonus::all));
  // No list at all means everything is offered, while an empty list means nothing is, and only
  // then does the whole block go.
  sort_param_parent->SetActive(!sort_bonus_type || !sort_bonus_type->empty());

  const ShiboriInfo& filter = DataManager::shibori_info();
  ReadFrom(filter);
  draft.attribute_subete = filter.attribute_subete;
  draft.attribute_shibori = filter.attribute_shibori;
  draft.isOtherKuniShow = FilterDraft::HasMetOthers();
  Begin(std::move(end_callback), tab_id);
}

void PartnerShiboriWin::Commit() {
  ShiboriInfo& filter = DataManager::shibori_info();
  WriteTo(filter);
  filter.attribute_subete = draft.attribute_subete;
  filter.attribute_shibori = draft.attribute_shibori;
  // This comes last so that the check reflects the values just written; the card list reads it to
  // choose its message when it is empty.
  filter.SetShiboriCheck();
}

void PartnerShiboriWin::ResetSort() { TakeDefaultSort(DataManager::shibori_info()); }

}  // namespace velumen
