/*
 * Runs the book on screen. The special button fills the left page, a chosen form fills the right
 * one, and the main button there sends a reading of that form to the run. What the reading gave
 * comes back as notices, handled one at a time: the result opens the book at a page, disclosures
 * fade into it, and the closing notice hides it. Changes of page go through TurnTo, which keeps
 * the pages, the message and the buttons in step.
 */
#include "engine/time/Called.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiTexts.h"
#include "game/training/places/kit/PlacePlate.h"
#include "game/training/places/kit/PlacePresenter.h"
#include "game/training/places/prophecy/ProphecyPages.h"
#include "game/training/results/ScenarioResultView.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {
namespace {

class ProphecyPresenter : public PlacePresenter<ProphecyDataManager> {
  Task LoadResource() override {
    co_await Called(LoadForms);
    co_await IkuseiPresenter::LoadResource();
  }

  void InitializeSpecialCommandViews() override {
    AddButton("ProphecyActionButton", {this, &ProphecyPresenter::OnClickSpecialButton});
    panel = AddPanel("ProphecyTerminal");
    plate = PlacePlate::Add("ProphecyPlate", view->basicInfo->Node());
    book = panel->Node().Find<ProphecyTerminal>();
    book->forms->OnOpen.Add(this, [this](MissionCharaId id) {
      book->rightPage->Fill(specialData(), id);
      TurnTo(Page::Right);
    });
    // The form is taken from the page when the button is pressed. TurnTo shows the button only on
    // the right page, which has been filled by then.
    panel->mainButton->OnClick.Add(
        this, [this] { Command([this] { return specialData().ExecRead(book->rightPage->Id()); }); });
  }

  // ---- The book ----

  enum class Page { Left, Right };

  void OnClickSpecialButton() {
    // The page is turned before the panel opens, so a closed book is ready without a fade.
    book->forms->Fill(specialData());
    TurnTo(Page::Left);
    OpenTerminal(panel);
  }

  /// A message takes the place of the buttons.
  void TurnTo(Page page, std::string_view message = {}) {
    // Pages fade only if the book is already open.
    const bool fades = panel->IsShown();
    page == Page::Left ? book->leftPage->Show(fades) : book->leftPage->Hide(fades);
    page == Page::Right ? book->rightPage->Show(fades) : book->rightPage->Hide(fades);
    book->ShowText(message);
    panel->backButton->Node().SetActive(message.empty());
    panel->mainButton->Node().SetActive(message.empty() && page == Page::Right);
    // What the run can pay changes between readings, so both are set anew at each turn of the
    // page.
    SetAvailable(*panel->mainButton, specialData().CanRead());
    ShowCost(*panel->mainButton, specialData().ReadCost());
  }

  void CloseTerminal() override {
    // From the right page it goes back to the left one; from the left page the panel itself
    // closes.
    book->rightPage->IsShown() ? TurnTo(Page::Left) : PlacePresenter::CloseTerminal();
  }

  // ---- A reading ----

  void ShowResult(Page page, std::string_view message) {
    TurnTo(page, message);
    OpenTerminal(panel);
    // Keeps taps meant for reading on away from the forms while the notices play.
    panel->SetTakesTouches(false);
  }

  Task ExecSpecialCommandProcessOnNotice(NoticeInfo notice) override {
    using enum ProphecyNoticeType;
    switch (const ProphecyNoticeType kind{notice.value1}) {
      case DisclosureParam:
        // The page was filled before the reading and does not hold this parameter yet, so it can
        // fade in on its own.
        book->rightPage->AddDisclosureParam(data->GetCurrentParam(), ParamType{notice.value2});
        break;
      case DisclosureCharacteristic:
        book->rightPage->AddDisclosureCharacteristic(CharacteristicId{notice.value3}, notice.value2 == 1);
        break;
      case Failed:
        // A failed reading opens no page and waits for its own touch, as no Hide follows it.
        co_await ShowResultCutIn(CommuResultType::Failed, plate->ShowCutInPlate());
        co_await ShowSystemMessage(Localized("IKUSEI_PRESENTER_PROPHECY_FAILED_MESSAGE"), "#f09a2e");
        co_await ShowSystemMessage(
            Localized("IKUSEI_PRESENTER_PROPHECY_FAILED_TEXT", data->MainCharacterName()));
        co_await WaitTouch();
        break;
      case Success:
      case BigSuccess:
        co_await ShowResultCutIn(kind == Success ? CommuResultType::Success : CommuResultType::GreatSuccess,
                                 plate->ShowCutInPlate());
        ShowResult(
            Page::Right,
            Localized("IKUSEI_SPECIAL_COMMAND_PROPHECY_RIGHT_PAGE_SUCCESS_MESSAGE",
                      Localized(kind == Success ? "IKUSEI_SPECIAL_COMMAND_PROPHECY_RIGHT_PAGE_SUCCESS"
                                                : "IKUSEI_SPECIAL_COMMAND_PROPHECY_RIGHT_PAGE_BIGSUCCESS"),
                      notice.value2));
        break;
      case BigSuccessAndCheat:
        co_await ShowResultCutIn(CommuResultType::GreatSuccess, plate->ShowCutInPlate());
        ShowResult(Page::Left,
                   Localized("IKUSEI_PRESENTER_PROPHECY_BIGSUCCESS_CHEAT", data->MainCharacterName(),
                             IkuseiUtil::GetMissionName(MissionCharaId{notice.value2})));
        // The notice carries only the form, so the percent comes from the run. The left page is
        // not filled again, and the mark appears among the forms as the player last saw them.
        book->forms->FadeInCheat(MissionCharaId{notice.value2}, specialData().GetCheatPercent());
        break;
      case Hide:
        // As long as the fade of a disclosure, so that a touch closes the book only after the last
        // term has come in fully.
        co_await Seconds(0.4);
        co_await WaitTouch();
        HideTerminal();
        break;
    }
  }

  void ShowScenarioResult(const PartResultInfo::FinalInfo& finalInfo) override {
    // The place's own part is put into the window before the base class starts to show the result.
    if (finalInfo.specialCommandResult.prophecy_flag)
      Instantiate("ProphecyScenarioResult", view->scenarioResult->GetKakuseiKyaraWindowTransform());
    IkuseiPresenter::ShowScenarioResult(finalInfo);
  }

  Ref<PlacePanel> panel;
  Ref<ProphecyTerminal> book;
  Ref<PlacePlate> plate;
};

const RegisterPresenter<ProphecyPresenter> registered(SpecialCommandId::Prophecy);

}  // namespace
}  // namespace velumen::Ikusei
