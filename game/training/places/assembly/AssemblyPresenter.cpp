/*
 * Puts the assembly machine on the training screen and carries the player's actions to
 * AssemblyDataManager. The terminal inside the panel reports taps and drops as events; this
 * presenter turns a drop into Place() on the run's data, and the panel's two buttons into
 * Complete(), Disassemble() or the effects window. After a drop it redraws the terminal from the
 * data, while the notices that come out of the command are played later as cut-ins. What the
 * terminal shows right after a drop is therefore held back where a cut-in has to tell it first.
 */
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/places/assembly/AssemblyTerminal.h"
#include "game/training/places/kit/PlacePresenter.h"
#include "game/training/places/kit/PlaceSign.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen::Ikusei {
namespace {

class AssemblyPresenter : public PlacePresenter<AssemblyDataManager> {
  using PartsType = AssemblyDataManager::PartsType;
  /// They number the texts.
  enum CutInType { kGood = 1, kBad, kDisassembly, kSuccess, kFailed };

  // The panel has to be added before the terminal, which is a component on the panel's own node.
  // The events are bound here once, and their handlers read specialData() when they fire, so they
  // see the current run.
  void InitializeSpecialCommandViews() override {
    specialButton = AddButton("AssemblyActionButton", {this, &AssemblyPresenter::OpenMachine});
    panel = AddPanel("AssemblyTerminal");
    cutIn = AddCutIn("AssemblyCutIn");
    turnNum = Instantiate<PlaceSign>(&view->actionButtons->Node());
    terminal = panel->Node().Find<AssemblyTerminal>();
    terminal->OnPartsDesc.Add(this, [this](PartsType parts) {
      Instantiate<AssemblyPartsDetailWindow>(WindowLayer())->Show(specialData(), parts);
    });
    terminal->OnPartsAssembly.Add(this, &AssemblyPresenter::OnPartsAssembly);
    panel->mainButton->OnClick.Add(this, [this] { Command([this] { return specialData().Complete(); }); });
    panel->secondButton->OnClick.Add(this, &AssemblyPresenter::OnClickSecondButton);
  }

  void RefreshPlace() override {
    const AssemblyDataManager& run = specialData();
    int held = 0;
    // Levels count from 1, as PartsType does. The badge is the sum over the levels, and a sum of 0
    // gives an empty text instead of a "0".
    for (int level = 1; level <= AssemblyDataManager::kLevels; ++level) held += run.Held(PartsType{level});
    specialButton->SetBadge(held > 0 ? std::to_string(held) : "");
    specialButton->SetGauge(run.AccidentPercent() / 100.0f);
    turnNum->Show(run.IsOperating() ? Localized("IKUSEI_SPECIAL_COMMAND_ASSEMBLY_INOPERATION_TURN_TEXT",
                                                run.OperationRemainingTurnNum())
                                    : "");
  }

  void OpenMachine() {
    // Filled before it is opened: while the node is switched off GaugeSeconds() is 0, so the gauge
    // stands at its value at once instead of sliding there.
    terminal->Show(specialData());
    OpenTerminal(panel);
  }

  // A run that was left in the middle of an assembly comes back to it.
  void OpenActionSelect() override {
    specialData().IsAssembling() ? OpenMachine() : PlacePresenter::OpenActionSelect();
  }

  void OnPartsAssembly(PartsType parts, Vec2 pos) {
    // A drop that arrives while a command or its messages still run is ignored.
    if (!IsChoosing()) return;
    // Read before Place(), which may begin a streak itself; afterwards an old streak and a new one
    // could not be told apart.
    const bool hadStreak = specialData().FavorableRemainingNum() > 0;
    panel->SetTakesTouches(false);
    // The lines below read what Place() has left behind, so they must stay after this call.
    ExecCommand([&] { return specialData().Place(parts, pos); });
    // A machine that has fallen apart is seen whole until its cut-in.
    specialData().IsAssembling() ? terminal->Show(specialData()) : terminal->SetMyPartsNum(specialData());
    // Undoes the sign that Show() has just set from the data. It comes back with a later Show(),
    // after the cut-in.
    if (!hadStreak) terminal->SetFavorableTurn(0);  // a new one is told by its cut-in first
  }

  void OnClickSecondButton() {
    if (specialData().IsOperating())
      return Instantiate<AssemblyActivatedWindow>(WindowLayer())->Show(specialData());
    const auto disassemble = [this] {
      // The panel stays open, so the player can begin a new machine straight away.
      Command([this] { return specialData().Disassemble(); }, Panel::Stays);
    };
    AskOkCancel(Localized("IKUSEI_SPECIAL_COMMAND_ASSEMBLY_TERMINAL_ATTENTION"), {this, disassemble}, {},
                Localized("IKUSEI_SPECIAL_COMMAND_ASSEMBLY_TERMINAL_CONFIRM_TITLE"));
  }

  Task ExecSpecialCommandProcessOnNotice(NoticeInfo notice) override {
    constexpr const char* kTrimmings[] = {"good", "bad", "disassembly", "success", "failed"};
    view->ClearBottomArea();
    // The pointer runs up to 100 before the panel goes. The wait matches the 0.3 seconds that
    // GaugeSeconds() gives an open panel; a shorter one would hide the terminal in mid-move.
    if (notice.value1 == AssemblyDataManager::kFailedCutIn) {
      terminal->SetAccident(100);
      co_await Seconds(0.3);
      HideTerminal();
    }
    // Any value not named here falls through to the disassembly cut-in, so a new kind of notice
    // needs its own branch.
    const CutInType type = notice.value1 == AssemblyDataManager::kMalfunctionCutIn ? kBad
                           : notice.value1 == AssemblyDataManager::kFailedCutIn    ? kFailed
                           : notice.value1 == AssemblyDataManager::kCompleteCutIn  ? kSuccess
                           : notice.value1 == AssemblyDataManager::kFavorableCutIn ? kGood
                                                                                   : kDisassembly;
    // The type picks both text and trimming. kBad is 2, so it takes text 2 and kTrimmings[1],
    // "bad"; the enum and the array must keep the same order.
    co_await cutIn->Show(
        {.title = Localized("PLACE_NAME_ASSEMBLY"),
         .text = Format(LocalizedGroup("IKUSEI_PRESENTER_ASSEMBLY_CUTIN_TEXT_{0}", type), notice.value2),
         .is_miss = type == kBad || type == kFailed,
         .sound = type == kBad ? IkuseiSoundManager::SENameSpecialAccident : "",
         .variant = kTrimmings[type - 1]});
  }

  Ref<PlaceButton> specialButton;
  Ref<PlacePanel> panel;
  Ref<AssemblyTerminal> terminal;
  Ref<PlaceCutIn> cutIn;
  Ref<PlaceSign> turnNum;
};

const RegisterPresenter<AssemblyPresenter> registered(SpecialCommandId::Assembly);

}  // namespace
}  // namespace velumen::Ikusei
