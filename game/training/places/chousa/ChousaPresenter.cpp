/*
 * Puts the investigation place on the screen: a button with the gauge opens the map, and the map
 * leads on to one country's details or to the inspection. Each panel is filled from the data
 * manager just before it opens. The picked partners are kept here until the main button hands them
 * to Depart, while Inspect needs no picks. What the manager reports back as notices is shown as
 * messages and cut-ins.
 */
#include "engine/draw/Image.h"
#include "engine/templates/Style.h"
#include "engine/values/Strings.h"
#include "game/core/words/Texts.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/places/chousa/ChousaTerminal.h"
#include "game/training/places/kit/PlaceFaces.h"
#include "game/training/places/kit/PlacePresenter.h"
#include "game/training/results/ResultBonus.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {
namespace {

class ChousaPresenter : public PlacePresenter<ChousaDataManager> {
  void InitializeSpecialCommandViews() override {
    specialButton = AddButton("ChousaActionButton", {this, &ChousaPresenter::ShowCountrySelect});
    map = AddPanel("ChousaTerminal");
    detail = AddPanel("ChousaDetail");
    shisatsu = AddPanel("ChousaShisatsu");
    cutIn = AddCutIn("ChousaCutIn");
    // Each mark hangs under its partner's own node, and the map from partner to mark lets
    // OnShowPartner switch them one by one.
    for (const PartnerType partner : data->GetPartnerTypeList())
      awayMarks[partner] =
          Instantiate("ChousaPartnerCharacter", &view->partnerCharacter->Partner(partner).Node());

    map->Node().Find<ChousaCountrySelect>()->OnCountry.Add(this, &ChousaPresenter::OnClickCountry);
    map->mainButton->OnClick.Add(this, &ChousaPresenter::OnClickShisatsu);
    detail->Node().Find<ChousaDetail>()->OnPartner.Add(this, &ChousaPresenter::OnClickPartner);
    // The lambda captures only this, so Depart gets the selection as it stands at the tap, not as
    // it was at set-up. A departure leaves the turn's choice open, unlike an inspection, hence
    // Panel::Stays.
    detail->mainButton->OnClick.Add(
        this, [this] { Command([this] { return specialData().Depart(selection); }, Panel::Stays); });
    shisatsu->mainButton->OnClick.Add(this, [this] { Command([this] { return specialData().Inspect(); }); });
  }

  void RefreshPlace() override {
    const ChousaDataManager& run = specialData();
    // The cast keeps this from being an integer division, which would give 0 for every gauge below
    // the maximum. A gauge of 150 fills half the button.
    specialButton->SetGauge(static_cast<float>(run.ChousaGauge()) / ChousaDataManager::kMaxGauge);
    specialButton->SetBadge(run.Candidates().empty() ? "" : std::to_string(run.Candidates().size()));
  }

  void OnShowPartner() override {
    for (const auto& [partner, mark] : awayMarks) {
      mark->SetActive(specialData().IsAway(partner));
      // The mark was switched just above, so this dims the icons of those who are away and leaves
      // the others' colour alone.
      if (mark->IsSwitchedOn()) view->partnerCharacter->Partner(partner).icon->SetColor(StyleColor("off"));
    }
  }

  // ---- The three panels; the way back leads over the map ----

  void ShowCountrySelect() {
    // The map is filled anew at each opening, so a country whose partners have just left shows its
    // remaining turns when the player comes back.
    map->Node().Find<ChousaCountrySelect>()->Show(specialData());
    specialData().NoteMapShown();
    OpenTerminal(map);
  }

  // From the map this closes the terminal. From the details or the inspection it goes back one
  // step, to a freshly filled map.
  void CloseTerminal() override { map->IsShown() ? PlacePresenter::CloseTerminal() : ShowCountrySelect(); }

  void OnClickCountry(KuniType kuni) {
    IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCommand);
    // Only the country is set, so the leader is None and the others are empty. Picks made for
    // another country don't carry over, and ChousaDetail::Show counts on that for a trip under
    // way.
    selection = {kuni};
    detail->Node().Find<ChousaDetail>()->Show(specialData(), selection);
    OpenTerminal(detail);
  }

