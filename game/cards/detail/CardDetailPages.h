/*
 * Declares the component that shows a card's details on tabbed pages. Its owner calls Show once
 * with the card; after that the two operations, changing the tab and switching the figures, are
 * driven from the screen. The links tie members to objects by name, so the names here and in the
 * template must change together.
 */
#pragma once

#include <array>
#include <string>

#include "engine/templates/Link.h"
#include "game/data/tables/cards/CharacterCardTable.h"

namespace velumen {

class Image;
class Label;
class QxTabButton;
struct CardCopy;

/// The four pages of a card's details: its figures, its character, its skills and its stories.
class CardDetailPages : public Component {
 public:
  /// A default card has no way to its next level. `show_story`: what the player has opened is ticked.
  void Show(const CardCopy& card, bool is_defaultcard, bool show_story, const Ref<Object>& popup_parent);

  /// A tutorial points at it.
  Link<Object> ChangeParamBonusButton{this, "changeParamBonus"};

 private:
  using Row = CharacterCardTable::Info;
  void ShowStatus(const CardCopy& card, const Row& row, bool is_defaultcard);
  void ShowTraits(const Row& row, int level, const Ref<Object>& popup_parent);
  void ShowProfile(const Row& row);
  void CreateSkill(const Row& row, int level);
  void ShowStories(const Row& row, bool show_story);
  void ShowEpisode(const Row& row, bool show_story);
  // Draws from the members below, so ShowStatus must have filled them.
  void ShowFigures();
  void ChangeParamBonus();
  void OpenTab(int tab_num);

  // Tabs and pages are matched by index, so both groups need the same order.
  Links<QxTabButton> tab_imgs{this, "tab"};
  Links<Object> tab_content{this, "page"};
  Link<Label> Lv_text{this, "level"}, Limit_text{this, "limit"}, next_level_text{this, "nextLevel"};
  Link<Image> exp_bar{this, "expBar/fill"};
  Link<Label> bonus_param_text{this, "figuresHeading/label"};
  // Their number decides how many figures are shown.
  Links<Label> card_param_text{this, "figure"};
  Link<Object> tokusei_parent{this, "traits"}, no_trait_text{this, "noTraits"};
  Link<Label> tall_text{this, "height"}, birth_text{this, "birthday"}, country_text{this, "country"};
  Link<Label> weapon_text{this, "tool"}, profile_text{this, "profile"};
  Link<Object> skill_content{this, "skills"}, no_skill_text{this, "noSkills"};
  TemplateLink skill_prefab{this, "skill"};
  Link<Label> cardStoryTitleText{this, "storyTitle"}, cardEpiTitleText{this, "episodeTitle"};
  Link<Object> storyNumTrans{this, "stories"}, cardEpisodeObj{this, "episode"},
      cardEpiNumCheck{this, "episodeRead"};
  TemplateLink storyNumPrefab{this, "storyNumber"};
  Operation open_tab{this, "OpenTab", &CardDetailPages::OpenTab};
  Operation change{this, "ChangeParamBonus", &CardDetailPages::ChangeParamBonus};

  // Copies of the card's figures, one entry for each label in card_param_text.
  std::vector<int> parameters, bonus_rates;
  // False at first, so the bonus rates are seen before the parameters.
  bool shows_parameters = false;
};

}  // namespace velumen
