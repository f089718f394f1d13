/*
 * Lists the stories with hearts page by page and opens at the page of the story that was read
 * last. `Init` copies the favorites, and paging works on that copy alone, so hearts given or taken
 * in the cells shift neither rows nor page count. Each page is handed to the episode list as a new
 * set of rows, and a tap goes on to the screen controller.
 */
#include "engine/text/Label.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/stories/ScenarioFavoritesInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/resources/language/Localized.h"
#include "game/storyselect/EpisodeList.h"
#include "game/storyselect/StorySelectScreenController.h"

namespace velumen {
/// The stories that have a heart, a hundred to a page. One that loses it stays until the list is opened
/// again.
class FavoriteStorySelectController : public StorySelectScreenView {
 public:
  Task Init() override {
    screenController()->SetTitleText(Localized("HOME_GAME_STORY_FAVORITE_STORY_SELECT_TITLE"));
    screenController()->SetBackground({"library_bg_1"});
    favorites = DataManager::scenario_favorites_info().list;
    const ScenarioFavoritesInfo::Info read{DataManager::story_to_read().story_type,
                                           DataManager::homeScreenDisplayInfo().actual_story_id};
    // Type and id must both match, as the same id may occur in several kinds.
    const auto found = std::ranges::find(favorites, read);
    pager->SetActive(PageCount() > 1);
    // Index 250 gives page 2, the third one, since the division drops the rest. Without a match
    // the first page opens.
    ShowPage(found == favorites.end() ? 0 : static_cast<int>(found - favorites.begin()) / kRowsAPage);
    // Only after `ShowPage`, which starts at the top, and only with a match, since the stored
    // position may belong to another list.
    if (found != favorites.end()) episodes->RestoreScroll();
    co_return;
  }

 private:
  static constexpr int kRowsAPage = 100;

  int PageCount() const {
    // Rounds up: 100 stories make one page, 101 make two. An empty list still counts as one, which
    // also keeps `TurnPage` from dividing by zero.
    return std::max(1, (static_cast<int>(favorites.size()) + kRowsAPage - 1) / kRowsAPage);
  }
  // Wraps at both ends: one step back from page 0 of 3 gives (0 - 1 + 3) % 3 = 2.
  void TurnPage(int step) { ShowPage((page + step + PageCount()) % PageCount()); }

  void ShowPage(int shown) {
    page = shown;
    pagerText->SetText(Format("{0} / {1}", page + 1, PageCount()));
    std::vector<EpisodeRow> rows;
    for (int i = page * kRowsAPage; i < std::min<int>((page + 1) * kRowsAPage, std::ssize(favorites)); ++i) {
      // A favorite that is not found keeps its row, without a label, so the pages stay in step
      // with the list.
      EpisodeRow& row = rows.emplace_back(EpisodeRow{FindStory(favorites[i].type, favorites[i].id)});
      if (row.exists) row.label = StoryKind::Of(row.type).LabelOf(row);
    }
    episodes->Show(std::move(rows), {this, [this](const EpisodeRow& row) {
                                       screenController()->OpenStory(row, /*isFavorite=*/true);
                                     }});
  }

  Link<EpisodeList> episodes{this, "episodes"};
  Link<Object> pager{this, "pager"};
  Link<Label> pagerText{this, "pagerText"};
  Operation turn_page{this, "TurnPage", &FavoriteStorySelectController::TurnPage};
  std::vector<ScenarioFavoritesInfo::Info> favorites;
  int page = 0;
};

const Registered<FavoriteStorySelectController> registered;

}  // namespace velumen
