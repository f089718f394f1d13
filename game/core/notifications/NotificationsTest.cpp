/*
 * Checks the planning of gauges and parties, the showing of plans, the question for permission and
 * the push topics. The tests drive the real services and replace just the edges: the device's
 * clock and the permission dialog. Most look at what is planned or followed afterwards, as the
 * device would see it.
 */
#include "engine/device/Notifications.h"
#include "engine/device/Platform.h"
#include "game/core/notifications/FirebaseManager.h"
#include "game/core/notifications/LocalNotificationManager.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/start/Environment.h"
#include "game/data/ServerClock.h"
#include "game/data/player/PlayerEvents.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/resources/language/LocalizeManager.h"
#include "game/resources/language/Localized.h"
#include "game/testing/GameFixture.h"

namespace velumen {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

struct NotificationsTest : GameFixture {
  NotificationsTest() {
    // The clock reads the member at each call, so a test moves time by changing `device_time`.
    Service<Notifications>().now = [this] { return device_time; };
  }
  DateTime device_time{2031, 5, 6};

  /// Seconds from now, by id.
  static std::map<int, long> Planned() {
    std::map<int, long> waits;
    // Rounded to whole seconds, so that small fractions do not break the exact comparisons.
    for (const auto& [id, planned] : Service<Notifications>().Planned())
      waits[id] = std::lround((planned.fire_time - Service<Notifications>().now()).TotalSeconds());
    return waits;
  }
};

TEST_F(NotificationsTest, GaugesArePlannedAnewWithEachAnswerAndLeaveTheTowerAlone) {
  LogIn();
  const DateTime now = DataManager::GetAcutalServerTime();
  // Only slot 2 should be planned, as id 4: slot 1 ended a second ago, and there is no slot 9.
  DataManager::event_info_list().list = {
      {.explore_finish_times = {
           {1, now.AddSeconds(-1)}, {2, now.AddSeconds(500)}, {9, now.AddSeconds(500)}}}};
  LocalNotificationManager::Instance()->SetExploreNotification();

  PlayerMainInfo& player = DataManager::main_info();
  player.tp = player.tp_max_val - 1;
  player.mp = DataManager::global_info().Default_MP - 3;
  player.tp_next_recover_time = player.mp_next_recover_time = now.AddSeconds(40);
  Service<PlayerEvents>().OnParamsRefreshed.Fire();
  // Three points are missing: 40 seconds to the first, then two full intervals, turned from
  // minutes into seconds. TP lacks one point and so waits just the 40.
  const int mp_full = 40 + 2 * 60 * DataManager::global_info().recovery_time_mp;
  EXPECT_THAT(Planned(), ElementsAre(Pair(1, 40), Pair(2, mp_full), Pair(4, 500)));

  // The two plans go for different reasons: TP is full, while MP still lacks points but its option
  // is off. The tower's plan stays, as the gauges cancel only their own ids.
  player.tp = player.tp_max_val;
  Util::SaveInt(PPKeys::MP_RECOVERY_NOTIFICATION, 0);
  Service<PlayerEvents>().OnParamsRefreshed.Fire();
  EXPECT_THAT(Planned(), ElementsAre(Pair(4, 500)));
}

TEST_F(NotificationsTest, ThePlanOutlivesTheProgramAndShowsOnlyWhileThePlayerIsAway) {
  LocalNotificationManager::SetLocalNotification(LocalNotificationType::TP, TimeSpan::FromSeconds(10));
  LocalNotificationManager::SetLocalNotification(LocalNotificationType::MP, TimeSpan::FromSeconds(20));
  // A second object stands for the program after a restart; it can know the plans only from what
  // the first one stored.
  Notifications restarted;
  restarted.now = Service<Notifications>().now;
  std::vector<std::string> shown;
  restarted.OnShow.Add(this, [&](const Notifications::Message& message) { shown.push_back(message.text); });
  restarted.OnRemoveShown.Add(this, [&] { shown.clear(); });
  const auto after = [&](int seconds, bool away) {
    device_time = device_time.AddSeconds(seconds);
    restarted.KeepWatch(away);
    return shown;
  };
  // TP falls due at 10 seconds, but the player is in the game, so it is not shown, nor made up for
  // later.
  EXPECT_THAT(after(10, false), IsEmpty());
  EXPECT_THAT(after(9, true), IsEmpty());
  // Now 20 seconds have passed and MP is due while the player is away.
  EXPECT_THAT(after(1, true), ElementsAre(Localized("LOCAL_NOTIFICATION_MANAGER_TEXT_2")));
  // A second look must not show the same message again.
  EXPECT_EQ(after(1, true).size(), 1u);
  // Coming back takes away what was shown.
  EXPECT_THAT(after(1, false), IsEmpty());
  // Another fresh object finds nothing, so plans that fell due are gone from the store too, shown
  // or not.
  EXPECT_THAT(Notifications().Planned(), IsEmpty());
}

TEST_F(NotificationsTest, APlayerWhoSaidNoIsNotAskedAgain) {
  int asked = 0, done = 0;
  Service<Notifications>().ask_permission = [&](Callback<bool> answer) { ++asked, answer(false); };
  for (int start = 0; start < 2; ++start) FirebaseManager::AskPermissionRequst({this, [&] { ++done; }});
  // The second start does not ask, yet `done` still comes, so the caller is never left waiting.
  EXPECT_EQ(std::pair(asked, done), std::pair(1, 2));
}

TEST_F(NotificationsTest, TopicsFollowTheLanguageAndTheOption) {
  LocalizeManager::Instance()->ChangeLanguage(Language::SimplifiedChinese);
  // The change of language alone has brought this about, through the event tied in Build.
  EXPECT_THAT(Service<PushMessages>().topics,
              ElementsAre("android_tw_" + Util::Version() + "_chs", "gl_chs"));
  Util::SaveInt(PPKeys::EVENT_NOTIFICATION, 0);
  // Saving the option raises no event here, so the topics are set by hand.
  FirebaseManager::SetNotification();
  EXPECT_THAT(Service<PushMessages>().topics, IsEmpty());
}

}  // namespace
}  // namespace velumen
