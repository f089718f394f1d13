/*
 * Ties the instruct book to the training screen. The special button leads to OpenBook, which picks
 * the left page, with the list of forms, or the right one by whether the run has a target. A form
 * opened on the left page goes through ShowForm and its window; once confirmed it becomes the
 * target, and OpenBook runs again to show the right page. Writing and striking out both pass
 * through Command, and a notice plays the matching cut-in. All state of the book lives in
 * specialData(); the presenter holds only views.
 */
#include "engine/time/Called.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/places/instruct/InstructPages.h"
#include "game/training/places/instruct/InstructWindows.h"
#include "game/training/places/kit/PlacePresenter.h"
#include "game/training/results/MiniCharaView.h"
#include "game/training/results/ScenarioResultView.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {
namespace {

class InstructPresenter : public PlacePresenter<InstructDataManager> {
  // The sheets of form pictures are awaited before the base loads its own resources. Called makes
  // the callback of LoadForms into something that can be awaited.
  Task LoadResource() override {
    co_await Called(LoadForms);
    co_await IkuseiPresenter::LoadResource();
  }

  void InitializeSpecialCommandViews() override {
    specialButton = AddButton("InstructActionButton", {this, &InstructPresenter::OpenBook});
    leftPage = AddPanel("InstructLeftPage");
    rightPage = AddPanel("InstructRightPage");
    cutIn = AddCutIn("InstructCutIn");
    // The same gauge as on the right page, hung on each lesson's button and kept by lesson for
    // RefreshPlace.
    for (const ParamType lesson : IkuseiUtil::ParamTypeList)
      gauges[lesson] = Instantiate<InstructGauge>(view->commuButtons->GetCommuButtonTransform(lesson));

    leftPage->Node().Find<FormPages>()->OnOpen.Add(this, &InstructPresenter::ShowForm);
    rightPage->mainButton->OnClick.Add(this, [this] { Command([this] { return specialData().Write(); }); });
    rightPage->secondButton->OnClick.Add(this, &InstructPresenter::AskWhatToDelete);
  }

  // A rank of 3 fills the button to 3 / 5 = 0.6, and without a target it stays at 0. With no ink
  // the badge text is empty.
  void RefreshPlace() override {
    const InstructDataManager& run = specialData();
    specialButton->SetGauge(run.HasTarget() ? run.GetHyoukaRank() / 5.0f : 0);
    specialButton->SetReady(run.CanWriteCharacteristic() || run.CanDeleteCharacteristic());
    specialButton->SetBadge(run.InkCount() > 0 ? std::to_string(run.InkCount()) : "");
    for (const auto& [lesson, gauge] : gauges) {
      gauge->Node().SetActive(run.HasTarget());
      // Hidden gauges are set as well, so Hyouka has to answer for a run without a target too.
      gauge->SetGauge(run.Hyouka(lesson));
    }
  }

  void OpenBook() {
    const InstructDataManager& run = specialData();
    if (run.HasTarget()) {
      rightPage->Node().Find<InstructRightPage>()->Show(run);
    } else {
      leftPage->Node().Find<FormPages>()->Show(run.GetMissionIdList());
    }
    OpenTerminal(run.HasTarget() ? rightPage : leftPage);
  }

  // `aim` holds the id by value because it runs after this method has returned. It sets the target
  // before it calls OpenBook, which would otherwise show the list of forms again.
  void ShowForm(MissionCharaId id) {
    const auto aim = [this, id] {
      specialData().SetTargetMissionChara(id);
      OpenBook();
    };
    // Clears the choice, so that if the player comes back to the list, the next tap on this form
    // chooses it instead of opening it at once.
    leftPage->Node().Find<FormPages>()->Choose(FormPages::kNone);
    const auto window = Instantiate<InstructFormWindow>(WindowLayer());
    // The window gets only a texture, so the figure itself must be put on the view's stage here;
    // Hide is handed to Present to take it away again.
    view->miniChara->Show(id);
    window->Show(id, data->MiniCharaTexture(), {this, aim});
    window->Present({view->miniChara, &MiniCharaView::Hide});
  }

  void AskWhatToDelete() {
    const auto strike_out = [this](CharacteristicId id) {
      Command([&] { return specialData().Delete(id); });
    };
    Instantiate<InstructDeleteCharacteristicWin>(WindowLayer())->Show(specialData(), {this, strike_out});
  }

  Task ExecSpecialCommandProcessOnNotice(NoticeInfo notice) override {
    // There is no test for the deleting notice: any value other than kWriteCutIn gets the deleting
    // texts.
    const bool writes = notice.value1 == InstructDataManager::kWriteCutIn;
    view->ClearBottomArea();
    co_await cutIn->Show({.title = Localized(writes ? "INSTRUCT_WRITE" : "INSTRUCT_DELETE"),
                          .text = Localized(writes ? "IKUSEI_PRESENTER_INSTRUCT_CUTIN_WRITE_TEXT"
                                                   : "IKUSEI_PRESENTER_INSTRUCT_CUTIN_DELETE_TEXT"),
                          .variant = writes ? "write" : "delete"});
  }

  // The extra piece is added only if the form that the run ended with fits the target; the usual
  // result follows either way.
  void ShowScenarioResult(const PartResultInfo::FinalInfo& finalInfo) override {
    if (specialData().AchiveTargetMissionCharacter(finalInfo.mini_chara_row_id))
      Instantiate("InstructScenarioResult", view->scenarioResult->GetKakuseiKyaraWindowTransform());
    IkuseiPresenter::ShowScenarioResult(finalInfo);
  }

  Ref<PlaceButton> specialButton;
  Ref<PlacePanel> leftPage, rightPage;
  Ref<PlaceCutIn> cutIn;
  OrderedMap<ParamType, Ref<InstructGauge>> gauges;
};

const RegisterPresenter<InstructPresenter> registered(SpecialCommandId::InstructBook);

}  // namespace
}  // namespace velumen::Ikusei
