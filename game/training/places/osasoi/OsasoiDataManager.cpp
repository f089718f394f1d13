/*
 * Runs the place where cats are won in lessons and then spent on an invitation. A successful
 * lesson may fill one of the slots in haveCats or add an item that lures cats. Invite moves the
 * slots to bonusCats, and the next start of action select deals those cats to partners, separately
 * for each lesson. The next successful lesson raises the bonus of the holders who joined; a failed
 * lesson or a rest ends the invitation without that.
 */
#include "game/training/places/osasoi/OsasoiDataManager.h"

#include <algorithm>

#include "game/data/player/training/PartResultInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/Places.h"
#include "game/training/model/flow/Tuning.h"
#include "game/training/model/saving/IkuseiSaveData.h"

namespace velumen::Ikusei {

namespace {

const RegisterPlace<OsasoiDataManager> registered(SpecialCommandId::Osasoi);

// Marks an empty slot. Slots are not removed, so haveCats keeps its length.
constexpr OsasoiDataManager::Cat kNoCat{CatType::None, ParamType::None};

/// 0 for those who love cats most, to 2.
int CatLoveGroup(CharaId chara) {
  constexpr int kHigh[] = {2, 8, 10, 13, 15, 20, 21}, kNormal[] = {4, 6, 9, 11, 16, 17, 19};
  // The group is also the index into favoriteBonus: 8 gives 0, 9 gives 1, and 3, in neither list,
  // gives 2.
  return std::ranges::count(kHigh, ToInt(chara)) ? 0 : std::ranges::count(kNormal, ToInt(chara)) ? 1 : 2;
}

}  // namespace

void OsasoiDataManager::BuildPlace() {
  ReadTuning(SpecialCommandId::Osasoi, rareCatProbability, grassProbability, catBonus, maxBonus,
             joinCommuRate, favoriteBonus);
  const UserTrainingData& open_run = DataManager::user_training_data();
  // The friend is taken to be the last partner in the list.
  if (open_run.support_card && open_run.support_isFriend && IsEnabledSpecialCommandButton())
    friendPartnerType = GetPartnerTypeList().back();
  haveCats.resize(MaxHaveCatCount, kNoCat);
  // The resets below are for a new run; a resumed one goes by its saved values.
  if (IsComeback()) return;
  for (const ParamType type : IkuseiUtil::ParamTypeList) commuButtonCat[type] = CatType::None;
  for (const PartnerType partner : GetPartnerTypeList()) partnerSpecialBonus[partner] = 0;
}

// A field that has to outlast a break in the run needs its line here. The tuning values are left
// out, as BuildPlace reads them anew.
void OsasoiDataManager::CarryPlaceFields(SavedFields& carry) {
  carry(catItemCount, &IkuseiSaveData::osasoi_cat_item_count);
  carry(commuButtonCat, &IkuseiSaveData::osasoi_commubutton_cat);
  carry(haveCats, &IkuseiSaveData::osasoi_have_cats);
  carry(partnerSpecialBonus, &IkuseiSaveData::osasoi_partner_special_bonus);
  carry(duringOsasoi, &IkuseiSaveData::osasoi_during_osasoi);
  carry(duringOsasoiBonusPartner, &IkuseiSaveData::osasoi_during_osasoi_bonus_partner);
  carry(bonusCats, &IkuseiSaveData::osasoi_bonus_cats);
}

SpecialCommandInfo OsasoiDataManager::GetSpecialCommandInfo() const {
  SpecialCommandInfo info;
  for (const PartnerType partner : GetPartnerTypeList()) {
    // With the friend last in the list, leaving him out doesn't shift the rates of the others.
    if (!IsFriend(partner)) info.invite_card_exp_bonus_rates.push_back(BonusOf(partner));
  }
  return info;
}

ParamType OsasoiDataManager::GetPartnerParamType(PartnerType partner) const {
  const CardId card = storage.partnerCharacterCardIDDic.at(partner);
  // Converts by number, so the card's attributes and ParamType must be numbered alike. A partner
  // without a card makes at() throw.
  return ParamType{ToInt(DataManager::character_card_table().GetInfo(card).attribute)};
}

CatType OsasoiDataManager::SameCatParam(PartnerType partner) const {
  // The rare cat is looked for first, so it wins if both kinds are there.
  for (const CatType type : {CatType::R, CatType::N}) {
    if (std::ranges::count(haveCats, Cat{type, GetPartnerParamType(partner)})) return type;
  }
  return CatType::None;
}

Notices OsasoiDataManager::ExecSpecialCommandProcessOnStartActionSelect() {
  for (const ParamType type : IkuseiUtil::ParamTypeList) {
    // Lessons are dealt independently, from the same bonusCats, as just one of them will be taken.
    // Old cats on the buttons are cleared in any case.
    if (duringOsasoi) duringOsasoiBonusPartner[type] = DealCats(type);
    commuButtonCat[type] = CatType::None;
  }
  if (!duringOsasoi && HasEmptySlot() && catItemCount > 0) RandomCommuButtonCat();
  return {};
}

// ---- Winning cats ----

void OsasoiDataManager::RandomCommuButtonCat() {
  constexpr int kLessonsWithCat = 2;
  std::vector<ParamType> lessons(IkuseiUtil::ParamTypeList.begin(), IkuseiUtil::ParamTypeList.end());
  for (int i = 0; i < kLessonsWithCat; ++i) {
    const ParamType lesson = dice.Pick(lessons);
    commuButtonCat[lesson] = dice.Judge(rareCatProbability) ? CatType::R : CatType::N;
    // Taken out of the draw, so that the two cats stand at different lessons.
    std::erase(lessons, lesson);
  }
}

Notices OsasoiDataManager::SuccessedCommu(ParamType type) {
  Notices notices = IkuseiDataManager::SuccessedCommu(type);
  if (duringOsasoi) {
    // The bonus must come first, since EndInvitation clears the holders it is based on.
    AddOsasoiBonus(type);
    EndInvitation();
  } else {
    notices.push_back(WinCatOrItem(type));
  }
  return notices;
}

NoticeInfo OsasoiDataManager::WinCatOrItem(ParamType type) {
  // In a second action the cats still show, though the first may have filled the last slot.
  const bool can_lure = HasEmptySlot() && catItemCount > 0 && CommuButtonCat(type) != CatType::None;
  // A cat lover goes before the lure and costs no item, even if a cat showed at the lesson. The
  // cat then takes the lesson's type if it could have been lured, else the partner's own.
  if (const PartnerType lover = HasEmptySlot() ? DrawCatLover(type) : PartnerType::None;
      lover != PartnerType::None) {
    NewCatGet(CatType::R, can_lure ? type : GetPartnerParamType(lover));
    return NoticeInfo::Text(Localized("IKUSEI_DATA_OSASOI_SUCCESS_TEXT", GetPartnerCharacterName(lover)));
  }
  if (can_lure) {
    NewCatGet(CommuButtonCat(type), type);
    --catItemCount;
    return NoticeInfo::Text(Localized("IKUSEI_DATA_OSASOI_GET_CAT_BY_ITEM_TEXT", MainCharacterName()));
  }
  // Reached with full slots too, so items can still be gathered then. At most one of the three
  // gains comes from a lesson.
  if (!dice.Judge(grassProbability)) return {};
  ++catItemCount;
  return NoticeInfo::Text(Localized("IKUSEI_DATA_OSASOI_GET_ITEM_TEXT"));
}

PartnerType OsasoiDataManager::DrawCatLover(ParamType type) {
  // Groups are tried in order, and within one the partners in random order, until a roll succeeds.
  // At even chances, a group of two yields someone three times in four.
  for (int group = 0; group < std::ssize(favoriteBonus); ++group) {
    auto members = Where(GetJoinedPartners(type), [&](PartnerType partner) {
      return CatLoveGroup(GetPartnerCharacterCharaId(partner)) == group;
    });
    while (!members.empty()) {
      const PartnerType partner = dice.Pick(members);
      if (dice.Judge(favoriteBonus[group])) return partner;
      std::erase(members, partner);
    }
  }
  return PartnerType::None;
}

void OsasoiDataManager::NewCatGet(CatType cat, ParamType param) {
  const auto slot = std::ranges::find(haveCats, CatType::None, &Cat::first);
  // Fills the first empty slot; with none left, the cat is dropped.
  if (slot != haveCats.end()) *slot = {cat, param};
}

// ---- The invitation ----

Display OsasoiDataManager::Invite() {
  return TurnFlow(*this).Command(TurnFlow::Fires::Nothing, [this]() -> Notices {
    duringOsasoi = true;
    // Empties the slots in the same step. The notice below reads three entries, so there must be
    // at least three slots.
    bonusCats = std::exchange(haveCats, std::vector<Cat>(MaxHaveCatCount, kNoCat));
    return {NoticeInfo::Of(NoticeType::SpecialCommand, kExecOsasoi, bonusCats[0].first, bonusCats[1].first,
                           bonusCats[2].first)};
  });
}

// First to those who can still earn, and of them to those least likely to come; rare cats first.
OsasoiDataManager::Holders OsasoiDataManager::DealCats(ParamType type) {
  // Lower groups are served first. Someone below the maximum with joinProb 60 lands in group 1;
  // someone at the maximum with 80 in 3 + 1 + 1 = 5.
  std::array<std::vector<PartnerType>, 6> groups;
  for (const auto& [partner, join] : GetPartnerCharacterCommuJoinInfoDic(type))
    groups[(IsAtMaxBonus(partner) ? 3 : 0) + (join.joinProb >= 50) + (join.joinProb >= 75)].push_back(
        partner);

  // Copying by kind puts rare cats first and leaves empty slots out.
  std::vector<Cat> cats = Where(bonusCats, Is(&Cat::first, CatType::R));
  std::ranges::copy_if(bonusCats, std::back_inserter(cats), Is(&Cat::first, CatType::N));
  Holders holders;
  auto cat = cats.begin();
  for (std::vector<PartnerType>& group : groups) {
    for (; cat != cats.end() && !group.empty(); ++cat) {
      const auto alike =
          Where(group, [&](PartnerType each) { return GetPartnerParamType(each) == cat->second; });
      // A matching type counts just within the group and doesn't lift a partner over an earlier
      // one. The holder is then erased, so nobody gets two cats, and cats left over when the
      // partners run out go unused.
      const PartnerType holder = dice.Pick(alike.empty() ? group : alike);
      holders[holder] = cat->first;
      std::erase(group, holder);
    }
  }
  return holders;
}

Notices OsasoiDataManager::ExecCommu(ParamType type) {
  // Has to happen before the lesson itself is run, so that the changed chance can count for it.
  for (const auto& [partner, cat] : HoldersAt(type))
    ChangePartnerJoinProb(partner, type, joinCommuRate, false);
  return IkuseiDataManager::ExecCommu(type);
}

void OsasoiDataManager::AddOsasoiBonus(ParamType type) {
  const Holders holders = HoldersAt(type);
  // All holders at the lesson decide the row of catBonus, including those who don't join: with
  // three, row 2 is used even if one comes. Without holders the loop doesn't run, so size() - 1 is
  // not reached.
  for (const auto& [partner, cat] : holders) {
    if (!GetPartnerCharacterCommuJoinInfo(type, partner).isJoin) continue;
    partnerSpecialBonus[partner] =
        std::min(BonusOf(partner) + catBonus.at(holders.size() - 1).at(ToInt(cat)), maxBonus);
  }
}

// Not before the cats were dealt: a second action in the turn of the invitation leaves it standing.
void OsasoiDataManager::EndInvitation() {
  if (duringOsasoiBonusPartner.empty()) return;
  duringOsasoi = false;
  // Emptied as well, because the check above takes an empty map to mean that nothing was dealt
  // yet.
  duringOsasoiBonusPartner.clear();
}

Notices OsasoiDataManager::FailedCommu(ParamType type) {
  // The cats are spent without a bonus. The same goes for both kinds of rest below.
  EndInvitation();
  return IkuseiDataManager::FailedCommu(type);
}

Notices OsasoiDataManager::ExecCommuForceRest() {
  EndInvitation();
  return IkuseiDataManager::ExecCommuForceRest();
}

Notices OsasoiDataManager::ExecRest() {
  EndInvitation();
  return IkuseiDataManager::ExecRest();
}

}  // namespace velumen::Ikusei
