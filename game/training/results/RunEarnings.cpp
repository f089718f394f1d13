/*
 * Draws the player's rank, the cards and the chests as they were before the run, then returns a
 * tween that plays the gains. Cards are copied at the start, and each step works out its total
 * from that copy and the share of the gain reached so far, so steps don't add up on one another.
 * The gauges count first, rank, main card and partners in turn, and the chests open last. The
 * cards and chests have to be made before the tween, which reads their lists.
 */
#include "game/training/results/RunEarnings.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/lists/ScrollView.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Template.h"
#include "engine/text/Label.h"
#include "game/cards/cells/PartnerKyaraImg.h"
#include "game/core/words/Texts.h"
#include "game/data/RewardInfo.h"
#include "game/data/player/cards/MyCardParties.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/cards/CardLevelTable.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/rewards/RankTable.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/results/CardExpGauge.h"
#include "game/training/results/ResultItem.h"

namespace velumen::Ikusei {
namespace {

const Registered<RunEarnings> registered;

// Seconds between the starts of two neighbouring chests; the slide of the shelf is timed by it
// too.
constexpr float kBoxesApart = 0.4f;

std::string StillNeeded(int exp) {
  return Localized("TRAINING_RESULTS_STILL_NEEDED", Util::Get3DigitSring(exp));
}

/// In double, since a float does not hold every total of experience.
int PartOf(int whole, float way) { return static_cast<int>(static_cast<double>(whole) * way); }

}  // namespace

void RunEarnings::GrowingCard::Begin() const {
  icon->Init(before.card_id, before.level, false, false, 0, false);
  gauge->Initialize(before);
}

// Takes the whole gain so far, not the part added since the last step. A card that has reached its
// highest level is left as it is.
void RunEarnings::GrowingCard::Show(int gained) const {
  if (gauge->IsRankMax()) return;
  gauge->UpdateExp(before.exp + gained);
  icon->UpdateExp(before.exp + gained, before.MaxLevel());
}

Tween RunEarnings::Show(const PartResultInfo::FinalInfo& info, const std::vector<DropItemType>& drops,
                        CharaId speaker) {
  const RankTable& ranks = DataManager::rank_table();
  const int rank_gain = info.next_exp - info.last_exp;
  rankUpSpeaker = speaker;
  // Set before the first ShowRank, which would otherwise take the starting rank for a new one,
  // flash the mark and use up the voice.
  shownRank = ranks.GetInfoByExp(info.last_exp).rank;
  userRankExp->SetText("＋" + Util::Get3DigitSring(rank_gain));
  ShowRank(info.last_exp);
  expRateBonus->Node().SetActive(info.bonus_exp_rate.has_value());
  if (info.bonus_exp_rate)
    expRateBonus->SetText(Localized("IKUSEI_VIEW_SCENARIO_RESULT_VIEW_EXP_BONUS_RATE", *info.bonus_exp_rate));

  const int main_row = DataManager::user_training_data().scenario_card_row_id;
  // The copy keeps the experience from before the run, which the count starts from whatever
  // happens to the stored card later.
  mainCard = {*DataManager::my_card().GetCardInfo(main_row), info.scenario_card_exp, mainCardIcon,
              mainCardExpGauge};
  mainCard.Begin();
  mainCardName->SetText(DataManager::character_card_table().GetInfo(mainCard.before.card_id).name);
  mainCardGetExp->SetText("+" + Util::Get3DigitSring(mainCard.gain));
  ShowMainCard(0);
  AddPartners(info);
  en->SetText("＋" + Util::Get3DigitSring(info.en_count));
  AddBoxes(info, drops);

  const Sequence sequence = Sequence(this).Wait(0.5f);
  // A player already at the highest rank has no gauge left to fill, so neither the count nor its
  // sound is added. The main card is treated the same way below.
  if (shownRank < ranks.GetMaxUserRank())
    AppendCount(sequence, {this, [this, from = info.last_exp, rank_gain](float way) {
                             ShowRank(from + PartOf(rank_gain, way));
                           }});
  if (!mainCardExpGauge->IsRankMax())
    AppendCount(sequence, {this, [this](float way) { ShowMainCard(PartOf(mainCard.gain, way)); }});
  if (!partnerCard.empty()) {
    // The partners share one count and grow side by side, each by its own gain. With a gain of
    // 930, halfway gives 465.
    AppendCount(sequence, {this, [this](float way) {
                             for (const GrowingCard& card : partnerCard) card.Show(PartOf(card.gain, way));
                           }});
  }
  AppendBoxes(sequence);
  return sequence;
}

void RunEarnings::AppendCount(const Sequence& sequence, Callback<float> step) {
  // Placed in the sequence ahead of the count, so the sound comes when this gauge starts and not
  // when the tween is built.
  sequence.Call({this, [] { IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameExpUp); }})
      .Append(Count(0, 1, 0.8f, std::move(step)).With(Ease::OutSine));
}

