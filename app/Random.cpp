/*
 * Lets a random player loose on the game and reports what breaks. The seed settles the account,
 * the day and the player's choices, so a failed run can be played again by its number. PlayOneRun
 * is a whole visit from home, in rounds of wandering, restarts and ways out. PlayAtRandom repeats
 * it for a range of seeds, or wanders in named showings, and turns exceptions into printed lines;
 * PlayAtRandomFromHome lets them through to its caller.
 */
#include "app/Random.h"

#include <iostream>

#include "app/Workbench.h"
#include "engine/base/Guard.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/event/workbench/EventDays.h"
#include "game/workbench/RandomPlayer.h"
#include "game/workbench/SampleGame.h"
#include "game/workbench/Visit.h"
#include "game/workbench/WindowTally.h"
#include "sample/server/Calendar.h"
#include "sample/server/Server.h"

namespace velumen {

namespace {

enum class Account { New, Sample, SampleBeforeFirstVisits };

Account AccountOf(int seed) {
  using enum Account;
  // Seeds 1 to 4 give Sample, Sample, SampleBeforeFirstVisits and New. A negative seed would reach
  // outside the array; those from the command line start at 1.
  return std::array{New, Sample, Sample, SampleBeforeFirstVisits}[seed % 4];
}

/// Their number is odd, so that each meets each account.
DateTime DayOf(int seed) {
  using namespace EventDays;
  const DateTime tower = sample::SampleNow();
  const auto feast = [](int month, int day) { return DateTime(2027, month, day, 12); };
  // With 21 days and 4 accounts, 84 seeds in a row meet every pairing. A day added alone would
  // make the number even, and some pairings would never come up.
  const std::array days{kVote,        tower,        kNormal,      kBox,        feast(4, 1), kRerun,
                        tower,        kChoice,      feast(7, 5),  kBingo,      feast(4, 2), kOldRerun,
                        kScore,       tower,        feast(8, 2),  kNormalOver, feast(9, 6), kVoteDecided,
                        feast(10, 4), feast(1, 18), feast(11, 11)};
  return days[seed % days.size()];
}

struct Totals {
  int steps = 0;
  int restarts = 0;
  WindowTally windows;
};

void PlayOneRun(int seed, int rounds, const Options& options, Totals& totals) {
  // Starts again after ten rounds: round 12 takes the entry at 2, which is 40 steps.
  constexpr int kStepsOfRounds[] = {40, 40, 40, 200, 60, 160, 60, 200, 60, 140};
  Visit visit("random " + std::to_string(seed),
              {.tall = options.tall, .simplified_chinese = options.simplified_chinese, .seed = seed});
  // A day from the command line holds for all runs, whatever their seeds.
  DateTime now = options.date.value_or(DayOf(seed));
  visit.Server().SetNow(now);
  visit.Server().SendStandIns();
  visit.minds_errors = false;  // the player does
  RandomPlayer player(seed, visit.Server());
  player.tally = &totals.windows;
  // Counts the steps even of a run that ends in an exception. It is declared after the player, so
  // it runs while he still exists.
  const Finally count([&] { totals.steps += player.Steps(); });

  if (AccountOf(seed) == Account::New) {
    visit.Launch();
    visit.Register();
  } else {
    visit.EnterWithSampleAccount(/*skip_first_visits=*/AccountOf(seed) == Account::Sample);
  }
  for (int round = 0; round < rounds; ++round) {
    if (round % 2 == 1) player.SetOut();
    player.Wander(kStepsOfRounds[round % std::size(kStepsOfRounds)]);
    // Rounds 1, 4, 7 and so on end in a restart. Twenty rounds have seven of them, which move the
    // clock by 49 hours, so a long run also passes into new days.
    if (round % 3 == 1) {
      now = now.AddHours(7);
      // The server gets the new time before the restart, so that the game starts into it.
      visit.Server().SetNow(now);
      player.Restart(visit);
      ++totals.restarts;
    }
    player.FindTheWayOut(visit);
  }
  // The condition also acts: each time it is asked and the tutorial goes on, it does what is
  // offered, since waiting alone would not end it.
  visit.WaitUntil("the forced tutorial's end", [&] {
    if (TutorialUtil::TutorialEnd()) return true;
    visit.DoWhatIsOffered();
    return false;
  });
}

}  // namespace

void PlayAtRandomFromHome(int seed, int rounds) {
  Totals totals;
  PlayOneRun(seed, rounds, {}, totals);
}

bool PlayAtRandom(const Options& options) {
  constexpr int kRounds = 20, kStepsInShowing = 100;
  bool sound = true;
  Totals totals;
  // One failure marks the whole as unsound, but the remaining seeds and showings are still played.
  const auto run = [&](const std::string& from, const std::function<void()>& play) {
    try {
      play();
    } catch (const std::exception& error) {
      std::cout << "FAILED from " << from << ", " << error.what() << std::endl;
      sound = false;
    }
  };
  const std::vector<std::string> showings = options.NamesAmong(Workbench::ShowingNames());
  for (int seed = options.seed; seed < options.seed + options.random_runs; ++seed) {
    // From home, the rounds of a seed share one visit. For showings, each name gets a new bench
    // and a new player with the same seed.
    if (showings.empty()) run("home", [&] { PlayOneRun(seed, kRounds, options, totals); });
    for (const std::string& name : showings) {
      run(name, [&] {
        Workbench bench(name, options);
        bench.Play(Workbench::kUntilItStands);
        RandomPlayer(seed, Service<SampleGame>().Server()).WanderInShowing(kStepsInShowing);
      });
    }
  }
  // Only runs from home add to the totals, so there is nothing to sum up for showings.
  if (showings.empty()) {
    std::cout << totals.steps << " steps, " << totals.restarts << " restarts, " << totals.windows.Report()
              << std::endl;
  }
  return sound;
}

}  // namespace velumen
