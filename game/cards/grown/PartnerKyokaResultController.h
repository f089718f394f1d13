#pragma once

#include <string>
#include <vector>

#include "engine/sound/Sound.h"
#include "engine/time/Routine.h"
#include "game/data/player/cards/MyCard.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CraneFlight;
class Image;
class Label;
class Particles;

/// The result of a growth (kyoka): the materials fly into the card as cranes, its experience is counted up,
/// and a limit is broken. Then come the answer's notices and what the card has gained.
class PartnerKyokaResultController : public QxWindow {
 public:
  /// To be loaded before `Init`.
  static std::vector<std::string> PictureNames(CardId id);

  /// Begins. `before` is the card as it was; the player's record has it grown. Either button destroys the
  /// window.
  void Init(const CardCopy& before, bool great_success, Callback<> nexCallback, Callback<> clCallback);
  void OnDestroy() override { barSeSource.Stop(); }

 private:
  Routine StartAnimation();
  Routine StartGrowthAnimation();
  Routine StartGrowthResultAnimation();
  Routine StartBarAnimation();
  Routine StartLimitOpenAnimation();
  void ShowLevel(int level);
  void ShowLimit(int count);
  void ShowBar(float fill, int missing_exp);
  void OnScreenTap() { barCoroutine.Stop(); }
  void OnNextButton() { Leave(nextCallback); }
  void OnCloseButton() { Leave(closeCallback); }
  void Leave(const Callback<>& callback);

  Link<Image> cardImage{this, "card"}, figureImage{this, "figure"}, additiveCardImage{this, "flash"};
  Link<Image> ringLights{this, "lit"}, whiteCurtainImage{this, "curtain"};
  Link<CraneFlight> cranes{this, "cranes"};
  Link<Object> desk{this, "desk"}, uiObjects{this, "numbers"}, verdict{this, "verdict"};
  Link<Object> successWord{this, "success"}, greatWord{this, "great"}, limitWord{this, "limitBroken"};
  Link<Label> cardNameText{this, "cardName"}, levelText{this, "level"}, limitText{this, "limit"};
  Link<Label> nextLevelText{this, "nextLevel"};
  Links<Image> limitStars{this, "star"};
  Link<Image> barImage{this, "bar/fill"};
  Link<Object> iku_kyoka_start{this, "gathering"}, iku_kyoka_success{this, "sparks"};
  Link<Object> iku_kyoka_great_success{this, "greatSparks"}, iku_kyoka_kaihou{this, "limitSparks"};
  Link<Particles> iku_kyoka_bar_follow{this, "barEnd"}, iku_kyoka_bar_levelup{this, "levelSparks"};
  Link<Object> screenButtonObj{this, "skip"}, closeButton{this, "closeResult"};
  Operation skip{this, "OnScreenTap", &PartnerKyokaResultController::OnScreenTap};
  Operation next{this, "OnNextButton", &PartnerKyokaResultController::OnNextButton};
  Operation finish{this, "OnCloseButton", &PartnerKyokaResultController::OnCloseButton};

  CardCopy oldInfo, newInfo;
  bool is_great = false;
  Callback<> nextCallback, closeCallback;
  Running allAnimationCoroutine, barCoroutine;
  Tween barSequence;
  Sound barSeSource;
};

}  // namespace velumen
