/*
 * Connects the Adventure place's data manager with its button, book panel, cut-in and effect sign.
 * A tap on a book comes from AdventureTerminal through OnBook, changes the selection held here,
 * and goes back to the terminal as a fresh Show. The panel's two buttons turn that selection into
 * Complete or ReplaceBook, run through Command. Notices of the place then arrive at
 * ExecSpecialCommandProcessOnNotice, which plays them as cut-ins.
 */
#include "engine/draw/Image.h"
#include "engine/layout/Groups.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/places/adventure/AdventureTerminal.h"
#include "game/training/places/kit/PlacePresenter.h"
#include "game/training/places/kit/PlaceSign.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {
namespace {

class AdventurePresenter : public PlacePresenter<AdventureDataManager> {
  using BookType = AdventureDataManager::BookType;

  void InitializeSpecialCommandViews() override {
    specialButton = AddButton("AdventureActionButton", {this, &AdventurePresenter::OpenBooks});
    panel = AddPanel("AdventureTerminal");
    cutIn = AddCutIn("AdventureCutIn");
    effectTurn = Instantiate<PlaceSign>(&view->actionButtons->Node());
    // The terminal sits on the panel's own node, and looks up the PlacePanel from there in its own
    // Show.
    terminal = panel->Node().Find<AdventureTerminal>();
    terminal->OnBook.Add(this, &AdventurePresenter::OnBook);
    // The selection is read when the button is clicked, not when this handler is added.
    panel->mainButton->OnClick.Add(this,
                                   [this] { Command([this] { return specialData().Complete(selection); }); });
    panel->secondButton->OnClick.Add(this, &AdventurePresenter::OnReplace);
  }

  void RefreshPlace() override {
    const AdventureDataManager& run = specialData();
    // An empty selection gives the gauge as it stands. The cast keeps the fraction: 250 of 500
    // gives 0.5, where whole numbers would give 0.
    specialButton->SetGauge(static_cast<float>(run.GetAfterExpressionNum({})) /
                            AdventureDataManager::MaxExpressionGauge);
    specialButton->SetReady(run.IsMaxPage() && !run.IsActiveExpression500Effect());
    effectTurn->Show(
        run.EffectTurns() == 0
            ? ""
            : Localized("IKUSEI_SPECIAL_COMMAND_ADVENTURE_EFFECT_TEXT", run.GetExpressionEffectNum()) + "　" +
                  Localized("IKUSEI_SPECIAL_COMMAND_ADVENTURE_EFFECT_TURN_TEXT", run.EffectTurns()));
  }

  void OpenBooks() {
    // Slots chosen on an earlier visit must not carry over, since their books may have changed.
    selection.clear();
    terminal->Show(specialData(), selection);
    OpenTerminal(panel);
  }

  void OnBook(int slot) {
    IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameInteractionChoice);
    // A tap toggles: erase returns 0 if the slot was not chosen, and only then is it appended.
    // Tapping 1, 0, 1 leaves just slot 0.
    if (std::erase(selection, slot) == 0) selection.push_back(slot);
    terminal->Show(specialData(), selection);
  }

  void OnReplace() {
    const int slot = selection.at(0);
    // The slot is captured by value because the window calls this after OnReplace has returned.
    const auto replace = [this, slot](BookType book) {
      Command([&] { return specialData().ReplaceBook(book, slot); }, Panel::Stays);
    };
    Instantiate<AdventureReplaceWindow>(WindowLayer())->Show(specialData(), slot, {this, replace});
  }

  Task ExecSpecialCommandProcessOnNotice(NoticeInfo notice) override {
    const Ref<Object> books = &cutIn->Node().FindBelow<Row>()->Node();
    for (const Ref<Object>& old : books->Children()) old->Destroy();
    PlaceCutIn::Content content{.title = Localized("PLACE_NAME_TALE")};
    const bool is_glorious = notice.value2 != 0;
    const int wording = is_glorious ? 1 : 2;
    // In a kPrepareCutIn value2 is a type of book and not a flag, so the variant stays unset
    // there.
    if (notice.value1 != AdventureDataManager::kPrepareCutIn)
      content.variant = is_glorious ? "glorious" : "plain";
    if (notice.value1 == AdventureDataManager::kPrepareCutIn) {
      // A 0 marks an unused place among the three types.
      for (const int type : {notice.value2, notice.value3, notice.value4}) {
        if (type != 0) Instantiate<Image>("AdventureCutInBook", books)->SetSprite(CoverOf(BookType{type}));
      }
      content.text = Localized("ADVENTURE_FRESH_BOOKS");
    } else if (notice.value1 == AdventureDataManager::kCompleteCutIn) {
      content.text = LocalizedGroup("IKUSEI_SPECIAL_COMMAND_ADVENTURE_CUTIN_COMPLETE_TEXT_{0}", wording);
    } else {
      content.title = Localized("ADVENTURE_EXPRESSION");
      content.text = LocalizedGroup("IKUSEI_SPECIAL_COMMAND_ADVENTURE_CUTIN_EXPRESSION_TEXT_{0}", wording);
    }
    view->ClearBottomArea();
    co_await cutIn->Show(content);
  }

  Ref<PlaceButton> specialButton;
  Ref<PlacePanel> panel;
  Ref<AdventureTerminal> terminal;
  Ref<PlaceCutIn> cutIn;
  Ref<PlaceSign> effectTurn;
  AdventureDataManager::Selection selection;
};

const RegisterPresenter<AdventurePresenter> registered(SpecialCommandId::Adventure);

}  // namespace
}  // namespace velumen::Ikusei
