#pragma once

#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/training/places/talk/TalkDataManager.h"

namespace velumen {
class Image;
class Label;
class QxButton;
}  // namespace velumen

namespace velumen::Ikusei {

class LoveGauge;

/// One partner in the talk's panel. One whose love is full cannot be chosen.
class TalkPartner : public Component {
 public:
  Link<QxButton> button{this, "button"};

  void Show(const std::string& faceIcon, ParamType attribute, int loveValue);
  void SetSelected(bool on);

 private:
  Link<Image> partnerIcon{this, "partnerIcon"};
  Link<Image> paramIcon{this, "paramIcon"};
  Link<LoveGauge> love{this, "love"};
  Tween animateTween;
};

/// A lesson's level, and how near the next one is.
class TalkCommuLevel : public Component {
 public:
  void SetGeuge(TalkDataManager::LessonLevel now);
  /// What a talk would make of it flashes.
  void SetResultInfo(TalkDataManager::LessonLevel then);
  void OnDisable() override { flashTweener.Kill(); }

 private:
  Link<Image> gaugeImage{this, "gaugeImage"};
  Link<Image> flashingImage{this, "flashingImage"};
  Link<Label> levelText{this, "levelText"};
  Link<Object> levelUpImage{this, "levelUpImage"};
  int showLevel = 0;
  Tween flashTweener;
};

/// The stage of the talk's panel: the partners, and the five lessons.
class TalkTerminal : public Component {
 public:
  Event<PartnerType> OnSelect;

  void Build() override;
  /// With the chosen partner lit, and what a talk with him would bring.
  void Show(const TalkDataManager& run, PartnerType selected);

 private:
  Links<TalkPartner> partners{this, "talkPartner"};
  Links<TalkCommuLevel> commuLevel{this, "commuLevel"};
};

}  // namespace velumen::Ikusei
