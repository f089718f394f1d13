#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/resources/sound/CommonSounds.h"

namespace velumen {

class CanvasGroup;

/// How every window comes and goes: it zooms and fades for 0.1 s, and takes no input meanwhile. Derive from
/// it or hold one. A closed window is switched off and can be opened again.
///
///     <WindowFrame with="ShopWindow" title="SHOP_TITLE" onClose="Close"> … </WindowFrame>
class QxWindow : public Component {
 public:
  /// `finish` runs when the window takes input.
  void Open(Callback<> finish = {});
  /// `finish` runs when it is hidden; that is the place to destroy it.
  void Close(Callback<> finish = {});

  /// The one on its own object, which is added if there is none.
  Ref<CanvasGroup> WindowCanvasGroup();

  void ReadTemplate(Attributes& attributes) override;

 private:
  Ref<Object> Zoomed();
  void CloseFromTemplate() { Close(); }

  /// What zooms: the sheet without the curtain. Without one, the whole.
  OptionalLink<Object> windowObject{this, "windowObject"};
  Operation close{this, "Close", &QxWindow::CloseFromTemplate};
  CommonSE openSE = CommonSE::none;
  Vec2 originalScale{1, 1};
  Tween opening, closing;
};

}  // namespace velumen
