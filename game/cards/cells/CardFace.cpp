/*
 * Draws one card cell: the picture, the text at its foot, the overlays and the corner marks. Show
 * and ShowEmpty both begin with Clear, which switches off what the last card left, so a caller
 * names the card first and puts text, roles, badges and state on it afterwards. CardRoles::Of and
 * CardBadges::Of read the player's data into plain flags, which SetRoles and SetBadges turn into
 * marks.
 */
#include "game/cards/cells/CardFace.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/cards/rules/CardRules.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/player/events/EventEffective.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/widgets/CornerMarks.h"

namespace velumen {
namespace {

const Registered<CardFace> registered;

}  // namespace

CardRoles CardRoles::Of(const CardCopy& card) {
  const UserTrainingData& training = DataManager::user_training_data();
  // Filled by position, so the values must keep the order in which CardRoles declares its fields;
  // phonograph, the fifth, stays false.
  return {card.row_id == training.home_card_id, card.row_id == training.lend_card_id, card.favorite,
          card.lock_};
}

CardBadges CardBadges::Of(CardId id, int limit_break_count) {
  const EventEffective& event = DataManager::eventEffective();
  return {.event = event.IsCardEvent(id),
          .preparation = event.IsCardEventPreparation(id),
          .limit_break_count = limit_break_count};
}

void CardFace::Clear(bool is_card) {
  icon->Node().SetActive(is_card);
  if (empty) empty->SetActive(!is_card);
  // A template may leave out chosen and numbered, hence the null test in the loop.
  for (const Ref<Object>& mark : std::initializer_list<Ref<Object>>{mask, ban, state, chosen, numbered,
                                                                    &attribute->Node(), &value->Node()}) {
    if (mark) mark->SetActive(false);
  }
  if (role_marks) SetRoles({});
  SetBadges({});
}

void CardFace::Show(CardId id) {
  Clear(true);
  painted ? ShowPicture(icon, Util::Named(Util::card_illust, id))
          : ShowPictureFromSheet(icon, Util::card_icon_sheet, Util::Named(Util::card_icon, id));
  // A friend may lend a card that is newer than the tables.
  const std::size_t index = ToInt(DataManager::character_card_table().GetInfo(id).attribute) - 1;
  // An attribute of 0 wraps to a huge unsigned index, so one comparison hides the icon both for 0
  // and for values past the list; attribute 1 takes entry 0.
  attribute->Node().SetActive(index < attributeIcons.size());
  if (index < attributeIcons.size()) attribute->SetSprite(attributeIcons[index]);
}

void CardFace::ShowEmpty(std::string_view key) {
  Clear(false);
  value->Node().SetActive(!key.empty());
  if (!key.empty()) value->SetKey(key);
}

void CardFace::SetText(const std::string& text) {
  value->SetText(text);
  value->Node().SetActive(true);
}

void CardFace::SetBonus(SortBonus bonus, int amount) {
  constexpr int kFirstBonusName = 6;
  // A bonus whose value is 2 takes its name from CARD_SORT_TYPE_8.
  SetText(Format("{0} {1}", LocalizedGroup("CARD_SORT_TYPE_{0}", kFirstBonusName + ToInt(bonus)), amount));
}

void CardFace::SetValue(const CardCopy& card, SortBonus bonus) {
  bonus == SortBonus::none ? SetLevel(card.level) : SetBonus(bonus, CardRules::BonusOf(card, bonus));
}

void CardFace::SetRoles(CardRoles roles) {
  std::vector<CornerMarks::Mark> marks;
  // The index advances for unset flags too, which ties each role to a fixed place in roleIcons:
  // lent and locked alone give icons 1 and 3.
  for (int i = 0; const bool has : {roles.home, roles.lent, roles.favorite, roles.locked, roles.phonograph}) {
    if (has) marks.push_back({roleIcons.at(i)});
    ++i;
  }
  role_marks->Show(std::move(marks));
}

// Preparation wins over event, and a count of 0 adds nothing. A running event with 3 limit breaks
// gives badge_event, then round_main with the text 3.
std::vector<CornerMarks::Mark> CardFace::MarksOf(CardBadges badges) {
  std::vector<CornerMarks::Mark> marks;
  if (badges.event || badges.preparation)
    marks.push_back({badges.preparation ? "badge_soon" : "badge_event", "", badges.event_mask});
  if (badges.limit_break_count > 0) marks.push_back({"round_main", std::to_string(badges.limit_break_count)});
  return marks;
}

void CardFace::SetBadges(CardBadges badges) { badge_marks->Show(MarksOf(badges)); }

void CardFace::SetState(std::string_view key) {
  state->SetActive(!key.empty());
  if (!key.empty()) state_text->SetKey(key);
}

void CardFace::SetNumber(std::optional<int> number) {
  numbered->SetActive(number.has_value());
  if (number) number_text->SetText(std::to_string(*number));
}

}  // namespace velumen
