#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/workbench/Stretch.h"
#include "game/workbench/newcomer/Newcomer.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

/// At the end of an evening that has led past their features.
void ExpectHeard(Visit& visit, std::initializer_list<KobetsuType> guides) {
  visit.Restart();
  visit.GoOnToHome();
  std::string due;
  for (const KobetsuType guide : guides) {
    if (TutorialUtil::NeedKobetsuTutorial(guide)) due += " " + std::to_string(static_cast<int>(guide));
  }
  visit.Expect(due.empty(), "every guide on his way has been heard; due:" + due);
}

const Stretch registration({.name = "new", .start = Stretch::Start::NewDevice}, [](Visit& visit) {
  Newcomer(visit).Arrive();
  visit.Restart();
  visit.GoOnToHome();
  const PlayerMainInfo& me = DataManager::main_info();
  visit.Expect(
      me.NickName == "小滿" && me.birth_month == 3 && me.birth_day == 14 && me.gender_id != GenderId::women,
      "home knows the player who registered");
  visit.Expect(visit.Server().Requests("game/signup").size() == 1, "the player signed up once");
});

// The first evening comes in two walks, so that they run side by side.

const Stretch evening_of_runs({.name = "new-runs", .start = Stretch::Start::NewDevice}, [](Visit& visit) {
  Newcomer he(visit);
  he.FollowGreatGuides();
  he.SpendEveningWithRuns();
  using enum KobetsuType;
  ExpectHeard(visit,
              {PreCardSeichou, CardSeichou, IkuseiSpot, Ikusei, PreMission, Mission, MissionOsaraiWindow,
               PartySelectorCard, CardWakare, PartySelectorMini, MiniParty, MiniKyouka, MiniWakare, Present});
});

const Stretch evening_at_house({.name = "new-house", .start = Stretch::Start::NewDevice}, [](Visit& visit) {
  Newcomer he(visit);
  he.FollowGreatGuides();
  he.SpendEveningAtHouse();
  using enum KobetsuType;
  ExpectHeard(visit,
              {Story, Friend, CookingAll, CookingFryingPan, CookingPan, CookingOven, SageBook, phonograph});
});

/// The tower is on stage for the first four days. He misses the two on which it closes; then a normal
/// event is on.
const DateTime kFirstDay(2027, 4, 27, 19);

const Stretch first_week({.name = "first-week", .start = Stretch::Start::NewDevice, .date = kFirstDay},
                         [](Visit& visit) {
                           Newcomer he(visit);
                           int day = 0;
                           const auto next_day = [&] {
                             he.ComeBack(kFirstDay.AddDays(++day));
                             he.Collect();
                           };
                           he.LiveFirstEvening();

                           next_day();
                           he.PlayWithBeast();
                           for (int run = 0; run < 3; ++run) he.Train();
                           he.ReadEpisode(2);
                           he.Draw();
                           he.Shop();

                           next_day();
                           he.Climb();
                           he.Collect();
                           he.SendExplorers();
                           he.Spar();

                           next_day();
                           he.FetchExplorers();
                           he.ReadEpisode(3);
                           he.GrowMini();

                           day += 2;
                           next_day();
                           he.TrainForEvent();
                           he.VisitDisaster();

                           next_day();
                           he.CookForAll();
                           he.Brew();

                           next_day();
                           he.LookThroughMenu();
                         });

}  // namespace
}  // namespace velumen
