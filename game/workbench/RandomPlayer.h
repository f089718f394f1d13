#pragma once

#include <deque>
#include <map>
#include <random>
#include <string>

#include "engine/base/Vec2.h"
#include "engine/objects/Life.h"

namespace velumen {

namespace sample {
class Server;
}
class Visit;

/// A player who taps, double-taps, holds, drags, types and presses back at random, preferring what he has
/// seldom used, while the server now and then refuses or breaks off. A seed replays exactly. Whatever goes
/// wrong is thrown, with the seed and his last deeds.
class RandomPlayer : public Living {
 public:
  RandomPlayer(int seed, sample::Server& server);
  ~RandomPlayer() { EndLife(); }

  /// Throws on a logged error; the dialog of a refused request is none.
  void Wander(int steps);
  /// The same in a showing. It stands outside its scene, so the run is over when that is asked for.
  void WanderInShowing(int steps);
  /// With the back key and the top dialog's buttons, and on a screen that has one with its `Visit::Guide`.
  /// Throws if that reaches neither home nor the title, or if the books disagree at home.
  void FindTheWayOut(Visit& visit);

 private:
  struct Target {
    std::string path;
    Vec2 point;
  };

  int Below(int count) { return static_cast<int>(dice() % count); }
  void Step();
  void MakeTrouble();
  Target ChooseTarget();
  bool AnswerDialog();
  void Note(std::string deed);
  void Wait(double seconds);
  [[noreturn]] void Fail(const std::string& why) const;

  const int seed;
  sample::Server& server;
  std::mt19937 dice;
  std::map<std::string, int> uses;  // by path
  std::deque<std::string> last_deeds;
  std::string first_error;
  bool may_have_lost_an_answer = false;  // since the books were last compared
  bool is_in_showing = false;
  bool has_left_showing = false;
};

}  // namespace velumen
