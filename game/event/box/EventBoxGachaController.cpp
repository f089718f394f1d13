/*
 * Runs the screen where pieces are spent on draws from a box. `InitEventBoxGacha` redraws
 * everything from the player's data and is called again after a reset and when the result window
 * closes. A draw goes from the cost window to `OpenResultWindow`, which checks the closing date,
 * posts the roll and shows the prizes once the answer is in. `PossibleDraws` sets the limit for
 * the buttons here and for the result window's offer.
 */
#include "game/event/box/EventBoxGachaController.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/words/ResourceNames.h"
#include "game/core/words/Texts.h"
#include "game/data/RewardGroups.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/events/EventBoxGachaInfo.h"
#include "game/data/tables/Period.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/event/box/BoxGachaItemController.h"
#include "game/event/box/BoxGachaWindows.h"
#include "game/event/data/EventEndpoints.h"
#include "game/event/pieces/EventPieces.h"
#include "game/event/screen/EventController.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

const Registered<EventBoxGachaController> registered;

// These helpers look the data up at each call instead of keeping it, so values read after a
// request has been answered are not left over from before.
const EventBoxGachaInfo& Boxes() { return DataManager::event_boxgacha_info(); }
int HeldPieces() { return DataManager::my_item().GetitemCount(Boxes().piece_id); }
std::string PieceName() { return DataManager::item_table().GetInfo(Boxes().piece_id).name; }

/// The server has put up a new box because the last one was empty.
void TellOfAutoReset() {
  // The flag is set by `BoxGachaResultWindow` when a draw brings a reset. It is cleared below once
  // the notice is up, so each reset is told of once.
  if (Util::LoadInt(PPKeys::EVENT_BOXGACHA_AUTORESETFLAG) != 1) return;
  ShowEventNotice(Localized("HOME_GAME_EVENT_BOX_GACHA_BOX_EMPTY_RESET_DONE_MESSAGE"), {},
                  /*back_key_closes=*/false);
  Util::SaveInt(PPKeys::EVENT_BOXGACHA_AUTORESETFLAG, 0);
  Util::Save();
}

/// So that the cells are nearly square, and the last line is full if that can be had.
int ColumnsFor(int count, Vec2 room) {
  // For square cells the columns are the root of count × width / height: 12 lids in a room of 400
  // by 300 give the root of 16, so 4. At least 1 is kept, because the result is used as a divisor.
  const int square = std::max(static_cast<int>(std::lround(std::sqrt(count * room.x / room.y))), 1);
  // Tries the nearest numbers in turn for one that divides the count. Ten lids in a square room
  // start from 3, reject 3 and 4, and take 2; 23 lids find none among 5, 6, 4, 7 and 3, and stay
  // at 5. Small counts can bring candidates of 0 or below, which are skipped before the division.
  for (const int columns : {square, square + 1, square - 1, square + 2, square - 2}) {
    if (columns > 0 && count % columns == 0) return columns;
  }
  return square;
}

}  // namespace

// The least of what the pieces pay for, what the box still holds and the cap on a single draw.
int EventBoxGachaController::PossibleDraws() {
  return CanPlayBoxGachaCount(HeldPieces(), Boxes().required_piece_count,
                              BoxContents(Boxes().current_box_gacha_id()).remaining);
}

void EventBoxGachaController::InitEventBoxGacha() {
  limitTimeText->SetText(EndDateText("HOME_GAME_EVENT_BOX_GACHA_DATE", Boxes().box_close_date));
  pieceNameText->SetText(PieceName());
  piecePossessionText->SetText(Util::Get3DigitSring(HeldPieces()));
  SetItem(BoxContents(Boxes().current_box_gacha_id()));

  // The large button never offers fewer than two, or it would look like the small one. With one
  // draw possible it shows 2 and the price of 2, but cannot be pressed.
  const int possible = PossibleDraws(), offered = std::max(possible, 2);
  oneButton->SetCaption(Localized("HOME_GAME_EVENT_BOX_SET_GACHA_COUNT_MESSAGE", 1));
  oneButton->SetCost(Boxes().required_piece_count);
  oneButton->SetUsable(possible >= 1);
  multiButton->SetCaption(Localized("HOME_GAME_EVENT_BOX_SET_GACHA_COUNT_MESSAGE", offered));
  multiButton->SetCost(offered * Boxes().required_piece_count);
  multiButton->SetUsable(possible >= 2);
  // Comes last, when the new box is already on the screen behind the notice.
  TellOfAutoReset();
}

void EventBoxGachaController::SetItem(const BoxContents& box) {
  BoxGachaItemController::Fill(*itemList, box);
  BoxTitleText->SetText(Localized("HOME_GAME_EVENT_BOX_GACHA_BOX_COUNT_CURRENT", Boxes().current_box_id()));
  remainingCountText->SetText(
      Localized("HOME_GAME_EVENT_BOX_GACHA_BOX_COUNT_REMAIN", box.remaining, box.total));
  // The first prize marked special, in table order, stands as the best one.
  ShowRewardOrHide(bestPrize,
                   FirstRewardOf(FirstWhere(box.prizes, &BoxContents::Prize::special_flag).reward_group_id));
  resetButton->SetUsable(box.can_reset);
  ShowLids(box);
}

