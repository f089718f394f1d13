/*
 * Connects the talk place to its button, panel, partner list and cut-in. Opening the panel and
 * tapping a partner both go through Select, which redraws the terminal, gauge, main button and
 * cost together for the current choice. The main button sends the talk with that partner, and the
 * notice it produces brings up the cut-in with the partner's name and face.
 */
#include "game/core/words/Texts.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/places/kit/PlacePresenter.h"
#include "game/training/places/talk/TalkTerminal.h"
#include "game/training/results/ResultBonus.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {
namespace {

class TalkPresenter : public PlacePresenter<TalkDataManager> {
  void InitializeSpecialCommandViews() override {
    specialButton = AddButton("TalkActionButton", {this, &TalkPresenter::OnClickSpecialButton});
    panel = AddPanel("TalkTerminal");
    cutIn = AddCutIn("TalkCutIn");
    terminal = panel->Node().Find<TalkTerminal>();
    terminal->OnSelect.Add(this, &TalkPresenter::OnClickPartnerButton);
    // The partner is read when the button is tapped, not when the handler is added, so the latest
    // selection counts.
    panel->mainButton->OnClick.Add(
        this, [this] { Command([this] { return specialData().Talk(selectedPartner); }); });
  }

  void RefreshPlace() override {
    const TalkDataManager& run = specialData();
    // The lower bound of 1 avoids a division by zero when the maximum is 0; otherwise 4 of 10
    // gives 0.4.
    specialButton->SetGauge(static_cast<float>(run.FriendValue()) / std::max(run.MaxFriendValue(), 1));
    specialButton->SetReady(run.CanTalk());
    if (!run.CanExecSpecialButton()) view->actionButtons->SetUnableButton(CommandType::Special);
  }

  void OnClickSpecialButton() {
    // Clears the partner of an earlier visit and draws the panel before it opens, with its main
    // button unavailable.
    Select(PartnerType::None);
    OpenTerminal(panel);
  }

  void OnClickPartnerButton(PartnerType partner) {
    IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameInteractionChoice);
    Select(partner);
  }

  void Select(PartnerType partner) {
    const TalkDataManager& run = specialData();
    selectedPartner = partner;
    terminal->Show(run, partner);
    panel->SetGauge(run.FriendValue(), run.MaxFriendValue());
    // Partners can be looked through before the gauge is full, but the talk itself needs both a
    // partner and a full gauge.
    SetAvailable(*panel->mainButton, partner != PartnerType::None && run.CanTalk());
    ShowCost(*panel->mainButton, run.TalkCost());
  }

  Task ExecSpecialCommandProcessOnNotice(NoticeInfo notice) override {
    // Other notices end here before the bottom area is cleared, so they leave the screen as it is.
    if (notice.value1 != TalkDataManager::kTalkCutIn) co_return;
    // ExecTalk puts the partner in the second value of its notice.
    const PartnerType partner{notice.value2};
    view->ClearBottomArea();
    co_await cutIn->Show(
        {.title = Localized("PLACE_NAME_TALK"),
         .text = Localized("IKUSEI_SPECIAL_COMMAND_TALK_CUTIN_TEXT", data->GetPartnerCharacterName(partner)),
         .picture = FaceIconOf(partner)});
  }

  void ShowScenarioResult(const PartResultInfo::FinalInfo& finalInfo) override {
    // A bonus of 0 adds no lines; any other is shown with the same amount for the scenario card
    // and the partner cards, before the base class shows the result.
    if (const int bonus = finalInfo.specialCommandResult.chat_card_exp_bonus) {
      const std::string label = Localized("IKUSEI_PRESENTER_TALK_SCENARIO_RESULT_BONUS");
      Bonus().ShowScenarioCardBonus(label, "+" + Util::Get3DigitSring(bonus));
      Bonus().ShowPartnerCardBonus(label, "+" + Util::Get3DigitSring(bonus));
    }
    IkuseiPresenter::ShowScenarioResult(finalInfo);
  }

  Ref<PlaceButton> specialButton;
  Ref<PlacePanel> panel;
  Ref<TalkTerminal> terminal;
  Ref<PlaceCutIn> cutIn;
  PartnerType selectedPartner = PartnerType::None;
};

const RegisterPresenter<TalkPresenter> registered(SpecialCommandId::Talk);

}  // namespace
}  // namespace velumen::Ikusei