void RunEarnings::AppendBoxes(const Sequence& sequence) {
  constexpr int kInView = 5;
  const int count = static_cast<int>(boxes.size());
  const Sequence opening(this);
  // The chests go in at 0 and carry their own delays, so their animations overlap. The third one
  // gets a delay of 0.8 s and opens at 1.0 s, since particles add 0.2 s.
  for (int k = 0; k < count; ++k) opening.Insert(0, boxes[k]->StartAnimation(kBoxesApart * k, true));
  if (count > kInView) {
    // The shelf slides along, so that the chest that opens is in view.
    const Callback<float> slide{itemScroll, &ScrollView::SetHorizontalPosition};
    // With 8 chests the slide starts at 0.4 * 3 = 1.2 s and lasts 0.4 * 3 = 1.2 s. It ends at 2.4
    // s, before the last chest's delay of 2.8 s is over.
    opening.Insert(kBoxesApart * (kInView - 2),
                   Count(0, 1, kBoxesApart * (count - kInView), slide).With(Ease::Linear));
  }
  sequence.Append(opening).Then({this, [this] {
                                   for (const Ref<ResultItem>& box : boxes) {
                                     box->SetFinishedInfoAnimation();
                                     box->ActiveRaycast();
                                   }
                                 }});
}

void RunEarnings::ShowRank(int exp) {
  const RankTable& ranks = DataManager::rank_table();
  const RankTable::RankInfo& row = ranks.GetInfoByExp(exp);
  const bool is_highest = row.rank >= ranks.GetMaxUserRank();
  // Compares with the rank last shown and stores the new one in the same step, so a rank flashes
  // once although many steps of the count fall within it.
  if (row.rank > std::exchange(shownRank, row.rank)) {
    FlashMark(userRankUp);
    // The speaker is exchanged for none as he speaks, so a run that passes several ranks plays one
    // voice.
    if (rankUpSpeaker != CharaId::none)
      IkuseiSoundManager::PlayVoice(
          IkuseiSoundManager::GetRankUpSerif(std::exchange(rankUpSpeaker, CharaId::none)));
  }
  userRank->SetText(std::to_string(row.rank));
  // The highest rank has no next one to measure against, so its gauge is simply full and the text
  // for what remains is empty.
  userRankGauge->Child("fill")->Find<Image>()->SetFillAmount(is_highest ? 1
                                                                        : ranks.GetExpPercentual(exp, row));
  userRankMax->SetActive(is_highest);
  // Comes after the flash, so on reaching the highest rank the mark gives way to the sign for the
  // maximum.
  userRankUp->Node().SetActive(!is_highest);
  userRankExpRemaining->SetText(is_highest ? "" : StillNeeded(row.next_rank_exp_sum() - exp));
}

void RunEarnings::ShowMainCard(int gained) {
  mainCard.Show(gained);
  // Asked after the card has grown, since this very step may have taken it to its highest level,
  // where nothing remains to be shown.
  if (mainCardExpGauge->IsRankMax()) return mainCardExpRemaining->SetText("");
  const int total = mainCard.before.exp + gained;
  const int rarity = ToInt(DataManager::character_card_table().GetInfo(mainCard.before.card_id).rarity);
  mainCardExpRemaining->SetText(
      StillNeeded(DataManager::card_level_table().GetInfoByExp(total, rarity).next_lv_exp_sum - total));
}

void RunEarnings::AddPartners(const PartResultInfo::FinalInfo& info) {
  const auto add = [&](const CardCopy& card) {
    const std::size_t k = partnerCard.size();
    // Bonuses go by the order in which partners are added, not by their place in the party. If the
    // first place is empty, the card in the second takes bonus 0. A partner beyond the end of the
    // list gets none.
    const int bonus = k < info.partner_chara_exp_plus.size() ? info.partner_chara_exp_plus[k] : 0;
    const Ref<Object> made = partner.Make(partnerParent);
    partnerCard.push_back({card, info.partner_chara_exp + bonus, made->FindBelow<PartnerKyaraImg>(),
                           made->FindBelow<CardExpGauge>()});
    partnerCard.back().Begin();
  };
  const UserTrainingData& training = DataManager::user_training_data();
  for (const int row_id : DataManager::my_card_parties().GetCardInfo(training.party_id).cards_row_ids) {
    if (row_id != MyCardParties::kEmptyPlace) add(*DataManager::my_card().GetCardInfo(row_id));
  }
  // The support card comes after the party and so takes the next bonus in the list. With
  // support_isFriend set it gets neither a gauge nor experience.
  if (training.support_card && !training.support_isFriend) add(*training.support_card);
  // The common gain, without the bonuses that differ from card to card, or 0 when there is no
  // partner.
  partnerCardGetExp->SetText("+" + Util::Get3DigitSring(partnerCard.empty() ? 0 : info.partner_chara_exp));
}

void RunEarnings::AddBoxes(const PartResultInfo::FinalInfo& info, const std::vector<DropItemType>& drops) {
  const auto add = [this](bool is_rare, const RewardInfo& reward) {
    boxes.push_back(Instantiate<ResultItem>(&itemScroll->Content()));
    boxes.back()->Initialize(is_rare, reward);
  };
  // How many rewards have been handed out, normal at 0 and rare at 1. Drops of Normal, Rare,
  // Normal take the first normal reward, the first rare one and then the second normal one.
  std::size_t taken[2] = {};
  for (const DropItemType drop : drops) {
    const bool is_rare = drop == DropItemType::Rare;
    const std::vector<RewardInfo>& rewards = is_rare ? info.rare_items : info.normal_items;
    // The server may have given fewer than the run has found.
    if (taken[is_rare] < rewards.size()) add(is_rare, rewards[taken[is_rare]++]);
  }
  // Bonus items have no drop of their own, so they follow the others, in rare chests.
  for (const RewardInfo& reward : info.bonus_items) add(true, reward);
  noItemText->SetActive(boxes.empty());
}

}  // namespace velumen::Ikusei
