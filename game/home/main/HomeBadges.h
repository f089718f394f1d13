#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"

namespace velumen {

/// The exclamation marks (bikkuri) that tell where something waits: on the main screen's buttons, and on the
/// lower bar's for home and gacha.
class HomeBadges : public Component {
 public:
  /// Hands them to the player's records, which keep them true.
  void Init();

  void RefreshHomeBikkuri();
  void SetIraiBikkuri(bool isActivate);
  void RefreshGachaBikkuri();
  /// The tag that says that a training run is under way.
  void RefreshIkuseiChuuIcon();

 private:
  void Register();

  Link<Object> irai_bikkuri{this, "taskButton/bikkuri"};
  Link<Object> present_bikkuri{this, "presentButton/bikkuri"};
  Link<Object> news_bikkuri{this, "newsButton/bikkuri"};
  Link<Object> ikusei_chuu_obj{this, "inTraining"};
  Tween gachaSeq;
};

}  // namespace velumen
