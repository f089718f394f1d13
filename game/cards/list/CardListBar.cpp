/*
 * Shows the state of the player's card filter in a bar and opens the windows that change it. The
 * filter lives in shared data: the bar changes it there, then fires an event, and the owner of the
 * list makes it anew and calls Redraw. Buying room changes only the count, so the bar redraws
 * itself for that.
 */
#include "game/cards/list/CardListBar.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/cards/list/CardExpandWin.h"
#include "game/cards/list/PartnerShiboriWin.h"
#include "game/core/tutorial/TutorialRoute.h"
#include "game/data/filters/ShiboriInfo.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

const Registered<CardListBar> registered;

std::string GetSortButtonText(const ShiboriInfo& filter) {
  constexpr int kFirstBonusName = 6;
  // A sort by type goes before one by bonus, and get_time stands in for neither. Bonus names
  // follow from 6 on, so a bonus value of 2 reads text 8.
  const int index = filter.type_sort != SortType::none     ? ToInt(filter.type_sort)
                    : filter.bonus_sort != SortBonus::none ? kFirstBonusName + ToInt(filter.bonus_sort)
                                                           : ToInt(SortType::get_time);
  return LocalizedGroup("CARD_SORT_TYPE_{0}", index);
}

}  // namespace

void CardListBar::Redraw(const std::string& count_text) {
  const ShiboriInfo& filter = DataManager::shibori_info();
  characterCountText->SetText(count_text);
  // Hidden if the bar doesn't sell room, and also once the number still to be bought is 0.
  characterExpandButton->SetActive(sellsRoom && PartyIkuseiDataManager::MaxExpandCardCount());
  refineButton->SetTab(filter.shibori_check);
  sortButtonText->SetText(GetSortButtonText(filter));
  sortDirectionIcon->SetSprite(sortSprite[filter.jun_direction ? 0 : 1]);
}

Ref<Object> CardListBar::Window() const { return &Node().FindAbove<QxWindow>()->Node(); }

void CardListBar::OpenRefineAndSortWindow(int tab) {
  if (TutorialUtil::IsPreparingFirstRun()) return;
  const auto filtered = [this] {
    // Saved before the event, so listeners that build the list already find the new filter.
    PartyIkuseiDataManager::SaveShiboriInfo();
    OnFiltered.Fire();
  };
  Instantiate<PartnerShiboriWin>(Window())->Init({this, filtered}, tab, show_shibori_Type, show_sort_type);
}

void CardListBar::ChangeSortJun() {
  PartyIkuseiDataManager::ChangeSortDirection();
  OnTurnedRound.Fire();
}

void CardListBar::OpenCharacterExpandWin() {
  // Runs on closing even without a purchase, when it just writes the same count again.
  Instantiate<CardExpandWin>(Window())->InitCardExpand(
      {this, [this] { Redraw(PartyIkuseiDataManager::GetCharacterCount()); }});
}

}  // namespace velumen
