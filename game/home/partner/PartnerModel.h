#pragma once

#include <string>

#include "engine/templates/Link.h"
#include "game/data/CharaId.h"

namespace velumen {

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
  void Spawn(const std::string& file);
  void AdjustKyaraTapArea();
  void Live2DLookAddLookFunction();
  Vec2 Position() const;

  Link<Object> live2DParent{this, "live2DParent"};
  Link<Object> serifu_tap_button{this, "serifu_tap_button"};
  Link<Object> head_tap{this, "head_tap"};
  Links<Object> hand_tap{this, "hand_tap"};
  Links<Object> body_tap{this, "body_tap"};
  Link<Object> CheatLive2DLookButton{this, "CheatLive2DLookButton"};
  Operation look{this, "Live2DLookAddLookFunction", &PartnerModel::Live2DLookAddLookFunction};

  Ref<Live2DControllerQx> home_live2d;
  CharaId home_chara_id{};
  bool live2d_is_adult = false;
  float nearness = 0;
  int requests = 0;
};

}  // namespace velumen
