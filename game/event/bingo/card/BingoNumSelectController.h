#pragma once

#include <map>

#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "game/event/bingo/rules/EventBingoInfo.h"

namespace velumen {

class BingoLineRewardItem;
class BingoMass;
class BingoSizeMark;
class Label;

/// The card on the bingo screen: its panels, the rewards of its lines, and the choice of a panel.
class BingoNumSelectController : public Component {
 public:
  /// Builds it anew. During a roll it stays as it was before, and is changed by the presentation.
  void Init(const EventBingoInfo& info);
  int CardSize() const { return card_size; }

  /// Each gives none if the card has no such thing.
  Ref<BingoMass> MassAt(int panel_id) const;
  Ref<BingoMass> CheckWinning(int hitNum) const;
  Ref<BingoLineRewardItem> LineRewardOf(int line) const;
  /// Covers each panel of a finished card.
  void ClearPanel();

  /// From now on a closed panel can be chosen.
  void InitNumSelect();
  void FinishNumSelectUI();
  /// -1 while none is chosen.
  int GetSelectedNum() const;
  Event<> OnChosen;

 private:
  void SetBingoCard(const EventBingoInfo& info);

  Link<Object> fieldParent{this, "fieldParent"}, massDontTouchCurtain{this, "massDontTouchCurtain"};
  Link<Label> stageText{this, "stageText"}, nokoriPlayText{this, "nokoriPlayText"};
  Link<BingoSizeMark> cardSmallImage{this, "cardSmallImage"};

  int card_size = 0;
  std::map<int, Ref<BingoMass>> bingoFieldDictionary;
  std::map<int, Ref<BingoLineRewardItem>> lineRewardDictionary;
  Ref<BingoMass> selectedMass;
};

}  // namespace velumen
