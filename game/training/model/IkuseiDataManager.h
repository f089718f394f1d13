#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/objects/Callback.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/data/tables/cards/CardGiveCharacteristicTable.h"
#include "game/story/StoryInfo.h"
#include "game/training/model/IkuseiDataInitialValue.h"
#include "game/training/model/IkuseiDataStorage.h"
#include "game/training/model/RandomManager.h"
#include "game/training/model/RunLog.h"
#include "game/training/model/RunSettings.h"
#include "game/training/model/tables/CommuTables.h"
#include "game/training/model/tables/ConstantTables.h"
#include "game/training/model/tables/EpisodeTables.h"

namespace velumen {
enum class CharacteristicType : int;
enum class CommonBGM;
enum class KuniType : int;
struct PartResultInfo;
struct SpecialCommandInfo;
class Texture;
namespace Util {
enum class HelpType : int;
}
namespace ConditionCommandType {
struct Param;
}
namespace IkuConditionCommandType {
struct EpiRead;
struct Status;
}  // namespace IkuConditionCommandType
namespace IkuGetCommandType {
struct Status;
}
}  // namespace velumen

namespace velumen::Ikusei {

struct IkuseiSaveData;
class SavedFields;

/// What a tester can force. The rules obey whatever stands here, so only debug builds may set it.
struct DebugSwitches {
  bool SkipEpisode = false;
  bool AllPartnerJoin = false;
  bool SkillProbability100Percent = false;
  CommuResultType CommuResult = CommuResultType::None;
  ConditionType Condition = ConditionType::None;
  int EpisodeId = 0;
};

/// One training run: its state and the rules that all places share. It shows nothing: each step gives the
/// notices of what it did. A place derives from it and overrides what it does otherwise; every virtual has
/// the common rule as its default. Places.h makes one, docs/training.md tells the whole way.
///
/// Each section has its file in the folder `rules`.
class IkuseiDataManager : public Living {
 public:
  using JoinInfoDic = OrderedMap<PartnerType, PartnerCommuJoinInfo>;
  using Gifts = std::vector<CardGiveCharacteristicTable::Info>;
  using Episodes = std::vector<IkuEpiTable::Info>;

  virtual ~IkuseiDataManager();

  const IkuseiDataStorage& State() const { return storage; }
  RunLog& Log() { return run_log; }

  DebugSwitches debug;
  bool InEpisode = false;
  bool IsShowingTerminalArea = false;  ///< a place's own panel is open
  ParamType SelectedCommu = ParamType::Passion;

  // ======== Construction ========

  // Once, through `StartRun` or `ResumeRun`. A run whose building threw must be thrown away.
  void BuildNewRun(const IkuseiDataInitialValue& start, Dice& with);
  void BuildResumedRun(const IkuseiDataInitialValue& start, Dice& with, IkuseiDataStorage saved,
                       ComebackTimingType timing, const IkuseiSaveData* place_fields);

  bool IsComeback() const { return comebackTiming.has_value(); }
  ComebackTimingType ComebackTiming() const { return comebackTiming.value_or(ComebackTimingType::None); }

  /// A resume point: a run that is taken up goes on with the step `timing`. It goes to `save_sink`, or
  /// without one to `WriteSaveFiles`.
  void SaveData(ComebackTimingType timing);
  std::function<void(ComebackTimingType)> save_sink;
  /// The files follow on another thread; if they cannot be written, those of the last point stay and the
  /// game goes to the title.
  void WriteSaveFiles(ComebackTimingType timing);
  IkuseiSaveData MakeSaveData(ComebackTimingType timing) const;

 protected:
  /// Only sets members: what needs the run belongs into `BuildPlace`.
  IkuseiDataManager();
  /// Names the place's own fields of a saved run, for saving and for loading: see saving/IkuseiSaveData.h.
  virtual void CarryPlaceFields(SavedFields&) {}
  /// The last step of building, for new and resumed runs; the saved fields are loaded by then.
  virtual void BuildPlace() {}
  bool IsInitializingData() const { return isInitializingData; }

  IkuseiDataStorage storage;
  RandomManager dice;
  IkuConstant constants;
  SettingInfo setting;
  IkuseiSettingInfo ikuseiSetting;

 private:
  void AddPartner(const IkuseiDataInitialValue::Partner& partner);
  void FinishBuilding(const IkuseiDataInitialValue& start);
  void BuildPartnerLookups(const IkuseiDataInitialValue& start);
  void BuildEpisodePools();

  std::optional<ComebackTimingType> comebackTiming;
  ComebackTimingType resumePoint = ComebackTimingType::OnStartScenario;
  bool isInitializingData = true;
  RunLog run_log{storage};

  // ======== A place's part in the steps of a turn; flow/TurnFlow.cpp has their order ========

 protected:
  friend class TurnFlow;

