/*
 * Decides which tutorial tips are due during a run and records that they were shown. Each tip has
 * a flag in storage, which IsDue combines with the player's need for this tutorial. Some tips also
 * wait for others: commu follows happening, condition follows the first three, and see follows
 * condition. The two NotYet methods handle the flags in kPages together, regardless of that order.
 */
#include "engine/values/Format.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/training/model/IkuseiDataManager.h"
#include "game/ui/tutorials/HelpWindow.h"

namespace velumen::Ikusei {

namespace {

/// The last two tips wait until the player has had so many turns.
constexpr int kTurnsBeforeLateTips = 5;

bool IsDue(bool was_shown) { return !was_shown && TutorialUtil::NeedKobetsuTutorial(KobetsuType::Ikusei); }

bool IsTimeForLateTips(const IkuseiDataStorage& run) {
  // The comparison is strict, so turn 6 of the first part is the earliest.
  return run.showKobetsuTutorialSkillTips && run.showKobetsuTutorialHappeningTips &&
         run.showKobetsuTutorialCommuTips && run.currentPartNo == 1 &&
         run.currentTurnNo > kTurnsBeforeLateTips;
}

/// Those that have a help page.
constexpr std::pair<bool IkuseiDataStorage::*, Util::HelpType> kPages[] = {
    {&IkuseiDataStorage::showKobetsuTutorialSkillTips, Util::HelpType::IkuseiSkill},
    {&IkuseiDataStorage::showKobetsuTutorialHappeningTips, Util::HelpType::IkuseiHappening},
    {&IkuseiDataStorage::showKobetsuTutorialCommuTips, Util::HelpType::IkuseiCommu},
    {&IkuseiDataStorage::showKobetsuTutorialConditionTips, Util::HelpType::IkuseiCondition},
    {&IkuseiDataStorage::showKobetsuTutorialSeeTips, Util::HelpType::IkuseiSee},
};

}  // namespace

bool IkuseiDataManager::CanShowKobetsuTutorialSkillTips() const {
  return IsDue(storage.showKobetsuTutorialSkillTips);
}

bool IkuseiDataManager::CanShowKobetsuTutorialHappeningTips() const {
  return IsDue(storage.showKobetsuTutorialHappeningTips);
}

bool IkuseiDataManager::CanShowKobetsuTutorialCommuTips() const {
  // The turn check keeps this tip out of the turn that showed the happening tip;
  // CompleteShowKobetsuTutorialHappeningTips stores that turn's number along with the flag.
  return IsDue(storage.showKobetsuTutorialCommuTips) && storage.showKobetsuTutorialHappeningTips &&
         CurrentTurnNo() != storage.showKobetsuTutorialHappeningTipsTurn;
}

bool IkuseiDataManager::CanShowKobetsuTutorialConditionTips() const {
  return IsDue(storage.showKobetsuTutorialConditionTips) && IsTimeForLateTips(storage);
}

bool IkuseiDataManager::CanShowKobetsuTutorialSeeTips() const {
  return IsDue(storage.showKobetsuTutorialSeeTips) && IsTimeForLateTips(storage) &&
         storage.showKobetsuTutorialConditionTips;
}

bool IkuseiDataManager::CanShowKobetsuTutorialTurnResultTips() const {
  // This flag has no entry in kPages, so CompleteNotYetShowTips leaves it as it is.
  return IsDue(storage.showKobetsuTutorialPartResultTips) && CurrentPartNo() == 1;
}

void IkuseiDataManager::CompleteShowKobetsuTutorialHappeningTips() {
  storage.showKobetsuTutorialHappeningTipsTurn = CurrentTurnNo();
  storage.showKobetsuTutorialHappeningTips = true;
}

std::vector<Util::HelpType> IkuseiDataManager::CanShowNotYetTips() const {
  std::vector<Util::HelpType> pages;
  for (const auto& [was_shown, page] : kPages) {
    // Looks at the flag alone and not at NeedKobetsuTutorial, so a player who needs no tutorial
    // still gets the unseen pages, in table order.
    if (!(storage.*was_shown)) pages.push_back(page);
  }
  return pages;
}

void IkuseiDataManager::CompleteNotYetShowTips() {
  for (const auto& [was_shown, page] : kPages) storage.*was_shown = true;
}

std::vector<std::string> IkuseiDataManager::GetTokusyuHintSlideNameList() const {
  std::vector<std::string> names;
  // Slides count from 1: a special_command_hint of 2 gives names ending in _1 and _2, and 0 gives
  // an empty list.
  for (int slide = 1; slide <= DataManager::resin_table().GetInfo(GetResinId()).special_command_hint; ++slide)
    names.push_back(Format("sphelp_{0}_{1}", GetSpecialCommandId(), slide));
  return names;
}

}  // namespace velumen::Ikusei
