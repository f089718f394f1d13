/*
 * Checks the rules of the instruct place on small tables of its own, and supplies a player that
 * uses the place in headless runs. AimAt lays down the terms, begins a run and fixes the target,
 * condition and stamina. The tests then set the parameters by hand and call CheckGetInk
 * themselves, since no lesson is played that would do it.
 */
#include "game/data/tables/missions/MissionTermsTables.h"
#include "game/training/model/testing/HeadlessRun.h"
#include "game/training/model/testing/TunedPlace.h"
#include "game/training/places/instruct/InstructDataManager.h"

namespace velumen::Ikusei {
namespace {

/// Aims at the first form; writes in the odd parts, and strikes out in the even ones.
std::optional<Display> PlayInstruct(InstructDataManager& run) {
  // Each call does at most one thing, and choosing the target counts as one. An odd part in which
  // nothing can be written goes on to striking out; nullopt means that there was nothing to do.
  if (!run.HasTarget()) {
    run.SetTargetMissionChara(run.GetMissionIdList().at(0));
    return Display();
  }
  if (run.CurrentPartNo() % 2 == 1 && run.CanWriteCharacteristic()) return run.Write();
  if (run.CanDeleteCharacteristic()) return run.Delete(run.GetPossessCharacteristicIdList().front());
  return std::nullopt;
}
const RegisterPlacePlayer<InstructDataManager> registered(SpecialCommandId::InstructBook, PlayInstruct);

// Names these members in a public section, so that the tests can set parameters and count ink
// directly.
struct OpenInstruct : InstructDataManager {
  using InstructDataManager::CheckGetInk, InstructDataManager::storage;
};

class InstructRules : public TunedPlace<OpenInstruct> {
 protected:
  // The target wants 200 to 300 of each, and these traits. Ink at 5, 10, 15 and 25; bands of 50, 30 and 10;
  // only ranks 1 and 3 can be written, and rank 2 in a good condition.
  void AimAt(std::string_view traits) {
    SetRows<MissionCharacterTermsTable>("11,1,200#200#200#200#200,300#300#300#300#300,,,");
    SetRows<MissionCharacterCharacteristicTermsTable>(std::string(traits));
    Begin(SpecialCommandId::InstructBook,
          "5 10 15 25  12  50 30 10  10 15 21  1 0 1 0  1 0 1 0  1 0 1 0  1 0 1 0  1 0 1 0  0 0  0 0 1");
    place->SetTargetMissionChara(MissionCharaId{11});
    place->SetCondition(ConditionType::Normal);
    place->SetStamina(50);
  }
};

// All five parameters are equal, so the sum is five times the score: 5, 10, 5, 15, 20, 30, 25. The
// fall to 100 neither takes ink away nor pays twice. At 301 the sum of 30 would pass the mark of
// 25, yet no ink comes, because the values are too high; 300 then earns the fourth drop.
TEST_F(InstructRules, NearnessGivesEachInkOnce) {
  AimAt("");
  const struct {
    int value, hyouka, rank, ink;
  } steps[] = {{150, 1, 1, 1}, {151, 2, 2, 2}, {100, 1, 1, 2}, {171, 3, 3, 3},
               {200, 4, 3, 3}, {301, 6, 5, 3}, {300, 5, 4, 4}};
  for (const auto [value, hyouka, rank, ink] : steps) {
    place->storage.currentParam = {value, value, value, value, value};
    place->CheckGetInk();
    EXPECT_EQ(std::tuple(place->Hyouka(Cool), place->GetHyoukaRank(), place->InkCount()),
              std::tuple(hyouka, rank, ink))
        << value;
  }
}

TEST_F(InstructRules, WhatTheTargetDoesNotAskForIsNeverTooHigh) {
  AimAt("");
  // Only the first parameter keeps a range. The other four stand at 150, which would be above a
  // range of 0 to 0 if the zeros were taken as terms.
  SetRows<MissionCharacterTermsTable>("11,1,200#0#0#0#0,300#0#0#0#0,,,");
  for (const auto [passion, rank] : {std::pair(300, 4), {301, 3}}) {
    place->storage.currentParam = {passion, 150, 150, 150, 150};
    place->CheckGetInk();
    EXPECT_EQ(place->GetHyoukaRank(), rank) << passion;
  }
}

TEST_F(InstructRules, WritingIsOfferedOnlyIfARankCanComeUp) {
  AimAt(",1,11,1,2,1\n,1,11,1,777,1\n,1,11,0,1,1");
  EXPECT_FALSE(place->CanWriteCharacteristic());
  // Nothing else changes between the two checks, so the better condition alone makes writing
  // possible.
  place->SetCondition(ConditionType::Good);
  ASSERT_TRUE(place->CanWriteCharacteristic());
  With({0, 0}, [&] { return place->Write(); });
  EXPECT_THAT(place->HeldTraits()[0], testing::ElementsAre(CharacteristicId{2}));
  // Writing used up the only drop of ink, and 12 stamina: 50 - 12 = 38.
  EXPECT_EQ(std::pair(place->InkCount(), place->Stamina()), std::pair(0, 38));

  // 160 is 40 short of 200, which scores 2 each and 10 in all, enough for the second drop.
  // Striking out spends it but leaves the stamina at 38.
  place->storage.currentParam = {160, 160, 160, 160, 160};
  place->CheckGetInk();
  place->Delete(CharacteristicId{2});
  EXPECT_TRUE(place->WasDeleted(CharacteristicId{2}));
  EXPECT_FALSE(place->HasCharacteristic(CharacteristicId{2}));
  EXPECT_EQ(std::pair(place->InkCount(), place->Stamina()), std::pair(0, 38));
}

}  // namespace
}  // namespace velumen::Ikusei