  /// Once before each step from `OnStartScenario` to `OnEndScenario`, also if the run is left in between.
  /// What it tells is shown and saved by itself, before the step has done anything.
  virtual Notices BeforeStep(ComebackTimingType) { return {}; }
  /// After the changes of condition, before the turn's skills and items.
  virtual void ExecSpecialCommandProcessOnStartTurn() {}
  /// After the skills and items of `before_action`, and shown with them.
  virtual Notices ExecSpecialCommandProcessOnStartActionSelect() { return {}; }
  /// An action that takes the place of the player's choice, and of the skills and items round it.
  /// It calls `PlusItemProgressTurn` itself; the drop follows.
  virtual std::optional<Notices> ExecForcedAction() { return std::nullopt; }
  /// After each lesson, also one that failed, with all that is about to be shown.
  virtual void SaveNoticeAtCommuSuccess(const Notices&, const std::vector<SkillCutInInfo>&) {}
  /// When an episode is over.
  virtual NoticeInfo ExecSpecialCommandProcessOnEpisodeLast(IkuEpiId) { return {}; }

  // ======== Spot: where and with whom ========

 public:
  ResinId GetResinId() const { return storage.resinId; }
  std::string GetResinName() const;
  SpecialCommandId GetSpecialCommandId() const;
  KuniType GetKuniType() const;
  CommonBGM GetCountryBGMType() const;
  float GetShowTurnTitleDuration() const { return 1; }
  /// The score is above all that the player has had here.
  bool IsResinHighScore() const;
  bool IsFirstSpot() const;

  CardId MainCharacterCardId() const { return storage.mainCharacterCardId; }
  int MainCharacterCardLeve() const { return storage.mainCharacterCardLeve; }
  CharaId MainCharacterCharaId() const { return mainCharacter.charaId; }
  const std::string& MainCharacterName() const { return mainCharacter.name; }
  bool GetMainCharacterIsAdult() const { return mainCharacter.isAdult; }
  std::string GetMainCardName() const;
  static std::string GetCharacterName(CharaId id);

  // ======== Turns ========

  int CurrentTurnNo() const { return storage.currentTurnNo; }
  int CurrentPartNo() const { return storage.currentPartNo; }
  IkuPartId CurrentPartID() const { return storage.currentPartID; }
  int GetCurrentTurnSerialNumber() const { return storage.TurnSerialNumber(); }
  IkuSkillTriggerTime CurrentTiming() const { return storage.currentTiming; }
  void SetCurrentTiming(IkuSkillTriggerTime timing) { storage.currentTiming = timing; }
  bool InSubTurn() const { return storage.inSubTurn; }
  void SetInSubTurn(bool on) { storage.inSubTurn = on; }
  virtual int MaxPartNo() const { return 4; }
  bool IsLastPart() const { return CurrentPartNo() == MaxPartNo(); }

  /// Both enter a turn.
  void SetTurnNo(int no);
  void PlusTurn() { SetTurnNo(CurrentTurnNo() + 1); }
  /// Forgets the gains of the last part, and enters the first turn of this one.
  void EnterNextPart(IkuPartId id);
  void SetDebugStartTurnNo(int no) { storage.currentTurnNo = no; }
  void SetDebugStartPartNo(int no) { storage.currentPartNo = no; }

  void RebuildTurnData();
  /// An empty one if the part has no such turn.
  const Turn& GetCurrentTurn() const { return TurnAt(CurrentTurnNo()); }
  int GetTurnCount() const { return static_cast<int>(turns.size()); }
  /// This one included.
  int GetTurnRemainingNum() const { return GetTurnCount() - GetCurrentTurn().no + 1; }
  bool IsThereSubTurn() const { return !GetCurrentTurn().subTurnCommands.empty(); }
  std::vector<CommandType> GetCurrentTurnSucCommands() const { return GetCurrentTurn().subTurnCommands; }
  std::vector<std::string> GetCurrentPartBGNameList() const;
  std::string GetCurrentPartFirstBGName() const;
  /// The picture that stands now: that of the latest turn that has one.
  std::string GetLastBGName() const;

  PartResultInfo GetPartResultInfo() const;
  /// Names a step of the turn engine in the developers' log.
  void DebugLog(std::string_view methodName) const;

 protected:
  virtual SpecialCommandInfo GetSpecialCommandInfo() const;

  OrderedMap<int, Turn> turns;  ///< of this part

 private:
  const Turn& TurnAt(int no) const;

  // ======== Parameters ========

 public:
  const ParamValue& GetCurrentParam() const { return storage.currentParam; }
  int GetCurrentParam(ParamType type) const { return storage.currentParam.GetVal(type); }
  /// Of several, one by the dice.
  ParamType GetLowestParamType();
  /// That of the parameters, and that of the traits.
  std::pair<int, int> GetEachScore() const {
    return {GetCurrentParam().GetTotalVal(), storage.characteristicScore};
  }
  int GetTotalScore() const { return GetCurrentParam().GetTotalVal() + storage.characteristicScore; }
  void UpdateCurrentMedalIdList();
  std::vector<MedalId> CurrentMedalIdList() const { return storage.currentMedalIdList; }

