/*
 * Fills the map, the details of one investigation and the inspection from the data manager. The
 * Show methods only read the manager and set pictures, texts and switches, so they can be called
 * again after any change. Taps leave through the events OnCountry and OnPartner, and the caller
 * decides what they mean. Countries and partners are numbered from 1 in their types but from 0 in
 * the widgets, hence the shifts by one.
 */
#include "game/training/places/chousa/ChousaTerminal.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/model/IkuseiTexts.h"
#include "game/training/places/kit/PlaceWidgets.h"
#include "game/training/turn/ActionButtonsView.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {

namespace {

const Registered<ChousaCountry, ChousaCountrySelect, ChousaPartnerButton, ChousaDetail, ChousaShisatsu>
    registered;

std::string CountryName(KuniType kuni) {
  return LocalizedGroup("IKUSEI_SPECIAL_COMMAND_CHOUSA_DETAIL_COUNTRY_NAME_{0}", ToInt(kuni));
}

/// Some characters come from none of the five.
void ShowEmblem(Image& image, KuniType kuni) {
  // This relies on central to south being consecutive values. For any other value the image is
  // hidden and its sprite is left as it was.
  const bool has_one = kuni >= KuniType::central && kuni <= KuniType::south;
  image.Node().SetActive(has_one);
  if (has_one) image.SetSprite(Format("survey_emblem_{0}", ToInt(kuni)));
}

}  // namespace

// ---- The map ----

void ChousaCountry::SetInfo(const ChousaDataManager& run, KuniType kuni) {
  // A door has three states. A candidate is open and in full colour, a trip under way is open but
  // grey, and a country with neither is shut, grey and can't be tapped.
  const ChousakouhoInfo* candidate = run.Candidate(kuni);
  const ChousachuuInfo* trip = run.UnderWay(kuni);
  Node().Find<QxButton>()->SetEnabled(candidate || trip);
  // The condition serves as an index: picture 0 is the shut door, picture 1 the open one.
  door->SetSprite(doors.at(candidate || trip));
  SetGrey(door->Node(), !candidate);
  questionImage->SetActive(!candidate && !trip);
  chousachuuImage->SetActive(trip);
  newImage->SetActive(candidate && candidate->isNew);
  caption->SetText(candidate ? Localized("CHOUSA_DOOR_TURNS", CountryName(kuni), candidate->turnNum)
                   : trip    ? Localized("CHOUSA_DOOR_TURNS_LEFT", CountryName(kuni), trip->remainingTurnNum)
                             : CountryName(kuni));
}

void ChousaCountrySelect::Build() {
  // Each handler takes its own copy of i, so slot 0 reports country 1 and so on.
  for (int i = 0; i < std::ssize(countries); ++i)
    countries[i]->Node().Find<QxButton>()->OnClick.Add(this, [this, i] { OnCountry.Fire(KuniType{i + 1}); });
}

void ChousaCountrySelect::Show(const ChousaDataManager& run) {
  constexpr int kStep = ChousaDataManager::kGaugePerLevel;
  const int gauge = run.ChousaGauge();
  // The first flame burns even at gauge 0, and each full 100 lights one more: 250 / 100 is 2, so
  // slots 0 to 2 burn.
  for (int i = 0; i < std::ssize(starImage); ++i)
    starImage[i]->SetSprite(i <= gauge / kStep ? "flame_on" : "flame_off");
  for (int i = 0; i < std::ssize(countries); ++i) countries[i]->SetInfo(run, KuniType{i + 1});
  const auto panel = Node().Find<PlacePanel>();
  // The bar shows progress within the level, so 250 gives 50 of 100. At 300 the remainder would be
  // 0 and the bar would look empty, so a full gauge is handled apart.
  panel->SetGauge(gauge == ChousaDataManager::kMaxGauge ? kStep : gauge % kStep, kStep);
  SetAvailable(*panel->mainButton, run.ExistsCharaSubEpi());
}

// ---- One investigation ----

