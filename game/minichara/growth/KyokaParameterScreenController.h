#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class GrowthButtons;
class GrowthPlan;
class Image;
class Label;
class RadarChartViewController;

/// The first tab of growth (kyoka): the chart, and the controls of the parameter or skill chosen on it.
class KyokaParameterScreenController : public Component {
 public:
  void Build() override;
  /// The plan must outlive it. The chosen target stays.
  void InitParameterScreen(GrowthPlan& to, Callback<> changed);
  /// The buttons rest until the chart has grown.
  void AnimationNowParameter();
  void Refresh();
  void OnFrame() override;

  Link<RadarChartViewController> radarChartViewController{this, "chart"};
  Link<Object> controls{this, "controls"};

 private:
  void OnGraphParameter(int target);
  void Select(int target);
  void ShowChart();
  void ShowTarget();
  void ShowLimitItem();
  void ChangeLimitRelease(int by);

  Link<Label> target_name{this, "targetName"};
  Link<Label> needPointText{this, "targetValue"};
  Link<Label> singlePointText{this, "stepCost"};
  Link<Label> nextRankText{this, "nextRank"};
  Link<GrowthButtons> buttons{this, "stepper"};
  Link<Object> upperLimitReleaseObject{this, "limitItem"};
  Link<Image> itemIcon{this, "itemIcon"};
  Link<Label> haveCountItem{this, "itemCount"};
  Link<Label> limitReleaseParameter{this, "limit"};
  Link<Image> plusItemButton{this, "plusItem"}, minusItemButton{this, "minusItem"};
  Operation change_limit{this, "ChangeLimitRelease", &KyokaParameterScreenController::ChangeLimitRelease};

  GrowthPlan* plan = nullptr;
  Callback<> on_changed;
  int actualParameterId = 0;
};

}  // namespace velumen
