/*
 * Runs the choice of a training spot with country tabs, a map with pins, a list of rows and a
 * picture before the map, around the shared selectedCountry and selectedResinId. Init stores the
 * callbacks and has to come first. Init and ReOpenSpot both go through RedrawSpot, which picks a
 * spot and its tab; ChangeCountryTab then fills the pins and rows and fades them in. Taps reach
 * OnTapResin, and a second tap or OK reaches OkTrainingButton, which refuses, resumes the open run
 * or calls one of the ways out.
 */
#include "game/training/prep/spots/ResinSelectWindow.h"

#include <algorithm>

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/lists/ScrollView.h"
#include "engine/objects/Moves.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Template.h"
#include "engine/text/Label.h"
#include "engine/time/Called.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/tutorial/TutorialRoute.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/Names.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/home/HomeDialogs.h"
#include "game/home/HomeEntry.h"
#include "game/home/HomeSceneController.h"
#include "game/home/bars/HomeBars.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/training/engine/PlayableSpots.h"
#include "game/training/prep/detail/SpotDetailWindow.h"
#include "game/training/prep/party/IkuseiPartyEditWindows.h"
#include "game/training/prep/spots/RecommendSpotSet.h"
#include "game/training/prep/spots/ResinWidgets.h"
#include "game/ui/buttons/Tabs.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/gestures/SwipeArea.h"
#include "game/ui/notices/PopupManager.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

using Spots::CountryTabType;

const Registered<ResinSelectWindow> registered;

constexpr float kMapAnimTime = 0.3f, kFadeStep = 0.1f;
constexpr float kListMargin = 10;
// Where the map picture moves for a country tab, indexed by the tab's number. ChangeCountryTab
// leaves the event tab out, and the map then stays where it was.
constexpr Vec2 kCountryBgPos[] = {{-13.3f, 262.4f}, {-283, -52}, {-498, 328}, {475, 328}, {-141, 1008}};

void ResumeRun() {
  const Ref<HomeSceneController> home = HomeSceneController::Instance();
  if (home->entry->CheckIkuseiData()) return home->LoadOtherScene("Ikusei");
  ErrorManager::Instance()->FatalError("7426", "", false);
}

void ShowLocationClosed() {
  DataManager::homeScreenDisplayInfo().is_show_popup_limited_finished = true;
  Show(HomeGoOn(Localized("HOME_GAME_IKUSEI_LOCATION_SELECT_LOCATION_CLOSED_MESSAGE"),
                {HomeSceneController::Instance(), ResumeRun}, BackKey::Closes));
}

// The flag is saved before the dialog opens, so the notice counts as given even if the game is
// closed while it stands. The dialog takes func as its func1, which lets the waiting
// FinishedMapAnimation go on.
void ShowWizardsHouseReleasePopup(Callback<> func) {
  if (const auto home = HomeSceneController::Instance()) home->bars->SetEnabledWizardsHouseButton();
  Util::SaveInt(PPKeys::WIZARDS_HOUSE_TEST_FLAG, 1);
  Util::Save();
  ErrorWinInfo dialog = HomeNotice(Localized("HOME_GAME_IKUSEI_LOCATION_SELECT_MAGIC_HOUSE_RELEASE_MESSAGE"));
  dialog.func1 = std::move(func);
  Show(dialog);
}

}  // namespace

void ResinSelectWindow::Init(Ways given) {
  ways = std::move(given);
  mapArea->SetEnabled(!TutorialUtil::IsPreparingFirstRun());
  mapArea->OnSwipe.Add(this, &ResinSelectWindow::OnClickArrow);
  // The loop stops before the event tab, which stands for no single country and keeps the label it
  // has.
  for (int i = 0; i < ToInt(CountryTabType::Event); ++i)
    countryTabButtons[i]->Node().FindBelow<Label>()->SetText(
        DataManager::GetCountryName(Spots::TabToKuni(CountryTabType{i})));
  ShowPicture(bgImage, Util::ikusei_junbi_haikei, PictureSize::Native);
  MoveToX(arrows[0], 10, 0.35f).Relative().Looping(-1, Loop::ThereAndBack);
  MoveToX(arrows[1], -10, 0.35f).Relative().Looping(-1, Loop::ThereAndBack);
  // The recommendation has to be settled before the spots are drawn, since the pins, the tab marks
  // and the choice of background read its selectResinId.
  recommendSpotSet->ReOpenSpot();
  RedrawSpot(false);
}