void ChousaPartnerButton::SetInfo(const ChousaDataManager& run, PartnerType partner,
                                  const ChousaSelection& picked) {
  constexpr float kMoveHeight = 34.4f;
  const bool is_preparing = run.Candidate(picked.kuni);
  // Only a candidate's party can have someone elsewhere. For a trip under way, being away is no
  // reason to grey a face, and the buttons are disabled in any case.
  const bool is_elsewhere = is_preparing && run.IsAway(partner);
  faceImage->SetSprite(IkuseiUtil::GetFaceIcon(run.GetPartnerCharacterCharaId(partner),
                                               run.HasPartnerCold(partner),
                                               run.GetPartnerCharacterIsAdult(partner)));
  ShowEmblem(*countryImage, run.KuniOf(partner));
  button->SetEnabled(is_preparing && !is_elsewhere);
  button->TargetImage()->SetSprite(picked.Has(partner) ? "ring_chosen" : "ring_rest");
  button->Node().place.SetAnchoredY(picked.Has(partner) ? kMoveHeight : 0);
  leaderImage->SetActive(partner == picked.leader);
  chousachuuText->SetActive(is_elsewhere);
  SetGrey(faceImage->Node(), is_elsewhere);
}

void ChousaDetail::Build() {
  for (int i = 0; i < std::ssize(partners); ++i)
    partners[i]->button->OnClick.Add(this, [this, i] { OnPartner.Fire(PartnerType{i + 1}); });
}

void ChousaDetail::Show(const ChousaDataManager& run, const ChousaSelection& selection) {
  // The country must have a candidate or a trip, since the code below reads trip unchecked when
  // there is no candidate. The map ensures this by disabling the other doors.
  const ChousakouhoInfo* candidate = run.Candidate(selection.kuni);
  const ChousachuuInfo* trip = run.UnderWay(selection.kuni);
  titleText->SetText(LocalizedGroup("IKUSEI_SPECIAL_COMMAND_CHOUSA_DETAIL_TITLE_{0}", candidate ? 1 : 2));
  countryImage->SetSprite(doors.at(ToInt(selection.kuni) - 1));
  ShowEmblem(*countryIconImage, selection.kuni);
  countryText->SetText(CountryName(selection.kuni));
  turnNum->SetText(Localized("CHOUSA_TURNS", candidate ? candidate->turnNum : trip->totalTurnNum));
  const std::vector<ParamType>& raises = candidate ? candidate->getParamList : trip->getParamList;
  for (std::size_t i = 0; i < bonusParam.size(); ++i) {
    bonusParam[i]->Node().SetActive(i < raises.size());
    if (i < raises.size()) bonusParam[i]->SetSprite(IkuseiUtil::LessonPicture("lesson_", raises[i]));
  }

  ChousaSelection picked = selection;
  // The picks are rebuilt from the trip so that its chance and party show as they would for a
  // candidate. The leader stands first in joinPartner and so becomes leader again. This needs a
  // selection without picks, as a second toggle would drop a partner.
  if (trip) std::ranges::for_each(trip->joinPartner, [&](PartnerType partner) { picked.Toggle(partner); });
  const int percent = run.GetSuccessProb(picked);
  // Each limit that is passed adds 1, so 60 gives picture 0, 65 gives 1, 81 gives 2 and 100 gives
  // 3.
  successProbBase->SetSprite(Format("river_lily_{0}", (percent > 60) + (percent > 80) + (percent > 99)));
  successProbText->SetText(Format("{0}%", percent));
  const int party = std::ssize(run.GetPartnerTypeList());
  for (int i = 0; i < std::ssize(partners); ++i) {
    partners[i]->Node().SetActive(i < party);
    // Buttons beyond the party's size are hidden and never filled, so no data is asked for a
    // partner who isn't there.
    if (i < party) partners[i]->SetInfo(run, PartnerType{i + 1}, picked);
  }
  checkText->SetActive(candidate);
  QxButton& depart = *Node().Find<PlacePanel>()->mainButton;
  depart.Node().SetActive(candidate);
  // A leader alone is enough to depart; the others are optional.
  SetAvailable(depart, selection.leader != PartnerType::None);
}

// ---- The inspection ----

void ChousaShisatsu::Show(const ChousaDataManager& run) {
  bonusParamImage->SetSprite(IkuseiUtil::LessonPicture("lesson_", run.ShisatsuBonusParam()));
  bonusParamText->SetText(IkuseiUtil::GetParamName(run.ShisatsuBonusParam()));
  QxButton& depart = *Node().Find<PlacePanel>()->mainButton;
  SetAvailable(depart, run.CanShisatsu());
  ShowCost(depart, run.ShisatsuCost());
}

}  // namespace velumen::Ikusei
