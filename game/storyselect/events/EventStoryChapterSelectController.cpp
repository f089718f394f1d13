/*
 * Shows the event chapters as a row of playbills that can be dragged, flung, wheeled or tapped,
 * and opens the one in the middle. The position at is the source of all movement: drags and OnStep
 * change it through ScrollTo, which derives the selected chapter from it and then places the
 * playbills. InitChapter rebuilds the list and resets the movement whenever a filter changes or
 * the screen is entered. Opening a chapter remembers its id, so that the next Init can select it
 * again.
 */
#include <algorithm>

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/touch/Handlers.h"
#include "engine/values/Numbers.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/filters/EventScenarioShibori.h"
#include "game/data/player/home/CampaignInfo.h"
#include "game/data/tables/stories/ScenarioSelectBackgroundTable.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/storyselect/StorySelectScreenController.h"
#include "game/storyselect/events/EventStoryRefineWindow.h"
#include "game/storyselect/events/EventStoryScenarioSelectController.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/QxTabButton.h"

namespace velumen {

/// A chapter's playbill in the carousel.
class EventChapterController : public Component {
 public:
  void Show(const EventChapter& chapter) {
    Node().name = Format("chapter{0}", chapter.id);
    ShowPictureFromSheet(icon, "story_select_event",
                         chapter.IsCampaign() ? Format("scenario_campaign_icon_{0}", chapter.id)
                                              : Format("scenario_event_icon_{0}", chapter.event));
    ShowPictureFromSheet(logo, "story_select_event",
                         chapter.IsCampaign() ? Format("campaign_logo_{0}", chapter.id)
                                              : Format("scenario_event_logo_{0}", chapter.event));
    startTimeText->SetText(chapter.start_time.ToString(Localized("HOME_GAME_STORY_EVENT_STORY_START_TIME")));
    new_img->SetActive(!chapter.IsRead());
    pickUpCampaign->SetActive(DataManager::campaign_info().IsCampaignEventStoryChapterId(chapter.id));
  }
  /// Only the one in the middle is lit, and tells its date.
  void SetChosen(bool chosen) {
    Node().Find<Image>()->SetSprite(chosen ? "window_letter" : "window_night");
    startTimeText->Node().SetActive(chosen);
  }

  int index = -1;

