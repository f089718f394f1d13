/*
 * Fills a window with two choices, the cards of one wizard and the costumes that his rewards give,
 * and hands back what the player picks. A card goes through a question on the costume page first;
 * a costume or the return to the usual clothes comes straight from that page's events. All three
 * ways meet in Choose, which closes the window and calls the stored callback.
 */
#include "game/house/wardrobe/MagicalHouseWearSelectWin.h"

#include <algorithm>

#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/cards/picker/CostumePage.h"
#include "game/data/filters/LibraryShiboriInfo.h"
#include "game/data/player/house/RoomCharaInfo.h"
#include "game/data/tables/house/RoomRewardTables.h"
#include "game/home/Details.h"
#include "game/home/display/SimpleCardListView.h"
#include "game/resources/language/Localized.h"
#include "game/ui/filters/FilterDraft.h"

namespace velumen {
namespace {

const Registered<MagicalHouseWearSelectWin> registered;

std::vector<IkuseiCardInfo> CardsToWear(CharaId chara) {
  const MyCard::List cards =
      DataManager::library_shibori_info().SortInfo(DataManager::my_card().GetCharaCardList(chara));
  std::vector<IkuseiCardInfo> rows;
  for (const auto& card : MyCard::GetMyCardList(cards)) rows.push_back({card->row_id, card->card_id});
  return rows;
}

/// Those that a reward in force gives.
std::vector<CostumeTable::Info> GetCostumeInfoList(CharaId chara) {
  const std::vector<RoomRewardTable::Info> rewards = DataManager::room_reward_table().GetInfoList(chara);
  std::vector<CostumeTable::Info> costumes;
  // Walks the costumes and not the rewards, so a costume that two rewards give is listed once, in
  // the order of its own table.
  for (const CostumeTable::Info& costume : DataManager::costume_table().GetInfoList(chara)) {
    const auto gives_it = [&](const RoomRewardTable::Info& reward) {
      // The value is a bare number whose meaning hangs on the type: a face reward of value 3 must
      // not bring in costume 3.
      return reward.reward_type == RoomRewardType::costume &&
             reward.reward_value == ToInt(costume.costume_id);
    };
    if (std::ranges::any_of(rewards, gives_it)) costumes.push_back(costume);
  }
  return costumes;
}

}  // namespace

void MagicalHouseWearSelectWin::Init(CharaId chara, Callback<CardId, CostumeId> chosen) {
  closeCallback = std::move(chosen);
  const CardId worn{FindOr(DataManager::room_chara_info().dict, chara).wearing_card_id};
  // Set before the list is built, because CardsToWear sorts through this same object.
  DataManager::library_shibori_info().SetView(LibraryViewMode::kisekae);
  const auto wear_card = [this](const IkuseiCardInfo& row) {
    // The inner callback copies the row, so the answer still has its card after the list's
    // reference is gone.
    costumePage->AskAboutCard(row.cardId, {this, [=, this] { Choose(row.cardId, CostumeId{0}); }});
  };
  cardListView->Init({
      .refineType = {ShiboriType::rarithy},
      .sortType = {SortType::rearity, SortType::zukan_num, SortType::get_time},
      .isOtherChara = true,
      .getDisplayCardList = [=] { return CardsToWear(chara); },
      .getDisplayCardCount = [=] { return Localized("HOUSE_CARD_COUNT", CardsToWear(chara).size()); },
      .marks = [=](const IkuseiCardInfo& row) { return CardMarks{.single_selected = row.cardId == worn}; },
      .click = {this, wear_card},
      .long_click = {this, [](const IkuseiCardInfo& row) { OpenPlainDetails(row.cardId); }},
      .popup_parent = &Node(),
  });

  const std::vector<CostumeTable::Info> costumes = GetCostumeInfoList(chara);
  costumeCountText->SetText(Localized("HOUSE_COSTUME_COUNT", costumes.size()));
  costumePage->Init(costumes, &cardListView->Node(),
                    "WIZARD_ROOM_MAGICHOUSE_WEAR_SELECT_RELEASE_DETAIL_TEXT");
  costumePage->OnCostume.Add(this, [this](int costume) { Choose(CardId::none, CostumeId{costume}); });
  costumePage->OnBackToDefault.Add(this, [this] { Choose(CardId::none, CostumeId{0}); });
  Present();
}

// Gives (card, 0), (0, costume) or (0, 0). A second pick that arrives once the window is dismissed
// is dropped, so the callback is not called twice.
void MagicalHouseWearSelectWin::Choose(CardId card, CostumeId costume) {
  if (IsDismissed()) return;
  Dismiss();
  closeCallback(card, costume);
}

}  // namespace velumen
