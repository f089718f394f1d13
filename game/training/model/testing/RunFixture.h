#pragma once

#include <gmock/gmock.h>

#include "game/data/player/testing/PlayerFixture.h"
#include "game/training/model/Places.h"

namespace velumen::Ikusei {

/// The common rules, with what places use laid open.
struct OpenRun : IkuseiDataManager {
  using IkuseiDataManager::AddCharacteristic, IkuseiDataManager::AddCurrentParam,
      IkuseiDataManager::AddPartnerCharacteristic, IkuseiDataManager::ChangePartnerJoinProb,
      IkuseiDataManager::constants, IkuseiDataManager::DeleteCharacteristic, IkuseiDataManager::gifts,
      IkuseiDataManager::PartnerCharacterLoveCoeff, IkuseiDataManager::SetCannotUseItemState,
      IkuseiDataManager::SetPartnerCharacterLoveValue, IkuseiDataManager::SetUnUseItemState,
      IkuseiDataManager::storage;
};

void PrintTo(const NoticeInfo& notice, std::ostream* out);
void PrintTo(const ParamValue& value, std::ostream* out);

/// A run at spot 1 of a world of round numbers (RunFixture.cpp has them): all parameters at 100, two partners
/// without skills or gifts, no items, no episodes. Only cards and characters are the sample world's.
class RunFixture : public PlayerFixture {
 protected:
  using enum ParamType;
  static constexpr PartnerType Partner1{1}, Partner2{2};
  using Effect = TrainingSkillEffectTable::Info;

  // For a draw in percent.
  static constexpr int kWin = 0, kLose = 99;

  RunFixture();

  /// Anew, from `start` and the tables as they are now.
  void Build();

  /// Plays a step with these draws. The test fails unless it makes exactly so many.
  template <class Step>
  auto With(std::initializer_list<int> draws, Step step) {
    Script(draws);
    const std::unique_ptr<RunFixture, void (*)(RunFixture*)> at_the_end(
        this, [](RunFixture* test) { test->ExpectScriptUsed(); });
    return step();
  }

  /// An active skill of partner 1, due at the start of a turn, whose draw `kWin` wins and `kLose` loses.
  SkillInfo& GiveSkill(std::vector<Effect> effects);
  static Effect Does(IkuEffectType type, int value1, int value2 = 0) {
    return {.effect_type = type, .value1 = value1, .value2 = value2};
  }
  /// An item whose effects' draws go likewise. Gives its key.
  int GiveItem(std::vector<ItemEffectTable::Info> effects);
  static ItemEffectTable::Info Does(ItemEffectType type, float value, ItemUseType use = ItemUseType::ever) {
    return {.effect_type = ToInt(type), .effect_value = value, .use_type = use, .key_prob = 50};
  }
  void Join(PartnerType partner, ParamType lesson) {
    run->storage.partnerCharacterCommuJoinInfoDic[lesson][partner] = {100, true};
  }

  static std::vector<NoticeType> Types(const Notices& notices);

  IkuseiDataInitialValue start;
  Dice dice;
  std::unique_ptr<OpenRun> run;

 private:
  void Script(std::initializer_list<int> draws);
  void ExpectScriptUsed();

  Dice before;
};

}  // namespace velumen::Ikusei
