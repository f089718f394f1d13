#pragma once

#include "engine/objects/Component.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "engine/time/Scope.h"
#include "game/data/Ids.h"
#include "game/data/RewardInfo.h"
#include "game/rovora/tables/RovoraIds.h"

namespace velumen {

class BeastResponseAnimationView;
class CanvasGroup;
class FadingPanel;
class Image;
class Label;
class QxButton;
class QxMiniKyara;

/// The stage of the contact screen: the figures, what is told below them, and the beast's present.
class RovoraEventContactView : public Component {
 public:
  /// Loads what it shows. The guest stands beside the beast.
  Task SetMiniCharacters(MissionCharaId guest, BeastId beast);
  /// The guest cheers; over when the commands may be used again.
  Task PlayMiniCharaAnimation();

  /// Over when the beast has answered and its line can be read.
  Task ShowResponse(int beast_response_id);
  /// `present` may be null.
  void ShowReward(const std::string& text, const RewardInfo* present);
  void SkipReward() { reward_motion.CompleteTweens(); }
  /// Clears the stage.
  void ShowSelectCommand();

  /// Fades all controls out or in.
  Task SwitchDisplayUI(bool visible);

  Link<BeastResponseAnimationView> nest{this, "nest"};

 private:
  void HideGainedItem();

  Link<Object> _miniCharaParent{this, "guest"};
  Link<FadingPanel> _textBox{this, "responseBox"}, _gainTextBox{this, "rewardBox"};
  Link<Label> _textBoxText{this, "response"}, _gainTextBoxText{this, "reward"},
      _gainItemCountText{this, "presentCount"};
  Link<Object> _gainItemEffect{this, "presentLight"};
  Link<Image> _gainItemImage{this, "presentIcon"};
  Links<CanvasGroup> _uiOffCanvasGroups{this, "controls"};
  Setting<float> guest_scale{this, "guestScale", 10};
  Ref<QxMiniKyara> _miniChara;
  Scope reward_motion;
};

}  // namespace velumen