void ResinSelectWindow::ReOpenSpot() {
  recommendSpotSet->ReOpenSpot();
  RedrawSpot(true);
}

void ResinSelectWindow::RedrawSpot(bool reopen) {
  // This is the index of the last tab in use, not a number of tabs, hence the <= below and the
  // wrapping in OnClickArrow.
  maxTabCount = ToInt(Spots::HasEventTab() ? CountryTabType::Event : CountryTabType::South);
  for (int i = 0; i < std::ssize(countryTabButtons); ++i) {
    countryTabButtons[i]->Node().SetActive(i <= maxTabCount);
    countryTabButtons[i]->Node().place.SetWidth(Spots::HasEventTab() ? 112.59f : 134.31f);
  }
  const Spots::Spot& before = Spots::Of(selectedResinId);
  const bool has_closed = before.type == ResinType::event_ && !Spots::IsOpen(before);
  // A first opening starts from the spot played last, a reopening from the present selection. If
  // that was an event spot that has closed in the meantime, none is passed and Preselect has to
  // find another.
  const Spots::Selection first = Spots::Preselect(!reopen      ? HomeScreenDisplayInfo::GetPlayedLastResin()
                                                  : has_closed ? ResinId::none
                                                               : selectedResinId);

  // ChangeCountryTab returns at once for the tab that is already selected. Forgetting the tab
  // makes it fill the pins again even if the same one comes out.
  selectedCountry = CountryTabType::NotSelected;
  selectedResinId = first.spot;
  eventBackgroundAnimationSkip = true;
  mapTween.Kill();  // its end would come twice
  ChangeCountryTab(first.tab, {this, [this] {
                                 if (Node().IsActive()) Start(FinishedMapAnimation());
                               }});
  if (!TutorialUtil::IsPreparingFirstRun()) FixResinBannerScroll(selectedResinId);
  UpdateDrawCountryTabMark();
}

void ResinSelectWindow::UpdateDrawCountryTabMark() {
  for (int i = 0; i < std::ssize(countryTabButtons); ++i) {
    const std::vector<ResinId> ids = Spots::OnTab(CountryTabType{i});
    Object& button = countryTabButtons[i]->Node();
    // One and the same spot must be both open and of an event; an open ordinary spot beside a
    // closed event spot gives no mark.
    button.Child("eventMark")->SetActive(std::ranges::any_of(ids, [](ResinId id) {
      return Spots::IsOpen(Spots::Of(id)) && Spots::IsOfEvent(Spots::Of(id));
    }));
    button.Child("recommendMark")->SetActive(std::ranges::count(ids, recommendSpotSet->selectResinId) > 0);
  }
}

// ---- Countries ----

void ResinSelectWindow::OnClickArrow(int step) {
  // Wraps round at both ends. With maxTabCount 4, a step of 1 from tab 4 gives 5 and lands on 0,
  // and a step of -1 from tab 0 lands on 4.
  const int next = ToInt(selectedCountry) + step;
  OnTab(next < 0 ? maxTabCount : next > maxTabCount ? 0 : next);
}

