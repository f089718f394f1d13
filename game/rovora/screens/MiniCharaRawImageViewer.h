#pragma once

#include "engine/templates/Link.h"
#include "game/data/Ids.h"

namespace velumen {

class Camera;
class Image;
class QxMiniKyara;

/// Films a mini character far off the screen and shows the film as an image, which can be greyed as a whole.
/// The image's middle is 75 above the figure's feet. It goes with the viewer.
///
///     viewer = Instantiate<MiniCharaRawImageViewer>(canvas);
///     viewer->InstantiateMiniChara(id, footer, MiniCharaRawImageViewer::footerMiniCharaCanvasSortOrder);
class MiniCharaRawImageViewer : public Component {
 public:
  static constexpr int mapMiniCharaCanvasSortOrder = 512, footerMiniCharaCanvasSortOrder = 531;

  /// The image is there at once, the figure when it is loaded.
  void InstantiateMiniChara(MissionCharaId id, const Ref<Object>& parent, int sortOrder);
  void DestoryMiniChara();
  void SetScale(float scale);
  void Grayout(bool on);
  void Grayout_On() { Grayout(true); }
  void Grayout_Off() { Grayout(false); }

  Ref<Object> rowImageTransform() const;
  /// None until it is loaded.
  Ref<QxMiniKyara> miniChara() const { return figure; }

  void Build() override;
  void OnDestroy() override { DestoryMiniChara(); }

 private:
  Link<Camera> miniCharaCamera{this, "miniCharaCamera"};
  Link<Object> miniCharaParent{this, "miniCharaParent"};
  TemplateLink rawImagePrefab{this, "rawImagePrefab"};
  Ref<Image> rawImageInstance, grayOutInstance;
  Ref<QxMiniKyara> figure;
};

}  // namespace velumen
