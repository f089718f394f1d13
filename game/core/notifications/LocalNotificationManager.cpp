/*
 * Works out when each gauge is full and each exploring party is back, and plans a notification on
 * the device for that moment. Build ties this to the events for new parameters, home answers,
 * deleted users and changed languages. Each planning method first cancels its own kinds and then
 * plans what still applies, so it can run at any time and as often as needed.
 */
#include "game/core/notifications/LocalNotificationManager.h"

#include <algorithm>

#include "engine/device/Notifications.h"
#include "game/core/notifications/FirebaseManager.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/start/UserData.h"
#include "game/data/ServerClock.h"
#include "game/data/player/PlayerEvents.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/resources/language/LocalizeManager.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

using Kind = LocalNotificationType;

constexpr int kExploreSlots = 3;

// Slot 1 gives kind 3 and slot 3 gives kind 5. Other numbers are not caught here, so the caller
// checks the range.
Kind KindOfSlot(int slot_id) {
  return static_cast<Kind>(static_cast<int>(Kind::EXPLORE_SLOT_1) + slot_id - 1);
}
bool IsOn(PPKeys::Key option) { return Util::LoadInt(option, 1) == 1; }

void PlanFullGauge(Kind kind, PPKeys::Key option, int missing, DateTime next_point, int minutes_a_point) {
  // Comes before the checks, so that a gauge now full, or an option now off, leaves no old plan
  // behind.
  LocalNotificationManager::CancelLocalNotification(kind);
  if (!IsOn(option) || missing <= 0) return;
  // The next point has its own time, so only the others take a full interval. With 3 missing, 5
  // minutes a point and the next in 40 seconds, the wait is 40 + 2 * 300 = 640 seconds.
  const TimeSpan for_the_rest = TimeSpan::FromMinutes(static_cast<double>(minutes_a_point) * (missing - 1));
  LocalNotificationManager::SetLocalNotification(kind,
                                                 DataManager::GetTimeDifference(next_point) + for_the_rest);
}

void NameChannel() {
  Service<Notifications>().channel = {"velumen", Localized("MANAGER_ANDROID_LOCAL_NOTIFICATION_NAME"),
                                      Localized("MANAGER_ANDROID_LOCAL_NOTIFICATION_DESCRIPTION")};
}

}  // namespace

void LocalNotificationManager::Build() {
  Service<PlayerEvents>().OnParamsRefreshed.Add(this, &LocalNotificationManager::SetTPMPNotification);
  Service<PlayerEvents>().OnHomeAnswer.Add(this, &LocalNotificationManager::SetExploreNotification);
  // Otherwise the device would go on telling of the gauges and parties of a deleted user.
  Service<UserDataEvents>().OnUserDeleted.Add(this, CancelScheduledNotifications);
  LocalizeManager::Instance()->OnLanguageChanged.Add(this, FirebaseManager::SetNotification);
  LocalizeManager::Instance()->OnLanguageChanged.Add(this, NameChannel);
  // The events tell only of later changes, so the current language is set up by hand here.
  FirebaseManager::SetNotification();
  NameChannel();
}

void LocalNotificationManager::SetTPMPNotification() {
  const PlayerMainInfo& player = DataManager::main_info();
  const GlobalInfo& rules = DataManager::global_info();
  // The limit of TP is the player's own, while that of MP is the same rule for everyone.
  PlanFullGauge(Kind::TP, PPKeys::TP_RECOVERY_NOTIFICATION, player.tp_max_val - player.tp,
                player.tp_next_recover_time, rules.recovery_time_tp);
  PlanFullGauge(Kind::MP, PPKeys::MP_RECOVERY_NOTIFICATION, rules.Default_MP - player.mp,
                player.mp_next_recover_time, rules.recovery_time_mp);
}

void LocalNotificationManager::SetExploreNotification() {
  // Clears every slot, also those that no event names any more.
  for (int slot_id = 1; slot_id <= kExploreSlots; ++slot_id) CancelLocalNotification(KindOfSlot(slot_id));
  if (!IsOn(PPKeys::OTHER_NOTIFICATION)) return;
  for (const EventMainInfo& event : DataManager::event_info_list().list) {
    for (const auto& [slot_id, finish_time] : event.explore_finish_times) {
      const TimeSpan wait = DataManager::GetTimeDifference(finish_time);
      // A slot out of range would hit another kind's id: slot 0 would become 2, which is MP.
      // Parties already back need no word.
      if (slot_id >= 1 && slot_id <= kExploreSlots && wait.ticks > 0)
        SetLocalNotification(KindOfSlot(slot_id), wait);
    }
  }
}

void LocalNotificationManager::SetLocalNotification(Kind kind, TimeSpan wait) {
  // Kinds 1 to 5 thus take the texts 1, 2, 3, 3 and 3.
  const int text = static_cast<int>(std::min(kind, Kind::EXPLORE_SLOT_1));  // the slots share theirs
  Notifications& device = Service<Notifications>();
  // The device goes by its own clock, so the wait is added to that; it need not agree with the
  // server's.
  device.Plan(static_cast<int>(kind), {device.now() + wait, Localized("LOCAL_NOTIFICATION_MANAGER_TITLE"),
                                       LocalizedGroup("LOCAL_NOTIFICATION_MANAGER_TEXT_{0}", text)});
}

void LocalNotificationManager::CancelLocalNotification(Kind kind) {
  Service<Notifications>().Cancel(static_cast<int>(kind));
}

void LocalNotificationManager::CancelScheduledNotifications() { Service<Notifications>().CancelAll(); }

}  // namespace velumen
