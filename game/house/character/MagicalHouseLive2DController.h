#pragma once

#include <string>
#include <vector>

#include "engine/sound/Sound.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/CharaId.h"
#include "game/data/VoiceType.h"
#include "game/data/tables/house/WizardsHouseCharaMotionTable.h"

namespace velumen {

class Live2DControllerQx;
class Live2DMotion;
class SpeechBubble;

/// `Animation` and `Phonograph` play the poses of the latest voice: the house's own, and those of home.
enum class Live2DType { Show, Animation, LookOn, LookOff, Phonograph };

inline constexpr char kDefaultFace[] = "exp_normal01", kIdleMotion[] = "idle_basic";

/// "voice_5_62_1_adult"
std::string HouseVoiceName(CharaId chara, VoiceType type, int number, bool adult = false);
/// The face that the player has chosen for him in his room.
std::string GetFaceName(CharaId chara);

/// Shows a character in the wizards' house and lets him speak: in the greeting, in his room and at the voice
/// player. Its lines go into the `SpeechBubble` named "bubble", if its template has one. Without a model all
/// deeds are harmless.
class MagicalHouseLive2DController : public Component {
 public:
  void Build() override;
  void OnDisable() override { StopAnimation(); }

  /// The file must be loaded. The model is unseen until `Show`; none if there is no such model.
  Ref<Live2DControllerQx> InitLive2D(CharaId chara, const std::string& file);
  /// Also calls off a voice that is being loaded.
  void ResetLive2D();
  Ref<Live2DControllerQx> Live2D() const { return live2D; }

  /// With `stop_and_play` it takes the place of the poses under way.
  void PlayLive2D(Live2DType type, bool stop_and_play = false);
  void StopAnimation();
  void PlayAnimation(std::string_view motion);
  void PlayExpression(std::string_view expression);

  /// The latest voice wins. An empty text is that of the voice's row. `started` also comes for a voice that
  /// is missing, with a sound that has no clip.
  void PlayVoiceAndAnimation(const std::string& voice, const std::string& text, Callback<Sound> started,
                             Live2DType type);
  /// Without a line.
  void PlayVoiceAndAnimationByDroplet(const std::string& voice);
  /// Stops the voice that it keeps, and keeps this one.
  void SetKyaraSource(Sound source);
  /// In the home scene the house's screen keeps the voices in its place.
  void HandVoicesTo(Callback<Sound> keeper) { voice_keeper = std::move(keeper); }

  void SetCanShowSerifu(bool can) { canShowSerifu = can; }
  void StopSerifuSeq();

 private:
  /// `spoken` comes when the voice has begun.
  void Speak(const std::string& voice, Live2DType type, Callback<Sound> spoken);
  Task FollowPoses(std::vector<WizardsHouseCharaMotionTable::Info> poses);
  std::string LineOf(std::string_view voice) const;
  void ShowSerifText(const std::string& text, Live2DType type);

  OptionalLink<SpeechBubble> bubble{this, "bubble"};

  Ref<Live2DControllerQx> live2D;
  Ref<Live2DMotion> home_motion;
  Ref<Object> magic_par;
  CharaId saveCharaId{};
  std::string saveVoiceName;
  Callback<Sound> voice_keeper;
  Sound chara_audio_source;
  Running live2DCo;
  Tween serifu_seq;
  int voice_requests = 0;
  bool canShowSerifu = true;
};

}  // namespace velumen
