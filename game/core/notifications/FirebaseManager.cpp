/*
 * Keeps the set of push topics in step with the language and the player's option, and remembers
 * whether permission was asked for. Topics are only put into or taken out of `PushMessages`. The
 * permission's result is stored in the preferences, which is how the question stays a single one
 * over several starts.
 */
#include "game/core/notifications/FirebaseManager.h"

#include <array>

#include "engine/Engine.h"
#include "engine/device/Notifications.h"
#include "engine/device/Platform.h"
#include "engine/values/Format.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/start/Environment.h"
#include "game/resources/language/LocalizeManager.h"

namespace velumen::FirebaseManager {
namespace {

constexpr std::string_view PermissionNotificationKey = "AndroidPostNotification";

// With language "en" and version 1.2.0 these are "gl_en" and "android_tw_1.2.0_en".
std::array<std::string, 2> TopicsOf(std::string_view language_code) {
  return {Format("gl_{0}", language_code), Format("android_tw_{0}_{1}", Util::Version(), language_code)};
}

std::string NameOf(TopicType topic) { return topic == TopicType::Event ? "event_topic" : "campaign_topic"; }

}  // namespace

bool HasRequestPermissionNotification() { return Util::HasKey(PermissionNotificationKey); }

void AskPermissionRequst(Callback<> done) {
  // What counts is that the key exists, not its value, so a stored "False" also ends the asking.
  if (HasRequestPermissionNotification()) return done();
  Service<Notifications>().ask_permission({Engine::Get().Kept(), [done](bool granted) {
                                             // Stored before `done` runs, so that code called from
                                             // there already finds the question answered.
                                             Util::SaveString(PermissionNotificationKey,
                                                              granted ? "True" : "False");
                                             done();
                                           }});
}

void SetNotification() {
  // All languages are dropped first, as the former one is not known here; its topics would
  // otherwise stay after a change.
  for (const std::string& code : LocalizeManager::ApiLanguageCodes()) UnSubscribeLanTopic(code);
  // Without a stored choice the option counts as on.
  if (Util::LoadInt(PPKeys::EVENT_NOTIFICATION, 1) == 1) SubscribeLanTopic(Util::ApiLanguageCode());
}

void SubscribeTopic(TopicType topic) { Service<PushMessages>().topics.insert(NameOf(topic)); }

void UnSubscribeTopic(TopicType topic) { Service<PushMessages>().topics.erase(NameOf(topic)); }

void SubscribeLanTopic(std::string_view language_code) {
  for (const std::string& topic : TopicsOf(language_code)) Service<PushMessages>().topics.insert(topic);
}

void UnSubscribeLanTopic(std::string_view language_code) {
  for (const std::string& topic : TopicsOf(language_code)) Service<PushMessages>().topics.erase(topic);
}

}  // namespace velumen::FirebaseManager
