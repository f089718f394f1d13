#pragma once

#include <string>
#include <string_view>

#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/testing/GameFixture.h"
#include "game/testing/Probes.h"

namespace velumen {

/// The sample account with no tutorial due. Of its cards, 1011 leads the parties and stands at home, 1010 is
/// lent, 1004 and 1029 are copies of one R card, 1008 is an SR of that character, and 1001 an N at its level
/// cap.
class CardsFixture : public GameFixture {
 protected:
  CardsFixture();

  /// Each with a pause after it. A card that is out of view is scrolled to: "card1004".
  void TapEach(std::initializer_list<std::string_view> names);
  void HoldCard(int row_id);
  static CardCopy& Card(int row_id) { return *DataManager::my_card().GetCardInfo(row_id); }
  static int Held(int item_id);
  /// The server refuses the next such request, and the player reads why.
  void Refuse(std::string path);

  void OpenInventory();
  void OpenFarewell();
  void OpenGrowth();
  int closings = 0;
};

}  // namespace velumen
