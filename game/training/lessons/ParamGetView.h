#pragma once

#include "engine/time/Routine.h"
#include "game/data/Ids.h"
#include "game/training/lessons/ParamGauge.h"

namespace velumen {
class CanvasGroup;
class Particles;
}  // namespace velumen

namespace velumen::Ikusei {

/// Gains leave the figure as folded stars and drop into their gauges, three parameters at a time. It also
/// shows a new trait.
class ParamGetView : public Component {
 public:
  static constexpr float kGainSkippableAfter = 0.5f, kTraitSkippableAfter = 1.1f;

  void Build() override;
  /// The hearts are as large as suits the main character.
  void Initialize(CardId mainCard);
  Task AnimateParamGet(std::vector<ParamChange> changes);
  /// Nothing is shown for a trait whose picture cannot be had.
  Task AnimateCharacteristic(CharacteristicId id);
  /// Ends either at once.
  void Hide();

 private:
  Task AnimateBatch(std::vector<ParamChange> changes);
  /// Gives how many stars there are now.
  int ThrowStars(const Sequence& flight, const ParamChange& change, int first);

  Link<CanvasGroup> canvasGroup{this, "canvasGroup"};
  Link<Object> baseImage{this, "baseImage"};
  Links<ParamGauge> gauges{this, "gauge"};
  Link<Object> starParent{this, "starParent"};
  TemplateLink star{this, "star"};
  Link<Particles> sparks{this, "sparks"};
  Link<Particles> hearts{this, "hearts"};
  Link<Object> characteristic{this, "characteristic"};
  Link<Image> characteristicIcon{this, "characteristicIcon"};

  std::vector<Ref<Object>> stars;
  Tween playing;
};

}  // namespace velumen::Ikusei
