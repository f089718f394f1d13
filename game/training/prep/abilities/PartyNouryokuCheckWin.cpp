/*
 * Builds a window with one block per card on each of three pages: traits, skills and lesson
 * bonuses. InitParty works out the gifts from the cards and hands over to InitIkusei, which takes
 * them ready-made, fills the pages, selects the first tab and presents the window. The Add methods
 * share AddBlock, which makes the card's block and returns it as the parent for their rows. Tabs,
 * pages and the Tab enum must keep the same order.
 */
#include "game/training/prep/abilities/PartyNouryokuCheckWin.h"

#include <algorithm>

#include "engine/lists/ScrollView.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Template.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/cards/cells/PartnerKyaraImg.h"
#include "game/data/filters/ShiboriInfo.h"
#include "game/data/tables/cards/CardGrownListTable.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/training/TrainingSkillTables.h"
#include "game/training/prep/abilities/LessonBonuses.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/traits/MiniTokuseiButton.h"

namespace velumen {
namespace {

const Registered<PartyNouryokuCheckWin> registered;

}  // namespace

// Joins the card's own gifts with those from its growth steps, own ones first. The steps are
// sorted by level, and the stable sort keeps the table's order within a level. Steps of other
// kinds are skipped.
PartyNouryokuCheckWin::Gifts::value_type PartyNouryokuCheckWin::GetGiveCharacteristics(const CardCopy& card) {
  const auto own = DataManager::card_give_characteristic_table().GetInfo(card.card_id);
  Gifts::value_type gifts(own.begin(), own.end());
  auto steps = DataManager::card_grown_list_table().GetInfo(card.card_id, card.level);
  std::ranges::stable_sort(steps, {}, &CardGrownListTable::Info::level);
  for (const CardGrownListTable::Info& step : steps) {
    if (step.type == CardGrownType::commu_characteristic)
      gifts.push_back({card.card_id, CharacteristicId{step.type_id}, step.value});
  }
  return gifts;
}

void PartyNouryokuCheckWin::InitParty(const MyCard::List& cards) {
  Gifts gifts;
  for (const auto& card : cards) gifts.push_back(GetGiveCharacteristics(*card));
  // Hides just the tab's button. The bonus page is still filled by InitIkusei, but stays out of
  // sight because SelectTab shows the traits page and there is no button to leave for it.
  tabs[kBonuses]->Node().SetActive(false);
  InitIkusei(cards, gifts);
}

void PartyNouryokuCheckWin::InitIkusei(const MyCard::List& cards, const Gifts& characteristicInfo) {
  no_kyara_text->SetActive(cards.empty());
  for (std::size_t i = 0; i < cards.size(); ++i) {
    // The gifts are matched to the cards by position. A card beyond the end of the list gets an
    // empty set and so the line that says it has none.
    AddTraits(*cards[i], i < characteristicInfo.size() ? characteristicInfo[i] : Gifts::value_type());
    AddSkills(*cards[i]);
    AddBonuses(*cards[i]);
  }
  // Selected before the window is presented, so that the pages do not appear on top of one
  // another.
  SelectTab(kTraits);
  Present();
}

Ref<Object> PartyNouryokuCheckWin::AddBlock(Tab tab, const CardCopy& card) {
  const Ref<Object> made = block.Make(&pages[tab]->Content());
  made->FindBelow<PartnerKyaraImg>()->Init(card.card_id, card.level, false, false, 0, false);
  made->Child("cardName")
      ->Find<Label>()
      ->SetText(DataManager::character_card_table().GetInfo(card.card_id).name);
  return made;
}

void PartyNouryokuCheckWin::AddNothing(const Ref<Object>& column, std::string_view key) {
  nothing.Make<Label>(column)->SetKey(key);
}

void PartyNouryokuCheckWin::AddTraits(const CardCopy& card, const Gifts::value_type& gifts) {
  const Ref<Object> column = AddBlock(kTraits, card);
  // Returns before the shelf is made, so a card without gifts has the message alone in its block.
  if (gifts.empty()) return AddNothing(column, "TRAINING_PREP_NO_GIFTS");
  const Ref<Object> shelf = traits.Make(column);
  for (const auto& gift : gifts) Instantiate<MiniTokuseiButton>(shelf)->Init(gift.tokusei_id, &Node());
}

void PartyNouryokuCheckWin::AddSkills(const CardCopy& card) {
  const Ref<Object> column = AddBlock(kSkills, card);
  const auto levels =
      ShiboriInfo::GetSkillLevels(DataManager::character_card_table().GetInfo(card.card_id), card.level);
  // Needs no return, as the loop below does nothing for an empty list.
  if (levels.empty()) AddNothing(column, "TRAINING_PREP_NO_SKILLS");
  for (const auto& [id, level] : levels) {
    const Ref<Object> row = skill.Make(column);
    const auto& data = DataManager::training_skill_data_table().GetSkillinfoByLevelt(id, level);
    // The effects are fetched for the same skill and level as the text, since their values replace
    // the placeholders in the description.
    const auto effects = DataManager::training_skill_effect_table().GetSkillinfoByLevelt(id, level);
    row->Child("title")->Find<Label>()->SetText(Format("{0}  Lv.{1}", data.skill_name, level));
    row->Child("effect")->Find<Label>()->SetText(
        TrainingSkillEffectTable::GetValueReplacedDescription(data.description, effects, false));
  }
}

// The rates come from the card itself, so this page does not depend on the gifts passed in.
void PartyNouryokuCheckWin::AddBonuses(const CardCopy& card) {
  bonuses.Make<LessonBonuses>(AddBlock(kBonuses, card))->Show(card.commu_bonus_rates);
}

// Also bound as the template's "SelectTab" operation, so the number may come from a tab button as
// well as from InitIkusei. It goes through all the tabs, which switches the previous one off
// without having to remember it.
void PartyNouryokuCheckWin::SelectTab(int tab) {
  for (int i = 0; i < std::ssize(tabs); ++i) {
    tabs[i]->SetTab(i == tab);
    pages[i]->Node().SetActive(i == tab);
  }
}

}  // namespace velumen
