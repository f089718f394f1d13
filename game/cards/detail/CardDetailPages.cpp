/*
 * Fills the pages of a card's details from the card itself and the game's tables. Show writes all
 * pages at once and then opens the first, so changing tabs later only switches what is visible.
 * The figures are the exception: they are kept in members, because a button switches them between
 * start parameters and bonus rates after the card is no longer at hand. Stories and the episode
 * appear for any card, but their marks depend on show_story.
 */
#include "game/cards/detail/CardDetailPages.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/cards/rules/CardRules.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/Texts.h"
#include "game/data/Names.h"
#include "game/data/filters/ShiboriInfo.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/tables/cards/CardLevelTable.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/data/tables/stories/CharaScenarioTables.h"
#include "game/data/tables/training/CardEpisode.h"
#include "game/data/tables/training/TrainingSkillTables.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/Tabs.h"
#include "game/ui/traits/MiniTokuseiButton.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<CardDetailPages> registered;

/// What the titles of a card's stories have in common: all, or the first word.
std::string CommonTitle(const std::vector<CharaScenarioTable::Info>& stories) {
  if (stories.empty()) return Localized("CARD_DETAIL_NO_STORIES");
  const std::string& first = stories.front().sub_title;
  if (std::ranges::count(stories, first, &CharaScenarioTable::Info::sub_title) == std::ssize(stories))
    return first;
  // Cuts at the first plain or full-width space, whichever comes earlier: "Moon 1" and "Moon 2"
  // give "Moon". Without a space both searches give npos, and the whole title stays.
  return first.substr(0, std::min(first.find(' '), first.find("\u3000")));
}

}  // namespace

// Traits, skills and stories are added to their lists, which are not emptied first, so one
// instance is meant for one call.
void CardDetailPages::Show(const CardCopy& card, bool is_defaultcard, bool show_story,
                           const Ref<Object>& popup_parent) {
  const Row& row = DataManager::character_card_table().GetInfo(card.card_id);
  ShowStatus(card, row, is_defaultcard);
  ShowTraits(row, card.level, popup_parent);
  ShowProfile(row);
  CreateSkill(row, card.level);
  ShowStories(row, show_story);
  ShowEpisode(row, show_story);
  OpenTab(0);
}

void CardDetailPages::OpenTab(int tab_num) { ChooseTab(tab_imgs, tab_content, tab_num); }

void CardDetailPages::ShowStatus(const CardCopy& card, const Row& row, bool is_defaultcard) {
  const CardLevelTable& levels = DataManager::card_level_table();
  const int rarity = ToInt(row.rarity);
  // The table holds the sum of experience at which the next level is reached, not the step: a sum
  // of 1200 and 950 gained leaves 250. At the top level the table is not asked, as there is no
  // next level to look up.
  const int missing =
      card.level >= card.MaxLevel() ? 0 : levels.GetInfoByRank(card.level, rarity).next_lv_exp_sum - card.exp;
  Lv_text->SetText(Format("Lv. {0}/{1}", card.level, card.MaxLevel()));
  Limit_text->SetText(Format("{0}/{1}", card.limit_break_count, row.release));
  next_level_text->Node().SetActive(!is_defaultcard);
  next_level_text->SetText(missing < 1
                               ? "MAX"
                               : Localized("HOME_GAME_PARTY_PARTNER_CARD_STUDY_REMAIN_EXP_TO_NEXT_LEVEL",
                                           Util::Get3DigitSring(missing)));
  // A default card gets a full bar, whatever its experience, to go with its hidden text.
  exp_bar->SetFillAmount(is_defaultcard || missing == 0 ? 1 : levels.GetExpPercentual(card.exp, rarity));

  // Kept for ChangeParamBonus, which redraws without the card.
  parameters = CardRules::StartParameters(card);
  bonus_rates = card.commu_bonus_rates;
  ShowFigures();
}

void CardDetailPages::ShowFigures() {
  // The heading names the figures on view, while the button names the other kind that a press
  // would bring.
  bonus_param_text->SetKey(shows_parameters ? "HOME_GAME_PARTY_PARTNER_CARD_STUDY_ELEM"
                                            : "HOME_GAME_PARTY_PARTNER_CARD_STUDY_BONUS");
  ChangeParamBonusButton->FindBelow<Label>()->SetKey(
      shows_parameters ? "HOME_GAME_PARTY_PARTNER_CARD_STUDY_CHANGE_BONUS_BUTTON"
                       : "HOME_GAME_PARTY_PARTNER_CARD_STUDY_CHANGE_ELEM_BUTTON");
  const std::vector<int>& figures = shows_parameters ? parameters : bonus_rates;
  for (std::size_t i = 0; i < card_param_text.size(); ++i) {
    // A label without a figure of its own shows 0, so a short or empty list is harmless. Rates
    // carry a percent sign.
    card_param_text[i]->SetText(
        Format(shows_parameters ? "{0}" : "{0}%", i < figures.size() ? figures[i] : 0));
  }
}

