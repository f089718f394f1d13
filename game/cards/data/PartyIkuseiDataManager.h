#pragma once

#include <array>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/objects/Callback.h"
#include "game/cards/data/IkuseiCardInfo.h"
#include "game/cards/rules/CardRules.h"
#include "game/data/PartyScreenManager.h"
#include "game/data/player/cards/MyCardParties.h"

namespace velumen {

class PartnerKyaraShosaiWin;

/// The server counts them from 1.
enum class IkuseiPartyNo : int { Party1, Party2, Party3, Party4, Party5 };
enum class GrowItemTab : int { Card, Item };

/// The working copy of the training (ikusei) parties and of all that is chosen for the next run, what the
/// card lists hold, and what is chosen in them for growth and farewell (wakare). `IkuData()` is the current
/// one.
///
/// Cards go by their row ids; -1 is an empty place, -2 a friend's card. Answers change the player's records,
/// not this copy. What a list holds depends on the view of `DataManager::shibori_info`.
class PartyIkuseiDataManager : public Living {
 public:
  using RowIds = MyCardParties::RowIds;
  static constexpr int kPartyCount = 5;

  // ---- Parties: PartyEditing.cpp ----

  IkuseiPartyNo openIkuseiPartyNo{};
  /// Where the next chosen card goes.
  PartnerNo editPartnerNo{};
  bool isOpenMultiWin = false;
  /// One scenario card and one support card serve all five parties.
  int scenarioCardRowId = 0;
  /// Looked at in the choice of the scenario card, and not confirmed yet; else 0.
  int dummyScenarioCardRowId = 0;
  std::map<IkuseiPartyNo, RowIds> partyRowIdListDic;
  std::map<IkuseiPartyNo, std::string> partyNameDic;
  bool useFriendCard = false;
  std::string useFriendId;
  /// The support card; never null.
  std::shared_ptr<CardCopy> friendCardInfo = std::make_shared<CardCopy>();
  std::array<ItemID, 3> useIkuseiItems{};
  ItemID useEventItem{};
  /// The chosen spot; -1 for none.
  int openResinId = 0;

  void InitPartyEditView();
  void InitTrainingPartyEditView();
  void InitPartyIchiran();
  void OpenScenarioSelectWindow();
  void OpenPartyEditWindow();

  /// Also sets the bans of `user_training_data`.
  void SetResinId(int resinId);
  static bool IsEventResin(int resinId);

  void SetIkuseiOpenNo(int openNo);
  /// Empty if the server has sent no such party.
  RowIds OpenParty() const;
  /// A card that stands elsewhere in that party, or is the support card, changes places.
  void SetPartyPartnerCard(IkuseiPartyNo partyNo, PartnerNo partnerNo, int rowId);
  void SetPartyPartnerCard(IkuseiPartyNo partyNo, RowIds rowIds);
  void ClearParty() { SetPartyPartnerCard(openIkuseiPartyNo, MyCardParties::Nobody()); }
  bool CanClearParty() const { return OpenParty() != MyCardParties::Nobody(); }
  /// `callback` comes also when the name is refused or cut, once the player has been told.
  void SetPartyName(const std::string& partyName, Callback<> callback);

  static bool IsTraining();
  static IkuseiPartyNo TrainingPartyNo();
  bool IsTrainingOpenParty() const { return IsTraining() && openIkuseiPartyNo == TrainingPartyNo(); }

  /// Takes it out of every party. With `swipeCard` the former one takes its place in the open party.
  void SetScenarioCard(int rowId, bool swipeCard);
  void SetDummyScenarioCard(int rowId) { dummyScenarioCardRowId = rowId; }
  /// -1 for a player without any card.
  static int GetFillEmptyScenarioCardRowId();
  /// It stands in another party than the open one.
  bool NeedCheckWindowSetScenarioCard(int setRowId) const;

  void SetFriendCard(int rowId);
  void SetFriendCard(const std::string& friendId);

  void SetItem(std::span<const ItemID> items);
  void SetEventItem(ItemID id);
  bool IsNeedMaskEventItem() const;
  /// Something is chosen that was for an event which has ended.
  bool CheckEventItemTime() const;

  void SetIsOpenMultiWin(bool isOpen) { isOpenMultiWin = isOpen; }
  void SetEditPartnerNo(PartnerNo partnerNo) { editPartnerNo = partnerNo; }
  void InitMultiWinSelectFrame();
  /// On to the next empty place.
  void UpdateMultiWinSelectFrame();
  void ChangeMultiWinSelectFrame(PartnerNo partnerNo);

  /// True if a place *is* empty.
  bool IsNoNullParty() const;
  bool FullCardPartyEdit() const;
  bool CannotStartParty() const;

  struct PartyChange {
    bool changed = false;
    bool scenarioChanged = false;
    std::vector<int> changedParties;
    MyCardParties parties;
  };
  PartyChange CheckPartyChange() const;
  /// False if there is nothing to tell the server; no callback comes then.
  bool CallPartyUpdateApi(Callback<> callback = {}, Callback<> failed = {}) const;
  /// The party update if one is due, then the start.
  void IkuStartApi(Callback<> apiCallback, Callback<> failed = {});

  /// Never null; for -2 the friend's card.
  std::shared_ptr<CardCopy> GetMyCardInfo(int rowId) const;
  Ref<PartnerKyaraShosaiWin> ShowShosai(int rowId, Callback<> updateCallback) const;

  // ---- Lists and marks: PartyCardLists.cpp ----

