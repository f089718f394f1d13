/*
 * Drives a window with two pages, the followed players and the search. Choosing a tab swaps the
 * pages and has FriendInfo send the waiting changes; for the follow page, the follow list is then
 * copied into `followed`. The sort and order buttons change one setting and redraw from that copy
 * through ShowSorted, without a request. The tutorial spans both pages and moves on when the
 * search tab is chosen.
 */
#include "game/daily/friends/FriendController.h"

#include "engine/draw/Screen.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/daily/friends/FriendSearch.h"
#include "game/daily/friends/FriendSet.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/lists/CellList.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<FriendController> registered;

/// In the order of `FollowSort`.
constexpr const char* kSortLabels[] = {
    "HOME_GAME_FRIEND_SORT_LAST_LOGIN_LABEL", "HOME_GAME_FRIEND_SORT_USER_LEVEL_LABEL",
    "HOME_GAME_FRIEND_SORT_CHARA_LEVEL_LABEL", "HOME_GAME_FRIEND_SORT_GAIN_LABEL"};
constexpr MissionCharaId kFriendsGuide{54};

std::string GetSerifu(int index) { return LocalizedGroup("HOME_GAME_FRIEND_TUTORIAL_SERIFU_{0}", index); }

}  // namespace

void FriendController::Init() {
  DataManager::friend_info().SetRefreshCountChange({this, &FriendController::SetFollowCount});
  TabButton(FriendTab::Follow);
}

void FriendController::Opened() {
  if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::Friend)) OpenTutorial();
}

// The waiting changes go out before the base class closes the window. No callback is passed, as
// there is no list left to redraw.
void FriendController::InnerClose() {
  DataManager::friend_info().UpdateFriendApi();
  CoveringWindow::InnerClose();
}

void FriendController::OpenTutorial() {
  const Ref<Object> search_tab = &tabs[1]->Node();
  const Rect tab_bounds = ScreenBounds(*search_tab);
  // The second step lets the player tap nothing but the search tab, and TabButton then skips to
  // the third, which points at the suggestions on the page that has just come up. The last step's
  // callback marks the tutorial as done.
  DataManager::InitTutorialController(
      kFriendsGuide,
      {{.serifu = GetSerifu(0),
        .animation = MiniKyaraAnimation::win,
        .mini_pos = {-172, -249},
        .serifu_pos_ref = PosRef::down},
       {.serifu = GetSerifu(1),
        .arrow_pos = {tab_bounds.Centre().x, tab_bounds.min.y - 48},
        .highlight_images = {search_tab},
        .restrict_tap_highlight = true},
       {.serifu = GetSerifu(2),
        .mini_pos = {-50, 105},
        .serifu_pos_ref = PosRef::up,
        .highlight_images = {Ref<Object>(&search_page->RecommendMask->Node())},
        .return_all_images = true},
       {.serifu = GetSerifu(3)},
       {.serifu = GetSerifu(4)},
       {.serifu = GetSerifu(5)},
       {.serifu = GetSerifu(6),
        .show_curtain = false,
        .return_all_images = true,
        .click_callback = {this, [] { TutorialUtil::EndKobetsuTutorial(KobetsuType::Friend); }}}},
      Node().Parent());
}

void FriendController::TabButton(FriendTab tab) {
  // The index is cast to FriendTab, so the linked buttons must stand in the order of that enum.
  for (int i = 0; const Ref<QxTabButton>& button : tabs) button->SetTab(FriendTab{i++} == tab);
  follow_page->SetActive(tab == FriendTab::Follow);
  search_page->Node().SetActive(tab == FriendTab::Search);
  if (tab == FriendTab::Search) {
    const Ref<MiniTutorialController> tutorial = MiniTutorialController::Instance();
    if (tutorial && TutorialUtil::NeedKobetsuTutorial(KobetsuType::Friend)) tutorial->SkipToNextPass();
    return search_page->TabChangeSearch();
  }
  // At once, so that a refused request leaves a list; and again without those whom the server could not
  // follow.
  DataManager::friend_info().UpdateFriendApi({this, &FriendController::FollowListCreate});
  FollowListCreate();
}

// Runs at once and again from the callback of the request, and takes a fresh copy each time. The
// sort goes back to LastLogin, while is_descending keeps its value.
void FriendController::FollowListCreate() {
  followed = DataManager::friend_info().follow;
  CurrentSort = FollowSort::LastLogin;
  ShowSorted();
  SetFollowCount();
}

void FriendController::SortButton() {
  // Steps through the labels and wraps round: with four of them, Tokkou is 3, and (3 + 1) % 4
  // gives 0, LastLogin.
  CurrentSort = FollowSort{(static_cast<int>(CurrentSort) + 1) % static_cast<int>(std::size(kSortLabels))};
  ShowSorted();
}

void FriendController::OrderButton() {
  is_descending = !is_descending;
  ShowSorted();
}

void FriendController::ShowSorted() {
  sortButtontext->SetKey(kSortLabels[static_cast<int>(CurrentSort)]);
  order_arrow->place.SetScaleY(is_descending ? 1 : -1);
  // SortFollows works on its own copy, so `followed` keeps its order and ties fall the same way
  // however often the sort is changed.
  follow_list->Show<FriendSet>(SortFollows(followed, CurrentSort, is_descending));
}

void FriendController::SetFollowCount() {
  follow_count_text->SetText(Format("{0}/{1}", DataManager::friend_info().GetCurrentFollowNum(),
                                    DataManager::global_info().MAX_followee));
}

}  // namespace velumen