 protected:
  /// The addition itself, which no place hears of. Both forms below end here.
  void AddCurrentParam(ParamType type, int plusValue, ParamUpType upType, bool isEffectedSkillAndItem);
  /// By the number that a table or a script gives.
  virtual void AddCurrentParam(int idx, int plusValue, ParamUpType upType, bool isEffectedSkillAndItem);
  virtual void AddCurrentParam(const ParamValue& gain, ParamUpType upType, bool isEffectedSkillAndItem);
  /// The gain of a place's command, with skills and items. Gives its notice.
  NoticeInfo RaiseParam(ParamType type, int by);
  void ClearParamHistoryDicValue();

  // ======== Health: stamina and condition ========

 public:
  static constexpr int MaxStamina = 100;

  virtual int Stamina() const { return storage.stamina; }
  virtual void SetStamina(int value);
  virtual ConditionType Condition() const { return storage.condition; }
  bool CanPay(const CommandCost& cost) const { return Stamina() >= cost.stamina; }
  /// `None` draws one.
  virtual void SetCondition(ConditionType condition);

  // At the start of a turn, in this order.
  void RecoverStaminaTurnStart();
  /// An injury or a cold may heal; else the partners' colds.
  Notices RecoverConditionTurnStart();
  /// A good condition may end.
  Notices ChangeConditionTurnStart();

 protected:
  virtual int GetChangeConditionProbTurnStart();
  /// Both make the change, and give its notice.
  NoticeInfo ChangeStamina(int by);
  NoticeInfo ChangeCondition(ConditionType to);
  NoticeInfo Pay(const CommandCost& cost) { return ChangeStamina(-cost.stamina); }

 private:
  Notices RecoverPartners();

  int StaminaRecoverNum = 0;
  int InjuryRecoverCoeff = 0;

  // ======== Commu: lessons ========

 public:
  /// A draw: ask once, before the lesson. If it holds, `ExecCommuForceRest` takes the lesson's place.
  virtual bool IsForceRestExecCommu();
  virtual Notices ExecCommuForceRest();
  virtual Notices ExecCommu(ParamType type);

  // These three draw for skills and use up items, so they are not for showing.
  virtual int GetCommuMissProb(ParamType type);
  virtual int GetCommuGreatSuccessProb(ParamType type);
  float GetConditionCoeffAtCommu(ConditionType condition);

  /// With the skills that are in force; it draws none.
  int GetDisplayCommuMissProb(ParamType type) const;
  int GetInjuryProb(ParamType type) const;
  /// Without partners, skills and luck.
  ParamValue GetShowCommuEffectParam(ParamType type) const;
  OrderedMap<ParamType, int> GetCommuLevelDicCopy() const;
  virtual NoticeInfo AddCommuExp(ParamType type);

  const std::string& GetCommuTitle(ParamType type) const { return GetCommuTableInfo(type).subject; }
  std::string GetCommuReport(ParamType type, CommuResultType result) const;
  /// The main character's line over the lessons in this turn, and only the first time its voice.
  std::pair<std::string, std::string> GetCommuSerif();
  void ClearCommuSerifData() { currentTurnCommuSerif.clear(); }

 protected:
  virtual Notices SuccessedCommu(ParamType type);
  virtual Notices FailedCommu(ParamType type);
  virtual int GetCorrectionCommuBigSuccess() const { return constants.Correction_CommuBigSuccess; }
  virtual void ChangeGreatSuccessBySkill(ParamType type, CommuResultType& result);
  /// Negative for a cost.
  virtual int GetConsumeStaminaAtCommuBaseValue(ParamType type) { return GetCommuTableInfo(type).stamina; }
  virtual ParamValue GetCommuEffectParam(ParamType type) const;
  /// The place's last word on a gain.
  virtual void ChangeCommuEffectBySpecialCommand(ParamValue& /*gain*/, ParamType) {}
  virtual NoticeInfo AddCharacteristicFromCommu(ParamType type, CommuResultType result);
  virtual int GetCommuLevel(ParamType type) const { return FindOr(storage.commuLevelDic, type, 1); }
  virtual int MaxCommuLevel() const { return 5; }

  const IkuCommuTable::Info& GetCommuTableInfo(ParamType type) const;
  float GetCommuLevelCoeff(ParamType type) const;
  NoticeInfo AddCommuLevel(ParamType type, int addValue);
  NoticeInfo ConsumeStaminaAtCommu(ParamType type);

 private:
  int GetBaseMissProb(ParamType type);
  float GetTurnNumCoeff() const;
  CommuResultType DrawCommuResult(ParamType type);
  NoticeInfo AddCommuEffectParam(ParamType type, CommuResultType result);

