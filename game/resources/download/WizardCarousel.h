#pragma once

#include "engine/sound/Sound.h"
#include "engine/templates/Link.h"

namespace velumen {

class CanvasGroup;
class Image;
class Label;

/// One wizard at a time, with a profile and a voice. A swipe turns to the next; a tap makes the wizard speak.
class WizardCarousel : public Component {
 public:
  static constexpr int kWizards = 21;

  void Build() override;
  void OnDestroy() override { Hush(); }

  /// From 1; beyond either end it goes round.
  void Show(int wizard);
  int Shown() const { return visualIndex; }
  void Hush() { voice.Stop(); }

  /// A press that was short enough to be a swipe or a tap has ended, this far from where it began.
  void OnGesture(Vec2 way);

 private:
  void Turn(int by) { Show(visualIndex + by); }
  void FillProfile();
  void FadeIn();
  void Greet();
  void Say(std::string name);

  Link<Image> wizard{this, "wizard"};
  Link<Image> flare{this, "flare"};
  Link<CanvasGroup> message{this, "message"};
  Link<Label> messageText{this, "messageText"};
  Link<CanvasGroup> profile{this, "profile"};
  Link<Image> countryIcon{this, "countryIcon"};
  Link<Label> catchCopy{this, "catchCopy"}, charaName{this, "charaName"}, cv{this, "cv"};
  Link<Label> height{this, "height"}, birthday{this, "birthday"}, country{this, "country"};
  Link<Label> magicTool{this, "magicTool"}, description{this, "description"};
  Link<Object> leftCursor{this, "leftCursor"}, rightCursor{this, "rightCursor"};
  Link<Object> dots{this, "dots"};
  TemplateLink dot{this, "dot"};
  // The master data is not there yet at the first download, so the template has these, one for each wizard.
  Setting<std::vector<float>> countries{this, "countries"}, heights{this, "heights"};
  Setting<std::vector<std::string>> birthdays{this, "birthdays"};
  PictureList countryIcons{this, "countryIcons"};
  Operation turn{this, "Turn", &WizardCarousel::Turn};

  int visualIndex = 1;
  bool takes_gestures = false;
  Sound voice;
};

}  // namespace velumen
