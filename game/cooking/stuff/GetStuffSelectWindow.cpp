/*
 * Shows where an ingredient can be found and takes the player there. `OpenFor` turns down an item
 * without a place to drop, and otherwise creates the window, whose `Init` gathers training spots,
 * mission stages and the running event into one list of `StuffSource`. Each becomes a row drawn by
 * `GetStuffBoxController`, and choosing one hands its source to `ChangeScreen`, which branches on
 * the type. The event's end time is read afresh whenever it is needed, so the rows' countdown and
 * the way to the event agree.
 */
#include "game/cooking/stuff/GetStuffSelectWindow.h"

#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "game/cooking/common/CookingLook.h"
#include "game/core/endpoints/MissionEndpoints.h"
#include "game/core/requests/Posted.h"
#include "game/core/words/Countdowns.h"
#include "game/data/ServerClock.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/cooking/CookingInfo.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MagicalHouseScreenStatus.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/data/tables/missions/MissionStageTables.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/LeadTo.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/buttons/TouchBlock.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

const Registered<GetStuffBoxController, GetStuffSelectWindow> registered;

using StageType = StuffSource::StageType;

// Below zero once the event has ended. `GoToDisaster` relies on that sign, while `OnFrame` cuts it
// off at zero for display.
TimeSpan TimeLeftOfEvent() {
  const EventInfo& events = DataManager::event_info_list();
  return DataManager::GetTimeDifference(events.GetEventTopInfo(events.GetEventId()).end_time);
}

void GoToDisaster() {
  const Ref<SceneManager> scenes = SceneManager::Instance();
  // The end is tested first, because the window can stay open past it. The player then gets a
  // notice, and `Home` loads when it is answered; exactly zero left still counts as running.
  if (TimeLeftOfEvent() < TimeSpan{})
    return ShowOkNotice(Localized("COOKING_MINIGAME_GET_STUFF_YAKUSAI_END_MESSAGE"),
                        {scenes, [scenes] { scenes->LoadScene("Home"); }});
  if (DataManager::mission_select_info().HaveYakusaiEventCurrentTime())
    return DataManager::GoToYakusaiEvent();
  LeadTo::EventScreen();
}

}  // namespace

void GetStuffBoxController::Show(const StuffSource& source) {
  constexpr const char* kTitles[] = {"COOKING_MINIGAME_GET_STUFF_TYPE_IKUSEI_TITLE",
                                     "COOKING_MINIGAME_GET_STUFF_TYPE_MISSION_TITLE",
                                     "COOKING_MINIGAME_GET_STUFF_TYPE_YAKUSAI_TITLE"};
  constexpr const char* kIcons[] = {"cooking_resin_icon_{0}", "cooking_training_icon_{0}",
                                    "cooking_yakusai_icon_{0}"};
  // The type's number picks the title, icon and colour, so these lists must keep the order of
  // `StageType`, and a new type needs an entry in each.
  const int kind = ToInt(source.type);
  Node().name = Format("source{0}-{1}", kind, source.id);
  titleText->SetKey(kTitles[kind]);
  titleBgImage->SetColor(StyleColor(titleBgColor->at(kind)));
  stageTitleText->SetText(source.name);
  ShowPictureFromSheet(iconImage, "cooking_icon", Format(kIcons[kind], source.id));

  const bool is_spot = source.type == StageType::Ikusei;
  // Missions and the event read the row of `ResinId::none`, so their lock and rank text come from
  // that row. It must not ask for a rank above the player's, or the lock would cover them too.
  const ResinTable::Info& spot =
      DataManager::resin_table().GetInfo(is_spot ? ResinId{source.id} : ResinId::none);
  eventIconObj->SetActive(is_spot && DataManager::event_info_list().IsResinEvent(spot.id));
  // A rank equal to `key_rank` is enough, and a spot of type `main_inactive` shows no lock
  // whatever the rank.
  lockObj->SetActive(DataManager::main_info().rank < spot.key_rank && spot.type != ResinType::main_inactive);
  rankText->SetText(Localized("COOKING_MINIGAME_GET_STUFF_RANK_MESSAGE", spot.key_rank));
  constexpr int kMostDaysTold = 99;  // an event that runs longer is as good as endless
  limitTimeText->Node().SetActive(source.type == StageType::Yakusai &&
                                  TimeLeftOfEvent().Days() <= kMostDaysTold);
  // Fills in the time at once instead of leaving old text until the next frame. It must follow the
  // switch above, as `OnFrame` leaves early when the label is off.
  OnFrame();
}