  OrderedMap<ParamType, IkuCommuTable::Info> commuTableInfoDic;
  std::string currentTurnCommuSerif;

  // ======== Partners ========

 public:
  static constexpr int partnerCharacterMaxLoveValue = 100;

  // Lists and maps go by slot.
  std::vector<PartnerType> GetPartnerTypeList() const;
  std::vector<CardId> GetPartnerCharacterCardIDList() const;
  const std::string& GetPartnerCharacterName(PartnerType partner) const { return partners.at(partner).name; }
  std::vector<std::string> GetPartnerCharacterNameList() const;
  CharaId GetPartnerCharacterCharaId(PartnerType partner) const { return partners.at(partner).charaId; }
  std::vector<CharaId> GetPartnerCharacterCharaIdList() const;
  OrderedMap<PartnerType, CharaId> GetPartnerCharacterCharaIdDic() const;
  bool GetPartnerCharacterIsAdult(PartnerType partner) const { return partners.at(partner).isAdult; }
  std::vector<bool> GetPartnerCharacterIsAdultList() const;
  OrderedMap<PartnerType, bool> GetPartnerCharacterIsAdultDic() const;
  /// The character's number, but the two who have a grown-up form have icons of their own for it.
  int GetLogIconIndexByPartner(PartnerType partner) const;
  static int GetCharacterIdByLogIconIndex(int index);

  int GetPartnerCharacterLoveValue(PartnerType partner) const;
  /// Of all five slots, also the empty ones.
  OrderedMap<PartnerType, int> GetPartnerCharacterLoveDic() const;

  OrderedMap<PartnerType, PartnerConditionType> GetPartnerCharacterConditionDic() const {
    return storage.partnerCharacterConditionDic;
  }
  PartnerConditionType GetPartnerCharacterCondition(PartnerType partner) const;
  void SetPartnerCharacterCondition(PartnerType partner, PartnerConditionType condition);
  bool HasPartnerCold(PartnerType partner) const;
  std::vector<bool> HasPartnerColdList() const;

  /// Draws who joins which lesson in this turn.
  void LotteryPartnerCharacterJoin();
  const JoinInfoDic& GetPartnerCharacterCommuJoinInfoDic(ParamType type) const;
  OrderedMap<PartnerType, std::pair<PartnerCommuJoinInfo, PartnerConditionType>> GetPartnerShowInfo(
      ParamType type) const;

 protected:
  virtual float ChangePartnerLoveCoeffAtCommuJoin(float coeff) { return coeff; }
  /// The place keeps this partner out of all lessons.
  virtual bool IsForceOutCommuSpecialCommandData(PartnerType) const { return false; }
  /// In percent: of one partner, and of all who join.
  virtual int GetPartnerCharacterCommuBonus(ParamType type, PartnerType partner) const;
  virtual int GetCommuBonus(ParamType type) const;

  void SetPartnerCharacterLoveValue(PartnerType partner, int value);
  void AddPartnerCharacterLoveValue(PartnerType partner, int value);
  int GetPartnerCharacterLoveTotalValue() const;
  float PartnerCharacterLoveCoeff(int love) const;
  PartnerCommuJoinInfo GetPartnerCharacterCommuJoinInfo(ParamType type, PartnerType partner) const;
  std::vector<PartnerType> GetJoinedPartners(ParamType type) const;
  /// Draws anew, with this chance.
  void ChangePartnerJoinProb(PartnerType partner, ParamType type, int joinProb, bool ignoreCold);
  void RemovePartnerJoin(PartnerType partner);

 private:
  struct Character {
    CharaId charaId{};
    std::string name;
    bool isAdult = false;
    ParamValue commuBonus;

    static Character Of(CardId card);
  };

  float LoveCoeffOf(PartnerType partner) const {
    return PartnerCharacterLoveCoeff(GetPartnerCharacterLoveValue(partner));
  }
  int DrawJoinProb(ParamType type, PartnerType partner);
  bool IsForceOutCommu(PartnerType partner) const;
  std::vector<PartnerType> GetPartnersIn(PartnerConditionType condition) const;
  std::vector<PartnerType> AddPartnerCharacterLoveValueAtCommu(ParamType type);
  NoticeInfo LotteryPartnercharacterCatchColdAtCommu();

  Character mainCharacter;
  OrderedMap<PartnerType, Character> partners;

  // ======== Traits ========

 public:
  std::vector<CharacteristicId> GetPossessCharacteristicIdList() const {
    return storage.possessCharacteristicList;
  }
  bool HasCharacteristic(CharacteristicId id) const;
  static std::string GetCharacteristicTitle(CharacteristicId id);
  static std::string GetCharacteristicDesc(CharacteristicId id);
  /// What each partner can give, and what a character says on giving.
  std::vector<Gifts> GetPartnerCharacteristicInfoList() const;
  static std::string GetCharacteristicGetText(CharaId id);

