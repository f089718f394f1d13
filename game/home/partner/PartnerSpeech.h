#pragma once

#include "engine/sound/Sound.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/home/partner/HomeVoices.h"

namespace velumen {

class Live2DControllerQx;
class Live2DMotion;
class SpeechBubble;

/// Lets the partner say a line (serifu): its voice, its bubble and its poses. The latest line wins.
class PartnerSpeech : public Component {
 public:
  struct Speaker : HomeSpeaker {
    Ref<Live2DControllerQx> model;  ///< none for a picture
    int serif_position = 0;
  };

  void Build() override;
  void OnDestroy() override { kyara_source.Stop(); }

  /// As soon as its voice is loaded; without one the line is shown all the same.
  void Say(const Speaker& speaker, const HomeLine& line);
  /// Ends what is being said, and calls off what is being loaded.
  void FallSilent();
  void HideBubble();
  /// Off: voices come without their bubble.
  void SetCanShowSerifu(bool can);

 private:
  void EndLoadVoice(const Speaker& speaker, const HomeLine& line);
  void ShowBubble(const Speaker& speaker, const std::string& text);

  Links<SpeechBubble> bubbles{this, "bubble"};
  Link<Object> particle_parent{this, "live2DParent"};
  TemplateLink kieru_particel{this, "vanish"};
  TemplateLink anniv_magic_particle{this, "magic"};

  Ref<Live2DMotion> motion;
  Ref<Object> magic_par;
  Sound kyara_source;
  Tween serifu_seq;
  int requests = 0;
  bool canShowSerifu = true;
};

}  // namespace velumen