  std::vector<IkuseiCardInfo> GetDisplayPartyCard() const;
  IkuseiCardInfo ConversionPartyCardInfo(const CardCopy& card) const;
  IkuseiCardInfo ConversionMultiPartyCardInfo(const CardCopy& card, PartnerNo no) const;
  static bool IsShowLimitBreak(bool isEventCard, int limitBreakCount);

  bool IsTrainingPartyCard(int rowId) const;
  bool IsScenarioCard(int rowId) const;
  bool IsPartnerCard(IkuseiPartyNo partyNo, int rowId) const;
  bool IsPartyMember(int rowId) const;
  bool IsPartyMemberOnSingleSelectView(int rowId) const;
  /// Its place among the chosen cards, from 1.
  std::optional<int> GetMultiSelectState(int rowId) const;
  /// It can't be chosen now. Who lists cards asks here, and dims those that can't help (`IsMask`).
  bool GetIsUnTouchable(int rowId) const;
  bool IsMask(const IkuseiCardInfo& info) const;
  /// The voice player's card is marked only where that keeps it from being used up.
  static bool IsPhonograph(int rowId);
  /// -1 if no card can grow.
  static int GetTutorialHighRarityCardRowId();

  static void SaveShiboriInfo();
  static void ChangeSortDirection();
  static void DefaultShiboriInfo(KyaraViewMode view = KyaraViewMode::none);
  static std::string GetCharacterCount();
  /// There is more room to be bought.
  static bool MaxExpandCardCount();

  // ---- Formation, bans and event bonuses (tokkou): PartyCardRules.cpp ----

  struct AutoEditTerm {
    SortBonus param = SortBonus::none;
    bool isEventBonus = false;  ///< cards with one come first
  };
  void AutoEditParty(AutoEditTerm term);
  /// The rarest cards, for the very first run.
  void TutorialAutoHensei();

  /// It may not stand where it stands.
  bool IsBanCard(int rowId) const;
  /// It may not be the scenario card.
  bool NeedCheckWindowBanCard(int rowId) const;
  std::vector<std::string> GetBanCardNamesOpenParty() const;

  /// The cards of the open party and the support card; and the same behind the scenario card.
  MyCard::List Partners() const;
  MyCard::List Company() const;
  /// What the partners add to each lesson, in percent.
  std::array<int, 5> GetCurrentParamValue() const;

  static bool IsRovoraTypeEvent();
  /// `isAuto`: only of an event that has begun.
  static float GetTokkouValue(const CardCopy& card, bool isAuto);
  /// The largest bonuses count first, until the party's cap is reached.
  bool IsActiveEventEffect(int rowId) const;
  float GetRovoraTotalTokkouValue() const;

  int ResinTpCost() const;
  bool NotEnoughTp() const;
  /// Two of those that the previewed card could become.
  std::vector<MissionCharaId> GetTutorialScenarioMissionCharacters() const;

  // ---- Growth and farewell: PartySelections.cpp ----

  int growTargetCardRowId = 0;
  // All in the order in which they were chosen.
  std::vector<int> growCardRowIds;
  std::vector<std::pair<ItemID, int>> growItems;
  std::vector<int> wakareCardRowIds;
  GrownCardInfo grownCardInfo;
  GrowItemTab openGrowItemTab{};
  /// The target as it was when the choice of materials began.
  CardCopy beforeGrowCache;

  void InitPartyGrowView();
  void SetGrowTargetCard(int rowId);
  void InitPartyGrowItemSelectView();
  /// Chooses a material card, or takes it off.
  void UpdateSelectKyaraRowId(int rowId);
  /// After its details were open: takes it off if it is to be kept now.
  void CheckSelectCard(int rowId);
  void UpdateSelectGrowItem(ItemID id, int deltaCount);
  void UpdateSelectGrowItemMax(ItemID id);
  void ResetSelectGrowAllCard();
  void ResetSelectGrowAllItem();
  /// Makes the change. True if it lost a limit break that the chosen experience needs.
  bool CalcCurrentGrowInfoWithResetCheck(const std::function<void()>& calcFunc);
  /// Says so, and empties both choices.
  void OpenCancellWinByLimitBreakDegrease(Callback<> closeCallback);
  std::vector<ItemID> GetGrowItemList() const;

  struct ItemSelectState {
    int count = 0;
    int number = 0;  ///< among the chosen items, from 1
  };
  ItemSelectState GetItemSelectState(ItemID id) const;
  int itemSelectCount() const { return static_cast<int>(growItems.size() + growCardRowIds.size()); }
  bool IsPossibleGrow() const { return itemSelectCount() > 0; }
  bool IsEnoughGrowEn() const;

  void InitPartyWakare();
  void UpdateSelectWakareCard(int rowId);
  void ClearSelectWakareCard() { wakareCardRowIds.clear(); }
  void CheckSelectWakareCard(int rowId);
  CardRules::Sugar CalcSugarCount() const { return CardRules::SugarFor(wakareCardRowIds); }
  bool CanWakare() const { return !wakareCardRowIds.empty(); }

 private:
  bool IsOwnSupportCard(int rowId) const { return rowId >= 0 && rowId == friendCardInfo->row_id; }
  /// It is kept, or stands in a party.
  bool IsSpokenFor(int rowId) const;
  /// It would give the target levels or, once that has all, a limit break.
  bool HelpsToGrow(int rowId) const;
  void FillOpenParty(const MyCard::List& cards);
  MyCard::List CardsOfView() const;
  void CalcCurrentGrownCardInfo();
};

/// That of the screen that is open: `PartyScreenManager::Instance()->ikuData`.
PartyIkuseiDataManager& IkuData();

}  // namespace velumen
