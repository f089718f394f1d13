/*
 * Sets up two choosers, one of cards and one of special illustrations, and shows the one that fits
 * the mode in user_training_data. Init fills both lists before ShowMode picks the visible panel,
 * so a later change of mode needs no new data. Clicks write straight to the player's data, with no
 * step to confirm: the home card through my_card, the mode and the illustration in
 * user_training_data.
 */
#include "game/home/display/CharacterTab.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/core/words/Dates.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/SharedWindows.h"
#include "game/data/filters/LibraryShiboriInfo.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/home/SpecialIllustInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/home/SpecialIllustTable.h"
#include "game/home/Details.h"
#include "game/home/display/ChoiceList.h"
#include "game/home/display/SimpleCardListView.h"
#include "game/home/display/SpecialIllustAlertWindow.h"
#include "game/home/library/LibraryShiboriWin.h"
#include "game/resources/characters/PartnerArt.h"

namespace velumen {
namespace {

const Registered<CharacterTab> registered;

constexpr float kUnlit = 0.4f;

// Called afresh for the rows and again for the count, so both follow what library_shibori_info
// holds at that moment.
std::vector<IkuseiCardInfo> GetDisplayPartyCard() {
  std::vector<IkuseiCardInfo> rows;
  for (const auto& card :
       DataManager::library_shibori_info().SortInfo(DataManager::my_card().GetMyCardList()))
    rows.push_back({card->row_id, card->card_id});
  return rows;
}

std::vector<Choice> HeldSpecialIllusts() {
  std::vector<Choice> choices;
  for (const SpecialIllustId id : DataManager::special_illust_info().GetList()) {
    const SpecialIllustTable::Info& row = DataManager::special_illust_table().GetInfo(id);
    if (row.id != id) continue;  // not released yet
    choices.push_back({ToInt(id), row.special_illust_name, Util::Named(Util::special_illust_icon, id),
                       row.description, row.no});
  }
  std::ranges::stable_sort(choices, {}, &Choice::sort_no);
  return choices;
}

}  // namespace

void CharacterTab::Init() {
  SetUpCardList();
  SetSpecialIllustData();
  ShowMode();
}

void CharacterTab::SetUpCardList() {
  const auto click = [this](const IkuseiCardInfo& row) {
    // Compared by card, not by row: with copies of card 5 in rows 10 and 11, and row 10 at home, a
    // click on 11 leaves row 10 there, and both rows bear the home mark.
    if (row.cardId != HomeCardId()) DataManager::my_card().SetHomeRowId(row.rowId);
    cardListView->RefreshInfoList(false);
  };
  cardListView->Init({
      .refineType = {ShiboriType::rarithy, ShiboriType::kuni},
      .sortType = {SortType::rearity, SortType::kyara, SortType::zukan_num, SortType::get_time},
      .isOtherChara = true,
      .getDisplayCardList = &GetDisplayPartyCard,
      .getDisplayCardCount =
          [] {
            return Format("{0}/{1}", GetDisplayPartyCard().size(),
                          DataManager::main_info().max_character_cards);
          },
      .marks =
          [](const IkuseiCardInfo& row) { return CardMarks{.roles = {.home = row.cardId == HomeCardId()}}; },
      .click = {this, click},
      .long_click = {this, [](const IkuseiCardInfo& row) { OpenPlainDetails(row.cardId); }},
      .popup_parent = popupParent,
  });
}

void CharacterTab::SetSpecialIllustData() {
  const std::vector<Choice> held = HeldSpecialIllusts();
  // One without a date is listed, but does not open the mode by itself.
  const bool is_offered = std::ranges::any_of(held, [](const Choice& one) {
    return DataManager::special_illust_table().GetInfo(SpecialIllustId{one.id}).start_time != Util::null_date;
  });
  // With undated ones alone, or none at all, the button is dimmed to 0.4 and takes no clicks,
  // though the list below is filled all the same.
  spRadioButton->SetInteractable(is_offered);
  spRadioButton->SetAlpha(is_offered ? 1 : kUnlit);
  specialIllustListView->Init(held, {{this, &CharacterTab::SpecialIllustClick}});
  specialIllustListView->Select(ToInt(SpecialIllustInUse()));
  // The name comes from the table, so it does not depend on the one in use being among the held
  // rows.
  specialIllistNameText->SetText(
      DataManager::special_illust_table().GetInfo(SpecialIllustInUse()).special_illust_name);
}

void CharacterTab::ClickCharacterRadiobutton(HomeCardStatus mode) {
  // The exchange stores the new mode and gives the old one, so a click on the current mode does
  // not ask for the alert window again.
  if (std::exchange(DataManager::user_training_data().home_card_status, mode) != mode) ShowMode();
}

void CharacterTab::ShowMode() {
  const HomeCardStatus mode = DataManager::user_training_data().home_card_status;
  // The marks must stand in the order of the HomeCardStatus values: mode value 1 lights the mark
  // at index 1.
  for (int i = 0; const Ref<Object>& mark : characterRadioButtons) mark->SetActive(i++ == ToInt(mode));
  const bool special = mode == HomeCardStatus::SpecialIllust;
  characterLive2dCardParent->SetActive(!special);
  characterSpecialParent->SetActive(special);
  if (special) SpecialIllustAlertWindow::OpenIfWanted(popupParent);
}

void CharacterTab::SpecialIllustClick(const Choice& choice) {
  if (choice.id == specialIllustListView->Selected()) return;
  specialIllustListView->Select(choice.id);
  specialIllistNameText->SetText(choice.name);
  DataManager::user_training_data().special_illust_id = SpecialIllustId{choice.id};
}

}  // namespace velumen
