/*
 * Asks for the final yes, sends the trade and tells the player of its success. The derived windows
 * call `Ask`, which keeps the row ids and the callback; `OnOKButton` later has them build the
 * request from those ids. The steps run as a chain of callbacks: pending changes, trade, notice,
 * closing.
 */
#include "game/minichara/farewell/MiniFarewellQuestion.h"

#include "engine/text/Label.h"
#include "game/core/endpoints/MiniEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/requests/ErrorManager.h"
#include "game/minichara/cells/PartyMissionCard.h"
#include "game/minichara/farewell/MiniWorth.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/items/RewardCells.h"

namespace velumen {
namespace {

const Registered<MiniKokanShosaiWin, MiniIkkatsuWakareConfirmWindow> registered;

}  // namespace

void MiniFarewellQuestion::Ask(std::vector<int> rowIds, const std::string& question, Callback<> traded) {
  constexpr float kAroundLists = 344, kTallestSheet = 1160;
  saveRowIds = std::move(rowIds);
  closeCallback = std::move(traded);
  question_text->SetText(question);
  DataManager::GetRewardItemList({RewardsForTrading(saveRowIds)}, itemParent);
  // The sheet grows with its lists up to a limit: lists of 500 give 844, while lists of 900 would
  // give 1244 and are held at 1160. It is sized last, after cards and rewards have been added.
  sheet->place.SetHeight(std::min(lists->place.Size().y + kAroundLists, kTallestSheet));
  Present();
}

void MiniFarewellQuestion::OnOKButton() {
  // Runs only after the trade has succeeded. The window closes and `closeCallback` comes when the
  // player confirms the notice, not when the answer arrives.
  const auto tell = [this] {
    AudioManager::Instance()->PlaySe(CommonSE::item_get);
    ErrorWinInfo notice =
        OkNotice(Localized("HOME_GAME_PARTY_MINI_CHARA_SELL_RESULT_MESSAGE"), {this, [this] {
                                                                                 Dismiss();
                                                                                 closeCallback();
                                                                               }});
    notice.titleText = Localized("HOME_GAME_PARTY_MINI_CHARA_SELL_RESULT_TITLE");
    ErrorManager::Instance()->InstanceWindow(notice);
  };
  // A lock that was opened on the device alone would make the server refuse.
  const auto trade = [=, this] { Post(Request(), {this, tell}); };
  // With changes pending, the trade waits for the update to succeed. `trade` holds its own copy of
  // `tell`, because it may run after this method has returned.
  DataManager::my_mini().changed_card_rowids.empty() ? trade() : Post(MissionPartyUpdateApi(), {this, trade});
}

void MiniKokanShosaiWin::SetWindow(int row_id, Callback<> traded) {
  Ask({row_id}, Localized("MINI_FAREWELL_ASK"), std::move(traded));
}

MissionCharacterTrade MiniKokanShosaiWin::Request() const {
  // `SetWindow` passes exactly one id, so there is a front.
  return MissionCharacterTrade(saveRowIds.front());
}

void MiniIkkatsuWakareConfirmWindow::Init(std::vector<int> rowIds, Callback<> traded) {
  for (const int row_id : rowIds) Instantiate<PartyMissionCard>(miniCharaParent)->Init(row_id);
  // `rowIds` is copied and not moved, because its size is read in the same call and the order of
  // evaluating arguments is not fixed.
  Ask(rowIds, Localized("MINI_FAREWELL_ASK_MANY", rowIds.size()), std::move(traded));
}

MissionCharacterTrade MiniIkkatsuWakareConfirmWindow::Request() const {
  return MissionCharacterTrade(saveRowIds);
}

}  // namespace velumen
