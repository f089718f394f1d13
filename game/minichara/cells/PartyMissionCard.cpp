/*
 * Shows one mini character, looked up by row id, either as a lone card or as a slot of a party.
 * The card keeps the row id and the parent for its details, so that Redraw, which is also handed
 * to the details as their callback, can fetch the character anew. The slot keeps nothing and draws
 * what it is given.
 */
#include "game/minichara/cells/PartyMissionCard.h"

#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/filters/MissionShibori.h"
#include "game/minichara/detail/MiniKyaraShousai.h"

namespace velumen {
namespace {

const Registered<PartyMissionCard, PartyMiniBanner> registered;

}  // namespace

void PartyMissionCard::Init(int row, const Ref<Object>& details_parent) {
  row_id = row;
  shousai_parent = details_parent;
  Redraw();
}

void PartyMissionCard::Redraw() {
  const auto mini = DataManager::my_mini().GetCardInfo(row_id);
  icon->Show(*mini, {.value = DataManager::mission_shibori_info().ValueOfSort()});
  icon->tokkou->ShowInList(*mini);
}

void PartyMissionCard::LongClick() {
  if (!shousai_parent || row_id == kNoMini || TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission))
    return;
  DataManager::ShowMiniShousai(row_id, {this, &PartyMissionCard::Redraw}, shousai_parent);
}

void PartyMiniBanner::SetInfo(const MiniCopy& mini) {
  tap_obj->SetActive(mini.card_id == MissionCharaId::none);
  icon->Show(mini, {.lock_and_heart = false});
  icon->tokkou->Hide();
}

void PartyMiniBanner::Init(int row_id, bool show_tokkou, bool tokkou_counts) {
  const auto mini = DataManager::my_mini().GetCardInfo(row_id);
  SetInfo(*mini);
  // SetInfo has just hidden this mark, so it has to be shown afterwards.
  if (show_tokkou) icon->tokkou->ShowInParty(*mini, tokkou_counts);
}

}  // namespace velumen
