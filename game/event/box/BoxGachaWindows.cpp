/*
 * Runs the two dialogs of the box draw: the prizes just won, and the contents of every box in the
 * event. The result window reads the rewards of the last draw from the player's box data, so that
 * data must be up to date before `Init`. It builds one timed sequence of prizes and works out what
 * a further draw would offer. The contents window steps through boxes by number, fading out,
 * swapping the contents and fading in again.
 */
#include "game/event/box/BoxGachaWindows.h"

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/RewardGroups.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/events/EventBoxGachaInfo.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/event/box/BoxGachaItemController.h"
#include "game/event/box/EventBoxGachaController.h"
#include "game/event/pieces/EventPieces.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

const Registered<BoxGachaResultWindow, BoxGachaContentConfirmationWindow> registered;

}  // namespace

void BoxGachaResultWindow::Init(int count) {
  constexpr int kInARow = 4;
  const EventBoxGachaInfo& box = DataManager::event_boxgacha_info();
  ShowPicture(bgImage, Util::Named(Util::event_main_bg, DataManager::event_info_list().GetEventId()),
              PictureSize::Native);
  myPieceCountText->SetText(Localized("EVENT_ITEM_COUNT",
                                      DataManager::item_table().GetInfo(box.piece_id).name,
                                      DataManager::my_item().GetitemCount(box.piece_id)));
  // The offer is worked out from the state after the draw, so the button already takes account of
  // the pieces and prizes that are gone.
  SetBoxGachaCount(count);

  // Catches touches while the prizes pop out; a touch completes the sequence at once. The callback
  // at the end of the sequence turns it off again.
  touchScreen->SetActive(true);
  // The same window serves one draw after another, so the cells of the last one have to go first.
  DestroyChildrenOf(content);
  content->place.SetScale(count == 1 ? 2 : 1);
  const Sequence all(this);
  Ref<Object> row;
  float delay = 0;
  // Bounded by the rewards that really came as well as by the count asked for, so a shorter answer
  // is not read past its end.
  for (int i = 0; i < std::min<int>(count, box.current_rewards.size()); ++i) {
    const auto& [group, is_special] = box.current_rewards[i];
    if (i % kInARow == 0) row = prizeRow.Make(content);
    const Ref<Object> cell = prizeCell.Make(row);
    ShowRewardOrHide(cell->FindBelow<PresentItem>(), FirstRewardOf(group));
    cell->Child("prize/bannerImage")->SetActive(is_special);
    cell->Child("prize/halo")->SetActive(is_special);
    PopOut(all, cell, is_special, delay);
    // A special prize holds the stage longer. For a normal, a special and a normal prize the
    // starts are at 0, 0.2 and 0.65 seconds.
    delay += is_special ? 0.45f : 0.2f;
  }
  sequence = all.Then({this, [this] { touchScreen->SetActive(false); }});
}

// Adds one prize to the shared sequence, with everything placed at `delay`: sound and particles,
// the fading lid, and the growing prize. Nothing plays during the call itself.
void BoxGachaResultWindow::PopOut(const Sequence& all, const Ref<Object>& cell, bool is_special,
                                  float delay) {
  constexpr Vec2 kAtRest{0.85f, 0.85f};
  const Ref<Object> prize = cell->Child("prize");
  all.CallAt(delay, {this, [this, cell, is_special] {
                       AudioManager::Instance()->PlaySe("item_get_se");
                       (is_special ? rareParticle : normalParticle).Make(cell);
                     }});
  all.Insert(delay, FadeTo(cell->Child("lid")->Find<Image>(), 0, 0.1f));
  // A special prize overshoots to 1.1 and settles to 0.85 after half a second in all, while a
  // normal one grows straight to 0.85 in 0.3 seconds.
  if (is_special) {
    all.Insert(delay, ScaleTo(prize, {1.1f, 1.1f}, 0.35f))
        .Insert(delay + 0.35f, ScaleTo(prize, kAtRest, 0.15f));
  } else {
    all.Insert(delay, ScaleTo(prize, kAtRest, 0.3f));
  }
}

