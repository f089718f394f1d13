/*
 * Shows episode rows in a list that reuses its cells, and handles the taps and hearts on them. A
 * tap stores the scroll position in the shared home record before the owner's callback runs, and
 * `RestoreScroll` reads it from there later. Hearts live in the shared favorites record and not in
 * the rows, so a cell that is drawn again shows their present state.
 */
#include "game/storyselect/EpisodeList.h"

#include "engine/draw/Fades.h"
#include "engine/lists/ScrollView.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "engine/time/Routine.h"
#include "engine/values/Numbers.h"
#include "engine/values/Strings.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/stories/ScenarioFavoritesInfo.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/TouchBlock.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/lists/CellList.h"

namespace velumen {

/// The cell of an episode.
class ScenarioSlotController : public Component {
 public:
  // The cell may have shown another row before, so every part is set both ways, on and off; one
  // left out would keep the look of the former row.
  void Show(const EpisodeRow& shown) {
    row = shown;
    Node().name = Format("episode{0}", row.id);
    // Locked comes before new: a masked row never gets the paper of a new one.
    paper->SetSprite(row.masked ? "row_locked" : row.is_new ? "row_chosen" : "row_plain");
    // A number such as "12" is put into words by `EpisodeNumber`; text that is no number is shown
    // as it is, and an empty one hides the label.
    const std::optional<int> bare = TryParseInt(row.number);
    storyNumberText->SetText(bare ? EpisodeNumber(*bare) : row.number);
    storyNumberText->Node().SetActive(!row.number.empty());
    titleText->SetText(row.title);
    titleText->SetColor(row.masked ? lockedInk : ink);
    newObj->SetActive(row.is_new);
    lockObj->SetActive(row.time_locked);
    campaignMarkObj->SetActive(row.campaign);
    labelText->Node().Parent()->SetActive(!row.label.empty());
    labelText->SetText(row.label);
    cardIconImg->Node().SetActive(!row.card_icon.empty());
    if (!row.card_icon.empty()) ShowPictureFromSheet(cardIconImg, "card_icon", row.card_icon);
    heart->Node().SetActive(!row.masked);
    // A faint heart is one that `OnFavoriteButton` refuses. On masked rows it is gone altogether.
    heart->SetAlpha(row.takes_heart ? 1 : 0.3f);
    favoriteMarkObj->SetAlpha(DataManager::scenario_favorites_info().HasHeart(row.type, row.id) ? 1 : 0);
  }

 private:
  void OnFavoriteButton() {
    if (!row.takes_heart) return;
    ScenarioFavoritesInfo& favorites = DataManager::scenario_favorites_info();
    // A refused toggle ends in the notice, so no animation shows a heart that was not given.
    if (!favorites.ToggleHeart(row.type, row.id))
      return ShowNotice(Localized("HOME_GAME_STORY_SELECT_SCREEN_FAVORITE_MAX_MESSAGE"));
    if (favorites.HasHeart(row.type, row.id)) {
      Start(FavoriteAnimation());
    } else {
      favoriteMarkObj->SetAlpha(0);
    }
  }

  Task FavoriteAnimation() {
    // It lives as long as this task, so touches stay blocked for the 0.7 seconds of the effect.
    // The tweens are over by then, the longest after 0.1 + 0.3.
    const TouchBlock block;
    storyFavEffect.Make(&heart->Node())->Destroy(0.7f);
    favoriteMarkObj->Node().place.SetScale(1.6f);
    ScaleTo(&favoriteMarkObj->Node(), {1, 1}, 0.3f).Delayed(0.1f).With(Ease::OutBack);
    FadeTo(Ref<CanvasGroup>(favoriteMarkObj), 1, 0.2f).Delayed(0.1f);
    co_await Seconds(0.7);
  }

  Link<Image> paper{this, "paper"}, cardIconImg{this, "cardIcon"};
  Link<Label> titleText{this, "titleText"}, storyNumberText{this, "number"}, labelText{this, "label"};
  Link<Object> newObj{this, "new"}, lockObj{this, "timeLock"}, campaignMarkObj{this, "campaign"};
  Link<CanvasGroup> heart{this, "heart"}, favoriteMarkObj{this, "given"};
  TemplateLink storyFavEffect{this, "effect"};
  Setting<Color> ink{this, "ink"}, lockedInk{this, "lockedInk"};
  Operation on_favorite_button{this, "OnFavoriteButton", &ScenarioSlotController::OnFavoriteButton};
  EpisodeRow row;
};

namespace {

const Registered<EpisodeList, ScenarioSlotController> registered;

}  // namespace

void EpisodeList::Build() { list->View()->OnMoved.Add(this, &EpisodeList::ShowTriangle); }

void EpisodeList::Show(std::vector<EpisodeRow> rows, Callback<const EpisodeRow&> tapped) {
  list->Show<ScenarioSlotController>(
      std::move(rows), {this, [this, tapped](const EpisodeRow& row) {
                          // Position 1 is the top and 0 the bottom. A list too short to scroll
                          // counts as at the top, and the clamp cuts off a drag past the ends, so
                          // 1.05 is stored as 1.
                          DataManager::homeScreenDisplayInfo().scroll_value =
                              list->View()->Range().y > 0 ? Clamp01(list->View()->VerticalPosition()) : 1;
                          // A row whose story is not found can be seen but opens nothing.
                          if (row.exists) tapped(row);
                        }});
  // New rows need not move the view, so the mark is also set here and not only by `OnMoved`.
  ShowTriangle();
}

void EpisodeList::Change(std::vector<EpisodeRow> rows) { list->Change(std::move(rows)); }

void EpisodeList::RestoreScroll() {
  // Call it after `Show`, which would otherwise put the list back to the top.
  list->View()->SetVerticalPosition(DataManager::homeScreenDisplayInfo().scroll_value);
}

void EpisodeList::ShowTriangle() {
  // With a range of 500 the mark shows at offset 480 and is gone at 490, where only 10 are left. A
  // list without range never shows it.
  triangle->SetActive(list->View()->Range().y - list->View()->Offset().y > 16);
}

}  // namespace velumen
