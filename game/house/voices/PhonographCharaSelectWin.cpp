/*
 * Lets the player pick the card for the voice player from his cards of main characters. Init fills
 * the card list and opens the window; a click goes to SelectClose, which posts another card to the
 * profile before it tells the caller and dismisses the window. A long press opens the card's
 * details instead and leaves the choice as it was.
 */
#include "game/house/voices/PhonographCharaSelectWin.h"

#include "engine/templates/Registered.h"
#include "engine/values/Format.h"
#include "game/core/endpoints/ProfileEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/data/filters/LibraryShiboriInfo.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/home/Details.h"
#include "game/home/display/SimpleCardListView.h"
#include "game/ui/filters/FilterDraft.h"

namespace velumen {
namespace {

const Registered<PhonographCharaSelectWin> registered;

// Runs for the list and again for the counter, so the counter's first number is the count of the
// rows that are listed.
std::vector<IkuseiCardInfo> GetDisplayPartyCard() {
  std::vector<IkuseiCardInfo> rows;
  for (const auto& card :
       DataManager::library_shibori_info().SortInfo(DataManager::my_card().GetMyCardList())) {
    if (CharacterInfoTable::IsMainChara(DataManager::character_card_table().GetInfo(card->card_id).chara_id))
      rows.push_back({card->row_id, card->card_id});
  }
  return rows;
}

}  // namespace

void PhonographCharaSelectWin::Init(Callback<bool, int> chosen) {
  closeCallback = std::move(chosen);
  // Here, not once for the screen: a room's dress-up has the same filter in another view.
  DataManager::library_shibori_info().SetView(LibraryViewMode::phonograph);
  // Taken once at opening. The mark compares card ids, not rows, so two copies of the same card
  // both carry it.
  const CardId shown =
      DataManager::my_card().GetCardInfo(DataManager::main_info().phonograph_card_row_id)->card_id;
  cardListView->Init({
      .refineType = {ShiboriType::rarithy, ShiboriType::kuni},
      .sortType = {SortType::rearity, SortType::kyara, SortType::zukan_num, SortType::get_time},
      .getDisplayCardList = &GetDisplayPartyCard,
      .getDisplayCardCount =
          [] {
            return Format("{0}/{1}", GetDisplayPartyCard().size(),
                          DataManager::main_info().max_character_cards);
          },
      .marks =
          [=](const IkuseiCardInfo& row) { return CardMarks{.roles = {.phonograph = row.cardId == shown}}; },
      .click = {this, [this](const IkuseiCardInfo& row) { SelectClose(row.rowId); }},
      .long_click = {this, [](const IkuseiCardInfo& row) { OpenPlainDetails(row.cardId); }},
      .popup_parent = &Node(),
  });
  Present();
}

void PhonographCharaSelectWin::SelectClose(int row_id) {
  const bool is_another = row_id != DataManager::main_info().phonograph_card_row_id;
  const auto finish = [=, this] {
    closeCallback(is_another, row_id);
    Dismiss();
  };
  if (!is_another) return finish();
  // Another card goes out with PhonographId::none, as a voice chosen for the former character must
  // not stay with it; the background is sent unchanged.
  Post(ProfileUpdateApi(DataManager::main_info().phonograph_background_id, row_id, PhonographId::none),
       {this, finish});
}

}  // namespace velumen
