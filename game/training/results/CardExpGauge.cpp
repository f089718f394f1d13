/*
 * Turns a card's total experience into a level, a bar and two marks. Initialize has to come first:
 * until then the level and its cap are both 0, which counts as the maximum, and UpdateExp returns
 * at once.
 */
#include "game/training/results/CardExpGauge.h"

#include <algorithm>

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/tables/cards/CardLevelTable.h"
#include "game/data/tables/cards/CharacterCardTable.h"

namespace velumen::Ikusei {
namespace {

const Registered<CardExpGauge> registered;

}  // namespace

void CardExpGauge::Initialize(const CardCopy& card) {
  rarity = ToInt(DataManager::character_card_table().GetInfo(card.card_id).rarity);
  showLevel = card.level;
  maxLevel = card.MaxLevel();
  levelUp->SetAlpha(0);
  ShowBar(card.exp);
}

void CardExpGauge::UpdateExp(int exp) {
  if (IsRankMax()) return;
  const int level = std::min(maxLevel, DataManager::card_level_table().GetInfoByExp(exp, rarity).level);
  // Stores the new level and compares it with the old one, so the mark flashes once even if
  // several levels are gained together.
  if (level > std::exchange(showLevel, level)) FlashMark(levelUp);
  ShowBar(exp);
}

void CardExpGauge::ShowBar(int exp) {
  // At the cap the bar is simply full, whatever the experience.
  barImage->SetFillAmount(IsRankMax() ? 1 : DataManager::card_level_table().GetExpPercentual(exp, rarity));
  max->SetActive(IsRankMax());
  levelUp->Node().SetActive(!IsRankMax());
}

void FlashMark(const Ref<CanvasGroup>& mark) {
  // Ends a fade that still runs, so that it can't write over the reset to 0.
  CompleteTweens(mark);
  mark->SetAlpha(0);
  FadeTo(mark, 1, 0.1f);
}

}  // namespace velumen::Ikusei
