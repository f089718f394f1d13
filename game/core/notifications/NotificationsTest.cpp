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
#include "game/testing/GameFixture.h"

namespace velumen {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

struct NotificationsTest : GameFixture {
  /// Seconds from now, by id.
  static std::map<int, long> Planned() {
    std::map<int, long> waits;
    for (const auto& [id, planned] : Service<Notifications>().planned)
      waits[id] = std::lround(planned.seconds_from_now);
    return waits;
  }
};

TEST_F(NotificationsTest, GaugesArePlannedAnewWithEachAnswerAndLeaveTheTowerAlone) {
  LogIn();
  const DateTime now = DataManager::GetAcutalServerTime();
  DataManager::event_info_list().list = {
      {.explore_finish_times = {
           {1, now.AddSeconds(-1)}, {2, now.AddSeconds(500)}, {9, now.AddSeconds(500)}}}};
  LocalNotificationManager::Instance()->SetExploreNotification();

  PlayerMainInfo& player = DataManager::main_info();
  player.tp = player.tp_max_val - 1;
  player.mp = DataManager::global_info().Default_MP - 3;
  player.tp_next_recover_time = player.mp_next_recover_time = now.AddSeconds(40);
  Service<PlayerEvents>().OnParamsRefreshed.Fire();
  const int mp_full = 40 + 2 * 60 * DataManager::global_info().recovery_time_mp;
  EXPECT_THAT(Planned(), ElementsAre(Pair(1, 40), Pair(2, mp_full), Pair(4, 500)));

  player.tp = player.tp_max_val;
  Util::SaveInt(PPKeys::MP_RECOVERY_NOTIFICATION, 0);
  Service<PlayerEvents>().OnParamsRefreshed.Fire();
  EXPECT_THAT(Planned(), ElementsAre(Pair(4, 500)));
}

TEST_F(NotificationsTest, APlayerWhoSaidNoIsNotAskedAgain) {
  int asked = 0, done = 0;
  Service<Notifications>().ask_permission = [&](Callback<bool> answer) { ++asked, answer(false); };
  for (int start = 0; start < 2; ++start) FirebaseManager::AskPermissionRequst({this, [&] { ++done; }});
  EXPECT_EQ(std::pair(asked, done), std::pair(1, 2));
}

TEST_F(NotificationsTest, TopicsFollowTheLanguageAndTheOption) {
  LocalizeManager::Instance()->ChangeLanguage(Language::SimplifiedChinese);
  EXPECT_THAT(Service<PushMessages>().topics,
              ElementsAre("android_tw_" + Util::Version() + "_chs", "gl_chs"));
  Util::SaveInt(PPKeys::EVENT_NOTIFICATION, 0);
  FirebaseManager::SetNotification();
  EXPECT_THAT(Service<PushMessages>().topics, IsEmpty());
}

}  // namespace
}  // namespace velumen