 protected:
  using TraitsByRank = OrderedMap<int, std::vector<CharacteristicId>>;

  /// What the partners offer now; by default `gifts`.
  virtual OrderedMap<PartnerType, Gifts> partnerCharacterCharacteristicDic() const { return gifts; }
  /// One of those who joined may give a trait.
  virtual Notices AddCharacteristicFromPartnerCharacterAtCommu(ParamType type);
  virtual void ChangeGetCharacteristicProbFromSpecialCommand(float& /*prob*/) {}

  /// One that is held already raises its parameter instead.
  NoticeInfo AddCharacteristic(CharacteristicId id);
  NoticeInfo DeleteCharacteristic(CharacteristicId id);
  /// Any that a partner offers and the run lacks: of at least this rank, or of one of these.
  NoticeInfo AddPartnerCharacteristic(int rank);
  NoticeInfo AddPartnerCharacteristic(const std::vector<int>& rankList);
  TraitsByRank GetPartnerCharacterCharacteristicRankDic() const;
  /// A rank by its weight, then any trait of it. `none` if there is nothing to draw.
  CharacteristicId LotteryCharacteristicRankDic(const TraitsByRank& traits);
  void RecalculateCharacteristicScore();

  OrderedMap<PartnerType, Gifts> gifts;

 private:
  float GetGiftProb(ParamType type, PartnerType partner, float probability);
  Notices GiveTrait(PartnerType partner, CharacteristicId id);
  NoticeInfo AddOfferedTrait(const std::function<bool(int rank)>& fits);
  NoticeInfo AddCharacteristicFromType(CharacteristicType type, std::optional<int> highest_rank = {});
  void AddCharacteristicScore(CharacteristicId id);
  bool HasAllOf(const CharacteristicBonus::Info& set) const;

  // ======== Voices ========

 public:
  /// The file to play for this card: another if the voice does not suit it, or its grown-up form.
  static std::string CheckSerifVoiceFileWithCard(CardId card, const std::string& voiceName);
  /// The voice to play instead, if this one does not suit the card.
  static std::optional<std::string> CheckBanVoice(CardId card, std::string_view voiceName);
  static std::string CheckAdultVoice(CharaId chara, const std::string& voiceName);

  // The lines of the main character, and that of a partner whose skill fires. Some are drawn.
  std::string GetTurnStartVoiceName();
  std::string GetCommuResultSerif(CommuResultType result);
  std::string GetInterruptionSerif() const;
  std::string GetSkillSerif(PartnerType partner) const;

 private:
  Dice voice_dice;  ///< apart from the rules', whose draws must not depend on what was heard

 public:
  // ======== Figures ========

  virtual bool CanShowMainCharacter() const { return true; }
  /// Both are empty if the tables have none.
  MotionInfo GetMainCharaMotionInfo() const;
  MotionInfo GetResultCutInMotion(CommuResultType result) const;
  /// The main card's, then the partners'.
  std::vector<std::string> GetAllLive2dFileName() const;
  /// For the camera that films the mini character.
  const std::shared_ptr<Texture>& MiniCharaTexture();

 private:
  std::shared_ptr<Texture> miniCharaTexture;

  // ======== Settings: sound, skipping and auto play ========

 public:
  // What is set by a function is also kept for the next run.
  const SettingInfo& GetSetting() const { return setting; }
  void SetSetting(const SettingInfo& to);
  const IkuseiSettingInfo& IkuseiSetting() const { return ikuseiSetting; }
  void SetIkuseiSetting(const IkuseiSettingInfo& to);
  bool IsSkip = false;
  bool IsAuto = false;
  void SetSkip(bool on);
  void SetAuto(bool on);

  bool IsSkipCharaScenario() const { return IsSkip && ikuseiSetting.isSkipCharaScenario; }
  bool IsSkipCardScenario() const { return IsSkip && ikuseiSetting.isSkipCardScenario; }
  bool IsSkipMainEpiScenario() const { return IsSkip && ikuseiSetting.isSkipMainEpiScenario; }
  bool IsSkipSubEpiScenario() const { return IsSkip && ikuseiSetting.isSkipSubEpiScenario; }
  /// Never one that the player has not read.
  bool IsSkipCurrentEpisode() const;

