#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class QxWindow;

/// A window that the menu or the main screen opens. It is made from its template when it is wanted, and is
/// gone once it has closed. A plain `QxWindow` needs none: `OpenHomeWindow` gives it one. Dismissing that
/// window is the same as `Close`.
///
///     <WindowFrame with="QxWindow LibraryWindow" title="…" onClose="CloseWindow"> … </WindowFrame>
class HomeGameWindow : public Component {
 public:
  /// Prepares and opens it. `closed` comes when it begins to close.
  void SetUp(Callback<> closed = {});
  /// Only prepares it: for one that stands inside another window.
  void Init(Callback<> closed);
  /// In templates: "CloseWindow". Asking twice does no harm.
  void Close();
  bool IsClosing() const { return closing; }

 protected:
  virtual void Init() {}
  /// Opens `this_win`. Override it to load something first.
  virtual void InnerOpen();
  /// Dismisses `this_win`, and goes with it.
  virtual void InnerClose();

  /// The one on its own object, or else on the object of that name. May be none.
  Ref<QxWindow> this_win() const;

 private:
  OptionalLink<Object> window_object{this, "this_win"};
  Operation close{this, "CloseWindow", &HomeGameWindow::Close};
  Callback<> callback;
  bool closing = false;
};

}  // namespace velumen
