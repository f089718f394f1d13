/*
 * Draws the planning panel from the state of the run. LimitedSpotTerminal::Show passes the run on
 * to each place and partner slot, and then sets the basket row and its two buttons. Nothing here
 * changes the run or remembers a choice, so Show has to be called again after each change. The one
 * state kept between calls is the running shake of a place.
 */
#include "game/training/places/limitedspot/LimitedSpotTerminal.h"

#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/places/kit/PlaceWidgets.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {

namespace {

const Registered<LimitedSpotBaskets, LimitedSpotTerminalPlace, LimitedSpotTerminalPartner,
                 LimitedSpotTerminal>
    registered;

// The icon is hidden when there is no picture for the attribute, and the sprite is left alone
// then, so no empty name is ever set.
void ShowAttribute(Image& icon, ParamType attribute) {
  const std::string picture = IkuseiUtil::LessonPicture("lesson_", attribute);
  icon.Node().SetActive(!picture.empty());
  if (!picture.empty()) icon.SetSprite(picture);
}

}  // namespace

std::string WorkingFace(const IkuseiDataManager& run, PartnerType partner) {
  return IkuseiUtil::GetFaceIcon(run.GetPartnerCharacterCharaId(partner), false,
                                 run.GetPartnerCharacterIsAdult(partner));
}

// With a count of 5 and 3 lit, five icons are active and the last two of them are dark.
void LimitedSpotBaskets::Show(int count, int lit) {
  for (int i = 0; i < std::ssize(icons); ++i) {
    icons[i]->Node().SetActive(i < count);
    icons[i]->SetSprite(i < lit ? "gather_basket_lit" : "gather_basket_dark");
  }
}

void LimitedSpotTerminalPlace::Show(const LimitedSpotDataManager& run, LimitedSpotParamPlace place) {
  const bool isRandom = place == LimitedSpotParamPlace::Special;
  const bool isAway = !run.AwayAt(place).IsEmpty(), isCurrent = run.CurrentSelectingPlace() == place;
  // Whoever is already there goes before the plan, so a place never shows both.
  const ParamSpotInfo who = isAway ? run.AwayAt(place) : run.PlannedAt(place);
  // The comparison relies on ParamType and LimitedSpotParamPlace using the same numbers for the
  // five attributes. Special has the value 0 and no attribute, so it is ruled out first.
  const bool matches = !isAway && !isRandom && ToInt(who.cardParamType) == ToInt(place);

  // The sixth place stays visible in the state Used too, so that the partner who is there can be
  // seen.
  Node().SetActive(!isRandom || run.AppearRandomAreaState() != RandomParamPlaceState::DisAppear);
  tapButton->SetEnabled(run.CanSelectPlace(place));
  currentSelectFrame->SetActive(isCurrent);
  faceBack->SetSprite(who.IsEmpty() ? "river_bubble" : isAway ? "rosette_night" : "rosette_lit");
  faceIcon->Node().SetActive(!who.IsEmpty());
  if (!who.IsEmpty()) faceIcon->SetSprite(WorkingFace(run, who.partnerType));
  ShowAttribute(*paramIcon, who.cardParamType);
  departureIcon->SetActive(isAway);
  sameParamIcon->SetActive(matches);
  baskets->Show(who.takeItemCount, who.remainTurn);

  const std::string key = "IKUSEI_SPECIAL_COMMAND_LIMITED_SPOT_TERMINAL_PLACE_";
  // The order of the cases matters: turns left for a partner who is away, then turns needed for a
  // planned one, one for each basket, and only for an empty sixth place the turns it stays open.
  turnText->SetText(isAway           ? Localized(key + "PROGRESS_TURN", who.remainTurn)
                    : !who.IsEmpty() ? Localized(key + "NEED_TURN", who.takeItemCount)
                    : isRandom       ? Localized(key + "REMAIN_TURN", run.ProgressRandomAreaTurn())
                                     : "");
  // Runs at each redraw, so every further choice made while this matching place is selected shakes
  // it again.
  if (matches && isCurrent) Shake();
}

// The swings change sides and shrink evenly to nothing: 15 degrees, then -13.3, 11.7 and so on.
// The last one has `left` at 0 and so ends upright. Each takes 0.05 seconds.
void LimitedSpotTerminalPlace::Shake() {
  constexpr int kSwings = 10;
  constexpr float kDegrees = 15, kSeconds = 0.5f;
  // An earlier shake is finished first, so that two of them do not turn the same icon at once.
  shaking.Complete();
  const Sequence swings(this);
  for (int left = kSwings - 1; left >= 0; --left)
    swings.Append(
        TurnTo(spotIcon, (left % 2 ? kDegrees : -kDegrees) * left / (kSwings - 1), kSeconds / kSwings));
  shaking = swings;
}

void LimitedSpotTerminalPartner::Show(const LimitedSpotDataManager& run, PartnerType partner) {
  const std::optional<LimitedSpotParamPlace> planned = run.PlannedPlaceOf(partner);
  // The test of `planned` is needed because two empty optionals compare equal: without it, every
  // unplanned partner would count as chosen while no place is selected.
  const bool isHere = planned && planned == run.CurrentSelectingPlace();
  characterIcon->SetSprite(WorkingFace(run, partner));
  ShowAttribute(*paramIcon, run.GetPartnerParamType(partner));
  tapButton->TargetImage()->SetSprite(isHere ? "rosette_lit" : planned ? "rosette_green" : "rosette_night");
  SetAvailable(*tapButton, run.CanSelectPartner(partner));
  stateText->SetText(run.IsAway(partner) ? Localized("PLACE_GATHER_AWAY")
                     : isHere            ? Localized("PLACE_GATHER_CHOSEN")
                                         : "");
}

void LimitedSpotTerminal::Show(const LimitedSpotDataManager& run) {
  for (int i = 0; i < std::ssize(areaButtons); ++i) areaButtons[i]->Show(run, LimitedSpotParamPlace{i});
  const std::vector<PartnerType> slots = run.GetPartnerTypeList();
  // Slots beyond the size of the party are hidden, and must not be drawn, as `slots` has no entry
  // for them.
  for (std::size_t i = 0; i < partners.size(); ++i) {
    partners[i]->Node().SetActive(i < slots.size());
    if (i < slots.size()) partners[i]->Show(run, slots[i]);
  }

  const int held = run.LimitedSpotItemCount();
  // The lit baskets are those still free: with 5 held and 2 in the plan, five are shown and three
  // are lit.
  itemIcons->Show(held, held - run.GetAmountSelectingItem());
  itemNothing->SetActive(held == 0);
  for (const auto& [button, degree] : {std::pair(&*plusButton, 1), {&*minusButton, -1}}) {
    button->Node().SetActive(held > 0);
    SetAvailable(*button, run.CanSelectItem(degree));
  }
}

}  // namespace velumen::Ikusei
