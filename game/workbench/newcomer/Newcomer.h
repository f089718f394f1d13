#pragma once

#include <initializer_list>
#include <string>

#include "game/workbench/Visit.h"

namespace velumen {

/// A player who has only what he has earned, and does everything by taps. Each errand begins and ends on
/// home's main screen, and reads whatever guide, help or notice comes up on its way.
class Newcomer {
 public:
  explicit Newcomer(Visit& visit) : visit(visit) {}

  /// From the first splash through the forced tutorial and every guide after it.
  void LiveFirstEvening();
  // Its parts: to home, from the splash on to the first meal, and the two that may follow.
  void Arrive();
  void FollowGreatGuides();
  void SpendEveningWithRuns();
  void SpendEveningAtHouse();
  /// Starts the program again at that time, and goes past the login bonuses.
  void ComeBack(DateTime when);

  /// The rewards of tasks, and the present box.
  void Collect();
  /// A whole run on auto play. Each takes another wizard as its main card, as far as he has them.
  void Train();
  /// The same from an event's top, at its spot.
  void TrainForEvent();
  void Spar();
  void VisitDisaster();
  void ReadEpisode(int episode);
  void Draw();
  void Shop();
  void LookThroughMenu();
  void LookAtParties();
  void FollowSomebody();
  void GrowMini();
  void HearVoices();
  void SeeWorkshop();
  void Brew();
  void OpenBook();
  /// Whatever is at hand, in the frying pan (0), the pot or the oven.
  void Cook(int cookware);
  void CookForAll();
  void PlayWithBeast();
  void Climb();
  void SendExplorers();
  void FetchExplorers();

 private:
  /// Until a finger reaches it and nothing more comes over it.
  void ReadOnTo(const std::string& control);
  /// Reads on to each, and taps it.
  void Press(std::initializer_list<std::string> controls);
  bool ReadOn();
  void GoHome();
  void ChooseNextWizard();
  void KeepRunGoing();
  void PlayRun();
  void Fight();

  Visit& visit;
  std::size_t runs = 0;
};

}  // namespace velumen
