#pragma once

#include <string>
#include <vector>

#include "engine/objects/Callback.h"
#include "game/data/Ids.h"
#include "game/resources/sound/CommonSounds.h"

namespace velumen::Util {

/// The help topics that the program knows by itself. Ikusei is training.
enum class HelpType : int {
  Tutorial,
  Mission,
  MissionLeague,
  Story,
  PartyCard,
  PartyMini,
  Ikusei,
  IkuseiSetting,
  Event,
  Cook,
  EventTop,
  HomeLogin,  ///< the news pictures that the player has not seen yet
  Aprilfool2020,
  MagicalHouse,
  IndoorTraining,
  Aprilfool2021,
  IkuseiSkill,
  IkuseiHappening,
  IkuseiCommu,
  IkuseiCondition,
  IkuseiSee,
  IkuseiPart,
  IkuseiFriend,
  IkuseiPartBonus,
  IkuseiGuide,
  IkuseiGuideSetting,
  IkuseiGuideTips,
  IkuseiKobetsuEnd,
  Phonograph,
  StampRally,
  Aprilfool2022,
  ReprintEvent,
  BattleEventRoomSelect,
  BattleEvent,
  BattleEventCharaSelect,
  AprilFool2023,
  PartyCooking,
};

/// Shows the slides of a topic. Without `close_button_active` they must be read to the last. `end` runs when
/// they are closed, and also if there are none.
void OpenHelpWindow(HelpType type, Callback<> end = {}, bool close_button_active = true,
                    CommonSE click_slide_se = CommonSE::tap, CommonSE close_button_se = CommonSE::cancel);

/// The same for a topic of the `HelpWindowTable`. `only_help_kyousei`: the forced help of the first time,
/// which has fewer slides and is always read to the last.
void OpenHelpWindow(HelpWindowId id, Callback<> end = {}, bool close_button_active = true,
                    CommonSE click_slide_se = CommonSE::tap, CommonSE close_button_se = CommonSE::cancel,
                    bool only_help_kyousei = false);

/// The event that some topics speak of.
struct HelpEvent {
  EventId id = EventId::none;
  bool is_multiple_replay = false;
  MultipleReplayEventId replay_id = MultipleReplayEventId::none;
};

/// The names of the pictures, in their order.
std::vector<std::string> HelpSlides(HelpType type, const HelpEvent& event);
std::vector<std::string> HelpSlides(HelpWindowId id, bool only_help_kyousei);

}  // namespace velumen::Util
