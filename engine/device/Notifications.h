#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/objects/Event.h"
#include "engine/values/DateTime.h"

namespace velumen {

/// Messages that the system shows at a planned time, if the player is then looking at something else. The
/// plan outlives the program. A desktop has nobody to keep watch while the program isn't running, so what
/// came due meanwhile is dropped.
class Notifications : public Living {
 public:
  struct Channel {
    std::string id, name, description;
  };
  struct Message {
    DateTime fire_time;  ///< by `now`
    std::string title, text;
  };

  Notifications();
  /// Has the desktop's notification service show them. Where there is none, nothing happens.
  void UseThisMachine();

  /// An id stays the same from start to start, so that a later run can replace its message or take it back.
  void Plan(int id, Message message);
  void Cancel(int id);
  void CancelAll();
  const std::map<int, Message>& Planned() const { return planned; }

  /// The window calls this every frame.
  void KeepWatch(bool in_background);

  Channel channel;
  std::function<DateTime()> now = DateTime::UtcNow;
  std::function<void(Callback<bool> granted)> ask_permission = [](Callback<bool> granted) { granted(true); };
  Event<const Message&> OnShow;
  Event<> OnRemoveShown;

 private:
  void Store() const;

  std::map<int, Message> planned;
  bool was_in_background = false;
};

}  // namespace velumen
