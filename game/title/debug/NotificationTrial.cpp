#include "engine/controls/Toggle.h"
#include "game/core/notifications/LocalNotificationManager.h"

namespace velumen {
namespace {

/// Two boxes of the testers' panel: each plans its gauge's notice for ten seconds from now, or takes it back.
class LocalNotificationTest : public Component {
  static void Follow(const Toggle& box, LocalNotificationType kind) {
    if (!box.IsOn()) return LocalNotificationManager::CancelLocalNotification(kind);
    LocalNotificationManager::SetLocalNotification(kind, TimeSpan::FromSeconds(10));
  }
  void OnChange1() { Follow(*t1, LocalNotificationType::MP); }
  void OnChange2() { Follow(*t2, LocalNotificationType::TP); }

  Link<Toggle> t1{this, "t1"};
  Link<Toggle> t2{this, "t2"};
  Operation change1{this, "OnChange1", &LocalNotificationTest::OnChange1};
  Operation change2{this, "OnChange2", &LocalNotificationTest::OnChange2};
};

const Registered<LocalNotificationTest> registered;

}  // namespace
}  // namespace velumen
