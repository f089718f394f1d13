/*
 * Runs the top screen of the tower event: a basic presenter with pictures, period, points and
 * links, and a fuller one on top of it with the next prizes, the climb and its giving up. The
 * opening loads files first, then fills the screen and fades it in; later refreshes only renew the
 * music and the player's values. Those are read afresh from the player's records each time. Giving
 * up a climb runs from the local save through the server and back to Home.
 */
#include "game/rovora/top/RovoraEventTopPresenter.h"

#include "engine/draw/Fades.h"
#include "engine/text/Label.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/Posted.h"
#include "game/core/start/ServerList.h"
#include "game/core/words/Deadline.h"
#include "game/core/words/ResourceNames.h"
#include "game/core/words/SharedIds.h"
#include "game/data/ServerClock.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/StoryScreenName.h"
#include "game/data/tables/events/RovoraGlobalTable.h"
#include "game/data/tables/stories/EventScenarioTables.h"
#include "game/home/HomeSceneController.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/LeadTo.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/rovora/climb/RovoraDungeonSaveController.h"
#include "game/rovora/requests/DungeonEndpoints.h"
#include "game/rovora/state/EventRovoraEventInfo.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/rovora/state/RovoraUtils.h"
#include "game/rovora/tables/RovoraDungeonTables.h"
#include "game/rovora/top/NextPointRewards.h"
#include "game/rovora/top/OrdealRoomChallengePreparationBaseConfirmWindow.h"
#include "game/ui/buttons/TouchBlock.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/tutorials/HelpWindow.h"
#include "game/ui/web/TransactionWebViewController.h"

