#include "game/training/prep/party/PartySlots.h"

#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/cards/cells/CardFace.h"
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/KuniType.h"
#include "game/data/PartyScreenManager.h"
#include "game/data/player/ReleaseFlags.h"
#include "game/data/player/events/EventEffective.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/resources/content/ShowPicture.h"
#include "game/training/prep/abilities/LessonBonuses.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/widgets/CornerMarks.h"

namespace velumen {
namespace {

const Registered<ScenarioCardButton, PartyPartnerCardBanner> registered;

/// Limit breaks matter, and are shown, only for the own cards of a re-run.
CardBadges BadgesInParty(const CardCopy& card) {
  CardBadges badges = CardBadges::Of(card.card_id, 0);
  if (!DataManager::eventEffective().IsCardEvent(card.card_id)) return badges;
  badges.event_mask = !IkuData().IsActiveEventEffect(card.row_id);
  if (DataManager::reprint_event_flg() && card.row_id > 0) badges.limit_break_count = card.limit_break_count;
  return badges;
}

}  // namespace

void PartySlot::Bind(PartnerNo no, int rowId, bool is_locked, Callback<PartnerNo> onClick,
                     Callback<int> onLongClick) {
  button->SetClickSe(is_locked ? CommonSE::none : CommonSE::tap);
  button->OnClick.Replace(this, [=] {
    if (!is_locked) onClick(no);
  });
  button->OnLongClick.Replace(this, [=] { onLongClick(rowId); });
}

void ScenarioCardButton::Init(const CardCopy& card, Callback<PartnerNo> onClick, Callback<int> onLongClick) {
  const bool is_training = PartyIkuseiDataManager::IsTraining();
  Bind(PartnerNo::None, card.row_id, is_training, std::move(onClick), std::move(onLongClick));
  if (card.row_id == CardCopy::kNoRow) return face->ShowEmpty();
  face->Show(card.card_id);
  face->SetLevel(card.level);
  face->SetMask(is_training);
  face->SetState(is_training ? "CARD_CELL_IN_TRAINING" : "");
  face->SetBanned(IkuData().IsBanCard(card.row_id));
  face->SetBadges(BadgesInParty(card));
}

void PartyPartnerCardBanner::Init(const CardCopy& card, PartnerNo no, Callback<PartnerNo> onClick,
                                  Callback<int> onLongClick) {
  const bool is_empty = card.row_id == CardCopy::kNoRow, is_training = IkuData().IsTrainingOpenParty();
  Bind(no, card.row_id, is_training, std::move(onClick), std::move(onLongClick));
  window->SetActive(!is_empty);
  paramObj->Node().SetActive(!is_empty);
  friendCardObj->SetActive(no == PartnerNo::Partner_5 && card.row_id < 0);
  banMask->SetActive(is_training || (!is_empty && IkuData().IsBanCard(card.row_id)));
  bannerStateText->SetKey(is_training ? "CARD_CELL_IN_TRAINING" : "TRAINING_PREP_BANNED");
  badges->Show(CardFace::MarksOf(is_empty ? CardBadges() : BadgesInParty(card)));
  is_empty ? pennant->SetSprite(pennants[0]) : ShowCard(card);

  if (std::exchange(shown, card.card_id) == card.card_id) return;
  KillTweens(Ref<Object>(&Node()));
  Node().place.SetAngle(ToInt(no) % 2 ? 2 : -2);
  TurnTo(&Node(), 0, 0.9f).With(Ease::OutElastic);
}

void PartyPartnerCardBanner::ShowCard(const CardCopy& card) {
  const CharacterCardTable::Info& row = DataManager::character_card_table().GetInfo(card.card_id);
  const bool has_pennant = row.kuni >= KuniType::central && row.kuni <= KuniType::south;
  const bool has_attribute = row.attribute >= CardAttribute::passion && row.attribute <= CardAttribute::pride;
  pennant->SetSprite(pennants[has_pennant ? ToInt(row.kuni) : 1]);
  if (shown != card.card_id) ShowPicture(illust, Util::Named(Util::card_illust, card.card_id));
  cardAttributeIcon->Node().SetActive(has_attribute);
  if (has_attribute) cardAttributeIcon->SetSprite(Util::Named("attribute_", row.attribute));
  lvText->SetText(Format("Lv.{0}", card.level));
  paramObj->Show(card.commu_bonus_rates);
}

}  // namespace velumen
