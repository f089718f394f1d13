/*
 * Keeps the traits that the run holds and the score they bring, and draws further ones from
 * partners or from the trait table. The draws choose in different ways but end in
 * AddCharacteristic, which either adds a new trait or turns one already held into a parameter
 * gain, and returns the notice for it. The score in storage has to follow the list of held traits:
 * adding raises it by what the trait brings, deleting counts it anew. An id that names no trait
 * comes back as an empty notice.
 */
#include <algorithm>

#include "engine/values/Numbers.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/data/tables/characters/CharacterVoiceTable.h"
#include "game/training/model/IkuseiDataManager.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/model/IkuseiTrace.h"

namespace velumen::Ikusei {

namespace {

constexpr int kPartnersVoice = 2;
constexpr int kSecondsBeforeKnownTrait = 3;

/// Whose gifts a skill makes likelier.
enum class GiftTarget { Others = 1, Own, All };

// The target is cast straight from effect.value1, so the enum's numbers must stay as the tables
// use them; a number outside 1 to 3 reaches nobody.
bool Reaches(GiftTarget target, bool is_owner) {
  return target == GiftTarget::All || target == (is_owner ? GiftTarget::Own : GiftTarget::Others);
}

const CharacteristicTable::Info& RowOfTrait(CharacteristicId id) {
  return DataManager::characteristic_table().GetInfo(id);
}

/// Tables write 0 for none; a negative id is their mistake.
bool NamesTrait(CharacteristicId id) {
  if (ToInt(id) < 0) IkuseiUtil::DisplayLogIfDebugOrEditor(Format("特性IDがマイナス!!! ID : {0}", id), 5);
  return ToInt(id) > 0;
}

int WeightOf(CharacteristicRank rank, const IkuConstant& constants) {
  switch (rank) {
    case CharacteristicRank::R:
      return TruncateToInt(constants.CharacteristcR_LotteryRate);
    case CharacteristicRank::SR:
      return TruncateToInt(constants.CharacteristcSR_LotteryRate);
    case CharacteristicRank::SSR:
      return TruncateToInt(constants.CharacteristcSSR_LotteryRate);
    default:
      // N and unlisted ranks share this weight. Truncation drops fractions, so a rate of 0.9 would
      // weigh 0.
      return TruncateToInt(constants.CharacteristcN_LotteryRate);
  }
}

}  // namespace

// ---- Those that the run holds ----

bool IkuseiDataManager::HasCharacteristic(CharacteristicId id) const {
  return std::ranges::count(storage.possessCharacteristicList, id) > 0;
}

std::string IkuseiDataManager::GetCharacteristicTitle(CharacteristicId id) { return RowOfTrait(id).name; }
std::string IkuseiDataManager::GetCharacteristicDesc(CharacteristicId id) {
  return RowOfTrait(id).description;
}

NoticeInfo IkuseiDataManager::AddCharacteristic(CharacteristicId id) {
  if (!NamesTrait(id)) return {};
  if (!HasCharacteristic(id)) {
    storage.possessCharacteristicList.push_back(id);
    // Comes after the push, because HasAllOf must already find the new trait in order to see a set
    // that it completes.
    AddCharacteristicScore(id);
    return NoticeInfo::Of(NoticeType::Characteristic, id);
  }
  const CharacteristicTable::Info& trait = RowOfTrait(id);
  const ParamType type{trait.give_parameter};
  const int before = GetCurrentParam(type);
  AddCurrentParam(trait.give_parameter, trait.give_value, ParamUpType::Characteristic, true);
  // The value is read again rather than computed, so the notice shows what AddCurrentParam really
  // left.
  return NoticeInfo::Of(NoticeType::ParamByDuplicationCharacteristic, id, type, before,
                        GetCurrentParam(type));
}

NoticeInfo IkuseiDataManager::DeleteCharacteristic(CharacteristicId id) {
  if (!NamesTrait(id)) return {};
  if (std::erase(storage.possessCharacteristicList, id) == 0) {
    log::Error(Format("特性ID:{0}は未所持です。(削除不可)", id));
    return {};
  }
  // Counts everything again, since the loss of one trait can break several sets. Parameters gained
  // from duplicates stay.
  RecalculateCharacteristicScore();
  return NoticeInfo::Of(NoticeType::DeleteCharacteristic, id);
}

bool IkuseiDataManager::HasAllOf(const CharacteristicBonus::Info& set) const {
  return std::ranges::all_of(set.tokusei_ids, [this](CharacteristicId id) { return HasCharacteristic(id); });
}

void IkuseiDataManager::AddCharacteristicScore(CharacteristicId id) {
  storage.characteristicScore += RowOfTrait(id).score;
  for (const CharacteristicBonus::Info& set : DataManager::characteristic_bonus_table().GetList()) {
    // The trait is new, so only sets that contain it can have just become complete, and older ones
    // are not paid twice. A trait worth 30 that finishes a set worth 50 adds 80.
    if (std::ranges::count(set.tokusei_ids, id) > 0 && HasAllOf(set))
      storage.characteristicScore += set.score;
  }
}

void IkuseiDataManager::RecalculateCharacteristicScore() {
  storage.characteristicScore = 0;
  for (const CharacteristicId id : storage.possessCharacteristicList)
    storage.characteristicScore += RowOfTrait(id).score;
  for (const CharacteristicBonus::Info& set : DataManager::characteristic_bonus_table().GetList()) {
    if (HasAllOf(set)) storage.characteristicScore += set.score;
  }
}

// ---- Gifts of partners ----

std::vector<IkuseiDataManager::Gifts> IkuseiDataManager::GetPartnerCharacteristicInfoList() const {
  std::vector<Gifts> lists;
  for (const auto& [partner, offered] : partnerCharacterCharacteristicDic()) lists.push_back(offered);
  return lists;
}

std::string IkuseiDataManager::GetCharacteristicGetText(CharaId id) {
  return DataManager::character_voice_table().GetInfo(id, VoiceType::characteristc_get_text, false).text;
}

float IkuseiDataManager::GetGiftProb(ParamType type, PartnerType partner, float probability) {
  // The product is floored before anything is added: a love coefficient of 1.5 and a probability
  // of 5 give 7. A skill effect of 10 and an item value of 2.9 then make it 19, and the special
  // command comes last, with that sum.
  float chance = static_cast<float>(FloorToInt(LoveCoeffOf(partner) * probability));
  for (const IkuEffectType kind : {IkuEffectType::JoinedGiftChance, IkuEffectType::LateJoinedGiftChance}) {
    ForEachSkillEffect(kind, [&](const SkillInfo& skill, const SkillEffect& effect) {
      if (!OwnerJoins(skill, type) ||
          !Reaches(GiftTarget{effect.value1}, skill.possessionPartnerCharacter == partner))
        return false;
      chance += static_cast<float>(effect.value2);
      return true;
    });
  }
  CheckAndFireItemEffect(ItemEffectType::GiftChance,
                         [&](float value) { chance += static_cast<float>(TruncateToInt(value)); });
  ChangeGetCharacteristicProbFromSpecialCommand(chance);
  return chance;
}

Notices IkuseiDataManager::AddCharacteristicFromPartnerCharacterAtCommu(ParamType type) {
  const OrderedMap<PartnerType, Gifts> offers = partnerCharacterCharacteristicDic();
  std::vector<std::pair<PartnerType, CharacteristicId>> new_ones, held_ones;
  bool all_held = true;
  for (const PartnerType partner : GetJoinedPartners(type)) {
    for (const auto& gift : FindOr(offers, partner)) {
      const bool held = HasCharacteristic(gift.tokusei_id);
      // Counts gifts that lose their roll too, so the choice of pool below depends on what is
      // offered and not on the dice.
      all_held &= held;
      if (dice.Judge(GetGiftProb(type, partner, gift.probability)))
        (held ? held_ones : new_ones).emplace_back(partner, gift.tokusei_id);
    }
  }
  // While a new one is on offer no held one is given, even if all the new ones lost.
  const auto& pool = all_held ? held_ones : new_ones;
  // Having no offers at all also ends here, as all_held is then still true and held_ones is empty.
  if (pool.empty()) return {};
  const auto [partner, trait] = dice.Pick(pool);
  return GiveTrait(partner, trait);
}

Notices IkuseiDataManager::GiveTrait(PartnerType partner, CharacteristicId id) {
  const CharaId chara = GetPartnerCharacterCharaId(partner);
  const std::string voice = CheckSerifVoiceFileWithCard(
      storage.partnerCharacterCardIDDic.at(partner), IkuseiSoundManager::GetGiveCharacteristicSerif(chara));
  Notices notices = {
      {NoticeType::MoveLeftMainCharacter},
      NoticeInfo::Of(NoticeType::ShowPartnerCharacter, partner),
      NoticeInfo::Of(NoticeType::PlayVoice, kPartnersVoice, partner).With(voice),
      NoticeInfo::Of(NoticeType::CharaSpeak, GetLogIconIndexByPartner(partner))
          .With(GetCharacteristicGetText(chara)),
  };
  // Has to be asked before AddCharacteristic runs, because a new trait is held from then on and
  // would get the pause as well.
  if (HasCharacteristic(id))
    notices.push_back(NoticeInfo::Of(NoticeType::WaitTouchOrTime, kSecondsBeforeKnownTrait));
  // AddCharacteristic runs while this list is built, so building the notices is what gives the
  // trait; a caller must not add it again.
  Append(notices, {AddCharacteristic(id),
                   {NoticeType::WaitTouch},
                   NoticeInfo::Of(NoticeType::HidePartnerCharacter, partner),
                   {NoticeType::MoveCenterMainCharacter}});
  return notices;
}

// ---- Draws by rank ----

IkuseiDataManager::TraitsByRank IkuseiDataManager::GetPartnerCharacterCharacteristicRankDic() const {
  TraitsByRank traits;
  for (const auto& [partner, offered] : partnerCharacterCharacteristicDic()) {
    // A trait offered by two partners is listed twice. A rank gets its entry only with its first
    // trait, so no group is empty.
    for (const auto& gift : offered) traits[RowOfTrait(gift.tokusei_id).rank].push_back(gift.tokusei_id);
  }
  return traits;
}

CharacteristicId IkuseiDataManager::LotteryCharacteristicRankDic(const TraitsByRank& traits) {
  std::vector<int> weights;
  for (const auto& [rank, ids] : traits) weights.push_back(WeightOf(CharacteristicRank{rank}, constants));
  const std::optional<int> drawn = dice.Lottery(weights);
  // The weights follow the order of the map, so the drawn index leads back to its rank: with
  // groups N and SR in that order, index 1 picks an SR trait. A draw without a winner gives none,
  // which AddCharacteristic answers with an empty notice.
  return drawn ? dice.Pick(traits.nth(*drawn)->second) : CharacteristicId::none;
}

NoticeInfo IkuseiDataManager::AddPartnerCharacteristic(int rank) {
  // Takes the given rank and those above it, while the overload with a list takes exactly the
  // ranks it names.
  return AddOfferedTrait([rank](int offered) { return offered >= rank; });
}

NoticeInfo IkuseiDataManager::AddPartnerCharacteristic(const std::vector<int>& rankList) {
  return AddOfferedTrait([&](int offered) { return std::ranges::count(rankList, offered) > 0; });
}

NoticeInfo IkuseiDataManager::AddOfferedTrait(const std::function<bool(int rank)>& fits) {
  std::vector<CharacteristicId> candidates;
  for (const auto& [rank, ids] : GetPartnerCharacterCharacteristicRankDic()) {
    if (fits(rank))
      std::ranges::copy_if(ids, std::back_inserter(candidates),
                           [this](CharacteristicId id) { return !HasCharacteristic(id); });
  }
  // Only new traits are candidates, so nothing turns into a parameter gain here. The fitting ranks
  // share one pool, without the lottery weights.
  return candidates.empty() ? NoticeInfo() : AddCharacteristic(dice.Pick(candidates));
}

NoticeInfo IkuseiDataManager::AddCharacteristicFromType(CharacteristicType type,
                                                        std::optional<int> highest_rank) {
  const std::vector<CharacteristicTable::Info> all = DataManager::characteristic_table().GetInfoByType(type);
  const auto is_new = [this](const CharacteristicTable::Info& trait) { return !HasCharacteristic(trait.id); };
  const bool any_new = AnyWhere(all, is_new);
  TraitsByRank candidates;
  for (const CharacteristicTable::Info& trait : all) {
    // If the type has any new trait, only new ones qualify, otherwise the held ones do. That is
    // settled before the rank limit: with highest_rank 2 and the only new trait at rank 3, nothing
    // qualifies. Without a limit a trait is compared with its own rank and passes.
    if (is_new(trait) == any_new && trait.rank <= highest_rank.value_or(trait.rank))
      candidates[trait.rank].push_back(trait.id);
  }
  return AddCharacteristic(LotteryCharacteristicRankDic(candidates));
}

}  // namespace velumen::Ikusei
