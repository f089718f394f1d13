#pragma once

#include "game/minichara/data/MiniFacts.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class RadarChartViewController;

/// What growing has made of a mini character: a block each for parameters, traits and positions, as far as
/// they changed.
class MiniCharaKyoukaResultWindow : public QxWindow {
 public:
  /// Compares with the copy that the player holds now, and opens.
  void Init(const MiniCopy& before);

 private:
  void ShowParameters(const MiniCopy& before, const MiniCopy& after);
  void ShowUnlockables(const MiniCopy& before, const MiniCopy& after);

  Link<Object> sheet{this, "windowObject"};
  Link<Object> blocks{this, "blocks"};
  Link<Object> parameterObj{this, "parameters"}, tokuseiObj{this, "traitBlock"},
      positionObj{this, "positionBlock"};
  Link<RadarChartViewController> radarChartViewController{this, "chart"};
  Link<Object> tokuseiListParent{this, "traits"}, positionParent{this, "positions"};
  TemplateLink row{this, "progress"};
};

}  // namespace velumen
