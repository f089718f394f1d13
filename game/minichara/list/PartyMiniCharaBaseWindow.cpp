/*
 * Keeps the visible list, its counters and its buttons in step with the shared list data and
 * filter. `Rebuild` filters and sorts anew before showing, `Show` takes the list as it stands, and
 * `UpdateUI` refreshes just what surrounds it. Changes made in the filter window come back through
 * a callback that saves and rebuilds.
 */
#include "game/minichara/list/PartyMiniCharaBaseWindow.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/data/filters/MissionShibori.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/minichara/cells/MiniCharaContent.h"
#include "game/minichara/data/PartyMiniCharaDataManager.h"
#include "game/minichara/list/KakuseiShiboriWin.h"
#include "game/ui/buttons/QxTabButton.h"

namespace velumen {
namespace {

const Registered<PartyMiniCharaBaseWindow> registered;

}  // namespace

void PartyMiniCharaBaseWindow::Init(const Ref<Object>& screen, Callback<int> tapped, Callback<int> held) {
  detailsParent = screen;
  // The loop needs its callbacks before `Show` fills it. Nothing is sorted here, so the data must
  // have been prepared by now.
  contentLoop->Init(std::move(tapped), std::move(held));
  Show();
}

void PartyMiniCharaBaseWindow::Rebuild() {
  MiniCharaData().CalculateShiborikomiAndSort();
  Show();
}

void PartyMiniCharaBaseWindow::Show() {
  contentLoop->RefreshInfoList(MiniCharaData().showCardRowIdList);
  UpdateUI();
}

void PartyMiniCharaBaseWindow::UpdateUI() {
  const PartyMiniCharaDataManager& data = MiniCharaData();
  const MissionShibori& filter = DataManager::mission_shibori_info();
  filterButton->SetTab(filter.shibori_check);
  searchButtonText->SetText(data.GetSearchButtonText());
  orderButtonImage->SetSprite(filter.jun_direction ? "button_under" : "button_up");
  // The two messages exclude each other: one says that the filter lets nothing through, the other
  // that the player holds nothing at all.
  const bool none_fits = data.IsNotSearchCard() && filter.shibori_check;
  notMiniCharaText[0]->SetActive(!none_fits && DataManager::my_mini().GetAll().empty());
  notMiniCharaText[1]->SetActive(none_fits);
  // A `kNoMini` entry is a cell but not a mini character. A list of 31 that contains one counts as
  // 30.
  const auto listed = std::ssize(data.showCardRowIdList) - Holds(data.showCardRowIdList, kNoMini);
  contentCountText->SetText(Format("{0}/{1}", listed, DataManager::main_info().max_mission_characters));
}

void PartyMiniCharaBaseWindow::OpenSearchWin(int tab_id) {
  const auto sort_now = [] {
    return std::pair(DataManager::mission_shibori_info().type_sort,
                     DataManager::mission_shibori_info().bonus_sort);
  };
  // `before` is captured when the window opens and compared when it reports back. `OnSortChanged`
  // thus fires for a different sort, but not if only filters changed.
  const auto apply = [=, this, before = sort_now()] {
    if (sort_now() != before) OnSortChanged.Fire();
    DataManager::mission_shibori_info().SaveShibori(DataManager::mission_shibori_info());
    Rebuild();
  };
  Instantiate<KakuseiShiboriWin>(detailsParent)->Init({this, apply}, tab_id);
}

void PartyMiniCharaBaseWindow::OnOrderButton() {
  // The data object applies the new direction to its list itself, so showing it again is enough.
  MiniCharaData().OnSortButton();
  Show();
}

}  // namespace velumen