void ResinSelectWindow::ChangeCountryTab(CountryTabType nextTab, Callback<> animationCallback) {
  if (nextTab == selectedCountry) return;
  // The player may change tabs while the pins still fade in. Completing the tween runs its
  // callback now, so the end of the opening is not lost when mapTween is replaced below.
  mapTween.Complete();
  const Ref<Object> map = &bgImage->Node();
  CompleteTweens(map);
  selectedCountry = nextTab;
  ChooseTab(countryTabButtons, ToInt(nextTab));

  const std::vector<ResinId> ids = Spots::OnTab(nextTab);
  Fill(ids);
  bannerScrollRect->SetVerticalPosition(1);
  if (nextTab != CountryTabType::Event) MoveTo(map, kCountryBgPos[ToInt(nextTab)], kMapAnimTime);

  std::string background;
  for (const ResinId id : ids) {
    // The selected spot decides, then the recommended one, then the first. If A, B and C all have
    // pictures, B is recommended and C selected, the name goes from A's to B's to C's. With A
    // selected the loop ends at A, and B can't override it.
    if (background.empty() || id == recommendSpotSet->selectResinId || id == selectedResinId)
      background = Spots::Of(id).bg_name;
    if (id == selectedResinId) break;
  }
  SetEventBG(background);
  mapTween = After(FadeSpotsIn(), std::move(animationCallback));
}

void ResinSelectWindow::Fill(const std::vector<ResinId>& resinIds) {
  // Pins and rows are made when a tab needs more than there are, and are reused afterwards. Both
  // lists grow together, so an index means the same spot in both; FadeSpotsIn and GetSelectedResin
  // rely on that.
  while (resinIcons.size() < resinIds.size()) {
    resinIcons.push_back(Instantiate<ResinIcon>(resinIconParent));
    resinIcons.back()->LayLightOn(ground);
    resinBanners.push_back(Instantiate<ResinBanner>(resinBannerParent));
  }
  for (std::size_t i = 0; i < resinIcons.size(); ++i) {
    // Widgets left over from a longer tab are reset too, which hides them. For the others it
    // clears the old click callbacks, since SetInfo adds to them and a tap would otherwise also
    // select the former spot.
    resinIcons[i]->ResetInfo();
    resinBanners[i]->ResetInfo();
    if (i >= resinIds.size()) continue;
    const ResinId id = resinIds[i];
    const Spots::Spot& spot = Spots::Of(id);
    resinIcons[i]->SetInfo(spot, id == recommendSpotSet->selectResinId,
                           {this, [this, id] { OnTapResin(id, true); }}, id == selectedResinId);
    if (id == selectedResinId) resinIcons[i]->Node().SetSiblingIndex(-1);
    // A spot that has not started yet gets a pin but no row. Its banner keeps the Id none, so
    // GetSelectedResin finds nothing for it.
    if (!spot.IsStartRelease()) continue;
    resinBanners[i]->SetInfo(spot, {this, [this, id] { OnTapResin(id, false); }},
                             {this, [this, id] { OpenDetail(id); }}, id == selectedResinId);
  }
}

float ResinSelectWindow::FadeSpotsIn() {
  constexpr float kDrop = 75;
  const auto fade_in = [](Object& widget, float delay) {
    const Ref<CanvasGroup> group = widget.Find<CanvasGroup>();
    KillTweens(group);
    group->SetAlpha(0);
    return FadeTo(group, 1, kMapAnimTime).With(Ease::Linear).Delayed(delay);
  };
  float delay = 0;
  for (std::size_t i = 0; i < resinIcons.size(); ++i) {
    const Ref<Object> pin = &resinIcons[i]->Node();
    KillTweens(pin);
    KillTweens(pin->Find<CanvasGroup>());
    if (resinIcons[i]->Id == ResinId::none) continue;
    const Vec2 coord = Spots::Of(resinIcons[i]->Id).coord;
    pin->place.SetAnchored({coord.x, coord.y + kDrop});
    MoveTo(pin, coord, kMapAnimTime);
    // The light copies the pin's position when it is lit, so it waits for the fade, which ends no
    // sooner than the pin's drop. Lit earlier, it would lie above the place where the pin comes to
    // rest.
    fade_in(*pin, delay).Then({resinIcons[i], &ResinIcon::SetActiveParticle});
    fade_in(resinBanners[i]->Node(), delay);
    delay += kFadeStep;
  }
  // With three pins the fades start at 0, 0.1 and 0.2 seconds and the last ends at 0.5, while the
  // result is 0.6, one step later. Without pins it is 0.3, as long as the map's own move.
  return kMapAnimTime + delay;
}

