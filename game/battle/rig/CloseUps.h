#pragma once

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/templates/Link.h"
#include "game/battle/model/BattleTypes.h"
#include "game/resources/characters/QxMiniKyara.h"

// Those whom a `Cameraman` films. A figure that the content server lacks is left out, and all else goes on.
namespace velumen {

struct BattleDisaster;
struct MissionCharacterInfo;

/// A figure before its aura.
class CloseUp : public Component {
 public:
  /// It turns white and back in 0.4 s.
  void Flash();
  /// The same, and from the height of the flash on it has its aura.
  void Awaken();
  Ref<CanvasGroup> Aura() const { return aura; }

  void Play(MiniKyaraAnimation animation);
  /// The same, drawn out to the length of a cut-in.
  void PlaySlowly(MiniKyaraAnimation animation);
  void SetAnimatorSpeed(float speed);
  /// It stands still at that part of a motion.
  void Freeze(std::string_view state, float normalized_time);
  void CloseEye();

 protected:
  void SetAura(Color color, std::string piece);

  Link<Object> body{this, "body"};
  Link<CanvasGroup> aura{this, "aura"};
  Ref<QxMiniKyara> model;
};

/// A mini character, at its feet. It is 13.6 of a stage's units high.
class MiniCloseUp : public CloseUp {
 public:
  /// Without a colour the aura has that of the member's magic.
  void Initialize(const MissionCharacterInfo& member, std::optional<Color> aura_color = {});
};

/// A Disaster before its wings, at its middle. It is 760 wide.
class DisasterCloseUp : public CloseUp {
 public:
  void Initialize(const BattleDisaster& disaster, DisasterFormType form);
  /// Black makes it a silhouette.
  void SetTint(Color tint);

 private:
  Links<Image> wings{this, "wing"};
  Links<Object> shoulders{this, "shoulder"};
};

/// Gives the image the backdrop of the Disaster's present form, or else its plain colour.
void ShowBackdropOf(const BattleDisaster& disaster, Image& curtain);

}  // namespace velumen
