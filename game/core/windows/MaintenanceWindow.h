#pragma once

#include "engine/objects/SingletonComponent.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Label;

/// The server is being worked on. Sheep gather while the player waits; the only way on is the title.
class MaintenanceWindow : public SingletonComponent<MaintenanceWindow, QxWindow> {
 public:
  void Init(const std::string& message1, const std::string& message2, const std::string& message3);
  void GoToTitle();
  void OnStep() override;

 private:
  Routine Spawn();

  Link<Label> Message1{this, "Message1"};
  Link<Label> Message2{this, "Message2"};
  Link<Label> Message3{this, "Message3"};
  Link<Object> flock{this, "flock"};
  TemplateLink sheep{this, "sheep"};
  Operation go_to_title{this, "GoToTitle", &MaintenanceWindow::GoToTitle};

  float angle = 0;
  float angle_step = 0;  // until all have come
};

}  // namespace velumen
