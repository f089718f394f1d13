#pragma once

#include "game/gacha/show/stage/GachaStage.h"

namespace velumen {

class CanvasGroup;
class Image;

/// The line with which an SR or SSR card announces itself: it drops in on hanging slips, before a magic
/// circle (mahoujin) that turns, while the voice speaks.
class GachaTextController : public GachaAct {
 public:
  /// It ends behind the white screen. A card without a line has none.
  Routine StartSpecialRarityAnimation(CharacterCardTable::Info card);
  /// The voice goes on over its card, until this.
  void StopVoice() { playVoice.Stop(); }

  /// Where the second slip hangs, by the characters on both.
  static Vec2 PlaceOfSecond(int first, int second);

 private:
  void Init(Rarity rarity);
  void HangSlips(std::string_view line);
  Tween StartGachTextAnimation();

  Link<Image> bgImage{this, "sky"};
  Link<Object> mahoujinPos{this, "circle"};
  Link<Image> inner{this, "inner"}, outer{this, "outer"};
  Link<Image> glow{this, "glow"};
  Link<CanvasGroup> text{this, "slips"};
  Links<Object> gachaText{this, "slip"};
  TemplateLink serifuParticleObj{this, "air"};

  using Number = Setting<float>;
  Setting<Vec2> mahoujinStartScale{this, "mahoujinStartScale"};
  Number mahoujinPosSpeed{this, "mahoujinPosSpeed"}, textScaleSpeed{this, "textScaleSpeed"},
      textAlphaSpeed{this, "textAlphaSpeed"}, firstWhiteBgStartTime{this, "firstWhiteBgStartTime"},
      firstWhiteBgSpeed{this, "firstWhiteBgSpeed"}, blurStartTime{this, "blurStartTime"},
      blurSpeed{this, "blurSpeed"}, slipDrop{this, "slipDrop"}, slipDropTime{this, "slipDropTime"},
      slipDelay{this, "slipDelay"}, slipSwingTime{this, "slipSwingTime"};
  Setting<Ease> mahoujinSetEase{this, "mahoujinSetEase"}, textScaleSetEase{this, "textScaleSetEase"};

  float fitting_scale = 1;
  Sound playVoice;
};

}  // namespace velumen