// ---- The picture of an event's spot, which hangs before the map ----

void ResinSelectWindow::SetEventBG(const std::string& fileName) {
  // The wish is kept apart from what the image holds, because a change takes several steps. From
  // picture A to B, A fades out, the end of that fade asks again, B is loaded, and its callback
  // asks once more and fades it in.
  wantedBackground = fileName;
  if (eventBgActive) {
    if (fileName != eventBackgroundName) FadeEventBG(false);
  } else if (fileName.empty()) {
    // Nothing is shown and nothing is wanted, so the skip is spent here. Otherwise the first
    // picture the player calls up later would appear without its fade.
    eventBackgroundAnimationSkip = false;
  } else if (fileName == eventBackgroundName) {
    // The image still holds this picture, perhaps while it is fading out, so it can come back
    // without being loaded again.
    FadeEventBG(true);
  } else if (eventBgTween.IsOver()) {  // else the former one is still leaving, and asks again
    // Until the new picture has arrived the image counts as holding none; a request for the former
    // name must not take it for ready.
    eventBackgroundName.clear();
    ShowPicture(eventBgImage, fileName, PictureSize::Native, {this, [this, fileName] {
                                                                eventBackgroundName = fileName;
                                                                SetEventBG(std::string(wantedBackground));
                                                              }});
  }
}

void ResinSelectWindow::FadeEventBG(bool in) {
  const float time = std::exchange(eventBackgroundAnimationSkip, false) ? 0 : kMapAnimTime;
  const Ref<Object> picture = &eventBgImage->Node();
  // Set when the fade starts, not when it ends, so that a request during the fade already sees
  // which way the picture is going.
  eventBgActive = in;
  picture->SetActive(true);
  // Killing drops the end of the former fade. If it still ran after a turn from out to in, it
  // would hide the picture that is just coming back.
  eventBgTween.Kill();
  eventBgTween = Sequence(this)
                     .Append(FadeTo(eventBgImage, in ? 1 : 0, time))
                     .Join(MoveLocalToY(picture, in ? 250 : 500, time))
                     .Then({this, [this, picture, in] {
                              picture->SetActive(in);
                              SetEventBG(std::string(wantedBackground));
                            }});
}

// ---- Spots ----

void ResinSelectWindow::OnTapResin(ResinId id, bool is_on_map) {
  // While the first run is being prepared, a tap moves the tutorial on and selects the spot, even
  // if it was selected already; it does not count as OK.
  if (TutorialUtil::IsPreparingFirstRun()) {
    if (const auto tutorial = MiniTutorialController::Instance()) tutorial->SkipToNextPass();
  } else if (id == selectedResinId) {
    return OkTrainingButton();
  }
  selectedResinId = id;
  for (const Ref<ResinIcon>& icon : resinIcons) {
    if (icon->Id == ResinId::none) continue;
    icon->SelectResin(icon->Id == id);
    icon->SetActiveParticle();
    if (icon->Id == id) icon->Node().SetSiblingIndex(-1);
  }
  for (const Ref<ResinBanner>& banner : resinBanners) banner->SelectResin(banner->Id == id);
  // A row that was tapped is in view already, so the list scrolls only for a tap on a pin.
  if (is_on_map && !TutorialUtil::IsPreparingFirstRun()) FixResinBannerScroll(id);
  SetEventBG(Spots::Of(id).bg_name);
}

