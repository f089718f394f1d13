/*
 * Lists the growth steps of a card under three tabs and marks those reached since the player last
 * looked. OpenFor chooses the level to compare with and arranges for the present level to be saved
 * on closing. Init then turns the levels into marks, has AddRow build a row for each step, and
 * opens the first tab.
 */
#include "game/cards/detail/PartnerKyaraSeichoWin.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/lists/ScrollView.h"
#include "engine/text/Label.h"
#include "engine/values/Numbers.h"
#include "game/cards/rules/CardRules.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/player/cards/MyCardLastCheckLevel.h"
#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/data/tables/training/TrainingSkillTables.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/Tabs.h"
#include "game/ui/traits/MiniTokuseiButton.h"

namespace velumen {
namespace {

const Registered<PartnerKyaraSeichoWin> registered;

// The values are indices into the tabs, their lists and their news marks, so the order must match
// the template.
enum StepTab { kTraitSteps, kBonusSteps, kSkillSteps };

}  // namespace

void PartnerKyaraSeichoWin::OpenFor(const CardCopy& card, const Ref<Object>& parent, Callback<> seen) {
  const auto window = Instantiate<PartnerKyaraSeichoWin>(parent);
  // With both levels equal no step can be new. Nothing is saved on closing then, and `seen` is not
  // called.
  if (!CardRules::HasUnseenGrowth(card)) return window->Init(card.card_id, card.level, card.level);
  // The row id and level are copied, because the card reference may no longer be valid when the
  // window closes.
  window->OnDismiss.Add(window, [row_id = card.row_id, level = card.level, seen] {
    DataManager::my_card_last_check_level().Save(row_id, level);
    seen();
  });
  window->Init(card.card_id, DataManager::my_card_last_check_level().GetLastCheckLevel(card.row_id),
               card.level);
}

void PartnerKyaraSeichoWin::Init(CardId card_id, int bef_card_level, int card_level) {
  for (const auto& step : DataManager::card_grown_list_table().GetAllInfo(card_id)) {
    // With 15 seen and the card now at 20, a step at 15 is plainly unlocked, one at 18 is new and
    // one at 25 is locked.
    const bool is_unlock = card_level >= step.level, is_new = is_unlock && bef_card_level < step.level;
    const int tab = AddRow(step, is_unlock, is_new);
    if (is_new) new_img[tab]->SetActive(true);
  }
  // Comes after the rows, because OpenTab counts them to decide whether to show the empty notice.
  OpenTab(kTraitSteps);
  Present();
}

int PartnerKyaraSeichoWin::AddRow(const CardGrownListTable::Info& step, bool is_unlock, bool is_new) {
  // Any type other than the two named here is treated as a skill.
  const StepTab tab = step.type == CardGrownType::commu_characteristic ? kTraitSteps
                      : step.type == CardGrownType::commu_bairitsu     ? kBonusSteps
                                                                       : kSkillSteps;
  const Ref<Object> row = shosai_prefab.Make(content_list[tab]);
  const Ref<Image> icon = row->Child("head/icon")->Find<Image>();
  const Ref<Label> name = row->Child("head/stepName")->Find<Label>(),
                   text = row->Child("stepText")->Find<Label>();
  // For a bonus this is the amount added, for a skill the level it rises to.
  const int value = TruncateToInt(step.value);
  if (tab == kTraitSteps) {
    name->SetText(DataManager::characteristic_table().GetInfo(CharacteristicId{step.type_id}).name);
    ShowTraitIcon(icon, CharacteristicId{step.type_id});
  } else if (tab == kBonusSteps) {
    // Ids outside 1 to 5 fall back to 1. Parameter 3 takes its name from CARD_SORT_TYPE_8 and its
    // icon from lesson_3.
    const int parameter = step.type_id >= 1 && step.type_id <= 5 ? step.type_id : 1;
    name->SetText(Format("{0}\u3000+{1}", LocalizedGroup("CARD_SORT_TYPE_{0}", 5 + parameter), value));
    icon->SetSprite(Util::Named("lesson_", parameter));
  } else {
    const IkuSkillId id{step.type_id};
    const auto& skill = DataManager::training_skill_data_table().GetSkillinfoByLevelt(id, value);
    const auto effects = DataManager::training_skill_effect_table().GetSkillinfoByLevelt(id, value);
    name->SetText(Format("{0}  Lv.{1}", skill.skill_name, value));
    text->SetText(TrainingSkillEffectTable::GetValueReplacedDescription(skill.description, effects, false));
  }
  // Only skills have a description, so the text is hidden in the other rows.
  text->Node().SetActive(tab == kSkillSteps);
  row->Child("head/stepLevel")
      ->Find<Label>()
      ->SetText(Localized("HOME_GAME_PARTY_PARTNER_CARD_STUDY_RELEASE_LEVEL", step.level));
  // A new step is also unlocked, so it is excluded here and exactly one of the three marks shows.
  row->Child("head/unlocked")->SetActive(is_unlock && !is_new);
  row->Child("head/locked")->SetActive(!is_unlock);
  row->Child("head/new")->SetActive(is_new);
  row->Find<CanvasGroup>()->SetAlpha(is_unlock ? 1 : 0.6f);
  return tab;
}

void PartnerKyaraSeichoWin::OpenTab(int tab_num) {
  ChooseTab(tab_imgs, content_list, tab_num);
  no_steps->SetActive(content_list[tab_num]->ChildCount() == 0);
  // The tabs share one scroll view, so the offset left by the previous list is cleared.
  scroll_rect->SetOffset({});
}

}  // namespace velumen