  bool IsScenarioAuto() const { return IsAuto && ikuseiSetting.isSettingScenarioAuto; }
  bool IsIkuseiAuto() const { return IsAuto && ikuseiSetting.isSettingIkuseiAuto; }
  bool IsPartResultAuto() const { return IsAuto && ikuseiSetting.isSettingPartResultAuto; }
  /// A question in an episode waits for the player.
  bool IsStopSelection() const { return !IsAuto || ikuseiSetting.isStopSelection; }
  virtual bool IsTextAuto() const;
  bool InProgressScenarioAuto() const { return InEpisode && IsScenarioAuto(); }
  bool InProgressIkuseiAuto() const { return !InEpisode && IsIkuseiAuto(); }
  /// Auto play takes this lesson, unless its chance to fail has reached that: then it rests.
  ParamType AutoSelectParmaType();
  int AutoRestProb() const {
    return IkuseiSettingInfo::RestPercentInAutoList.at(ikuseiSetting.restPercentIdx);
  }

  // ======== Disasters, which the server hides in some turns during an event ========

  /// The player has one at a time.
  static bool IsDisasterAppearing();
  bool CheckDisasterAppear() const;
  /// The player wants those of this rank let go at once.
  bool CheckDisasterStopByRank(int rank) const;
  /// Whether to remind him of that wish.
  bool IsShowDisasterCancelSetting() const;
  /// Meets the one of this turn. The record is empty if there is none.
  void CallDisasterAPI(Callback<const MissionSelectInfo::YakusaiInfo&> callback);
  static void CallDisasterStopAPI(Callback<> callback, Callback<> failed = {});

  // ======== Tips, each shown once in the first free run ========

  bool CanShowKobetsuTutorialSkillTips() const;
  bool CanShowKobetsuTutorialHappeningTips() const;
  bool CanShowKobetsuTutorialCommuTips() const;
  bool CanShowKobetsuTutorialConditionTips() const;
  bool CanShowKobetsuTutorialSeeTips() const;
  bool CanShowKobetsuTutorialTurnResultTips() const;
  void CompleteShowKobetsuTutorialSkillTips() { storage.showKobetsuTutorialSkillTips = true; }
  void CompleteShowKobetsuTutorialHappeningTips();
  void CompleteShowKobetsuTutorialCommuTips() { storage.showKobetsuTutorialCommuTips = true; }
  void CompleteShowKobetsuTutorialConditionTips() { storage.showKobetsuTutorialConditionTips = true; }
  void CompleteShowKobetsuTutorialSeeTips() { storage.showKobetsuTutorialSeeTips = true; }
  void CompleteShowKobetsuTutorialPartResultTips() { storage.showKobetsuTutorialPartResultTips = true; }
  /// Those whose moment never came, as help pages.
  std::vector<Util::HelpType> CanShowNotYetTips() const;
  void CompleteNotYetShowTips();

  /// Round a tip, for which the turn engine switches auto play off: afterwards it is as it was.
  void StartKobetsuTutorial() { tutorialStopAutoStatus = IsAuto; }
  void EndKobetsuTutorial() { IsAuto = tutorialStopAutoStatus; }

  /// The pictures that explain the place's own command.
  std::vector<std::string> GetTokusyuHintSlideNameList() const;

 private:
  bool tutorialStopAutoStatus = false;

  // ======== Skills ========

 public:
  /// Draws those of the current timing, and applies them.
  virtual Notices ActivateSkill();
  /// Of the active skills that have done something and were not shown yet.
  std::vector<SkillCutInInfo> CheckSkillCutin();
  /// At the end of a turn, after `CheckSkillCutin`.
  void ResetActivatableSkill();

 protected:
  using SkillEffect = TrainingSkillEffectTable::Info;

  /// How skills change a number while it is computed. Those with such an effect that were not drawn in this
  /// turn are drawn now, unless the type waits for its timing. `apply` then sees each such effect that is in
  /// force, and tells whether it did something.
  void ForEachSkillEffect(IkuEffectType type,
                          const std::function<bool(const SkillInfo&, const SkillEffect&)>& apply);
  /// The same for effects that always do something; with a lesson, only for skills whose partner joins it.
  void ApplySkillEffects(IkuEffectType type, std::optional<ParamType> joined,
                         const std::function<void(const SkillEffect&)>& apply);
  bool OwnerJoins(const SkillInfo& skill, ParamType type) const;
  virtual void ChangeEpisodeProbBySkill(int& charaProb, int& spotProb);

 private:
  void DrawSkills(const std::function<bool(const SkillInfo&)>& is_due);
  bool CheckSkillTermAndLottery(const SkillInfo& skill);
  std::optional<NoticeInfo> ApplyTimedEffect(const SkillEffect& effect);
  NoticeInfo AddParamBySkill(const SkillEffect& effect);

  // ======== Terms: what skills, episodes and scripts ask of the run ========

  bool IsMatch(IkuKeyParamType kind, int paramCode, int minVal, int maxVal) const;
  bool CheckSkillTerm(const TrainingSkillTermsTable::Info& term, PartnerType partner);
  bool CheckKey(IkuKeyGroupId group) const;
  bool CheckKeyRow(const IkuKeyTable::Info& key) const;

  // ======== Items ========