void CardDetailPages::ChangeParamBonus() {
  const auto tutorial = MiniTutorialController::Instance();
  // Asked before the flip: the tutorial moves on with the press that leads from the bonus rates to
  // the parameters, not with the one that leads back.
  if (tutorial && !shows_parameters && TutorialUtil::NeedKobetsuTutorial(KobetsuType::PartySelectorCard))
    tutorial->SkipToNextPass();
  shows_parameters = !shows_parameters;
  ShowFigures();
}

void CardDetailPages::ShowTraits(const Row& row, int level, const Ref<Object>& popup_parent) {
  // A trait can come up more than once in the list. The set lets only its first appearance make a
  // button, and also tells afterwards whether there was any.
  OrderedSet<CharacteristicId> shown;
  for (const CharacteristicId trait : ShiboriInfo::GetTokuseiList(row, level)) {
    if (shown.insert(trait).second) Instantiate<MiniTokuseiButton>(tokusei_parent)->Init(trait, popup_parent);
  }
  no_trait_text->SetActive(shown.empty());
}

void CardDetailPages::ShowProfile(const Row& row) {
  const auto& chara = DataManager::chara_info_table().GetCharaInfo(row.chara_id);
  // An adult card takes the second height, which is a number, while the usual one is already text.
  tall_text->SetText(row.adult_flag ? std::to_string(chara.height2) : chara.heigth);
  birth_text->SetText(chara.birth_day);
  country_text->SetText(DataManager::GetCountryName(chara.kuni));
  weapon_text->SetText(chara.magic_material);
  profile_text->SetText(chara.profile);
}

// Lists the skills the card has at this level. The description holds placeholders that are filled
// from the effects of the same skill level, so both tables must be asked with the same id and
// level.
void CardDetailPages::CreateSkill(const Row& row, int level) {
  const auto skills = ShiboriInfo::GetSkillLevels(row, level);
  for (const auto& [id, skill_level] : skills) {
    const Ref<Object> cell = skill_prefab.Make(skill_content);
    // The names are paths inside the cell's template and must match it.
    const auto write = [&](const char* name, const std::string& text) {
      cell->Child(name)->Find<Label>()->SetText(text);
    };
    const auto& skill = DataManager::training_skill_data_table().GetSkillinfoByLevelt(id, skill_level);
    const auto effects = DataManager::training_skill_effect_table().GetSkillinfoByLevelt(id, skill_level);
    write("head/skillName", skill.skill_name);
    write("head/skillLevel", Format("Lv.{0}", skill_level));
    write("skillText",
          TrainingSkillEffectTable::GetValueReplacedDescription(skill.description, effects, false));
  }
  no_skill_text->SetActive(skills.empty());
}

// Makes a cell for each story, opened or not. Only the mark depends on the player's progress.
void CardDetailPages::ShowStories(const Row& row, bool show_story) {
  const auto stories = DataManager::chara_scenario_table().GetScenarioListByCardId(row.chara_id, row.id);
  cardStoryTitleText->SetText(CommonTitle(stories));
  for (const CharaScenarioTable::Info& story : stories) {
    const Ref<Object> cell = storyNumPrefab.Make(storyNumTrans);
    cell->FindBelow<Label>()->SetText(Localized("HOME_GAME_PARTY_PARTNER_CARD_STUDY_STORY_NUM", story.num));
    cell->Child("unlocked")
        ->SetActive(show_story && DataManager::scenario_select_info().CharaStoryIsUnlocked(story.id));
  }
}

void CardDetailPages::ShowEpisode(const Row& row, bool show_story) {
  const std::optional<CardEpisode> own = EpisodeOfCard(row.id, row.chara_id);
  cardEpisodeObj->SetActive(own.has_value());
  // Most of the block needs an episode, so a card without one ends here with the block hidden.
  if (!own) return;
  // The title may hold line breaks, which are taken out so that it runs on as one line.
  cardEpiTitleText->SetText(ReplaceAll(own->title, "\n", ""));
  cardEpiNumCheck->SetActive(show_story &&
                             DataManager::scenario_select_info().CheckResinEpiRead(ToInt(own->id)));
}

}  // namespace velumen
