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
class WindowTally;

/// A player who taps, double-taps, holds, drags, types and presses back at random, preferring what he has
/// never used and what has led him to such things, while the server now and then refuses or breaks off. A
/// seed replays. Whatever goes wrong is thrown, with the seed and his last deeds.
class RandomPlayer : public Living {
 public:
  RandomPlayer(int seed, sample::Server& server);
  ~RandomPlayer() { EndLife(); }

  /// Told of each screen that he sees, if there is one.
  WindowTally* tally = nullptr;
  int Steps() const { return steps_taken; }

  /// Throws on a logged error; the dialog of a refused request is none.
  void Wander(int steps);
  /// The same in a showing. It stands outside its scene, so the run is over when that is asked for.
  void WanderInShowing(int steps);
  /// From home towards a battle, a run, the house, the kitchen or an event, as far as its buttons are there.
  /// Until he looks for the way out he then prefers buttons that lead on.
  void SetOut();
  /// Taps once more, ends the program before that is answered, and starts it again.
  void Restart(Visit& visit);
  /// With the back key and the top dialog's buttons, on a screen that has one with its `Visit::Guide`, and
  /// where those lead nowhere with any button. Throws if that does not reach home, or if the books disagree
  /// there. In the forced tutorial he only goes a little way on.
  void FindTheWayOut(Visit& visit);

 private:
  struct Target {
    std::string path;
    Vec2 point;
  };

  struct Experience {
    int uses = 0;
    float promise = 1;  ///< 1: never used; else the less, the further it is from there to something new
  };

  int Below(int count) { return static_cast<int>(dice() % count); }
  void SeedTheGame();
  void Step();
  void MakeTrouble();
  Target ChooseTarget();
  void Hold(const Target& target);
  void TapSomething();
  void Learn(const std::string& path);
  void GoOnInTutorial(Visit& visit);
  void CompareBooks(Visit& visit);
  bool AnswerDialog();
  void Note(std::string deed);
  void Wait(double seconds);
  [[noreturn]] void Fail(const std::string& why) const;

  const int seed;
  sample::Server& server;
  std::mt19937 dice;
  std::map<std::string, Experience> experience;  // by path
  Experience* last_used = nullptr;
  int steps_taken = 0;
  std::deque<std::string> last_deeds;
  std::string first_error;
  bool may_have_lost_an_answer = false;  // since the books were last compared
  bool is_eager = false;
  bool is_in_showing = false;
  bool has_left_showing = false;
};

}  // namespace velumen
