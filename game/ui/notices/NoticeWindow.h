#pragma once

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

/// A window that tells one thing: it is filled and presented, and the player dismisses it. Its template is a
/// `NoticeFrame` that ends with a `NoticeButton`.
class NoticeWindow : public QxWindow {
 protected:
  /// `AtOnce`: what comes next opens while this one is still closing.
  enum class CallsBack { WhenClosed, AtOnce };
  void Present(Callback<> callback = {}, CallsBack when = CallsBack::WhenClosed);
};

}  // namespace velumen