void ResinSelectWindow::FixResinBannerScroll(ResinId targetResinId) {
  const std::vector<Ref<Object>> widgets = GetSelectedResin(targetResinId);
  if (widgets.empty()) return;
  // The distance from the top of the content to the top of the row. With the content's top at 0, a
  // row at -300 whose upper edge is 50 above its origin gives 250, and the list goes to 240. The
  // clamp keeps the first row from giving -10 and the last ones from scrolling past the end.
  const float above = resinBannerParent->place.Bounds().max.y - widgets[0]->place.Local().y -
                      widgets[0]->place.Bounds().max.y;
  bannerScrollRect->StopMovement();
  bannerScrollRect->SetOffset({0, std::clamp(above - kListMargin, 0.f, bannerScrollRect->Range().y)});
}

std::vector<Ref<Object>> ResinSelectWindow::GetSelectedResin(ResinId targetResinId) const {
  for (std::size_t i = 0; i < resinBanners.size(); ++i) {
    // Unused banners hold the Id none, so a search for none would otherwise find one of them.
    if (targetResinId != ResinId::none && resinBanners[i]->Id == targetResinId)
      return {&resinBanners[i]->Node(), &resinIcons[i]->Node()};
  }
  return {};
}

void ResinSelectWindow::OpenDetail(ResinId id) {
  if (!TutorialUtil::IsPreparingFirstRun() && !IsTrainingTutorialDue())
    Instantiate<SpotDetailWindow>(Node().Parent())->Init(Spots::Of(id));
}

void ResinSelectWindow::OkTrainingButton() {
  const Spots::Spot& spot = Spots::Of(selectedResinId);
  const bool has_run = DataManager::user_training_data().IsIkusei();
  // A link to a country whose spots are all locked selects one of those.
  if (spot.id == ResinId::none || !spot.IsStartRelease()) return;
  // The spot of the open run passes even if it is locked, so that the lock does not keep the
  // player from resuming.
  if (Spots::IsLocked(spot) && !Spots::IsInTraining(spot))
    return ShowNotice(Localized("HOME_GAME_IKUSEI_LOCATION_RELEASE_RANK", spot.key_rank));
  if (const auto home = HomeSceneController::Instance(); home && home->CheckMissionCardLimit()) return;
  if (spot.IsEndRelease()) {
    if (has_run) return ShowLocationClosed();
    return Show(HomeGoOn(Localized("HOME_GAME_IKUSEI_LOCATION_SELECT_EVENT_CLOSED_MESSAGE"),
                         {this, [this] { RedrawSpot(false); }}, BackKey::DoesNothing));
  }
  // The order counts: the open run's own spot resumes it, and another spot leads to the question
  // about that run. Below these two lines there is no open run.
  if (Spots::IsInTraining(spot)) return ResumeRun();
  if (has_run) return ways.askAboutOpenRun();
  // Nobody sets out for a spot that he doesn't see: the map first goes back to it.
  if (const auto tab = Spots::KuniToTab(spot.country); tab != selectedCountry) {
    // This OK just turns the map, and the player has to confirm again. The tab change puts the
    // list back to its start, so the row is then scrolled into view.
    OnTab(ToInt(tab));
    return FixResinBannerScroll(selectedResinId);
  }
  if (!TutorialUtil::IsPreparingFirstRun() && !Ikusei::CanPlaySpot(spot.id))
    return ShowNotice(Localized("TRAINING_PREP_SPOT_NEEDS_UPDATE"));
  ways.openPartnerScreen(spot.id);
}

Routine ResinSelectWindow::FinishedMapAnimation() {
  ways.finishSpotAnimCallback();
  // The notices below wait until other popups are gone. The one about the wizards' house is
  // awaited as well, so the one about a closed spot can't cover it.
  co_await Until([popups = PopupManager::Instance()] { return !popups->PopUpShowing(); });
  if (TutorialUtil::CanWizardsHouse() && Util::LoadInt(PPKeys::WIZARDS_HOUSE_TEST_FLAG, 0) == 0)
    co_await Called([](Callback<> read) { ShowWizardsHouseReleasePopup(std::move(read)); });
  const UserTrainingData& run = DataManager::user_training_data();
  if (run.IsIkusei() && Spots::Of(run.resin_id).IsEndRelease()) ShowLocationClosed();
}

}  // namespace velumen
