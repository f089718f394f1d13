#pragma once

#include <string>
#include <vector>

#include "game/training/model/Definitions.h"

namespace velumen::Ikusei {

/// With what its values hold, in their order.
enum class NoticeType : int {
  None = 0,                               ///< nothing happened; dropped when it is queued
  ParamAtCommu = 1,                       ///< all five changes: see `IkuseiUtil::GetParamUpInfo`
  ParamAtEpisode = 2,                     ///< parameter, before, after
  ParamAtSkill = 3,                       ///< the same
  ParamAtSpecial = 4,                     ///< the same
  ParamMultiple = 5,                      ///< as `ParamAtCommu`
  PartnerLoveValue = 6,                   ///< before, after, partner
  Condition = 7,                          ///< before, after, 1 to show it even if they are the same
  Stamina = 8,                            ///< before, after
  Characteristic = 9,                     ///< trait
  PartnerCondition = 10,                  ///< partner, condition
  CommuLevel = 11,                        ///< lesson, level
  ParamByDuplicationCharacteristic = 12,  ///< trait, parameter, before, after
  CommuBonus = 13,                        ///< bonus
  CommuResult = 14,                       ///< lesson, result, the flags of the partners who joined
  RecoverConditionEpisode = 15,
  CommuForceRestEpisode = 16,
  Text = 17,
  ClearMessage = 18,
  WaitTouch = 19,
  ItemDrop = 20,               ///< kind, how many of it there are now
  ShowNonPartyCharacter = 21,  ///< card
  HideNonPartyCharacter = 22,  ///< card
  ShowPartnerCharacter = 23,   ///< partner
  HidePartnerCharacter = 24,   ///< partner
  MoveLeftMainCharacter = 25,
  MoveCenterMainCharacter = 26,
  ShowMainCharacter = 27,
  CharaSpeak = 28,      ///< log icon; the line
  SpecialCommand = 29,  ///< whatever the place and its presenter agree on
  PlayVoice = 30,       ///< 1 for the main character or 2 and a partner; the voice
  ClearBottomArea = 31,
  WaitTouchOrTime = 32,  ///< seconds
  WaitPartResultShow = 33,
  DeleteCharacteristic = 34,  ///< trait
  Episode = 35,               ///< its id: one that the place plays, on black and without the header
};

/// One thing that the rules did, for the screen to show.
struct NoticeInfo {
  NoticeType type = NoticeType::None;
  int value1 = 0, value2 = 0, value3 = 0, value4 = 0, value5 = 0;
  std::string text1;
  bool isNeededComeback = false;  ///< if it was still waiting, a resumed run shows it

  /// Of numbers, ids and enums: `NoticeInfo::Of(NoticeType::CommuLevel, lesson, 2)`.
  template <class... Values>
  static NoticeInfo Of(NoticeType type, Values... values) {
    return {type, static_cast<int>(values)...};
  }
  static NoticeInfo Text(std::string text) { return {.type = NoticeType::Text, .text1 = std::move(text)}; }
  static NoticeInfo Love(PartnerType partner, int before, int after) {
    return Of(NoticeType::PartnerLoveValue, before, after, partner);
  }
  NoticeInfo With(std::string text) && {
    text1 = std::move(text);
    return std::move(*this);
  }

  friend bool operator==(const NoticeInfo&, const NoticeInfo&) = default;
};

/// In the order in which they are to be shown.
using Notices = std::vector<NoticeInfo>;

inline void Append(Notices& notices, const Notices& more) {
  notices.insert(notices.end(), more.begin(), more.end());
}

}  // namespace velumen::Ikusei
