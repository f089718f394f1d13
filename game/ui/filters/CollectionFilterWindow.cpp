/*
 * Extends the filter window with chips for skills, traits and sorting, a free word and a panel of
 * single traits. Build names the chips once, and ShowDraft sets every control from the draft, so a
 * change goes into the draft first and is then shown. OpenTokuseiWin fills the panel for one trait
 * type and keeps that type and the marks of its cells for later calls of ShowDraft.
 */
#include "game/ui/filters/CollectionFilterWindow.h"

#include "engine/draw/Image.h"
#include "engine/lists/ScrollView.h"
#include "engine/text/InputField.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

// A chip's place in the list is the index of its text in the group, so both must keep the same
// order.
void NameChips(const std::vector<Ref<QxTabButton>>& chips, std::string_view group_key) {
  for (int i = 0; const Ref<QxTabButton>& chip : chips) {
    chip->Node().FindBelow<Label>()->SetText(LocalizedGroup(group_key, i++));
  }
}

}  // namespace

void CollectionFilterWindow::Build() {
  FilterWindow::Build();
  NameChips(skill_tab, *skillNames);
  NameChips(tokusei_tab, *traitNames);
  for (int i = 0; const Ref<QxTabButton>& chip : tokusei_shousai_tab)
    chip->Node().FindBelow<Label>()->SetText(
        Localized("FILTER_PICK_TRAITS", LocalizedGroup(*traitNames, i++)));
  free_word_input_field->OnEndEdit.Add(this, &CollectionFilterWindow::SetFreewordText);
}

void CollectionFilterWindow::ShowDraft() {
  FilterWindow::ShowDraft();
  // The place of a chip is its SortBonus value, counted from 0; `all` has a chip of its own.
  for (int i = 0; const Ref<QxTabButton>& chip : sort_bonus_tab)
    chip->SetTab(SortBonus{i++} == draft.bonus_sort);
  sort_total_tab->SetTab(draft.bonus_sort == SortBonus::all);

  // This chip and the one for all positions may be absent; the others are used without a test.
  if (attribute_subete) attribute_subete->SetTab(draft.attribute_subete);
  ShowTicks(attribute_tab, draft.attribute_shibori);
  if (position_subete) position_subete->SetTab(draft.position_subete);
  ShowTicks(position_tab, draft.position_shibori);
  ShowTicks(favorite_tab, draft.favorite_shibori);
  ShowTicks(tokkou_tab, draft.tokkou_shibori);

  skill_subete->SetTab(draft.SkillSubete());
  skill_open_button->SetTab(!draft.SkillSubete());
  ShowTicks(skill_tab, draft.skill_shibori);
  free_word_input_field->SetText(draft.free_word_shibori);

  tokusei_subete->SetTab(draft.tokusei_subete);
  for (int type = 0; type < std::ssize(tokusei_tab); ++type) {
    // While all traits are chosen, only the chip for all is lit, not those of the types as well.
    tokusei_tab[type]->SetTab(draft.tokusei_type_subete[type] && !draft.tokusei_subete);
    tokusei_shousai_tab[type]->SetTab(draft.HasSingleTokusei(type));
  }
  tokusei_type_subete->SetTab(draft.tokusei_type_subete[openType]);
  // Marks exist only for the type whose panel was filled last; a trait that the draft doesn't list
  // counts as not chosen.
  for (const auto& [trait, mark] : tokuseiList) mark->SetActive(FindOr(draft.tokusei_shibori, trait));
}

void CollectionFilterWindow::SetFreewordText(const std::string& word) {
  draft.free_word_shibori = word;
  ShowDraft();
}

void CollectionFilterWindow::OpenTokuseiWin(int type) {
  openType = type;
  // The old marks belong to the cells destroyed next, so they are dropped before ShowDraft could
  // reach them.
  tokuseiList.clear();
  for (const Ref<Object>& cell : tokuseiParent->Children()) cell->Destroy();
  for (const CharacteristicId trait : draft.TokuseiOf(type)) {
    const Ref<Object> cell = tokuseiPrefab.Make(tokuseiParent);
    cell->name = Util::Named("trait", trait);
    cell->FindBelow<Label>()->SetText(DataManager::characteristic_table().GetInfo(trait).name);
    ShowPictureFromSheet(cell->Child("icon")->Find<Image>(), Util::characteristic_icon_sheet,
                         Util::Named(Util::characteristic_icon, trait));
    // Type and trait are captured by value, because the tap comes long after this loop.
    cell->Find<QxButton>()->OnClick.Add(this, [=, this] { Edit<&FilterDraft::TapTokusei>(type, trait); });
    tokuseiList[trait] = cell->Child("mark");
  }
  tokuseiTypeText->SetText(LocalizedGroup(*traitNames, type));
  OpenPanel(tokusei_win);
  // The panel is used for every type, so it would otherwise keep the scroll position of the last
  // one.
  tokuseiParent->FindAbove<ScrollView>()->SetOffset({});
}

}  // namespace velumen