 public:
  std::vector<ItemInfo> GetItemInfoList() const;
  std::vector<ItemStateType> GetItemStateList() const;
  int GetUnUseItemNum() const;
  bool IsItemUseAvailable() const;
  /// It does not ask whether the item was used before: the item window does.
  Notices UseItem(int key);
  /// Draws the effects in use that wait for the current timing, and applies them.
  Notices ActivateItem();
  /// Once a turn, at the action menu.
  void PlusItemProgressTurn();

  /// A row of id 0 without one.
  static ItemTable::Info EventItemInfo();
  bool IsUsedEventItem() const;

 protected:
  using ItemAction = std::function<void(float value)>;

  /// How items change a number while it is computed: `action` gets the value of each effect in use that wins
  /// its draw.
  void CheckAndFireItemEffect(ItemEffectType type, const ItemAction& action);
  /// For the items that a place holds itself: it calls `fire` for each effect that wins. Where values are
  /// summed, `fire` does that.
  virtual void CheckAndFireSpecialCommandItemEffect(ItemEffectType, const ItemAction& /*fire*/) {}
  virtual Notices SpecialCommandActivateItem() { return {}; }
  virtual void PlusSpecialCommandItemProgressTurn() {}
  virtual void ChangeSubEpiProbByItem(int& charaProb, int& spotProb);

  /// Applies an effect that acts at once; nothing for any other.
  Notices ActivateItem(const ItemEffectTable::Info& effect, int itemDicKey, bool addActivatedItemIdxSet);
  /// Block and unblock what is not used yet: of one item by its key, or of all with an id.
  void SetCannotUseItemState(int key);
  void SetCannotUseItemState(ItemID id);
  void SetUnUseItemState(int key);
  void SetUnUseItemState(ItemID id);

  // ======== Rest, and drops ========

 public:
  virtual Notices ExecRest();

  /// At the start of a part: the server can change the chances.
  void ReloadDropProb();
  /// What dropped, and how many of that kind there are now.
  std::pair<DropItemType, int> LotteryItemDrop();
  virtual int DropNumN() const;
  virtual int DropNumR() const;
  int GetDropNum(DropItemType type) const;
  virtual int GetAPISendDropNum(DropItemType type) const { return GetDropNum(type); }
  virtual std::vector<DropItemType> GetDropItemShownScenarioResult() const { return storage.dropItemList; }

 protected:
  static constexpr int kUsualRestChance = -1;
  virtual NoticeInfo ProcessRest(int greatSuccessProb);
  virtual bool JudgeDropR() { return dice.Judge(DropProbR); }
  virtual bool JudgeDropN() { return dice.Judge(DropProbN); }
  /// Counts an action, which skills and episodes ask about.
  void AddActionNum(KeyActionType type);

  int DropProbN = 0;
  int DropProbR = 0;

  // ======== Kakusei: the mini character that the run will wake ========

 public:
  /// What the run lacks most for a form.
  struct KakuseiHint {
    MissionCharaId id{};
    ParamType param = ParamType::None;
    CharacteristicId characteristic = CharacteristicId::none;
  };

  /// The form that fits best, of several one by the dice. `none` if the character has none yet.
  MissionCharaId GetCurrentKakuseiId();
  /// For the five that fit best.
  std::vector<KakuseiHint> GetKakuseiHintInfo() const;
  std::vector<std::string> GetAllKakuseiFileName() const;

  virtual float CalcKakuseiScore(MissionCharaId id) const;
  float CalcKakuseiParamScore(MissionCharaId id) const;
  float CalcKakuseiCharacteristicScore(MissionCharaId id) const;
  ParamType GetKakuseiHintParamType(MissionCharaId id) const;
  virtual CharacteristicId GetKakuseiHintCharacteristicId(MissionCharaId id) const;

 private:
  std::vector<std::pair<float, MissionCharaId>> RankForms() const;

  // ======== Episodes ========

 public:
  enum class SubEpiType { None, Chara, Spot };
  struct EpisodeTitle {
    EpisodeType type{};
    std::string label;  ///< of its kind
    std::string name;   ///< of the character, if it is one of theirs
    std::string title;
  };

  /// Chooses and counts those that play now: all main ones that are due, or else perhaps one sub-episode.
  virtual std::vector<IkuEpiId> GetCurrentFrameEpisode(IkuEpiFrame frame);
  std::vector<IkuEpiId> GetElectionEpisodeList() const { return storage.electionEpisode; }
  void ClearElectionEpisode() { storage.electionEpisode.clear(); }
  bool IsSubEpi(IkuEpiId id) const;
  EpisodeTitle GetEpisodeInfo(IkuEpiId id) const;
  virtual bool IsShowEpisodeTitleCutIn(IkuEpiId id) const;
  static constexpr IkuEpiId GetIkuKegadeyasumiEpisodeId() {
    return IkuEpiId{ToInt(UnusuallyEpiType::Kegadeyasumi)};
  }
  static constexpr IkuEpiId GetIkuRercoveryEpisodeId() {
    return IkuEpiId{ToInt(UnusuallyEpiType::RecoveryInjury)};
  }

