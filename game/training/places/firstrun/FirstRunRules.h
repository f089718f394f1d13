/*
 * Puts fixed outcomes in place of a place's dice: the overrides answer by turn number for lessons,
 * stamina, drops, traits and the episode. ExecCommu and ExecRest note each action in the script,
 * and later turns are decided from those notes. The turn table is cut to the scripted length when
 * the place is built and again at the start of each turn. Two managers bind the template to their
 * places and episodes.
 */
#pragma once

#include <algorithm>

#include "game/training/places/firstrun/FirstRunScript.h"
#include "game/training/places/hirameki/HiramekiDataManager.h"
#include "game/training/places/housegarden/MagicalHouseGardenDataManager.h"

namespace velumen::Ikusei {

/// The rules of `Place` with the script in the place of luck. `kEpisode` is the only one that plays.
template <std::derived_from<IkuseiDataManager> Place, int kEpisode>
class FirstRunRules : public Place {
 public:
  using Script = FirstRunScript;
  Script script;

  Notices ExecCommu(ParamType type) override {
    // What is noted now matters later: a lesson on turn 7 makes the one on turn 8 fail.
    script.NoteAction(TurnNo(), type);
    const std::vector<PartnerType> partners = this->GetPartnerTypeList();
    // If nobody has joined the chosen lesson, a random partner is brought in at 100, so that
    // somebody is there to give a trait. With no partners at all there is nobody to pick, and the
    // step is left out.
    if (TurnNo() == Script::kGiftTurn && !partners.empty() && this->GetJoinedPartners(type).empty())
      this->ChangePartnerJoinProb(script.random.Pick(partners), type, 100, /*ignoreCold=*/false);
    const bool fails = script.ResultOfLesson(TurnNo()) == CommuResultType::Failed;
    return fails ? this->FailedCommu(type) : this->SuccessedCommu(type);
  }
  Notices ExecRest() override {
    script.NoteAction(TurnNo(), ParamType::None);
    return Place::ExecRest();
  }
  /// An injury from the failed lesson must not take the last one away.
  bool IsForceRestExecCommu() override { return false; }
  // ExecCommu only parts failure from success; the great success of the tenth turn is settled here
  // and must agree with ResultOfLesson.
  int GetCommuGreatSuccessProb(ParamType) override { return TurnNo() == Script::kGreatTurn ? 100 : 0; }
  bool IsTextAuto() const override { return !(this->InEpisode && TurnNo() == Script::kEpisodeTurn); }

  std::vector<IkuEpiId> GetCurrentFrameEpisode(IkuEpiFrame frame) override {
    if (TurnNo() != Script::kEpisodeTurn || frame != IkuEpiFrame::after) return {};
    this->storage.occurrenceEpiIdDic[IkuEpiId{kEpisode}] = 1;
    return {IkuEpiId{kEpisode}};
  }

 protected:
  using Offers = OrderedMap<PartnerType, IkuseiDataManager::Gifts>;

  void BuildPlace() override {
    Place::BuildPlace();
    this->storage.skillInfoDic.clear();
    for (const PartnerType partner : this->GetPartnerTypeList())
      std::erase_if(this->gifts[partner], [](const auto& gift) { return gift.tokusei_id == kOwnTrait; });
    InitializeTurnData();
  }
  Notices BeforeStep(ComebackTimingType step) override {
    if (step == ComebackTimingType::OnStartTurn)
      InitializeTurnData();  // the start of the part has read them anew
    return Place::BeforeStep(step);
  }

  int GetConsumeStaminaAtCommuBaseValue(ParamType) override { return -30; }
  NoticeInfo ProcessRest(int) override { return this->ChangeStamina(IkuseiDataManager::MaxStamina); }
  bool JudgeDropR() override { return false; }
  bool JudgeDropN() override { return false; }

  NoticeInfo AddCharacteristicFromCommu(ParamType, CommuResultType result) override {
    const bool gains = TurnNo() == Script::kGreatTurn && result == CommuResultType::GreatSuccess;
    return gains ? this->AddCharacteristic(kOwnTrait) : NoticeInfo();
  }
  Notices AddCharacteristicFromPartnerCharacterAtCommu(ParamType type) override {
    // Partners hand over traits only on turn 5 and on the free turns 7 to 9.
    if (TurnNo() != Script::kGiftTurn && !Script::IsFreeTurn(TurnNo())) return {};
    return Place::AddCharacteristicFromPartnerCharacterAtCommu(type);
  }
  Offers partnerCharacterCharacteristicDic() const override {
    // The chances are raised on a copy, so the stored gifts keep their own for the later turns.
    Offers offers = this->gifts;
    if (TurnNo() != Script::kGiftTurn) return offers;
    for (const PartnerType partner : this->GetPartnerTypeList()) {
      for (auto& gift : offers[partner]) gift.probability = 200;  // certain, however little he loves them yet
    }
    return offers;
  }

 private:
  /// That of the last lesson; no partner gives it before.
  static constexpr CharacteristicId kOwnTrait{1};

  int TurnNo() const { return this->CurrentTurnNo(); }
  void InitializeTurnData() {
    // Built aside and then swapped in, keeping each turn's id, background and commands but leaving
    // its last field empty. Running it again on its own result changes nothing, so repeated calls
    // do no harm.
    OrderedMap<int, Turn> scripted;
    for (const auto& [no, turn] : this->turns) {
      if (no <= Script::kLastTurn) scripted[no] = {turn.id, no, turn.bgName, turn.commands, {}};
    }
    this->turns = std::move(scripted);
  }
};

using MagicalHouseTutorialDataManager = FirstRunRules<MagicalHouseGardenDataManager, 100108>;

class HiramekiTutorialDataManager : public FirstRunRules<HiramekiDataManager, 11424> {
 protected:
  // The amount is dropped and an empty notice returned, so this call adds no points during the
  // first run.
  NoticeInfo PlusHiramekiPoint(int) override { return {}; }
};

}  // namespace velumen::Ikusei
