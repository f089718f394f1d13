#pragma once

#include <string>
#include <string_view>

#include "engine/objects/Callback.h"

/// The game's side of the service that pushes messages to phones. The platform's side is `PushMessages` and
/// `Notifications` in engine/device.
namespace velumen::FirebaseManager {

/// Asks whether the game may show notifications, once for each installation. `done` always comes.
void AskPermissionRequst(Callback<> done);
bool HasRequestPermissionNotification();

/// Follows the topics of the current language, or none if the player wants no word of events.
void SetNotification();
enum class TopicType { Event = 1, Campaign };
void SubscribeTopic(TopicType topic);
void UnSubscribeTopic(TopicType topic);
/// The general topic and that of this version.
void SubscribeLanTopic(std::string_view language_code);
void UnSubscribeLanTopic(std::string_view language_code);

}  // namespace velumen::FirebaseManager
