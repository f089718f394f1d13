#pragma once

#include <map>
#include <memory>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/Ids.h"

namespace velumen {
class Camera;
class Image;
class QxMiniKyara;
class Texture;
}  // namespace velumen

namespace velumen::Ikusei {

/// Films one mini character, far off the screen, into a texture of 720 × 675 that several windows show. Its
/// feet are 292 below the middle.
class MiniCharaView : public Component {
 public:
  /// When the awakening lets it appear.
  static constexpr float kAppearsAt = 11 / 3.0f;

  void Initialize(std::shared_ptr<Texture> renderTexture);
  /// The latest wish wins over those that still load.
  void Show(MissionCharaId id);
  void Hide();
  void ClearMiniChara();
  void PlayMotion(MissionCharaId id);
  Routine AnimateKakusei();

  Ref<QxMiniKyara> Displayed() const { return displayChara; }

 private:
  void ShowNobody();
  void ShowLoaded(MissionCharaId id);

  Link<Camera> miniCharaCamera{this, "miniCharaCamera"};
  Link<Object> miniCharaParent{this, "miniCharaParent"};
  std::map<MissionCharaId, Ref<QxMiniKyara>> miniCharaDic;
  Ref<QxMiniKyara> displayChara;
  MissionCharaId wanted = MissionCharaId::none;
};

/// For an image of that texture. A form that the player has never woken is a shade; one of the highest rarity
/// is a flat shadow, with the question mark over it.
void HideUnlessAwakened(MissionCharaId id, Image& image, Object& questionMark);

}  // namespace velumen::Ikusei