  // The one that plays, with all that a resumed run needs to come to the same line.
  IkuEpiId CurrentEpisodeId() const { return storage.currentEpisodeId; }
  void SetCurrentEpisodeId(IkuEpiId id);
  void AddCurrentEpisodeCommandIdList(int id) { storage.currentEpisodeCommandIdList.push_back(id); }
  std::vector<int> GetCurrentEpisodeCommandIdQueue() const { return storage.currentEpisodeCommandIdList; }
  /// -1 before the first.
  int GetCurrentEpisodeLastCommandId() const;
  void AddCurrentEpisodeSelectionTextList(std::string text);
  std::vector<std::string> GetCurrentEpisodeSelectionTextList() const {
    return storage.currentEpisodeSelectedTextList;
  }
  void AddCurrentEpisodeIkuGetNoticeList(NoticeInfo notice);
  Notices GetCurrentEpisodeIkuGetNoticeQueue() const { return storage.currentEpisodeIkuGetNoticeList; }
  NoticeInfo LotteryEpisodeGetCold(IkuEpiId id);
  void ClearCurrentEpisodeData(IkuEpiId id);
  void ClearCurrentEpisodeState();

  // What its script asks of the run. A branch gives the next command; none leaves the script on its way.
  void AddEpisodeSelection(int selectionId, int selectionNo);
  std::optional<StoryCommandId> GetEpisodeNextFunctionIdCondition(
      const CommandInfo& next, const ConditionCommandType::Param& command) const;
  StoryCommandId GetEpisodeNextFunctionIdIkuCondition(const CommandInfo& next,
                                                      const IkuConditionCommandType::EpiRead& command) const;
  StoryCommandId GetEpisodeNextFunctionIdIkuCondition(const CommandInfo& next,
                                                      const IkuConditionCommandType::Status& command) const;
  NoticeInfo AddEpisodeIkuGet(const IkuGetCommandType::Status& command);

 protected:
  virtual int CharaSubEpiProb() const { return charaSubEpiProb; }
  virtual int SpotSubEpiProb() const { return spotSubEpiProb; }
  /// Whether scripts may set the condition.
  virtual bool CanChangeIkuGetCondition() const { return true; }
  /// Those that could play in that turn and frame.
  Episodes GetSubEpi(int serial, IkuEpiFrame frame, SubEpiType type) const;

  EpisodeType currentEpisodeType{};
  bool hasReadCurrentEpi = false;  ///< before this run

 private:
  Episodes SearchEpisode(const Episodes& pool, bool isMainEpi, int serial, IkuEpiFrame frame) const;
  std::vector<IkuEpiId> ChooseEpisodes(IkuEpiFrame frame);
  std::optional<IkuEpiId> LotterySubEpi(int serial, IkuEpiFrame frame);

  Episodes resinMainEpi, scenarioMainEpi, resinSubEpi, scenarioSubEpi;
  int charaSubEpiProb = 0;
  int spotSubEpiProb = 0;
  bool isMatchCharacterAndSpotCountry = false;

  // ======== Episode files: the only section that loads ========

 public:
  /// The callback gets none if the script is missing or damaged: skip that episode.
  virtual void GetStoryInfo(IkuEpiId id, Callback<std::optional<StoryInfo>> callback);
  virtual std::vector<std::string> GetAllEpisodeFileName() const;
  void LoadEpisodeResource(const StoryInfo& story, Callback<> onFinish);
  /// Only what that had to load.
  void UnLoadEpisodeResource();

 protected:
  virtual std::string GetEpisodeFileName(IkuEpiId id) const;

 private:
  std::vector<std::string> loadObjectNameList, loadSpriteNameList;

  // ======== Notices that wait to be shown ========

 public:
  /// A line that a place adds below the notice of a gain.
  struct MessageLine {
    std::string text;
    std::string color;
    bool startNewLine = false;
  };

  /// Appends those that tell something.
  void SetRemainingNotice(const Notices& notices);
  /// An empty one if none waits.
  NoticeInfo DequeueRemainigNotice();
  void ClearRemainingNoticeList() { storage.remainingNoticeList.clear(); }
  int RemainingNoticeNum() const { return static_cast<int>(storage.remainingNoticeList.size()); }
  int RemainingComebackNoticeNum() const;

  virtual std::vector<MessageLine> SpecialCommandParamByEpisodeMessage() { return {}; }
  virtual std::vector<MessageLine> SpecialCommandParamBySkillMessage() { return {}; }
  virtual std::vector<MessageLine> SpecialCommandParamByDuplicationCharacteristicMessage() { return {}; }
};

}  // namespace velumen::Ikusei
