/*
 * Lets the player edit a draft of the mini character filter, which reaches the shared filter only
 * in `Commit`. The base window handles the common fields, while positions, the tower's sorts and
 * the tie-break are added here. The tie-break is chosen in a window of its own, which reports back
 * through a callback.
 */
#include "game/minichara/list/KakuseiShiboriWin.h"

#include "game/data/filters/MissionShibori.h"

namespace velumen {
namespace {

const Registered<KakuseiShiboriWin, RovoraEventShiboriInfoWin> registered;

constexpr int kTowerSortTab = 2;
// In the order of the `towerSort` buttons: `ShowDraft` pairs them by index, so both must change
// together.
constexpr std::array kTowerSorts = {MissionSortType::score,         MissionSortType::rovoraHp,
                                    MissionSortType::rovoraRearity, MissionSortType::rovoraKyara,
                                    MissionSortType::get_time,      MissionSortType::rovoraTokkou};

}  // namespace

void KakuseiShiboriWin::Init(Callback<> end_callback, int tab_id) {
  const MissionShibori& filter = DataManager::mission_shibori_info();
  ReadFrom(filter);
  draft.position_subete = filter.position_subete;
  draft.position_shibori = filter.position_shibori;
  draft.every_skill_is_all = draft.offers_every_trait = true;
  sort_add_status = filter.sort_add_status;

  // The tower has a sort tab of its own in place of the usual one. A caller that asks for
  // `kSortTab` is led to tab 2 there, as the usual tab is hidden.
  const bool in_tower = filter.actual_view == MissionViewMode::RovoraEvent;
  tab[kSortTab]->Node().SetActive(!in_tower);
  tab[kTowerSortTab]->Node().SetActive(in_tower);
  for (const Ref<Object>& row : removeObj) row->SetActive(!in_tower);
  Begin(std::move(end_callback), in_tower && tab_id == kSortTab ? kTowerSortTab : tab_id);
}

void KakuseiShiboriWin::Commit() {
  MissionShibori& filter = DataManager::mission_shibori_info();
  WriteTo(filter);
  filter.position_subete = draft.position_subete;
  filter.position_shibori = draft.position_shibori;
  filter.sort_add_status = sort_add_status;
  // Comes last, once the filter holds the whole choice.
  filter.SetShiboriCheck();
}

void KakuseiShiboriWin::ShowDraft() {
  CollectionFilterWindow::ShowDraft();
  for (std::size_t i = 0; i < kTowerSorts.size(); ++i)
    rovora_sort_type_tab[i]->SetTab(ToInt(kTowerSorts[i]) == ToInt(draft.type_sort));
}

void KakuseiShiboriWin::ResetSort() { TakeDefaultSort(DataManager::mission_shibori_info()); }

void KakuseiShiboriWin::OpenExtraKey() {
  // The choice goes into this window's own field, not into the filter, so it is dropped like the
  // rest of the draft if `Commit` never runs.
  Instantiate<RovoraEventShiboriInfoWin>(&Node())->Init(
      {this, [this](SortAddStatus status) { sort_add_status = status; }}, sort_add_status);
}

void RovoraEventShiboriInfoWin::Init(Callback<SortAddStatus> changed, SortAddStatus status) {
  changeAction = std::move(changed);
  // Marks the present choice without reporting it. `changeAction` is called on `Confirm`, so
  // tapping between the two buttons has no effect outside this window.
  Select(status);
  Present();
}

void RovoraEventShiboriInfoWin::Select(SortAddStatus status) {
  selectType = status;
  PowerButton->SetTab(status == SortAddStatus::power);
  HPButton->SetTab(status == SortAddStatus::hp);
}

void RovoraEventShiboriInfoWin::Confirm() {
  changeAction(selectType);
  Dismiss();
}

}  // namespace velumen
