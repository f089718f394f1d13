/*
 * Puts the place on the screen and turns taps into commands on its run. A tap on a flower opens
 * the question window, and that window's OnUse sends UseFlower to the run as a command. What the
 * run answers with notices becomes messages and cut-ins in ExecSpecialCommandProcessOnNotice.
 * RefreshPlace brings the button and the two info plates up to date, while the terminal is filled
 * when it is opened.
 */
#include "engine/draw/Image.h"
#include "engine/values/Format.h"
#include "game/core/words/Texts.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiTexts.h"
#include "game/training/places/kit/PlacePresenter.h"
#include "game/training/places/report/ReportViews.h"
#include "game/training/results/ResultBonus.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {
namespace {

class ReportPresenter : public PlacePresenter<ReportDataManager> {
  void InitializeSpecialCommandViews() override {
    specialButton = AddButton("ReportActionButton", {this, &ReportPresenter::OpenReports});
    panel = AddPanel("ReportTerminal");
    cutIn = AddCutIn("ReportCutIn");
    terminal = panel->Node().Find<ReportTerminal>();
    infoAtActionButton = Instantiate<ReportInfo>(&view->actionButtons->Node());
    infoAtCommuButton = Instantiate<ReportInfo>("ReportLessonInfo", &view->commuButtons->Node());
    itemUseWindow = Instantiate<ReportItemUseWindow>(WindowLayer());

    for (int cell = 0; cell < std::ssize(terminal->reportNumButton); ++cell) {
      // The bonus is worked out when the button is held, not when the handler is added, so it
      // counts the reports written since.
      terminal->reportNumButton[cell]->OnLongClick.Add(
          this, [this, cell] { terminal->ShowBonusDetail(cell, specialData().GetEffectNum(cell)); });
    }
    // Button 0 stands for GreatSuccess, which is 1 in the enum, because None takes 0. Hence the i
    // + 1.
    for (int i = 0; i < std::ssize(terminal->flowerButtons); ++i) {
      terminal->flowerButtons[i]->OnClick.Add(
          this, [this, i] { itemUseWindow->Show(specialData(), ReportFlowerType{i + 1}); });
    }
    // The panel stays open, since a flower leaves the turn open and the player can go on from
    // there.
    itemUseWindow->OnUse.Add(this, [this](ReportFlowerType flower) {
      Command([&] { return specialData().UseFlower(flower); }, Panel::Stays);
    });
  }

  void RefreshPlace() override {
    specialButton->SetReady(specialData().InReportChance());
    infoAtActionButton->SetInfo(specialData());
    infoAtCommuButton->SetInfo(specialData());
  }

  // The terminal copies its numbers when it is shown, so it has to be filled on each opening.
  void OpenReports() {
    terminal->Show(specialData());
    OpenTerminal(panel);
  }

  Task BeforeStep(ComebackTimingType step) override {
    const ReportDataManager& run = specialData();
    // The cut-in belongs to the first turn of the chance alone. In its later turns the info plates
    // tell of it.
    if (step != ComebackTimingType::OnStartActionSelect || run.CurrentTurnNo() != run.ReportChanceStartTurn())
      co_return;
    // The picture inside the cut-in is set before Show, so that it does not come up with the
    // condition of an earlier chance.
    cutIn->Trimming("front/chance")
        ->Find<Image>()
        ->SetSprite(Format("condition_{0}", ToInt(run.ReportChanceCondition())));
    co_await cutIn->Show(
        {.text =
             Localized("PLACE_REPORT_CHANCE_TERMS", IkuseiUtil::GetConditionName(run.ReportChanceCondition()),
                       LocalizedGroup("IKUSEI_SPECIAL_COMMAND_REPORT_CUTIN_RESULT_TEXT_{0}",
                                      ToInt(run.ReportChanceCommuResult()))),
         .variant = "chance"});
  }

  Task ExecSpecialCommandProcessOnNotice(NoticeInfo notice) override {
    // Marks a found flower and a met chance; the plain report message goes without it.
    constexpr char kGoodNews[] = "#f09a2e";
    switch (ReportNoticeType{notice.value1}) {
      case ReportNoticeType::GetFlower:
        co_await ShowSystemMessage(
            LocalizedGroup("IKUSEI_PRESENTER_REPORT_SPECIAL_NOTICE_FLOWER_TEXT_{0}", notice.value2),
            kGoodNews);
        break;
      case ReportNoticeType::Report:
        // A lesson that meets the chance gives two messages: this one first, then the report
        // itself.
        if (notice.value4 == 1)
          co_await ShowSystemMessage(
              Localized("IKUSEI_PRESENTER_REPORT_SPECIAL_NOTICE_REPORT_SUCCESS_MESSAGE"), kGoodNews);
        co_await ShowSystemMessage(
            Localized("IKUSEI_PRESENTER_REPORT_SPECIAL_NOTICE_REPORT_MESSAGE",
                      IkuseiUtil::GetConditionName(ConditionType{notice.value2}),
                      LocalizedGroup("IKUSEI_PRESENTER_REPORT_RESULT_NAME_{0}", notice.value3)));
        break;
      case ReportNoticeType::UseFlower:
        co_await cutIn->Show(
            {.title = Localized("PLACE_NAME_REPORT"),
             .text = Localized(
                 "IKUSEI_SPECIAL_COMMAND_REPORT_CUTIN_USE_FLOWER_TEXT",
                 LocalizedGroup("IKUSEI_SPECIAL_COMMAND_REPORT_CUTIN_FLOWER_NAME_{0}", notice.value2)),
             .picture = PictureOf(ReportFlowerType{notice.value2}),
             .variant = "flower"});
        break;
    }
  }

  void ShowScenarioResult(const PartResultInfo::FinalInfo& finalInfo) override {
    // A percentage, and what it came to.
    const auto show = [this](auto plate, const std::vector<int>& bonus) {
      // Nothing is shown for a list without both numbers or with two zeros. One zero is not enough
      // to hide it: {5, 0} still gets its plate.
      if (bonus.size() < 2 || (bonus[0] == 0 && bonus[1] == 0)) return;
      (Bonus().*plate)(Localized("IKUSEI_PRESENTER_REPORT_SCENARIO_RESULT_TITLE"),
                       Format("+{0}%(+{1})", Util::Get3DigitSring(bonus[0]), Util::Get3DigitSring(bonus[1])));
    };
    // The plate is passed as a pointer to a member of ResultBonus, so one lambda fills all three.
    show(&ResultBonus::ShowUserBonus, finalInfo.specialCommandResult.report_exp_bonus);
    show(&ResultBonus::ShowScenarioCardBonus, finalInfo.specialCommandResult.report_card_exp_bonus);
    show(&ResultBonus::ShowYenBonus, finalInfo.specialCommandResult.report_en_bonus);
    IkuseiPresenter::ShowScenarioResult(finalInfo);
  }

  Ref<PlaceButton> specialButton;
  Ref<PlacePanel> panel;
  // Two handles on one thing: the panel is what gets opened, and the terminal is the component
  // inside it that gets filled.
  Ref<ReportTerminal> terminal;
  Ref<ReportItemUseWindow> itemUseWindow;
  Ref<ReportInfo> infoAtActionButton, infoAtCommuButton;
  Ref<PlaceCutIn> cutIn;
};

const RegisterPresenter<ReportPresenter> registered(SpecialCommandId::Report);

}  // namespace
}  // namespace velumen::Ikusei
