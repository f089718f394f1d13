#pragma once

#include "engine/text/InputField.h"
#include "game/ui/filters/FilterWindow.h"

namespace velumen {

/// The filter window of the held cards and of the held mini characters. It adds skills with a search word,
/// traits, favourites, the event's bonus, attributes or positions, and the sorts by a parameter.
/// game/cards/list/PartnerShiboriWin shows how to put one together.
class CollectionFilterWindow : public FilterWindow {
 public:
  void Build() override;

 protected:
  void ShowDraft() override;

  /// Between the `draft` and a `ShiboriInfo` or `MissionShibori`: all that both have.
  template <class Filter>
  void ReadFrom(const Filter& filter) {
    Alike(draft) = Alike(filter);
    draft.type_sort = static_cast<SortType>(filter.type_sort);
    if (draft.bonus_sort != SortBonus::none) draft.type_sort = SortType::none;
    std::ranges::copy(filter.kuni_shibori, draft.kuni_shibori.begin());
    std::ranges::copy(filter.chara_shibori, draft.kyara_shibori.begin());
  }
  template <class Filter>
  void WriteTo(Filter& filter) const {
    Alike(filter) = Alike(draft);
    filter.type_sort = static_cast<decltype(filter.type_sort)>(draft.type_sort);
    filter.skill_subete = draft.SkillSubete();
    std::copy_n(draft.kuni_shibori.begin(), filter.kuni_shibori.size(), filter.kuni_shibori.begin());
    std::copy_n(draft.kyara_shibori.begin(), filter.chara_shibori.size(), filter.chara_shibori.begin());
  }
  /// For `ResetSort`: that of the filter's view.
  template <class Filter>
  void TakeDefaultSort(Filter filter) {
    filter.SetDefaultValue(filter.actual_view);
    draft.jun_direction = filter.jun_direction;
    draft.TapSortType(static_cast<SortType>(filter.type_sort));
  }

  /// By `SortBonus`; the sum has a chip of its own.
  Links<QxTabButton> sort_bonus_tab{this, "bonus"};
  Link<QxTabButton> sort_total_tab{this, "totalBonus"};

 private:
  template <class Filter>
  static auto Alike(Filter& f) {
    return std::tie(f.jun_direction, f.bonus_sort, f.rarity_subete, f.rarity_shibori, f.kuni_subete,
                    f.favorite_shibori, f.tokkou_shibori, f.skill_shibori, f.free_word_shibori,
                    f.tokusei_subete, f.tokusei_type_subete, f.tokusei_shibori);
  }

  void OpenSkillWin() { OpenPanel(skill_win); }
  void SetFreewordText(const std::string& word);
  void OpenTokuseiWin(int type);
  void TapTokuseiTypeSubete() { Edit<&FilterDraft::TapTokuseiType>(openType); }

  /// Keys with "{0}": the names of the ten kinds of skill, and of the six colours of traits.
  Setting<std::string> skillNames{this, "skillNames"};
  Setting<std::string> traitNames{this, "traitNames"};

  OptionalLink<QxTabButton> attribute_subete{this, "everyAttribute"};
  OptionalLinks<QxTabButton> attribute_tab{this, "attribute"};
  OptionalLink<QxTabButton> position_subete{this, "everyPosition"};
  OptionalLinks<QxTabButton> position_tab{this, "position"};
  Links<QxTabButton> favorite_tab{this, "favorite"};
  Links<QxTabButton> tokkou_tab{this, "tokkou"};

  Link<QxTabButton> skill_subete{this, "everySkill"};
  Link<QxTabButton> skill_open_button{this, "skillButton"};
  Link<QxWindow> skill_win{this, "skill_win"};
  Links<QxTabButton> skill_tab{this, "skill"};
  Link<InputField> free_word_input_field{this, "freeWord"};

  Link<QxTabButton> tokusei_subete{this, "everyTrait"};
  Links<QxTabButton> tokusei_tab{this, "traitColor"};
  Links<QxTabButton> tokusei_shousai_tab{this, "singleTraits"};
  Link<QxWindow> tokusei_win{this, "tokusei_win"};
  Link<Label> tokuseiTypeText{this, "traitTitle/title"};
  Link<QxTabButton> tokusei_type_subete{this, "wholeColor"};
  Link<Object> tokuseiParent{this, "traits"};
  TemplateLink tokuseiPrefab{this, "traitCell"};
  /// The check marks of the open panel.
  std::map<CharacteristicId, Ref<Object>> tokuseiList;
  int openType = 0;

  using Self = CollectionFilterWindow;
  using Draft = FilterDraft;
  Operation sort_bonus{this, "TapSortBonus", &Self::Edit<&Draft::TapSortBonus, SortBonus>};
  Operation every_attribute{this, "TapAttributeSubete", &Self::Edit<&Draft::TapAttributeSubete>};
  Operation one_attribute{this, "TapAttribute", &Self::Edit<&Draft::TapAttribute, int>};
  Operation every_position{this, "TapPositionSubete", &Self::Edit<&Draft::TapPositionSubete>};
  Operation one_position{this, "TapPosition", &Self::Edit<&Draft::TapPosition, int>};
  Operation favorite{this, "TapFavorite", &Self::Edit<&Draft::TapFavorite, int>};
  Operation tokkou{this, "TapTokkou", &Self::Edit<&Draft::TapTokkou, int>};
  Operation every_skill{this, "TapSkillSubete", &Self::Edit<&Draft::TapSkillSubete>};
  Operation one_skill{this, "TapSkill", &Self::Edit<&Draft::TapSkill, int>};
  Operation open_skills{this, "OpenSkillWin", &Self::OpenSkillWin};
  Operation every_trait{this, "TapTokuseiSubete", &Self::Edit<&Draft::TapTokuseiSubete>};
  Operation one_color{this, "TapTokuseiType", &Self::Edit<&Draft::TapTokuseiType, int>};
  Operation open_color{this, "TapTokuseiTypeSubete", &Self::TapTokuseiTypeSubete};
  Operation open_traits{this, "OpenTokuseiWin", &Self::OpenTokuseiWin};
};

}  // namespace velumen