void GetStuffBoxController::OnFrame() {
  if (!limitTimeText->Node().IsSwitchedOn()) return;
  const TimeSpan left = std::max(TimeLeftOfEvent(), TimeSpan{});
  // With a day or more left only the days are told: 1 day 5 hours gives 1, while 23 hours goes to
  // the hour format.
  limitTimeText->SetText(left.Days() > 0 ? Localized("KITCHEN_DAYS_LEFT", left.Days())
                                         : countdown::AllHours(left));
  // Uses the total, not the minutes part: 2 days and 5 minutes is 2885 minutes and stays in the
  // usual colour.
  limitTimeText->SetColor(StyleColor(left.TotalMinutes() < 10 ? "coral" : "creamSoft"));
}

// Gives false when there is nowhere to get the item. In that case no window exists and `closing`
// is not called, so the caller can't count on it for tidying up.
bool GetStuffSelectWindow::OpenFor(ItemID item, const Ref<Object>& parent, Callback<> closing) {
  if (!DataManager::cooking_info().GetIngredientPlaces(item).ExistsDrop()) {
    ShowNotice(Localized("COOKING_MINIGAME_TOP_CANT_GET_MESSAGE"), {},
               Localized("COOKING_MINIGAME_TOP_CANT_GET_TITLE"));
    return false;
  }
  const Ref<GetStuffSelectWindow> window = Instantiate<GetStuffSelectWindow>(parent);
  window->OnDismiss.Add(std::move(closing));
  window->Init(item);
  return true;
}

void GetStuffSelectWindow::Init(ItemID item) {
  constexpr float kRowHeight = 136, kFrameHeight = 112;
  const CookingInfo::CookingIngredientPlace place = DataManager::cooking_info().GetIngredientPlaces(item);
  std::vector<StuffSource> sources;
  for (const ResinId spot : place.drop_spots)
    sources.push_back({StageType::Ikusei, ToInt(spot), DataManager::resin_table().GetInfo(spot).name});
  for (const MissionStageId stage : place.drop_stages)
    sources.push_back(
        {StageType::Mission, ToInt(stage), DataManager::mission_stage_table().GetInfo(stage).name});
  // The event joins the list when the item names a model for it and an event is on. Coming last
  // here puts it below the spots and stages.
  if (const auto& [model, name] = place.drop_event_disaster;
      model != 0 && DataManager::event_info_list().IsEvent())
    sources.push_back({StageType::Yakusai, model, name});
  // The sheet grows with the rows, between 2 and 6.5 of them: one source gives 112 + 272 = 384,
  // four give 656 and ten stop at 996. The size is read here because the next statement moves the
  // list away.
  sheet->place.SetHeight(kFrameHeight +
                         kRowHeight * std::clamp(static_cast<float>(sources.size()), 2.0f, 6.5f));
  list->Show<GetStuffBoxController>(std::move(sources), {this, &GetStuffSelectWindow::ChangeScreen});
}

void GetStuffSelectWindow::ChangeScreen(const StuffSource& source) {
  HomeScreenDisplayInfo& home = DataManager::homeScreenDisplayInfo();
  // Set before branching, so the house is back at its top screen whichever way the player leaves.
  home.magical_house_screen_name = MagicalHouseScreenStatus::MagicalHouseTop;
  switch (source.type) {
    case StageType::Ikusei:
      return LeadTo::Training(DataManager::resin_table().GetInfo(ResinId{source.id}).country,
                              ResinId{source.id});
    case StageType::Mission:
      // The cast drops what `Start` returns, which lets this method, itself void, return in the
      // same line.
      return void(Start(GoToStage(MissionStageId{source.id})));
    case StageType::Yakusai:
      return GoToDisaster();
  }
}

Routine GetStuffSelectWindow::GoToStage(MissionStageId stage) {
  // Lives in the routine's frame, so it lasts through the wait for the answer and goes away on
  // either way out.
  const TouchBlock block;
  // If the pick doesn't go through, the routine ends here with the story and mission screen
  // unchanged.
  if (!co_await Posted(MissionStagePick(stage))) co_return;
  // The story and the mission screen are both set before `HintTalk` loads, so they are in place
  // when that scene starts.
  DataManager::story_to_read() = StoryToReadInfo(StoryType::MissionStory, 0, "", true,
                                                 {.mission_type = MissionStartType::rival,
                                                  .mission_stage_id = stage,
                                                  .returnPlace = YakusaiStartPlace::mission_select});
  const bool is_special = DataManager::mission_stage_table().GetInfo(stage).type == MissionStageType::special;
  HomeScreenDisplayInfo& home = DataManager::homeScreenDisplayInfo();
  // The current mission screen name is passed back in unchanged; what is new is the group, 2 for a
  // special stage and 1 for the rest, and the stage.
  home.SetMissionScreenName(home.mission_screen_name, is_special ? 2 : 1, ToInt(stage));
  SceneManager::Instance()->LoadScene("HintTalk");
}

}  // namespace velumen