// Chooses the size of the next draw from the kind of the last one. After a single draw it offers
// one more if that can be had; after a larger draw it offers as many as are now possible. With 7
// possible, 1 leads to 1 and 5 leads to 7.
void BoxGachaResultWindow::SetBoxGachaCount(int drawn) {
  const EventBoxGachaInfo& box = DataManager::event_boxgacha_info();
  const int possible = EventBoxGachaController::PossibleDraws();
  gacha_count = drawn < 2 ? std::min(drawn, possible) : possible;
  oneMoreButton->SetCaption(
      gacha_count < 1 ? Localized("HOME_GAME_EVENT_BOX_GACHA_RESULT_ONE_MESSAGE")
                      : Localized("HOME_GAME_EVENT_BOX_GACHA_RESULT_MULTIPLE_MESSAGE", gacha_count));
  // With no draw possible the button still shows the price of one, not zero.
  oneMoreButton->SetCost(std::max(1, gacha_count) * box.required_piece_count);
  // A reset blocks further draws from this window, even when there are pieces enough.
  oneMoreButton->SetUsable(gacha_count >= 1 && !box.reset_flag());
  if (!box.reset_flag()) return;
  // Stored so that the notice can wait until this window is gone: `EventBoxGachaController` looks
  // for the flag when it next shows the box, and clears it.
  Util::SaveInt(PPKeys::EVENT_BOXGACHA_AUTORESETFLAG, 1);
  Util::Save();
}

void BoxGachaContentConfirmationWindow::Init() {
  const EventBoxGachaInfo& box = DataManager::event_boxgacha_info();
  // Starts at the box in use. `SetArrow` and `SetItem` both read this number, so it is set before
  // either is called.
  nowBoxCount = box.current_box_id();
  allBoxCounttext->SetText(
      Localized("HOME_GAME_EVENT_BOX_GACHA_CONTENT_CONFIRM_BOX_COUNT_ALL", box.box_count));
  SetArrow();
  SetItem(box.current_box_gacha_id());
  Present();
}

void BoxGachaContentConfirmationWindow::SetArrow() {
  const int boxes = DataManager::event_boxgacha_info().box_count;
  leftArrow->SetActive(boxes > 1 && nowBoxCount > 1);
  rightArrow->SetActive(nowBoxCount < boxes);
}

void BoxGachaContentConfirmationWindow::SetItem(int gacha_id) {
  constexpr Color kEarlierOutline{0.596f, 0.1215f, 0.2901f, 1}, kOutline{0.7098f, 0.4745f, 0.0235f, 1};
  const EventBoxGachaInfo& boxes = DataManager::event_boxgacha_info();
  const BoxContents box(gacha_id);
  // Boxes before the current one are left behind: their rows are all grey, the title is subdued,
  // and a reset message takes the place of the remaining count.
  const bool is_earlier = nowBoxCount < boxes.current_box_id();
  BoxGachaItemController::Fill(*itemList, box, is_earlier);
  boxTitleImage->SetSprite(is_earlier ? "plate_quiet" : "plate_title");
  BoxTitleText->SetText(
      Localized("HOME_GAME_EVENT_BOX_GACHA_CONTENT_CONFIRM_BOX_COUNT_CURRENT", nowBoxCount));
  remainingCountText->SetText(is_earlier
                                  ? Localized("HOME_GAME_EVENT_BOX_GACHA_CONTENT_CONFIRM_BOX_RESET")
                                  : Localized("HOME_GAME_EVENT_BOX_GACHA_CONTENT_CONFIRM_BOX_COUNT_REMAIN",
                                              box.remaining, box.total));
  remainingCountText->SetTypeSize(is_earlier ? 23 : 17);
  BoxTitleText->SetOutline({is_earlier ? kEarlierOutline : kOutline, 1});
  remainingCountText->SetOutline({is_earlier ? kEarlierOutline : kOutline, 1});
  // Boxes count from 1 and the dots from 0.
  points->Show(boxes.box_count, nowBoxCount - 1);
}

void BoxGachaContentConfirmationWindow::OnArrowButton(int step) {
  constexpr float kFadeTime = 0.25f;
  nowBoxCount += step;
  // Done before the fade, so that the arrows match the new number at once and a quick second press
  // cannot step past the ends.
  SetArrow();
  // A fade may still be running from the last press; two at once would pull the same opacity both
  // ways.
  KillTweens(windowCanvasGroup);
  // The contents change only when the page has faded out, so the swap is not seen. The box number
  // is read at that moment, not when the arrow is pressed.
  FadeTo(windowCanvasGroup, 0, kFadeTime).Then({this, [this] {
                                                  SetItem(DataManager::event_gacha_table()
                                                              .GetInfo(
                                                                  DataManager::event_info_list().GetEventId(),
                                                                  nowBoxCount)
                                                              .gacha_id);
                                                  FadeTo(windowCanvasGroup, 1, kFadeTime);
                                                }});
}

}  // namespace velumen
