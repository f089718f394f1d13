#pragma once

#include "engine/objects/Component.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"

namespace velumen {

class RovoraEventSympathyView;

/// What the gauge of trust shows. It lags behind the player's record while a gain is counted up.
struct SympathyDataPack {
  /// With the level before, the level now, and what to call when their talks are over.
  using Talks = Callback<int, int, Callback<>>;

  SympathyDataPack() = default;
  SympathyDataPack(int currentExp, int currentLevel, Talks talks = {});

  bool IsMax() const { return CurrentLevel >= MaxLevel; }
  float Fill() const;

  int CurrentExp = 0;  ///< within the level
  int CurrentLevel = 0;
  int ExpToNextLevel = 0;
  int MaxLevel = 0;
  Talks OnOpenMiniConversation;
};

/// Lets a `SympathyGauge` run through a gain that the server has granted: level by level, each with its
/// celebration and its talks.
class RovoraEventSympathyPresenter : public Component {
 public:
  void InjectDataPack(SympathyDataPack dataPack) { pack = std::move(dataPack); }
  void Initialize();
  /// Over when the last talk is.
  Running InjectExperience(int addExp);
  /// To the values of the player's record at once. No talk is left out.
  void Skip() { is_skipped = true; }
  /// For a host that hides its controls: the sparks of the highest level go with them.
  void SetActiveObjects(bool isActive);

 private:
  Task Gain(int exp);
  Task CountUp(int exp);
  Task PlayTalks();
  void Draw();
  Ref<RovoraEventSympathyView> View() const;

  SympathyDataPack pack;
  int talked_level = 0;  ///< the last one whose talks have begun
  bool is_skipped = false;
};

}  // namespace velumen
