#pragma once

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

/// A window that tells one thing: it is filled and presented, the player dismisses it, and it calls back once
/// and destroys itself. Its template is a `NoticeFrame` that ends with a `NoticeButton`.
class NoticeWindow : public QxWindow {
 public:
  void Dismiss();

 protected:
  /// `AtOnce`: what comes next opens while this one is still closing.
  enum class CallsBack { WhenClosed, AtOnce };
  void Present(Callback<> callback = {}, CallsBack when = CallsBack::WhenClosed);

 private:
  Operation dismiss{this, "Dismiss", &NoticeWindow::Dismiss};
  Callback<> closeCallback;
  CallsBack calls_back = CallsBack::WhenClosed;
};

}  // namespace velumen
