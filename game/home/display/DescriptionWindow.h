#pragma once

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Image;
class Label;
struct Choice;

/// A background or a track with the few words that there are about it. It destroys itself.
class DescriptionWindow : public QxWindow {
 public:
  void OpenWindow(const Choice& choice);

 private:
  void CloseWindow();

  Link<Image> image{this, "image"};
  Link<Label> nameText{this, "nameText"};
  Link<Label> descriptionText{this, "descriptionText"};
  Operation close_window{this, "CloseWindow", &DescriptionWindow::CloseWindow};
};

}  // namespace velumen
