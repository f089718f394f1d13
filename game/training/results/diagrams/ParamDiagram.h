#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/data/Ids.h"
#include "game/training/model/ParamValue.h"

namespace velumen {
class Image;
class Label;
}  // namespace velumen

namespace velumen::Ikusei {

class ParamPartResultEffect;
class PolygonRenderer;

/// The five parameters as a polygon in the heart of a flower, 640 across. Its numbers take turns with their
/// rank letters; a tap turns them over at once.
class ParamDiagram : public Component {
 public:
  /// The polygon grows out of the middle.
  void Show(const ParamValue& param);
  void Hide();
  void ShowParamPartResultEffect(const std::vector<MedalId>& beforeTurnMedalIds,
                                 const std::vector<MedalId>& currentMedalIds);
  /// A tutorial darkens the polygon while it speaks of something else.
  void SetMask(bool on);

  void OnDisable() override { Hide(); }

 private:
  void Alternate(bool numbers_first);
  void SetNumberAlpha(float alpha);
  void OnClickParamFadeButton();

  // By `DiagramOrder`.
  Links<Label> num{this, "num"};
  Links<Image> rankImage{this, "rankImage"};
  PictureList rankSprite{this, "rankSprite"};
  Link<PolygonRenderer> polygon{this, "polygon"};
  Link<PolygonRenderer> maskPolygon{this, "maskPolygon"};
  Link<ParamPartResultEffect> paramPartResultEffect{this, "paramPartResultEffect"};
  Operation flip{this, "Flip", &ParamDiagram::OnClickParamFadeButton};
  Tween growing, alternating;
};

/// The same flower with two polygons: what the parameters are, and behind it what they would become.
class ParamBonusDiagram : public Component {
 public:
  void Show(const ParamValue& current);
  void SetResultParam(const ParamValue& result);

 private:
  void SetText(const ParamValue& param);
  void DrawBonus(const ParamValue& param);

  // By `DiagramOrder`.
  Links<Label> paramAmountPointText{this, "num"};
  Links<Label> paramRankText{this, "rankText"};
  Links<Object> maxImage{this, "maxImage"};
  Links<Image> paramTipImage{this, "tip"};
  PictureList paramTipSprite{this, "tipSprite"};  // unchanged, changed
  Link<PolygonRenderer> baseParamPolygon{this, "baseParamPolygon"};
  Link<PolygonRenderer> bonusParamPolygon{this, "bonusParamPolygon"};
  ParamValue currentParam, drawn;
  Tween growing;
};

}  // namespace velumen::Ikusei
