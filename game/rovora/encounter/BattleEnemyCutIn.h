#pragma once

#include "engine/objects/Component.h"
#include "engine/templates/Link.h"
#include "engine/time/Scope.h"
#include "game/battle/model/BattleTypes.h"
#include "game/battle/model/DisasterCutInData.h"

namespace velumen {

class CanvasGroup;
class EnemyCameraman;
class Image;
class Label;

/// The entrance of a continuous battle's Disaster, and its fall or change of form. Set each up, then play it
/// together with the camera's half.
class BattleEnemyCutIn : public Component {
 public:
  void SetUpStartCutIn(const DisasterCutInData& data, const Ref<EnemyCameraman>& camera);
  void PlayStartAnimation(const DisasterCutInData& data, Callback<> end);
  void SetUpClosingCutIn(const DisasterCutInData& before, const DisasterCutInData& after, bool switchForm);
  void PlayCloseAnimation(const DisasterCutInData& before, DisasterFormType beforeForm,
                          DisasterFormType afterForm, Callback<> end);
  void Clear();
  /// From a skip until the next entrance is set up.
  bool IsSkip() const { return _isSkip; }

 private:
  void OnClickSkipButton();
  void At(float seconds, std::function<void()> deed);
  void Switch();
  void ShowPicture(bool on);
  void TintPicture(float from, float to, float seconds);
  void PlayFall();
  void PlayChange(int switching_frame);
  void HideClosing();
  void End();

  Link<Image> curtain{this, "curtain"}, overCurtain{this, "overCurtain"};
  Link<CanvasGroup> rawImage{this, "picture"};
  Link<Label> nameText{this, "nameText"};
  Link<Object> nameTag{this, "tag"}, particles{this, "particles"}, skipButton{this, "skipButton"};
  TemplateLink resultBattleEffectPrefab{this, "battleEffect"};
  Operation skip{this, "Skip", &BattleEnemyCutIn::OnClickSkipButton};

  Ref<EnemyCameraman> cameraman;
  Ref<Object> _switchingParticle, _resultBattleEffect;
  std::vector<Ref<Object>> _closeBattleEffect;
  Callback<> on_end;
  bool is_closing = false, _isSkip = false;
  Scope planned;
};

}  // namespace velumen
