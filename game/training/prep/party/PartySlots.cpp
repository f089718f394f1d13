/*
 * Draws the places of the party editor and passes their taps on with the number of the place, or
 * the row id for a long press. Both kinds of place go through PartySlot::Show() for the button and
 * the card's face, and the partner's place then adds its pennant, bonuses and friend mark. Init()
 * runs again with every redraw of the party, so it has to replace what the last call left behind.
 */
#include "game/training/prep/party/PartySlots.h"

#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "game/cards/cells/CardFace.h"
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/data/DataManager.h"
#include "game/data/KuniType.h"
#include "game/data/PartyScreenManager.h"
#include "game/data/player/ReleaseFlags.h"
#include "game/data/player/events/EventEffective.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/training/prep/abilities/LessonBonuses.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<ScenarioCardButton, PartyPartnerCardBanner> registered;

/// Limit breaks matter, and are shown, only for the own cards of a re-run.
CardBadges BadgesInParty(const CardCopy& card) {
  CardBadges badges = CardBadges::Of(card.card_id, 0);
  // A card outside the events keeps its plain badges. For an event card the mask marks that its
  // effect is not active.
  if (!DataManager::eventEffective().IsCardEvent(card.card_id)) return badges;
  badges.event_mask = !IkuData().IsActiveEventEffect(card.row_id);
  if (DataManager::reprint_event_flg() && card.row_id > 0) badges.limit_break_count = card.limit_break_count;
  return badges;
}

}  // namespace

void PartySlot::Show(const CardCopy& card, PartnerNo no, bool is_locked, Callback<PartnerNo> onClick,
                     Callback<int> onLongClick) {
  button->SetClickSe(is_locked ? CommonSE::none : CommonSE::tap);
  // Replaced and not added, since this runs with every redraw: after three redraws, added handlers
  // would answer one tap three times.
  button->OnClick.Replace(this, [=] {
    if (!is_locked) onClick(no);
  });
  // The long press is passed on even from a locked or empty place, so the receiver has to expect
  // kNoRow.
  button->OnLongClick.Replace(this, [=, row = card.row_id] { onLongClick(row); });

  if (card.row_id == CardCopy::kNoRow) {
    face->ShowEmpty();
  } else {
    face->Show(card.card_id);
    face->SetLevel(card.level);
    face->SetBadges(BadgesInParty(card));
    // A locked card already has its mask and caption, so a ban is not marked on it as well.
    face->SetBanned(!is_locked && IkuData().IsBanCard(card.row_id));
  }
  face->SetMask(is_locked);
  face->SetState(is_locked ? "CARD_CELL_IN_TRAINING" : "");
}

// This place is locked by IsTraining(), whichever party is open, while a partner's place asks
// about the open party only.
void ScenarioCardButton::Init(const CardCopy& card, Callback<PartnerNo> onClick, Callback<int> onLongClick) {
  Show(card, PartnerNo::None, PartyIkuseiDataManager::IsTraining(), std::move(onClick),
       std::move(onLongClick));
}

void PartyPartnerCardBanner::Init(const CardCopy& card, PartnerNo no, Callback<PartnerNo> onClick,
                                  Callback<int> onLongClick) {
  Show(card, no, IkuData().IsTrainingOpenParty(), std::move(onClick), std::move(onLongClick));
  const bool is_empty = card.row_id == CardCopy::kNoRow;
  const KuniType country = DataManager::character_card_table().GetInfo(card.card_id).kuni;
  const bool has_pennant = country >= KuniType::central && country <= KuniType::south;
  // Picture 0 is for an empty place, and a country from central to south takes the picture of its
  // own number. Any other country falls back to picture 1, which keeps the index within the known
  // range.
  pennant->SetSprite(pennants[is_empty ? 0 : has_pennant ? ToInt(country) : 1]);
  paramObj->Node().SetActive(!is_empty);
  paramObj->Show(card.commu_bonus_rates);
  // The support place can also hold an own card. Only a negative row id there is a friend's.
  friendCardObj->SetActive(no == PartnerNo::Partner_5 && card.row_id < 0);

  // The swing plays only when another card has come into the place, not with every redraw. A turn
  // still running is stopped first, so that two don't pull at the same angle. Odd places start at
  // 2 and even ones at -2, so neighbours swing in opposite directions.
  if (std::exchange(shown, card.card_id) == card.card_id) return;
  KillTweens(Ref<Object>(&Node()));
  Node().place.SetAngle(ToInt(no) % 2 ? 2 : -2);
  TurnTo(&Node(), 0, 0.9f).With(Ease::OutElastic);
}

}  // namespace velumen
