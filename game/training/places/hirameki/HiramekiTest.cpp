/*
 * Checks the gauge and the inspiration without a screen, on a place with known tuning. The cases
 * follow the points of lessons, rests and episodes, then the notices, gauge and stamina after the
 * command, and last the log entry for a range in the wrong order. The registered player gives the
 * command as soon as the gauge allows it.
 */
#include "engine/base/Log.h"
#include "game/training/model/testing/HeadlessRun.h"
#include "game/training/places/hirameki/HiramekiDataManager.h"
#include "game/training/places/kit/TunedPlaceFixture.h"

namespace velumen::Ikusei {
namespace {

const RegisterPlacePlayer<HiramekiDataManager> registered(SpecialCommandId::Hirameki,
                                                          [](HiramekiDataManager& run) {
                                                            return run.CanHirameki()
                                                                       ? std::optional(run.Hirameki())
                                                                       : std::nullopt;
                                                          });

class HiramekiRules : public TunedPlaceFixture<HiramekiDataManager> {
 protected:
  // Free, for 15 stamina; a lesson gives 10, the same again 20, all else 3; an episode 5 to 8 at half the
  // times.
  void Begin() { Tune(SpecialCommandId::Hirameki, {0, 15, 10, 20, 3, 5, 9, 50}); }
};

TEST_F(HiramekiRules, TheSameLessonAgainGivesMoreUntilARestOrAFailure) {
  Begin();
  const auto gain = [&](auto deed) {
    const int before = place->HiramekiPoint();
    deed();
    return place->HiramekiPoint() - before;
  };
  const auto learn = [&](ParamType type) { return gain([&] { place->SuccessedCommu(type); }); };
  // The braces evaluate from left to right, so the three lessons run in the order written.
  EXPECT_EQ((std::vector{learn(Passion), learn(Passion), learn(Happy)}), (std::vector{10, 20, 10}));
  EXPECT_EQ(gain([&] { place->ExecRest(); }), 3);
  EXPECT_EQ(learn(Happy), 10);
  EXPECT_EQ(gain([&] { place->FailedCommu(Happy); }), 3);
  EXPECT_EQ(learn(Happy), 10);
  // The gauge holds 66 points here, so the command is refused and the last lesson is still
  // remembered: Happy again earns 20.
  place->Hirameki();
  EXPECT_EQ(learn(Happy), 20);

  place->storage.electionEpisode = {IkuEpiId{301}, place->GetIkuKegadeyasumiEpisodeId()};
  // The won draw passes the episode's chance, and the roll of 3 on top of the lowest 5 makes 8.
  EXPECT_EQ(gain([&] { With({kLose, kWin, 3}, [&] { return TurnFlow(*place).EndEpisode(); }); }), 8);
  EXPECT_EQ(gain([&] { With({kLose}, [&] { return TurnFlow(*place).EndEpisode(); }); }), 0);
}

TEST_F(HiramekiRules, AnInspirationGivesWhatGaugeAndPartnersAllow) {
  using enum NoticeType;
  struct Case {
    int points;
    std::vector<int> offered;
    bool is_alone;
    std::vector<NoticeType> told;
    int result;
  };
  // Results 1, 2 and 3 are success, great success and failure. The 100 belongs to the case with a
  // partner but no trait, where the stamina notice comes first and its first value is compared
  // instead.
  const Case cases[] = {
      {110, {1, 2}, false, {SpecialCommand, Characteristic, Stamina}, 1},
      {120, {1, 1, 1, 3}, false, {SpecialCommand, Characteristic, Characteristic, Stamina}, 2},
      {120, {1, 1}, false, {SpecialCommand, Characteristic, Stamina}, 1},
      {120, {}, false, {Stamina}, 100},
      {120, {}, true, {SpecialCommand, Stamina}, 3}};
  for (const Case& each : cases) {
    // The loop does not put the partners back, so the case without them stands last.
    if (each.is_alone) start.partners.clear();
    Begin();
    // Happy at multiples of 20 and Cool in between never repeat a lesson, so each gives 10 and the
    // gauge lands exactly on 110 or 120.
    while (place->HiramekiPoint() < each.points)
      place->SuccessedCommu(place->HiramekiPoint() % 20 ? Cool : Happy);
    for (const int trait : each.offered)
      place->gifts[Partner1].push_back({.tokusei_id = CharacteristicId{trait}});
    place->SetStamina(100);
    place->Hirameki();
    const Notices told = Told();
    EXPECT_EQ(Types(told), each.told);
    EXPECT_EQ(told.at(0).value1, each.result);
    EXPECT_EQ(place->HiramekiPoint(), 0);
    EXPECT_EQ(place->Stamina(), 85);
  }
}

TEST_F(HiramekiRules, TooEarlyItOnlySaysSo) {
  Tune(SpecialCommandId::Hirameki, {1, 15, 10, 20, 3, 5, 9, 50});
  const int stamina = place->Stamina();
  place->Hirameki();
  EXPECT_EQ(Told().size(), 2u);
  EXPECT_EQ(place->Stamina(), stamina);
  EXPECT_TRUE(ChoiceGoesOn());
}

TEST_F(HiramekiRules, ARangeThatIsUpsideDownIsLogged) {
  // The handler holds its own share of the text, so it stays valid even if it is called after the
  // test's body has ended.
  const auto logged = std::make_shared<std::string>();
  log::OnEntry().Add(this, [logged](const LogEntry& entry) { *logged += entry.text; });
  Begin();
  EXPECT_EQ(logged->find("tuning"), std::string::npos);
  Tune(SpecialCommandId::Hirameki, {0, 15, 10, 20, 3, 9, 5, 50});
  EXPECT_NE(logged->find("pointFromEpisode go from 9 down to 5"), std::string::npos) << *logged;
}

}  // namespace
}  // namespace velumen::Ikusei
