#pragma once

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

struct Sharing {
  Event<const std::string& /*text*/, const std::string& /*picture's path*/> OnShare;
};

struct AppStore {
  Event<> OnAskForReview;
};

}  // namespace velumen
