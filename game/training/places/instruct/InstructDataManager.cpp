/*
 * Keeps the state and rules of the instruct book. Once a target form is set, its terms are read
 * and the parameters are rated against them, and ratings that reach a threshold bring ink. Write
 * and Delete each use up ink: one draws a rank by weight and then a needed trait of that rank, the
 * other removes a chosen trait. Target, ink and struck-out traits are saved, while the term lists
 * and ratings are worked out again from the target.
 */
#include "game/training/places/instruct/InstructDataManager.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/cards/CardGrownListTable.h"
#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/data/tables/missions/MissionTermsTables.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/Places.h"
#include "game/training/model/flow/Tuning.h"
#include "game/training/model/saving/IkuseiSaveData.h"

namespace velumen::Ikusei {

namespace {

const RegisterPlace<InstructDataManager> registered(SpecialCommandId::InstructBook);

bool Lists(const InstructDataManager::Traits& traits, CharacteristicId id) {
  return std::ranges::count(traits, id) > 0;
}

// True if a card the player owns gives the trait, either by its own table or through a growth row
// found for the card's present level.
bool CanBeGiven(CharacteristicId id) {
  return AnyWhere(DataManager::my_card().GetAll(), [id](const std::shared_ptr<CardCopy>& card) {
    const auto gives_when_grown = [id](const CardGrownListTable::Info& row) {
      return row.type == CardGrownType::commu_characteristic && row.type_id == ToInt(id);
    };
    return AnyWhere(DataManager::card_give_characteristic_table().GetInfo(card->card_id),
                    Is(&CardGiveCharacteristicTable::Info::tokusei_id, id)) ||
           AnyWhere(DataManager::card_grown_list_table().GetInfo(card->card_id, card->level),
                    gives_when_grown);
  });
}

}  // namespace

void InstructDataManager::BuildPlace() {
  // The condition bonuses are read from the highest rank down. Those not read stay 0: ranks 1 and
  // 2 for very good, rank 1 for good.
  ReadTuning(SpecialCommandId::InstructBook, inkRating, costStamina, distanceBelow, rankValue, weightsByRank,
             whenVeryGood[3], whenVeryGood[2], whenGood[3], whenGood[2], whenGood[1]);
  // Gives each threshold a flag; added ones are false, and flags already there are kept.
  isInkGetList.resize(kInks);
  if (!HasTarget()) return;
  ReadTerms();
  CalcHyouka();
}

void InstructDataManager::CarryPlaceFields(SavedFields& carry) {
  carry(targetMissionCharaId, &IkuseiSaveData::instruct_book_target_mission_chara_id);
  carry(inkCount, &IkuseiSaveData::instruct_book_ink_count);
  carry(deleteCharacteristicIdList, &IkuseiSaveData::instruct_delete_characteristic_id_list);
  carry(isInkGetList, &IkuseiSaveData::instruct_is_ink_get_list);
}

// ---- The target ----

std::vector<MissionCharaId> InstructDataManager::GetMissionIdList() const {
  std::vector<MissionCharaId> ids;
  for (const auto& form : DataManager::mission_character_table().GetCardDatabyCharaId(MainCharacterCharaId()))
    ids.push_back(form.id);
  return ids;
}

void InstructDataManager::SetTargetMissionChara(MissionCharaId id) {
  // A second target is refused and changes nothing. ReadTerms appends to its lists, so running it
  // for another form would mix the terms of both.
  if (HasTarget())
    return log::Error(
        Format("すでに覚醒後のキャラを設定しています。\nMissionCharaId:{0}", targetMissionCharaId));
  targetMissionCharaId = id;
  ReadTerms();
  CheckGetInk();
  TurnFlow(*this).Save();
}

void InstructDataManager::ReadTerms() {
  for (const auto& term :
       DataManager::mission_character_characteristic_terms_table().GetInfoList(targetMissionCharaId)) {
    // Terms with any other request value go into neither list, so HeldTraits puts such traits with
    // the rest.
    if (term.request == 1) requestCharacteristicIdList.push_back(term.characteristic_id);
    if (term.request == 0) noRequestCharacteristicIdList.push_back(term.characteristic_id);
  }
  // A needed trait of the event type can be written only if an owned card could give it; other
  // types need no card.
  writable = Where(requestCharacteristicIdList, [](CharacteristicId id) {
    return DataManager::characteristic_table().GetInfo(id).type != CharacteristicType::Event ||
           CanBeGiven(id);
  });
}

bool InstructDataManager::AchiveTargetMissionCharacter(int mini_chara_row_id) const {
  const auto woken = DataManager::my_mini().GetCardInfo(mini_chara_row_id);
  return HasTarget() && woken && woken->card_id == targetMissionCharaId;
}

// ---- Evaluation and ink ----

void InstructDataManager::CalcHyouka() {
  const auto& terms = DataManager::mission_character_terms_table().GetInfo(targetMissionCharaId);
  // Parameters for which the form has no terms keep the lowest rating.
  hyoukaList.fill(1);
  for (std::size_t i = 0; i < std::min({hyoukaList.size(), terms.p_min.size(), terms.p_max.size()}); ++i) {
    const int value = GetCurrentParam(IkuseiUtil::ParamTypeList[i]), distance = terms.p_min[i] - value;
    // The order matters: a maximum of 0 has to be caught first, or any positive value would count
    // as above it. With a minimum of 100 and distances 50, 30 and 10, a value of 95 rates 4, 80
    // rates 3, 60 rates 2 and 40 rates 1. Exactly 100 is not yet in range and rates 4. The
    // distances must fall from first to last for each step to be reachable.
    hyoukaList[i] = terms.p_max[i] == 0           ? kNotAskedFor
                    : value > terms.p_max[i]      ? kAboveRange
                    : distance < 0                ? kInRange
                    : distance < distanceBelow[2] ? 4
                    : distance < distanceBelow[1] ? 3
                    : distance < distanceBelow[0] ? 2
                                                  : 1;
  }
}

int InstructDataManager::GetHyoukaValue() const {
  int value = 0;
  // Above the range or not asked for counts 4, one less than in range. Ratings of 5, 6, 0 and 2
  // add up to 5 + 4 + 4 + 2 = 15.
  for (const int hyouka : hyoukaList) value += hyouka == kAboveRange || hyouka == kNotAskedFor ? 4 : hyouka;
  return value;
}

int InstructDataManager::GetHyoukaRank() const {
  // The top rank needs every parameter above its range; a single one that is not asked for rules
  // it out. Otherwise the sum decides, and reaching a threshold exactly gives the higher rank.
  if (std::ranges::count(hyoukaList, kAboveRange) == std::ssize(hyoukaList)) return 5;
  const int value = GetHyoukaValue();
  return value < rankValue[0] ? 1 : value < rankValue[1] ? 2 : value < rankValue[2] ? 3 : 4;
}

NoticeInfo InstructDataManager::CheckGetInk() {
  if (!HasTarget()) return {};
  CalcHyouka();
  int gained = 0;
  for (int ink = 0; ink < kInks; ++ink) {
    // Each threshold pays once in a run, even if the value drops and rises again. With thresholds
    // 10, 15, 20 and 25, a value of 16 brings two drops, and a later 21 brings one more.
    if (isInkGetList[ink] || GetHyoukaValue() < inkRating[ink]) continue;
    isInkGetList[ink] = true;
    ++gained;
  }
  inkCount += gained;
  return gained ? NoticeInfo::Text(Localized("IKUSEI_DATA_INSTRUCT_DATA_ADD_INK_TEXT", gained))
                : NoticeInfo();
}

Notices InstructDataManager::BeforeStep(ComebackTimingType step) {
  if (step == ComebackTimingType::OnEndTurn) return {CheckGetInk()};
  return {};
}

Notices InstructDataManager::ExecSpecialCommandProcessOnStartActionSelect() {
  // A struck-out trait that the run has gained again no longer counts as deleted.
  std::erase_if(deleteCharacteristicIdList, [this](CharacteristicId id) { return HasCharacteristic(id); });
  return {CheckGetInk()};
}

// ---- Writing and striking out ----

bool InstructDataManager::WasDeleted(CharacteristicId id) const {
  return Lists(deleteCharacteristicIdList, id);
}

// Needed and refused traits come in the order of the terms, the rest in the order in which the run
// holds them.
std::array<InstructDataManager::Traits, 3> InstructDataManager::HeldTraits() const {
  const auto is_held = [this](CharacteristicId id) { return HasCharacteristic(id); };
  const auto is_other = [this](CharacteristicId id) {
    return !Lists(requestCharacteristicIdList, id) && !Lists(noRequestCharacteristicIdList, id);
  };
  return {Where(requestCharacteristicIdList, is_held), Where(noRequestCharacteristicIdList, is_held),
          Where(storage.possessCharacteristicList, is_other)};
}

InstructDataManager::Traits InstructDataManager::WritableOfRank(int rank) const {
  return Where(writable, [rank](CharacteristicId id) {
    return DataManager::characteristic_table().GetInfo(id).rank == rank;
  });
}

// Index i stands for rank i + 1. A bonus may be negative, so 10 with -15 becomes 0 and not -5.
// Ranks without a writable trait get 0 as well, which keeps the lottery from choosing a rank that
// WriteSpecialCommand could not pick from.
InstructDataManager::RankWeights InstructDataManager::WriteWeights() const {
  RankWeights weights = weightsByRank[GetHyoukaRank() - 1];
  for (int i = 0; i < std::ssize(weights); ++i) {
    if (Condition() == ConditionType::VeryGood) weights[i] += whenVeryGood[i];
    if (Condition() == ConditionType::Good) weights[i] += whenGood[i];
    if (weights[i] < 0 || WritableOfRank(i + 1).empty()) weights[i] = 0;
  }
  return weights;
}

bool InstructDataManager::CanWriteCharacteristic() const {
  // All weights at 0 means that there is nothing to draw.
  return inkCount > 0 && CanPay(WriteCost()) && WriteWeights() != RankWeights{};
}

// Striking out asks for ink alone, as Delete pays neither stamina nor a turn.
bool InstructDataManager::CanDeleteCharacteristic() const {
  return inkCount > 0 && !storage.possessCharacteristicList.empty();
}

Display InstructDataManager::Write() {
  return TurnFlow(*this).Command(TurnFlow::Fires::Nothing, [this] { return WriteSpecialCommand(); });
}

Notices InstructDataManager::WriteSpecialCommand() {
  const std::optional<int> drawn = dice.Lottery(WriteWeights());
  // Leaves before anything is taken, so a draw without a result costs neither ink nor stamina.
  if (!drawn) return {};
  inkCount = std::max(inkCount - 1, 0);
  const CharacteristicId id = dice.Pick(WritableOfRank(*drawn + 1));
  // Written again, the trait is no longer a struck-out one.
  std::erase(deleteCharacteristicIdList, id);
  // The braces are evaluated from left to right: the cut-in is made first, then the trait is
  // added, and the cost is paid last.
  return {NoticeInfo::Of(NoticeType::SpecialCommand, kWriteCutIn, id), AddCharacteristic(id),
          Pay(WriteCost())};
}

Display InstructDataManager::Delete(CharacteristicId id) {
  return TurnFlow(*this).Command(TurnFlow::Fires::Nothing, [&]() -> Notices {
    inkCount = std::max(inkCount - 1, 0);
    // Each trait is listed once, however often it is struck out.
    if (!WasDeleted(id)) deleteCharacteristicIdList.push_back(id);
    return {NoticeInfo::Of(NoticeType::SpecialCommand, kDeleteCutIn, id), DeleteCharacteristic(id)};
  });
}

}  // namespace velumen::Ikusei
