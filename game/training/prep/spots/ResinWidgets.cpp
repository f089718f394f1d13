/*
 * Shows a spot in two forms, as a pin on the map and as a row in the list, with an animated mark
 * for the spot of the open run. Pins and rows are reused: ResetInfo empties and hides one, SetInfo
 * fills and shows it, and SelectResin changes its look without filling it again. Because SetInfo
 * adds click callbacks, a widget used before has to be reset first.
 */
#include "game/training/prep/spots/ResinWidgets.h"

#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "engine/values/DateTime.h"
#include "game/core/words/Deadline.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/ServerClock.h"
#include "game/data/player/training/IkuseiSelectInfo.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<InTrainingMark, ResinIcon, ResinBanner> registered;

void ShowSpotPicture(const Ref<Image>& image, const char* prefix, ResinId id) {
  ShowPictureFromSheet(image, Util::ikusei_junbi_e_spot, Util::Named(prefix, id));
}

std::string RankLine(const Spots::Spot& spot) {
  return Localized("HOME_GAME_IKUSEI_LOCATION_RELEASE_RANK", spot.key_rank);
}

}  // namespace

void InTrainingMark::OnEnable() {
  KillTweens(trainingIcon);
  // The icon swings between its height at the start and 13. Without going back to 0, a mark
  // enabled again in mid-swing would bob over a shorter way.
  trainingIcon->place.SetAnchoredY(0);
  MoveToY(trainingIcon, 13, 1.5f).With(Ease::OutSine).Looping(-1, Loop::ThereAndBack);
  Start(TrainingDotAnimation());
}

Routine InTrainingMark::TrainingDotAnimation() {
  // The count runs from none up to the full number of dots. Three dots give 0, 1, 2, 3 and then 0
  // again, half a second apiece.
  for (std::size_t shown = 0;; shown = (shown + 1) % (trainingDots.size() + 1)) {
    for (std::size_t i = 0; i < trainingDots.size(); ++i) trainingDots[i]->SetActive(i < shown);
    co_await Seconds(0.5);
  }
}

// ---- The pin ----

void ResinIcon::SetInfo(const Spots::Spot& info, bool isRecommend, Callback<> clickResinIcon,
                        bool selectingResin) {
  const bool is_locked = Spots::IsLocked(info), has_started = info.IsStartRelease();
  // Has to be set before SelectResin, which looks the spot up by this Id.
  Id = info.id;
  Node().SetActive(true);
  SelectResin(selectingResin);
  // The pin of a locked spot, or of one that has not started, gets no callback, so a tap on it
  // selects nothing.
  if (!is_locked && has_started) resinIconCollision->OnClick.Add(std::move(clickResinIcon));
  nameText->SetText(info.name);
  lockObject->SetActive(is_locked);
  lockText->SetText(RankLine(info));
  resinIcon->SetAlpha(is_locked ? 0.35f : 1);
  trainingMaskObj->SetActive(Spots::IsInTraining(info));
  newObject->SetActive(has_started && Spots::IsNew(info));
  eventObject->SetActive(has_started && Spots::IsOfEvent(info));
  recommendObject->SetActive(has_started && isRecommend);
  limitObject->SetActive(IsDeadline(info.finish));
  if (IsDeadline(info.finish))
    limitText->SetText(GetLimitTimeText(info.finish - DataManager::GetAcutalServerTime()));
}

std::string ResinIcon::GetLimitTimeText(TimeSpan left) {
  // Less than a day is given in hours, and at least as 1, so forty minutes read as one hour and
  // not as zero.
  return left.Days() < 1 ? Localized("HOME_GAME_IKUSEI_LOCATION_RELEASE_HOUR", std::max(left.Hours(), 1))
                         : Localized("HOME_GAME_IKUSEI_LOCATION_RELEASE_DAY", left.Days());
}

void ResinIcon::SelectResin(bool select) {
  const bool has_started = Spots::Of(Id).IsStartRelease();
  currentSelecting = select;
  // A spot that has not started shows the plain picture for none in place of its own, even when it
  // is selected.
  ShowSpotPicture(resinIcon, select && has_started ? Util::resin_highlight_icon : Util::resin_icon,
                  has_started ? Id : ResinId::none);
  pin->SetSprite(select ? "spot_pin_lit" : "spot_pin");
  chosen->SetActive(select);
  nameObject->SetActive(select);
  // The light goes out at any change, also for the pin being selected; SetActiveParticle has to be
  // called afterwards to light it.
  selectParticle->Node().SetActive(false);
  KillTweens(body);
  const float scale = select ? 1.4f : 1;
  ScaleTo(body, {scale, scale}, 0.2f).With(Ease::OutBack);
}

