/*
 * Drives the card picker through its modes by taps and checks which ids it reports, what remains
 * of the held cards and whether the server's books agree. The row or card ids that come back are
 * gathered in `told`, in the order of the reports.
 */
#include "game/cards/picker/PartnerKyaraViewWindow.h"
#include "game/cards/testing/CardsFixture.h"
#include "game/workbench/Books.h"

namespace velumen {
namespace {

class CardPickerTest : public CardsFixture {
 protected:
  Ref<PartnerKyaraViewWindow> Picker() { return Instantiate<PartnerKyaraViewWindow>(scene); }

  std::vector<int> told;
  Callback<int> tell{this, [this](int row_id) { told.push_back(row_id); }};
};

TEST_F(CardPickerTest, APlaceIsChangedOnlyAfterTheComparisonAndEmptiedAtOnce) {
  Picker()->InitParty(tell, {1011, 1010, 1019}, 1019, true);
  Play(0.5);
  // Row 1019 is the chosen card itself, so its tap does nothing. Row 1010 opens the comparison,
  // and cancelling that reports nothing.
  TapEach({"card1019", "card1010", "cancelButton"});
  EXPECT_TRUE(told.empty());
  TapEach({"card1010", "okButton"});

  Picker()->InitParty(tell, {1011, 1010, 1019}, 1019, true);
  Play(0.5);
  TapEach({"card-1"});
  EXPECT_EQ(told, (std::vector{1010, -1}));
}

TEST_F(CardPickerTest, CardsLeaveAndGrowThroughIt) {
  Picker()->InitWakareWin(tell);
  Play(0.5);
  TapEach({"card1040", "wakareButton", "okButton", "done", "backButton"});

  Picker()->InitKyokaSelect(tell);
  Play(0.5);
  // Row 1008 is the card that grows and 1002 is used up for it. With 1040 gone before, 40 cards
  // become 38.
  TapEach({"card1008", "card1002", "growButton", "okButton"});
  Play(2.6);
  TapEach({"closeResult"});
  EXPECT_EQ(TextOf("cardCount"), "38/160");
  EXPECT_EQ(BooksDisagree(server), "");
}

TEST_F(CardPickerTest, TheQuestionBeforeAGrownUpCardIsSilencedOnlyByItsTick) {
  Card(1013).card_id = CardId{55};
  // A plain OK leaves the question on for the next round. The tick in the second round is saved,
  // so the third gets through without a tap on OK.
  for (const auto& taps : {std::vector<std::string_view>{"okButton"}, {"silence", "okButton"}, {}}) {
    Picker()->InitKisekaeWin(CharaId::nora, {}, {},
                             {this, [this](CharaId, CardId id, int) { tell(ToInt(id)); }}, {}, {});
    Play(0.5);
    TapEach({"card1013"});
    for (const std::string_view tap : taps) TapEach({tap});
  }
  EXPECT_EQ(told, (std::vector{55, 55, 55}));
}

}  // namespace
}  // namespace velumen
