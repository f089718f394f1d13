#include "game/training/model/testing/HeadlessRun.h"

#include <algorithm>

#include "game/data/tables/Search.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/training/model/IkuseiUtil.h"

namespace velumen::Ikusei {

namespace {

using enum ComebackTimingType;
using enum IkuSkillTriggerTime;

/// The sample world numbers a part: this × its number + the place.
constexpr int kPartIdStep = 1100;
/// Careless enough to fail and get hurt now and then.
constexpr int kRestsAtMissChance = 40;
constexpr int kTurnsBetweenItems = 5;

/// The weakest parameter, unless partners make another lesson worth more.
ParamType BestLesson(const IkuseiDataManager& run) {
  constexpr int kWorthOfPartner = 40;
  return std::ranges::max(IkuseiUtil::ParamTypeList, {}, [&](ParamType type) {
    const auto joined =
        std::ranges::count_if(run.GetPartnerCharacterCommuJoinInfoDic(type).values_container(),
                              [](const auto& entry) { return entry.second.isJoin; });
    return joined * kWorthOfPartner - run.GetCurrentParam(type);
  });
}

/// One item every few turns, and a stamina item only when it is taken.
std::optional<int> ItemToUse(const IkuseiDataManager& run) {
  if (run.Stamina() >= IkuseiDataManager::MaxStamina) return std::nullopt;
  for (const auto& [key, item] : run.State().itemInfoDic) {
    const bool usable =
        item.State() == ItemStateType::UnUsed && item.data.type == ItemType::ikusei && !item.effects.empty();
    if (usable && run.GetCurrentTurnSerialNumber() >= key * kTurnsBetweenItems) return key;
  }
  return std::nullopt;
}

IkuGetCommandType::Status RewardOf(int number) {
  const std::string code = std::to_string(number / 4 % IkuseiDefine::ParamTypeNum + 1);
  constexpr std::string_view kKinds[] = {IkuGetCommandType::Parameter, IkuGetCommandType::Stamina,
                                         IkuGetCommandType::Condition, IkuGetCommandType::Characteristic};
  return {std::string(kKinds[number % 4]), code, "8"};
}

}  // namespace

IkuseiDataInitialValue SampleStart(SpecialCommandId place) {
  IkuseiDataInitialValue start{
      .resinId = FirstWhere(DataManager::resin_table().GetAllResinData(),
                            Is(&ResinTable::Info::special_command_id, place))
                     .id,
      .startPartId = IkuPartId{kPartIdStep + ToInt(place)},
      .cardId = CardId{14},
      .cardLevel = 52,
      .params = {42, 66, 42, 42, 42},
      .commuLevels = {1, 2, 1, 1, 1},
  };
  for (const int card : {94, 164, 184, 24, 54}) {
    ParamValue bonus{5, 5, 5, 5, 5};
    bonus.SetVal(ParamType{static_cast<int>(start.partners.size()) + 1}, 22);
    start.partners.push_back({CardId{card}, 50, bonus});
  }
  for (const ItemTable::Info& item : DataManager::item_table().GetItemsbyType(ItemType::ikusei))
    start.itemId.push_back(item.id);
  return start;
}

void HeadlessRun::Play() {
  ComebackTimingType step = run.IsComeback() ? run.ComebackTiming() : SaveAt(OnStartScenario);
  run.ClearRemainingNoticeList();
  step = PlayEpisodes(step);
  while (step != None) step = Step(step);
}

ComebackTimingType HeadlessRun::Step(ComebackTimingType step) {
  switch (step) {
    case OnStartScenario:
      return Show(Activate(before_scenario), OnStartPart);
    case OnStartPart:
      run.ReloadDropProb();
      run.RebuildTurnData();
      return Show(Activate(part_start), OnStartTurn);
    case OnStartTurn:
      return StartTurn();
    case OnStartBeforeFrameEpisode:
      run.GetCurrentFrameEpisode(IkuEpiFrame::before);
      return PlayEpisodes(SaveAt(OnEndBeforeFrameEpisode));
    case OnEndBeforeFrameEpisode:
      return SaveAt(OnStartActionSelect);
    case OnStartActionSelect: {
      const Notices notices = Activate(before_action);
      run.PlusItemProgressTurn();
      return Show(notices, OnTheWayActionSelect);
    }
    case OnTheWayActionSelect:
      return Act();
    case OnEndActionSelect:
      return EndAction();
    case OnStartAfterFrameEpisode:
      run.GetCurrentFrameEpisode(IkuEpiFrame::after);
      return PlayEpisodes(SaveAt(OnEndAfterFrameEpisode));
    case OnEndAfterFrameEpisode:
      return Show(Activate(after_atoepi), run.IsThereSubTurn() ? OnSubTurn : OnEndTurn);
    case OnSubTurn:
      run.SetInSubTurn(true);
      return Show(Activate(before_action), OnTheWayActionSelect);
    case OnEndTurn:
      return EndTurn();
    case OnEndPart:
      return Show(Activate(part_finish), run.IsLastPart() ? OnEndScenario : ShowPartResult);
    case OnEndScenario:
      return Show(Activate(after_scenario), CallPartResultAPIAndEndFinish);
    case ShowPartResult:
    case CallPartResultAPIAndEndFinish:
      run.UpdateCurrentMedalIdList();
      results.push_back(run.GetPartResultInfo());
      return step == ShowPartResult ? SaveAt(ShowPartSelect) : None;
    case ShowPartSelect:
      run.EnterNextPart(IkuPartId{ToInt(run.CurrentPartID()) + kPartIdStep});
      return OnStartPart;
    default:
      return None;
  }
}

ComebackTimingType HeadlessRun::StartTurn() {
  run.SetCurrentTiming(turn_start);
  run.Log().RemoveLogElapsedTurn();
  run.RecoverStaminaTurnStart();
  Notices notices = run.RecoverConditionTurnStart();
  Append(notices, run.ChangeConditionTurnStart());
  Append(notices, Activate(turn_start));
  run.LotteryPartnerCharacterJoin();
  return Show(notices, OnStartBeforeFrameEpisode);
}

ComebackTimingType HeadlessRun::Act() {
  if (const std::optional<int> key = ItemToUse(run)) return Show(run.UseItem(*key), OnTheWayActionSelect);

  const ParamType lesson = BestLesson(run);
  const bool rests = run.GetDisplayCommuMissProb(lesson) >= kRestsAtMissChance;
  Notices notices = Activate(before_action_report);
  if (const std::optional<Notices> own = special_command ? special_command() : std::nullopt) {
    Append(notices, *own);
  } else if (rests) {
    Append(notices, run.ExecRest());
  } else {
    Append(notices, run.IsForceRestExecCommu() ? run.ExecCommuForceRest() : run.ExecCommu(lesson));
  }
  return Show(notices, OnEndActionSelect);
}

ComebackTimingType HeadlessRun::EndAction() {
  Notices notices = Activate(after_action_report);
  if (run.InSubTurn()) {
    run.SetInSubTurn(false);
    return Show(notices, OnEndTurn);
  }
  const auto [drop, count] = run.LotteryItemDrop();
  if (drop != DropItemType::None) notices.push_back(NoticeInfo::Of(NoticeType::ItemDrop, drop, count));
  return Show(notices, OnStartAfterFrameEpisode);
}

ComebackTimingType HeadlessRun::EndTurn() {
  run.ClearCommuSerifData();
  const Notices notices = Activate(turn_finish);
  cut_ins += std::ssize(run.CheckSkillCutin());
  run.ResetActivatableSkill();
  if (run.CurrentTurnNo() >= run.GetTurnCount()) return Show(notices, OnEndPart);
  run.PlusTurn();
  return Show(notices, OnStartTurn);
}

ComebackTimingType HeadlessRun::PlayEpisodes(ComebackTimingType next) {
  for (const IkuEpiId id : run.GetElectionEpisodeList()) {
    if (run.CurrentEpisodeId() != id) {
      run.SetCurrentEpisodeId(id);
      run.AddCurrentEpisodeCommandIdList(0);
    }
    for (int command = run.GetCurrentEpisodeLastCommandId(); PlayEpisodeCommand(id, command); SaveAt(next)) {
      run.AddCurrentEpisodeCommandIdList(++command);
    }
    // The episode is over before this is saved: a run resumed here must not draw for the cold again.
    const NoticeInfo cold = run.LotteryEpisodeGetCold(id);
    run.ClearCurrentEpisodeData(id);
    run.ClearCurrentEpisodeState();
    Show({cold}, next);
  }
  return next;
}

/// Every episode is played as the same script: a question, then a reward. False at its end.
bool HeadlessRun::PlayEpisodeCommand(IkuEpiId id, int command) {
  const int number = std::abs(ToInt(id)) + run.GetCurrentTurnSerialNumber();
  if (command == 0) {
    run.AddEpisodeSelection(1, number % 2 + 1);
    run.AddCurrentEpisodeSelectionTextList(number % 2 ? "右邊" : "左邊");
  } else if (command == 1) {
    shown.push_back(run.AddEpisodeIkuGet(RewardOf(number)));
    run.AddCurrentEpisodeIkuGetNoticeList(shown.back());
  }
  return command == 0 || command == 1;
}

Notices HeadlessRun::Activate(IkuSkillTriggerTime timing) {
  run.SetCurrentTiming(timing);
  Notices notices = run.ActivateSkill();
  Append(notices, run.ActivateItem());
  return notices;
}

ComebackTimingType HeadlessRun::Show(const Notices& notices, ComebackTimingType next) {
  cut_ins += std::ssize(run.CheckSkillCutin());
  run.SetRemainingNotice(notices);
  for (save(next); run.RemainingNoticeNum() > 0; save(next)) shown.push_back(run.DequeueRemainigNotice());
  return next;
}

ComebackTimingType HeadlessRun::SaveAt(ComebackTimingType next) {
  save(next);
  return next;
}

}  // namespace velumen::Ikusei