void ResinIcon::LayLightOn(const Ref<Object>& ground) {
  // From here on the light neither moves nor hides with its pin. That is why SetActiveParticle
  // copies the pin's position and ResetInfo puts the light out separately.
  selectParticle->Node().SetParent(ground, Object::Keep::LocalValues);
}

void ResinIcon::SetActiveParticle() {
  constexpr int kEventLight = 6, kLights = 7;
  if (!currentSelecting) return;
  const Spots::Spot& spot = Spots::Of(Id);
  // Event spots take light 6 whatever their country. Otherwise the country's number is used, held
  // between 1 and 7, so 0 gives 1 and 9 gives 7.
  const int light = Spots::IsOfEvent(spot) ? kEventLight : std::clamp(ToInt(spot.country), 1, kLights);
  const Ref<Object> ring = &selectParticle->Node();
  ShowPicture(selectParticle, Util::Named(Util::country_select_effect, light));
  ring->place.SetAnchored(Node().place.Anchored());
  ring->SetActive(true);
  KillTweens(ring);
  SpinTo(ring, -360, 24).Relative().With(Ease::Linear).Looping(-1);
}

void ResinIcon::ResetInfo() {
  Id = ResinId::none;
  resinIconCollision->OnClick.Clear();
  KillTweens(Ref<Object>(&selectParticle->Node()));
  selectParticle->Node().SetActive(false);
  Node().SetActive(false);
}

// ---- The row ----

void ResinBanner::SetInfo(const Spots::Spot& info, Callback<> bannerClick, Callback<> detailClick,
                          bool selectingResin) {
  const bool is_locked = Spots::IsLocked(info);
  Id = info.id;
  Node().SetActive(true);
  // Unlike the pin, the row of a locked spot can be tapped. It is then selected, and OK tells the
  // rank that it needs.
  banner->OnClick.Add(std::move(bannerClick));
  detailButton->OnClick.Add(std::move(detailClick));
  ShowSpotPicture(spotIcon, Util::resin_square_icon, Id);
  SelectResin(selectingResin);
  trainingMaskObj->SetActive(Spots::IsInTraining(info));
  lockResinMaskObj->SetActive(is_locked);
  lockResinText->SetText(RankLine(info));

  // Countries count from 1 and the icons from 0, so country 1 takes icon 0. Country 0 gives -1
  // and, like a number beyond the list, shows no icon.
  const int country = ToInt(info.country) - 1;
  const bool shows_country = !is_locked && info.type != ResinType::event_ && country >= 0 &&
                             country < std::ssize(countryIconSprites);
  countryIcon->Node().SetActive(shows_country);
  if (shows_country) countryIcon->SetSprite(countryIconSprites[country]);
  resinNameText->SetText(info.name);
  commandNameText->SetText(info.special_command_name);
  tpText->SetText("<size=18>" + Localized("HOME_BAR_TP") + "</size> -" +
                  std::to_string(DataManager::ikusei_select_info().TpCost(Id)));
  readCompletedText->SetText(Localized("TRAINING_PREP_READ_RATE", Spots::ReadRatesOf(info).all));
  eventMark->SetActive(Spots::IsOfEvent(info));
  newMark->SetActive(Spots::IsNew(info));
}

void ResinBanner::SelectResin(bool selectingResin) {
  banner->Node().Find<Image>()->SetSprite(selectingResin ? "row_chosen" : "row_night_plain");
  for (Label* label : {&*resinNameText, &*tpText})
    label->SetColor(StyleColor(selectingResin ? "ink" : "cream"));
  for (Label* label : {&*commandNameText, &*readCompletedText})
    label->SetColor(StyleColor(selectingResin ? "inkSoft" : "creamSoft"));
}

void ResinBanner::ResetInfo() {
  Id = ResinId::none;
  banner->OnClick.Clear();
  detailButton->OnClick.Clear();
  Node().SetActive(false);
}

}  // namespace velumen
