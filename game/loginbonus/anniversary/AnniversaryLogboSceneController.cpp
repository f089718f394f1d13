/*
 * Plays whichever offer is due between title and home, or loads the title if none is. An
 * anniversary is handed to an AnniversaryShow and finishes in its callback; the gifts run as a
 * routine here, group after group. Both ways leave the scene through TutorialUtil. The second
 * component plays the first two anniversaries for the title scene and leaves the ending to its
 * caller.
 */
#include "engine/templates/Registered.h"
#include "game/core/requests/DebugErrorUtil.h"
#include "game/core/tutorial/TutorialRoute.h"
#include "game/data/player/daily/LoginOffers.h"
#include "game/data/player/daily/UnseenBonus.h"
#include "game/loginbonus/anniversary/AnniversaryShow.h"
#include "game/loginbonus/selection/LoginBonusSecondPartComplete.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/title/TitleGuests.h"

namespace velumen {

/// The scene between title and home: the fourth anniversary, or else the third, or else the gifts that are to
/// be chosen.
class AnniversaryLogboSceneController : public Component {
 public:
  void OnStart() override {
    LoginOffers& offers = DataManager::login_offers();
    if (!offers.IsOwnSceneDue()) return SceneManager::Instance()->LoadScene("Title");
    // Each branch returns, so if the fourth and the third anniversary are both due, the fourth
    // alone is shown.
    if (offers.anniv_4th_logbo_info.IsAnniversaryLogbo())
      return Present("Anniv4thLoginBonusController", offers.anniv_4th_logbo_info, kUnseenFourthAnniversary);
    if (offers.anniv_3rd_logbo_info.IsAnniversaryLogbo())
      return Present("Anniv3rdLoginBonusController", offers.anniv_3rd_logbo_info, kUnseenThirdAnniversary);
    Start(StartSelectionLoginBonus());
  }

 private:
  void Present(const char* show, AnniversaryPeriod& record, UnseenBonus unseen) {
    // The marks are set when the show ends, not when it starts, so one that was cut off still
    // counts as unseen. `record` is held by reference and must outlive the show; it belongs to
    // DataManager's offers.
    Instantiate<AnniversaryShow>(show, &Node())->Init({this, [&record, unseen] {
                                                         record.already_start = true;
                                                         unseen.Forget();
                                                         TutorialUtil::GoHomeFromLogin();
                                                       }});
  }

  Task StartSelectionLoginBonus() {
    // On failure nothing more is done here, because the dialog of the failed refresh already leads
    // to the title.
    if (!co_await MasterDataRefreshed()) co_return;
    // A copy, so the loop does not hang on the stored groups while it waits.
    const auto groups = DataManager::login_offers().selection_login_bonus_info.loginBonusSelections;
    for (const auto& [id, group] : groups) {
      // Any other type is reported and passed over, so the groups after it still get their turn.
      if (group.Type2 != LoginBonusGroupSelectionType::SecondPartComplete) {
        DebugErrorUtil::OpenErrorWindow(DebugErrorUtil::ErrorNumber::NotFoundPrefab,
                                        "SelectionLoginBonusWindow is not found. type2: " +
                                            std::to_string(static_cast<int>(group.Type2)));
        continue;
      }
      const auto screen = Instantiate<LoginBonusSecondPartComplete>(&Node());
      co_await screen->Start(screen->PlayAnimation(group));
      // Closed before the screen is destroyed, so the change to the next group happens out of
      // sight.
      co_await CurtainClosed();
      screen->Node().Destroy();
    }
    // Cleared after the last group; a show broken off earlier keeps its offers.
    DataManager::login_offers().selection_login_bonus_info.Clear();
    TutorialUtil::LoadNextTutorial();
  }
};

/// Stands in the title scene, over which the first two anniversaries play.
class TitleAnniversaries : public Component, public AnniversaryGuest {
 public:
  void StartFirst(Object& canvas, Callback<> ended) override {
    Instantiate<AnniversaryShow>("AnniversaryLoginBonusController", &canvas)->Init(std::move(ended));
  }
  void StartSecond(Object& scene_root, Callback<> ended) override {
    Instantiate<AnniversaryShow>("Anniv2ndLoginBonusController", &scene_root)->Init(std::move(ended));
  }
};

namespace {
const Registered<AnniversaryLogboSceneController, TitleAnniversaries> registered;
}

}  // namespace velumen
