/*
 * Shows the tea party and turns taps into calls on the run. A tap on a tea, a sweet or a cup
 * changes the selection, which the run holds, and OnChoice then redraws the panel from it, so no
 * copy is kept here. The main button holds the party through Command, and the notice that the
 * party makes leads to the cut-in. RefreshPlace brings the gauge button and the effect sign up to
 * date.
 */
#include "engine/draw/Image.h"
#include "engine/values/Format.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/places/kit/PlacePresenter.h"
#include "game/training/places/kit/PlaceSign.h"
#include "game/training/places/teaparty/TeapartyViews.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {
namespace {

class TeapartyPresenter : public PlacePresenter<TeapartyDataManager> {
  // The other methods use these views without checking them, so this has to run before them.
  void InitializeSpecialCommandViews() override {
    specialButton = AddButton("TeapartyActionButton", {this, &TeapartyPresenter::OnClickSpecialButton});
    panel = AddPanel("TeapartyTerminal");
    cutIn = AddCutIn("TeapartyCutIn");
    effectView = Instantiate<PlaceSign>("TeapartyEffectView", &view->actionButtons->Node());
    detailWindow = Instantiate<TeapartyDetailWindow>(WindowLayer());
    terminal = panel->Node().Find<TeapartyTerminal>();

    // A button's place in the list is its number in the enum, so the two orders must agree. The
    // sweets below follow the same rule.
    for (int i = 0; i < std::ssize(terminal->teaButton); ++i)
      BindTea(*terminal->teaButton[i]->button, TeaType{i});
    for (int i = 0; i < std::ssize(terminal->teaItemButton); ++i)
      BindTeaItem(*terminal->teaItemButton[i]->button, TeaItemType{i});
    for (int i = 0; i < std::ssize(terminal->cups); ++i) {
      terminal->cups[i]->tea->OnClick.Add(this, [this, i] {
        specialData().CancelTea(i);
        OnChoice();
      });
      terminal->cups[i]->teaItem->OnClick.Add(this, [this, i] {
        specialData().CancelTeaItem(i);
        OnChoice();
      });
    }
    panel->mainButton->OnClick.Add(this,
                                   [this] { Command([this] { return specialData().ExecTeaparty(); }); });
  }

  void BindTea(QxButton& button, TeaType tea) {
    button.OnClick.Add(this, [this, tea] {
      // SelectTea makes the same check, but returning here also keeps a refused tap from playing
      // the sound and redrawing. The long press has no check, so a tea that cannot be chosen still
      // shows its details.
      if (!specialData().CanSelectTea(tea)) return;
      specialData().SelectTea(tea);
      OnChoice();
    });
    button.OnLongClick.Add(this, [this, tea] {
      const TeaInfo info = specialData().GetTeaInfo(tea);
      IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameInteractionChoice);
      detailWindow->Show(PictureOf(tea), info.TeaName, info.DetailDescription, tea == TeaType::Specialty);
    });
  }

  void BindTeaItem(QxButton& button, TeaItemType teaItem) {
    button.OnClick.Add(this, [this, teaItem] {
      if (!specialData().CanSelectTeaItem(teaItem)) return;
      specialData().SelectTeaItem(teaItem);
      OnChoice();
    });
    button.OnLongClick.Add(this, [this, teaItem] {
      const TeaItemInfo info = TeapartyDataManager::GetTeaItemInfo(teaItem);
      IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameInteractionChoice);
      detailWindow->Show(PictureOf(teaItem), info.TeaItemName, info.DetailDescription, false);
    });
  }

  void RefreshPlace() override {
    const int gauge = specialData().JunnbiGauge(), turns = specialData().SpecialTeaEffectTurn();
    effectView->Show(turns == 0 ? ""
                                : Localized("IKUSEI_SPECIAL_COMMAND_TEAPARTY_EFFECT_VIEW_TURN_TEXT", turns));
    specialButton->SetGauge(static_cast<float>(gauge) / TeapartyDataManager::kFullGauge);
    specialButton->SetBadge(Format("{0}%", gauge),
                            gauge == TeapartyDataManager::kFullGauge ? "amber" : "cream");
    // MoveGauge never passes kFullGauge, so equality is enough. The button looks at the gauge
    // alone; CanExecTeaparty still refuses while Specialty is running.
    specialButton->SetReady(gauge == TeapartyDataManager::kFullGauge);
  }

  void OnClickSpecialButton() {
    // The run keeps its cups when the panel closes, so an old choice is cleared and redrawn before
    // the panel opens.
    specialData().ResetSelectTeaAndTeaItem();
    RedrawTerminal();
    OpenTerminal(panel);
  }

  void OnChoice() {
    IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameInteractionChoice);
    RedrawTerminal();
  }

  void RedrawTerminal() {
    const TeapartyDataManager& run = specialData();
    terminal->Show(run);
    SetAvailable(*panel->mainButton, run.CanExecTeaparty());
    // With nothing chosen TeapartyCost would still give 1 as its first value, so an empty cost is
    // shown instead.
    ShowCost(*panel->mainButton, run.SelectedCups() == TeaCups() ? CommandCost() : run.TeapartyCost());
  }

  Task ExecSpecialCommandProcessOnNotice(NoticeInfo notice) override {
    if (notice.value1 != TeapartyDataManager::kTeapartyCutIn) co_return;
    std::vector<TeaType> teas = {TeaType{notice.value2}, TeaType{notice.value3}};
    // The second tea is None when only one was served. After this, front and back are the same
    // tea, so the text and both pictures have a value either way, and the count of 1 or 2 picks
    // the message.
    std::erase(teas, TeaType::None);
    if (teas.empty()) co_return;
    const std::string text =
        Format(LocalizedGroup("IKUSEI_SPECIAL_COMMAND_TEAPARTY_CUTIN_MESSAGE_{0}", std::ssize(teas)),
               specialData().GetTeaInfo(teas.front()).TeaName, specialData().GetTeaInfo(teas.back()).TeaName);
    view->ClearBottomArea();
    // Set before Show, whose fields hold only the first picture. The "twoCups" variant is used
    // only when two teas remain.
    cutIn->Trimming("front/twoCups")->Find<Image>()->SetSprite(PictureOf(teas.back()));
    co_await cutIn->Show({.title = Localized("PLACE_TEA_TIME"),
                          .text = text,
                          .picture = PictureOf(teas.front()),
                          .variant = teas.size() == 2 ? "twoCups" : ""});
  }

  Ref<PlaceButton> specialButton;
  Ref<PlacePanel> panel;
  Ref<TeapartyTerminal> terminal;
  Ref<TeapartyDetailWindow> detailWindow;
  Ref<PlaceSign> effectView;
  Ref<PlaceCutIn> cutIn;
};

const RegisterPresenter<TeapartyPresenter> registered(SpecialCommandId::Teaparty);

}  // namespace
}  // namespace velumen::Ikusei