  void OnClickPartner(PartnerType partner) {
    IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameInteractionChoice);
    selection.Toggle(partner);
    // One toggle can change the leader, the chance and whether departure is possible, so the whole
    // panel is filled again.
    detail->Node().Find<ChousaDetail>()->Show(specialData(), selection);
  }

  void OnClickShisatsu() {
    IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCommand);
    shisatsu->Node().Find<ChousaShisatsu>()->Show(specialData());
    OpenTerminal(shisatsu);
  }

  // ---- Notices ----

  Task ExecSpecialCommandProcessOnNotice(NoticeInfo notice) override {
    constexpr char kNewsColor[] = "#f09a2e";
    if (notice.value1 == ChousaDataManager::kGauge) {
      // The gain is after minus before, so it's what the gauge really took: 290 to 300 reports 10.
      // A gauge that was already full gains 0, and no message appears.
      if (const int gain = notice.value3 - notice.value2; gain > 0)
        co_await ShowSystemMessage(Localized("IKUSEI_PRESENTER_CHOUSA_NOTICE_MESSAGE_1", gain), kNewsColor);
    } else if (notice.value1 == ChousaDataManager::kDiscovery) {
      const std::string country = LocalizedGroup("IKUSEI_PRESENTER_CHOUSA_COUNTRY_NAME_{0}", notice.value2);
      co_await ShowSystemMessage(Localized("IKUSEI_PRESENTER_CHOUSA_NOTICE_MESSAGE_2", country), kNewsColor);
    } else if (notice.value1 == ChousaDataManager::kStartCutIn) {
      // Here value2 holds the partners' flags and value3 the turns, which pick the text. The party
      // is shown first, and the message waits for its cut-in to end.
      co_await ShowParty(notice.value2, "IKUSEI_SPECIAL_COMMAND_CHOUSA_CUTIN_END_SENTENCE", "");
      co_await ShowSystemMessage(LocalizedGroup("IKUSEI_PRESENTER_CHOUSA_START_TEXT_{0}", notice.value3));
    } else {
      const bool failed = notice.value1 == ChousaDataManager::kFailedCutIn;
      co_await ShowParty(notice.value2,
                         failed ? "IKUSEI_SPECIAL_COMMAND_CHOUSA_CUTIN_END_SENTENCE_FAILED"
                                : "IKUSEI_SPECIAL_COMMAND_CHOUSA_CUTIN_END_SENTENCE_SUCCESS",
                         failed ? "failed" : "success");
    }
  }

  Task ShowParty(int partner_flags, std::string ending, std::string mark) {
    std::vector<std::string> faces, names;
    // Flags carry no order, so the leader can't be told from the others here.
    for (const PartnerType partner : IkuseiUtil::ConvertPartnerListFromFlag(partner_flags)) {
      faces.push_back(FaceIconOf(partner));
      names.push_back(data->GetPartnerCharacterName(partner));
    }
    // The break goes before the fourth name, so five names stand as three and two. It must be
    // inserted before the names are joined.
    if (names.size() == 5) names[3].insert(0, "\n");  // too many for one line, which would break in a name
    view->ClearBottomArea();
    cutIn->Node().FindBelow<PlaceFaces>()->Show(faces);
    co_await cutIn->Show({.title = Localized(ending),
                          .text = Join(names, "、"),
                          .is_miss = mark == "failed",
                          .variant = mark});
  }

  void ShowScenarioResult(const PartResultInfo::FinalInfo& finalInfo) override {
    // The bonus is shown ahead of the common result, and left out when it is 0.
    if (const int bonus = finalInfo.specialCommandResult.research_en_bonus)
      Bonus().ShowYenBonus(Localized("IKUSEI_PRESENTER_CHOUSA_SCENARIO_RESULT_BONUS"),
                           "+" + Util::Get3DigitSring(bonus));
    IkuseiPresenter::ShowScenarioResult(finalInfo);
  }

  Ref<PlaceButton> specialButton;
  Ref<PlacePanel> map, detail, shisatsu;
  Ref<PlaceCutIn> cutIn;
  OrderedMap<PartnerType, Ref<Object>> awayMarks;
  ChousaSelection selection;
};

const RegisterPresenter<ChousaPresenter> registered(SpecialCommandId::Chousa);

}  // namespace
}  // namespace velumen::Ikusei
