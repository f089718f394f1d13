#pragma once

#include <string>

#include "engine/time/Routine.h"
#include "game/training/model/Definitions.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen::Ikusei {

class IkuseiViewManager;

/// All that the guide says and shows in the first run. Each speech takes the place of the one before; those
/// that end on a lifted control go on with `Skip`. Arrows find their controls by themselves.
class FirstRunGuide : public Living {
 public:
  using TopAndBottom = std::optional<std::pair<ParamType, ParamType>>;

  /// `lines`: the key of the 65 lines, with {0} for the number.
  FirstRunGuide(Ref<IkuseiViewManager> view, std::string lines) : view(view), lines(std::move(lines)) {}

  static void Skip();
  /// The speech is over, and the guide may still be running off.
  static auto UntilClosed() {
    return Until([guide = MiniTutorialController::Instance()] {
      return !guide || guide->GetStatus() == TutorialOverlay::Status::Closing;
    });
  }
  static auto UntilGone() {
    return Until([guide = MiniTutorialController::Instance()] { return !guide; });
  }

  void ExplainLessons();
  void ExplainGains(std::pair<ParamType, ParamType> raised);
  void ExplainRest();
  void ExplainTraits();
  void ExplainSee(TopAndBottom params);
  void OfferFreeChoice();
  void Praise();
  void DemandRest();
  void Remind();
  void ExplainEpisode();
  void AnnounceLastLesson();
  /// From the last lesson to the button that awakens. It calls `endTurn` twice, and waits for the part's
  /// result.
  void ExplainPartEnd(TopAndBottom params, Callback<> endTurn);
  void ExplainEarnings();
  void ExplainMini(Callback<> runIsOver);

  // Without a word.
  void ShowArrowCommuButtonSelect();
  void SetHighlightCommandButtons();
  void SetHighlightKakuseiButton();

 private:
  using Pass = MiniTutorialController::Info;

  void Play(std::vector<Pass> passes);
  template <class... Values>
  std::string GetSerifu(int line, const Values&... values) const;
  /// A line without the curtain, and one with it and only these controls above it.
  Pass Say(int line, Pass pass = {}) const;
  Pass Show(int line, TutorialOverlay::Controls controls, Pass pass = {}) const;
  Pass Pointing(const Ref<Object>& at, PosRef direction, Pass pass);
  /// It waits for that control; `within` is lifted in its place, if given.
  Pass Press(const Ref<Object>& control, Pass pass, const Ref<Object>& within = nullptr);
  Pass PressCommand(CommandType command, Pass pass);
  Pass ChooseLesson(Pass pass) const;
  /// Lights the part's score (0), diagram (1) or traits (2), or none; likewise the earnings' rank (0) or
  /// cards (1).
  Callback<> LightPartResult(int which);
  Callback<> LightEarnings(int which);

  Ref<IkuseiViewManager> view;
  std::string lines;
};

}  // namespace velumen::Ikusei
