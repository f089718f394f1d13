/*
 * Tells where each type of task is worked on, whether the way there is still locked, and leads the
 * player there. TaskController asks the first two questions to choose between button and mask.
 * TaskWindow calls GoToTaskDestination when the button is pressed and closes itself if the answer
 * is true. The three functions go by the same IraiType, so a change to one type may concern them
 * all.
 */
#include "game/daily/tasks/TaskDestinations.h"

#include <algorithm>

#include "game/core/tutorial/TutorialUtil.h"
#include "game/home/menu/MenuGameScreen.h"
#include "game/resources/scenes/LeadTo.h"

namespace velumen {
namespace {

constexpr GachaId kPointGacha{2};

// Both must hold: the main tutorial has ended and this particular one is no longer needed.
bool IsBehindUs(KobetsuType tutorial) {
  return TutorialUtil::TutorialEnd() && !TutorialUtil::NeedKobetsuTutorial(tutorial);
}

}  // namespace

bool HasTaskDestination(IraiType type) {
  using enum IraiType;
  // A type that is not listed here counts as having a destination, and the lock below leaves it
  // open by default. A new type therefore needs an entry here or a case in GoToTaskDestination.
  constexpr IraiType kNowhere[] = {none, login, user_rank, irai_all_clear, syougou, parent_task};
  return std::ranges::count(kNowhere, type) == 0;
}

bool IsTaskDestinationLocked(IraiType type) {
  switch (type) {
    case IraiType::training_play:
      return !TutorialUtil::TutorialEnd();
    case IraiType::card:
      return !IsBehindUs(KobetsuType::CardSeichou);
    case IraiType::mini_chara:
      return !IsBehindUs(KobetsuType::Mission);
    case IraiType::card_kyoka:
      return !IsBehindUs(KobetsuType::Ikusei);
    case IraiType::cooking:
    case IraiType::cooking_food:
      return !TutorialUtil::TutorialEnd() || !TutorialUtil::CanWizardsHouse();
    default:
      return false;
  }
}

bool GoToTaskDestination(const IraiTable::Info& task) {
  using enum IraiType;
  const bool may_fight = TutorialUtil::CanMission();
  switch (task.type) {
    case ikusei:
      // A value below 1 names no resin and opens the central training; a value of 7 opens training
      // for ResinId 7.
      task.value < 1 ? LeadTo::Training(KuniType::central) : LeadTo::Training({}, ResinId{task.value});
      return true;
    case ikusei_country:
      LeadTo::Training(KuniType{task.value});
      return true;
    case mini_chara_get:
    case chara:
    case sr_tokusei_white:
    case sr_tokusei_red:
    case sr_tokusei_green:
    case sr_tokusei_blue:
    case sr_tokusei_purple:
      LeadTo::Training();
      return true;
    case training_play:
    case training_win:
    case sage_class:
      // While the Mission tutorial is still needed, the player gets the list of missions instead
      // of the stage. A negative value is raised to stage 0. Without access to missions nothing is
      // opened, and the false result keeps the task window in place.
      if (may_fight)
        TutorialUtil::NeedKobetsuTutorial(KobetsuType::Mission)
            ? LeadTo::Missions()
            : LeadTo::Stage(MissionStageId{std::max(task.value, 0)});
      return may_fight;
    case mission_play:
      if (may_fight) LeadTo::Missions();
      return may_fight;
    case yakusai:
    case reprint_event_yakusai:
      if (may_fight) LeadTo::Disaster(task.value);
      return true;
    case story:
      LeadTo::Stories();
      return true;
    case card:
    case card_kyoka:
      if (!IsBehindUs(KobetsuType::Ikusei)) return false;
      LeadTo::CardGrowth();
      return true;
    case mini_chara:
      // Same test as in IsTaskDestinationLocked, made again at the press because the row chose its
      // button when it was created.
      if (!IsBehindUs(KobetsuType::Mission)) return false;
      LeadTo::Minis();
      return true;
    case friend_follow:
      MenuGameScreen::LeadToFriends();
      return true;
    case point_gacha:
      LeadTo::Draw(kPointGacha);
      return true;
    case transfer:
      LeadTo::Menu();
      return true;
    case affection_level_35:
    case cooking:
    case cooking_food:
      // affection_level_35 has no case in the lock, so for that type this is the check that holds
      // the player back.
      if (!TutorialUtil::CanWizardsHouse()) return false;
      LeadTo::Kitchen();
      return true;
    default:
      return true;
  }
}

}  // namespace velumen
