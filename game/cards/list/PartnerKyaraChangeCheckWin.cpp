/*
 * Compares two held cards side by side and reports the second one if the player agrees. `Init`
 * fills both columns and a line for each lesson's bonus before it presents the window. The answer
 * goes to the callback first, and only then does the window see to its own closing.
 */
#include "game/cards/list/PartnerKyaraChangeCheckWin.h"

#include "engine/objects/Moves.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/cards/cells/CardIllustration.h"
#include "game/cards/rules/CardRules.h"
#include "game/core/words/Texts.h"
#include "game/data/tables/cards/CharacterCardTable.h"

namespace velumen {
namespace {

const Registered<PartnerKyaraChangeCheckWin> registered;

}  // namespace

void PartnerKyaraChangeCheckWin::Init(Callback<int> _callback, int row_id1, int row_id2) {
  callback = std::move(_callback);
  select_id = row_id2;
  const std::array both{DataManager::my_card().GetCardInfo(row_id1),
                        DataManager::my_card().GetCardInfo(row_id2)};
  // `side` moves on in the last statement of the body, so the three texts of a card share one
  // index.
  for (int side = 0; const auto& card : both) {
    cards[side]->Show(card->card_id);
    Lv_text[side]->SetText(Format("Lv. {0}/{1}", card->level, card->MaxLevel()));
    Limit_text[side++]->SetText(Format("{0}/{1}", card->limit_break_count,
                                       DataManager::character_card_table().GetInfo(card->card_id).release));
  }
  // The position of a "rate" object is taken as its `SortBonus`, so their order in the template
  // must follow that enum.
  for (int i = 0; i < std::ssize(rates); ++i) {
    CalculateSurplus(i, CardRules::BonusOf(*both[0], SortBonus{i}),
                     CardRules::BonusOf(*both[1], SortBonus{i}));
  }
  MoveToX(arrow, 10, 0.35f).Relative().Looping(-1, Loop::ThereAndBack);
  Present();
}

void PartnerKyaraChangeCheckWin::CalculateSurplus(int lesson, int before, int after) {
  const auto label = [&](const char* name) { return rates[lesson]->Child(name)->Find<Label>(); };
  label("before")->SetText(Format("{0}%", before));
  label("after")->SetText(Format("{0}%", after));
  // From 5% to 12% the label shows the up arrow and 7%, from 12% to 5% the down arrow and 7%,
  // since the sign is left to the arrow. Equal values show 0% without an arrow.
  const int gain = after - before;
  label("surplus")->SetText(Format("{0}{1}%",
                                   gain > 0   ? Util::arrow_up
                                   : gain < 0 ? Util::arrow_down
                                              : "",
                                   std::abs(gain)));
  label("surplus")->SetColor(StyleColor(gain > 0 ? "coral" : gain < 0 ? "north" : "inkSoft"));
}

void PartnerKyaraChangeCheckWin::Accept() {
  // The callback may take this window down with the one that opened it, as the card picker does by
  // closing itself. Without the check, `Dismiss` would run on a destroyed object.
  const Ref<QxWindow> self = this;
  callback(select_id);
  if (self) Dismiss();
}

}  // namespace velumen
