#pragma once

#include "engine/objects/SingletonComponent.h"
#include "engine/values/DateTime.h"

namespace velumen {

/// Each kind is planned once at most. The numbers are its id on the device.
enum class LocalNotificationType { TP = 1, MP, EXPLORE_SLOT_1, EXPLORE_SLOT_2, EXPLORE_SLOT_3 };

/// Has the device tell the player when a gauge is full again or a party is back from the tower. It follows
/// the server's answers by itself.
class LocalNotificationManager : public ManagerComponent<LocalNotificationManager> {
 public:
  /// These plan their kinds anew, as far as the player's options allow them.
  void SetTPMPNotification();
  void SetExploreNotification();

  /// `wait`: from now.
  static void SetLocalNotification(LocalNotificationType kind, TimeSpan wait);
  static void CancelLocalNotification(LocalNotificationType kind);
  static void CancelScheduledNotifications();

  void Build() override;
};

}  // namespace velumen
