/*
 * Keeps the offered rows and shows the part that the filter asks for. ShowCollection stores the
 * rows, restores the filter from the preferences and wires the list; the sort button moves the
 * filter on and saves it. Both end in UpdateCount, which works out the count, the texts and the
 * visible rows.
 */
#include "game/home/display/CollectionTab.h"

#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/Ids.h"
#include "game/home/display/DescriptionWindow.h"

namespace velumen {
namespace {

constexpr const char* kFilterLabels[] = {"SORT_TYPE_ALL", "SORT_TYPE_ACQUIRED", "SORT_TYPE_NOT_ACQUIRED"};
constexpr int kFilterCount = std::size(kFilterLabels);

}  // namespace

void CollectionTab::ShowCollection(std::vector<Choice> all, int selected, std::string_view key,
                                   Callback<Choice> choose, Callback<Choice> play) {
  offered = std::move(all);
  filter_key = key;
  const int saved = Util::LoadInt(filter_key);
  // A number outside 0 to 2 would index past the labels, so a saved 7 or -1 becomes 0, the full
  // list.
  sortType = static_cast<ContentSortType>(saved >= 0 && saved < kFilterCount ? saved : 0);
  list->Init({}, {std::move(choose), {this, &CollectionTab::OpenDescriptionWindow}, std::move(play)});
  list->Select(selected);
  UpdateCount();
}

void CollectionTab::OnSortButton() {
  // Goes round: after 2 comes (2 + 1) % 3, which is 0.
  sortType = static_cast<ContentSortType>((ToInt(sortType) + 1) % kFilterCount);
  Util::SaveInt(filter_key, ToInt(sortType));
  Util::Save();
  UpdateCount();
}

void CollectionTab::UpdateCount() {
  const bool counts_owned = sortType != ContentSortType::NotAcquired;
  // With 10 offered, 4 of them owned, and 1 more owned but not offered, the three filters read
  // 5/10, 5/10 and 6/10, and list 10, 5 and 6 rows.
  std::vector<Choice> counted = counts_owned ? OwnedButNotOffered() : std::vector<Choice>{};
  std::ranges::copy_if(offered, std::back_inserter(counted),
                       [=](const Choice& choice) { return choice.owned == counts_owned; });

  sortButtonText->SetKey(kFilterLabels[ToInt(sortType)]);
  countText->SetText(Format("{0}/{1}", counted.size(), offered.size()));
  zeroText->SetKey(counts_owned ? "HOME_SETTING_NONE_OWNED" : "HOME_SETTING_ALL_OWNED");
  zeroText->Node().SetActive(counted.empty());

  std::vector<Choice> listed = sortType == ContentSortType::All ? offered : counted;
  std::ranges::stable_sort(listed, {}, &Choice::sort_no);
  list->RefreshInfoList(std::move(listed));
}

void CollectionTab::OpenDescriptionWindow(const Choice& choice) {
  Instantiate<DescriptionWindow>(popupParent)->OpenWindow(choice);
}

}  // namespace velumen
