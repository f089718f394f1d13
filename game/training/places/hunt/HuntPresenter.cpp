/*
 * Puts the hunt on the screen: a button with a gauge opens the panel, the panel's main button runs
 * the command, and the resulting notices are played here. The first value of a notice picks what
 * is shown: a find flies into its cell in the terminal, the end hides the terminal, and the other
 * two bring a cut-in. The scenario result gets a line for the money bonus.
 */
#include "game/core/words/Texts.h"
#include "game/resources/language/Localized.h"
#include "game/training/places/hunt/HuntTerminal.h"
#include "game/training/places/kit/PlacePresenter.h"
#include "game/training/results/ResultBonus.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {
namespace {

class HuntPresenter : public PlacePresenter<HuntDataManager> {
  void InitializeSpecialCommandViews() override {
    specialButton = AddButton("HuntActionButton", {this, &HuntPresenter::OnClickSpecialButton});
    panel = AddPanel("HuntTerminal");
    cutIn = AddCutIn("HuntCutIn");
    terminal = panel->Node().Find<HuntTerminal>();
    // The terminal keeps a pointer to this data and reads it in Show, so this has to happen before
    // the first click.
    terminal->Initialize(specialData());
    panel->mainButton->OnClick.Add(this, &HuntPresenter::OnClickHuntButton);
  }

  // Full at 10 finds, which is also the number of lights in the terminal.
  void RefreshPlace() override { specialButton->SetGauge(specialData().GetHuntItemNumCurrentPart() / 10.0f); }

  void OnClickSpecialButton() {
    // The counts are read anew at each opening, and the buttons are switched on again because the
    // last hunt hid them.
    terminal->Show();
    ShowButtons(true);
    SetAvailable(*panel->mainButton, specialData().IsEnabledHunt());
    ShowCost(*panel->mainButton, specialData().HuntCost());
    OpenTerminal(panel);
  }

  void OnClickHuntButton() {
    Command([this] { return specialData().Hunt(); }, Panel::Waits);
    ShowButtons(false);
  }

  void ShowButtons(bool on) {
    panel->mainButton->Node().SetActive(on);
    panel->backButton->Node().SetActive(on);
  }

  Task ExecSpecialCommandProcessOnNotice(NoticeInfo notice) override {
    view->ClearBottomArea();
    if (notice.value1 == HuntDataManager::kFind) {
      // The counts come from the notice and not from the data, which already holds all finds of
      // this hunt when the first one is shown.
      co_await terminal->GetHuntItem(HuntItemType{notice.value2}, notice.value3, notice.value4, notice.text1);
      co_await WaitTouch();
    } else if (notice.value1 == HuntDataManager::kEnd) {
      HideTerminal();
      co_await Seconds(0.1);
    } else {
      const bool closes = notice.value1 == HuntDataManager::kClosedCutIn;
      if (!closes) {  // the finds leap out of the band
        cutIn->SetClipping(false);
        // Set before the wait below, so that the delay runs alongside the cut-in and not after it.
        After(2, {this, [this] { cutIn->SetClipping(true); }}).InRealTime();
      }
      co_await cutIn->Show({.title = Localized("PLACE_NAME_HUNT"),
                            .text = Localized(closes ? "IKUSEI_SPECIAL_COMMAND_HUNT_CUTIN_CLOSED_TEXT"
                                                     : "IKUSEI_SPECIAL_COMMAND_HUNT_CUTIN_RESTART_TEXT"),
                            .is_miss = closes,
                            .variant = closes ? "close" : "revival"});
    }
  }

  void ShowScenarioResult(const PartResultInfo::FinalInfo& finalInfo) override {
    // A bonus of 0 gets no line; the common result follows either way.
    if (const int bonus = finalInfo.specialCommandResult.flea_market_en_bonus)
      Bonus().ShowYenBonus(Localized("IKUSEI_PRESENTER_HUNT_SCENARIO_RESULT_BONUS"),
                           "+" + Util::Get3DigitSring(bonus));
    IkuseiPresenter::ShowScenarioResult(finalInfo);
  }

  Ref<PlaceButton> specialButton;
  Ref<PlacePanel> panel;
  Ref<HuntTerminal> terminal;
  Ref<PlaceCutIn> cutIn;
};

const RegisterPresenter<HuntPresenter> registered(SpecialCommandId::Hunt);

}  // namespace
}  // namespace velumen::Ikusei
