#pragma once

#include <array>
#include <string>
#include <utility>
#include <vector>

#include "engine/values/OrderedMap.h"
#include "game/training/model/NoticeInfo.h"
#include "game/training/model/ParamValue.h"
#include "game/training/model/Records.h"

namespace velumen::Ikusei {

/// The number of a question in an episode, and that of the answer, from 1.
using Selection = std::pair<int, int>;

/// All of a run that changes while it is played and that no table can tell: exactly what is saved. The order
/// of its maps and sets decides results, so it is saved too.
struct IkuseiDataStorage {
  // ---- Where the run stands ----
  ResinId resinId{};
  int currentTurnNo = 0;  ///< within the part, from 1
  IkuPartId currentPartID{};
  int currentPartNo = 0;
  IkuSkillTriggerTime currentTiming{};
  bool inSubTurn = false;
  bool placeHasLedIn = false;                ///< `BeforeStep` of the coming step is done
  bool jumpsToTurn = false;                  ///< the episode that plays ends in a new turn
  std::vector<int> elapsedTurnSerialNoList;  ///< of the turns entered, this one included

  // ---- Episodes ----
  OrderedMap<IkuEpiId, int> occurrenceEpiIdDic;          ///< how often each was chosen
  OrderedMap<int, std::vector<Selection>> selectionDic;  ///< by episode
  std::vector<IkuEpiId> electionEpisode;                 ///< chosen for this frame and not over yet
  IkuEpiId currentEpisodeId{};
  std::vector<Selection> currentEpisodeSelectList;
  std::vector<int> currentEpisodeCommandIdList;
  std::vector<std::string> currentEpisodeSelectedTextList;
  Notices currentEpisodeIkuGetNoticeList;
  OrderedMap<KeyActionType, int> actionNumDic;

  // ---- The main character ----
  CardId mainCharacterCardId{};
  int mainCharacterCardLeve = 0;
  ParamValue currentParam;
  OrderedMap<ParamType, OrderedMap<ParamUpType, std::vector<int>>> paramHistoryDic;  ///< of this part
  int stamina = 0;
  ConditionType condition = ConditionType::None;
  int conditionFixingTurnCount = 0;  ///< the turns that a good condition has lasted
  OrderedMap<ParamType, int> commuLevelDic;
  OrderedMap<ParamType, int> commuExpDic;
  std::vector<CharacteristicId> possessCharacteristicList;
  int characteristicScore = 0;
  std::vector<DropItemType> dropItemList;
  std::vector<MedalId> currentMedalIdList;

  // ---- Partners ----
  OrderedMap<PartnerType, CardId> partnerCharacterCardIDDic;
  OrderedMap<PartnerType, int> partnerCharacterCardLevelDic;
  OrderedMap<ParamType, OrderedMap<PartnerType, PartnerCommuJoinInfo>> partnerCharacterCommuJoinInfoDic;
  std::array<int, IkuseiDefine::PartnerCharacterTypeNum> partnerCharacterLoveValues{};
  OrderedMap<PartnerType, PartnerConditionType> partnerCharacterConditionDic;
  OrderedMap<PartnerType, int> partnerGetColdTurnDic;  ///< the serial of the turn in which the cold began

  // ---- Skills, by keys from 0 ----
  OrderedMap<int, SkillInfo> skillInfoDic;
  OrderedSet<int> checkedSkillIdxSet;         ///< drawn in this turn
  OrderedSet<int> activatableSkillKeySet;     ///< won their draw, and are in force
  OrderedSet<int> activatedSkillIdxSet;       ///< did something in this turn
  OrderedSet<int> activatingSkillIdxSet;      ///< their period is running
  OrderedSet<int> displayedSkillCutInIdxSet;  ///< had their cut-in in this period

  // ---- What skills ask about the last action, also several steps after it ----
  ParamType oldParamType = ParamType::None;  ///< the last lesson, unless it failed
  int partnerIndex = 0;                      ///< into a skill's lists by joined partners; -1 for none
  KeyActionType currentActionType = KeyActionType::None;

  // ---- Items, by keys from 1 ----
  OrderedMap<int, ItemInfo> itemInfoDic;
  OrderedSet<int> activatedItemIdxSet;  ///< fired since the last action menu

  Notices remainingNoticeList;  ///< not shown yet

  // ---- The tips of the first free run that were shown ----
  bool showKobetsuTutorialSkillTips = false;
  bool showKobetsuTutorialHappeningTips = false;
  int showKobetsuTutorialHappeningTipsTurn = 0;
  bool showKobetsuTutorialCommuTips = false;
  bool showKobetsuTutorialConditionTips = false;
  bool showKobetsuTutorialSeeTips = false;
  bool showKobetsuTutorialPartResultTips = false;

  int TurnSerialNumber() const { return TurnSerial(currentPartNo, currentTurnNo); }

  friend bool operator==(const IkuseiDataStorage&, const IkuseiDataStorage&) = default;
};

}  // namespace velumen::Ikusei
