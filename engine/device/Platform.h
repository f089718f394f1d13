#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "engine/objects/Event.h"

namespace velumen {

/// What a phone's platform and its vendors offer, each a `Service`. These are the forms for a Linux desktop:
/// they answer at once and send nothing anywhere. Another platform listens to the events and replaces the
/// functions.

struct CrashReports {
  /// Goes with every report.
  std::map<std::string, std::string> metadata;
};

struct Analytics {
  using Values = std::vector<std::pair<std::string, std::string>>;
  Event<const std::string&, const Values&> OnEvent;
  /// By which the service knows this player.
  std::string user_id;
};

/// Messages that a server pushes to everybody who follows a topic.
struct PushMessages {
  std::set<std::string> topics;
};

/// Messages that the system shows while the program is away.
struct Notifications {
  struct Planned {
    double seconds_from_now;
    std::string title, text;
  };
  /// By an id that stays the same from start to start, so that a later run can take one back.
  std::map<int, Planned> planned;
  Event<> OnRemoveShown;
  std::function<void(Callback<bool> granted)> ask_permission = [](Callback<bool> granted) { granted(true); };
};

struct Sharing {
  Event<const std::string& /*text*/, const std::string& /*picture's path*/> OnShare;
};

struct AppStore {
  Event<> OnAskForReview;
};

}  // namespace velumen
