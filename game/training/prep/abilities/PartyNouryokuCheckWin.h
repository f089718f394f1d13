#pragma once

#include "game/data/player/cards/MyCard.h"
#include "game/data/tables/cards/CardGiveCharacteristicTable.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class QxTabButton;
class ScrollView;

/// What the cards of a party are able (nouryoku) to do in a run: the traits that they can give, their skills,
/// and what they add to the lessons. Either `Init…` opens it; it destroys itself.
class PartyNouryokuCheckWin : public QxWindow {
 public:
  /// For each card.
  using Gifts = std::vector<std::vector<CardGiveCharacteristicTable::Info>>;

  /// Before a run; the editor shows the lessons' bonuses itself.
  void InitParty(const MyCard::List& cards);
  void InitIkusei(const MyCard::List& cards, const Gifts& characteristicInfo);

  /// Its own, and those that it has gained by growing.
  static Gifts::value_type GetGiveCharacteristics(const CardCopy& card);

 private:
  enum Tab { kTraits, kSkills, kBonuses };

  /// Gives the column beside the card's icon.
  Ref<Object> AddBlock(Tab tab, const CardCopy& card);
  void AddTraits(const CardCopy& card, const Gifts::value_type& gifts);
  void AddSkills(const CardCopy& card);
  void AddBonuses(const CardCopy& card);
  void AddNothing(const Ref<Object>& column, std::string_view key);
  void SelectTab(int tab);

  Links<QxTabButton> tabs{this, "tab"};
  Links<ScrollView> pages{this, "page"};
  Link<Object> no_kyara_text{this, "no_kyara_text"};
  TemplateLink block{this, "block"}, traits{this, "traits"}, skill{this, "skill"}, bonuses{this, "bonuses"},
      nothing{this, "nothing"};
  Operation select_tab{this, "SelectTab", &PartyNouryokuCheckWin::SelectTab};
};

}  // namespace velumen
