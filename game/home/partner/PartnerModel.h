#pragma once

#include <string>

#include "engine/templates/Link.h"
#include "game/data/CharaId.h"

namespace velumen {

class CharacterZoom;
class Live2DControllerQx;

/// The partner (kyara) as a model that moves, with the touch areas that grow with it.
class PartnerModel : public Component {
 public:
  /// The latest call wins. Its `shown` comes also if there is no such model.
  void Show(const std::string& file, CharaId chara, Callback<> shown);
  /// Also calls off what is being loaded.
  void DestroyLive2D();
  /// From 0, the whole figure, to 1, its face from near.
  void ResizeKyara(float nearness);
  /// May be none.
  Ref<Live2DControllerQx> Live2D() const { return home_live2d; }

 private:
  void Spawn(const std::string& file, CharaId chara);
  void Live2DLookAddLookFunction();

  Link<Object> live2DParent{this, "live2DParent"};
  Link<CharacterZoom> zoom{this, "serifu_tap_button"};
  Link<Object> CheatLive2DLookButton{this, "CheatLive2DLookButton"};
  Operation look{this, "Live2DLookAddLookFunction", &PartnerModel::Live2DLookAddLookFunction};

  Ref<Live2DControllerQx> home_live2d;
  int requests = 0;
};

}  // namespace velumen
