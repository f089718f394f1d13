#include "app/Random.h"

#include <iostream>

#include "app/Workbench.h"
#include "game/workbench/RandomPlayer.h"
#include "game/workbench/SampleGame.h"
#include "game/workbench/Visit.h"

namespace velumen {

void PlayAtRandomFromHome(int seed, int rounds, const Options& options) {
  constexpr int kStepsARound = 40;
  Visit visit("random " + std::to_string(seed), {options.tall, options.simplified_chinese});
  visit.EnterWithSampleAccount(/*skip_first_visits=*/true);
  visit.minds_errors = false;  // the player does
  RandomPlayer player(seed, visit.Server());
  for (int round = 0; round < rounds; ++round) {
    player.Wander(kStepsARound);
    player.FindTheWayOut(visit);
    if (!Visit::IsIn("Home")) return;
  }
}

bool PlayAtRandom(const Options& options) {
  constexpr int kRounds = 10, kStepsInShowing = 100;
  bool sound = true;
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
    if (showings.empty()) run("home", [&] { PlayAtRandomFromHome(seed, kRounds, options); });
    for (const std::string& name : showings) {
      run(name, [&] {
        Workbench bench(name, options);
        bench.Play(Workbench::kUntilItStands);
        RandomPlayer(seed, Service<SampleGame>().Server()).WanderInShowing(kStepsInShowing);
      });
    }
  }
  return sound;
}

}  // namespace velumen
