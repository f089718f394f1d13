/*
 * Runs one window of held cards in several modes: a place in a party, the inventory, farewell,
 * growth and dress-up. Each `Init…` calls `SetUp`, which resets the shared state and opens the
 * window, then adjusts the cards on offer and has the list calculated. Taps go to the action given
 * to `SetUp`, which either ends the window or changes `choice` and redraws the picks. `Close`
 * reports `selected_id` to the caller, while dress-up reports through callbacks of its own.
 */
#include "game/cards/picker/PartnerKyaraViewWindow.h"

#include "engine/text/Label.h"
#include "game/cards/cells/PartyPartnerCard.h"
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/cards/detail/ShowCardShosai.h"
#include "game/cards/farewell/FarewellBar.h"
#include "game/cards/growth/GrowthDesk.h"
#include "game/cards/list/CardListBar.h"
#include "game/cards/list/PartnerKyaraChangeCheckWin.h"
#include "game/cards/picker/CostumePage.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/filters/ShiboriInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/HomeUi.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/filters/FilterDraft.h"
#include "game/ui/lists/CellList.h"
#include "game/ui/tutorials/TextTutorialController.h"

namespace velumen {
namespace {

const Registered<PartnerKyaraViewWindow> registered;

using HeldCard = std::shared_ptr<CardCopy>;

bool Lists(const std::vector<int>& row_ids, int row_id) { return std::ranges::count(row_ids, row_id) > 0; }

/// For an object that fills its parent.
void SetMargins(Place& place, float top, float bottom) {
  // The size shrinks by both margins and the centre moves by half their difference. A top of 132
  // and a bottom of 8 make the place 140 lower in height and shift it by -62.
  place.SetSizeOffset({place.SizeOffset().x, -top - bottom});
  place.SetAnchoredY((bottom - top) / 2);
}

void OpenSeichouTutorial(const Ref<Object>& parent) {
  if (!TutorialUtil::NeedKobetsuTutorial(KobetsuType::CardSeichou)) return;
  const auto text = [](int i) {
    return LocalizedGroup("HOME_GAME_PARTY_PARTNER_CARD_CHARA_VIEW_TUTORIAL_TEXT_{0}", i);
  };
  // Positions count from the middle of the parent, so half its height is the top edge. At a height
  // of 1280 the first text stands at 640 - 170 = 470.
  const float top = parent->place.Size().y / 2;
  DataManager::InitTutorialController(
      {{.text = {text(1), text(2)},
        .text_pos = {{0, top - 170}, {0, top - 580}},
        .point_pos = {{150, top - 270}, {0, top - 490}},
        .point_rotation = {-45, 90},
        .click_callback = {parent, [] { TutorialUtil::EndKobetsuTutorial(KobetsuType::CardSeichou); }}}},
      parent);
}

}  // namespace

// ---- The modes ----

void PartnerKyaraViewWindow::InitParty(Callback<int> callback, std::vector<int> party_row_ids,
                                       int selected_card_id, bool show_check_win) {
  // `SetUp` replaces `choice` and fills `select_possible_card` with every held card, so what this
  // mode sets or takes away must come after it.
  SetUp(KyaraViewMode::party, {"HOME_GAME_PARTY_PARTNER_CARD_CHARA_VIEW_SELECT_GROW_TITLE"},
        std::move(callback), {this, &PartnerKyaraViewWindow::SelectCard});
  selected_id = selected_card_id;
  asks_before_change = show_check_win;
  party_members = std::move(party_row_ids);
  choice->scenarioCardRowId = DataManager::user_training_data().scenario_card_row_id;

  selecting_card = {std::make_shared<CardCopy>()};  // empties the place
  // Party members move from the cards on offer to the head of the list, in party order. There no
  // filter hides them and they do not show twice. An id whose card is not on offer is passed over.
  for (const int row_id : party_members) {
    const HeldCard card = DataManager::my_card().GetCardInfo(row_id);
    if (std::erase(select_possible_card, card) > 0) selecting_card.push_back(card);
  }
  CalculateShiborikomiAndSort();
}

void PartnerKyaraViewWindow::InitIchiran(Callback<int> callback, bool home_select) {
  const auto tap = [this, home_select](int row_id) {
    if (home_select) {
      DataManager::my_card().SetHomeRowId(row_id);
      // `Close` still reports `selected_id`, which this mode does not set to the tapped row.
      return Close();
    }
    DataManager::ShowCardShosai(
        {.row_id = row_id, .updated = {this, [this] { cards->Redraw(); }}, .show_story = true});
  };
  SetUp(KyaraViewMode::ichiran,
        {home_select ? "HOME_GAME_PARTY_PARTNER_CARD_CHARA_VIEW_SELECT_MYPAGE_TITLE"
                     : "HOME_GAME_PARTY_PARTNER_CARD_CHARA_VIEW_CARD_INVENTORY_TITLE"},
        std::move(callback), {this, tap});
  bar->sellsRoom = !home_select;
  CalculateShiborikomiAndSort();
  if (home_select) SetHomeUiActive(false);
}

void PartnerKyaraViewWindow::InitWakareWin(Callback<int> callback) {
  // Here a tap marks a card or takes its mark away; the window stays open.
  const auto pick = [this](int row_id) {
    choice->UpdateSelectWakareCard(row_id);
    RedrawPicks(false);
  };
  SetUp(KyaraViewMode::wakare, {.title = "CARD_FAREWELL", .list_top = 132, .list_bottom = 104},
        std::move(callback), {this, pick});
  farewell = farewell_template.Make<FarewellBar>(sheet);
  // Both events drop the marks. Only after a sale have the held cards changed, so only then are
  // the rows fetched anew.
  for (const auto& [event, sold] : {std::pair{&farewell->OnClear, false}, {&farewell->OnSold, true}}) {
    event->Add(this, [this, sold] {
      choice->ClearSelectWakareCard();
      RedrawPicks(sold);
    });
  }
  CalculateShiborikomiAndSort();
  // This redraws cells, so it needs the list that the line above has built.
  RedrawPicks(false);
  Open({this,
        [this] { farewell->OpenWakareTutorial("HOME_GAME_PARTY_PARTNER_CARD_CHARA_VIEW_TUTORIAL_TEXT_0"); }});
}

void PartnerKyaraViewWindow::InitKyokaSelect(Callback<int> callback) {
  SetUp(KyaraViewMode::kyoka_select, {"HOME_GAME_PARTY_PARTNER_CARD_CHARA_VIEW_SELECT_ENHANCE_TITLE"},
        std::move(callback), {this, &PartnerKyaraViewWindow::NextStepKyoka});
  bar->sellsRoom = true;
  // This mode starts over on the same window when the growth window closes, so the cards of the
  // last visit must go first.
  fullkyoka.clear();
  select_possible_card.clear();
  // Untouchable cards are kept apart: they are shown after the others and pass through neither
  // filter nor sorting.
  for (const HeldCard& card : DataManager::my_card().GetAll()) {
    (choice->GetIsUnTouchable(card->row_id) ? fullkyoka : select_possible_card).push_back(card);
  }
  CalculateShiborikomiAndSort();
}

void PartnerKyaraViewWindow::NextStepKyoka(int row_id) {
  // The growth window becomes a sibling, not a child, because this one closes beneath it.
  inner_win = Instantiate<PartnerKyaraViewWindow>(Node().Parent());
  // When growth ends, the selection is set up again with the same callback, which opens this
  // window once more.
  inner_win->InitKyoykaWin(row_id, {this, [this] { InitKyokaSelect(on_close_row_id_callback); }});
  // The base version only hides the window. The `Close` of this class would dismiss it and tell
  // the caller that the choice is over.
  QxWindow::Close();
}

void PartnerKyaraViewWindow::InitKyoykaWin(int selected_kyara_row_id, Callback<int> callback) {
  // `desk` is read when a tap comes and not now, as it is made only further down. Changes go
  // through it so that it can redraw itself.
  const auto pick = [this](int row_id) { desk->Change([&] { choice->UpdateSelectKyaraRowId(row_id); }); };
  SetUp(KyaraViewMode::kyoka, {.title = "CARD_GROW", .sheet_top = 324, .list_bottom = 104},
        std::move(callback), {this, pick});
  // The list leaves out the card with this id, so it has to be set before the list is calculated.
  selected_id = selected_kyara_row_id;
  choice->SetGrowTargetCard(selected_id);
  choice->InitPartyGrowItemSelectView();

  desk = desk_template.Make<GrowthDesk>(sheet);
  kyoka_card = Instantiate<PartyPartnerCard>(desk->targetPlace);
  // The card on the desk is not there to be picked, so a plain tap on it does what a long press
  // does.
  kyoka_card->normal_click = {kyoka_card, &PartyPartnerCard::LongClick};
  kyoka_card->update_func = {this, &PartnerKyaraViewWindow::UpdateDummyCardInfoData};
  desk->OnRedraw.Add(this, &PartnerKyaraViewWindow::RedrawPicks);
  desk->OnFinished.Add(this, &PartnerKyaraViewWindow::Close);
  CalculateShiborikomiAndSort();
  // The desk's redraws arrive at `RedrawPicks`, which works on the list, so the list is built
  // first.
  desk->Init(choice, cardPage);
  OpenSeichouTutorial(Node().Parent());
}

void PartnerKyaraViewWindow::InitKisekaeWin(CharaId charaId, Callback<> onTapBackDefault,
                                            Callback<> onTapCardPreClose, Dressed callback,
                                            std::vector<ShiboriType> shiboriType,
                                            std::vector<SortType> sortType) {
  // This is made before `SetUp` because `wear_card` takes a copy of the reference.
  const Ref<CostumePage> costumes = costume_template.Make<CostumePage>(sheet);
  const auto wear_card = [=, this](int row_id) {
    const CardId card_id = DataManager::my_card().GetCardInfo(row_id)->card_id;
    // The caller's first callback still finds the window there, the second comes after `Dismiss`.
    // For a card the costume id is 0; for a costume below, the card is `CardId::none`.
    costumes->AskAboutCard(card_id, {this, [=, this] {
                                       onTapCardPreClose();
                                       Dismiss();
                                       callback(charaId, card_id, 0);
                                     }});
  };
  // Without a mode the shared filter stays in the view it had and `viewMode` is left alone. The
  // closing callback is empty, so plain closing tells the caller nothing.
  SetUp(std::nullopt, {.title = "CARD_DRESS_TITLE", .sheet_top = 68, .list_bottom = 80}, {},
        {this, wear_card});
  costumes->Init(charaId, cardPage);
  costumes->OnCostume.Add(this, [=, this](int costume_id) {
    Dismiss();
    callback(charaId, CardId::none, costume_id);
  });
  costumes->OnBackToDefault.Add(this, [=, this] {
    onTapBackDefault();
    Dismiss();
  });
  bar->show_shibori_Type = std::move(shiboriType);
  bar->show_sort_type = std::move(sortType);
  // This has to be set before the list is calculated: it makes the bar count only these cards and
  // keeps party and training marks off the cells.
  dresses_up = true;
  select_possible_card = DataManager::my_card().GetCharaCardList(charaId);
  CalculateShiborikomiAndSort();
}

void PartnerKyaraViewWindow::SetUp(std::optional<KyaraViewMode> mode, const Layout& layout,
                                   Callback<int> callback, Callback<int> tap) {
  constexpr float kSheetTop = 132, kSheetBottom = 8;
  if (mode) DataManager::shibori_info().SetView(viewMode = *mode);
  on_close_row_id_callback = std::move(callback);
  on_tap = std::move(tap);
  choice = std::make_shared<PartyIkuseiDataManager>();
  select_possible_card = DataManager::my_card().GetAll();
  title->SetKey(layout.title);
  // The layout's values are added to the common margin: dress-up has 132 + 68 = 200 above the
  // sheet, growth 132 + 324 = 456.
  SetMargins(sheet->place, kSheetTop + layout.sheet_top, kSheetBottom);
  SetMargins(cardPage->place, layout.list_top, layout.list_bottom);
  // `Replace` and not `Add`, since a window that returns from growth comes through here again and
  // would otherwise calculate the list twice.
  bar->OnFiltered.Replace(this, [this] { CalculateShiborikomiAndSort(); });
  bar->OnTurnedRound.Replace(this, [this] { CalculateShiborikomiAndSort(); });
  Open();
}

void PartnerKyaraViewWindow::Close() {
  // The caller hears of the closing once, even if `Close` is called again.
  if (IsDismissed()) return;
  // The callback of the growth window would set up and open this window again while it is closing.
  if (inner_win) inner_win->CloseWithoutCallback();
  Dismiss();
  on_close_row_id_callback(selected_id);
}

// ---- The list ----

void PartnerKyaraViewWindow::CalculateShiborikomiAndSort(bool keep_place) {
  // This is repeated on each calculation, because `RedrawPicks` fills the list with all held cards
  // again, the growing one included.
  if (viewMode == KyaraViewMode::kyoka)
    std::erase(select_possible_card, DataManager::my_card().GetCardInfo(selected_id));
  // Only the middle part is filtered and sorted. The party's own cards stay ahead of it and the
  // untouchable ones behind it.
  MyCard::List shown = selecting_card;
  std::ranges::copy(DataManager::shibori_info().SortInfo(select_possible_card), std::back_inserter(shown));
  std::ranges::copy(fullkyoka, std::back_inserter(shown));
  // If 40 cards are on offer and the filter lets none through, "no match" shows; if none are on
  // offer, "no cards". A party list has at least its remove cell, so it shows neither.
  no_cards->SetActive(shown.empty() && select_possible_card.empty());
  no_match->SetActive(shown.empty() && !select_possible_card.empty());
  bar->Redraw(dresses_up ? std::to_string(select_possible_card.size())
                         : PartyIkuseiDataManager::GetCharacterCount());
  // The cells keep the setup from the last `Show`, so the first calculation of a window must not
  // ask to keep the place.
  if (keep_place) return cards->Change(std::move(shown));
  cards->Show<PartyPartnerCard>(
      std::move(shown), [this](PartyPartnerCard& cell, const HeldCard& card) { SetCardInfo(cell, *card); });
}

void PartnerKyaraViewWindow::SetCardInfo(PartyPartnerCard& cell, const CardCopy& card) {
  // The chosen card and the cards in dress-up bear no mark for training or party.
  const bool is_chosen = card.row_id == selected_id, is_plain = is_chosen || dresses_up;
  const bool for_party = viewMode == KyaraViewMode::party;
  const bool in_training = !is_plain && choice->IsTrainingPartyCard(card.row_id);
  // For a place in a party the members are those the caller passed in, which may not be saved yet;
  // elsewhere `choice` knows them.
  const bool in_party =
      !is_plain && (for_party ? Lists(party_members, card.row_id) : choice->IsPartyMember(card.row_id));
  // A member of the edited party can still be tapped, to change places; there only a card in
  // training is barred.
  const bool untouchable = for_party ? in_training : choice->GetIsUnTouchable(card.row_id);
  cell.Node().name = Format("card{0}", card.row_id);
  cell.normal_click = on_tap;
  cell.update_func = {this, &PartnerKyaraViewWindow::UpdateDummyCardInfoData};
  // The cell that empties the place has no card behind it, so it returns before any marks are set.
  if (card.row_id == CardCopy::kNoRow) return cell.Init(card, false, viewMode, false, "CARD_CELL_REMOVE");
  cell.Init(card, untouchable, viewMode, is_chosen,
            in_training ? "CARD_CELL_IN_TRAINING"
            : in_party  ? "CARD_CELL_IN_PARTY"
                        : "");
  if (!dresses_up) cell.WakareSelect(choice->GetMultiSelectState(card.row_id));
}

void PartnerKyaraViewWindow::RedrawPicks(bool needRefresh) {
  if (farewell) farewell->Show(choice->wakareCardRowIds);
  // The card is looked up again because growth may have changed its values.
  if (kyoka_card) kyoka_card->Init(*DataManager::my_card().GetCardInfo(selected_id), false, viewMode, false);
  if (!needRefresh) return cards->Redraw();
  // After a sale or a growth some cards are gone, and the old list would still offer them.
  select_possible_card = DataManager::my_card().GetAll();
  CalculateShiborikomiAndSort(/*keep_place=*/true);
}

void PartnerKyaraViewWindow::UpdateDummyCardInfoData(int row_id) {
  // A desk exists only in growth, so its presence tells which of the two selections the row
  // belongs to.
  if (desk) return desk->Change([&] { choice->CheckSelectCard(row_id); });
  choice->CheckSelectWakareCard(row_id);
  RedrawPicks(false);
}

// ---- A place in a party ----

void PartnerKyaraViewWindow::SelectCard(int row_id) {
  // Emptying the place or filling an empty one leaves nothing to compare, so it is done at once.
  if (row_id == -1 || selected_id == -1 || !asks_before_change) return CompleteSelection(row_id);
  // While a comparison is asked for, a tap on the card already in place does nothing.
  if (row_id == selected_id) return;
  // Taking the scenario card would put the chosen one in its place.
  const auto& chosen =
      DataManager::character_card_table().GetInfo(DataManager::my_card().GetCardInfo(selected_id)->card_id);
  // The first member holds the scenario place. With a party of 1011, 1010 and 1019 and 1019
  // chosen, a tap on 1011 is refused if the card of 1019 is banned from there.
  if (chosen.ban_scenario_card_flag && !party_members.empty() && row_id == party_members.front())
    return ShowOkNotice(Localized("HOME_GAME_PARTY_PARTNER_EDIT_CARD_BAN_PRENAME", chosen.name));
  // The comparison is a child of this window and goes with it when an OK closes the picker.
  Instantiate<PartnerKyaraChangeCheckWin>(&Node())->Init({this, &PartnerKyaraViewWindow::CompleteSelection},
                                                         selected_id, row_id);
}

void PartnerKyaraViewWindow::CompleteSelection(int row_id) {
  // `Close` reports this id, so it must be set first; -1 tells the caller that the place is now
  // empty.
  selected_id = row_id;
  Close();
}

}  // namespace velumen
