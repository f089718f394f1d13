/*
 * Shows the event top for a continuous battle, either running or ended, and leads from there into
 * the battle. Init fills in texts and pictures and switches between the running and the ended
 * parts; it can also go straight on to EventStart. EventStart then picks between a notice that the
 * event is over, the dungeon scene and the start screen. Most other buttons are handed to the
 * controller. The home screen's lower bar is hidden while this view is up and has to be given back
 * when it goes.
 */
#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/event/screen/EventTopController.h"
#include "game/event/screen/EventTopViewBase.h"
#include "game/home/HomeSceneController.h"
#include "game/home/bars/HomeBars.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/rovora/continuous/ContinuousBattleStartScreen.h"
#include "game/rovora/top/RovoraEventTopPresenter.h"

namespace velumen {

/// The top of the event screen while a continuous battle is on stage.
class ContinuousBattleEventTopView : public EventTopViewBase {
 public:
  // Init takes the background's name from this same list, so the file named for loading and the
  // sprite looked up later cannot drift apart.
  std::vector<std::string> GetLoadFileNames() const override {
    return {Util::Named("event_bg_dungeon_", DataManager::event_info_list().GetReplayEventId())};
  }

  void Init() override {
    const EventInfo& events = DataManager::event_info_list();
    const bool runs = events.IsContinuousBattleEvent();
    // Stays null when no battle is running. EventStart asks again whether one is running before it
    // hands this to the start screen.
    if (runs) preScreenData = std::make_shared<ContinuousBattlePreScreenData>();
    EventTopViewBase::Init();
    HideLowerBar(true);
    ShowPicture(logoImage, Util::Named(Util::event_logo, events.GetEventId()));
    allPointCountText->SetText(Localized("TOWER_POINTS", EventTopInfo::actual_point()));
    eventTimeText->SetText(EndTimeToString(events.Current().actualTopInfo.end_time));
    // Without an end time text the whole parent is hidden, so no empty frame is left behind.
    eventTimeText->Node().Parent()->SetActive(!eventTimeText->Text().empty());
    whileRunning->SetActive(runs);
    eventEndObject->SetActive(!runs);
    challenging->SetActive(ContinuousBattlePreScreenUtil::IsChallenging());

    // If the sprite is not at hand, the controller's background is left as it is.
    if (const Sprite background = ResourceManager::Instance()->GetSpriteDirect(GetLoadFileNames().front()))
      Controller()->SetBg(background);
    ShowPicture(storyImage, Util::Named(Util::event_main_bg, events.GetReplayEventId()));
    ShowPicture(rewardBannerImage, Util::Named("event_reward_dungeon_banner_", events.GetReplayEventId()));
    // Returns before the dungeon music is started, since the player is taken on to the battle or
    // its start screen at once.
    if (DataManager::homeScreenDisplayInfo().continuous_battle_select_open) return EventStart();
    AudioManager::Instance()->PlayBgm(CommonBGM::dungeon);
  }

  void Close() override {
    EventTopViewBase::Close();
    HideLowerBar(false);
  }
  /// The event screen destroys its views without closing them.
  void OnDestroy() override { HideLowerBar(false); }

 private:
  // Also runs during destruction, when the home scene may be gone or ending itself, hence both
  // checks. Closing and then destroying the view asks for the bar twice, with the same result.
  static void HideLowerBar(bool hide) {
    const Ref<HomeSceneController> home = HomeSceneController::Instance();
    if (home && !home->IsEnding()) home->bars->SetDownUIHide(hide, true);
  }

  void EventStart() {
    // Asked at the moment of the press, because the event can end while this view is open.
    if (!DataManager::event_info_list().IsContinuousBattleEvent())
      return ContinuousBattlePreScreenUtil::GetEndEventWinInfo();
    // A challenge already under way goes back to the dungeon scene and skips the start screen.
    if (ContinuousBattlePreScreenUtil::IsChallenging())
      return SceneManager::Instance()->LoadScene("RovoraDungeon");
    // Keeps a second press from putting another start screen on top of the first.
    if (startScreen) return;
    startScreen = Instantiate<ContinuousBattleStartScreen>(&Node());
    startScreen->OpenInit(preScreenData);
  }
  void Back() { Controller()->OnBackButton(); }
  void OpenRule() { Controller()->OnRuleButton(); }
  void OpenSpecialCard() { Controller()->OnSpecialEffectCardButton(); }
  void OpenRewards() { Controller()->OnRewardListButton(); }
  void OpenStories() { GoToTowerStories(); }

  using Self = ContinuousBattleEventTopView;
  Link<Image> logoImage{this, "logoImage"}, storyImage{this, "storyImage"},
      rewardBannerImage{this, "rewardListButton"};
  Link<Label> eventTimeText{this, "eventTimeText"}, allPointCountText{this, "points/value"};
  Link<Object> whileRunning{this, "whileRunning"}, challenging{this, "challenging"},
      eventEndObject{this, "eventEndObject"};
  Operation start{this, "EventStart", &Self::EventStart}, back{this, "Back", &Self::Back};
  Operation open_rule{this, "OpenRule", &Self::OpenRule},
      open_rewards{this, "OpenRewards", &Self::OpenRewards};
  Operation open_special_card{this, "OpenSpecialCard", &Self::OpenSpecialCard};
  Operation open_stories{this, "OpenStories", &Self::OpenStories};

  /// Shared with the start screen, so that the chosen gate outlives it.
  std::shared_ptr<ContinuousBattlePreScreenData> preScreenData;
  Ref<ContinuousBattleStartScreen> startScreen;
};

namespace {
const Registered<ContinuousBattleEventTopView> registered;
}  // namespace

}  // namespace velumen
