/*
 * Runs a place where the main character and the partners can get lost and are searched for. A draw
 * at the start of the turn only notes who goes, in lostCharacterIdx; when the choice of action
 * opens, ApplyLostCharacterData moves that into isLostMainCharacter or lostPartnerCharacterList.
 * Lost partners stay out of lessons until Search brings them back. A search can instead give a
 * trait from a card left at home. Those who are found leave a bonus for later lessons, kept in
 * findBonusFlag and commuBonusUpElapsedTurnList.
 */
#include "game/training/places/sagasu/SagasuDataManager.h"

#include <algorithm>

#include "engine/values/Format.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/MyCardParties.h"
#include "game/data/player/training/PartResultInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/cards/CardGrownListTable.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiTrace.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/Places.h"
#include "game/training/model/flow/Tuning.h"
#include "game/training/model/saving/IkuseiSaveData.h"

namespace velumen::Ikusei {

namespace {

const RegisterPlace<SagasuDataManager> registered(SpecialCommandId::Sagasu);

// These two episodes belong to this place, which names their files itself and gives them no title
// cut-in.
constexpr IkuEpiId kLostEpisode{ToInt(UnusuallyEpiType::SagasuLostMainChara)};
constexpr IkuEpiId kFindEpisode{ToInt(UnusuallyEpiType::SagasuFindMainChara)};

// The player's cards that take no part in this run: not in the party, not the scenario card and
// not the support card.
MyCard::List CardsLeftAtHome() {
  const UserTrainingData& run = DataManager::user_training_data();
  MyCard::List cards = DataManager::my_card().GetAll();
  if (cards.empty()) return cards;
  const MyCardParties::RowIds party = DataManager::my_card_parties().GetCardInfo(run.party_id).cards_row_ids;
  std::erase_if(cards, [&](const std::shared_ptr<CardCopy>& card) {
    // A friend's support card takes nothing out of the list, even if its row id equals that of one
    // of the player's cards.
    const bool supports =
        run.support_card && !run.support_isFriend && run.support_card->row_id == card->row_id;
    return supports || card->row_id == run.scenario_card_row_id ||
           std::ranges::count(party, card->row_id) > 0;
  });
  return cards;
}

// Gathers what the card can give: first its own gifts, then the traits from its growth rows, in
// order of level. A trait found in both is listed twice.
std::vector<CharacteristicId> TraitsToGive(const CardCopy& card) {
  std::vector<CharacteristicId> traits;
  for (const auto& gift : DataManager::card_give_characteristic_table().GetInfo(card.card_id))
    traits.push_back(gift.tokusei_id);
  auto gained = DataManager::card_grown_list_table().GetInfo(card.card_id, card.level);
  // A stable sort keeps the table's order among rows of the same level.
  std::ranges::stable_sort(gained, {}, &CardGrownListTable::Info::level);
  for (const auto& row : gained) {
    if (row.type == CardGrownType::commu_characteristic) traits.push_back(CharacteristicId{row.type_id});
  }
  return traits;
}

}  // namespace

void SagasuDataManager::BuildPlace() {
  // The tuning is read by position, so this value needs a place even though nothing uses it.
  // Without it the fields after it would take the wrong numbers.
  int unused = 0;
  ReadTuning(SpecialCommandId::Sagasu, consumeTurn, consumeStamina, lostProbAtNormal, lostProbAtInjuryOrCold,
             lostLotteryRateAtNormal, lostLotteryRateAtInjuryOrCold, normalEffectProb, unused, returnProb,
             commuBonusUpTurnNum, commuBonusUpValue, partnerCharacterGivenLoveValue, givenParam);
  CheckTunedWeights("lostLotteryRateAtNormal", lostLotteryRateAtNormal);
  CheckTunedWeights("lostLotteryRateAtInjuryOrCold", lostLotteryRateAtInjuryOrCold);
  // Whoever is noted as lost must be a partner of this run. Others are dropped here, so that a
  // search cannot bring back someone who is not in it.
  const auto is_no_partner = [this](PartnerType slot) {
    return std::ranges::count(GetPartnerTypeList(), slot) == 0;
  };
  std::erase_if(lostPartnerCharacterList, is_no_partner);
  // The main character is let through first, because the test looks only among the partners'
  // slots.
  if (lostCharacterIdx != kMainCharacter && is_no_partner(PartnerType{lostCharacterIdx}))
    lostCharacterIdx = kNobody;
}

// These six fields are the state of the place that goes with the save. The tuned numbers are not
// among them, as BuildPlace reads them.
void SagasuDataManager::CarryPlaceFields(SavedFields& carry) {
  carry(lostCharacterIdx, &IkuseiSaveData::lost_character_idx);
  carry(isLostMainCharacter, &IkuseiSaveData::is_lost_main_character);
  carry(findBonusFlag, &IkuseiSaveData::find_bonus_flag);
  carry(lostPartnerCharacterList, &IkuseiSaveData::lost_partner_character_list);
  carry(commuBonusUpElapsedTurnList, &IkuseiSaveData::commu_bonus_up_elapsed_turn_list);
  carry(gatherBonusPartSet, &IkuseiSaveData::gatherBonusPartSet);
}

SpecialCommandInfo SagasuDataManager::GetSpecialCommandInfo() const {
  return {.gather_bonus_count = static_cast<int>(gatherBonusPartSet.size())};
}

// ---- Getting lost ----

bool SagasuDataManager::IsLost(PartnerType partner) const {
  return std::ranges::count(lostPartnerCharacterList, partner) > 0;
}

// A partner found in the last turn has a count of 0 here and goes to 1, so the turn of the search
// is not counted against the bonus.
void SagasuDataManager::ExecSpecialCommandProcessOnStartTurn() {
  LotteryLostCharacter();
  RestoreCommuBonus();
}

// Two draws decide: whether anyone gets lost at all, then which side, 0 for a partner and 1 for
// the main character. Injury and Cold have their own chance and weights.
void SagasuDataManager::LotteryLostCharacter() {
  const bool is_ill = Condition() == ConditionType::Injury || Condition() == ConditionType::Cold;
  if (!dice.Judge(is_ill ? lostProbAtInjuryOrCold : lostProbAtNormal)) return;
  const std::optional<int> side =
      dice.Lottery(is_ill ? lostLotteryRateAtInjuryOrCold : lostLotteryRateAtNormal);
  if (side == 1 && !isLostMainCharacter) lostCharacterIdx = kMainCharacter;
  // This also ends the draw when the lottery gives nothing, since an empty optional differs from
  // 0, and when side 1 finds the main character lost already.
  if (side != 0) return;
  std::vector<PartnerType> present = GetPartnerTypeList();
  // Partners who are lost already cannot be drawn again, which keeps each of them in the list
  // once. If none is left, nobody goes.
  std::erase_if(present, [this](PartnerType partner) { return IsLost(partner); });
  if (!present.empty()) lostCharacterIdx = ToInt(dice.Pick(present));
}

Notices SagasuDataManager::BeforeStep(ComebackTimingType step) {
  // A part counts for the gather bonus if nobody is lost when it ends. The set holds a part number
  // once, even if the step is run again.
  if (step == ComebackTimingType::OnEndPart && GetLostCount() == 0)
    gatherBonusPartSet.insert(CurrentPartNo());
  return step == ComebackTimingType::OnStartActionSelect ? ApplyLostCharacterData() : Notices();
}

Notices SagasuDataManager::ApplyLostCharacterData() {
  // Taking the value out clears it, so one draw is applied and told only once.
  const int lost = std::exchange(lostCharacterIdx, kNobody);
  if (lost == kNobody) return {};
  if (lost == kMainCharacter) {
    isLostMainCharacter = true;
    return {NoticeInfo::Of(NoticeType::Episode, kLostEpisode)};
  }
  lostPartnerCharacterList.push_back(PartnerType{lost});
  return {NoticeInfo::Of(NoticeType::SpecialCommand, kPartnerCharaLost, lost)};
}

// ---- Lessons ----

bool SagasuDataManager::IsForceOutCommuSpecialCommandData(PartnerType partner) const {
  // The partner just drawn is out as well, though not yet in the list: the draw comes before the
  // step that applies it.
  return IsLost(partner) || ToInt(partner) == lostCharacterIdx;
}

int SagasuDataManager::GetPartnerCharacterCommuBonus(ParamType type, PartnerType partner) const {
  // The factor is 1 for those without a bonus. Being in the map is what counts, whatever the
  // number of turns.
  const int factor = commuBonusUpElapsedTurnList.contains(partner) ? commuBonusUpValue : 1;
  return IkuseiDataManager::GetPartnerCharacterCommuBonus(type, partner) * factor;
}

void SagasuDataManager::RestoreCommuBonus() {
  // The map is emptied and filled again, so nothing is erased while it is walked. With
  // commuBonusUpTurnNum at 3, a partner found at 0 goes to 1, 2 and 3 on the next turns and is
  // dropped on the fourth, which makes three turns of bonus after the search.
  for (const auto& [partner, elapsed] : std::exchange(commuBonusUpElapsedTurnList, {})) {
    if (elapsed < commuBonusUpTurnNum) commuBonusUpElapsedTurnList[partner] = elapsed + 1;
  }
}

int SagasuDataManager::GetCommuGreatSuccessProb(ParamType type) {
  // Asking spends the flag: the first call after the main character is found gives 100, and the
  // next goes back to the usual chance.
  return std::exchange(findBonusFlag, false) ? 100 : IkuseiDataManager::GetCommuGreatSuccessProb(type);
}

// ---- The search ----

Display SagasuDataManager::Search() {
  return TurnFlow(*this).Command(IsConsumeTurn(), [this] {
    AddActionNum(KeyActionType::Special);
    // The stamina is taken first and whatever is found, so its notice leads the others.
    Notices notices = {ChangeStamina(-consumeStamina)};
    // One search can do both: bring back the main character and then deal with the partners. The
    // draw between the two effects is made only if a partner is lost.
    if (isLostMainCharacter) Append(notices, FindMainCharacter());
    if (!lostPartnerCharacterList.empty())
      Append(notices, dice.Judge(normalEffectProb) ? ExecNormalEffect() : ExecSpecialEffect());
    return notices;
  });
}

Notices SagasuDataManager::FindMainCharacter() {
  isLostMainCharacter = false;
  findBonusFlag = true;
  // The values must be taken before the raise, since the notice shows the step from these to the
  // new ones.
  const ParamValue before = GetCurrentParam();
  for (const ParamType type : IkuseiUtil::ParamTypeList) RaiseParam(type, givenParam);
  const int raised = IkuseiUtil::GetParamUpFlag({givenParam, givenParam, givenParam, givenParam, givenParam});
  return {NoticeInfo::Text(Localized("IKUSEI_DATA_SAGASU_FIND_MAIN_CHARA_TEXT", MainCharacterName())),
          {NoticeType::ShowMainCharacter},
          IkuseiUtil::GetParamUpInfo(before, GetCurrentParam(), raised),
          NoticeInfo::Of(NoticeType::Episode, kFindEpisode),
          {NoticeType::ShowMainCharacter}};
}

// Brings back one partner or more, and may drop an item. The list of the lost must not be empty,
// which Search sees to.
Notices SagasuDataManager::ExecNormalEffect() {
  std::vector<PartnerType> returning;
  for (const PartnerType partner : lostPartnerCharacterList) {
    // The first in the list returns without a draw, so a search of this kind does not end with
    // nobody. With three lost, two draws are made, for the second and the third.
    if (returning.empty() || dice.Judge(returnProb)) returning.push_back(partner);
  }
  // Returning is a separate loop because it erases from the list that the first one walks.
  for (const PartnerType partner : returning) {
    AddPartnerCharacterLoveValue(partner, partnerCharacterGivenLoveValue);
    // The count starts at 0 again, also for a partner whose earlier bonus is still running.
    commuBonusUpElapsedTurnList[partner] = 0;
    std::erase(lostPartnerCharacterList, partner);
  }
  Notices notices = {NoticeInfo::Of(NoticeType::SpecialCommand, kPartnerCharaFind,
                                    IkuseiUtil::ConvertPartnerFlagFromList(returning))};
  // Place 0 in the weights is the normal item and place 1 the rare one. If the lottery gives
  // nothing, there is no drop and no notice of one.
  if (const std::optional<int> drawn = dice.Lottery(std::array{DropProbN, DropProbR})) {
    const DropItemType drop = *drawn == 0 ? DropItemType::Normal : DropItemType::Rare;
    storage.dropItemList.push_back(drop);
    notices.push_back(NoticeInfo::Of(NoticeType::ItemDrop, drop, GetDropNum(drop)));
  }
  notices.push_back(NoticeInfo::Text(Localized("IKUSEI_DATA_SAGASU_NORMAL_EFFECT_TEXT")));
  return notices;
}

// Gives a trait from a card left at home. Nobody returns by this effect, so the lost partners wait
// for another search. Without such a card it turns into the normal effect.
Notices SagasuDataManager::ExecSpecialEffect() {
  const MyCard::List others = CardsLeftAtHome();
  if (others.empty()) return ExecNormalEffect();
  const std::shared_ptr<CardCopy> card = dice.Pick(others);

  // The traits are grouped by rank, because the lottery below takes them that way.
  TraitsByRank traits;
  for (const CharacteristicId trait : TraitsToGive(*card))
    traits[DataManager::characteristic_table().GetInfo(trait).rank].push_back(trait);
  if (traits.empty()) {
    IkuseiUtil::DisplayLogIfDebugOrEditor(
        Format("特殊効果が発動しましたが\ncard_give_characteristicが設定されていません\ncard_id : {0}",
               card->card_id),
        5);
    // The search ends without an effect here, but its stamina stays spent.
    return {};
  }
  const CharaId chara = DataManager::character_card_table().GetInfo(card->card_id).chara_id;
  // The steps are shown in this order and come in pairs: what moves left goes back to the center,
  // and the visiting card that is shown is hidden again. A braced list is evaluated from left to
  // right, so the trait is drawn and added in its place among them.
  return {{NoticeType::MoveLeftMainCharacter},
          NoticeInfo::Of(NoticeType::ShowNonPartyCharacter, card->card_id),
          NoticeInfo::Text(Localized("IKUSEI_DATA_SAGASU_SPECIAL_EFFECT_TEXT", GetCharacterName(chara))),
          {NoticeType::WaitTouch},
          NoticeInfo::Of(NoticeType::CharaSpeak, chara).With(GetCharacteristicGetText(chara)),
          AddCharacteristic(LotteryCharacteristicRankDic(traits)),
          {NoticeType::WaitTouch},
          NoticeInfo::Of(NoticeType::HideNonPartyCharacter, card->card_id),
          {NoticeType::MoveCenterMainCharacter}};
}

// ---- The two episodes ----

bool SagasuDataManager::IsShowEpisodeTitleCutIn(IkuEpiId id) const {
  return id != kLostEpisode && id != kFindEpisode && IkuseiDataManager::IsShowEpisodeTitleCutIn(id);
}

std::string SagasuDataManager::GetEpisodeFileName(IkuEpiId id) const {
  if (id != kLostEpisode && id != kFindEpisode) return IkuseiDataManager::GetEpisodeFileName(id);
  // For a character with id 12 who is an adult, the lost episode gives iku_lost_epi_12_1 and then
  // the suffix. A character who is not leaves out the _1.
  return Format("iku_{0}_epi_{1}{2}{3}", id == kLostEpisode ? "lost" : "back", ToInt(MainCharacterCharaId()),
                GetMainCharacterIsAdult() ? "_1" : "", IkuseiUtil::EpisodeFileSuffix);
}

std::vector<std::string> SagasuDataManager::GetAllEpisodeFileName() const {
  std::vector<std::string> names = IkuseiDataManager::GetAllEpisodeFileName();
  // Both are listed whether or not anyone gets lost, since that is only drawn during the run.
  for (const IkuEpiId id : {kLostEpisode, kFindEpisode}) names.push_back(GetEpisodeFileName(id));
  return names;
}

}  // namespace velumen::Ikusei