namespace velumen {
namespace {

const Registered<RovoraEventEndPresenter, RovoraEventTopPresenter> registered;

}  // namespace

void RovoraEventEndPresenter::Initialize() {
  // Invisible until `AfterBind` fades it in, so that the player does not see the screen without
  // its pictures.
  Node().Find<CanvasGroup>()->SetAlpha(0);
  Start(AfterBind());
  ShowFirstHelp();
}

Task RovoraEventEndPresenter::AfterBind() {
  // A local of the coroutine, so it lasts through the wait for the files and ends on either way
  // out.
  const TouchBlock block;
  // A copy, since it is used again after the wait.
  const EventMainInfo event = DataManager::event_info_list().Current();
  const std::string picture = Util::Named(Util::event_main_bg, event.eventId);
  const std::string logo = Util::Named(Util::event_logo, event.eventId);
  using enum ResourceManager::FileType;
  const std::vector<ResourceManager::Entry> files{{picture, Sprite},
                                                  {logo, Sprite},
                                                  {Util::Named("event_bg_dungeon_", event.eventId), Sprite},
                                                  {"cooking_icon", Sprite},
                                                  {Util::Named("event_bgm_", event.eventId), Object},
                                                  {"rovora_sympathy_exp_up_se", Object},
                                                  {"rovora_sympathy_level_up_se", Object}};
  // The lines below need the files, so they run only after a successful load. `files` lives in the
  // coroutine and may be captured by reference.
  if (!co_await Called(
          [&](Callback<> loaded) { ResourceManager::Instance()->LoadMultipleByList(files, loaded); }))
    co_return;

  ShowPicture(storyImage, picture, PictureSize::Native);
  ShowPicture(logoImage, logo, PictureSize::Native);
  // An empty text means that there is no end to show, and the period says that the event stays.
  const std::string until = UntilText("TOWER_UNTIL", event.actualTopInfo.end_time);
  holdingPeriodText->SetText(until.empty() ? Localized("TOWER_STAYS") : until);
  AudioManager::Instance()->PlayBgm(CommonBGM::dungeon);
  ShowPlayer();
  FadeTo(Node().Find<CanvasGroup>(), 1, RovoraEventScreenAnimator::FadeTime);
}

void RovoraEventEndPresenter::ShowFirstHelp() {
  const EventMainInfo& event = DataManager::event_info_list().Current();
  if (DataManager::GetAcutalServerTime() > event.actualTopInfo.end_time) return;
  // The id of the last event explained is stored, so the help opens by itself once for each new
  // event: with 12 stored, event 13 shows it again.
  if (Util::LoadInt(PPKeys::EVENT_TOP_ENTER) == ToInt(event.eventId)) return;
  // Handed to the help window as its callback, so the old keys are counted when it runs, not now.
  const auto explain_old_keys = [] {
    if (DataManager::my_item().GetitemCount(Util::dungeon_item) > 0)
      RovoraHelpUtil::ShowForcedHelp(RovoraHelpUtil::kKeyExchange);
  };
  Util::OpenHelpWindow(Util::HelpType::EventTop, {this, explain_old_keys}, false);
  // Stored as soon as the help opens, without waiting for it to be closed.
  Util::SaveInt(PPKeys::EVENT_TOP_ENTER, ToInt(event.eventId));
  Util::Save();
}

void RovoraEventEndPresenter::ShowPlayer() {
  totalEventPointText->SetText(Localized("TOWER_POINTS", EventTopInfo::actual_point()));
}

void RovoraEventEndPresenter::Back() {
  // There may be no home controller, and then nothing happens.
  if (const auto home = HomeSceneController::Instance()) home->ChangeScreen("Home");
}

void RovoraEventEndPresenter::OpenRule() { Util::OpenHelpWindow(Util::HelpType::Event); }

void RovoraEventEndPresenter::OpenStories() { GoToTowerStories(); }

void RovoraEventEndPresenter::OpenSpecialCard() {
  const EventId event = DataManager::event_info_list().GetReplayEventId();
  Instantiate<TransactionWebViewController>(&Node())->Init(
      Util::GetURLFromHTMLName(Format("eventchara/event_bonus_{0}", ToInt(event))));
}

void RovoraEventTopPresenter::UpdateScreen() {
  AudioManager::Instance()->PlayBgm(CommonBGM::dungeon);
  ShowPlayer();
}

void RovoraEventTopPresenter::ShowPlayer() {
  RovoraEventEndPresenter::ShowPlayer();
  const NextPointRewards next(DataManager::event_info_list().Current().actualTopInfo,
                              EventTopInfo::actual_point());
  // A story on the next rung goes before its item, and with neither the whole prize is hidden.
  nextPrize->SetActive(next.is_story || next.reward);
  if (next.is_story) {
    RovoraItemIconUtil::SetScenarioRewardIconSprites(nextReward);
  } else if (next.reward) {
    RovoraItemIconUtil::SetRewardIconSprites(*next.reward, nextReward);
  }
  nextSSRCard->Node().SetActive(next.ssr_card.has_value());
  if (next.ssr_card) nextSSRCard->Show(*next.ssr_card);
  nextSSRCardPointText->SetText(Localized("TOWER_POINTS", next.points_to_card));
  nextSSRCardPointText->Node().SetActive(next.ssr_card.has_value());
  // Takes the place of the card and its points once no SSR card lies ahead.
  earnedRewardText->SetActive(!next.ssr_card);

  const ItemID old_key = DataManager::rovora_global_table().GetExChangeRovoraKeyItemId();
  // Only players who still hold the old key item can exchange it.
  keyExchangeButton->SetActive(DataManager::my_item().GetitemCount(old_key) > 0);
  exploreTowerBadge->SetActive(DataManager::eventRovoraEventInfo().HaveEndExploreSlot());
  // The same flag decides in `Climb` whether to ask first.
  const bool is_climbing = DataManager::rovora_info().dungeon_data.start_flag;
  giveUpButton->SetActive(is_climbing);
  playingDungeonImage->SetActive(is_climbing);
}

void RovoraEventTopPresenter::Climb() {
  const Callback<> go_on(RovoraEventManager::Instance(), &RovoraEventManager::ResumeOrChooseRoom);
  // Only a climb under way can bring up the question about the event's end; otherwise the player
  // goes straight on.
  if (!DataManager::rovora_info().dungeon_data.start_flag) return go_on();
  TowerQuestion::AskIfEventEndsSoon(&Node(), go_on);
}

void RovoraEventTopPresenter::GiveUp() {
  RovoraDungeonSaveController save;
  save.Load();
  const std::string& floor = DataManager::rovoraDungeonData().GetInfo(save.saveData.playDungeonId).name;
  // A map id of 0 in the save is sent as `MapId::none`.
  const MapId map = save.saveData.mapId == MapId{0} ? MapId::none : save.saveData.mapId;
  // `map` is captured by value, because `save` is gone by the time the player answers. A floor
  // without a name is replaced by a general word.
  AskOkCancel(Localized("TOWER_GIVE_UP_QUESTION", floor.empty() ? Localized("TOWER_FLOORS") : floor),
              {this, [this, map] { Start(StopClimb(map)); }}, {}, Localized("TOWER_GIVE_UP"));
}

Task RovoraEventTopPresenter::StopClimb(MapId map) {
  // The server comes first: if the request fails, the local save stays, and so does the climb.
  if (!co_await Posted(RovoraDungeonStop(map))) co_return;
  RovoraDungeonSaveController::Delete();
  // Set before the scene loads, so that Home finds it when it starts.
  DataManager::homeScreenDisplayInfo().SetEventScreen();
  SceneManager::Instance()->LoadScene("Home");
}

void GoToTowerStories() {
  const auto stories = DataManager::event_rovora_table().GetRovoraScenarioChapterList(
      DataManager::event_info_list().GetReplayEventId());
  // An event without tower chapters leads to the general list of event stories instead.
  if (stories.empty()) return LeadTo::Story(StoryScreenName::EventStory, 0, /*from_event=*/true);
  LeadTo::Story(StoryScreenName::RovoraStory, stories.front().id, /*from_event=*/true);
}

}  // namespace velumen
