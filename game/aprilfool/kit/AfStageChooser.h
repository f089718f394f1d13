#pragma once

#include "game/aprilfool/kit/AfProps.h"
#include "game/aprilfool/kit/AfStage.h"

namespace velumen {

class QxButton;

/// Three levels, none of them locked, each with its backdrop and its foe. A new backdrop is wiped in, or with
/// `slides` pushes the old one out.
class AfStageChooser : public Component {
 public:
  /// A stage has come to the front; also on opening.
  Event<AfStage> OnShown;
  Event<AfStage> OnChosen;
  Event<> OnBack, OnRule;

  /// On the stage that was chosen last.
  void Open();
  void Close() { Node().SetActive(false); }
  void SetEnableButton(bool on);

 private:
  void SelectStage(AfStage to);
  void ShowStage();
  void Confirm();
  void Back() { OnBack.Fire(); }
  void Rule() { OnRule.Fire(); }

  PictureList backdrops{this, "backdrops"};
  PictureList foes{this, "foes"};
  Setting<bool> slides{this, "slides", false};
  Link<Image> backdrop{this, "backdrop"};
  Link<Image> old_backdrop{this, "oldBackdrop"};
  Link<Image> foe{this, "foe"};
  Links<QxButton> buttons{this, "stage"};
  Operation select_stage{this, "SelectStage", &AfStageChooser::SelectStage};
  Operation confirm{this, "Confirm", &AfStageChooser::Confirm};
  Operation back{this, "Back", &AfStageChooser::Back};
  Operation rule{this, "Rule", &AfStageChooser::Rule};

  AfStage stage = AfStage::Easy;
  Tween change;
};

std::string AfStageName(AfStage stage);

}  // namespace velumen
