#pragma once

#include "game/data/IraiType.h"

namespace velumen::sample {

/// Something the player has done, which tasks may count. The rule that sees it happen counts it:
///
/// | kind | when | `about` |
/// |---|---|---|
/// | ikusei, ikusei_country, chara | a run ends | its spot, that spot's country, the main card's character |
/// | sr_tokusei_white … | a run has taught a trait of SR or above | |
/// | mini_chara_get | (counted by `Ledger::AddMini`) | the mini character |
/// | mission_play | any fight of the night watch, also against a shadow | the stage |
/// | training_play, training_win | a training fight; one that is won | the stage |
/// | yakusai | a shadow falls | its rank |
/// | reprint_event_yakusai | one falls in a re-run | |
/// | story | a story is read for the first time | its `StoryType` |
/// | card_kyoka | a card grows | |
/// | cooking, cooking_food | a dish is cooked | for the second, the dish |
/// | point_gacha, affection_level_35, transfer, login | as their names say | |
///
/// Rank, albums, titles, follows and the league's class are looked at after each request: nobody counts them.
struct Deed {
  IraiType kind = IraiType::none;
  int about = 0;
  int times = 1;
};

}  // namespace velumen::sample
