/*
 * Shows a held card in a place and passes taps on with its row id. Init resets the ban, the badges
 * and the bonus value and draws the face anew; later setters change a stored condition and redraw
 * the mask or the badges from the fields. limit_selection is not reset by Init, so a limit set
 * earlier still dims the next card.
 */
#include "game/cards/cells/PartyPartnerCard.h"

#include "game/cards/detail/ShowCardShosai.h"
#include "game/data/filters/ShiboriInfo.h"
#include "game/data/player/ReleaseFlags.h"
#include "game/data/player/events/EventEffective.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/resources/scenes/SceneManager.h"

namespace velumen {
namespace {

const Registered<PartyPartnerCard> registered;

bool ShowsLimitBreaks(KyaraViewMode mode, bool has_event_bonus) {
  const bool sorted_by_them = DataManager::shibori_info().type_sort == SortType::limit_count;
  switch (mode) {
    case KyaraViewMode::none:
    case KyaraViewMode::party:
      return sorted_by_them || (has_event_bonus && DataManager::reprint_event_flg());
    case KyaraViewMode::ichiran:
      return sorted_by_them;
    default:
      return mode != KyaraViewMode::party_scenario;
  }
}

}  // namespace

void PartyPartnerCard::Init(const CardCopy& info, bool _is_untouchable, KyaraViewMode viewMode,
                            bool _is_selecting, std::string_view doing) {
  Node().SetActive(true);
  const bool is_card = ToInt(info.card_id) >= 1;
  row_id = is_card ? info.row_id : CardCopy::kNoRow;
  is_untouchable = _is_untouchable;
  is_banned = false;
  tokkou_value = 0;
  badges = {};
  if (!is_card) return face->ShowEmpty(doing);

  const CharaId chara_id = DataManager::character_card_table().GetInfo(info.card_id).chara_id;
  is_banned = DataManager::user_training_data().CheckBanKyara(chara_id, info.card_id);
  face->Show(info.card_id);
  face->SetValue(info, DataManager::shibori_info().bonus_sort);
  face->SetState(is_banned ? "" : doing);
  face->SetChosen(_is_selecting);
  // Showing the card has switched the mask and ban overlays off, so they are put back here from
  // the fields.
  RefreshUntochableMask();
  // In this scene Init draws no corner marks and tokkou_value stays 0.
  if (SceneManager::Instance()->actualScene == "WizardRoomMap") return;

  face->SetRoles(CardRoles::Of(info));
  const EventEffective& event = DataManager::eventEffective();
  badges.event = event.IsCardEvent(info.card_id);
  if (badges.event) tokkou_value = event.GetCardBonus(info.card_id, info.limit_break_count, false);
  if (ShowsLimitBreaks(viewMode, badges.event)) badges.limit_break_count = info.limit_break_count;
  face->SetBadges(badges);
}

void PartyPartnerCard::SetIkuseiUntouchable(std::string_view doing, bool _is_untouchable) {
  face->SetState(doing);
  is_untouchable = _is_untouchable;
  RemoveBannedCardLimitation();
}

void PartyPartnerCard::Clear() {
  Init({}, false, KyaraViewMode::none, false);
  // Has to come last, because Init switches the node on.
  Node().SetActive(false);
}

void PartyPartnerCard::SetTokkouMask(bool active) {
  // SetBadges replaces the whole set, so the stored badges carry the event and limit break marks
  // over while the mask changes.
  badges.event_mask = active;
  face->SetBadges(badges);
}

void PartyPartnerCard::SetLimitSelection(bool on) {
  limit_selection = on;
  RefreshUntochableMask();
}

void PartyPartnerCard::RemoveBannedCardLimitation() {
  is_banned = false;
  RefreshUntochableMask();
}

void PartyPartnerCard::RefreshUntochableMask() {
  // The ban overlay takes the place of the mask: a card both banned and untouchable shows just the
  // ban, and the mask appears once the ban is lifted.
  face->SetMask(!is_banned && (is_untouchable || limit_selection));
  face->SetBanned(is_banned);
}

void PartyPartnerCard::NormalClick() {
  if (!is_untouchable) normal_click(row_id);
}

void PartyPartnerCard::LongClick() {
  if (row_id < 0) return;
  // The row is copied, so the callback names the card that was opened even if the cell has since
  // been given another.
  const auto updated = [this, row = row_id] { update_func(row); };
  DataManager::ShowCardShosai({.row_id = row_id, .updated = {this, updated}, .show_story = true});
}

}  // namespace velumen
