#pragma once

#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/resources/sound/CommonSounds.h"

namespace velumen {

class CanvasGroup;

/// How every window comes and goes: it zooms and fades for 0.1 s, and takes no input meanwhile. Derive from
/// it or hold one. Most are made when wanted, `Present`ed, and gone after `Dismiss`:
///
///     <WindowFrame with="ShopWindow" title="SHOP_TITLE" onClose="Dismiss"> … </WindowFrame>
///
///     Instantiate<ShopWindow>(canvas)->Present({this, &Menu::ShopClosed});
///
/// One that its screen keeps uses `Open` and `Close`: it is only switched off, and can be opened again.
class QxWindow : public Component {
 public:
  /// Opens it. `dismissed` comes once, when it has closed for good.
  void Present(Callback<> dismissed = {});
  /// Closes it, runs `then` and the callback of `Present`, and destroys it. Only the first call counts.
  void Dismiss(Callback<> then = {});
  bool IsDismissed() const { return is_dismissed; }
  /// Inside the first `Dismiss`, while it is still there.
  Event<> OnDismiss;

  /// `finish` runs when the window takes input.
  void Open(Callback<> finish = {});
  /// `finish` runs when it is hidden.
  void Close(Callback<> finish = {});

  /// The one on its own object, which is added if there is none.
  Ref<CanvasGroup> WindowCanvasGroup();

  void ReadTemplate(Attributes& attributes) override;

 private:
  Ref<Object> Zoomed();
  void CloseFromTemplate() { Close(); }
  void DismissFromTemplate() { Dismiss(); }

  /// What zooms: the sheet without the curtain. Without one, the whole.
  OptionalLink<Object> windowObject{this, "windowObject"};
  Operation close{this, "Close", &QxWindow::CloseFromTemplate};
  Operation dismiss{this, "Dismiss", &QxWindow::DismissFromTemplate};
  Callback<> on_dismissed;
  bool is_dismissed = false;
  CommonSE openSE = CommonSE::none;
  Vec2 originalScale{1, 1};
  Tween opening, closing;
};

}  // namespace velumen