 private:
  Link<Image> icon{this, "icon"}, logo{this, "logo"};
  Link<Label> startTimeText{this, "date"};
  Link<Object> new_img{this, "new"}, pickUpCampaign{this, "campaign"};
};

/// The chapters of the events as a carousel that flies on and snaps, with their filter.
class EventStoryChapterSelectController : public StorySelectScreenView,
                                          public DragHandler,
                                          public WheelHandler {
 public:
  void Build() override {
    // The playbills are reused for different chapters, so the index is read at the tap and not
    // stored in the handler.
    for (const Ref<EventChapterController>& icon : icons)
      icon->Node().Find<QxButton>()->OnClick.Add(this, [this, icon] { OnChapterIcon(icon->index); });
  }

  Task Init() override {
    screenController()->SetTitleText(Localized("HOME_GAME_STORY_EVENT_STORY_SELECT_TITLE"));
    DataManager::event_scenario_shibori().LoadView();
    // A filter saved during a campaign must be dropped when none is open: InitChapter hides its
    // button then, and the player could not turn it off.
    if (!DataManager::campaign_info().IsOpenEventStory() && IsPickupFilter()) SetPickupFilter(false);
    if (const int read_in = EventChapter::ReturnedTo()) {
      OpenScenario(read_in);
    } else {
      // The remembered chapter is used once. After that, entering the screen starts at the first
      // chapter again.
      InitChapter(std::exchange(opened, 0));
    }
    co_return;
  }

  void OnStep() override {
    // With no chapters Last is -1, and the bounds in ScrollTo would cross. During a drag the
    // finger alone moves the row.
    if (dragged || chapters.empty()) return;
    if (std::abs(velocity) >= 1) {
      // A fling loses 5 percent of its speed each step, or half of it beyond either end. From 12
      // chapters a second it drops to 11.4 and moves the row by 0.19.
      velocity *= at < 0 || at > Last() ? 0.5f : 0.95f;
      return ScrollTo(at + velocity / 60);
    }
    // Once slower than one chapter a second, the row glides to the target, or to the nearest
    // chapter if there is none. Each step covers a tenth of the way; the last 0.002 is taken at
    // once, so that the glide ends.
    const float way = static_cast<float>(target.value_or(selected)) - at;
    if (way != 0) ScrollTo(std::abs(way) < 0.002f ? at + way : at + way / 10);
  }

  bool WantsDrag(Vec2 way) const override { return std::abs(way.x) > std::abs(way.y); }
  void OnBeginDrag(const PointerEvent&) override {
    dragged = true;
    velocity = 0;
    target.reset();
  }
  void OnDrag(const PointerEvent& event) override {
    if (chapters.size() < 2) return;
    // The speed is the mean of the old one and that of this event, taken as a sixtieth of a
    // second. From rest, a delta of -40 gives 6 chapters a second and moves the row on by 0.2.
    velocity = (velocity - event.delta.x / kStep * 60) / 2;
    ScrollTo(at - event.delta.x / kStep);
  }
  void OnEndDrag(const PointerEvent&) override { dragged = false; }
  void OnWheel(const PointerEvent&, float steps) override {
    // The target counts from the selected chapter, not from an earlier target, so quick wheel
    // steps do not add up before the selection changes.
    if (!chapters.empty())
      target = std::clamp<int>(selected + (steps > 0 ? -1 : 1), 0, std::ssize(chapters) - 1);
  }
  // A drag cut off by hiding the screen may get no end event, and OnStep would then stay idle.
  void OnDisable() override { dragged = false; }

 private:
  /// How far a finger moves for one chapter.
  static constexpr float kStep = 200;

  static bool IsPickupFilter() { return Util::LoadInt(PPKeys::EventStoryPickUpFilter) == 1; }
  static void SetPickupFilter(bool on) {
    Util::SaveInt(PPKeys::EventStoryPickUpFilter, on);
    Util::Save();
  }
  float Last() const { return static_cast<float>(chapters.size()) - 1; }

  void InitChapter(int chapter_id = 0) {
    const EventScenarioShibori& filter = DataManager::event_scenario_shibori();
    const bool picks_up = IsPickupFilter();
    shiboriButton->SetTab(filter.shibori_check && !picks_up);
    shiboriButton->Node().Find<CanvasGroup>()->SetInteractable(!picks_up);
    shiboriButton->Node().Find<CanvasGroup>()->SetAlpha(picks_up ? 0.4f : 1);
    pickupFilterButton->Node().SetActive(DataManager::campaign_info().IsOpenEventStory());
    pickupFilterButton->SetTab(picks_up);

    chapters.clear();
    for (const auto& row : picks_up
                               ? EventScenarioShibori::ShiboriOpenEventChapter()
                               : filter.ShiboriInfoEventChapter(
                                     DataManager::event_scenario_chapter_table().GetScenarioChapterList()))
      chapters.emplace_back(row.event_scenario_chapter_id);
    const auto found = std::ranges::find(chapters, chapter_id, &EventChapter::id);
    selected = found == chapters.end() ? 0 : static_cast<int>(found - chapters.begin());
    at = static_cast<float>(selected);
    velocity = 0;
    target.reset();
    // The same index may now mean another chapter. Clearing it makes UpdateSelectingIndex fill
    // each visible playbill anew.
    for (const Ref<EventChapterController>& icon : icons) icon->index = -1;
    noStoryTextObj->SetActive(chapters.empty());
    UpdateSelectingIndex();
    UpdateScrollPos();
  }

  void ScrollTo(float position) {
    // The overshoot stays under half a chapter, so rounding gives 0 at one end and the last index
    // at the other, and selected remains a valid index.
    at = std::clamp(position, -0.4f, Last() + 0.4f);
    if (const int index = RoundHalfAway(at); index != selected) {
      selected = index;
      UpdateSelectingIndex();
      AudioManager::Instance()->PlaySe("story_select_se");
    }
    UpdateScrollPos();
  }

  /// Five playbills serve all chapters. The nearer to the middle, the later each is drawn.
  void UpdateSelectingIndex() {
    const int count = static_cast<int>(chapters.size());
    for (const int away : {-2, 2, -1, 1, 0}) {
      const int index = selected + away;
      // Five neighbouring indexes fall on five different playbills, so a chapter keeps its own
      // while it is in view. Going from chapter 3 to 4, only playbill 1 changes, from chapter 1 to
      // chapter 6. Adding 5 keeps the remainder from being negative at -2.
      EventChapterController& icon = *icons[(index + 5) % 5];
      const bool exists = index >= 0 && index < count;
      icon.Node().SetActive(exists);
      icon.Node().SetSiblingIndex(-1);
      icon.SetChosen(away == 0);
      if (exists && std::exchange(icon.index, index) != index) icon.Show(chapters[index]);
    }
    // An arrow appears when a chapter lies beyond the two shown on that side: at index 3 the
    // playbills reach back to 1, and 0 is hidden.
    arrowObjs[0]->SetActive(selected > 2);
    arrowObjs[1]->SetActive(selected < count - 3);
    screenController()->SetBackground(
        count == 0 ? DataManager::scenario_select_bg_table().GetBGNames(ScenarioType::all, 0)
                   : std::vector{chapters[selected].Background()});
  }

  void UpdateScrollPos() {
    for (const Ref<EventChapterController>& icon : icons) {
      // Overshoot past the ends is cut off here, so it affects the movement but not the picture.
      const float away = static_cast<float>(icon->index) - std::clamp(at, 0.0f, std::max(0.0f, Last()));
      // The two curves meet half a chapter from the middle, at offset 110 and scale 0.9. One
      // chapter away gives 192 and 0.75; from one and a half on, both stay at 274 and 0.6.
      const float far = std::abs(away), beyond = Clamp01(far - 0.5f);
      icon->Node().place.SetAnchoredX(std::copysign(far <= 0.5f ? 220 * far : Lerp(110, 274, beyond), away));
      icon->Node().place.SetScale(far <= 0.5f ? 1 - 0.4f * far * far : Lerp(0.9f, 0.6f, beyond));
    }
  }

  void OnChapterIcon(int index) {
    if (index == selected) return OpenScenario(chapters[index].id);
    if (std::abs(index - selected) < 2) target = index;
  }

  void OpenScenario(int chapter_id) {
    velocity = 0;
    target.reset();
    scenarioSelect->Open(opened = chapter_id);
  }

  void OpenFilter() {
    Instantiate<EventStoryRefineWindow>(screenController()->winParent)
        ->Init({this, [this] {
                  EventScenarioShibori::SaveShibori(DataManager::event_scenario_shibori());
                  InitChapter();
                }});
  }

  void OpenPickUpEventChapter() {
    // The campaign may close while its button is still on the screen, so it is asked about again
    // at the tap.
    if (!DataManager::campaign_info().IsOpenEventStory())
      return screenController()->CreateReleasedConfirmationWindow();
    SetPickupFilter(!IsPickupFilter());
    InitChapter();
  }

  Links<EventChapterController> icons{this, "playbill"};
  Links<Object> arrowObjs{this, "arrow"};
  Link<QxTabButton> shiboriButton{this, "filter"}, pickupFilterButton{this, "pickUp"};
  Link<Object> noStoryTextObj{this, "noStory"};
  Link<EventStoryScenarioSelectController> scenarioSelect{this, "eventEpisodes"};
  Operation open_filter{this, "OpenFilter", &EventStoryChapterSelectController::OpenFilter};
  Operation open_pick_up{this, "OpenPickUp", &EventStoryChapterSelectController::OpenPickUpEventChapter};

  std::vector<EventChapter> chapters;
  float at = 0, velocity = 0;  // in chapters, and chapters a second
  int selected = 0;
  std::optional<int> target;
  bool dragged = false;
  int opened = 0;  // the chapter to come back to
};

const Registered<EventStoryChapterSelectController, EventChapterController> registered;

}  // namespace velumen