/// One for each prize, as long as they can be told apart; those of the drawn ones are torn.
void EventBoxGachaController::ShowLids(const BoxContents& box) {
  constexpr int kMostLids = 96, kColours = 3;
  constexpr int kStride = 997;  // it has no factor in common with the lids, and so scatters the torn ones
  constexpr float kLidWidth = 80;
  const int count = std::min(box.total, kMostLids);
  DestroyChildrenOf(lids);
  // An empty box ends here with its old lids cleared away, and the divisions below never meet a
  // zero.
  if (count < 1) return;

  // The drawn share scaled to the lids and rounded up, so that one draw already shows. With 200
  // prizes and 96 lids, 1 drawn tears 1 lid; none drawn tears none, and all drawn tears all 96.
  const int torn = ((box.total - box.remaining) * count + box.total - 1) / box.total;
  const Vec2 room = lids->place.Size();
  const int columns = ColumnsFor(count, room), lines = (count + columns - 1) / columns;
  const Vec2 cell{room.x / static_cast<float>(columns), room.y / static_cast<float>(lines)};
  for (int i = 0; i < count; ++i) {
    // Each lid gets a different number below `count`, so exactly `torn` of them pass. With 10 lids
    // and 3 torn, those at 1, 5 and 8 come out as 2, 0 and 1.
    const bool is_torn = (i * kStride + 5) % count < torn;
    const int column = i % columns, line = i / columns;
    const Ref<Object> made = lid.Make(lids);
    // Colours run from 1 to 3 along the diagonals, so lids side by side or one above the other
    // differ.
    made->FindBelow<Image>()->SetSprite(
        Util::Named(is_torn ? "fair_lid_torn_" : "fair_lid_", (column + line) % kColours + 1));
    // The shorter side of the cell decides, so a lid stays within its cell in both directions.
    made->place.SetScale(std::min(cell.x, cell.y) / kLidWidth);
    const Vec2 middle = cell * Vec2{static_cast<float>(column) + 0.5f, static_cast<float>(line) + 0.5f};
    // Cells are counted from the top left, but places are measured from the middle with y upwards.
    // In a room of 400 by 300 with 4 columns and 3 lines, the first middle of (50, 50) becomes
    // (-150, 100).
    made->place.SetAnchored((middle - room * 0.5f) * Vec2{1, -1});
  }
}

// Only asks; nothing is spent until the player accepts. The result window's `OnOneMore` also leads
// here, so further draws are confirmed in the same way.
void EventBoxGachaController::OpenConfirmWindow(int count) {
  const int cost = count * Boxes().required_piece_count;
  const auto window = Instantiate<EventCostWindow>(EventController::Above(*this)->winParent);
  window->Init({.item = Boxes().piece_id,
                .cost = cost,
                .description = Localized("HOME_GAME_EVENT_BOX_GACHA_CONFIRM_DESCRIPTION", PieceName(), cost),
                .before_key = "HOME_GAME_EVENT_BOX_GACHA_CONFIRM_BEFORE_TITLE",
                .after_key = "HOME_GAME_EVENT_BOX_GACHA_CONFIRM_AFTER_TITLE"},
               {this, [this, window, count] {
                  OpenResultWindow(count);
                  window->Dismiss();
                }});
}

void EventBoxGachaController::OpenResultWindow(int count) {
  // Checked again at this point because the event may close while the cost window stands open.
  if (HasPassed(Boxes().box_close_date)) return ShowEventEndDialog();
  Post(EventBoxGachaRollAPI(count),
       {this, [this, count] {
          // The handlers are added only when the window is made. A further draw reuses it and
          // calls `Init` alone, so they do not pile up and fire twice.
          if (!resultWindow) {
            resultWindow = Instantiate<BoxGachaResultWindow>(EventController::Above(*this)->winParent);
            resultWindow->OnOneMore.Add(this, &EventBoxGachaController::OpenConfirmWindow);
            // Pieces and prizes have changed by then, so closing the results redraws the box.
            resultWindow->OnDismiss.Add(this, &EventBoxGachaController::InitEventBoxGacha);
            resultWindow->Present();
          }
          resultWindow->Init(count);
        }});
}

void EventBoxGachaController::OnConfirmationButton() {
  Instantiate<BoxGachaContentConfirmationWindow>(EventController::Above(*this)->winParent)->Init();
}

void EventBoxGachaController::OnResetButton() {
  AskOkCancel(Localized("HOME_GAME_EVENT_BOX_GACHA_BOX_RESET_MESSAGE"),
              {this, &EventBoxGachaController::ResetBoxGacha}, {},
              Localized("HOME_GAME_EVENT_BOX_GACHA_BOX_RESET_TITLE"));
}

// Reached only through the confirmation in `OnResetButton`. The date is checked after the player's
// answer, and the box is redrawn only when the request has been answered.
void EventBoxGachaController::ResetBoxGacha() {
  if (HasPassed(Boxes().box_close_date)) return ShowEventEndDialog(/*back_key_presses=*/true);
  Post(EventBoxGachaResetAPI(),
       {this, [this] {
          ShowEventNotice(Localized("HOME_GAME_EVENT_BOX_GACHA_BOX_RESET_DONE_MESSAGE"));
          InitEventBoxGacha();
        }});
}

void EventBoxGachaController::OnBackButton() { EventController::Above(*this)->BackToTop(); }

}  // namespace velumen
