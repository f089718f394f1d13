#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/minichara/data/MiniFacts.h"

namespace velumen {

class Image;
class Label;

/// What a training run has made of a mini character: rank, score, date, positions, parameters and traits. The
/// parameters show their numbers and their ranks in turn; a tap turns them at once.
class MiniRecordView : public Component {
 public:
  /// Traits open their popups below `popup_parent`.
  void Show(const MiniCopy& mini, const std::string& date, const Ref<Object>& popup_parent);
  void StartToggle();

  Link<Object> position_parent{this, "positions"};

 private:
  void Invert(float seconds);
  void TapParameterInvert();

  Link<Image> rank{this, "rank"};
  Link<Label> score_text{this, "score"};
  Link<Label> date_text{this, "date"};
  Links<Object> position_icon{this, "position"};
  Links<Label> card_param_text{this, "param"};
  Links<Image> card_param_rank{this, "paramRank"};
  Link<Object> tokusei_parent{this, "traits"};
  Operation invert{this, "TapParameterInvert", &MiniRecordView::TapParameterInvert};

  Tween toggling;
  bool shows_ranks = false;
};

}  // namespace velumen
