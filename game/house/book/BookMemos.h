#pragma once

#include "engine/time/Routine.h"
#include "game/data/Ids.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Label;

/// The sticky note on a text that can be opened. A tap asks the server, and it tears off.
class BookMemoCanOpenController : public Component {
 public:
  void Init(BookTextId text, Callback<> opened);

 private:
  void OnTap();
  Task Open();

  Operation tap{this, "OnTap", &BookMemoCanOpenController::OnTap};
  BookTextId saveTextId{};
  Callback<> openCallback;
  bool is_torn = false;
};

/// What a covered text still needs.
class BookOpenConfirmWindow : public QxWindow {
 public:
  void Init(BookTextId text);

 private:
  Link<Object> frame{this, "windowObject"};
  Link<Label> condition{this, "condition"}, status{this, "status"};
  Setting<float> plusWindowSize{this, "plusWindowSize", 26.63f};
};

/// A small note, large enough to read.
class BookLargeMemoController : public QxWindow {
 public:
  void Init(BookTextId text);

 private:
  Link<Object> paper{this, "paper"};
  Link<Label> names{this, "names"}, body{this, "body"};
};

}  // namespace velumen
