#pragma once

#include "engine/objects/SingletonComponent.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {

class CardGrowItem;
class GrowthDesk;
class IkuseiCardListView;

/// Leads a new player through the first growth of a card: from the party screen's button to the result, and
/// home. The windows on the way call its numbered steps.
class CardTutorialController : public SingletonComponent<CardTutorialController> {
 public:
  /// For the party screen. The guides stand on `instanceWinParent`; the last one leads to `homeButton`.
  static void TutorialStart(const Ref<Object>& instanceWinParent, const Ref<Object>& growthButton,
                            const Ref<Object>& homeButton = {});
  /// None unless it is under way.
  static Ref<CardTutorialController> Running();
  /// The growth is posted, and its result is not to be left yet.
  bool IsWaitCardTutorial() const { return cardTutorialState == State::GrowWait; }

  void ContinueTutorial1(const Ref<IkuseiCardListView>& list);
  void TutorialGrowthCard2(const Ref<GrowthDesk>& desk);
  void TutorialGrowthCardDecision4(const Ref<Object>& okButton);
  void WaitForGrowth();
  void TutorialGrowthResult5(const Ref<Object>& closeButton);
  void TutorialBackHome6();

  /// Lets the player go; it will be offered again.
  void Leave();
  /// For good, because the player lacks what it takes.
  void GiveUp();

 private:
  enum class State { BeforeStart, Run, GrowWait, Finish };
  using Step = MiniTutorialController::Info;

  /// The step with only that control to be tapped, and the arrow pointing at it from above or below.
  Step PointingAt(const Ref<Object>& control, PosRef direction, Step step = {});
  /// Goes on with that step, with a new guide if none is there.
  void Append(Step step);
  void CountPowder(const Ref<GrowthDesk>& desk);
  static void Next();

  State cardTutorialState = State::BeforeStart;
  Ref<Object> home_button;
  Ref<IkuseiCardListView> target_list;
  int powder_count = 0;
};

}  // namespace velumen
