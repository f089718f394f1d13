#include "game/event/box/EventBoxGachaController.h"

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

const EventBoxGachaInfo& Boxes() { return DataManager::event_boxgacha_info(); }
int HeldPieces() { return DataManager::my_item().GetitemCount(Boxes().piece_id); }
std::string PieceName() { return DataManager::item_table().GetInfo(Boxes().piece_id).name; }

/// The server has put up a new box because the last one was empty.
void TellOfAutoReset() {
  if (Util::LoadInt(PPKeys::EVENT_BOXGACHA_AUTORESETFLAG) != 1) return;
  ShowEventNotice(Localized("HOME_GAME_EVENT_BOX_GACHA_BOX_EMPTY_RESET_DONE_MESSAGE"), {},
                  /*back_key_closes=*/false);
  Util::SaveInt(PPKeys::EVENT_BOXGACHA_AUTORESETFLAG, 0);
  Util::Save();
}

}  // namespace

int EventBoxGachaController::PossibleDraws() {
  return CanPlayBoxGachaCount(HeldPieces(), Boxes().required_piece_count,
                              BoxContents(Boxes().current_box_gacha_id()).remaining);
}

void EventBoxGachaController::InitEventBoxGacha() {
  limitTimeText->SetText(EndDateText("HOME_GAME_EVENT_BOX_GACHA_DATE", Boxes().box_close_date));
  pieceNameText->SetText(PieceName());
  piecePossessionText->SetText(Util::Get3DigitSring(HeldPieces()));
  SetItem(BoxContents(Boxes().current_box_gacha_id()));

  const int possible = PossibleDraws(), offered = std::max(possible, 2);
  oneButton->SetCaption(Localized("HOME_GAME_EVENT_BOX_SET_GACHA_COUNT_MESSAGE", 1));
  oneButton->SetCost(Boxes().required_piece_count);
  oneButton->SetUsable(possible >= 1);
  multiButton->SetCaption(Localized("HOME_GAME_EVENT_BOX_SET_GACHA_COUNT_MESSAGE", offered));
  multiButton->SetCost(offered * Boxes().required_piece_count);
  multiButton->SetUsable(possible >= 2);
  TellOfAutoReset();
}

void EventBoxGachaController::SetItem(const BoxContents& box) {
  BoxGachaItemController::Fill(*itemList, box);
  BoxTitleText->SetText(Localized("HOME_GAME_EVENT_BOX_GACHA_BOX_COUNT_CURRENT", Boxes().current_box_id()));
  remainingCountText->SetText(
      Localized("HOME_GAME_EVENT_BOX_GACHA_BOX_COUNT_REMAIN", box.remaining, box.total));
  ShowRewardOrHide(bestPrize,
                   FirstRewardOf(FirstWhere(box.prizes, &BoxContents::Prize::special_flag).reward_group_id));
  resetButton->SetUsable(box.can_reset);
  ShowLids(box);
}

/// As many are torn as the share that is drawn.
void EventBoxGachaController::ShowLids(const BoxContents& box) {
  constexpr int kLids = 28, kColours = 3;
  constexpr int kStride = 11;  // it has no factor in common with the lids, and so scatters them
  const int torn = box.total > 0 ? ((box.total - box.remaining) * kLids + box.total - 1) / box.total : 0;
  DestroyChildrenOf(lids);
  for (int i = 0; i < kLids; ++i) {
    const bool is_torn = (i * kStride + 5) % kLids < torn;
    lid.Make(lids)->FindBelow<Image>()->SetSprite(
        Util::Named(is_torn ? "fair_lid_torn_" : "fair_lid_", i % kColours + 1));
  }
}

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
  if (HasPassed(Boxes().box_close_date)) return ShowEventEndDialog();
  Post(EventBoxGachaRollAPI(count),
       {this, [this, count] {
          if (!resultWindow) {
            resultWindow = Instantiate<BoxGachaResultWindow>(EventController::Above(*this)->winParent);
            resultWindow->OnOneMore.Add(this, &EventBoxGachaController::OpenConfirmWindow);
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
