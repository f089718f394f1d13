/*
 * Sells room in steps of five places, at one mana stone each, for either of two kinds of
 * characters. CommonInit fixes the kind, the present room and the highest number of steps;
 * SetManaIshiCount then fills in the figures for the chosen steps. Buy posts the request that fits
 * the kind and changes from the main panel to the result, or leaves the main panel open if the
 * post fails.
 */
#include "game/cards/list/CardExpandWin.h"

#include "engine/text/Label.h"
#include "game/core/endpoints/CardEndpoints.h"
#include "game/core/endpoints/MiniEndpoints.h"
#include "game/core/requests/Posted.h"
#include "game/core/start/ServerList.h"
#include "game/core/words/Texts.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/shops/Stones.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/TouchBlock.h"
#include "game/ui/dialogs/OverScene.h"
#include "game/ui/web/TransactionWebViewController.h"
#include "game/ui/widgets/CountChooser.h"

namespace velumen {
namespace {

const Registered<CardExpandWin> registered;

constexpr int each_expand_waku_num = 5;
constexpr int mana_ishi_cost = 1;

}  // namespace

// Read live from the player's records, so it gives the old room before a purchase and the new one
// after it.
int CardExpandWin::Room() const {
  return is_card ? DataManager::main_info().max_character_cards
                 : DataManager::main_info().max_mission_characters;
}

void CardExpandWin::CommonInit(bool for_cards, Callback<> callback) {
  is_card = for_cards;
  // The button and the result use this key with an ending, so all three texts have to exist for
  // both kinds.
  const std::string keys =
      is_card ? "HOME_GAME_PARTY_CARD_EXPAND_CARD_MAX" : "HOME_GAME_PARTY_CARD_EXPAND_MINI_MAX";
  win_desc->SetKey(keys);
  expand_button->Node().FindBelow<Label>()->SetKey(keys + "_BUTTON");
  result_desc->SetKey(keys + "_RESULT");

  const GlobalInfo& global = DataManager::global_info();
  actual_waku_count = Room();
  // Whole steps only: with a limit of 183 and room for 160, the 23 places left make 4 steps.
  max_expand_count = ((is_card ? global.MAX_HasCard : global.MAX_HasMissionChara) - actual_waku_count) /
                     each_expand_waku_num;
  up_count->SetRange(1, std::min(max_expand_count, Stones::Held().Total() / mana_ishi_cost));
  SetManaIshiCount();
  OnDismiss.Add(std::move(callback));
  Present();
}

void CardExpandWin::SetManaIshiCount() {
  // At the limit the chooser's value is disregarded: no steps, no cost, and the same room before
  // and after.
  const int steps = max_expand_count > 0 ? up_count->Value() : 0;
  const int cost = steps * mana_ishi_cost;
  const Stones held = Stones::Held(), left = held.After(cost);
  const auto grouped = Util::Get3DigitSring;
  mana_ishi_use[0]->SetText(grouped(held.Total()));
  mana_ishi_use[1]->SetText(grouped(left.Total()));
  mana_ishi_kinds[0]->SetText(
      Localized("HOME_GAME_PARTY_CARD_EXPAND_MANA_BEFORE", grouped(held.paid), grouped(held.free)));
  mana_ishi_kinds[1]->SetText(
      Localized("HOME_GAME_PARTY_CARD_EXPAND_MANA_AFTER", grouped(left.paid), grouped(left.free)));
  waku_num_text[0]->SetText(grouped(actual_waku_count));
  waku_num_text[1]->SetText(grouped(actual_waku_count + steps * each_expand_waku_num));

  // The chooser starts at 1 even for a player without stones, so the purse is checked here too: 0
  // held against a cost of 1 keeps the button off.
  const bool can_buy = steps > 0 && held.Total() >= cost;
  expand_button->SetEnabled(can_buy);
  expand_button_mask->SetActive(!can_buy);
}

Routine CardExpandWin::Buy() {
  // Lives as long as the routine, so touches are blocked during the wait and released on every way
  // out.
  const TouchBlock block;
  if (is_card) {
    if (!co_await Posted(TrainingCardSlotAddApi(up_count->Value()))) co_return;
  } else if (!co_await Posted(MissionCardSlotAddApi(up_count->Value()))) {
    co_return;
  }
  // Still the room from when the window opened, while Room() below is already the new one: two
  // steps from 160 show 160 and 170.
  result_value[0]->SetText(std::to_string(actual_waku_count));
  result_value[1]->SetText(std::to_string(Room()));
  result_win->Open();
  main_win->Close();
}

void CardExpandWin::OnTransactionButton() {
  Instantiate<TransactionWebViewController>(CanvasOver(OverScene::Windows))
      ->Init(Util::GetURLFromHTMLName("oshirase/specified_commercial_transactions_law"), {}, {},
             BackKeyManager::PosType::OverScene);
}

}  // namespace velumen
