#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "game/data/filters/SortKinds.h"
#include "game/data/player/cards/MyCard.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CardListBar;
class CellList;
class CostumePage;
class GrowthDesk;
class FarewellBar;
class Label;
class PartyIkuseiDataManager;
class PartyPartnerCard;
enum class ShiboriType : int;

/// A window that picks partner cards for one purpose and needs no party screen round it. Each `Init…` opens
/// it; closing tells the callback the chosen row, or -1, and destroys it.
class PartnerKyaraViewWindow : public QxWindow {
 public:
  /// For a place in a party, whose cards are listed first: the scenario card, then the others. With
  /// `show_check_win` the player is asked before the chosen card is replaced.
  void InitParty(Callback<int> callback, std::vector<int> party_row_ids, int selected_card_id,
                 bool show_check_win);
  /// All cards; with `home_select` a tap puts one at home.
  void InitIchiran(Callback<int> callback, bool home_select);
  void InitWakareWin(Callback<int> callback);
  /// The card that is to grow; its materials are then chosen in a second window, by `InitKyoykaWin`.
  void InitKyokaSelect(Callback<int> callback);
  void InitKyoykaWin(int selected_kyara_row_id, Callback<int> callback);

  /// Dress-up (kisekae): one character's cards and costumes. `callback` gets a card and costume 0, or no card
  /// and a costume; it does not come if nothing is chosen.
  using Dressed = Callback<CharaId, CardId, int>;
  void InitKisekaeWin(CharaId charaId, Callback<> onTapBackDefault, Callback<> onTapCardPreClose,
                      Dressed callback, std::vector<ShiboriType> shiboriType, std::vector<SortType> sortType);

  void Close();
  void CloseWithoutCallback() { Dismiss(); }

 private:
  /// `sheet_top`, `list_top` and `list_bottom` make room for what the mode adds.
  struct Layout {
    const char* title;
    float sheet_top = 0, list_top = 0, list_bottom = 0;
  };
  void SetUp(std::optional<KyaraViewMode> mode, const Layout& layout, Callback<int> callback,
             Callback<int> tap);
  void CalculateShiborikomiAndSort(bool keep_place = false);
  void SetCardInfo(PartyPartnerCard& cell, const CardCopy& card);
  void SelectCard(int row_id);
  void CompleteSelection(int row_id);
  void NextStepKyoka(int row_id);
  void UpdateDummyCardInfoData(int row_id);
  void RedrawPicks(bool needRefresh);

  Link<Label> title{this, "header/titlePlate/title"};
  Link<Object> sheet{this, "sheet"}, cardPage{this, "cardPage"};
  Link<CellList> cards{this, "cards"};
  Link<CardListBar> bar{this, "listBar"};
  Link<Object> no_cards{this, "noCards"}, no_match{this, "noMatch"};
  TemplateLink farewell_template{this, "farewell"}, desk_template{this, "desk"},
      costume_template{this, "costumes"};
  Operation back{this, "Back", &PartnerKyaraViewWindow::Close};

  KyaraViewMode viewMode = KyaraViewMode::party;
  Callback<int> on_close_row_id_callback, on_tap;
  int selected_id = -1;
  bool asks_before_change = false;
  bool dresses_up = false;
  /// Listed first and last, whatever the filter says; between them the candidates.
  MyCard::List selecting_card, select_possible_card, fullkyoka;
  std::vector<int> party_members;

  /// A working copy of its own: what is picked, and what may be.
  std::shared_ptr<PartyIkuseiDataManager> choice;
  Ref<FarewellBar> farewell;
  Ref<GrowthDesk> desk;
  Ref<PartyPartnerCard> kyoka_card;
  Ref<PartnerKyaraViewWindow> inner_win;
};

}  // namespace velumen
